// "هفته پیش چی؟", "چند بار؟", "نه ۹۰۰ هزار تومن بود": a sentence that goes on with the last one. What it names takes the place of
// the same there; the rest stays.

import type { AppLanguage } from '#core/model/language.ts';
import type { Piece } from './household.ts';
import { arabicVerb } from './lexicon/arabic-verbs.ts';
import { polite } from './lexicon/read.ts';
import { type Heard, isAccount, type Reading } from './reading.ts';
import { isAskedIn } from './words/asking.ts';
import { hourIn } from './words/clock.ts';
import { spelled, wordSet } from './words/spelling.ts';
import { periodBeside, type SpokenTime, samePart } from './words/times.ts';
import { verbOf } from './words/verbs.ts';

const asks = new Set(
  'all total previous sum count mean most least last next when who which where left ends share compare more less why trend list how worthIt profit enough'.split(
    ' ',
  ),
);
const rates = new Set(['aDay', 'aWeek', 'aMonth', 'aYear', 'byCategory', 'byMonth', 'byDay', 'byWeekday', 'perTime']);
/** "بدون اجاره چی؟" */
const limits = new Set(['without', 'omit', 'above', 'below', 'or']);
/** "بذارش برای دیروز" and "لا، مليونين" change what was said before. */
const changes = new Set(['set', 'edit', 'do']);
/** "اسنپ نبود، مترو بود" */
const wasNot = (words: Reading['words'], { from }: Heard) => words[from]?.word === 'نبود';
const isNo = ({ marks, from }: Heard) => from === 0 && marks.includes('not');
const told = new Set(['bought', 'paid', 'got', 'account', 'savings', 'issued', 'came']);
/** "خریدم" tells, "خریدهام" names what was bought. */
const isVerb = /[^ا]م(?:ش|شو|شون)?$|^(?:رفت|شد|ریخت|ریختن|اومد|داد|زد)$/;
/** "کی باید بدم؟" and "چند بار رفتیم؟" speak of whatever was spoken of. */
const whenDue = new Set('when count must dues last paid bought gave came got which account where'.split(' '));

/** "What about" asks for nothing new. */
const whatAbout = new Set(['list', 'how']);

const isOf =
  (kind: ReadonlySet<string>) =>
  ({ marks }: Heard) =>
    marks.some((mark) => kind.has(mark));
const [isAsk, isRate, isWhatAbout] = [isOf(asks), isOf(rates), isOf(whatAbout)];
const [isLimit, isChange] = [isOf(limits), isOf(changes)];
/** What is left is no figure of a month. */
/** "به تفکیک دسته" was answered; how much it was asks for one figure again. */
const isBy = isOf(new Set(['byCategory', 'byMonth', 'byDay']));
const isRest = isOf(new Set(['left', 'ends', 'when']));
/** "چقدره؟" after the next cheque asks for that one. */
const [isPick, isSum] = [isOf(new Set(['next', 'last'])), isOf(new Set(['sum']))];
const isWhenAsked = isOf(new Set(['when', 'count']));
/** "از کدوم کارت دادیم؟", "از کجا اومد؟" */
const placesAsked = [
  [isOf(new Set(['which'])), isOf(new Set(['account']))],
  [isOf(new Set(['where'])), isOf(new Set(['came']))],
] as const;
/** A word with a meaning of its own, such as "خرج" or "قسط". */
const isTopic = (heard: Heard) => isFlow(heard) || (!isAsk(heard) && !isRate(heard) && !isLimit(heard));
/** "درآمد چطور؟" after what was spent: the other way that money goes. */
const [isNextOne, isRank] = [isOf(new Set(['next'])), isOf(new Set(['most', 'least']))];
/** How money came or went. */
const isMove = isOf(new Set(['came', 'got', 'took', 'paid', 'gave', 'bought']));
const isFlow = isOf(new Set(['spending', 'income']));

