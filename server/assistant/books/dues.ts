// What has to be paid or is expected, for every question about it.
import { readBooks } from '#core/model/advice/figures.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import { duesOf } from '#core/model/dues.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Row } from '../form.ts';

/**
 * In days, counted from the start of today.
 */
const farAhead = 730;

/**
 * Keyed by the basis itself, so a list lives as long as its basis. Changed records show only
 * through a new basis object.
 */
const known = new WeakMap<Basis, readonly OpenDue[]>();

/** For two years ahead, late ones too, the earliest first. */
export function allDues(basis: Basis): readonly OpenDue[] {
  const { now } = basis;
  const held = known.get(basis) ?? duesOf(readBooks(booksFor(basis, now)), now, startOfDay(now, farAhead));
  known.set(basis, held);
  return held;
}

/**
 * Whole days are compared, so what was due earlier today is not late yet.
 */
export const isLate = ({ now }: Basis, { date }: Pick<OpenDue, 'date'>): boolean => dayNumber(date) < dayNumber(now);

/** What is told of one, whatever record it comes from. */
export type ToPay = Pick<OpenDue, 'kind' | 'id' | 'title' | 'date' | 'amount' | 'currencyId' | 'flow'>;

/**
 * A currency without a known rate counts as 0, which leaves it out of sums without failing.
 */
export const rialsOfDue = ({ rates }: Basis, { amount, currencyId }: ToPay): number =>
  rates.inRials(amount, currencyId ?? '') ?? 0;

/**
 * Incoming and outgoing dues are added alike, so a caller who wants one direction has to filter
 * first.
 */
export const sumOfDues = (basis: Basis, dues: readonly OpenDue[]): number =>
  dues.reduce((sum, due) => sum + rialsOfDue(basis, due), 0);

/**
 * The texts stand in the order that t takes them: Persian, English, Arabic.
 */
const kindNames: Readonly<Record<OpenDue['kind'], TextTriple>> = {
  aghsat: ['قسط', 'Installment', 'قسط'],
  chek: ['چک', 'Cheque', 'شيك'],
  talab: ['بدهی', 'Debt', 'دين'],
  recurring: ['پرداخت تکراری', 'Recurring payment', 'دفعة متكررة'],
  buildingCharge: ['شارژ ساختمان', 'Building charge', 'رسوم المبنى'],
};

/** Of what others pay us. */
const incomingNames: Partial<typeof kindNames> = {
  talab: ['طلب از', 'Debt of', 'دين على'],
  recurring: ['درآمد', 'Income', 'دخل'],
};

export const nameOfDue = ({ t }: Basis, { kind, title, flow }: Pick<OpenDue, 'kind' | 'title' | 'flow'>): string => {
  // Kinds without a name of their own for incoming money, such as cheques, fall back to the common
  // one. An incoming debt titled Sara reads "Debt of “Sara”", an outgoing one "Debt “Sara”".
  const of = t(...((flow === 'in' && incomingNames[kind]) || kindNames[kind]));
  return title ? t(`${of} «${title}»`, `${of} “${title}”`, `${of} «${title}»`) : of;
};

/** When, as the list of dues says it. */
export function dayOfDue({ t, now, language }: Basis, date: OpenDue['date']): string {
  // Negative once the day has passed: -3 is told as the date with "3 days late", and 0 as today
  // without a date.
  const days = dayNumber(date) - dayNumber(now);
  if (days === 0) return t('امروز', 'today', 'اليوم');
  const day = formatJalaliDateShort(date, now, language);
  return days > 0 ? day : t(`${day}، ${-days} روز عقب`, `${day}, ${-days} days late`, `${day}، متأخر ${-days} أيام`);
}

/** "How many days are left?" */
export function daysAhead({ t, now }: Basis, date: OpenDue['date']): string {
  // Empty for today and for late ones, whose delay dayOfDue already tells.
  const days = dayNumber(date) - dayNumber(now);
  return days > 0 ? t(` (${days} روز دیگر)`, ` (in ${days} days)`, ` (بعد ${days} يومًا)`) : '';
}

/**
 * The amount stays in its own currency here, whereas rowOfDue turns it into rials.
 */
export const lineOfDue = (basis: Basis, due: OpenDue): string =>
  `${nameOfDue(basis, due)}: ${basis.money.own(due.amount, due.currencyId)}${basis.t('، ', ', ', '، ')}${dayOfDue(basis, due.date)}`;

const kinds = { aghsat: 'plan', chek: 'cheque', talab: 'debt', recurring: 'rule', buildingCharge: 'rule' } as const;

/**
 * The bare title is preferred as the name, without the word for its kind, which stands in only
 * where there is no title.
 */
export const rowOfDue = (basis: Basis, due: ToPay): Row => ({
  ...{ kind: kinds[due.kind], id: due.id, name: due.title ?? nameOfDue(basis, due) },
  ...{ rials: rialsOfDue(basis, due), day: due.date },
});

/**
 * The letter checks at both ends keep to whole words, in Persian and Arabic too: "late" is found,
 * but not in "later" or "plate". A leading «و» may be attached.
 */
export const saysLate =
  /(?<!\p{L})و?(?:late|overdue|behind|past (?:\w+ )?due|(?:موعد|وقت|سررسید)(?:\p{L}*(?: \p{L}+)?) گذشته|گذشته از (?:موعد|سررسید)\p{L}*|از (?:موعد|سررسید)\p{L}*(?: \p{L}+)? گذشته|عقب\p{L}*|دیر ن?(?:شد|کرد)\p{L}*|معوق\p{L}*|مت[أا]خر\p{L}*|ا?ت[أا]خر\p{L}*)(?!\p{L})/iu;
