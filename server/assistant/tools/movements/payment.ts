// One payment, and what is asked of it: whether it was made, what it came to, and from which account.

import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Question } from '../../question.ts';
import { type Heard, languageOf } from '../../reading.ts';
import { type Answer, listed } from '../../tool.ts';
import { asksWhetherDone } from '../../whether.ts';
import type { Word } from '../../words/spelling.ts';
import { thisMonth } from '../../words/times.ts';
import { verbOf } from '../../words/verbs.ts';
import { lineOf } from './lists.ts';
import { type Asked, linkTo, titleOf } from './naming.ts';
import { type Entry, entriesOf, ever, latestOf, type Query, sumOf } from './query.ts';
import { nothing } from './sums.ts';

const openLink = ({ question: { basis } }: Pick<Asked, 'question'>, { transaction: { id } }: Entry) => ({
  about: [id],
  links: [
    { title: basis.t('باز کردن', 'Open it', 'فتحها'), route: `/app/transactions?open=${encodeURIComponent(id)}` },
  ],
});

/** "چقدر", "کی", "کدوم": who asks so wants more than a yes. */
const asksMore = new Set(
  'sum count list when which where who why how most least compare more less share mean last next left trend or since total'.split(
    ' ',
  ),
);
/** "دادم یا یادم رفته" is open no more than "دادم؟". */
const orNot = /(?:^|\s)یا\s(?:نه|خیر|هنوز|یادم|مونده|مانده|ن(?:داد|ریخت|شد|یوم)\S*)/u;
/** "آیا مبلغ اجاره پرداخت گردیده است؟" asks for no sum. */
const ofSum = /^آیا\s(?!.*(?:چق|چند|چه )).*مبلغ/u;
const isOpen =
  (text: string) =>
  ({ marks }: Heard) =>
    marks.some(
      (mark) => asksMore.has(mark) && !(mark === 'or' && orNot.test(text)) && !(mark === 'sum' && ofSum.test(text)),
    );
const whether = /(?:^|\s)(?:آیا|هل|did|has|have|was|is)\s/i;

/** "خرید این هفته؟" tells nothing that may be true. */
const things = new Set(['خرید', 'پرداخت', 'برداشت']);
const isDeed = ({ word }: Word) => verbOf(word) !== undefined && !things.has(word);
const deeds = new Set(['paid', 'got', 'came', 'bought']);

/** "اجاره رو دادیم؟" is answered by yes or no first. */
export const asksWhether = ({ reading: { text, heard, words, amounts, counts } }: Question): boolean =>
  (whether.test(text) || asksWhetherDone(text, words, amounts.length + counts.length > 0)) &&
  !heard.some(isOpen(text)) &&
  (languageOf(text, 'fa') === 'fa'
    ? words.some(isDeed)
    : heard.some(({ marks }) => marks.some((mark) => deeds.has(mark))));

const halfYear = 180;

/** Whether it comes about once a month, as rents and wages do. */
function isMonthly(query: Query, title: string | null): boolean {
  const { now } = query.basis;
  const days = entriesOf(query, { from: startOfDay(now, -halfYear), to: startOfDay(now, 1) }).flatMap(
    ({ transaction }) => (transaction.description === title ? dayNumber(transaction.tarikh!) : []),
  );
  const gaps = days.slice(1).map((day, index) => days[index]! - day);
  return gaps.length > 1 && gaps.every((gap) => gap > 20 && gap < 40);
}

const thisTurn =
  /قبض.* (?:او?مده?|آمده?|رسیده?)(?!\p{L})|این (?:دوره|نوبت|سری|قبض)|(?:جدید|تازه)(?!\p{L})|هالدورة|هذه الدورة|this (?:bill|period)/u;

/** "قبض برق این دوره اومد؟": bills come every other month, and the last may be of the time before. */
function isOfTurnBefore({ question, query: { basis, ...query } }: Asked, { transaction }: Entry): boolean {
  if (!thisTurn.test(question.text)) return false;
  const same = entriesOf({ basis, ...query }, ever(basis)).filter(
    ({ transaction: { description } }) => description === transaction.description,
  );
  const days = same.slice(0, 4).map((one) => dayNumber(one.transaction.tarikh!));
  const gap = days.length > 1 ? (days[0]! - days.at(-1)!) / (days.length - 1) : Number.POSITIVE_INFINITY;
  return dayNumber(basis.now) - days[0]! > gap / 2;
}

