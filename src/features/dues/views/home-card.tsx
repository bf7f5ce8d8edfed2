// What falls due in the next days, on home.
import { useAtomValue } from 'jotai';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { isOverdue } from '#core/model/due.ts';
import { goToRoute, type HomeCardProps, pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { CardLine } from '#core/ui/cards/card-line.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { overdueDebtsProvider } from '#features/debts/index.ts';
import { duesWithin } from '../logic/coming-dues.ts';
import { windowOf, windowText } from '../logic/home-card.ts';
import { keyed } from '../logic/keyed-dues.ts';
import { DueEntryLine } from './due-row.tsx';
import { lateDebtsText, nothingDueText, overdueCountText, unknownText } from './texts.ts';

/**
 * How many dues fit, by the size of the card; the skeleton takes its height from the same numbers.
 */
const rows = { small: 2, medium: 4, large: 4 } as const;

/**
 * Dues and late debts come from different sources and are kept apart: debts are never counted
 * among the dues, but get a line of their own below them, or take the place of the empty text when
 * no due is near.
 */
export function DuesHomeCard({ card }: HomeCardProps) {
  const t = useTexts();
  const today = useAtomValue(todayProvider);
  const { dues, state } = useAtomValue(upcomingDuesProvider);
  const near = duesWithin(dues, windowOf(card), today);
  const lateDebts = useAtomValue(overdueDebtsProvider)?.length ?? 0;
  // Dues that are already there are shown even while others are still loading. The skeleton keeps
  // about the room of the rows to come, 44 for each: 88 on a small card, 176 on the others.
  if (state === 'loading' && near.length === 0) return <SkeletonBar height={rows[card.size] * 44} radius={16} />;
  // Counted before the list is cut to the size of the card. With five near dues, three of them
  // late, a small card shows two rows but still says that three are late and offers all five.
  const late = near.filter((due) => isOverdue(due, today)).length;
  const shown = near.slice(0, rows[card.size]);
  // With no due near and a debt late, the card speaks only of debts, so a tap leads to them; in
  // every other case it leads to the calendar.
  return (
    <AppCard onPress={() => void pushRoute(near.length === 0 && lateDebts > 0 ? '/app/talab' : '/app/calendar')}>
      <div className="flex flex-col gap-10">
        <p className="flex flex-wrap justify-between gap-x-8 text-caption text-text-muted">
          {windowText(t, windowOf(card))}
          {late > 0 && <span className="font-bold text-danger">{overdueCountText(t, late)}</span>}
        </p>
        {keyed(shown).map(({ key, due }) => (
          <DueEntryLine due={due} key={key} />
        ))}
        {near.length > shown.length && (
          <span className="text-label font-bold text-primary">
            {t(`دیدنِ همه (${near.length})`, `See all (${near.length})`, `عرض الكل (${near.length})`)}
          </span>
        )}
        {near.length === 0 && <NothingDue isKnown={state === 'known'} lateDebts={lateDebts} />}
        {near.length > 0 && lateDebts > 0 && (
          <CardLine icon="schedule" onPress={() => goToRoute('/app/talab')}>
            {lateDebtsText(t, lateDebts)}
          </CardLine>
        )}
      </div>
    </AppCard>
  );
}

/** Debts have no place in the calendar, nor among the dues above, but with a late one not all is well. */
function NothingDue({ isKnown, lateDebts }: { isKnown: boolean; lateDebts: number }) {
  const t = useTexts();
  // Having nothing to list is good news only if the dues are really known and no debt is late.
  const isWell = isKnown && lateDebts === 0;
  // A late debt is told before the doubt about the dues, because it is certain: after a failed
  // reading with two late debts, the text speaks of those two. The warning look is the same for
  // both.
  return (
    <span className="flex items-center gap-8 text-body text-text-muted">
      <Icon
        className={isWell ? 'text-success' : 'text-warning'}
        name={isWell ? 'event_available' : 'error_outline'}
        size={18}
      />
      {isWell ? nothingDueText(t) : lateDebts > 0 ? lateDebtsText(t, lateDebts) : unknownText(t)}
    </span>
  );
}
