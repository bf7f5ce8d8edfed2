// What was spent or earned in a time: how much, how often, which payments, and how much a month.
import { dayMs, dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatNumber } from '#core/model/format.ts';
import { addMonths, formatJalaliMonthYear, jalaliMonthStart, toJalali, yearMonthOf } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { isHomeCurrency, readAmount, rialsOf } from '#core/model/money.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import {
  daysOf,
  entriesOf,
  type Flow,
  type Found,
  flowOf,
  isFeast,
  lineOf,
  noneThen,
  ofEntries,
  type Part,
  rowOfSum,
  sumOf,
  sumsListed,
  toldOf,
} from '../books/entries.ts';
import { isOfLoan } from '../books/matters.ts';
import { monthSpan, monthsIn, wholeMonths } from '../books/months.ts';
import type { Stretch } from '../books/recorded.ts';
import {
  type Answer,
  type Asked,
  formRows,
  inSlot,
  type Mark,
  rowsUsing,
  type SlotName,
  type Tell,
  unmarked,
} from '../form.ts';
import { read, refersBack } from '../referring-words.ts';
import { isAnswer, listed } from '../say.ts';
import type { Per, Period } from '../slots/calendar.ts';
import { readMoney } from '../slots/money.ts';
import { plainWords } from '../slots/time-said.ts';
import { readPer } from '../slots/when.ts';
import { speaksOfSpending } from '../telling.ts';
import { isSelf } from '../words/people.ts';
import { wordsOf } from '../words/spelling.ts';
import { soldOf } from './assets.ts';
import { rulesOf, wageOf } from './payment.ts';
import { weekdaysIn } from './two-times.ts';

/** In rials; what rates round off is nothing to tell. */
const leastTold = 10_000;

/** Home and reports add up all that is in the books: who compares hears why that is more. */
export function booksNote({ db, owner, t, money, rates }: Basis, { flow, period, rials, name }: Found): string {
  if (name) return '';
  const booked = transactionsBetween(db, owner, period.from, period.to)
    .filter(({ transactionType, includeInReport }) => transactionType === flow && includeInReport)
    .reduce((total, one) => total + (rialsOf(one, rates) ?? 0), 0);
  if (booked - rials < leastTold) return '';
  const [all, more] = [booked, booked - rials].map((sum) => money.ofRials(sum));
  const what = flow === 'hazine' ? t('خرج', 'spending', 'إنفاقًا') : t('درآمد', 'income', 'دخلًا');
  return t(
    ` گزارش‌ها ${all} نشان می‌دهند؛ ${more} از آن ${what} نیست، مثل قرض، پس‌انداز یا پولِ برگشتی.`,
    ` Reports show ${all}; ${more} of it is not ${what}, such as a loan, savings or a refund.`,
    ` تعرض التقارير ${all}؛ منها ${more} ليس ${what}، مثل قرض أو ادخار أو مبلغ مسترد.`,
  );
}

/** "Taxis vs petrol", "last year and this year": each of them, where together they are all of it. */
function eachOf(asked: Asked, { entries, picks, rials }: Found): string {
  const { basis, slots } = asked;
  const times = slots.in('when');
  const others = slots.marks.filter((mark) => !times.includes(mark));
  const ofTimes = times.flatMap((time) => {
    const found = entriesOf({ ...asked, slots: slots.with([...others, time]) });
    return isAnswer(found) ? [] : { name: found.period.name, rials: found.rials };
  });
  const ofThings = picks.flatMap(({ kind, name, fits }) =>
    kind === 'account' ? [] : { name, rials: sumOf(entries.filter(({ transaction }) => fits(transaction))) },
  );
  const parts = (ofThings.length > 1 ? ofThings : ofTimes).filter((part) => part.rials > 0);
  const isAll = parts.length > 1 && parts.reduce((sum, part) => sum + part.rials, 0) === rials;
  return isAll ? `\n\n${sumsListed(basis, parts)}` : '';
}