/** What comes every month is asked about for this one: "حقوق امیر اومد؟", "اینترنت رو دادیم؟". */
function stateOf(asked: Asked, last: Entry): string {
  const { basis, query } = asked;
  const { t, money, now, language } = basis;
  const { tarikh, description } = last.transaction;
  const [name, sum, day] = [
    titleOf(basis, last),
    money.ofRials(last.rials),
    formatJalaliDateShort(tarikh!, now, language),
  ];
  if (isOfTurnBefore(asked, last))
    return t(
      `«${name}» این دوره هنوز نه؛ آخرین بار ${day} بود: ${sum}.`,
      `“${name}”: not yet. The last one was on ${day}: ${sum}.`,
      `«${name}»: ليس هذه الدورة بعد. آخر مرة كانت في ${day}: ${sum}.`,
    );
  const isOpen = +new Date(tarikh!) < +thisMonth(now, language).from && isMonthly(query, description);
  return isOpen
    ? t(
        `«${name}» این ماه هنوز نه؛ آخرین بار ${day} بود: ${sum}.`,
        `“${name}”: not yet this month. The last one was on ${day}: ${sum}.`,
        `«${name}»: ليس هذا الشهر بعد. آخر مرة كانت في ${day}: ${sum}.`,
      )
    : t(
        `بله، «${name}» آخرین بار ${day} بود: ${sum}.`,
        `Yes, “${name}” was last on ${day}: ${sum}.`,
        `نعم، سُجّل «${name}» آخر مرة في ${day}: ${sum}.`,
      );
}

const mostAlike = 3;
/** "حقوق" are two wages, each with its own last payment; empty where there are none or too many. */
function monthlyOnes(query: Query, entries: readonly Entry[]): readonly Entry[] {
  const recent = dayNumber(query.basis.now) - 70;
  const titles = new Map(entries.toReversed().map((entry) => [entry.transaction.description, entry]));
  const alike = [...titles.values()].filter(
    ({ transaction }) => dayNumber(transaction.tarikh!) > recent && isMonthly(query, transaction.description),
  );
  return alike.length <= mostAlike ? alike : [];
}

/** Yes with the amount, or no with the last time. */
export function whetherPaid(asked: Asked, isWhenever: boolean): Answer | undefined {
  const { basis, query, period, entries, on, isSpent } = asked;
  const { t, money, now, language } = basis;
  const [last] = entries;
  if (!last) {
    const none = nothing(asked);
    return none && { ...none, text: `${t('نه،', 'No.', 'لا.')} ${none.text}` };
  }
  const day = formatJalaliDateShort(last.transaction.tarikh!, now, language);
  if (!isWhenever) {
    const sum = money.ofRials(sumOf(entries));
    const titles = new Set(entries.map(({ transaction }) => transaction.description));
    // "شارژ دی پرداخت شد؟": that of the building, and that of the phone.
    if (titles.size > 1 && entries.length <= mostAlike) {
      const lines = listed(entries.map((entry) => lineOf(basis, entry)));
      const head = t(`بله، روی هم ${sum}:`, `Yes, ${sum} in all:`, `نعم، المجموع ${sum}:`);
      return { text: `${head}\n\n${lines}`, ...openLink(asked, last) };
    }
    const { length } = entries;
    if (length > 1) {
      const own = money.ofRials(last.rials);
      const text = t(
        `بله، ${period.name} ${length} بار، روی هم ${sum}${on}؛ آخرین بار ${day}: ${own}.`,
        `Yes, ${length} times (${period.name.toLowerCase()}), ${sum}${on} in all; the last time on ${day}: ${own}.`,
        `نعم، ${length} مرات (${period.name})، المجموع ${sum}${on}؛ آخرها في ${day}: ${own}.`,
      );
      return { text, ...openLink(asked, last) };
    }
    const text = isSpent
      ? t(
          `بله، ${day} پرداخت شد: ${sum}${on}.`,
          `Yes, paid on ${day}: ${sum}${on}.`,
          `نعم، دُفع في ${day}: ${sum}${on}.`,
        )
      : t(`بله، ${day} آمد: ${sum}${on}.`, `Yes, came on ${day}: ${sum}${on}.`, `نعم، وصل في ${day}: ${sum}${on}.`);
    return { text, ...openLink(asked, last) };
  }
  // "حقوقم واریز شده؟": whoever asks may mean either wage.
  const alike = monthlyOnes(query, entries);
  const isOfSeveral = alike.length > 1;
  return {
    text: listed((isOfSeveral ? alike : [last]).map((entry) => stateOf(asked, entry))),
    ...openLink(asked, last),
  };
}

const often = 9;

/** "ویلای شمال چند شد؟": of what is paid now and then, the last one is meant. */
export function isNowAndThen(query: Query, entries: readonly Entry[]): boolean {
  const [pick, ...others] = query.picks;
  if (!pick || others.length > 0 || pick.kind === 'account') return false;
  // A child's name stands in many titles: there the sum is asked for.
  const titles = new Set(entries.map(({ transaction }) => transaction.description));
  if (pick.kind === 'title' && titles.size > 2 && !pick.isWhole) return false;
  const first = dayNumber(query.basis.now) - halfYear;
  return entries.filter(({ transaction }) => dayNumber(transaction.tarikh!) > first).length < often;
}

