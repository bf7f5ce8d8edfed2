// "حقوق نرگس معمولاً چندم می‌نشیند؟": on which days of the month such money came or went lately. "عیدی امیر کی میاد": once a year.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { addJalaliMonths, formatJalaliDateShort, toJalali } from '#core/model/jalali.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Question } from '../../question.ts';
import { listed } from '../../tool.ts';
import type { Saying } from './asked.ts';
import { type Found, saidWith } from './thing.ts';

const asksForDay = /^چندم/;
/**
 * The checks for letters on both sides keep "من" from being found inside a longer word.
 */
const isMine = /(?<!\p{L})(?:حقوقم|می[\s\u200c]?گیرم|من)(?!\p{L})/u;
const isDayAsked = /چه روز/u;
/** "کی میاد", "کی میدن", and not "کی اومد" */
const isToCome = /(?<!\p{L})می[\s\u200c]?(?:[آا]د|[آا]ید|[آا]ن|د(?:ن|هند)|ریز|گیر|کن|ش)/u;
/**
 * Days to look back for a monthly habit. With payments a month apart there are about six in this
 * span, twice the number that is needed.
 */
const halfYear = 190;
const fewest = 3;
/**
 * Days, a little over three years, so that money which comes once a year can be there three times
 * or more.
 */
const threeYears = 1200;

/** About once a month, the newest first. */
function isMonthly(found: readonly Transaction[]): boolean {
  const days = found.map(({ tarikh }) => dayNumber(tarikh!));
  // Each gap is the newer day minus the next older one, as at points one place before day. Day
  // numbers 100, 70 and 41 give 30 and 29. With the oldest first the gaps would be negative and no
  // title would pass.
  const gaps = days.slice(1).map((day, at) => days[at]! - day);
  // One gap outside the range rules out the whole title: a month left out makes about 60, and two
  // payments in one week make less than 7.
  return found.length >= fewest && gaps.every((gap) => gap > 20 && gap < 40);
}

/** About once a year, the newest first. */
function isYearly(found: readonly Transaction[]): boolean {
  const days = found.map(({ tarikh }) => dayNumber(tarikh!));
  const gaps = days.slice(1).map((day, at) => days[at]! - day);
  // Two payments are enough here. The check of the length matters, since every is true for an
  // empty list and a single payment would pass as yearly.
  return gaps.length > 0 && gaps.every((gap) => gap > 330 && gap < 400);
}

/**
 * Groups by the exact description and keeps the order within each group, so the newest stays first
 * for the checks above. Payments without a description are dropped, as they cannot be told by
 * name.
 */
const titled = (all: readonly Transaction[], isRegular: (found: readonly Transaction[]) => boolean) =>
  [...Map.groupBy(all, ({ description }) => description ?? '')].filter(([title, found]) => title && isRegular(found));

/** "«عیدی و پاداش امیر» حدود ۱۴ اسفند می‌آید" */
function yearlyLine({ t, now, language, money }: Basis, [title, [newest]]: readonly [string, readonly Transaction[]]) {
  const last = newest!.tarikh!;
  // Takes the first anniversary that is still to come. If the last payment was 13 months ago, 12
  // months later is past already, and 24 gives a day about 11 months ahead.
  const next = [12, 24].map((months) => addJalaliMonths(last, months)).find((one) => +one > now);
  const [coming, before] = [next ?? last, last].map((one) => formatJalaliDateShort(one, now, language));
  const sum = money.own(newest!.mablagh, newest!.currencyId);
  return t(
    `«${title}» حدود ${coming} می‌آید؛ آخرین بار ${before} بود: ${sum}.`,
    `“${title}” comes on about ${coming}. The last one was on ${before}: ${sum}.`,
    `«${title}» يصل نحو ${coming}؛ آخر مرة كانت في ${before}: ${sum}.`,
  );
}

/**
 * Looks for a monthly habit first and for a yearly one only if there is none. Undefined is
 * returned when the question is not about a usual day or no title is regular enough.
 */