const ofOthers = wordSet('بهش ازش باهاش براش بهشون ازشون');
const ofThat = new Set(['آن', 'اون'].map(spelled));
/** "کی باید بهش بدم؟": who or what that is was said before. */
const pointing = new Set(
  'بهش ازش باهاش براش بهشون ازشون آن اون آنها اونا اینها اینا همشون it them ذلك له لها لهم عليه عليها منه منها فيه فيها ميزانيته ميزانيتها رصيده رصيدها سعره سعرها نطلبه نطلبها'
    .split(' ')
    .map(spelled),
);
/** "صلحناها" mends what was named before. */
const isPointing = (word: string) => pointing.has(word) || arabicVerb(word)?.hasObject === true;

const isBalance = isOf(new Set(['balance', 'account']));
/** "راتب نرجس" and then "وأمير": his wage, too, and not his account. */
function ofSameKind(before: readonly Piece[], piece: Piece): Piece {
  const [head, ...name] = before.length === 1 && before[0]!.titles.length === 1 ? before[0]!.titles[0]!.split(' ') : [];
  if (name.length !== 1 || piece.named.length > 0) return piece;
  const [title, ...others] = piece.titles.filter((one) => one.startsWith(`${head} `) && one.split(' ').length === 2);
  return title && others.length === 0 ? { ...piece, said: title, parts: [], titles: [title] } : piece;
}

const toThem = wordSet('له لها لهم');
const ofMoneyThere = /^(?:مبلغ|پول|خرج|هزینه)/;
/** "پارسال چقدر دادیم براش؟", "آن مبلغی که دادم": who knows not what that was has no answer. */
export const pointsBack = ({ pieces, words, text }: Reading): boolean =>
  pieces.length === 0 &&
  // "چیزی که براش پول دادیم"
  !text.includes('چیزی که') &&
  words.some(
    ({ word }, at) =>
      ofOthers.has(word) ||
      // "كم دفعنا له"
      (toThem.has(word) && arabicVerb(words[at - 1]?.word ?? '') !== undefined) ||
      (ofThat.has(word) && ofMoneyThere.test(words[at + 1]?.word ?? '')),
  );

/** "Sorry, that was 450" */
const denials = wordSet('نه no sorry oops لا عفوا');
const reasons = new Set(['بابت', 'برای', 'واسه', 'برا', 'for', 'مقابل'].map(spelled));
const days = new Set(['تاریخش', 'روزش', 'تاریخ'].map(spelled));
/** "تاریخش سه‌شنبه بود" tells the day and asks for none. */
const isDated = ({ words, times, pieces, unknown, text }: Reading) =>
  days.has(words[0]?.word ?? '') && times.length > 0 && pieces.length + unknown.length === 0 && !isAskedIn(text);

/** "دیروز خریدم", "با کارت امیر دادم": no question, and nothing to write down, unless it was proposed just before. */
export const mayAdjust = (reading: Reading): boolean => {
  const { text, words, heard, pieces, times, amounts, counts, unknown } = reading;
  // "ریخت به حساب نرگس"
  const isToAccount = heard[0]?.from === 0 && heard[0].marks.includes('came') && pieces.length > 0;
  const isTold =
    (isToAccount || isVerb.test(words.at(-1)?.word ?? '')) &&
    heard.length > 0 &&
    heard.every(isOf(told)) &&
    !isAskedIn(text);
  const isNew =
    amounts.length + counts.length + unknown.length > 0 || pieces.some((piece) => !isAccount(reading, piece));
  if (isTold && !isNew && times.length + pieces.length > 0) return true;
  // "سیصدو پنجاه گرفت": the same craftsman.
  const isTaken = heard.length > 0 && heard.every(({ marks }) => marks.includes('took')) && !/[؟?]/.test(text);
  if (isTaken && pieces.length + unknown.length === 0 && amounts.length + counts.length === 1) return true;
  // "بابت تعمیر پکیج", "تاریخش سه‌شنبه بود"
  const isReason = reasons.has(words[0]?.word ?? '') && heard.length + times.length + amounts.length === 0;
  return isReason || isDated(reading);
};

const addWords = wordSet('اضافه add plus أضف ضيف');
const isAdded = ({ from, to }: Heard, words: Reading['words']) =>
  words.slice(from, to).some(({ word }) => addWords.has(word));
