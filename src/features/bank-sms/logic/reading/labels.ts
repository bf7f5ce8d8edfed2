// The words by which banks say what a number is and which way the money went. They keep to no layout, so words and
// distances count, not places.

export type LabelKind =
  | 'earlierBalance'
  | 'balance'
  | 'elsewhere'
  | 'fee'
  | 'amount'
  | 'income'
  | 'expense'
  | 'datetime'
  | 'identifier'
  | 'unit';

export interface Label {
  readonly kind: LabelKind;
  readonly start: number;
  readonly end: number;
  /** How surely a word of income or expense tells the direction. */
  readonly weight: number;
}

export const homeUnits = String.raw`ریال|﷼|تومان|تومن|\birr\b|\brls\b|\brials?\b|\btomans?\b`;

const word = (text: string) => `(?<![آ-ی])(?:${text})(?![آ-ی])`;
// An average, or what an advert wants to see on the account, is none.
const held = String.raw`(?<!(?:میانگین|معدل|حداقل|حداکثر|کسری|حفظ|نگهداری|کف|با)\s{1,3})(?:باقی\s*)?(?:مانده|موجودی)`;
const own = String.raw`(?:حساب|کارت|سپرده|کیف\s*پول)(?:\s*(?:جاری|بانکی|پس\s*انداز|قرض\s*الحسنه|کوتاه\s*مدت|بلند\s*مدت)(?![آ-ی]))?`;
// "From" these names the way that the money took, not whose it was.
const means = '(?:طریق|محل|مبد[اأ]|همراه|موبایل|اینترنت|تلفن|خودپرداز|شعبه|درگاه|سامانه)';
const yours = String.raw`(?:\s*(?:شما|تان|خود)|تان|ت)(?![آ-ی])`;

/** The weight of words that say what happened to the person's own account. */
export const ofOwnAccount = 7;
/** And of words that say what was done, with an amount. */
export const ofDone = 6.75;

