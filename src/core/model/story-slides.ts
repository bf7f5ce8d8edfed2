// The slides after a story that tells of a problem: what it comes from, and what can be done about it.
import type { CategoryCost } from './advice/category-costs.ts';
import { textsIn } from './language.ts';
import type { HomeStory, StoryReason } from './story.ts';
import { type Step, type StepWords, stepInWords } from './story-steps.ts';

/**
 * The sum stays in raw rials here. It becomes text only inside `withCounsel`, through the `amount`
 * it is given.
 */
interface Bar {
  readonly label: string;
  readonly rials: number;
}

/**
 * Empty lists are fine: without reasons there is no "why" slide, and without steps no "plan"
 * slide.
 */
export interface Counsel {
  readonly why: {
    readonly text: string;
    readonly heading: string;
    /** Two sums beside each other, above the reasons. */
    readonly compared: readonly [Bar, Bar];
    readonly reasons: readonly (Bar & { readonly usual?: number })[];
  };
  readonly plan: { readonly text: string; readonly steps: readonly Step[]; readonly horizon?: string };
}

/**
 * Keeps the order of the costs. `nameOf` is also called with null, so it has to have a name for
 * spending without a category.
 */
export const reasonsIn = (costs: readonly CategoryCost[], nameOf: (categoryId: string | null) => string) =>
  costs.map(({ categoryId, thisMonth, usual }) => ({ label: nameOf(categoryId), rials: thisMonth, usual }));

/**
 * Returns a copy of the story; slides it already had are replaced, with an empty list if there is
 * nothing to tell.
 */
export function withCounsel(story: HomeStory, { why, plan }: Counsel, words: StepWords): HomeStory {
  const t = textsIn[words.language];
  const { amount } = words;
  const { id, kind, topic, ref, tone, groupId, iconKey, question } = story;
  const common = {
    kind,
    topic,
    tone,
    ...(ref !== undefined && { ref }),
    ...(groupId && { groupId }),
    ...(iconKey && { iconKey }),
    ...(question && { question }),
  };
  // A missing or zero usual sum leaves out both `usual` and `usualText`, so the reason shows this
  // month's sum alone.
  const reasons = why.reasons.map(
    ({ label, rials, usual = 0 }): StoryReason => ({
      label,
      amount: rials,
      amountText: amount(rials),
      ...(usual > 0 && {
        usual,
        usualText: t(`معمول ${amount(usual)}`, `usual ${amount(usual)}`, `المعتاد ${amount(usual)}`),
      }),
    }),
  );
  const steps = plan.steps.map((step) => stepInWords(step, words));
  const slides: HomeStory[] = [];
  if (reasons.length > 0) {
    // Labels come in pairs, name then amount, so two bars give four labels. The story's own action
    // goes here only when no plan slide follows to carry it.
    slides.push({
      ...common,
      id: `${id}#why`,
      frame: 'why',
      kicker: t('چرا؟', 'Why?', 'لماذا؟'),
      title: why.text,
      heading: why.heading,
      reasons,
      series: why.compared.map(({ rials }) => rials),
      seriesLabels: why.compared.flatMap(({ label, rials }) => [label, amount(rials)]),
      ...(steps.length === 0 && story.action && { action: story.action }),
    });
  }
  if (steps.length > 0) {
    // The first step decides the button of the whole slide, so the order of the steps matters.
    const action = steps[0]!.action ?? story.action;
    slides.push({
      ...common,
      id: `${id}#plan`,
      frame: 'plan',
      kicker: t('چه کار کنم؟', 'What can I do?', 'ماذا أفعل؟'),
      title: plan.text,
      steps,
      ...(plan.horizon && { horizon: { key: 'horizon', title: plan.horizon } }),
      ...(action && { action }),
    });
  }
  return { ...story, slides };
}
