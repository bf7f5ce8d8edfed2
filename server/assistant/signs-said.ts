// What a sentence shows beside the marks of its words: that it is asked, told or to be carried out, and what it names.
import { dayMs } from '#core/model/day-number.ts';
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { toJalali } from '#core/model/jalali.ts';
import { isForeignPrice } from './foreign-price.ts';
import { giversIn } from './from-others.ts';
import type { Named, Piece } from './household.ts';
import type { Mark } from './lexicon/read.ts';
import { endsOf } from './moved.ts';
import { type Heard, isAccount, isMovedTo, type Reading } from './reading.ts';
import { isBrokenOpen, refundedIn } from './refund.ts';
import { isUnpaid } from './told.ts';
import { callIn } from './tools/deeds/call.ts';
import { isCapped } from './tools/deeds/caps.ts';
import { mendsDay } from './tools/deeds/changes.ts';
import { kindsSaid } from './tools/deeds/kinds.ts';
import { mendsSum } from './tools/deeds/orders.ts';
import { mendsBalance, mendsLast } from './tools/deeds/put-right.ts';
import { refiledIn } from './tools/deeds/refiled.ts';
import { savingUpIn } from './tools/deeds/saving-up.ts';
import { takesOut } from './tools/deeds/taken-out.ts';
import { watchIn } from './tools/deeds/watch.ts';
import { asksForFirst } from './tools/movements/first-ever.ts';
import { asksIfRecorded } from './tools/movements/is-recorded.ts';
import { isWithoutAmount } from './untold.ts';
import { isAskedIn } from './words/asking.ts';
import { formsOf } from './words/endings.ts';
import { isGivenName } from './words/people.ts';
import { spelled, wordSet } from './words/spelling.ts';
import { isToCome, type SpokenTime } from './words/times.ts';
import { verbOf } from './words/verbs.ts';

const soon = 60 * dayMs;

/** What may be said of a thing or of the evening, where somebody tells what they bought. */
export const describing: ReadonlySet<Mark> = new Set([
  'least',
  'most',
  'not',
  'share',
  'how',
  'edit',
  'last',
  // "بلیت گرفتم برم قم"
  'may',
  // "اولین حقوقمو ریختن", "پس داد و گفت زیاده"
  'next',
  'more',
  'less',
  'why',
  // "دیرکرد کتابخونه ۱۲ تومن"
  'late',
  // "۵۰ تومن پول نون بود، از نقد کم کن"
  'omit',
  'aWeek',
  'aMonth',
  'aYear',
]);

/** Who asks, wishes or tells what never was has nothing to write down. */
const asking = new Set(
  'sum count mean most least last next when whenIs which where left ends share compare more less why how can if may does not future or above below list trend who aDay aWeek aMonth aYear budget dues remind set edit delete find transaction'.split(
    ' ',
  ),
);

const leastNoted = 20;
/** What people do with each other's money. */
const between: ReadonlySet<Mark> = new Set(['gaveBack', 'lent', 'borrowed']);
const moves: ReadonlySet<Mark> = new Set(['bought', 'paid', 'got', 'took', 'came', 'sold', 'benefit']);

/** "بودجه کافه ۱۲۰۰", "سهم شام ۴۵۰", "خرید هفتگی ۹۰۰": these ask for nothing where a figure is told. */
const noted: ReadonlySet<Mark> = new Set(['budget', 'set', 'edit', 'transaction', 'share', 'aWeek', 'aMonth', 'aYear']);
/** "گوشت ۱۴۰۰" is a price: nobody asks for years that are so long ago. */
const isYear = (value: number, now: number) => value > toJalali(now).year - 4 && value < 1420;
const isVerb = /(?:[^ا]م|^(?:bought|paid|got))$/;

/** What others did with money. */
const isTheirDeed = /^(?:ریختن|ریخت|داد|دادن|زد|زدن|فرستاد|فرستاده|گرفت|گرفتن|نشست|نشسته|رسید|رسیده|اومد|اومده|برگشت)$/;

const spendable: ReadonlySet<Named['kind']> = new Set(['category', 'rule']);

/** "طلام", "دلارهامون", but not "سکه تمام". */
const ofMine = /(?<!^تما)(?:م|مون|مان)$/;

