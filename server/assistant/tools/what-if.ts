// "اگه حقوق امیر نیاد", "اگه اجاره بشه ۲۵", "اگه حقوقم ۲۰ درصد زیاد شه": what a month leaves over when something of it changes.
import { leftAtMonthEnd, purseOf } from '#core/model/advice/may-spend.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import { formatJalaliDateShort, formatJalaliMonthYear, jalaliMonthStart } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { signsIn } from '../gist/signs.ts';
import type { Question } from '../question.ts';
import type { Answer } from '../tool.ts';
import { costOf } from './cost.ts';
import { findDues, nameOfDue, sumOfDues } from './due-query.ts';
import { whoseIn } from './incomes/whose.ts';
import { leftAfterMonths, monthAfter, monthsUntil } from './months-ahead.ts';

/**
 * Holds kinds for both directions: withoutIncome() searches them for money coming in,
 * afterPayment() for money going out. The direction given to findDues() makes the difference.
 */
const expected: readonly OpenDue['kind'][] = ['aghsat', 'chek', 'talab', 'recurring'];

/** "حقوق امیر", and not what the list of dues calls it. */
const nameOf = (basis: Question['basis'], due: OpenDue): string =>
  due.kind === 'recurring' && due.title
    ? basis.t(`«${due.title}»`, `“${due.title}”`, `«${due.title}»`)
    : nameOfDue(basis, due);

const links = ({ basis: { t } }: Question) => [
  { title: t('تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات'), route: '/app/calendar' },
];

/** "اگه امیر بیکار بشه": what is missing each month from then on, and how long all that is there makes up for it. */
function withoutJob(question: Question, due: OpenDue, rials: number): Answer | undefined {
  const { t, money, advice } = question.basis;
  // Null means that it is not known what a month leaves over, and without that neither sentence
  // can be told. Zero is a valid figure and goes on.
  if (advice.capacity === null) return;
  const left = advice.capacity - rials;
  const { atHand } = advice;
  // With 60 million at hand, 10 set aside, 40 saved and 30 missing a month, (60 − 10 + 40) / 30
  // gives 3 months, rounded down. The inner bound keeps the result from going negative, the outer
  // one prevents a division by zero.
  const months = Math.floor(Math.max(atHand.rials - atHand.setAside + atHand.savings, 0) / Math.max(-left, 1));
  // The sign is dropped because the wording says whether money is left or missing. Rounding to
  // 10,000 rials turns 1,234,567 into 1,230,000.
  const [sum, rest] = [rials, Math.abs(left)].map((one) => money.ofRials(Math.round(one / roundTo) * roundTo));
  const name = nameOf(question.basis, due);
  return {
    text:
      left >= 0
        ? t(
            `بدون ${name} (${sum}) هم ماهی حدود ${rest} می‌ماند.`,
            `Without ${name} (${sum}), too, about ${rest} is left each month.`,
            `حتى من دون ${name} (${sum}) يبقى نحو ${rest} شهريًا.`,
          )
        : t(
            `بدون ${name} (${sum}) ماهی حدود ${rest} کم می‌آوری؛ موجودی و پس‌اندازت حدود ${months} ماه جبرانش می‌کند.`,
            `Without ${name} (${sum}) about ${rest} is missing each month; your money and savings make up for it for about ${months} months.`,
            `من دون ${name} (${sum}) ينقصك نحو ${rest} شهريًا؛ يغطيه مالك ومدخراتك نحو ${months} أشهر.`,
          ),
    links: links(question),
  };
}

/**
 * From two months on. "یک ماه" does not match, so a single month without pay stays with the
 * forecast for the end of one month.
 */
const severalMonths = /(?<!\p{L})(?:[2-9۲-۹]|دو|سه|چهار|پنج|شش|شیش|چند) ?ماه(?!\p{L})|\bmonths\b|أشهر|شهرين/u;

