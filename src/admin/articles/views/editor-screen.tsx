// Writes one article, with the look that readers will see beside it.
import { useAtomValue } from 'jotai';
import {
  EditorNotes,
  SaveStatusBar,
  type TextEditor,
  useEditorState,
  useSaveKey,
  useTextEditor,
} from '#admin/editor/index.ts';
import { permissionSetProvider } from '#core/auth/index.ts';
import { readingMinutesOf } from '#core/model/articles.ts';
import { countWords } from '#core/model/markdown.ts';
import { insertBlock } from '#core/model/markdown-editing.ts';
import type { Article } from '#core/model/records/article.ts';
import { usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { MarkdownField } from '#core/ui/editor/markdown-field.tsx';
import { ReadableColumn } from '#core/ui/editor/readable-column.tsx';
import { TitleField } from '#core/ui/editor/title-field.tsx';
import { MarkdownToolbar } from '#core/ui/editor/toolbar.tsx';
import { useMarkdownEditor } from '#core/ui/editor/use-markdown-editor.ts';
import { WriteAndPreview } from '#core/ui/editor/write-and-preview.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import type { ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { NotFoundPage, PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { FormattedText } from '#core/ui/text/formatted-text.tsx';
import { pictureMarkup } from '../logic/place-picture.ts';
import { writtenArticles } from '../store/articles.ts';
import { assistKindsProvider } from '../store/assist.ts';
import { helpWith } from './assist/help-with.tsx';
import type { Desk } from './desk.ts';
import { ArticleHead } from './head.tsx';
import { addPicture } from './pictures/add-picture.tsx';
import { PictureInText } from './pictures/picture-in-text.tsx';
import { openPictures } from './pictures/pictures-sheet.tsx';
import { openPublishing } from './publishing.tsx';
import { openSettings } from './settings/settings-sheet.tsx';
import { assistText, picturesText, settingsText, statusLooks } from './texts.ts';

/**
 * Loads the article and settles the cases where there is none to edit. A missing id and the id
 * "new" both mean a new article, for which the editor gets no id. The hooks of the page itself are
 * in Editor, because hooks may not follow an early return.
 */
export function EditorScreen() {
  const { id = 'new' } = usePage().params;
  const t = useTexts();
  const { editor, state } = useTextEditor(writtenArticles, id === 'new' ? undefined : id);
  // Loading and not found share one page, told apart by its loading flag. This check must stay
  // before the next one, which would otherwise offer a retry for an article that doesn't exist.
  if (state.isLoading || state.loadError?.kind === 'notFound') return <NotFoundPage loading={state.isLoading} />;
  // Any other failure can be tried again with the same editor. The top bar is drawn here as well,
  // so there is still a way back.
  if (state.loadError) {
    return (
      <>
        <PageTopBar padded showBack />
        <ErrorStateView
          message={t('این مقاله باز نشد', 'Couldn’t open this article', 'تعذّر فتح هذه المقالة')}
          onRetry={() => void editor.load()}
        />
      </>
    );
  }
  return <Editor editor={editor} />;
}

/**
 * The page for a loaded or new article. Title and text go into the draft with each change, and the
 * preview, the word count and the status bar are drawn from that same state. Sheets get a Desk,
 * through which they reach both the draft and the text field.
 */
function Editor({ editor }: { editor: TextEditor<Article> }) {
  const t = useTexts();
  const state = useEditorState(editor);
  const { allows } = useAtomValue(permissionSetProvider);
  const assistKinds = useAtomValue(assistKindsProvider);
  const text = useMarkdownEditor();
  const { draft, record, isOut, hasChanges } = state;
  // Before the first save there is no record and the right to create counts; from then on it is
  // the right to update. Someone who has only the first can write a new article but finds it
  // read-only once it is saved.
  const isReadOnly = !allows(record ? 'article_update' : 'article_create');
  // The field is a function and not a value, because the ref is empty until the text field is
  // there. A sheet that calls it after a long wait gets the field of that moment.
  const desk: Desk = { editor, field: () => text.editor.current };
  const publishing = () => void openPublishing(desk);
  // Saving an article that is out would publish what is being written, so there the save key opens
  // the publishing sheet instead.
  useSaveKey(() => (isOut ? publishing() : void editor.save()));
  const words = countWords(draft.content);
  const minutes = readingMinutesOf(draft.content);
  // The order here is the order in the header. Each entry turns into false when its condition
  // fails: somebody who may only read gets none, and the pictures sheet is offered only for an
  // article marked as AI generated.
  const offered: readonly (ToolbarAction | false)[] = [
    !isReadOnly &&
      assistKinds.length > 0 && {
        icon: 'auto_awesome',
        label: t(...assistText),
        onPress: () => void helpWith(desk, assistKinds),
      },
    !isReadOnly && { icon: 'tune', label: t(...settingsText), onPress: () => void openSettings(desk) },
    !isReadOnly &&
      record?.aiGenerated === true && {
        icon: 'photo_library',
        label: t(...picturesText),
        onPress: () => void openPictures(desk),
      },
  ];
  // The false entries have to go before the header counts them: three actions leave one icon
  // visible, two or fewer leave up to two.
  const actions = offered.filter((action) => action !== false);
  // Adding a picture can take a save, a photo and an upload, and any of them may end without a
  // result; then the text stays untouched. The place is read when the command runs, not when the
  // button was pressed. With words 5 to 9 selected the picture goes in at 9, and the selection
  // isn't replaced.
  const insertPicture = async () => {
    const picture = await addPicture(desk);
    if (!picture) return;
    const markup = pictureMarkup(picture.alt, picture.address);
    text.editor.current?.run((value) => insertBlock(markup)({ ...value, from: value.to }));
  };
  // Empty until the first save, so a new article shows no badge beside its title.
  const status = record && statusLooks[record.status];
  // Decides the word on the button: an article not yet published shows "Publish", a published one
  // with changes "Publish changes", and one without changes just its status in the light look.
  // Pressing it opens the publishing sheet in all three cases.
  const isRead = record?.status === 'published';
  // The preview shows the draft, except for the cover, which comes from the saved record; an
  // article that was never saved therefore has none. The button for choosing a cover is left out
  // for those who may only read.
  return (
    <div className="flex min-h-full flex-col">
      <PageTopBar
        actions={actions}
        fallbackRoute="/app/admin/articles"
        // Two icons at most, or large text leaves no room for the word on the button.
        maxVisibleActions={actions.length > 2 ? 1 : 2}
        padded
        showBack
        titleBadge={
          status && (
            <span className="text-icon-muted" title={t(...status.label)}>
              <Icon name={status.icon} size={20} />
              <span className="sr-only">{t(...status.label)}</span>
            </span>
          )
        }
        trailing={
          <AppButton
            icon={isRead ? 'public' : 'send'}
            label={
              isRead
                ? hasChanges
                  ? t('انتشار تغییرات', 'Publish changes', 'نشر التغييرات')
                  : t(...statusLooks.published.label)
                : t('انتشار', 'Publish', 'نشر')
            }
            onPress={publishing}
            size="sm"
            variant={isRead && !hasChanges ? 'light' : 'primary'}
          />
        }
      >
        {!isReadOnly && (
          <div className="-mx-16 mt-4 border-divider border-y">
            <MarkdownToolbar {...text.toolbar} onImage={() => void insertPicture()} />
          </div>
        )}
      </PageTopBar>
      <div className="flex flex-col gap-8 px-16 pb-8 empty:hidden">
        <EditorNotes editor={editor} titleOf={({ title }) => title} />
        {record?.contentFormat === 'html' && (
          <p className="flex items-center gap-8 text-caption text-info">
            <Icon className="shrink-0" name="code" size={18} />
            {t(
              'این مقاله با HTML نوشته شده؛ پیش‌نمایش آن را خام نشان می‌دهد.',
              'This article was written in HTML; the preview shows it raw.',
              'كُتبت هذه المقالة بـ HTML؛ تعرضها المعاينة كما هي.',
            )}
          </p>
        )}
      </div>
      <WriteAndPreview
        editor={
          <ReadableColumn>
            <TitleField
              hint={t('عنوان مقاله', 'Article title', 'عنوان المقالة')}
              isReadOnly={isReadOnly}
              onChanged={(title) => editor.edit({ title })}
              onDone={() => text.editor.current?.focus()}
              value={draft.title}
            />
            <MarkdownField
              {...text.field}
              hint={t('از اینجا بنویس…', 'Start writing…', 'ابدأ الكتابة…')}
              isReadOnly={isReadOnly}
              onChanged={(content) => editor.edit({ content })}
              value={draft.content}
            />
          </ReadableColumn>
        }
        preview={
          <ReadableColumn>
            <ArticleHead
              article={{ ...draft, coverId: record?.coverId ?? null }}
              minutes={minutes}
              onCover={isReadOnly ? undefined : () => void openSettings(desk, 'cover')}
            />
            <FormattedText isPreview picture={(image) => <PictureInText image={image} />} text={draft.content} />
          </ReadableColumn>
        }
      />
      <SaveStatusBar onRetry={() => void editor.save()} state={state}>
        {t(`${words} کلمه`, words === 1 ? '1 word' : `${words} words`, `${words} كلمات`)}
        {minutes > 0 && <span>{t(`${minutes} دقیقه مطالعه`, `${minutes} min read`, `${minutes} د قراءة`)}</span>}
      </SaveStatusBar>
    </div>
  );
}
