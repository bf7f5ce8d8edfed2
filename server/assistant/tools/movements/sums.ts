// How much it was, how often, or that there was none.
import { isUnfiled } from '#core/model/advice/meaning.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { recordedName } from '#core/model/given-names.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { type Answer, listed } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import { wordsOf } from '../../words/spelling.ts';
import { ofBill } from './bill.ts';
import { howMany, lastJourney } from './journeys.ts';
import { itemized, latest, lineOf } from './lists.ts';
import { type Asked, linkTo, namesOn, titleOf } from './naming.ts';
import { ringOf } from './parts.ts';
import { ofCategory, type Picked } from './pick.ts';
import { type Entry, entriesOf, latestOf, sumOf } from './query.ts';
import { apartFrom, filedElsewhere, straysOf } from './strays.ts';
import { billAt, billsOf } from './two-bills.ts';
import { unbookedOne, unbookedText } from './unbooked.ts';
import { unlikeIn } from './unlike.ts';

/**
 * Turns the payments found for a question into a worded answer: one sum, a count, a sum for each
 * of several periods, or the statement that nothing is recorded. A plain sum is first tried as a
 * question about the whole household, and otherwise goes straight to the general wording. That
 * wording first adjusts the picks, and from then on reads only the adjusted question, because
 * picks, their spoken names and entries have to describe the same payments. Optional sentences
 * come back empty or undefined and are dropped when the text is joined, so each helper decides for
 * itself whether it has anything to say.
 */
export const householdCosts =
  /(?:خرج|هزینه|مخارج)\S*(?: های)?(?: (?:هفتگی|ماهانه|ماهیانه|روزانه|سالانه|جاری))? (?:خانه|خونه|خونمون|خانواده)/u;

/** Nothing then; when there was something is said only where that is known. */
export function nothing(asked: Asked): Answer | undefined {
  const { question, basis, query, period, on, isSpent } = asked;
  const { t, now, language, money } = basis;
  const links = [linkTo(query, period)];
  // A pick marked as never recorded decides the answer before any lookup, and goes out without a
  // link.
  const never = query.picks.find(({ isNever }) => isNever);
  if (never) {
    const { name } = never;
    return { text: t(`«${name}» ثبت نشده است.`, `“${name}” is not recorded.`, `«${name}» غير مسجّل.`) };
  }
  // "پارسال این موقع قبض گاز چقدر بود؟" is about the bill of that time, though it came in the month before.
  const bills = +period.to <= now ? billsOf(query) : undefined;
  // Bills are matched by nearness only once the period is over; otherwise the latest entry is
  // taken. Without any pick there is no last entry, and the answer keeps to its first sentence.
  const [last] = bills ? [billAt(bills, period)] : query.picks.length > 0 ? ofBill(question, latestOf(query)) : [];
  // What never was is no "none": nobody knows what was meant.
  if (query.picks.some(({ kind }) => kind === 'title') && !last) return;
  const day = last?.transaction.tarikh ? formatJalaliDateShort(last.transaction.tarikh, now, language) : '';
  const head = isSpent
    ? t(
        `${period.name} خرجی${on} ثبت نشده است.`,
        `${period.name}: no spending${on} is recorded.`,
        `${period.name}: لم يُسجَّل إنفاق${on}.`,
      )
    : t(
        `${period.name} درآمدی${on} ثبت نشده است.`,
        `${period.name}: no income${on} is recorded.`,
        `${period.name}: لم يُسجَّل دخل${on}.`,
      );
  // "تابستون سفر اصفهان چقدر شد": the last journey there is told whole.
  const isJourney = query.picks.length === 1 && query.picks[0]!.isJourney === true;
  // Only a single pick can be told as a journey. If just one payment belongs to it, there is
  // nothing to add up or list, and the "last time" sentence further down tells it instead.
  const journey = isJourney ? lastJourney(latestOf(query)) : [];
  if (journey.length > 1) {
    const [all, lines] = [money.ofRials(sumOf(journey)), listed(journey.map((entry) => lineOf(basis, entry)))];
    const whole = t(
      `آخرین سفر روی هم ${all} شد:`,
      `The last journey came to ${all} in all:`,
      `كلّفت آخر رحلة ${all} إجمالًا:`,
    );
    return { text: [`${head} ${whole}`, lines].join('\n\n'), links };
  }
  const title = last?.transaction.description ?? '';
  // "کفش" was in "کیف و کفش مدرسه".
  const called =
    title && query.picks.length > 0 && !on.includes(title) ? t(`«${title}»، `, `“${title}”, `, `«${title}»، `) : '';
  const sum = last ? called + money.ofRials(last.rials) : '';
  const before = bills
    ? t(
        `نزدیک‌ترین به آن ${day} بود: ${sum}.`,
        `The nearest to it was ${day}: ${sum}.`,
        `الأقرب إليه كان ${day}: ${sum}.`,
      )
    : t(`آخرین بار ${day} بود: ${sum}.`, `The last time was ${day}: ${sum}.`, `آخر مرة كانت ${day}: ${sum}.`);
  // "شام بیرون ماه پیش": there was another dinner.
  const filed = basis.categories.get(last?.transaction.categoryId ?? '');
  // A title found nowhere in this period borrows the category of its last payment as its wider
  // pick, unless it already has one. So the answer can still say that the category as a whole had
  // payments then.
  const placed = (pick: Picked): Picked =>
    pick.kind === 'title' && filed && !isUnfiled(filed.id, basis.categories)
      ? { ...pick, wider: pick.wider ?? ofCategory(basis, filed) }
      : pick;
  const whole = query.picks.flatMap((pick) => wider(asked, placed(pick)) ?? []);
  // This text replaces the whole answer built so far, link included, so it has to be settled
  // before the sentences are joined.
  const only = unbookedOne(query, period);
  if (only) return { text: only };
  const elsewhere = unbookedText(query, period);
  // Without a dated last payment the day is empty, and the sentence about the last time would have
  // a hole in it, so the head stands alone.
  return { text: [day ? `${head} ${before}` : head, ...whole, elsewhere].filter(Boolean).join('\n\n'), links };
}

