// Where a household can spend less.
import { within } from '#core/model/advice/compare.ts';
import { sentences } from '#core/model/advice/sentences.ts';
import type { SentDriver, SentStep } from '#core/model/assistant-advice.ts';
import { words } from '#core/model/words.ts';
import { factsFor } from '#server/features/advice/advice.ts';
import { formRows, type Tell } from '../form.ts';
import { needIn } from './foremost.ts';

/** A fifth less is felt, and can be kept. */
const lessByFifth = 0.8;
/**
 * In rials; a proposed cap is rounded up to a multiple of this.
 */
const fullAmount = 1_000_000;
/**
 * Ten rials are one toman. The advice below takes its amounts in tomans, while facts and the
 * budget draft keep the rials.
 */
const inTomans = (rials: number) => Math.round(rials / 10);

/** Where everyday money goes that a household can steer: what it wants and pays every month, the largest first. */
const less: Tell = ({ basis }) => {
  const { t, money, now, categories } = basis;
  const facts = factsFor(basis, now);
  // What has gone to each category in the span around now, to be set beside the usual amount of
  // the same category.
  const spentOn = new Map(
    facts.flowIn({ isWeek: false, first: now, last: now }).categories.map((one) => [one.categoryId, one.amount]),
  );
  // A habit without a category is dropped, and so is one for which needIn gives anything but a
  // clear false. The order follows the usual amount, not what was spent now, and a category with
  // no spending yet counts as 0.
  const wants = [...facts.habits]
    .flatMap(([id, { rials: usual }]) =>
      id !== null && needIn(basis, id) === false ? [{ id, usual, rials: spentOn.get(id) ?? 0 }] : [],
    )
    .sort((a, b) => b.usual - a.usual)
    .slice(0, 3);
  const links = [{ title: t('بودجه‌ها', 'Budgets', 'الميزانيات'), route: '/app/budgets' }];
  const [top] = wants;
  if (!top)
    return {
      text: t(
        'خرج همیشگی‌ای پیدا نکردم که نیاز نباشد؛ اگر دسته‌ها را نیاز یا خواسته بنامی، دقیق‌تر می‌گویم.',
        'I found no habit that is not a need. Say which categories are needs and wants, and I can tell more.',
        'لم أجد عادة إنفاق ليست ضرورية. حدّد أي الفئات ضرورات وأيها رغبات لأكون أدق.',
      ),
      links: [...links, { title: t(...words.categories), route: '/app/categories' }],
    };
  const nameOf = (id: string) => categories.get(id)?.name ?? '';
  // The evidence is drawn from these same three categories at most, so it backs the figures that
  // are shown.
  const steered = new Set(wants.map(({ id }) => id));
  const { toldMonths, movements } = basis.advice;
  // A movement without a category becomes an empty id here, which keeps it from matching a steered
  // one.
  const bought = toldMonths
    .flatMap((span) => within(movements, span))
    .filter(({ meaning, categoryId }) => meaning === 'consumption' && steered.has(categoryId ?? ''))
    .map(({ transactionId }) => transactionId);
  const name = nameOf(top.id);
  const title = t(
    `از «${name}» شروع کن: معمولاً ماهی ${money.ofRials(top.usual)}.`,
    `Start with “${name}”: usually ${money.ofRials(top.usual)} a month.`,
    `ابدأ بـ«${name}»: عادةً ${money.ofRials(top.usual)} شهريًا.`,
  );
  // Rounded up, so the cap is never tighter than a fifth less. Usual 12,300,000 gives 9,840,000
  // and a cap of 10,000,000. For a small habit it can pass the usual sum: 900,000 gives 720,000
  // and a cap of 1,000,000, and the step is then left out below.
  const cap = Math.ceil((top.usual * lessByFifth) / fullAmount) * fullAmount;
  // The budget takes the cap in rials, exactly as the title of the step names it.
  const draft = {
    ...{ type: 'create_budget', summary: name, payload: { categoryId: top.id, amount: cap } },
    fields: [{ label: t(...words.category), value: name }],
  };
  // The effect is what the cap saves in a month, in tomans: from 12,300,000 to 10,000,000 rials it
  // is 230,000.
  const capped: SentStep = {
    n: 1,
    title: t(
      `برای «${name}» ماهی ${money.ofRials(cap)} سقف بگذار`,
      `Cap “${name}” at ${money.ofRials(cap)} a month`,
      `ضع حدًا لـ«${name}» قدره ${money.ofRials(cap)} شهريًا`,
    ),
    effect: inTomans(top.usual - cap),
    action: { kind: 'draft', draft },
  };
  const ended: SentStep = {
    n: 2,
    title: t('پرداخت‌های تکراری بی‌مصرف را قطع کن', 'End recurring payments you don’t use', 'أوقف الدفعات غير اللازمة'),
    action: { kind: 'link', route: '/app/recurring' },
  };
  const months = toldMonths.length;
  const period = t(`${months} ماه اخیر`, `the last ${months} months`, `آخر ${months} أشهر`);
  // The cap is offered only if capIt gives something for the category and the cap lies below the
  // usual sum; ending recurring payments is proposed either way. The evidence counts every
  // purchase but refers to the last ten at most, and is left out when there are none.
  return {
    text: title,
    facts: {
      rials: top.usual,
      rows: wants.map(({ id, usual }) => ({ kind: 'category', id, name: nameOf(id), rials: usual })),
    },
    advice: {
      ...{ family: 'spend', code: 'spend.cut_down', title, explain: [] },
      drivers: wants.map(
        ({ id, rials, usual }): SentDriver => ({ label: nameOf(id), amount: inTomans(rials), usual: inTomans(usual) }),
      ),
      plan: sentences.capIt(facts, top.id) !== null && cap < top.usual ? [capped, ended] : [ended],
      ...(bought.length > 0 && { evidence: { count: bought.length, period, refs: bought.slice(-10) } }),
      honesty: [
        t(
          'نیازها حساب نشده‌اند؛ فقط خرج‌هایی که دست خودت است.',
          'Needs are left out: this is only spending you can change.',
          'الضروريات غير محسوبة: هذا فقط ما يمكنك التحكم فيه.',
        ),
      ],
    },
    links,
  };
};

export const spendLessForms = formRows('plan.less', {
  ...{ tell: less, key: 'cut_down', uses: [], source: 'analyze_spending_trends' },
  label: ['از کجا کمتر خرج شود', 'Where to spend less', 'أين يمكن تقليل الإنفاق'],
});
