// Where a household can spend less, and how much it can put aside.
import { placeInMonth } from '#core/model/budgets/month-place.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import type { Question } from '../question.ts';
import { type Answer, inTomans, tool } from '../tool.ts';
import { thisMonth } from '../words/times.ts';
import { toBudgets } from './budgets.ts';
import { categoryName } from './movements/answers.ts';

function capacity({ basis }: Question): Answer {
  const { t, money, advice } = basis;
  const links = [{ title: t('برنامه‌ی ماه', 'Plan of the month', 'خطة الشهر'), route: '/app/plan' }];
  if (advice.capacity === null) {
    return {
      text: t(
        'هنوز یک ماه کامل با درآمد و خرج ثبت نشده؛ بعد از آن می‌گویم.',
        'No whole month with income and spending is recorded yet. After that I can tell.',
        'لم يُسجَّل شهر كامل بالدخل والإنفاق بعد. بعدها أستطيع إخبارك.',
      ),
      links,
    };
  }
  const sum = money.ofRials(Math.abs(advice.capacity));
  return {
    text:
      advice.capacity > 0
        ? t(
            `ماهی حدود ${sum} می‌توانی پس‌انداز کنی؛ این میانگین چیزی است که از درآمدت مانده.`,
            `You can save about ${sum} a month: that is what your income left over on average.`,
            `يمكنك ادخار حوالي ${sum} شهريًا: هذا متوسط ما بقي من دخلك.`,
          )
        : t(
            `در ماه‌های اخیر ${sum} بیشتر از درآمدت خرج شده؛ فعلاً جایی برای پس‌انداز نیست.`,
            `Lately you spent ${sum} a month more than you earned; there is no room to save yet.`,
            `أنفقت مؤخرًا ${sum} شهريًا أكثر من دخلك؛ لا مجال للادخار الآن.`,
          ),
    links,
  };
}

/** Where everyday money goes that a household can steer: the largest wants beside what they usually cost. */
function cutDown(question: Question): Answer | undefined {
  if (!question.isNow('month')) return;
  const { basis } = question;
  const { t, money, now, advice, categories } = basis;
  const month = thisMonth(now, basis.language);
  const place = placeInMonth(yearMonthOf(now), now);
  const sumsOf = (from: number, to: number) => {
    const sums = new Map<string, number>();
    for (const { meaning, categoryId, day, rials } of advice.movements) {
      const isWant = categoryId && categories.get(categoryId)?.isNeed !== true;
      if (meaning === 'consumption' && isWant && day >= from && day < to)
        sums.set(categoryId, (sums.get(categoryId) ?? 0) - rials);
    }
    return sums;
  };
  const start = dayNumber(month.from);
  const present = sumsOf(start, dayNumber(month.to));
  const told = advice.toldMonths.slice(-3);
  const usualOf = (id: string) =>
    told.reduce((sum, { from, length }) => sum + (sumsOf(from, from + length).get(id) ?? 0), 0) /
    Math.max(told.length, 1);
  const largest = [...present]
    .filter(([, rials]) => rials > 0)
    .sort(([, a], [, b]) => b - a)
    .slice(0, 3)
    .map(([id, rials]) => ({ id, rials, usual: usualOf(id) }));
  const links = toBudgets(basis);
  const [top] = largest;
  if (!top) {
    return {
      text: t(
        'این ماه چیزی جز نیازها خرج نشده؛ جای زیادی برای کم کردن نیست.',
        'This month went on needs alone; there is little to cut.',
        'ذهب إنفاق هذا الشهر إلى الضروريات فقط؛ لا مجال كبير للتقليل.',
      ),
      links,
    };
  }
  const name = categoryName(basis, top.id);
  // A fifth less is felt, and can be kept.
  const goal = Math.max(top.usual, (top.rials / place.begun) * place.length) * 0.8;
  const cap = Math.ceil(goal / 1_000_000) * 1_000_000;
  const title = t(
    `از «${name}» شروع کن: این ماه ${money.ofRials(top.rials)} شده.`,
    `Start with “${name}”: ${money.ofRials(top.rials)} so far this month.`,
    `ابدأ بـ«${name}»: بلغ ${money.ofRials(top.rials)} هذا الشهر.`,
  );
  return {
    text: title,
    advice: {
      family: 'spend',
      code: 'spend.cut_down',
      title,
      explain: [],
      drivers: largest.map(({ id, rials, usual }) => ({
        label: categoryName(basis, id),
        amount: inTomans(rials),
        ...(usual > 0 && { usual: inTomans(usual) }),
      })),
      plan: [
        {
          n: 1,
          title: t(
            `برای «${name}» ماهی ${money.ofRials(cap)} سقف بگذار`,
            `Cap “${name}” at ${money.ofRials(cap)} a month`,
            `ضع حدًا لـ«${name}» قدره ${money.ofRials(cap)} شهريًا`,
          ),
          effect: inTomans(Math.max(goal / 0.8 - goal, 0)),
          action: {
            kind: 'draft',
            draft: {
              type: 'create_budget',
              summary: name,
              payload: { categoryId: top.id, amount: cap },
              fields: [{ label: t('دسته', 'Category', 'الفئة'), value: name }],
            },
          },
        },
        {
          n: 2,
          title: t(
            'پرداخت‌های تکراری‌ای را که لازم نداری قطع کن',
            'End recurring payments that you don’t need',
            'أوقف الدفعات المتكررة التي لا تحتاجها',
          ),
          action: { kind: 'link', route: '/app/recurring' },
        },
      ],
      honesty: [
        t(
          'نیازها حساب نشده‌اند؛ فقط خرج‌هایی که دست خودت است.',
          'Needs are left out: this is only what you can steer.',
          'الضروريات غير محسوبة: هذا فقط ما يمكنك التحكم فيه.',
        ),
      ],
    },
    links,
  };
}

