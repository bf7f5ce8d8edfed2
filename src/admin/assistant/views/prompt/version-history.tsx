// What the office has told the models before. Any of it can be made live again.
import type { ApiResult } from '#core/network/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { useAgo } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ShowMoreList } from '#core/ui/lists/show-more.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import type { Version } from '../../store/prompt.ts';
import { useBusyIds } from '../use-busy-ids.ts';
import { useMayTeach } from '../use-may-teach.ts';

interface VersionHistoryProps {
  versions: readonly Version[];
  /**
   * Failure is expected as a result with ok false, which restore turns into a toast. The value of
   * a success is ignored, hence unknown.
   */
  onRestore: (id: string) => Promise<ApiResult<unknown>>;
}

export function VersionHistory({ versions, onRestore }: VersionHistoryProps) {
  const t = useTexts();
  const ago = useAgo();
  const mayTeach = useMayTeach();
  // Waiting is tracked by version id, so one row's spinner doesn't touch the buttons of the
  // others.
  const busy = useBusyIds();
  // The id is marked only after the confirmation, so a refused sheet leaves no trace on the row.
  const restore = async (id: string) => {
    if (!(await isSure())) return;
    // during unmarks the id in a finally block, so the spinner ends whether the work succeeds, is
    // refused or throws. The toast follows once the row is free again.
    const answer = await busy.during(id, () => onRestore(id));
    // Returning here keeps the success toast from following the error.
    if (!answer.ok) return showErrorToast(answer.error);
    showToast({ kind: 'success', title: tr('نسخه بازگردانده شد', 'Version restored', 'استُعيدت النسخة') });
  };
  const title = t('تاریخچه‌ی نسخه‌ها', 'Version history', 'سجل النسخ');
  return (
    <TitledCard title={title}>
      {versions.length === 0 && (
        <EmptyNotice title={t('هنوز نسخه‌ای ذخیره نشده.', 'No version saved yet.', 'لم تُحفظ أي نسخة بعد.')} />
      )}
      <ShowMoreList collapsedCount={5}>
        {versions.map(({ id, note, enabled, createdAt }) => (
          <div className="mb-10 flex flex-wrap items-center gap-8 rounded-12 bg-surface-muted p-12" key={id}>
            <div className="whole-words">
              <p className="text-body font-bold wrap-anywhere">
                <bdi>{note || t('بدون یادداشت', 'Without a note', 'دون ملاحظة')}</bdi>
              </p>
              {createdAt && <p className="pt-4 text-caption text-text-muted">{ago(createdAt)}</p>}
            </div>
            {enabled && <StatusChip label={t('زنده', 'Live', 'مفعّلة')} variant="success" />}
            {!enabled && mayTeach && (
              <AppButton
                icon="restore"
                label={t('بازگرداندن', 'Restore', 'استعادة')}
                loading={busy.has(id)}
                onPress={() => void restore(id)}
                size="sm"
                variant="outline"
              />
            )}
          </div>
        ))}
      </ShowMoreList>
    </TitledCard>
  );
}

/**
 * Not the same question as the sheet for saving: it also tells that the version being replaced
 * stays in the history, so restoring doesn't lose it.
 */
const isSure = () =>
  showConfirmSheet({
    title: tr('این نسخه زنده شود؟', 'Make this version live?', 'تفعيل هذه النسخة؟'),
    message: tr(
      'نسخه‌ی فعلی پیوست با این جایگزین می‌شود؛ خود نسخه‌ی فعلی هم در تاریخچه می‌ماند.',
      'The current addendum is replaced by this one; the current version stays in the history.',
      'يُستبدل الملحق الحالي بهذه النسخة؛ وتبقى النسخة الحالية في السجل.',
    ),
    confirmLabel: tr('بازگرداندن', 'Restore', 'استعادة'),
  });
