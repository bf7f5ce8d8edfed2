// One goal of the list: how far it is, and what there is to say about it.
import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { Button } from 'react-aria-components/Button';
import { permissionSetProvider } from '#core/auth/index.ts';
import { RecordSyncStatusLine, useRecordSyncState } from '#core/live/sync-marks.tsx';
import { formatPercent } from '#core/model/format.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isReached } from '#core/model/goals/value.ts';
import { readAmount } from '#core/model/money.ts';
import { ownTransactionOf } from '#core/model/recorded-with.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { tellTour } from '#core/ui/pages/tour-target.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { bookedInGoal, goalRemoval, putIntoGoal } from '../../store/changes.ts';
import { goalValueOf } from '../../store/goals.ts';
import { isPlanOfferedFor } from '../../store/plans.ts';
import { useQuantities } from '../../store/quantities.ts';
import { goalColor } from '../goal-colors.ts';
import { goalIcon } from '../goal-icons.ts';
import { openGoalPlan } from '../open.tsx';
import { eatenText, endingText, noPlanText, noPriceText, reachedText, savedOfText, statusText } from '../texts.ts';

/**
 * A share, so 0.01 is one percent. A gap of 0.004 goes unmentioned, while one of 0.03 is announced
 * as 3 percent. The bound itself counts as noticeable.
 */
export const noticeableGap = 0.01;

export function GoalCard({ goal }: { goal: Hadaf }) {
  const { id, onvan } = goal;
  const t = useTexts();
  const language = useLanguage();
  const colors = useColors();
  const nameId = useId();
  const canDelete = useAtomValue(permissionSetProvider).allows('hadaf_delete');
  // One reading serves the ring, the "Reached" chip and the hint about the gap, so they cannot
  // contradict each other within a render.
  const value = useAtomValue(goalValueOf(id));
  const color = goalColor(goal, useAtomValue(todayProvider));
  // Deposits of this goal, needed for deletion: the transactions that belong to them are named to
  // SwipeToDelete as going along. The `?? []` inside flatMap drops deposits without one, so three
  // deposits of which one has none give two entries.
  const booked = useAtomValue(bookedInGoal(id));
  // Asks for an open goal first, because a closed one already carries the chip of its state. The
  // two chips therefore never stand side by side.
  const hasReached = isOpenGoal(goal) && isReached(value);
  // Some hooks are called right inside this markup, for the confirm message and for the sync line.
  // An early return above, or a condition around them, would change the order of hooks between
  // renders.
  return (
    <SwipeToDelete
      bottomGap={10}
      alsoDeletes={booked.flatMap((deposit) => ownTransactionOf(deposit) ?? [])}
      canDelete={canDelete}
      confirmMessage={endingText(t, useAtomValue(putIntoGoal(id)))}
      deletedDetail={onvan}
      deletedMessage={t('هدف حذف شد', 'Goal deleted', 'تم حذف الهدف')}
      itemId={id}
      labelledBy={nameId}
      onDelete={goalRemoval(goal)}
      onPress={() => {
        tellTour('hadaf.page.rowTapped');
        // The id becomes one segment of the path, so it is encoded: 'a/b' turns into 'a%2Fb' and
        // does not read as two segments. The result of pushRoute is not waited for.
        void pushRoute(`/app/hadaf/${encodeURIComponent(id)}`);
      }}
    >
      <div className="capped-growth flex items-center gap-14 rounded-16 border border-border p-14">
        <ProgressRing color={colors[color]} progress={value.progress} size={54} strokeWidth={6}>
          <span className="text-label-small font-bold" style={{ color: readableColorOf(color) }}>
            {formatPercent(value.progress * 100, language)}
          </span>
        </ProgressRing>
        <div className="flex whole-words flex-col gap-4">
          <p className="flex items-center gap-6">
            {goal.icon && <Icon color={readableColorOf(color)} name={goalIcon(goal.icon)} size={16} />}
            <span className="line-clamp-2 whole-words text-body font-bold" id={nameId}>
              {onvan}
            </span>
            {!isOpenGoal(goal) && (
              <StatusChip label={statusText(t, goal)} variant={goal.vaziat === 'takmil' ? 'success' : 'neutral'} />
            )}
            {hasReached && <StatusChip label={t('رسیدی', 'Reached', 'تم')} variant="success" />}
          </p>
          <SavedOfTarget goal={goal} />
          {hasReached && <Hint icon="celebration" text={reachedText(t)} tone="text-success" />}
          {value.isPriced && value.gap >= noticeableGap && (
            <Hint
              icon="trending_down"
              text={eatenText(t, formatPercent(value.gap * 100, language))}
              tone="text-danger"
            />
          )}
          <PlanOffer goal={goal} />
          <RecordSyncStatusLine state={useRecordSyncState('hadaf', id)} />
        </div>
        <Icon className="shrink-0 text-text-faint" name="chevron_right" size={20} />
      </div>
    </SwipeToDelete>
  );
}

/** "۵۴٬۰۰۰٬۰۰۰ تومان از ۹۰٬۰۰۰٬۰۰۰ تومان" */
export function SavedOfTarget({ goal }: { goal: Hadaf }) {
  const t = useTexts();
  const quantities = useQuantities();
  // Reads the value itself, so that the list and the small card on home need to pass nothing but
  // the goal and show the same line.
  const { isPriced, saved } = useAtomValue(goalValueOf(goal.id));
  // Saved and target are both written with the goal as their measure, which keeps the two amounts
  // comparable. Without a price there is no such pair, and the line says that instead.
  const text = isPriced
    ? savedOfText(t, quantities.write(saved, goal), quantities.write(readAmount(goal.meghdar), goal))
    : noPriceText(t);
  return <p className="text-caption text-text-muted">{text}</p>;
}

/**
 * `tone` is a complete class name such as 'text-success'. Tailwind finds classes by scanning the
 * source for whole names, so one pieced together from a colour at run time could end up without a
 * style.
 */
function Hint({ icon, text, tone }: { icon: 'celebration' | 'trending_down'; text: string; tone: string }) {
  return (
    <p className={`flex items-center gap-4 text-caption font-bold ${tone}`}>
      <Icon className="shrink-0" name={icon} size={14} />
      {text}
    </p>
  );
}

/** Leads to a monthly plan for a goal that has none. */
function PlanOffer({ goal }: { goal: Hadaf }) {
  const t = useTexts();
  // Asks the same question as the hint on home, so both places offer a plan for the same goals.
  // Null leaves no gap in the column of the card.
  if (!useAtomValue(isPlanOfferedFor(goal.id))) return null;
  return (
    <Button
      className="flex min-h-32 items-center gap-6 self-start rounded-full bg-warning-soft px-10 text-label-medium font-semibold text-warning"
      onPress={() => void openGoalPlan(goal)}
    >
      <Icon name="event_note" size={14} />
      {noPlanText(t)}
    </Button>
  );
}
