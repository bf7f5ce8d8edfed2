// "اجاره رو ریختم، ۱۱ میلیون، زودتر دادم غر نزنه": of what somebody tells at length, only the clauses that say what was paid.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { clausesOf } from './clauses.ts';
import type { Piece } from './household.ts';
import { isFiller } from './lexicon/read.ts';
import { isAccount, type Reading } from './reading.ts';
import { formsOf } from './words/endings.ts';
import { isGivenName, isRelative } from './words/people.ts';
import type { Word } from './words/spelling.ts';
import { deedOf, verbOf } from './words/verbs.ts';

const edge = /(?<=[،,؛;.!—])\s+|\n+|\s+(?=(?:ولی|اما|چون|فقط|غیر|جز|بجز)\s)/u;
/** Who says "if" or "I will" has paid nothing, wherever in the sentence it stands. */
const binding = new Set(['if', 'future', 'can', 'sum', 'when', 'which', 'remind', 'alert', 'note', 'delete', 'set']);
const wondering =
  /(?:^|\s)(?:میشه|میتون\S+|می\u200cتوان\S+|می\u200cشود)(?=\s)|چی (?:بود|بوده)\s*[؟?]*$|(?:برا|برای|واسه|بابت|سر) چی(?!\p{L})/u;
/** "پاکشم خودم کردم" is no order, where it stands beside what was paid. */
const orders = new Set(['delete', 'set', 'edit']);
/** "پول جمع می‌کردن" asks for no sum. */
const isNoOrder = (mark: string, marks: readonly string[]) =>
  orders.has(mark) || (mark === 'sum' && marks.includes('total'));
const moves = new Set(['paid', 'bought', 'got', 'came', 'took', 'sold', 'account', 'gave']);

type Placed = Pick<Reading['heard'][number], 'from' | 'to'>;

interface Clause {
  readonly text: string;
  readonly reading: Reading;
}

const figuresOf = ({ reading: { amounts, counts } }: Clause) => [
  ...amounts,
  ...counts.filter(({ unit, value }) => unit === '' && value > 9),
];

/** "نرگس" is somebody, "نان" something. */
const isThing = ({ named, parts, titles }: Piece): boolean =>
  named.some(({ kind }) => kind !== 'person' && kind !== 'account') ||
  (titles.length > 0 && ![...named, ...parts].some(({ kind }) => kind === 'account' || kind === 'person'));

const hasThing = ({ reading: { pieces, unknown } }: Clause): boolean =>
  pieces.some(isThing) ||
  everydayThings(
    'hazine',
    unknown.map(({ word }) => word),
    formsOf,
  ).length > 0;

/** "یکی" names nothing: "دستگیره شکسته بود، رفتم یکی خریدم". */
const isNaming = ({ reading: { unknown } }: Clause): boolean =>
  unknown.some(({ word }) => !/^(?:یکی|یدونه)$/.test(word));

/** "قیچی نو خریدم", whatever else hurt. */
const isPurchase = (clause: Clause): boolean =>
  clause.reading.heard.some(({ marks }) => marks.includes('bought')) &&
  (clause.reading.pieces.length > 0 || isNaming(clause));

const occasion = /^(?:کادو|هدیه|تولد|عروسی|جشن|سالگرد|عید|یلدا)/;
const around = /^(?:خونه|خانه|منزل|بچه|فرزند|دوست|خوشحال)/;

/** "خریدم بردیم خونه مامانم ۳۴۰": whom and where the price stands beside, and not what it was for. */
function isAround({ reading: { words, amounts, counts } }: Clause): boolean {
  const isFigure = (at: number) => [...amounts, ...counts].some(({ from, to }) => at >= from && at < to);
  const others = words.filter(({ word }, at) => !isFigure(at) && !isFiller(word) && !verbOf(word));
  const isNamed = others.some(({ word }) => around.test(word) || occasion.test(word) || isRelative(word));
  return (
    isNamed &&
    others.every(({ word }) => around.test(word) || occasion.test(word) || isRelative(word) || isGivenName(word))
  );
}

