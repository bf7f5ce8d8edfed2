// "ماه دیگه چک و قسط و اجاره رو هم چقد میشه": several kinds of what has to be paid, as one sum.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Piece } from '../../household.ts';
import { duesUntil } from '../../once.ts';
import type { Question } from '../../question.ts';
import { listed } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import { thisMonth } from '../../words/times.ts';
import { inRialsOf, lineOfDue, sumOfDues } from '../due-query.ts';
import { lineOfPaid } from '../installments-of-month.ts';
import { entriesOf, type Payment } from '../ledger/entries.ts';
import type { Saying } from './asked.ts';
import { type Found, saidWith } from './thing.ts';

/**
 * A ledger payment together with the name of what it was for, which its line in the answer needs.
 */
interface Paid extends Payment {
  readonly title: string;
}

/**
 * What one named thing or one whole kind brings to the sum: dues still open in the period and
 * payments already made in it. Both sources are brought to this shape, so that `findDuesTogether`
 * can add them up alike.
 */
interface Part {
  readonly dues: readonly OpenDue[];
  readonly paid: readonly Paid[];
}

/**
 * In each row the first word is the mark looked up in the sayings, the second the `kind` of an
 * open due, the third the `kind` of a ledger entry. The two sides name the same thing differently
 * ("aghsat" and "loan"), so a new row needs all three.
 */
const kinds = [
  ['loans', 'aghsat', 'loan'],
  ['cheques', 'chek', 'cheque'],
  ['owing', 'talab', 'debt'],
] as const;

/**
 * The first day counts and `to` does not, so two periods that meet share no day. Day numbers are
 * compared, not instants.
 */
const isIn =
  ({ from, to }: Period) =>
  (date: OpenDue['date']): boolean =>
    dayNumber(date) >= dayNumber(from) && dayNumber(date) < dayNumber(to);

/** "اجاره", "قسط یخچال": what is still to be paid then, and what was paid of it already. */
function partOf(basis: Basis, { named, parts }: Piece, dues: readonly OpenDue[], period: Period): Part {
  // The named ids win; `parts` stands in when nothing was named.
  const ids = new Set([...(named.length > 0 ? named : parts)].map(({ id }) => id));
  // Only spending booked from a recurring transaction counts as paid here, matched by its category
  // or by the recurring transaction itself. A one-off purchase in the same category stays out, as
  // does a record without a date.
  const paid = booksFor(basis, basis.now).transactions.filter(
    ({ transactionType, categoryId, recurringTransactionId, tarikh }) =>
      transactionType === 'hazine' &&
      recurringTransactionId !== null &&
      (ids.has(categoryId ?? '') || ids.has(recurringTransactionId)) &&
      tarikh !== null &&
      isIn(period)(tarikh),
  );
  // A due matches by its own id, or, if it recurs, by its category: naming the category "rent"
  // finds a recurring rent whatever its title.
  return {
    dues: dues.filter((due) => ids.has(due.id) || (due.kind === 'recurring' && ids.has(due.record.categoryId ?? ''))),
    paid: paid.map(({ description, tarikh, mablagh, currencyId }) => ({
      title: description ?? '',
      at: tarikh!,
      rials: inRialsOf(basis)(Number(mablagh), currencyId ?? '') ?? 0,
    })),
  };
}

