// What falls due in a household, and how many days before its day it is announced.
import { readBooks } from '#core/model/advice/figures.ts';
import { chargesToldByRules } from '#core/model/advice/to-pay.ts';
import { chequeName } from '#core/model/cheques.ts';
import { dayNumber } from '#core/model/day-number.ts';
import type { Due } from '#core/model/due.ts';
import { dueOfCharge, dueOfCheque, dueOfDebt, duesOfPlan, duesOfRule } from '#core/model/dues.ts';
import type { ObligationKind } from '#core/model/enums.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { contactName } from '#core/model/records/contract.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Talab, TalabPardakht } from '#core/model/records/talab.ts';
import { recordsItself } from '#core/model/recurring.ts';
import { booksFor } from '../advice.ts';
import { chargesOfPerson } from '../buildings/shares.ts';
import type { Household } from './household.ts';

/**
 * What the functions below make of each kind of due: the due itself, a name in the household's
 * language, the days on which to announce it and the page to open. They spread the model's due
 * into it and add the rest, so `id` means what the model gave it; for a building's charges it
 * names the building, not the charge. Silent ones are marked, not left out, so whoever reads the
 * list has to heed `isSilent`.
 */
export interface ReminderOfDue extends Pick<Due, 'id' | 'date' | 'amount' | 'currencyId' | 'flow'> {
  /**
   * A building's charges are no obligation of the model's own kinds; `buildingCharges` sets this
   * one itself.
   */
  readonly kind: ObligationKind | 'building';
  /** Stands at the beginning of a sentence. */
  readonly name: string;
  /**
   * Zero is the day itself: [3, 0] announces a due three days ahead and once more on its day.
   */
  readonly daysBefore: readonly number[];
  /** Nobody needs to be told of it: the person does not want to, or it records itself. */
  readonly isSilent?: boolean;
  readonly route: string;
}

/**
 * Joined kind by kind, not sorted by date. The helpers are constants defined further down, so this
 * can be called only once the module has loaded.
 */
export const remindersOfDues = (household: Household, now: Date): readonly ReminderOfDue[] => [
  ...cheques(household),
  ...installments(household, now),
  ...debts(household),
  ...recurringPayments(household),
  ...buildingCharges(household, now),
];

const cheques = ({ recordsOf, t }: Household): ReminderOfDue[] =>
  recordsOf('chek', Chek).flatMap((cheque) => {
    // A cheque may have no due; the empty list then drops it from the result. Its days come from
    // the cheque itself, not from the household's setting as with the other kinds.
    const due = dueOfCheque(cheque);
    const name = chequeName(cheque);
    return due
      ? {
          ...due,
          name: name ? t(`چک «${name}»`, `Cheque “${name}”`, `شيك «${name}»`) : t('یک چک', 'A cheque', 'شيك'),
          daysBefore: cheque.yadavariRuzha.map(Number),
          route: `/app/chek/${encodeURIComponent(cheque.id)}`,
        }
      : [];
  });

/** On the day itself the phone reminds of the installments of a bank, also without a network. */
const installments = ({ recordsOf, dueDaysBefore, t }: Household, now: Date): ReminderOfDue[] =>
  recordsOf('aghsat', Aghsat).flatMap((plan) =>
    duesOfPlan(plan, now).map((due) => ({
      ...due,
      name: t(`قسط «${plan.title}»`, `Installment “${plan.title}”`, `قسط «${plan.title}»`),
      daysBefore: plan.aghsatBanki ? [dueDaysBefore] : [dueDaysBefore, 0],
      isSilent: !(plan.aghsatBanki ?? plan.aghsatShakhs)?.enableReminder,
      route: `/app/aghsat/${encodeURIComponent(plan.id)}`,
    })),
  );

function debts({ recordsOf, dueDaysBefore, t }: Household): ReminderOfDue[] {
  // Grouped once, so that not every debt has to search all payments. A debt without payments has
  // no group and gets an empty list below.
  const payments = Map.groupBy(recordsOf('talab-pardakht', TalabPardakht), ({ talabId }) => talabId);
  return recordsOf('talab', Talab).flatMap((debt) => {
    const due = dueOfDebt(debt, payments.get(debt.id) ?? []);
    if (!due) return [];
    const person = debt.mokhatab ? contactName(debt.mokhatab) : '';
    return {
      ...due,
      name:
        due.flow === 'out'
          ? t(`بدهی به ${person}`, `Your debt to ${person}`, `دينك لـ${person}`)
          : t(`طلب از ${person}`, `What ${person} owes you`, `دينك على ${person}`),
      daysBefore: [dueDaysBefore, 0],
      route: `/app/talab/${encodeURIComponent(debt.id)}`,
    };
  });
}

const recurringPayments = ({ recordsOf, dueDaysBefore, t }: Household): ReminderOfDue[] =>
  recordsOf('recurring-transaction', RecurringTransaction).flatMap((rule) => {
    // Only the first due, reckoned for the time of the next run, is taken, so a rule brings one
    // reminder at most.
    const [due] = duesOfRule(rule, [], new Date(rule.nextRunAt));
    if (!due) return [];
    // Amount and currency are taken out here and put back below only if they are no estimate.
    // Spreading the whole due instead would announce a guessed amount as if it were fixed.
    const { title, amount, currencyId, ...next } = due;
    return {
      ...next,
      name: title ? t(`«${title}»`, `“${title}”`, `«${title}»`) : t('یک پرداخت', 'A payment', 'دفعة'),
      // Nobody knows yet what a changing one will be.
      ...(!due.isEstimate && { amount, currencyId }),
      daysBefore: [dueDaysBefore, 0],
      isSilent: recordsItself(rule),
      route: `/app/recurring?rule=${encodeURIComponent(rule.id)}&ask=paid&due=${isoDateText(rule.nextRunAt)}`,
    };
  });

/** What a building charges for one day is told together; what is a recurring payment, too, is told as that. */
function buildingCharges(household: Household, now: Date): ReminderOfDue[] {
  const { db, owner, dueDaysBefore, t } = household;
  const charges = chargesOfPerson(db, owner);
  // The books take time, and few households live in a building that charges.
  if (charges.length === 0) return [];
  // Charges that a recurring payment already stands for; without this set, the same money would be
  // announced twice.
  const toldByRules = chargesToldByRules(readBooks(booksFor(household, +now)), now);
  // Charges without a due fall out here, as do those told by a rule. The building's name is
  // carried along because the due does not hold it.
  const named = charges.flatMap((charge) => {
    const due = dueOfCharge(charge);
    return due && !toldByRules.has(charge.id) ? { ...due, building: charge.unit?.building?.name ?? '' } : [];
  });
  // The key joins building and day, so the time of day does not matter. Charges of 200 and 300 on
  // one day become one reminder of 500, while one for the next day stays apart.
  const together = Map.groupBy(named, ({ id, date }) => `${id} ${dayNumber(date)}`);
  return [...together.values()].map((dues) => {
    // A group holds at least one due, so the first exists. It lends the date, currency and flow to
    // the whole group; only the amounts are added up. Its title is dropped, as the name is made
    // from the building.
    const { building, title: _, ...due } = dues[0]!;
    return {
      ...due,
      kind: 'building',
      amount: dues.reduce((sum, { amount }) => sum + amount, 0),
      name: t(`شارژ «${building}»`, `The charge of “${building}”`, `رسوم «${building}»`),
      daysBefore: [dueDaysBefore, 0],
      route: `/app/buildings/${encodeURIComponent(due.id)}`,
    };
  });
}
