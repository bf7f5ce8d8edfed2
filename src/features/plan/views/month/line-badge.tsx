// The face of a line: what is needed has that of its category, as everywhere else.
import { useAtomValue } from 'jotai';
import { Icon } from '#core/ui/icons/icon.tsx';
import { inkOf, tintOf } from '#core/ui/theme/palette.ts';
import { CategoryIconBadge, categoriesByIdProvider } from '#features/categories/index.ts';
import { categoryIdOf, type PlanLine } from '../../logic/month-plan.ts';
import { lineIcon } from './line-looks.ts';

export function LineBadge({ line, color }: { line: PlanLine; color: string }) {
  const category = useAtomValue(categoriesByIdProvider).get(categoryIdOf(line) ?? '');
  if (category) return <CategoryIconBadge category={category} size={38} />;
  return (
    <span
      className="grid size-38 shrink-0 place-items-center rounded-12"
      style={{ background: tintOf(color), color: inkOf(color) }}
    >
      <Icon name={lineIcon(line)} size={19} />
    </span>
  );
}