/** "پیراشکی گرفتم" */
const isGot = (clause: Clause): boolean =>
  clause.reading.words.some(({ word }) => /^(?:خرید|گرفت)م$/.test(word)) &&
  (clause.reading.pieces.length > 0 || isNaming(clause));

/** Only how much it was. */
const figureOf = ({ reading: { text, words, amounts, counts } }: Clause): string => {
  const { from, to } = amounts[0] ?? counts[0]!;
  return text.slice(words[from]!.from, words[to - 1]!.to);
};

/** "برداشتم ماشینو تعمیر کنم" */
const isWish = ({ reading: { heard } }: Clause): boolean => heard.some(({ marks }) => marks.includes('may'));

/** "پول آسانسور آقای فتحی رو دادم" */
const isDeal = (clause: Clause): boolean =>
  clause.reading.heard.some(({ marks }) => marks.some((mark) => moves.has(mark) || mark === 'gaveBack')) &&
  (clause.reading.pieces.length > 0 || isNaming(clause));

/** Of what, was said before. */
const isBare = (clause: Clause): boolean =>
  clause.reading.pieces.length === 0 && !isNaming(clause) && clause.reading.words.some(isVerb);

const dayOf = ({ text, words, times }: Reading): string =>
  text.slice(words[times[0]!.from]!.from, words[times[0]!.to - 1]!.to);

const placing = new Set(['از', 'با', 'به', 'تو', 'توی', 'رو', 'روی']);
const inCash = /^نقد/;
const inPurse = /(?:از|تو|توی)\s(?:کیف|جیب)(?:م|مون|\sخودم|\sخودمون)(?!\p{L})/u;
/** "تو کیف پول نقدی", with what stands between; "نقد دادم". */
function placeOf(reading: Reading): string | undefined {
  const { text, words, pieces } = reading;
  const cash = pieces.find(({ said }) => inCash.test(said));
  if (cash) return cash.said;
  if (inPurse.test(text)) return 'نقدی';
  const account = pieces.find((piece) => isAccount(reading, piece));
  const at = account
    ? [1, 2].map((back) => account.from - back).find((index) => placing.has(words[index]?.word ?? ''))
    : undefined;
  // "گذاشتم رو خرج خونه": without its verb only "حساب" tells that it is one.
  return at === undefined ? undefined : `${text.slice(words[at]!.from, words[at]!.to)} حساب ${account!.said}`;
}

const unpaid =
  /(?:قبض|جریمه|شهریه|اجاره|صورتحساب).*(?:مهلت|تا \S+ (?:\S+ )?باید (?:بدم|بدیم|بدهم|بدهیم|پرداخت)|وقت داره|هنوز (?:پرداخت )?ن(?:داد|کرد|پرداخت)|پرداخت نکرده)/su;
const unpaidInArabic = /(?:قبض|فاتور|مخالف|رسوم|[إا]يجار).*(?:بعدن[يا]|لس[هة]|لم|ما)\s(?:ما\s)?[أان]?(?:دفع|سدد)/u;
/** "قبض آب آمده، مهلتش ۲۵ دی است، هنوز نداده‌ام": nothing was paid yet. */
export const isUnpaid = (text: string): boolean => unpaid.test(text) || unpaidInArabic.test(text);

const isVerb = ({ word }: Word) => verbOf(word) !== undefined;

/** "گرفتند و هنوز سوت می‌کشد" are two clauses, "نون و پنیر خریدم" is one. */
function parted(said: string, read: (part: string) => Reading): readonly string[] {
  const { text, words } = read(said);
  const cut = words.findIndex(
    ({ word }, at) =>
      word === 'و' &&
      at > 0 &&
      isVerb(words[at - 1]!) &&
      words[at - 2]?.word !== 'سبزی' &&
      words.slice(at + 1).some(isVerb),
  );
  return cut < 0
    ? [text]
    : [text.slice(0, words[cut]!.from).trim(), ...parted(text.slice(words[cut]!.to).trim(), read)];
}

