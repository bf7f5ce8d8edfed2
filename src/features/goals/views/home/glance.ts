// The savings goals as a widget of the phone shows them: one of them, or how far each is.
import { formatPercent } from '#core/model/format.ts';
import type { GlanceRow } from '#core/model/glance.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import type { GlanceOf } from '#core/navigation/index.ts';
import { localeControllerProvider, textsProvider } from '#core/state/language.ts';
import { goalsProvider, goalValueOf, openGoalsProvider } from '../../store/goals.ts';
import { quantitiesProvider } from '../../store/quantities.ts';
import { noDeadlineText, noPriceText, savedOfText } from '../texts.ts';
import { goalsOnCard } from './home-card-facts.ts';

/**
 * Has three kinds of answer: undefined while the goals have not been read, null when there is no
 * open goal to show, and otherwise the content. Keep the first two apart, as "not known yet" is
 * not "none".
 */
export const goalsGlance: GlanceOf = (get, card) => {
  if (!get(goalsProvider)) return;
  const goals = goalsOnCard(get(openGoalsProvider), card);
  const [first] = goals;
  if (!first) return null;
  const [t, language] = [get(textsProvider), get(localeControllerProvider)];
  const rowOf = (goal: Hadaf, label: string): GlanceRow => {
    // `progress` is a share, so 0.6 is written as 60 percent and 'good' begins at 1. Without a
    // price the percent is replaced by a dash and the tone stays neutral, whatever the share says.
    const { isPriced, progress } = get(goalValueOf(goal.id));
    return {
      label,
      value: isPriced ? formatPercent(progress * 100, language) : '—',
      tone: isPriced && progress >= 1 ? 'good' : 'neutral',
      progress,
    };
  };
  // The small size reuses `rowOf` for its hero, but the goal's name goes into the title and the
  // label says how much is saved.
  if (card.size === 'small') {
    const { isPriced, saved } = get(goalValueOf(first.id));
    const { write } = get(quantitiesProvider);
    // Both amounts are written with the goal at hand, so they come out in its own unit. If that
    // unit has no price, the label says so in place of the amounts.
    const label = isPriced
      ? savedOfText(t, write(saved, first), write(readAmount(first.meghdar), first))
      : noPriceText(t);
    return {
      title: first.onvan,
      hero: rowOf(first, label),
      footer: first.tarikhHadaf ? formatJalaliDateLong(first.tarikhHadaf, language) : noDeadlineText(t),
      section: 'hadaf',
    };
  }
  return {
    title: t('هدف‌ها', 'Goals', 'الأهداف'),
    rows: goals.map((goal) => rowOf(goal, goal.onvan)),
    section: 'hadaf',
  };
};
