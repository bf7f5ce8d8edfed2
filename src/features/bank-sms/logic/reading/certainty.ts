// What may be recorded without asking: only what can be nothing but a receipt. To be asked costs a tap, money that never
// moved costs the trust in every figure. So a message has to prove itself, and a single word of doubt is enough to ask.
import { type Label, ofDone } from './labels.ts';
import {
  isFailureNotice,
  isNotYet,
  isOffer,
  isReminder,
  isStatement,
  isSummary,
  isToldAsDone,
  receiptSignalsOf,
  withoutHeading,
} from './message-kinds.ts';
import { type Movement, rialsOf } from './movement.ts';
import { isMoney, isPlausible } from './numbers.ts';
import type { ReadNumber } from './roles.ts';

/** In rials. Whoever moves more will want to look at it. */
const mostUnasked = 1e12;

const wholeWords = (words: string) => new RegExp(`(?<![آ-ی])(?:${words})(?![آ-ی])`);
const beginnings = (words: string) => new RegExp(`(?<![آ-ی])(?:${words})`);

const doubts: readonly RegExp[] = [
  // It came back, or never went.
  beginnings('برگشت|بازگشت|بازگرد|باز ?پس|عودت|استرداد|مسترد|مرجوع|لغو|ابطال|باطل|اصلاح|کنسل|انصراف'),
  beginnings('نشد|نگردید|نگرفت|نیست|نبود|بدون|نامشخص|ناتمام|مشکوک|غیر ?مجاز|جعلی'),
  // It is kept back.
  beginnings('مسدود|انسداد|بلوک|توقیف|رزرو|وثیقه|رفع ?مسدود'),
  // It is being asked for.
  beginnings('در حال|در دست|درخواست|اقدام|لطفا'),
  wholeWords('شود|گردد|برای|در صف'),
  // A new rule or price.
  beginnings('تغییر|تعیین|تصویب'),
  // A list, a sum or a bill, not one movement.
  beginnings('تعداد|ماهانه|سالانه|روزانه|گزارش|سررسید|معوق|اخطار|هشدار|اطلاعیه|ارائه|آزمایش'),
  wholeWords('بدهی|تست|نمونه|وضعیت|نتیجه|ضامن|ضمانت'),
  wholeWords('است|هست|هر'),
  /\b(?:revers|refund|return|cancel|void|block|hold|held|pending|due|bill|statement|total|summary|request)/i,
  /\b(?:not|minimum|maximum|per)\b/i,
];

const isDoubted = (text: string) =>
  [isFailureNotice, isReminder, isOffer, isStatement, isNotYet].some((is) => is(text)) ||
  doubts.some((doubt) => doubt.test(text));

/**
 * An advert, a notice, or money that is said to come back.
 * @param isStated it says what the account holds, as receipts do: a shop may be called "Gift"
 * @param hasArrived it says that money reached the account or left it, and what that held then
 * @param isReceipt it has the form of a receipt: what the money was for may be called as it likes
 */
export function mayBeNoMovement(text: string, isStated: boolean, hasArrived: boolean, isReceipt: boolean): boolean {
  if (isNotYet(text) || (!hasArrived && (isFailureNotice(text) || isReminder(text, isReceipt)))) return true;
  if (isReceipt) return isSummary(text);
  return isStated ? isStatement(text) && !isToldAsDone(text) : isDoubted(text);
}

const account =
  /(?<!(?:موجودی|مانده)\s{0,3})(?:حساب|کارت|سپرده|شبا)(?:\s*شما)?[^\d\n]{0,12}\d(?:-?\d){3}(?![\d,]*\s*(?:ریال|تومان))|\*{2,}\s*\d{2,}|\d{2,}\s*\*{2,}|(?<!\d)\d{16,19}(?!\d)|(?<![\d.])\d+(?:\.\d+){3,}(?![\d.])/;
const clock = /(?<![\d:])(?:[01]?\d|2[0-3]):[0-5]\d(?![\d,])/;

/** An account, a time or a sign: adverts and notices have no reason to name them. */
export const hasMarksOfReceipt = (text: string, amount: ReadNumber | undefined) =>
  amount?.sign !== undefined || account.test(text) || clock.test(text);

/** An account from which it was taken, or a card and a number by which to ask after it: only what was done has them. */
export function isTraceable(text: string, labels: readonly Label[]) {
  const signals = receiptSignalsOf(text);
  const isDone = signals.includes('traceRef') || labels.some(({ weight }) => weight === ofDone);
  return isDone && (signals.includes('maskedCard') || signals.includes('accountRef'));
}

/** Beside a balance: its own marks, and a word or a sign that says which way the money went. */
export const hasFormOfReceipt = (text: string, amount: ReadNumber | undefined, labels: readonly Label[]) =>
  hasMarksOfReceipt(text, amount) &&
  (amount?.sign !== undefined ||
    labels.some(({ kind, weight }) => (kind === 'income' || kind === 'expense') && weight >= 6));

/** Bills and offers say what is paid and what for, too; that something left or arrived they do not. */
const isOfMovement = ({ weight }: Label) => weight >= 6 || weight === 2 || weight === 3;

/** A price and a bill are amounts, too, but nothing says that they moved. */
export function saysThatItMoved(
  text: string,
  isDone: boolean,
  amount: ReadNumber | undefined,
  labels: readonly Label[],
): boolean {
  const hasMoved = labels.some(isOfMovement);
  if (!amount || (isDone && hasMoved)) return true;
  const isAlone = amount.start === 0 || text[amount.start - 1] === '\n';
  return (amount.role !== 'other' || isAlone) && (isDone || hasMoved);
}

/** Whoever names several sums up, or offers a choice. */
export const namesOtherAmounts = (
  numbers: readonly ReadNumber[],
  rials: number,
  isAmount: (number: ReadNumber) => boolean = isMoney,
) =>
  numbers.some(
    (number) => ['amount', 'direction', 'other'].includes(number.role) && isAmount(number) && rialsOf(number) !== rials,
  );

const hasLetter = (text: string) => /[A-Za-zآ-ی]/.test(text);

/** One amount, one balance, one direction and no word of doubt. */
export function isClearlyTold(
  text: string,
  { rials, amount, isProven }: Movement,
  numbers: readonly ReadNumber[],
  labels: readonly Label[],
): boolean {
  const [balance, ...others] = numbers.filter(({ role }) => role === 'balance');
  if (!balance || others.length > 0 || !(isPlausible(balance) || balance.value === 0)) return false;
  const word = labels.findLast(({ kind, end }) => kind === 'balance' && end <= balance.start);
  const isStated = word !== undefined && !hasLetter(text.slice(word.end, balance.start));
  const directions = new Set(
    labels
      .filter(({ kind, weight }) => weight >= 4 && (kind === 'income' || kind === 'expense'))
      .map(({ kind }) => kind),
  );
  // Beside "90,000,000" the "224410" of a cheque is its number.
  const mayBeMoney = (number: ReadNumber) => isMoney(number) || (!amount?.isGrouped && isPlausible(number));
  return (
    isStated &&
    !namesOtherAmounts(numbers, rials, mayBeMoney) &&
    (isProven || amount?.sign !== undefined || amount?.role === 'fee' || directions.size === 1) &&
    rials <= mostUnasked &&
    !isDoubted(withoutHeading(text))
  );
}
