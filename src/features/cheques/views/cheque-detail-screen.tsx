// The page of one cheque: how it stands, what is asked about it, and everything that is known of it.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { isChequeOverdue, isChequeSettled } from '#core/model/cheques.ts';
import { localizedDigits } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Chek } from '#core/model/records/chek.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useOrder, usePage } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { FactList } from '#core/ui/cards/fact-list.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { NotFoundPage } from '#core/ui/pages/page-top-bar.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { colorOf, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';
import { bankAccountsProvider, bankLabel, detectBank } from '#features/accounts/index.ts';
import { transactionsProvider } from '#features/transactions/index.ts';
import { chequesProvider } from '../store/cheques.ts';
import { answerForCheque } from './cheque-actions.ts';
import { ChequeHeader } from './cheque-header.tsx';
import { ChequeDaysLeft } from './cheque-marks.tsx';
import { ChequeQuestion } from './cheque-question.tsx';
import { openCashing } from './open-cheque.tsx';
import { accountText, reminderDayText } from './texts.ts';

/**
 * Draws the page of the cheque whose id stands in the page's params, and carries out orders that
 * arrive with the navigation. The cheque is looked up anew in chequesProvider on every render, so
 * a change made in a sheet or by the bank's message shows up here by itself. From top to bottom
 * come the header, notes that depend on the status, the facts, the transaction of the clearing and
 * the reminder days. The parts below only draw what they are given, with accounts, transactions
 * and today's date read from their own providers.
 */
export function ChequeDetailScreen() {
  const { params } = usePage();
  const cheques = useAtomValue(chequesProvider);
  const isFetching = useAtomValue(firstFetchProvider) === 'running';
  const cheque = cheques?.find(({ id }) => id === params.id);
  const mayEdit = useAtomValue(permissionSetProvider).allows('chek_update');
  // Orders wait for this: the cheque has to be loaded and the person allowed to change it. The
  // exclamation marks in the callbacks below rest on it.
  const isReady = cheque !== undefined && mayEdit;
  // Opens the cashing sheet for a link that asks for it. An account named in the order replaces
  // the cheque's own in a copy, so the sheet starts with it and nothing is saved yet. A settled
  // cheque is left as it is.
  useOrder(['pay', 'account'], isReady, (order) =>
    isChequeSettled(cheque!)
      ? undefined
      : openCashing({ ...cheque!, hesabBankiId: order.get('account') ?? cheque!.hesabBankiId }),
  );
  // Both useOrder calls have to stay above the early return, since React wants the same hooks in
  // the same order on each render.
  useOrder(['ask'], isReady, (order) => answerForCheque(cheque!, order.get('ask')));
  // An absent cheque is not at once an unknown one. While the list is missing or the first fetch
  // runs, the page counts as loading; with a list at hand and no fetch running, it says that
  // nothing was found.
  if (!cheque) return <NotFoundPage loading={!cheques || isFetching} />;
  return (
    <>
      <ChequeHeader cheque={cheque} mayEdit={mayEdit} />
      <div className="flex flex-col gap-12 px-16 pt-24 pb-safe-24">
        {!isChequeSettled(cheque) && (
          <TourTarget stepKey="chek.detail.due">
            <DueNote cheque={cheque} />
          </TourTarget>
        )}
        {mayEdit && <ChequeQuestion cheque={cheque} />}
        {cheque.vaziat === 'bargashti' && <BouncedNote />}
        <Facts cheque={cheque} />
        {cheque.transactionId && <CashingTransaction id={cheque.transactionId} />}
        <ReminderDays days={cheque.yadavariRuzha} />
      </div>
    </>
  );
}

/**
 * The meaning picks the colours of the frame, the ground and the icon. The text keeps the usual
 * colour unless the caller colours it.
 */
interface NoteProps {
  meaning: 'danger' | 'warning' | 'success';
  icon: IconName;
  text: ReactNode;
  /** Stands at the end, or below where the text needs the whole line. */
  children?: ReactNode;
}

/**
 * One colour gives both the ground and the border, in strengths of 8 and 30, while the icon takes
 * the readable variant. The row may wrap: the text part grows, and the children go below it when
 * both do not fit.
 */
function Note({ meaning, icon, text, children }: NoteProps) {
  const color = colorOf(meaning);
  return (
    <div
      className="flex flex-wrap items-center gap-10 rounded-16 border p-14 text-body font-bold"
      style={{ background: tintOf(color, 8), borderColor: tintOf(color, 30) }}
    >
      <span className="flex min-w-0 grow items-center gap-10">
        <Icon className="shrink-0" color={readableColorOf(meaning)} name={icon} size={22} />
        {text}
      </span>
      {children}
    </div>
  );
}

/**
 * The page draws this for unsettled cheques only, so there are two cases to tell apart: past the
 * due date or not.
 */
function DueNote({ cheque }: { cheque: Chek }) {
  const t = useTexts();
  // Read from the provider and not from the clock, so an open page turns from warning to danger
  // when the day changes.
  const today = useAtomValue(todayProvider);
  const isOverdue = isChequeOverdue(cheque, today);
  return (
    <Note
      icon={isOverdue ? 'warning_amber' : 'schedule'}
      meaning={isOverdue ? 'danger' : 'warning'}
      text={
        isOverdue
          ? t('سررسیدِ این چک گذشته است', 'This cheque is past its due date', 'مضى استحقاق هذا الشيك')
          : t('سررسیدِ این چک نزدیک است', 'This cheque is close to its due date', 'استحقاق هذا الشيك قريب')
      }
    >
      <ChequeDaysLeft cheque={cheque} />
    </Note>
  );
}

