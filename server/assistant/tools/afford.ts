// "می‌توانیم یک مبل ۳۰ میلیونی بخریم؟": whether the money is there for something that has a price, whatever it is.

import { dayMs } from '#core/model/day-number.ts';
import { type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { signsIn } from '../gist/signs.ts';
import type { Mark } from '../lexicon/read.ts';
import type { Question } from '../question.ts';
import { type Answer, tool } from '../tool.ts';
import { thisMonth } from '../words/times.ts';
import { pricedAsset } from './asset-price.ts';
import { costOf, partsOf, ratedIn } from './cost.ts';
import { monthlyOfOffer } from './ledger/offer.ts';
import { askForPrice } from './price-asked.ts';
import { sayingsOf } from './things/asked.ts';
import { heldOn, isAffordable, isEnough, leftOn } from './things/purse.ts';

/** These ask for something else, or change it. */
const others: ReadonlySet<Mark> = new Set(
  'without above below share aDay aWeek aYear less budget remind compare mean worth profit late goal'.split(' '),
);

/** "میتونیم ماهی ۸ تومن قسط جدید بدیم؟": held against what a usual month leaves over. */
export function isAffordableMonthly({ t, money, advice: { capacity } }: Basis, rials: number): string | undefined {
  if (capacity === null) return;
  const [needed, left] = [rials, Math.max(capacity, 0)].map((sum) => money.ofRials(sum));
  return capacity >= rials
    ? t(
        `بله. هر ماه به‌طور میانگین ${left} از درآمدت می‌ماند و ${needed} لازم است.`,
        `Yes. On average ${left} of your income is left each month, and ${needed} is needed.`,
        `نعم. يبقى من دخلك شهريًا ${left} في المتوسط، والمطلوب ${needed}.`,
      )
    : t(
        `نه. هر ماه به‌طور میانگین فقط ${left} از درآمدت می‌ماند.`,
        `No. On average only ${left} of your income is left each month.`,
        `لا. يبقى من دخلك شهريًا ${left} فقط في المتوسط.`,
      );
}

/** "میتونم یه ربع‌سکه بخرم؟": what it costs today. */
function priceIn(question: Question): number | undefined {
  const price = pricedAsset(question)?.rials;
  return price && price * (question.reading.counts[0]?.value ?? 1);
}

/** "وام جدید بگیریم؟ قسطش ۸ تومن میشه" */
const installmentOf = /قسط(?:ش|شو|اش|هاش) (?:\S+ )?(?:[\d۰-۹]|یک|یه|دو|سه|چهار|پنج|شش|شیش|هفت|هشت|نه|ده)/u;

/** "یا نه" offers nothing else. */
const nowOrLater = /(?:^|\s)(?:یا|or|أو|لو|ولا)\s(?!نه|no)/u;

/** "۳ تومن بذاریم زیاده؟" */
const tooMuch = /(?<!\p{L})زیاد(?:ه|یه|\s?نیست)?\s*[؟?]?\s*$|\btoo much\b|كثير(?:ة)?\s*[؟?]?\s*$/u;

const monthsOf = ({ year, month }: YearMonth) => year * 12 + month;

/** How many months after this one it would be spent; undefined for what is over. */
function monthsAhead({ basis: { now, language }, reading }: Question): number | undefined {
  const end = +thisMonth(now, language).to;
  // "تا عید" and "امسال" last until their end.
  const starts = reading.times.map(({ period }) =>
    !period.ahead && +period.from <= now && +period.to > now
      ? Math.max(now, +period.to > end ? +period.to - dayMs : now)
      : +(period.ahead ?? period).from,
  );
  if (starts.some((from) => from < now && from !== now)) return;
  // "الان بخرم یا ماه بعد" asks for now, and so does "بخریم یا تا بهمن صبر کنیم".
  const { text, words, laterAt = 0 } = reading;
  if (nowOrLater.test(text.slice(words[laterAt]?.from))) return 0;
  const first = Math.min(...starts);
  return starts.length === 0 || first < end ? 0 : monthsOf(yearMonthOf(first)) - monthsOf(yearMonthOf(now));
}

function afford(question: Question): Answer | undefined {
  const { basis, reading } = question;
  if (question.args.of === 'price') return askForPrice(question);
  // "یه گوشی ۵۰ میلیونی، ماهی ۴ تومن"
  const rated = question.args.of === 'monthly' ? ratedIn(reading) : undefined;
  // "از پسش برمیایم؟" after a loan is about its installment.
  const offered = monthlyOfOffer(reading);
  // "دو تا ربع‌سکه" are no two millions.
  const price = reading.amounts.length === 0 ? priceIn(question) : undefined;
  const rials = rated?.each ?? offered ?? price ?? costOf(reading);
  const isOther = reading.heard.some(({ marks }) => marks.every((mark) => others.has(mark)));
  const months = monthsAhead(question);
  if (!rials || isOther || months === undefined) return;
  const parts = partsOf(reading);
  const isMonthly =
    installmentOf.test(reading.text) ||
    parts !== undefined ||
    offered !== undefined ||
    reading.heard.some(({ marks }) => marks.includes('aMonth'));
  const monthly = isMonthly ? isAffordableMonthly(basis, rials / (parts ?? 1)) : undefined;
  if (isMonthly && !monthly) return;
  const held = months === 0 ? heldOn(question, sayingsOf(reading)) : undefined;
  question.takeAll();
  const { t, money, advice } = basis;
  const isOfLack = reading.heard.some(({ marks }) => marks.includes('outlook'));
  const isOfExcess = tooMuch.test(reading.text);
  // "۳۰ تومن برداریم چقد میمونه توش"
  const isOfRest = question.has('left') && question.has('sum') && !question.has('can', 'enough');
  const rest = held && isOfRest ? leftOn(basis, held, rials) : undefined;
  const text =
    monthly ??
    rest ??
    (held ? isEnough(basis, held, rials) : isAffordable(basis, rials, { isOfLack, isOfExcess, months }));
  // "یا به چک‌ها نمی‌رسم؟"
  const dues = money.ofRials(advice.toPayThisMonth);
  const isOfDues = !monthly && !held && months === 0 && signsIn(reading).has('ofDues') && advice.toPayThisMonth > 0;
  const counted = t(
    ` سررسیدهای این ماه (${dues}) هم حساب شده‌اند.`,
    ` This month’s dues (${dues}) are counted in.`,
    ` واستحقاقات هذا الشهر (${dues}) محسوبة.`,
  );
  return {
    text: isOfDues ? text + counted : text,
    links: [{ title: t('تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات'), route: '/app/calendar' }],
  };
}

export const affordTools = {
  can_afford: tool(['پیش‌بینی نقدینگی', 'cash-flow forecast', 'توقع السيولة'], ['analyze_cashflow_forecast'], afford),
};