export function summed(asked: Asked): Answer {
  return ofHousehold(asked) ?? summedAs(asked);
}

/** "خرج خونه این هفته" is all that the household spent, of which its category holds a part. */
function ofHousehold(asked: Asked): Answer | undefined {
  const { question, basis, query, period, entries } = asked;
  // The first check already requires a spending question with exactly one pick, which is why the
  // first pick can be read below without asking whether it exists.
  if (!everythingBeside(asked) || !householdCosts.test(question.reading.text)) return;
  const { t, money } = basis;
  // Query, entries and spoken names are exchanged together, since the general wording adds up the
  // entries but names things from the other two. The figure for the category below still comes
  // from the entries passed in.
  const everything = { ...query, picks: [] };
  const all = entriesOf(everything, period);
  const answer = summedAs({ ...asked, query: everything, entries: all, on: namesOn(everything) });
  const [name, own] = [query.picks[0]!.name, money.ofRials(sumOf(entries))];
  const part = t(
    `از آن برای دسته‌ی «${name}»: ${own}.`,
    `Of that in the category “${name}”: ${own}.`,
    `منها لفئة «${name}»: ${own}.`,
  );
  return { ...answer, text: `${answer.text}\n\n${part}` };
}

/** "پارسال برای کادوی تولد چقدر دادیم": the one payment that it was. */
function whichOne({ basis, entries: [only], on, period }: Asked): string {
  const { t, now, language } = basis;
  // Called only where there is exactly one entry, so both it and its date are taken for granted.
  // The title is left out where the spoken names already contain it.
  const [title, day] = [titleOf(basis, only!), formatJalaliDateShort(only!.transaction.tarikh!, now, language)];
  // "اول مهر چقدر شد" has named the day.
  if (period.kind === 'day') return on.includes(title) ? '' : t(`: «${title}»`, `: “${title}”`, `: «${title}»`);
  return on.includes(title)
    ? t(`، ${day}`, `, on ${day}`, `، في ${day}`)
    : t(`: «${title}»، ${day}`, `: “${title}”, ${day}`, `: «${title}»، ${day}`);
}

