// "نصفش چقدر میشه؟", "روی هم؟", "چند گرم طلا میشه باهاش خرید؟": what people work out from the figure that was just told.

import { purseOf } from '#core/model/advice/may-spend.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { signsIn } from '../gist/signs.ts';
import { isFiller } from '../lexicon/read.ts';
import type { Reading } from '../reading.ts';
import { givenAt, goingOnWith, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { costOf } from '../tools/cost.ts';
import { lastDayFor } from '../tools/lasting.ts';
import type { Turn } from '../turns.ts';
import { readFor } from '../understand.ts';
import { isAskedIn } from '../words/asking.ts';
import { wordSet } from '../words/spelling.ts';
import { partIn } from './parts.ts';
import { firstOf } from './roads.ts';
import { entryTold, firstSum, has, isOfDues } from './told.ts';

/** A difference is no sum of which one takes the half, and "yes" answers more than how much. */
const compared = /کمتر|بیشتر|ارزان|گران|less|more|أقل|أكثر|^(?:بله|نه|Yes|No|نعم|لا)(?!\p{L})/u;
/** "این ماه خرجی برای «پزشک» ثبت نشده است. آخرین بار …" tells another time. */
const unspent = /خرجی (?:برای .*)?ثبت نشده|^Nothing|لم تُسجَّل/u;
export function figureTold(talk: Talk, turn?: Turn): number | undefined {
  const given = givenAt(talk, turn);
  const [head = ''] = (given?.answer?.text ?? '').split('\n');
  return compared.test(head) || unspent.test(head) ? undefined : firstSum(talk, given);
}

/** As it can stand in a sentence. */
const saidIn = (talk: Talk, rials: number) => `${Math.round(rials / talk.listener.hearing.homeRials)} تومان`;

export const tells = (text: string, last: Spoken): Outcome => goingOnWith(last, last.turn.intent, { text });

const rates = ['aDay', 'aWeek', 'aMonth', 'aYear'] as const;
const rateSaid = { aDay: 'روزی', aWeek: 'هفته‌ای', aMonth: 'ماهی', aYear: 'سالی' };
const ofPart = 'sum list if may outlook left own aDay aWeek aMonth aYear share do paid does'.split(' ');

function ofPartAsked(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { pieces, amounts, unknown, words, heard } = reading;
  const part = partIn(reading);
  const isOther = heard.some(({ marks }) => !marks.some((mark) => ofPart.includes(mark)));
  if (!part || isOther || pieces.length + amounts.length + reading.times.length > 0) return;
  const isOfPart = (at: number) => at >= part.from && at < part.to;
  if (!words.every((word, at) => isOfPart(at) || !unknown.includes(word))) return;
  // "۵۰ درصدش رو دادم" tells.
  if (!isAskedIn(reading.text) && !has(reading, 'sum', 'list') && words.length > part.to - part.from + 1) return;
  const { t, money } = talk.listener.basis;
  // "ده درصدش" after "نصفش" is still a part of the whole.
  const ofWhole = talk.turns.find(({ question }) => !partIn(readFor(talk.listener, question)));
  const rate = rates.find((one) => has(reading, one));
  const whole = rate
    ? firstSum(talk, talk.askedAt(talk.turns, `${rateSaid[rate]} چقدر میشه`))
    : figureTold(talk, ofWhole);
  if (!whole) return;
  const [sum, all] = [money.ofRials(Math.round(whole * part.factor)), money.ofRials(whole)];
  const each = rate ? `${rateSaid[rate]} ` : '';
  // "نصفشو" is told as "نصفش".
  const said = reading.text.slice(words[part.from]!.from, words[part.to - 1]!.to).replace(/(?<=ش)[وم]$/u, '');
  const text = t(`${said} ${each}${sum} می‌شود، از ${all}.`, `That is ${sum}, of ${all}.`, `هذا ${sum} من أصل ${all}.`);
  return tells(text, last);
}

const halved = /(?<!\p{L})نصف(?:ش|شم|شو|شون)?\s(?:ب?شه|بشود|ب?کن(?:م|یم)|بزن(?:م|یم))(?!\p{L})/u;
const ofSpending = new Set(['spent', 'spent_on', 'paid_to', 'trend']);

/** "نصفش کنیم چقدر سیو میشه", "نصف شه سالی چند میمونه" after what something costs. */
function ifHalved(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, amounts, times: spoken } = reading;
  const isAsked = halved.test(text) && ofSpending.has(last.turn.intent ?? '') && amounts.length + spoken.length === 0;
  const rate = isAsked ? rates.find((one) => has(reading, one)) : undefined;
  const told = rate
    ? firstSum(talk, talk.askedAt(talk.turns, `${rateSaid[rate]} چقدر میشه`))
    : isAsked
      ? figureTold(talk)
      : undefined;
  if (!told) return;
  const { t, money } = talk.listener.basis;
  const half = money.ofRials(Math.round(told / 2));
  const usual = monthly.test(givenAt(talk)?.answer?.text ?? '') ? 'aMonth' : undefined;
  const [fa, en, ar] = eachSaid[rate ?? usual ?? 'once'];
  return tells(
    t(
      `اگر نصف شود، ${fa}${half} کمتر خرج می‌کنی.`,
      `At half of it you spend ${half} less${en}.`,
      `بنصفه تنفق ${half} أقل${ar}.`,
    ),
    last,
  );
}
const eachSaid = {
  aDay: ['روزی ', ' a day', ' يوميًا'],
  aWeek: ['هفته‌ای ', ' a week', ' أسبوعيًا'],
  aMonth: ['ماهی ', ' a month', ' شهريًا'],
  aYear: ['سالی ', ' a year', ' سنويًا'],
  once: ['', '', ''],
} as const;

