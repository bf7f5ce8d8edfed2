// Payments that somebody looks for: of such a sum, without a category, or written down twice.
import { isUnfiled } from '#core/model/advice/meaning.ts';
import { dayMs, dayNumber, startOfDay } from '#core/model/day-number.ts';
import {
  type Entry,
  entriesOf,
  entriesWith,
  lineOf,
  noneThen,
  ofEntries,
  picksOf,
  rowOf,
  sumOf,
  toldOf,
} from '../books/entries.ts';
import { type Asked, formRows, type Tell } from '../form.ts';
import { isAnswer, listed, missing, nothing, yesOrNo } from '../say.ts';
import { list, mostLines } from './sums.ts';

/** What lies in no category. */
const unfiled = ofEntries(({ basis }, found) => {
  const [{ t, money, categories }, { name }] = [basis, found.period];
  const own = found.entries.filter(({ transaction }) => isUnfiled(transaction.categoryId, categories));
  if (own.length === 0)
    return nothing(`${name}: ${t('همه‌ی خرج‌ها دسته دارد.', 'every payment has a category.', 'لكل المصاريف فئة.')}`);
  // Both figures are taken from all of own, while the list below stops at mostLines, so the total
  // in the head can be larger than the lines shown add up to.
  const [amount, count] = [money.ofRials(sumOf(own)), own.length];
  const head = t(
    `${name} ${count} خرج بی‌دسته، روی هم ${amount}:`,
    `${name}: ${count} payments without a category, ${amount} in all:`,
    `${name}: ${count} مصاريف بلا فئة، المجموع ${amount}:`,
  );
  // The whole of own goes along with the text, not just the lines that were listed.
  return toldOf(basis, found, `${head}\n\n${listed(own.slice(0, mostLines).map((one) => lineOf(basis, one)))}`, own);
}, 'hazine');

/**
 * Days by which a period that was named is widened at both ends, when no payment inside it has
 * exactly the sum.
 */
const fewDays = 7;
/**
 * In milliseconds, as it is compared with a difference of two times.
 */
const lately = 60 * dayMs;
/** Of a sum that was rounded when it was said. */
const near = 0.05;
/**
 * Stricter than near, as a share of the sum that was said: 5,340,000 for 5,300,000 is off by
 * 40,000, about 0.0075, and passes; 5,400,000 is off by about 0.019 and doesn't.
 */
const slightly = 0.01;

/** Payments of such an amount, or of a day: what were they for? */
const ofSum: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, now } = basis;
  // Without a sum, a time, a thing or an account is still enough for the plain list; with none of
  // these the sum is asked for.
  const said = slots.money();
  if (!said)
    return slots.has('when', 'what', 'account')
      ? list(asked)
      : missing(t('چه مبلغی؟', 'Which sum?', 'أي مبلغ؟'), 'amount');
  // One phrase can be read as several sums. Each reading counts alike from here on, and a payment
  // is measured against the one it is closest to.
  const sums = said.perhaps.length > 0 ? said.perhaps : [said.rials ?? 0];
  // The amount is taken out of the slots so that the search doesn't narrow by it: payments of
  // nearly that sum must come through to be ranked below.
  const rest = { ...asked, slots: withoutSum(asked) };
  // "۸ میلیونی که ۹ دی اومد"
  const both = (['hazine', 'daramad'] as const).map((flow) => {
    // picksOf can give an answer in place of picks. The search then goes on with no picks at all,
    // as the sum may be enough to find the payment.
    const picks = picksOf(rest, flow);
    return entriesWith(rest, flow, isAnswer(picks) ? [] : picks);
  });
  // Used where no period was named: the search then reaches back to 1970 instead of staying with
  // the entries first found.
  const ever = { from: new Date(0), to: startOfDay(now, 1) };
  // A share of the sum, not an amount: for 5,000,000 a payment of 5,200,000 lies at 0.04. Zero
  // means that it equals one of the readings.
  const distance = ({ rials }: Entry) => Math.min(...sums.map((sum) => Math.abs(rials - sum) / sum));
  // An installment may have no transaction.
  const loans = slots.has('when') ? asked.answerAs('loan.paid_count', slots.in('when')) : undefined;
  // Spending and income are ranked together, the closest first. What is taken from the front of
  // this list below relies on that order.
  const sorted = both
    .flatMap((found) => (found.isOpen ? found.within(ever) : found.entries))
    .sort((a, b) => distance(a) - distance(b));
  const isExact = (one: Entry) => distance(one) === 0;
  // What was paid for the feast was paid a day before it.
  const beside = both.flatMap(({ period: { from, to }, isOpen, within }) =>
    isOpen ? [] : within({ from: startOfDay(from, -fewDays), to: startOfDay(to, fewDays) }),
  );
  // An exact payment inside the period wins; the days around it are looked at only when there is
  // none. For an open period beside is empty, as everything was searched already.
  const exact = sorted.some(isExact) ? sorted.filter(isExact) : beside.filter(isExact);
  // The loan answers only when no payment has the sum exactly, and only if its own figure is one
  // of the readings. It comes before the near matches.
  if (exact.length === 0 && loans?.facts?.rials && sums.includes(loans.facts.rials)) return loans;
  const isOfLately = ({ transaction }: Entry) => now - Date.parse(transaction.tarikh!) <= lately;
  // Recent near matches may go before older exact ones only if neither search was tied to a
  // period.
  const isAnyTime = both.every(({ isOpen }) => isOpen);
  // "That 5.3 million" were 5,340,000 yesterday, and no 5,300,000 last year.
  const rounded =
    isAnyTime && !exact.some(isOfLately) ? sorted.filter((one) => isOfLately(one) && distance(one) <= slightly) : [];
  const around = sorted.filter((one) => distance(one) <= near);
  // The first group with anything in it wins, and groups are never mixed. Say 5,300,000 was asked
  // for with no time: 5,340,000 from yesterday fills rounded, and an exact payment of last year is
  // passed over. Had an exact one been made in the last 60 days, rounded would be empty and exact
  // would win.
  const own = [rounded, exact, around].find(({ length }) => length > 0)?.slice(0, 3) ?? [];
  const [first] = own;
  const came = ` ${t('(واریز)', '(came in)', '(وارد)')}`;
  const lineOfEither = (one: Entry) => lineOf(basis, one) + (one.transaction.transactionType === 'daramad' ? came : '');
  if (first) {
    // The sum and the day are those of the first match alone; count is taken after the cut to
    // three.
    const facts = { rials: first.rials, day: first.transaction.tarikh!, count: own.length, yes: true };
    return { text: listed(own.map(lineOfEither)), facts: { ...facts, rows: own.map(rowOf) } };
  }
  const amount = money.ofRials(sums[0]!);
  const none = t(`خرجی به مبلغ ${amount} ثبت نشده است.`, `No payment of ${amount}.`, `لا مصروف بمبلغ ${amount}.`);
  // Here even the best match is more than 5% off, so it is told as the nearest and not as the
  // payment meant. With no entries at all, closest is undefined and the text stops after the first
  // sentence.
  const [closest] = sorted;
  const line = closest && lineOf(basis, closest);
  return {
    text: line ? `${none} ${t(`نزدیک‌ترین: ${line}.`, `The nearest: ${line}.`, `الأقرب: ${line}.`)}` : none,
    facts: { count: 0, yes: false, rows: closest ? [rowOf(closest)] : [] },
  };
};
/**
 * Marks of the other slots stay, so the time, the thing and the account still narrow the search.
 */