/** What Nowruz cost is more than what was bought for it. */
function feastNote({ basis, slots }: Asked, { period, entries, name }: Found): string {
  if (name || !period.day || period.kind === 'day' || !slots.in('when').some(isFeast)) return '';
  const titles = new Set(['عید', 'عیدی'].flatMap(slots.titles));
  const own = entries.filter(({ transaction }) => titles.has(transaction.description ?? ''));
  const sum = basis.money.ofRials(sumOf(own));
  return basis.t(` خریدها و عیدی‌ها ${sum} بود.`, ` Gifts and purchases for it: ${sum}.`, ` مشترياته وهداياه: ${sum}.`);
}

const anyFood = /(?<!\p{L})(?:food|meals?|غذا|خورد|خوراک(?! خانه)|(?:ع?ال|لل|و)?(?:[أا]كل|طعام)(?! (?:ال)?بيت))/iu;
/** "خرج خونه" may be all that its people spend, and food is also what was eaten out. */
function widerNote({ slots, answerAs }: Asked, name: string, ...more: readonly Mark[]): string {
  const things = slots.in('what', 'what2');
  const isMeant = things.every(({ said }) => wordsOf(said).every(({ word }) => slots.isCalled(name, word)));
  const others = slots.marks.filter((mark) => !things.includes(mark));
  const isSaid = things.some(({ said }) => more.every((one) => one.said !== said));
  return isMeant && isSaid ? ` ${answerAs('spent.sum', [...others, ...more]).text} ` : '';
}

/** "میانگین خرید سوپرمارکت آذر" */
function meanNote({ basis: { t, money }, text }: Asked, { entries, rials }: Found): string {
  if (entries.length < 2 || !read(text).has('mean')) return '';
  const mean = money.ofRials(Math.round(rials / entries.length / 1e4) * 1e4);
  return t(` میانگین هر بار ${mean} است.`, ` That is ${mean} each on average.`, ` أي ${mean} في كل مرة في المتوسط.`);
}

export const saysUsual = (text: string): boolean => /\busual\b/.test(plainWords(text)) || /used to/i.test(text);
const often =
  /(?<!\p{L})(?:(?:هر )?چند ?(?:وقت|روز|هفته|ماه|سال) ?(?:یه|یک) ?بار|هر چند وقت|how (?:often|frequently)|كل (?:قد|كم)|كل شكد)(?!\p{L})/iu;

/** "امروز چی خرج کردم؟" */
const asksWhat =
  /(?<!\p{L})(?:چیا?|چی‌ها|چه چیزهایی) (?:خرج|خرید)|(?<!\p{L})what (?:did|have) (?:we|i) (?:b[ou]\w+|\w+ (?:[\w ]+ )?on(?!\w))|(?<!\p{L})(?:شو|[اإ]يش|وش|شنو) (?:صرف|[اإ]شتر|شري)/iu;

const pace =
  /(?<!\p{L})(?:(?:با|به) (?:این|همین) (?:روند|سرعت|وضع\p{L}*|منوال|روال)|همین\s?\u200c?(?:جوری|طوری|جور|طور) (?:خرج|پیش|ادامه|بر)|(?:at|with) (?:this|that|the current|our current) (?:rate|pace)|if we (?:keep|go on|carry on)|(?:لو|[إا]ذا) (?:كملنا|ضلينا|بقينا|استمرينا))(?!\p{L})/iu;
/** "At this rate, what will we have spent by month end?" */
export const asksPace = (text: string, before = ''): boolean =>
  pace.test(text) &&
  !/(?:how many|چند|كم|شكد|قديش) (?:months|ماه|شهر|أشهر)/iu.test(text) &&
  (speaksOfSpending(text) || before.startsWith('spent.')) &&
  !read(text).has('left');