/** Where money helps most that nobody reckoned with: first what presses, then what costs, then what is still missing. */
function extraMoney({ basis }: Question): Answer {
  const { t, money, advice, now } = basis;
  const { reserve, lacking, monthEnd } = advice;
  const late = advice.payables.filter(({ day }) => day < dayNumber(now)).reduce((sum, { rials }) => sum + rials, 0);
  const short = Math.max(lacking, -monthEnd, 0);
  const lines = [
    late > 0 &&
      t(
        `سررسیدهای عقب‌افتاده را بده: ${money.ofRials(late)}`,
        `Pay what is overdue: ${money.ofRials(late)}`,
        `ادفع المتأخر: ${money.ofRials(late)}`,
      ),
    short > 0 &&
      t(
        `کسری تا آخر ماه را بپوشان: ${money.ofRials(short)}`,
        `Cover what is missing until month end: ${money.ofRials(short)}`,
        `غطِّ النقص حتى نهاية الشهر: ${money.ofRials(short)}`,
      ),
    (reserve === null || reserve < enoughReserve) &&
      t(
        'پس‌اندازت را به اندازه‌ی سه ماه نیازهایت برسان',
        'Build a reserve for the needs of three months',
        'اجعل احتياطيك يكفي حاجات ثلاثة أشهر',
      ),
    t(
      'بقیه را برای نزدیک‌ترین هدفت کنار بگذار یا بدهی سوددار را زودتر صاف کن',
      'Put the rest into your nearest goal, or pay off a debt that costs interest',
      'ضع الباقي في أقرب أهدافك أو سدّد دينًا بفائدة',
    ),
  ].filter((line) => line !== false);
  return {
    text: [
      t('به این ترتیب بیشتر به کارت می‌آید:', 'In this order it helps most:', 'بهذا الترتيب يفيدك أكثر:'),
      lines.map((line, index) => `${index + 1}. ${line}`).join('\n'),
    ].join('\n\n'),
    links: [{ title: t('هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'), route: '/app/hadaf' }],
  };
}

/** In months of what the household needs. */
const enoughReserve = 3;

export const savingTools = {
  use_extra_money: tool(
    ['ظرفیت پس‌انداز', 'saving capacity', 'القدرة على الادخار'],
    ['analyze_savings_capacity'],
    extraMoney,
  ),
  analyze_savings_capacity: tool(
    ['ظرفیت پس‌انداز', 'saving capacity', 'القدرة على الادخار'],
    ['analyze_savings_capacity'],
    capacity,
  ),
  cut_spending: tool(['روند خرج', 'spending trend', 'اتجاه الإنفاق'], ['analyze_spending_trends'], cutDown),
};
