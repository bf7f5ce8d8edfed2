// The models that draw, in the order in which they are asked.
import { useAtom } from 'jotai';
import { useState } from 'react';
import { deletionOf } from '#admin/common/index.ts';
import { useLongRequest, Waiting } from '#admin/editor/index.ts';
import { AnswerView } from '#core/live/answer-view.tsx';
import { ArticleImageModel } from '#core/model/records/article-image-model.ts';
import { words } from '#core/model/words.ts';
import type { ApiResult } from '#core/network/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { ReorderableList } from '#core/ui/lists/reorderable-list.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import {
  addImageModel,
  editImageModel,
  imageModelsProvider,
  imageModelTable,
  orderImageModels,
  type TestResult,
  testImageModel,
} from '../../store/service.ts';
import { ConnectionResult } from './connection-test.tsx';

/**
 * Reordering, switching and adding pass through the helper below, which ends by fetching the list
 * again. Deleting goes its own way, through deleteWithUndo in the row.
 */
export function ImageModels() {
  const t = useTexts();
  // The list is not copied into local state: rows are drawn from this snapshot, so a change shows
  // once the snapshot does.
  const [models, renew] = useAtom(imageModelsProvider);
  /** The list is as the server has it before anybody goes on. */
  const after = async (change: Promise<ApiResult<unknown>>) => {
    // The request is already under way when its promise arrives here, so this waits for a change
    // but does not queue one behind another. A failure is expected as an answer without ok; a
    // rejected promise would skip the toast and the renewal.
    const answer = await change;
    // There is no early return after a failure: the list is renewed all the same, so that switches
    // and order show what the server holds, not what was tried.
    if (!answer.ok) showErrorToast(answer.error);
    await renew('now');
    // Tells the caller whether the change was accepted, not whether the renewal worked. NewModel
    // needs this to decide if its fields may be emptied.
    return answer.ok;
  };
  // A move sends the ids of the whole list in their new order, not just the moved one: with rows
  // a, b, c and c dragged to the top, the ids of c, a, b go out. The drag handle is made by
  // ReorderableList and has to be placed in the row by the render function.
  return (
    <div className="flex flex-col gap-14">
      <AnswerView
        notOfferedText={t('فهرستی نیست', 'No list', 'لا توجد قائمة')}
        onRetry={() => void renew('now')}
        snapshot={models}
      >
        {(list) =>
          list.length === 0 ? (
            <EmptyNotice title={t('هنوز مدلی اضافه نشده', 'No model added yet', 'لم يُضف أي نموذج بعد')} />
          ) : (
            <ReorderableList
              items={list}
              nameOf={({ model }) => model}
              onReordered={(next) => after(orderImageModels(next.map(({ id }) => id)))}
            >
              {(model, handle) => (
                <div className="flex items-start gap-4 rounded-16 bg-surface-muted py-10 ps-4 pe-12">
                  {handle}
                  <ModelRow after={after} model={model} />
                </div>
              )}
            </ReorderableList>
          )
        }
      </AnswerView>
      <NewModel onAdd={(model, rendersText) => after(addImageModel(model, rendersText))} />
    </div>
  );
}

/**
 * Has a variant for just the two statuses that count as checked, so it must not be indexed before
 * isChecked has been tested.
 */
const checks = { ok: 'success', failed: 'danger' } as const;

interface ModelRowProps {
  model: ArticleImageModel;
  /**
   * Resolves after the list has been renewed, with true if the change was accepted.
   */
  after: (change: Promise<ApiResult<unknown>>) => Promise<boolean>;
}

/**
 * Holds no state of its own. Both switches show the values of the record, so a flipped switch
 * rests on the answer of the server and the renewed list.
 */
function ModelRow({ model, after }: ModelRowProps) {
  const t = useTexts();
  const { id, enabled, rendersText, lastCheckStatus } = model;
  // Any status other than these two counts as untested and gets the neutral chip. Naming both
  // values also narrows the type, which lets the status index the table of variants.
  const isChecked = lastCheckStatus === 'ok' || lastCheckStatus === 'failed';
  // The part of a record description that deletionOf takes to prepare the commit given to
  // deleteWithUndo. The table name is shared with the store, so that both speak of the same list.
  const records = { path: 'admin/article/ai/image-model', record: ArticleImageModel, table: imageModelTable };
  // Each switch sends only its own field, so turning a model on does not write back a rendersText
  // that may have changed meanwhile. The test opens in a sheet with its own request state, apart
  // from the row.
  return (
    <div className="flex min-w-0 grow flex-col gap-6">
      <div className="flex items-center gap-8">
        <bdi className="min-w-0 grow truncate text-body-large font-bold">{model.model}</bdi>
        <StatusChip
          label={
            !isChecked
              ? t('آزمایش‌نشده', 'Untested', 'غير مُختبَر')
              : lastCheckStatus === 'ok'
                ? t('موفق', 'Passed', 'ناجح')
                : t('ناموفق', 'Failed', 'فاشل')
          }
          variant={isChecked ? checks[lastCheckStatus] : 'neutral'}
        />
      </div>
      <SwitchRow
        onChanged={(next) => void after(editImageModel(id, { enabled: next }))}
        title={t('روشن', 'On', 'مفعّل')}
        value={enabled}
      />
      <SwitchRow
        onChanged={(next) => void after(editImageModel(id, { rendersText: next }))}
        title={t('فارسی می‌نویسد', 'Writes Persian text', 'يكتب نصًا فارسيًا')}
        value={rendersText}
      />
      <div className="flex flex-wrap gap-8">
        <AppButton
          icon="bolt"
          label={t('تست', 'Test', 'اختبار')}
          onPress={() => void showAppSheet<void>(() => <TestSheet model={model} />)}
          size="sm"
          variant="outline"
        />
        <AppButton
          icon="delete"
          label={t(...words.delete)}
          onPress={() =>
            deleteWithUndo({
              ids: [id],
              message: tr('مدل حذف شد', 'Model deleted', 'حُذف النموذج'),
              commit: deletionOf(records, id),
            })
          }
          size="sm"
          variant="ghost"
        />
      </div>
    </div>
  );
}

