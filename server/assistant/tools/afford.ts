// "می‌توانیم یک مبل ۳۰ میلیونی بخریم؟": whether the money is there for something that has a price, whatever it is.
import type { Basis } from '#server/features/plan/basis.ts';
import type { Mark } from '../lexicon/read.ts';
import type { Question } from '../question.ts';
import { type Answer, tool } from '../tool.ts';
import { thisMonth } from '../words/times.ts';
import { sayingsOf } from './things/asked.ts';
import { heldOn, isAffordable, isEnough } from './things/purse.ts';

/** These ask for something else, or change it. */
const others: ReadonlySet<Mark> = new Set(
  'without above below share aDay aWeek aYear less budget remind compare mean worth profit late goal'.split(' '),
);

/** "۵۰۰ قرض بدم" are thousands, "با ۳۰ بریم" millions. */
const leastThousands = 100;
const tomanRials = 10;

function costOf({ reading: { amounts, counts, words } }: Question): number | undefined {
  const [amount, ...more] = amounts;
  const [count] = counts.filter(({ unit }) => unit === '');
  if (more.length > 0 || amount?.rials === null) return;
  if (amount) {
    // Nobody asks whether eight thousand can be spent, and "یه مبل ۳۰ تومنی" costs millions.
    const isOfThing =
      /[یه]$/.test(words[amount.to - 1]?.word ?? '') && amount.rials === amount.figure * 1000 * tomanRials;
    return amount.unclear.at(-1) ?? (isOfThing ? amount.rials * 1000 : amount.rials);
  }
  return count && count.value * tomanRials * (count.value >= leastThousands ? 1e3 : 1e6);
}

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

function afford(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const rials = costOf(question);
  const isOther = reading.heard.some(({ marks }) => marks.every((mark) => others.has(mark)));
  const end = +thisMonth(basis.now, basis.language).to;
  const isSoon = reading.times.every(({ period }) => +(period.ahead ?? period).from < end && +period.to > basis.now);
  // "الان بخرم یا ماه بعد" asks for now, too.
  const isNowOrLater = reading.heard.some(({ marks }) => marks.includes('or'));
  if (!rials || isOther || !(isSoon || isNowOrLater)) return;
  const isMonthly = reading.heard.some(({ marks }) => marks.includes('aMonth'));
  const monthly = isMonthly ? isAffordableMonthly(basis, rials) : undefined;
  if (isMonthly && !monthly) return;
  const held = heldOn(question, sayingsOf(reading));
  question.takeAll();
  const { t } = basis;
  return {
    text:
      monthly ??
      (held
        ? isEnough(basis, held, rials)
        : isAffordable(
            basis,
            rials,
            reading.heard.some(({ marks }) => marks.includes('outlook')),
          )),
    links: [{ title: t('تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات'), route: '/app/calendar' }],
  };
}

export const affordTools = {
  can_afford: tool(['پیش‌بینی نقدینگی', 'cash-flow forecast', 'توقع السيولة'], ['analyze_cashflow_forecast'], afford),
};
