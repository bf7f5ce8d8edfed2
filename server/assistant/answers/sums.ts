// What was spent or earned in a time: how much, how often, which payments, and how much a month.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { addMonths, formatJalaliMonthYear, jalaliMonthStart, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { rialsOf } from '#core/model/money.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { entriesOf, type Found, flowOf, lineOf, linkTo, noneThen, rowOf, sumOf } from '../books/entries.ts';
import { kindsSaid } from '../books/held.ts';
import { isOfLoan } from '../books/matters.ts';
import { isAllIncome } from '../books/names.ts';
import type { Stretch } from '../books/recorded.ts';
import { type Answer, type Asked, formRows, type Mark, type SlotName, type Tell } from '../form.ts';
import { read } from '../referring-words.ts';
import { dayOf, isAnswer, listed } from '../say.ts';
import type { Per } from '../slots/calendar.ts';
import { namesNothing } from '../slots/slots.ts';
import { wordsOf } from '../words/spelling.ts';
import { rulesOf, wageOf } from './payment.ts';

/** In rials; what rates round off is nothing to tell. */
const leastTold = 10_000;

/** Home and reports add up all that is in the books: who compares hears why that is more. */
function booksNote({ db, owner, t, money, rates }: Basis, { flow, period, rials, name }: Found): string {
  if (name) return '';
  const booked = transactionsBetween(db, owner, period.from, period.to)
    .filter(({ transactionType, includeInReport }) => transactionType === flow && includeInReport)
    .reduce((total, one) => total + (rialsOf(one, rates) ?? 0), 0);
  if (booked - rials < leastTold) return '';
  const [all, more] = [booked, booked - rials].map((sum) => money.ofRials(sum));
  return flow === 'hazine'
    ? t(
        ` گزارش‌ها ${all} نشان می‌دهند؛ ${more} از آن خرج نیست، مثل قرض، پس‌انداز یا خریدی که پس دادی.`,
        ` Reports show ${all}; ${more} of it is not spending, such as a loan, savings or a purchase you returned.`,
        ` تعرض التقارير ${all}؛ منها ${more} ليس إنفاقًا، مثل قرض أو ادخار أو مشتريات أعدتها.`,
      )
    : t(
        ` گزارش‌ها ${all} نشان می‌دهند؛ ${more} از آن درآمد نیست، مثل قرض یا پولِ برگشتی.`,
        ` Reports show ${all}; ${more} of it is not income, such as a loan or a refund.`,
        ` تعرض التقارير ${all}؛ منها ${more} ليس دخلًا، مثل قرض أو مبلغ مسترد.`,
      );
}

/** "Taxis vs petrol": each of them, where together they are all of it. */
function eachOf(asked: Asked, whole: number): string {
  const { basis, slots } = asked;
  const named = slots.in('what', 'what2');
  const things = named.length > 0 ? named : slots.in('who', 'who2');
  if (things.length < 2) return '';
  const others = slots.marks.filter((mark) => !things.includes(mark));
  const parts = things.map(({ slot, said }) => {
    const found = entriesOf({
      ...asked,
      slots: slots.with([...others, { slot: slot.startsWith('who') ? 'who' : 'what', said }]),
    });
    return isAnswer(found) ? { things: said, rials: 0 } : found;
  });
  const isAll = parts.every(({ rials }) => rials > 0) && parts.reduce((sum, { rials }) => sum + rials, 0) === whole;
  return isAll ? `\n\n${listed(parts.map(({ things, rials }) => `${things}: ${basis.money.ofRials(rials)}`))}` : '';
}

const ofFeast = ['عید', 'عیدی'];

/** What Nowruz cost is more than what was bought for it, and less than all that was spent in those weeks. */
function feastNote({ basis, slots }: Asked, { flow, period, entries, name }: Found): string {
  const { t, money } = basis;
  if (name || flow !== 'hazine' || period.kind !== 'span' || !period.day || period.isRest) return '';
  const [from, to] = [period.from, startOfDay(period.to, -1)].map((day) => dayOf(basis, day));
  const titles = new Set(ofFeast.flatMap((said) => slots.titles(said)));
  const rials = sumOf(entries.filter(({ transaction }) => titles.has(transaction.description ?? '')));
  const own = money.ofRials(rials);
  const whole = t(
    ` این همه‌ی خرج از ${from} تا ${to} است.`,
    ` That is all spending from ${from} to ${to}.`,
    ` هذا كل الإنفاق من ${from} إلى ${to}.`,
  );
  const ofItself = t(
    ` خریدها و عیدی‌های خودِ عید ${own} بود.`,
    ` What was bought and given for the feast itself was ${own}.`,
    ` أما مشتريات العيد وهداياه فكانت ${own}.`,
  );
  return rials > 0 ? whole + ofItself : whole;
}