/** What is left at the end of the month in which it would have been spent. */
function withoutIncome(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money, language } = basis;
  // "اگه چک مینا نیاد" is about her cheque, whatever else is open with her.
  const found = findDues(question, question.has('cheques') ? ['chek'] : expected, true, 'in');
  // An income still to come goes before one that is late; the late one serves only when nothing
  // else is open.
  const due = found?.dues[0] ?? found?.late[0];
  if (!due || due.flow === 'out') return;
  // A salary at the end of this month is spent in the next.
  const months = Math.max(monthsUntil(basis, due.date), 1);
  // This already includes the income in question, which is why it is subtracted further down.
  const left = leftAfterMonths(basis, months);
  // Compared with undefined and not tested for truth, because exactly zero left is a proper
  // result.
  if (left === undefined) return;
  // Taken only after the due and the forecast are there; the returns above leave the times
  // untouched.
  for (const time of question.reading.times) question.take(time);
  const rials = sumOfDues(basis, [due]);
  // "نرگس سه ماه حقوق نگیره"
  const isLong = signsIn(question.reading).has('noJob') || severalMonths.test(question.reading.text);
  // Only a regular income can be missing month after month. A cheque or a loan given counts once,
  // however long the sentence says.
  if (due.kind === 'recurring' && isLong) return withoutJob(question, due, rials);
  // With 30 million left and an income of 45, the rest is −15, told as 15 million missing and 30
  // with the income.
  const rest = left - rials;
  const month = formatJalaliMonthYear(monthAfter(basis, months), language);
  // Rounded to ten rials, which is one toman, since money is told in tomans.
  const [sum, usual, still] = [rials, left, Math.abs(rest)].map((one) => money.ofRials(Math.round(one / 10) * 10));
  const name = nameOf(basis, due);
  return {
    text:
      rest >= 0
        ? t(
            `کم نمی‌آوری. بدون ${name} (${sum}) آخر ${month} حدود ${still} می‌ماند؛ با آن ${usual}.`,
            `You won’t run short. Without ${name} (${sum}) about ${still} is left at the end of ${month}; with it ${usual}.`,
            `لن ينقصك المال. من دون ${name} (${sum}) يبقى نحو ${still} في نهاية ${month}؛ ومعه ${usual}.`,
          )
        : t(
            `بدون ${name} (${sum}) آخر ${month} حدود ${still} کم می‌آوری؛ با آن ${usual} می‌ماند.`,
            `Without ${name} (${sum}) about ${still} is missing at the end of ${month}; with it ${usual} is left.`,
            `من دون ${name} (${sum}) ينقصك نحو ${still} في نهاية ${month}؛ ومعه يبقى ${usual}.`,
          ),
    links: links(question),
  };
}