const isForeign = (said: string): boolean => readMoney(`1 ${said}`, 1)?.foreign !== undefined;
/** "How many dollars did I earn this year?" is asked of what came as such, on whichever account. */
function inForeignMoney(asked: Asked): (Found & { readonly sum: string }) | undefined {
  const { basis, slots } = asked;
  const [foreign, ...more] = wordsOf(asked.text)
    .map(({ from, to }) => asked.text.slice(from, to))
    .filter(isForeign);
  if (!foreign || more.length > 0 || !read(asked.text).has('amount')) return;
  const others = slots.marks.filter(({ slot, said }) => said !== foreign && !(isSelf(said) && slots.in(slot)));
  const found = entriesOf({ ...asked, slots: slots.with(others) });
  if (isAnswer(found)) return;
  const entries = found.entries.filter(({ transaction }) => !isHomeCurrency(transaction.currencyId));
  const [id, ...ids] = new Set(entries.map(({ transaction }) => transaction.currencyId));
  const all = entries.reduce((sum, { transaction }) => sum + readAmount(transaction.mablagh), 0);
  const sum = id && ids.length === 0 ? basis.money.own(all, id) : '';
  return slots.isCalled(sum, foreign) ? { ...found, entries, rials: sumOf(entries), sum } : undefined;
}

const gain = /(?<!\p{L})(?:سود|بهره|profits?|interest|(?:ال)?(?:ربح|فا[يئ]د[ةه]|فوائد))(?!\p{L}{4})[\p{L}\u200c]*\s?/iu;
/** "حساب پس‌انداز امسال چقدر سود داده": no money was moved there. */
export const asksInterest = (text: string, heard: string): boolean =>
  /^(?:moved\.sum|balance\.flow|saved\.sum)$/.test(heard) && gain.test(text);

/** "سود آرایشگری": what it brought without what went on it; the interest of a deposit has its own name. */
function gainOf(asked: Asked): Answer | undefined {
  const { basis, slots, text } = asked;
  const bare = ({ slot, said }: Mark): Mark => ({ slot, said: said.replace(gain, '') });
  const marks = slots.marks.map(bare).filter(({ said }) => said);
  // "بدون خرج بنزین چقد از تاکسی موند"
  const isOfRest = slots.has('without') && read(text).has('left');
  if (!(gain.test(text) || isOfRest) || !marks.some(({ slot }) => slot === 'what')) return;
  const of = (flow: Flow) => {
    const other = flow === 'hazine' ? 'what' : 'without';
    const own = isOfRest ? marks.filter(({ slot }) => slot !== other) : marks;
    const found = entriesOf({ ...asked, slots: slots.with(inSlot(own, 'without', 'what')) }, flow);
    return isAnswer(found) || found.flow !== flow || found.rials === 0 ? undefined : found;
  };
  const [came, went] = [of('daramad'), of('hazine')];
  if (!came || !went) return;
  const rials = came.rials - went.rials;
  const [income, spent, left] = [came.rials, went.rials, rials].map((sum) => basis.money.ofRials(sum));
  const told = basis.t(
    `${came.period.name} ${left} ماند: ${income}${came.name} درآمد بود و ${spent}${went.name} خرج شد.`,
    `${came.period.name}: ${left} is left. ${income} came in${came.name}, and ${spent} was spent${went.name}.`,
    `${came.period.name}: بقي ${left}. دخل ${income}${came.name}، وصُرف ${spent}${went.name}.`,
  );
  return toldOf(basis, came, told, came.entries, { rials });
}

/** "کمترین قبض گازمون" is asked of a year, as is where income comes from, while "بیشترین خرج" is this month's. */
export function ofLongerTime({ basis: { t, now } }: Asked, found: Found): Found {
  if (!found.isOpen || !(found.isOfThing || found.flow === 'daramad')) return found;
  const name = t('در یک سال گذشته', 'In the last year', 'في السنة الأخيرة');
  const period: Period = { kind: 'span', from: startOfDay(now, -365), to: startOfDay(now, 1), name };
  const entries = found.within(period);
  return { ...found, entries, rials: sumOf(entries), period };
}

/** The hotel and the flights to Kish are what it cost, and not what of them was paid this month. */
function paidInParts({ basis }: Asked, found: Found): Answer | undefined {
  const { name, went, isOpen, isOfThing, within } = found;
  const all = isOpen && isOfThing ? within({ from: startOfDay(basis.now, -365), to: startOfDay(basis.now, 1) }) : [];
  const titles = new Set(all.map(({ transaction }) => transaction.description));
  if (found.note || all.length < 2 || all.length === found.entries.length || titles.size < all.length) return;
  const sum = basis.money.ofRials(sumOf(all));
  const head = basis.t(`${sum}${name} ${went}:`, `${sum} ${went}${name}:`, `${went} ${sum}${name}:`);
  return toldOf(basis, found, `${head}\n\n${listed(all.map((one) => lineOf(basis, one)))}`, all);
}

