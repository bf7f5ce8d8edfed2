// "سلام پسرم خوبی مادر پول گاز رو دادیم؟": whom somebody speaks to, and what is only asked for assent, changes nothing.
import { isGivenName, isRelative } from './people.ts';
import { type Word, wordSet, wordsOf } from './spelling.ts';
import { verbOf } from './verbs.ts';

const people = wordSet(
  'مادر ننه پسرم دخترم پسر دختر پسرجان مادرجان ننه‌جان داداش داداشی آبجی حاجی حاجیه حاج‌خانم خانوم خانم جوان جوون عزیزم بچم بچه‌م مادرجون پسرگلم قربونت',
);
const greetings = wordSet('سلام درود خوبی خوبین علیک صبح بخیر شب خب ببین راستی الو');
/** "مادر خسته نباشی", "پسرم دستت درد نکنه" */
const thanking = wordSet('خسته دستت دستتون ممنون ممنونم مرسی خدا قربونت قربونتون سلام الهی دمت لطف');
const giving = new Set(['داد', 'ریخت', 'زد', 'گفت', 'گرفت', 'اورد', 'فرستاد', 'خرید']);

/** "مادر پول داد؟" is about her, "مادر پول گاز رو دادیم؟" is said to her. */
const isDoer = (words: readonly Word[]) =>
  words.some(({ word }) => {
    const verb = verbOf(word)?.verb;
    return verb !== undefined && giving.has(verb) && !/(?:م|ی|ید|ین)$/.test(word);
  });

const blessings =
  /(?<!\p{L})(?:خدا (?:خیر|عمر|سلامتی|صبر|برکت)(?:ت|تون|تان)? بد(?:ه|هد)|خیر ببین(?:ی|ید|ین)|(?:الهی )?پیر ش(?:ی|ید)|دست(?:ت|تون|تان|ت هم) درد نکن(?:ه|د)|قربون(?:ت| دستت)(?: برم| بشم)?|فدات (?:شم|بشم))(?!\p{L})/gu;

const surname = /^\p{L}{4,}ی$/u;
const owing = /(?<!\p{L})(?:بدهکار|طلب|قرض|پس داد|پس بد)/u;

/** Blanks take their place, so that every word stays where it was. */
export function withoutAddress(typed: string): string {
  const blessed = typed.replace(blessings, (said) => ' '.repeat(said.length));
  // "دستت درد نکنه واقعا" is all that is said.
  const text = wordsOf(blessed).length > 2 ? blessed : typed;
  const words = wordsOf(text);
  const isCut = (from: number, to: number) => /[،,.!؟?]/.test(text.slice(from, to));
  const isAddressed = ({ word }: Word, at: number): boolean => {
    if (!people.has(word) || words.length < 3) return false;
    const [before, next, afterNext] = [words[at - 1], words[at + 1], words[at + 2]];
    // "به همسایه، خانم کریمی، قرض دادم"
    if (/^خانو?م$/.test(word) && before && next && afterNext && isCut(next.to, afterNext.from)) return false;
    // "خانم احمدی به ما بدهکاره"
    if (/^خانو?م$/.test(word) && next && surname.test(next.word) && owing.test(typed)) return false;
    const isFirst =
      before === undefined ||
      greetings.has(before.word) ||
      (isCut(before.to, words[at]!.from) && next !== undefined) ||
      (at === 1 && people.has(before.word));
    const isLast = next === undefined || isCut(words[at]!.to, next.from);
    const isBehindVerb = before !== undefined && verbOf(before.word) !== undefined;
    const isThanked = next !== undefined && thanking.has(next.word);
    return isThanked || (isFirst && words.length > 3 && !isDoer(words.slice(at + 1))) || (isLast && isBehindVerb);
  };
  return words
    .filter(isAddressed)
    .reduceRight((rest, { from, to }) => rest.slice(0, from) + ' '.repeat(to - from) + rest.slice(to), text);
}

