// Figures as the reports write them, each kind in one way.
import { formatFixed, formatNumber, formatRoughPercent, formatSignedCount } from '#core/model/format.ts';
import type { AppLanguage, Texts } from '#core/model/language.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';

export interface Writing {
  readonly t: Texts;
  readonly language: AppLanguage;
  /** Covers amounts while they are hidden. */
  readonly money: MoneyWriter;
}

const writers = {
  count: (value: number, { language }: Writing) => formatNumber(value, { language }),
  /** A change of a count. */
  change: (value: number, { language }: Writing) => formatSignedCount(value, language),
  percent: (value: number, { language }: Writing) => formatRoughPercent(value, language),
  /** A count of something on average. */
  average: (value: number, { language }: Writing) =>
    Number.isInteger(value) ? formatNumber(value, { language }) : formatFixed(value, 1, language),
  ratio: (value: number, { language }: Writing) => formatFixed(value, 2, language),
  /** In rials. */
  money: (value: number, { money }: Writing) => money.ofRials(value, { compact: true }),
  /** In minutes. */
  time: (value: number, { t }: Writing) => durationText(value, t),
} satisfies Record<string, (value: number, writing: Writing) => string>;
export type FigureKind = keyof typeof writers;

/** What nobody could measure is a dash, never 0. */
export const figureText = (kind: FigureKind, value: number | null, writing: Writing): string =>
  value === null ? '—' : writers[kind](value, writing);

/** Beside days nobody asks for minutes. */
export function durationText(minutes: number, t: Texts): string {
  const whole = Math.round(minutes);
  const [days, hours, rest] = [Math.floor(whole / 1440), Math.floor(whole / 60) % 24, whole % 60];
  const parts = [
    days > 0 && t(`${days} روز`, `${days} days`, `${days} أيام`),
    hours > 0 && t(`${hours} ساعت`, `${hours} h`, `${hours} ساعات`),
    days === 0 && (rest > 0 || hours === 0) && t(`${rest} دقیقه`, `${rest} min`, `${rest} دقائق`),
  ].filter((part) => part !== false);
  return parts.join(t(' و ', ' and ', ' و'));
}
