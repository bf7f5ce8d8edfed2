// Whose money a question is about, from which account, above which sum: said wherever it stands, and marked as nothing by the ear.
import { flowAsked } from './books/entries.ts';
import { accountSaid, inPersianName } from './books/usual.ts';
import { hasLimits, limitBehind } from './ear/hear.ts';
import { hasSlot, type Mark, type Meant, markOf, unmarked } from './form.ts';
import type { Listener } from './listener.ts';
import { isOfQuestion } from './referring-words.ts';
import { sumsIn } from './slots/money.ts';
import { comparable, withoutVerbs } from './slots/same-things.ts';
import { isBank, isCash, Slots, spouseIn, theirCard } from './slots/slots.ts';
import { isLatin, soundsOf } from './words/consonants.ts';
import { isGivenName, isSelf } from './words/people.ts';
import { spelled } from './words/spelling.ts';

const selfSaid = {
  fa: /(?<!(?:از|به|با|برای|واسه|نظر)\s)(?<!\p{L})(?:من|بنده|اینجانب|خودم|(?:جیب|درآمد|حقوق|دستمزد|پاداش|عیدی)م)(?!\p{L})(?!\s+که(?!\p{L}))/u,
  en: /(?<!\p{L})(?:mine|myself|(?<=by )me|my(?= (?:wages?|salary|pay(?:day|check|cheque)?|income|(?:own )?pocket)\b))(?!\p{L})/iu,
  ar: /(?<!\p{L})(?:أنا|آني|أني|اني|انا|مالي|مالتي|تبعي|جيبي|دخلي|مدخولي|راتبي|معاشي|مرتبي)(?!\p{L})/u,
};
/** "چقدر ریختم به حساب خونه", "how much did I earn": a transfer is made by one, and so are wages, whoever pays for all. */
const asOne =
  /(?<!\p{L})(?:ن?(?:ریخت|زد|کرد|رفت|داد|فرستاد|گذاشت|برداشت|برد|گرفت|داشت|(?:در ?)?[آا]ورد)م|می?\u200c? ?گیرم|i(?= \p{L})|(?:حو?ل|نقل|دز|سحب|حط|كسب|ربح|قبض|استلم|[اإ]?شتغل)[يّ]*ت)(?!\p{L})/iu;
/** "چقدر خرج کردیم", "كم صرفنا" */
const ofUs = /\p{L}{2}(?:یم|مون|مان|نا)(?!\p{L})|(?<!\p{L})(?:we|us|our)(?!\p{L})/iu;
/** "من این ماه چقدر خرج کردم" is asked of who speaks alone, "من میخوام بدونم چقدر خرج کردیم" of all. */
const saysSelf = ({ language, members }: Listener, text: string): boolean =>
  members.length > 1 && !ofUs.test(text) && selfSaid[language].test(text);

const anySelf = /(?<!\p{L})(?:من|خودم|أنا|انا|آني|اني|مني|me|i)(?!\p{L})/iu;
const selfAnd =
  /(?<!\p{L})(?:من|خودم|أنا|انا|آني|اني|me|i)\s+(?:و|and\s)|(?<!\p{L})(?:و\s?|and\s)(?:من|خودم|أنا|انا|آني|اني|me|i)(?!\p{L})/iu;
/** "امیر از من بیشتر می‌گیره", but not "از من گرفته" */
export const thanMe =
  /(?<!\p{L})(?:than (?:me|i|mine)|(?:بیشتر|کمتر) از (?:مال )?(?:من|خودم)|از (?:مال )?(?:من|خودم) (?:بیشتر|کمتر)\p{L}*|منّ?ي)(?!\p{L})/iu;
/** "من دادم یا امیر" */
export const orWhom = /(?<!\p{L})(?:یا|or|ولا|لو|أو|أم)(?!\p{L})/iu;
/** Beside somebody else: "من و نرگس روی هم", "did I spend more than Amir", "حقوق من بیشتره یا امیر". */
export const speaksOfMeToo = (listener: Listener, text: string, form: string): boolean =>
  /^spent\.(?:compare|versus)$/.test(form)
    ? anySelf.test(text)
    : (/^(?:earned\.|balance\.|moved\.|plan\.after$)/.test(form) && (selfAnd.test(text) || thanMe.test(text))) ||
      (/^(?:moved\.sum|earned\.compare)$/.test(form) && anySelf.test(text) && orWhom.test(text)) ||
      (/^(?:earned\.|plan\.after$)/.test(form) && saysSelf(listener, text));

