// One recurring payment with everything that was paid for it.

import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { daysLeftText } from '#core/model/due.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { isRuleEnded } from '#core/model/recurring.ts';
import { words } from '#core/model/words.ts';
import { SignedAmount } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { GroupedListCard } from '#core/ui/lists/grouped-list-card.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { openTransactionForm, signedAmountOf } from '#features/transactions/index.ts';
import { daysUntilDue } from '../logic/schedule.ts';
import { recurringRulesProvider, rulePaymentsProvider } from '../store/rules.ts';
import { recordRecurringPayment } from './open-record-payment.tsx';
import { openRecurringForm } from './open-rule-form.tsx';
import { RuleAmount } from './rule-amount.tsx';
import { nextRunText, paidText, recurringOne } from './texts.ts';

/**
 * Opens a sheet with one rule, what can be done with it and the payments made for it. The sheet is
 * given an id, not the rule, and looks the rule up in the store on each render, so an edit shows
 * while it is open and a deletion turns it into a short notice. RuleDetails takes over once the
 * rule is found and reads its payments from the store. Pressing a payment opens it in the
 * transaction form.
 */
export const showRuleDetailSheet = (id: string) => void showAppSheet<void>(() => <RuleDetailSheet id={id} />);

/**
 * Splits off RuleDetails so that the part below can count on a rule being there and call its hooks
 * without conditions. The title falls back to the general name both when the rule is gone and when
 * its title is empty.
 */
function RuleDetailSheet({ id }: { id: string }) {
  const t = useTexts();
  const rule = useAtomValue(recurringRulesProvider).find((found) => found.id === id);
  return (
    <AppSheetFrame title={rule?.title || recurringOne(t)}>
      {rule ? (
        <RuleDetails rule={rule} />
      ) : (
        <p className="py-24 text-center text-body text-text-muted">
          {t('قاعده‌ی حذف‌شده', 'Deleted rule', 'قاعدة محذوفة')}
        </p>
      )}
    </AppSheetFrame>
  );
}

function RuleDetails({ rule }: { rule: RecurringTransaction }) {
  const t = useTexts();
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  // A rule with no entry gets an empty list, which leads to the "no payments" text below.
  const payments = useAtomValue(rulePaymentsProvider).get(rule.id) ?? [];
  const days = daysUntilDue(rule, today);
  // Decides the chip that tells how payments are recorded, and that chip stays after the rule has
  // ended.
  const isManual = rule.confirmMode === 'manual';
  // Narrower than isManual: an ended rule still says "Confirm first" but no longer offers the paid
  // button or the days-left chip.
  const isWaiting = isManual && !isRuleEnded(rule);
  // Built once because it stands in two places: beside the paid button while the rule waits for an
  // answer, and alone otherwise.
  const edit = (
    <AppButton
      fullWidth
      icon="edit"
      label={t(...words.edit)}
      onPress={() => void openRecurringForm({ rule })}
      variant="light"
    />
  );
  // The days-left chip appears from the due day on: 3 days ahead shows none, 0 shows a warning and
  // -1 shows danger. The rule's row in the list uses danger for both.
  return (
    <div className="flex flex-col gap-14">
      <div className="flex flex-wrap items-center gap-8">
        <span className="grow">
          <RuleAmount className="text-headline font-extrabold" rule={rule} />
        </span>
        {isManual ? (
          <StatusChip icon="touch_app" label={t('با تأیید من', 'Confirm first', 'بتأكيدي')} variant="info" />
        ) : (
          <StatusChip icon="bolt" label={t('ثبت خودکار', 'Auto', 'تسجيل تلقائي')} />
        )}
      </div>
      <div className="flex flex-wrap items-center gap-8">
        <p className="grow text-body text-text-secondary">{nextRunText(t, language, rule)}</p>
        {isWaiting && days <= 0 && (
          <StatusChip label={daysLeftText(t, days)} variant={days < 0 ? 'danger' : 'warning'} />
        )}
      </div>
      {isWaiting ? (
        <ButtonPair
          first={
            <AppButton
              fullWidth
              icon="check_circle_outline"
              label={paidText(t, rule)}
              onPress={() => void recordRecurringPayment(rule)}
            />
          }
          second={edit}
        />
      ) : (
        edit
      )}
      <PartHeading>{t('پرداخت‌ها', 'Payments', 'المدفوعات')}</PartHeading>
      {payments.length > 0 ? (
        <GroupedListCard>
          {payments.map((transaction) => (
            <PaymentRow key={transaction.id} transaction={transaction} />
          ))}
        </GroupedListCard>
      ) : (
        <p className="text-caption text-text-muted">
          {t('هنوز پرداختی ثبت نشده', 'No payments yet', 'لا مدفوعات بعد')}
        </p>
      )}
    </div>
  );
}

/**
 * Shows a payment by the day it was made and, where it is known, the day it was due. The two can
 * differ: a payment due on the 1st and made on the 5th shows the 5th with the 1st below it.
 */
function PaymentRow({ transaction }: { transaction: Transaction }) {
  const t = useTexts();
  const language = useLanguage();
  // Both dates may be missing: without a payment date a dash keeps the line in place, and without
  // a due date the second line is left out. The currency comes from the payment, so a later change
  // of the rule's currency does not relabel old payments.
  const { tarikh, recurringDueAt, currencyId } = transaction;
  return (
    <Button
      className="capped-growth flex w-full flex-wrap items-center justify-end gap-x-12 px-14 py-12 text-start -outline-offset-3 data-pressed:bg-surface-muted"
      onPress={() => void openTransactionForm({ transaction })}
    >
      <span className="whole-words">
        <span className="block text-body font-semibold">{tarikh ? formatJalaliDateLong(tarikh, language) : '—'}</span>
        {recurringDueAt && (
          <span className="block text-caption text-text-muted">
            {t('سررسید ', 'Due ', 'الاستحقاق ')}
            {formatJalaliDateLong(recurringDueAt, language)}
          </span>
        )}
      </span>
      <SignedAmount amount={signedAmountOf(transaction)} className="text-body" currencyId={currencyId} />
    </Button>
  );
}
