// Debts and loans asked of in the plain words of the assistant: in guillemets stands whom or what it is about, so that no other
// meaning of these words counts ("«خاله»", "«مسکن»"), and what the household has not is said to be missing.
import { dayNumber } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { type Answer, listed } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import { wordsOf } from '../../words/spelling.ts';
import { timesIn } from '../../words/times.ts';
import { sumOfDues } from '../due-query.ts';
import { netWith } from '../standings.ts';
import { allOpen, type Side } from './all-open.ts';
import { type Entry, entriesOf } from './entries.ts';
import { factOf, latenessOf, paidAndLeft } from './one.ts';
import { payoffOf } from './payoff.ts';
import { nothingWith } from './strangers.ts';
import { loansCalled, sharesWith, withWhom } from './whose.ts';

/**
 * What a Tell gets beside its entry. The period is undefined when the question names no time, and
 * the tellers that care about time then fall back on the state of the whole debt.
 */
interface Asked {
  readonly basis: Basis;
  readonly period: Period | undefined;
}

/**
 * Undefined means that there is nothing to say of this entry; the callers drop it, so the entry
 * adds no line to the list.
 */
type Tell = (entry: Entry, asked: Asked) => string | undefined;

/**
 * Drops what is undefined, false or empty, so a part can be written as "condition && sentence".
 * With nothing left it gives undefined instead of an empty text, which lets callers go on with
 * "??".
 */
const joined = (...parts: readonly (string | undefined | false)[]): string | undefined =>
  parts.filter(Boolean).join(' ') || undefined;

/**
 * A loan goes by what it was taken for, where that is noted; all else goes by the title of its
 * record.
 */
const calledBy = ({ kind, why, thing: { title } }: Entry): string => (kind === 'loan' && why ? why : title);

/** An installment that is late comes before the next one. */
const nextDay: Tell = (entry, { basis }) => {
  // Whole days are compared, so what is due today is not late yet; one overdue date among several
  // is enough.
  const isLate = entry.dues.some(({ date }) => dayNumber(date) < dayNumber(basis.now));
  const late = isLate ? latenessOf(basis, entry) : undefined;
  // A loan tells both the delay and the next installment. For other debts the delay takes the
  // place of the due date, as there may be no later date to name.
  return entry.kind === 'loan' ? joined(late, factOf(entry, 'next')) : (late ?? factOf(entry, 'when'));
};

/** "مینا ماه پیش پول ما را داد؟" */
function paidThen(entry: Entry, asked: Asked): string | undefined {
  const { basis, period } = asked;
  const { t, money, now, language } = basis;
  // Without a time in the question there is nothing to filter by, so the whole of what has been
  // paid is told.
  if (!period) return factOf(entry, 'paid');
  const title = calledBy(entry);
  // Only incoming money has a payer to name. For money going out the sentences below speak of the
  // title instead.
  const who = entry.flow === 'in' ? (entry.who ?? entry.name) : '';
  // Newest first, since the first element is taken as the latest payment below.
  const payments = entry.payments.toSorted((a, b) => Date.parse(b.at) - Date.parse(a.at));
  // The start of the period counts and its end does not, so a payment at midnight between two
  // months belongs to the later month only.
  const then = payments.filter(({ at }) => Date.parse(at) >= +period.from && Date.parse(at) < +period.to);
  // The latest payment within the period, or the latest of all where the period has none; the "no"
  // answer then tells when money last came. Undefined if nothing was ever paid.
  const [last] = then.length > 0 ? then : payments;
  const day = last ? formatJalaliDateShort(last.at, now, language) : '';
  if (then.length > 0) {
    // The sum takes in all payments of the period, but the day named is that of the latest: 300 on
    // the 5th and 200 on the 12th are told as 500 on the 12th.
    const sum = money.ofRials(then.reduce((all, { rials }) => all + rials, 0));
    if (who)
      return t(
        `بله، ${who} ${sum} داد، ${day}.`,
        `Yes, ${who} paid ${sum} on ${day}.`,
        `نعم، دفع ${who} ${sum}، ${day}.`,
      );
    return t(
      `بله، ${sum} از ${title} پرداخت شد، ${day}.`,
      `Yes, ${sum} of ${title} was paid, on ${day}.`,
      `نعم، دُفع ${sum} من ${title}، ${day}.`,
    );
  }
  // Here it is the last payment alone. The zero is not shown, because the sentence with this sum
  // is left out when there is no last payment.
  const sum = money.ofRials(last?.rials ?? 0);
  // The next due day is added only while the period still runs and the debt is open; for a month
  // that has passed, "no" and the last payment are the answer.
  return joined(
    t(
      who ? `نه، ${who} ${period.name} چیزی نداده است.` : `نه، ${period.name} پرداختی برای ${title} ثبت نشده است.`,
      `No. ${period.name}: no payment of ${title} is recorded.`,
      `لا، لم تُسجَّل دفعة من ${title} عن ${period.name}.`,
    ),
    last && t(`آخرین بار ${day} بود: ${sum}.`, `The last time was ${day}: ${sum}.`, `آخر مرة كانت ${day}: ${sum}.`),
    +period.to > now && entry.isOpen && nextDay(entry, asked),
  );
}

