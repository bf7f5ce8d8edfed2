/*
 * Words questions about goals, budgets, saving and what can be afforded as one Persian sentence.
 * Simple forms are rows of a template table; those that need arithmetic or a closer look at the
 * text have a function. Both are merged into one map at the end, where a later entry replaces an
 * earlier one with the same form. Sums typed without their unit are scaled by a bound that depends
 * on what the money is for, so a function has to pick the right bound. An undefined result leaves
 * the question without plain words.
 */
import { peopleIn } from '../tools/cost.ts';
import { numberAt } from '../words/numbers.ts';
import { wordsOf } from '../words/spelling.ts';
import { timesIn } from '../words/times.ts';
import { inFull, rateAndSum, sumsIn, tomanOf } from './sums.ts';
import { supposed } from './supposed.ts';
import { type Meant, saidBy, type Way, waysIn } from './ways.ts';

/**
 * The rows for goals, and those for "budget.over" and "budget.size", are replaced in the final map
 * by wrappers that tidy the marks first and then use the same templates.
 */
const table = waysIn(`
  goal.saved | چقدر برای هدف «{what}» جمع کردیم؟ | هدف‌ها چقدر پیش رفته‌اند؟
  goal.left | چقدر تا هدف «{what}» مانده؟ | هدف‌ها چقدر پیش رفته‌اند؟
  goal.on_time | هدف «{what}» عقب است؟ | به هدف «{what}» تا {due} می‌رسیم؟ | به هدف «{what}» تا {when} می‌رسیم؟ | تا {due} به {amount} می‌رسیم؟ | تا {when} به {amount} می‌رسیم؟ | به هدف‌ها تا {due} می‌رسیم؟ | به هدف‌ها تا {when} می‌رسیم؟ | کدام هدف‌ها عقب است؟
  goal.put | {when:این ماه} چقدر برای هدف «{what}» کنار گذاشتیم؟ | {when:این ماه} چقدر برای هدف‌ها کنار گذاشتیم؟
  goals.all | هدف‌ها چقدر پیش رفته‌اند؟
  budget.over | بودجه‌ی {what} رد شده؟ | {when} بودجه‌ی {what} رو رد کردیم؟ | کدام بودجه‌ها رد شده‌اند؟
  budget.size | بودجه‌ی {what} چقدر است؟ | جمع بودجه‌ها چقدر است؟
  budgets.all | از بودجه‌ها چقدر مانده؟
  budgets.over | {when} کدام بودجه‌ها رد شده‌اند؟ | کدام بودجه‌ها رد شده‌اند؟
  plan.less | کجا می‌توانیم کمتر خرج کنیم؟
  plan.reserve | پس‌انداز برای چند ماه بس است؟
`);

/** "ماهی ۲۰۰ تومن" are thousands, "۱۵۰ تومن" for a carpet millions; whoever saves up for something means millions. */
const thousandsFrom = { aDay: 5, aWeek: 50, aMonth: 100, price: 200, saved: 1000 } as const;

const daily = /روز|يوم|یوم|day/u;
const weekly = /هفته|أسبوع|اسبوع|week/u;
/**
 * The day is tested first, and a missing or unknown period counts as a month.
 */
const rateOf = (per = '') => (daily.test(per) ? 'aDay' : weekly.test(per) ? 'aWeek' : 'aMonth');
/**
 * The keys are those of thousandsFrom, so one result of rateOf finds both the bound and the word.
 */
const rates = { aDay: 'روزی', aWeek: 'هفته‌ای', aMonth: 'ماهی' } as const;

/** "هدف ماشین", "قلک سفر": only what it is for. */
const withGoal = (meant: Meant): Meant => {
  // The mark to is taken out and stands in when there is no what. A prefix is cut off only with a
  // space behind it, so "هدف" alone stays.
  const { what, to, ...marks } = meant.marks;
  const goal = (what ?? to)?.replace(/^(?:هدف|قلک|صندوق|پس.?انداز)\s+/u, '');
  return { ...meant, marks: { ...marks, ...(goal && { what: goal }) } };
};

