// All that a household has: with and without what it owes, and at another time.
import { wealthOf } from '#core/model/advice/figures.ts';
import { isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import { formatNumber } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { Chek } from '#core/model/records/chek.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { listed } from '../tool.ts';
import { heldTwice } from '../tools/held-twice.ts';
import { allOwned, thingOf } from './estate.ts';
import { sumOf, type Tell, told } from './told.ts';

const page = { title: ['دارایی‌ها', 'Assets', 'الأصول'], route: '/app/daraei' } as const;

/** Accounts, assets, property and what others owe, in rials. */
export function wealthNow(basis: Basis): number {
  const { cash, assets } = wealthOf(booksFor(basis, basis.now));
  const all = cash + assets + landOf(basis);
  return all - heldTwice(basis, all).rials;
}

/**
 * Property is told from other things by its route alone, so a change of that path would make land
 * vanish from the totals. A thing without a worth counts as 0.
 */
const landOf = (basis: Basis): number =>
  sumOf(
    allOwned(basis)
      .filter(({ route }) => route.startsWith('/app/property'))
      .map(({ worth }) => worth),
  );

/**
 * Adds up today's figures, takes off debts only where the question asks for it, then what was to
 * be left out, and last what heldTwice finds counted double.
 */
export const total: Tell = ({ basis, frame }) => {
  const { t, money, now, recordsOf, rates } = basis;
  // A time that is already over is not for today's figures. One that still goes on is answered as
  // of now.
  if (frame.time && +frame.time.to <= now) return;
  const { cash, assets, debts } = wealthOf(booksFor(basis, now));
  // "دارایی‌های منقول"
  const isMovable = /(?<!غیر\s?)منقول/u.test(frame.reading.text);
  // With movable things only, land is 0 here and its line is left out below as well.
  const land = isMovable ? 0 : landOf(basis);
  // Cheques neither received nor settled: those that the household has still to pay. One whose
  // currency has no rate counts as 0.
  const cheques = sumOf(
    recordsOf('chek', Chek)
      .filter((cheque) => !isChequeReceived(cheque) && !isChequeSettled(cheque))
      .map(({ mablagh, currencyId }) => rates.inRials(Number(mablagh), currencyId)),
  );
  // An id that thingOf does not find drops out without a line.
  const out = frame.excluded.flatMap(({ ids }) => ids.flatMap((id) => thingOf(basis, id) ?? []));
  // "ثروتمون با طلا و زمین": nobody is rich by what they owe.
  const isNet =
    /(?<!\p{L})ثروت/u.test(frame.reading.text) ||
    ['debts', 'loans', 'cheques', 'minus'].some((sign) => frame.signs.has(sign));
  // Open cheques join the debts only when the question names cheques: debts of 50 and cheques of
  // 20 make 70 then, and 50 otherwise. Where nothing is to be taken off, owed stays 0.
  const owed = isNet ? debts + (frame.signs.has('cheques') ? cheques : 0) : 0;
  // Cash 100, assets 300, land 500, owed 70 and an excluded thing of 200 give 630.
  const all = cash + assets + land - owed - sumOf(out.map(({ worth }) => worth));
  const twice = heldTwice(basis, all);
  const sum = money.ofRials(all - twice.rials);
  // The double part is taken from the line of assets, so that the lines still add up to the head.
  // With 30 held twice, the example above reads 100 + 270 + 500 - 70 - 200 = 600, which is also
  // 630 - 30.
  const lines = [
    t(`حساب‌ها: ${money.ofRials(cash)}`, `Accounts: ${money.ofRials(cash)}`, `الحسابات: ${money.ofRials(cash)}`),
    t(
      `دارایی و طلب: ${money.ofRials(assets - twice.rials)}`,
      `Assets and what others owe you: ${money.ofRials(assets - twice.rials)}`,
      `الأصول وما لك على الآخرين: ${money.ofRials(assets - twice.rials)}`,
    ),
    ...(isMovable
      ? []
      : [t(`املاک: ${money.ofRials(land)}`, `Property: ${money.ofRials(land)}`, `العقارات: ${money.ofRials(land)}`)]),
    ...(isNet
      ? [t(`بدهی: ${money.ofRials(owed)}`, `Debts: ${money.ofRials(owed)}`, `الديون: ${money.ofRials(owed)}`)]
      : []),
    ...out.map(({ name, worth }) =>
      t(
        `بدون «${name}»: ${money.ofRials(worth ?? 0)}`,
        `Without “${name}”: ${money.ofRials(worth ?? 0)}`,
        `دون «${name}»: ${money.ofRials(worth ?? 0)}`,
      ),
    ),
  ];
  const head = isNet
    ? t(
        `اگر همه‌ی بدهی‌ها را کم کنی، ${sum} می‌ماند.`,
        `With all debts taken off, ${sum} is left.`,
        `بعد خصم كل الديون يبقى ${sum}.`,
      )
    : t(`روی هم ${sum} دارایی داری.`, `Altogether you own ${sum}.`, `تملك إجمالًا ${sum}.`);
  // The links must come after the spread: told was given no things and made an empty list, which
  // the page replaces.
  return {
    ...told([head, listed(lines), twice.text].filter(Boolean).join('\n\n'), [], 'get_net_worth'),
    links: [{ title: t(...page.title), route: page.route }],
  };
};

/** "کل پولی که دارم با طلاها": what lies on accounts, and the things that were named. */
export const withCash: Tell = ({ basis, things }) => {
  const { t, money, now } = basis;
  const { cash } = wealthOf(booksFor(basis, now));
  const all = cash + sumOf(things.map(({ worth }) => worth));
  // The double part is looked for only when a thing of category "arz" is among those named.
  // Otherwise nothing is taken off and no note follows.
  const twice = things.some(({ category }) => category === 'arz') ? heldTwice(basis, all) : undefined;
  const sum = money.ofRials(all - (twice?.rials ?? 0));
  // These lines show full worths. Where something is held twice they add up to more than the head,
  // and the note at the end belongs to that difference.
  const lines = [
    t(`حساب‌ها: ${money.ofRials(cash)}`, `Accounts: ${money.ofRials(cash)}`, `الحسابات: ${money.ofRials(cash)}`),
    ...things.map(({ name, worth }) => `${name}: ${money.ofRials(worth ?? 0)}`),
  ];
  const head = t(`روی هم ${sum}.`, `${sum} altogether.`, `${sum} إجمالًا.`);
  return told([head, listed(lines), twice?.text].filter(Boolean).join('\n\n'), things, 'get_net_worth');
};

/**
 * A flat 30 days, not a month of the calendar.
 */
const monthMs = 30 * 86_400_000;

/** Accounts are worked out backwards from what came and went since. Of land only today's estimate is known. */
export function wealthAt(basis: Basis, at: number): number {
  const { now, db, owner, rates } = basis;
  const since = transactionsBetween(db, owner, new Date(at), new Date(now)).map(
    ({ transactionType, mablagh, currencyId }) => {
      const rials = rates.inRials(Number(mablagh), currencyId) ?? 0;
      // Kinds other than "daramad" and "hazine" are not in this table and count as 0, so they
      // leave the cash as it is.
      return { daramad: rials, hazine: -rials }[transactionType as string] ?? 0;
    },
  );
  // With 100 on the accounts now, and 30 received and 50 spent since, the sum is -20 and the cash
  // at that time was 120.
  return wealthOf(booksFor(basis, now)).cash - sumOf(since) + belongings(db, owner, now).worthAt(at).totalValue;
}

export const earlier: Tell = ({ basis, frame }) => {
  const { t, money, now, language } = basis;
  // It begins and ends at the same moment, so it passes as a time already over and keeps its own
  // name in the answer.
  const monthAgo = { from: now - monthMs, to: now - monthMs, name: t('یک ماه پیش', 'a month ago', 'قبل شهر') };
  const time = frame.time ?? monthAgo;
  // A time that has not begun has nothing to compare with.
  if (+time.from >= now) return;
  // Of a time that still goes on, its first day.
  const at = +time.to <= now ? +time.to : +time.from;
  // Both sides come from wealthAt. Taking wealthNow for the present would add land to one side
  // only and show it as a gain.
  const [before, present] = [wealthAt(basis, at), wealthAt(basis, now)];
  // The gap is shown without its sign, since the wording tells the direction. Equal sums count as
  // getting ahead.
  const [was, is, rest] = [before, present, Math.abs(present - before)].map((rials) => money.ofRials(rials));
  // A time still going on is named by the date of its first day, because the figure belongs to
  // that day and not to the whole period.
  const name = at === +time.to ? time.name : formatJalaliDateLong(at, language);
  return {
    ...told(
      present >= before
        ? t(
            `جلو رفته‌ای: حساب‌ها و دارایی‌هایت ${name} ${was} بود و الان ${is} است، ${rest} بیشتر. (بدون ملک)`,
            `You got ahead: your accounts and assets were worth ${was} (${name}) and are worth ${is} now, ${rest} more, without property.`,
            `تقدّمت: حساباتك وأصولك كانت ${was} (${name}) وهي الآن ${is}، أي أكثر بـ${rest}، دون العقارات.`,
          )
        : t(
            `عقب رفته‌ای: حساب‌ها و دارایی‌هایت ${name} ${was} بود و الان ${is} است، ${rest} کمتر. (بدون ملک)`,
            `You fell behind: your accounts and assets were worth ${was} (${name}) and are worth ${is} now, ${rest} less, without property.`,
            `تراجعت: حساباتك وأصولك كانت ${was} (${name}) وهي الآن ${is}، أي أقل بـ${rest}، دون العقارات.`,
          ),
      [],
      'get_net_worth',
    ),
    links: [{ title: t(...page.title), route: page.route }],
  };
};

/** "طلا و سکه‌مون خرج چند ماه خونه رو میده" */
export const lasts: Tell = ({ basis, things }) => {
  const { t, money, language, advice } = basis;
  const { spentMonthly } = advice;
  const rials = sumOf(things.map(({ worth }) => worth));
  // This also guards the division below: without a monthly spending there is no number of months
  // to tell.
  if (!spentMonthly || rials <= 0) return;
  const [sum, month] = [rials, spentMonthly].map((one) => money.ofRials(one));
  // Things worth 900 million against 200 million a month last 4.5 months.
  const months = formatNumber(rials / spentMonthly, { decimals: 1, language });
  return told(
    t(
      `خرج حدود ${months} ماه: روی هم ${sum} می‌ارزد و هر ماه حدود ${month} خرج داری.`,
      `About ${months} months: altogether it is worth ${sum}, and a month costs you about ${month}.`,
      `نحو ${months} أشهر: تساوي إجمالًا ${sum}، ومصروفك الشهري نحو ${month}.`,
    ),
    things,
  );
};