/** "خرج خونه" may be what the home costs, and all that its people spend. */
function homeNote(asked: Asked, { flow, period, rials, isOfThing }: Found): string {
  const { basis, slots } = asked;
  const { t, money } = basis;
  const things = slots.in('what', 'what2');
  const isHome = things.every(({ said }) => wordsOf(said).every(({ word }) => slots.isCalled('خرج خانه', word)));
  if (flow !== 'hazine' || !isOfThing || things.length !== 1 || !isHome) return '';
  const others = slots.marks.filter((mark) => !things.includes(mark));
  const all = entriesOf({ ...asked, slots: slots.with(others) });
  if (isAnswer(all) || all.rials <= rials) return '';
  const sum = money.ofRials(all.rials);
  return t(
    ` همه‌ی خرج خانواده ${period.name} ${sum} بود.`,
    ` All that the household spent was ${sum}.`,
    ` أما كل ما أنفقته العائلة فهو ${sum}.`,
  );
}

/** Whoever says so wants each of them. */
export const byCategory =
  /(?<!\p{L})(?:به تفکیک|دسته به دسته|(?:by|per|each|every) categor|categor\p{L}* by|broken down|break\s?down|حسب الفئ|لكل فئة)/iu;
const ofNet = /^(?:خالص|net(?! ?work)|(?:ال)?صافي)/iu;
const thisMonth: Mark = { slot: 'when', said: 'این ماه' };

/** Each is the other's second sentence. */
const sum: Tell = (asked) => {
  // "داوود روزی چقدر درمیاره"
  if (asked.slots.has('per')) return rate(asked);
  const { basis, form, slots } = asked;
  const { t, money } = basis;
  const things = slots.in('what', 'what2');
  const isSpent = flowOf(form) === 'hazine';
  const others = slots.marks.filter((mark) => !things.includes(mark));
  const areAll = (isSo: (said: string) => boolean) => things.length > 0 && things.every(({ said }) => isSo(said));
  // "And income?", after what was spent
  if (isSpent && areAll(isAllIncome)) return asked.answerAs('earned.sum', others);
  // "درآمد خالص" is what was left.
  if (!isSpent && areAll((said) => ofNet.test(said))) return asked.answerAs('saved.sum', others);
  // Not every installment has a transaction.
  if (isSpent && areAll((said) => wordsOf(said).every(({ word }) => isOfLoan(word))))
    return asked.answerAs('loan.paid_count', slots.has('when') ? slots.marks : [...slots.marks, thisMonth]);
  // "Cheques clearing this month" are those that are written down, and not what the bank called so.
  if (isSpent && areAll((said) => namesNothing(said) && kindsSaid(said)[0] === 'cheque'))
    return asked.answerAs('cheques.given', others);
  const found = entriesOf(asked);
  if (isSpent && byCategory.test(asked.text)) return asked.answerAs('spent.top');
  if (isAnswer(found)) return found;
  const { entries, rials, period, name, note } = found;
  // What was paid off without a transaction of its own stands with the loan.
  const isPlan = (said: string) => asked.slots.named(said, 'plan').length === 1;
  if ((note || !found.last) && asked.slots.all('what').some(isPlan)) return asked.answerAs('loan.paid_count');
  if (entries.length === 0) return noneThen(basis, found);
  const [amount, count] = [money.ofRials(rials), entries.length];
  const text =
    flowOf(form) === 'daramad'
      ? t(
          `${period.name} ${amount} درآمد${name} ثبت شده.`,
          `${period.name}: ${amount} came in${name}.`,
          `${period.name}: دخل ${amount}${name}.`,
        )
      : form === 'spent.count'
        ? t(
            `${period.name} ${count} بار${name} خرج شد، روی هم ${amount}.`,
            `${period.name}: ${count} payments${name}, ${amount} in all.`,
            `${period.name}: ${count} دفعات${name}، المجموع ${amount}.`,
          )
        : t(
            `${period.name} ${amount}${name} خرج شد، در ${count} بار.`,
            `${period.name}: ${amount} was spent${name}, in ${count} payments.`,
            `${period.name}: صُرف ${amount}${name}، في ${count} دفعات.`,
          );
  return {
    text:
      note + text + homeNote(asked, found) + feastNote(asked, found) + booksNote(basis, found) + eachOf(asked, rials),
    facts: { rials, count, day: entries[0]!.transaction.tarikh!, rows: entries.map(rowOf) },
    links: [linkTo(basis, flowOf(form), found)],
  };
};

