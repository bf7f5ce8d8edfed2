// What the office adds to the words with which a language model begins. Nothing of it reaches people before it is saved.
import { useRef, useState } from 'react';
import { ReportView } from '#admin/common/index.ts';
import { EditorNotes, useTextEditor } from '#admin/editor/index.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { livePrompt, type PromptDetail, promptProvider, restoreVersion, writtenPrompt } from '../../store/prompt.ts';
import { useMayTeach } from '../use-may-teach.ts';
import { SectionSizes } from './section-sizes.tsx';
import { VersionHistory } from './version-history.tsx';

/**
 * Addendum sits inside the report's render function, so it has maxRunes and the history from its
 * first render. The base text is only displayed; no handler here writes to it.
 */
export function PromptTab() {
  const t = useTexts();
  return (
    <ReportView report={promptProvider} title={t('دستور', 'Prompt', 'الأمر')}>
      {(prompt) => (
        <div className="flex flex-col gap-16">
          <CollapsibleSection
            icon="lock_outline"
            title={t('دستور پایه (فقط‌خواندنی)', 'Base prompt (read-only)', 'الأمر الأساسي (للقراءة فقط)')}
          >
            <div className="flex flex-col gap-12">
              <p className="text-caption text-text-muted">
                {t(
                  'همان چیزی که به مدل داده می‌شود؛ از خود برنامه می‌آید و اینجا ویرایش نمی‌شود.',
                  'Exactly what is sent to the model; it comes from the app itself and isn’t editable here.',
                  'بالضبط ما يُرسَل إلى النموذج؛ يأتي من التطبيق نفسه ولا يُعدَّل هنا.',
                )}
              </p>
              <p className="text-caption wrap-anywhere whitespace-pre-line select-text" dir="auto">
                {prompt.base}
              </p>
              <SectionSizes sections={prompt.sections} />
            </div>
          </CollapsibleSection>
          <Addendum prompt={prompt} />
        </div>
      )}
    </ReportView>
  );
}

/**
 * Two sources meet here: the limit and the history come from the report, while the text being
 * written lives in the editor opened on livePrompt. The note belongs to neither and is kept as
 * local state until a save succeeds.
 */
function Addendum({ prompt: { maxRunes, history } }: { prompt: PromptDetail }) {
  const t = useTexts();
  const mayTeach = useMayTeach();
  const [note, setNote] = useState('');
  // The editor's kind is made once, on the first render, so a closure over note would keep reading
  // the empty text of that render. The ref gives it a place where the present note can be read.
  const present = useRef(note);
  // The lazy initializer runs once, so useTextEditor gets the same kind object on every render.
  // Calling writtenPrompt directly in the body would make a new one with each key press.
  const [kind] = useState(() => writtenPrompt(() => present.current));
  const { editor, state } = useTextEditor(kind, livePrompt);
  const { draft, hasChanges, isLoading, isSaving, loadError, saveError } = state;
  // Counts code points, not UTF-16 units, so that the length is in the same measure as maxRunes: a
  // letter followed by one emoji counts as 2 here, though its .length is 3. This runs before the
  // early returns below, so the draft must have a body even while it loads.
  const length = Array.from(draft.body).length;
  // A text of exactly maxRunes still passes; one code point more shows the error and disables the
  // save button.
  const isTooLong = length > maxRunes;
  // The ref and the state must change together: the state redraws the field, the ref serves the
  // kind. Setting the state alone would leave the kind with an old note.
  const write = (text: string) => {
    present.current = text;
    setNote(text);
  };
  // Confirm, save, clear the note, then tell of it. The order matters, since saving puts the text
  // before every user.
  const save = async () => {
    // The second await is reached only after a yes, so a refusal sends nothing. When the save
    // fails the note stays in its field for another try, and the reason appears through saveError.
    if (!(await isSure()) || !(await editor.save())) return;
    // Cleared only after a successful save, so that the next version doesn't carry the note of
    // this one.
    write('');
    showToast({
      kind: 'success',
      title: tr('نسخه‌ی تازه ذخیره و زنده شد', 'New version saved and live', 'حُفظت النسخة الجديدة وفُعّلت'),
    });
  };
  // These returns have to stay below all the hooks, since React needs the same hooks in the same
  // order on each render. A retry calls load on the same editor, so the note and the kind survive
  // it.
  if (isLoading) return <LoadingSkeleton padding="none" />;
  if (loadError) return <NoAnswer error={loadError} onRetry={() => void editor.load()} />;
  return (
    <>
      <EditorNotes editor={editor} />
      <TitledCard
        subtitle={t(
          'این متن به دستور سیستم اضافه می‌شود؛ با ذخیره، همان لحظه برای همه‌ی کاربران زنده است.',
          'This text is appended to the system prompt; saving goes live for every user immediately.',
          'يُضاف هذا النص إلى أمر النظام؛ والحفظ يفعّله فورًا لجميع المستخدمين.',
        )}
        title={t('پیوست زنده', 'Live addendum', 'الملحق الحي')}
      >
        <div className="flex flex-col gap-12">
          <AppTextField
            enabled={mayTeach}
            errorText={
              isTooLong
                ? t(
                    'از سقف مجاز بیشتر است؛ تا کوتاه‌ترش نکنی ذخیره نمی‌شود.',
                    'Over the allowed limit; shorten it before it can be saved.',
                    'تجاوز الحد المسموح؛ لن يُحفظ قبل تقصيره.',
                  )
                : undefined
            }
            label={t('متن پیوست', 'Addendum text', 'نص الملحق')}
            maxLines={10}
            minLines={5}
            onChanged={(body) => editor.edit({ body })}
            value={draft.body}
          />
          <p className={`text-caption ${isTooLong ? 'font-bold text-danger' : 'text-text-muted'}`}>
            {t(`${length} از ${maxRunes} نویسه`, `${length} of ${maxRunes} characters`, `${length} من ${maxRunes} حرف`)}
          </p>
          {mayTeach && (
            <>
              <AppTextField
                label={t(
                  'یادداشت این نسخه (اختیاری، ثبت می‌ماند)',
                  'Note for this version (optional, kept on record)',
                  'ملاحظة لهذه النسخة (اختياري، تبقى مسجَّلة)',
                )}
                onChanged={write}
                value={note}
              />
              {saveError && (
                <p className="text-caption text-danger" role="alert">
                  {errorMessageOf(t, saveError)}
                </p>
              )}
              <AppButton
                disabled={!hasChanges || isTooLong}
                icon="save"
                label={t('ذخیره و زنده کردن', 'Save and go live', 'حفظ وتفعيل')}
                loading={isSaving}
                onPress={() => void save()}
              />
            </>
          )}
        </div>
      </TitledCard>
      <VersionHistory onRestore={(id) => editor.act(() => restoreVersion(id))} versions={history} />
    </>
  );
}

/**
 * Declared below its use, which works because save runs on a press, long after the module has
 * loaded.
 */
const isSure = () =>
  showConfirmSheet({
    title: tr('زنده کردن نسخه‌ی تازه؟', 'Go live with this version?', 'تفعيل هذه النسخة؟'),
    message: tr(
      'این متن از همین حالا به دستور سیستم همه‌ی کاربران اضافه می‌شود.',
      'This text is added to every user’s system prompt starting now.',
      'يُضاف هذا النص إلى أمر النظام لجميع المستخدمين من الآن.',
    ),
    confirmLabel: tr('ذخیره و زنده کردن', 'Save and go live', 'حفظ وتفعيل'),
  });
