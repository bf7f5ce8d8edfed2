// Opens the sheets of groups from anywhere; their code comes with the first one.
import type { Dong, DongExpense, DongMember } from '#core/model/records/dong.ts';
import { showAppSheet } from '#core/ui/messages/overlays.tsx';

export async function openGroupForm(group?: Dong): Promise<void> {
  const { GroupFormSheet } = await import('./list/group-form-sheet.tsx');
  await showAppSheet(() => <GroupFormSheet group={group} />);
}

export async function openJoinSheet(): Promise<void> {
  const { JoinSheet } = await import('./list/join-sheet.tsx');
  await showAppSheet(() => <JoinSheet />);
}

/** @param expense the one to change; a new one without it */
export async function openExpenseForm(
  groupId: string,
  members: readonly DongMember[],
  expense?: DongExpense,
): Promise<void> {
  const { ExpenseFormSheet } = await import('./expense/expense-form-sheet.tsx');
  await showAppSheet(() => <ExpenseFormSheet expense={expense} groupId={groupId} members={members} />);
}

/** What the person owes for expenses of one group. */
export async function openSettlement(expenses: readonly DongExpense[]): Promise<void> {
  const { SettlementSheet } = await import('./expense/settlement-sheet.tsx');
  await showAppSheet(() => <SettlementSheet opened={expenses} />);
}

export async function openAddMember(groupId: string): Promise<void> {
  const { AddMemberSheet } = await import('./members/add-member-sheet.tsx');
  await showAppSheet(() => <AddMemberSheet groupId={groupId} />);
}

export async function openRenaming(member: DongMember): Promise<void> {
  const { RenameSheet } = await import('./members/rename-sheet.tsx');
  await showAppSheet(() => <RenameSheet member={member} />);
}