const both = wordSet('جمعا جمعشون جمعش باهم هم سرجمع مجموعا مجموعشون together total altogether مجموع');
const isTogether = (reading: Reading) =>
  has(reading, 'total') || /(?<!\p{L})(?:با ?هم|هر دو|هر ?دوتا)(?!\p{L})/u.test(reading.text);

/** "کی بیشتر خرج کرده" asks for a person, and for no day. */
const asksWho = ({ text }: Reading) => /^(?:\S+\s)?(?:کی|چه کسی)\s(?:\S+\s)?(?:بیشتر|کمتر)/u.test(text);
const asksWhich = (reading: Reading) => has(reading, 'which') || asksWho(reading);

const asksGap = (reading: Reading) =>
  reading.pieces.length + reading.times.length === 0 &&
  (has(reading, 'compare') || (asksWhich(reading) && has(reading, 'more', 'less', 'most', 'least')));

/** The figures of two answers, where the second went on with the first. */
function lastTwo(
  talk: Talk,
): { readonly turns: readonly [Turn, Turn]; readonly figures: readonly [number, number] } | undefined {
  // "اختلافشون چقدره؟" after "کدومش بیشتر بود؟" is about the same two.
  const [turn, before] = talk.turns.filter(({ question }) => !asksGap(readFor(talk.listener, question)));
  const isAlike = before?.intent === turn?.intent || [before, turn].every((one) => ofSpending.has(one?.intent ?? ''));
  const isNext = turn && before && turn.before.length > 0 && isAlike;
  // "آبان خرجی برای «پزشک» ثبت نشده است"
  const isNothing = (one: Turn) => unspent.test((givenAt(talk, one)?.answer?.text ?? '').split('\n')[0]!);
  const told = (one: Turn) => figureTold(talk, one) ?? (isNothing(one) ? 0 : undefined);
  const [first, second] = isNext ? [told(before), told(turn)] : [];
  return first !== undefined && second !== undefined && first !== second
    ? { turns: [before!, turn!], figures: [first, second] }
    : undefined;
}

const ofOneTime = /آخرین بار|last time|آخر مرة/u;
const inSteps = / و بعد |, then |، ثم /;
const ofGap = new Set('which more less compare sum list most least or'.split(' '));

const became = /^(?:و\s)?(?:گرو?ا?ن|ارزو?ا?ن)\S*\s(?:شده?|نشده?)(?!\p{L})/u;

