// Words that were found together. Those that the assistant learnt can be taken back together, too.
import { formatFixed } from '#core/model/format.ts';
import type { LearntWord, WordStatus } from '#core/model/records/learnt-word.ts';
import { tr, useLanguage, useTexts } from '#core/state/language.ts';
import { useAgo } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { type AppBadgeVariant, StatusChip } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { rejectWord, rollBack } from '../../store/learning.ts';
import { useBusyIds } from '../use-busy-ids.ts';
import { useMayTeach } from '../use-may-teach.ts';
import { statusTexts } from './status-texts.ts';

/**
 * Keyed by WordStatus, so a status added to the type fails to compile until it has a tone here.
 * Rejected and disabled share the neutral tone, and just the chip's label tells them apart.
 */
const tones: Readonly<Record<WordStatus, AppBadgeVariant>> = {
  pending: 'warning',
  approved: 'success',
  rejected: 'neutral',
  disabled: 'neutral',
};

/**
 * The words in batch should all carry this runId. The card doesn't check it, and the rollback
 * sends the runId alone, not the ids of the words shown.
 */
interface BatchCardProps {
  runId: string;
  batch: readonly LearntWord[];
  onApprove: (word: LearntWord) => void;
}

/**
 * Approving is handed up through onApprove because the tab owns the waiting dialog and the result
 * sheet, while rejecting and rolling back are done here. The approve and reject buttons need a
 * pending word, the rollback button at least one approved word in the batch, and all of them need
 * mayTeach.
 */
export function BatchCard({ runId, batch, onApprove }: BatchCardProps) {
  const t = useTexts();
  const ago = useAgo();
  const mayTeach = useMayTeach();
  const busy = useBusyIds();
  // The first word's time stands for the whole batch. The default covers an empty batch: createdAt
  // is then null and the card has no subtitle, where plain destructuring of undefined would throw.
  const [{ createdAt } = { createdAt: null }] = batch;
  const count = batch.length;
  // Asks first, then rolls back the whole run. A refusal in the sheet ends it before anything is
  // sent.
  const takeBack = async () => {
    if (!(await isSure())) return;
    // The fixed key 'rollback' shares one busy set with the word ids, so the batch button and the
    // reject buttons show their waiting separately.
    const answer = await busy.during('rollback', () => rollBack(runId));
    if (!answer.ok) return showErrorToast(answer.error);
    // The number comes from the answer, not from batch.length, as pending and rejected words may
    // be in the batch too.
    const back = answer.value;
    showToast({
      kind: 'success',
      title: tr(`${back} واژه برگردانده شد`, `${back} words rolled back`, `أُلغيت ${back} كلمة`),
    });
  };
  // Speaks up only on failure; a rejection that worked shows no toast.
  const reject = async ({ id }: LearntWord) => {
    // The word's id is the busy key, so the spinner appears on this word's button and not on its
    // neighbours'.
    const answer = await busy.during(id, () => rejectWord(id));
    if (!answer.ok) showErrorToast(answer.error);
  };
  return (
    <TitledCard
      subtitle={createdAt ? ago(createdAt) : undefined}
      title={t(`دسته‌ای با ${count} پیشنهاد`, `A batch of ${count} proposals`, `دفعة من ${count} اقتراح`)}
    >
      <div className="flex flex-col gap-10">
        {batch.map((word) => (
          <div className="flex flex-col gap-8 rounded-12 bg-surface-muted p-12" key={word.id}>
            <div className="flex items-start justify-between gap-8">
              <p className="min-w-0 text-body-large font-bold wrap-anywhere">
                «{word.word}» · <bdi>{word.intent}</bdi>
              </p>
              <StatusChip label={t(...statusTexts[word.status])} variant={tones[word.status]} />
            </div>
            <p className="text-caption text-text-muted">
              <Figures word={word} />
            </p>
            {mayTeach && word.status === 'pending' && (
              <div className="flex flex-wrap gap-8">
                <AppButton
                  icon="check"
                  label={t('تأیید', 'Approve', 'موافقة')}
                  onPress={() => onApprove(word)}
                  size="sm"
                />
                <AppButton
                  icon="close"
                  label={t('رد', 'Reject', 'رفض')}
                  loading={busy.has(word.id)}
                  onPress={() => void reject(word)}
                  size="sm"
                  variant="ghost"
                />
              </div>
            )}
          </div>
        ))}
        {mayTeach && batch.some(({ status }) => status === 'approved') && (
          <AppButton
            icon="undo"
            label={t('برگرداندن این دسته', 'Roll back this batch', 'التراجع عن هذه الدفعة')}
            loading={busy.has('rollback')}
            onPress={() => void takeBack()}
            size="sm"
            variant="outline"
          />
        )}
      </div>
    </TitledCard>
  );
}

/**
 * A component of its own that returns plain text, which lets it call the language hooks once for
 * each word; hooks may not be called inside the map in BatchCard.
 */
function Figures({ word: { support, distinctUsers, precision } }: { word: LearntWord }) {
  const t = useTexts();
  const exact = formatFixed(precision, 2, useLanguage());
  return t(
    `پشتیبانی ${support}، ${distinctUsers} کاربر، دقت ${exact}`,
    `Support ${support}, ${distinctUsers} users, precision ${exact}`,
    `الدعم ${support}، ${distinctUsers} مستخدمين، الدقة ${exact}`,
  );
}

/**
 * A function and not a constant, so tr picks the language at the moment of the press instead of
 * when the module loads.
 */
const isSure = () =>
  showConfirmSheet({
    title: tr('این دسته برگردانده شود؟', 'Roll back this batch?', 'هل تريد التراجع عن هذه الدفعة؟'),
    message: tr(
      'دستیار همه‌ی واژه‌های تأییدشده‌ی این دسته را فراموش می‌کند. آنچه همکارانت نوشته‌اند می‌ماند.',
      'The assistant forgets every approved word of this batch. What colleagues wrote stays.',
      'ينسى المساعد كل كلمة معتمَدة في هذه الدفعة. ويبقى ما كتبه الزملاء.',
    ),
    confirmLabel: tr('برگرداندن این دسته', 'Roll back this batch', 'التراجع عن هذه الدفعة'),
    destructive: true,
  });
