// Whose money it was, where a sentence says so itself: the verbs of lending and borrowing sound alike.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import type { Heard } from '../ear/hear.ts';
import { hasSlot, textBefore, unmarked } from '../form.ts';
import { sumsIn } from '../slots/money.ts';
import { formsOf } from '../words/endings.ts';
import { isGivenName, isPerson } from '../words/people.ts';
import { spelled } from '../words/spelling.ts';

const fromMe = /(?<!\p{L})(?:from (?:me|us)|از (?:من|بنده|ما|خودم)|ازم|ازمون|مني|منّي|منا|منّا)(?!\p{L})/iu;
const toMe =
  /(?<!\p{L})(?:(?:lent|gave|to|loaned|handed) (?:me|us)|به (?:من|بنده|ما)|بهم|بهمون|\p{L}*(?:قرض|سلف|دين)ت?ني|\p{L}*[عن]طت?ا?ن[يا])(?!\p{L})/iu;
const owes = /بدهکار|مدیون|مديون|\bowe/iu;
const isOver = /(?<!\p{L})(?:بودم?|داشتم?|owed|كان|كنت)(?!\p{L})/iu;
const debts = /بدهی|قسط|\bdebt/iu;

const notPaid =
  /(?:هنوز|فعلاً?)\s.*(?:ند(?:ادم|ادیم|ادن|اده)|نریخت|نیومد|نیامد|واریز نش)|نداد(?:م|یم|ن) هنوز|\bunpaid\b|(?:haven|hasn)['’]?t (?:been )?paid|not (?:yet )?paid|(?:لسه|لسا|بعد|لم|ما) (?:ما )?[أا]?(?:دفع|سدد)|نسیه|نسيه|قراره|\bon credit\b|بالدين/iu;

const loan = /قت?رض|بدهکار|دستی|وام|ستلف|\b(?:lent|lend|loan|borrow)|سل[ّ]?ف|استدن|دا?ين/iu;

/** "به مینا ۲ تومن قرض دادم" leaves nothing open, while "۲ تومن دادم" may settle a debt. */
export const isLoan = (text: string): boolean => loan.test(text);

const lends =
  /قرض\s+دا(?:دم|دیم)|(?:دادم|دادیم)\s.*\s(?<!بابت\s)قرض(?!\s*گرفت)(?!\p{L})|\b(?:i|we)\s(?:lent|loaned)\b|^(?:i\s|we\s)?(?:gave|sent|wired|transferred)\s(?!me|us).*\bloan\b|^(?:lent|loaned)\s(?!me|us)|(?<!\p{L})(?:سل[ّ]?فت|[أا]قرضت)(?:ه|ها|هم)(?!\p{L})|^(?:سل[ّ]?فت|[أا]قرضت|[أا]?دا?[يّ]+نت)\s|^(?:[أا]?عطيت|[أا]?نطيت)\s.*(?<!من)\s(?:دين|قرض|سلفة)[ًا]*(?:\s(?:من|ب)\s?\S+)?[\s.!]*$/iu;

const returns = /پس(?![\s\u200c]?انداز)|برگرد|\b(?:back|return|repay)|رج[عّ]|[أا]رد|[أا]ع(?:اد|دت)|سد[دّ]/iu;

/** That a loan comes back, unless it is to be remembered. */
export const tellsReturn = (text: string): boolean =>
  (returns.test(text) || /موعد|سررسید|مهلت|مهلة|باز ?(?:پرداخت|گرد)|\bdue\b/iu.test(text)) &&
  !/یاد|remind|ذك[ّ]?ر/iu.test(text);

/** "از مامانم ۳ تومن گرفتم" may have been given for good. */
export const mayBeGift = (text: string): boolean =>
  text !== '' && ![loan, owes, /طلب|دائن/u, notPaid, returns, debts].some((one) => one.test(text));

/** "از مینا ۳ میلیون گرفتم، قسط این ماهش بود" */
export const speaksOfDebt = (text: string): boolean => debts.test(text);

const stands =
  /(?<!\p{L})(بدهکار|مدیون|(?:بدهی|قرض)\s?دار|طلبکار|طلب\s?دار)\u200c?(ی?م|م(?:ون)?(?:ه|ن|ند)|ه|د|ن|ند|است)(?!\p{L})/u;
const owedToUs =
  /\b(?:i|we)(?:['’]d| had)? (?:lent|loaned) (?:him|her|them)\b|\bowes?\s(?:.*\sto\s)?(?:me|us)\b|(?:مديو?ن\p{L}*|علي(?:ه|ها|هم))\s[إا]?ل(?:[يى]|نا)(?!\p{L})|(?<!\p{L})[إا]?ل(?:ي|نا)\s(?:عند|على)(?!ي|نا)|قرض[\s\u200c]گرفت(?:ه|ن|ند)?(?!\p{L})/iu;
const owedByUs =
  /\b(?:i|we)(?: still)? owe\b|^owe\s|(?<!\p{L})(?:[أا]نا|[إا]حنا|نحن)\sمديو?ن|(?<!\p{L})ل(?:ه|ها|هم)\s(?:عند|علي)(?:ي|نا|ّ)?(?!\p{L})|(?<!\p{L})[يت]طلبن[يا](?!\p{L})/iu;

/** By whose verb it is, who owes whom is certain: "از مینا طلبکاریم", "علی بدهکارمه", "أحمد مديون لي". */
function sideOf(text: string): 'owed' | 'owing' | undefined {
  const [, verb, person = ''] = stands.exec(text) ?? [];
  if (!verb) return owedToUs.test(text) ? 'owed' : owedByUs.test(text) ? 'owing' : undefined;
  // "امیر به کی بدهکاره" is asked of our own.
  const isOurs = person.endsWith('م') || /(?<!\p{L})(?:به|از) کی/u.test(text);
  return verb.startsWith('طلب') === isOurs ? 'owed' : 'owing';
}

const brought =
  /(?<!\p{L})(?:brought|handed|(?:gave|paid|sent) (?:me|us)|آورد|پس داد|جاب(?:ت|لي|لنا)?|رج[ّ]?عت?(?:لي|لنا)|[أا]?عطان[يا])(?!\p{L})/iu;

/** "Gave Mina the 6.5 I owe her" pays it back, and "he brought 2 million of what he owes us", too. */
function loanOf(side: 'owed' | 'owing', text: string): string {
  const isOne = sumsIn(text).length < 2;
  if (side === 'owed') return isOne && brought.test(text) ? 't.got_back' : 't.lent';
  const isMine = isPaidByMe(text) || /\b(?:gave|paid|sent|handed|wired) (?:him|her|them)\b/iu.test(text);
  return isOne && isMine ? 't.paid_back' : 't.borrowed';
}

const iTook =
  /(?<!\p{L})(?:گرفتم|(?<!have |did )i (?:got|received)|(?:wages?|salary) (?:is|are|has|have|just) (?:in|landed|arrived|come)|استلمت|قبضت)(?!\p{L})(?!.*(?:[؟?]|یا نه))/iu;
/** "Greengrocer 640, butcher 900" lends nothing, and "coffee 95" plans nothing. */
const unlikely = /^(?:d\.budget|t\.(?:lent|borrowed|paid_back))$/;
/** "The carpenter has cashed his cheque" */
const wasCashed = /^(?!(?:has|have|did|is|was|were|when|which|what|who)\b)[^?]*\b(?:cashed|cleared|bounced)\b[^?]*$/iu;
const hardly = 0.25;

/** "بیعانه‌ش رو پس دادم": nothing that we had paid came back. */
const gaveMoneyBack =
  /(?<!\p{L})(?:پول|بیعانه|ودیعه|رهن|پیش[\s\u200c]?پرداخت)[\p{L}\u200c]*\s(?:(?:رو|را)\s)?(?:\S+\s)?(?:پس داد|برگردوند|برگرداند)(?:م|یم)|بهش(?:ون)? (?:\S+ )*(?:پس دادم|برگردوندم)|(?:^|\b(?:i|we)\s)(?:refunded\s(?!me|us)|(?:returned|gave back)\s(?:\S+\s){1,3}(?:deposit|money))|رج[ّ]?عت(?:ل\p{L}+|\s(?:\S+\s)?(?:ال)?(?:عربون|فلوس|مصاري))/iu;

/** "به سمیه حقوق این ماهش رو دادم" */
const paidWages =
  /(?<!\p{L})(?:حقوق|(?:دست)?مزد)[\p{L}\u200c]*\s(?:\S+\s)*(?:دادم|دادیم|ریختم|ریختیم|زدم)(?!\p{L})|\bpaid\s(?:\S+\s){1,3}(?:wages?|salary)\b|دفعت?\p{L}*\s(?:\S+\s)*(?:راتب|معاش|[أا]جر)(?:ه|ها|هم|ته|تها)?(?!\p{L})/iu;

/** "لاله هنوز نداده", "he hasn't paid yet" */
const theyOwe =
  /(?<!\p{L})(?:پولش\S* )?(?:رو )?نداد(?:ه|ن|ند)(?!\p{L})|\b(?:hasn|haven)['’]?t (?:yet )?paid|(?<!\p{L})ما (?:دفعت?|انطت?ن[يا])(?!\p{L})/iu;

/** "۶۳۰ شد، بیمه ۳۰۰ش رو داد", "taxi 70k there, 80k back": nothing came. */
const insured =
  /(?:بیمه|insurance|تأمین|التامين)\s.*(?:داد|paid|covered|دفع)|\bthere\b.*\bback\b|رفت .*برگشت|روح[ةه] .*رجع[ةه]/iu;

/** What was sold, too, may be paid for later. */
const theyPayLater =
  /(?:s?he|they)(?:['’]ll| will) (?:return|pay|give|bring)|می.?(?:د|ی?ار)[هن](?!\p{L})|(?<!\p{L})و?ب?[يت]رج[ّ]?ع\S*|(?:رح|راح) [يت](?:رج|دفع|عطي)/iu;

const theyTook = /(?<!\p{L})(?:برد(?:ن|ند)?|took|[أا]خ[ذد]ت?)(?!\p{L})/iu;

/** "مینا پول چکشو داد": what comes of a cheque is no other debt. */
const ofCheque = /(?:پول|وجه)ِ?\s+چک|(?:money|cash) (?:for|of|from) (?:\S+ )?cheque|(?:فلوس|مصاري|ثمن)\s+ال(?:شيك|صك)/iu;

/** "یه مانتو گرفتم": one of a kind was bought, whatever else one may get. */
const tookOne =
  /(?<!\p{L})(?:یه|یک)\s+(?:(?:دست|جفت|دونه|عدد|بسته)\s+)?(\p{L}[\p{L}\u200c]+).*\sگرفت(?:م|یم)(?!\p{L})/u;

function isPurchase(text: string): boolean {
  const [, thing = ''] = tookOne.exec(text) ?? [];
  return ['hazine', 'daramad'].map((flow) => everydayThings(flow, [thing], formsOf).length > 0).join() === 'true,false';
}

/** "۸۰۰ تومن ماهی، از ماه بعد": nothing has been paid yet. */
const begins =
  /(?<!\p{L})(?:(?:starting|beginning|from) next (?:week|month)|از (?:ماه|هفته)[ی\s\u200c]*(?:بعد|دیگه|آینده)|من الشهر (?:القادم|الجاي|الياي))(?!\p{L})/iu;

const purse =
  /(?<!\p{L})(?:کیف|پول|جیب|کشو|موجودی|نقد|حساب|wallet|purse|cash|account|card|drawer|savings|توفير|پس.?انداز|ب?(?:ال)?(?:محفظ|جيب|كاش|حساب))\p{L}*(?!\p{L})/iu;
const holds =
  /(?<!\p{L})(?:there['’]?s|دار(?:م|یم|ه)|مونده|مانده|هست|has|have|holds?|(?<!i )left|should be|ب(?:ال)?(?:محفظ|جيب)\p{L}*|عندي|مع[يا]\p{L}*|فيها?|باقي|ضا?يل|ضل)(?!\p{L})|(?:تومن|تومان|میلیون|هزار)ه(?!\p{L})/iu;
const countsIt = /(?<!\p{L})(?:شمردم|شمردیم|i counted|counted|عد[ّ]?يت)(?!\p{L})/iu;
const movesIt =
  /(?<!\p{L})(?:دادم|زدم|ریختم?|گذاشتم|برداشتم|کشیدم|گرفتم|خریدم|اومد|رفت|قرض|بدهی|طلب|چک|paid|put(?! (?:that|it) right)|took|gave|got|bought|spent|moved|came|went|sent|owes?|lent|need|want|دفع\p{L}*|حط\p{L}*|سحب\p{L}*|[أا]خد\p{L}*|حول\p{L}*|دين|اشتري\p{L}*)(?!\p{L})/iu;

/** "تو کیف پولم ۸۰۰ تومن مونده", "I counted the cash, it's 650k": how much there is, and nothing that was paid. */
export const tellsBalance = (text: string): boolean =>
  sumsIn(text).length === 1 &&
  !movesIt.test(text) &&
  (countsIt.test(text) ||
    (purse.test(text) && holds.test(text) && !/[؟?]|چقد|چند|می.?(?:تون|ش[هو])|اگ[هر]|\bif\b|\bcan\b/iu.test(text)));

const client =
  /(?<!\p{L}|(?:به|برای|واسه|to|for) (?:an? |my |یه )?)(?:clients?|customers?|passengers?|students?|pupils?|patients?|مشتری|مسافر|شاگرد|بیمار|عروس(?= داشت)|زبون|راكب|طالب)\p{L}*(?!\p{L})/iu;
const clientPays = /(?<!\p{L})(?:from|داشت|داد|paid|gave|دفعت?(?:لي)?|[أا]?عط\p{L}+)(?!\p{L})/iu;
const gotSum =
  /^(?:i\s|just\s)*(?:taught|tutored|translated|edited|designed|proofread|babysat)\s.*x|(?:^|\s)(?:(?<!(?:have|did) i )(?:got|received|earned|made)|(?:paid|gave|sent|wired|handed|tipped) (?:me|us))(?:\s(?:paid|just|about|around|only|an? extra|another))*\s+x(?!\s(?:of|worth|back|off|discount|change)\b)|(?:^|\s)x\s+(?:(?:هم|نقدی?|بابتش|برام|بهم|انعام)\s+)*(?:دادن|ریختن|واریز کردن|came in)(?!\p{L})|x,?\s(?:paid|came|went) (?:in)?to (?:my|our) (?:card|account)(?!\p{L})|(?:رو|را|و) اجاره داد(?:م|یم)(?!\p{L}).*x/iu;
/** "پول رو ریختن به کارتم", "ده جلسه درس دادم جلسه‌ای ۴۰۰" */
const earned =
  /(?<!\p{L})(?:پول(?:ش|شو)? (?:رو |را )?(?:ریختن|واریز کردن)|(?:درس داد|تدریس کرد|دوخت|ترجمه کرد)(?:م|یم))(?!\p{L})/u;
/** With "x" for the only sum in it. */
function withX(text: string): string {
  const [sum, ...others] = sumsIn(text);
  return sum && others.length === 0 ? `${text.slice(0, sum.from)}x${text.slice(sum.to)}` : '';
}
const lost = /\b(lost) (?:about )?x|x\s(?:پول\s)?(?:ازم\s)?(گم) (?:کرد|شد)|(?<!\p{L})(ضاع)\p{L}*\s(?:من[يا]\s)?x/iu;
/** "ضاع مني خمسين ألف بالسوق": nothing was bought there. */
export const lostIn = (text: string): string | undefined =>
  ['lost money', 'پول گم‌شده', 'فلوس ضائعة'].find((_, at) => lost.exec(withX(text))?.[at + 1]);
const gotFromThem = { 't.lent': 't.income', 't.borrowed': 't.income', 't.got_back': 't.income' };
export const clientIn = (text: string): string | undefined => client.exec(text)?.[0];
/** "یه مسافر داشتم ۵۰۰ داد", "got 700k from a passenger": whoever is worked for pays, and borrows nothing. */
const isOfWork = (text: string): boolean => client.test(text) && clientPays.test(text) && !isPaidByMe(text);

/** "The pizza last night was paid by Amir": that it was paid is nothing new. */
const wasPaid = /^(?!.*\b(?:loan|cheque|instal))\P{N}*\b(?:was|were) paid (?:by|from|with)\b[^?\p{N}]*$/iu;

/** What the words themselves say, whatever they sound like: who lent and who owes, and that "I got my wage" asks nothing. */
export function asWorded(text: string, heard: Heard): Heard {
  const [first] = heard.forms as [Heard['forms'][0]];
  const isOfThing = heard.marksFor('t.expense').some(({ slot, said }) => slot === 'what' && !purse.test(said));
  const isOld = wasPaid.test(text) && hasSlot(heard.marksFor('d.edit'), 'who', 'account');
  const isPut = isOld || (tellsBalance(text) && !isOfThing);
  if (isPut) return { ...heard, forms: [{ form: 'd.edit', share: 1 }] };
  const isLent = lends.test(text) && !returns.test(text) && !isOver.test(text);
  const side = sideOf(text);
  const loan = side && loanOf(side, text);
  // Who owes has paid nothing back yet, unless that was said, too.
  const isOpen = !returns.test(text) && !/(?<!\p{L})(?:داد|paid|دفع)/iu.test(text);
  // "امیر پولشو داد" tells who paid.
  const isOfPayer = namedPayer(text) || (insured.test(text) && sumsIn(text).length > 1);
  const theyWillPay = isYetToCome(text) && theyPayLater.test(text);
  const other: Readonly<Record<string, string>> = {
    // "Amir's shirt, 700k"
    ...(isOfThing && !isLoan(text) && !isPaidByMe(text) && !promises(text) && { 't.lent': 't.expense' }),
    ...(isLent && { 't.paid_back': 't.lent', 't.borrowed': 't.lent' }),
    ...(loan && { 't.lent': loan, 't.borrowed': loan }),
    ...(loan && isOpen && { 't.paid_back': loan, 't.got_back': loan }),
    ...(/(?<!\p{L})(?:رج[ّ]?ع|رد[ّ]?)\p{L}*\s(?:لي|لنا)(?!\p{L})/u.test(text) && { 't.paid_back': 't.got_back' }),
    // "Sold it for 6 million, she'll pay on Saturday"
    ...(theyWillPay && { 't.sold': 't.lent', ...(theyTook.test(text) && { 't.expense': 't.lent' }) }),
    ...(isPaidByMe(text) && theyPayLater.test(text) && { 't.borrowed': 't.lent', 't.transfer': 't.lent' }),
    ...(gaveMoneyBack.test(text) && { 't.refund': 't.expense' }),
    ...(paidWages.test(text) && { 't.paid_back': 't.expense', 't.instalment': 't.expense', 't.lent': 't.expense' }),
    ...(theyOwe.test(text) && { 't.expense': 't.lent', 't.borrowed': 't.lent', 't.lent': 't.lent' }),
    ...(iTook.test(text) && { 'earned.came': 't.income' }),
    ...(wasCashed.test(text) && { 'cheque.cashed': 't.cheque_cashed' }),
    ...(isOfPayer && { 't.refund': 't.expense', 't.nothing': 't.expense' }),
    ...(ofCheque.test(text) && { 't.cheque_got': 't.cheque_cashed', 't.got_back': 't.cheque_cashed' }),
    ...(isOfWork(text) && { 't.expense': 't.income', 't.transfer': 't.income', ...gotFromThem }),
    ...((gotSum.test(withX(text)) || earned.test(text)) && { 't.expense': 't.income', 't.lent': 't.got_back' }),
    ...(isPurchase(text) && { 't.income': 't.expense' }),
    ...(begins.test(text) && !isPaidByMe(text) && { 't.expense': 'd.repeat' }),
  };
  // "آرایشگاه یک و دویست شد", "coffee 95": what was paid hardly puts right or plans anything.
  const isPaid = (form: string, share: number) =>
    first.form === 't.expense' && !heard.goesOn && form.startsWith('d.') && share < hardly;
  const bought = heard.marksFor('t.expense');
  const isBare = !heard.goesOn && !/\p{L}/u.test(unmarked(text, bought)) && !bought.some(({ said }) => isPerson(said));
  const rightly = ({ form, share }: typeof first): typeof first => {
    const meant = isPaid(form, share) || (isBare && unlikely.test(form)) ? 't.expense' : (other[form] ?? form);
    return { form: meant.replace(/^ow(?:ed|ing)(?=\.)/, side ?? '$&'), share };
  };
  return { ...heard, forms: heard.forms.map(rightly) };
}

/** "زوجي عطاني ٥ مليون": it came to who speaks. */
export const isGivenToMe = (text: string): boolean => toMe.test(text) || sentToMe.test(text);
const sentToMe =
  /\b(?:sent|paid|wired|transferred) (?:me|us)\b|(?<!\p{L})(?:ریخت|فرستاد|زد|واریز کرد)(?:ه|ن|ند)? (?:برا|واس)م(?:ون)?(?!\p{L})|(?<!\p{L})(?:برا|واس)م(?:ون)? (?:\S+ )*(?:ریخت|فرستاد|واریز کرد)(?:ه|ن|ند)?(?!\p{L})|(?<!\p{L})(?:حولي|(?:حو[ّ]?ل|دز|بع[ثت]|[أا]رسل)ت? ?(?:لي|لنا))(?!\p{L})/iu;

const later =
  /(?<!\p{L})(?:می\u200c?(?:د|ی?ار)(?:م|یم|ه|ن|ند|هم|هیم)|باید (?:\S+ ){0,3}?بد(?:م|یم|ه|ن)|(?:have|has) to (?:pay|give)|لازم [أاني]?(?:دفع|رج[ّ]?ع)\p{L}*|قراره|will|later|owes?|بعداً?|بعدين|(?:س[أن]?|ب[أيت]?)(?:دفع|عطي|رج[ّ]?ع)\p{L}*|(?:رح|راح)\s\p{L}+)(?!\p{L})|['’]ll\s/iu;
/** "دوشنبه میده": what is promised has not been paid yet. */
export const promises = (text: string): boolean => later.test(text);

const cameBack =
  /(?<!\p{L})(?:پس\s?داد|ریخت|برگردوند|برگرداند|paid|gave|wired|transferred|returned|رج[ّ]?ع|سد[ّ]?د|حو[ّ]?ل)(?!\p{L})/iu;
const ofRest =
  /[\s،,;؛.]+(?:(?:و|and|but|ولی|که|و?[قك]ال\p{L}*|گفت\p{L}*|says?|said|s?he|they|will|(?:s?he|they)['’]ll|bring|pay|give|[بسي]\p{L}*(?:رج[ّ]?ع|دفع|جيب)\p{L}*)\s+)*(?:بقی|باقی\p{L}*|(?:the )?rest(?!\p{L})|و?ال?باقي(?!\p{L})).*$/iu;
/** "رضا ۴ میلیون داد، گفت بقیه‌شو سر برج می‌ده": when the rest comes says nothing of what has come. */
export function withoutRest(text: string): string {
  const [rest = ''] = ofRest.exec(text) ?? [];
  const less = text.slice(0, text.length - rest.length);
  return sumsIn(less).length > 0 && sumsIn(rest).length === 0 ? less : text;
}

/** "They'll pay me back", but "he paid back 5, and will pay the rest later", "she wired me 3, take it off what she owes" */
export const isYetToCome = (text: string): boolean =>
  promises(withoutRest(text)) && !cameBack.test(text) && !brought.test(text);

/** "هنوز پولشو ندادیم": no money has moved. */
export const isUnpaid = (text: string): boolean => notPaid.test(text);

const wanted =
  /(?<!\p{L})(?:wants?|asks? for|due|می[\u200c\s]?خوا[دن]|خواسته(?:‌?اند|ن)?|مهلتش|سررسیدش|بد(?:ها|هم)|[يت]ريد|مهلة|موعده|موعدها)(?!\p{L})/iu;
const isDone =
  /(?<!\p{L})(?:paid|bought|got|gave|دادم|دادیم|خریدم|خریدیم|گرفتم|ریختم|دفع\p{L}+|اشتري\p{L}+)(?!\p{L})/iu;

/** "The school wants 300k for a trip", "750k, due Sunday" */
export const isWanted = (text: string): boolean => wanted.test(text) && !isDone.test(text);

const paidByMe =
  /(?<!\p{L})(?:دادم|دادیم|زدم|زدیم|ریختم|ریختیم|فرستادم|پرداختم|پرداخت کرد(?:م|یم)|دفعنا|أرسلنا)(?!\p{L})|(?:^|\b(?:i|we)\s(?:\p{L}+ly\s|just\s)?)(?:paid|sent|gave|wired|transferred)\s(?!me|us)|حو[ّ]?لت ?ل(?:ه|ها|هم)(?!\p{L})|^(?:دفعت|سلّ?مت|[أا]رسلت|حوّ?لت|بعثت|دزيت|[أا]?عطيت|[أا]نطيت)\s/iu;

/** "یه پروژه تحویل دادم یه تومن گرفتم" */
const paidToMe = /(?<!\p{L})(?:گرفتم|گرفتیم|received|got|استلمت|قبضت|لي|لنا)(?!\p{L})/iu;

const gives =
  /(?<!\p{L})(?:gave|sent|(?<!got )paid|put|moved|جابه|داد|زد|فرستاد|ریخت|آورد|دفعت?|[أا]?ن?عطت?|دزت?|بعثت?)(?!\p{L})/iu;
/** "أمير قبض ٤ ملايين", "Emma did a bride, 3 million": nobody gave that to us. */
export const isGiven = (text: string): boolean => gives.test(text) || isGivenToMe(text) || isWired(text);

const iGot =
  /(?<!\p{L})(?:(?:پاداش|عیدی|کارانه|اضافه.?کاری?)\u200c?(?:م|ام)|my (?:bonus|commission|overtime|salary|wages?|pay)|(?:مكافأت|عيديت)ي|گرفتم|کار کردم|درآوردم|i (?:made|earned)|بهم|i (?:got|received)|^(?:got|received)|(?:gave|paid|sent) me|استلمت|قبضت|[أا]?عطاني|لي)(?!\p{L})/iu;

/** "پاداش گرفتم" is mine, and "گرفتیم" of either of us. */
export const isMyIncome = (text: string): boolean => iGot.test(text);

/** "۲ تومنش مونده" */
export const remains =
  /(?<!\p{L})(?:و?باقي|و?بقي|باقی\p{L}*|مونده|مانده|(?<!\b(?:i|we) )left|remain\w*|still owes?)(?!\p{L})/iu;

/** "قسط مینا رو دادم", "أرسلت لأختي مليونًا" */
export const isPaidByMe = (text: string): boolean => paidByMe.test(text) && !paidToMe.test(text);

/** "بیمه ۵ تومنشو داد" */
const pays =
  /^\s+(?:به\s\S+\s(?:\S+\s)?)?(?:(?:[\d۰-۹٠-٩.]+|\p{L}+(?=\s(?:هزار|میلیون|تومن))|تومن|هزار|میلیون|پول|پس|و)(?:ش|شو)?\s+)*(?:پول\s\S+\s|\S+\s(?=(?:رو|را)\s))?(?:(?:رو|را|و)\s+)?(?:pa(?:id|ys)|cover(?:s|ed)|treated|داد|حساب کرد|کارت کشید|مهمون کرد|مهمونمون کرد|دفعت?(?:ه|ها|هم)?|عزمت?نا)(?!\p{L})/iu;

const paidByWhom = /(?:^|\s)(?:paid by|دفع(?:ه|ها|هم)?|دفعت(?:ه|ها|هم))\s+$/u;

const theyPaid = new RegExp(
  `(?<!\\p{L})(?:she|he|they|boss|friends?|company|اون|خودش|رئیسم?|دوستم|شرکت|هي|هو|المدير)${pays.source.slice(1)}|[،,]\\s(?:پولش|خسارتش?)\\p{L}*\\s(?:رو |را |و )?داد(?!\\p{L})|^(?!.*\\b(?:i|we)\\b).*\\sand paid\\b`,
  'iu',
);

/** "Coffee with Mina 210, she paid" */
export const isPaidByThem = (text: string): boolean => theyPaid.test(text);

/** "Aunt paid for dinner", "نصه دفعه رضا": none of our money went. */
export const isPaidBy = (text: string, who: string): boolean => {
  const at = text.indexOf(who);
  return at >= 0 && (pays.test(text.slice(at + who.length)) || paidByWhom.test(text.slice(0, at)));
};

/** "بلیطا رو امیر حساب کرد" */
export const namedPayer = (text: string): string | undefined =>
  text.split(/[^\p{L}]+/u).find((word) => isGivenName(spelled(word)) && isPaidBy(text, word));

/** What is bought for a feast is mostly a present. */
export const isForFeast = (text: string): boolean =>
  /کادو|هدیه|چشم.?روشنی|عروسی|تولد|پاتختی|\b(?:gift|present|wedding|birthday)\b|هدية|عرس|ميلاد/iu.test(text);

const takesOut = /(?:^|\s)(?:from|out of|از|من)\s+(?:(?:the|my|our|هدف|صندوق)\s+)*$/iu;

/** "سحبت مليونين من هدف اللابتوب": nothing was put there. */
export const isTakenOutOf = (text: string, said: string): boolean => takesOut.test(textBefore(text, said));

const came =
  /(?<!\p{L})(?:اومد|آمد|رسید|واریز|ریختن?|وصل\p{L}*|استلم\p{L}*|تسلّ?م\p{L}*|قبض(?:ت|نا)|[إا]ج(?:ت|ان[يا])|received|got|came(?= in(?!\p{L})|\s*[,.\d])|earned|sold|tenants?|customers?|مست[اأ]جر\p{L}*|مشتری\p{L}*|زبون\p{L}*|فروخت\p{L}*|بع(?:ت|نا))(?!\p{L})/iu;

/** Money came in, whatever it was for. */
export const hasCome = (text: string): boolean => came.test(text.replace(/[\u064b-\u0652]/g, '')) || isOfWork(text);

/** To an account, and not by hand. */
export const isWired = (text: string): boolean =>
  /ریخت|واریز|کارت (?:به کارت|کشید)|wired|deposit|transfer|حو[ّ]?ل/iu.test(text);

/** "بهش بدهکار بودم": what is given then is no loan. */
export const isOfDebt = (text: string): boolean => owes.test(text) && isOver.test(text);

const toldToPay = /(?<!\p{L})(?:گفت\p{L}*\s(?:.*\s)?بد(?:ه|ین|ید)|told me to pay|said (?:to|i can) pay)(?!\p{L})/iu;

/**
 * "از بنده قرض گرفتند", "بهم بدهکار بود", "از من طلب داره"
 * @param form what the ear took it for: lent or borrowed
 */
export function directionIn(text: string, form: string): string | undefined {
  const [isFromMe, isToMe] = [fromMe.test(text), toMe.test(text)];
  if (isOfDebt(text)) return isToMe ? 't.got_back' : form === 't.lent' ? 't.paid_back' : undefined;
  const side = sideOf(text);
  if (side) return loanOf(side, text);
  // "بعداً بهم میده"
  if (isToMe && promises(text)) return 't.lent';
  // "آرایشگر گفت هفته بعد بده"
  if (toldToPay.test(text)) return 't.borrowed';
  if (isFromMe === isToMe) return;
  return isToMe ? 't.borrowed' : brought.test(text) ? 't.got_back' : 't.lent';
}
