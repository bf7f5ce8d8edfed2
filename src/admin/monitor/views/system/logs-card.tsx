// How much room the logs take, and the way to shorten them.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { ReportView } from '../../../common/index.ts';
import { logTitle } from '../../logic/kinds.ts';
import type { LogSize, LogSizes } from '../../logic/reports.ts';
import { bytesText, inText, rowsText } from '../../logic/texts.ts';
import { logSizesProvider } from '../../store/reports.ts';
import { purgeLogs } from '../../store/server.ts';
import { Latin, Row, Rows, TickBox } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { askWhatToKeep } from './purge-sheet.tsx';

/**
 * The sizes are drawn without asking for a permission here; Logs itself leaves out what deletes
 * for those who may not.
 */
export function LogsCard() {
  const { t } = useWriting();
  const title = t('مدیریت گزارش‌ها', 'Logs', 'إدارة السجلات');
  return (
    <TitledCard accentIcon icon="cleaning_services" title={title}>
      <ReportView report={logSizesProvider} title={title}>
        {(sizes) => <Logs sizes={sizes} />}
      </ReportView>
    </TitledCard>
  );
}

/**
 * Holds the ticks and the busy state for the whole list. One row, the chosen logs and all logs go
 * through the same purge function and differ just in the title and the names they pass.
 */
function Logs({ sizes: { tables, totalBytes } }: { sizes: LogSizes }) {
  const writing = useWriting();
  const { t } = writing;
  const mayPurge = useAtomValue(permissionSetProvider).allows('monitor_purge_logs');
  // Ticks are kept by log name, so they outlast a reload of the sizes and may still name a log
  // that is empty by now.
  const [ticked, setTicked] = useState<ReadonlySet<string>>(new Set());
  const [busy, setBusy] = useState(false);
  // A log without a name would stand for all of them.
  const filled = tables.filter(({ name, rows }) => name && rows > 0).map(({ name }) => name);
  // Counting from the filled logs drops stale ticks: with a and b ticked and b empty since, only a
  // is counted and sent.
  const chosen = filled.filter((name) => ticked.has(name));
  // Without the length check a list with nothing to delete would compare 0 with 0 and show the box
  // as ticked. The same value decides what a press does: it clears when all are chosen, and
  // otherwise ticks every filled log, also when some were ticked before.
  const areAllChosen = filled.length > 0 && chosen.length === filled.length;

  // Asks first, then deletes, then tidies the ticks and tells the outcome. Null for names means
  // all logs, so an empty name must not get in here in place of a real one.
  const purge = async (title: string, names: readonly string[] | null) => {
    const days = await askWhatToKeep(title, names);
    // Compared with undefined because 0 is a proper answer: it means that nothing stays. A plain
    // truth test would take it for a cancel.
    if (days === undefined) return;
    // Set only after the answer, so a cancelled sheet leaves the card untouched. While it is set,
    // the tick boxes and the large buttons are disabled and the rows lose their delete button.
    setBusy(true);
    const { rows, done, hasFailed } = await purgeLogs(names, days);
    setBusy(false);
    // Only logs reported as done lose their tick; if a and b were sent and a alone was done, b
    // stays ticked for another go. The updater form reads the ticks as they are after the wait,
    // not those from when purge began.
    setTicked((before) => new Set([...before].filter((name) => !done.includes(name))));
    const count = inText(rows);
    // Both parts can appear together, since some rows may be gone although the purge failed
    // further on. A part that does not apply is false and is filtered out; if neither is left, the
    // toast says that there was nothing to delete.
    const gone = rows > 0 && t(`${count} ردیف پاک شد.`, `${count} rows were deleted.`, `حُذفت ${count} صفوف.`);
    const failure = hasFailed && t('پاک‌سازی ناموفق بود.', 'Not everything could be deleted.', 'تعذّر حذف كل شيء.');
    showToast({
      kind: hasFailed ? 'danger' : 'success',
      title:
        [gone, failure].filter(Boolean).join(' ') ||
        t('چیزی برای پاک کردن نبود.', 'There was nothing to delete.', 'لم يكن هناك ما يُحذف.'),
    });
  };
  const toggle = (name: string) => {
    // A copy is needed because React compares state by identity and would not draw again for the
    // same Set changed in place.
    const next = new Set(ticked);
    // Set.delete tells whether the name was there, so a single call both removes a tick and shows
    // when one has to be added.
    if (!next.delete(name)) next.add(name);
    setTicked(next);
  };
  const count = chosen.length;
  return (
    <>
      <p className="flex flex-wrap justify-between gap-12 pb-8 text-body font-bold">
        {t('حجم همه', 'All together', 'الحجم الكلي')}
        <bdi className="text-primary">{bytesText(totalBytes, writing)}</bdi>
      </p>
      {mayPurge && (
        <TickBox
          disabled={busy || filled.length === 0}
          label={
            count > 0
              ? t(`${count} انتخاب شده`, `${count} chosen`, `المختار ${count}`)
              : t('انتخاب همه', 'Choose all', 'اختيار الكل')
          }
          onChanged={() => setTicked(new Set(areAllChosen ? [] : filled))}
          isTicked={areAllChosen}
        />
      )}
      <Rows>
        {tables.map((log) => (
          <LogRow
            busy={busy}
            isTicked={ticked.has(log.name)}
            key={log.name}
            log={log}
            onPurge={mayPurge && log.name ? (title) => void purge(title, [log.name]) : undefined}
            onTick={() => toggle(log.name)}
          />
        ))}
      </Rows>
      {mayPurge && (
        <div className="flex flex-col gap-8 pt-12">
          {count > 0 && (
            <AppButton
              disabled={busy}
              fullWidth
              icon="delete_outline"
              label={t(`پاک‌سازی ${count} گزارش`, `Shorten ${count} logs`, `حذف القديم من ${count} سجلات`)}
              onPress={() =>
                void purge(
                  t('پاک‌سازی گزارش‌های انتخاب‌شده', 'Shorten the chosen logs', 'حذف القديم من السجلات المختارة'),
                  chosen,
                )
              }
              variant="danger"
            />
          )}
          <AppButton
            disabled={busy}
            fullWidth
            icon="cleaning_services"
            label={t('پاک‌سازی همه‌ی گزارش‌ها', 'Shorten all logs', 'حذف القديم من كل السجلات')}
            loading={busy}
            onPress={() => void purge(t('پاک‌سازی همه‌ی گزارش‌ها', 'Shorten all logs', 'حذف القديم من كل السجلات'), null)}
            variant="outline"
          />
        </div>
      )}
    </>
  );
}

