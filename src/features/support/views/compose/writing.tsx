// The page on which one writes at length: the text with its buttons, how it will look, and what goes along.
import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { insertBlock } from '#core/model/markdown-editing.ts';
import { inlinePhoto } from '#core/model/support/message-text.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { MarkdownField } from '#core/ui/editor/markdown-field.tsx';
import { ReadableColumn } from '#core/ui/editor/readable-column.tsx';
import { MarkdownToolbar } from '#core/ui/editor/toolbar.tsx';
import { useMarkdownEditor } from '#core/ui/editor/use-markdown-editor.ts';
import { WriteAndPreview } from '#core/ui/editor/write-and-preview.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { changeDraft, draftProvider } from '../../store/drafts.ts';
import { upload } from '../../store/files.ts';
import { type ChosenFile, chooseAnyFile, chooseFileText, choosePhoto } from '../thread/attach.ts';
import { SentText } from '../thread/sent-text.tsx';

/**
 * The caller chooses the draft and what submitting does; the page itself only writes into that
 * draft and never sends it.
 */
export interface WritingPageProps {
  /** Under this name the draft is kept. */
  draft: string;
  title: string;
  hint: string;
  /** An edited message keeps the files that it came with. */
  takesFiles?: boolean;
  /**
   * `run` is called on each press without a look at the text, so the caller has to refuse an empty
   * one. `isBusy` shows the button as loading.
   */
  submit: { label: string; icon: IconName; isBusy: boolean; run: () => void };
  /** Stands above the text, to which `toText` brings the keyboard. */
  before?: (toText: () => void) => ReactNode;
  /** Stands above the preview. */
  previewBefore?: ReactNode;
  /**
   * Stands below the text and the chosen files, on the writing side only.
   */
  after?: ReactNode;
  /** What is wrong with the text. */
  error?: string | undefined;
}

/**
 * The stored draft is the one copy of the text: the field shows `body`, each change goes back
 * through `changeDraft`, and the preview draws the same `body`. So the caller can read the text
 * from the store when `run` is called, with nothing handed over.
 */
