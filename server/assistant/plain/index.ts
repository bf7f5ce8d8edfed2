import { debts } from './debts.ts';
import { dues } from './dues.ts';
import { owned } from './owned.ts';
import { plans } from './plans.ts';
import { single } from './single.ts';
import { spending } from './spending.ts';
import { toDo } from './to-do.ts';
import { told } from './told.ts';
import { toldDeals } from './told-deals.ts';
import { type Meant, saidBy, type Way } from './ways.ts';

const ways: ReadonlyMap<string, readonly Way[]> = new Map([
  ...spending,
  ...single,
  ...debts,
  ...dues,
  ...plans,
  ...owned,
  ...told,
  ...toldDeals,
  ...toDo,
]);

const compares = /^(?:spent|earned)\.compare$/;
const ofState = /وضع|اوضاع|حال و روز|زندگی|پولدار|جلوتر|عقب[\s\u200c]?تر/u;
const ofFlows = /خرج|هزینه|پولی|در[اآ]مد|حقوق|دخل/u;

const earning = /در[\s\u200c]?می[\s\u200c]?[اآ]?و?ر|در[اآ]ورد/u;
const asEarned = new Map([
  ['spent.sum', 'earned.sum'],
  ['spent.rate', 'earned.sum'],
  ['spent.compare', 'earned.compare'],
  ['spent.versus', 'earned.compare'],
]);

/** "مبلغ پیتزا رو به ۱ میلیون و ۷۵۰ تغییر بده" buys no pizza. */
const mending =
  /(?:مبلغ|قیمت)\s.*(?<!\p{L})(?:عوض|تغییر|اصلاح|درست)\s?(?:ش\s)?(?:کن|بکن|بده)|^(?:غ[يی]ّ?ر|عد?ّ?ل|صحّ?ح)[يی]?\s/u;

/** "وضعمون از پارسال بهتره؟" compares neither spending nor income, and "وضع مالی چطوره" asks for more than this month. */
function formOf({ form, marks: { what, who, when }, text }: Meant): string {
  if (form === 't.expense' && mending.test(text)) return 'd.edit';
  const isState = ofState.test(text) && !ofFlows.test(text) && !what && !who;
  const isAll = form === 'month.review' && !when && /مالی/u.test(text);
  if (isState && (isAll || compares.test(form))) return 'plan.health';
  // "از پس‌انداز چیزی برداشتیم؟" asks for what left it, and that is understood as it was typed.
  if (form === 'saved.sum' && /از پس[\s\u200c]?انداز.*(?:برداشت|کشید)/u.test(text)) return '';
  // "شارژ سیم‌کارت رو زدن؟": nobody is paid for it.
  if (form === 'earned.came' && /^(?:شارژ|قبض|شهریه)(?!\p{L})/u.test(what ?? '')) return 'thing.paid';
  // "بیشترین درآمدشون از کجاست" asks for no account.
  if (form === 'balance.most' && /در[اآ]مد/u.test(text) && !/حساب|کارت|بانک/u.test(text)) return 'earned.list';
  // "نرگس بیشتر درمیاره یا امیر"
  const isEarned = earning.test(text) && !/خرج|هزینه/u.test(text);
  return (isEarned && asEarned.get(form)) || form;
}

const yearOnly = /^(?:۱۴۰|140)[1-9۱-۹]$/;
/** "بنزین 1405": no price ends so. */
const ofYear = (meant: Meant): Meant => {
  const { amount, ...marks } = meant.marks;
  const isYear = meant.form === 't.expense' && yearOnly.test(amount ?? '') && meant.text.endsWith(amount!);
  return isYear ? { ...meant, form: 'spent.sum', marks: { ...marks, when: `سال ${amount}` } } : meant;
};

/** "مهمون داریم ببین گوشت این ماه چقد دادیم" is "این ماه چقدر برای گوشت خرج کردیم؟"; undefined for what has no plain words. */
export const inPlainWords = (said: Meant): string | undefined => {
  const meant = ofYear(said);
  return saidBy(ways.get(formOf(meant)) ?? [], meant);
};
