// The check against the server: which records does it not have as they stand on this device?
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { dayMs } from '#core/model/day-number.ts';
import { formatNumber } from '#core/model/format.ts';
import { words } from '#core/model/words.ts';
import { now } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { queueAgain, type SyncAuditResult, scanUnsynced, syncStatusProvider } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { HeroCard } from '#core/ui/cards/accent-surfaces.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { AuditRow, queuedText } from './audit-row.tsx';

/**
 * Scans the records of a chosen stretch of time for those the server lacks and lets them be
 * queued. The window becomes a start time, useCheck scans from there and holds the latest result,
 * and Findings shows its figures and rows. Sending everything queues the rows found and then scans
 * again, and a single row reports back through the same check. A sync run that begins or ends also
 * brings a new scan, so the list follows the queue without being asked.
 */
const windowDays = { d30: 30, d90: 90, all: null } as const;
type Window = keyof typeof windowDays;
/**
 * The null of 'all' passes through the && unchanged and stands for no start at all. 'd30' gives
 * the present moment less 30 times dayMs.
 */
function sinceOf(window: Window): number | null {
  const days = windowDays[window];
  return days && now() - days * dayMs;
}

export function SyncAuditScreen() {
  const t = useTexts();
  // 'custom' is kept apart from Window because it has no number of days. It clears the selected
  // segment and lets the date field show since.
  const [window, setWindow] = useState<Window | 'custom'>('d90');
  // Kept in state and not worked out on each render: now() moves on, so a fresh value every time
  // would set off the effect in useCheck again and again.
  const [since, setSince] = useState(() => sinceOf('d90'));
  const [busy, setBusy] = useState(false);
  const { result, check } = useCheck(since);
  const rows = result?.rows ?? [];

  // Sets both states together, so the marked segment and the start of the scan cannot drift apart.
  const choose = (next: Window) => {
    setWindow(next);
    setSince(sinceOf(next));
  };
  // Works on the rows of the render in which the button was pressed. The toast names the count
  // that queueAgain returns, which need not be the number of rows.
  const sendAll = async () => {
    setBusy(true);
    tick('light');
    try {
      const count = await queueAgain(...rows);
      showToast({ kind: 'success', icon: 'cloud_upload', title: queuedText(t, count) });
      // Awaited inside the try, so a failing scan is reported like a failing queueing and the
      // button stays busy until the list is renewed.
      await check();
    } catch (error) {
      showErrorToast(error);
    }
    // Reached after success and failure alike, because the catch does not throw on; otherwise the
    // button would go on loading after an error.
    setBusy(false);
  };

  return (
    <AppPinnedHeaderPage title={t('بررسی همگام‌سازی با سرور', 'Check sync with server', 'التحقق من المزامنة مع الخادم')}>
      <div className="flex flex-col gap-14">
        <SegmentedFilter
          onChanged={choose}
          segments={[
            { key: 'd30', label: t('30 روز', '30 days', '30 يوم') },
            { key: 'd90', label: t('90 روز', '90 days', '90 يوم') },
            { key: 'all', label: t(...words.all) },
          ]}
          selectedKey={window === 'custom' ? null : window}
        />
        <DateField
          label={t('تاریخِ دلخواه', 'Custom date', 'تاريخ مخصص')}
          onChanged={(date) => {
            setWindow('custom');
            // The unary plus turns the date into milliseconds, the same form that sinceOf gives.
            setSince(+date);
          }}
          value={window === 'custom' && since !== null ? new Date(since) : undefined}
        />
        {result ? (
          <Findings onChanged={check} result={result} />
        ) : (
          <div className="flex justify-center py-48">
            <BusySpinner size={32} />
          </div>
        )}
      </div>
      {rows.length > 0 && (
        <div className="sticky bottom-[calc(env(safe-area-inset-bottom)+--spacing(12))] pt-14">
          <AppButton
            fullWidth
            glow
            icon="cloud_sync"
            label={t(`همگام‌سازی همه (${rows.length})`, `Sync all (${rows.length})`, `مزامنة الكل (${rows.length})`)}
            loading={busy}
            onPress={() => void sendAll()}
          />
        </div>
      )}
    </AppPinnedHeaderPage>
  );
}

/** Checks at once, for each new window, and whenever a run of the synchronisation has begun or ended. */
function useCheck(since: number | null) {
  // Undefined until the first scan answers, which is when the screen shows its spinner. Later
  // scans replace the result without clearing it, so the old findings stay in view meanwhile.
  const [result, setResult] = useState<SyncAuditResult>();
  // Reduced to a boolean so that other changes in the status, such as its counts, do not start a
  // scan.
  const isRunning = useAtomValue(syncStatusProvider).phase === 'running';
  // Leaves a rejection to its caller, unlike the scan in the effect, which shows the toast itself;
  // sendAll catches it.
  const check = () => scanUnsynced(since).then(setResult);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a run changes what there is to find
  useEffect(() => {
    // Each run of the effect has its own flag. If the window goes from 90 to 30 days while the
    // first scan is under way, the cleanup clears that scan's flag, and its late answer cannot
    // overwrite the newer one.
    let wanted = true;
    scanUnsynced(since).then((found) => wanted && setResult(found), showErrorToast);
    return () => {
      wanted = false;
    };
  }, [since, isRunning]);
  return { result, check };
}

/**
 * Joins collection and id into the key of a row, since records of two collections might share an
 * id and would then clash in the list. The unsynced figure is the number of rows, so it agrees
 * with the list beneath it.
 */
function Findings({ result, onChanged }: { result: SyncAuditResult; onChanged: () => Promise<void> }) {
  const t = useTexts();
  const { rows, scanned, synced } = result;
  return (
    <>
      <HeroCard padding="flex flex-wrap" seedColor={useColors().success}>
        <Figure count={scanned} icon="list_alt" label={t('بررسی‌شده', 'Scanned', 'تم فحصها')} />
        <Figure count={synced} icon="cloud_done" label={t('همگام', 'Synced', 'متزامن')} />
        <Figure
          count={rows.length}
          icon="cloud_off"
          label={t('همگام‌نشده', 'Unsynced', 'غير متزامن')}
          warning={rows.length > 0}
        />
      </HeroCard>
      {rows.length === 0 ? (
        <EmptyStateView
          icon="cloud_done"
          message={t('هیچ تغییر در انتظاری وجود ندارد.', 'There are no pending changes.', 'لا توجد تغييرات معلّقة.')}
          title={t('همه‌چیز همگام است', 'Everything is synced', 'كل شيء متزامن')}
        />
      ) : (
        <IncrementalListView
          itemBuilder={({ item }) => <AuditRow item={item} onChanged={onChanged} />}
          items={rows.map((item) => ({ id: `${item.collection}:${item.id}`, item }))}
        />
      )}
    </>
  );
}

interface FigureProps {
  icon: IconName;
  count: number;
  label: string;
  warning?: boolean;
}

const Figure = ({ icon, count, label, warning }: FigureProps) => (
  <div className="flex grow basis-92 flex-col items-center gap-4 px-8 py-14 text-center">
    <Icon name={icon} size={20} />
    <p className={`text-title font-bold ${warning ? 'text-warning' : ''}`}>
      {formatNumber(count, { language: useLanguage() })}
    </p>
    <p className="text-caption">{label}</p>
  </div>
);