/** "کدومش بیشتر بود؟", "اختلافشون چقدره؟" */
function gapOf(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { pieces, amounts, counts, times, unknown, heard } = reading;
  const isMore = pieces.length + amounts.length + counts.length + times.length + unknown.length > 0;
  const isOfPeople = asksWho(reading);
  const isPlain = heard.every(({ marks }) =>
    marks.some((mark) => ofGap.has(mark) || (isOfPeople && ['when', 'spending', 'paid'].includes(mark))),
  );
  const both = !isMore && asksGap(reading) && isPlain ? lastTwo(talk) : undefined;
  // "گرون شده" after two things, and not two times, asks for what became of the second.
  const isOfTimes = both?.turns.some(({ question }) => readFor(talk.listener, question).times.length > 0);
  if (!both || (became.test(reading.text) && !isOfTimes)) return;
  const [first, second] = both.figures;
  const isSecond = second > first !== has(reading, 'less', 'least');
  const texts = both.turns.map((turn) => givenAt(talk, turn)?.answer?.text ?? '');
  // "پارسال ۱۲ و بعد ۱۶ میلیون بود" is no one figure.
  if (texts.some((text) => inSteps.test(text))) return;
  // One payment is held against no year of them.
  if (texts.filter((text) => ofOneTime.test(text)).length === 1) return;
  const [head = ''] = texts[isSecond ? 1 : 0]!.split('\n');
  const { t, money } = talk.listener.basis;
  const gap = money.ofRials(Math.abs(first - second));
  const more = has(reading, 'less', 'least') ? t('کمتر', 'less', 'أقل') : t('بیشتر', 'more', 'أكثر');
  return tells(
    t(
      `${head} ${gap} ${more} از آن یکی.`,
      `${head} That is ${gap} ${more} than the other.`,
      `${head} ${gap} ${more} من الآخر.`,
    ),
    last,
  );
}

/** "جمع این دو را بفرمایید" is "جمع". */
const bothSaid =
  /(?<!\p{L})(?:این|اون|آن|هر)\s?دو(?:تا|\sتا|\sمورد|\sمبلغ)?(?!\p{L})|(?<!\p{L})دو\s?تا(?:ش|شون)?(?!\p{L})|(?<!\p{L})دو\s(?:ماه|هفته|سال|روز)(?!\p{L})|(?<!\p{L})(?:لطفاً?|را|رو|بفرمایید|بفرما|بگو|بگید|بگویید)(?!\p{L})/gu;

/** "روی هم چند میشه؟" after the same was asked of two things, one after the other. */
function ofBoth(talk: Talk, said: Reading, last: Spoken): Outcome | undefined {
  const short = said.text.replace(bothSaid, ' ').trim();
  const reading = short === said.text ? said : readFor(talk.listener, short);
  const { pieces, amounts, counts, unknown, heard, words } = reading;
  const isMore = pieces.length + amounts.length + counts.length + unknown.length + reading.times.length > 0;
  if (
    isMore ||
    !isTogether(reading) ||
    !heard.every(({ marks }) => marks.some((mark) => ['sum', 'total', 'all', 'list', 'may', 'do'].includes(mark)))
  )
    return;
  if (
    !words.every(
      ({ word }, at) => both.has(word) || isFiller(word) || heard.some(({ from, to }) => at >= from && at < to),
    )
  )
    return;
  const two = lastTwo(talk);
  if (!two) return;
  const [first, second] = two.figures;
  const { t, money } = talk.listener.basis;
  const [sum, one, other] = [first + second, first, second].map((rials) => money.ofRials(rials));
  return tells(
    t(
      `روی هم ${sum}: ${one} و ${other}.`,
      `${sum} altogether: ${one} and ${other}.`,
      `${sum} إجمالًا: ${one} و${other}.`,
    ),
    last,
  );
}

const withThat =
  /(?<!\p{L})(?:باهاش|باهاشون|با ?این|با ?اون|با ?آن|معادل|به (?:دلار|طلا|سکه)|(?:می‌?\s?ش(?:ه|ود)))(?!\p{L})|with (?:that|it)|in (?:dollars|gold)/iu;

/** "طلاهامون روی هم چند میشه؟" asks what these are worth. */
const ofOurs = /\p{L}{2}(?<!تو)(?:مون|مان)(?!\p{L})/u;