const loan = /(?<!\p{L})(?:قرض|دستی|امانت|نسیه)\s(?:\S+\s){0,3}?(?:داد|گرفت)(?:م|یم|ه‌ام)(?!\p{L})/u;
const memo = /(?:(?:بنویس|ثبت کن|بزن)\S*\s(?:که\s)?)?یاد(?:م|ت)(?:ون)?\s(?:نره|نرود|باشه|باشد|بمونه|بماند)(?!\p{L})/u;
/** "یه تومن قرض گرفتم، یادم باشه هفته بعد بدم": a loan that was told is written down with its day, and needs no reminder. */
export const withoutMemo = (text: string): string =>
  loan.test(text) ? text.replace(memo, (said) => ' '.repeat(said.length)) : text;

const request =
  /(?:لطفا|لطفاً)?\s*(?:این(?:و| را| رو)\s)?(?:در|تو|توی)\s(?:دفتر|دفترچه|حساب[\u200c ]?کتاب|برنامه)(?:م|مون|تان|تون)?\s(?:بنویس|ثبت|یادداشت)\S*(?:\s(?:کن|کنید|کنین|بفرمایید))?/u;
/** "اگر ممکن است با تاریخش بفرمایید" supposes nothing. */
const ifPossible =
  /(?<!\p{L})(?:اگر|اگه)\s(?:(?:ممکن|امکان(?:ش)?)\s?(?:است|هست|ه|باشد|باشه|داره|دارد)|زحمتی نیست|لطف (?:کنید|کنین|می\u200c?کنید))(?!\p{L})/gu;
/** "تغديت برا ٤٥٠ وما سجلتها" */
const unwritten =
  /(?<=[\d۰-۹٠-٩]|[اأ]لف|مليون(?:ين)?|تومان)[،,]?\s(?:و?ما\s(?:سجل|كتب)(?:ت|نا)|و?نسي(?:ت|نا)\s[اأن](?:سجل|كتب))\p{L}*\s*[.!]?$/u;
/** "لطفاً در دفتر بنویسید": nobody bought a notebook. */
export const withoutRequest = (text: string): string =>
  [request, ifPossible, unwritten].reduce((left, one) => left.replace(one, (said) => ' '.repeat(said.length)), text);

const cause =
  /^چون\s(?!.*[؟?])([^،,.؛\d۰-۹]{4,80}?\s(?:است|بود|نبود|نیست|داشت(?:م|یم)|نداشت(?:م|یم)|شده?|باشد|نباشد|باشه|نباشه))[،,]?\s(?=.*(?:[\d۰-۹]|هزار|میلیون|تومن|تومان|خبر|یاد))/u;
const ofPeople = /(?<!\p{L})(?:قرض|بدهی|بدهکار|طلب|قسط|چک|وام)/u;
/** "چون کارتم همراهم نبود، …": why something was paid tells neither what nor whom, unless it names somebody. */
export function withoutCause(text: string): string {
  const [lead = '', told = ''] = cause.exec(text) ?? [];
  const isNaming = ofPeople.test(told) || wordsOf(told).some(({ word }) => isGivenName(word) || isRelative(word));
  return isNaming ? text : text.slice(lead.length);
}

/** "بیمه ۴۰۰ شو میده بعدا": what comes back later was paid all the same. */
const later =
  /\s\S+\s(?:[\d۰-۹٠-٩]+(?:\s(?:هزار|میلیون|تومن|تومان))*|نصف)\s?(?:شو|ش رو|شم|ش)\s(?:بعد(?:ا|اً|ن)\s)?(?:می\u200c?\s?د(?:ه|ن|هد|هند)|برمی\u200c?گردون(?:ه|ن)|میریزه)(?:\sبعد(?:ا|اً|ن))?\s*\.?$/u;
/** "بیعانه ۳۰۰ دادم بقیه‌ش هفته بعد" */
const restLater =
  /(?<=(?:داد|پرداخت|ریخت|زد|کرد|شد)(?:م|یم)?)[،,]?\s(?:بقیه|باقی|مابقی)\S*\s(?:(?:رو|را|هم|ش)\s)?(?:هفته|ماه|فردا|بعد|موقع|وقت|روز|سر|آخر|اول)(?:\s\S+){0,4}$/u;
