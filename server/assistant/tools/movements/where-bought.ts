// "پوشک رو از کجا میخرن", "کدوم فروشگاه بیشتر پول دادیم": shops stand nowhere but in titles such as "میوه‌فروشی".
import type { Question } from '../../question.ts';
import { type Answer, listed } from '../../tool.ts';
import { lineOf } from './lists.ts';
import { linkTo, thingOf, titleOf } from './naming.ts';
import { type Entry, entriesOf, ever, latestOf, type Query, queryOf, sumOf } from './query.ts';
import { lastMonths } from './stretches.ts';

/**
 * Answers where a thing is bought and at which shop most was spent, reading shops out of the
 * titles of entries. `whereBought` decides between the two: a question for the top shop goes to
 * `shopsRanked`, while one about a named thing looks through its latest purchases. Both rely on
 * `ofShop` to tell whether a title speaks of a shop, and both take the question only once there is
 * something to say.
 */
const fromWhere = /(?<!\p{L})(?:از ?)?کجا(?:ها)? (?:\S+ )?(?:می[\s\u200c]?خر|خرید|می[\s\u200c]?گیر|گرفت)/u;
/**
 * The lookahead finds the word for "most" anywhere in the text, so it may stand before or after
 * the shop.
 */
const whichShop = /^(?=.*بیشتر).*کد[وا]م (?:مغازه|فروشگاه)/u;
/**
 * Fragments, not whole words: a title counts as soon as one of them occurs somewhere inside it.
 */
const isShop = /فروش|سوپر|قصاب|داروخانه|آنلاین/u;
const mostShown = 4;

const ofShop = (query: Query) => (entry: Entry) => isShop.test(titleOf(query.basis, entry));

/** Where most was spent, as far as titles tell. */
function shopsRanked(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money } = basis;
  // All spending, with no picks and no limits on the amount; the shop filter below does the
  // narrowing.
  const query: Query = { basis, flow: 'hazine', picks: [], without: [], least: 0, most: Number.POSITIVE_INFINITY };
  const period = question.period ?? lastMonths(basis, 6);
  const entries = entriesOf(query, period).filter(ofShop(query));
  // One group for each distinct title, so a shop written in two ways is ranked as two.
  const shops = [...Map.groupBy(entries, (entry) => titleOf(basis, entry))]
    .map(([title, own]) => ({ title, rials: sumOf(own) }))
    .toSorted((a, b) => b.rials - a.rials);
  // The list is sorted by sum, largest first, so its head is the answer. With no shop titles in
  // the period the function leaves before taking the question.
  const [first] = shops;
  if (!first) return;
  question.takeAll();
  const sum = money.ofRials(first.rials);
  const head = t(
    `${period.name} بیشتر از همه برای «${first.title}» خرج کردی: ${sum}. نام فروشگاه در بیشتر خرج‌ها نوشته نشده است.`,
    `${period.name}: most was spent on “${first.title}”, ${sum}. Few payments name the shop.`,
    `${period.name}: أكثر ما أنفقته على «${first.title}»: ${sum}. معظم المصاريف لا تذكر اسم المتجر.`,
  );
  const lines = shops.slice(0, mostShown).map(({ title, rials }) => `${title}: ${money.ofRials(rials)}`);
  return { text: [head, listed(lines)].join('\n\n'), links: [linkTo(query, period, entries)] };
}

/**
 * The ranking is tried first, and its result is final even when undefined. Words marked 'or' keep
 * a question out of it, and words marked 'loans' keep one out of the search for a purchase.
 */
export function whereBought(question: Question): Answer | undefined {
  const { basis, reading, pieces } = question;
  const { t } = basis;
  if (whichShop.test(reading.text) && !reading.heard.some(({ marks }) => marks.includes('or')))
    return shopsRanked(question);
  const isLent = reading.heard.some(({ marks }) => marks.includes('loans'));
  if (!fromWhere.test(reading.text) || pieces.length === 0 || isLent) return;
  const query = queryOf(question, 'hazine');
  // Without picks the query would cover every expense, and the last of those says nothing about
  // the thing asked for; the empty list leads to undefined below.
  const entries = query && query.picks.length > 0 ? latestOf(query) : [];
  // An entry with a shop in its title is preferred even if it is not the first in the list;
  // otherwise the first entry stands in, and the answer admits that no shop was written down.
  const last = query && (entries.find(ofShop(query)) ?? entries[0]);
  if (!last) return;
  question.takeAll();
  const thing = thingOf(query);
  const head = ofShop(query)(last)
    ? t(`${thing} از این‌جا خریده شده:`, `${thing} was bought here:`, `اشتُري ${thing} من هنا:`)
    : t(
        `نوشته نشده که ${thing} از کجا خریده شده. آخرین خرید:`,
        `Nobody wrote down where ${thing} is bought. The last time:`,
        `لم يُكتب من أين يُشترى ${thing}. آخر مرة:`,
      );
  return {
    text: `${head} ${lineOf(basis, last)}`,
    about: [last.transaction.id],
    links: [linkTo(query, ever(basis), [last])],
  };
}
