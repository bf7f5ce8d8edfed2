// The page of one asset: what is held of it, what it earned, and how its price came to be.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import type { Holding } from '#core/model/assets/holdings.ts';
import { quantityText } from '#core/model/assets/quantity.ts';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { holdingOfPurchaseProvider, holdingProvider, positionsProvider } from '#core/money/assets.ts';
import { Amount, KeyFigure, useMoney, usePlainMoney } from '#core/money/index.ts';
import { PriceHistoryChart } from '#core/money/price-history-chart.tsx';
import { changeAddress, goToRoute, usePage } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { assetKindLooks } from '#core/ui/avatars/asset-kinds.ts';
import { FactList } from '#core/ui/cards/fact-list.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { NotFoundPage, PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { holdingRoute } from '../open.tsx';
import { assetsTitle, currentValueText, purchasesText } from '../texts.ts';
import { HoldingHeader } from './holding-header.tsx';

/**
 * The address names a purchase, not an asset. The purchase leads to a holding, the key of that
 * holding is remembered, and the page is then drawn from the key, so it outlives the purchase it
 * was opened with. Header, Overview and PriceTrend all receive the same holding, and the price and
 * quantity they show therefore agree.
 */
export function HoldingScreen() {
  const { id, params } = usePage();
  // Undefined means that the positions have not been read yet, which differs from having been read
  // and holding nothing.
  const isRead = useAtomValue(positionsProvider) !== undefined;
  const isFetching = useAtomValue(firstFetchProvider) === 'running';
  const found = useAtomValue(holdingOfPurchaseProvider(params.id ?? ''));
  // The purchase may be merged or sold while the page is open: the asset stays in sight.
  const [key, setKey] = useState(found?.key);
  // Setting state while rendering makes React render again at once, before the children are drawn
  // with an outdated key. The comparison ends this after one round; without it the render would
  // loop. If the purchase vanishes, found is undefined and the last key stays: opened by purchase
  // A, which is then merged into B, the page keeps the asset it had.
  if (found && found.key !== key) setKey(found.key);
  const holding = useAtomValue(holdingProvider(key ?? ''));
  // The last lot is the oldest. Without a holding, or with no lots left, this is undefined instead
  // of an error.
  const oldestId = holding?.lots.at(-1)?.purchase.id;
  // True when the address finds nothing any more but the remembered asset still has a purchase to
  // point to. A sold-out asset has none, so its address is left alone.
  const isAstray = !found && oldestId !== undefined;
  // Changing the address is a side effect and so waits until after the render. The effect also has
  // to stand above the early returns below, because hooks must run in the same order on each
  // render.
  useEffect(() => {
    // The next start would find nothing under the old address.
    if (isAstray) changeAddress(id, holdingRoute(oldestId));
  }, [id, isAstray, oldestId]);
  // "Not found" may only be said once the positions are read and the first fetch is no longer
  // running; before that the purchase could still arrive, so the page shows as loading.
  if (!holding) return <NotFoundPage loading={!isRead || isFetching} />;
  // A holding can remain known with no lots in it. The parts below expect something to be held, so
  // this case gets a page of its own.
  if (holding.lots.length === 0) return <SoldOut name={holding.type.name} />;
  return (
    <>
      <HoldingHeader holding={holding} />
      <div className="flex flex-col gap-16 px-16 pt-24 pb-safe-24">
        <TourTarget stepKey="daraei.detail.overview">
          <Overview holding={holding} />
        </TourTarget>
        <TourTarget stepKey="daraei.detail.chart">
          <PriceTrend holding={holding} />
        </TourTarget>
      </div>
    </>
  );
}

/**
 * Needs only the name, as no sums are left to show. The top bar's fallback and the button lead to
 * the same list of assets.
 */
function SoldOut({ name }: { name: string }) {
  const t = useTexts();
  return (
    <div className="flex min-h-full flex-col">
      <PageTopBar fallbackRoute="/app/daraei" padded showBack title={name} />
      <div className="grid grow place-items-center">
        <EmptyStateView
          actionLabel={assetsTitle(t)}
          icon="inventory_2"
          message={t(
            'خرید و فروش‌هایش در تاریخچه می‌ماند.',
            'Its purchases and sales stay in the history.',
            'تبقى مشترياته ومبيعاته في السجل.',
          )}
          onAction={() => goToRoute('/app/daraei')}
          title={t('از این دارایی چیزی نمانده است', 'You no longer hold any of this asset', 'لم يبقَ شيء من هذا الأصل')}
        />
      </div>
    </div>
  );
}