/** "گوشت و مرغ و ماهی", "کادو و تولد": what is only a part of another one that was named. */
function innerOf({ query: { picks }, entries }: Asked): readonly Picked[] {
  // A pick is inner when it has entries, all of them fit a named category, and that category has
  // strictly more. With 8 payments for a category and 3 of them for a title, the title is inner.
  // Were equal sizes allowed, two picks with the same payments would swallow each other and none
  // would be left for the head.
  const of = (pick: Picked) => entries.filter(({ transaction }) => pick.fits(transaction));
  const isWithin = (own: readonly Entry[], whole: Picked) =>
    whole.kind === 'category' &&
    own.length > 0 &&
    own.length < of(whole).length &&
    own.every(({ transaction }) => whole.fits(transaction));
  return picks.filter((pick) => picks.some((whole) => isWithin(of(pick), whole)));
}

/** "مهمانی و هدیه" is the one category «هدیه و مهمانی», and no other thing for which nothing was paid. */
function withoutEcho(asked: Asked): Asked {
  const { query, entries } = asked;
  // Names are compared word by word and regardless of order. The other name has to be longer, so
  // two equal names cannot remove each other.
  const wordsIn = ({ name }: Picked) => wordsOf(name).map(({ word }) => word);
  const isEcho = (pick: Picked) =>
    !entries.some(({ transaction }) => pick.fits(transaction)) &&
    query.picks.some(
      (whole) => whole.name.length > pick.name.length && wordsIn(pick).every((word) => wordsIn(whole).includes(word)),
    );
  const picks = query.picks.filter((pick) => !isEcho(pick));
  if (picks.length === query.picks.length) return asked;
  const own = { ...query, picks };
  // The entries can stay as they are, because a pick is dropped only if none of them fitted it.
  return { ...asked, query: own, on: namesOn(own) };
}

/** "لباس این پاییز کلا چقدر شد": with the children's clothes, which are filed elsewhere. */
function inAll(asked: Asked): Asked {
  const { question, basis, query, period } = asked;
  const isTotal = question.reading.heard.some(({ marks }) => marks.includes('total'));
  const apart = isTotal ? apartFrom(asked) : undefined;
  // The payments filed elsewhere are looked up by themselves first; if this period has none, the
  // question stays as it was.
  const found = apart ? entriesOf({ ...query, picks: [apart] }, period) : [];
  if (!apart || found.length === 0) return asked;
  const titles = [...new Set(found.map((entry) => titleOf(basis, entry)))];
  // Each distinct title becomes a pick of its own, so the answer can show what was added instead
  // of silently raising the sum.
  const parts = titles.map(
    (title): Picked => ({ ...apart, name: title, fits: (one) => apart.fits(one) && one.description === title }),
  );
  const own = { ...query, picks: [...query.picks, ...parts] };
  // The entries are read again for the widened query, so that sum, count and list include the
  // added payments.
  return { ...asked, query: own, on: namesOn(own), entries: entriesOf(own, period) };
}