const maybe = spelled('میشه');
const infinitives = wordSet('خرید گرفت رفت داد زد برد گذاشت کرد بخرم بگیرم برم بدم');

/** "به سوپری ۳۵۰ بدهکارم" */
const owes = /^(?:بدهکار(?:م|یم|ه)|طلبکار(?:م|یم|ه))$/;
/** "Reza's cheque cleared", "انصرف شيك رضا"; with a word that asks it tells nothing. */
const clears = /\b(?:cleared|cashed|went through)\b|انصرف|صُرف|صرف(?:ت|نا) (?:ال)?شيك|حصّلنا/iu;
const wonders =
  /[?؟]|\b(?:did|has|have|is|was|when|which|how|not|if)\b|(?:^|\s)(?:هل|متى|شوكت|إيمتى|كم|ما|لم)(?:\s|$)/iu;
const isClearedAbroad = (text: string) => clears.test(text) && !wonders.test(text);
const owesInEnglish = /\b(?:i|we) (?:still )?owe\b|\bowes (?:me|us)\b/i;

const callsBack = /^(?!.*(?:[؟?]|چقد|چند|کدوم|کدام|چی|چه ))(?:.*(?:بهم (?:بگو|بگید|خبر بده)|خبرم کن|حواسم باشه))/u;
const tellsWhen = /(?:اگه|اگر|وقتی|هر\s?وقت|موقعی).*(?:بهم (?:بگو|خبر بده)|خبرم کن)$/u;
const toDo = /^ب(?!هم$).{1,5}م$/;
// "۵ تومن بذار کیش"
const ontoGoal =
  /(?:تومن|تومان|میلیون|هزار|[\d۰-۹])(?:ش|شو|و)?\s(?:(?:رو|را)\s)?(?:بذار|بزار|بگذار|بریز|بزن)\s(?!رو|را|[\d۰-۹])\p{L}|(?:بذار|بزار|بگذار|بریز|بزن|اضافه کن)\s+(?:رو|روی|تو|توی|به|واسه|برای|برا)\s|^(?:رو|روی|تو|توی|به|واسه|برای|برا)\s.*(?:بذار|بزار|بریز|بزن|اضافه کن)$/u;
const bareDeed =
  /^(?!.*(?:رو|را|کدوم|کجا|کی) ).*(?:^|\s)(?:دادم|گرفتم|کشیدم|نوشتم|ریختم|برداشتم|گذاشتم|واریز کردم)(?:\s+(?:به|از)\s.*)?$/u;
const passes = /(?:رد|گذشت|گذشته|رسید|رسیده|اومد|اومده|آمد|شد|شده)\s*[؟?]\s*$/u;