const withoutSum = ({ slots }: Asked) => slots.with(slots.marks.filter(({ slot }) => slot !== 'amount'));

/** Whether it is written down, and not twice. */
const twice: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t } = basis;
  const found = entriesOf({ ...asked, slots: withoutSum(asked) }, 'hazine');
  if (isAnswer(found)) return found;
  const sum = slots.money();
  const sums = sum && (sum.perhaps.length > 0 ? sum.perhaps : [sum.rials]);
  // Sums must match exactly here, with no tolerance as in ofSum. If no sum was said, every entry
  // stays.
  const own = found.entries.filter(({ rials }) => !sums || sums.includes(rials));
  if (own.length === 0) {
    const none = noneThen(basis, found);
    // The text that explains why nothing was found is kept, with a plain "no" put before it.
    const text = `${yesOrNo(basis, false)}${t('؛ ', '; ', '؛ ')}${none.text}`;
    return { ...none, text, facts: { ...none.facts, yes: false } };
  }
  // Two entries count as one payment written twice if description, sum and day agree. The time of
  // day plays no part, since only the day number enters the key.
  const keyOf = ({ transaction: { description, tarikh }, rials }: Entry) =>
    `${description} ${rials} ${dayNumber(tarikh!)}`;
  // Groups keep the order in which their first entry appears in own, and just the first one with
  // two or more entries is told.
  const double = [...Map.groupBy(own, keyOf).values()].find(({ length }) => length > 1);
  if (double) {
    const line = lineOf(basis, double[0]!);
    const text = t(
      `${line}: ${double.length} بار ثبت شده است. اگر یک بار پرداخته‌ای، یکی را حذف کن.`,
      `${line}: recorded ${double.length} times. If you paid once, delete one.`,
      `${line}: مسجل ${double.length} مرات. إن دفعت مرة واحدة فاحذف الآخر.`,
    );
    return toldOf(basis, found, text, double, { yes: true });
  }
  const facts = { yes: false, count: 0, rows: [] };
  const none = t('هیچ خرجی دوبار ثبت نشده است.', 'nothing is recorded twice.', 'لا مصروف مسجل مرتين.');
  // With no sum, thing or person, the question was whether anything at all is doubled, and the
  // answer is no. Otherwise somebody asked after a certain payment, and finding it means yes, even
  // if it is there once.
  if (!sum && !slots.has('what', 'who')) return { text: `${found.period.name}: ${none}`, facts };
  const head = t(
    `بله، ${own.length} بار ثبت شده:`,
    `Yes, recorded ${own.length} times:`,
    `نعم، مسجل ${own.length} مرات:`,
  );
  const lines = listed(own.slice(0, mostLines).map((one) => lineOf(basis, one)));
  return toldOf(basis, found, `${head}\n\n${lines}`, own, { yes: true });
};

const source = 'find_transactions';

export const soughtForms = {
  ...formRows('spent.unfiled', {
    ...{ tell: unfiled, key: 'unfiled', uses: ['when', 'account'], source },
    label: ['خرج‌های بی‌دسته', 'Payments without a category', 'مصاريف بلا فئة'],
  }),
  ...formRows('spent.find', {
    ...{ tell: ofSum, key: 'find', uses: ['when', 'account', 'amount'], source },
    label: ['این پول بابت چه بود', 'What it was paid for', 'مقابل ماذا دُفع'],
  }),
  ...formRows('spent.twice', {
    ...{ tell: twice, key: 'find', uses: ['what', 'when', 'account', 'amount'], source },
    label: ['ثبت شده یا نه', 'Whether it is recorded', 'هل هو مسجل'],
  }),
};
