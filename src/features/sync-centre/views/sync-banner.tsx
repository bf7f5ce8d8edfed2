// Stands over lists of records while some of them cannot reach the server or were refused; a tap leads to the sync centre.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { isCutOffProvider } from '#core/live/connection-status.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { syncStatusProvider } from '#core/storage/index.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { tick } from '#core/ui/theme/motion.ts';

/**
 * Watches the sync status and whether the device is cut off, and shows one line of text or nothing
 * at all. Failures take precedence in text, icon and colour: with 2 failed and 5 pending it speaks
 * only of the 2, in the danger colour.
 */
export function SyncBanner() {
  const t = useTexts();
  const { pending, failed } = useAtomValue(syncStatusProvider);
  const isCutOff = useAtomValue(isCutOffProvider);
  // Changes that merely wait are no cause for a banner while the server can be reached: 3 pending
  // give nothing then, and a warning once cut off. One failure is enough in either state.
  if (failed === 0 && !(isCutOff && pending > 0)) return null;
  // Past the check above, failed being 0 means that pending is above 0, so the second text never
  // speaks of 0 items.
  const text =
    failed > 0
      ? t(`${failed} مورد در همگام‌سازی خطا داشت`, `${failed} items failed to sync`, `تعذّرت مزامنة ${failed} عنصر`)
      : t(
          `${pending} مورد هنوز با سرور همگام نشده`,
          `${pending} items not yet synced with the server`,
          `بانتظار الإرسال: ${pending} عنصر`,
        );
  return (
    <div className="grid grid-rows-[1fr] transition-[grid-template-rows] duration-220 starting:grid-rows-[0fr]">
      <div className="min-h-0 overflow-hidden">
        <Button
          className={`mb-12 flex w-full items-center gap-10 rounded-12 border px-12 py-10 text-start ${failed > 0 ? 'border-danger/30 bg-danger/10 text-danger' : 'border-warning/30 bg-warning/10 text-warning'}`}
          onPress={() => {
            tick();
            void pushRoute('/app/sync-center');
          }}
        >
          <Icon name={failed > 0 ? 'error_outline' : 'sync'} size={20} />
          <span className="whole-words text-body font-bold">{text}</span>
          <Icon name="chevron_right" size={20} />
        </Button>
      </div>
    </div>
  );
}
