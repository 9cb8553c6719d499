import { Button } from '@/components/controls/Button'
import { ButtonTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import followJesus from '@/resources/images/followJesus.png'

import { DecisionSection, Paragraph, Verses } from './DecisionSection'
import type { DecisionVerses } from './getDecisionVerses'

interface Props {
  decisionVerses: DecisionVerses
  onAccept: () => void
}

export function DecisionNotMade({ decisionVerses: verses, onAccept }: Props) {
  return (
    <>
      <DecisionSection title="godLovesYou" picture={followJesus}>
        <Verses from={verses} names={['johnThreeSixteen', 'romansFiveEight']} />
      </DecisionSection>
      <DecisionSection title="allAreSinners">
        <Verses from={verses} names={['romansThreeTen', 'romansThreeTwentyThree']} />
      </DecisionSection>
      <DecisionSection title="godsRemedyForYourSin">
        <Verses
          from={verses}
          names={['romansSixTwentyThree', 'oneCorinthiansFifteen', 'ephesiansTwoEighthNine']}
        />
      </DecisionSection>
      <DecisionSection title="yourResponse">
        <Verses
          from={verses}
          names={['romansTenNine', 'oneJohnOneNine', 'revelationThreeTwenty']}
        />
      </DecisionSection>
      <DecisionSection title="receivingChrist">
        <Verses from={verses} names={['markOneFifteen', 'johnOneTwelve']} />
      </DecisionSection>
      <DecisionSection title="aPersonalPrayer">
        <Paragraph>{translateText('godFromMyHeart')}</Paragraph>
        <Button
          type={ButtonTypes.RAISED_BRAND}
          text={translateText('acceptJesusToday')}
          testID="accept-jesus-today"
          onPress={onAccept}
        />
      </DecisionSection>
    </>
  )
}