/** The rent or a wage that costs or brings something else each month. */
function withOtherAmount(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, advice, recordsOf } = basis;
  // Ids of the pieces and of their parts together, so that a person's name can also lead to the
  // wage that belongs to them.
  const ids = new Set(reading.pieces.flatMap(({ named, parts }) => [...named, ...parts].map(({ id }) => id)));
  const rules = recordsOf('recurring-transaction', RecurringTransaction).filter(({ id }) => ids.has(id));
  // A rule named directly pushes aside those that are only parts of another piece; without such a
  // name all rules found remain.
  const called = reading.pieces.some(({ named }) => named.some(({ kind }) => kind === 'rule'))
    ? rules.filter(({ id }) => reading.pieces.some(({ named }) => named.some((one) => one.id === id)))
    : rules;
  // "میتونیم خونه با اجاره‌ی ۳۰ تومن بگیریم"
  const isOfRent = signsIn(reading).has('rents');
  // "حقوقم ۲۰ درصد زیاد شه" is one of the two.
  const { earners } = whoseIn(question);
  // Matches by whether the title contains the earner's name. When no title does, the choice falls
  // back to every rule that was called.
  const theirs = called.filter(({ title }) => earners.some(({ name }) => title?.includes(name)));
  const named = theirs.length > 0 ? theirs : called;
  // For a question about rent only rules with rent in their title count; the names of earners play
  // no part then.
  const own = isOfRent ? called.filter(({ title }) => ofRent.test(title ?? '')) : named;
  const [rule, ...others] = own;
  // Several rules may change together only if all of them are incomes, such as two wages. Two
  // expenses, or a wage and an expense, give no answer.
  const isMixed = others.length > 0 && own.some(({ transactionType }) => transactionType !== 'daramad');
  if (!rule || isMixed || advice.capacity === null) return;
  // The sum of all the chosen rules in rials. An amount whose currency has no rate counts as zero.
  const present = own.reduce(
    (sum, { mablagh, currencyId }) => sum + (basis.rates.inRials(readAmount(mablagh), currencyId) ?? 0),
    0,
  );
  const [count] = reading.counts;
  const isPercent = /درصد|%|٪|percent|بالم/.test(reading.text);
  const isLess = /کم|پایین|less|cut|نقص/.test(reading.text.replace(/کم‌? ?(?:می)?‌?(?:آ|ا)ر/g, ''));
  // With a percentage no amount is read, so the number of percent cannot be taken for a price.
  const cost = isPercent ? undefined : costOf(reading);
  if (!cost && !(isPercent && count)) return;
  // "۵ تومن زیاد شه" is more by that much, "بشه ۲۵ تومن" all of it.
  const isMore = cost !== undefined && cost < present && changes.test(reading.text);
  // From 20 million, "5 more" gives +5, "becomes 25" gives 25 − 20 = +5, and "20 percent less"
  // gives −4. An amount that is not below the present one is read as the new amount, even beside a
  // word like "more".
  const change = isMore
    ? cost * (isLess ? -1 : 1)
    : cost
      ? cost - present
      : (present * count!.value * (isLess ? -1 : 1)) / 100;
  // A higher income adds to what a month leaves; a higher expense takes away. With 10 million left
  // over, a rent raised by 5 leaves 5.
  const left = advice.capacity + (rule.transactionType === 'daramad' ? change : -change);
  question.takeAll();
  // More than one rule can only be incomes at this point, so the plural name fits.
  const name = others.length > 0 ? t('حقوق‌ها', 'the wages', 'الرواتب') : `«${rule.title}»`;
  // A capacity below zero is told as zero, because the sentence speaks of what is left now.
  const [was, is, usual, rest] = [present, present + change, Math.max(advice.capacity, 0), Math.abs(left)].map((one) =>
    money.ofRials(Math.round(one / roundTo) * roundTo),
  );
  // Rent without an "if" is asked as whether it can be afforded, so the answer opens with yes when
  // something is left and with no when it is not.
  const isWhether = isOfRent && !supposing.test(reading.text);
  const [yes, no] = isWhether ? [t('بله. ', 'Yes. ', 'نعم. '), t('نه. ', 'No. ', 'لا. ')] : ['', ''];
  return {
    text:
      left >= 0
        ? t(
            `${yes}اگر ${name} از ${was} به ${is} برسد، ماهی حدود ${rest} از درآمدت می‌ماند؛ حالا ${usual}.`,
            `${yes}If ${name} goes from ${was} to ${is}, about ${rest} of your income is left each month; now it is ${usual}.`,
            `${yes}إن تغيّر ${name} من ${was} إلى ${is}، يبقى من دخلك نحو ${rest} شهريًا؛ والآن ${usual}.`,
          )
        : t(
            `${no}اگر ${name} از ${was} به ${is} برسد، ماهی حدود ${rest} کم می‌آوری؛ حالا ${usual} می‌ماند.`,
            `${no}If ${name} goes from ${was} to ${is}, about ${rest} is missing each month; now ${usual} is left.`,
            `${no}إن تغيّر ${name} من ${was} إلى ${is}، ينقصك نحو ${rest} شهريًا؛ والآن يبقى ${usual}.`,
          ),
    links: links(question),
  };
}
/**
 * Tested against the titles of the rules, not against the question; there the sign 'rents'
 * decides.
 */
const ofRent = /اجاره|کرایه|rent|إيجار/iu;
/**
 * Bounded by \p{L}, so that "if" inside a longer word does not count.
 */
const supposing = /(?<!\p{L})(?:اگ[هر]|if|لو|إذا)(?!\p{L})/iu;
/**
 * "کم " has its space so that longer words such as "کمک" do not match.
 */
const changes = /زیاد|اضافه|بیشتر|گرون|بالا|روش|کمتر|کم |زاد|more|raise|less/u;
/** To a thousand tomans. */
const roundTo = 10_000;

