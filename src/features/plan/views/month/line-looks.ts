// One colour for each line of the plan, the same on the bar and on its card.
import type { PlanLineKind } from '#core/model/enums.ts';
import type { PlanLine } from '#core/model/plan/month-answer.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { colorFromHex } from '#core/ui/theme/color.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import type { CategoriesById } from '#features/categories/index.ts';
import { categoryIdOf } from '../../logic/month-plan.ts';

const goalColors = ['#6172f3', '#7a5af8', '#0e9384', '#dd2590', '#f79009'];
const colors: Readonly<Record<Exclude<PlanLineKind, 'goal'>, string>> = {
  obligation: colorOf('neutral'),
  essential: colorOf('info'),
  free: colorOf('success'),
};

/** By the key of the line: what is needed has the colour of its category, the goals take turns. */
export function lineColors(lines: readonly PlanLine[], categories: CategoriesById): ReadonlyMap<string, string> {
  const goals = lines.filter(({ kind }) => kind === 'goal');
  const colorOfLine = (line: PlanLine): string => {
    if (line.kind === 'goal') return goalColors[goals.indexOf(line) % goalColors.length]!;
    const category = categories.get(categoryIdOf(line) ?? '');
    return category ? colorFromHex(category.iconColor) : colors[line.kind];
  };
  return new Map(lines.map((line) => [line.key, colorOfLine(line)]));
}

const icons: Readonly<Record<PlanLineKind, IconName>> = {
  obligation: 'lock',
  essential: 'shopping_basket',
  goal: 'flag',
  free: 'account_balance_wallet',
};

export const lineIcon = ({ key, kind }: PlanLine): IconName => (key === 'emergency' ? 'umbrella' : icons[kind]);
