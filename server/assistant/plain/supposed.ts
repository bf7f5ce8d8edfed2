// "اگه …": what changes tells which question it is.
import { inFull, sumsIn } from './sums.ts';
import type { Meant } from './ways.ts';

/** "ماهی ۲۰۰ تومن" are thousands. */
const thousandsFrom = 100;

/**
 * None of these patterns carries the g flag, so test and exec keep no position between calls and
 * one constant may serve several ways.
 */
const isPutBy = /بذار|بزار|بگذار|کنار|کمتر خرج|پس.?انداز کن/u;
const regular = /اجاره|کرایه|حقوق|شارژ|دستمزد/u;
const jobless =
  /بیکار|از کار|سر\s?کار (?:ن|بر)|(?:کار|شغل|تدریس|شیفت)\S{0,3} (?:رو |را )?(?:ول|ترک|کنار)|استعفا|اخراج|مرخصی بدون/u;
/** "اگه من کارمو ول کنم" */
const ofMine = /(?<!\p{L})(?:من|خودم|(?:ول|ترک) کنم|بیکار شم)(?!\p{L})/u;
const alone = /فقط|تنها|یکی/u;
const missing = /نیاد|نیا|نده|ندن|ندهد|نگیر|قطع|دیر|عقب|نباش/u;
const earning = /بیار|کمتر میاد|در(?:بی|می)|درآمد/u;
const sold = /بفروش|فروخت|می.?فروش|رد کن|بدم بره|بدیم بره/u;
const settled = /تسویه|یکجا|یه جا|صاف|ببند|بستیم/u;
const over = /تموم|تمام/u;
/**
 * The settling word has to come before the relief. A match keeps the text away from the question
 * of what settling costs, and lets the next way ask how much it sets free each month.
 */
const freed = /(?:تسویه|صاف).*(?:دست\S* باز|آزاد)/u;
const more = /بالا|زیاد|اضاف|گرو?ا?ن|بیشتر|افزایش/u;
const less = /کمتر|کم ش|کم کن|پایین|کاهش/u;
const half = /نصف/u;
const traded = /(?<!\p{L})(?:ربع.?|نیم.?)?سکه|طلا|دلار|یورو|امامی/u;
const forgone = /نخر|نخور|نگیر|نر[یمهو]|قطع|حذف|ترک|کنار|ندیم|ندم|ول کن|کنسل|نده|بیخیال/u;

/**
 * What the ways are tried on: the marks and text, with the sum, the subject and the end date
 * worked out beforehand, so that no way has to read them again.
 */
interface Supposed extends Meant {
  /**
   * The first sum, already written out in toman, or undefined where none was found.
   */
  readonly full: string | undefined;
  /** The rent or a wage. */
  readonly rule: string | undefined;
  readonly isWage: boolean;
  readonly until: string | undefined;
}

/**
 * A full sum wins over a share. With neither it gives undefined, and the way that asked for it is
 * passed over.
 */
const change = ({ full, text }: Supposed): string | undefined => {
  const percent = /([\p{N}\p{L}]+)\s?(?:درصد|٪|%)/u.exec(text)?.[1];
  const share = percent ? `${percent} درصد` : half.test(text) ? '۵۰ درصد' : undefined;
  // Less is looked for first, and a half without a percentage is a drop too. A percentage with no
  // direction counts as a rise: "۲۰٪" gives "۲۰ درصد زیاد", and "نصف" gives "۵۰ درصد کم". A full
  // sum with no direction gets no word behind it, and so reads as the new level.
  const way = less.test(text) || (!percent && half.test(text)) ? ' کم' : percent || more.test(text) ? ' زیاد' : '';
  return (full ?? share) && `${full ?? share}${way}`;
};

