// Single payments: the last, the largest, or all of them.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Answer } from '../../tool.ts';
import { thisMonth } from '../../words/times.ts';
import { chequeFor } from '../things/clearing.ts';
import { type Asked, linkTo, namesOn, nextOf, titleOf } from './naming.ts';
import { isOfPurchases, purchasesOf } from './purchases.ts';
import { type Entry, entriesOf, latestOf, sumOf } from './query.ts';
import { straysOf } from './strays.ts';
import { unbookedOne, unbookedText } from './unbooked.ts';

/** "گوشت" stands in titles, and the butcher's is filed under meat, too: what was later there is said beside it. */
function laterIn({ basis, query, entries }: Asked): string | undefined {
  // Only a single pick can have a wider category set against it. With several it would be unclear
  // which one the sentence is about.
  const [pick, ...others] = query.picks;
  const wider = others.length === 0 ? pick?.wider : undefined;
  const later = wider && latestOf({ ...query, picks: [wider] })[0]?.transaction.tarikh;
  // Silent unless the category has a strictly later day than the newest entry; on the same day
  // there is nothing to add.
  if (!later || dayNumber(later) <= dayNumber(entries[0]!.transaction.tarikh!)) return;
  const { t, now, language } = basis;
  const day = formatJalaliDateShort(later, now, language);
  return t(
    `در کل دسته‌ی «${wider.name}» آخرین بار ${day} بود.`,
    `In the whole category “${wider.name}” it was ${day}.`,
    `في فئة «${wider.name}» كلها كانت ${day}.`,
  );
}

/** "اجاره چقدر و کی پرداخت می‌شود": what is to come is asked for, too. */
const isAhead = /(?:پرداخت|واریز) می[\s\u200c]?ش|می[\s\u200c]?(?:دیم|دهیم|دم)(?!\p{L})|(?<!\p{L})[يیت]ندفع/u;

/**
 * Tied to the start of a title, where the work done is named; the pattern for the question below
 * may match anywhere.
 */
const upkeep = /^(?:تعمیر|سرویس|نصب)(?!\p{L})/u;
const upkeepSaid = /تعمیر|سرویس|نصب|repair|service|صل[يی]ح|صيان/iu;

/**
 * When it was last, and how much.
 * @param isWhenever no time was named
 */
export function latest(asked: Asked, isWhenever = false): Answer {
  // `entries` must hold at least one, newest first, since the first is read without a check.
  const { basis, entries, query, isSpent } = asked;
  // What it was stands behind the day.
  const isNamed = query.picks.filter(({ kind }) => kind !== 'account').length === 1;
  // The title of the payment is part of the sentence, so a single named thing is left out of `on`
  // and only the accounts stay. Otherwise it would be said twice.
  const on = isNamed ? namesOn({ ...query, picks: query.picks.filter(({ kind }) => kind === 'account') }) : asked.on;
  const { t, money, now, language } = basis;
  const [last] = entries;
  const { id, tarikh } = last!.transaction;
  const [day, sum, name] = [
    formatJalaliDateShort(tarikh!, now, language),
    money.ofRials(last!.rials),
    titleOf(basis, last!),
  ];
  const days = dayNumber(now) - dayNumber(tarikh!);
  const ago =
    days === 0
      ? t('امروز', 'today', 'اليوم')
      : days === 1
        ? t('دیروز', 'yesterday', 'أمس')
        : t(`${days} روز پیش`, `${days} days ago`, `قبل ${days} أيام`);
  // The coming payment is added only if the question speaks of what will be paid.
  const next = isAhead.test(asked.question.text) ? nextOf(basis, last!) : '';
  const text = t(
    `آخرین بار${on} ${day} بود، ${ago}: «${name}»، ${sum}${next}.`,
    `The last ${isSpent ? 'payment' : 'income'}${on} was on ${day}, ${ago}: “${name}”, ${sum}${next}.`,
    `${isSpent ? 'آخر إنفاق' : 'آخر دخل'}${on} كان في ${day}، ${ago}: «${name}»، ${sum}${next}.`,
  );
  // "کی ماشین لباسشویی خریدیم": nobody buys it by having it repaired.
  const isOther = asked.question.has('bought') && upkeep.test(name) && !upkeepSaid.test(asked.question.text);
  // False when the payment may well be the purchase, and then filtered out of the text. Otherwise
  // it stands first, and the repair is still told as the last payment.
  const none = isOther && t('خریدش ثبت نشده است.', 'No purchase of it is recorded.', 'شراؤه غير مسجل.');
  return {
    text: [none, text, isWhenever && laterIn(asked)].filter(Boolean).join(' '),
    about: [id],
    links: [{ title: t('باز کردن', 'Open it', 'فتحها'), route: `/app/transactions?open=${encodeURIComponent(id)}` }],
  };
}

