// How many widgets stand on the widget page already, and the ways to see them and to renew their prices.
import { useAtomValue } from 'jotai';
import { priceBoardProvider } from '#core/money/assets.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { showFailureToast, showToast } from '#core/ui/messages/toast.tsx';
import { placedProvider } from '../../store/placed.ts';

/** What the household itself records reaches the widgets without being asked for. */
async function refresh() {
  // This runs from a press, outside rendering, so it takes the store itself in place of hooks.
  const { get, set } = appStore();
  // Noted before the fetch starts, so that a board fetched by this request cannot carry an earlier
  // time.
  const askedAt = now();
  await set(priceBoardProvider, 'now');
  // Success is judged by the time on the board and not by the awaited call. Asked at 1000, a board
  // still at 940 means failure, one at 1000 or 1005 success. A board without a time counts as 0
  // and so fails.
  if ((get(priceBoardProvider).at ?? 0) < askedAt) return showFailureToast();
  showToast({ kind: 'success', title: tr('انجام شد', 'Done', 'تم') });
}

/**
 * Counts placed widgets of every kind. With none it draws nothing, as there would be nothing to
 * see or refresh.
 */
export function PlacedCount() {
  const t = useTexts();
  const { length: count } = useAtomValue(placedProvider);
  if (count === 0) return null;
  return (
    <div className="flex flex-wrap items-center gap-8">
      <span className="min-w-0 flex-1 basis-[10rem] text-caption text-text-muted">
        {t(
          `${count} ویجت در صفحه‌ی ویجت‌ها`,
          count === 1 ? '1 widget on the widget page' : `${count} widgets on the widget page`,
          `${count} أداة في صفحة الأدوات`,
        )}
      </span>
      <AppButton
        label={t('دیدن', 'See them', 'عرضها')}
        onPress={() => void pushRoute('/widgets')}
        size="xs"
        variant="ghost"
      />
      <AppButton
        icon="refresh"
        label={t('به‌روزرسانی', 'Refresh', 'تحديث')}
        onPress={() => void refresh()}
        size="xs"
        variant="tertiary"
      />
    </div>
  );
}