/** "یه تومن کارت به کارت کرد گفت برا بچه‌ها یه چیزی بگیرین" */
const wish = /\sگفت\s(?:که\s)?(?:برا|برای|واسه)\s(?:\S+\s){1,5}(?:بگیر|بخر)\S*\s*[.!]?$/u;
export const withoutLater = (text: string): string =>
  [later, restLater, wish].reduce((left, end) => left.replace(end, (said) => ' '.repeat(said.length)), text);

const assent =
  /(?:[.،؟?!]\s*|\s)(?:راست می\u200c?\s?(?:گه|گن|گم|گوید)|درست می\u200c?\s?(?:گم|گویم|گه)|درسته|درست است|مگه نه|غیر از اینه|(?:یا\s(?:من\s)?(?:دارم\s)?)?اشتباه می\u200c?کنم)\s*[؟?]\s*$/u;
/** "خرج رستوران رو از پس‌انداز دادی. راست میگه؟" */
export const withoutAssent = (text: string): string => text.replace(assent, '؟');

const reported =
  /^(?:\S+\s){1,3}?(?:می\u200c?\s?(?:گه|گن|گوید|گویند|پرسه|پرسد|پرسن)|گفت|گفته|پرسید)\s(?:که\s)?(.{6,})$/u;
/** "خانمم میگه پول رستوران رو از پس‌انداز دادی؟" asks what she says. */
export const reportedIn = (text: string): string | undefined =>
  reported.exec(text)?.[1]?.replace(/[^؟?]$/u, (last) => `${last}؟`);

const choice =
  /\sیا\s(?:مونده|مانده|باید|نباید|باز|بازم|هنوز|دوباره|کلا|اصلا|همچنان|یادم|یادشون|یادش|خودم باید|من باید|من اشتباه|من دارم|خوابم|فقط من|از پس\s?\u200c?انداز)(?!.*(?:چند|چقد|کدوم|کی)).*$/u;
/** "قسطشو زده یا باید باز زنگ بزنم" only asks whether it was done. */
export const withoutChoice = (text: string): string | undefined =>
  choice.test(text) ? text.replace(choice, '؟') : undefined;

const asked = /(?:چند|چقد|چنده|کدوم|(?:^|\s)کی\s)/u;
const purpose =
  /\s(?:که|تا)\s(?:(?!(?:چند|چقد|کی|کدوم|الان)\S*\s)\S+\s){0,3}(?:باش(?:م|یم)|بدون(?:م|یم)|ببین(?:م|یم)|بزن(?:م|یم)|بذار(?:م|یم)|بزار(?:م|یم))(?:\s(?:براش|کنار|بهش))?\s*[؟?.]?\s*$/u;
const wonder =
  /(?:[،,]\s*(?:می\u200c?خوام\s|میخام\s)?|\s(?:می[\u200c ]?خو?ا(?:م|ستم|هم)\s))(?:ببینم|بدونم|بدانم)\s.*$/u;
/** "سفر چقدر شد، می‌خواهم ببینم با پارسال چه فرقی کرده" is one question. */
const wondering =
  /[،,.]\s+(?:می[\u200c ]?خو?ا(?:م|هم|ستم)\s+)?(?:ببینم|بدونم|بدانم)\s+(?=(?:از|با|نسبت)\s.*(?:فرق|تفاوت|بیشتر|کمتر|زیاد|کم|گر[وا]ن|بالا|پایین))/u;
/** "بیمه پارسال چند شد که امسال آماده باشم", "… چقد بود، ببینم امسال چی میشه": what one wants to know it for. */
export function withoutPurpose(typed: string): string {
  const text = typed.replace(wondering, ' ');
  const cut = [purpose, wonder].map((end) => text.replace(end, '')).find((rest) => rest !== text && asked.test(rest));
  return cut === undefined ? text : /[؟?]\s*$/.test(text) ? `${cut}؟` : cut;
}
