// "دخترم این ماه چقدر خرج کرده؟", "چقدر برای گوشت داده‌اند؟": the household, as its parents speak of it.
import type { Listener } from './understand.ts';
import { isAskedIn } from './words/asking.ts';
import { isGivenName, isMansName } from './words/people.ts';
import { spelled, wordsOf } from './words/spelling.ts';

type Members = Pick<Listener, 'members'>;

/** "دامادم امیرآقا", "نوه‌ام هستی" */
const kinBefore =
  /(?<!\p{L})(?:دختر|پسر|نوه|داماد|عروس)[\s\u200c]?(?:ا?م|مون|مان)(?: (?:عزیزم|گلم|جان))?[،,]? (?=(\p{L}+))/gu;

const couple =
  /(?<!\p{L})(?:دختر(?:م|مان)? و داماد(?:م|مان)|دختر(?:م|مان) و (?:شوهر|همسر)ش|پسر(?:م|مان)? و عروس(?:م|مان)|پسر(?:م|مان) و (?:همسر|خانم|زن)ش)(?!\p{L})/u;

const ofTheirs =
  '(?:حقوق|در[آا]مد|دستمزد|حساب|کارت|خرج|خرج[\\s\\u200c]?های|مخارج|هزینه[\\s\\u200c]?های|پس[\\s\\u200c]?انداز|دارایی|موجودی|ماشین)';
const ofOne =
  /(?:(?:کرد|داد|گرفت|پرداخت|خرید|داشت)(?:ه(?: است|[\s\u200c]اند)?)?|می[\s\u200c]?(?:کن|ده|گیر|خر|پرداز|ریز|توان|تون)(?:د|ه)|دار[ده])\s*[؟?.!]*$/u;

/** Who earns and spends money of their own is called by name; "دخترم، اجاره را دادیم؟" only speaks to her. */
function withNames(text: string, { members }: Members): string {
  const [woman, man] = [false, true].map((isMan) => members.find((one) => isMansName(spelled(one)) === isMan));
  const short = (woman && man ? text.replace(couple, `${woman} و ${man}`) : text).replace(
    kinBefore,
    (said, name: string) => (isGivenName(spelled(name)) ? '' : said),
  );
  const mayAct = isAskedIn(short) && ofOne.test(short) && !wordsOf(short).some(({ word }) => isGivenName(word));
  return [
    ['دختر', woman],
    ['پسر', man],
  ].reduce((said, [child, name]) => {
    if (!name) return said;
    const owned = said.replace(new RegExp(`(?<=(?<!\\p{L})${ofTheirs} )${child}م(?!\\p{L})`, 'gu'), name);
    const actor = new RegExp(`(?<!(?<!\\p{L})(?:به|برای|از|با|واسه|برا) )(?<!\\p{L})${child}م(?= )`, 'u');
    return owned === said && mayAct ? said.replace(actor, name) : owned;
  }, short);
}

/** Somebody else may have done it, or have got it. */
const others =
  /(?<!\p{L})(?:بانک(?!ی)|مستأ?جر|مردم|همسایه|صاحب|شرکت|اداره|آموزشگاه|مدرسه|ناشر|کارفرما|مشتری|چه کس|کیا|کسانی|بدهکار|مقروض|طلب|واریز|بهتر|خوب است|به (?:ما|من|بنده|دختر|پسر|بچه|نوه|خانواده)|مادر|پدر|خواهر|برادر|عمو|دایی|خاله|عمه|آقای|خانم|قیمت)/u;
const [done, doing] = [
  /(?<!\p{L})(ن?(?:داد|خرید|کرد|پرداخت|گرفت|داشت|فروخت)ه)[\s\u200c]?اند(?!\p{L})/gu,
  /(?<!\p{L})(ن?(?:داد|خرید|کرد|پرداخت|گرفت|داشت|فروخت|دار)|ن?می[\s\u200c]?(?:کن|ده|خر|پرداز|گیر|توان|خواه)|ب(?:کن|ده|خر|پرداز|گیر|گذار))ند(?!\p{L})/gu,
] as const;

/** "رضا چقدر داده؟", and not "برای لپ‌تاپ هستی چقدر داده‌اند؟" */
const isOfSomebody = (text: string): boolean =>
  wordsOf(text).some(
    ({ word }, at, all) =>
      isGivenName(word) && /^(?:|ایا|آیا|به|از|و|که|با|حقوق|کارت|حساب)$/.test(all[at - 1]?.word ?? ''),
  );

/** "چقدر برای گوشت داده‌اند؟" is asked of those whose books these are. */
function asOurs(text: string, { members }: Members): string {
  const both = members.flatMap((one) => members.map((other) => `${one} و ${other}`)).join('|');
  const subject = new RegExp(`(?<=^|آیا |بدانم )(?:(?:این )?بچه[\\s\\u200c]?ها|${both || 'ایشان'}) (?!چی|چطور)`, 'u');
  const ours = text.replace(subject, '');
  if (!isAskedIn(text) || others.test(ours) || isOfSomebody(ours)) return text;
  const said = ours.replace(done, '$1‌ایم').replace(doing, '$1یم');
  return said === ours ? text : said;
}

/** "امیر به کسی بدهکار است؟", "امیرآقا به خانم صالحی بدهی دارد؟" */
function whomTheyOwe(text: string, { members }: Members): string {
  if (members.length === 0) return text;
  const names = members.join('|');
  const ours = `(?<!\\p{L})(?:${names}|(?:داماد|عروس|دختر|پسر)(?:م|مان)|بچه[\\s\\u200c]?ها)(?:[\\s\\u200c]?(?:آقا|خانم|جان))? به `;
  const owes = '(?:بدهکار|مقروض)(?:ه|ن| است| هستند)?(?!\\p{L})';
  return text
    .replace(new RegExp(`${ours}(?:کسی|شخصی) ${owes}`, 'u'), 'به چه کسی بدهکاریم')
    .replace(
      new RegExp(
        `${ours}(?!(?:${names}|من|ما|چه|چند|کی)(?!\\p{L}))((?:\\S+ ){1,3}?)(?:${owes}|بدهی دار(?:د|ه|ند|ن))(?=\\s*[؟?])`,
        'u',
      ),
      'به $1بدهی داریم',
    );
}

export const withFamily = (text: string, listener: Members): string =>
  whomTheyOwe(asOurs(withNames(text, listener), listener), listener);