/** What the sentence has, beside its marks. */
export function signsOf(reading: Reading, now: number, isIncome: (id: string) => boolean): ReadonlySet<string> {
  const { text, heard, pieces, words, times, amounts, counts, unknown } = reading;
  const signs = new Set<string>(heard.flatMap(({ marks }) => marks));
  for (const { named, parts, titles, to } of pieces) {
    signs.add('@name');
    if (named.length > 0 && named.every(({ kind }) => kind === 'belonging')) signs.add('@possession');
    const isOwnEnding = [...named, ...parts].some(({ name }) => spelled(name).includes(words[to - 1]!.word));
    if (ofMine.test(words[to - 1]!.word) && !isOwnEnding) signs.add('@mine');
    // "Narges got paid" is about her wage, and not about the gold that she is to have.
    const isKept = heard.some(({ marks }) => marks.includes('saved') || marks.includes('goal'));
    const isOwner =
      parts.some(({ kind }) => kind === 'account') ||
      (isGivenName(words[to - 1]!.word) && !isKept && amounts.length > 0);
    const apart = parts.filter(({ kind }) => (kind === 'goal' && !isOwner) || kind === 'reminder');
    for (const { kind, id } of named.length > 0
      ? [...named, ...apart]
      : parts.filter((one) => one.kind !== 'goal' || !isOwner)) {
      signs.add(`@${kind}`);
      // "امیر" is not yet his salary.
      if (isIncome(id) && (kind === 'category' || (kind === 'rule' && named.length > 0))) signs.add('@earning');
      if (kind === 'category' || (kind === 'rule' && isIncome(id))) signs.add(isIncome(id) ? '@income' : '@spendable');
      if (kind === 'category' && named.length > 0 && !isIncome(id)) signs.add('@expense');
      else if (spendable.has(kind) && (kind === 'category' || !isIncome(id))) signs.add('@spendable');
    }
    if (titles.length > 0) signs.add('@title').add('@spendable');
  }
  if (unknown.length > 0) signs.add('@unknown');
  if (refundedIn(text) || isBrokenOpen(text)) signs.add('@refund');
  // "اولین حقوقی که گرفتم", and not "اولین قسط کیه"
  if (asksForFirst({ text, times })) signs.add('@firstEver');
  if (asksIfRecorded({ text, amounts, counts })) signs.add('@ifRecorded');
  if (giversIn({ words, unknown, pieces }).length > 0) signs.add('@fromOthers');
  // "Ali paid me back" begins with who did it, "returned the jumper" with what was done.
  // "کفش پارسا رو پس دادم" neither.
  const isFigureFirst = [...amounts, ...counts].some(({ from }) => from === 0);
  const isThingFirst = isFigureFirst || everydayThings('hazine', [words[0]?.word ?? ''], formsOf).length > 0;
  if (!heard.some(({ from }) => from === 0) && !times.some(({ from }) => from === 0) && !isThingFirst)
    signs.add('@somebody');
  if (words.some(({ word }) => word === 'جدید' || word === 'نو' || word === 'new')) signs.add('@fresh');
  if (words.some(({ word }) => owes.test(word)) || owesInEnglish.test(text)) signs.add('@owes');
  // "پرداخت گردید." reports, and "پرداخت شد" may ask.
  if (/گردید|نمودم|نمودیم|\.\s*$/.test(text)) signs.add('@formal');
  // "چک مدرسه پاس شد"
  const isCleared = words.some(
    ({ word }, at) => /^(?:پاس|وصول|نقد)$/.test(word) && /^(?:شد|کرد)/.test(words[at + 1]?.word ?? ''),
  );
  // "پول چک مینا اومد"
  const isMoneyThere = words.some(
    ({ word }, at) =>
      word === 'پول' &&
      words[at + 1]?.word === 'چک' &&
      words.slice(at + 2).some((later) => /^(?:اومد|رسید|نشست|واریز)$/.test(later.word)),
  );
  if (isCleared || isMoneyThere) signs.add('@cleared');
  // "چک رضا وصول شد" tells it, and may ask as well.
  const isCollected =
    isCleared &&
    pieces.length > 0 &&
    ((times.length === 0 && /(?:شد|کرد|کردم|کردن)(?:\s+(?:از|به|تو)\s[^؟?]+)?\s*\.?$/u.test(text)) ||
      /\sو\s(?:از|به)\s.+\s(?:کم شد|کسر شد|برداشته شد|برداشت شد|رفت|نشست|اومد|آمد|واریز شد)\s*\.?$/u.test(text)) &&
    !/(?:^|\s)یا\s/u.test(text);
  if (isCollected) signs.add('@collected');
  if (words.some(({ word }) => /^(?:خوابوند|خواباند|واگذار)/.test(word)) || isClearedAbroad(text)) signs.add('@paidIn');
  if (words.some(({ word }) => /^(?:میخوا|قصد)|^(?:want|planning|ارید|نرید|بدی|بدنا|ناوی|ناویین)$/.test(word)))
    signs.add('@wish');
  // "سر ماه بهم بگو اجاره رو بدم"
  const isWatching = watchIn(reading) !== undefined;
  if (!isWatching && callsBack.test(text) && words.some(({ word }) => toDo.test(word)))
    signs.add('remind').add('@callsBack');
  // "دلار ۱۵۵ شد خبرم کن" waits for a price, and for no day.
  if (isWatching) signs.add('@watching');
  else if (callIn(reading)) signs.add('@called').add('@reminding');
  // "اگه طلا زیر ۱۱ میلیون شد بهم بگو"
  if (amounts.length > 0 && tellsWhen.test(text)) signs.add('alert');
  // "واسه پوشاک بیشتر از ۳ تومن خرج نکنیم"
  if (mendsBalance(reading)) signs.add('@miscounted');
  const mends = [takesOut, mendsLast, mendsBalance, mendsDay, mendsSum, refiledIn];
  if (mends.some((isMended) => isMended(reading))) signs.add('@putRight');
  if (isCapped(reading)) signs.add('@capped');
  if (savingUpIn(reading, now)) signs.add('@savingUp');
  // "پول آسانسورو دادم به آقای فتحی"
  const isGiven =
    words.some(({ word }) => word === 'دادم') && words.some(({ word }) => /^(?:پول|سهم|بدهی|قرض)/.test(word));
  if (isGiven && !isAskedIn(text)) signs.add('@gavePerson');
  // "یادآور بیمه رو حذف کن" deletes no expense.
  if (kindsSaid(words.map(({ word }) => word)).length > 0) signs.add('@ofHeld');
  if (words.some(({ word }) => /^(?:صرافی|فردوسی)$/.test(word))) signs.add('@exchange');
  // "۵ تومن بذار رو هدف لپ‌تاپ" adds to it, "هدف رو بذار ۷۰ میلیون" changes it.
  if (ontoGoal.test(text)) signs.add('@onto');
  if (pieces.some(({ named }) => named.some(({ kind }) => kind === 'goal'))) signs.add('@ownGoal');
  if (times.length > 0) signs.add('@time');
  if (pieces.some(({ from }) => words[from - 1]?.word === 'تا')) signs.add('@until');
  // "واریزی به حساب خرج خانه"
  const before = ({ from }: Piece) => [1, 2].map((back) => words[from - back]?.word ?? '');
  const isSavings = ({ marks }: Heard) => marks.includes('savings');
  if (
    pieces.some((piece) => isAccount({ heard }, piece) && before(piece).includes('به')) ||
    heard.some((one) => isSavings(one) && words[one.from - 1]?.word === 'به')
  )
    signs.add('@into');
  // "امیر از کارتش چقدر داد": nothing came.
  if (/(?:^|\s)از (?:کارت|حساب)\S*(?=\s)/u.test(text)) signs.add('@outOf');
  if (times.some(({ period }) => +period.to > now)) signs.add('@ahead');
  else if (times.length > 0 && !times.some(({ beside }) => beside)) signs.add('@gone');
  if (times.some(({ period }) => isToCome(period, now))) signs.add('@coming');
  // "۲۰ دی چه خبره", said on the 11th, is not about last year's.
  const isSoon = ({ period: { ahead } }: SpokenTime) => ahead && +ahead.from > now && +ahead.from - now < soon;
  if (times.some(isSoon) && !/(?<!\p{L})بود/u.test(text)) signs.add('@soon');
  if (amounts.length > 0) signs.add('@amount');
  if (amounts.some(({ rials }) => rials === null)) signs.add('@foreign');
  if (isForeignPrice(reading)) signs.add('@foreignPrice');
  if (counts.length > 0) signs.add('@count');
  // "۱۴ تومن بود یا ۱۵" asks, whoever leaves out the sign.
  const isEither = words.some(({ word }, at) => word === 'یا' && verbOf(words[at - 1]?.word ?? '') !== undefined);
  const isAsked = isEither || isAskedIn(text);
  // "سوپری ۷۵۰" is all that some write down.
  const bare = counts.filter(({ unit }) => unit === '');
  const isDone = heard.some(({ marks }) =>
    marks.some((mark) => moves.has(mark) || between.has(mark) || mark === 'atm'),
  );
  const isNoted =
    pieces.length + unknown.length > 0 &&
    bare.length === 1 &&
    bare[0]!.value >= leastNoted &&
    !isYear(bare[0]!.value, now);
  const isShort =
    (bare.length > 0 && isDone) ||
    (isNoted && !isAsked && heard.every(({ marks }) => marks.some((mark) => noted.has(mark) || !asking.has(mark))));
  if (isShort) signs.add('@short');
  if (isShort && bare.length === 1) signs.add('@amount');
  if (isAsked) signs.add('@asked');
  // "دلار از ۱۶۰ رد شد؟", "سکه به ۲۰۰ میلیون رسید؟"
  if (
    isAsked &&
    signs.has('@asset') &&
    pieces.length === 1 &&
    amounts.length + counts.length === 1 &&
    passes.test(text)
  )
    signs.add('@levelAsked');
  // "بدهی‌ها و قسط‌ها", "کل بدهی ما با وام‌ها", and not "بدهی وام‌ها"
  if (
    /بدهی\S*\s+(?:\S+\s+)?(?:و|با|به اضافه‌?ی?)\s+(?:قسط|وام)|(?:قسط|وام)\S*\s+و\s+بدهی|بدهکار\S*\s+با\s+(?:قسط|وام)/.test(
      text,
    )
  )
    signs.add('@bothDebts');
  // "طلای خانواده" is what they have.
  if (/خانواده|خونواده/.test(text) && signs.has('@asset')) signs.add('@mine');
  // "یادآوری بیمه کیه" asks for its day.
  if (signs.has('remind') && !signs.has('whenIs') && !isWatching) signs.add('@reminding');
  if (isWithoutAmount({ text, heard, pieces, words, times, amounts, counts, unknown }, now)) signs.add('@untold');
  const [time] = times;
  // "قسط این ماه یخچال رو دادم"
  const isOfMonth = times.length === 1 && time!.period.kind === 'month' && +time!.period.to > now;
  if (isOfMonth && isVerb.test(words.at(-1)?.word ?? '') && words.some(({ word }) => /^(?:رو|را)$/.test(word)))
    signs.add('@ofMonth');
  if (times.length === 1 && time!.period.kind === 'day' && +time!.period.from <= now) signs.add('@day');
  const accounts = pieces.filter((piece) => isAccount({ heard }, piece));
  if (accounts.length > 1) signs.add('@accounts');
  if (endsOf({ words, pieces, unknown })) signs.add('@fromTo');
  // "۲۰۰ از کیفم برداشت برا اردو"
  const isFromPurse = /(?<!\p{L})از\s(?:کیف|جیب).*(?<!\p{L})(?:برای|برا|واسه)\s/u.test(text);
  if (isFromPurse || words.some(({ word }) => word === 'بابت')) signs.add('@for');
  // "قبض آب آمده، مهلتش ۲۵ دی است، هنوز نداده‌ام"
  const isDatedAhead = times.some(({ period: { to, ahead: next } }) => next !== undefined || +to > now);
  if (!isAsked && isDatedAhead && signs.has('@amount') && isUnpaid(text)) signs.add('@unpaid');
  // "مینا قسط این ماهشو داد، سه تومن زد به کارت ملی"
  const isRepaid = ['loans', '@person', 'came', '@amount'].every((sign) => signs.has(sign));
  if (isRepaid && !isAsked) signs.add('@repaid');
  // "۸ میلیون ریختم تو پس‌انداز": one of the own accounts, and nothing that was bought.
  // "زدم به حساب امیر برای بنزین": what it is for stands behind.
  const reason = words.findIndex(({ word }, at) => at >= (accounts[0]?.to ?? 0) && /^(?:برای|واسه|برا)$/.test(word));
  const isReason = (at: number) => reason >= 0 && at > reason;
  const isMoved =
    accounts.length === 1 &&
    pieces.every((piece) => piece === accounts[0] || isReason(piece.from)) &&
    unknown.every((word) => isReason(words.indexOf(word))) &&
    isMovedTo(words, accounts[0]!.from);
  // "حساب نرگس رو ۵ میلیون شارژ کردم"
  const isFilled =
    accounts.length === 1 &&
    pieces.every((piece) => piece === accounts[0] || piece.said === 'شارژ') &&
    /(?:حساب|کارت).* شارژ کرد/u.test(text);
  if (isMoved || isFilled) signs.add('@movedTo');
  // "۵۰۰ ریختم کارت امیر"
  const isCard = /^(?:کارت|حساب)$/.test(words[(accounts[0]?.from ?? 0) - 1]?.word ?? '');
  if (isMoved && isCard && /(?:^|\s)(?:ریخت|زد|واریز کرد|فرستاد)(?:م|یم)(?:\s|$)/u.test(text)) signs.add('@sentTo');
  if (/^واریز به/u.test(text)) signs.add('@deposit');
  // "یک بخاری کوچک گرفتم" asks for no smallest.
  const isDeed = ({ marks, to }: Heard) =>
    marks.some((mark) => moves.has(mark) || mark === 'gaveBack') &&
    (isVerb.test(words[to - 1]!.word) || (!isAsked && isTheirDeed.test(words[to - 1]!.word)));
  const tells = heard.some(isDeed);
  // "یه بخاری خریدم" needs no word more, whatever else was said of it.
  const own = words.flatMap((word, at) =>
    unknown.includes(word) || pieces.some(({ from, to }) => at >= from && at < to) ? [word.word] : [],
  );
  if (everydayThings('hazine', own, formsOf).length > 0) signs.add('@everyday');
  // "واسه خودم یه گوشی برداشتم ۴۵ تومن" was bought.
  const isTaken =
    signs.has('@everyday') &&
    /(?<!\p{L})برداشت(?:م|یم)(?!\p{L})/u.test(text) &&
    !/(?<!\p{L})(?:پول|نقد|کارت|حساب|بانک|عابر|خودپرداز|صندوق|دخل)/u.test(text);
  if (isTaken) signs.add('@for');
  // "سهم شام ۴۵۰" and "خرید هفتگی ۹۰۰" tell without a verb; "ماهی ۹۰۰" is a plan.
  const isOfPurchase = ({ marks, from }: Heard) =>
    (marks.includes('share') && /^سهم/.test(words[from]!.word)) ||
    (marks.includes('aWeek') && words[from - 1]?.word === 'خرید') ||
    (marks.includes('aMonth') &&
      (/^(?:خرید|نت|بسته|شارژ|اشتراک)$/.test(words[from - 1]?.word ?? '') ||
        (from === 0 && words[from]!.word !== 'ماهی')));
  // "دختر بزرگم", "مال کوچیکه"
  const isQuality = ({ marks, from }: Heard) =>
    !isAsked &&
    marks.every((mark) => mark === 'most' || mark === 'least') &&
    (unknown.includes(words[from - 1]!) || pieces.some(({ to }) => to === from));
  const asks = (one: Heard) =>
    !isQuality(one) &&
    one.marks.every((mark) => asking.has(mark)) &&
    words[one.from - 1]?.word !== 'بابت' &&
    !(tells && one.marks.every((mark) => describing.has(mark))) &&
    !(!isAsked && isOfPurchase(one));
  // "میشه گوشی ۴۰ تومنی خرید": what can be done was not done.
  const can = words.findIndex(({ word }) => word === maybe);
  const isPossible = can >= 0 && words.slice(can + 1).some(({ word }) => infinitives.has(word));
  if (isPossible && amounts.length + counts.length > 0) signs.add('can');
  // "بندفع" tells what one does, and nothing to write down.
  const isOngoing = heard.some(({ marks }) => marks.includes('ongoing'));
  // "چک رضا ۸ میلیون بود؟" asks whether that is right.
  const isConfirming =
    isAsked && !isDone && words.some(({ word }) => /^(?:بود|دیگه|درسته|مونده|مانده|میلیونه|تومنه)$/.test(word));
  const isTelling = amounts.length > 0 || isShort;
  // "مینا این ماه سه تومنشو ریخته؟"
  const isOfDebt = isAsked && (signs.has('@person') || signs.has('@plan') || signs.has('@cheque'));
  if (
    isTelling &&
    !isOfDebt &&
    !signs.has('@levelAsked') &&
    !isPossible &&
    !isOngoing &&
    !isConfirming &&
    !heard.some(asks)
  )
    signs.add('@told');
  // "یه چک دادم", "از عابربانک پول گرفتم": how much is still to be said.
  const isBare =
    !isAsked && amounts.length + counts.length + times.length === 0 && !heard.some(asks) && bareDeed.test(text.trim());
  if (isBare) signs.add('@bare');
  // "با فتحی تسویه کردم" asks for nothing.
  const isSettled =
    signs.has('@gavePerson') ||
    (signs.has('@formal') && signs.has('loans') && signs.has('paid')) ||
    signs.has('@paidIn') ||
    signs.has('@collected') ||
    heard.some(({ marks }) => marks.some((mark) => between.has(mark)));
  // "۳ گرم طلا فروختم" needs no price.
  const isTraded = tells && signs.has('@asset') && counts.length > 0;
  if ((isSettled || isTraded) && !isAsked && !isPossible && !heard.some(asks)) signs.add('@settled');
  return signs;
}
