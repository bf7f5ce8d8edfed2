// What a purchase, a cheque or a goal was for, as the person typed it: "برنجو از سوپر محله خریدم ۳ میلیون" is "برنج از سوپر محله".
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import type { Piece } from '../household.ts';
import { helpsInArabic, isFiller, type Mark } from '../lexicon/read.ts';
import { sameWord } from '../lexicon/same-words.ts';
import { isTalk } from '../lexicon/talk/index.ts';
import { isSlipOf } from '../likeness.ts';
import type { Question } from '../question.ts';
import { isAccount, languageOf, type Reading } from '../reading.ts';
import { standingAlone } from '../words/endings.ts';
import { isAnd, numberAt } from '../words/numbers.ts';
import { isGivenName, isRelative, isTitle } from '../words/people.ts';
import { spelled, wordsOf } from '../words/spelling.ts';
import { verbOf } from '../words/verbs.ts';
import { spanOfThing } from './proposing.ts';
import {
  asReason,
  deedFirst,
  giftFirst,
  isPerson,
  occasions,
  ownedBy,
  type Run,
  readingsOf,
  rideFirst,
  thingsOnly,
  withoutPayee,
} from './title-runs.ts';

const listed = (words: string) => new Set(words.trim().split(/\s+/).map(spelled));

/** What comes before the person, the shop or the reason. */
const links = listed('برای واسه برا for با with از from به to بابت تا');
/** "تو حراج" tells where, and not what. */
const places = listed('تو توی سر');
const sources = listed('از from');
/** How and how much was bought, which is no part of what it was. */
const manners = listed(`
  ساله سالهی ماهه ساعتی هردو هرسه همه همش بزن بزنش بنویس بنویسش پس دیگه دیگهم دیگم جنسش پولش پولشم مبلغ قیمت اینترنتی آنلاین تلفنی حضوری نقد نقدی نقدا کارتی یکجا جمعا کلا مجموعا بالاخره دوباره باز بازم اومد اومدن آمد آمدن بعد بعدش
  عنوان بعدشم یکی یکیشو یکیش آخرش خراب شب پیش هر کدوم کدام هرکدوم هرکدام پیاده رزرو خواهشمند خواهشمندم اینجانب بنده کیلویی متری نفری عددی شبی یدونه یه یک عدد سفارش کم یکم مقداری مقدار سری کلی چندتا چند ماه هفته تاریخ تاریخش سررسید سررسیدش موعدش نام تحویل امروز صبح ظهر عصر یادم سفارشی online cash amount total
  لا بل قصدي أقصد عفوا no sorry actually meant wrote signed written dated يوم مساء صباح المرة مليون المليون`);
export const isManner = (word: string): boolean => manners.has(word);
/** These stand in a verb, and still tell what it was: "هدیه دادم", "بیمه رو تمدید کردم". */
const telling = listed('هدیه کمک ثبت نام ثبتنام تمدید تعمیر سرویس شارژ lunch dinner');
const qualities = listed('جدید نو تازه کهنه new');
/** "گوشت چرخ کرده", "طلای آب شده": no deed. */
const rounds = /^(?:هفتگی|ماهانه|روزانه|هفته|خونه|خانه)$/;
const done = listed('کرده شده');
const madeSo = listed('چرخ آب پاک خرد خورد سرخ خشک بسته دوخته');
/** "فروختم" is a verb by its ending. */
const sold = listed('sold بعت بعنا');
const one = new Set(['یه', 'یک']);
const family = new Set(['فرزند', 'خانه', 'خودرو'].map(sameWord));
const deals = ['خریدم', 'خریدیم', 'گرفتم', 'گرفتیم', 'خوردم', 'خوردیم', 'پرداختم'].map(spelled);
/** "خریذم", "گرقتم" */
const isMistyped = (word: string): boolean =>
  /[می]م?$/.test(word) && deals.some((deal) => isSlipOf(word, deal)) && everydayThings('hazine', [word]).length === 0;
const ofPurse = /^(?:پیش|تو?جیبی)$/;
const nights = /^(?:یلدا|چله|عید|عروسی|تولد|سال|قدر)/;
const bought: ReadonlySet<Mark> = new Set(['bought', 'got', 'paid', 'gave', 'took']);

const isIn = (at: number) => (said: { readonly from: number; readonly to: number }) => at >= said.from && at < said.to;

/** "بابای امیر" is somebody else. */
const ofKin = /^(?:بابا|مامان|مادر|پدر|خواهر|برادر|داداش|زن|دوست|رفیق|خاله|عمو|عمه|دایی)/;

