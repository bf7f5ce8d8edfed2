// The month's budgets by how they stand: what needs a look comes first.
import { type Budget, budgetToneOf, mostUsedFirst } from '#core/model/budgets/budget.ts';
import type { BudgetTone } from '#core/model/enums.ts';
import type { YearMonth } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { GroupHeading } from '#core/ui/pages/headings.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { BudgetTile } from './budget-tile.tsx';
import { toneColors } from './texts.ts';

const titles: Readonly<Record<BudgetTone, TextTriple>> = {
  exceeded: ['از سقف گذشته', 'Over budget', 'تجاوزت السقف'],
  warning: ['نزدیک سقف', 'Near the cap', 'قريبة من السقف'],
  healthy: ['زیر سقف', 'Under the limit', 'دون السقف'],
};
const order: readonly BudgetTone[] = ['exceeded', 'warning', 'healthy'];

/** By this the page finds a group to scroll to. */
export const groupId = (tone: BudgetTone) => `budgets-${tone}`;

export interface BudgetGroupsProps {
  budgets: readonly Budget[];
  month: YearMonth;
}

export function BudgetGroups({ budgets, month }: BudgetGroupsProps) {
  const t = useTexts();
  const sorted = mostUsedFirst(budgets);
  const inactive = sorted.filter(({ isActive }) => !isActive);
  return (
    <div className="flex flex-col gap-16">
      {order.map((tone) => {
        const group = sorted.filter((budget) => budget.isActive && budgetToneOf(budget) === tone);
        return (
          group.length > 0 && (
            <section className="flex scroll-mt-128 flex-col gap-8" id={groupId(tone)} key={tone}>
              <GroupHeading>
                <span className="size-8 rounded-full" style={{ background: colorOf(toneColors[tone]) }} />
                {t(...titles[tone])}
                <span>{t(`${group.length}`, `${group.length}`, `${group.length}`)}</span>
              </GroupHeading>
              <Tiles budgets={group} month={month} />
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
