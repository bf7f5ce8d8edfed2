// What the person still owes for expenses of a group, a way to pay it back, and everything that was paid for them.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { isOpen, remainingOf, sharesOwedBy } from '#core/model/dong/standing.ts';
import { formatJalaliDateTime } from '#core/model/jalali.ts';
import type { DongExpense, DongPayment } from '#core/model/records/dong.ts';
import { Amount } from '#core/money/index.ts';
import { usePlainRials } from '#core/money/rials.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { expensesOf, membersOf, ownMemberOf } from '../../store/groups.ts';
import { openPairsOf } from '../../store/settling.ts';
import { PairRow } from '../group/settle-members-sheet.tsx';
import { settleText } from '../texts.ts';
import { SharePaymentCard } from './share-payment-card.tsx';

/** @param opened of one group; at least one */
export function SettlementSheet({ opened }: { opened: readonly DongExpense[] }) {
  const t = useTexts();
  const rials = usePlainRials();
  // An empty list would throw here. An expense of another group would not be found in the list
  // read below and would stay as it was when the sheet opened.
  const { dongId, title } = opened[0]!;
  const nameOfMember = useMemberNames(dongId);
  const mayPay = useAtomValue(permissionSetProvider).allows('dong_transaction_pay');
  const own = useAtomValue(ownMemberOf(dongId));
  const { value: known } = useAtomValue(expensesOf(dongId));
  // What was handed over is a snapshot from the moment of opening. Taking each expense from the
  // group's list lets the figures follow payments that are recorded while the sheet is open; until
  // the list is there, or when the expense is not in it, the snapshot serves.
  const expenses = opened.map((expense) => known?.find(({ id }) => id === expense.id) ?? expense);
  const isOne = expenses.length === 1;
  // Open shares come before settled ones: for an open b and a settled a the difference is 1 - 0,
  // which puts b first. The sort is stable, so shares that are equal in this keep the order of
  // their expenses.
  const shares = expenses
    .flatMap((expense) => sharesOwedBy(expense, own?.id).map((share) => ({ expense, share })))
    .toSorted((a, b) => Number(isOpen(b.share)) - Number(isOpen(a.share)));
  // Shown when more than one share is open, as 40,000 and 25,000 left make 65,000. With a single
  // open share its own card already says what remains.
  const owed = shares.reduce((sum, { share }) => sum + remainingOf(share), 0);
  // Covers the shares of everybody in these expenses, not just the person's own, so the history
  // can have entries where the person owes nothing.
  const payments = paymentsOf(expenses);
  const pairs = useAtomValue(openPairsOf(dongId));
  // The pairs are those of the group, so owesIn narrows them to members with an open share in the
  // expenses at hand. The net must be above zero as well: somebody who owes here, but not on
  // balance, gets no row. Without the permission to pay there are none.
  const debtors = mayPay ? pairs.filter(({ member, net }) => net > 0 && owesIn(expenses, own?.id, member.id)) : [];
  // A single expense gives the sheet its title, unless that title is empty; several get the
  // general one. The message that nothing is left to pay needs all three lists to be empty, so a
  // settled expense with payments shows its cards and history instead.
  return (
    <AppSheetFrame title={(isOne && title) || settleText(t)}>
      <div className="flex flex-col gap-16">
        {shares.filter(({ share }) => isOpen(share)).length > 1 && (
          <p className="capped-growth flex flex-wrap items-center gap-x-10 gap-y-4 rounded-16 bg-danger-soft px-14 py-12 text-danger">
            <Icon name="account_balance_wallet" size={20} />
            <span className="grow font-bold">{t('مجموع بدهیِ شما', 'Total you owe', 'إجمالي ما عليك')}</span>
            <Amount className="text-body-large font-black" text={rials(owed)} />
          </p>
        )}
        {shares.map(({ expense, share }) => (
          <SharePaymentCard
            creditorName={nameOfMember(share.fromDongMemberId)}
            expense={expense}
            key={share.id}
            mayPay={mayPay}
            share={share}
            title={isOne ? undefined : expense.title}
          />
        ))}
        {/* Who has no app cannot say that they paid: the one who got the money does. */}
        {debtors.map((pair) => (
          <PairRow key={pair.member.id} pair={pair} />
        ))}
        {shares.length + payments.length + debtors.length === 0 && (
          <div className="flex flex-col items-center gap-10 py-16 font-bold">
            <Icon className="text-success" name="check_circle" size={48} />
            {t('بدهیِ پرداخت‌نشده‌ای ندارید', 'You have nothing to pay', 'لا شيء عليك لدفعه')}
          </div>
        )}
        {payments.length > 0 && <PaymentHistory nameOfMember={nameOfMember} payments={payments} />}
      </div>
    </AppSheetFrame>
  );
}