/** "امیر برنج گرفت": who of the household bought it. */
export function buyerOf({ pieces, words, heard }: Reading): Piece | undefined {
  const [first, ...rest] = pieces;
  const others = rest.filter((piece) => !isAccount({ heard }, piece));
  const isMember = first?.named.length === 0 && first.parts.some(({ kind }) => kind === 'account');
  const isBought =
    words.some(({ word }) => /^(?:گرفت|خرید|زد|خورد|داد)ه?$/.test(verbOf(word)?.said ?? '')) ||
    // "امیر برای ماشین خرج کرد"
    heard.some(({ marks }) => marks.includes('spending')) ||
    // "Amir paid", "أمير دفع"
    heard.some(
      ({ marks, from, to }) => (from === first?.to || to === first?.from) && marks.some((mark) => bought.has(mark)),
    );
  const isAlone = heard.every(({ marks }) => !marks.includes('benefit') && !marks.includes('income'));
  return isMember &&
    isBought &&
    isAlone &&
    others.length > 0 &&
    !links.has(words[first.from - 1]?.word ?? '') &&
    !ofKin.test(words[first.from - 1]?.word ?? '')
    ? first
    : undefined;
}

/** @param names marks that are a part of what it was, such as an allowance */
export function titleOf(
  question: Question,
  isLeftOut: (from: number) => boolean,
  names: readonly Mark[] = ['benefit', 'sold', 'profit', 'edit', 'shared', 'checkin', 'deed', 'loans'],
): string {
  const { reading } = question;
  const { words, text, heard, pieces, times, amounts, counts } = reading;
  const wordAt = (at: number) => words[at]?.word ?? '';
  const buyer = buyerOf(reading);
  // "یک دفتر و دو خودکار"
  const isPart = ({ value, unit, from, to }: Reading['counts'][number]) =>
    unit === '' && value < 20 && from > 0 && isAnd(wordAt(from - 1)) && to < words.length;
  const figures = counts.filter((count) => !isPart(count));
  const taken = [
    ...(reading.corrected ?? []),
    ...(reading.talk ?? []),
    ...times.filter((time) => time !== spanOfThing(question)),
    ...amounts,
    ...figures,
    ...(buyer ? [buyer] : []),
  ];
  // "کارت مترو" is no account, "با کارت" is one.
  const isThing = (at: number) =>
    wordAt(at) === 'کارت' &&
    !links.has(wordAt(at - 1)) &&
    wordAt(at - 1) !== 'من' &&
    !isGivenName(wordAt(at + 1)) &&
    pieces.some((piece) => piece.from === at + 1 && !isAccount({ heard: [] }, piece));
  // "به نرگس دادم برای خرج خانه"
  const isHousekeeping = (at: number) =>
    /^(?:برای|واسه|برا|بابت)$/.test(wordAt(at - 1)) &&
    /^خرجی?$/.test(wordAt(at)) &&
    /^(?:خانه|خونه)$/.test(wordAt(at + 1));
  // "خرید هفتگی شد ۴ و ۲۰۰"
  const isRound = (at: number) => wordAt(at) === 'خرید' && rounds.test(wordAt(at + 1));
  const isShopping = (at: number) => isRound(at) || isRound(at - 1);
  // "ماهی دودی" and "ماهی از بازار" are no monthly sum.
  const isFish = (at: number) =>
    wordAt(at) === 'ماهی' && (reading.unknown.includes(words[at + 1]!) || sources.has(wordAt(at + 1)));
  // "سبزی خوردن" is a kind of herbs.
  const isMadeSo = (at: number) =>
    (done.has(wordAt(at)) && madeSo.has(wordAt(at - 1))) || (wordAt(at) === 'خوردن' && wordAt(at - 1) === 'سبزی');
  const isVerb = (at: number) =>
    (verbOf(wordAt(at)) !== undefined || isMistyped(wordAt(at))) && !pieces.some(isIn(at)) && !isMadeSo(at);
  // "سر کار ناهار خوردم" tells where.
  const isAtWork = (at: number) => wordAt(at) === 'کار' && wordAt(at - 1) === 'سر';
  // "ساعت ۵ رفتیم استخر"
  const isClock = (at: number) => wordAt(at) === 'ساعت' && numberAt(words, at + 1) !== undefined;
  const isSaid = (at: number) =>
    marker.has(wordAt(at)) ||
    isClock(at) ||
    isClock(at - 1) ||
    isAtWork(at) ||
    sold.has(wordAt(at)) ||
    taken.some(isIn(at)) ||
    isLeftOut(at) ||
    (isVerb(at) && !isShopping(at)) ||
    (!isThing(at) &&
      !isShopping(at) &&
      !isHousekeeping(at) &&
      !isFish(at) &&
      heard.some(
        (one) =>
          isIn(at)(one) &&
          !one.marks.some((mark) => names.includes(mark)) &&
          !(telling.has(wordAt(at)) && one.marks.some((mark) => bought.has(mark))),
      ));
  // In Arabic "على" only helps; in Persian it is somebody.
  const own = languageOf(text, 'fa');
  const isArabic = own === 'ar';
  const helps = (at: number) => {
    const word = wordAt(at);
    // "پول پیش خونه", "پول توجیبی هستی"
    if (ofPurse.test(wordAt(at + 1)) ? word === 'پول' : word === 'پیش' && wordAt(at - 1) === 'پول') return false;
    // "حقوق بازنشستگی"
    if (word.startsWith('بازنشستگی') && /^(?:حقوق|پول)$/.test(wordAt(at - 1))) return false;
    // "حقوق بازنشستگی ام"
    if (word === 'ام' && /[هی]$/.test(wordAt(at - 1))) return true;
    // "آجیل شب یلدا"
    if (word === 'شب' && nights.test(wordAt(at + 1))) return false;
    if ((qualities.has(word) && at > 0 && !isSaid(at - 1)) || isMadeSo(at)) return false;
    return (
      isFiller(word) ||
      isTalk(word, own) ||
      manners.has(word) ||
      (isArabic && (helpsInArabic(word) || word === 'بیرون'))
    );
  };
  const linkBefore = (first: number): number | undefined => {
    let at = first - 1;
    while (at >= 0 && !links.has(wordAt(at)) && helps(at) && !isSaid(at)) at--;
    // "دو تا شلوار"
    return links.has(wordAt(at)) && !isSaid(at) ? at : undefined;
  };
  const found: Run[] = [];
  for (let at = 0, start: number | undefined; at <= words.length; at++) {
    if (at < words.length && !isSaid(at)) start ??= at;
    else if (start !== undefined) {
      const own = Array.from({ length: at - start }, (_, index) => start! + index).filter((index) => !helps(index));
      // "چرخ‌کرده" is one word.
      const isJoined = (index: number) => text[words[index]!.to] === '\u200c' && index + 1 < at;
      const end = own.at(-1);
      // "خانم رحیمی"
      const named = (own[0] ?? 0) - 1;
      const isCalled = isTitle(wordAt(named)) || (isRelative(wordAt(named)) && isGivenName(wordAt(own[0] ?? -1)));
      const first = isCalled && !isSaid(named) ? named : own[0]!;
      if (end !== undefined) found.push({ first, last: isJoined(end) ? end + 1 : end, link: linkBefore(first) });
      start = undefined;
    }
  }
  // "پول کلاسی که درس دادم"
  // "شهریه رو ریختم به حساب باشگاه"
  const isPayee = ({ first }: Run) => wordAt(first - 1) === 'حساب' && wordAt(first - 2) === 'به';
  const isAside = (run: Run) =>
    wordAt(run.first - 1) === 'که' || places.has(wordAt(run.first - 1)) || (isPayee(run) && found.length > 1);
  const told = thingsAmong(
    reading,
    found.filter((run) => !isAside(run)),
  );
  // "ماشینو بردم کارواش": what was taken somewhere comes behind.
  const isTaken = ({ last }: Run) =>
    /^برد/.test(verbOf(wordAt(last + 1) === 'رو' ? wordAt(last + 2) : wordAt(last + 1))?.said ?? '');
  const runs = (told.length > 0 ? told : found).toSorted((a, b) => Number(isTaken(a)) - Number(isTaken(b)));
  // "برا پارسا کاپشن گرفتم از حراجی"
  const isAllLinked = runs.length > 0 && runs.every(({ link }) => link !== undefined);
  const given = giftFirst(reading, runs);
  const isSplit = given.length > runs.length;
  const ordered = isAllLinked && !isSplit ? [...thingFirst(question, runs[0]!), ...runs.slice(1)] : given;
  const parts = deedFirst(reading, withoutPayee(reading, thingsOnly(reading, rideFirst(reading, ordered))));
  // "برای تولد سارا … کادو خریدم" is a present for her birthday, and so is "تولد سارا بود، یه کادو خریدم".
  const isReason = ({ first, link }: Run) => link !== undefined || (occasions.has(wordAt(first)) && parts.length > 1);
  const typed = (from: number, to: number) =>
    words.slice(from, to + 1).reduce((all, { word, from: at, to: end }, index) => {
      const before = words[from + index - 1]?.to ?? 0;
      // "للمستشفى" is read as two words, and typed as one.
      const gap = index > 0 ? text.slice(before, at) || (isArabic && before === at ? '' : ' ') : '';
      // "بابچه‌ها" holds two words.
      const isOwn = [index - 1, index + 1].every((beside) => words[from + beside]?.from !== at);
      return all + gap + plain(isOwn ? text.slice(at, end) : word, word);
    }, '');
  // "سه کیلو سیب و یک کیلو خیار"
  const isListed = (first: number) =>
    [1, 2, 3].some((back) => isAnd(wordAt(first - back)) && !amounts.some(isIn(first - back)));
  const title = parts
    .toSorted((a, b) => Number(isReason(a)) - Number(isReason(b)))
    .reduce((before, { first, last, link, isOwner }) => {
      const said = typed(first, last);
      if (!before) return said;
      if (link !== undefined) return `${before} ${typed(link, link)} ${said}`;
      if (isOwner) return `${ownedBy(before)} ${said}`;
      return `${before} ${asReason(wordAt(first), said, isArabic) ?? `${isListed(first) ? 'و ' : ''}${said}`}`;
    }, '');
  // "بردمش دکتر، ویزیتش شد ۶۵۰"
  const ofDoctor = title.replace(/^(دکتر|دندان\S*|سینما|تئاتر|کنسرت|استخر) (ویزیت|بلیط|بلیت)(?!\p{L})/u, '$2 $1');
  // "مستاجر فردیس اجاره رو زد"
  const called = ofDoctor
    .replace(/^(مست[اأ]جر\S*(?:\s\S+)?)\s(اجاره|کرایه)$/u, '$2\u200cی $1')
    .replace(/^(مست[اأ]جر\S*(?:\s\S+)?)\s((?:اجاره|کرایه)\s\S+(?:\sماه)?)$/u, '$2 $1');
  if (title) return asWritten(question, called.replace(/\s*\((?=[^)]*$)/u, ' '));
  // "بابا ۲ میلیون ریخت برام"
  const who = words.findIndex(({ word }) => isRelative(word));
  return who < 0 ? '' : typed(who, who);
}

