// What took most: categories, single payments, days, and what grew or stood out.

import type { SentVisual } from '#core/model/assistant-cards.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { guessedNeed } from '#server/features/categories/routes.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import {
  daysOf,
  type Entry,
  entriesOf,
  entriesWith,
  type Found,
  lineOf,
  noneThen,
  ofEntries,
  rowOf,
  rowOfSum,
  sumOf,
  sumsListed,
  titleOf,
  toldOf,
} from '../books/entries.ts';
import { type Picked, recordedAs } from '../books/picked.ts';
import { duesIn, recorded } from '../books/recorded.ts';
import { type Answer, type Asked, formRows, rowsUsing, type SlotName, type Tell } from '../form.ts';
import { read } from '../referring-words.ts';
import { dayOf, inOwnMoney, isAnswer, joined, listed } from '../say.ts';
import { periodAround } from '../slots/calendar.ts';
import { speaksOfEarning } from '../telling.ts';
import { isLatin } from '../words/consonants.ts';
import { booksNote, ofDays, ofLongerTime, peaks } from './sums.ts';
import { beside, during, endOf, timesOf } from './two-times.ts';

/**
 * How many groups are shown when the question neither gives a number nor asks for each category.
 */
const mostSlices = 5;

/** Whoever says so wants each of them. */
const byCategory =
  /(?<!\p{L})(?:به تفکیک|دسته به دسته|(?:by|per|each|every) categor|categor\p{L}* by|broken down|break\s?down|حسب الفئ|لكل فئة)/iu;

/** «لوگوی کافه نارنج» and «منوی کافه نارنج», or "Halden Press, 500 dollars" and 600, were paid by the same. */
function payerIn(title: string): string {
  // What follows the first comma is dropped. Of the rest, a Latin title keeps its first two words
  // and any other its last two, since there the payer's name comes after the thing: «لوگوی کافه
  // نارنج» gives «کافه نارنج», and "Halden Press, 500 dollars" gives "Halden Press". A title of
  // one word is kept whole.
  const words = title.split(/[,،]/, 1)[0]!.split(' ');
  return (isLatin(words[0]!) ? words.slice(0, 2) : words.slice(-2)).join(' ');
}

/** By category; within one by title, or by who paid. */
export function groupsOf(basis: Basis, entries: readonly Entry[], isWithin: boolean, isByPayer = false) {
  const none = basis.t('بی‌دسته', 'Without category', 'بلا فئة');
  const called = ({ transaction }: Entry) => titleOf(basis, transaction);
  const keyOf = (one: Entry) =>
    isByPayer ? payerIn(called(one)) : isWithin ? called(one) : (one.transaction.categoryId ?? '');
  // Payments without a category share the key '' and so make one group. The largest sum comes
  // first, and callers take the first group as the answer without sorting again. No entries give
  // an empty list.
  return [...Map.groupBy(entries, keyOf)]
    .map(([key, all]) => ({
      ...{ key, rials: sumOf(all) },
      name: isWithin ? key : (basis.categories.get(key)?.name ?? none),
    }))
    .sort((a, b) => b.rials - a.rials);
}

/** Who pays for one's own work. */
export const customer = /(?<!\p{L})(?:ال)?(?:مشتری|customer|client|زبون|زبا[يئ]ن|عميل|عملاء)[\p{L}\u200c]*/iu;

/**
 * The lookbehind keeps these from matching inside a longer word. The question word alone is not
 * enough: asksSource also wants talk of earning and a "more" or "most".
 */
const fromWhere = /(?<!\p{L})(?:از (?:کجا(?:ست|س)?|چی|کدوم|کدام)|where|what|من (?:وين|فين|أين|شنو|شو|[إا]يش))/iu;
/** "Where does most of our income come from?" */
export const asksSource = (text: string): boolean =>
  speaksOfEarning(text) && fromWhere.test(text) && read(text).has('more', 'most');

