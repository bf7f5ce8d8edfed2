// A few categories that the person keeps an eye on, each against last month up to the same day.
import { useAtomValue } from 'jotai';
import { useMemo } from 'react';
import { Button } from 'react-aria-components/Button';
import { formatPercent } from '#core/model/format.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import { textListOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import type { HomeCardProps, PlacedCard } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { EmptyCardRow } from '#core/ui/cards/empty-card-row.tsx';
import { DeltaBadge, StatusChip } from '#core/ui/cards/status-chip.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { PagedRows } from '#core/ui/motion/switchers.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { CategoryIconBadge, chooseCategories } from '#features/categories/index.ts';
import type { WatchedCategory } from '../../logic/watched-categories.ts';
import { areTransactionsReadProvider, monthChangeProvider, watchedCategoriesOf } from '../../store/home-cards.ts';
import { daysOfMonth, openTransactionsBehind } from '../open-transactions.ts';
import { metricColors } from '../texts.ts';

/**
 * Shows the watched categories of the config as rows, each leading to the transactions behind it,
 * and lets the person choose which ones to watch. The ids in the config decide which rows are
 * asked for, and the size of the card decides how many and in which form. With no rows the card
 * turns into an invitation that runs the same chooser and keeps its answer. The chooser starts
 * from the ids already stored and returns the whole config with only categoryIds replaced, or
 * undefined when nothing was chosen.
 */
export async function chooseWatched({ config }: PlacedCard): Promise<Doc | undefined> {
  const chosen = await chooseCategories(new Set(textListOf(config.categoryIds)));
  return chosen && { ...config, categoryIds: [...chosen] };
}

/**
 * The config is cut before the atom is made, so a small card never computes more than 2 rows and
 * another size never more than 6. With 8 stored ids a small card takes the first two; the rest
 * stay in the config and come back when the card grows.
 */
export function CategoryWatchHomeCard({ card, keepSettings }: HomeCardProps) {
  const isSmall = card.size === 'small';
  // The list of ids is a new array on each call, so without the memo watchedCategoriesOf would get
  // a different argument on each render. The size is a dependency because it changes the cut while
  // the config stays the same.
  const rows = useAtomValue(
    useMemo(
      () => watchedCategoriesOf(textListOf(card.config.categoryIds).slice(0, isSmall ? 2 : 6)),
      [card.config, isSmall],
    ),
  );
  const isRead = useAtomValue(areTransactionsReadProvider);
  // Tested before the number of rows, so that someone who has already chosen categories is not
  // invited to choose them while the transactions are still being read.
  if (!isRead) return <SkeletonBar height={isSmall ? 90 : 230} radius={16} />;
  if (rows.length === 0) return <NothingWatched card={card} keepSettings={keepSettings} />;
  if (isSmall) {
    return (
      <AppCard padding="px-12 py-6">
        {rows.map((row) => (
          <ShortRow key={row.category.id} row={row} />
        ))}
      </AppCard>
    );
  }
  return (
    <AppCard padding="px-16 py-8">
      <PagedRows gap="gap-0">
        {rows.map((row) => (
          <FullRow key={row.category.id} row={row} />
        ))}
      </PagedRows>
    </AppCard>
  );
}

/**
 * Opens the same chooser as chooseWatched gives elsewhere. Its answer is stored through
 * keepSettings only when there is one, so closing the chooser leaves the config untouched.
 */
function NothingWatched({ card, keepSettings }: Pick<HomeCardProps, 'card' | 'keepSettings'>) {
  const t = useTexts();
  const choose = async () => {
    const config = await chooseWatched(card);
    if (config) keepSettings(config);
  };
  return (
    <EmptyCardRow
      action={t('انتخاب دسته‌ها', 'Pick categories', 'اختيار الفئات')}
      icon="donut_large"
      onPress={() => void choose()}
      text={t(
        'چند دسته انتخاب کن تا ماه‌به‌ماه دنبالشان کنی.',
        'Pick categories to track month over month.',
        'اختر فئات لتتابعها شهرًا بشهر.',
      )}
    />
  );
}

/**
 * Takes today from the store at the moment of the press, not at the last render, so the month is
 * right even if a row has been on screen since before it began. Children of the category are
 * included in the list that opens.
 */
const open = ({ category, metric }: WatchedCategory) =>
  openTransactionsBehind({
    days: daysOfMonth(yearMonthOf(appStore().get(todayProvider))),
    metric,
    keys: [category.id],
    withChildren: true,
  });