function summedAs(said: Asked): Answer {
  // Echoes go first, judged by the entries as they came, since the second step may replace both
  // picks and entries. Everything below has to read the result and not the argument.
  const asked = inAll(withoutEcho(said));
  const { question, basis, query, period, entries, isSpent } = asked;
  const { t, money } = basis;
  const inner = innerOf(asked);
  const outer = query.picks.filter((pick) => !inner.includes(pick));
  // Inner picks leave the head and return in the "of that" sentence; the sum needs no change, as
  // it holds them already. The pick with the most entries can never be inner, so the head keeps at
  // least one name.
  const on = inner.length > 0 ? namesOn({ ...query, picks: outer }) : asked.on;
  const sum = money.ofRials(sumOf(entries));
  // Without a pick the sum covers everything, and no number of transactions is told.
  const count = query.picks.length > 0 ? entries.length : 0;
  const times =
    count === 1
      ? whichOne(asked)
      : count > 0
        ? t(`، در ${count} تراکنش`, `, in ${count} transactions`, ` في ${count} معاملات`)
        : '';
  const head = isSpent
    ? t(
        `${period.name} ${sum}${on} خرج کردی${times}.`,
        `${period.name}: you spent ${sum}${on}${times}.`,
        `${period.name}: أنفقت ${sum}${on}${times}.`,
      )
    : t(
        `${period.name} ${sum}${on} درآمد داشتی${times}.`,
        `${period.name}: you earned ${sum}${on}${times}.`,
        `${period.name}: بلغ دخلك ${sum}${on}${times}.`,
      );
  // "قبض گاز چقدر اومد؟" is about the last one.
  const isTimeless = question.reading.times.length === 0 && query.picks.every(({ kind }) => kind === 'title');
  // With a single entry the head already gives its title and day, so the latest one is put in
  // front only where there are more.
  const recent = isTimeless && query.picks.length === 1 && entries.length > 1 ? latest(asked).text : '';
  const isOutside = entries.some((entry) => entry.isOutside);
  // A single pick is split into its own parts, or else into whatever unlike things its entries
  // hold; several picks are shown as they were named.
  const shown =
    query.picks.length === 1 ? (query.picks[0]!.parts ?? unlikeIn(query, entries) ?? query.picks) : query.picks;
  const own = (pick: Picked) => sumOf(entries.filter(({ transaction }) => pick.fits(transaction)));
  // These sums may add up to more than the total. Picks of 300 and 200 that share a payment of 100
  // give 500 against entries of 400, so they are not apart. A difference below one rial is
  // ignored.
  const sums = shown.map(own);
  // What belongs to both names is told once.
  const isApart = Math.abs(sums.reduce((all, one) => all + one, 0) - sumOf(entries)) < 1;
  // "برای هستی چقدر و برای پارسا چقدر؟"
  const isAskedEach =
    question.reading.heard.filter(({ marks }) => marks.includes('sum') && !marks.includes('total')).length > 1 ||
    /هر ?\u200c?کد[وا]م|\sچی\s*[؟?]*$/u.test(question.reading.text);
  // Names from the question stay even at zero, because someone asked for them; parts found here
  // are listed only when something was paid.
  const each =
    shown.length > 1 && (isApart || isAskedEach)
      ? shown.filter((pick) => query.picks.includes(pick) || own(pick) > 0)
      : [];
  // Parts of one pick go from largest to smallest, while several picks keep the order of the
  // question.
  const sorted = query.picks.length === 1 ? each.toSorted((a, b) => own(b) - own(a)) : each;
  const lines = each.length > 1 && !isApart ? sorted.filter((pick) => !inner.includes(pick)) : sorted;
  const parts = lines.map((pick) => `${pick.name}: ${money.ofRials(own(pick))}`);
  // This is the inner test once more, among the inner picks. If a title lies within one category
  // and that within another, only the middle one is told, or the same money would appear twice in
  // one sentence.
  const parted = innerOf({ ...asked, query: { ...query, picks: inner } });
  const within = inner
    .filter((pick) => !parted.includes(pick))
    .map((pick) =>
      t(
        `${money.ofRials(own(pick))} برای «${pick.name}»`,
        `${money.ofRials(own(pick))} on “${pick.name}”`,
        `${money.ofRials(own(pick))} على «${pick.name}»`,
      ),
    )
    .join(t(' و ', ' and ', ' و'));
  // The ring is drawn only for a question that names nothing or names an account.
  const ring =
    query.picks.length === 0 || query.picks.some(({ kind }) => kind === 'account')
      ? ringOf(question, entries, period, query.flow)
      : undefined;
  // The order here is the order of the paragraphs. An account without parts holds back the list,
  // unless a figure for each was asked for.
  return {
    text: [
      recent,
      head,
      lines.length > 1 &&
        (isAskedEach || query.picks.every(({ kind, parts: of }) => kind !== 'account' || of)) &&
        listed(parts),
      within && t(`از آن ${within}.`, `Of that, ${within}.`, `منها ${within}.`),
      ...query.picks.flatMap((pick) => wider(asked, pick) ?? []),
      straysOf(asked),
      filedElsewhere(asked),
      everythingBeside(asked),
      isOutside &&
        t(
          'این در گزارش‌های خرج حساب نمی‌شود.',
          'This stays out of the reports of spending.',
          'هذا لا يُحسب في تقارير الإنفاق.',
        ),
    ]
      .filter(Boolean)
      .join('\n\n'),
    ...(ring && { visuals: [ring] }),
    links: [linkTo(query, period, entries)],
    about: query.picks.length > 0 ? entries.slice(0, 10).map(({ transaction }) => transaction.id) : [],
  };
}

