// Whose money it was, where a sentence says so itself: the verbs of lending and borrowing sound alike.
import type { Heard } from '../ear/hear.ts';
import { shareOf } from '../slots/money.ts';

const fromMe = /(?<!\p{L})(?:from (?:me|us)|از (?:من|بنده|ما|خودم)|ازم|ازمون|مني|منّي|منا|منّا)(?!\p{L})/iu;
const toMe =
  /(?<!\p{L})(?:(?:lent|gave|to|loaned) (?:me|us)|به (?:من|بنده|ما)|بهم|بهمون|\p{L}+(?:قرض|سلف|دين)ني|\p{L}*[عن]طت?ا?ن[يا])(?!\p{L})/iu;
const owes = /بدهکار|مدیون|مديون|\bowe/iu;
const isOver = /(?<!\p{L})(?:بودم?|داشتم?|owed|كان|كنت)(?!\p{L})/iu;
const claims = /طلب|دائن/iu;

const unpaid =
  /نسیه|نسيه|(?:هنوز|فعلاً?)\s.*ند(?:ادم|ادیم|ادن|اده)|نداد(?:م|یم|ن) هنوز|قراره|\bon credit\b|\bunpaid\b|(?:haven|hasn)['’]?t (?:been )?paid|not (?:yet )?paid|بالدين|(?:لسه|لسا|بعد|لم|ما) (?:ما )?[أا]?(?:دفع|سدد)/iu;

const loan = /قرض|دستی|وام|ستلف|\b(?:lent|lend|loan|borrow)|سل[ّ]?ف|استدن|دين/iu;

/** "به مینا ۲ تومن قرض دادم" leaves nothing open, while "۲ تومن دادم" may settle a debt. */
export const isLoan = (text: string): boolean => loan.test(text);

const lends =
  /قرض\s+دا(?:دم|دیم)|(?:دادم|دادیم)\s.*\sقرض[\s.!]*$|\b(?:i|we)\s(?:lent|loaned)\b|^(?:lent|loaned)\s(?!me|us)|^(?:سل[ّ]?فت|[أا]قرضت|[أا]?د[يّ]+نت)\s|^(?:[أا]?عطيت|[أا]?نطيت)\s.*\s(?:دين|قرض|سلفة)[ًا]*[\s.!]*$/iu;

const returns = /پس|برگرد|\b(?:back|return|repay)|رج[عّ]|[أا]رد|سد[دّ]/iu;

/** "از مامانم ۳ تومن گرفتم" may have been given for good. */
export const mayBeGift = (text: string): boolean =>
  ![loan, owes, claims, unpaid, returns].some((one) => one.test(text));

const wantsNoReturn = new RegExp(
  [
    String.raw`(?:n['’]t|not|no) (?:\w+ )?(?:want|need|have|expect)\b.*\b(?:back|return|repay)|\b(?:not|isn['’]t|wasn['’]t) a loan\b`,
    String.raw`(?:نمی.?خوا|لازم نیست|نیازی نیست|قرار نیست).*(?:پس|برگرد)|(?:پس|برگرد)\p{L}*\s.*(?:نمی.?خوا|لازم نیست)|قرض (?:نیست|نبود)`,
    String.raw`(?:ما|لا|مو|مش) ?(?:أ?بي|[أا]ريد|بد[ين]|لازم)\p{L}*\s.*(?:رج[عّ]|رد|سد)|(?:مو|مش|ليس) (?:دين|قرض|سلف)`,
  ].join('|'),
  'iu',
);

/** "شام شد ۲ تومن، نصفشو رضا داد": he paid a part of the dinner, and nothing of what he owes. */
function isShared(text: string, { marksFor }: Heard): boolean {
  const marks = marksFor('t.expense');
  const sums = marks.filter(({ slot }) => slot === 'amount').map(({ said }) => shareOf(said));
  const isPart = sums.includes(undefined) && sums.some((share) => share !== undefined);
  return isPart && marks.some(({ slot }) => slot === 'what') && !isLoan(text) && !owes.test(text);
}

/** What lending and paying back sound like, and are not: "وما أبيها ترجع" was given for good. */
export function withoutLoans(text: string, heard: Heard): Heard {
  const isGiven = wantsNoReturn.test(text);
  const lent = isPaidByMe(text) ? 't.expense' : 't.income';
  // Who says "lent" has lent, whatever the books know of that person.
  const isLent = lends.test(text) && !returns.test(text) && !isOver.test(text);
  const other: Readonly<Record<string, string>> = {
    ...(isLent && { 't.paid_back': 't.lent', 't.borrowed': 't.lent' }),
    ...(isGiven && { 't.lent': 't.expense', 't.borrowed': lent }),
    ...(!isGiven && heard.forms[0]!.form === 't.got_back' && isShared(text, heard) && { 't.got_back': 't.expense' }),
  };
  return { ...heard, forms: heard.forms.map(({ form, share }) => ({ form: other[form] ?? form, share })) };
}

/** "زوجي عطاني ٥ مليون": it came to who speaks. */
export const isGivenToMe = (text: string): boolean => toMe.test(text) || sentToMe.test(text);
const sentToMe =
  /\b(?:sent|paid|wired|transferred) (?:me|us)\b|(?<!\p{L})(?:حو[ّ]?ل|دز|بعث|[أا]رسل)ت? ?(?:لي|لنا)(?!\p{L})/iu;

/** "هنوز پولشو ندادیم": no money has moved. */
export const isUnpaid = (text: string): boolean => unpaid.test(text);

const paidByMe =
  /(?<!\p{L})(?:دادم|دادیم|ریختم|ریختیم|فرستادم|پرداختم|پرداخت کرد(?:م|یم)|دفعنا|أرسلنا)(?!\p{L})|^(?:(?:i|we)\s)?(?:paid|sent|gave|wired)\s(?!me|us)|^(?:دفعت|[أا]رسلت|حوّ?لت|بعثت|دزيت|[أا]?عطيت|[أا]نطيت)\s/iu;

/** "یه پروژه تحویل دادم یه تومن گرفتم" */
const paidToMe = /(?<!\p{L})(?:گرفتم|گرفتیم|received|got|استلمت|قبضت|لي|لنا)(?!\p{L})/iu;

/** "أمير قبض ٤ ملايين": he gave nothing. */
export const isTheirIncome = (text: string): boolean =>
  /(?<!\p{L})(?:گرفت|got|received|earned|قبضت?|استلمت?)(?!\p{L})/iu.test(text) && !iGot.test(text);

const iGot = /(?<!\p{L})(?:گرفتم|بهم|i (?:got|received)|(?:gave|paid|sent) me|استلمت|قبضت|[أا]?عطاني|لي)(?!\p{L})/iu;

/** "پاداش گرفتم" is mine, and "گرفتیم" of either of us. */
export const isMyIncome = (text: string): boolean => iGot.test(text);

/** "قسط مینا رو دادم", "أرسلت لأختي مليونًا" */
export const isPaidByMe = (text: string): boolean => paidByMe.test(text) && !paidToMe.test(text);

const pays = /^\s+(?:رو\s+)?(?:paid|treated|داد|حساب کرد|مهمون کرد|مهمونمون کرد|دفعت?|عزمت?نا)(?!\p{L})/iu;

const paidByWhom = /(?:^|\s)(?:دفع(?:ه|ها|هم)?|دفعت(?:ه|ها|هم))\s+$/u;

/** "Aunt paid for dinner", "نصه دفعه رضا": none of our money went. */
export const isPaidBy = (text: string, who: string): boolean => {
  const at = text.indexOf(who);
  return at >= 0 && (pays.test(text.slice(at + who.length)) || paidByWhom.test(text.slice(0, at)));
};

const deals = /^(?:(?:our|my)\s)?(\p{L}+)\s(?:.*\s)?(?:فروخت|خرید|sold|bought|باع|باعت|اشترى|اشترت)(?!\p{L})/iu;

/** "Reza sold his car": who did, where it was somebody else. */
export const dealerIn = (text: string): string | undefined => deals.exec(text)?.[1];

const takesOut = /(?:^|\s)(?:from|out of|از|من)\s+(?:(?:the|my|our|هدف|صندوق)\s+)*$/iu;

/** "سحبت مليونين من هدف اللابتوب": nothing was put there. */
export const isTakenOutOf = (text: string, said: string): boolean =>
  takesOut.test(text.slice(0, Math.max(0, text.indexOf(said))));

const got = /(?:^|\s)(?:got|received|و?[أا]خذت|و?استلمت)\s+$/iu;

/** "صرفت ١٠٠ دولار وأخذت ١٤ مليون": that sum came in. */
export const hasComeIn = (text: string, sum: string): boolean =>
  got.test(text.slice(0, Math.max(0, text.indexOf(sum))));

/** "بهش بدهکار بودم": what is given then is no loan. */
export const isOfDebt = (text: string): boolean => owes.test(text) && isOver.test(text);

/**
 * "از بنده قرض گرفتند", "بهم بدهکار بود", "از من طلب داره"
 * @param form what the ear took it for: lent or borrowed
 */
export function directionIn(text: string, form: string): string | undefined {
  const [isFromMe, isToMe] = [fromMe.test(text), toMe.test(text)];
  if (isOfDebt(text)) return isToMe ? 't.got_back' : form === 't.lent' ? 't.paid_back' : undefined;
  if (isFromMe === isToMe) return;
  if (owes.test(text)) return isToMe ? 't.lent' : undefined;
  if (claims.test(text)) return isFromMe ? 't.borrowed' : undefined;
  return isFromMe ? 't.lent' : 't.borrowed';
}