/** Behind what was bought these tell of where and when: "آبگرمکن وسط این سرما". */
const circumstances = listed('وسط تو توی سر موقع بین بعد قبل که');
/** What was done to it: "یه قطعه عوض کرد". */
const deedNames = listed('عوض درست خراب');

/** Of "در بسته شد، کلیدساز ۴۰۰ گرفت بی‌انصاف" only the locksmith: beside a known thing counts what is bound to it or to the price. */
function thingsAmong({ words, pieces, heard, amounts, counts }: Reading, runs: readonly Run[]): readonly Run[] {
  const isThingIn = (from: number, to: number) => {
    const own = words.slice(from, to).map(({ word }) => word);
    const isFiled = pieces.some(
      (piece) => piece.from >= from && piece.to <= to && piece.named.some(({ kind }) => kind === 'category'),
    );
    return isFiled || (['hazine', 'daramad'] as const).some((flow) => everydayThings(flow, own, readingsOf).length > 0);
  };
  const isThing = ({ first, last }: Run) => isThingIn(first, last + 1);
  if (!runs.some(isThing)) return runs;
  const deeds = [...heard.filter(({ marks }) => marks.some((mark) => bought.has(mark))), ...amounts, ...counts];
  // "بیعانه دادم", "۴۰۰ بیعانه"
  const isBeside = ({ first, last }: Run) => {
    const next = marker.has(words[last + 1]?.word ?? '') ? last + 2 : last + 1;
    const isDeed = words.slice(first, last + 1).every(({ word }) => deedNames.has(word));
    // "هستی رو بردم دندون‌پزشکی"
    if (isGivenName(words[last]!.word) && next > last + 1) return true;
    return !isDeed && deeds.some(({ from, to }) => to === first || from === next);
  };
  return runs
    .filter((run) => isThing(run) || run.link !== undefined || occasions.has(words[run.first]!.word) || isBeside(run))
    .map((run) => {
      const { first, last } = run;
      const aside = words.findIndex(({ word }, at) => at > first && at <= last && circumstances.has(word));
      const isClause = words[aside]?.word === 'که';
      const isOnlyAside = aside > 0 && (isClause || (isThingIn(first, aside) && !isThingIn(aside + 1, last + 1)));
      return isOnlyAside ? { ...run, last: aside - 1 } : run;
    });
}

