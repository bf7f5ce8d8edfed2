// The month's budgets by how they stand: what needs a look comes first.
import { useAtomValue } from 'jotai';
import { type Budget, budgetToneOf, mostUsedFirst } from '#core/model/budgets/budget.ts';
import { runoutOf } from '#core/model/budgets/month-figures.ts';
import { placeInMonth } from '#core/model/budgets/month-place.ts';
import type { BudgetTone } from '#core/model/enums.ts';
import type { YearMonth } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { GroupHeading } from '#core/ui/pages/headings.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { budgetRestProvider } from '../store/rest.ts';
import { BudgetTile } from './budget-tile.tsx';
import { toneColors } from './texts.ts';

/** Those below their cap that will not last the month stand apart. */
type Group = BudgetTone | 'early';

/**
 * Each group must have a title here, or the code does not compile.
 */
const titles: Readonly<Record<Group, TextTriple>> = {
  exceeded: ['از سقف گذشته', 'Over budget', 'تجاوزت السقف'],
  warning: ['نزدیک سقف', 'Near the cap', 'قريبة من السقف'],
  early: ['زودتر از ماه تمام می‌شود', 'Won’t last the month', 'تنفد قبل نهاية الشهر'],
  healthy: ['زیر سقف', 'Under the limit', 'دون السقف'],
};
/**
 * Sets both the order on the page and which groups are drawn. Unlike the titles, the compiler does
 * not check this list for completeness: budgets of a group left out here would not appear
 * anywhere.
 */
const order: readonly Group[] = ['exceeded', 'warning', 'early', 'healthy'];

/** By this the page finds a group to scroll to. */
export const groupId = (group: Group) => `budgets-${group}`;

/**
 * Also the props of the grid of tiles, which gets one group's budgets in place of the whole
 * month's.
 */
export interface BudgetGroupsProps {
  budgets: readonly Budget[];
  month: YearMonth;
}

/**
 * Sorts once and then filters. A filter keeps the order, so within each group and among the
 * inactive ones the order of mostUsedFirst still holds.
 */
export function BudgetGroups({ budgets, month }: BudgetGroupsProps) {
  const t = useTexts();
  const sorted = mostUsedFirst(budgets);
  const place = placeInMonth(month, useAtomValue(todayProvider));
  const restOf = useAtomValue(budgetRestProvider);
  // Splits 'early' off from 'healthy' only. A budget under its cap that is forecast to run out
  // before the month ends moves to 'early', while one already near its cap stays in 'warning' even
  // with the same forecast. So each budget has exactly one group.
  const groupOf = (budget: Budget): Group => {
    const tone = budgetToneOf(budget);
    return tone === 'healthy' && runoutOf(budget, place, restOf(budget)).kind === 'runsOut' ? 'early' : tone;
  };
  // Inactive budgets are set apart whatever their tone, and the groups take only active ones, so
  // none is listed twice.
  const inactive = sorted.filter(({ isActive }) => !isActive);
  return (
    <div className="flex flex-col gap-16">
      {order.map((group) => {
        // A group with no budgets is not drawn, heading included. Its id is then missing from the
        // page as well, so whoever scrolls to a group has to reckon with finding nothing.
        const held = sorted.filter((budget) => budget.isActive && groupOf(budget) === group);
        return (
          held.length > 0 && (
            <section className="flex scroll-mt-128 flex-col gap-8" id={groupId(group)} key={group}>
              <GroupHeading>
                <span
                  className="size-8 rounded-full"
                  style={{ background: colorOf(group === 'early' ? 'warning' : toneColors[group]) }}
                />
                {t(...titles[group])}
                <span>{t(`${held.length}`, `${held.length}`, `${held.length}`)}</span>
              </GroupHeading>
              <Tiles budgets={held} month={month} />
            </section>
          )
        );
      })}
      {inactive.length > 0 && (
        <CollapsibleSection
          icon="visibility_off"
          title={t(`غیرفعال (${inactive.length})`, `Inactive (${inactive.length})`, `غير نشطة (${inactive.length})`)}
        >
          <Tiles budgets={inactive} month={month} />
        </CollapsibleSection>
      )}
    </div>
  );
}

/** Two side by side where there is room. */
const Tiles = ({ budgets, month }: BudgetGroupsProps) => (
  <div className="grid grid-cols-[repeat(auto-fill,minmax(min(100%,340px),1fr))] gap-10" data-touchable="">
    {budgets.map((budget) => (
      <BudgetTile budget={budget} key={budget.id} month={month} />
    ))}
  </div>
);
