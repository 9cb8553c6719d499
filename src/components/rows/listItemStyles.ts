import { fonts } from '@/theme/fonts'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

/** The texts of a row, also for rows that screens put together in a `RowLayout`. */
export const useListItemStyles = makeStyles((colors) => ({
  item: { flexGrow: 1 },
  title: { fontSize: s(16), lineHeight: vs(24), color: colors.bodyText },
  selectedTitle: { ...fonts.bold, color: colors.text },
  secondLine: { flexDirection: 'row', alignItems: 'center' },
  description: {
    flexShrink: 1,
    fontSize: s(16),
    lineHeight: vs(24),
    color: colors.secondaryText,
  },
  selectedDescription: { color: colors.bodyText },
  dimmed: { color: colors.faintText },
  contentTypes: { marginTop: vs(4), marginStart: s(5) },
  notAvailable: {
    flexShrink: 100,
    flexDirection: 'row',
    alignItems: 'center',
    gap: s(4),
    marginStart: s(8),
  },
  notAvailableText: { flexShrink: 1, fontSize: s(16), lineHeight: vs(24) },
}))
