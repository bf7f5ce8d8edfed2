// What is asked of several cheques, loans or debts together: of those that are late, of all that is due in some time, or from
// which account each is paid.
import { dayMs, dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { duesUntil } from '../../once.ts';
import type { Question } from '../../question.ts';
import { listed } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import { isAffordableMonthly } from '../afford.ts';
import { debtTools } from '../debts.ts';
import { lateOf, nextAfter } from '../due-lines.ts';
import { dayOfDue, hasMoved, lineOfDue, sumOfDues } from '../due-query.ts';
import { dueTools } from '../dues.ts';
import { shareOfWages } from '../movements/of-wages.ts';
import { outlookTools } from '../outlook.ts';
import { askedBy, type Saying } from '../things/asked.ts';
import { sharedWith } from '../things/groups.ts';
import { saidWith } from '../things/thing.ts';
import type { Entry } from './entries.ts';
import { factOf } from './one.ts';

/**
 * What each row of the table below is given. An undefined `flow` means that no direction was said:
 * several functions then take 'out', while the late ones are told for both sides. An empty
 * `periods` sets no limit of time.
 */
export interface Asked {
  readonly question: Question;
  readonly sayings: readonly Saying[];
  readonly entries: readonly Entry[];
  readonly flow: OpenDue['flow'] | undefined;
  readonly periods: readonly Period[];
  /** No kind of them was named: then the rent counts, too. */
  readonly isAny: boolean;
}

/**
 * Compares whole days, with the first included and the last not: a period from day 10 to day 13
 * takes in 10, 11 and 12. Without periods each day passes, so a function that needs a time has to
 * check for it itself.
 */
const isIn =
  (periods: readonly Period[]) =>
  (day: OpenDue['date']): boolean =>
    periods.length === 0 ||
    periods.some(({ from, to }) => dayNumber(from) <= dayNumber(day) && dayNumber(day) < dayNumber(to));

const byDay = (a: OpenDue, b: OpenDue) => dayNumber(a.date) - dayNumber(b.date);

/** "کسی هست موعدش گذشته باشه و پول منو نداده باشه؟" */
function lateOnes({ question: { basis }, entries, flow }: Asked): string {
  const { t, money, now } = basis;
  // What falls due today is not late yet, since the comparison is strict.
  const late = entries
    .filter((entry) => flow === undefined || entry.flow === flow)
    .flatMap(({ dues }) => dues.filter(({ date }) => dayNumber(date) < dayNumber(now)))
    .sort(byDay);
  if (late.length === 0) return t('چیزی عقب نیفتاده است.', 'Nothing is overdue.', 'لا شيء متأخر.');
  // Payments to make come before those to receive, and a side with nothing late is dropped. Where
  // a direction was said, the entries of the other one are already gone.
  const sides = (['out', 'in'] as const).flatMap((side) => {
    const those = late.filter((due) => due.flow === side);
    const sum = money.ofRials(sumOfDues(basis, those));
    if (those.length === 0) return [];
    const head =
      side === 'out'
        ? t(`${sum} عقب افتاده است:`, `${sum} is overdue:`, `${sum} متأخرة:`)
        : t(`${sum} هنوز به تو نرسیده است:`, `${sum} has not reached you yet:`, `${sum} لم تصلك بعد:`);
    return [[head, listed(those.map((due) => lineOfDue(basis, due)))].join('\n\n')];
  });
  return sides.join('\n\n');
}

/** "قسط‌ها از کدوم کارت کم میشه؟" */
function accountsOf({ entries }: Asked): string | undefined {
  // Entries for which no account is known add no line. If none is left, undefined lets `toldOfAll`
  // try the later rows instead of answering with an empty list.
  const lines = entries
    .filter(({ isOpen, flow }) => isOpen && flow === 'out')
    .flatMap((entry) => factOf(entry, 'account', 'which') ?? []);
  return lines.length > 0 ? listed(lines) : undefined;
}

/** "قسط‌هامون روی چه روزایی از ماهه؟" */
function daysOf({ entries }: Asked): string | undefined {
  const lines = entries
    .filter(({ isOpen, flow }) => isOpen && flow === 'out')
    .flatMap((entry) => factOf(entry, 'monthDay') ?? []);
  return lines.length > 0 ? listed(lines) : undefined;
}

/** "امسال چند تا چک کشیدم؟": by the day on which they were written. */
function written({ question: { basis }, entries, flow, periods }: Asked): string {
  const { t, money, now, language } = basis;
  const isThen = isIn(periods);
  // Whether the cheque is still open plays no part, so cashed ones count as well. One without a
  // day of writing is left out even when no time was named.
  const found = entries.filter(
    ({ kind, writtenOn, flow: own }) => kind === 'cheque' && own === (flow ?? 'out') && writtenOn && isThen(writtenOn),
  );
  // The first of `sums` is the full amount of the cheque. `left` would give 0 for those already
  // settled.
  const sum = money.ofRials(found.reduce((total, { sums }) => total + sums[0]!, 0));
  const count = found.length;
  if (count === 0)
    return t('در آن مدت چکی ثبت نشده است.', 'No cheque is recorded for that time.', 'لا شيك مسجل لتلك المدة.');
  const lines = found
    .toSorted((a, b) => Date.parse(a.writtenOn!) - Date.parse(b.writtenOn!))
    .map(
      ({ name, sums, writtenOn }) =>
        `${name}: ${money.ofRials(sums[0]!)}${t('، ', ', ', '، ')}${formatJalaliDateShort(writtenOn!, now, language)}`,
    );
  return [
    t(`${count} چک، روی هم ${sum}:`, `${count} cheques, ${sum} altogether:`, `${count} شيكات، ${sum} إجمالًا:`),
    listed(lines),
  ].join('\n\n');
}

/**
 * Needs a word for more, less or heavier together with a separate "or", in either order: «بهمن
 * بیشتر باید بدیم یا دی» fits, and so does «بهمن یا دی بیشتر». A question with only one of the two
 * does not.
 */
const comparing = /(?:بیشتر|کمتر|سنگین)\S*.* یا |(?<!\p{L})یا .*(?:بیشتر|کمتر|سنگین)/u;

/** "تو بهمن کیا باید بهمون پول پس بدن؟" */
function dueThen({ question: { basis, text }, entries, flow = 'out', periods, isAny }: Asked): string | undefined {
  const { t, money, now } = basis;
  // The rent and a loan have no end that anybody means.
  if (periods.some(({ to }) => +to <= now) || (periods.length === 0 && entries.some(({ kind }) => kind === 'loan')))
    return;
  const isThen = isIn(periods);
  // Without periods this is minus infinity, so it may be used only where `periods` is known to
  // hold something, as in the branch below.
  const until = Math.max(...periods.map(({ to }) => +to));
  // "چیزی هست که فردا باید پرداخت شه؟": the rent, too.
  const dues =
    isAny && flow === 'out' && periods.length > 0
      ? duesUntil(basis, startOfDay(until, -1))
      : entries.flatMap((entry) => entry.dues);
  // The filter makes a new array, so sorting it leaves the entries' own lists of dues as they
  // were.
  const found = dues.filter((due) => due.flow === flow && isThen(due.date)).sort(byDay);
  // Dues for which `hasMoved` holds stay in the list but leave the sum, unless nothing else was
  // found. With dues of 3 and 2 of which the second has moved, the head says 3 and both lines are
  // shown; had both moved, it would say 5.
  const open = found.filter((due) => !hasMoved(basis, due));
  const sum = money.ofRials(sumOfDues(basis, open.length > 0 ? open : found));
  if (found.length === 0 && flow === 'in')
    return t('در آن مدت پولی به تو نمی‌رسد.', 'No money is due to you then.', 'لا مال يصلك حينها.');
  if (found.length === 0) {
    const [day, ...others] = periods;
    // The next payment is offered only when one single day was asked about.
    const next = day?.kind === 'day' && others.length === 0 ? nextAfter(basis, day.from) : '';
    const none = t('در آن مدت چیزی برای پرداخت نداری.', 'You have nothing to pay then.', 'لا شيء تدفعه حينها.');
    return [none, next].filter(Boolean).join('\n\n');
  }
  // "بهمن بیشتر باید بدیم یا دی"
  const [one, other, ...more] = periods;
  // Compares exactly two periods, and by `open`, so dues that have moved weigh on neither side.
  if (one && other && more.length === 0 && comparing.test(text)) {
    const sides = [one, other]
      .map((period) => ({
        name: period.name,
        rials: sumOfDues(
          basis,
          open.filter(({ date }) => isIn([period])(date)),
        ),
      }))
      .sort((a, b) => b.rials - a.rials);
    const [most] = sides;
    return [
      t(`${most!.name} بیشتر است.`, `It is more in ${most!.name}.`, `الأكثر في ${most!.name}.`),
      listed(sides.map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`)),
    ].join('\n\n');
  }
  const head =
    flow === 'in'
      ? t(`${sum} به تو می‌رسد.`, `${sum} is due to you.`, `يصلك ${sum}.`)
      : t(`${sum} باید بپردازی.`, `You have ${sum} to pay.`, `عليك دفع ${sum}.`);
  // "تا آخر دی چه پرداخت‌هایی داریم": what is late has to be paid by then, too.
  const isFromNow = periods.length > 0 && periods.every(({ from }) => dayNumber(from) <= dayNumber(now));
  // Late payments are added only to what is to be paid, and only when each period has begun by
  // today. Those inside a period are in `found` already and must not appear twice: on day 15, a
  // due of day 12 is added for a period starting today, but not for one that began on day 10. The
  // sum in the head does not include them.
  const late =
    flow === 'out' && isFromNow
      ? dues.filter((due) => due.flow === flow && dayNumber(due.date) < dayNumber(now) && !isThen(due.date))
      : [];
  return [head, listed(found.map((due) => lineOfDue(basis, due))), lateOf(basis, late)].filter(Boolean).join('\n\n');
}

/** "از حقوقمون ماهی چقدش میره پای قسط" */
function aMonth({ question, sayings }: Asked): string | undefined {
  // A share of wages that can be told directly answers alone. Otherwise the month's instalments
  // are told, followed by their share of income if that was asked for.
  const ofWages = shareOfWages(question);
  if (ofWages) return ofWages.text;
  const isOfWage = saidWith(sayings, 'ofWage').length > 0;
  const share =
    isOfWage || question.has('income', 'share') ? debtTools.get_dues_share.answer(question)?.text : undefined;
  const sum = dueTools.list_installments.answer(question.with({ about: 'month' }))?.text;
  // If neither part has text the result is an empty string, which `toldOfAll` treats as no answer.
  return [sum, share].filter(Boolean).join(' ');
}

/** "تا آخر بهمن چقد باید بدم چقد باید بگیرم، تهش چی میمونه؟" */
function bothWays({ question: { basis }, entries: _, periods }: Asked): string | undefined {
  const { t, money, now, advice } = basis;
  // No periods give minus infinity here, which the next line turns away along with times that are
  // over.
  const until = Math.max(...periods.map(({ to }) => +to));
  if (until <= now || periods.length === 0) return;
  // Taken from everything that falls due and not from the entries, so a kind that was named does
  // not narrow it. The end of a period is not part of it, hence the step back by one day. The
  // start of the periods is not looked at.
  const dues = duesUntil(basis, startOfDay(until, -1));
  const sumOf = (flow: OpenDue['flow']) =>
    sumOfDues(
      basis,
      dues.filter((due) => due.flow === flow),
    );
  const [toPay, toCome] = [sumOf('out'), sumOf('in')];
  // What is set aside is not free to pay with. With 50 at hand, 10 of it set aside, 30 to pay and
  // 20 to come, 40 is named as available and 30 as left. The result may fall below zero and is
  // passed on as it is.
  const own = advice.atHand.rials - advice.atHand.setAside;
  const [pay, come, has, left] = [toPay, toCome, own, own + toCome - toPay].map((sum) => money.ofRials(sum));
  return t(
    `${pay} باید بپردازی و ${come} به تو می‌رسد. با ${has} که در دسترس داری، ${left} می‌ماند؛ خرج روزانه در آن نیست.`,
    `You have ${pay} to pay, and ${come} is due to you. With the ${has} at hand, ${left} is left, before everyday spending.`,
    `عليك دفع ${pay} ويصلك ${come}. مع ${has} المتاحة يبقى ${left}، دون الإنفاق اليومي.`,
  );
}

/** "از اول سال چقدر قسط داده‌ایم؟" */
function paidThen({ question: { basis }, entries, flow = 'out', periods }: Asked): string | undefined {
  const { t, money } = basis;
  const isThen = isIn(periods);
  // Settled entries are kept on purpose of the question: what was paid off in that time was paid
  // as well.
  const paid = entries
    .filter((entry) => entry.flow === flow)
    .map(({ name, payments }) => {
      const then = payments.filter(({ at }) => isThen(at));
      // The count decides whether a name is listed, not the sum, because a payment that could not
      // be converted has 0 rials and was made all the same.
      return { name, count: then.length, rials: then.reduce((sum, { rials }) => sum + rials, 0) };
    })
    .filter(({ count }) => count > 0);
  const total = money.ofRials(paid.reduce((sum, { rials }) => sum + rials, 0));
  if (paid.length === 0)
    return t('در آن مدت پرداختی ثبت نشده است.', 'No payment is recorded for that time.', 'لا دفعة مسجلة لتلك المدة.');
  const lines = paid
    .toSorted((a, b) => b.rials - a.rials)
    .map(({ name, count, rials }) =>
      t(
        `${name}: ${money.ofRials(rials)} در ${count} نوبت`,
        `${name}: ${money.ofRials(rials)} in ${count} payments`,
        `${name}: ${money.ofRials(rials)} على ${count} دفعات`,
      ),
    );
  const head = t(`روی هم ${total} پرداخت شده است.`, `${total} was paid in all.`, `دُفع ${total} إجمالًا.`);
  return [head, listed(lines)].join('\n\n');
}

/** "کدوم چکمون زودتر می‌رسد؟" */
function firstOf({ question: { basis }, entries, flow = 'out' }: Asked): string | undefined {
  // Today still counts as coming, while overdue payments are passed over. With nothing ahead the
  // result is undefined and later rows get their turn.
  const [first] = entries
    .flatMap(({ dues }) => dues.filter((due) => due.flow === flow && dayNumber(due.date) >= dayNumber(basis.now)))
    .sort(byDay);
  return first && `${lineOfDue(basis, first)}.`;
}

/** "تا عید بی‌بدهی می‌شیم؟" */
function debtFree({ question: { basis }, entries, periods }: Asked): string | undefined {
  const { t, now, language } = basis;
  // The latest outgoing due of the entries stands for the day on which the debts end.
  const last = entries
    .flatMap(({ dues }) => dues.filter(({ flow }) => flow === 'out'))
    .sort(byDay)
    .at(-1);
  if (!last) return t('هیچ بدهی‌ای باز نیست.', 'You have no open debts.', 'لا ديون مفتوحة عليك.');
  const day = formatJalaliDateShort(last.date, now, language);
  const until = Math.max(...periods.map(({ to }) => +to));
  // Strictly before, because the end of a period lies outside it: with an end at day 30, a last
  // payment on day 29 gives yes and one on day 30 gives no. Without periods the value means
  // nothing, and the sentences below leave it out.
  const yes = dayNumber(last.date) < dayNumber(until) ? t('بله. ', 'Yes. ', 'نعم. ') : t('نه. ', 'No. ', 'لا. ');
  return t(
    `${periods.length > 0 ? yes : ''}اگر همه را سر وقت بدهی، آخری «${last.title}» است: ${day}.`,
    `${periods.length > 0 ? yes : ''}If all is paid on time, the last one is “${last.title}”: ${day}.`,
    `${periods.length > 0 ? yes : ''}إذا دُفع كل شيء في موعده، فالأخير «${last.title}»: ${day}.`,
  );
}

/** "قسطا رو بدیم چقد میمونه برا خرج این ماه؟" */
const leftAfter = ({ question }: Asked) => outlookTools.analyze_cashflow_forecast.answer(question)?.text;

/** "نام کسانی که به ما بدهکارند، با مبلغ و موعد" */
function everyone({ question: { basis }, entries, sayings, flow = 'out' }: Asked): string | undefined {
  const { t, money } = basis;
  // To a bank one owes nothing of which one would ask "to whom".
  const isOfPeople = flow === 'out' && saidWith(sayings, 'who').length > 0;
  // Cheques are left out for both directions. Loans are left out only when it is asked to whom
  // money is owed; a loan to somebody still shows among what is to come.
  const open = entries.filter(
    ({ isOpen, flow: own, kind }) => isOpen && own === flow && kind !== 'cheque' && !(isOfPeople && kind === 'loan'),
  );
  // A loan between people leads with the person and puts its title in quotes; other entries have
  // just their name. The day is that of the first due, and is missing where none is known.
  const lines = open.map(({ name, who, left, dues: [next] }) => {
    const day = next ? `${t('، ', ', ', '، ')}${dayOfDue(basis, next.date)}` : '';
    return who ? `${who}: ${money.ofRials(left)} («${name}»)${day}` : `${name}: ${money.ofRials(left)}${day}`;
  });
  // Shares in groups are no entries, so they are fetched separately and appended. The direction is
  // told by the choice of list, which is why the sign of the sum is dropped.
  const shared = isOfPeople || flow === 'in' ? sharedWith(basis, flow === 'out') : [];
  lines.push(...shared.map(({ name, group, rials }) => `${name}: ${money.ofRials(Math.abs(rials))} («${group}»)`));
  return lines.length > 0 ? listed(lines) : undefined;
}

/** "ششم بهمن باید پولی بگیریم یا بدهیم؟" */
function onDay(asked: Asked): string | undefined {
  const [period, ...others] = asked.periods;
  // Fits one single day only. For a month or for several days it gives undefined, and the row for
  // both directions further down can answer.
  if (period?.kind !== 'day' || others.length > 0) return;
  const isThen = isIn(asked.periods);
  // Takes both directions whatever `flow` says, since the question is which of the two it will be.
  const found = asked.entries.flatMap(({ dues }) => dues.filter(({ date }) => isThen(date)));
  const { basis } = asked.question;
  const { t } = basis;
  if (found.length === 0)
    return t('برای آن روز چیزی ثبت نشده است.', 'Nothing is recorded for that day.', 'لا شيء مسجل لذلك اليوم.');
  const sides = found.map((due) =>
    due.flow === 'in'
      ? t(`می‌گیری: ${lineOfDue(basis, due)}`, `To get: ${lineOfDue(basis, due)}`, `تستلم: ${lineOfDue(basis, due)}`)
      : t(`می‌دهی: ${lineOfDue(basis, due)}`, `To pay: ${lineOfDue(basis, due)}`, `تدفع: ${lineOfDue(basis, due)}`),
  );
  return listed(sides);
}

/** "دی سنگین‌تره یا بهمن؟" */
function heavier({ question: { basis }, entries, flow = 'out', periods }: Asked): string | undefined {
  const { t, money } = basis;
  // A comparison needs two sides, so any other number of periods is left to the later rows.
  if (periods.length !== 2) return;
  const months = periods.map((period) => {
    const isThen = isIn([period]);
    const dues = entries.flatMap((entry) => entry.dues.filter((due) => due.flow === flow && isThen(due.date)));
    return { name: period.name, rials: sumOfDues(basis, dues) };
  });
  // Sorted as a copy, so the list below keeps the periods in the order in which they were given.
  const [most] = months.toSorted((a, b) => b.rials - a.rials);
  return [
    t(`${most!.name} سنگین‌تر است.`, `${most!.name} is heavier.`, `${most!.name} أثقل.`),
    listed(months.map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`)),
  ].join('\n\n');
}

/** "بدهی‌هامونو از کوچیک به بزرگ ردیف کن" */
function inSizes({ question: { basis, text }, entries, flow = 'out' }: Asked): string {
  // An open entry whose rest could not be converted has 0 left, and is dropped here rather than
  // ranked as the smallest.
  const open = entries.filter((entry) => entry.isOpen && entry.flow === flow && entry.left > 0);
  // Only the words "from large" turn the order round; without them it runs from small to large.
  const isFalling = text.includes('از بزرگ');
  return listed(
    open
      .toSorted((a, b) => (isFalling ? b.left - a.left : a.left - b.left))
      .map(({ thing, left }) => `${thing.title}: ${basis.money.ofRials(left)}`),
  );
}

/** "پارسال همین موقع چقدر بدهی داشتیم؟": of loans each payment has its day. */
function formerly({ question: { basis }, entries, periods }: Asked): string | undefined {
  const { t, money, now } = basis;
  const [period] = periods;
  // The time asked about must have begun at least 20 days ago. Anything nearer, or no time at all,
  // is left to other rows.
  if (!period || +period.from > now - 20 * dayMs) return;
  // A period that still runs is cut off at this moment, so that nothing later than now is counted.
  const at = Math.min(+period.to, now);
  const loans = entries.filter(({ kind, flow }) => kind === 'loan' && flow === 'out');
  // What was owed then is rebuilt as the whole less the payments made by that day. A loan of 120
  // with 30 paid by then counts as 90; if 60 is left today, the answer is 30 less. Loans that
  // began later, or whose start is unknown, are missing here but still count in today's sum.
  // Settled ones belong here, as they may have been open at the time.
  const before = loans
    .filter(({ startedAt }) => startedAt !== undefined && Date.parse(startedAt) <= at)
    .map(({ sums, payments }) => {
      const paid = payments
        .filter((payment) => Date.parse(payment.at) <= at)
        .reduce((sum, { rials }) => sum + rials, 0);
      // Payments can add up to more than the whole, and one overpaid loan must not lower the sum
      // of the others.
      return Math.max(sums[0]! - paid, 0);
    })
    .reduce((sum, rials) => sum + rials, 0);
  const today = loans.reduce((sum, { left }) => sum + left, 0);
  const [then, present, change] = [before, today, Math.abs(before - today)].map((rials) => money.ofRials(rials));
  const head =
    today <= before
      ? t(`بدهی وام و قسط‌هایت ${change} کمتر شده است.`, `You owe ${change} less on loans.`, `نقص دين قروضك ${change}.`)
      : t(
          `بدهی وام و قسط‌هایت ${change} بیشتر شده است.`,
          `You owe ${change} more on loans.`,
          `زاد دين قروضك ${change}.`,
        );
  return `${head} ${t(
    `${period.name}: ${then}؛ حالا: ${present}.`,
    `${period.name}: ${then}; now: ${present}.`,
    `${period.name}: ${then}؛ الآن: ${present}.`,
  )}`;
}

/** "یه وام ۱۰۰ میلیونی با قسط ۴ میلیون، از پسش برمیایم؟": held against what a month leaves over. */
function newLoan({ question: { basis, reading } }: Asked): string | undefined {
  // Where a figure can be read in several ways, the last reading is taken before the plain one.
  // Figures without a value become 0 and are dropped, or the minimum below would pick them.
  const sums = reading.amounts.map(({ rials, unclear }) => unclear.at(-1) ?? rials ?? 0).filter((rials) => rials > 0);
  // The smallest figure is taken as the monthly payment: of 100 million and 4 million, 4 million
  // is tested. A single figure is tested as it stands.
  return sums.length > 0 ? isAffordableMonthly(basis, Math.min(...sums)) : undefined;
}

const inOrder = ({ question }: Asked) => debtTools.analyze_debt_plan.answer(question.with({ about: 'order' }))?.text;

/**
 * The order of the rows matters, as the first one that fits and yields text wins. Narrow questions
 * stand before broad ones, and the last row accepts so many words that it would swallow those
 * after it. Rows for money owed to the household set `flow` to 'in' themselves. With a time named,
 * the first of these gives way and `dueThen` answers.
 */
const asked: readonly (readonly [needs: string, tell: (asked: Asked) => string | undefined])[] = [
  ['order', inOrder],
  ['both !compare', onDay],
  ['newLoan amount can/may/enough/covered/manage', newLoan],
  ['paidThen', paidThen],
  ['toUs who', (asked) => (asked.periods.length > 0 ? undefined : everyone({ ...asked, flow: 'in' }))],
  ['toUs !paid', (asked) => dueThen({ ...asked, flow: 'in' })],
  ['debtFree', debtFree],
  ['soonest/next !sum !must', firstOf],
  ['left loans/cheques/dues sum paid/may/must/after !steps !count', leftAfter],
  ['remains', leftAfter],
  ['who owed/owing', everyone],
  ['both sum/list !compare', bothWays],
  ['heavier', heavier],
  ['sorted owing/loans/cheques', inSizes],
  ['former', formerly],
  ['compare more/less', () => undefined],
  ['late !accounts', lateOnes],
  ['accounts loans', accountsOf],
  ['monthDays loans', daysOf],
  ['loans aMonth/ofWage/ofAMonth', aMonth],
  ['written count/howMany/sum/steps/list !must !may !bounced !covered !late', written],
  ['must/dues/who/list/sum/when/which/cheques/loans', dueThen],
];

/**
 * Undefined means that no row had an answer. In index.ts `ofNamed` turns that into null, which
 * ends the search there, while `ofAll` passes it on.
 */
export function toldOfAll(all: Asked): string | undefined {
  for (const [needs, tell] of asked) {
    const text = askedBy(needs, all.sayings) ? tell(all) : undefined;
    if (text) return text;
  }
}
