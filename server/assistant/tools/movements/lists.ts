// Single payments: the last, the largest, or all of them.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Answer } from '../../tool.ts';
import { thisMonth } from '../../words/times.ts';
import { type Asked, linkTo, namesOn, titleOf } from './naming.ts';
import { type Entry, entriesOf, latestOf, sumOf } from './query.ts';

/** "گوشت" stands in titles, and the butcher's is filed under meat, too: what was later there is said beside it. */
function laterIn({ basis, query, entries }: Asked): string | undefined {
  const [pick, ...others] = query.picks;
  const wider = others.length === 0 ? pick?.wider : undefined;
  const later = wider && latestOf({ ...query, picks: [wider] })[0]?.transaction.tarikh;
  if (!later || dayNumber(later) <= dayNumber(entries[0]!.transaction.tarikh!)) return;
  const { t, now, language } = basis;
  const day = formatJalaliDateShort(later, now, language);
  return t(
    `در کل دسته‌ی «${wider.name}» آخرین بار ${day} بود.`,
    `In the whole category “${wider.name}” it was ${day}.`,
    `في فئة «${wider.name}» كلها كانت ${day}.`,
  );
}

/**
 * When it was last, and how much.
 * @param isWhenever no time was named
 */
export function latest(asked: Asked, isWhenever = false): Answer {
  const { basis, entries, query, isSpent } = asked;
  // What it was stands behind the day.
  const isNamed = query.picks.filter(({ kind }) => kind !== 'account').length === 1;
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
  const text = t(
    `آخرین بار${on} ${day} بود، ${ago}: «${name}»، ${sum}.`,
    `The last ${isSpent ? 'payment' : 'income'}${on} was on ${day}, ${ago}: “${name}”, ${sum}.`,
    `${isSpent ? 'آخر إنفاق' : 'آخر دخل'}${on} كان في ${day}، ${ago}: «${name}»، ${sum}.`,
  );
  return {
    text: [text, isWhenever && laterIn(asked)].filter(Boolean).join(' '),
    about: [id],
    links: [{ title: t('باز کردن', 'Open it', 'فتحها'), route: `/app/transactions?open=${encodeURIComponent(id)}` }],
  };
}

const mostLines = 8;
export const lineOf = (basis: Basis, entry: Entry): string =>
  `${titleOf(basis, entry)}: ${basis.money.ofRials(entry.rials)}${basis.t('، ', ', ', '، ')}${formatJalaliDateShort(entry.transaction.tarikh!, basis.now, basis.language)}`;

export function itemized({ basis, query, period, entries, on }: Asked): Answer {
  const { t, money } = basis;
  const shown = entries.slice(0, mostLines);
  const sum = money.ofRials(sumOf(entries));
  const rest = entries.length - shown.length;
  return {
    text: [
      t(
        `${period.name}${on} ${entries.length} تراکنش، روی هم ${sum}:`,
        `${period.name}${on}: ${entries.length} ${entries.length === 1 ? 'transaction' : 'transactions'}, ${sum} in all:`,
        `${period.name}${on}: ${entries.length} معاملات، مجموعها ${sum}:`,
      ),
      [
        ...shown.map((entry) => `- ${lineOf(basis, entry)}`),
        ...(rest > 0 ? [`- ${t(`و ${rest} مورد دیگر`, `And ${rest} more`, `و${rest} غيرها`)}`] : []),
      ].join('\n'),
    ].join('\n\n'),
    about: shown.map(({ transaction }) => transaction.id),
    links: [linkTo(query, period, entries)],
    followups: [t('همون رو حذف کن', 'Delete that one', 'احذف تلك المعاملة')],
  };
}

const season = 130;
/** Of what is paid again and again, that which was not yet paid this month, each with its last payment. */
export function unpaid({ basis, query, on }: Asked): Answer {
  const { t, now, language } = basis;
  const begun = thisMonth(now, language).from;
  const recent = entriesOf(query, { from: startOfDay(now, -season), to: startOfDay(now, 1) });
  const open = [...Map.groupBy(recent, (entry) => titleOf(basis, entry)).values()].flatMap(([last, ...before]) =>
    before.length > 0 && +new Date(last!.transaction.tarikh!) < +begun ? [last!] : [],
  );
  if (open.length === 0)
    return {
      text: t(
        `این ماه پرداختی${on} باز نمانده است.`,
        `Nothing${on} is left to pay this month.`,
        `لم يبقَ ما يُدفع${on} هذا الشهر.`,
      ),
    };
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
  const place = question.has('next') ? 1 + (question.reading.further ?? 0) : 0;
  const titles = new Set<string>();
  // The rent of each month is said once.
  const isNew = (entry: Entry) => {
    const title = `${titleOf(basis, entry)} ${entry.rials}`;
    return !titles.has(title) && titles.add(title);
  };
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
  return {
    text: [head, ...sorted.map((entry) => `- ${lineOf(basis, entry)}`)].join('\n'),
    about: sorted.map(({ transaction }) => transaction.id),
    links: [linkTo(query, period, entries)],
  };
}