/** Where the money went, or came from. */
const top: Tell = (asked) => {
  const { basis, slots, text } = asked;
  const of = entriesOf(asked);
  // entriesOf may give a finished answer in place of entries, and that is passed on untouched.
  if (isAnswer(of)) return of;
  const { t, money, language } = basis;
  const found = ofLongerTime(asked, of);
  const { flow, entries, rials, period, isOfThing } = found;
  const groups = groupsOf(basis, entries, isOfThing, customer.test(text));
  const [most] = groups;
  if (!most) return noneThen(basis, found);
  // A number in the question wins, then the wish for each category, then the default of five. The
  // cut changes only what is shown; the facts below still carry every group.
  const shown = groups.slice(0, slots.count() ?? (byCategory.test(text) ? groups.length : mostSlices));
  const [amount, whole] = [most.rials, rials].map((sum) => money.ofRials(sum));
  const percent = formatPercent((most.rials / rials) * 100, language);
  const head = t(
    `${period.name} بیشتر از همه «${most.name}» بود: ${amount}، ${percent} از ${whole}.`,
    `${period.name}: most of all “${most.name}”, ${amount}, ${percent} of ${whole}.`,
    `${period.name}: أكثر شيء «${most.name}»: ${amount}، أي ${percent} من ${whole}.`,
  );
  // What the cut left out becomes one slice, so that the points still add up to the whole. With
  // groups of 40, 30, 10, 8, 7, 3 and 2, five are shown, which make 95, and the rest is 5. When
  // nothing was cut, rest is 0 and no slice is added.
  const rest = rials - shown.reduce((sum, one) => sum + one.rials, 0);
  const others = rest > 0 ? [{ key: '', name: t('بقیه', 'The rest', 'الباقي'), rials: rest }] : [];
  // A point gets a key only if it has one, so neither the rest nor the group without a category
  // carries a key. The percent stays a plain number here, unlike the formatted one in the text.
  const donut: SentVisual = {
    ...{ kind: 'donut', title: t('خرج‌ها', 'Spending', 'المصاريف'), subtitle: period.name },
    ...{ drill: 'transactions', flow, from: period.from.toISOString(), to: period.to.toISOString() },
    total: inOwnMoney(basis, rials),
    points: [...shown, ...others].map((one) => ({
      ...{ label: one.name, value: inOwnMoney(basis, one.rials), percent: (one.rials / rials) * 100 },
      ...(one.key && { key: one.key }),
    })),
  };
  // The donut is sent only for spending split by category into at least two groups; its title
  // speaks of spending, and a single slice would show nothing.
  return {
    ...toldOf(basis, found, `${head}${booksNote(basis, found)}\n\n${sumsListed(basis, shown)}`),
    facts: { rials: most.rials, rows: groups.map(rowOfSum) },
    ...(groups.length > 1 && !isOfThing && flow === 'hazine' && { visuals: [donut] }),
  };
};

const fewLines = 3;

const ofPurchases = /(?<!\p{L})(?:خرید|bought|buy|purchase|[اإ]?شتر|شري|مشتر)/iu;
/** "The dearest thing we bought" is nothing that falls due, but may be gold; "the largest expense" may be it, too. */
function paidFor(asked: Asked, found: Found): readonly Entry[] {
  // Income is left as it was found, since dues are taken out of purchases only.
  if (found.flow !== 'hazine') return found.entries;
  const isDue = duesIn(asked.basis, found.period);
  // This turns a payment away only when the question speaks of buying and the payment is a due.
  // For "the largest expense" it lets everything through, so the rent may still win.
  const isBought: Picked = { kind: 'title', name: '', fits: (one) => !(ofPurchases.test(asked.text) && isDue(one)) };
  if (found.isOfThing) return found.entries.filter(({ transaction }) => isBought.fits(transaction));
  // With no thing named, the entries are gathered anew with this pick added to those already in
  // force. For a named thing, the line above just filters what was found.
  return entriesWith(asked, 'hazine', [...found.picks, isBought]).entries;
}