/** "بنزین را هم به آن اضافه کن": one more name beside those of which one spoke. */
function isAdding({
  heard,
  pieces,
  amounts,
  counts,
  words,
}: Pick<Reading, 'heard' | 'pieces' | 'amounts' | 'counts' | 'words'>) {
  const isAsked =
    heard.some((one) => isAdded(one, words)) && heard.every((one) => isAdded(one, words) || isChange(one));
  // "با بنزین و بیمه" after what the repairs cost, but not "با کارت خونه"
  const isWith =
    besides.has(openingOf(words)) &&
    heard.every(isWhatAbout) &&
    pieces.every(
      ({ named, parts }) => ![...named, ...parts].some(({ kind }) => kind === 'account' || kind === 'person'),
    );
  const isNamed = pieces.length > 0 ? isAsked || isWith : isLoanAdded({ heard, words });
  return isNamed && amounts.length + counts.length === 0;
}

const besides = wordSet('با باضافه بعلاوه بهعلاوه with plus مع');
const isLoan = isOf(new Set(['loans']));
const onto = wordSet('توش روش بهش اضافه');
/** "قسطشم بیار توش" */
const isLoanAdded = ({ heard, words }: Pick<Reading, 'heard' | 'words'>): boolean =>
  heard.some(isLoan) && heard.every((one) => isLoan(one) || isChange(one)) && words.some(({ word }) => onto.has(word));

const ownPerson = new Set(['من', 'خودم'].map(spelled));
const [isOver, isBought] = [
  isOf(new Set(['byMonth', 'byDay'])),
  isOf(new Set(['list', 'bought', 'paid', 'where', 'count', 'sum', 'when', 'why'])),
];
const ofOther = new Set(['مال', 'برای', 'واسه'].map(spelled));
const greeting = /^(?:ببخش|خب|حالا|راستی|سلام)/;
const openingOf = (words: Reading['words']) => words.find(({ word }) => !greeting.test(word))?.word ?? '';
/** "چی خریده بودیم؟" is about the time of which one spoke. */
const isOfThen = ({ heard, pieces, amounts }: Pick<Reading, 'heard' | 'pieces' | 'amounts'>) =>
  pieces.length + amounts.length === 0 && heard.length > 0 && heard.every(isBought);

/** "این ماه پرداخت شده؟" is about what was spoken of. */
const isDoneThen = ({ heard, pieces, times, amounts, counts, text }: Reading) =>
  isAskedIn(text) &&
  times.length === 1 &&
  pieces.length + amounts.length + counts.length === 0 &&
  heard.length > 0 &&
  heard.every(isMove);

const isOfMove = isOf(new Set(['sum', 'when', 'count', 'last']));
/** "پارسال چند دادیم؟" names nothing for which it was given; "چقدر خرج کردیم" and "خریدهای دیروز" mean all. */
export const isUnnamed = ({ words, heard, pieces, times, amounts, counts, unknown }: Reading): boolean =>
  times.length === 1 &&
  pieces.length + amounts.length + counts.length + unknown.length === 0 &&
  heard.some((one) => isMove(one) && verbOf(words[one.from]!.word) !== undefined) &&
  heard.every((one) => isMove(one) || isOfMove(one));

const isAsked = isOf(new Set(['sum', 'count', 'which', 'where', 'why', 'left']));
/** Who asks how much is left changes nothing of what was just told. */
export const isOnlyAsked = ({ text, heard, amounts, counts }: Reading): boolean =>
  /[؟?]\s*$/.test(text) || (heard.some(isAsked) && amounts.length + counts.length === 0);

