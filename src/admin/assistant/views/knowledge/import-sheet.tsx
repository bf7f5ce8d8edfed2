// Takes in questions and answers that somebody has written elsewhere. First it shows what would become of them.
import { useState } from 'react';
import { beingSure, Labelled } from '#admin/common/index.ts';
import { equal } from '#core/model/equal.ts';
import type { Texts } from '#core/model/language.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { ShowMoreList } from '#core/ui/lists/show-more.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { notYet } from '#core/ui/messages/use-saving.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { type ImportResult, importKnowledge, type Pasted } from '../../store/knowledge.ts';

/**
 * Opens the sheet anew each time, so text, tags and preview start empty. The caller gets back what
 * showAppSheet returns.
 */
export const openImport = () => showAppSheet<ImportResult>(() => <ImportSheet />);

/**
 * Takes the text function as an argument because it is used in two places: Rows passes the t of
 * its hook, while the toast after saving is made outside of drawing and passes tr.
 */
const summary = (t: Texts, { created, updated, skipped }: ImportResult) =>
  t(
    `${created} ایجاد، ${updated} به‌روزرسانی، ${skipped} رد شد`,
    `${created} created, ${updated} updated, ${skipped} skipped`,
    `أُنشئ ${created}، وحُدّث ${updated}، وتُخطّي ${skipped}`,
  );

/** What the server said of just this text. */
interface Preview {
  /**
   * The format and content that were sent, kept to be compared with what the form holds now.
   */
  readonly of: Pasted;
  /**
   * What the trial run returned. It has the same shape as the result of a real import, so summary
   * can word both.
   */
  readonly result: ImportResult;
}

/**
 * One save button does two steps. The first press asks for a trial run and shows its rows; the
 * next press, with that preview still valid, imports for good. Which step is due follows from
 * shown alone, and the label of the button is chosen by the same value.
 */
function ImportSheet() {
  const t = useTexts();
  const [pasted, setPasted] = useFormState<Pasted>({ format: 'csv', content: '' });
  const [tags, setTags] = useState('');
  const [preview, setPreview] = useState<Preview>();
  // The preview is never cleared but compared on each draw. Once format or content differs from
  // what was sent, shown is undefined, the rows disappear and the button goes back to previewing,
  // so text that was changed after its preview is not imported unseen.
  const shown = preview && equal(preview.of, pasted) ? preview.result : undefined;
  const contentLabel = t('محتوا', 'Content', 'المحتوى');
  const formatLabel = t('قالب', 'Format', 'الصيغة');
  return (
    <FormSheet<ImportResult>
      missing={pasted.content.trim() ? [] : [contentLabel]}
      onSaved={(result) => showToast({ kind: 'success', title: summary(tr, result) })}
      save={async (signal) => {
        // The third argument asks for a trial run: it is true while there is no valid preview and
        // false for the real import. The signal is spread in last, so it wins over one that the
        // options might carry.
        const answer = await beingSure((options) => importKnowledge(pasted, tags, !shown, { ...options, signal }));
        // This is no answer from the server and has to be passed on before dataOrThrow tries to
        // read it as one.
        if (answer === notYet) return notYet;
        // A failure leaves save here as an exception, so that neither a preview is stored nor a
        // success reported.
        const result = dataOrThrow(answer);
        // Only the real import returns a result, which then reaches onSaved and its toast.
        if (shown) return result;
        // pasted is the value this call was started with. If the text was changed while the
        // request ran, the stored preview no longer matches it and stays hidden.
        setPreview({ of: pasted, result });
        // A trial run has saved nothing, so the form must not take it for done.
        return notYet;
      }}
      saveLabel={shown ? t('درون‌ریزی نهایی', 'Import now', 'استيراد الآن') : t('پیش‌نمایش', 'Preview', 'معاينة')}
      title={t('درون‌ریزی دانش', 'Import knowledge', 'استيراد المعرفة')}
    >
      <Labelled label={formatLabel}>
        <SegmentedFilter
          label={formatLabel}
          onChanged={(format) => setPasted((held) => ({ ...held, format }))}
          segments={[
            { key: 'csv', label: 'CSV' },
            { key: 'json', label: 'JSON' },
            { key: 'qa', label: t('پرسش‌وپاسخ', 'Q&A', 'سؤال وجواب') },
          ]}
          selectedKey={pasted.format}
        />
      </Labelled>
      <AppTextField
        hint={t('متن را اینجا جای‌گذاری کن', 'Paste the content here', 'الصق المحتوى هنا')}
        label={contentLabel}
        maxLines={8}
        minLines={4}
        onChanged={(content) => setPasted((held) => ({ ...held, content }))}
        value={pasted.content}
      />
      <AppTextField
        label={t('برچسب (برای همه‌ی ردیف‌ها)', 'Tag (applied to every row)', 'وسم (لكل الصفوف)')}
        onChanged={setTags}
        value={tags}
      />
      {shown && <Rows result={shown} />}
    </FormSheet>
  );
}

/**
 * Lists what happens, or would happen, to each row. The line number is the key, so it has to be
 * unique within a result; it also stands in as "#7" for a row 7 without a question. An error
 * replaces the action text.
 */
function Rows({ result }: { result: ImportResult }) {
  const t = useTexts();
  // An action without an entry here is shown by its own name instead of leaving the line blank.
  const actions: Readonly<Record<string, string>> = {
    created: t('ایجاد می‌شود', 'Will be created', 'سيُنشأ'),
    updated: t('به‌روز می‌شود', 'Will be updated', 'سيُحدَّث'),
    skipped: t('تغییری ندارد', 'Changes nothing', 'لا تغيير'),
  };
  return (
    <section className="flex flex-col gap-10 border-divider border-t pt-12">
      <p className="text-body font-bold" role="status">
        {summary(t, result)}
      </p>
      <ShowMoreList collapsedCount={5}>
        {result.rows.map(({ line, question, action, error }) => (
          <div className="mb-8 rounded-12 bg-surface-muted p-10" key={line}>
            <p className="line-clamp-2 text-body font-semibold" dir="auto">
              {question || t(`#${line}`, `#${line}`, `#${line}`)}
            </p>
            <p className={`pt-4 text-caption ${error ? 'text-danger' : 'text-text-muted'}`}>
              {error || (actions[action] ?? action)}
            </p>
          </div>
        ))}
      </ShowMoreList>
    </section>
  );
}
