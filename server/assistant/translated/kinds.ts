// What a Persian word stands for, as far as the words around it depend on that.
import { isGivenName, isRelative } from '../words/people.ts';
import { spelled, wordSet } from '../words/spelling.ts';

/** "خاله" of "خاله‌ام مینا". */
const firstOf = (text: string) => spelled(text.split(/\u200cام|\s/)[0]!);

/**
 * Looked up by the whole first word, so "مهر ماه" counts while a longer word that merely begins
 * like a month does not.
 */
const months = wordSet('فروردین اردیبهشت خرداد تیر مرداد شهریور مهر آبان آذر دی بهمن اسفند رمضان');
export const isMonth = (text: string): boolean => months.has(firstOf(text));
/**
 * Apart from months this matches beginnings without a word boundary, so "آخر هفته" passes on
 * "آخر"; `.*شنبه` also finds a weekday further in.
 */
export const isTime = (text: string): boolean =>
  isMonth(text) || /^(?:بهار|تابستون|پاییز|زمستون|آخر|اول|نوروز|فردا|.*شنبه|جمعه|ساعت|وقت)/.test(text);

/**
 * The order matters, because `placeOf` reads the ordinal of n at index n - 1. For 25 index 24 is
 * empty, so index 4 gives "بیست و پنجم"; 21 turns "اول" into "یکم", and 30 becomes "30م".
 */
const ordinals =
  'اول دوم سوم چهارم پنجم ششم هفتم هشتم نهم دهم یازدهم دوازدهم سیزدهم چهاردهم پانزدهم شانزدهم هفدهم هجدهم نوزدهم بیستم'.split(
    ' ',
  );
/** "پنجم", "بیست و پنجم" */
export const placeOf = (value: number): string =>
  ordinals[value - 1] ?? (value < 30 ? `بیست و ${ordinals[value - 21]!.replace('اول', 'یکم')}` : `${value}م`);

/**
 * "هزار" and "میلیون" also pass `isUnit`, so the two tests do not exclude each other.
 */
export const isFigure = (text: string): boolean => /^(?:\d|نیم|هزار|میلیون|ربع میل)/.test(text);
/** "كم قسط", "كم غرام" */
export const isUnit = (text: string): boolean =>
  /^(?:قسط|بار|روز|ماه|هفته|سال|ساعت|گرم|مثقال|سکه|ربع‌سکه|چک|حساب|نفر|تراکنش|دلار|کیلو|هزار|میلیون|تا)(?!\p{L})/u.test(
    text,
  );

export const isPurse = (text: string): boolean => /^(?:کارت|حساب|پول نقد|کیف پول|خرج خانه|پس‌انداز|پس انداز)/.test(text);

export const isPerson = (text: string): boolean =>
  isGivenName(firstOf(text)) ||
  isRelative(firstOf(text)) ||
  /^(?:آقای|همسایه|دوستم|شوهرم|خانمم|پسرعمو|دخترعمو|بچه|کیا)/.test(text);

const women = wordSet('نرگس نرجس مینا هستی سارا مریم زهرا فاطمه');
export const isWoman = (text: string): boolean =>
  women.has(firstOf(text)) || /^(?:مامان|خواهر|خانم|خاله|دختر|عمه)/.test(text);

export const prepositions: ReadonlySet<string> = new Set(['برای', 'به', 'از', 'تو', 'با', 'تا', 'و']);