/** "شوهرم میگه زیاد قهوه می‌خرم، امسال چند شده", "امیر غر می‌زد که …": who says something is not asked about. */
const says =
  /^\s*(?:هم\s)?(?:نگ[یو]\p{L}*|می\u200c?(?:گ(?:ه|ن|وید|فت)|پرس\p{L}*|خواد بدون\p{L}*)|گفت|پرسید|says?|said|asks?|asked|thinks?|wants|wanted|told|tells|[يبت]?(?:قول|سأل|سال)|قال)(?!\p{L})|^(?:\s(?!را?و?\s|چ|کم)[\p{L}\u200c]+){1,3}\s(?:که|إن\p{L}*|that (?:we|i|he|she|they|it|our|my|the)|(?:complain|grumbl|moan|worr|swear|claim|reckon)\p{L}*)(?!\p{L})/iu;

const isTold = /(?:tell|told|ask(?:ed)?|تقول\p{L}* ل)\s*$/iu;
export const isSpeaking = (text: string, name: string): boolean =>
  says.test(text.split(name).at(-1)!) || isTold.test(text.split(name)[0]!);

/** Who paid, and from where, says nothing of what it was for. */
export const isPayer = (listener: Listener, { slot, said }: Mark): boolean =>
  slot === 'account' || (slot === 'who' && new Slots(listener, []).isMember(said));

export const ofHome = /^(?:تو |توی |به |از |at |in )?(?:خونه|خانه|خونمون|home|house|(?:في |ب)?(?:ال)?بيت(?:نا)?)$/iu;
/** "کارت من", "amir's card", but neither "پول تو حساب" nor "چه حسابی", and "حسابم" may be any of mine. */
function accountSaidIn(listener: Listener, text: string): string | undefined {
  const place = new Slots(listener, []).accountIn(text);
  const isTelling = (one: string, at: number) =>
    /^my$/i.test(one) || (at > 0 && isSelf(one)) || !(isOfQuestion(comparable(one)) || isBank(one));
  const words = place?.split(' ') ?? [];
  return words.length > 0 &&
    !ofHome.test(place!) &&
    !/^حساب[مي]$/u.test(place!) &&
    // "تو سفر" is no travel money.
    (words.length === 1 ? listener.names.bearing(place!, ['goal', 'category']).length === 0 : words.some(isTelling))
    ? place
    : undefined;
}

/** "این ماه با کارت چقدر خرج کردیم" is without the cash. */
const byCard = /(?<!\p{L})(?:با|by|with|بال)\s?([کك]ارت|cards?|بطاقة|كرت)(?=[\s؟?]|$)/iu;
const toMe = /(?<!\p{L})(?:to me|به (?:من|حسابم|کارتم)|برام|بهم|لي|إليّ?)(?!\p{L})/iu;
/** "How often did we go to the cash machine?" */
export const machine = /(?<!\p{L})(?:خودپرداز|عابر ?\u200c?بانک|atm|cash ?(?:machine|point)|ال?صراف)(?!\p{L})/iu;

/** "صبحا چقدر خرج نون میکنیم": the books tell no hours. */
const atTimes =
  /(?<!\p{L})(?:صبح|شب|عصر|ظهر)\u200c?(?:ها|ا)(?!\p{L})|(?<!\p{L})(?:(?:morning|evening|night)s|at night)(?!\p{L})/iu;

/** A sum that the ear passed over, and whether more or less was meant. */
const limitsIn = (unheard: string): readonly Mark[] =>
  sumsIn(unheard).flatMap(({ from, to }): readonly Mark[] => {
    const slot = limitBehind(unheard.slice(0, from));
    return slot ? [{ slot, said: unheard.slice(from, to) }] : [];
  });

const ofPeople = /^(?:owed|owing|person|cheques?|due)\./;

/**
 * What narrows a question, wherever it stands: whose it is, from which account, above which sum. An answer that does not look
 * at it says so.
 * @returns also what is left of the sentence
 */
