// The words by which banks say what a number is and which way the money went. They keep to no layout, so words and
// distances count, not places.

export type LabelKind = 'balance' | 'fee' | 'amount' | 'income' | 'expense' | 'datetime' | 'identifier' | 'unit';

export interface Label {
  readonly kind: LabelKind;
  readonly start: number;
  readonly end: number;
  /** How surely a word of income or expense tells the direction. */
  readonly weight: number;
}

// Where several fit, the first counts: long phrases stand before their parts.
const words: readonly (readonly [LabelKind, weight: number, pattern: string])[] = [
  // What is left of a debt is no balance of the account.
  [
    'balance',
    0,
    String.raw`(?:باقی\s*)?(?:مانده|موجودی)(?!\s*(?:بدهی|وام|تسهیلات|اقساط|قسط))(?:\s*(?:حساب|کارت|سپرده|قابل\s*برداشت|قابل\s*استفاده|فعلی|جدید|شما|پس\s*از\s*تراکنش))*|balance|bal\b|mande`,
  ],
  ['fee', 0, String.raw`کارمزد|\bfee\b`],
  ['amount', 0, String.raw`مبلغ|مبلع|\bamount\b|\bamt\b`],
  [
    'income',
    6,
    String.raw`(?:لغو|ابطال|برگشت|بازگشت|عودت|استرداد)\s*(?:وجه\s*)?(?:خرید|تراکنش)?|(?:انتقال|واریز)\s*(?:وجه\s*)?به\s*(?:حساب|کارت)\s*(?:شما|تان)|واریز|بستانکار|نشست|\bdeposit(?:ed)?\b|\bcredit(?:ed)?\b`,
  ],
  [
    'expense',
    6,
    String.raw`(?:انتقال|برداشت)\s*(?:وجه\s*)?از\s*(?:حساب|کارت)\s*(?:شما|تان)|برداشت|بدهکار|خرید|کسر|پرید|خودپرداز|\bwithdraw(?:al|n)?\b|\bdebit(?:ed)?\b|\bpurchase\b`,
  ],
  ['income', 4, String.raw`به\s*(?:حساب|کارت)\s*(?:شما|تان)|دریافت|افزایش|سود|\breceived?\b`],
  ['expense', 4, String.raw`از\s*(?:حساب|کارت)\s*(?:شما|تان)|پرداخت|کاهش|قبض|اقساط|قسط|خروج|\bpayment\b`],
  ['expense', 2, String.raw`کارت\s*به\s*کارت|انتقال|حواله|\btransfer\b`],
  ['datetime', 0, String.raw`تاریخ|ساعت|زمان|\bdate\b|\btime\b`],
  [
    'identifier',
    0,
    String.raw`حساب|سپرده|کارت|شبا|شعبه|شماره|پیگیری|رهگیری|مرجع|سند|سریال|شناسه|ترمینال|پایانه|پذیرنده|رمز|(?<![\u0600-\u06ff])کد(?![\u0600-\u06ff])|(?<![\u0600-\u06ff])(?:ش|ح)(?![\u0600-\u06ff])|\bacc(?:ount)?\b|\bcard\b|\bref\b|\btrace\b|\bterminal\b|\bno\b`,
  ],
  ['unit', 0, String.raw`ریال|﷼|تومان|تومن|\birr\b|\brls\b|\brial\b|\btoman\b`],
];

const anyWord = new RegExp(words.map(([, , pattern]) => `(${pattern})`).join('|'), 'gi');

export const findLabels = (text: string): readonly Label[] =>
  Array.from(text.matchAll(anyWord), (match) => {
    const [kind, weight] = words[match.findIndex((group, index) => index > 0 && group !== undefined) - 1]!;
    return { kind, weight, start: match.index, end: match.index + match[0].length };
  });
