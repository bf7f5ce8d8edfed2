// What the form of an installment plan holds, and the plan that it makes.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { equal } from '#core/model/equal.ts';
import { estimateBankLoan, highestRate, type LoanEstimate } from '#core/model/installments/loan-estimate.ts';
import { withPaidBefore } from '#core/model/installments/paid-before.ts';
import { dust, planPaid } from '#core/model/installments/plan.ts';
import { mostInstallments } from '#core/model/installments/schedule.ts';
import { toJalali, type When } from '#core/model/jalali.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import { type Aghsat, AghsatBanki, AghsatShakhs } from '#core/model/records/aghsat.ts';
import { roundAway } from '#core/model/round.ts';

export type Party = NonNullable<Aghsat['tarafNoe']>;

export interface PlanForm {
  readonly party: Party | null;
  /** Its installments are known from the start, as those of a loan are; null until somebody chose. */
  readonly isLoan: boolean | null;
  /** bedehi (the person owes) or talab (the person is owed); a loan is always owed */
  readonly jahat: string;
  readonly title: string;
  readonly totalText: string;
  readonly currencyId: string;
  readonly accountId: string | null;
  readonly contactId: string | null;
  readonly description: string;
  readonly withTransactions: boolean;
  readonly remind: boolean;
  /** The next due date of what is no loan. */
  readonly reminderDate: Date;

  readonly countText: string;
  /** Empty: the total in equal parts. */
  readonly eachText: string;
  readonly firstDue: Date;
  readonly isMonthly: boolean;
  /** Days between installments that are not monthly. */
  readonly intervalText: string;
  /** How many were paid before the plan was entered. */
  readonly paidBeforeText: string;

  /** The total and the installment follow from what the bank says. */
  readonly calculates: boolean;
  readonly principalText: string;
  readonly rateText: string;
}

const filled = (amount: string | undefined) => (readAmount(amount) > 0 ? amount! : '');

/** The installment follows from total and count, and does so again when one of them is changed. */
const isEvenShare = ({ mablaghKol, aghsatBanki }: Aghsat): boolean =>
  aghsatBanki !== null &&
  readAmount(aghsatBanki.mablahgEachAghsat) === roundAway(readAmount(mablaghKol) / (aghsatBanki.teadadAghsat || 1));

/** @param plan to edit; or a new one with what is known of it already */
export function formOfPlan(plan: Aghsat, today: Date): PlanForm {
  const { aghsatBanki: loan, aghsatShakhs: purchase } = plan;
  const dateOr = (date: string | null | undefined) => (date ? new Date(date) : startOfDay(today));
  return {
    party: plan.tarafNoe ?? (loan ? 'banki' : null),
    isLoan: loan ? true : purchase ? false : null,
    jahat: plan.jahat,
    title: plan.title,
    totalText: filled(plan.mablaghKol),
    currencyId: plan.currencyId,
    accountId: plan.hesabBankiId,
    contactId: plan.contractId,
    description: plan.description ?? '',
    withTransactions: plan.syncTransaction,
    remind: (loan ?? purchase)?.enableReminder ?? false,
    reminderDate: dateOr(purchase?.reminderDate ?? loan?.tarikhNextAghsat),
    countText: String(loan?.teadadAghsat || 12),
    eachText: isEvenShare(plan) ? '' : filled(loan?.mablahgEachAghsat),
    firstDue: dateOr(loan?.tarikhAvalinSarresid ?? purchase?.reminderDate),
    isMonthly: loan?.bazPardakhtType !== 'roozane',
    intervalText: String(loan?.bazPardakhtValue || 30),
    paidBeforeText: '',
    calculates: readAmount(loan?.mablaghVam) > 0,
    principalText: filled(loan?.mablaghVam),
    rateText: filled(loan?.soodDarsad),
  };
}

export const countOf = ({ countText }: PlanForm): number => readAmount(countText);

/** What the calculator says; null while it is off or has too little to go by. */
export const estimateOf = (form: PlanForm): LoanEstimate | null =>
  form.isLoan && form.isMonthly && form.calculates && countOf(form) <= mostInstallments
    ? estimateBankLoan(readAmount(form.principalText), readAmount(form.rateText), countOf(form))
    : null;

const calculatorInputs: readonly (keyof PlanForm)[] = [
  'isLoan',
  'isMonthly',
  'calculates',
  'countText',
  'principalText',
  'rateText',
];

/** The form with something changed. What the calculator gives counts from then on; a plan just opened stays as it is. */
export function changedForm(form: PlanForm, part: Partial<PlanForm>): PlanForm {
  const next = { ...form, ...part };
  const estimate = calculatorInputs.some((name) => name in part) ? estimateOf(next) : null;
  if (!estimate) return next;
  return { ...next, totalText: amountText(roundAway(estimate.total)), eachText: amountText(estimate.monthly) };
}

/** In whole units; 0 while it cannot be told. */
export function eachOf(form: PlanForm): number {
  const [typed, total, count] = [readAmount(form.eachText), readAmount(form.totalText), countOf(form)];
  if (typed > 0) return typed;
  return total > 0 && count > 0 ? roundAway(total / count) : 0;
}

/**
 * A typed installment that cannot belong to the total: far too small or too large, or so large that nothing would be left
 * for the last one.
 */