/** "بعد از چک مبل چقدر میمونه", "هر دو چک پاس شه چی میمونه": at the end of the month in which the last of them is paid. */
function afterPayment(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money, language } = basis;
  const isOfBoth = signsIn(question.reading).has('both');
  // Dues that are already late are not looked at here, unlike in withoutIncome().
  const found = findDues(question, isOfBoth ? ['chek'] : expected, true, 'out')?.dues ?? [];
  // "Both" takes every cheque found, anything else only the first due. The last element then sets
  // the month, so the list has to be in order of date.
  const dues = isOfBoth ? found : found.slice(0, 1);
  const last = dues.at(-1);
  // May be 0, which means the end of the present month; withoutIncome() starts at 1 instead.
  const months = last ? monthsUntil(basis, last.date) : 0;
  // Undefined both when no due was found and when there is no forecast, so the one test below
  // covers both and makes `last!` hold afterwards.
  const left = last && leftAfterMonths(basis, months);
  if (left === undefined) return;
  const month = formatJalaliMonthYear(monthAfter(basis, months), language);
  // The forecast has the payments in it already. Their sum is only told and must not be subtracted
  // again.
  const [sum, rest] = [sumOfDues(basis, dues), Math.abs(left)].map((one) => money.ofRials(Math.round(one / 10) * 10));
  const name = dues.length > 1 ? t('چک‌ها', 'the cheques', 'الشيكات') : nameOf(basis, last!);
  return {
    text:
      left >= 0
        ? t(
            `بعد از ${name} (${sum}) و بقیه‌ی سررسیدها و خرج همیشگی، آخر ${month} حدود ${rest} می‌ماند.`,
            `After ${name} (${sum}), other dues and usual spending, about ${rest} is left at the end of ${month}.`,
            `بعد ${name} (${sum}) وبقية الاستحقاقات والإنفاق المعتاد يبقى نحو ${rest} في نهاية ${month}.`,
          )
        : t(
            `بعد از ${name} (${sum}) و بقیه‌ی سررسیدها و خرج همیشگی، آخر ${month} حدود ${rest} کم می‌آید.`,
            `After ${name} (${sum}), other dues and usual spending, about ${rest} is missing at the end of ${month}.`,
            `بعد ${name} (${sum}) وبقية الاستحقاقات والإنفاق المعتاد ينقص نحو ${rest} في نهاية ${month}.`,
          ),
    links: links(question),
  };
}

/** "چک مبل بیفته اسفند، بهمن چقدر میمونه": at the end of the month in which it would have been paid. */
function withoutPayment(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money, language } = basis;
  // Only the first outgoing cheque is moved, and it is not checked to which month; the answer
  // speaks of the month it leaves.
  const [due] = findDues(question, ['chek'], true, 'out')?.dues ?? [];
  const months = due ? monthsUntil(basis, due.date) : 0;
  const left = due && leftAfterMonths(basis, months);
  if (left === undefined) return;
  const month = formatJalaliMonthYear(monthAfter(basis, months), language);
  const rials = sumOfDues(basis, [due!]);
  // The forecast counts the cheque as paid, so putting it off adds it back: 8 million left and a
  // cheque of 20 make 28 without it.
  const [sum, without, usual] = [rials, left + rials, left].map((one) => money.ofRials(Math.round(one / 10) * 10));
  const name = nameOf(basis, due!);
  return {
    text: t(
      `اگر ${name} (${sum}) عقب بیفتد، آخر ${month} حدود ${without} می‌ماند؛ با پرداختش ${usual}.`,
      `If ${name} (${sum}) is put off, about ${without} is left at the end of ${month}; if it is paid, ${usual}.`,
      `إن تأجّل ${name} (${sum}) يبقى نحو ${without} في نهاية ${month}؛ وإن دُفع ${usual}.`,
    ),
    links: links(question),
  };
}

/** "اگه خرجامون ۲۰ درصد زیاد شه": all that a month costs. */
function withOtherSpending(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, advice } = basis;
  const { capacity, spentMonthly } = advice;
  // "Half" in Persian carries no number, so it stands for 50; otherwise the first count in the
  // sentence is the percentage.
  const percent = /(?<!\p{L})نصف/u.test(reading.text) ? 50 : reading.counts[0]?.value;
  // A percentage of zero is turned away along with a missing one, as there would be nothing to
  // compare.
  if (capacity === null || spentMonthly === null || !percent) return;
  // Twenty percent of 40 million a month is 8 million.
  const change = (spentMonthly * percent) / 100;
  // "کم" must end there or go on as "کمتر", so "کمک" does not count. "نصف" belongs here too: half
  // is always less.
  const isLess = /کم(?:تر)?(?!\p{L})|نصف|پایین|less|half|نقص/u.test(reading.text);
  // Spending less leaves more. With 5 million left over, 8 more spent gives −3, told as 3 million
  // missing.
  const left = isLess ? capacity + change : capacity - change;
  const way = isLess ? t('کمتر', 'less', 'أقل') : t('بیشتر', 'more', 'أكثر');
  question.takeAll();
  const [sum, rest, usual] = [change, Math.abs(left), Math.max(capacity, 0)].map((one) =>
    money.ofRials(Math.round(one / roundTo) * roundTo),
  );
  return {
    text:
      left >= 0
        ? t(
            `ماهی ${sum} ${way} خرج می‌کنی و حدود ${rest} از درآمدت می‌ماند؛ حالا ${usual}.`,
            `You spend ${sum} ${way} a month, and about ${rest} of your income is left; now it is ${usual}.`,
            `تنفق ${sum} ${way} شهريًا ويبقى من دخلك نحو ${rest}؛ والآن ${usual}.`,
          )
        : t(
            `ماهی ${sum} ${way} خرج می‌کنی و حدود ${rest} کم می‌آوری؛ حالا ${usual} می‌ماند.`,
            `You spend ${sum} ${way} a month, and about ${rest} is missing; now ${usual} is left.`,
            `تنفق ${sum} ${way} شهريًا وينقصك نحو ${rest}؛ والآن يبقى ${usual}.`,
          ),
    links: links(question),
  };
}