const owesIn = (expenses: readonly DongExpense[], ownId: string | undefined, memberId: string) =>
  expenses.some((expense) =>
    sharesOwedBy(expense, memberId).some((share) => share.fromDongMemberId === ownId && isOpen(share)),
  );

/**
 * Gives a lookup from id to name. The general word covers members that are not loaded yet, an id
 * that is not among them and an empty name, which is why it is || and not ??.
 */
function useMemberNames(groupId: string) {
  const t = useTexts();
  const members = useAtomValue(membersOf(groupId));
  return (memberId: string) => members?.find(({ id }) => id === memberId)?.displayName || t('عضو', 'Member', 'عضو');
}

/**
 * A payment together with both its sides, which are taken from its share. The payer is the member
 * the payment names, or else the one who owes the share; the receiver is the one who is owed.
 */
interface MadePayment extends DongPayment {
  readonly payerId: string;
  readonly receiverId: string;
}

/** Of all shares, the newest first. */
const paymentsOf = (expenses: readonly DongExpense[]): readonly MadePayment[] =>
  expenses
    .flatMap(({ items }) => items)
    .flatMap(({ payments, fromDongMemberId, toDongMemberId }) =>
      payments.map((payment) => ({
        ...payment,
        payerId: payment.paidByDongMemberId ?? toDongMemberId,
        receiverId: fromDongMemberId,
      })),
    )
    .sort((a, b) => (dateOf(b) ?? '').localeCompare(dateOf(a) ?? ''));

/**
 * Both dates can be absent. The sort then takes an empty text, which puts such payments last, and
 * the history leaves out the line with the date. The sort compares dates as text, so it follows
 * time as long as they are written in the same way.
 */
const dateOf = ({ createdAt, payDate }: DongPayment) => createdAt ?? payDate;

interface PaymentHistoryProps {
  payments: readonly MadePayment[];
  nameOfMember: (memberId: string) => string;
}

/**
 * Expects the newest payment first, since the keys count down to 1. Three payments have the keys
 * 3, 2 and 1; a fourth on top gets 4 and the rows below keep theirs.
 */
function PaymentHistory({ payments, nameOfMember }: PaymentHistoryProps) {
  const t = useTexts();
  const language = useLanguage();
  const rials = usePlainRials();
  return (
    <TitledCard icon="history" title={t('تاریخچه‌ی پرداخت‌ها', 'Payment history', 'سجل الدفعات')}>
      <ul className="flex flex-col gap-12">
        {payments.map((payment, index) => {
          const date = dateOf(payment);
          return (
            // biome-ignore lint/suspicious/noArrayIndexKey: payments have no names, and none ever goes
            <li className="capped-growth flex items-center gap-10" key={payments.length - index}>
              <Icon className="shrink-0 text-success" name="check_circle" size={18} />
              <div className="whole-words">
                <p className="flex flex-wrap items-center gap-x-6 text-body font-bold">
                  {nameOfMember(payment.payerId)}
                  <Icon className="text-icon-muted" name="arrow_forward" size={14} />
                  {nameOfMember(payment.receiverId)}
                </p>
                {date && <p className="text-caption text-text-muted">{formatJalaliDateTime(date, language)}</p>}
              </div>
              <Amount className="text-body font-bold" text={rials(payment.mablagh)} />
            </li>
          );
        })}
      </ul>
    </TitledCard>
  );
}
