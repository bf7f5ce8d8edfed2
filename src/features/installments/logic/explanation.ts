// What the coming installments mean, in a sentence with its figures.

import type { Explanation } from '#core/model/explanation.ts';
import { formatNumber } from '#core/model/format.ts';
import type { AccountShortfall } from '#core/model/installments/account-shortfalls.ts';
import type { DebtFreeDay } from '#core/model/installments/debt-free-day.ts';
import type { UpcomingDues } from '#core/model/installments/due-months.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { textsIn } from '#core/model/language.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';

/**
 * What the sentence is chosen from. The caller works all of it out beforehand; nothing here is
 * computed from plans.
 */
export interface InstallmentOutlook {
  readonly upcoming: UpcomingDues;
  /**
   * When set, it decides the sentence alone and the other figures are not looked at.
   */
  readonly shortfall: AccountShortfall | undefined;
  /** What the account is called that falls short; the others may hold more. */
  readonly shortAccount: string;
  /**
   * Null leaves out the sentence about freedom, so only a covered month can still be told.
   */
  readonly freeDay: DebtFreeDay | null;
  /** What can be spent without touching savings, in rials. */
  readonly balance: number;
  /** It pays all that is due this month, not only the installments. */
  readonly isCovered: boolean;
}

/**
 * In months, and not inclusive: 2 months left count as soon, 3 do not.
 */
const soonFree = 3;

/**
 * Tries three sentences in order and returns the first that fits: an account that falls short, the
 * end of the debts, a covered month. Undefined means that there is nothing to say.
 */
export function explainInstallments(
  { upcoming, shortfall, shortAccount, freeDay, balance, ...outlook }: InstallmentOutlook,
  money: MoneyWriter,
  language: AppLanguage,
): Explanation | undefined {
  const t = textsIn[language];
  const balanceLabel = t('موجودی حساب', 'Account balance', 'رصيد الحساب');
  // Comes before the count of installments, because cheques or recurring payments can leave an
  // account short when no installment is open.
  if (shortfall) {
    // The order of the three names must match the order of the three figures; the cast only tells
    // the compiler that map kept the length.
    const [due, balanceThere, missing] = [shortfall.total, shortfall.balance, shortfall.missing].map((rials) =>
      money.ofRials(rials),
    ) as [string, string, string];
    // The widest kind picks the wording: one recurring payment makes it a plain sum that falls
    // due, even beside installments and cheques.
    const kinds = new Set(shortfall.dues.map(({ kind }) => kind));
    return {
      tone: 'risk',
      emoji: '⚠️',
      text: kinds.has('recurring')
        ? t(
            `تا هفته‌ی آینده ${due} سررسید داری و «${shortAccount}» ${missing} کم دارد`,
            `${due} falls due by next week, and “${shortAccount}” is ${missing} short`,
            `تستحق ${due} حتى الأسبوع القادم وينقص «${shortAccount}» ${missing}`,
          )
        : kinds.has('chek')
          ? t(
              `تا هفته‌ی آینده ${due} قسط و چک داری و «${shortAccount}» ${missing} کم دارد`,
              `${due} of installments and cheques by next week, and “${shortAccount}” is ${missing} short`,
              `أقساط وشيكات بقيمة ${due} حتى الأسبوع القادم وينقص «${shortAccount}» ${missing}`,
            )
          : t(
              `تا هفته‌ی آینده ${due} قسط داری و «${shortAccount}» ${missing} کم دارد`,
              `${due} ${shortfall.dues.length === 1 ? 'installment' : 'of installments'} by next week, and “${shortAccount}” is ${missing} short`,
              `أقساط بقيمة ${due} حتى الأسبوع القادم وينقص «${shortAccount}» ${missing}`,
            ),
      rows: [
        { label: balanceLabel, value: balanceThere },
        { label: t('کسری', 'Short by', 'النقص'), value: missing },
      ],
    };
  }
  // Starts from those after the listed months: 14 in the months and 2 later make 16 left.
  const left = upcoming.months.reduce((count, { dues }) => count + dues.length, upcoming.laterCount);
  if (left === 0) return;
  // The list of months may be empty, hence the defaults.
  const { dues = [], total = 0 } = upcoming.months[0] ?? {};
  // A month without installments is not called covered, whatever the outlook says, since the last
  // sentence would then speak of 0 installments.
  const isCovered = dues.length > 0 && outlook.isCovered;
  const rows = [
    { label: t('قسط باقی‌مانده', 'Installments left', 'الأقساط المتبقية'), value: formatNumber(left, { language }) },
    ...(dues.length > 0
      ? [{ label: t('قسط این ماه', 'This month’s installments', 'أقساط هذا الشهر'), value: money.ofRials(total) }]
      : []),
  ];
  // A far end is told only when there is no covered month to tell of: with 8 months left, a
  // covered month falls through to the sentence below.
  if (freeDay && (freeDay.monthsLeft < soonFree || !isCovered)) {
    const months = freeDay.monthsLeft;
    const text =
      months > 0
        ? t(
            `${left} قسط مانده، ${months} ماه دیگر آزادی`,
            `${left} installments left, free in ${months} months`,
            `تبقى ${left} أقساط، تتحرر بعد ${months} أشهر`,
          )
        : t(
            `${left} قسط مانده، همین ماه آزاد می‌شوی`,
            `${left} installments left, free this month`,
            `تبقى ${left} أقساط، تتحرر هذا الشهر`,
          );
    return { tone: 'ok', emoji: '🎉', text, rows };
  }
  // Reached uncovered only when there is no day of freedom either.
  if (!isCovered) return;
  const sum = money.ofRials(total);
  return {
    tone: 'ok',
    emoji: '✅',
    text: t(
      `این ماه ${dues.length} قسط داری (${sum}) و موجودی‌ات کافی است`,
      `${dues.length === 1 ? '1 installment' : `${dues.length} installments`} this month (${sum}), covered`,
      `${dues.length} أقساط هذا الشهر (${sum})، ورصيدك يكفي`,
    ),
    rows: [...rows, { label: balanceLabel, value: money.ofRials(balance) }],
  };
}
