// What a debt can be measured in instead of money: how each unit is called and written, and what a loan came to in it.
import type { AghsatLoanValueVerdict, AghsatValueUnit } from '#core/model/enums/installments.ts';
import { formatNumber, localizedDigits } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { type AppLanguage, type Texts, type TextTriple, textsIn } from '#core/model/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import type { LoanUnitMeasure } from './unit-measure.ts';

interface Unit {
  readonly name: TextTriple;
  /** Stands after an amount. */
  readonly suffix: TextTriple;
  readonly icon: IconName;
}

const units: Readonly<Record<AghsatValueUnit, Unit>> = {
  gold: {
    name: ['طلا', 'gold', 'الذهب'],
    suffix: ['گرم طلا', 'g of gold', 'غرام ذهب'],
    icon: 'workspace_premium',
  },
  usd: { name: ['دلار', 'dollars', 'الدولار'], suffix: ['دلار', 'USD', 'دولار'], icon: 'attach_money' },
  usdt: { name: ['تتر', 'tether', 'التيثر'], suffix: ['تتر', 'USDT', 'تيثر'], icon: 'token' },
  coin: {
    name: ['سکه امامی', 'Emami coins', 'مسكوكات إمامي'],
    suffix: ['سکه امامی', 'Emami coins', 'مسكوكة إمامي'],
    icon: 'toll',
  },
};

export const unitName = (t: Texts, unit: AghsatValueUnit) => t(...units[unit].name);
/** As it stands by itself, in a list or on a button. */
export function unitLabel(t: Texts, unit: AghsatValueUnit) {
  const name = unitName(t, unit);
  return name.charAt(0).toUpperCase() + name.slice(1);
}
export const unitIcon = (unit: AghsatValueUnit) => units[unit].icon;

/** Without a sign; below 10 always with its decimals, so that small amounts can be compared. */
export function unitAmountText(amount: number, unit: AghsatValueUnit, language: AppLanguage): string {
  const size = Math.abs(amount);
  const number =
    size >= 10
      ? formatNumber(size, { language })
      : localizedDigits(size.toFixed(size >= 1 ? 1 : 2).replace('.', '٫'), language);
  return `${number} ${textsIn[language](...units[unit].suffix)}`;
}

/** The day from which a comparison runs, when that is not the day of the loan. */
export const laterStartText = ({ startsOnLoanDate, comparisonStart }: LoanUnitMeasure, language: AppLanguage) =>
  startsOnLoanDate || !comparisonStart ? undefined : formatJalaliDateLong(comparisonStart, language);

export const inUnitTitle = (t: Texts, unit: string, isDone: boolean) =>
  isDone
    ? t(
        `کارنامه‌ی این وام به حساب ${unit}`,
        `This loan in hindsight, measured in ${unit}`,
        `حصيلة هذا القرض بحساب ${unit}`,
      )
    : t(`این وام به حساب ${unit}`, `This loan, measured in ${unit}`, `هذا القرض بحساب ${unit}`);

export const debtInUnitTitle = (t: Texts, unit: string) =>
  t(`بدهی‌ات به ${unit}`, `Your debt in ${unit}`, `دينك مقوّمًا بـ${unit}`);

export interface Verdict {
  readonly verdict: AghsatLoanValueVerdict;
  /** Nothing is owed any more. */
  readonly isDone: boolean;
  readonly unit: string;
  /** By how much more or less went back than was got. */
  readonly percent: string;
}

export function verdictText(t: Texts, { verdict, isDone, unit, percent }: Verdict): string {
  const running: Readonly<Record<AghsatLoanValueVerdict, TextTriple>> = {
    costly: [
      `این وام برایت خرج داشته: به حساب ${unit}، ${percent} بیشتر از آنچه گرفتی پس می‌دهی.`,
      `This loan cost you: in ${unit}, you pay back ${percent} more than you got.`,
      `كلّفك هذا القرض: بحساب ${unit}، تُعيد ${percent} أكثر مما أخذت.`,
    ],
    neutral: [
      `به حساب ${unit}، تقریباً همان‌قدر که گرفتی پس می‌دهی.`,
      `In ${unit}, you pay back roughly what you got.`,
      `بحساب ${unit}، تُعيد تقريبًا ما أخذت.`,
    ],
    benefit: [
      `این وام به نفعت بوده: به حساب ${unit}، ${percent} کمتر از آنچه گرفتی پس می‌دهی.`,
      `This loan worked in your favour: in ${unit}, you pay back ${percent} less than you got.`,
      `كان هذا القرض في صالحك: بحساب ${unit}، تُعيد ${percent} أقل مما أخذت.`,
    ],
  };
  const done: Readonly<Record<AghsatLoanValueVerdict, TextTriple>> = {
    costly: [
      `این وام برایت خرج داشت: به حساب ${unit}، ${percent} بیشتر از آنچه گرفتی دادی.`,
      `This loan cost you: in ${unit}, you paid ${percent} more than you got.`,
      `كلّفك هذا القرض: بحساب ${unit}، دفعت ${percent} أكثر مما أخذت.`,
    ],
    neutral: [
      `به حساب ${unit}، همان‌قدر که گرفتی دادی.`,
      `In ${unit}, you paid exactly what you got.`,
      `بحساب ${unit}، دفعت تمامًا ما أخذت.`,
    ],
    benefit: [
      `این وام به نفعت تمام شد: به حساب ${unit}، ${percent} کمتر از آنچه گرفتی دادی.`,
      `This loan ended in your favour: in ${unit}, you paid ${percent} less than you got.`,
      `انتهى هذا القرض في صالحك: بحساب ${unit}، دفعت ${percent} أقل مما أخذت.`,
    ],
  };
  return t(...(isDone ? done : running)[verdict]);
}