const onTop = /بیشتر|اضاف|إضاف|زیاد|زياد|(?<!\p{L})(?:extra|more)(?!\p{L})/u;

const whenGoal = (meant: Meant) => {
  const { marks, text } = meant;
  const { what: goal, per } = marks;
  if (!goal) return 'هدف‌ها چقدر پیش رفته‌اند؟';
  const { each } = rateAndSum(meant);
  // A sum counts as a monthly rate only with a period or a verb of putting aside; otherwise it is
  // ignored and the plain question is asked.
  return each && (per || /بذار|بزار|بگذار/u.test(text))
    ? `اگر ماهی ${inFull(each, thousandsFrom.aMonth)}${onTop.test(text) ? ' بیشتر' : ''} برای هدف «${goal}» بگذاریم کی می‌رسیم؟`
    : `کی به هدف «${goal}» می‌رسیم؟`;
};

const leftOfBudget = ({ marks: { what, amount }, text }: Meant) => {
  const [sum] = sumsIn(amount, text);
  if (!what) return 'از بودجه‌ها چقدر مانده؟';
  // With the monthly bound of 100, "۵۰۰" is five hundred thousand, while "۵" would be five
  // million.
  return sum ? `از بودجه‌ی ${what} ${inFull(sum, thousandsFrom.aMonth)} جا می‌شود؟` : `از بودجه‌ی ${what} چقدر مانده؟`;
};

const monthlyForGoal = ({ marks: { what, amount, due, when }, text }: Meant) => {
  const [sum] = sumsIn(amount, text);
  // The leading "تا" is removed because the sentences below put it in themselves.
  const until = (due ?? when)?.replace(/^تا\s/u, '');
  if (what) return `ماهی چقدر باید برای هدف «${what}»${until ? ` تا ${until}` : ''} کنار بگذاریم؟`;
  // A target without a date, or a date without a target, is not enough to work out a monthly sum,
  // so the progress of the goals is asked instead.
  return sum && until
    ? `برای ${inFull(sum, thousandsFrom.saved)} تا ${until} ماهی چقدر باید کنار بگذاریم؟`
    : 'هدف‌ها چقدر پیش رفته‌اند؟';
};

/** "بیرون غذا خوردن از سقف رد شد؟" */
const eatenOut = (meant: Meant): Meant =>
  /^غذا(?: خوردن)?$/u.test(meant.marks.what ?? '') && /(?<!\p{L})بیرون غذا|غذا(?:ی)? بیرون/u.test(meant.text)
    ? { ...meant, marks: { ...meant.marks, what: 'غذای بیرون' } }
    : meant;

const budgetFor = ({ marks: { what } }: Meant) => {
  if (!what) return 'چه بودجه‌ای برایم منطقی است؟';
  return /عید|نوروز/u.test(what) ? 'برای عید چقدر باید کنار بگذاریم؟' : `برای ${what} چقدر بودجه بگذارم؟`;
};

const ofHomes = /ماشین|خودرو|خونه|خانه|آپارتمان|زمین|رهن|ودیعه|پول پیش/u;
const traded = /(?<!\p{L})(?:ربع.?|نیم.?)?سکه|طلا|دلار|یورو|امامی/u;
/**
 * Words for a time still to come, which keeps a past or present time out of a forecast.
 */
const ahead = /بعد|دیگ[هر]|آینده|عید|زمست|بهمن|اسفند|فروردین|اردیبهشت|تابستو?ا?ن/u;
/**
 * Tells a time like "بعد از حقوق" from a date to plan for.
 */
const payday = /حقوق|راتب|پول|واریز/u;

/** "نفری دو و نیم، چهارتاییم", "دوتا بلیط دونه‌ای یک و نیم" */
function howMany({ marks: { each, amount, count = '' }, text }: Meant): number {
  // "دوتاش رو بخرم چی" after "کفش یک و هشتصد"
  const isOfMore = count !== '' && text.includes(count) && amount !== undefined && !text.includes(amount);
  // The sum is the whole price unless it was marked as the price of one, said per person, or a
  // count is in the text while the sum itself is not.
  if (!each && !isOfMore && !/نفری/u.test(text)) return 1;
  const words = wordsOf(count);
  // The number in the count comes first, and the people named in the text stand in for it: "نفری
  // دو و نیم، چهارتاییم" has no count, so 2500000 is taken four times and gives 10000000.
  return words.flatMap((_, at) => numberAt(words, at)?.value ?? [])[0] ?? peopleIn({ words: wordsOf(text) });
}