const mostLines = 8;
export const lineOf = (basis: Basis, entry: Entry): string =>
  `${titleOf(basis, entry)}: ${basis.money.ofRials(entry.rials)}${basis.t('، ', ', ', '، ')}${formatJalaliDateShort(entry.transaction.tarikh!, basis.now, basis.language)}`;

/**
 * Who says "about" expects no exact match, so `nearestTo` keeps quiet.
 */
const roughly = /حدود|تقریب|خو?رده|اندی|about|around|roughly|حوال[يی]|تقريب/iu;

/** Where none is quite the sum that was said: "۳۸۰" is no 348, but "یک و ۷۰۰" may be 1,730. */
function nearestTo({ question, basis: { t, money }, query, period, entries, isSpent }: Asked): string | undefined {
  // An open end on either side means that no definite sum was said. Otherwise the middle of the
  // range is taken for it.
  const { least, most } = query;
  if (least === 0 || most === Number.POSITIVE_INFINITY || roughly.test(question.text)) return;
  const said = Math.round((least + most) / 2);
  // The zeros at the end tell how finely the sum was said: 17,000,000 rials have six, so
  // 17,300,000 is still within 1,000,000 of it. 3,800,000 have five, and 3,480,000 is more than
  // 100,000 away.
  const [zeros = ''] = /0*$/.exec(String(said)) ?? [];
  if (entries.some(({ rials }) => Math.abs(rials - said) < 10 ** zeros.length)) return;
  const sum = money.ofRials(said);
  return isSpent
    ? t(
        `${period.name} خرج ${sum} ثبت نشده است؛ نزدیک‌ترین به آن:`,
        `${period.name}: no payment of ${sum} is recorded. The nearest to it:`,
        `${period.name}: لم يُسجَّل إنفاق ${sum}؛ الأقرب إليه:`,
      )
    : t(
        `${period.name} دریافت ${sum} ثبت نشده است؛ نزدیک‌ترین به آن:`,
        `${period.name}: no income of ${sum} is recorded. The nearest to it:`,
        `${period.name}: لم يُسجَّل دخل ${sum}؛ الأقرب إليه:`,
      );
}

/** "ریز بگو", "یکی یکی بنویس" */
const oneByOne =
  /(?<!\p{L})(?:ریز|کامل|(?<!از )همه(?:ش|شون|شو)?|جزئیات|جزییات|تک[\s\u200c]?تک|یکی[\s\u200c]?یکی|د[وا]نه[\s\u200c]?د[وا]نه)(?!\p{L})|one by one|in full|itemi[sz]ed/iu;
/**
 * The limits for a list asked for in full and for one of purchases; any other list stops at
 * `mostLines`.
 */
const [mostOfAll, mostBought] = [30, 20];

/** The latest, and the rent from before them, where it makes up much of the sum. */
function withLargest(entries: readonly Entry[], most: number, total: number): readonly Entry[] {
  // Of what would be cut off, anything above a quarter of the total is kept, at the cost of the
  // oldest of the latest. With 12 entries, room for 8 and a rent of 40 out of 100 in tenth place,
  // seven latest and the rent are shown. Unless sums are negative, at most three can exceed a
  // quarter, so room for the latest remains.
  const large = entries.slice(most).filter(({ rials }) => rials > total / 4);
  return [...entries.slice(0, most - large.length), ...large];
}

/**
 * Lists the payments under a head with count and sum. Two cases end it early: a single payment of
 * a said sum that belongs to a cheque, and a said sum that has no match here but one among what is
 * not booked.
 */