/** "که برای قبض‌ها کم نیاید" moves no money. */
const isWished = ({ words }: Reading, { from, to }: Placed) =>
  words.slice(from, to).some(({ word }) => deedOf(word)?.tense === 'wish');
const isPlainAside = (reading: Reading) =>
  reading.amounts.length + reading.counts.length + reading.times.length === 0 &&
  !reading.heard.some(
    (one) => one.marks.some((mark) => binding.has(mark) || moves.has(mark)) && !isWished(reading, one),
  );

const doer =
  /(?<!\p{L})به\s(?:آقایی|خانمی|کسی|مردی|پسری|جوانی|کارگری|یارویی|اونی)\sکه\s(\P{N}+?)\s(?:را|رو)\s(?:(تمیز|تعمیر|درست|نصب|رنگ|سرویس|اتو)\sکرد|آورد|برد)(?:ه بود)?(?!\p{L})/u;
const works: Readonly<Record<string, string>> = { تمیز: 'نظافت', درست: 'تعمیر', اتو: 'اتوی' };

const schoolMark =
  /(?:(?:^|(?<=\s))\p{L}+\s(?:جان\s)?)?(?<!\p{L})(?:معدل|نمره|ریاضی|علوم|املا|دیکته|انشا)(?:\u200c?(?:ا?ش|ا?م|شون))?\s(?:[\d۰-۹]{1,2}|بیست|نوزده|هجده|هفده|شانزده)\s(?:شد|گرفت|[آا]ورد)ه?(?!\p{L})[،,.]?\s*/u;

/** "به آقایی که راه پله را تمیز کرد ۳۰۰ دادم": who that was says only what was paid for. */
const withWork = (text: string): string =>
  text
    .replace(schoolMark, '')
    .replace(doer, (_, thing: string, deed = 'حمل') => `بابت ${works[deed] ?? deed} ${thing}`);

/** "به نوه‌ام که قبول شده است یک میلیون دادم", "فرستاده که میوه بخرم": without what only tells of whom and what for. */
function withoutAsides(said: string, read: (part: string) => Reading): string {
  const { text, words } = read(said);
  // "از بانک گرفتم تا پول نقد در خانه باشد"
  const isPurpose = (index: number) =>
    words[index]!.word === 'تا' &&
    words.slice(index + 1).some(({ word }) => /^(?:ب|ن)[^ر].+(?:م|ه|یم)$|^باشه$/.test(word) && verbOf(word));
  const at = words.findIndex(({ word }, index) => index > 0 && (word === 'که' || isPurpose(index)));
  if (at < 0) return text;
  const verb = words.findIndex((word, index) => index > at && isVerb(word));
  const end = words.findIndex((word, index) => index > verb && !isVerb(word));
  const to = verb < 0 || end < 0 ? words.length : end;
  const aside = text.slice(words[at]!.from, words[to - 1]!.to);
  const rest = `${text.slice(0, words[at]!.from)}${text.slice(words[to - 1]!.to)}`;
  return isPlainAside(read(aside)) && words.some((word, index) => (index < at || index >= to) && isVerb(word))
    ? withoutAsides(rest.replace(/\s{2,}/g, ' ').trim(), read)
    : text;
}

const paying = /^(?:داد|ریخت|زد|خرید|گرفت|پرداخت|فرستاد|فروخت)$/;
/** "منتقل کردم", "جابه‌جا کردم" */
const moving = /^(?:منتقل|واریز|جابجا|جابهجا|انتقال)$/;