/** "به دلار چقدر میشه؟", "باهاش چند گرم طلا میشه خرید؟" */
function inThings(talk: Talk, reading: Reading): Outcome | undefined {
  const { pieces, amounts, counts, text } = reading;
  const [piece, ...others] = pieces;
  const isAsset = piece?.named.some(({ kind }) => kind === 'asset') === true && others.length === 0;
  if (
    !isAsset ||
    amounts.length + counts.length + reading.times.length > 0 ||
    !withThat.test(text) ||
    ofOurs.test(text)
  )
    return;
  if (!has(reading, 'sum', 'count') || has(reading, 'own', 'price', 'sold', 'profit', 'if')) return;
  const told = figureTold(talk);
  const unit = /گرم|gram/u.test(text) ? 'گرم ' : '';
  const outcome = told
    ? talk.askedAt([], `با ${saidIn(talk, told)} چند ${unit}${piece.named[0]!.name} میشه خرید`)
    : undefined;
  return outcome?.answer && !outcome.answer.action && outcome.intent === 'thing' ? outcome : undefined;
}

const monthly = /ماهی|هر ماه|هر قسط|a month|شهريا|شهريًا/u;
const ofAffording = new Set('enough can may list own spending income outlook does if'.split(' '));

/** "از پسش برمیایم؟" after what something costs, at once or each month. */
function isBearable(talk: Talk, reading: Reading): Outcome | undefined {
  const { pieces, amounts, counts, times, heard } = reading;
  const isPlain = heard.every(({ marks }) => marks.some((mark) => ofAffording.has(mark)));
  if (!isPlain || pieces.length + amounts.length + counts.length + times.length > 0) return;
  if (!signsIn(reading).has('bearable') && !has(reading, 'enough')) return;
  const given = givenAt(talk);
  // What is due is taken off already.
  const told = given?.intent === 'afford' || isOfDues(given) || entryTold(talk) ? undefined : figureTold(talk);
  if (!told) return;
  const asked = monthly.test(given?.answer?.text ?? '')
    ? `هر ماه ${saidIn(talk, told)} میتونیم بدیم؟`
    : `میتونیم ${saidIn(talk, told)} خرج کنیم؟`;
  const outcome = talk.askedAt([], asked);
  return outcome.intent === 'afford' ? outcome : undefined;
}

const byInstallments = /(?<!\p{L})(?:قسطی|اقساط|قسط بندی)|installments|بالأقساط|تقسيط/iu;

/** "اگه قسطی بگیریم؟" after what something costs at once. */
function inInstallments(
  talk: Talk,
  { text, pieces, amounts, counts, times }: Reading,
  last: Spoken,
): Outcome | undefined {
  const isMore = pieces.length + amounts.length + counts.length + times.length > 0;
  if (last.turn.intent !== 'afford' || isMore || !byInstallments.test(text)) return;
  const outcome = talk.askedAt([], 'چقدر قسط می‌توانیم بدهیم؟');
  return outcome.answer && { ...outcome, said: [last.turn.question] };
}

/** "از دفعه پیش بیشتره؟" after a payment that is not in the books yet. */
function thanBefore(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const isAsked = has(reading, 'more', 'less', 'compare');
  if (!isAsked || last.turn.intent !== 'record_expense' || reading.times.length > 0) return;
  const { payload } = givenAt(talk)?.answer?.action ?? {};
  const title = String(payload?.description ?? '');
  // "از قبض قبلی بیشتره؟" after "قبض برق ۷۴۰ دادم"
  if (reading.pieces.some(({ said }) => !title.includes(said))) return;
  const before = title ? talk.askedAt([], `${title} آخرین بار چقدر بود`) : undefined;
  const [now, then] = [Number(payload?.amount), firstSum(talk, before)];
  if (!now || !then || !before?.intent?.startsWith('spent')) return;
  const { t, money } = talk.listener.basis;
  const gap = money.ofRials(Math.abs(now - then));
  const isRight = (now > then ? /بیشتر|زیاد|گرون|گران|بالا|more|أكثر/iu : /کمتر|ارزون|ارزان|پایین|less|أقل/iu).test(
    reading.text,
  );
  const yesOrNo = isRight && now !== then ? t('بله، ', 'Yes, ', 'نعم، ') : t('نه، ', 'No, ', 'لا، ');
  // "بیشتر شده یا کمتر" is no matter of yes or no.
  const head = /\s(?:یا|or|أو|لو)\s/u.test(reading.text) ? '' : yesOrNo;
  const change =
    now === then
      ? t('همان‌قدر است', 'it is the same', 'هو نفسه')
      : now > then
        ? t(`${gap} بیشتر شده`, `it is ${gap} more`, `زاد ${gap}`)
        : t(`${gap} کمتر شده`, `it is ${gap} less`, `نقص ${gap}`);
  return tells(`${head}${change}. ${before.answer!.text.split('\n')[0]}`, last);
}

