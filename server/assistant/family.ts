// "دخترم این ماه چقدر خرج کرده؟", "چقدر برای گوشت داده‌اند؟": the household, as its parents speak of it.
import type { Listener } from './understand.ts';
import { isAskedIn } from './words/asking.ts';
import { isGivenName, isMansName } from './words/people.ts';
import { spelled, wordsOf } from './words/spelling.ts';

type Members = Pick<Listener, 'members'>;

/** "دامادم امیرآقا", "نوه‌ام هستی" */
const kinBefore =
  /(?<!\p{L})(?:دختر|پسر|نوه|داماد|عروس)[\s\u200c]?(?:ا?م|مون|مان)(?: (?:عزیزم|گلم|جان))?[،,]? (?=(\p{L}+))/gu;

const ofTheirs =
  '(?:حقوق|در[آا]مد|دستمزد|حساب|کارت|خرج|خرج[\\s\\u200c]?های|مخارج|هزینه[\\s\\u200c]?های|پس[\\s\\u200c]?انداز|دارایی|موجودی|ماشین)';
const children = [
  ['دختر', false],
  ['پسر', true],
] as const;
const ofOne =
  /(?:(?:کرد|داد|گرفت|پرداخت|خرید|داشت)(?:ه(?: است|[\s\u200c]اند)?)?|می[\s\u200c]?(?:کن|ده|گیر|خر|پرداز|ریز|توان|تون)(?:د|ه)|دار[ده])\s*[؟?.!]*$/u;

/** Who earns and spends money of their own is called by name; "دخترم، اجاره را دادیم؟" only speaks to her. */
function withNames(text: string, { members }: Members): string {
  const short = text.replace(kinBefore, (said, name: string) => (isGivenName(spelled(name)) ? '' : said));
  const mayAct = isAskedIn(short) && ofOne.test(short) && !wordsOf(short).some(({ word }) => isGivenName(word));
  return children.reduce((said, [child, isMan]) => {
    const name = members.find((one) => isMansName(spelled(one)) === isMan);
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
const family = 'این بچه[\\s\\u200c]?ها|بچه[\\s\\u200c]?ها|دخترم و (?:دامادم|شوهرش|همسرش)|پسرم و (?:عروسم|همسرش|خانمش)';

/** "چقدر برای گوشت داده‌اند؟" is asked of those whose books these are. */
function asOurs(text: string, { members }: Members): string {
  const couple = members.flatMap((one) => members.map((other) => `${one} و ${other}`));
  const subject = new RegExp(`(?<=^|آیا |بدانم )(?:${[family, ...couple].join('|')}) (?!چی|چطور)`, 'u');
  const ours = text.replace(subject, '');
  if (!isAskedIn(text) || others.test(ours) || wordsOf(ours).some(({ word }) => isGivenName(word))) return text;
  const said = ours.replace(done, '$1‌ایم').replace(doing, '$1یم');
  return said === ours ? text : said;
}

export const withFamily = (text: string, listener: Members): string => asOurs(withNames(text, listener), listener);