/** The largest or the smallest single payments. */
const largest: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t } = basis;
  const of = entriesOf(asked);
  if (isAnswer(of)) return of;
  // "کمترین خرج ماهانه‌مون کی بود", but not after "هر ماه چقدر پول کافه دادم"
  if (slots.per() === 'month' && slots.in('per', 'when').some(({ said }) => asked.text.includes(said)))
    return asked.answerAs('spent.months');
  const found = ofLongerTime(asked, of);
  // Both forms share this method and differ by the name alone: whatever is not 'spent.largest' is
  // sorted from the smallest up.
  const isLargest = form === 'spent.largest';
  const sorted = paidFor(asked, found).toSorted((a, b) => (isLargest ? b.rials - a.rials : a.rials - b.rials));
  // The rent is named once.
  const isDue = duesIn(basis, found.period);
  // A due is keyed by its description alone, so rents of 15,000,000 and 14,000,000 under one
  // description count once, by whichever sorted first. Other payments are keyed by description and
  // amount: two of the same name stay apart if their amounts differ, and merge if they are equal.
  const byBill = Map.groupBy(sorted, ({ transaction, rials }) =>
    isDue(transaction) ? transaction.description : `${transaction.description} ${rials}`,
  );
  // A Map keeps the order in which keys were first met, so the groups are still sorted and the
  // first is the answer.
  const [most, ...others] = [...byBill.values()].map(([one]) => one!);
  if (!most) return noneThen(basis, found);
  // The number asked for includes the payment already named in the head. Asking for five lists
  // four more; without a number, two follow.
  const next = others.slice(0, (slots.count() ?? fewLines) - 1).map((one) => lineOf(basis, one));
  const [line, { name, period }] = [lineOf(basis, most), found];
  const what = of.flow === 'hazine' ? t('خرج', 'payment', 'مصروف') : t('درآمد', 'income', 'دخل');
  const head = t(
    `${period.name} ${isLargest ? 'بزرگ‌ترین' : 'کوچک‌ترین'} ${what}${name} این بود: ${line}.`,
    `${period.name}: the ${isLargest ? 'largest' : 'smallest'} ${what}${name} was ${line}.`,
    `${period.name}: ${isLargest ? 'أكبر' : 'أصغر'} ${what}${name} كان ${line}.`,
  );
  const then = t('بعد از آن:', 'After that:', 'وبعده:');
  const after = next.length > 0 ? ` ${then}\n\n${listed(next)}` : '';
  // The facts hold up to ten rows, even when the text names fewer.
  const facts = { rials: most.rials, rows: [most, ...others].slice(0, 10).map(rowOf) };
  return toldOf(basis, found, head + after, [most], facts);
};

/**
 * In Arabic «ما» may mean "not" or "what". The lookahead leaves out «ما صرفنا على», which asks
 * what was spent on something.
 */
