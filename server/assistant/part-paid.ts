// "bought a fridge for 20m, half now, the rest next month", "اخذت لبن من البقال عالحساب ٢٥٠ الف": what was bought, and how much of it was
// paid. English and Arabic say the verb first, so that a Persian sentence made of theirs no longer shows which sum was paid.
import type { AppLanguage } from '#core/model/language.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { isAccount, type Reading } from './reading.ts';
import { type Figure, figuresIn, nearest } from './tools/deeds/figures.ts';
import { placeNamed } from './where-to.ts';

interface Tongue {
  readonly bought: RegExp;
  readonly sold: RegExp;
  readonly buyer: RegExp;
  /** Before these ends what was bought. */
  readonly end: RegExp;
  readonly article: RegExp;
  /** What comes in, and is not bought. */
  readonly income: RegExp;
  readonly credit: RegExp;
  /** Onto the account that a shop keeps: whoever names no thing bought there all the same. */
  readonly tab: RegExp;
  readonly seller: RegExp;
  readonly half: RegExp;
  /** "Paid half the rent, 4m": so much is the half. */
  readonly halfPaid: RegExp;
  readonly rest: RegExp;
  /** Without a day: it is still to be paid. */
  readonly later: RegExp;
}

const tongues: Readonly<Partial<Record<AppLanguage, Tongue>>> = {
  en: {
    bought: /\b(?:bought|got|took|picked up|grabbed|ordered)(?=\s)(?!\s(?:paid|out|back)\b)/i,
    sold: /\bsold(?=\s)/i,
    buyer: /\sto ((?:my )?[a-z]+)/i,
    end: /[,.;]|\s(?:came|for|on|off|from|at|worth|half|and (?:i )?(?:paid|gave|put)|paid|gave|put|the rest|rest|due|until|till)(?!\w)/i,
    article: /^(?:an?|the|some|my|our|new)\s/i,
    income: /\b(?:salary|wages?|loan|money|cash|bonus|refund|cheque|check)\b/i,
    credit: /\bon credit(?!\scard)|\b(?:have|has|did)n['’]?t pa(?:y|id)\b/i,
    tab: /\b(?:on|onto|to) (?:(?:my|the|our|his|her|their) )?(?:tab|slate)\b/i,
    seller:
      /\sfrom (?:the |my |our )?([a-z][a-z'’ ]*?)(?=\s*(?:[,.;\d]|$|\s(?:for|on|and|half|until|till|today|yesterday)\b))/i,
    half: /\bhalf\b/i,
    halfPaid: /\bpaid half (?:of )?(?:the |my |our )?([a-z]+(?: [a-z]+)?)(?=,|\s(?:today|now|\d))/i,
    rest: /\b(?:the )?(?:rest|remainder|remaining|other half)\b|\bhalf\b(?=.*$)(?<=\bhalf\b.*\bhalf)/i,
    later: /\b(?:owe|later|not yet|still|in \w+ (?:days|weeks|months))\b/i,
  },
  ar: {
    bought: /(?<!\p{L})(?:[اإ]?شتريت|اشترينا|شريت|شرينا|شريته|[اأ]خذت|[اأ]خذنا|خذيت|خذينا|جبت|جبنا)(?!\p{L})/u,
    sold: /(?<!\p{L})(?:بعت|بعنا)(?!\p{L})/u,
    buyer: /\sل(\p{L}{2,})/u,
    end: /[،,.؛]|\s(?:اجه|اجا|ب|بـ|بال(?:دين|قرض|آجل|اجل)|دين|عال\p{L}+|على|نص(?:ف|ه|ها|فه|فها)?|و?(?:دفعت|انطيت|[اأ]عطيت|عطيت|سددت|سجل\p{L}*|ما)|وال?باقي|لحد)(?!\p{L})/u,
    article: /^ال(?=\p{L}{3})/u,
    income: /راتب|معاش|قرض|فلوس|شيك|سلفة/u,
    credit: /(?<!\p{L})(?:بال(?:دين|آجل|اجل)|دين)(?!\p{L})|(?<!\p{L})و?ما\s(?:دفعت|انطيت|[اأ]عطيت|سددت)/u,
    tab: /(?<!\p{L})(?:عال|على ال)(?:حساب|دفتر)(?!\p{L})/u,
    seller:
      /(?<!\p{L})من\s((?:(?:[اأ]بو|[اأ]م|السيد|الحاج|الحجي|حجي|محل|دكان|عمي|عمتي|خالي|خالتي|اخوي|اختي|جاري|جارتي|صديقي|رفيقي)\s)?\p{L}+)(?!\p{L})/u,
    halfPaid: /(?<!\p{L})دفعت نصف? (\p{L}+)(?!\p{L})/u,
    half: /(?<!\p{L})(?:وال|ال|و)?نص(?:ف|ه|ها|فه|فها)?(?!\p{L})/u,
    // "مليون ونص" is one sum.
    rest: /(?<!\p{L})و?(?:ال)?(?:باقي|بقية)(?!\p{L})|(?<=(?<!\p{L})(?:ال)?نص.*)(?<!(?:مليون\p{L}*|ملايين|[اأ]لف)\s)(?<!\p{L})(?:وال|و)نص(?:ف|ه|ها|فه|فها)?(?!\p{L})/u,
    later: /(?<!\p{L})(?:بعدين|بعد شهر|دين|علي|باقي علي)(?!\p{L})/u,
  },
};

/** "In 10 installments of 2 million" */
const installments = /\bin\s(\d+)\s(?:\w+ly\s)?(?:instal\w*|payments)\s(?:of|at)\s/i;

export interface PartPaid {
  /** As it was typed. */
  readonly thing: string | undefined;
  /** Or who bought it from us. */
  readonly seller?: string | undefined;
  readonly isSold?: boolean;
  /** The account that paid. */
  readonly place?: string | undefined;
  /** In rials. */
  readonly paid: number;
  readonly owed: number;
  /** So many times that is to be paid. */
  readonly times?: number;
  /** "next month" */
  readonly due?: string | undefined;
}

const fromUs = /(?<!\p{L})من(?:ي|نا|ه)(?!\p{L})|\bfrom (?:me|us)\b/iu;
const usualPurchase = 10_000_000;
const day = 86_400_000;
const until = /^(?:until|till?|by|لحد|حتى|الى|إلى)\s/iu;

/** What stands there, without from whom it is. */
function thingIn(text: string, { end, article, income }: Tongue): string | undefined {
  const thing = ` ${text.trim()} `.split(end)[0]!.trim().replace(article, '');
  return income.test(thing) ? undefined : thing;
}

function dueIn({ text, words, times }: Reading, now: number): string | undefined {
  const ahead = times.findLast(({ period }) => {
    const { from, to } = period.ahead ?? period;
    return +from > now || +to - now > day;
  });
  return ahead && text.slice(words[ahead.from]!.from, words[ahead.to - 1]!.to).replace(until, '');
}

/** Undefined where all of it was paid, or nothing was bought. */
export function partPaidIn(reading: Reading, language: AppLanguage, now: number): PartPaid | undefined {
  const tongue = tongues[language];
  const { text, words, pieces } = reading;
  // "اختي اخذت مني ٣٠٠ الف دين"
  if (!tongue || fromUs.test(text)) return;
  // "والنص الثاني"
  const isSecond = ({ from }: Figure) => /^ال?ثاني/u.test(text.slice(words[from]!.from));
  const figures = figuresIn(reading, { from: 0, to: words.length }).filter((figure) => !isSecond(figure));
  const [cost, part, ...others] = figures;
  if (!cost || others.length > 0) return;
  const bought = tongue.bought.exec(text);
  const verb = bought ?? tongue.sold.exec(text);
  const isSold = !bought && verb !== null;
  const begin = verb ? verb.index + verb[0].length : 0;
  const parts = installments.exec(text);
  if (parts && verb) {
    const [thing, owed] = [thingIn(text.slice(begin, parts.index), tongue), nearest(figures.at(-1)!, usualPurchase)];
    return thing ? { thing, paid: 0, owed, times: Number(parts[1]) } : undefined;
  }
  const isTab = tongue.tab.test(text);
  const isOnCredit = isTab || tongue.credit.test(text);
  const isParted = tongue.rest.test(text);
  const due = dueIn(reading, now);
  const isLeft = due !== undefined || tongue.later.test(text);
  const place = placeNamed(reading);
  const whole = nearest(cost, usualPurchase);
  const [, halved] = tongue.halfPaid.exec(text) ?? [];
  if (halved && isParted && isLeft && !part) return { thing: halved, place, paid: whole, owed: whole, due };
  // "laptop on credit 20 million" is how the rest is said afterwards, "plumber came, 900k, paid half, half tomorrow" of no purchase.
  const isNamedFirst = !verb && !part && (isParted ? isLeft : isOnCredit) && !/^علي/u.test(text);
  if (!(isOnCredit || isParted) || !(verb || isNamedFirst) || (isSold && !isParted)) return;
  const [from = '', named] = (isSold ? tongue.buyer : tongue.seller).exec(text) ?? [];
  const isAccountThere = pieces.some((piece) => isAccount(reading, piece) && from.includes(piece.said));
  const seller = isAccountThere ? undefined : named;
  const costAt = words[cost.from]!.from;
  const thing = thingIn(text.slice(begin, costAt > begin ? costAt : undefined).replace(from, ' '), tongue);
  if (thing === undefined || !(thing || (isTab && seller))) return;
  const told = { thing: thing || undefined, seller, isSold, place, due };
  if (!isParted) return part ? undefined : { ...told, paid: 0, owed: whole };
  const paid = part ? nearest(part, whole / 2) : tongue.half.test(text) ? whole / 2 : 0;
  return isLeft && paid > 0 && paid < whole ? { ...told, paid, owed: whole - paid } : undefined;
}

/** In the plain words of the assistant what happens now, and in the words of the person what is prepared after that. */
export function partsTold(
  { thing, seller, isSold, place, paid, owed, times, due }: PartPaid,
  { t, money }: Pick<Basis, 't' | 'money'>,
  inPersian: (said: string) => string,
): { readonly plain: string; readonly next?: string } {
  const said = (...parts: readonly (string | false | undefined)[]) => parts.filter(Boolean).join(' ');
  const what = thing ?? t('خرید', 'shopping', 'مشتريات');
  const sum = money.ofRials(owed);
  if (times) return { plain: `${sum} وام «${what}» ${times} قسط` };
  if (paid === 0)
    return { plain: said(sum, 'نسیه', `«${what}»`, seller && `از «${seller}»`, due && `تا ${inPersian(due)}`) };
  const [from, until] = [
    seller && t(`از ${seller}`, `from ${seller}`, `من ${seller}`),
    due && t(`تا ${due}`, /^in\s/i.test(due) ? due : `until ${due}`, `لحد ${due}`),
  ];
  if (isSold) {
    const who = seller ?? t('کسی', 'somebody', 'أحدهم');
    return {
      plain: said(money.ofRials(paid), 'درآمد', `«${what}»`, place && `به «${place}»`),
      next: said(t(`${who} بدهکاره`, `${who} owes me`, `${who} مديون لي`), sum, until),
    };
  }
  return {
    plain: said(money.ofRials(paid), 'خرج', `«${what}»`, place && `از «${place}»`),
    next: said(what, t('نسیه', 'on credit', 'بالدين'), sum, from, until),
  };
}