/** "پکیج خرابه، ۳ تومن بدم کم نمیارن؟" */
const runningShort = /(?<!\p{L})کم ن?می[\s\u200c]?[اآ]و?ر/u;

const afford = (meant: Meant): string => {
  const { marks, text } = meant;
  const { what, amount, each, count, account, when = '', per } = marks;
  // The price of one is preferred to the amount, since howMany multiplies it afterwards.
  const sums = sumsIn(each ?? amount, text);
  const [one] = sums;
  if (one && per) return affordMonthly(meant);
  // Homes and cars use the bound of 1000, so "۳۰۰" for a deposit is 300 million. With the bound of
  // 200 for other things it would be read as thousands.
  const large = ofHomes.test(what ?? text) ? thousandsFrom.saved : thousandsFrom.price;
  // "هم گوشی ۴۰ تومنی هم فرش ۲۰ تومنی"
  const all = /(?<!\p{L})هم\s.*(?<!\p{L})هم\s/u.test(text) ? sums : sums.slice(0, 1);
  // Two things at 40 and 20 million, said with "هم" twice, are added up to 60000000; without that
  // pattern only the first sum counts.
  const sum = one && `${all.reduce((total, next) => total + tomanOf(next, large), 0) * howMany(meant)} تومان`;
  // The pattern for loans is declared further down, which works because it is read when the
  // function is called and not while the module loads.
  if (!sum && what && loan.test(what)) return `با پس‌انداز می‌شود ${what} را یکجا تسویه کرد؟`;
  // A traded thing without a price is checked against the savings by its count and name, so its
  // value need not be known here.
  const asset = !sum && what && traded.test(what) ? [count, what].filter(Boolean).join(' ') : undefined;
  const purse = account ?? (/از پس.?انداز/u.test(text) ? 'پس‌انداز' : undefined);
  // A purse without a sum or a traded thing falls through to the general question below.
  if (asset || (purse && sum)) return `موجودی ${purse ?? 'پس‌انداز'} برای ${asset ?? sum} کافی است؟`;
  // "الان بخرم یا بمونه بهمن" asks for now.
  const isLater = ahead.test(when) && !payday.test(when) && !/الان|همین حالا/u.test(text);
  // An empty time leaves a space at the start of the sentences below, which is why they are
  // trimmed.
  const then = isLater ? when : '';
  if (sum && runningShort.test(text)) return `${then} اگر ${sum} خرج کنیم کم می‌آوریم؟`.trim();
  // Without a price it is asked for, whatever it is.
  return `${then} می‌توانیم ${sum ? `${what ?? 'چیزی'} به قیمت ${sum}` : 'چیزی'} بخریم؟`.trim();
};

const rent = /اجار|کرایه|[إا]يجار/u;

/** "وام ۲۰۰ تومنی با قسط ۷ میلیون": of two sums the one behind "قسط". */
const installmentIn = ({ marks: { amount, each }, text }: Meant) =>
  sumsIn(amount ?? each, text).find(({ said }) => /قسط\S*\s(?:\S+\s)?$/u.test(text.split(said)[0]!));

