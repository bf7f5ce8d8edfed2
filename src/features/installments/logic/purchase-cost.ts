// The interest hidden in a purchase on installments, from what the shop does say.
import type { AghsatRateVerdict } from '#core/model/enums/installments.ts';
import { dust } from '#core/model/installments/plan.ts';
import { effectiveYearlyRate, rateAtZero } from './rates.ts';

export interface PurchaseOffer {
  readonly cashPrice: number;
  readonly downPayment: number;
  /** Every month. */
  readonly installment: number;
  readonly count: number;
}

export interface PurchaseCost extends PurchaseOffer {
  readonly installmentsTotal: number;
  /** What it costs beyond the cash price. */
  readonly extraCost: number;
  /** In percent. */
  readonly yearlyRate: number;
  readonly effectiveRate: number;
}

/** What a bank asks for a loan, in percent a year. */
export const bankLoanRate = 23;
const longest = 600;

/** What equal payments, one at the end of each month, are worth at the beginning. */
const presentValue = (payment: number, count: number, rate: number) =>
  rate === 0 ? payment * count : (payment * (1 - (1 + rate) ** -count)) / rate;

/** Null while the offer makes no sense. */
export function purchaseCostOf(offer: PurchaseOffer): PurchaseCost | null {
  const { cashPrice, downPayment, installment, count } = offer;
  const isWhole = Number.isInteger(count) && count >= 1 && count <= longest;
  if (!isWhole || !(downPayment >= 0 && cashPrice > downPayment && installment > 0)) return null;
  const installmentsTotal = installment * count;
  const financed = cashPrice - downPayment;
  const extraCost = installmentsTotal - financed;
  const monthly = extraCost <= dust ? 0 : rateAtZero((rate) => financed - presentValue(installment, count, rate), 0);
  if (monthly === null) return null;
  const yearlyRate = monthly * 1200;
  return { ...offer, installmentsTotal, extraCost, yearlyRate, effectiveRate: effectiveYearlyRate(yearlyRate) };
}

export function rateVerdictOf({ extraCost, yearlyRate }: PurchaseCost): AghsatRateVerdict {
  if (extraCost <= dust) return 'noInterest';
  if (yearlyRate <= bankLoanRate) return 'cheaperThanLoan';
  return yearlyRate <= bankLoanRate * 1.5 ? 'nearLoan' : 'expensive';
}
