// Of what is paid again and again: its day of the month and the next one.
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort, toJalali } from '#core/model/jalali.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { duesUntil } from '../../once.ts';
import type { Question } from '../../question.ts';
import type { Saying } from './asked.ts';
import { type Fact, type Found, namedHere, saidWith } from './thing.ts';

/**
 * Days, used forwards for the next due and backwards for the last bill. What is paid once a year
 * falls within it in both directions, as 370 is more than 365.
 */
const farAhead = 370;

/** "گاز رو کی باید بدیم": where no day is recorded, the last time tells more or less. */
function findBill(question: Question): Found | undefined {
  // Used by findRule when no single rule is surely meant. It looks for the last expense, either by
  // a category or by the titles of the one piece in the question.
  const { basis } = question;
  const { t, now, language, money, db, owner, categories } = basis;
  const { ids, pieces, isSure } = namedHere(question, 'category');
  const [id, ...others] = ids;
  // A category counts only if it is the only one named and the name is sure. Otherwise the search
  // goes by titles.
  const category = id && others.length === 0 && isSure ? categories.get(id) : undefined;
  const [piece, ...more] = question.pieces;
  // With two or more pieces the set stays empty, since it would not be clear whose titles to use.
  const titles = new Set(!category && more.length === 0 ? piece?.titles : []);
  const hasRule = basis
    .recordsOf('recurring-transaction', RecurringTransaction)
    .some(({ categoryId }) => categoryId === id);
  // Gives up on a category of income, on one that has a recurring rule and so a recorded day, and
  // where there is neither a category nor a title to search by.
  if (category?.type === 'daramad' || hasRule || (!category && titles.size === 0)) return;
  // Without a category there is at least one title at this point, and titles come from piece, so
  // piece is there.
  const name = category?.name ?? piece!.said;
  const tell = () => {
    // The first match is told as the last payment, which needs the transactions newest first.
    const last = transactionsBetween(db, owner, startOfDay(now, -farAhead), new Date(now)).find(
      ({ categoryId, description, transactionType }) =>
        transactionType === 'hazine' && (category ? categoryId === id : titles.has(description ?? '')),
    );
    // Undefined says that this thing has no such fact, which leaves the question open for others.
    if (!last?.tarikh) return;
    const [day, sum] = [formatJalaliDateShort(last.tarikh, now, language), money.own(last.mablagh, last.currencyId)];
    return t(
      `برای «${name}» سررسیدی ثبت نشده است. آخرین بار ${day} پرداخت شد: ${sum}.`,
      `No day is recorded for “${name}”. It was last paid on ${day}: ${sum}.`,
      `لا موعد مسجل لـ«${name}». آخر دفعة كانت في ${day}: ${sum}.`,
    );
  };
  return {
    things: [{ title: name, route: '/app/recurring', facts: [['when must/dues ?must ?dues ?may ?sum !last', tell]] }],
    source: 'find_transactions',
    said: category ? pieces : question.pieces,
  };
}

export function findRule(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis } = question;
  const { t, now, language, money } = basis;
  const { ids, pieces, isSure } = namedHere(question, 'rule');
  if (ids.size !== 1 || !isSure) return findBill(question);
  // The first match is the next one if the dues come in order of date. Only money going out
  // counts, so a rule for income gives no answer here.
  const next = duesUntil(basis, startOfDay(now, farAhead)).find(
    ({ kind, id, flow }) => kind === 'recurring' && ids.has(id) && flow === 'out',
  );
  if (!next) return;
  const { title } = next;
  // The day of the month is read from the next due in the Jalali calendar: a next due on 5 Mehr is
  // told as day 5 of each month.
  const [day, ofMonth] = [formatJalaliDateShort(next.date, now, language), toJalali(next.date).day];
  const sum = money.own(next.amount, next.currencyId);
  // The second fact gets the word "when" only if the question goes on about the same thing or asks
  // for a sum. Otherwise it has to be reached by its other words.
  const facts: readonly Fact[] = [
    [
      'monthDay ?aMonth ?must ?may',
      () =>
        t(
          `«${title}» روز ${ofMonth} هر ماه است.`,
          `“${title}” is due on day ${ofMonth} of each month.`,
          `«${title}» في اليوم ${ofMonth} من كل شهر.`,
        ),
    ],
    [
      `ends/planned${question.args.isSame || saidWith(sayings, 'sum').length > 0 ? '/when' : ''} ?when ?ends ?planned ?must ?next ?sum ?aMonth !paid !last !bought !came !got !does`,
      () =>
        t(
          `«${title}» بعدی ${day} است: ${sum}.`,
          `The next “${title}” is on ${day}: ${sum}.`,
          `«${title}» القادم في ${day}: ${sum}.`,
        ),
    ],
  ];
  const rials = basis.rates.inRials(next.amount, next.currencyId) ?? 0;
  // One payment settles what is due now, so the next sum and the whole are the same.
  const price = { next: rials, whole: rials };
  return {
    things: [{ title: title ?? '', route: '/app/recurring', facts, price }],
    source: 'list_recurring',
    said: pieces,
  };
}