/** "گوشت" stands in titles, and "گوشت و مرغ" holds more: both figures are said where they differ. */
function wider({ basis, query, period, entries }: Asked, pick: Picked): string | undefined {
  if (!pick.wider || query.picks.length > 1) return;
  const { t, money } = basis;
  const all = sumOf(entriesOf({ ...query, picks: [pick.wider] }, period));
  const { name } = pick.wider;
  // If the title has 300 and its category 500, the 500 is added; if both have 300, a second
  // sentence would say nothing new.
  if (all <= sumOf(entries)) return;
  const sum = money.ofRials(all);
  return t(`کل دسته‌ی «${name}»: ${sum}.`, `The whole category “${name}”: ${sum}.`, `فئة «${name}» كلها: ${sum}.`);
}

/** "خرج خونه" may be all that the household spends, and not only what its category holds. */
function everythingBeside({ question, basis, query, period, isSpent }: Asked): string | undefined {
  // Positions count words, and the end lies one past the last. A spending word from 0 to 1 thus
  // touches a name starting at 1. A word for paying counts only behind the name.
  const { pieces, heard } = question.reading;
  const [pick, ...others] = query.picks;
  const name = recordedName('transaction-category', basis.categories.get(pick?.id ?? '')?.name ?? '');
  // "خرج خونه", "برای خانه خرج شده"
  const isSaidSo = heard.some(
    ({ marks, from, to }) =>
      (marks.includes('spending') && to === pieces[0]?.from) ||
      (marks.some((mark) => mark === 'spending' || mark === 'paid') && from === pieces[0]?.to),
  );
  if (!isSpent || name !== 'خانه' || others.length > 0 || !isSaidSo) return;
  const everything = { ...query, picks: [] };
  const [all, but] = [basis.money.ofRials(sumOf(entriesOf(everything, period))), namesOn(everything)];
  return basis.t(`همه‌ی خرج‌ها${but} روی هم: ${all}.`, `All spending${but}: ${all}.`, `كل المصاريف${but}: ${all}.`);
}

/**
 * With more titles than this the list is dropped and the head stands alone.
 */
const mostKinds = 6;
export function counted({ basis, query, period, entries, on }: Asked): Answer {
  const { t, money } = basis;
  const sum = money.ofRials(sumOf(entries));
  // "چند بار رفتیم شمال" is no matter of how often one paid there.
  const length = query.picks[0]?.isJourney ? howMany(entries) : entries.length;
  // Days are told only when fewer than the times: 5 payments on 3 days mention the 3, and 5 on 5
  // days do not. A journey counts once however many days it took, so its days are mostly left out.
  const days = new Set(entries.map(({ transaction }) => dayNumber(transaction.tarikh!))).size;
  // "چند بار رستوران رفتن": lunches at the office may not be meant.
  const kinds = query.picks[0]?.kind === 'category' ? [...Map.groupBy(entries, (entry) => titleOf(basis, entry))] : [];
  const lines = kinds
    .toSorted(([, a], [, b]) => b.length - a.length)
    .map(([title, own]) => t(`${title}: ${own.length} بار`, `${title}: ${own.length}`, `${title}: ${own.length}`));
  const head = t(
    `${period.name} ${length} بار${on} پرداخت کردی${days < length ? `، در ${days} روز` : ''}؛ روی هم ${sum}.`,
    `${period.name}: you paid ${length === 1 ? 'once' : `${length} times`}${on}${days < length ? `, on ${days === 1 ? 'one day' : `${days} days`}` : ''}; ${sum} in all.`,
    `${period.name}: ${length} مرات${on}${days < length ? ` في ${days} أيام` : ''}؛ المجموع ${sum}.`,
  );
  // One title alone would only repeat the head.
  const isShown = lines.length > 1 && lines.length <= mostKinds;
  return {
    text: isShown ? [head, listed(lines)].join('\n\n') : head,
    links: [linkTo(query, period, entries)],
    about: entries.slice(0, 10).map(({ transaction }) => transaction.id),
  };
}