/** What is said so only of something that was spoken of. */
const shortened = [
  // "بی بنزین", "اجاره رو کم کن ازش"
  [/^بی\s(?=\S+$)/u, 'بدون '],
  [
    /^(.+?)\s(?:رو|را)\s(?:(?:ازش|از این|از اون|از آن)\s)?کم کن(?:ید)?(?:\s(?:ازش|از این|از اون|از آن))?[.!]?$/u,
    'بدون $1',
  ],
] as const;
/** "از این مبلغ چقدرش خوراک بود؟" */
const ofThatSum = /^(?:و\s)?از (?:این|آن|اون|همین) (?:مبلغ|مقدار|پول|خرج|هزینه|رقم)\S*\s/u;
/** "جمع هزینه‌ها در همین مدت؟" */
const inThatTime =
  /(?<!\p{L})(?:(?:در|تو|توی|طی)\s)?(?:این|آن|اون|همین|همان|همون)\s(?:مدت|بازه|دوره)(?:\s?زمانی)?(?!\p{L})/u;
/** @param time of which one spoke */
export function inFull(text: string, time: string): string {
  const said = shortened.reduce((rest, [short, full]) => rest.replace(short, full), text);
  return (time ? said.replace(inThatTime, time) : said).replace(ofThatSum, `${time} `);
}

/** "مال خودم چی؟" asks for nothing by itself. */
export const asksMore = ({ heard }: Reading): boolean => heard.some((one) => !isWhatAbout(one));

const lengths = { aDay: 1, aWeek: 7, aMonth: 31, aYear: 366 };
/** A month has no mean of its own: "این ماه چقدر شده؟" after what is usual asks for its sum. */
const isMeanOfMore = ({ marks }: Heard, { period: { from, to } }: SpokenTime) => {
  const length = (+to - +from) / 86_400_000;
  return marks.some((mark) => mark in lengths && lengths[mark as keyof typeof lengths] + 1 > length);
};

const since = new Set(['از', 'since', 'منذ'].map(spelled));
/** "از اول سال" asks for all that it came to, and for no mean. */
const isSince = ({ words }: Reading, { from }: SpokenTime) =>
  [words[from - 1], words[from]].some((word) => since.has(word?.word ?? ''));

const links = new Set(['و', 'and', 'پس', 'اما', 'ولی', 'what', 'how']);

const regrets = wordSet('نه اشتباه ببخشید پوزش منظورم نخیر ویرایش no sorry oops لا عفوا');
/** "نون ۳۰" and then "میوه ۴۰۰": whatever has a name and a figure of its own was bought, too. */
export function isFurtherThing(reading: Reading) {
  const { heard, pieces, amounts, counts, words } = reading;
  const isFigured = amounts.length > 0 || counts.some(({ unit }) => unit === '');
  const isCorrecting =
    regrets.has(words[0]?.word ?? '') || heard.some((one) => isLimit(one) || isNo(one) || wasNot(words, one));
  return isFigured && !isCorrecting && pieces.some((piece) => !isAccount(reading, piece));
}

const purse = isOf(new Set(['savings', 'account']));
/** "و از پس‌انداز؟" after what was paid from an account. */
const isOfOtherPurse = ({ words, heard, pieces, times, amounts, unknown }: Reading): boolean =>
  heard.length === 1 &&
  purse(heard[0]!) &&
  words[heard[0]!.from - 1]?.word === 'از' &&
  words.length < 5 &&
  pieces.length + times.length + amounts.length + unknown.length === 0;