/** "واسه هستی کفش خریدم" and "از داروخانه قرص گرفتم" name somebody or the shop first, and then the thing. */
function thingFirst({ reading }: Question, run: Run): readonly Run[] {
  const { words, heard, pieces } = reading;
  const link = words[run.link!]!.word;
  const own = words.slice(run.first, run.last + 1).map(({ word }) => word);
  // "واسه مامانم یه روسری ۳۸۰" leaves out the verb.
  const isOne = own.some((word, at) => at > 0 && one.has(word));
  const isDeal = heard.some(({ marks }) => marks.some((mark) => bought.has(mark)));
  if (!isOne && (link === 'بابت' || !isDeal)) return [run];
  const isFrom = sources.has(link);
  const things = everydayThings('hazine', own, readingsOf);
  // "از داروخانه قرص": the shop is a thing that one pays for, too.
  const isBought = heard.some(({ marks }) => marks.includes('bought') || marks.includes('got'));
  const isOccasion = ({ at }: { readonly at: number }) => occasions.has(own[at]!);
  const later = things.find((thing) => thing.at > 0 && !isOccasion(thing));
  const known = isFrom || isBought || things.some(isOccasion) ? (later ?? things[0]) : things[0];
  const piece = pieces.filter(({ from }) => from > run.first && from <= run.last).at(isFrom ? 0 : -1);
  // "برای عروسی یه لباس خریدم"
  const single = own.findIndex((word, at) => at > 0 && at < own.length - 1 && one.has(word));
  const thing = single > 0 ? run.first + single + 1 : known ? run.first + known.at : (piece?.from ?? run.first);
  // "از آقای فتحی" names one person.
  if (thing <= run.first || isTitle(words[thing - 1]!.word)) return [run];
  const before = own.slice(0, thing - run.first);
  const whom = before.findLastIndex((word) => !isFiller(word) || isRelative(word));
  // "برای تزریق آمپول" names nobody.
  const isKnown = (word: string) => isPerson(word) || occasions.has(word) || family.has(sameWord(word));
  const isNamed = isFrom || single > 0 || before.some(isKnown) || pieces.some(({ from }) => from === run.first);
  if (!isNamed) return [run];
  return [
    { first: thing, last: run.last, link: undefined },
    { first: run.first, last: run.first + Math.max(whom, 0), link: run.link },
  ];
}