/**
 * Stands for 'bargashti' alone. The text sets its own danger colour, because Note colours only the
 * icon and the frame.
 */
function BouncedNote() {
  const t = useTexts();
  return (
    <Note
      icon="report_gmailerrorred"
      meaning="danger"
      text={
        <span className="text-danger">
          {t(
            'این چک برگشت خورده؛ پیگیریِ بانکی/حقوقی را فراموش نکن.',
            'This cheque bounced; remember the bank/legal follow-up.',
            'ارتدّ هذا الشيك؛ لا تنسَ المتابعة البنكية/القانونية.',
          )}
        </span>
      }
    />
  );
}

/**
 * The plain frame shared by the facts and the reminder days.
 */
const Panel = ({ children }: { children: ReactNode }) => (
  <section className="rounded-16 border border-border bg-surface p-14">{children}</section>
);

/**
 * Collects label and value pairs in the order in which they are to stand. Values may be empty, for
 * example a branch that was not filled in, and go to FactList as they are.
 */
function Facts({ cheque }: { cheque: Chek }) {
  const t = useTexts();
  const language = useLanguage();
  // Empty text is passed through without an element around it. The bdi keeps a number running from
  // left to right and apart from the Persian or Arabic text around it.
  const digits = (text: string | null) => text && <bdi dir="ltr">{localizedDigits(text, language)}</bdi>;
  // A serial may have letters, which keep their own direction.
  const serial = cheque.shomareChek && <span dir="ltr">{localizedDigits(cheque.shomareChek, language)}</span>;
  const { tarikhSodur } = cheque;
  // Finds nothing when the cheque has no account or its account is not in the list; the row then
  // has no name to show.
  const account = useAtomValue(bankAccountsProvider).find(({ id }) => id === cheque.hesabBankiId);
  const facts: readonly (readonly [string, ReactNode])[] = [
    [t('بانک', 'Bank', 'البنك'), bankLabel(t, detectBank(cheque.bank))],
    [accountText(t), account?.name],
    [t('شعبه', 'Branch', 'الفرع'), cheque.shobe],
    [t('شماره/سریال چک', 'Cheque number/serial', 'رقم/تسلسل الشيك'), serial],
    [t('شناسه صیادی', 'Sayad ID', 'معرّف صياد'), digits(cheque.shenaseSayad)],
    [t('طرف حساب', 'Counterparty', 'الطرف الآخر'), cheque.tarafHesabName],
    [t('موبایل طرف حساب', 'Counterparty mobile', 'جوال الطرف الآخر'), digits(cheque.tarafHesabMobile)],
    [t('تاریخ سررسید', 'Due date', 'تاريخ الاستحقاق'), formatJalaliDateLong(cheque.tarikhSarRasid, language)],
    [t('تاریخ صدور', 'Issue date', 'تاريخ الإصدار'), tarikhSodur && formatJalaliDateLong(tarikhSodur, language)],
    [t('بابت', 'Note', 'ملاحظة'), cheque.description],
  ];
  return (
    <Panel>
      <FactList rows={facts} />
    </Panel>
  );
}

/**
 * The cheque knows only the id of its transaction. If that is not among the loaded transactions,
 * the note still says that one was recorded, just without an amount. A transaction without a
 * currencyId is shown in rials.
 */
function CashingTransaction({ id }: { id: string }) {
  const t = useTexts();
  const money = useMoney();
  const transaction = useAtomValue(transactionsProvider)?.find((found) => found.id === id);
  return (
    <Note
      icon="link"
      meaning="success"
      text={
        <span className="text-success">
          {t('تراکنشِ ثبت‌شده با وصول', 'Transaction recorded on clearing', 'المعاملة المسجّلة عند التحصيل')}
        </span>
      }
    >
      {transaction && (
        <Amount
          className="font-black"
          text={money.own(transaction.mablagh, transaction.currencyId || rialCurrencyId)}
        />
      )}
    </Note>
  );
}

/**
 * Each day is also the React key of its chip, so the list must not hold the same day twice. With
 * no days the panel stays and says that no reminders are set.
 */
function ReminderDays({ days }: { days: readonly string[] }) {
  const t = useTexts();
  return (
    <Panel>
      <div className="pb-10">
        <PartHeading level={2}>
          <Icon className="text-text-secondary" name="notifications_none" size={16} />
          {t('روزهای یادآوری', 'Reminder days', 'أيام التذكير')}
        </PartHeading>
      </div>
      {days.length > 0 ? (
        <ul className="flex flex-wrap gap-6">
          {days.map((day) => (
            <li key={day}>
              <StatusChip label={reminderDayText(t, day)} variant="primary" />
            </li>
          ))}
        </ul>
      ) : (
        <p className="text-caption text-text-muted">{t('یادآوری تنظیم نشده', 'No reminders set', 'لا توجد تذكيرات')}</p>
      )}
    </Panel>
  );
}