export function itemized(asked: Asked): Answer {
  const { question, basis, query, period, on } = asked;
  const entries = purchasesOf(asked);
  // Shorter than what came in means that `purchasesOf` left something out, and the head has to say
  // so beside the sum.
  const isBought = entries.length < asked.entries.length;
  const isFound = query.least > 0 && query.most < Number.POSITIVE_INFINITY && entries.length === 1;
  const cheque = isFound ? chequeFor(basis, entries[0]!.transaction.id) : undefined;
  if (cheque) return { ...cheque, about: [entries[0]!.transaction.id] };
  const near = nearestTo(asked);
  // Asked only when no entry is close to the said sum; a hit then replaces the list of merely near
  // ones.
  const outside = near && unbookedOne(query, period);
  if (outside) return { text: outside };
  const { t, money } = basis;
  // The wish for every detail goes before the limit for purchases, so it gets the longer list even
  // when both apply.
  const most = oneByOne.test(question.text) ? mostOfAll : isOfPurchases(question) ? mostBought : mostLines;
  // Taken over all entries and not just those shown, so the sum in the head also covers the line
  // that counts the rest.
  const total = sumOf(entries);
  const shown = withLargest(entries, most, total);
  const sum = money.ofRials(total);
  const rest = entries.length - shown.length;
  return {
    text: [
      near ??
        (isBought
          ? t(
              `${period.name} ${entries.length} خرید، روی هم ${sum} (بدون اجاره، قبض و قسط):`,
              `${period.name}: ${entries.length} ${entries.length === 1 ? 'purchase' : 'purchases'}, ${sum} in all (without rent, bills and installments):`,
              `${period.name}: ${entries.length} مشتريات، مجموعها ${sum} (دون الإيجار والفواتير والأقساط):`,
            )
          : undefined) ??
        t(
          `${period.name}${on} ${entries.length} تراکنش، روی هم ${sum}:`,
          `${period.name}${on}: ${entries.length} ${entries.length === 1 ? 'transaction' : 'transactions'}, ${sum} in all:`,
          `${period.name}${on}: ${entries.length} معاملات، مجموعها ${sum}:`,
        ),
      [
        ...shown.map((entry) => `- ${lineOf(basis, entry)}`),
        ...(rest > 0 ? [`- ${t(`و ${rest} مورد دیگر`, `And ${rest} more`, `و${rest} غيرها`)}`] : []),
      ].join('\n'),
      straysOf(asked),
      unbookedText(query, period),
    ]
      .filter(Boolean)
      .join('\n\n'),
    about: shown.map(({ transaction }) => transaction.id),
    links: [linkTo(query, period, entries)],
    followups: [t('همون رو حذف کن', 'Delete that one', 'احذف تلك المعاملة')],
  };
}

const many = '(?:خرج|خرید|قبض|واریزی|پرداخت|پرداختی|هزینه|درآمد|دریافتی|تراکنش)';
/** "آخرین واریزی‌ها", "خرجای آخر", "latest deposits" */
export const asksForLastOnes = new RegExp(
  [
    `[آا]خرین ${many}(?:[\\s\\u200c]?ها|ا)(?:یی?|م|مون)?(?!\\p{L})`,
    `(?<!\\p{L})${many}(?:[\\s\\u200c]?ها|ا)ی (?:آ|ا)خی?ر(?!\\p{L})`,
    '(?:latest|last|recent) (?:expenses|deposits|incomes|payments|purchases|transactions|bills)\\b',
    '[آا]خر (?:ال)?(?:مصاريف|مصروفات|[إا]يداعات|دفعات|فواتير|مشتريات|معاملات|عمليات)',
  ].join('|'),
  'iu',
);

/**
 * Expects the entries newest first and cuts them before anything is counted.
 */
export function newest(asked: Asked, wanted: number): Answer {
  const { basis, isSpent, on } = asked;
  const entries = asked.entries.slice(0, wanted);
  // The head names what there is, not what was wanted: with two entries, a wish for five reads
  // "the last 2".
  const { length } = entries;
  const head = isSpent
    ? basis.t(`${length} تراکنش آخر${on}:`, `The last ${length} payments${on}:`, `آخر ${length} مصروفات${on}:`)
    : basis.t(`${length} واریز آخر${on}:`, `The last ${length} incomes${on}:`, `آخر ${length} مداخيل${on}:`);
  const lines = entries.map((entry) => `- ${lineOf(basis, entry)}`).join('\n');
  // Ids, links and followups are borrowed from `itemized`. The text must come after the spread, or
  // the head with the sum would stay.
  return { ...itemized({ ...asked, entries }), text: [head, lines].join('\n\n') };
}

/**
 * Days to look back, long enough for something monthly to turn up several times.
 */