const isThingItself = (word: string) => everydayThings('hazine', [word]).length > 0;

/** "یخچالو" and "هدفونمو" are what was done something with. */
export function plain(typed: string, word: string): string {
  // "أبو حسين"
  if (isThingItself(word) || /^[أا]بو$/.test(typed)) return typed;
  const [, stem] = /^(.{2,})و$/u.exec(typed) ?? [];
  // "ساختمونو" is no "ساخت" of ours.
  const isKnown =
    stem !== undefined &&
    (/ساختمون$|^در$/u.test(stem) ||
      isThingItself(spelled(stem)) ||
      sameWord(spelled(stem)) !== spelled(stem) ||
      (isGivenName(spelled(stem)) && !isGivenName(word)));
  if (isKnown) return stem;
  const [, owned] = /^(?:(.{2,})(?:شونو|مونو)|(.{3,})(?:مو|شو))$/u.exec(typed)?.filter(Boolean) ?? [];
  // "شربتشم جدا گرفتم", "ویزیتش", "کارواشم", "کتابه"
  const stems = [/شم$/u, /مم$/u, /[مش]$/u, /(?<=.{4})ه$/u].flatMap((ending) =>
    ending.test(typed) ? [typed.replace(ending, '')] : [],
  );
  const named = stems.find(
    (one) => (one.length > 2 || one === 'آب') && [one, standingAlone(one)].some((stem) => isThingItself(spelled(stem))),
  );
  return owned ?? named ?? typed;
}

const joining = listed('را رو و');
const marker = listed('را رو');
const comparedWords = (title: string) =>
  wordsOf(title)
    .map(({ word }) => sameWord(word))
    .filter((word) => !links.has(word) && !joining.has(word))
    .sort()
    .join(' ');

/** "داروهاشم", as it was told in plain words. */
export function titleTold(question: Question, thing: string): string {
  const title = thing.replace(/\S+/gu, (typed) => plain(typed, spelled(typed)));
  // "سمك" is not called "ماهی".
  return languageOf(title, 'fa') === 'fa' ? asWritten(question, title) : title;
}

/** "مترو … شارژ" is what the household always writes as "شارژ کارت مترو". */
function asWritten({ reading }: Question, title: string): string {
  const own = comparedWords(title);
  const known = reading.pieces.flatMap(({ titles }) => titles).find((held) => comparedWords(held) === own);
  return known ?? title;
}
