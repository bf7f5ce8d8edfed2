// What one of it was worth, day by day.
import { useAtomValue, useSetAtom } from 'jotai';
import type { OfficeAssetType } from '#core/model/records/office-asset-type.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { useAgo } from '#core/state/today.ts';
import { assetKindLooks } from '#core/ui/avatars/asset-kinds.ts';
import { Sparkline } from '#core/ui/charts/sparkline.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { EmptyNotice, NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { dailyPricesOf, type PricePoint } from '../store/types.ts';
import { priceText } from './texts.ts';

/**
 * Sent along with the request for prices. The small chart in the type's row asks for 7 days
 * instead, so the two are separate requests.
 */
const days = 15;

export function HistorySheet({ type }: { type: OfficeAssetType }) {
  const t = useTexts();
  const language = useLanguage();
  // One atom serves both hooks below: it is read for the prices and, on retry, set with 'now' to
  // load them again.
  const prices = dailyPricesOf(type.id, days);
  const { value: points, error } = useAtomValue(prices);
  const renew = useSetAtom(prices);
  // Points come first, then the error, then the skeleton. Prices that are already there therefore
  // stay visible even if an error stands beside them, and an empty list counts as an answer, which
  // History explains.
  return (
    <AppSheetFrame title={t('تاریخچه‌ی قیمت', 'Price history', 'سجل الأسعار')}>
      <p className="pb-12 text-body text-text-muted">{tradedName(type.name, language)}</p>
      {points ? (
        <History points={points} type={type} />
      ) : error ? (
        <NoAnswer error={error} onRetry={() => void renew('now')} />
      ) : (
        <LoadingSkeleton blocks={1} padding="none" />
      )}
    </AppSheetFrame>
  );
}

/**
 * Relies on the points coming oldest first, as the store sorts them. The chart takes them in that
 * order, and the list turns them round to put the newest on top.
 */
function History({ points, type }: { points: readonly PricePoint[]; type: OfficeAssetType }) {
  const t = useTexts();
  const language = useLanguage();
  const ago = useAgo();
  const formatter = useAtomValue(currencyFormatterProvider);
  if (points.length === 0) {
    return (
      <EmptyNotice
        message={t(
          'با اولین دریافت یا ثبت دستی اینجا پر می‌شود.',
          'It fills in here after the first fetch or manual entry.',
          'يمتلئ هنا بعد أول جلب أو إدخال يدوي.',
        )}
        title={t('هنوز تاریخچه‌ای نیست', 'No price history yet', 'لا يوجد سجل أسعار بعد')}
      />
    );
  }
  // A single point makes no line, so the chart waits for a second one while the list already shows
  // the first. toReversed makes a copy; reversing in place would disturb the array that the store
  // shares. The time serves as the row's key, so two points should not bear the same one.
  return (
    <>
      {points.length > 1 && (
        <Sparkline
          height={130}
          lineColor={assetKindLooks[type.category].color}
          values={points.map(({ price }) => price)}
        />
      )}
      <ul className="divide-y divide-divider pt-8">
        {points.toReversed().map(({ at, price }) => (
          <li className="flex flex-wrap items-baseline justify-between gap-x-12 py-10" key={at}>
            <bdi className="text-body font-bold">{priceText(type, price, formatter, language)}</bdi>
            <span className="text-caption text-text-muted">{ago(at)}</span>
          </li>
        ))}
      </ul>
    </>
  );
}