export function isMismatch(form: PlanForm): boolean {
  const [each, total, count] = [readAmount(form.eachText), readAmount(form.totalText), countOf(form)];
  if (!(each > 0 && total > 0 && count > 0)) return false;
  return total / 2 > each * count || each * count > total * 2 || total <= each * (count - 1);
}

/** @param opened the plan that is edited */
export const isBelowPaid = ({ totalText }: PlanForm, opened: Aghsat | undefined): boolean =>
  opened !== undefined && readAmount(totalText) < planPaid(opened) - dust;

/** Fewer installments than are paid: none would be left for the rest, and the loan would pass for settled. */
export const isCountBelowPaid = (form: PlanForm, opened: Aghsat | undefined): boolean =>
  opened !== undefined &&
  countOf(form) !== opened.aghsatBanki?.teadadAghsat &&
  countOf(form) <= opened.tedadAghsatPardakhtShode &&
  readAmount(form.totalText) > planPaid(opened) + dust;

export const isTooMany = (form: PlanForm): boolean => countOf(form) > mostInstallments;

const isWholeCount = (count: number) => Number.isInteger(count) && count >= 1 && count <= mostInstallments;

/** What has still to be given on the first page, or given otherwise. */
export const missingInAmount = (form: PlanForm, opened: Aghsat | undefined, hasAccounts: boolean) => ({
  party: form.isLoan === null,
  title: form.title.trim() === '',
  total: !(readAmount(form.totalText) > 0) || isBelowPaid(form, opened),
  account: form.isLoan === true && hasAccounts && form.accountId === null,
});

/** The same of the second page, which asks this only for a loan. */
export const missingInTerms = (form: PlanForm, opened: Aghsat | undefined) => ({
  count: form.isLoan === true && (!isWholeCount(countOf(form)) || isCountBelowPaid(form, opened)),
  each: form.isLoan === true && isMismatch(form),
  interval: form.isLoan === true && !form.isMonthly && !(readAmount(form.intervalText) >= 1),
});

/** @param base the plan that the form was opened with */
export function planOfForm(form: PlanForm, base: Aghsat): Aghsat {
  const isLoan = form.isLoan === true;
  return {
    ...base,
    title: form.title.trim(),
    aghsatType: isLoan ? 'banki' : 'shakhs',
    tarafNoe: form.party,
    jahat: isLoan ? 'bedehi' : form.jahat,
    contractId: isLoan ? null : form.contactId,
    hesabBankiId: form.accountId,
    mablaghKol: form.totalText || '0',
    currencyId: form.currencyId,
    syncTransaction: form.withTransactions,
    description: form.description.trim() || null,
    aghsatBanki: isLoan ? loanTerms(form, base) : null,
    aghsatShakhs: isLoan ? null : purchaseTerms(form, base),
  };
}

function loanTerms(form: PlanForm, { aghsatBanki }: Aghsat): AghsatBanki {
  const estimate = estimateOf(form);
  const held = aghsatBanki ?? AghsatBanki.read({});
  const terms = {
    ...held,
    teadadAghsat: countOf(form),
    mablahgEachAghsat: amountText(eachOf(form)),
    mablaghVam: estimate ? form.principalText : '0',
    // What was calculated with is what is kept.
    soodDarsad: estimate ? amountText(Math.min(readAmount(form.rateText), highestRate)) : '0',
    tarikhAvalinSarresid: form.firstDue.toISOString(),
    bazPardakhtType: form.isMonthly ? 'mahane' : 'roozane',
    bazPardakhtValue: form.isMonthly ? 30 : readAmount(form.intervalText),
    enableReminder: form.remind,
  };
  // Other terms have another next due date, which follows from them.
  return equal(terms, held) ? held : { ...terms, tarikhNextAghsat: null };
}

const isSameDay = (date: Date, held: string | null) => held !== null && dayNumber(date) === dayNumber(held);

/** Purchases that are paid monthly: the later parts follow the day of the next one. */
export function withNextDue(terms: AghsatShakhs, next: Date): AghsatShakhs {
  const isMoved = readAmount(terms.mablaghMahane) > 0 && !isSameDay(next, terms.reminderDate);
  return { ...terms, reminderDate: next.toISOString(), ...(isMoved && { ruzSarresid: toJalali(next).day }) };
}

/** What else is known of them, such as the monthly amount, is asked elsewhere and stays. */
function purchaseTerms(form: PlanForm, { aghsatShakhs }: Aghsat): AghsatShakhs {
  const held = aghsatShakhs ?? AghsatShakhs.read({});
  // With a monthly amount the date says when the next part is due, reminder or not.
  const isMonthly = readAmount(held.mablaghMahane) > 0;
  if (!form.remind) return { ...held, enableReminder: false, reminderDate: isMonthly ? held.reminderDate : null };
  return { ...withNextDue(held, form.reminderDate), enableReminder: true };
}

/** A new plan, with the installments that were paid before it was entered. */
export function newPlanOfForm(form: PlanForm, base: Aghsat, now: When): Aghsat {
  const plan = planOfForm(form, base);
  return form.isLoan ? withPaidBefore(plan, Math.min(readAmount(form.paidBeforeText), countOf(form)), now) : plan;
}
