// Opens the sheets of groups from anywhere; their code comes with the first one.
import { isActiveMember } from '#core/model/dong/members.ts';
import { takesPart } from '#core/model/dong/standing.ts';
import type { Dong, DongExpense, DongMember } from '#core/model/records/dong.ts';
import { appStore } from '#core/state/app-store.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { membersOf } from '../store/groups.ts';
import type { PairBalance } from '../store/settling.ts';

export async function openGroupForm(group?: Dong): Promise<void> {
  const { GroupFormSheet } = await import('./list/group-form-sheet.tsx');
  await showAppSheet(() => <GroupFormSheet group={group} />);
}

export async function openJoinSheet(): Promise<void> {
  const { JoinSheet } = await import('./list/join-sheet.tsx');
  await showAppSheet(() => <JoinSheet />);
}

/** For a new one. */
export async function openExpenseForm(groupId: string, members: readonly DongMember[]): Promise<void> {
  const { ExpenseFormSheet } = await import('./expense/expense-form-sheet.tsx');
  await showAppSheet(() => <ExpenseFormSheet groupId={groupId} members={members} />);
}

/** @param total what it came to by now; as it was recorded without it */
export async function openExpense(expense: DongExpense, total = expense.mablagh): Promise<void> {
  const { ExpenseFormSheet } = await import('./expense/expense-form-sheet.tsx');
  const { dongId } = expense;
  const members = (appStore().get(membersOf(dongId)) ?? []).filter(
    (member) => isActiveMember(member) || takesPart(expense, member.id),
  );
  await showAppSheet(() => <ExpenseFormSheet expense={expense} groupId={dongId} members={members} total={total} />);
}

/** What the person owes for expenses of one group. */
export async function openSettlement(expenses: readonly DongExpense[]): Promise<void> {
  const { SettlementSheet } = await import('./expense/settlement-sheet.tsx');
  await showAppSheet(() => <SettlementSheet opened={expenses} />);
}

/** How the person stands with everybody in the group. */
export async function openMemberSettlement(groupId: string): Promise<void> {
  const { SettleMembersSheet } = await import('./group/settle-members-sheet.tsx');
  await showAppSheet(() => <SettleMembersSheet groupId={groupId} />);
}

/** That one of the two paid the other. */
export async function openPairPayment(pair: PairBalance): Promise<void> {
  const { PairPaymentSheet } = await import('./group/pair-payment-sheet.tsx');
  await showAppSheet(() => <PairPaymentSheet pair={pair} />);
}

export async function openAddMember(groupId: string): Promise<void> {
  const { AddMemberSheet } = await import('./members/add-member-sheet.tsx');
  await showAppSheet(() => <AddMemberSheet groupId={groupId} />);
}

export async function openRenaming(member: DongMember): Promise<void> {
  const { RenameSheet } = await import('./members/rename-sheet.tsx');
  await showAppSheet(() => <RenameSheet member={member} />);
}
