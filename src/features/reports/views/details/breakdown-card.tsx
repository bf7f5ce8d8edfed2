// Into what a month divides: categories, accounts or ways to pay, each one tap from its transactions.
import { useAtom, useAtomValue } from 'jotai';
import type { BreakdownDimension, ReportMetric } from '#core/model/enums.ts';
import { formatPercent } from '#core/model/format.ts';
import type { YearMonth } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { KeyFigure, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { DonutChart } from '#core/ui/charts/donut-chart.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { type ShownGroup, shownGroups } from '../../logic/breakdown-groups.ts';
import { breakdownDimensionProvider, categoryGroupingProvider } from '../../store/choices.ts';
import { chosenBreakdown, monthKey } from '../../store/month.ts';
import { daysOfMonth, openTransactionsBehind } from '../open-transactions.ts';
import { noTransactionsText } from '../texts.ts';
import { useChoiceIn } from './choice-in.ts';
import { type GroupLook, useGroupLook } from './group-looks.ts';

/**
 * Draws how a month's income or expense divides by category, account or payment method, as a donut
 * with a ranked list below. The dimension and the grouping live in shared atoms, which also steer
 * the breakdown read here; the chosen group is an index that the donut and the list share.
 * Choosing a slice or a row shows that group in the middle of the donut and puts a button under
 * its row, which opens its transactions. Changing the dimension or the grouping must clear the
 * index, since it would point into another list.
 */
interface BreakdownCardProps {
  month: YearMonth;
  metric: ReportMetric;
}

/**
 * A first tap on a row chooses it and a second one lets it go, which brings the total back to the
 * centre. The transactions open only from the button below the chosen row, never from the row
 * itself.
 */
export function BreakdownCard({ month, metric }: BreakdownCardProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const [dimension, setDimension] = useAtom(breakdownDimensionProvider);
  const [grouping, setGrouping] = useAtom(categoryGroupingProvider);
  const breakdown = useAtomValue(chosenBreakdown(metric, month));
  const lookOf = useGroupLook(dimension);
  // The choice belongs to this metric and month. Dimension and grouping are not part of the key,
  // which is why both filters reset it by hand.
  const [chosen, setChosen] = useChoiceIn<number>(`${metric} ${monthKey(month)}`);
  // May hold a rest group that joins several keys, so the subtitle counts breakdown.groups and not
  // these.
  const groups = shownGroups(breakdown);
  // Parallel to groups: the slices, the rows and the centre pick name, colour and icon by the same
  // index.
  const looks = groups.map(lookOf);
  // The list can get shorter while an index is kept: index 4 with 3 groups becomes null, and the
  // total is shown instead of reading past the end.
  const selected = chosen !== null && chosen < groups.length ? chosen : null;
  // Passes every key of the group, so the rest group opens the transactions of all it joins. With
  // main categories only, the subcategories are asked for as well, to match what the parent's row
  // stands for.
  const open = ({ keys }: ShownGroup) =>
    openTransactionsBehind({
      days: daysOfMonth(month),
      metric,
      keys,
      dimension,
      withChildren: grouping === 'parentsOnly',
    });
  return (
    <TitledCard
      accentIcon
      icon="donut_large"
      subtitle={breakdown.groups.length > 0 ? countText(t, dimension, breakdown.groups.length) : undefined}
      title={titleOf(t, dimension, metric)}
    >
      <div className="flex flex-col gap-12">
        <SegmentedFilter
          onChanged={(next) => {
            setDimension(next);
            // An index from the old dimension would mark an unrelated group in the new one.
            setChosen(null);
          }}
          segments={[
            { key: 'category', label: t(...words.category) },
            { key: 'account', label: t('حساب', 'Account', 'الحساب') },
            { key: 'paymentMethod', label: t('روش پرداخت', 'Method', 'طريقة الدفع') },
          ]}
          selectedKey={dimension}
        />
        {dimension === 'category' && (
          <SegmentedFilter
            onChanged={(next) => {
              setGrouping(next);
              // Main categories and the full list differ in length and order, so the index means
              // nothing after the switch.
              setChosen(null);
            }}
            segments={[
              { key: 'parentsOnly', label: t('دسته‌های اصلی', 'Main categories', 'الفئات الرئيسية') },
              { key: 'all', label: t('همه‌ی دسته‌ها', 'All categories', 'كل الفئات') },
            ]}
            selectedKey={grouping}
          />
        )}
        {groups.length === 0 ? (
          <p className="py-18 text-center text-caption text-text-secondary">{noTransactionsText(t)}</p>
        ) : (
          <>
            <div className="grid place-items-center py-8">
              <DonutChart
                center={
                  selected === null ? (
                    <Center
                      amount={money.ofRials(breakdown.total, { compact: true })}
                      name={t('مجموع', 'Total', 'المجموع')}
                    />
                  ) : (
                    <Center
                      amount={money.ofRials(groups[selected]!.amount, { compact: true })}
                      look={looks[selected]!}
                      name={looks[selected]!.name}
                      share={groups[selected]!.share}
                    />
                  )
                }
                diameter={168}
                onSelect={setChosen}
                selectedIndex={selected}
                slices={groups.map(({ amount }, index) => ({
                  weight: amount,
                  color: looks[index]!.color,
                  label: looks[index]!.name,
                }))}
                thickness={20}
              />
            </div>
            <ul className="flex flex-col gap-8">
              {groups.map((group, index) => (
                <li key={group.isRest ? 'rest' : group.keys[0]}>
                  <RankedBarRow
                    barColor={looks[index]!.color}
                    fraction={group.share}
                    leading={<IconTile color={looks[index]!.color} icon={looks[index]!.icon} size={36} />}
                    onPress={() => setChosen(index === selected ? null : index)}
                    title={looks[index]!.name}
                    trailing={<span className="text-text-secondary">{formatPercent(group.share * 100, language)}</span>}
                    valueText={money.ofRials(group.amount)}
                  />
                  {index === selected && (
                    <div className="pt-8">
                      <AppButton
                        fullWidth
                        icon="receipt_long"
                        label={t(
                          `تراکنش‌های «${looks[index]!.name}»`,
                          `“${looks[index]!.name}” transactions`,
                          `معاملات «${looks[index]!.name}»`,
                        )}
                        onPress={() => open(group)}
                        size="sm"
                        variant="tertiary"
                      />
                    </div>
                  )}
                </li>
              ))}
            </ul>
          </>
        )}
      </div>
    </TitledCard>
  );
}

/**
 * Only the category titles tell expense from income; accounts and payment methods have one title
 * for both metrics.
 */
function titleOf(t: Texts, dimension: BreakdownDimension, metric: ReportMetric): string {
  if (dimension === 'account') return t('تجزیه بر اساس حساب', 'Breakdown by account', 'التفصيل حسب الحساب');
  if (dimension === 'paymentMethod') {
    return t('تجزیه بر اساس روش پرداخت', 'Breakdown by payment method', 'التفصيل حسب طريقة الدفع');
  }
  return metric === 'expense'
    ? t('تجزیه‌ی هزینه‌ها', 'Expense breakdown', 'تفصيل المصروفات')
    : t('تجزیه‌ی درآمدها', 'Income breakdown', 'تفصيل الدخل');
}

/**
 * Only the English text changes its form with the number: 1 gives "1 category", 3 gives "3
 * categories". Accounts and payment methods share the neutral word for items.
 */
const countText = (t: Texts, dimension: BreakdownDimension, count: number): string =>
  dimension === 'category'
    ? t(`${count} دسته`, count === 1 ? '1 category' : `${count} categories`, `${count} فئة`)
    : t(`${count} مورد`, count === 1 ? '1 item' : `${count} items`, `${count} عنصر`);

interface CenterProps {
  name: string;
  amount: string;
  /** Of a chosen group. */
  look?: GroupLook;
  /**
   * A fraction of the whole, not a percentage: 0.25 is written as 25%. Left out for the total,
   * which needs no share.
   */
  share?: number;
}

/**
 * Fills the hole of the donut, either with the total or with the chosen group; the icon and the
 * share line appear only for a group.
 */
function Center({ name, amount, look, share }: CenterProps) {
  const t = useTexts();
  const language = useLanguage();
  // Compared with undefined so that a share of 0 still gets its line; without a share this is
  // false and nothing is drawn.
  const percent = share !== undefined && formatPercent(share * 100, language);
  return (
    <span className="flex w-104 flex-col items-center text-caption">
      {look && <Icon color={look.color} name={look.icon} size={16} />}
      <span className="line-clamp-2 text-text-secondary">{name}</span>
      <KeyFigure isCentered of="part" text={amount} />
      {percent && <span>{t(`${percent} از کل`, `${percent} of total`, `${percent} من الإجمالي`)}</span>}
    </span>
  );
}