export function findUsualDays(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis, reading, speaker } = question;
  const [piece, ...others] = question.pieces;
  const isUsual = saidWith(sayings, 'monthDay', 'mean', 'aMonth').length > 0;
  const hasRule = piece && [...piece.named, ...piece.parts].some(({ kind }) => kind === 'rule');
  const isWhen = reading.heard.some(({ marks }) => marks.includes('when'));
  // "معمولاً چه روزی واریز می‌شود؟", "سرویس هستی را کی باید بدهیم؟", "سود سپرده را چه روزی واریز می‌کنند؟"
  const isHabit =
    saidWith(sayings, 'mean', 'must').length > 0 ||
    (isDayAsked.test(reading.text) && saidWith(sayings, 'arrives').length > 0);
  // The word "when" is not enough for a monthly habit, as it may ask about a single payment. It
  // needs a word such as "usually" or "must" beside it, unless the day of the month is asked for
  // directly.
  const isOfMonth =
    (isWhen && isHabit) ||
    saidWith(sayings, 'monthDay').length > 0 ||
    reading.words.some(({ word }) => asksForDay.test(word));
  const isOfYear = isWhen && isToCome.test(reading.text);
  const { t, now, language, money, db, owner } = basis;
  // A period that has ended asks what happened then, not what usually happens.
  const isOver = reading.times.some(({ period }) => +period.to <= now);
  // Several pieces are allowed only for the yearly question, where together they narrow down one
  // title.
  if (!piece || (others.length > 0 && !isOfYear) || isOver || !(isOfMonth || isOfYear)) return;
  // "پاداش" and "امیر"
  const titles = new Set(piece.titles.filter((title) => others.every((one) => one.titles.includes(title))));
  // With one piece everything in a named category counts too. With several it must not, or the
  // payments of the whole category would come in without fitting the other words.
  const ids = new Set(others.length === 0 ? piece.named.map(({ id }) => id) : []);
  // Read once over the long span for both searches; the monthly one then keeps only its recent
  // part.
  const all = transactionsBetween(db, owner, startOfDay(now, -threeYears), startOfDay(now, 1)).filter(
    ({ description, categoryId }) => titles.has(description ?? '') || ids.has(categoryId ?? ''),
  );
  const since = startOfDay(now, -halfYear);
  const isRecent = ({ tarikh }: Transaction) => +new Date(tarikh!) >= +since;
  // Where a rule exists its day is recorded, so the habit is told only if the usual day was asked
  // for.
  const isKnown = hasRule && !isUsual;
  // Mentioning a time or a second piece also rules out the monthly search.
  const monthly =
    isOfMonth && !isKnown && others.length + reading.times.length === 0 ? titled(all.filter(isRecent), isMonthly) : [];
  const isIncome = ({ transactionType }: Transaction) => transactionType === 'daramad';
  // Once a year is looked for in income only, as the sentence in yearlyLine says that the money
  // comes.
  const yearly = isOfYear && monthly.length === 0 ? titled(all.filter(isIncome), isYearly) : [];
  if (monthly.length + yearly.length === 0) return;
  // "حقوق کی می‌گیرم" asks for the own one.
  const own = isMine.test(reading.text) ? monthly.filter(([title]) => speaker && title.includes(speaker)) : [];
  const lineOf = ([title, found]: (typeof monthly)[number]): string => {
    const days = found.map(({ tarikh }) => toJalali(tarikh!).day);
    // The spread of the days is told, not their mean: payments on days 28, 30 and 29 give "between
    // day 28 and 30", and three on day 5 give "day 5".
    const [first, last] = [Math.min(...days), Math.max(...days)];
    const [newest] = found;
    const day = formatJalaliDateShort(newest!.tarikh!, now, language);
    const sum = money.own(newest!.mablagh, newest!.currencyId);
    const when =
      first === last
        ? t(`روز ${first} ماه`, `day ${first} of the month`, `اليوم ${first} من الشهر`)
        : t(`بین ${first} و ${last} ماه`, `between day ${first} and ${last}`, `بين اليوم ${first} و${last}`);
    return t(
      `«${title}» معمولاً ${when} است؛ آخرین بار ${day} بود: ${sum}.`,
      `“${title}” is usually on ${when}. The last one was on ${day}: ${sum}.`,
      `«${title}» عادة ${when}؛ آخر مرة كانت في ${day}: ${sum}.`,
    );
  };
  const asked =
    'when/monthDay ?when ?monthDay ?mean ?aMonth ?arrives ?does ?came ?benefit ?income ?paid ?got ?must ?may ?dues ?count ?sum ?list';
  // If the person asks for their own money, the titles with their name are told alone. If none has
  // it, all monthly titles are listed.
  return {
    things: [
      {
        title: t('تراکنش‌ها', 'Transactions', 'المعاملات'),
        route: '/app/transactions',
        facts: [
          [
            asked,
            () =>
              listed([...(own.length > 0 ? own : monthly).map(lineOf), ...yearly.map((one) => yearlyLine(basis, one))]),
          ],
        ],
      },
    ],
    source: 'find_transactions',
    said: [...question.pieces, ...reading.times],
  };
}