/** The first that fits. */
const ways: readonly ((supposed: Supposed) => string | false | undefined)[] = [
  ({ full, until, text, marks: { per, what = '' } }) =>
    full &&
    per &&
    !/سود/u.test(what) &&
    isPutBy.test(text) &&
    (what
      ? `اگر ماهی ${full} برای هدف «${what}» بگذاریم کی می‌رسیم؟`
      : `اگر ماهی ${full} کنار بگذاریم تا ${until ?? 'یک سال دیگر'} چقدر جمع می‌شود؟`),
  ({ isWage, text, marks: { who } }) =>
    isWage && alone.test(text) && `با ${who ? `حقوق ${who} تنها` : 'یک حقوق'} از پس خرج برمی‌آییم؟`,
  ({ text, marks: { who } }) =>
    jobless.test(text) &&
    (who
      ? `اگر ${who} بیکار شود چه می‌شود؟`
      : ofMine.test(text)
        ? 'اگر حقوقم نیاید کم می‌آوریم؟'
        : 'اگر بیکار شویم چه می‌شود؟'),
  (supposed) => {
    // A text that speaks of a deposit is left to the later ways. So is one where nothing tells by
    // how much the rent or wage changes.
    const changed = supposed.rule && !/رهن/u.test(supposed.text) && change(supposed);
    return changed && `اگر ${supposed.rule} ${changed} بشود چقدر می‌ماند؟`;
  },
  ({ isWage, rule, text }) => isWage && missing.test(text) && `اگر ${rule} نیاید کم می‌آوریم؟`,
  ({ text, marks: { who, what } }) => who && !what && missing.test(text) && `اگر ${who} بدهی‌اش را ندهد کم می‌آوریم؟`,
  ({ text, marks: { what, amount, each } }) => {
    // The price of one goes before the amount here. The limit handed to inFull settles a bare
    // figure: 80 for a dollar is not below 0 and becomes 80000, while 80 for a coin is below 1000
    // and becomes 80000000.
    const [price] = what && traded.test(what) && !sold.test(text) ? sumsIn(each ?? amount, text) : [];
    // Thousands of a dollar, and millions of a coin.
    return price && `اگر ${what} ${inFull(price, /دلار|یورو/u.test(what!) ? 0 : 1000)} بشود ${what} ما چقدر می‌ارزد؟`;
  },
  ({ text, marks: { what } }) => what && sold.test(text) && `اگر ${what} را بفروشیم چقدر می‌شود؟`,
  ({ text, marks: { what, count } }) =>
    what && !count && settled.test(text) && !freed.test(text) && `برای تسویه‌ی ${what} چقدر لازم است؟`,
  ({ text, marks: { what, count } }) =>
    what &&
    !count &&
    (freed.test(text) ? settled.test(text) : over.test(text) && /قسط|وام/u.test(`${what} ${text}`)) &&
    `${what} تمام شود ماهی چقدر آزاد می‌شود؟`,
  ({ full, marks: { account } }) => full && account && `موجودی ${account} برای ${full} کافی است؟`,
  ({ full, text, marks: { per, when } }) =>
    full &&
    (per || when) &&
    earning.test(text) &&
    `اگر حقوق ${full} ${less.test(text) ? 'کم' : 'زیاد'} بشود چقدر می‌ماند؟`,
  ({ full, marks: { per } }) => full && per && `می‌توانیم قسط جدید ماهی ${full} بدهیم؟`,
  ({ full, until, text, marks: { what, what2 } }) =>
    !full && what && until && forgone.test(text) && /ماه|برج|دی/u.test(until)
      ? `اگر تا آخر ماه ${[what, what2].filter(Boolean).join(' و ')} نخریم چقدر می‌ماند؟`
      : undefined,
  ({ full, text, rule, marks: { what, per } }) =>
    !full &&
    !rule &&
    what &&
    half.test(text) &&
    `اگر خرج ${what} نصف شود ${/سال/u.test(`${per} ${text}`) ? 'سالی' : 'ماهی'} چقدر صرفه‌جویی می‌شود؟`,
  ({ full, text, marks: { what, per } }) =>
    !full &&
    what &&
    (forgone.test(text) || less.test(text)) &&
    !/یارانه|سود/u.test(what) &&
    `${/سال/u.test(`${per} ${text}`) ? 'سالی' : 'ماهی'} چقدر برای ${what} خرج می‌کنیم؟`,
];

export function supposed(meant: Meant): string | undefined {
  const { marks, text } = meant;
  const { what2, who, amount, each, when, due } = marks;
  // "از بیرون غذا بگیریم"
  const what = marks.what === 'غذا' && /بیرون/u.test(text) ? 'غذای بیرون' : marks.what;
  // Only the first sum counts, and the amount goes before the price of one. Where no unit was
  // said, 200 becomes 200000 and 8 becomes 8000000, because the limit is 100.
  const [sum] = sumsIn(amount ?? each, text);
  // A mark is taken whole, while the text yields just the word that matched.
  const named = [what, what2].find((part) => part && regular.test(part)) ?? regular.exec(text)?.[0];
  // With a wage the rule is rebuilt as "حقوق" and the person, whichever word was typed. Without a
  // person the trim removes the space left over.
  const isWage = named !== undefined && /حقوق|دستمزد/u.test(named);
  const found: Supposed = {
    ...{ ...meant, marks: { ...marks, what } },
    full: sum && inFull(sum, thousandsFrom),
    ...{ isWage, rule: isWage ? `حقوق ${who ?? ''}`.trim() : named },
    until: (due ?? when)?.replace(/^تا\s/u, ''),
  };
  // Order decides: the narrow ways stand before the broad ones, and a way that does not fit gives
  // something falsy. If none fits, the result is undefined.
  for (const way of ways) {
    const plain = way(found);
    if (plain) return plain;
  }
}
