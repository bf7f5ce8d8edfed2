// What falls due in a household, and how many days before its day it is announced.
import { chequeName, isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import { isDebtOwed, repaymentProgress } from '#core/model/debts.ts';
import type { DueEntry } from '#core/model/due.ts';
import type { ObligationKind } from '#core/model/enums.ts';
import { isReceivable } from '#core/model/installments/plan.ts';
import { buildInstallmentSchedule } from '#core/model/installments/schedule.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { contactName } from '#core/model/records/contract.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Talab, TalabPardakht } from '#core/model/records/talab.ts';
import { flowOfRule, isRuleEnded, recordsItself } from '#core/model/recurring.ts';
import type { Household } from './household.ts';

export interface ReminderOfDue extends Pick<DueEntry, 'id' | 'date' | 'amount' | 'currencyId' | 'flow'> {
  readonly kind: ObligationKind;
  /** Stands at the beginning of a sentence. */
  readonly name: string;
  readonly daysBefore: readonly number[];
  /** Nobody needs to be told of it: the person does not want to, or it records itself. */
  readonly isSilent?: boolean;
  readonly route: string;
}

export const remindersOfDues = (household: Household, now: Date): readonly ReminderOfDue[] => [
  ...cheques(household),
  ...installments(household, now),
  ...debts(household),
  ...recurringPayments(household),
];

const cheques = ({ recordsOf, t }: Household): ReminderOfDue[] =>
  recordsOf('chek', Chek)
    .filter((cheque) => !isChequeSettled(cheque))
    .map((cheque) => {
      const name = chequeName(cheque);
      return {
        kind: 'chek',
        id: cheque.id,
        name: name ? t(`چک «${name}»`, `Cheque “${name}”`, `شيك «${name}»`) : t('یک چک', 'A cheque', 'شيك'),
        date: cheque.tarikhSarRasid,
        amount: readAmount(cheque.mablagh),
        currencyId: cheque.currencyId,
        flow: isChequeReceived(cheque) ? 'in' : 'out',
        daysBefore: cheque.yadavariRuzha.map(Number),
        route: `/app/chek/${encodeURIComponent(cheque.id)}`,
      };
    });

/** On the day itself the phone reminds of the installments of a bank, also without a network. */
const installments = ({ recordsOf, dueDaysBefore, t }: Household, now: Date): ReminderOfDue[] =>
  recordsOf('aghsat', Aghsat).flatMap((plan) =>
    buildInstallmentSchedule(plan, now).flatMap(({ left, dueDate }) =>
      left > 0 && dueDate
        ? {
            kind: 'aghsat' as const,
            id: plan.id,
            name: t(`قسط «${plan.title}»`, `Installment “${plan.title}”`, `قسط «${plan.title}»`),
            date: dueDate,
            amount: left,
            currencyId: plan.currencyId,
            flow: isReceivable(plan) ? ('in' as const) : ('out' as const),
            daysBefore: plan.aghsatBanki ? [dueDaysBefore] : [dueDaysBefore, 0],
            isSilent: !(plan.aghsatBanki ?? plan.aghsatShakhs)?.enableReminder,
            route: `/app/aghsat/${encodeURIComponent(plan.id)}`,
          }
        : [],
    ),
  );

function debts({ recordsOf, dueDaysBefore, t }: Household): ReminderOfDue[] {
  const payments = Map.groupBy(recordsOf('talab-pardakht', TalabPardakht), ({ talabId }) => talabId);
  return recordsOf('talab', Talab).flatMap((debt) => {
    const { settled, remaining } = repaymentProgress(debt, payments.get(debt.id) ?? []);
    if (settled || !debt.sarResid) return [];
    const person = debt.mokhatab ? contactName(debt.mokhatab) : '';
    const isOwed = isDebtOwed(debt);
    return {
      kind: 'talab',
      id: debt.id,
      name: isOwed
        ? t(`بدهی به ${person}`, `Your debt to ${person}`, `دينك لـ${person}`)
        : t(`طلب از ${person}`, `What ${person} owes you`, `دينك على ${person}`),
      date: debt.sarResid,
      amount: remaining,
      currencyId: debt.currencyId,
      flow: isOwed ? 'out' : 'in',
      daysBefore: [dueDaysBefore, 0],
      route: `/app/talab/${encodeURIComponent(debt.id)}`,
    };
  });
}

const recurringPayments = ({ recordsOf, dueDaysBefore, t }: Household): ReminderOfDue[] =>
  recordsOf('recurring-transaction', RecurringTransaction)
    .filter((rule) => !isRuleEnded(rule))
    .map((rule) => {
      const title = rule.title?.trim();
      return {
        kind: 'recurring',
        id: rule.id,
        name: title ? t(`«${title}»`, `“${title}”`, `«${title}»`) : t('یک پرداخت', 'A payment', 'دفعة'),
        date: rule.nextRunAt,
        ...(rule.amountMode !== 'variable' && { amount: readAmount(rule.mablagh), currencyId: rule.currencyId }),
        flow: flowOfRule(rule),
        daysBefore: [dueDaysBefore, 0],
        isSilent: recordsItself(rule),
        route: `/app/recurring?rule=${encodeURIComponent(rule.id)}&ask=paid&due=${isoDateText(rule.nextRunAt)}`,
      };
    });
