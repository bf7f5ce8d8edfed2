// What the members paid for each other, the newest first.
import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { isActiveMember } from '#core/model/dong/members.ts';
import { hasPayments, standingIn, takesPart } from '#core/model/dong/standing.ts';
import type { DongExpense } from '#core/model/records/dong.ts';
import { words } from '#core/model/words.ts';
import { Amount } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { deletionOf } from '../../store/changes.ts';
import { expensesOf, isManagerOf, membersOf, ownMemberOf } from '../../store/groups.ts';
import { useRials } from '../../store/money.ts';
import { sharersOf } from '../../store/split-transactions.ts';
import { openExpenseForm, openSettlement } from '../open.tsx';
import { StandingChip } from '../standing.tsx';

export function ExpensesCard({ groupId }: { groupId: string }) {
  const t = useTexts();
  const sharers = useAtomValue(sharersOf(groupId));
  const { value: expenses } = useAtomValue(expensesOf(groupId));
  const mayCreate = useAtomValue(permissionSetProvider).allows('dong_transaction_create');
  const own = useAtomValue(ownMemberOf(groupId));
  const hasCompany = sharers.length >= 2;
  const isAlone = own?.isActive && !hasCompany;
  return (
    <TitledCard icon="receipt_long" title={t('هزینه‌ها', 'Expenses', 'النفقات')}>
      <div className="flex flex-col gap-12">
        {mayCreate && hasCompany && own?.isActive && (
          <AppButton
            fullWidth
            icon="add"
            label={t('هزینه', 'Expense', 'نفقة')}
            onPress={() => void openExpenseForm(groupId, sharers)}
          />
        )}
        {isAlone && (
          <p className="flex items-center gap-8 rounded-12 bg-info-soft px-12 py-10 text-body">
            <Icon className="shrink-0 text-info" name="info_outline" size={18} />
            {t(
              'برای افزودن هزینه حداقل ۲ عضو لازم است.',
              'Add at least 2 members to record an expense.',
              'أضِف عضوين على الأقل لتسجيل مصروف.',
            )}
          </p>
        )}
        {/* What was shared before the others left is still owed. */}
        {(!isAlone || (expenses && expenses.length > 0)) && (
          <div className="flex flex-col gap-8">
            <Expenses groupId={groupId} />
          </div>
        )}
      </div>
    </TitledCard>
  );
}

function Expenses({ groupId }: { groupId: string }) {
  const t = useTexts();
  const { value: expenses, error } = useAtomValue(expensesOf(groupId));
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  if (!expenses) {
    if (!error) return <LoadingSkeleton padding="none" />;
    return (
      <p className="text-body">
        {t(
          'دریافت هزینه‌ها ناموفق بود (نیازمند اتصال).',
          'Failed to load expenses (connection required).',
          'تعذّر تحميل النفقات (الاتصال مطلوب).',
        )}
      </p>
    );
  }
  return (
    <>
      {expenses.map((expense) => (
        <ExpenseRow expense={expense} key={expense.id} />
      ))}
      {expenses.every(({ id }) => deleted.has(id)) && (
        <p className="text-body text-text-muted">
          {t('هزینه‌ای ثبت نشده است.', 'No expenses recorded.', 'لم تُسجَّل أي نفقات.')}
        </p>
      )}
    </>
  );
}

/** Whoever manages the group or entered the expense may change it, until somebody has paid. */
function useRights({ dongId, createdById, items }: DongExpense) {
  const permissions = useAtomValue(permissionSetProvider);
  const userId = useAtomValue(signedInUserProvider)?.userId;
  const isManager = useAtomValue(isManagerOf(dongId));
  const isOpenToChange = (isManager || createdById === userId) && !hasPayments({ items });
  return {
    mayEdit: isOpenToChange && permissions.allows('dong_transaction_update'),
    mayDelete: isOpenToChange && permissions.allows('dong_transaction_delete'),
  };
}

function ExpenseRow({ expense }: { expense: DongExpense }) {
  const { dongId, id, items, mablagh, title } = expense;
  const t = useTexts();
  const rials = useRials();
  const nameId = useId();
  const members = useAtomValue(membersOf(dongId)) ?? [];
  const standing = standingIn(expense, useAtomValue(ownMemberOf(dongId))?.id);
  const { mayEdit, mayDelete } = useRights(expense);
  const edit = () =>
    void openExpenseForm(
      dongId,
      members.filter((member) => isActiveMember(member) || takesPart(expense, member.id)),
      expense,
    );
  return (
    <SwipeToDelete
      actions={mayEdit ? [{ key: 'edit', label: t(...words.edit), icon: 'edit', color: 'primary' }] : []}
      bottomGap={0}
      canDelete={mayDelete}
      deletedMessage={t('هزینه حذف شد', 'Expense deleted', 'تم حذف المصروف')}
      itemId={id}
      labelledBy={nameId}
      onAction={edit}
      onDelete={deletionOf('dong-transaction', id, dongId)}
      onPress={() => void openSettlement(expense)}
    >
      <div className="capped-growth flex items-center gap-10 rounded-16 border border-border px-12 py-10">
        <Icon className="shrink-0 text-icon-muted" name="payments" size={18} />
        <div className="flex min-w-0 grow flex-wrap items-center justify-end gap-x-8 gap-y-4">
          <div className="min-w-0 grow basis-112">
            <span className="line-clamp-2 text-body font-semibold" id={nameId}>
              {title}
            </span>
            <span className="text-caption text-text-muted">
              {t(
                `${items.length} سهم`,
                items.length === 1 ? '1 share' : `${items.length} shares`,
                `${items.length} حصة`,
              )}
            </span>
          </div>
          <div className="flex shrink-0 flex-col items-end gap-4">
            <Amount className="text-body font-bold" text={rials(mablagh)} />
            {standing && <StandingChip standing={standing} />}
          </div>
        </div>
      </div>
    </SwipeToDelete>
  );
}
