// What an installment plan still lacks before it can be followed by itself, and who it is probably owed to.
import { dayNumber } from '#core/model/day-number.ts';
import { monthlyDueDate } from '#core/model/installments/due-dates.ts';
import { isReceivable, isSettled } from '#core/model/installments/plan.ts';
import type { When } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { type Aghsat, AghsatShakhs } from '#core/model/records/aghsat.ts';

export type SetupStep = 'taraf' | 'terms' | 'account' | 'sync' | 'reminder' | 'done';

/** The question that comes first; undefined when nothing is missing. */
function missingIn({
  tarafNoe,
  hesabBankiId,
  aghsatBanki,
  aghsatShakhs,
}: Aghsat): 'taraf' | 'terms' | 'account' | undefined {
  if (!tarafNoe) return 'taraf';
  if (tarafNoe === 'banki') return hesabBankiId ? undefined : 'account';
  // One that was set up like a bank loan knows its installments already.
  return aghsatBanki || (aghsatShakhs?.mablaghMahane && aghsatShakhs.ruzSarresid) ? undefined : 'terms';
}

export const needsSetup = (plan: Aghsat): boolean =>
  !isSettled(plan) && !isReceivable(plan) && missingIn(plan) !== undefined;

const alwaysAsked = ['sync', 'reminder', 'done'] as const;

/** The steps still to come; those that were put off are left out. */
export function setupSteps(plan: Aghsat, passed: readonly SetupStep[]): readonly SetupStep[] {
  const missing = missingIn(plan);
  return [...(missing ? [missing] : []), ...alwaysAsked].filter((step) => !passed.includes(step));
}

/** What a plan with a person or a store is to be. The server takes such terms only with a plan of this kind. */
export function monthlyTerms(plan: Aghsat, mablaghMahane: string, ruzSarresid: number, now: When): Partial<Aghsat> {
  const terms = { ...(plan.aghsatShakhs ?? AghsatShakhs.read({})), mablaghMahane, ruzSarresid };
  return { aghsatType: 'shakhs', aghsatShakhs: { ...terms, reminderDate: firstDay(terms, now) } };
}

/**
 * The day in the month that the plan names, or in this one: without a date the whole rest would fall due at once.
 * Nothing gets late by it.
 */
function firstDay(terms: AghsatShakhs, now: When): string | null {
  const named = terms.reminderDate ?? now;
  const day = monthlyDueDate(terms, named, 0);
  const getsLate = day !== null && dayNumber(day) < dayNumber(now) && dayNumber(named) >= dayNumber(now);
  return (getsLate ? monthlyDueDate(terms, named, 1) : day)?.toISOString() ?? null;
}

const storeWords =
  /فروشگاه|دیجی|اسنپ|تارا|لندو|ازکی|گوشی|موبایل|لپ\u200c?تاپ|یخچال|تلویزیون|لباسشویی|کالا|خرید|مبل(?!غ)|فرش/;
const bankWords =
  /بانک|وام|ملت|ملی|صادرات|تجارت|سپه|رسالت|مسکن|کشاورزی|پاسارگاد|سامان|رفاه|قرض[\u200c ]?الحسنه|مهر ایران|آینده|شهر/;

/** By the words of the plan first, then by the person it is linked with, then by what a bank asks for. */
export function guessCounterparty(plan: Aghsat): NonNullable<Aghsat['tarafNoe']> | undefined {
  const text = `${plan.title} ${plan.description ?? ''}`;
  if (storeWords.test(text)) return 'store';
  if (bankWords.test(text)) return 'banki';
  if (plan.contractId) return 'shakhs';
  const { mablaghVam, soodDarsad } = plan.aghsatBanki ?? {};
  return plan.aghsatType === 'banki' && (readAmount(mablaghVam) > 0 || readAmount(soodDarsad) > 0)
    ? 'banki'
    : undefined;
}
