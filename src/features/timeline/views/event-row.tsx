// One event on the rail of the years, and where the chosen change moves it.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { Amount, useMoney, useServerText } from '#core/money/index.ts';
import { openOfferedLink } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { colorOf, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';
import { isMoved, type MovedEvent, type TimelineEvent } from '../logic/timeline.ts';
import { kindIcons, statusLooks } from './looks.ts';
import { daysEarlierText, daysLaterText } from './texts.ts';

/**
 * The row stands for one event of a longer rail. `moved` is undefined while there is no answer to
 * "what if?", or when the answer does not name this event. The two flags refer to the whole
 * timeline and not to a year's section, so the rail runs on from one year to the next.
 */
interface EventRowProps {
  event: TimelineEvent;
  moved: MovedEvent | undefined;
  isFirst: boolean;
  isLast: boolean;
}

/**
 * Draws the rail with the icon on one side and the card on the other. The card can be pressed only
 * if the event brings a route. The chip with the number of days needs a new date, so an event that
 * is never reached has none; its sign picks the wording, and -30 is shown as 30 days earlier.
 */
export function EventRow({ event, moved: answer, isFirst, isLast }: EventRowProps) {
  const { kind, title, amountRial, route, note } = event;
  const t = useTexts();
  const money = useMoney();
  const textOf = useServerText();
  // The answer may also name events that stay where they are. With a shift of 0 and a date they
  // are treated as if they were not named, otherwise the row would strike out a date and put the
  // same one beside it.
  const moved = answer && isMoved(answer) ? answer : undefined;
  // The status after the change wins; without one the event keeps its own. Label, icon circle,
  // rail border and new date take their colour from this one choice, so they cannot disagree.
  const { label, color } = statusLooks[moved?.newStatus ?? event.status];
  return (
    <div className="capped-growth flex gap-8">
      <span aria-hidden="true" className="flex w-36 shrink-0 flex-col items-center">
        <span className={`w-2 grow ${isFirst ? '' : 'bg-outline'}`} />
        <span
          className="grid size-30 place-items-center rounded-full border-[1.5px] transition-colors duration-320"
          style={{ background: tintOf(colorOf(color), 14), borderColor: colorOf(color), color: colorOf(color) }}
        >
          <Icon name={kindIcons[kind]} size={16} />
        </span>
        <span className={`w-2 grow ${isLast ? '' : 'bg-outline'}`} />
      </span>
      <div className="min-w-0 grow py-5">
        <AppCard {...(route && { onPress: () => void openOfferedLink(route) })}>
          <div className="flex flex-wrap items-start gap-x-8">
            <span className="line-clamp-2 min-w-0 grow basis-[7rem] text-body-large font-bold">{textOf(title)}</span>
            <span className="text-label-small font-extrabold" style={{ color: readableColorOf(color) }}>
              {t(...label)}
            </span>
          </div>
          <div className="flex flex-wrap items-center justify-between gap-x-8 pt-4 text-body">
            <EventDate color={readableColorOf(color)} date={event.date} moved={moved} />
            {amountRial > 0 && <Amount className="font-bold" text={money.ofRials(amountRial)} wraps />}
          </div>
          {moved?.newDate && (
            <div className="pt-6">
              <StatusChip
                label={moved.shiftDays < 0 ? daysEarlierText(t, -moved.shiftDays) : daysLaterText(t, moved.shiftDays)}
                variant={moved.shiftDays < 0 ? 'success' : 'warning'}
              />
            </div>
          )}
          {note && <p className="pt-4 text-caption text-text-muted">{textOf(note)}</p>}
        </AppCard>
      </div>
    </div>
  );
}

/**
 * `moved` has already been filtered by the row: if it is there, the event really shifts or is
 * lost.
 */
interface EventDateProps {
  date: Date;
  moved: MovedEvent | undefined;
  color: string;
}

/**
 * Shows the plain date, or the old one struck out with an arrow to what replaces it.
 */
function EventDate({ date, moved, color }: EventDateProps) {
  const t = useTexts();
  const language = useLanguage();
  const text = formatJalaliDateLong(date, language);
  // Undefined if nothing moves, the new date if there is one, and the word for "never" if the new
  // date is null. The markup below decides by this text alone.
  const newText =
    moved && (moved.newDate ? formatJalaliDateLong(moved.newDate, language) : t('نمی‌رسه', 'Never', 'لن يتحقق'));
  // The shown text serves as the key, so another date makes a new element and the rise animation
  // plays again. Under a fixed key React would swap the text without it.
  return (
    <span className="flex animate-rise flex-wrap items-center gap-4 text-text-muted" key={newText ?? text}>
      <Icon name="event" size={14} />
      {newText ? (
        <>
          <s>{text}</s>
          <Icon color={color} name="arrow_forward" size={14} />
          <b style={{ color }}>{newText}</b>
        </>
      ) : (
        text
      )}
    </span>
  );
}
