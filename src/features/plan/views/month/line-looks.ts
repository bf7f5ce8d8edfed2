// One colour for each line of the plan, the same on the bar and on its card.
import type { PlanLineKind } from '#core/model/enums.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import type { PlanLine } from '../../logic/month-plan.ts';

const goalColors = ['#6172f3', '#7a5af8', '#0e9384', '#dd2590', '#f79009'];
const colors: Readonly<Record<Exclude<PlanLineKind, 'goal'>, string>> = {
  obligation: colorOf('neutral'),
  essential: colorOf('info'),
  free: colorOf('success'),
};

/** By the key of the line; the goals take turns. */
export function lineColors(lines: readonly PlanLine[]): ReadonlyMap<string, string> {
  const goals = lines.filter(({ kind }) => kind === 'goal');
  return new Map(
    lines.map((line) => [
      line.key,
      line.kind === 'goal' ? goalColors[goals.indexOf(line) % goalColors.length]! : colors[line.kind],
    ]),
  );
}

const icons: Readonly<Record<PlanLineKind, IconName>> = {
  obligation: 'lock',
  essential: 'shopping_basket',
  goal: 'flag',
  free: 'account_balance_wallet',
};

export const lineIcon = ({ key, kind }: PlanLine): IconName => (key === 'emergency' ? 'umbrella' : icons[kind]);
