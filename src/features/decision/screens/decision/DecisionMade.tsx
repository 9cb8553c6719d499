import { Button } from '@/components/controls/Button'
import { openUrl } from '@/components/openUrl'
import { config } from '@/config'
import { ButtonTypes } from '@/core/appTypes'
import type { DecisionRecord } from '@/core/records/decision'
import { translateText } from '@/i18n/translate'
import seekingAChurch from '@/resources/images/seeking_a_church.png'

import { DecisionCard } from './DecisionCard'
import { DecisionSection, Paragraph, Verses } from './DecisionSection'
import type { DecisionVerses } from './getDecisionVerses'

interface Props {
  decision: DecisionRecord
  decisionVerses: DecisionVerses
}

export function DecisionMade({ decision, decisionVerses }: Props) {
  return (
    <>
      <DecisionSection title="seekingAChurch" picture={seekingAChurch}>
        <Paragraph>{translateText('afterMakinYouDecision')}</Paragraph>
      </DecisionSection>
      <DecisionSection title="godsPromises">
        <Verses
          from={decisionVerses}
          names={['johnFiveTwentyFour', 'johnTwentyThirtyOne', 'johnTenTwentySevenTwentyEight']}
        />
        <DecisionCard decision={decision} />
        <Paragraph isBold>{translateText('clickBelowIfYouWouldLike')}</Paragraph>
        <Button
          type={ButtonTypes.RAISED_BRAND}
          text={translateText('connectWithTheLumoras')}
          analyticsName="connectWithQXT"
          onPress={() => openUrl(config.becomeAChristianUrl)}
        />
      </DecisionSection>
    </>
  )
}
