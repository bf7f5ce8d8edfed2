// What the app did in a month, as the server counted it.
import { docOf, memberOf, roundedOrZero, textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import type { ReadableColor } from '#core/ui/theme/palette.ts';

/**
 * One thing done in the month, already cleaned by readMonthReport: numbers are rounded and the
 * text is not empty.
 */
export interface ReportLine {
  /** As "auto_recorded". */
  readonly code: string;
  /**
   * Rounded on reading, with zero where the server sent no usable number.
   */
  readonly count: number;
  readonly amountRial: number;
  readonly text: string;
}

/**
 * The shape the views rely on: lines is always a list, though it may be empty, and the server's
 * order is kept.
 */
export interface MonthReport {
  /** The most telling first. */
  readonly lines: readonly ReportLine[];
  readonly minutesSaved: number;
  readonly savedRial: number;
  readonly summary: string;
}

/**
 * Reads an answer of unknown shape, with the report under its value field. Missing single fields
 * become zero or empty text, but a lines field of the wrong type makes the whole reading fail.
 * Lines without text are left out, because they would have nothing to say.
 */
export function readMonthReport(answer: unknown): MonthReport {
  // The default covers only an absent lines field; null passes it and is turned into an empty list
  // further down.
  const { lines = [], minutesSaved, realisedSavingRial, summary } = docOf(docOf(answer).value);
  // Absent and null both count as "nothing done", while an object or a string would break the
  // mapping below, so it is refused here with a clear error.
  if (lines !== null && !Array.isArray(lines)) throw new TypeError('lines are a list');
  return {
    lines: (lines ?? [])
      .map(docOf)
      .map(({ code, count, amountRial, text }) => ({
        code: textOf(code),
        count: roundedOrZero(count),
        amountRial: roundedOrZero(amountRial),
        text: textOf(text),
      }))
      .filter(({ text }) => text),
    minutesSaved: roundedOrZero(minutesSaved),
    savedRial: roundedOrZero(realisedSavingRial),
    summary: textOf(summary),
  };
}

/**
 * How a line is drawn. The label is meant to follow a number, so its wording has no number of its
 * own.
 */
interface LineLook {
  readonly icon: IconName;
  readonly tone: ReadableColor;
  /** Stands below the count where the line leads the report. */
  readonly label?: TextTriple;
}

/**
 * Keyed by the line's code as the server sends it. realised_saving, goal_milestone and
 * loan_paid_off carry no label, so whoever shows a line has to cope with its absence.
 */
const looks: Readonly<Record<string, LineLook>> = {
  auto_recorded: {
    icon: 'sms',
    tone: 'info',
    label: ['تراکنش از پیامکِ بانک ثبت شد', 'transactions recorded from bank SMS', 'معاملات سُجّلت من رسائل البنك'],
  },
  early_alert: {
    icon: 'notifications_active',
    tone: 'warning',
    label: ['سررسید رو زودتر یادت انداخت', 'dues reminded early', 'مواعيد ذُكّرت بها مبكرًا'],
  },
  due_on_time: {
    icon: 'event_available',
    tone: 'success',
    label: ['سررسید سرِ وقت پرداخت شد', 'dues paid on time', 'مواعيد دُفعت في وقتها'],
  },
  cash_warning: {
    icon: 'shield',
    tone: 'danger',
    label: ['بار قبل از کم‌آوردن پول خبرت کرد', 'times warned before running short', 'مرات نبّهك قبل نقص المال'],
  },
  realised_saving: { icon: 'savings', tone: 'gold' },
  goal_progress: { icon: 'flag', tone: 'primary', label: ['هدفت جلو رفت', 'goals moved forward', 'أهداف تقدّمت'] },
  goal_milestone: { icon: 'outlined_flag', tone: 'gold' },
  loan_paid_off: { icon: 'lock_open', tone: 'success' },
};

/**
 * An unknown code gets a neutral check mark without a label, so a new kind of line from the server
 * can still be shown with its own text.
 */
export const lineLook = (code: string): LineLook => memberOf(looks, code) ?? { icon: 'check_circle', tone: 'primary' };