/** Beside loans, cheques or debts something else has to be named, such as the rent. */
export function findDuesTogether({ basis, reading }: Question, sayings: readonly Saying[]): Found | undefined {
  const { t, money, now, language } = basis;
  const { pieces, times, amounts } = reading;
  const [time, ...others] = times;
  // "آذر اجاره و قسط چقدر دادیم" is a matter of spending.
  const isPaid = saidWith(sayings, 'paid', 'gave').length > 0 && time !== undefined && +time.period.to <= now;
  // "اجاره و قسط و شارژ رو هم چند", "ماهی چقدر قسط و اجاره میدیم" ask for a month as it is now.
  const isTotal = saidWith(sayings, 'total').length > 0 && saidWith(sayings, 'paid', 'gave').length === 0;
  // Without a time, the question has to ask for a total (and not for what was paid) or say "a
  // month". It then means the present month.
  const isOpen = time === undefined && (isTotal || saidWith(sayings, 'aMonth').length > 0);
  // A question about what was paid in a time gone by gets no period and so drops out below.
  // Otherwise `ahead` is preferred where the time has one.
  const period = isPaid ? undefined : isOpen ? thisMonth(now, language) : time && (time.period.ahead ?? time.period);
  const said = kinds.filter(([mark]) => saidWith(sayings, mark).length > 0);
  // This needs exactly one period that has not ended, no amount in the question, and both a named
  // piece and a kind; the product is 0 as soon as one of the two is absent.
  if (!period || others.length + amounts.length > 0 || +period.to <= now || pieces.length * said.length === 0) return;
  // `to` is the day after the last one, so dues are asked for until the day before it. `isIn` then
  // drops those dated before the period.
  const open = duesUntil(basis, startOfDay(period.to, -1)).filter(
    ({ flow, date }) => flow === 'out' && isIn(period)(date),
  );
  const named = pieces.map((piece) => partOf(basis, piece, open, period));
  // "قسط یخچال" is that one, and not all of them.
  const whole = said.filter(([, kind]) => !named.some(({ dues }) => dues.some((due) => due.kind === kind)));
  // A named piece without dues or payments ends the attempt, since the sum would silently leave it
  // out. Two parts at least must remain: "the fridge instalment and the cheques" gives one named
  // part and one whole kind, while the fridge alone gives 1 + 0.
  if (named.some(({ dues, paid }) => dues.length + paid.length === 0) || named.length + whole.length < 2) return;
  const entries = entriesOf(basis).filter(({ flow }) => flow === 'out');
  const parts = [
    ...named,
    ...whole.map(([, kind, of]) => ({
      dues: open.filter((due) => due.kind === kind),
      paid: entries
        .filter((entry) => entry.kind === of)
        .flatMap(({ thing, payments }) =>
          payments.filter(({ at }) => isIn(period)(at)).map((one) => ({ ...one, title: thing.title })),
        ),
    })),
  ];
  // A due can belong to two parts, for instance when two pieces name it. The set holds it once,
  // and filtering `open` keeps the order of that list.
  const meant = new Set(parts.flatMap(({ dues }) => dues));
  const [dues, paid] = [open.filter((due) => meant.has(due)), parts.flatMap((part) => part.paid)];
  const tell = () => {
    const left = sumOfDues(basis, dues);
    // With 5 million open and 3 million paid, `all` is 8 million and `rest` 5 million. If nothing
    // was paid the two are equal, and the sentence gives just the one.
    const [all, rest] = [left + paid.reduce((sum, { rials }) => sum + rials, 0), left].map((sum) => money.ofRials(sum));
    const head =
      paid.length > 0
        ? t(
            `${period.name} روی هم ${all} است و ${rest} از آن مانده.`,
            `${period.name}: ${all} in all, ${rest} of it still to pay.`,
            `${period.name}: ${all} إجمالًا، بقي منها ${rest}.`,
          )
        : t(
            `${period.name} ${rest} باید بپردازی.`,
            `${period.name}: ${rest} to pay.`,
            `${period.name}: عليك دفع ${rest}.`,
          );
    // What is still open is listed first, then what was paid.
    const lines = [
      ...dues.map((due) => lineOfDue(basis, due)),
      ...paid.map((one) => lineOfPaid(basis, one.title, one)),
    ];
    return [head, listed(lines)].join('\n\n');
  };
  const title = t('تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات');
  return {
    things: [
      {
        title,
        route: '/app/calendar',
        facts: [['sum/total/list ?sum ?total ?list ?must ?may ?dues ?own ?paid ?gave ?aMonth ?ongoing', tell]],
      },
    ],
    source: 'list_upcoming_dues',
    said: [time!, ...pieces, ...saidWith(sayings, ...said.map(([mark]) => mark)).flatMap((one) => one.said)],
  };
}
