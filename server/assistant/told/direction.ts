// Whose money it was, where a sentence says so itself: the verbs of lending and borrowing sound alike.
import type { Heard } from '../ear/hear.ts';
import { isGivenName, isRelative } from '../words/people.ts';
import { spelled } from '../words/spelling.ts';

const fromMe = /(?<!\p{L})(?:from (?:me|us)|از (?:من|بنده|ما|خودم)|ازم|ازمون|مني|منّي|منا|منّا)(?!\p{L})/iu;
const toMe =
  /(?<!\p{L})(?:(?:lent|gave|to|loaned) (?:me|us)|به (?:من|بنده|ما)|بهم|بهمون|\p{L}+(?:قرض|سلف|دين)ني|\p{L}*[عن]طت?ا?ن[يا])(?!\p{L})/iu;
const owes = /بدهکار|مدیون|مديون|\bowe/iu;
const isOver = /(?<!\p{L})(?:بودم?|داشتم?|owed|كان|كنت)(?!\p{L})/iu;
const claims = /طلب|دائن/iu;
const debts = /بدهی|قسط|\bdebt/iu;

const unpaid =
  /نسیه|نسيه|(?:هنوز|فعلاً?)\s.*ند(?:ادم|ادیم|ادن|اده)|نداد(?:م|یم|ن) هنوز|قراره|\bon credit\b|\bunpaid\b|(?:haven|hasn)['’]?t (?:been )?paid|not (?:yet )?paid|بالدين|(?:لسه|لسا|بعد|لم|ما) (?:ما )?[أا]?(?:دفع|سدد)/iu;

const loan = /قت?رض|بدهکار|دستی|وام|ستلف|\b(?:lent|lend|loan|borrow)|سل[ّ]?ف|استدن|دا?ين/iu;

/** "به مینا ۲ تومن قرض دادم" leaves nothing open, while "۲ تومن دادم" may settle a debt. */
export const isLoan = (text: string): boolean => loan.test(text);

const lends =
  /قرض\s+دا(?:دم|دیم)|(?:دادم|دادیم)\s.*\sقرض[\s.!]*$|\b(?:i|we)\s(?:lent|loaned)\b|^(?:i\s|we\s)?(?:gave|sent|wired|transferred)\s(?!me|us).*\bloan\b|^(?:lent|loaned)\s(?!me|us)|^(?:سل[ّ]?فت|[أا]قرضت|[أا]?دا?[يّ]+نت)\s|^(?:[أا]?عطيت|[أا]?نطيت)\s.*\s(?:دين|قرض|سلفة)[ًا]*[\s.!]*$/iu;

const returns = /پس|برگرد|\b(?:back|return|repay)|رج[عّ]|[أا]رد|[أا]ع(?:اد|دت)|سد[دّ]/iu;

/** That a loan comes back, unless it is to be remembered. */
export const tellsReturn = (text: string): boolean =>
  (returns.test(text) || /موعد|سررسید|مهلت|مهلة|باز ?(?:پرداخت|گرد)|\bdue\b/iu.test(text)) &&
  !/یاد|remind|ذك[ّ]?ر/iu.test(text);

/** "از مامانم ۳ تومن گرفتم" may have been given for good. */
export const mayBeGift = (text: string): boolean =>
  text !== '' && ![loan, owes, claims, unpaid, returns, debts].some((one) => one.test(text));

const noLoan = /(?:not|n['’]t|مو|مش|ليس) (?:an? )?(?:loan|دين|قرض|سلفة)|قرض (?:نیست|نبود)/iu;

const stands =
  /(?<!\p{L})(بدهکار|مدیون|(?:بدهی|قرض)\s?دار|طلبکار|طلب\s?دار)\u200c?(ی?م|م(?:ون)?(?:ه|ن|ند)|ه|د|ن|ند|است)(?!\p{L})/u;
const owedToUs =
  /\bowes?\s(?:.*\sto\s)?(?:me|us)\b|(?:مديو?ن\p{L}*|علي(?:ه|ها|هم))\s[إا]?ل(?:[يى]|نا)(?!\p{L})|(?<!\p{L})[إا]?ل(?:ي|نا)\s(?:عند|على)(?!ي|نا)|قرض[\s\u200c]گرفت(?:ه|ن|ند)?(?!\p{L})/iu;
const owedByUs =
  /\b(?:i|we)(?: still)? owe\b|(?<!\p{L})(?:[أا]نا|[إا]حنا|نحن)\sمديو?ن|(?<!\p{L})ل(?:ه|ها|هم)\s(?:عند|علي)(?:ي|نا|ّ)?(?!\p{L})|(?<!\p{L})[يت]طلبن[يا](?!\p{L})/iu;

/** By whose verb it is, who owes whom is certain: "از مینا طلبکاریم", "علی بدهکارمه", "أحمد مديون لي". */
function sideOf(text: string): 'owed' | 'owing' | undefined {
  const [, verb, person = ''] = stands.exec(text) ?? [];
  if (!verb) return owedToUs.test(text) ? 'owed' : owedByUs.test(text) ? 'owing' : undefined;
  // "امیر به کی بدهکاره" is asked of our own.
  const isOurs = person.endsWith('م') || /(?<!\p{L})(?:به|از) کی/u.test(text);
  return verb.startsWith('طلب') === isOurs ? 'owed' : 'owing';
}

const loanOf = { owed: 't.lent', owing: 't.borrowed' } as const;

const iTook = /(?<!\p{L})(?:گرفتم|(?<!have |did )i (?:got|received)|استلمت|قبضت)(?!\p{L})(?!.*(?:[؟?]|یا نه))/iu;
const hardly = 0.25;

/** What the words themselves say, whatever they sound like: who lent and who owes, and that "I got my wage" asks nothing. */
export function asWorded(text: string, heard: Heard): Heard {
  const [first] = heard.forms as [Heard['forms'][0]];
  const isLent = lends.test(text) && !returns.test(text) && !isOver.test(text);
  const given = isPaidByMe(text) ? 't.expense' : 't.income';
  const side = sideOf(text);
  const loan = side && loanOf[side];
  // Who owes has paid nothing back yet, unless that was said, too.
  const isOpen = !returns.test(text) && !/(?<!\p{L})(?:داد|paid|دفع)/iu.test(text);
  const other: Readonly<Record<string, string>> = {
    ...(isLent && { 't.paid_back': 't.lent', 't.borrowed': 't.lent' }),
    ...(loan && { 't.lent': loan, 't.borrowed': loan }),
    ...(loan && isOpen && { 't.paid_back': loan, 't.got_back': loan }),
    ...(noLoan.test(text) && { 't.lent': given, 't.borrowed': given }),
    ...(/(?<!\p{L})(?:رج[ّ]?ع|رد[ّ]?)\p{L}*\s(?:لي|لنا)(?!\p{L})/u.test(text) && { 't.paid_back': 't.got_back' }),
    ...(iTook.test(text) && { 'earned.came': 't.income' }),
  };
  // "آرایشگاه یک و دویست شد", "coffee 95": what was paid hardly puts right or plans anything.
  const isPaid = (form: string, share: number) =>
    first.form === 't.expense' && !heard.goesOn && form.startsWith('d.') && share < hardly;
  const rightly = ({ form, share }: typeof first): typeof first => ({
    form: (isPaid(form, share) ? 't.expense' : (other[form] ?? form)).replace(/^ow(?:ed|ing)(?=\.)/, side ?? '$&'),
    share,
  });
  return { ...heard, forms: heard.forms.map(rightly) };
}

/** "زوجي عطاني ٥ مليون": it came to who speaks. */
export const isGivenToMe = (text: string): boolean => toMe.test(text) || sentToMe.test(text);
const sentToMe =
  /\b(?:sent|paid|wired|transferred) (?:me|us)\b|(?<!\p{L})(?:حو[ّ]?ل|دز|بعث|[أا]رسل)ت? ?(?:لي|لنا)(?!\p{L})/iu;

const later =
  /(?<!\p{L})(?:می\u200c?د(?:م|یم|ه|هم|هیم)|will|later|owes?|بعداً?|بعدين|س[أن]?(?:دفع|عطي)\p{L}*|(?:رح|راح)\s\p{L}+)(?!\p{L})|['’]ll\s/iu;
/** "دوشنبه میده": what is promised has not been paid yet. */
export const isPromised = (text: string): boolean => later.test(text);

/** "هنوز پولشو ندادیم": no money has moved. */
export const isUnpaid = (text: string): boolean => unpaid.test(text);

const paidByMe =
  /(?<!\p{L})(?:دادم|دادیم|ریختم|ریختیم|فرستادم|پرداختم|پرداخت کرد(?:م|یم)|دفعنا|أرسلنا)(?!\p{L})|^(?:(?:i|we)\s)?(?:paid|sent|gave|wired)\s(?!me|us)|^(?:دفعت|سلّ?مت|[أا]رسلت|حوّ?لت|بعثت|دزيت|[أا]?عطيت|[أا]نطيت)\s/iu;

/** "یه پروژه تحویل دادم یه تومن گرفتم" */
const paidToMe = /(?<!\p{L})(?:گرفتم|گرفتیم|received|got|استلمت|قبضت|لي|لنا)(?!\p{L})/iu;

/** "أمير قبض ٤ ملايين": he gave nothing. */
export const isTheirIncome = (text: string): boolean => {
  const [, who = '', got] =
    /(?:(\p{L}+)\s)?(?<!\p{L})(گرفت|got|received|earned|قبضت?|استلمت?)(?!\p{L})/iu.exec(text) ?? [];
  // "نرجس قبضت" is no "قبضت".
  return got !== undefined && (isGivenName(spelled(who)) || isRelative(spelled(who)) || !iGot.test(text));
};

const iGot = /(?<!\p{L})(?:گرفتم|بهم|i (?:got|received)|(?:gave|paid|sent) me|استلمت|قبضت|[أا]?عطاني|لي)(?!\p{L})/iu;

/** "پاداش گرفتم" is mine, and "گرفتیم" of either of us. */
export const isMyIncome = (text: string): boolean => iGot.test(text);

/** "قسط مینا رو دادم", "أرسلت لأختي مليونًا" */
export const isPaidByMe = (text: string): boolean => paidByMe.test(text) && !paidToMe.test(text);

const pays =
  /^\s+(?:رو\s+)?(?:pa(?:id|ys)|cover(?:s|ed)|treated|داد|حساب کرد|مهمون کرد|مهمونمون کرد|دفعت?(?:ه|ها|هم)?|عزمت?نا)(?!\p{L})/iu;

const paidByWhom = /(?:^|\s)(?:دفع(?:ه|ها|هم)?|دفعت(?:ه|ها|هم))\s+$/u;

const theyPaid = new RegExp(`(?<!\\p{L})(?:she|he|they|اون|خودش|هي|هو)${pays.source.slice(1)}`, 'iu');

/** "Coffee with Mina 210, she paid" */
export const isPaidByThem = (text: string): boolean => theyPaid.test(text);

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

const came =
  /(?<!\p{L})(?:اومد|آمد|رسید|واریز|ریختن?|وصل\p{L}*|استلم\p{L}*|تسلّ?م\p{L}*|قبض(?:ت|نا)|[إا]ج(?:ت|ان[يا])|received|got|came(?= in(?!\p{L})|\s*[,.\d])|earned|sold|tenants?|customers?|مست[اأ]جر\p{L}*|مشتری\p{L}*|زبون\p{L}*|فروخت\p{L}*|بع(?:ت|نا))(?!\p{L})/iu;

/** Money came in, whatever it was for. */
export const hasCome = (text: string): boolean => came.test(text.replace(/[\u064b-\u0652]/g, ''));

/** To an account, and not by hand. */
export const isWired = (text: string): boolean => /ریخت|واریز|کارت به کارت|wired|deposit|transfer|حو[ّ]?ل/iu.test(text);

/** "بهش بدهکار بودم": what is given then is no loan. */
export const isOfDebt = (text: string): boolean => owes.test(text) && isOver.test(text);

/**
 * "از بنده قرض گرفتند", "بهم بدهکار بود", "از من طلب داره"
 * @param form what the ear took it for: lent or borrowed
 */
export function directionIn(text: string, form: string): string | undefined {
  const [isFromMe, isToMe] = [fromMe.test(text), toMe.test(text)];
  if (isOfDebt(text)) return isToMe ? 't.got_back' : form === 't.lent' ? 't.paid_back' : undefined;
  const side = sideOf(text);
  if (side) return loanOf[side];
  // "بعداً بهم میده"
  if (isToMe && isPromised(text)) return 't.lent';
  if (isFromMe === isToMe) return;
  return isFromMe ? 't.lent' : 't.borrowed';
}
