// What everything consists of and how each asset did, as it stands now.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { assetKindLabels } from '#core/model/assets/labels.ts';
import { formatPercent } from '#core/model/format.ts';
import { steadyPortfolioProvider } from '#core/money/assets.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { assetKindLooks } from '#core/ui/avatars/asset-kinds.ts';
import { DeltaBadge, StatusChip } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { everyHolding, shownHoldings } from '../../logic/holding-list.ts';
import { openHolding } from '../open.tsx';

/**
 * Both cards read the present portfolio on their own. The flag only decides whether the NowMark
 * chip appears, and no figure depends on it.
 */
interface ReportCardProps {
  /** The page shows an earlier month, which these cards do not follow. */
  isPastShown: boolean;
}

/**
 * It calls a hook, so it has to be rendered as an element and not called as a function. As a
 * component of its own it may come and go with isPastShown without upsetting the hooks of the card
 * around it.
 */
const NowMark = () => <StatusChip label={useTexts()('اکنون', 'Now', 'الآن')} variant="success" />;

/**
 * Shows each kind as a part of the whole. The bar takes a fraction and the text a percentage: a
 * kind worth 250 in a portfolio of 1000 gives 0.25 for the bar and 25 for formatPercent.
 */
export function KindComposition({ isPastShown }: ReportCardProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const portfolio = useAtomValue(steadyPortfolioProvider);
  // Without a portfolio there is no card at all; the empty notice is for a portfolio that has no
  // kind with a positive value.
  if (!portfolio) return null;
  // Kinds worth nothing get no row. When none is left, no share is divided by the total and the
  // notice takes the place of the list.
  const kinds = portfolio.kinds.filter(({ value }) => value > 0);
  return (
    <TitledCard
      icon="donut_large"
      title={t('ترکیب دارایی‌ها', 'Asset composition', 'تكوين الأصول')}
      trailing={isPastShown && <NowMark />}
    >
      {kinds.length === 0 && (
        <EmptyNotice title={t('داده‌ای برای نمایش نیست', 'No data to show', 'لا توجد بيانات للعرض')} />
      )}
      <ul className="flex flex-col gap-14">
        {kinds.map(({ kind, value, profitPercent }) => (
          <li key={kind}>
            <RankedBarRow
              barColor={assetKindLooks[kind].color}
              fraction={value / portfolio.value}
              subtitle={money.ofRials(value)}
              title={t(...assetKindLabels[kind])}
              trailing={<DeltaBadge compact percent={profitPercent} />}
              valueText={formatPercent((value / portfolio.value) * 100, language)}
            />
          </li>
        ))}
      </ul>
    </TitledCard>
  );
}

/**
 * Lists the holdings by profit, each row opening its holding through the purchase of its first
 * lot, so a listed holding needs at least one lot. A null profit shows a dash, which keeps an
 * unknown result apart from a result of 0.
 */
export function AssetPerformance({ isPastShown }: ReportCardProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const portfolio = useAtomValue(steadyPortfolioProvider);
  if (!portfolio) return null;
  // The spread comes first so that the 'profit' order wins over the one in everyHolding. The
  // subtitle counts this list and not portfolio.holdings, so it agrees with the rows below it.
  const holdings = shownHoldings(portfolio.holdings, { ...everyHolding, order: 'profit' }, '', language);
  return (
    <TitledCard
      icon="leaderboard"
      subtitle={t(`${holdings.length} مورد`, `${holdings.length} items`, `${holdings.length} عناصر`)}
      title={t('عملکرد دارایی‌ها', 'Asset performance', 'أداء الأصول')}
      trailing={isPastShown && <NowMark />}
    >
      <ul className="flex flex-col gap-4">
        {holdings.map(({ key, type, lots, value, profit, profitPercent }) => (
          <li key={key}>
            <Button
              className="flex w-full flex-wrap items-center gap-x-12 gap-y-4 rounded-12 py-6 text-start data-pressed:bg-surface-muted"
              onPress={() => openHolding(lots[0]!.purchase.id)}
            >
              <AssetIcon iconKey={type.icon} kind={type.category} size={38} />
              <span className="whole-words basis-112">
                <span className="line-clamp-2 text-body font-bold">{type.name}</span>
                <Amount className="text-caption text-text-muted" text={money.ofRials(value)} wraps />
              </span>
              {profit === null ? <StatusChip label="—" /> : <DeltaBadge percent={profitPercent} />}
            </Button>
          </li>
        ))}
      </ul>
    </TitledCard>
  );
}
