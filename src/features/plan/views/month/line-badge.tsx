// The face of a line: what is needed has that of its category, as everywhere else.
import { useAtomValue } from 'jotai';
import type { PlanLine } from '#core/model/plan/month-answer.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { CategoryIconBadge, categoriesByIdProvider } from '#features/categories/index.ts';
import { categoryIdOf } from '../../logic/month-plan.ts';
import { lineIcon } from './line-looks.ts';

export function LineBadge({ line, color }: { line: PlanLine; color: string }) {
  const category = useAtomValue(categoriesByIdProvider).get(categoryIdOf(line) ?? '');
  if (category) return <CategoryIconBadge category={category} size={38} />;
  return <IconTile color={color} icon={lineIcon(line)} size={36} />;
}