function affordMonthly(meant: Meant): string {
  const { what = '', count, per } = meant.marks;
  // The sum behind "قسط" wins over the order of the sums, since a loan is often said before its
  // instalment.
  const each = installmentIn(meant) ?? rateAndSum(meant).each;
  const parts = numberAt(wordsOf(count ?? ''), 0)?.value;
  // "تلویزیون ۴۰ تومنی قسطی": that is its price.
  const isPrice = !per && /قسطی|اقساطی/u.test(meant.text);
  // A full price cannot be turned into a monthly sum without the number of instalments, and a
  // count of zero is refused here too, before the division.
  if (!each || (isPrice && !parts)) return 'چقدر قسط می‌توانیم بدهیم؟';
  // A price of 40 million in 10 parts gives 4000000 a month. A sum that is monthly already is
  // written out with the monthly bound.
  const monthly =
    isPrice && parts
      ? `${Math.round(tomanOf(each, thousandsFrom.price) / parts)} تومان`
      : inFull(each, thousandsFrom.aMonth);
  // Rent is asked by what would be left of the money, other payments by whether a new instalment
  // can be carried.
  return rent.test(what) ? `اگر اجاره ${monthly} بشود چقدر می‌ماند؟` : `می‌توانیم قسط جدید ماهی ${monthly} بدهیم؟`;
}

const short = /کم\s?(?:می|ن)|کسری|منفی|قرض|لنگ|صفر/u;
const lasting = /می.?رس|برس|کفاف|بس|کافی|دووم|میکش|می.?کشه|سر میکن/u;

/** "تا آخر ماه چقدر پول از دستمون میره و چقدر میاد؟" */
const leaves = /چق[دذ].*(?:پول|دست|جیب)\S* می[\s\u200c]?ره(?!\p{L})/u;
const arrives = /چق[دذ]\S* (?:\S+ )?می[\s\u200c]?(?:اد|آد|رسه)(?!\p{L})/u;

/**
 * The name behind "حساب" or "کارت" needs three letters or more and may not be a pronoun listed
 * here. The end of the month is just looked ahead at, so the match holds the account alone.
 */
const ofAccount =
  /(?<!\p{L})(?:حساب|کارت) (?!(?:بانکی|ما|من|شما)(?!\p{L}))\p{L}{3,}(?: \p{L}+)?(?= (?:تا )?(?:آخر|سر|ته|پایان) )/u;
const monthEnd = ({ marks: { when = '', due = '' }, text }: Meant) => {
  // Money going out is looked for first; when the text also asks what comes in, one sentence
  // covers both.
  if (leaves.test(text)) return `تا آخر ماه ${arrives.test(text) ? 'چقدر میاد و چقدر میره' : 'چقدر باید پرداخت کنیم'}؟`;
  // "ته حساب امیر تا آخر ماه چی میمونه"
  const account = ofAccount.exec(text)?.[0];
  // A marked time is used if it lies ahead, due before when, and otherwise the end of the month is
  // taken.
  if (account) return `${account} ${[due, when].find((time) => ahead.test(time)) ?? 'تا آخر ماه'} چقدر می‌ماند؟`;
  // "سر برج چقدر میاد"
  if (arrives.test(text) && !/می[\s\u200c]?(?:مو?ن|مان)/u.test(text)) return 'تا آخر ماه چقدر پول میاد دستمون؟';
  // A payday is no date to forecast to, so such a question goes on to the general wordings.
  const end = [due, when].find((time) => ahead.test(time) && !payday.test(time));
  if (end) return `${end} چقدر می‌ماند؟`;
  // Shortage is tested before sufficiency, so a text with words of both is asked as running short.
  if (short.test(text)) return 'تا آخر ماه کم می‌آوریم؟';
  return lasting.test(text) ? 'پول تا آخر ماه می‌رسد؟' : 'تا آخر ماه چقدر می‌ماند؟';
};

const mayBeSpent = ({ marks: { when = '', due = '', per = '' }, text }: Meant) => {
  // Without marks this is a single space, which is why it is trimmed before it is taken for empty.
  const time = `${when} ${due}`;
  if (/حقوق|واریز/u.test(time) || /تا (?:سر )?(?:حقوق|واریز)/u.test(text))
    return 'تا حقوق بعدی روزی چقدر می‌توانیم خرج کنیم؟';
  // A stated period outranks the time: weeks in the time are looked at when no period was marked.
  if (weekly.test(per || time) && !daily.test(per)) return 'هفته‌ای چقدر می‌توانیم خرج کنیم؟';
  const isOfMonth = /ماه|برج|سی.?ام/u.test(time) || !time.trim();
  // The word for day also matches inside "امروز", so a question about today gets the daily
  // allowance even if the month is named.
  return isOfMonth && !daily.test(`${per} ${text}`)
    ? 'تا آخر ماه چقدر می‌توانیم خرج کنیم؟'
    : 'روزی چقدر می‌توانیم خرج کنیم؟';
};

