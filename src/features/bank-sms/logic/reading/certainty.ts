// What may be recorded without asking: only what can be nothing but a receipt. To be asked costs a tap, money that never
// moved costs the trust in every figure. So a message has to prove itself, and a single word of doubt is enough to ask.
import type { Label } from './labels.ts';
import { isFailureNotice, isPromotional, isReminder } from './message-kinds.ts';
import { isPlausible } from './numbers.ts';
import type { ReadNumber } from './roles.ts';

/** In rials. Whoever moves more will want to look at it. */
const mostUnasked = 1e12;

const wholeWords = (words: string) => new RegExp(`(?<![آ-ی])(?:${words})(?![آ-ی])`);
const beginnings = (words: string) => new RegExp(`(?<![آ-ی])(?:${words})`);

const doubts: readonly RegExp[] = [
  // It came back, or never went.
  beginnings('برگشت|بازگشت|بازگرد|باز ?پس|عودت|استرداد|مسترد|مرجوع|لغو|ابطال|باطل|اصلاح|کنسل|انصراف'),
  beginnings('نشد|نگردید|نگرفت|نیست|نبود|نمی|نخواهد|بدون|نامشخص|ناتمام|مشکوک|غیر ?مجاز|جعلی'),
  // It is kept back.
  beginnings('مسدود|انسداد|بلوک|توقیف|رزرو|وثیقه|رفع ?مسدود'),
  // It is to happen, or would if.
  beginnings('خواهد|خواهیم|آینده|فردا|بزودی|به زودی|در حال|در دست|درخواست|دستور|اقدام|لطفا|باید|می ?توان'),
  wholeWords('می ?شود|می ?گردد|می ?کند|می ?کنیم|شود|گردد|اگر|چنانچه|در صورت|هنگام|برای|جهت|با هر|هر|به ازای'),
  // A list, a sum or a bill, not one movement.
  beginnings(
    'تعداد|ماهانه|سالانه|روزانه|صورت ?حساب|صورت ?وضعیت|گزارش|خلاصه|مجموع|گردش|سررسید|معوق|جریمه|اخطار|هشدار|اطلاعیه|ارائه|آزمایش',
  ),
  wholeWords('جمع|جمعا|بدهی|تست|نمونه|قبل|قبلی|پیش|وضعیت|نتیجه|ضامن|ضمانت'),
  // An offer.
  beginnings('جایز|جوایز|برنده|هدیه|تسهیلات|میانگین|حداقل|حداکثر|سقف|امتیاز|باشگاه|کمپین|رایگان|دعوت|پیشنهاد|فرصت'),
  beginnings('بالای|بیش از|افتتاح|سرمایه ?گذاری|اعتبار|کیف پول|کش ?بک|نصب|کلیک|مشاوره|شرکت در'),
  wholeWords('وام|طرح|شانس|حفظ|است|هست|کن|کنید|نمایید|فرمایید|دهید'),
  /(?<![آ-ی])(?:با|پس از|بعد از|تا) (?:پرداخت|خرید|واریز|دریافت|انتقال|سپرده)/,
  /[!?؟]/,
  /\b(?:revers|refund|return|cancel|void|block|hold|held|pending|will|would|if|due|bill|statement|total|summary|request)/i,
  /\b(?:offer|win|prize|discount|bonus|cashback|loan|reward|not|up to|minimum|maximum|per)\b/i,
];

const isDoubted = (text: string) =>
  isFailureNotice(text) || isReminder(text) || isPromotional(text) || doubts.some((doubt) => doubt.test(text));

const account =
  /(?<!(?:موجودی|مانده)\s{0,3})(?:حساب|کارت|سپرده|شبا)(?:\s*شما)?[^\d\n]{0,12}\d{4,}(?![\d,]*\s*(?:ریال|تومان))|\*{2,}\s*\d{2,}|\d{2,}\s*\*{2,}|(?<!\d)\d{16,19}(?!\d)|(?<![\d.])\d+(?:\.\d+){3,}(?![\d.])/;
const clock = /(?<![\d:])(?:[01]?\d|2[0-3]):[0-5]\d(?![\d,])/;

/** An account, a time or a sign: adverts and notices have no reason to name them. */
export const hasMarksOfReceipt = (text: string, amount: ReadNumber) =>
  amount.sign !== undefined || account.test(text) || clock.test(text);

const hasLetter = (text: string) => /[A-Za-zآ-ی]/.test(text);
const joints = /(?<![آ-ی])(?:از|به|در|شما)(?![آ-ی])/g;

/** Between the amount and the balance a receipt has no sentence, only what it has words for. */
function isWrittenAsReceipt(text: string, amount: ReadNumber, balance: ReadNumber, labels: readonly Label[]) {
  const word = labels.findLast(({ kind, end }) => kind === 'balance' && end <= balance.start);
  if (!word || hasLetter(text.slice(word.end, balance.start))) return false;
  if (word.start < amount.end) return true;
  const line = text.indexOf('\n', amount.end);
  const end = line < 0 ? word.start : Math.min(line, word.start);
  const between = labels
    .filter((label) => label.start >= amount.end && label.end <= end)
    .reduceRight(
      (rest, label) => rest.slice(0, label.start - amount.end) + rest.slice(label.end - amount.end),
      text.slice(amount.end, end),
    );
  return !hasLetter(between.replace(joints, ''));
}

/** One amount, one balance, one direction, the marks of a receipt and no word of doubt. */
export function isBeyondDoubt(
  text: string,
  amount: ReadNumber,
  numbers: readonly ReadNumber[],
  labels: readonly Label[],
): boolean {
  const [balance, ...others] = numbers.filter(({ role }) => role === 'balance');
  if (!balance || others.length > 0 || !(isPlausible(balance) || balance.value === 0)) return false;
  const amounts = numbers.filter(
    (number) => ['amount', 'direction', 'other'].includes(number.role) && (number.hasUnit || isPlausible(number)),
  );
  const directions = new Set(
    labels
      .filter(({ kind, weight }) => weight >= 4 && (kind === 'income' || kind === 'expense'))
      .map(({ kind }) => kind),
  );
  return (
    isWrittenAsReceipt(text, amount, balance, labels) &&
    amounts.every(({ value }) => value === amount.value) &&
    amount.role !== 'fee' &&
    (amount.sign !== undefined || directions.size === 1) &&
    amount.value <= mostUnasked &&
    hasMarksOfReceipt(text, amount) &&
    !isDoubted(text)
  );
}
