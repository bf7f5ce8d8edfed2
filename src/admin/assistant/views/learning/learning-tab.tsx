// Words that people explained by choosing what they meant. Nothing is learnt before the office says so.
import { useState } from 'react';
import { NumberField, ReportView } from '#admin/common/index.ts';
import type { LearntWord, WordStatus } from '#core/model/records/learnt-word.ts';
import { words } from '#core/model/words.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { BusyDialog } from '#core/ui/messages/busy-dialog.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { approveWord, findWords, wordsProvider } from '../../store/learning.ts';
import { useMayTeach } from '../use-may-teach.ts';
import { ApprovalSheet } from './approval-sheet.tsx';
import { BatchCard } from './batch-card.tsx';
import { statusTexts } from './status-texts.ts';

/**
 * The chosen status picks the report, and its words are grouped by runId into one card for each
 * run. Map.groupBy keeps the order of first appearance: words of runs A, B, A give card A with two
 * words, then card B with one. A card therefore counts just the words which the current report
 * returned, so the same run can show another count under another filter.
 */
export function LearningTab() {
  const t = useTexts();
  const mayTeach = useMayTeach();
  // The empty string means every status. The filter needs a real key, so it is shown as 'all'
  // there and turned back into '' when chosen. The tab opens on pending, the words that wait for a
  // decision.
  const [status, setStatus] = useState<WordStatus | ''>('pending');
  // One flag for the whole tab, not one for each word: the dialog it opens belongs to the tab,
  // whichever card started the approval.
  const [isApproving, setApproving] = useState(false);
  // Passed down to the cards, which know the word but not what follows its approval.
  const approve = async ({ id }: LearntWord) => {
    setApproving(true);
    const answer = await approveWord(id);
    // Cleared before the outcome is looked at, so the busy dialog goes away on failure as well and
    // doesn't stay up together with the result sheet.
    setApproving(false);
    if (!answer.ok) return showErrorToast(answer.error);
    // The sheet isn't awaited, so approve ends as soon as it has been asked for.
    void showAppSheet(() => <ApprovalSheet approval={answer.value} />);
  };
  return (
    <div className="flex flex-col gap-16">
      <TitledCard
        accentIcon
        icon="auto_awesome"
        subtitle={t(
          'وقتی دستیار واژه‌ای را نمی‌شناسد و مردم منظورشان را انتخاب می‌کنند، آن واژه اینجا پیشنهاد می‌شود. تا تأیید نکنی، چیزی عوض نمی‌شود.',
          'When the assistant doesn’t know a word and people choose what they meant, that word is proposed here. Nothing changes until you approve it.',
          'حين لا يعرف المساعد كلمة ويختار الناس ما قصدوه، تُقترح تلك الكلمة هنا. لا شيء يتغير حتى توافق.',
        )}
        title={t('استخراج خودکار واژه‌ها', 'Automatic word mining', 'استخراج تلقائي للكلمات')}
      >
        {mayTeach && <Search onFound={() => setStatus('pending')} />}
      </TitledCard>
      <SegmentedFilter
        expand={false}
        label={t('وضعیت', 'Status', 'الحالة')}
        onChanged={(key) => setStatus(key === 'all' ? '' : key)}
        segments={[
          ...(Object.keys(statusTexts) as WordStatus[]).map((key) => ({ key, label: t(...statusTexts[key]) })),
          { key: 'all' as const, label: t(...words.all) },
        ]}
        selectedKey={status || 'all'}
      />
      <ReportView report={wordsProvider(status)} title={t('یادگیری', 'Learning', 'التعلّم')}>
        {(found) =>
          found.length === 0 ? (
            <EmptyStateView
              icon="auto_awesome"
              message={
                mayTeach && status === 'pending'
                  ? t(
                      'با دکمه‌ی «پیشنهاد تازه» یک دور استخراج اجرا کن.',
                      'Run a mining batch with the “New proposal” button.',
                      'شغّل دفعة استخراج بزر «اقتراح جديد».',
                    )
                  : t('در این وضعیت چیزی نیست.', 'Nothing has this status.', 'لا شيء بهذه الحالة.')
              }
              title={t('پیشنهادی نیست', 'No proposals', 'لا توجد اقتراحات')}
            />
          ) : (
            <div className="flex flex-col gap-16">
              {[...Map.groupBy(found, ({ runId }) => runId)].map(([runId, batch]) => (
                <BatchCard batch={batch} key={runId} onApprove={(word) => void approve(word)} runId={runId} />
              ))}
            </div>
          )
        }
      </ReportView>
      {isApproving && (
        <BusyDialog
          message={t('در حال تأیید…', 'Approving…', 'جارٍ الموافقة…')}
          note={t(
            'آزمون کامل مسیریابی دارد دوباره اجرا می‌شود.',
            'The full routing evaluation is running again.',
            'يُعاد تشغيل تقييم التوجيه الكامل.',
          )}
        />
      )}
    </div>
  );
}

/**
 * Serves both as the field's first value and as the fallback when the field holds no usable
 * number.
 */
const usualUsers = 2;

/**
 * Starts a mining run and reports its figures. It is rendered only for those who may teach, and it
 * leaves the filter to its parent through onFound.
 */
function Search({ onFound }: { onFound: () => void }) {
  const t = useTexts();
  // null is the emptied field. It is kept as it is, so the field can stay blank while somebody
  // types a new number.
  const [minUsers, setMinUsers] = useState<number | null>(usualUsers);
  const [isBusy, setBusy] = useState(false);
  // The button shows its spinner from the call until the answer, whether that is a success or an
  // error.
  const run = async () => {
    setBusy(true);
    // Only a positive number is sent as typed: 5 stays 5, while null, 0 and -1 all become 2.
    const answer = await findWords(minUsers && minUsers > 0 ? minUsers : usualUsers);
    setBusy(false);
    if (!answer.ok) return showErrorToast(answer.error);
    // The toast leads with the proposals, and its subtitle says how many questions and unknown
    // words they came from. A run that yields 0 proposals still counts as a success and says so.
    const { traces, grouped, proposals } = answer.value;
    showToast({
      kind: 'success',
      title: tr(`${proposals} پیشنهاد تازه`, `${proposals} new proposals`, `${proposals} اقتراح جديد`),
      subtitle: tr(
        `از ${traces} سؤال، ${grouped} واژه‌ی ناشناخته`,
        `${grouped} unknown words in ${traces} questions`,
        `${grouped} كلمة مجهولة في ${traces} سؤال`,
      ),
    });
    // Reached only after a run that worked. The parent then switches to pending, so the new
    // proposals aren't hidden behind another filter; after an error the filter stays where it was.
    onFound();
  };
  return (
    <div className="flex flex-wrap items-center gap-10">
      <div className="w-120">
        <NumberField label={t('حداقل کاربر', 'Min users', 'أقل عدد')} onChanged={setMinUsers} value={minUsers} />
      </div>
      <div className="min-w-0 grow">
        <AppButton
          fullWidth
          icon="play_arrow"
          label={t('پیشنهاد تازه', 'New proposal', 'اقتراح جديد')}
          loading={isBusy}
          onPress={() => void run()}
        />
      </div>
    </div>
  );
}
