// What the assistant knows from the office, and what it would find of it for a question.
import { useState } from 'react';
import { openRecordForm, RecordList, useRecords } from '#admin/common/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { shareFile } from '#core/ui/messages/sharing.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { buildVectors, exportKnowledge } from '../../store/knowledge.ts';
import { useMayTeach } from '../use-may-teach.ts';
import { openImport } from './import-sheet.tsx';
import { knowledge } from './records.tsx';
import { RetrievalCard } from './retrieval-card.tsx';

/**
 * Everyone who sees the tab can test the retrieval and read the list. Without the right to teach,
 * the actions are left out and rows get no press handler, so the form can't be opened from here.
 */
export function KnowledgeTab() {
  const list = useRecords(knowledge);
  const mayTeach = useMayTeach();
  return (
    <RecordList
      header={
        <div className="flex flex-col gap-14 pb-14">
          <RetrievalCard />
          {mayTeach && <Actions />}
        </div>
      }
      list={list}
      onPress={mayTeach ? (item) => void openRecordForm(knowledge, item) : undefined}
      records={knowledge}
    />
  );
}

/**
 * The buttons for those who may teach. Only the building of vectors keeps a state here, to show
 * that it is running; the others just start something and drop its promise.
 */
function Actions() {
  const t = useTexts();
  const [isBuilding, setBuilding] = useState(false);
  const build = async () => {
    // Asked before the button is set to loading, so it doesn't look busy while the question is
    // open. A refusal ends here with nothing sent.
    if (!(await isSureToBuild())) return;
    setBuilding(true);
    const answer = await buildVectors();
    // Reset before the answer is looked at, so that a reported failure also frees the button for
    // another try.
    setBuilding(false);
    // On failure the toast is the only outcome; the counts below exist only in a successful
    // answer.
    if (!answer.ok) return showErrorToast(answer.error);
    const { embedded, skipped } = answer.value;
    // Names both counts, since rows may be left out: 12 embedded and 3 skipped reads "12 embedded,
    // 3 skipped".
    showToast({
      kind: 'success',
      title: tr(
        `${embedded} ردیف برداری شد، ${skipped} رد شد`,
        `${embedded} embedded, ${skipped} skipped`,
        `ضُمّن ${embedded}، وتُخطّي ${skipped}`,
      ),
    });
  };
  return (
    <div className="flex flex-wrap gap-8">
      <AppButton
        icon="add"
        label={t('دانش تازه', 'New knowledge', 'معرفة جديدة')}
        onPress={() => void openRecordForm(knowledge)}
      />
      <AppButton
        icon="upload_file"
        label={t('درون‌ریزی', 'Import', 'استيراد')}
        onPress={() => void openImport()}
        variant="outline"
      />
      <AppButton
        icon="download"
        label={t('خروجی CSV', 'Export CSV', 'تصدير CSV')}
        onPress={() => void shareTable()}
        variant="outline"
      />
      <AppButton
        icon="auto_awesome"
        label={t('ساخت بردارها', 'Build vectors', 'بناء المتجهات')}
        loading={isBuilding}
        onPress={() => void build()}
        variant="outline"
      />
    </div>
  );
}

/**
 * A function and not a constant, so the texts are worked out at each call and follow a language
 * that was changed in the meantime. Resolves to what the confirm sheet answers, which build only
 * checks for truth.
 */
const isSureToBuild = () =>
  showConfirmSheet({
    title: tr('ساخت بردارهای دانش', 'Build knowledge vectors', 'بناء متجهات المعرفة'),
    message: tr(
      'برای همه‌ی ردیف‌هایی که هنوز برداری نشده‌اند بردار ساخته می‌شود.',
      'Vectors are built for every row that isn’t embedded yet.',
      'ستُبنى متجهات لكل صف لم يُضمَّن بعد.',
    ),
    confirmLabel: tr('ساخت بردارها', 'Build vectors', 'بناء المتجهات'),
  });

/**
 * Fetches the whole export first and wraps it in a File in memory, as sharing needs a name and a
 * type. A failed export shows its error and never reaches the share step.
 */
async function shareTable() {
  const answer = await exportKnowledge();
  if (!answer.ok) return showErrorToast(answer.error);
  await shareFile(new File([answer.value], 'assistant-knowledge.csv', { type: 'text/csv' }));
}