const thisMonth = /^(?:این|همین) (?:ماه|برج)|^دی$/u;

const mayBeSaved = ({ marks: { when = '', due, amount }, text }: Meant) => {
  const [sum] = sumsIn(amount, text);
  // Whether a sum can be put aside monthly is worded as whether an instalment of that size can be
  // carried.
  if (sum) return `می‌توانیم قسط جدید ماهی ${inFull(sum, thousandsFrom.aMonth)} بدهیم؟`;
  const until = due ?? (ahead.test(when) ? when : undefined);
  // "عید" becomes "تا عید", while a time that starts with "تا" or "ماه" is left as it is.
  if (until) return `${/^(?:تا|ماه)\s/u.test(until) ? until : `تا ${until}`} چقدر می‌توانیم پس‌انداز کنیم؟`;
  return thisMonth.test(when) ? `${when} چقدر می‌توانیم پس‌انداز کنیم؟` : 'ماهی چقدر می‌توانیم پس‌انداز کنیم؟';
};

/**
 * These are strings so that both orders can be built from them below, and hence their backslashes
 * are doubled.
 */
const [howMuch, aMonth] = [
  '(?:چق\\S*|چند|شكد|شگد|شقد|كم|قديش|how much)',
  '(?:ماهی|هر ماه|هفته[\\s\u200c]?ای|بالشهر|في الشهر|شهريا|كل شهر|a month|per month)',
];
/** "ماهی چقدر", and no "ماهی ۵ میلیون" */
const asksRate = new RegExp(`${howMuch} ${aMonth}|${aMonth} ${howMuch}`, 'iu');

const savedUp = (meant: Meant) => {
  const { per, when, due } = meant.marks;
  // "ماهی ۲ گرم طلا" has grams.
  if (per && traded.test(meant.text)) return;
  // "نريد نجمع ٥٠ مليون لحد العيد شكد بالشهر"
  if (per && meant.marks.amount && asksRate.test(meant.text)) return monthlyForGoal(meant);
  // The period chooses the bound as well as the word: "چهارصد تومن" a day is 400000.
  const rate = rateOf(per);
  const until = (due ?? when)?.replace(/^(?:تا|بعد از)\s/u, '');
  const { each, sum } = rateAndSum(meant);
  // "ماهی هشت تومن" with "دویست" gives 8000000 a month and a target of 200 million, for the target
  // is read with the bound for savings. Without a target the sentence asks what comes together by
  // the date, or within a year.
  if (each && per) {
    const putBy = `اگر ${rates[rate]} ${inFull(each, thousandsFrom[rate])} کنار بگذاریم`;
    return sum
      ? `${putBy} کی به ${inFull(sum, thousandsFrom.saved)} می‌رسیم؟`
      : `${putBy} تا ${until ?? 'یک سال دیگر'} چقدر جمع می‌شود؟`;
  }
  // Without a period a single sum is the target and not a rate, so "سیصد تومن" is 300000000.
  const wanted = each && inFull(sum ?? each, thousandsFrom.saved);
  if (wanted) return until ? `تا ${until} ${wanted} جمع می‌شود؟` : `کی ${wanted} جمع می‌شود؟`;
  return `تا ${until ?? 'یک سال دیگر'} چقدر می‌توانیم پس‌انداز کنیم؟`;
};

const loan = /قسط|[أا]قساط|وام|قرض.?الحسنه/u;