// Where several fit, the first counts: long phrases stand before their parts.
const words: readonly (readonly [LabelKind, weight: number, pattern: string])[] = [
  [
    'earlierBalance',
    0,
    String.raw`${held}(?:\s*(?:حساب|کارت|شما))*\s*(?:قبلی|قبل|پیشین|پیش|اولیه)(?![آ-ی])(?:\s*از\s*(?:تراکنش|برداشت|واریز|عملیات))?|${word('قبل')}(?=\s*:)|\b(?:previous|opening)\s+balance\b`,
  ],
  // What is left of a debt, or held elsewhere, is no balance of the account.
  ['elsewhere', 0, String.raw`${held}\s*(?:بدهی|وام|تسهیلات|اقساط|قسط|اعتبار|کیف(?:\s*پول)?)`],
  [
    'balance',
    0,
    String.raw`${held}(?:\s*(?:حساب|کارت|سپرده|قابل\s*برداشت|قابل\s*استفاده|در\s*دسترس|واقعی|نهایی|کل(?![آ-ی])|فعلی|جدید|شما|(?:پس|بعد)(?:\s*از\s*(?:تراکنش|برداشت|واریز|خرید|عملیات))?))*|${word('بعد|م')}(?=\s*:)|(?:available\s*)?balance|bal\b|available`,
  ],
  ['fee', 0, String.raw`کارمزد|\bfee\b`],
  ['amount', 0, String.raw`مبلغ|مبلع|\bamount\b|\bamt\b`],
  // Paid into somebody else's.
  ['expense', ofOwnAccount, String.raw`واریز\s*به(?!\s*${own})[^\d\n]{0,40}(?<![آ-ی])از\s*${own}${yours}`],
  // What was done tells more than what it was done for: "for your purchases 50,000 was deposited".
  ['income', ofDone, String.raw`واریز(?=\s*(?:شد|گردید)(?![آ-ی]))`],
  ['expense', ofDone, String.raw`(?:برداشت|کسر)(?=\s*(?:شد|گردید)(?![آ-ی]))`],
  ['expense', 6, String.raw`واریز\s*(?:وجه\s*)?به(?=\s*(?:کارگزاری|صندوق|شرکت|سازمان|خیریه|آقای|خانم))`],
  // Whoever is named behind "from" sent it.
  [
    'income',
    5,
    String.raw`(?:انتقالی?|حواله|کارت\s*به\s*کارت)\s*(?:وجه\s*)?از(?=\s*:?\s*(?!${own}|${means})[آ-ی])|کارت\s*به\s*کارت\s*از(?=\s*:?\s*\d)(?![^آ-ی]{0,40}به)|\b(?:incoming|transfer(?:red)? (?:in|from))\b`,
  ],
  [
    'income',
    6,
    String.raw`(?:پاداش|جایزه)\s*خرید|(?:لغو|ابطال|برگشت|بازگشت|عودت|استرداد)\s*(?:وجه\s*)?(?:خرید|تراکنش)?|اصلاح(?:یه)?\s*خرید|(?:انتقال|واریز)\s*(?:وجه\s*)?به\s*${own}${yours}|واریز|بستانکار|نشست|${word('بس')}(?=\s*[:.])|\bdeposit(?:ed)?\b|\bcredit(?:ed)?\b`,
  ],
  [
    'expense',
    6,
    String.raw`(?:انتقال|برداشت)\s*(?:وجه\s*)?از\s*${own}${yours}|برداشت|بدهکار|(?<![آ-ی])خرید|کسر|پرید|خودپرداز|${word('بد')}(?=\s*[:.])|\bwithdraw(?:al|n)?\b|\bdebit(?:ed)?\b|\bpurchase\b|\bspent\b|\bused\b|\bpos\b`,
  ],
  // A cheque that was collected brings money, unless it was drawn on the person's account.
  ['expense', 6, String.raw`(?<![آ-ی])عهده(?=\s*(?:${own}|شما))`],
  ['income', 2, String.raw`(?<![آ-ی])وصول(?=\s*(?:وجه\s*)?چک(?!\s*شما(?![آ-ی])))`],
  // Cash that a person is given has left the account.
  ['expense', 5, String.raw`دریافت\s*(?:وجه\s*)?نقد|نقد\s*گرفت`],
  // Whose account it was decides, wherever else the money came from or went.
  [
    'expense',
    ofOwnAccount,
    String.raw`(?<![آ-ی])از(?=\s*${own}${yours}[^\n]{0,40}(?:برداشت|کسر|منتقل|رفت(?![آ-ی])|(?:پرداخت|انجام|کم)\s*شد))`,
  ],
  [
    'income',
    ofOwnAccount,
    String.raw`(?<![آ-ی])به(?=\s*${own}${yours}[^\n]{0,40}(?:واریز|نشست|منتقل|برگشت داده|(?:برگشت|بازگشت)\s*(?:[\n.!]|$)|عودت))`,
  ],
  ['income', ofOwnAccount, String.raw`(?<!(?<![آ-ی])از\s*)${own}${yours}(?=[^\n]{0,40}شارژ\s*شد)`],
  ['income', 6, String.raw`(?<![آ-ی])(?:(?:برای|به)\s*شما|برات|بهت)(?=\s*(?:فرستاد|پرداخت|منتقل))`],
  // What the money is for tells more than that it was paid.
  ['expense', 5, word('قبض|اقساط|قسط|حق\\s*بیمه|مالیات|عوارض|جریمه|هزینه|شارژ|پاس')],
  [
    'income',
    5,
    word('ورودی|حقوق|یارانه|مستمری|عیدی|پاداش|کارانه|خسارت|سود|علی\\s*الحساب|واگذاری|تسویه\\s*(?:فروش|پایانه)'),
  ],
  ['income', 5, String.raw`به\s*${own}${yours}`],
  [
    'income',
    4,
    String.raw`دریافت|گرفتی(?![آ-ی])|افزایش|منظور|${word('وارده|رسید(?=\\s*(?:[\\n.!]|$))')}|\breceived?\b`,
  ],
  ['expense', 4, String.raw`از\s*${own}${yours}|پرداخت|فرستاد|کاهش|کم\s*شد|خروج|\bpayment\b|\bpaid\b`],
  // The account itself still says what the number behind it is. Of two the own one comes first; "to an account" alone is
  // somebody else's.
  ['income', 3, String.raw`(?<![آ-ی])به(?=\s*${own}[^آ-ی]{0,30}از\s*${own}(?![آ-ی]))`],
  ['expense', 3, String.raw`(?<!(?<![آ-ی])به\s*${own}[^آ-ی]{0,30})(?<![آ-ی])از(?=\s*${own}(?![آ-ی]))`],
  ['expense', 2, String.raw`کارت\s*به\s*کارت|انتقال|حواله|ساتنا|${word('پل|پایا')}|\btransfer\b|\bsent\b`],
  ['expense', 1, word('چک')],
  ['datetime', 0, String.raw`تاریخ|ساعت|زمان|\bdate\b|\btime\b`],
  [
    'identifier',
    0,
    String.raw`حساب|سپرده|کارت|شبا|شعبه|شماره|پیگیری|رهگیری|ارجاع|مرجع|سند|سریال|شناسه|ترمینال|پایانه|پذیرنده|رمز|${word('کد|ش|ح')}|\bacc(?:ount)?\b|\bcard\b|\bref\b|\btrace\b|\bterminal\b|\bno\b`,
  ],
  ['unit', 0, homeUnits],
];

const anyWord = new RegExp(words.map(([, , pattern]) => `(${pattern})`).join('|'), 'gi');

export const findLabels = (text: string): readonly Label[] =>
  Array.from(text.matchAll(anyWord)).flatMap((match) => {
    const [kind, weight] = words[match.findIndex((group, index) => index > 0 && group !== undefined) - 1]!;
    const { 0: found, index: start } = match;
    const label = { kind, weight, start, end: start + found.length };
    // "Balance after the deposit" says what it was, too.
    const after = kind === 'balance' && /از\s*(?:(واریز)|برداشت|خرید)/.exec(found);
    return after ? [{ kind: after[1] ? 'income' : 'expense', weight: 6, start, end: start }, label] : label;
  });