/** Lets the model draw something. */
function TestSheet({ model: { id, rendersText } }: { model: ArticleImageModel }) {
  const t = useTexts();
  // The test starts on a press, not when the sheet opens. While since is set, the start button is
  // replaced by the waiting line with its cancel button.
  const { since, value, error, run, cancel } = useLongRequest<TestResult>();
  // The picture has to be bare base64 of a PNG, because the data prefix is added here. A failed
  // request is recast as a TestResult so that it looks like a failed test: an error with the
  // message 'busy' shows 'busy', one without a message becomes '' and falls back to 'Connection
  // failed'. The latency of 0 is never shown, as ok is false.
  return (
    <AppSheetFrame title={t('تست مدل تصویر', 'Test an image model', 'اختبار نموذج صور')}>
      <div className="flex flex-col gap-12">
        {rendersText && (
          <p className="text-caption text-text-muted">
            {t(
              'این مدل متن می‌نویسد؛ در نمونه باید «وارنو» به رنگ سبز خوانده شود.',
              'This model renders text: the sample should show the word “وارنو” in green.',
              'يكتب هذا النموذج نصًا؛ يجب أن تظهر «وارنو» بالأخضر في العينة.',
            )}
          </p>
        )}
        {since === undefined ? (
          <AppButton
            fullWidth
            icon="bolt"
            label={t('شروع تست', 'Start the test', 'ابدأ الاختبار')}
            onPress={() => void run((options) => testImageModel(id, options))}
          />
        ) : (
          <Waiting label={t('در حال کشیدن…', 'Drawing…', 'جارٍ الرسم…')} onCancel={cancel} since={since} />
        )}
        {value?.picture && (
          <img
            alt={t('نمونه', 'Sample', 'عينة')}
            className="aspect-square w-full rounded-16 object-cover"
            src={`data:image/png;base64,${value.picture}`}
          />
        )}
        {value && <ConnectionResult result={value} />}
        {error && (
          <ConnectionResult
            result={{ ok: false, latencyMs: 0, picture: '', error: 'message' in error ? (error.message ?? '') : '' }}
          />
        )}
      </div>
    </AppSheetFrame>
  );
}

/**
 * Keeps what is typed to itself until onAdd is called, so renewing the list above does not touch a
 * half-typed id.
 */
function NewModel({ onAdd }: { onAdd: (model: string, rendersText: boolean) => Promise<boolean> }) {
  const t = useTexts();
  const [model, setModel] = useState('');
  const [rendersText, setRendersText] = useState(false);
  const [isBusy, setBusy] = useState(false);
  // An id typed as ' abc ' is sent as 'abc'. The button shows its loading state until onAdd has
  // settled, which includes the renewal of the list, so the new row can be there by the time the
  // button is free.
  const add = async () => {
    setBusy(true);
    const isAdded = await onAdd(model.trim(), rendersText);
    setBusy(false);
    // After a refusal the typed id and the switch stay as they are, ready to be corrected and sent
    // again.
    if (!isAdded) return;
    setModel('');
    setRendersText(false);
  };
  // An id of blanks alone trims to nothing and keeps the button disabled.
  return (
    <div className="flex flex-col gap-8">
      <AppTextField
        autoComplete="off"
        label={t('شناسه‌ی مدل', 'Model id', 'معرّف النموذج')}
        onChanged={setModel}
        textDirection="ltr"
        value={model}
      />
      <SwitchRow
        onChanged={setRendersText}
        subtitle={t(
          'می‌تواند در تصویر فارسی خوانا بنویسد.',
          'This model can render legible Persian text inside the image.',
          'يمكنه كتابة نص فارسي مقروء داخل الصورة.',
        )}
        title={t('فارسی می‌نویسد', 'Writes Persian text', 'يكتب نصًا فارسيًا')}
        value={rendersText}
      />
      <AppButton
        disabled={!model.trim()}
        icon="add"
        label={t(...words.add)}
        loading={isBusy}
        onPress={() => void add()}
        variant="light"
      />
    </div>
  );
}