/** "از حقوق امیر بعد از اجاره و قسط‌ها" */
const afterDues = ({ marks: { what, what2, who }, text }: Meant) => {
  // "قسط ماشین رو که بدم چقدر تو حساب امیر میمونه": of what lies there, and not of the wage.
  if (/(?:حساب|کارت) \p{L}{3,}/u.test(text)) return;
  const named = [what, what2]
    .flatMap((part) => part?.split(/\s+و\s+/u) ?? [])
    .filter((part) => !/حقوق|راتب/u.test(part));
  // With nothing left in the marks the text is searched for the dues.
  const all = named.join(' ') || text;
  // What remains here is neither a bare loan word nor a known due, such as "شهریه" or "ماشین".
  // Beside a loan it is taken as what the loan is for.
  const others = named.filter((part) => !/^(?:قسط|اقساط|وام)\S*$/u.test(part) && !/اجار|کرایه|شارژ|قبض/u.test(part));
  const isOfLoans = loan.test(`${all} ${text}`);
  const cheque = named.find((part) => /چک/u.test(part));
  // "بعد از هر دو چک" is understood as it was typed.
  if (!cheque && /چک|شيك/u.test(text)) return;
  if (cheque) return `بعد از ${cheque} چقدر می‌ماند؟`;
  // "بعد از شهریه": no wage is held against what is paid once.
  if (others.length > 0 && !isOfLoans && !/اجار|کرایه|شارژ|قبض/u.test(all)) return 'تا آخر ماه چقدر می‌ماند؟';
  // The dues come out in a fixed order, whatever the order in which they were said.
  const dues = [
    ...(rent.test(all) ? ['اجاره'] : []),
    ...(/شارژ/u.test(all) ? ['شارژ'] : []),
    ...(/قبض/u.test(all) ? ['قبض‌ها'] : []),
    ...(isOfLoans ? [others.length > 0 ? `قسط ${others.join(' و ')}` : 'قسط‌ها'] : others),
  ];
  if (dues.length === 0) return 'همه‌ی قسط و قبض‌ها رو بدیم ماهی چقدر میمونه؟';
  // Without a person two spaces meet behind "حقوق", and the last step makes them one.
  return `از حقوق ${who ?? ''} بعد از ${dues.join(' و ')} چقدر می‌ماند؟`.replace('  ', ' ');
};

/**
 * Income and spending named together, or living beyond one's means: the question is about the
 * balance of the two.
 */
const ofFlows = /(?:دخل|در[اآ]?مد|حقوق|جیب|ولخرج).*خرج|خرج.*(?:دخل|در[اآ]?مد|حقوق|جیب)|به اندازه|ولخرج|زیادی خرج/u;

/** "تو رستوران زیادی خرج می‌کنیم؟", "نصرف بالمطاعم أكثر من اللازم؟": too much on one thing. */
const onOneThing =
  /(?:زیادی|بیش از حد).*خرج|خرج.*(?:زیادی|بیش از حد)|(?:نصرف|ننفق|أصرف|اصرف|ندفع).*(?:اللازم|اللزوم|ينبغي|زياد[ةه]|هواي|كثير|وايد)/u;
/**
 * A preposition shows that the excess is about one thing, which the general answer on finances
 * would miss.
 */
const onThis = /(?<!\p{L})(?:تو|توی|برای|برا|واسه|سر|بابت|پای|على|علی|في|بال\p{L}+|عال\p{L}+)(?!\p{L})/u;

const health = ({ marks: { when, when2 }, text }: Meant) => {
  // "به نظرت زیاد خرج کافه نمیکنیم؟" is about that alone.
  if (/زیاد/u.test(text) && /خرج/u.test(text) && !ofFlows.test(text)) return;
  if (onOneThing.test(text) && onThis.test(text)) return;
  // The second time is the one compared with. "پارسال" is also looked for in the text, as it may
  // have gone unmarked.
  const before = when2 ?? when ?? (/پارسال/u.test(text) ? 'پارسال' : undefined);
  // A time alone is not enough: there has to be a word of comparison too, or the present state is
  // asked.
  if (before && /بهتر|بدتر|نسبت|جلو|عقب|پیشرفت|پولدار/u.test(text)) return `وضع مالی ما نسبت به ${before} بهتر شده؟`;
  return ofFlows.test(text) ? 'ماهی چقدر درآمد داریم و چقدر خرج می‌کنیم؟' : 'وضع مالی ما چطور است؟';
};