const thisMonth: Mark = { slot: 'when', said: 'این ماه' };
const sum: Tell = (asked) => {
  const { basis, form, slots, text } = asked;
  const { t, money } = basis;
  const things = slots.in('what', 'what2');
  const [howOften = ''] = form === 'spent.count' ? (often.exec(text) ?? []) : [];
  const isOften = form === 'spent.count' && read(text).has('rate');
  // "یه مشتری کوتاهی معمولا چقد میده"
  const isUsual = things.length > 0 && saysUsual(text);
  const bare = slots.marks.filter(({ said }) => !howOften.includes(said) && !isForeign(said));
  if (slots.has('per') || howOften || (!slots.has('when') && (isOften || isUsual)))
    return rate({ ...asked, slots: slots.with(bare) });
  const foreign = inForeignMoney(asked);
  const others = slots.marks.filter((mark) => !things.includes(mark));
  // Not every installment has a transaction.
  if (things.length > 0 && things.every(({ said }) => wordsOf(said).every(({ word }) => isOfLoan(word))))
    return asked.answerAs('loan.paid_count', slots.has('when') ? slots.marks : [...slots.marks, thisMonth]);
  const gained = gainOf(asked) ?? (form === 'earned.sum' ? soldOf(asked) : undefined);
  if (gained) return gained;
  const own = foreign ?? entriesOf(asked);
  if (isAnswer(own)) return own;
  // "How many cups was that?", after what coffee cost
  const before = asked.last?.marks.filter(({ slot }) => slot === 'what') ?? [];
  const isOfThat = refersBack(text) || slots.marks.some(({ said }) => !text.includes(said));
  if (form === 'spent.count' && own.note && before.length > 0 && isOfThat) {
    const marks = [...others, ...before];
    return { ...asked.answerAs(form, marks), own: marks };
  }
  const parts = form === 'spent.sum' && !foreign ? paidInParts(asked, own) : undefined;
  if (parts) return parts;
  // "What did we pay the nanny in all?" is asked of no single month, nor how often the washing machine was repaired.
  const isOfAll = own.picks.length === 1 && read(text).has('together');
  const isRare = form === 'spent.count' && own.entries.length < 2;
  const found = isOfAll || isRare ? ofLongerTime(asked, own) : own;
  const { entries, rials, period, name, went } = found;
  if (form === 'spent.sum' && name === '' && asksWhat.test(text)) return asked.answerAs('spent.list');
  // "What will come in until the end of the month?" is no income yet.
  const isAhead = +period.from > basis.now || (period.isRest && +period.to - basis.now > dayMs);
  if (found.flow === 'daramad' && isAhead && name === '') return asked.answerAs('due.in');
  if (entries.length === 0) {
    const none = noneThen(basis, found);
    if (!(found.isOfThing && widerNote(asked, 'خرج خانه'))) return none;
    const whole = asked.answerAs(form, others);
    return { ...whole, text: `${whole.text}\n\n${none.text}`, own: others };
  }
  const [worth, count] = [money.ofRials(rials), entries.length];
  const amount = foreign ? `${foreign.sum} (${worth})` : worth;
  const told = t(
    `${period.name} ${amount}${name} ${went}، در ${count} بار.`,
    `${period.name}: ${amount} ${went}${name}, in ${count} payments.`,
    `${period.name}: ${went} ${amount}${name}، في ${count} دفعات.`,
  );
  const notes = [
    // "خانه" may be part of a title alone.
    found.isOfThing && widerNote(asked, 'خرج خانه').replace(told, ''),
    told,
    anyFood.test(text) && widerNote(asked, 'خوراک خانه', { slot: 'what', said: 'eating out' }),
    feastNote(asked, found),
    meanNote(asked, found),
    !foreign && booksNote(basis, found),
    eachOf(asked, found),
  ];
  return toldOf(basis, found, notes.filter(Boolean).join('').trim());
};

export const mostLines = 10;

