import { filled, type Marks, type Meant, type Way } from './ways.ts';

// In guillemets stands a name, whatever else its words may mean (tools/ledger/cheques-by-name.ts).

const cheque = /(?:^|\s)چک\S{0,6}(?=\s|$)/gu;

/** "چک مدرسه", "[چک] [رضا]", "چک ۲۴ تومنی", "چک بیستم": what tells which one it is. */
export function chequeName({ what = '', who = '', amount, due, when }: Marks): string | undefined {
  const thing = what.replace(cheque, ' ').trim();
  const name = thing.includes(who) ? thing : `${thing} ${who}`.trim();
  return name || (amount ?? due ?? when);
}

const [first, toPay] = ['کدام چک زودتر سررسید می‌شود؟', 'چه چک‌هایی باید بدهیم؟'];
const day = /(?<!\p{L})کی(?:ه|ست)?(?!\p{L})|چندم|تاریخ|سررسید|موعد|چه روز|کد[وا]م (?:ماه|روز)/u;
const sum = /چقد|چند(?!م|\sم)|مبلغ|رقم/u;

const ofCheque =
  (asked: string, otherwise: string): Exclude<Way, string> =>
  ({ marks, text }) => {
    const name = chequeName(marks);
    // "چندم میاد و چقدره"
    const isBoth = /^(?:کی|چقدر)/u.test(asked) && day.test(text) && sum.test(text);
    return name ? `چک «${name}» ${isBoth ? 'کی و چقدر است' : asked}؟` : otherwise;
  };

/** "چک رضا نهم دی به حساب نشست." tells, and asks for nothing. */
const cashed: Way = (meant) => {
  const { marks, text } = meant;
  const name = chequeName(marks);
  const isToldSo = /[.!]\s*$/u.test(text) && !/[؟?]|(?<!\p{L})(?:آیا|کی|چه|مگه|ببین|بگو|یا)/u.test(text);
  return name && isToldSo ? `ثبت وصول «${name}»` : ofCheque('پاس شد', 'کدام چک پاس شده؟')(meant);
};

const ofAll = 'پول چک‌ها هست؟';
const covered: Way = ({ marks }) => {
  const { account, ...others } = marks;
  const name = chequeName(others);
  if (!name) return ofAll;
  return account ? `چک «${name}» پولش در «${account}» هست؟` : `چک «${name}» پولش هست؟`;
};

/** "دی و بهمن": all until the end of the last. */
function ahead({ when = '', when2 }: Marks): string {
  if (/^(?:تا )?قبل (?:از )?حقوق/u.test(when)) return 'تا حقوق بعدی';
  if (/^این \S+(?: \S+)? روزا?$/u.test(when)) return 'این هفته';
  const last = when2 ?? /\sو\s(.+?)و?$/u.exec(when)?.[1];
  if (!last) return when;
  return /ماه|هفته/u.test(last) && when2 ? `${when} و ${when2}` : `تا آخر ${last}`;
}

const bounced = /برگشت/u;
/** "امسال چند تا چک کشیدم" asks for those that were written then, "چک‌های این ماه" for those that fall due. */
const written = /(?:داد|کشید|نوشت)(?:م|یم|ه)/u;

const given = ({ marks, text }: Meant): string | undefined => {
  if (bounced.test(text)) return 'چک برگشتی داریم؟';
  if (marks.who && !marks.who2) return filled('چک «{who}» کی و چقدر است؟', marks);
  return marks.when && written.test(text)
    ? filled('{when} چه چک‌هایی دادیم؟', marks)
    : `${ahead(marks)} ${toPay}`.trim();
};

const got: Way = ({ marks, text }) =>
  bounced.test(text) ? 'چک برگشتی داریم؟' : filled('{when?} چه چک‌های دریافتی (از {who}) داریم؟', marks);

type Kind = 'قسط' | 'قبض' | 'چک';

/** Of what kind, where only one was named: "قسطا", "قبضای این هفته". */
const kindIn = ({ what = '', what2 }: Marks): Kind | undefined =>
  what2 ? undefined : (/^(قسط|قبض|چک)\S{0,5}$/u.exec(what)?.[1] as Kind | undefined);