/** "۱۴۰۴" is a year, "آذرو" Azar; undefined for what is no one time. */
function timeOf(when: string): string | undefined {
  // Tried in this order, with the time as typed first, so a change is used only when the earlier
  // readings fail: "۱۴۰۴" is tried as "سال ۱۴۰۴", "آذرو" without its last letter.
  const said = [
    when,
    `سال ${when}`,
    when.replace(/^این\s/u, ''),
    `${when} سال`,
    when.replace(/(?<=\p{L}{2})و$/u, ''),
    `این ${when.replace(/\s?م[وا]ن$/u, '')}`,
    when.replace(/^(?:این\s)?(ماه|هفته|سال)\s?\S*\sکه گذشت$/u, '$1 پیش'),
  ];
  return said.find((time) => {
    const words = wordsOf(time);
    const [found, ...others] = timesIn(words, Date.now(), 'fa');
    // One time has to be found and has to cover all the words, so a phrase with two times or a
    // word left over is refused.
    return others.length === 0 && found && found.to - found.from === words.length;
  });
}

const review = ({ marks: { when = 'این ماه' } }: Meant) => {
  const time = timeOf(when);
  // A time that was not understood gives undefined, and no other month is put in its place.
  return time && `دخل و خرج ${time} چطور بود؟`;
};

const wasSaved = ({ marks: { when, when2, per }, text }: Meant) => {
  if (/درصد|٪|%/u.test(text)) return `${when ?? 'امسال'} چند درصد درآمد را پس‌انداز کردیم؟`;
  if (when && when2) return `${when} نسبت به ${when2} چقدر پس‌انداز کردیم؟`;
  if (per && !when) return 'ماهی چقدر پس‌انداز می‌کنیم؟';
  // Words for what was left over ask about the balance of a period, unless saving itself is named
  // in the text.
  const isOfRest = /مو?ند|ماند|باقی|اضاف|زیاد اومد|ته/u.test(text) && !/پس.?انداز|کنار|ذخیره/u.test(text);
  // The time is used as typed when it cannot be read, since the question is still clear without
  // it.
  if (!isOfRest) return `${(when && timeOf(when)) ?? when ?? 'این ماه'} چقدر پس‌انداز کردیم؟`;
  // The current month is not over, so what was left of it becomes what will be left at its end.
  if (when && thisMonth.test(when)) return 'تا آخر ماه چقدر می‌ماند؟';
  // A leftover without a time belongs to last month, the latest one that is complete.
  const time = timeOf(when ?? 'ماه پیش');
  return time && `دخل و خرج ${time} چطور بود؟`;
};

/** Goals, budgets, and what can be afforded. */
export const plans: ReadonlyMap<string, readonly Way[]> = new Map<string, readonly Way[]>([
  ...table,
  ...[...table, ['goal.when', [whenGoal]] as const, ['goal.month', [monthlyForGoal]] as const].flatMap(
    ([form, ways]) =>
      form.startsWith('goal.')
        ? [[form, [(meant: Meant) => saidBy(ways, withGoal(meant))?.replace('تا تا ', 'تا ')]] as const]
        : [],
  ),
  ...[...table].flatMap(([form, ways]) =>
    /^budget\.(?:over|size)$/.test(form) ? [[form, [(meant: Meant) => saidBy(ways, eatenOut(meant))]] as const] : [],
  ),
  ['budget.left', [(meant) => leftOfBudget(eatenOut(meant))]],
  ['budget.advice', [budgetFor]],
  ['plan.afford', [afford]],
  ['plan.monthly', [affordMonthly]],
  ['plan.month_end', [monthEnd]],
  ['plan.may', [mayBeSpent]],
  ['plan.save', [mayBeSaved]],
  ['plan.when_sum', [savedUp]],
  ['plan.if', [supposed]],
  ['plan.after', [afterDues]],
  ['plan.health', [health]],
  ['saved.sum', [wasSaved]],
  ['month.review', [review]],
]);
