// Banks send more than receipts: adverts, one-time passwords, failures and reminders. These patterns tell them apart, in
// the plain text of a message.
import type { BankReceiptSignal } from '#core/model/enums.ts';

const unsubscribe = [
  /لغو[\s:._-]{0,3}\d{1,3}/,
  /(?:برای|جهت)\s*لغو/,
  /لغو\s*(?:عضویت|اشتراک|پیامک|تبلیغ)/,
  /\bunsubscribe\b/i,
];
/** It says how to be left alone, as only adverts do. */
export const hasUnsubscribeLine = (text: string) => unsubscribe.some((pattern) => pattern.test(text));

const otp = [
  /رمز(?:\s*(?:پویا|دوم|یکبار|یک\s*بار|مصرف))*\s*[:]?\s*\d(?!\d{0,2},)/,
  /(?<![آ-ی])رمز(?![آ-ی])[^\d\n.:]{0,20}\d{4,8}(?![\d,/]| ?(?:ریال|تومان))/,
  /(?:رمز|کد).*اعتبار\s*(?:تا(?![آ-ی])|:)|اعتبار\s*(?:تا(?![آ-ی])|:).*(?:رمز|کد)/s,
  /یک\s*بار\s*مصرف/,
  /یکبار\s*مصرف/,
  /کد\s*(?:تایید|تأیید|یکبار|یک\s*بار)/,
  /رمز\s*زیر|درخواست\s*انتقال|را\s*وارد\s*(?:نمایید|کنید)/,
  /عدد\s*محرمانه|جهت\s*تایید|در\s*حال\s*(?:برداشت|انتقال|خرید)/,
  /\botp\b/i,
  /(?<![\d,])\d{4,8}[ ]*رمز/,
];
export const isOtpMessage = (text: string) => otp.some((pattern) => pattern.test(text));

const failure =
  /ناموفق|نا\s*موفق|عدم\s*موفقیت|موفق\s*نبود|انجام\s*نشد|انجام\s*نگردید|(?:رد|لغو|باطل)\s*(?:شد|گردید)|موجودی\s*(?:کافی\s*نیست|ناکافی)|عدم\s*کفایت|رمز\s*(?:نامعتبر|اشتباه)|declined|failed/i;
export const isFailureNotice = (text: string) => failure.test(text);

export const mentionsRefund = (text: string) => /برگشت|بازگشت|عودت|استرداد|واریز/.test(text);

const returned = /(?<!رفت\s*و\s*)(?:برگشت|بازگشت|عودت|استرداد|مسترد|مرجوع|پس\s*داد)|\b(?:refund|revers)/i;
const returnedIncome = /(?:برگشت|عودت|ابطال|لغو|اصلاح)\s*(?:سند\s*)?واریز/;
/** What was paid and comes back is an income, though the message speaks of a purchase; a deposit that is taken back is none. */
export function directionOfReturn(text: string): 'daramad' | 'hazine' | undefined {
  if (returnedIncome.test(text)) return 'hazine';
  return returned.test(text) ? 'daramad' : undefined;
}

/** It sums up what other messages told. */
export const isSummary = (text: string) => /صورت\s*وضعیت|گردش\s*حساب|خلاصه|(?<![آ-ی])(?:جمع|مجموع)(?![آ-ی])/.test(text);
export const isStatement = (text: string) =>
  /(?<!(?:پرداخت|قبض|بابت|تسویه)\s*)صورت\s*حساب/.test(text) || isSummary(text);

/** A deposit that fell due and a purchase that came back are moved money, too. */
const dues = /سررسید|برگشتی/;
const reminder =
  /یاد\s*آوری|یادآوری|مهلت|اقدام\s*(?:نمایید|فرمایید|کنید)|برگشت\s*خورد|صادر\s*شد|در\s*انتظار|مسدود|قابل\s*پرداخت|پیش\s*فاکتور|خواهد\s*شد|می\s*گردد|میگردد|در\s*صورت\s*عدم\s*تمایل|سرویس\s*پیا(?:مک|م\s*کوتاه)|بسته\s*(?:ی\s*)?پیامکی/;
export const isReminder = (text: string, isReceipt = false) => reminder.test(text) || (!isReceipt && dues.test(text));

const bouncedCheque = /(?<![آ-ی])چک(?![آ-ی]).*برگشت/s;
/** Nothing moved, though the bank speaks of an amount that came back. */
export const isBouncedCheque = (text: string) => bouncedCheque.test(text);

const institution = /^\W*(?:بانک|مو[سئ]?سسه|موسسه|صندوق|تعاونی|قرض ?الحسنه)[^\d:،\n]{0,30}(?=[:،\n])/;
/** Without the sender's own name: what is a word of doubt elsewhere may be a part of that. */
export const withoutHeading = (text: string) => text.replace(institution, '');

const done =
  /(?<![آ-ی])(?:(?<!(?:ثبت|تایید|تأیید|تصویب|تعیین|اعلام|برآورد|ارزیابی|فعال|صادر|تمدید|لغو) )(?:شد|گردید)|نشست|پرید|(?<!به پایان )رسید|رفت|گرفتی|موفق|با موفقیت|کرد(?:ی|ید)?|(?:برگشت|بازگشت)(?= ?(?:[\n.!]|$)))(?![آ-ی])/;
/** In the past, as receipts speak. What was registered or approved has moved no money. */
export const isToldAsDone = (text: string) => done.test(text);