const bothWays = /(?<!\p{L})(?:transactions?|تراکنش\p{L}*|(?:ال)?معاملات)(?!\p{L})/iu;
/** "All transactions above 5 million": what came in is one, too. */
function cameInToo(asked: Asked): string {
  const found = asked.form === 'spent.list' && bothWays.test(asked.text) ? entriesOf(asked, 'daramad') : undefined;
  if (!found || isAnswer(found) || found.entries.length === 0) return '';
  const head = asked.basis.t('درآمدها:', 'What came in:', 'ما دخل:');
  return `\n\n${head}\n\n${listed(found.entries.slice(0, mostLines).map((one) => lineOf(asked.basis, one)))}`;
}

export const ofDays = /(?<!\p{L})(?:روز|days?(?!\p{L})|(?:ال)?(?:يوم|[أا]يام))/iu;

/** One by one, the newest first. */
export const list = ofEntries((asked, found) => {
  const { basis, slots, text } = asked;
  // "روزایی که" is no time.
  const marks = slots.marks.filter(({ said }) => !/^روز\S*یی که/u.test(said));
  if (slots.has('least', 'most') && ofDays.test(unmarked(text, marks))) return asked.answerAs('spent.day', marks);
  const { t, money, now } = basis;
  const count = slots.count();
  // "۵ تا خرید آخرم": so many, however far back they lie.
  const isLatest = count !== undefined && found.isOpen;
  const all = isLatest ? found.within({ from: new Date(0), to: startOfDay(now, 1) }) : found.entries;
  const entries = all.slice(0, count);
  if (entries.length === 0) return noneThen(basis, found);
  const amount = money.ofRials(sumOf(entries));
  const time = isLatest ? t('آخرین‌ها', 'The last ones', 'الأخيرة') : found.period.name;
  const head = t(
    `${time}${found.name}: ${entries.length} مورد، روی هم ${amount}:`,
    `${time}${found.name}: ${entries.length} entries, ${amount} in all:`,
    `${time}${found.name}: ${entries.length} معاملات، المجموع ${amount}:`,
  );
  const isSummed = entries.length > 1 && (!count || read(text).has('amount', 'together'));
  const lines = listed(entries.slice(0, count ?? mostLines).map((one) => lineOf(basis, one)));
  return toldOf(basis, found, `${isSummed ? `${head}\n\n` : ''}${lines}${cameInToo(asked)}`, entries);
});

export const lengths: Readonly<Record<Per, { readonly days: number; readonly name: TextTriple }>> = {
  day: { days: 1, name: ['روزی', 'a day', 'في اليوم'] },
  week: { days: 7, name: ['هفته‌ای', 'a week', 'في الأسبوع'] },
  month: { days: 30.44, name: ['ماهی', 'a month', 'في الشهر'] },
  year: { days: 365.25, name: ['سالی', 'a year', 'في السنة'] },
};

/** A rent that rose is not what it was on average. */
function yearOf(asked: Asked): Answer {
  const { t, money } = asked.basis;
  const month = wageOf(asked);
  const rials = 12 * (month.facts?.rials ?? 0);
  const sum = money.ofRials(rials);
  const head = t(`سالی ${sum} می‌شود.`, `That is ${sum} a year.`, `أي ${sum} في السنة.`);
  return { ...month, text: `${head} ${month.text}`, facts: { ...month.facts, rials } };
}

const [fewest, fewDays] = [3, 7];

/** The same once in each of the last months, though perhaps never in the holidays: "سرویس مدرسه ماهی چنده", but no kebab. */
export function isFee({ within, isOfMatter }: Found, now: number): boolean {
  const months = Array.from({ length: fewest }, (_, ago) => within(monthSpan(addMonths(yearMonthOf(now), -ago - 1))));
  const days = months.map(([one]) => toJalali(one?.transaction.tarikh ?? now).day);
  return !isOfMatter && months.every(({ length }) => length === 1) && Math.max(...days) - Math.min(...days) < fewDays;
}