export const mostLines = 10;

const bothWays = /(?<!\p{L})(?:transactions?|تراکنش\p{L}*|(?:ال)?معاملات)(?!\p{L})/iu;

/** "All transactions above 5 million": what came in is one, too. */
function cameInToo(asked: Asked): string {
  const { basis, form, slots, text } = asked;
  const isOfAll = form === 'spent.list' && slots.has('amount', 'most') && !slots.has('what', 'who', 'count');
  const found = isOfAll && bothWays.test(text) ? entriesOf(asked, 'daramad') : undefined;
  if (!found || isAnswer(found) || found.entries.length === 0) return '';
  const head = basis.t('درآمدها:', 'What came in:', 'ما دخل:');
  return `\n\n${head}\n\n${listed(found.entries.slice(0, mostLines).map((one) => lineOf(basis, one)))}`;
}

/** One by one, the newest first. */
export const list: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now } = basis;
  const found = entriesOf(asked);
  if (isAnswer(found)) return found;
  const count = slots.count();
  // "۵ تا خرید آخرم": so many, however far back they lie.
  const isLatest = count !== undefined && found.isOpen;
  const all = isLatest ? found.within({ from: new Date(0), to: startOfDay(now, 1) }) : found.entries;
  const entries = all.slice(0, count);
  const { period, name, note } = found;
  if (entries.length === 0) {
    const cameIn = cameInToo(asked).trim();
    return cameIn ? { text: cameIn, facts: { rials: 0, count: 0 } } : noneThen(basis, found);
  }
  const rials = sumOf(entries);
  const amount = money.ofRials(rials);
  const head = t(
    `${period.name}${name} ${entries.length} مورد، روی هم ${amount}:`,
    `${period.name}${name}: ${entries.length} entries, ${amount} in all:`,
    `${period.name}${name}: ${entries.length} معاملات، المجموع ${amount}:`,
  );
  const lines = entries.slice(0, count ?? mostLines).map((one) => lineOf(basis, one));
  return {
    text: `${note}${entries.length > 1 && !count ? `${head}\n\n` : ''}${listed(lines)}${cameInToo(asked)}`,
    facts: { rials, count: entries.length, day: entries[0]!.transaction.tarikh!, rows: entries.map(rowOf) },
    links: [linkTo(basis, flowOf(form), { ...found, entries })],
  };
};

const observedMonths = 6;

/** The last whole months that the household wrote down; the running one where there is none. */
export function wholeMonths(basis: Basis, count = observedMonths): Stretch & { readonly months: readonly YearMonth[] } {
  const { now } = basis;
  const running = yearMonthOf(now);
  const { came } = booksFor(basis, now);
  const months = Array.from({ length: count }, (_, at) => addMonths(running, at - count)).filter(
    (month) => came === null || +jalaliMonthStart(month) >= +startOfDay(came, -1),
  );
  const from = jalaliMonthStart(months[0] ?? running);
  return { from, to: months.length > 0 ? jalaliMonthStart(running) : startOfDay(now, 1), months };
}

export const lengths: Readonly<Record<Per, { readonly days: number; readonly name: TextTriple }>> = {
  day: { days: 1, name: ['روزی', 'a day', 'في اليوم'] },
  week: { days: 7, name: ['هفته‌ای', 'a week', 'في الأسبوع'] },
  month: { days: 30.44, name: ['ماهی', 'a month', 'في الشهر'] },
  year: { days: 365.25, name: ['سالی', 'a year', 'في السنة'] },
};

/** A rent that rose is not what it was on average. */
function yearOf(asked: Asked, { title, id }: RecurringTransaction): Answer {
  const { t, money } = asked.basis;
  const month = asked.answerAs(flowOf(asked.form) === 'hazine' ? 'thing.last' : 'earned.last').facts?.rials ?? 0;
  const [sum, each] = [12 * month, month].map((rials) => money.ofRials(rials));
  return {
    text: t(
      `«${title}» سالی ${sum} است، ماهی ${each}.`,
      `“${title}” is ${sum} a year, ${each} a month.`,
      `«${title}»: ${sum} في السنة، ${each} في الشهر.`,
    ),
    facts: { rials: 12 * month, rows: [{ kind: 'rule', id, name: title ?? '' }] },
  };
}