const left: Tell = (entry) => (entry.isOpen ? factOf(entry, 'left') : factOf(entry, 'paid'));
export const owes: Tell = (entry, asked) => {
  // What is settled is told as paid, and a cheque by its own facts, as "owes you" is said of open
  // debts and loans only.
  if (!entry.isOpen || entry.kind === 'cheque') return left(entry, asked);
  const { t, money } = asked.basis;
  const [who, sum, why] = [entry.who ?? entry.name, money.ofRials(entry.left), entry.why ? ` (${entry.why})` : ''];
  return entry.flow === 'in'
    ? t(`${who} ${sum} به تو بدهکار است${why}.`, `${who} owes you ${sum}${why}.`, `${who} مدين لك بـ${sum}${why}.`)
    : t(`به ${who} ${sum} بدهکاری${why}.`, `You owe ${who} ${sum}${why}.`, `عليك لـ${who} ${sum}${why}.`);
};

/** What is asked of somebody, and on which side the money has to be owed. */
const ofPeople = new Map<string, readonly [flow: Entry['flow'] | undefined, tell: Tell]>([
  ['چقدر به ما بدهکار است', ['in', owes]],
  [
    'کی باید پول ما را پس بدهد',
    ['in', (entry, asked) => joined(nextDay(entry, asked), entry.kind === 'loan' && factOf(entry, 'ends', 'when'))],
  ],
  [
    'پول ما را داد',
    ['in', (entry, asked) => joined(paidThen(entry, asked), entry.kind === 'loan' && factOf(entry, 'left'))],
  ],
  [
    'چقدر از پول ما را پس داده',
    ['in', (entry, asked) => joined(asked.period && paidThen(entry, asked), paidAndLeft(asked.basis, entry))],
  ],
  ['چقدر بدهکاریم', ['out', owes]],
  ['کی باید پولش را بدهیم', ['out', nextDay]],
  ['پولش را دادیم', ['out', paidThen]],
  ['چه حسابی داریم', [undefined, owes]],
]);

/**
 * The keys must match the words after the guillemets letter for letter, without the question mark.
 * None of them is also a key of ofPeople, so the order of the two lookups does not change the
 * answer.
 */
const ofLoans = new Map<string, Tell>([
  ['چقدر از قسط‌ها مانده', left],
  [
    'یکجا چقدر می‌شود',
    (entry, { basis }) => (entry.isOpen ? payoffOf(basis, entry) : left(entry, { basis, period: undefined })),
  ],
  ['چند قسط مانده', (entry) => factOf(entry, 'stepsLeft')],
  ['چند قسط داده‌ایم', (entry) => joined(factOf(entry, 'paid', 'howMany'), factOf(entry, 'stepsLeft'))],
  ['هر قسط چقدر است', (entry) => factOf(entry, 'sum', 'aMonth')],
  ['قسط بعدی کی است', nextDay],
  ['آخرین قسط کی است', (entry) => factOf(entry, 'ends', 'when')],
  ['قسط را دادیم', paidThen],
]);

function ofPerson(basis: Basis, name: string, asked: string, period: Period | undefined): string | undefined {
  const row = ofPeople.get(asked);
  // Not a question about a person; undefined lets answerByName try the loans.
  if (!row) return;
  const [flow, tell] = row;
  const { t } = basis;
  const entries = withWhom(entriesOf(basis), name);
  const [first] = entries;
  if (!first) {
    // No debt with this person is on record, but they may have a share in something; only without
    // that is it said that there is nothing.
    const shares = sharesWith(basis, name);
    return shares.length > 0 ? listed(shares) : nothingWith(basis, name);
  }
  // A question that names no side takes the entries of both.
  const meant = entries.filter((entry) => flow === undefined || entry.flow === flow);
  // If nothing is owed on the side asked about, the entries of the other side are told as plain
  // debts, after the sentence that denies what was asked.
  const lines = (meant.length > 0 ? meant : entries).flatMap(
    (entry) => (meant.length > 0 ? tell : owes)(entry, { basis, period }) ?? [],
  );
  const who = first.who ?? first.name;
  // Without a side, meant equals entries and is not empty here, so the last branch stands for
  // money going out only.
  const other =
    meant.length > 0
      ? undefined
      : flow === 'in'
        ? t(`${who} به تو بدهکار نیست.`, `${who} owes you nothing.`, `${who} ليس مدينًا لك.`)
        : t(`به ${who} بدهکار نیستی.`, `You owe ${who} nothing.`, `لست مدينًا لـ${who}.`);
  // Positive when they owe us on balance: 500 to come and 300 to pay make 200.
  const net = entries.reduce((sum, entry) => sum + (entry.flow === 'in' ? entry.left : -entry.left), 0);
  // A balance is worth telling only where several entries are set against each other and no side
  // was asked for. If netWith has nothing to say, the plain list follows.
  const even = flow === undefined && entries.length > 1 ? netWith(basis, who, net) : undefined;
  return even ? [even, listed(lines)].join('\n\n') : joined(other, listed(lines));
}

