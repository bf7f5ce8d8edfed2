// The savings goals on home: one of them, or several with how far each is.
import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { Button } from 'react-aria-components/Button';
import { daysLeftText } from '#core/model/due.ts';
import { formatPercent } from '#core/model/format.ts';
import { daysUntilDeadline } from '#core/model/goals/goal.ts';
import type { Texts } from '#core/model/language.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { type HomeCardProps, pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { EmptyCardRow } from '#core/ui/cards/empty-card-row.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { PagedRows } from '#core/ui/motion/switchers.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { colorOf, readableColorOf } from '#core/ui/theme/palette.ts';
import { goalsProvider, goalValueOf, openGoalsProvider } from '../../store/goals.ts';
import { isPlanOfferedFor } from '../../store/plans.ts';
import { goalColor } from '../goal-colors.ts';
import { goalIcon } from '../goal-icons.ts';
import { SavedOfTarget } from '../list/goal-card.tsx';
import { openGoalPlan } from '../open.tsx';
import { noDeadlineText, noPlanText } from '../texts.ts';
import { goalsOnCard } from './home-card-facts.ts';

/**
 * Used by the empty row, the single goal and each row of the list: they all lead to the page of
 * goals, not to the goal that was pressed.
 */
const openPage = () => void pushRoute('/app/hadaf');
/**
 * A sixth goal and those after it are left out of the card; the page behind it is where to find
 * them.
 */
const mostRows = 5;

export function GoalsHomeCard({ card }: HomeCardProps) {
  const t = useTexts();
  // Kept apart from the list of goals, because an empty list alone does not tell whether there are
  // none or they are still to be read.
  const isRead = useAtomValue(goalsProvider) !== undefined;
  const goals = goalsOnCard(useAtomValue(openGoalsProvider), card);
  const [first] = goals;
  // Has to come before the test of `first`, or unread goals would be announced as "No goals yet".
  // The hooks above it run in any case, as React needs the same hooks in each render.
  if (!isRead) return <SkeletonBar height={card.size === 'small' ? 82 : 150} radius={16} />;
  // Looks at open goals only, so a household whose goals are all closed is invited to set one as
  // well.
  if (!first) {
    return (
      <EmptyCardRow
        action={t('ساخت هدف', 'Set a goal', 'إنشاء هدف')}
        icon="flag"
        onPress={openPage}
        text={t('هنوز هدفی نداری', 'No goals yet', 'لا توجد أهداف بعد')}
      />
    );
  }
  // For a small card goalsOnCard leaves at most one goal, so `first` is the chosen one, or the
  // first open goal if the chosen one is no longer among them.
  return card.size === 'small' ? <OneGoal goal={first} /> : <GoalList goals={goals} />;
}

function deadlineText(t: Texts, daysLeft: number | null): string {
  // Compared with null on purpose: 0 days left is a real answer, and a plain truth test would
  // report it as having no deadline.
  return daysLeft === null ? noDeadlineText(t) : daysLeftText(t, daysLeft);
}

function OneGoal({ goal }: { goal: Hadaf }) {
  const t = useTexts();
  const language = useLanguage();
  const colors = useColors();
  const today = useAtomValue(todayProvider);
  const { progress } = useAtomValue(goalValueOf(goal.id));
  // Ring and percent take their colour from this one name, the ring through `colors` and the text
  // through readableColorOf. They change together, for instance when the deadline passes.
  const color = goalColor(goal, today);
  return (
    <AppCard onPress={openPage}>
      <div className="flex items-center gap-12">
        <ProgressRing color={colors[color]} progress={progress} size={52} strokeWidth={5}>
          <span className="text-label-small font-bold" style={{ color: readableColorOf(color) }}>
            {formatPercent(progress * 100, language)}
          </span>
        </ProgressRing>
        <div className="flex whole-words flex-col gap-2">
          <span className="line-clamp-2 text-body font-bold">{goal.onvan}</span>
          <SavedOfTarget goal={goal} />
          <span className="text-caption text-text-muted">{deadlineText(t, daysUntilDeadline(goal, today))}</span>
        </div>
        <PlanHint goal={goal} />
      </div>
    </AppCard>
  );
}

/**
 * The card itself takes no press here, unlike the one of a single goal, because each row brings
 * its own button.
 */
function GoalList({ goals }: { goals: readonly Hadaf[] }) {
  return (
    <AppCard>
      <PagedRows>
        {goals.slice(0, mostRows).map((goal) => (
          <GoalRow goal={goal} key={goal.id} />
        ))}
      </PagedRows>
    </AppCard>
  );
}

/**
 * The button is an empty layer behind the row and not a wrapper around it, since PlanHint holds a
 * button of its own and buttons must not be nested. The content comes later and is `relative`, so
 * it is painted over the button; its class 'stretched-button-content' belongs to this arrangement
 * and should stay with it.
 */
function GoalRow({ goal }: { goal: Hadaf }) {
  const language = useLanguage();
  // The button has no text, so it borrows its accessible name from the goal's title by this id.
  // useId keeps the ids of the rows apart.
  const nameId = useId();
  // An unpriced goal shows a dash, so that a share which cannot be known is not read as a
  // percentage. The track below still receives `progress`.
  const { isPriced, progress } = useAtomValue(goalValueOf(goal.id));
  const color = goalColor(goal, useAtomValue(todayProvider));
  return (
    <div className="relative">
      <Button aria-labelledby={nameId} className="absolute inset-0 rounded-8" onPress={openPage} />
      <div className="stretched-button-content relative flex flex-col gap-6 text-body">
        <div className="flex min-h-28 flex-wrap items-center gap-x-8">
          <Icon color={readableColorOf(color)} name={goalIcon(goal.icon)} size={18} />
          <span className="line-clamp-2 whole-words basis-[5rem] font-bold" id={nameId}>
            {goal.onvan}
          </span>
          <span className="ms-auto flex items-center gap-8">
            <span className="-my-8 flex empty:hidden">
              <PlanHint goal={goal} />
            </span>
            <span className="font-bold text-text-muted">
              {isPriced ? formatPercent(progress * 100, language) : '—'}
            </span>
          </span>
        </div>
        <ProgressTrack color={colorOf(color)} height={6} value={progress} />
      </div>
    </div>
  );
}

function PlanHint({ goal }: { goal: Hadaf }) {
  const t = useTexts();
  // Null matters to GoalRow: its wrapper is hidden with `empty:hidden`, and an empty element in
  // place of null would keep the wrapper and its gap beside the percent.
  if (!useAtomValue(isPlanOfferedFor(goal.id))) return null;
  return (
    <IconActionButton
      color={colorOf('warning')}
      icon="event_note"
      label={noPlanText(t)}
      onPress={() => void openGoalPlan(goal)}
    />
  );
}