/**
 * Gathers the figures as plain texts first and wraps them in Amount at the end. Profit and its
 * percentage can be missing independently, so each has its own null check. A profit of 0 is
 * coloured as a gain. The percentage loses its sign because colour and the signed amount already
 * tell it: -12.5 reads as 12.5 in the colour of loss.
 */
function Overview({ holding }: { holding: Holding }) {
  const { type, lots, quantity, decimals, value, cost, averageCost, profit, profitPercent } = holding;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const plain = usePlainMoney();
  const [first] = lots;
  // Set only when there is exactly one lot. A date and a note belong to a single purchase; with
  // more lots the date row gives way to their number and no note is shown.
  const only = lots.length === 1 ? first!.purchase : undefined;
  const unknown = '—';
  // The third entry marks a text as public and is handed to Amount; rows without it are treated as
  // the owner's own figures. Only the unit price of a public type uses it, and that price is also
  // formatted with the plain money. A cost of 0 shows the dash, while for the average and the
  // current price only null does. Labels serve as React keys too, so two rows must not share one.
  const rows: readonly (readonly [label: string, text: string, isPublic?: boolean])[] = [
    [t('بهای خرید', 'Purchase price', 'سعر الشراء'), cost > 0 ? money.ofRials(cost) : unknown],
    [currentValueText(t), money.ofRials(value)],
    [t('مقدار', 'Amount', 'المقدار'), quantityText(quantity, { unit: type.unit, decimals }, language)],
    [
      t('میانگین قیمت واحد', 'Average unit price', 'متوسط سعر الوحدة'),
      averageCost === null ? unknown : money.ofRials(averageCost),
    ],
    [
      t('قیمت روز واحد', 'Current unit price', 'سعر الوحدة الحالي'),
      type.currentPrice === null
        ? unknown
        : (type.isPublic ? plain : money).own(type.currentPrice, type.currentPriceCurrencyId),
      type.isPublic,
    ],
    only
      ? [
          t('تاریخ خرید', 'Purchase date', 'تاريخ الشراء'),
          only.tarikhKharid ? formatJalaliDateLong(only.tarikhKharid, language) : t(...words.noDate),
        ]
      : [t('خریدها', 'Purchases', 'المشتريات'), purchasesText(t, lots.length)],
  ];
  return (
    <TitledCard accentIcon icon="assignment" title={t('نمای کلی', 'Overview', 'نظرة عامة')}>
      <div
        className={`mb-8 rounded-12 px-14 py-10 ${profit === null ? 'bg-surface-muted' : profit >= 0 ? 'bg-success/10' : 'bg-danger/10'}`}
      >
        <p className="flex items-center justify-between text-caption text-text-muted">
          {t('سود / زیان', 'Profit / loss', 'ربح / خسارة')}
          {profitPercent !== null && (
            <span className={`font-bold ${profitPercent >= 0 ? 'text-success' : 'text-danger'}`}>
              {formatPercent(Math.abs(profitPercent), language, 1)}
            </span>
          )}
        </p>
        {profit === null ? (
          <p className="text-title">{unknown}</p>
        ) : (
          <KeyFigure
            className={profit < 0 ? 'text-danger' : 'text-success'}
            of="card"
            text={money.ofRials(profit, { signed: true })}
          />
        )}
      </div>
      <FactList
        rows={rows.map(([label, text, isPublic]) => [
          label,
          <Amount isPublic={isPublic} key={label} text={text} wraps />,
        ])}
      />
      {only?.description && (
        <p className="mt-10 flex gap-8 rounded-12 bg-surface-muted p-12 text-body whitespace-pre-line">
          <Icon className="text-icon-muted" name="notes" size={18} />
          {only.description}
        </p>
      )}
    </TitledCard>
  );
}

/**
 * Passes the average cost along with the type, so the chart can relate the price to what was paid.
 * Public types are asked for by the hour.
 */
function PriceTrend({ holding: { type, averageCost } }: { holding: Holding }) {
  const t = useTexts();
  // Without an id for the type no chart is drawn, not even its card.
  if (!type.id) return null;
  return (
    <TitledCard icon="trending_up" title={t('روند قیمت', 'Price trend', 'اتجاه السعر')}>
      <PriceHistoryChart
        averageCost={averageCost}
        byHour={type.isPublic}
        color={assetKindLooks[type.category].color}
        type={type}
      />
    </TitledCard>
  );
}