const season = 130;
/** Of what is paid again and again, that which was not yet paid this month, each with its last payment. */
export function unpaid({ basis, query, on }: Asked): Answer {
  const { t, now, language, money } = basis;
  const begun = thisMonth(now, language).from;
  const recent = entriesOf(query, { from: startOfDay(now, -season), to: startOfDay(now, 1) });
  // Each group keeps the newest first. It is open if it has an earlier payment and its newest lies
  // before this month: rent paid in the last two months counts, a title seen once does not, nor
  // does one already paid this month.
  const open = [...Map.groupBy(recent, (entry) => titleOf(basis, entry)).values()].flatMap(([last, ...before]) =>
    before.length > 0 && +new Date(last!.transaction.tarikh!) < +begun ? [last!] : [],
  );
  if (open.length === 0) {
    // The last payment is told only for a single pick; for several, one payment would not speak
    // for them all.
    const [last] = query.picks.length === 1 ? recent : [];
    const of =
      last && `${money.ofRials(last.rials)}، ${formatJalaliDateShort(last.transaction.tarikh!, now, language)}`;
    return {
      text: t(
        `این ماه پرداختی${on} باز نمانده است${of ? `؛ آخرین بار ${of}` : ''}.`,
        `Nothing${on} is left to pay this month${of ? `; the last time ${of.replace('،', ',')}` : ''}.`,
        `لم يبقَ ما يُدفع${on} هذا الشهر${of ? `؛ آخر مرة ${of}` : ''}.`,
      ),
      ...(last && { about: [last.transaction.id] }),
    };
  }
  const [only, ...others] = open;
  // One thing asked about and one left open make a sentence. A single open one among several
  // picks, or among everything, is still given as a list.
  if (others.length === 0 && query.picks.length === 1) {
    const [name, sum] = [titleOf(basis, only!), money.ofRials(only!.rials)];
    const day = formatJalaliDateShort(only!.transaction.tarikh!, now, language);
    return {
      text: t(
        `«${name}» این ماه هنوز نه؛ آخرین بار ${day} بود: ${sum}.`,
        `“${name}”: not yet this month. The last one was on ${day}: ${sum}.`,
        `«${name}»: ليس هذا الشهر بعد. آخر مرة كانت في ${day}: ${sum}.`,
      ),
      about: [only!.transaction.id],
    };
  }
  return {
    text: [
      t(
        `این ماه هنوز ثبت نشده، با آخرین پرداخت هر کدام:`,
        `Not yet recorded this month, each with its last payment:`,
        `لم يُسجَّل هذا الشهر بعد، مع آخر دفعة لكل منها:`,
      ),
      ...open.map((entry) => `- ${lineOf(basis, entry)}`),
    ].join('\n'),
    about: open.map(({ transaction }) => transaction.id),
  };
}

/** The largest or smallest ones, each by itself. */
export function ranked({ question, basis, query, period, entries, on }: Asked, isLeast: boolean): Answer | undefined {
  const { t } = basis;
  const wanted = question.counts[0]?.value ?? 3;
  // "The next largest" starts behind the first, at place 1, and each further step moves on by one
  // more.
  const place = question.has('next') ? 1 + (question.reading.further ?? 0) : 0;
  const titles = new Set<string>();
  // The rent of each month is said once.
  const isNew = (entry: Entry) => {
    // Title and sum together: the same rent at the same sum is one, while a raised rent counts as
    // another.
    const title = `${titleOf(basis, entry)} ${entry.rials}`;
    // The check must come before the adding. `add` gives back the set, which is truthy, so a new
    // one is noted and kept in one go.
    return !titles.has(title) && titles.add(title);
  };
  // Repeats go before the slice, or twelve equal rents would fill the places. More than ten are
  // not shown, whatever number was said.
  const sorted = entries
    .toSorted((a, b) => (isLeast ? a.rials - b.rials : b.rials - a.rials))
    .filter(isNew)
    .slice(place, place + Math.min(wanted, 10));
  if (sorted.length === 0) return;
  const head = isLeast
    ? t(
        `کوچک‌ترین${on}، ${period.name}:`,
        `The smallest${on}, ${period.name.toLowerCase()}:`,
        `الأصغر${on}، ${period.name}:`,
      )
    : t(
        `بزرگ‌ترین${on}، ${period.name}:`,
        `The largest${on}, ${period.name.toLowerCase()}:`,
        `الأكبر${on}، ${period.name}:`,
      );
  // Only the shown ones are in `about`, while the link is built from all entries.
  return {
    text: [head, ...sorted.map((entry) => `- ${lineOf(basis, entry)}`)].join('\n'),
    about: sorted.map(({ transaction }) => transaction.id),
    links: [linkTo(query, period, entries)],
  };
}