/** "روزی ۲۰۰ تومن خرج کنیم تا آخر ماه چقدر میمونه": instead of what is usual. */
function atRate(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, advice, now } = basis;
  const cost = costOf(reading);
  const isWeekly = question.has('aWeek');
  // An amount alone is not enough; it needs "a day" or "a week" beside it. If both are there, the
  // week wins.
  if (!cost || !(isWeekly || question.has('aDay'))) return;
  // Counts from today up to the first of next month, today included in full. On the 20th of a
  // month of 30 days that is 11, and on its last day 1.
  const days = dayNumber(jalaliMonthStart(monthAfter(basis, 1))) - dayNumber(now);
  // 700,000 a week over 11 days is 700,000 / 7 × 11 = 1,100,000.
  const spent = isWeekly ? (cost / 7) * days : cost * days;
  const usual = leftAtMonthEnd(purseOf(advice, true));
  // The usual spending is already out of the month-end figure, so it is added back before the new
  // rate is subtracted: 5 million + 3 − 4 leaves 4.
  const left = usual + advice.usualThisMonth - spent;
  question.takeAll();
  const [each, rest, before] = [cost, Math.abs(left), usual].map((one) => money.ofRials(Math.round(one / 10) * 10));
  const rate = isWeekly ? t('هفته‌ای', 'a week', 'أسبوعيًا') : t('روزی', 'a day', 'يوميًا');
  return {
    text:
      left >= 0
        ? t(
            `با ${rate} ${each} خرج، آخر ماه بعد از سررسیدها حدود ${rest} می‌ماند؛ با خرج همیشگی ${before}.`,
            `Spending ${each} ${rate}, about ${rest} is left at month end after dues; with your usual spending ${before}.`,
            `بإنفاق ${each} ${rate} يبقى نحو ${rest} في نهاية الشهر بعد الاستحقاقات؛ ومع إنفاقك المعتاد ${before}.`,
          )
        : t(
            `با ${rate} ${each} خرج، آخر ماه حدود ${rest} کم می‌آوری.`,
            `Spending ${each} ${rate}, about ${rest} is missing at month end.`,
            `بإنفاق ${each} ${rate} ينقصك نحو ${rest} في نهاية الشهر.`,
          ),
    links: links(question),
  };
}

/** "کی پولمون تموم میشه": at what is usually spent, before anything comes in. */
function untilEmpty(question: Question): Answer | undefined {
  const { t, advice, now, language } = question.basis;
  const { runway, nextIncome } = advice;
  // Null means that no end is known, and then no day can be named. Zero goes on and names today.
  if (runway === null) return;
  // The day is today plus the runway. The next income is only told beside it and does not lengthen
  // the runway.
  const [day, income] = [startOfDay(now, runway), nextIncome.date].map((date) =>
    formatJalaliDateShort(date, now, language),
  );
  return {
    text: t(
      `با خرج همیشگی و بعد از سررسیدها، پول دمِ دستت حدود ${runway} روز می‌رسد، تا ${day}؛ درآمد بعدی‌ات ${income} می‌آید.`,
      `At your usual spending and after dues, the money at hand lasts about ${runway} days, until ${day}; your next income comes on ${income}.`,
      `بإنفاقك المعتاد وبعد الاستحقاقات يكفي مالك نحو ${runway} يومًا، حتى ${day}؛ يصل دخلك القادم في ${income}.`,
    ),
    links: links(question),
  };
}

/**
 * The keys are the values that the argument `of` can have, so a new kind of question needs an
 * entry here.
 */
const tellers: Readonly<Record<string, (question: Question) => Answer | undefined>> = {
  missing: withoutIncome,
  other: withOtherAmount,
  after: afterPayment,
  put_off: withoutPayment,
  spending: withOtherSpending,
  rate: atRate,
  runway: untilEmpty,
};

/**
 * A missing or unknown `of` finds no teller, and the result is undefined, the same as when a
 * teller lacks the figures it needs.
 */
export const whatIf = (question: Question): Answer | undefined => tellers[String(question.args.of)]?.(question);
