// One query for all that has to be paid or is expected: its kind, its direction, its names and its time.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { Chek } from '#core/model/records/chek.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Named, NamedKind } from '../household.ts';
import { duesUntil } from '../once.ts';
import type { Question } from '../question.ts';
import type { Period } from '../words/spans.ts';
import { stretchOf } from '../words/times.ts';
import { movedFor } from './things/clearing.ts';

const kindNames: Readonly<Record<OpenDue['kind'], TextTriple>> = {
  aghsat: ['قسط', 'Installment', 'قسط'],
  chek: ['چک', 'Cheque', 'شيك'],
  talab: ['بدهی', 'Debt', 'دين'],
  recurring: ['پرداخت تکراری', 'Recurring payment', 'دفعة متكررة'],
  buildingCharge: ['شارژ ساختمان', 'Building charge', 'رسوم المبنى'],
};

export const nameOfDue = ({ t }: Basis, { kind, title }: Pick<OpenDue, 'kind' | 'title'>): string => {
  const of = t(...kindNames[kind]);
  return title ? t(`${of} «${title}»`, `${of} “${title}”`, `${of} «${title}»`) : of;
};

/** When, as the list of dues says it. */
export function dayOfDue({ t, now, language }: Basis, date: OpenDue['date']): string {
  const days = dayNumber(date) - dayNumber(now);
  if (days === 0) return t('امروز', 'today', 'اليوم');
  const day = formatJalaliDateShort(date, now, language);
  if (days > 0) return day;
  return t(
    `${day}، ${-days} روز عقب`,
    `${day}, ${-days === 1 ? '1 day' : `${-days} days`} late`,
    `${day}، متأخر ${-days} أيام`,
  );
}

/** One whose money moved already is not late, though it is still open. */
export function dayOfCheque(basis: Basis, cheque: Chek): string {
  const { t, now, language } = basis;
  if (!movedFor(basis, cheque)) return dayOfDue(basis, cheque.tarikhSarRasid);
  const day = formatJalaliDateShort(cheque.tarikhSarRasid, now, language);
  return t(`${day}؛ انگار وصول شده`, `${day}; it seems to have cleared`, `${day}؛ يبدو أنه حُصّل`);
}

export function lineOfDue(basis: Basis, due: OpenDue): string {
  const { t, money, recordsOf } = basis;
  const cheque = due.kind === 'chek' ? recordsOf('chek', Chek).find(({ id }) => id === due.id) : undefined;
  const day = cheque ? dayOfCheque(basis, cheque) : dayOfDue(basis, due.date);
  return `${nameOfDue(basis, due)}: ${money.own(due.amount, due.currencyId)}${t('، ', ', ', '، ')}${day}`;
}

/** "ایزوگام پشت‌بام": what the building asks for once is named by no other record. */
export const chargeCalled = (basis: Basis, text = ''): OpenDue | undefined =>
  text === ''
    ? undefined
    : duesUntil(basis, startOfDay(basis.now, farAhead)).find(
        ({ kind, title }) => kind === 'buildingCharge' && title && text.includes(title.split(/\s/)[0]!),
      );

/** Money of a cheque that is there already comes no more. */
export const hasMoved = (basis: Basis, { kind, id }: OpenDue): boolean =>
  kind === 'chek' && basis.recordsOf('chek', Chek).some((cheque) => cheque.id === id && movedFor(basis, cheque));

export const inRialsOf = ({ rates }: Basis) => rates.inRials.bind(rates);

const rialsOfDue = (basis: Basis, { amount, currencyId }: OpenDue): number =>
  inRialsOf(basis)(amount, currencyId ?? '') ?? 0;

export const sumOfDues = (basis: Basis, dues: readonly OpenDue[]): number =>
  dues.reduce((sum, due) => sum + rialsOfDue(basis, due), 0);

/** Whom a name in the question may mean, and what of a due bears it. */
const namedBy: readonly (readonly [NamedKind, (due: OpenDue) => string | undefined])[] = [
  ['plan', ({ kind, id }) => (kind === 'aghsat' ? id : undefined)],
  ['cheque', ({ kind, id }) => (kind === 'chek' ? id : undefined)],
  ['rule', ({ kind, id }) => (kind === 'recurring' ? id : undefined)],
  ['person', (due) => (due.kind === 'talab' ? due.record.mokhatab?.id : undefined)],
  ['category', (due) => (due.kind === 'recurring' ? (due.record.categoryId ?? undefined) : undefined)],
];