/** "فروشگاه پول کفش رو پس داد، ۱ و ۲۰۰": somebody tells what was paid, and asks, wishes and plans nothing. */
export function isPlainlyTold({ text, words, heard, amounts }: Reading): boolean {
  const all = words.flatMap(({ word }, at) => {
    const deed = deedOf(word);
    return deed ? { ...deed, at } : [];
  });
  // "که برای قبض‌ها کم نیاید" tells only what for.
  const purpose = words.findIndex(
    ({ word }, at) => at > 0 && /^(?:که|تا)$/.test(word) && all.some((deed) => deed.at > at && deed.tense === 'wish'),
  );
  const deeds = purpose < 0 ? all : all.filter(({ at }) => at < purpose);
  return (
    amounts.length === 1 &&
    !/[؟?]/.test(text) &&
    !heard.some(({ marks }) => marks.some((mark) => binding.has(mark) || mark === 'left' || mark === 'enough')) &&
    deeds.some(
      ({ verb, tense, isNot, at }) =>
        (paying.test(verb) || moving.test(words[at - 1]?.word ?? '')) && tense === 'then' && !isNot,
    ) &&
    deeds.every(({ tense }) => tense === 'then')
  );
}

const rides = /(?<!\p{L})(?:تاکسی|اسنپ|تپسی|آژانس|اتوبوس|قطار|وانت)(?!\p{L})/u;
const fare =
  /(?<!\p{L})کرایه(?!\u200c|\p{L}|\p{M}|\s+(?:خانه|خونه|منزل|فردیس|مغازه|ماشین|خودرو|ویلا|تاکسی|اسنپ|تپسی|آژانس|اتوبوس|قطار|وانت|این|ماه))/u;

const shows =
  /(?<!\p{L})(?:سینما|تئاتر|کنسرت|استخر|موزه|شهربازی|باغ[\u200c ]وحش|پارک آبی|قطار|هواپیما|اتوبوس)(?!\p{L})/u;
const ticket = /(?<!\p{L})بلی[تط](?:[\u200c ]?ها|ا|[\u200c ]?هامون|مون|ش|شون)?(?!\p{L})/u;

const ofPlace = /(?<!\p{L})(?:ویزیت|پول(?!\sخو?رد)|خرید|ناهار|شام|(?<!پول\s)خورد|قبض|دارو)/u;

/** "آژانس گرفتم رفتم درمونگاه، ۳۸۰ دادم": the fare, and no doctor. */
const taken = /(?<!\p{L})(تاکسی|اسنپ|تپسی|آژانس|دربست|وانت)\s(?:گرفت(?:م|یم)|سوار شد(?:م|یم))(?!\p{L})/u;
const going = /(?<!\p{L})(?:رفت|برگشت|اومد|آمد)(?:م|یم)(?!\p{L})\s*/gu;

/** "با تاکسی رفتم، ۲۶۰ هزار تومان کرایه دادم" is no rent, and "رفتیم سینما؛ بلیت‌ها ۷۲۰ شد" no journey. */
export function withRideOrShow(said: string, whole: string): string {
  const [ride] = rides.exec(whole) ?? [];
  const [show] = shows.exec(whole) ?? [];
  const priced = show && !shows.test(said) ? said.replace(ticket, `بلیت ${show}`) : said;
  const [, fetched] = taken.exec(whole) ?? [];
  if (fetched && !rides.test(said) && !fare.test(said) && !ofPlace.test(said))
    return `${fetched} تا ${said.replace(going, '')}`;
  return ride && fare.test(priced) ? priced.replace(`با ${ride} `, '').replace(fare, `کرایه‌ی ${ride}`) : priced;
}

const wages = /^((?:اجرت|دستمزد|مزد|حق[\s\u200c]?الزحمه))ش(?=\s)/u;
const worker =
  /(?<!\p{L})(?:لوله[\s\u200c]?کش|برق[\s\u200c]?کار|نقاش|کلیدساز|تعمیرکار|نصاب|کارگر|بنا|نجار|باغبان|مکانیک|پرستار)(?!\p{L})/u;

