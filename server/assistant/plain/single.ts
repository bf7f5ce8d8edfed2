import { accounts } from './accounts.ts';
import { whetherLate } from './dues.ts';
import { incomes } from './incomes.ts';
import { cameIn } from './spending.ts';
import { joined, type Marks, type Meant, type Way } from './ways.ts';

const present = /^(?:الان|حالا|امروز|امسال|این|همین)/u;
/** "دفعه قبل" is the time before, and no day. */
const timeBefore = /^(?:از )?(?:قبل|دفعه|دفه|بار|دوره|ترم|نوبت|سری|اون|آخر)/u;
const bill = /قبض|برق|گاز|آب(?!\p{L})/u;

export function dearer({ marks: { what, when, when2 } }: Meant): string | undefined {
  const before = [when2, when].find((one) => one && !present.test(one) && !timeBefore.test(one))?.replace(/^از /u, '');
  if (!what || !before) return what && `«${what}» گران‌تر شده؟`;
  // In winter everybody pays more for gas than on average.
  if (bill.test(what) && /سال/u.test(before)) return `«${what}» نسبت به پارسال همین موقع گران‌تر شده؟`;
  return `${before.replace(/^عید$/u, 'فروردین')} «${what}» چند بود و الان چند است؟`;
}

const named = ({ what, who = '' }: Marks) => `«${what?.includes(who) ? what : joined(what, who)}»`;
const fromWhere = /کدو?ا?م (?:حساب|کارت)|از (?:پس.?انداز|کارت|حساب|نقدی?)(?!\p{L})/u;

/** "کیلویی چند گرفته بودیم" is no question for the whole sum. */
const ofUnit = /(?<!\p{L})(?:کیلویی|لیتری|متری|دو?نه\s?\u200c?ای|عددی|بسته\s?\u200c?ای|کیسه\s?\u200c?ای)(?!\p{L})/u;
const ofKilo = /(?<!\p{L})کیلو چن/u;
const howMuch = /(?<!\p{L})چن\S{0,2} (?:کیلو(?!متر)|لیتر)/u;

/** What one costs, or how much it was. */
function measured({ marks, text }: Meant): string | undefined {
  const unit = ofUnit.exec(text)?.[0] ?? (ofKilo.test(text) ? 'کیلویی' : undefined);
  if (unit) return `${named(marks)} ${unit} چند بود؟`;
  const [asked] = howMuch.exec(text) ?? [];
  return asked && `آخرین بار ${named(marks)} ${asked} بود؟`;
}

const isLast = /[آا]خرین|[آا]خر[يی]?(?!\p{L})|last|latest/iu;

/** "آخرین چیزی که ثبت کردم چی بود", "آخرین پولایی که اومده" */
const lastOfAll = ({ marks: { when }, text }: Meant) =>
  when || !isLast.test(text) ? undefined : cameIn.test(text) ? 'آخرین واریزی چه بود؟' : 'آخرین خرج چه بود؟';

function lastPrice(meant: Meant): string | undefined {
  const { marks, text } = meant;
  const { what, when } = marks;
  if (!what) return lastOfAll(meant);
  const ofOne = measured(meant);
  if (ofOne) return ofOne;
  const then = when && !/^(?:الان|حالا)/u.test(when) && !timeBefore.test(when) && when;
  return fromWhere.test(text)
    ? joined(then, named(marks), 'از کدام حساب پرداخت شد؟')
    : joined(then || 'آخرین بار', doneTo(meant) ?? named(marks), 'چند بود؟');
}

/** "ماشینو کی بردیم تعمیرگاه", "کی روغن عوض کردیم": what was done is recorded by another name than what it was done to. */
const upkeep: readonly (readonly [what: RegExp, done: RegExp, name: string])[] = [
  [/^(?:ماشین(?! لباس| ظرف)|خودرو|اتومبیل)/u, /تعمیر|صل[حي]|صيان/u, '«تعمیر ماشین»'],
  [/^روغن$/u, /عوض|تعویض/u, '«تعویض روغن»'],
];
const doneTo = ({ marks: { what = '' }, text }: Meant): string | undefined =>
  upkeep.find(([of, done]) => of.test(what) && done.test(text))?.[2];

/** "اولین بار کی رفتیم شمال", "از کی کلاس زبان میره" */
const asksForFirst = /(?<!\p{L})(?:اولین|نخستین|از کی)(?!\p{L})/u;

const bought = /خرید(?:م|یم|ه|ن)?(?!\p{L})|(?<!\p{L})[اإ]?شتر[يی]|(?<!\p{L})شر[يی]|bought/iu;

const lastDay = (meant: Meant) =>
  meant.marks.what &&
  (measured(meant) ??
    (asksForFirst.test(meant.text)
      ? `اولین ${named(meant.marks)} کی بود؟`
      : `آخرین بار کی ${doneTo(meant) ?? named(meant.marks)} ${bought.test(meant.text) ? 'خریدیم' : 'دادیم'}؟`));

const isPast = /(?<!\p{L})کی(?!\p{L}).*(?:شد|کرد(?:یم|م)|داد(?:یم|م))\s?[؟?]?$/u;
/** "اینترنت خونه کی تمدید شد" asks for the last time. */
const nextDay = (meant: Meant) => (isPast.test(meant.text) ? lastDay(meant) : undefined);

/** "شارژ ساختمون عقب نیفتاده؟" */
const late = ({ marks: { what, when }, text }: Meant) =>
  what && /عقب/u.test(text) && !when ? whetherLate(what) : undefined;

/** "از حساب کی رفت" after when the school was paid. */
const paidFrom = ({ marks, text }: Meant) =>
  marks.what &&
  !text.includes(marks.what) &&
  !marks.account &&
  !/معمول|[اآ]ومد|می\s?\u200c?[اآ]د|واریز|ریخت|به کد|(?<!\p{L})(?:بیار|بردار|جور)/u.test(text)
    ? joined(marks.when, named(marks), 'از کدام حساب پرداخت شد؟')
    : undefined;

const isIncome = /^(?:سود|حقوق|درآمد|دستمزد|کارانه|پاداش|یارانه)/u;

/** "به کدام حساب واریز می‌شود؟" after the interest. */
const cameInto = ({ marks: { what = '', account }, text }: Meant) =>
  isIncome.test(what) && !account && !text.includes(what) && /کد[او]م/u.test(text)
    ? `${what} به کدام حساب واریز می‌شود؟`
    : undefined;

/** One thing, what comes in, and the accounts. */
export const single: ReadonlyMap<string, readonly Way[]> = new Map<string, readonly Way[]>([
  ['thing.next', [nextDay, '«{what}» را کی باید بدهیم؟']],
  ['thing.paid', [late, '«{what}» {when?} پرداخت شده؟']],
  ['thing.when', [lastDay]],
  ['thing.account', [cameInto, paidFrom]],
  ['thing.dearer', [dearer]],
  ['thing.last', [lastPrice]],
  ...incomes,
  ...accounts,
]);