/** How much that is on average, of the last months or of the time that was named. */
const rate: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now, language } = basis;
  const isSpent = flowOf(form) === 'hazine';
  // "هفته‌ای چند بار میریم رستوران"
  const per = slots.per() ?? readPer(read(unmarked(asked.text, slots.marks)).unit ?? '')?.per ?? 'month';
  // The rent of a month is what it was the last time.
  const isOfRule = slots.has('what', 'who') && rulesOf(asked).length === 1;
  if (isOfRule && per === 'month') return wageOf(asked);
  if (isOfRule && per === 'year') return yearOf(asked);
  // "What do we usually spend on a weekend?"
  if (slots.has('when') && weekdaysIn(asked).length > 1) return asked.answerAs('spent.compare');
  const found = entriesOf(asked);
  if (isAnswer(found)) return found;
  const { period, within, name, isOfThing, isOpen } = found;
  // The fridge is paid for in installments.
  const loans = found.note ? slots.in('what').filter(({ said }) => slots.named(said, 'plan').length === 1) : [];
  if (loans.length === 1 && isSpent) return asked.answerAs('loan.size', loans);
  const others = slots.marks.filter(({ slot }) => slot !== 'per');
  // Of Azar alone, "a month" is all of it, and yesterday has no rate.
  const isOne = period.kind === per || (period.kind === 'day' && !slots.has('per'));
  if (!isOpen && isOne) return asked.answerAs(isSpent ? 'spent.sum' : 'earned.sum', others);
  if (per === 'month' && +period.to > now && isFee(found, now))
    return asked.answerAs(
      isSpent ? 'thing.last' : 'earned.last',
      others.filter(({ slot }) => slot !== 'when'),
    );
  // Who drives a taxi asks what a day at work brings.
  const isOfWork = found.flow === 'daramad' && per === 'day' && (isOfThing || asked.last?.form === 'work.days');
  const { days } = lengths[per];
  const unitName: TextTriple = isOfWork ? ['هر روز کار', 'a day of work', 'في يوم العمل'] : lengths[per].name;
  const lengthOf = ({ from, to }: Stretch) => dayNumber(Math.min(+to, +startOfDay(now, 1))) - dayNumber(from);
  // Of a month that has only begun nobody knows what it comes to, and rice is bought twice a year.
  // The school fee comes once a year.
  const lately = wholeMonths(basis, per === 'year' ? 12 : undefined);
  const months = within(lately).length < fewest ? wholeMonths(basis, 12) : lately;
  const isLately = isOpen || lengthOf(period) < Math.floor(days);
  // What was paid so far began with the first of it.
  const begin = +period.from > 0 ? period.from : startOfDay(found.entries.at(-1)?.transaction.tarikh ?? now);
  const span = isLately ? months : { from: begin, to: period.to };
  const entries = within(span);
  if (entries.length === 0) return noneThen(basis, found);
  // Months have 29 to 31 days: of three whole ones each is a third.
  const isWhole = [span.from, span.to].every((day) => +day === +jalaliMonthStart(yearMonthOf(day)) && +day <= now);
  const length = isOfWork ? daysOf(entries).size : lengthOf(span);
  const share = per === 'month' && isWhole ? 1 / monthsIn(span, now).length : days / length;
  const round = (rials: number) => money.ofRials(Math.round(rials / 1e4) * 1e4);
  const [amount, each, unit] = [round(sumOf(entries) * share), round(sumOf(entries) / entries.length), t(...unitName)];
  const count = months.months.length;
  const since = isLately
    ? t(`در ${count} ماه گذشته`, `In the last ${count} months`, `في آخر ${count} أشهر`)
    : period.name + t('', ':', ':');
  const times = entries.length * share;
  const [many, gap] = [formatNumber(times, { decimals: 1, language }), Math.round(days / times)];
  const how =
    times >= 1
      ? t(`${unit} حدود ${many} بار`, `about ${many} times ${unit}`, `نحو ${many} مرات ${unit}`)
      : t(`حدود هر ${gap} روز یک بار`, `about once in ${gap} days`, `نحو مرة كل ${gap} أيام`);
  const isOfTimes = form === 'spent.count';
  const more =
    isOfTimes || (isOfThing && !isOfWork)
      ? t(`، ${how}، هر بار ${each}`, `, ${how}, ${each} each`, `، ${how}، كل مرة ${each}`)
      : '';
  const text = t(
    `${since} به‌طور میانگین ${unit} ${amount}${name} ${found.went}${more}.`,
    `${since} ${amount} ${unit} ${found.went}${name} on average${more}.`,
    `${since} ${found.went} ${amount} ${unit}${name} في المتوسط${more}.`,
  );
  return toldOf(basis, found, text, entries, { rials: sumOf(entries) * share, ...(isOfTimes && { count: times }) });
};