/** Neither topic nor name, a bare name, or marked as going on. */
export function goesOn(reading: Reading): boolean {
  const { heard, pieces, times, amounts, words, counts, unknown } = reading;
  // "ساعت ۱۰" goes on with a reminder.
  const hour = hourIn(words);
  const isHour = typeof hour === 'object' && words.every((_, at) => hour.said.has(at));
  if (isHour) return true;
  if (words.length === 0 || unknown.length > 0 || isFurtherThing(reading)) return false;
  if (times.some(({ beside }) => beside)) return true;
  // "من چی؟" after what somebody spent: nobody knows which account is whose.
  if (words.length < 4 && words.some(({ word }) => ownPerson.has(word)) && pieces.length + times.length === 0)
    return false;
  // "نه چهارصد و هشتاد گرفت", but not nine millions.
  const figures = [...amounts, ...counts];
  const isDenial = denials.has(words[0]!.word) && figures.length > 0 && figures.every(({ from }) => from > 0);
  if (isDenial && pieces.length === 0) return true;
  // "از حساب نرگس" names an account, and asks nothing of it.
  const isOfAccount = ({ marks }: Heard) => pieces.length > 0 && marks.includes('account');
  const isMoved = pieces.length === 0 && times.length + amounts.length > 0;
  // "بدون اجاره و قسط" leaves out what was paid for loans, and speaks of none.
  const isLeftOut = ({ marks }: Heard) => marks.includes('loans') && heard.some(isLimit);
  const hasTopic = heard.some(
    (one) =>
      isTopic(one) &&
      !isLeftOut(one) &&
      !isOfAccount(one) &&
      !(isMoved && isChange(one)) &&
      !(isNo(one) && amounts.length > 0) &&
      !wasNot(words, one),
  );
  if (isAdding({ heard, pieces, amounts, counts, words }) || isDoneThen(reading)) return true;
  // "برای کافه چقدر؟"
  const isOfOther = ofOther.has(openingOf(words)) && pieces.length === 1 && times.length + amounts.length === 0;
  if (isOfOther && heard.every((one) => isSum(one) || isWhatAbout(one))) return true;
  if (times.length === 0 && isOfThen({ heard, pieces, amounts })) return true;
  const isWhenDue =
    (heard.some(isWhenAsked) || placesAsked.some((both) => both.every((is) => heard.some(is)))) &&
    heard.every(isOf(whenDue));
  if (isWhenDue && pieces.length + times.length + amounts.length === 0) return true;
  if (!hasTopic && pieces.length === 0) return times.length + amounts.length + heard.length + counts.length > 0;
  // "بدون اجاره چقدر میشه"
  const isLimited = heard.some(isLimit);
  const isBareName =
    !hasTopic &&
    times.length === 0 &&
    heard.every(
      (one) =>
        isWhatAbout(one) ||
        isLimit(one) ||
        isLeftOut(one) ||
        isOfAccount(one) ||
        wasNot(words, one) ||
        (isLimited && isSum(one)),
    );
  // "خرجش چقدر بود", "بیشترین خرج آن"
  const isOwned = ({ marks, from, to }: Heard) =>
    !marks.includes('less') && to - from === 1 && /.{3}(?:ش|شو|شون)$/.test(words[from]!.word);
  const pointsThere = words.some(({ word }) => isPointing(word)) || heard.some(isOwned);
  if (pointsThere && pieces.length + amounts.length + counts.length === 0) return true;
  if (isOfOtherPurse(reading)) return true;
  const isOtherFlow =
    heard.some(isFlow) && heard.some(isWhatAbout) && heard.every((one) => isFlow(one) || isWhatAbout(one));
  // "درآمد آذر" and then "خرج"
  const isFlowAlone = words.filter(({ word }) => !links.has(word)).length === 1 && heard.some(isFlow);
  if ((isOtherFlow || isFlowAlone) && pieces.length + times.length === 0) return true;
  // "خرج چقدر بود؟" after what was earned last year; "چقدر خرج کردم" asks anew.
  const [flow, ...others] = heard;
  const isNamedFlow = flow !== undefined && flow.from === 0 && flow.to === 1 && isFlow(flow) && others.length > 0;
  if (isNamedFlow && others.every(isSum) && pieces.length + times.length + amounts.length === 0) return true;
  const isMarked = links.has(words[0]!.word) || pieces.some(({ to }) => words[to - 1]!.word.endsWith('ش'));
  return isBareName || (isMarked && !hasTopic);
}

/** Which kind of thing was spoken of, and which one of them. */
const isNaming = isOf(
  new Set('cheques loans goal owing owed account savings budget reminders recurring next issued toMe'.split(' ')),
);

/** "چند خریده بودیم؟" after what the land is worth: of the first sentence only the land is meant. */
export function ofSameThing(first: Reading, next: Reading, now: number, language: AppLanguage): Reading {
  const heard = first.heard.filter(isNaming);
  const naming = [...heard, ...first.pieces, ...first.times, ...first.amounts];
  const asked = first.words.flatMap(({ word }, at) =>
    ownPerson.has(word) || naming.some(({ from, to }) => at >= from && at < to) ? [] : [{ from: at, to: at + 1 }],
  );
  const both = together({ ...first, heard, unknown: [], corrected: asked }, next, now, language);
  // "چک بعدی" stays the next one, whatever is asked of it.
  return { ...both, heard: [...new Set([...heard, ...both.heard])] };
}

