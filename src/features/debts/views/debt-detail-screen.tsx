// The page of one debt: what is left of it, what is asked about it, and everything that was paid.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { askInAWeek } from '#core/live/due-answers.ts';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { isDebtOwed } from '#core/model/debts.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { numberOrNull } from '#core/model/json.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { proposedAmount, proposedDate, proposedIn } from '#core/model/proposed.ts';
import { ownTransactionOf } from '#core/model/recorded-with.ts';
import type { Talab, TalabPardakht } from '#core/model/records/talab.ts';
import { Amount, currencyRatesProvider, useMoney } from '#core/money/index.ts';
import { useOrder, usePage } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { laterDeletion } from '#core/storage/index.ts';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { NotFoundPage } from '#core/ui/pages/page-top-bar.tsx';
import { openReceipts, PhotoCountChip, ReceiptsSection, usePhotoCount } from '#features/files/index.ts';
import { debtProgressProvider, debtsProvider, paymentsOfDebtProvider } from '../store/debts.ts';
import { DebtHeader } from './debt-header.tsx';
import { DebtQuestion } from './debt-question.tsx';
import { openDebtPayment } from './open-debt.tsx';

/**
 * Looks the debt up in the shared list by the id in the address, so edits show at once. A debt
 * whose deletion waits for its undo is not in that list, and the page then shows as not found.
 */
export function DebtDetailScreen() {
  const { params } = usePage();
  const t = useTexts();
  const debts = useAtomValue(debtsProvider);
  const isFetching = useAtomValue(firstFetchProvider) === 'running';
  const debt = debts?.find(({ id }) => id === params.id);
  // One permission decides three things: the header's mayPay, whether a question is shown, and
  // whether answers from a link are taken.
  const mayPay = useAtomValue(permissionSetProvider).allows('talab_pardakht_create');
  // This and the next hook stand before the early return because React needs the same hooks in
  // each render. Both therefore have to cope with a debt that is not there yet.
  useAnswers(debt, mayPay);
  const payments = useAtomValue(paymentsOfDebtProvider)({ id: params.id ?? '' });
  // An undefined list is still being read. A list without this debt may also be incomplete while
  // the first fetch runs, so the page counts as missing only after both.
  if (!debt) return <NotFoundPage loading={!debts || isFetching} />;
  return (
    <>
      <DebtHeader debt={debt} mayPay={mayPay} />
      <div className="flex flex-col gap-16 px-16 pt-24 pb-safe-24">
        {mayPay && <DebtQuestion debt={debt} />}
        <ReceiptsSection objectId={debt.id} showTitle subject="talab" />
        <section>
          <div className="pb-10">
            <PartHeading level={2}>
              {isDebtOwed(debt) ? t('پرداخت‌ها', 'Payments', 'الدفعات') : t('دریافت‌ها', 'Receipts', 'المقبوضات')}
            </PartHeading>
          </div>
          {payments.map((payment) => (
            <PaymentRow debt={debt} key={payment.id} payment={payment} />
          ))}
          {payments.length === 0 && (
            <p className="text-body text-text-muted">
              {t('هنوز پرداختی ثبت نشده', 'No payments yet', 'لا توجد دفعات بعد')}
            </p>
          )}
        </section>
      </div>
    </>
  );
}