/** "خرج آبان و آذر": together, and each for itself. */
export function summedEach(
  asked: Omit<Asked, 'period' | 'entries'> & { readonly periods: readonly Period[]; readonly isList: boolean },
): Answer | undefined {
  const { question, basis, query, periods, on, isSpent, isList } = asked;
  const { t, money } = basis;
  const sums = periods.map((period) => ({ period, entries: entriesOf(query, period) }));
  // Nothing at any of these times: perhaps something else is meant.
  if (query.picks.length > 0 && sums.every(({ entries }) => entries.length === 0)) return;
  // Later periods come first here, while the sums themselves keep the order in which the periods
  // were said.
  const entries = sums.toSorted((a, b) => +b.period.from - +a.period.from).flatMap((each) => each.entries);
  const name = periods.map((period) => period.name).join(t(' و ', ' and ', ' و'));
  const [from, to] = [Math.min(...periods.map((one) => +one.from)), Math.max(...periods.map((one) => +one.to))];
  // The span runs from the earliest start to the latest end, gaps included, so it may cover months
  // nobody named. The figures therefore come from the entries of each period and not from this
  // span.
  const period: Period = { kind: 'span', from: new Date(from), to: new Date(to), name };
  if (isList && entries.length > 0) return itemized({ ...asked, period, entries });
  const sum = money.ofRials(sumOf(entries));
  // "کدومش بیشتر بوده؟"
  const isLeast = question.has('least', 'less');
  // Words for the least win when both kinds are heard. For the most, 500 and 700 compare as -1 *
  // (500 - 700) = 200, which puts 700 first; equal sums keep the order in which they were said.
  if (question.has('most', 'more', 'which', 'compare') || isLeast) {
    const sorted = sums.toSorted((a, b) => (isLeast ? 1 : -1) * (sumOf(a.entries) - sumOf(b.entries)));
    const top = sorted[0]!;
    const [first, most] = [top.period.name, money.ofRials(sumOf(top.entries))];
    question.has('sum', 'list', 'spending');
    const ranked = sorted.map((each) => `${each.period.name}: ${money.ofRials(sumOf(each.entries))}`);
    const said = isLeast
      ? t(`کمترین «${first}» بود: ${most}.`, `The least was ${first}: ${most}.`, `الأقل كان ${first}: ${most}.`)
      : t(`بیشترین «${first}» بود: ${most}.`, `The most was ${first}: ${most}.`, `الأكثر كان ${first}: ${most}.`);
    return { text: [said, listed(ranked)].join('\n\n'), links: [linkTo(query, period, entries)] };
  }
  // A gap shows only between neighbours in time, hence the sorted copy. Periods that merely touch
  // are not apart.
  const inOrder = periods.toSorted((a, b) => +a.from - +b.from);
  // "دی پارسال … و امسال": nobody wants the sum of what lies a year apart.
  const isApart = inOrder.some((one, at) => at > 0 && +one.from > +inOrder[at - 1]!.to);
  // Only a week, month or year that has begun and not ended is marked as "so far", so that its sum
  // is not taken for a finished one.
  const isRunning = (one: Period) =>
    /^(?:week|month|year)$/.test(one.kind) && +one.from <= basis.now && +one.to > basis.now;
  const soFar = (one: Period) => (isRunning(one) ? t(' تا امروز', ' so far', ' حتى اليوم') : '');
  const lines = sums.map((each) => `${each.period.name}${soFar(each.period)}: ${money.ofRials(sumOf(each.entries))}`);
  if (isApart) {
    const heading = isSpent
      ? t(`خرج${on}:`, `Spent${on}:`, `الإنفاق${on}:`)
      : t(`درآمد${on}:`, `Earned${on}:`, `الدخل${on}:`);
    return { text: [heading, listed(lines)].join('\n\n'), links: [linkTo(query, period, entries)] };
  }
  const head = isSpent
    ? t(
        `${name} روی هم ${sum}${on} خرج کردی.`,
        `${name}: you spent ${sum}${on} in all.`,
        `${name}: أنفقت ${sum}${on} إجمالًا.`,
      )
    : t(
        `${name} روی هم ${sum}${on} درآمد داشتی.`,
        `${name}: you earned ${sum}${on} in all.`,
        `${name}: بلغ دخلك ${sum}${on} إجمالًا.`,
      );
  return { text: [head, listed(lines)].join('\n\n'), links: [linkTo(query, period, entries)] };
}