const inArabic: readonly (readonly [said: RegExp, kind: Kind])[] = [
  [/(?<!\p{L})(?:ال)?(?:شيك|صك|چك)(?:ات)?(?!\p{L})/u, 'چک'],
  [/(?<!\p{L})(?:ال)?(?:قسط|أقساط|اقساط)(?!\p{L})/u, 'قسط'],
];
/** "شنو أول شيك يستحق": of what kind, where nothing was marked. */
const kindSaid = ({ marks, text }: Meant): Kind | undefined =>
  kindIn(marks) ?? (marks.what ? undefined : inArabic.find(([said]) => said.test(text))?.[1]);

const list: Way = (meant) => {
  const { marks } = meant;
  const kind = kindIn(marks);
  if (kind === 'چک') return given(meant);
  if (kind === 'قسط') return filled('{when:این ماه} چه قسط‌هایی داریم؟', marks);
  if (kind === 'قبض' && !marks.when) return 'قبض عقب افتاده داریم؟';
  return `${ahead(marks)} چه پرداخت‌هایی داریم؟`.trim();
};

/** "قسط ماشین" is late by the day of its loan, and "برق" by its bills. */
export const whetherLate = (what: string): string =>
  /^(?:قسط|وام)/u.test(what)
    ? `آیا «${what}» عقب افتاده؟`
    : `پرداخت «${what.replace(/^(?=(?:برق|آب|گاز)$)/u, 'قبض ')}» عقب افتاده؟`;

const late: Way = ({ marks, text }) => {
  // "قبضی هست که نداده باشن" asks for no loan that is late.
  if (!marks.what && /(?<!\p{L})قبض/u.test(text)) return 'قبض پرداخت نشده داریم؟';
  const { what = '', what2 } = marks;
  const kind = kindIn(marks);
  if (kind) return `${kind} عقب افتاده داریم؟`;
  return what && !what2 ? whetherLate(what) : 'چه پرداخت‌هایی عقب افتاده؟';
};

/** "بعد چک مدرسه چی سر میرسه", "بعدش چی": the next ones stand in the list. */
const further = /(?<!\p{L})بعد(?:ش+|\s(?:از|این|اون|چک|قسط|اجاره))(?!\p{L})/u;

const next: Way = (meant) => {
  const { text } = meant;
  const kind = kindSaid(meant);
  if (kind === 'چک') return first;
  if (kind === 'قسط') return 'قسط بعدی کی است؟';
  return further.test(text) ? 'چه پرداخت‌هایی داریم؟' : 'نزدیک‌ترین سررسید چیست؟';
};

const enough: Way = ({ marks, text }) => {
  const { what = '', what2, account } = marks;
  if (account) return filled('{when?} پول سررسیدها در «{account}» هست؟', marks);
  if (kindIn(marks) === 'قسط') return filled('{when?} برای قسط‌ها پول کافی دارم؟', marks);
  if (what && !what2 && text.includes(`قسط ${what}`)) return `برای قسط ${what} پول کافی دارم؟`;
  if (!what2 && /^(?:اجاره|شارژ|اینترنت)/u.test(what)) return `برای ${what} پول کافی دارم؟`;
  return `${ahead(marks)} برای سررسیدها پول کافی دارم؟`.trim();
};

/** Cheques, and all that is due. */
/** "چقدر مالیات باید بدم" asks for none of these. */
const isDue = /قسط|اقساط|چک|وام|بده|قرض|قبض|اجاره|شارژ|سررسید|پرداخت/u;
const altogether: Way = ({ marks }) =>
  marks.what && !isDue.test(marks.what) ? undefined : `${ahead(marks)} چقدر باید پرداخت کنیم؟`.trim();

export const dues: ReadonlyMap<string, readonly Way[]> = new Map<string, readonly Way[]>([
  ['cheque.when', [ofCheque('کی است', first)]],
  ['cheque.amount', [ofCheque('چقدر است', toPay)]],
  ['cheque.cashed', [cashed]],
  ['cheque.covered', [covered]],
  ['cheques.covered', [ofAll]],
  ['cheques.given', [given]],
  ['cheques.got', [got]],
  ['due.list', [list]],
  ['due.sum', [altogether]],
  ['due.late', [late]],
  ['due.next', [next]],
  ['due.covered', [enough]],
  ['reminders.all', ['{when?} چه یادآوری‌ها و هشدارهایی دارم؟']],
]);
