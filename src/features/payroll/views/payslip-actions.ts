// What can be done with a payslip: it goes out as a file, or its net into the books.
import { idFromName } from '#core/model/ids.ts';
import { formatJalaliMonthYear, jalaliMonthEnd, type YearMonth } from '#core/model/jalali.ts';
import { amountText } from '#core/model/money.ts';
import type { Employment } from '#core/model/records/employment.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { roundAway } from '#core/model/round.ts';
import { words } from '#core/model/words.ts';
import { plainMoneyProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import { changeTogether, collections } from '#core/storage/index.ts';
import { showJalaliDatePicker } from '#core/ui/fields/jalali-date-picker.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { settleUndoMessage } from '#core/ui/messages/undo.tsx';
import { onlyAccountIdProvider, pickAccount } from '#features/accounts/index.ts';
import { showCategoryPicker } from '#features/categories/index.ts';
import { showExportSheet } from '#features/export/index.ts';
import { checkedTransaction, openTransactionForm } from '#features/transactions/index.ts';
import type { Payslip } from '../logic/payslip.ts';
import { lineName, payslipTitle } from './texts.ts';

/**
 * Sends a calculated payslip to the export sheet, or records its net as an income transaction.
 * Both take the finished figures from the caller and run outside rendering, so language and money
 * format are read from appStore and not through hooks. Recording derives a fixed id from job and
 * month, looks for a transaction under it, asks for category, account and day, and writes at the
 * end.
 */
const monthName = (month: YearMonth) => formatJalaliMonthYear(month, appStore().get(localeControllerProvider));

/**
 * The rows show deductions negated, while the footer gives insurance and tax as the payslip holds
 * them. The file name uses the plain numbers of the month: year 1403, month 7 becomes
 * payslip-1403-7.
 */
export const exportPayslip = (payslip: Payslip, job: Employment, month: YearMonth, currencyId: string) =>
  showExportSheet(() => {
    const money = appStore().get(plainMoneyProvider);
    const written = (amount: number) => money.own(amount, currencyId);
    return {
      title: `${payslipTitle(tr)} - ${job.employerName}`,
      subtitle: monthName(month),
      columns: [
        { title: tr('شرح', 'Description', 'البيان'), width: 2 },
        { title: tr(...words.amount), alignEnd: true },
      ],
      rows: [
        ...payslip.earnings.map(({ key, amount }) => [lineName(tr, key), written(amount)]),
        ...payslip.deductions.map(({ key, amount }) => [lineName(tr, key), written(-amount)]),
      ],
      footerLines: [
        { label: tr('ناخالص', 'Gross', 'الإجمالي'), value: written(payslip.gross) },
        { label: lineName(tr, 'insurance'), value: written(payslip.insurance) },
        { label: lineName(tr, 'tax'), value: written(payslip.tax) },
        { label: tr('خالص پرداختی', 'Net pay', 'صافي الأجر'), value: written(payslip.net) },
      ],
      fileName: `payslip-${month.year}-${month.month}`,
    };
  });

/**
 * Goes into every id that incomeId derives. With another value the months already recorded would
 * no longer be found and could be recorded a second time.
 */
const payslips = '8b7de3f2-41c6-4a0e-9d35-6c2f0e51a7b4';

/** The same on each phone and each time, so that a month is paid once. */
const incomeId = (job: Employment, { year, month }: YearMonth) => idFromName(payslips, `${job.id}|${year}-${month}`);

/**
 * Asks where the money belongs, where it went and when; whoever leaves one of them open records nothing. Only with the day on
 * which it came does it meet the message of the bank, and stands once.
 */
export async function recordAsIncome(net: number, job: Employment, month: YearMonth, currencyId: string) {
  // Made from job, year and month alone: job 'a' in month 7 of 1403 gives the name 'a|1403-7'. The
  // net is not part of it, so a month whose net has changed since still leads to the transaction
  // already recorded.
  const id = await incomeId(job, month);
  // A deletion that still waits for its undo would take the new income with it.
  await settleUndoMessage();
  // Looked up before the first question, so that nobody answers three pickers for a month that is
  // already in the books. The message offers that transaction for editing.
  const recorded = await collections.transaction.find(id);
  if (recorded) {
    showToast({
      kind: 'info',
      title: tr('این حقوق ثبت شده است', 'This pay is already recorded', 'هذا الراتب مسجَّل بالفعل'),
      actionLabel: tr('ویرایش تراکنش', 'Edit transaction', 'تعديل المعاملة'),
      onPress: () => void openTransactionForm({ transaction: recorded }),
    });
    return;
  }
  const categoryId = await showCategoryPicker({ type: 'daramad' });
  if (!categoryId) return;
  const title = tr('به کدام حساب واریز شد؟', 'Which account did it go to?', 'إلى أي حساب أُودع؟');
  // The question is skipped when the provider already names the one account.
  const hesabBankiId = appStore().get(onlyAccountIdProvider) ?? (await pickAccount({ title }));
  if (!hesabBankiId) return;
  // A proposal for the picker: the end of the month, or the present moment if that end still lies
  // ahead. For a past month this is its last day, for the running month today.
  const likely = new Date(Math.min(now(), jalaliMonthEnd(month).getTime()));
  const day = await showJalaliDatePicker(likely, tr('کِی واریز شد؟', 'When did it arrive?', 'متى أُودع؟'));
  if (!day) return;
  const income = Transaction.read({
    id,
    mablagh: amountText(roundAway(net)),
    currencyId,
    transactionType: 'daramad',
    tarikh: day.toISOString(),
    categoryId,
    hesabBankiId,
    description: `${monthName(month)} — ${job.employerName}`,
    source: 'manual',
  });
  // The lookup above may be out of date once the pickers have been answered, hence a create that
  // depends on the id being absent. It is awaited so that a write that fails does not reach the
  // message of success.
  await changeTogether(['createUnlessPresent', 'transaction', [checkedTransaction(income)]]);
  showToast({
    kind: 'success',
    title: tr('تراکنش درآمد ثبت شد', 'Income recorded', 'تم تسجيل معاملة الدخل'),
  });
}