const fewest = 3;
const withoutPer = ({ slots }: Asked): readonly Mark[] => slots.marks.filter(({ slot }) => slot !== 'per');

/** The same was paid in each of the last months, though none in the holidays: "سرویس مدرسه ماهی چنده". */
function isFee({ within }: Found, { now }: Basis): boolean {
  const months = Array.from({ length: fewest }, (_, ago) => addMonths(yearMonthOf(now), -ago - 1));
  const paid = months.map((month) =>
    within({ from: jalaliMonthStart(month), to: jalaliMonthStart(addMonths(month, 1)) }),
  );
  return paid.every((all) => all.length === 1 && all[0]!.rials === paid[0]![0]!.rials);
}

/** How much that is on average, of the last months or of the time that was named. */
const rate: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, now } = basis;
  const per = slots.per() ?? 'month';
  // The rent of a month is what it was the last time.
  const rules = slots.has('what', 'who') ? rulesOf(asked) : [];
  if (per === 'month' && rules.length === 1) return wageOf(asked);
  if (per === 'year' && rules.length === 1) return yearOf(asked, rules[0]!);
  const found = entriesOf(asked);
  if (isAnswer(found)) return found;
  // Of Azar alone, "a month" is all of it.
  const isOfOne = !found.isOpen && (found.period.kind === per || found.period.kind === 'day');
  if (isOfOne) return asked.answerAs(flowOf(asked.form) === 'hazine' ? 'spent.sum' : 'earned.sum', withoutPer(asked));
  const whole = wholeMonths(basis);
  const { days, name } = lengths[per];
  // Of a month that has only begun nobody knows what it comes to.
  const end = Math.min(+found.period.to, +startOfDay(now, 1));
  const isBegun = dayNumber(end) - dayNumber(found.period.from) < Math.floor(days);
  const isOpen = found.isOpen || isBegun;
  const span = isOpen ? whole : found.period;
  const entries = found.within(span);
  if (entries.length === 0) return noneThen(basis, found);
  // "سرویس مدرسه ماهی چنده" is what it was the last time, also after the holidays.
  const months = new Set(
    entries.map(({ transaction }) => formatJalaliMonthYear(yearMonthOf(transaction.tarikh!), 'fa')),
  );
  const isMostMonths = entries.length >= Math.max(fewest, whole.months.length - 1);
  const isOnceAMonth = months.size === entries.length && isMostMonths;
  const isMonthly = per === 'month' && found.isOfThing && (isOnceAMonth || isFee(found, basis));
  if (isMonthly)
    return asked.answerAs(flowOf(asked.form) === 'hazine' ? 'thing.last' : 'earned.last', withoutPer(asked));
  const length = dayNumber(Math.min(+span.to, +startOfDay(now, 1))) - dayNumber(span.from);
  const [rials, times] = [(sumOf(entries) / length) * days, (entries.length / length) * days];
  const [amount, unit] = [money.ofRials(Math.round(rials / 1e4) * 1e4), t(...name)];
  const isCounted = asked.form === 'spent.count';
  const often = isCounted ? Math.round(10 * times) / 10 : Math.round(times);
  const isSpent = flowOf(asked.form) === 'hazine';
  const each = money.ofRials(Math.round(sumOf(entries) / entries.length / 1e4) * 1e4);
  const count =
    isCounted || (often > 1 && found.isOfThing)
      ? t(
          `، در حدود ${often} بار، هر بار ${each}`,
          `, in about ${often} payments of ${each}`,
          `، في نحو ${often} دفعات، كل مرة ${each}`,
        )
      : '';
  const told = isOpen ? whole.months.length : 0;
  const since = told
    ? t(`در ${told} ماه گذشته`, `In the last ${told} months`, `في آخر ${told} أشهر`)
    : found.period.name;
  const went = isSpent ? t('خرج شده', 'was spent', 'صُرف') : t('درآمد بوده', 'came in', 'دخل');
  return {
    text:
      found.note +
      t(
        `${since} به‌طور میانگین ${unit} ${amount}${found.name} ${went}${count}.`,
        `${since} ${amount} ${unit} ${went}${found.name} on average${count}.`,
        `${since} ${went} ${amount} ${unit}${found.name} في المتوسط${count}.`,
      ),
    facts: { rials, count: isCounted ? times : entries.length, rows: entries.map(rowOf) },
  };
};