const notYet = [
  // What is to happen, or may.
  /(?<![آ-ی])ن?می ?(?:شو|گرد|کن|توان|یاب|ده|گیر|رس|پرداز|خواه|آی)[آ-ی]*/,
  /(?<![آ-ی])(?:خواه[دیمن]+|باید|بزودی|به زودی|آینده|فردا)(?![آ-ی])/,
  /(?<![آ-ی])(?:در (?:دست|حال|صف|انتظار)|آماده (?:پرداخت|دریافت|واریز))(?![آ-ی])/,
  // What holds for all, not what happened to one.
  /(?<![آ-ی])(?:نرخ|تعرفه|سقف|حداقل|حداکثر|(?:کارمزد|هزینه|قسط|مبلغ) جدید)(?![آ-ی])/,
  /(?<![آ-ی])تا (?:یک|دو|سه|چند|\d{1,2}) (?:ساعت|روز|هفته|ماه)(?![آ-ی])/,
  // What somebody is asked to do.
  /(?<![آ-ی])(?:کن|نمای|فرمای|ده|شو|گیر|باش|دار|توان|یاب|پرداز|ساز)ید(?![آ-ی])/,
  /(?<![آ-ی])ب(?!ازخرید|ازدید|عید)[آ-ی]{2,6}ید(?![آ-ی])/,
  /(?<![آ-ی])(?:کن|بگیر|بزن|ببر|بخر|بساز|بده|بیا|برو|نکن)(?![آ-ی])/,
  // What would be, if.
  /(?<![آ-ی])(?:اگر|چنانچه|در صورت|به ازای|به شرط|هنگام)(?![آ-ی])/,
  /(?<![آ-ی])(?:با|پس از|بعد از|تا) (?:هر|پرداخت|خرید|واریز|دریافت|انتقال|سپرده|افتتاح|حفظ|سقف|پایان)(?![آ-ی])/,
  /(?<![آ-ی])از (?:ابتدا|اول|تاریخ)[آ-ی]*(?![آ-ی])/,
  /(?<![آ-ی])(?:از این پس|پس از این|زین پس|از این به بعد|من بعد)(?![آ-ی])/,
  /\b(?:will|would|if|up to)\b/i,
];
/** A receipt tells what happened. Whoever asks, promises or sets conditions tells of no movement. */
export const isNotYet = (text: string) => notYet.some((pattern) => pattern.test(text));

const promotionalWords = [
  'تخفیف',
  'جشنواره',
  'قرعه',
  'حراج',
  'مسابقه',
  'شگفت',
  'فروش ویژه',
  'پیشنهاد ویژه',
  'فرصت محدود',
  'ثبت نام',
  'عضویت',
  'تبلیغات',
  'کد معرف',
  'همین حالا',
];
/** A share, or an amount that one may get up to: what happened has neither. */
const offer = /درصد|[%٪]|تا\s*(?:سقف|مبلغ)?\s*\d{1,3},\d{3}/;
const link = /https?:\/\/|www\.|\b[a-z0-9-]{2,}\.(?:ir|com|net|org|co|me)\b/i;
export const isPromotional = (text: string) =>
  promotionalWords.some((word) => text.includes(word)) || offer.test(text) || link.test(text);

const offers = [
  /(?<![آ-ی])(?:جایز|جوایز|برنده|هدیه|میانگین|حداقل|حداکثر|سقف|امتیاز|باشگاه|کمپین|رایگان|دعوت|پیشنهاد|فرصت)/,
  /(?<![آ-ی])(?:بالای|بیش از|افتتاح|سرمایه ?گذاری|اعتبار|کیف پول|کش ?بک|نصب|کلیک|مشاوره|شرکت در|ویژه|آسان)/,
  /(?<![آ-ی])(?:طرح(?! ترافیک)|شانس|حفظ|ضامن)(?![آ-ی])/,
  /(?<!(?:قسط|اقساط|بازپرداخت)[^\n]{0,20})(?<![آ-ی])(?:وام|تسهیلات)(?!\s*\d|[آ-ی])/,
  /[!?؟]/,
  /\b(?:offer|win|prize|discount|bonus|cashback|loan|reward)\b/i,
];
/** Words by which something is offered. A receipt may hold one, too, in the name of a shop. */
export const isOffer = (text: string) => isPromotional(text) || offers.some((pattern) => pattern.test(text));

const signals: readonly (readonly [BankReceiptSignal, RegExp])[] = [
  ['accountRef', /(?:حساب|کارت|سپرده|شبا|شماره\s*کارت)[^\d\n]{0,12}\d{4}|(?<!\d)\d{16,19}(?!\d)/],
  ['maskedCard', /\*{2,}\s*\d{2,}|(?<!\d)\d{2,}\s*\*{2,}/],
  ['timestamp', /\d{2,4}\/\d{1,2}\/\d{1,2}|\d{1,2}\/\d{1,2}[\s-]{0,3}\d{1,2}:\d{2}/],
  ['traceRef', /(?:پیگیری|رهگیری|مرجع|شناسه\s*پرداخت|سریال)[^\d\n]{0,12}\d{4}|(?<![\d/])\d{3}\/\d{6,}/],
  ['gluedAmount', /(?:برداشت|واریز|بستانکار|بدهکار)\d/],
  ['signedAmount', /(?<![\d/])[+-]\s?\d{1,3}(?:,\d{3})+(?![\d/])|(?<![\d/])\d{1,3}(?:,\d{3})+\s?[+-](?![\d/])/],
];
/** The marks of a genuine receipt that the text shows, apart from a balance. */
export const receiptSignalsOf = (text: string): readonly BankReceiptSignal[] =>
  signals.flatMap(([signal, pattern]) => (pattern.test(text) ? signal : []));