export function conditionsIn(
  listener: Listener,
  text: string,
  { form, marks }: Meant,
): { readonly conditions: readonly Mark[]; readonly rest: string } {
  const { basis, names, members } = listener;
  const unheard = withoutVerbs(unmarked(text, marks));
  const isMove = form === 'moved.sum';
  const me = basis.t('من', 'me', 'أنا');
  const target = toMe.test(unheard) ? me : machine.test(unheard) ? basis.t('نقدی', 'cash', 'نقد') : undefined;
  const to = isMove && !hasSlot(marks, 'to') ? target : undefined;
  const isPlace = hasSlot(marks, 'account', 'to') || to !== undefined || /^(?:balance|account)\./.test(form);
  const place = isPlace ? undefined : accountSaidIn(listener, unheard);
  const account = place ? accountSaid({ basis, slots: new Slots(listener, markOf('account', place)) }) : undefined;
  // "Can we buy it in cash" is without a loan.
  const isAtOnce = /^(?:plan|cheque)\./.test(form) && isCash(place ?? '') && !/[يی]كفي|کاف[یي]|enough/iu.test(text);
  const others = place ? unheard.replace(place, ' , ') : unheard;
  // "برای پارسا لباس خریدیم"
  const isFor = (one: string) =>
    (/^(?:spent\.sum|thing\.)/.test(form) && hasSlot(marks, 'what')) ||
    (form.startsWith('spent.') &&
      /(?<!\p{L})(?:for|(?:خرج|هزینه|مصروف|مصاریف|مصاريف)[\p{L}\u200c]*)\s+$/iu.test(text.slice(0, text.indexOf(one))));
  const slots = new Slots(listener, []);
  const isKnown = (one: string) =>
    members.some((name) => names.isCalled(name, one)) ||
    (ofPeople.test(form) && names.bearing(one, ['person']).length > 0) ||
    (isFor(one) &&
      (slots.isRelative(one) || isGivenName(inPersianName(one.toLowerCase()))) &&
      names.titles(one).length > 0);
  // Nobody lists all names in Latin letters: "Elham" is who sounds so.
  const isName = (one: string) =>
    isGivenName(spelled(one)) || slots.isRelative(one) || (isLatin(one) && soundsOf(one).length > 2);
  // "hastis birthday"
  const withBare = (one: string) => [one, one.replace(/(?<=^[a-z]{3,})s$/iu, '')];
  const words = (others.match(/[\p{L}\p{M}\u200c]+/gu) ?? []).flatMap(withBare);
  const spokenOf =
    spouseIn(others) ?? words.find((one) => members.includes(one) || (isName(one.toLowerCase()) && isKnown(one)));
  // "طیبه می‌پرسد توی کارتش چقدر مانده"
  const isTheirs = marks.some(({ slot, said }) => slot === 'account' && theirCard.test(said));
  const isSaying = spokenOf !== undefined && !ofPeople.test(form) && !isTheirs && isSpeaking(text, spokenOf);
  // "از پس‌انداز به کارت من" is no transfer of mine.
  const places = marks.filter(({ slot }) => slot === 'account' || slot === 'to');
  const own = unmarked(text, places);
  const isWork = form.startsWith('work.') || flowAsked({ form, text }) === 'daramad';
  const isOfOne = isWork || (isMove && !place && !hasSlot(marks, 'account'));
  const isDone = isOfOne && members.length > 1 && !ofUs.test(text) && asOne.test(own);
  const isOfSelf =
    /^(?:earned|saved|work)\./.test(form) || (!place && /^(?:spent|moved)\.|^thing\.(?:last|when)$/.test(form));
  const isMine = isDone || (isOfSelf && saysSelf(listener, own));
  const person = (isSaying ? undefined : spokenOf) ?? (isMine ? me : undefined);
  const card = isPlace || !form.startsWith('spent.') ? undefined : byCard.exec(unheard)?.[1];
  const hasLimit = hasLimits.test(form) && !hasSlot(marks, 'amount', 'each', 'least', 'most');
  const conditions = [
    ...markOf('when', atTimes.exec(unheard)?.[0]),
    ...markOf('account', isAtOnce ? undefined : (account?.name ?? place ?? card)),
    ...markOf('who', hasSlot(marks, 'who', 'who2') ? undefined : person),
    ...markOf('to', to),
    ...(hasLimit ? limitsIn(others) : []),
  ];
  return { conditions, rest: spokenOf ? others.replace(spokenOf, ' , ') : others };
}