const unspent =
  /بی\s?\u200c?خرج|خرجی? ن(?:داشت|کرد)|no[- ]spend|spen[dt] nothing|(?:did|have)(?:n['’]?t| not) spen[dt]|ما صرفنا(?! على)/iu;
/** "کدوم روزا خرج نداشتیم" */
export const asksFreeDays = (text: string): boolean => ofDays.test(text) && unspent.test(text);

/** On how many days something was spent, or came in, and on which nothing: that is how often a driver worked. */
export function freeDays(basis: Basis, { period, went, within, name: whose }: Found): Answer {
  const { t, now, language } = basis;
  // A single day is widened to its month around now, as counting free days needs more than one.
  const { from, to, name } = period.kind === 'day' ? periodAround(now, 'month', language) : period;
  // The entries are taken again through within, because found.entries belongs to the period before
  // it was widened.
  const days = daysOf(within({ from, to }));
  // Today is not over.
  const length = dayNumber(Math.min(+to, now)) - dayNumber(from);
  // The length counts the days from the start up to, but not including, today or the period's end,
  // whichever is earlier. From the 1st, asked on the 11th, it is 10, and the 1st to the 10th are
  // checked.
  const free = Array.from({ length }, (_, at) => startOfDay(from, at)).filter((day) => !days.has(dayNumber(day)));
  const on = free.map((day) => dayOf(basis, day));
  const text =
    free.length === 0
      ? t(`${name} هر روز ${went}.`, `${name}: money ${went} every day.`, `${name}: ${went} مال كل يوم.`)
      : t(
          `${name} ${days.size} روز${whose} ${went} و ${free.length} روز نه: ${joined(basis, on)}.`,
          `${name}: money ${went}${whose} on ${days.size} days, and none on ${free.length}: ${joined(basis, on)}.`,
          `${name}: ${went} مال${whose} في ${days.size} أيام، ولا شيء في ${free.length}: ${joined(basis, on)}.`,
        );
  return { text, facts: { count: free.length, yes: free.length > 0 } };
}

/** On which day most was spent, and for what; "روزایی که بالای ۱۰ میلیون خرج کردیم" are all that came to so much. */
const dearestDay: Tell = (asked) => {
  const { basis, slots, text } = asked;
  // A limit here is meant for the sum of a day, not for single payments, so its marks are taken
  // out before the entries are gathered. With "over 10 million", three payments of 4 million on
  // one day would each be dropped, though the day came to 12.
  const limits = slots.in('least', 'most');
  const found = entriesOf({ ...asked, slots: slots.with(slots.marks.filter((mark) => !limits.includes(mark))) });
  if (isAnswer(found)) return found;
  if (asksFreeDays(text)) return freeDays(basis, found);
  // The limits come back here, through isWithin, on the sums of whole days. Without that filter
  // the limit would have no effect at all.
  const byDay = [...Map.groupBy(found.entries, ({ transaction }) => dayNumber(transaction.tarikh!)).values()]
    .map((all) => ({ all, rials: sumOf(all), name: dayOf(basis, all[0]!.transaction.tarikh!) }))
    .filter(({ rials }) => slots.isWithin(rials))
    .sort((a, b) => b.rials - a.rials);
  const [most, least] = [byDay[0], byDay.at(-1)];
  // When no day is left after the limits, the question is answered by the largest single payment.
  if (!most || !least) return asked.answerAs('spent.largest');
  // With a limit, each day that met it is listed. Without one, the list tells what the top day's
  // money went for, by title, up to three lines.
  const parts = limits.length > 0 ? byDay : groupsOf(basis, most.all, true).slice(0, fewLines);
  return toldOf(basis, found, `${peaks(basis, found, most, least)}\n\n${sumsListed(basis, parts)}`, most.all);
};

/** What grew most since the time before: that is why it was more. */
const grown = ofEntries((asked, found) => {
  const { basis, form, text } = asked;
  const { t, money, now } = basis;
  const { later, earlier } = timesOf(asked);
  // The later time is cut by endOf with now, while the earlier one is taken just as timesOf gave
  // it.
  const [own, old] = [found.within({ ...later, to: endOf(later, now) }), found.within(earlier)];
  if (own.length + old.length === 0) return noneThen(basis, found);
  const difference = sumOf(own) - sumOf(old);
  // Why it was less is told by what fell.
  const isFall = form === 'spent.why' && difference < 0;
  const head = beside(basis, found, later.name, [sumOf(own), sumOf(old)], during(basis, earlier));
  // "Why so much?", though it was less
  const whole =
    isFall && !read(text).has('fewer') && !asked.slots.has('when2') ? asked.answerAs('spent.top') : undefined;
  // Asked why it was so much when it was in fact less, and with no second time named, the person
  // gets the comparison followed by where the money went. If spent.top gives no answer, the method
  // goes on to what fell.
  if (whole) return { ...whole, text: `${head} ${whole.text}` };
  // For a fall the two sides are swapped, so one subtraction serves both ways and a change that
  // counts is above zero. Groups found only on the second side can be passed over, since theirs
  // could not be.
  const [most, least] = (isFall ? [old, own] : [own, old]).map((all) => groupsOf(basis, all, found.isOfThing));
  const changes = most!
    .map(({ key, name, rials }) => {
      // A group missing on the other side counts as 0 there, so something new shows its whole sum
      // as growth.
      const other = least!.find((one) => one.key === key)?.rials ?? 0;
      // left is the later time's sum either way. Food that fell from 3 million to 2 has rials of 1
      // million and left of 2 million, and is told as minus 1 million (2 million).
      return { name, rials: rials - other, left: isFall ? other : rials };
    })
    .filter(({ rials }) => rials > 0)
    .sort((a, b) => b.rials - a.rials);
  const lines = changes.slice(0, fewLines).map(({ name, rials, left }) => {
    return `${name}: ${money.ofRials(isFall ? -rials : rials, { signed: true })} (${money.ofRials(left)})`;
  });
  // The last wording is for a total that did not grow while some groups did, when the form asks
  // for the rise and not for the why.
  const those = isFall
    ? t('بیشتر از همه این‌ها کم شد:', 'These fell most:', 'نقص أكثر شيء:')
    : difference > 0
      ? t('بیشتر از همه این‌ها زیاد شد:', 'These grew most:', 'زاد أكثر شيء:')
      : t('با این حال این‌ها زیاد شد:', 'Still, these grew:', 'ومع ذلك زادت هذه:');
  // The total difference keeps its sign, but the rows hold sizes above zero even for a fall.
  return {
    text: lines.length > 0 ? `${head} ${those}\n\n${listed(lines)}` : head,
    facts: { rials: difference, yes: difference > 0, rows: changes.map(rowOfSum) },
  };
}, 'hazine');

/**
 * The lookahead after "need" keeps "don't need to" from being taken for a word about needs.
 */
const unneeded =
  /غیر\s?\u200c?ضروری|(?<!\p{L})(?:(?:ضروری|لازم|واجب) نبود\p{L}*|ضروری نیست\p{L}*|الکی|بی\s?\u200c?خودی?(?!\p{L})|unnecessary|non-? ?essentials?|(?:not|\w+n['’]?t) (?:\w+ )?(?:necessary|essential|needed|need(?! to))|(?:غير|مو|مش|ماشي|ليست?|ما كانت?) (?:ال)?(?:ضروري|لازم)\p{L}*)/iu;
const needed = /(?<!\p{L})(?:ضروری(?:ه|ها)?|necessary|essentials?|needs|(?:ال)?ضروري(?:ة|ات)?)(?!\p{L})/iu;
/** "How much of it was necessary?", or was not */
export const speaksOfNeeds = (text: string): boolean => unneeded.test(text) || needed.test(text);
/** Whether it is a need: where nobody ever called a category one, its name tells. */
export function needIn(basis: Basis, id: string | null | undefined): boolean | undefined {
  // One category marked as a need is enough to make the marks decide for all of them. One that has
  // no mark then gives undefined, and no guess is made from its name.
  const isJudged = [...basis.categories.values()].some(({ isNeed }) => isNeed);
  return isJudged ? basis.categories.get(id ?? '')?.isNeed : guessedNeed(recordedAs(basis, id));
}

/** What happens once, and stands out; or what was a need, or none. */
const unusual: Tell = (asked) => {
  const { basis, slots } = asked;
  // The denial is tried first, because "not necessary" also holds the word that the other pattern
  // looks for.
  const isUnneeded = unneeded.test(asked.text);
  // When neither pattern matches, said is undefined and the method goes on to what stood out.
  const [said] = (isUnneeded ? unneeded : needed).exec(asked.text) ?? [];
  slots.in('what', 'without');
  // Marks lying within the matched words are dropped. Otherwise a word such as "necessary" could
  // narrow the entries as though it named a thing that was bought.
  const others = slots.marks.filter((mark) => !said?.includes(mark.said));
  const found = entriesOf({ ...asked, slots: slots.with(others) }, 'hazine');
  if (isAnswer(found)) return found;
  const [{ t, money }, { name }] = [basis, found.period];
  if (said) {
    // An undefined need equals neither true nor false, so such a payment is counted neither as a
    // need nor as a want.
    const wants = found.entries.filter(({ transaction }) => needIn(basis, transaction.categoryId) === !isUnneeded);
    // The 1 stands in for an empty total, which gives 0 percent instead of a division by zero.
    const part = formatPercent((sumOf(wants) / (found.rials || 1)) * 100, basis.language);
    const sum = `${money.ofRials(sumOf(wants))} (${part})`;
    const what = isUnneeded
      ? t('خواسته بود، نه نیاز', 'went on wants, not needs', 'على رغبات لا ضرورات')
      : t('نیاز بود', 'went on needs', 'على ضرورات');
    const text = `${name}${t('', ':', ':')} ${sum} ${what}:\n\n${sumsListed(basis, groupsOf(basis, wants, false))}`;
    return toldOf(basis, found, text, wants);
  }
  const { movements } = recorded(basis, found.period);
  // A payment stands out if at least one of its movements means 'spike'. One that has no recorded
  // movements is left out.
  const own = found.entries.filter(({ transaction: { id } }) =>
    movements.get(id)?.some(({ meaning }) => meaning === 'spike'),
  );
  const none = t(`${name} خرج غیرعادی نداشتی.`, `${name}: nothing unusual was spent.`, `${name}: لا مصروف غير معتاد.`);
  if (own.length === 0) return { text: none, facts: { yes: false, count: 0 } };
  const head = t(`${name} این‌ها غیرعادی بود:`, `${name}: these stood out:`, `${name}: هذه غير معتادة:`);
  return toldOf(basis, found, `${head}\n\n${listed(own.map((one) => lineOf(basis, one)))}`, own, { yes: true });
};

const uses: readonly SlotName[] = ['what', 'who', 'account', 'when', 'without'];
const row = rowsUsing('find_transactions', ...uses);

/**
 * The names are more than labels: largest and grown compare form with them, and answerAs hands
 * questions over by them. Renaming one means changing those places too.
 */
export const foremostForms = {
  ...formRows('spent.top', {
    ...{ tell: top, key: 'spent', uses, source: 'get_category_breakdown' },
    label: ['پول کجا رفته', 'Where the money went', 'أين ذهب المال'],
  }),
  ...row('spent.largest', largest, 'largest', ['بزرگ‌ترین خرج', 'The largest payment', 'أكبر مصروف']),
  ...row('spent.smallest', largest, 'largest', ['کوچک‌ترین خرج', 'The smallest payment', 'أصغر مصروف']),
  ...row('spent.day', dearestDay, 'largest', ['پرخرج‌ترین روز', 'The day on which most was spent', 'أكثر يوم إنفاقًا']),
  ...row('spent.why spent.rise', grown, 'compare', ['چه چیزی زیاد شده', 'What grew', 'ما الذي زاد'], 'compare_months'),
  ...formRows('spent.unusual', {
    ...{ tell: unusual, key: 'unusual', uses, source: 'analyze_anomalies' },
    label: ['خرج غیرعادی', 'Unusual spending', 'مصاريف غير معتادة'],
  }),
};