/** What notifications and links bring along. Whoever taps an old one finds the debt settled: nothing is left to answer. */
function useAnswers(debt: Talab | undefined, mayPay: boolean) {
  const progressOf = useAtomValue(debtProgressProvider);
  const rates = useAtomValue(currencyRatesProvider);
  // The condition turns true once the debt is known and the user may pay; until then there is
  // nothing that an answer could apply to.
  useOrder(['ask', 'amount', 'at', 'account'], debt !== undefined && mayPay, (order) => {
    // Checked when the order is handled, with the payments known by then, so that a settled debt
    // opens no payment form.
    if (!debt || progressOf(debt).settled) return;
    const { id, sarResid } = debt;
    const answer = order.get('ask');
    // Putting off needs a due date, as the answer is kept for that date. Without one, "not_yet"
    // does nothing, and in either case the next line ends here.
    if (answer === 'not_yet' && sarResid) void askInAWeek({ kind: 'talab', id, due: sarResid });
    if (answer !== 'paid' && answer !== 'received') return;
    // The amount arrives as text and in rials, whatever the currency of the debt.
    const rials = proposedAmount(numberOrNull(order.get('amount')));
    // Converted with the current rates into the debt's currency. A missing or zero amount yields
    // nothing, and the form then proposes its own.
    const amountText = rials && proposedIn(rials, debt.currencyId, rates);
    const at = proposedDate(order.get('at'));
    const accountId = order.get('account');
    // Undefined stands for a new payment. Each proposed value is added only when there is one,
    // because a key holding undefined would overwrite the form's own default when spread over it.
    // Nothing is saved yet; the form merely opens filled in.
    void openDebtPayment(debt, undefined, {
      ...(amountText && { amountText }),
      ...(at && { date: new Date(at) }),
      ...(accountId && { accountId }),
    });
  });
}

/**
 * One payment, which can be opened by a press and deleted by a swipe. It needs the debt as well,
 * since a payment stores an amount without a currency; a debt that names none is shown in rials.
 */
function PaymentRow({ debt, payment }: { debt: Talab; payment: TalabPardakht }) {
  const { id, tarikh, tozihat, mablagh } = payment;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // Deleting and editing are allowed separately: without the update permission the row gets no
  // press handler, but it may still be swiped away.
  const permissions = useAtomValue(permissionSetProvider);
  const photoCount = usePhotoCount(id, payment.madrakCount);
  // The transaction that was recorded together with this payment, if there is one. It goes with
  // the payment, and only then does the user see a message about it before deleting.
  const ownTransaction = ownTransactionOf(payment);
  // The same list goes to alsoDeletes and to the later deletion, so both speak of the same
  // records. When it is empty, the payment is removed alone.
  const transactions = ownTransaction ? [ownTransaction] : [];
  return (
    <SwipeToDelete
      alsoDeletes={transactions}
      bottomGap={10}
      canDelete={permissions.allows('talab_pardakht_delete')}
      confirmMessage={
        ownTransaction &&
        t(
          'تراکنشی که با این پرداخت ثبت شده هم حذف می‌شود. تا چند ثانیه بعد می‌توانی برش گردانی.',
          'The transaction that was recorded with this payment goes, too. You can undo for a few seconds.',
          'ستُحذف أيضًا المعاملة المسجلة مع هذه الدفعة. يمكنك التراجع خلال ثوانٍ.',
        )
      }
      deletedMessage={t('پرداخت حذف شد', 'Payment deleted', 'تم حذف الدفعة')}
      itemId={id}
      onDelete={laterDeletion(['remove', 'talab-pardakht', [id]], ['remove', 'transaction', transactions])}
      onPress={permissions.allows('talab_pardakht_update') ? () => void openDebtPayment(debt, payment) : undefined}
    >
      <div className="capped-growth flex flex-wrap items-center gap-x-12 gap-y-2 rounded-16 border border-border px-14 py-12">
        <span className="min-w-0 grow">
          <span className="flex flex-wrap items-center gap-6 text-body font-bold">
            {formatJalaliDateLong(tarikh, language)}
            <PhotoCountChip count={photoCount} onPress={() => void openReceipts('talabPardakht', id)} />
          </span>
          {tozihat && <span className="line-clamp-2 text-caption text-text-muted">{tozihat}</span>}
        </span>
        <Amount className="text-body font-bold" text={money.own(mablagh, debt.currencyId || rialCurrencyId)} />
      </div>
    </SwipeToDelete>
  );
}
