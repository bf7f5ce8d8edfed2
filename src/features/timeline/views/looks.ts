// How the kinds and the states of events look.
import type { TimelineKind, TimelineStatus } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import type { ReadableColor } from '#core/ui/theme/palette.ts';

/**
 * The type asks for each kind, so a kind added to the enum does not compile until it has an icon
 * here.
 */
export const kindIcons: Readonly<Record<TimelineKind, IconName>> = {
  goal_eta: 'flag',
  goal_deadline: 'sports_score',
  loan_freedom: 'lock_open',
  rent_renewal: 'home_work',
  tuition: 'school',
  season: 'wb_sunny',
  annual: 'event_repeat',
  nowruz: 'local_florist',
  other: 'event',
};

/**
 * Shared by the rows and the dots of the strip, which keeps an event in the same colour in both
 * places. The labels are in the order Persian, English, Arabic, as they are spread straight into
 * the text function.
 */
export const statusLooks: Readonly<
  Record<TimelineStatus, { readonly label: TextTriple; readonly color: ReadableColor }>
> = {
  on_track: { label: ['در مسیر', 'On track', 'على المسار'], color: 'success' },
  behind: { label: ['عقب', 'Behind', 'متأخر'], color: 'warning' },
  at_risk: { label: ['در خطر', 'At risk', 'في خطر'], color: 'danger' },
  info: { label: ['یادآوری', 'Heads-up', 'تنبيه'], color: 'info' },
  done: { label: ['انجام‌شده', 'Done', 'منجز'], color: 'textMuted' },
};