export function lastAmount(asked: Asked): Answer {
  const { basis, entries, query } = asked;
  const { t, money, now, language } = basis;
  const last = entries[0]!;
  const [name, sum, day] = [
    titleOf(basis, last),
    money.ofRials(last.rials),
    formatJalaliDateShort(last.transaction.tarikh!, now, language),
  ];
  // "ترم پیش چند شد" asks for the one before.
  const isLast = latestOf(query)[0]?.transaction.id === last.transaction.id;
  const text = isLast
    ? t(
        `«${name}» آخرین بار ${sum} بود، ${day}.`,
        `“${name}” was ${sum} the last time, on ${day}.`,
        `آخر مبلغ لـ«${name}» كان ${sum}، في ${day}.`,
      )
    : t(`«${name}» ${sum} بود، ${day}.`, `“${name}” was ${sum}, on ${day}.`, `«${name}» كان ${sum} في ${day}.`);
  return { text, ...openLink(asked, last) };
}

/** "کلاس زبان ترم قبل چند دادیم": beside the last one, so that nobody takes the one for the other. */
export function lastTwoAmounts(asked: Asked, isLastFirst: boolean): Answer {
  const { basis, entries } = asked;
  const { t, money, now, language } = basis;
  const name = titleOf(basis, entries[0]!);
  const [last, before] = entries.map(({ rials, transaction }) => {
    const [sum, day] = [money.ofRials(rials), formatJalaliDateShort(transaction.tarikh!, now, language)];
    return `${sum} (${day})`;
  });
  const text = isLastFirst
    ? t(
        `«${name}» این بار ${last} بود و بار پیش ${before}.`,
        `“${name}” was ${last} this time, and ${before} the time before.`,
        `«${name}» هذه المرة ${last}، وقبلها ${before}.`,
      )
    : t(
        `«${name}» بار پیش ${before} بود و این بار ${last}.`,
        `“${name}” was ${before} the time before, and ${last} this time.`,
        `«${name}» المرة السابقة ${before}، وهذه المرة ${last}.`,
      );
  return { text, ...openLink(asked, entries[isLastFirst ? 0 : 1]!) };
}

/** The last payment of each name, where all of them are paid now and then. */
export function lastOfEach(query: Query): readonly Entry[] | undefined {
  const all = query.picks.map((pick) => {
    const own = { ...query, picks: [pick] };
    const entries = latestOf(own);
    const monthly = monthlyOnes(own, entries);
    if (monthly.length > 1) return monthly;
    return entries.length > 0 && isNowAndThen(own, entries) ? entries[0] : undefined;
  });
  const found = all.flatMap((one) => one ?? []);
  // "آجیل و هندوانه" were one payment.
  const ids = new Set(found.map(({ transaction }) => transaction.id));
  return all.includes(undefined) ? undefined : found.filter(({ transaction }) => ids.delete(transaction.id));
}

export function lastAmounts({ question, basis, query, period, entries, on }: Asked): Answer {
  const { t, money } = basis;
  const sum = money.ofRials(sumOf(entries));
  const { name } = period;
  const isOfTime = question.reading.times.length > 0;
  return {
    text: [
      isOfTime
        ? t(`${name}${on} روی هم ${sum} شد:`, `${name}${on}: ${sum} in all:`, `${name}${on}: المجموع ${sum}:`)
        : t(`آخرین بار روی هم ${sum} بود:`, `The last time it was ${sum} in all:`, `آخر مرة كان المجموع ${sum}:`),
      listed(entries.map((entry) => lineOf(basis, entry))),
    ].join('\n\n'),
    about: entries.map(({ transaction }) => transaction.id),
    links: [linkTo(query, ever(basis), entries)],
  };
}

/** From where it was paid, or where it arrived. */
export function accountOf(asked: Asked): Answer | undefined {
  const { basis, entries, isSpent } = asked;
  const { t, money, now, language, recordsOf } = basis;
  const [last] = entries;
  const account = recordsOf('hesab-banki', HesabBanki).find(({ id }) => id === last?.transaction.hesabBankiId);
  if (!last || !account) return;
  const [name, sum, day] = [
    titleOf(basis, last),
    money.ofRials(last.rials),
    formatJalaliDateShort(last.transaction.tarikh!, now, language),
  ];
  const text = isSpent
    ? t(
        `از «${account.name}» پرداخت شد: «${name}»، ${sum}، ${day}.`,
        `It was paid from “${account.name}”: “${name}”, ${sum}, ${day}.`,
        `دُفع من «${account.name}»: «${name}»، ${sum}، ${day}.`,
      )
    : t(
        `به «${account.name}» آمد: «${name}»، ${sum}، ${day}.`,
        `It came into “${account.name}”: “${name}”, ${sum}, ${day}.`,
        `وصل إلى «${account.name}»: «${name}»، ${sum}، ${day}.`,
      );
  return { text, ...openLink(asked, last) };
}