/**
 * The row words the sheet title and hands it to onPurge; the parent has already bound the log name
 * to that callback.
 */
interface LogRowProps {
  log: LogSize;
  busy: boolean;
  isTicked: boolean;
  onTick: () => void;
  /** Absent for who may not. */
  onPurge: ((title: string) => void) | undefined;
}

/**
 * Without onPurge both the tick box and the delete button are left out, which covers a missing
 * permission as well as a log without a name.
 */
function LogRow({ log: { name, rows, pretty }, busy, isTicked, onTick, onPurge }: LogRowProps) {
  const writing = useWriting();
  const { t } = writing;
  const label = t(...logTitle(name));
  const title = t(`پاک‌سازی «${label}»`, `Shorten “${label}”`, `حذف القديم من «${label}»`);
  // A log with no rows keeps its tick box, though disabled, but has no delete button, as there is
  // nothing to remove.
  const isIdle = !busy && rows > 0;
  return (
    <Row
      detail={
        <>
          <Latin>{name}</Latin>
          {` • ${rowsText(rows, writing)}`}
        </>
      }
      leading={onPurge && <TickBox disabled={!isIdle} name={label} onChanged={onTick} isTicked={isTicked} />}
      title={label}
      trailing={
        <>
          <bdi className="text-caption text-text-muted">{pretty}</bdi>
          {onPurge && isIdle && <IconActionButton icon="delete_outline" label={title} onPress={() => onPurge(title)} />}
        </>
      }
    />
  );
}
