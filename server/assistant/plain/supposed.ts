// "اگه …": what changes tells which question it is.
import { inFull, sumsIn } from './sums.ts';
import type { Meant } from './ways.ts';

/** "ماهی ۲۰۰ تومن" are thousands. */
const thousandsFrom = 100;

const isPutBy = /بذار|بزار|بگذار|کنار|کمتر خرج|پس.?انداز کن/u;
const regular = /اجاره|کرایه|حقوق|شارژ|دستمزد/u;
const jobless = /بیکار|از کار|سر\s?کار (?:ن|بر)|استعفا|اخراج|مرخصی بدون/u;
const missing = /نیاد|نیا|نده|ندن|ندهد|نگیر|قطع|دیر|عقب|نباش/u;
const sold = /بفروش|فروخت|می.?فروش|رد کن/u;
const settled = /تسویه|یکجا|یه جا|صاف|ببند|بستیم/u;
const over = /تموم|تمام/u;
const more = /بالا|زیاد|اضاف|گرو?ا?ن|بیشتر|افزایش/u;
const less = /کمتر|کم ش|کم کن|پایین|کاهش/u;
const forgone = /نخر|نخور|نگیر|نر[یم]|نر[مو]|قطع|حذف|ترک|کنار|ندیم|ندم|ول کن|کنسل|نده|بیخیال/u;

export function supposed({ marks, text }: Meant): string | undefined {
  const { what, what2, who, amount, each, count, per = '', when, due } = marks;
  const [sum] = sumsIn(amount ?? each, text);
  const full = sum && inFull(sum, thousandsFrom);
  const percent = /([\p{N}\p{L}]+)\s?(?:درصد|٪|%)/u.exec(text)?.[1];
  const named = [what, what2].find((part) => part && regular.test(part)) ?? regular.exec(text)?.[0];
  const isWage = named !== undefined && /حقوق|دستمزد/u.test(named);
  const rule = isWage ? `حقوق ${who ?? ''}`.trim() : named;
  const until = (due ?? when)?.replace(/^تا\s/u, '');
  if (full && per && isPutBy.test(text))
    return what
      ? `اگر ماهی ${full} برای هدف «${what}» بگذاریم کی می‌رسیم؟`
      : `اگر ماهی ${full} کنار بگذاریم تا ${until ?? 'یک سال دیگر'} چقدر جمع می‌شود؟`;
  if (isWage && /فقط|تنها|یکی/u.test(text)) return who && `فقط با حقوق ${who} از پس خرج برمی‌آییم؟`;
  if (jobless.test(text)) return who ? `اگر ${who} بیکار شود چه می‌شود؟` : 'اگر بیکار شویم چه می‌شود؟';
  if (rule && !/رهن/u.test(text) && (full || percent)) {
    const change = full ?? `${percent} درصد`;
    const way = less.test(text) ? 'کم ' : percent || more.test(text) ? 'زیاد ' : '';
    return `اگر ${rule} ${change} ${way}بشود چقدر می‌ماند؟`;
  }
  if (isWage && missing.test(text)) return `اگر ${rule} نیاید کم می‌آوریم؟`;
  if (who && missing.test(text) && !what) return `اگر طلب ${who} را ندهد کم می‌آوریم؟`;
  if (what && sold.test(text)) return `اگر ${what} را بفروشیم چقدر می‌شود؟`;
  if (what && !count && /قسط|وام/u.test(`${what} ${text}`)) {
    if (settled.test(text)) return `برای تسویه‌ی ${what} چقدر لازم است؟`;
    if (over.test(text)) return `${what} تمام شود ماهی چقدر آزاد می‌شود؟`;
  }
  if (full && per && !/بیار|بیاد|در(?:بی|می)|درآمد/u.test(text)) return `می‌توانیم قسط جدید ماهی ${full} بدهیم؟`;
  if (what && !full && forgone.test(text) && !/یارانه|سود/u.test(what))
    return `${/سال/u.test(`${per} ${text}`) ? 'سالی' : 'ماهی'} چقدر برای ${what} خرج می‌کنیم؟`;
}
