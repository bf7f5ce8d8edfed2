// "قسطای این ماه رو هم چنده": what was paid already and what is late belong to a month as well as what is still to come.
import { dayMs, dayNumber } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../question.ts';
import { listed } from '../tool.ts';
import type { Period } from '../words/spans.ts';
import { lateOf } from './due-lines.ts';
import { findDues, lineOfDue, nameOfDue, sumOfDues } from './due-query.ts';
import { entriesOf, type Payment } from './ledger/entries.ts';

/** Of what has to be paid in a month this was. */
export function lineOfPaid({ t, money, now, language }: Basis, title: string, { at, rials }: Payment): string {
  const day = formatJalaliDateShort(at, now, language);
  return t(
    `${title}: ${money.ofRials(rials)}، ${day} پرداخت شد`,
    `${title}: ${money.ofRials(rials)}, paid on ${day}`,
    `${title}: ${money.ofRials(rials)}، دُفع في ${day}`,
  );
}

/**
 * Forms that speak of the past. They only help to choose between the last and the next month of a
 * name.
 */
const wasPaid =
  /(?<!\p{L})(?:داد(?:م|یم|ه|ن|ند)|داشت(?:م|یم)|پرداخت (?:شد|کرد)|بود)|\b(?:paid|did|was|were)\b|دفع(?:نا|ت)/u;
const soon = 60 * dayMs;
/** "قسط‌های اسفند رو دادیم؟" is about the last Esfand, unless the next one is near. */
function monthOf({ period, coming, reading, basis: { now } }: Question): Period | undefined {
  // Asked in Farvardin, the next Esfand is some eleven months away, so "دادیم" means the one just
  // over. Asked in Bahman it is less than 60 days away, and the coming one is kept.
  const isOfLast = period && coming && +coming.from - now > soon && wasPaid.test(reading.text);
  return isOfLast ? period : coming;
}

/** Undefined for a time that is still to come, and for one loan alone. */
export function installmentsOfMonth(question: Question): string | undefined {
  const { basis } = question;
  const { t, money, now } = basis;
  const month = monthOf(question);
  // A month that has not begun has nothing paid to add, and a question with pieces of its own is
  // about something narrower.
  if (!month || +month.from > now || question.pieces.length > 0) return;
  const isOver = +month.to <= now;
  // A span still running must be a whole month; one that is over may be of another kind.
  if (!isOver && month.kind !== 'month') return;
  // For a past time the dues are not searched for; what is still open is read from the loans
  // themselves further down.
  const found = isOver ? undefined : findDues(question, ['aghsat']);
  if (!isOver && (!found || found.flow === 'in')) return;
  // Compared by day, with the first day of the next month left out.
  const isOfMonth = (date: OpenDue['date']) =>
    dayNumber(date) >= dayNumber(month.from) && dayNumber(date) < dayNumber(month.to);
  const loans = entriesOf(basis).filter(({ kind, flow }) => kind === 'loan' && flow === 'out');
  const late = found?.late ?? loans.flatMap(({ dues }) => dues);
  // Late dues are cut to this month first. For a running month the dues still to come are added to
  // them, so what is open covers both sides of today.
  const open = [...late.filter(({ date }) => isOfMonth(date)), ...(found?.dues ?? [])];
  // Each payment takes the name of its loan along, for its line would otherwise not tell what was
  // paid.
  const paid = loans.flatMap(({ name, payments }) =>
    payments.filter(({ at }) => isOfMonth(at)).map((one) => ({ ...one, name })),
  );
  if (isOver && open.length + paid.length === 0)
    return t(`${month.name} قسطی نداشتی.`, `${month.name}: no installment was due.`, `${month.name}: لم يكن عليك قسط.`);
  // With nothing paid yet in the running month there is nothing to add to the open dues, so no
  // answer is made here.
  if (!isOver && paid.length === 0) return;
  const left = sumOfDues(basis, open);
  // With 3,000,000 open and 2,000,000 paid, the whole is 5,000,000 and the rest 3,000,000. Both
  // are formatted only after adding.
  const [all, rest] = [left + paid.reduce((sum, { rials }) => sum + rials, 0), left].map((rials) =>
    money.ofRials(rials),
  );
  // "کدومش مونده هنوز" asks for no others.
  const isOfRest = question.has('left') && left > 0;
  // Open ones come before paid ones. If only the rest was asked for, the paid lines are left out,
  // and the head speaks of the rest alone.
  const lines = [
    ...open.map((due) => lineOfDue(basis, due)),
    ...(isOfRest ? [] : paid).map((one) =>
      lineOfPaid(basis, nameOfDue(basis, { kind: 'aghsat', title: one.name }), one),
    ),
  ];
  const head = isOfRest
    ? t(
        `از قسط‌های ${month.name} ${rest} مانده است.`,
        `${rest} of the installments of ${month.name} is still to pay.`,
        `بقي من أقساط ${month.name} ${rest}.`,
      )
    : left > 0
      ? t(
          `قسط‌های ${month.name} روی هم ${all} است و ${rest} از آن مانده.`,
          `Installments of ${month.name}: ${all} in all, ${rest} of it still to pay.`,
          `أقساط ${month.name}: ${all} إجمالًا، بقي منها ${rest}.`,
        )
      : t(
          `قسط‌های ${month.name} روی هم ${all} بود و همه پرداخت شده.`,
          `Installments of ${month.name}: ${all} in all, and all are paid.`,
          `أقساط ${month.name}: ${all} إجمالًا، وقد دُفعت كلها.`,
        );
  // Late dues of other months are not in the sums above, so they are told apart at the end. A past
  // month has none here, because nothing was searched for it.
  const earlier = found?.late.filter(({ date }) => !isOfMonth(date)) ?? [];
  return [head, listed(lines), lateOf(basis, earlier)].filter(Boolean).join('\n\n');
}