/** In which month, or on which day, most was spent, and the least. */
export function peaks({ t, money }: Basis, { flow, name, note }: Found, most: Part, least: Part): string {
  const [high, low] = [most, least].map((part) => `${part.name}${t('، ', ', ', '، ')}${money.ofRials(part.rials)}`);
  const what = flow === 'hazine' ? t('خرج', 'spending', 'إنفاق') : t('درآمد', 'income', 'دخل');
  const head = t(`بیشترین ${what}${name}: ${high}.`, `Most ${what}${name}: ${high}.`, `أكثر ${what}${name}: ${high}.`);
  return `${note}${head}${least === most ? '' : t(` کمترین: ${low}.`, ` The least: ${low}.`, ` والأقل: ${low}.`)}`;
}

const sumRow = (one: Part) => ({ ...rowOfSum(one), kind: 'sum' as const });
const leastSpent = /کم[\s\u200c]?(?:خرج|هزینه|درآمد|فروش)/u;
/** Month by month, and which was the most. */
const course = ofEntries((asked, found) => {
  const { basis, text } = asked;
  const { now, language } = basis;
  // "My best month" is that of a year.
  const span = found.isOpen ? wholeMonths(basis, 12) : found.period;
  const sums = monthsIn(span, now)
    .slice(-12)
    .map((month) => ({ name: formatJalaliMonthYear(month, language), rials: sumOf(found.within(monthSpan(month))) }));
  const total = sums.reduce((all, { rials }) => all + rials, 0);
  if (total === 0) return noneThen(basis, found);
  const most = sums.toSorted((a, b) => b.rials - a.rials)[0]!;
  // The running month is not over.
  const over = sums.slice(0, +span.to > now ? -1 : undefined).sort((a, b) => b.rials - a.rials);
  // Where a bill comes every second month, no month is the cheapest.
  const least = over.findLast(({ rials }) => rials > 0) ?? most;
  const isOfLeast = read(text).has('least', 'fewer') || leastSpent.test(text);
  return {
    text: `${peaks(basis, found, most, least)}\n\n${sumsListed(basis, sums)}`,
    // "What was it for in that month?" goes back to the first of them.
    facts: { rials: total, rows: (isOfLeast ? over.toReversed() : over).map(sumRow) },
  };
});

const uses: readonly SlotName[] = ['what', 'who', 'account', 'when', 'without'];
const source = 'find_transactions';
const row = rowsUsing(source, ...uses);
const trend = rowsUsing('analyze_spending_trends', ...uses);

export const sumForms = {
  ...row('spent.sum spent.count', sum, 'spent', ['چقدر خرج شده', 'What was spent', 'كم صُرف']),
  ...formRows('earned.sum', {
    ...{ tell: sum, key: 'earned', uses: [...uses, 'per'], source },
    label: ['چقدر درآمد بوده', 'What came in', 'كم دخل'],
  }),
  ...row('spent.list', list, 'find', ['خرج‌ها یکی‌یکی', 'The payments one by one', 'المصاريف واحدًا واحدًا']),
  ...row('earned.list', list, 'earned', ['درآمدها یکی‌یکی', 'The incomes one by one', 'الدخل واحدًا واحدًا']),
  ...row('spent.rate', rate, 'spent', ['ماهی چقدر خرج می‌شود', 'What is spent a month', 'كم يُصرف في الشهر']),
  ...trend('spent.months', course, 'trend', ['خرج ماه‌به‌ماه', 'Spending month by month', 'المصاريف شهرًا بشهر']),
  ...trend('earned.months', course, 'trend', ['درآمد ماه‌به‌ماه', 'Income month by month', 'الدخل شهرًا بشهر']),
};