/** What of several loans comes to one sum. */
const sums = new Map<string, (basis: Basis, entries: readonly Entry[]) => number>([
  ['چقدر از قسط‌ها مانده', (_, entries) => entries.reduce((sum, entry) => sum + entry.left, 0)],
  [
    'هر قسط چقدر است',
    (basis, entries) =>
      sumOfDues(
        basis,
        entries.flatMap(({ dues }) => dues.slice(0, 1)),
      ),
  ],
]);

function ofLoan(basis: Basis, name: string, asked: string, period: Period | undefined): string | undefined {
  const tell = ofLoans.get(asked);
  if (!tell) return;
  const { t, money } = basis;
  const all = entriesOf(basis);
  const found = loansCalled(basis, all, name);
  const lines = found.flatMap((entry) => tell(entry, { basis, period }) ?? []);
  // One line needs no total, and most questions, such as those about days, have none in sums.
  const sum = lines.length > 1 ? sums.get(asked) : undefined;
  const whole = sum && money.ofRials(sum(basis, found));
  const head = whole && t(`روی هم ${whole}.`, `${whole} in all.`, `${whole} إجمالًا.`);
  if (lines.length > 0) return [head, listed(lines)].filter(Boolean).join('\n\n');
  // When no line came out, the open loans that we pay are listed, so that one can be asked for by
  // its recorded name.
  const known = all.filter(({ kind, isOpen, flow }) => kind === 'loan' && isOpen && flow === 'out');
  const names = known.map(calledBy).join(t('، ', ', ', '، '));
  return joined(
    t(
      `وام یا قسطی به نام «${name}» ثبت نشده است.`,
      `No loan called “${name}” is recorded.`,
      `لا قرض مسجل باسم «${name}».`,
    ),
    names && t(`این‌ها ثبت شده: ${names}.`, `There are: ${names}.`, `المسجل: ${names}.`),
  );
}

/**
 * Takes apart the time said before, the name and the question. In "این ماه به «مینا» چقدر
 * بدهکاریم؟" these are "این ماه ", "مینا" and "چقدر بدهکاریم"; the preposition before the
 * guillemets is dropped.
 */
const plainWords = /^(.*?)(?:(?:به|با|از) )?«([^«»]+)» ([^«»؟]+)؟$/u;

const everybody = /^(?:غیر از «([^«»]+)» )?(.+)، چقدر و تا کی؟$/u;
const sides = new Map<string, Side>([
  ['چه کسانی به ما بدهکارند', 'owed'],
  ['به چه کسانی بدهکاریم', 'owing'],
  ['چه وام‌هایی داریم', 'loans'],
]);

function ofEverybody(basis: Basis, text: string): string | undefined {
  const [, but = '', asked = ''] = everybody.exec(text) ?? [];
  const side = sides.get(asked);
  return side && allOpen(basis, side, but);
}

/** Undefined where a sentence is no such question. */
export function answerByName(basis: Basis, text: string): Answer | undefined {
  const [, before = '', name = '', asked = ''] = plainWords.exec(text.trim()) ?? [];
  // "آذرو", "این ماهشو"
  const [time] = [before, before.replace(/(?:شو|ش|و)\s*$/u, '')].flatMap((said) =>
    timesIn(wordsOf(said), basis.now, basis.language),
  );
  // Each step gives undefined for a sentence that is not its own, and the first text wins.
  const told =
    ofEverybody(basis, text.trim()) ??
    ofPerson(basis, name, asked, time?.period) ??
    ofLoan(basis, name, asked, time?.period);
  const { t } = basis;
  // Only a small Latin letter at the start is raised, as an English answer may begin with a name
  // or a period; Persian and Arabic texts stay as they are.
  return told
    ? {
        text: told.replace(/^[a-z]/, (letter) => letter.toUpperCase()),
        links: [
          /قسط|وام/.test(text)
            ? { title: t('اقساط', 'Installments', 'الأقساط'), route: '/app/aghsat' }
            : { title: t('بدهی و طلب', 'Debts', 'الديون'), route: '/app/talab' },
        ],
      }
    : undefined;
}