const sides = new Set(['از', 'به', 'from', 'to', 'من', 'إلى'].map(spelled));

const than = new Set(['از', 'than', 'من', 'عن'].map(spelled));

type Placed = { readonly from: number; readonly to: number };

/** In rials: one toman, a thousand and a million of them. */
const usualScales = [10, 10_000, 10_000_000];

/** "نه، سیصد و پنجاه بود" after 300 thousand speaks of thousands, too. */
function inSameScale(first: Reading, second: Reading): Reading {
  const { counts, amounts } = second;
  const [before] = first.amounts;
  const isBare = counts.length > 0 && counts.every(({ unit, value }) => unit === '' && value > 0);
  if (
    !isBare ||
    amounts.length > 0 ||
    !before?.rials ||
    first.amounts.length > 1 ||
    first.counts.some(({ unit }) => unit === '')
  )
    return second;
  const amountOf = (rials: number, { from, to }: Placed) => ({
    rials,
    figure: rials,
    // "با ۵ تومن", "با ۱۰": what was unclear stays so.
    unclear: before.unclear.length > 0 ? [rials, rials * 1000] : [],
    behind: undefined,
    from,
    to,
  });
  const distance = (rials: number) => Math.abs(Math.log(rials / before.rials!));
  const meant = counts.map((count) => {
    const [rials] = usualScales.map((scale) => count.value * scale).sort((a, b) => distance(a) - distance(b));
    return amountOf(rials!, count);
  });
  return { ...second, counts: [], amounts: meant };
}

/** "درآمد همان ماه" says all by itself, but which month that is. */
const isComplete = ({ heard, times }: Reading) =>
  times.some(({ beside }) => beside) &&
  heard.some((one) => isTopic(one) && !isChange(one) && !one.marks.every((mark) => polite.has(mark)));

const isSpending = isOf(new Set(['spending']));
/** "چقدر دراومد" is what something cost, and after all that was spent in a month what came in. */
const asEarned = (first: Reading, next: Reading): Reading =>
  first.heard.some(isSpending) &&
  first.pieces.length + next.pieces.length === 0 &&
  next.words.some(({ word }) => word === 'دراومد')
    ? { ...next, heard: next.heard.map((one) => (isSum(one) ? { ...one, marks: [...one.marks, 'income'] } : one)) }
    : next;