const monthsIn = ({ from, to }: Stretch, now: number): readonly YearMonth[] => {
  const months: YearMonth[] = [];
  const end = Math.min(+to, +startOfDay(now, 1));
  for (let month = yearMonthOf(from); +jalaliMonthStart(month) < end; month = addMonths(month, 1)) months.push(month);
  return months;
};

/** Month by month, and which was the most. */
const course: Tell = (asked) => {
  const { basis } = asked;
  const { t, money, now, language } = basis;
  const found = entriesOf(asked);
  if (isAnswer(found)) return found;
  const span = found.isOpen ? wholeMonths(basis) : found.period;
  const months = monthsIn(span, now).slice(-12);
  const sums = months.map((month) => ({
    label: formatJalaliMonthYear(month, language),
    rials: sumOf(found.within({ from: jalaliMonthStart(month), to: jalaliMonthStart(addMonths(month, 1)) })),
  }));
  const total = sums.reduce((all, { rials }) => all + rials, 0);
  if (total === 0) return noneThen(basis, found);
  const most = sums.toSorted((a, b) => b.rials - a.rials)[0]!;
  // The running month is not over.
  const over = sums.slice(0, +span.to > now ? -1 : undefined);
  const least = over.toSorted((a, b) => a.rials - b.rials)[0] ?? most;
  const [highest, lowest] = [most, least].map(({ rials }) => money.ofRials(rials));
  const isSpent = flowOf(asked.form) === 'hazine';
  const isLeast = read(asked.text).has('least', 'fewer');
  const head = t(
    `بیشترین ${isSpent ? 'خرج' : 'درآمد'}${found.name} در ${most.label} بود: ${highest}.`,
    `Most ${isSpent ? 'was spent' : 'came in'}${found.name} in ${most.label}: ${highest}.`,
    `أكثر ${isSpent ? 'إنفاق' : 'دخل'}${found.name} كان في ${most.label}: ${highest}.`,
  );
  const tail =
    least === most
      ? ''
      : t(
          ` کمترین در ${least.label} بود: ${lowest}.`,
          ` The least was in ${least.label}: ${lowest}.`,
          ` والأقل في ${least.label}: ${lowest}.`,
        );
  return {
    text: `${found.note}${head}${tail}\n\n${listed(sums.map(({ label, rials }) => `${label}: ${money.ofRials(rials)}`))}`,
    // "What was it for in that month?" goes back to the first of them.
    facts: {
      rials: total,
      rows: over
        .toSorted((a, b) => (isLeast ? a.rials - b.rials : b.rials - a.rials))
        .map(({ label, rials }) => ({ kind: 'sum', id: label, name: label, rials })),
    },
  };
};

const uses: readonly SlotName[] = ['what', 'who', 'account', 'when', 'without'];
const source = 'find_transactions';

export const sumForms = {
  ...formRows('spent.sum spent.count', {
    ...{ tell: sum, key: 'spent', uses, source },
    label: ['چقدر خرج شده', 'What was spent', 'كم صُرف'],
  }),
  ...formRows('earned.sum', {
    ...{ tell: sum, key: 'earned', uses, source },
    label: ['چقدر درآمد بوده', 'What came in', 'كم دخل'],
  }),
  ...formRows('spent.list', {
    ...{ tell: list, key: 'find', uses, source },
    label: ['خرج‌ها یکی‌یکی', 'The payments one by one', 'المصاريف واحدًا واحدًا'],
  }),
  ...formRows('earned.list', {
    ...{ tell: list, key: 'earned', uses, source },
    label: ['درآمدها یکی‌یکی', 'The incomes one by one', 'الدخل واحدًا واحدًا'],
  }),
  ...formRows('spent.rate', {
    ...{ tell: rate, key: 'spent', uses, source },
    label: ['ماهی چقدر خرج می‌شود', 'What is spent a month', 'كم يُصرف في الشهر'],
  }),
  ...formRows('spent.months', {
    ...{ tell: course, key: 'trend', uses, source: 'analyze_spending_trends' },
    label: ['خرج ماه‌به‌ماه', 'Spending month by month', 'المصاريف شهرًا بشهر'],
  }),
  ...formRows('earned.months', {
    ...{ tell: course, key: 'trend', uses, source: 'analyze_spending_trends' },
    label: ['درآمد ماه‌به‌ماه', 'Income month by month', 'الدخل شهرًا بشهر'],
  }),
};