/** "لوله‌کش آمد؛ اجرتش ۷۰۰ بود": whose. */
function withWorker(said: string, whole: string): string {
  const [who] = worker.exec(whole) ?? [];
  return who ? said.replace(wages, `$1 ${who}`) : said;
}

/**
 * Undefined for a single clause, a question, and where several figures are told.
 * @param isHasty where the commas were left out: each verb ends a clause
 */
export function toldIn(whole: string, read: (part: string) => Reading, isHasty = false): string | undefined {
  if (/[؟?]/.test(whole) || isUnpaid(whole) || (isHasty && wondering.test(whole))) return;
  const text = withoutAsides(withWork(whole), read);
  const clauses = text
    .split(edge)
    .flatMap((part) => (isHasty ? clausesOf(read(part)) : parted(part.trim(), read)))
    .filter(Boolean)
    .map((part): Clause => ({ text: part, reading: read(part) }));
  if (clauses.length === 1 && text !== whole && figuresOf(clauses[0]!).length > 0) return text;
  const [figure, ...others] = clauses.filter((clause) => figuresOf(clause).length > 0);
  if (clauses.length < 2 || !figure || others.length > 0) return;
  const isBound = clauses.some((clause) =>
    clause.reading.heard.some(({ marks }) =>
      marks.some((mark) => binding.has(mark) && !(isHasty && clause !== figure && isNoOrder(mark, marks))),
    ),
  );
  if (isBound) return;
  const at = clauses.indexOf(figure);
  const before = clauses.slice(0, at);
  // "بابت حق بیمه، دو میلیون تومان از حقوقم کسر شد"
  const reason = before.find((clause) => /^بابت\s/u.test(clause.text) && hasThing(clause));
  const got = isAround(figure) ? before.findLast(isGot) : undefined;
  const thing = hasThing(figure)
    ? (got ?? reason ?? figure)
    : (before.findLast(isPurchase) ??
      before.findLast(hasThing) ??
      before.findLast(isDeal) ??
      // "شیشه پنجره شکسته بود، عوضش کردیم ۵۵۰"
      (isBare(figure) ? before.findLast(isNaming) : undefined) ??
      clauses.slice(at + 1).find((clause) => hasThing(clause) && !isWish(clause)));
  // "با کارت خرج خونه دادم", "پرداختش کردم", "دیروز"
  const isPlain = (clause: Clause) => {
    const { heard, unknown, times, pieces, words } = clause.reading;
    return (
      unknown.length === 0 &&
      heard.length + times.length + pieces.length > 0 &&
      !(heard.length + times.length === 0 && words.some(isVerb)) &&
      !hasThing(clause) &&
      // "از پس‌انداز"
      heard.every(({ marks }) => marks.some((mark) => moves.has(mark) || mark === 'savings'))
    );
  };
  const kept = clauses.filter((clause) => clause === figure || clause === thing || isPlain(clause));
  // "دیشب بیرون بودیم، پیتزا، ۱ و ۴۵۰ شد"
  const dated = kept.some(({ reading }) => reading.times.length > 0)
    ? undefined
    : clauses.slice(0, at).find(({ reading: { times } }) => times.length === 1 && times[0]!.period.kind === 'day');
  // "مامانم ۲ تومن داد، گذاشتمش تو کیف پول که گم نشه"
  const isPlaced = kept.some(({ reading }) => placeOf(reading) !== undefined);
  const place = isPlaced
    ? undefined
    : clauses.filter((clause) => !kept.includes(clause)).flatMap(({ reading }) => placeOf(reading) ?? [])[0];
  const isBeside = got !== undefined && !figure.reading.words.some(({ word }) => occasion.test(word));
  const texts = kept.map((clause) => (clause === figure && isBeside ? figureOf(figure) : clause.text));
  const said = [...(dated ? [dayOf(dated.reading)] : []), ...texts, place ?? ''];
  return withWorker(withRideOrShow(said.join(' ').trim(), whole), whole);
}
