// "حقوق نرگس معمولاً چندم می‌نشیند؟": on which days of the month such money came or went lately.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort, toJalali } from '#core/model/jalali.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Question } from '../../question.ts';
import { listed } from '../../tool.ts';
import type { Saying } from './asked.ts';
import { type Found, saidWith } from './thing.ts';

const asksForDay = /^چندم/;
const halfYear = 190;
const fewest = 3;

/** About once a month, the newest first. */
function isMonthly(found: readonly Transaction[]): boolean {
  const days = found.map(({ tarikh }) => dayNumber(tarikh!));
  const gaps = days.slice(1).map((day, at) => days[at]! - day);
  return found.length >= fewest && gaps.every((gap) => gap > 20 && gap < 40);
}

export function findUsualDays(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis, reading } = question;
  const [piece, ...others] = question.pieces;
  const isUsual = saidWith(sayings, 'monthDay', 'mean', 'aMonth').length > 0;
  const hasRule = piece && [...piece.named, ...piece.parts].some(({ kind }) => kind === 'rule');
  // "معمولاً چه روزی واریز می‌شود؟"
  // "سرویس هستی را کی باید بدهیم؟"
  const isWhen =
    reading.heard.some(({ marks }) => marks.includes('when')) && saidWith(sayings, 'mean', 'must').length > 0;
  const isAsked =
    isWhen || saidWith(sayings, 'monthDay').length > 0 || reading.words.some(({ word }) => asksForDay.test(word));
  if (!piece || others.length > 0 || reading.times.length > 0 || !isAsked || (hasRule && !isUsual)) return;
  const { t, now, language, money, db, owner } = basis;
  const titles = new Set(piece.titles);
  const ids = new Set(piece.named.map(({ id }) => id));
  const recent = transactionsBetween(db, owner, startOfDay(now, -halfYear), startOfDay(now, 1)).filter(
    ({ description, categoryId }) => titles.has(description ?? '') || ids.has(categoryId ?? ''),
  );
  const monthly = [...Map.groupBy(recent, ({ description }) => description ?? '')].filter(
    ([title, found]) => title && isMonthly(found),
  );
  if (monthly.length === 0) return;
  const lineOf = ([title, found]: (typeof monthly)[number]): string => {
    const days = found.map(({ tarikh }) => toJalali(tarikh!).day);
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
    'when/monthDay ?when ?monthDay ?mean ?aMonth ?arrives ?does ?came ?paid ?got ?must ?may ?dues ?count ?sum ?list';
  return {
    things: [
      {
        title: t('تراکنش‌ها', 'Transactions', 'المعاملات'),
        route: '/app/transactions',
        facts: [[asked, () => listed(monthly.map(lineOf))]],
      },
    ],
    source: 'find_transactions',
    said: [piece],
  };
}