/** "۳ تومنم خرج اون شه چی" after how much a day may cost: the same days with less. */
function lessADay(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const cost = last.turn.intent === 'a_day' && has(reading, 'if', 'list') ? costOf(reading) : undefined;
  const each = cost ? figureTold(talk) : undefined;
  if (!cost || !each) return;
  const { t, money, advice, now, language } = talk.listener.basis;
  const { date, days } = lastDayFor(talk.listener.basis, last.reading, purseOf(advice, true));
  const rest = each - cost / days;
  const [sum, spent, day] = [
    money.ofRials(Math.max(rest, 0)),
    money.ofRials(cost),
    formatJalaliDateShort(date, now, language),
  ];
  const text =
    rest > 0
      ? t(
          `با ${spent} خرج، تا ${day} روزی ${sum} می‌ماند.`,
          `After spending ${spent}, ${sum} a day is left until ${day}.`,
          `بعد إنفاق ${spent} يبقى ${sum} يوميًا حتى ${day}.`,
        )
      : t(
          `با ${spent} خرج، تا ${day} چیزی نمی‌ماند.`,
          `After spending ${spent}, nothing is left until ${day}.`,
          `بعد إنفاق ${spent} لا يبقى شيء حتى ${day}.`,
        );
  return tells(text, last);
}

const atPrice = /(?:با|به)\sقیمت|میشه|می\u200cشود|at today|at the present/u;
/** "با قیمت الان میشه چند؟" after how much gold there is. */
function worthNow(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { pieces, amounts, counts, heard, text } = reading;
  const isPlain = heard.every(({ marks }) => marks.some((mark) => ['price', 'sum', 'list', 'worthIt'].includes(mark)));
  const isAsked = last.turn.intent === 'holding' && has(reading, 'price') && isPlain && atPrice.test(text);
  const told = isAsked && pieces.length + amounts.length + counts.length === 0 ? givenAt(talk) : undefined;
  return told?.answer && firstSum(talk, told) ? tells(told.answer.text, last) : undefined;
}

/** "چیزی موند تهش؟" after income and spending: of all that was told only this. */
function onlyLeft(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { pieces, amounts, times, heard } = reading;
  const isPlain = heard.every(({ marks }) => marks.some((mark) => ['left', 'list', 'sum'].includes(mark)));
  const isSaved = last.turn.intent === 'saved';
  if (
    !(isSaved || last.turn.intent === 'thing') ||
    !has(reading, 'left') ||
    !isPlain ||
    pieces.length + amounts.length + times.length > 0
  )
    return;
  // "۴۶ میلیون «وام خودرو» مانده؛ بعد از آن ۴۲۳ میلیون دستت می‌ماند."
  const sentences = (givenAt(talk)?.answer?.text ?? '').split(isSaved ? /(?<=[.؟!])\s+/u : /(?<=[.؟!؛])\s+/u);
  const said = isSaved
    ? sentences.find((one) => /مانده|می‌ماند|left|بقي/u.test(one))
    : sentences.findLast((one) => /می‌ماند/u.test(one));
  return said && sentences.length > 1 ? tells(said, last) : undefined;
}

const roads = [
  gapOf,
  lessADay,
  worthNow,
  onlyLeft,
  ifHalved,
  ofPartAsked,
  ofBoth,
  inThings,
  isBearable,
  inInstallments,
  thanBefore,
];

export const ofFigure = firstOf(roads);