export interface FoundDues {
  readonly period: Period | undefined;
  /** In the time that was asked about, else in the days to come. */
  readonly dues: readonly OpenDue[];
  readonly late: readonly OpenDue[];
  /** Of what was named, the first that is to come, whenever that is. */
  readonly next: OpenDue | undefined;
  readonly flow: 'in' | 'out';
  readonly name: string;
}

const usualView = 30;
const farAhead = 730;

const week = 7;
const daysAhead = ({ t, now }: Basis, days: number): Period => ({
  kind: 'week',
  from: startOfDay(now),
  to: startOfDay(now, days + 1),
  name: t(`تا ${days} روز آینده`, `Within the next ${days} days`, `خلال ${days} أيام`),
});

const weekBehind = ({ now, language }: Basis): Period =>
  stretchOf(startOfDay(now, week + 1), startOfDay(now, 2 * week + 1), now, language);

/** @param isFar for what comes next, whenever that is */
export function findDues(
  question: Question,
  kinds: readonly OpenDue['kind'][],
  isFar = false,
  direction?: 'in' | 'out',
): FoundDues | undefined {
  const { basis } = question;
  const { now } = basis;
  const said = question.coming;
  const isThisWeek = (one: Period | undefined) => one?.kind === 'week' && +one.from <= now && +one.to > now;
  const isAfterThat =
    said?.kind === 'week' &&
    +said.from > now &&
    question.reading.corrected?.some((one) => 'period' in one && isThisWeek(one.period as Period));
  // On a Friday, too, "this week" means the days to come, and "the week after" those behind them.
  const period = isThisWeek(said) ? daysAhead(basis, week) : isAfterThat ? weekBehind(basis) : said;
  if (period && +period.to <= now) return;
  const isNamed = question.pieces.length > 0 || question.ofPage !== undefined;
  const until = period ? startOfDay(period.to, -1) : startOfDay(now, isFar || isNamed ? farAhead : usualView);
  const asked = direction ?? (question.has('toMe') ? 'in' : undefined);
  question.has('issued');
  const ahead = question.pieces.length > 0 ? duesUntil(basis, startOfDay(now, farAhead)) : [];
  const known = ahead.filter(({ kind }) => kinds.includes(kind));
  const pieces = question.pieces.map((piece) => {
    const fitting = (named: readonly Named[]) => (due: OpenDue) =>
      namedBy.some(([kind, idOf]) => {
        const id = idOf(due);
        // "قبض اینترنت" is filed below the bills.
        const above = kind === 'category' ? basis.categories.get(id ?? '')?.parentId : undefined;
        return named.some((one) => one.kind === kind && (one.id === id || one.id === above));
      });
    // "چک مینا" is that of Mina Salehi, though she has a debt, too.
    const isFull = known.some(fitting(piece.named));
    return { piece, fits: fitting(isFull ? piece.named : piece.parts) };
  });
  const { ofPage } = question;
  const isOfPage = (due: OpenDue) =>
    !ofPage || namedBy.some(([kind, idOf]) => kind === ofPage.kind && idOf(due) === ofPage.id);
  const fitting = duesUntil(basis, until).filter(
    (due) => kinds.includes(due.kind) && pieces.every(({ fits }) => fits(due)) && isOfPage(due),
  );
  // The rent has no end: without a time, only the next one is meant.
  const isFirst = (due: OpenDue) => fitting.find(({ id }) => id === due.id) === due;
  const meant = fitting.filter((due) => period || due.kind !== 'recurring' || isFirst(due));
  // Whose cheque it is tells which way its money goes.
  // "چک مدرسه چندم میاد" is one that they pay, whatever "comes" says.
  const isOnly = (way: OpenDue['flow']) => isNamed && meant.length > 0 && meant.every((due) => due.flow === way);
  const flow = isOnly('in') ? 'in' : isOnly('out') ? 'out' : (asked ?? 'out');
  const all = meant.filter((due) => due.flow === flow);
  // A name that belongs to nothing due is no reason to say "none".
  if (pieces.length > 0) {
    if (!known.some((due) => pieces.every(({ fits }) => fits(due)))) return;
    for (const { piece } of pieces) question.take(piece);
  }
  const isLate = ({ date }: OpenDue) => dayNumber(date) < dayNumber(now);
  return {
    period,
    flow,
    dues: all.filter((due) => !isLate(due) && (!period || dayNumber(due.date) >= dayNumber(period.from))),
    late: all.filter(isLate),
    next: known.find((due) => due.flow === flow && !isLate(due) && pieces.every(({ fits }) => fits(due))),
    name: pieces.map(({ piece }) => piece.said).join(' '),
  };
}
