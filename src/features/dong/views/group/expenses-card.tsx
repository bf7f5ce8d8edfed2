// What the members paid for each other, the newest first.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { hasPayments, membersIn, standingIn } from '#core/model/dong/standing.ts';
import type { DongExpense } from '#core/model/records/dong.ts';
import { words } from '#core/model/words.ts';
import { KeyFigure, RecordRow } from '#core/money/index.ts';
import { useRials } from '#core/money/rials.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { deletionOf } from '../../store/changes.ts';
import { expensesOf, isManagerOf, ownMemberOf } from '../../store/groups.ts';
import { sharersOf } from '../../store/split-transactions.ts';
import { openExpense, openSettlement } from '../open.tsx';
import { StandingChip } from '../standing.tsx';

/**
 * Decides between the hint that members are lacking and the list, and can show both. The list is
 * left out when the person is alone and no expenses are known; in that case neither its skeleton
 * nor its error appears.
 */
export function ExpensesCard({ groupId }: { groupId: string }) {
  const t = useTexts();
  const sharers = useAtomValue(sharersOf(groupId));
  const { value: expenses } = useAtomValue(expensesOf(groupId));
  // The number of sharers alone would not do, since sharersOf gives an empty list while the
  // members are unknown. Requiring an active member of one's own as well keeps the hint away until
  // that is known, and from those who are no longer active.
  const isAlone = useAtomValue(ownMemberOf(groupId))?.isActive && sharers.length < 2;
  return (
    <section>
      <SectionHeading icon="receipt_long" title={t('هزینه‌ها', 'Expenses', 'النفقات')} />
      {isAlone && (
        <p className="mb-12 flex items-center gap-8 rounded-12 bg-info-soft px-12 py-10 text-body">
          <Icon className="shrink-0 text-info" name="info_outline" size={18} />
          {t(
            'برای افزودن هزینه حداقل ۲ عضو لازم است.',
            'Add at least 2 members to record an expense.',
            'أضِف عضوين على الأقل لتسجيل مصروف.',
          )}
        </p>
      )}
      {/* What was shared before the others left is still owed. */}
      {(!isAlone || (expenses && expenses.length > 0)) && <Expenses groupId={groupId} />}
    </section>
  );
}

/**
 * Expenses that are already held stay in view even when there is an error. The error text is for
 * the case that there is nothing to show, and the skeleton for when there is no error either.
 */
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
  // Expenses that wait for their deletion are still passed to their rows. The text below counts
  // them as gone: every is true for an empty list and also when all ids are in deleted. With two
  // of three deleted it stays away.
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
  // An own member that is not known yet counts as not being in the group.
  const isIn = useAtomValue(ownMemberOf(dongId))?.isActive === true;
  // A manager need not be an active member for this, while the one who entered the expense must
  // be. A payment closes it for both.
  const isOpenToChange = (isManager || (isIn && createdById === userId)) && !hasPayments({ items });
  // Each action needs its own permission on top, so somebody may be able to edit an expense but
  // not delete it.
  return {
    mayEdit: isOpenToChange && permissions.allows('dong_transaction_update'),
    mayDelete: isOpenToChange && permissions.allows('dong_transaction_delete'),
  };
}

/**
 * One expense as a row. Editing is the single action offered, so onAction opens the form without
 * looking at which action was chosen. Pressing the row opens the settlement sheet with just this
 * expense, which is why the sheet then carries its title.
 */
function ExpenseRow({ expense }: { expense: DongExpense }) {
  const { dongId, id, mablagh, title } = expense;
  const t = useTexts();
  const rials = useRials();
  // Without a standing of the person in this expense the row has no chip.
  const standing = standingIn(expense, useAtomValue(ownMemberOf(dongId))?.id);
  const { mayEdit, mayDelete } = useRights(expense);
  const people = membersIn(expense).size;
  return (
    <RecordRow
      actions={mayEdit ? [{ key: 'edit', label: t(...words.edit), icon: 'edit', color: 'primary' }] : []}
      amount={<KeyFigure of="record" text={rials(mablagh)} />}
      canDelete={mayDelete}
      chip={standing && <StandingChip standing={standing} />}
      deletedMessage={t('هزینه حذف شد', 'Expense deleted', 'تم حذف المصروف')}
      detail={t(`${people} نفر`, `${people} people`, `${people} أشخاص`)}
      icon={<IconTile icon="payments" />}
      id={id}
      name={title}
      onAction={() => void openExpense(expense)}
      onDelete={deletionOf('dong-transaction', id, dongId)}
      onPress={() => void openSettlement([expense])}
    />
  );
}
