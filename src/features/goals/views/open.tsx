// The sheets of goals, from anywhere; their code is fetched then.
import { permissionSetProvider, permissionsOnceLoaded } from '#core/auth/index.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import type { Unit } from '#core/model/goals/units.ts';
import type { Hadaf, HadafVariz } from '#core/model/records/hadaf.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import type { DepositDraft } from '../logic/deposit-drafts.ts';
import type { DepositWishes } from '../logic/deposit-form.ts';
import { goalById, goalsOnceFetched } from '../store/goals.ts';

interface GoalFormOptions {
  /** The one to edit. */
  readonly goal?: Hadaf;
  /** With this a new one begins. */
  readonly draft?: Partial<Hadaf>;
}

/** Completes with the id of the goal once it is saved, or with nothing. */
export async function openGoalForm({ goal, draft }: GoalFormOptions = {}): Promise<string | undefined> {
  const { GoalFormSheet } = await import('./form/goal-form-sheet.tsx');
  return showAppSheet<string>(() => <GoalFormSheet draft={draft} goal={goal} />);
}

export async function openDeposit(goal: Hadaf, wishes: DepositWishes = {}): Promise<void> {
  const { DepositSheet } = await import('./deposit/deposit-sheet.tsx');
  return showAppSheet<void>(() => <DepositSheet goal={goal} wishes={wishes} />);
}

export async function editDeposit(deposit: HadafVariz): Promise<void> {
  const store = appStore();
  const goal = store.get(goalById(deposit.hadafId));
  if (!goal || !store.get(permissionSetProvider).allows('hadaf_variz_update')) return;
  const { DepositSheet } = await import('./deposit/deposit-sheet.tsx');
  return showAppSheet<void>(() => <DepositSheet deposit={deposit} goal={goal} />);
}

export async function pickUnit(selected: Unit): Promise<Unit | undefined> {
  const { UnitPickerSheet } = await import('./form/unit-picker-sheet.tsx');
  return showAppSheet<Unit>((close) => <UnitPickerSheet onPicked={close} selected={selected} />);
}

export async function openGoalPlan(goal: Hadaf): Promise<void> {
  const [{ GoalPlanFlow }, { showGuidedFlow }] = await Promise.all([
    import('./plan-flow.tsx'),
    import('#core/ui/pages/guided-flow.tsx'),
  ]);
  return showGuidedFlow((close) => <GoalPlanFlow goal={goal} onClose={close} />);
}

/** What the server proposes to put aside; without a goal for it the monthly plan says where the money goes. */
export async function openDepositDraft({ goalId, rials, fromAccount }: DepositDraft): Promise<void> {
  const goal = (await goalsOnceFetched()).filter(isOpenGoal).find(({ id }) => goalId === null || id === goalId);
  if (goal && (await permissionsOnceLoaded()).allows('hadaf_variz_create')) {
    return openDeposit(goal, { rials, fromAccount });
  }
  void pushRoute('/app/plan');
}