export function WritingPage(props: WritingPageProps) {
  // `takesFiles` is true unless told otherwise. With false, the photo button gets no handler and
  // the attach button is left out, so neither `addPhoto` nor `addFile` can be started.
  const { draft: name, title, hint, takesFiles = true, submit, before, previewBefore, after, error } = props;
  const t = useTexts();
  const { body, files } = useAtomValue(draftProvider(name));
  const { editor, toolbar, field } = useMarkdownEditor();
  // A count and not a flag, since a second file can be chosen while the first is still on its way.
  // With two under way it goes 2, 1, 0, and only at 0 can the submit button be pressed again; a
  // flag would free it after the first.
  const [uploads, setUploads] = useState(0);

  // Uploads one chosen file and gives back what was stored. Undefined means that nothing was
  // chosen or that the upload failed; the failure has then been shown already, so callers need
  // only stop.
  const bring = async (chosen: ChosenFile | undefined) => {
    if (!chosen) return;
    // The function form matters here: uploads may overlap, and a `count` taken from the render in
    // which the button was pressed could be out of date.
    setUploads((count) => count + 1);
    const answer = await upload(chosen.file, chosen.name);
    setUploads((count) => count - 1);
    if (answer.ok) return answer.value;
    showErrorToast(answer.error);
  };
  // A photo ends up in two places: in the draft's `images` and, by its storage key, within the
  // text where the caret is.
  const addPhoto = async () => {
    const photo = await bring(await choosePhoto());
    if (!photo) return;
    // Read from the store only now, after the waiting. The draft of the render that started this
    // may lack a photo added meanwhile, and writing that older list back would lose it.
    const { images } = appStore().get(draftProvider(name));
    changeDraft(name, { images: [...images, photo] });
    // Comes after `images` is written, so the text does not mention a photo that the draft does
    // not yet list. If the editor is not mounted by then, nothing is inserted.
    editor.current?.run(insertBlock(inlinePhoto(t('عکس', 'Photo', 'صورة'), photo.storageKey)));
  };
  const addFile = async () => {
    const file = await bring(await chooseAnyFile());
    // As with photos, the list is read afresh after the upload. If `a.pdf` and `b.pdf` are
    // uploaded together, whichever ends last finds the other already in the list and is added to
    // it.
    if (file) changeDraft(name, { files: [...appStore().get(draftProvider(name)).files, file] });
  };
  return (
    <div className="flex min-h-full flex-col pb-safe-24">
      <PageTopBar
        padded
        showBack
        title={title}
        trailing={
          <AppButton
            disabled={uploads > 0}
            icon={submit.icon}
            label={submit.label}
            loading={submit.isBusy}
            onPress={submit.run}
            size="sm"
          />
        }
      >
        <div className="-mx-16 mt-4 flex pe-8 items-center border-divider border-y">
          <div className="min-w-0 grow">
            <MarkdownToolbar {...toolbar} onImage={takesFiles ? () => void addPhoto() : undefined} />
          </div>
          {takesFiles && (
            <IconActionButton icon="attach_file" label={chooseFileText(t)} onPress={() => void addFile()} />
          )}
        </div>
        {uploads > 0 && (
          <p className="flex items-center gap-8 pt-8 text-caption text-text-muted" role="status">
            <BusySpinner size={16} />
            {t('در حال فرستادن…', 'Uploading…', 'جارٍ الرفع…')}
          </p>
        )}
      </PageTopBar>
      <WriteAndPreview
        editor={
          <ReadableColumn>
            {before?.(() => editor.current?.focus())}
            <MarkdownField
              {...field}
              hint={hint}
              onChanged={(text) => changeDraft(name, { body: text })}
              value={body}
            />
            {error && (
              <p className="text-caption text-danger" role="alert">
                {error}
              </p>
            )}
            <div className="flex flex-wrap gap-8 empty:hidden">
              {files.map(({ storageKey, fileName }) => (
                <span
                  className="flex items-center rounded-12 border border-border bg-surface ps-10 text-caption"
                  key={storageKey}
                >
                  <Icon className="text-icon" name="insert_drive_file" size={18} />
                  <bdi className="line-clamp-2 max-w-180 ps-6">{fileName}</bdi>
                  <IconActionButton
                    icon="close"
                    label={t(`${fileName} را بردار`, `Remove ${fileName}`, `إزالة ${fileName}`)}
                    onPress={() => changeDraft(name, { files: files.filter((file) => file.storageKey !== storageKey) })}
                  />
                </span>
              ))}
            </div>
            {after}
          </ReadableColumn>
        }
        preview={
          <ReadableColumn>
            {previewBefore}
            {body.trim() ? (
              <SentText text={body} />
            ) : (
              <p className="text-text-muted">
                {t('پیش‌نمایش اینجا دیده می‌شود', 'Your preview shows up here', 'تظهر المعاينة هنا')}
              </p>
            )}
          </ReadableColumn>
        }
      />
    </div>
  );
}

/**
 * Short advice for the `after` place of the writing page. Tickets get one tip more, about what was
 * done, expected and seen.
 */
export function WritingTips({ isTicket = false }: { isTicket?: boolean }) {
  const t = useTexts();
  // Without `isTicket` the first entry is `false`, which the filter at the end takes out, so two
  // tips remain instead of three.
  const tips = [
    isTicket &&
      t(
        'بگو چه کار کردی، چه انتظاری داشتی و چه دیدی.',
        'Say what you did, what you expected and what you saw.',
        'قل ماذا فعلت، وماذا توقعت، وماذا رأيت.',
      ),
    t(
      'عکس صفحه بهترین توضیح است؛ با دکمه‌ی عکس بگذارش وسط متن.',
      'A screenshot says it best — drop it into the text with the photo button.',
      'لقطة الشاشة أفضل شرح؛ ضعها داخل النص بزر الصورة.',
    ),
    t(
      'با تیتر و فهرست می‌توانی متن بلند را مرتب کنی.',
      'Use headings and lists to keep long text tidy.',
      'استخدم العناوين والقوائم لترتيب النص الطويل.',
    ),
  ].filter((tip) => tip !== false);
  // Each tip's own text serves as its key in the list, so no two tips may read the same in one
  // language.
  return (
    <section className="rounded-16 bg-surface-muted p-14 text-caption text-text-secondary">
      <h2 className="font-bold">{t('برای جواب سریع‌تر', 'For a faster answer', 'لإجابة أسرع')}</h2>
      <ul className="list-disc ps-16 pt-6 leading-[1.8]">
        {tips.map((tip) => (
          <li key={tip}>{tip}</li>
        ))}
      </ul>
    </section>
  );
}
