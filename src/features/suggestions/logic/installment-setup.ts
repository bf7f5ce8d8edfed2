// What an installment plan still lacks before it can be followed by itself, and who it is probably owed to.
import { readAmount } from '#core/model/money.ts';
import { type Aghsat, AghsatShakhs } from '#core/model/records/aghsat.ts';

export type SetupStep = 'taraf' | 'terms' | 'account' | 'sync' | 'done';

const nothingLeft = 0.5;

function isSettled({ mablaghKol, mablaghPardakhtShode, tedadAghsatPardakhtShode, aghsatBanki }: Aghsat): boolean {
  const count = aghsatBanki?.teadadAghsat ?? 0;
  return (
    readAmount(mablaghKol) - readAmount(mablaghPardakhtShode) <= nothingLeft ||
    (count >= 1 && tedadAghsatPardakhtShode >= count)
  );
}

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
  !isSettled(plan) && plan.jahat !== 'talab' && missingIn(plan) !== undefined;

/** The steps still to come; those that were put off are left out. */
export function setupSteps(plan: Aghsat, passed: readonly SetupStep[]): readonly SetupStep[] {
  const missing = missingIn(plan);
  return [...(missing ? [missing] : []), 'sync' as const, 'done' as const].filter((step) => !passed.includes(step));
}

/** What a plan with a person or a store is to be. The server takes such terms only with a plan of this kind. */
export const monthlyTerms = (plan: Aghsat, mablaghMahane: string, ruzSarresid: number): Partial<Aghsat> => ({
  aghsatType: 'shakhs',
  aghsatShakhs: { ...(plan.aghsatShakhs ?? AghsatShakhs.read({})), mablaghMahane, ruzSarresid },
});

const storeWords =
  /فروشگاه|دیجی|اسنپ|تارا|لندو|ازکی|گوشی|موبایل|لپ\u200c?تاپ|یخچال|تلویزیون|لباسشویی|کالا|خرید|مبل|فرش/;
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