/**
 * The atom holds a function, which is then called with the earlier amount first; swapping the two
 * would turn a rise into a fall. For an expense a lower amount counts as the better one.
 */
function ShortRow({ row }: { row: WatchedCategory }) {
  const money = useMoney();
  const change = useAtomValue(monthChangeProvider)(row.before, row.amount);
  return (
    <Button className="flex min-h-44 w-full flex-wrap items-center gap-x-8 py-6 text-start" onPress={() => open(row)}>
      <CategoryIconBadge category={row.category} size={26} />
      <span className="line-clamp-2 min-w-0 flex-1 basis-[4rem] text-body font-bold">{row.category.name}</span>
      <span className="flex items-center gap-6">
        <Amount className="text-caption font-bold" text={money.ofRials(row.amount, { compact: true })} />
        <DeltaBadge compact lowerIsBetter={row.metric === 'expense'} percent={change} />
      </span>
    </Button>
  );
}

/**
 * Both tracks share one scale, which makes their lengths comparable: this month in the colour of
 * the metric, the month before in a muted one. The percentage next to the amount is the share from
 * the row, not the change; that is told by ChangeText.
 */
function FullRow({ row }: { row: WatchedCategory }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const { category, metric, amount, before, share } = row;
  const color = colorOf(metricColors[metric]);
  // The larger amount fills its track. With 300 now and 200 before the values are 1 and about
  // 0.67. The 1 at the end keeps the division defined when both amounts are zero, and both tracks
  // are then empty.
  const most = Math.max(amount, before, 1);
  return (
    <Button className="flex w-full flex-col gap-6 py-8 text-start" onPress={() => open(row)}>
      <span className="flex w-full flex-wrap items-center gap-x-8">
        <CategoryIconBadge category={category} size={30} />
        <span className="line-clamp-2 min-w-0 flex-1 basis-[5rem] text-body font-bold">{category.name}</span>
        <span className="ms-auto flex flex-wrap gap-x-8 text-body">
          <Amount text={money.ofRials(amount)} />
          <span className="font-bold text-text-muted">{formatPercent(share * 100, language)}</span>
        </span>
      </span>
      <span className="flex w-full flex-col gap-3">
        <ProgressTrack color={color} height={5} value={amount / most} />
        <ProgressTrack color={colorOf('iconMuted')} height={5} value={before / most} />
      </span>
      <span className="flex w-full flex-wrap items-center justify-between gap-x-8 gap-y-4 text-caption text-text-muted">
        <ChangeText row={row} />
        <span>
          {t('ماه قبل تا همین روز: ', 'Last month up to this day: ', 'الشهر الماضي حتى هذا اليوم: ')}
          <Amount text={money.ofRials(before, { compact: true })} />
        </span>
      </span>
    </Button>
  );
}

/** Says nothing in the first days of a month. */
function ChangeText({ row: { metric, amount, before } }: { row: WatchedCategory }) {
  const t = useTexts();
  const language = useLanguage();
  const change = useAtomValue(monthChangeProvider)(before, amount);
  // An empty span and not null, since the line spreads its children apart: with a single child
  // left, the amount of last month would jump to the start.
  if (change === null) return <span />;
  // Judged after rounding, so that no chip speaks of 0 percent more or less. A change of 0.4 or
  // -0.4 rounds to zero and reads as the same, while 0.6 is told as a rise.
  if (Math.round(change) === 0) {
    return <StatusChip icon="trending_flat" label={t('مثل ماه قبل', 'Same as last month', 'مثل الشهر الماضي')} />;
  }
  // The sign is dropped because the words "more" and "less" carry the direction.
  const percent = formatPercent(Math.abs(change), language);
  // Direction and metric together decide the colour of the chip: more income and less expense are
  // a success, less income and more expense a danger. For an expense that rose, isMore is true and
  // the test for income false, so the two differ and the chip is a danger.
  const isMore = change > 0;
  return (
    <StatusChip
      icon={isMore ? 'trending_up' : 'trending_down'}
      label={
        isMore
          ? t(`${percent} بیشتر از ماه قبل`, `${percent} more than last month`, `أكثر بـ ${percent} من الشهر الماضي`)
          : t(`${percent} کمتر از ماه قبل`, `${percent} less than last month`, `أقل بـ ${percent} من الشهر الماضي`)
      }
      variant={isMore === (metric === 'income') ? 'success' : 'danger'}
    />
  );
}