/** Both sentences as one text, what the second names in the place of what the first did. */
export function together(first: Reading, further: Reading, now: number, language: AppLanguage): Reading {
  const next = asEarned(first, further);
  const isOfTop = first.heard.some(isRank) && first.heard.some(isOver) && isOfThen(next);
  const [earlier] = first.times;
  const besideEarlier = (time: SpokenTime): SpokenTime => {
    if (!earlier) return time;
    const { period, beside } = time;
    return {
      ...time,
      period: beside
        ? periodBeside(earlier.period, beside, now, language)
        : samePart(earlier.period, period, now, language),
    };
  };
  if (isComplete(next) && !isOfTop) return { ...next, times: next.times.map(besideEarlier) };
  const second = inSameScale(first, next);
  const [shift, offset] = [first.words.length, first.text.length + 1];
  const later = <T extends Placed>(all: readonly T[]): readonly T[] =>
    all.map((one) => ({ ...one, from: one.from + shift, to: one.to + shift }));
  const instead = <T extends Placed>(old: readonly T[], fresh: readonly T[]) => (fresh.length > 0 ? later(fresh) : old);
  const words = second.words.map((word) => ({ ...word, from: word.from + offset, to: word.to + offset }));
  const moved = (word: Reading['words'][number]) => words[second.words.indexOf(word)]!;
  const isOnlyAbout = second.heard.every(isWhatAbout) && second.pieces.length + second.times.length > 0;
  const isOtherFlow = second.heard.some(isFlow);
  const isLimited = second.heard.some(isLimit);
  const isAside = (heard: Heard) =>
    ((isOtherFlow || isLimited) && isWhatAbout(heard)) || isChange(heard) || isNo(heard) || wasNot(second.words, heard);
  const isMore = isAdding(second) && first.pieces.length > 0;
  // "مال هستی چی؟" after "کادوی تولد امیر" is about her present.
  const isAnotherOne =
    ofOther.has(openingOf(second.words)) &&
    first.pieces.length === 1 &&
    second.pieces.length === 1 &&
    !(isAccount(first, first.pieces[0]!) && second.pieces[0]!.parts.some(({ kind }) => kind === 'account'));
  const said = isMore
    ? second.heard.filter(isLoan)
    : isOnlyAbout || isDated(second)
      ? []
      : second.heard.filter((heard) => !isAside(heard));
  // "بعدیش؟" after where most went asks for the second one.
  const isRanked = said.some(isNextOne) && first.heard.some(isRank);
  const isOfSum = second.times.some((time) => isSince(second, time));
  const asked = first.heard.map((heard) => (isOfSum && isRate(heard) ? { ...heard, marks: ['sum' as const] } : heard));
  const kept = asked.filter(
    (heard) =>
      isRanked ||
      isOfTop ||
      (!(isAsk(heard) && !isFlow(heard) && said.some(isAsk) && !(isPick(heard) && said.every(isSum))) &&
        !(isBy(heard) && said.some(isSum)) &&
        // "قیمت دلار چنده؟", "دلارهامون چقدر می‌ارزه؟"
        !(
          heard.marks.includes('price') &&
          second.pieces.some(({ to }) => /..(?:مون|مان)$/.test(second.words[to - 1]!.word))
        ) &&
        !(isDoneThen(next) && (isAsk(heard) || isRate(heard))) &&
        !(said.some(isSum) && second.times[0] && isMeanOfMore(heard, second.times[0])) &&
        !(isRate(heard) && said.some((one) => isRate(one) || isRest(one) || isRank(one))) &&
        !((isFlow(heard) || isMove(heard)) && said.some(isFlow))),
  );
  // "دیروز بود نه امروز" says what it was not, too.
  const isNoAt = (at: number) => at > 0 && second.words[at]?.word === 'نه';
  const isCut = (at: number) =>
    /[،,]/.test(second.text.slice(second.words[at]?.to ?? 0, second.words[at + 1]?.from ?? second.text.length));
  const isDenied = ({ from, to }: Placed) =>
    (isNoAt(from - 1) && !isCut(from - 1) && second.words[to]?.word !== 'بود') ||
    (isNoAt(to) && isCut(to)) ||
    second.words[to]?.word === 'نبود';
  const meant = <T extends Placed>(all: readonly T[]) => (all.length > 1 ? all.filter((one) => !isDenied(one)) : all);
  const denied = [
    ...[...second.times, ...second.amounts, ...second.counts, ...second.pieces].filter(isDenied),
    ...second.heard.filter((heard) => wasNot(second.words, heard)),
  ];
  const times = meant(second.times).map(besideEarlier);
  // An account takes the place of an account, and of nothing that was bought.
  const places = second.pieces.filter((piece) => isAccount(second, piece));
  const isOnlyPlace = second.pieces.length > 0 && places.length === second.pieces.length;
  // "از کارت نرگس" takes the place of the account from which it went, and not of the one to which.
  const sideOf = ({ words }: Reading, { from }: Reading['pieces'][number]) =>
    [1, 2].map((back) => words[from - back]?.word ?? '').find((word) => sides.has(word));
  const ends = first.pieces.filter((piece) => isAccount(first, piece));
  const isOtherEnd = (piece: Reading['pieces'][number]) => {
    const [side, other] = [sideOf(first, piece), sideOf(second, places[0]!)];
    // "به حساب امیر" and then "از ملی"
    return side !== other && (ends.length > 1 || (side !== undefined && other !== undefined));
  };
  const otherEnds = places.length === 1 ? ends.filter(isOtherEnd) : [];
  // "بدون اجاره" leaves out a part of what was asked about.
  const isWithout = isOf(new Set(['without', 'omit']));
  const isAlso = second.words.some(({ word }) => word === 'هم');
  const isPart = second.heard.some(isWithout) && (isAlso || !first.heard.some(isWithout));
  const keptPieces =
    isPart || isMore || isAnotherOne
      ? first.pieces
      : isOnlyPlace
        ? first.pieces.filter((piece) => !isAccount(first, piece) || otherEnds.includes(piece))
        : [];
  const isCompared = isOf(new Set(['compare']));
  // "از آبان بیشتر بوده؟"
  const isThan =
    second.heard.some(isOf(new Set(['more', 'less']))) &&
    than.has(next.words[(next.times[0]?.from ?? 0) - 1]?.word ?? '');
  const isHeldAgainst =
    first.times.length === 1 &&
    times.length === 1 &&
    (isThan || second.heard.some(isCompared)) &&
    !first.heard.some(isCompared);
  // "هفته پیش شهربازی رفتیم ۱ تومن" and then "سه‌شنبه": the day of that week.
  const isDayOfWeek =
    first.amounts.length + first.counts.length > 0 &&
    first.times.length === 1 &&
    first.times[0]!.period.kind === 'week' &&
    times.length === 1 &&
    times[0]!.period.kind === 'day' &&
    /شنبه|جمعه/.test(second.text);
  // "سالی چقد میشه" after what this month cost is about more than this month.
  const [ofFirst] = second.times.length === 0 && first.times.length === 1 ? first.times : [];
  const isMonth = ofFirst?.period.kind === 'month';
  const isOfMore =
    ofFirst !== undefined &&
    said.some((heard) => (isRate(heard) && isMeanOfMore(heard, ofFirst)) || (isMonth && heard.marks.includes('mean')));
  const isNext = ({ marks }: Heard) => marks.includes('next');
  const isFurther = first.heard.some(isNext) && second.heard.some(isNext);
  const old = [
    ...(second.pieces.length > 0 ? first.pieces.filter((piece) => !keptPieces.includes(piece)) : []),
    ...((second.times.length > 0 && !isHeldAgainst && !isDayOfWeek) || isOfMore ? first.times : []),
    ...(second.amounts.length > 0 ? first.amounts : []),
    ...(second.counts.length > 0 ? first.counts : []),
  ];
  return {
    text: `${first.text} ${second.text}`,
    language: second.language,
    corrected: [...(first.corrected ?? []), ...old, ...later([...denied, ...(second.corrected ?? [])])],
    talk: [...(first.talk ?? []), ...later(second.talk ?? [])],
    further: second.pieces.length > 0 ? 0 : (first.further ?? 0) + (isFurther ? 1 : 0),
    words: [...first.words, ...words],
    heard: [...kept, ...later(said)],
    laterAt: shift,
    ...(isAnotherOne && { insteadAt: shift }),
    ...(isMore ? { addedAt: shift } : second.pieces.length === 0 && first.addedAt && { addedAt: first.addedAt }),
    pieces:
      second.pieces.length > 0
        ? [
            ...keptPieces,
            ...later(
              meant(second.pieces).map((piece) =>
                first.heard.some(isBalance) ? piece : ofSameKind(first.pieces, piece),
              ),
            ),
          ]
        : isOfOtherPurse(second)
          ? first.pieces.filter((piece) => !isAccount(first, piece))
          : first.pieces,
    // "نسبت به آذر سال گذشته" holds the time of which one spoke against another.
    ...(isOfTop && { isOfTop }),
    times: isOfTop
      ? first.times
      : isOfMore
        ? []
        : isHeldAgainst || isDayOfWeek
          ? [...first.times, ...later(times)]
          : instead(first.times, times),
    amounts: instead(first.amounts, meant(second.amounts)),
    counts: instead(first.counts, meant(second.counts)),
    isOfAccounts: first.isOfAccounts || second.isOfAccounts,
    // Whoever says a known name corrects the unknown one.
    unknown: second.pieces.length > 0 ? [] : [...first.unknown, ...second.unknown.map(moved)],
  };
}
