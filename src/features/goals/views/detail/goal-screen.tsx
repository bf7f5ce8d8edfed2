// The page of one goal: how far it is, when it will be there, and everything that was put in.
import { useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isReached } from '#core/model/goals/value.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { useOrder, usePage } from '#core/navigation/index.ts';
import { NotFoundPage } from '#core/ui/pages/page-top-bar.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { takeCelebration } from '../../store/celebrations.ts';
import { goalById, goalsProvider, goalValueOf } from '../../store/goals.ts';
import { openDeposit } from '../open.tsx';
import { MembersSection } from '../sharing/members-section.tsx';
import { DepositsCard } from './deposits-card.tsx';
import { GoalHeader } from './goal-header.tsx';
import { MilestoneBanner } from './milestone-banner.tsx';
import { PaceCard } from './pace-card.tsx';
import { showReachedSheet } from './reached-sheet.tsx';
import { WorthCard } from './worth-card.tsx';

export function GoalScreen() {
  const { params } = usePage();
  const goal = useAtomValue(goalById(params.id ?? ''));
  const isRead = useAtomValue(goalsProvider) !== undefined;
  const isFetching = useAtomValue(firstFetchProvider) === 'running';
  if (!goal) return <NotFoundPage loading={!isRead || isFetching} />;
  return <GoalPage goal={goal} />;
}

function GoalPage({ goal }: { goal: Hadaf }) {
  const { isPriced } = useAtomValue(goalValueOf(goal.id));
  const mayDeposit = useAtomValue(permissionSetProvider).allows('hadaf_variz_create');
  useCelebration(goal);
  // A reminder may be tapped long after the goal was closed.
  useOrder(['deposit'], mayDeposit, () => {
    if (isOpenGoal(goal)) void openDeposit(goal);
  });
  return (
    <>
      <GoalHeader goal={goal} />
      <div className="flex flex-col gap-16 px-16 pt-24 pb-safe-24">
        <MilestoneBanner goal={goal} />
        {isPriced && <WorthCard goal={goal} />}
        {isPriced && <PaceCard goal={goal} />}
        <MembersSection goalId={goal.id} />
        <DepositsCard goal={goal} />
      </div>
    </>
  );
}

/** In an effect: the page may lie hidden below the one on which the last deposit was made. */
function useCelebration(goal: Hadaf) {
  const hasReached = isReached(useAtomValue(goalValueOf(goal.id)));
  useEffect(() => {
    if (!hasReached || !takeCelebration(goal)) return;
    tick();
    void showReachedSheet(goal.id);
  }, [hasReached, goal]);
}
