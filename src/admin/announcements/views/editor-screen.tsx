// Writes one announcement, with the look that households will see beside it.
import { useAtomValue } from 'jotai';
import { EditorNotes, SaveStatusBar, type TextEditor, useEditorState, useTextEditor } from '#admin/editor/index.ts';
import { permissionSetProvider } from '#core/auth/index.ts';
import { appSectionCatalogue } from '#core/live/sections.ts';
import { failedCheck } from '#core/model/announcements.ts';
import { countWords } from '#core/model/markdown.ts';
import type { Announcement } from '#core/model/records/announcement.ts';
import { words } from '#core/model/words.ts';
import { usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { MarkdownField } from '#core/ui/editor/markdown-field.tsx';
import { ReadableColumn } from '#core/ui/editor/readable-column.tsx';
import { TitleField } from '#core/ui/editor/title-field.tsx';
import { MarkdownToolbar } from '#core/ui/editor/toolbar.tsx';
import { useMarkdownEditor } from '#core/ui/editor/use-markdown-editor.ts';
import { WriteAndPreview } from '#core/ui/editor/write-and-preview.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import type { ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { NotFoundPage, PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { AnnouncementText } from '#core/ui/text/announcement-text.tsx';
import { leadsSomewhere, takeBack, writtenAnnouncements } from '../store/announcements.ts';
import { helpWith } from './assist/help-with.ts';
import { assistText } from './assist/texts.ts';
import { MainButton } from './main-button.tsx';
import { Notes } from './notes.tsx';
import { NotificationPreview } from './notification-preview.tsx';
import { checksFor, takeBackAnnouncement } from './publishing.tsx';
import { SettingsSheet } from './settings-sheet.tsx';
import { settingsText, takeBackText } from './texts.ts';

/**
 * A missing id counts as 'new', and both reach useTextEditor as undefined, meaning there is no
 * stored announcement to load. The editing itself sits in a component of its own, because its
 * hooks could not follow the early returns here.
 */
export function EditorScreen() {
  const { id = 'new' } = usePage().params;
  const t = useTexts();
  const { editor, state } = useTextEditor(writtenAnnouncements, id === 'new' ? undefined : id);
  // Loading and "not found" share one page, told apart by its loading flag. They must be dealt
  // with first, so that the next branch sees only failures for which trying again makes sense.
  if (state.isLoading || state.loadError?.kind === 'notFound') return <NotFoundPage loading={state.isLoading} />;
  if (state.loadError) {
    return (
      <>
        <PageTopBar padded showBack />
        <ErrorStateView
          message={t('این اطلاعیه باز نشد', 'Couldn’t open this announcement', 'تعذّر فتح هذا الإعلان')}
          onRetry={() => void editor.load()}
        />
      </>
    );
  }
  return <Editor editor={editor} />;
}

/**
 * Brings together the draft, the rights of the user and the text field. Title, message, settings
 * and the assistant's title and summary all go through change, so the editor holds the one draft
 * that fields, preview, checks and word count read. The preview therefore shows unsaved words as
 * well.
 */
function Editor({ editor }: { editor: TextEditor<Announcement> }) {
  const t = useTexts();
  const state = useEditorState(editor);
  const { allows } = useAtomValue(permissionSetProvider);
  // The title is renamed to label, the name under which the sections are passed to
  // useMarkdownEditor; their other properties go through as they are.
  const sections = appSectionCatalogue(t).map(({ title: label, ...section }) => ({ ...section, label }));
  const text = useMarkdownEditor({ sections, leadsSomewhere });
  const { draft, record } = state;
  // Without a record the announcement has never been stored, so the right to create decides;
  // afterwards the right to update does. Someone who may create but not update can therefore write
  // a new one, yet only read it once it has a record.
  const isReadOnly = !allows(record ? 'announcement_update' : 'announcement_create');
  // Whatever is written here is formatted text.
  const change = (changes: Partial<Announcement>) => editor.edit({ ...changes, contentFormat: 'markdown' });
  // The sheet gets LiveSettings and not the draft itself, as a draft caught in this function would
  // stay as it was when the sheet opened.
  const openSettings = () => void showAppSheet(() => <LiveSettings change={change} editor={editor} />);
  // Only a published announcement is checked while writing, because its changes go live on
  // applying. Each check is put to failedCheck alone, in a list of one, so that all failing ones
  // are kept and not a single answer for the whole list.
  const faults = state.isOut ? checksFor(draft).filter((check) => failedCheck([check], true)) : [];
  const wordCount = countWords(draft.message);
  const mayPublish = allows('announcement_publish');
  // Actions that are not allowed become false and are dropped below, before they are counted. A
  // user with all the rights has three on a published announcement, so one is shown directly; on a
  // draft "take back" is missing, which leaves two, and both are shown. The order here is the
  // order in the bar.
  const offered: readonly (ToolbarAction | false)[] = [
    // What is being written stays in the editor, or a wrong text could not be taken back at once.
    state.isOut &&
      mayPublish && {
        icon: 'pause',
        label: t(...takeBackText),
        // The act is handed over as a function, so nothing is taken back until
        // takeBackAnnouncement calls it.
        onPress: () => void takeBackAnnouncement(() => editor.act(takeBack)),
      },
    !isReadOnly &&
      allows('announcement_ai_assist') && {
        icon: 'auto_awesome',
        label: t(...assistText),
        // The ref is read at the press and not while rendering, since it is filled only once the
        // message field is mounted.
        onPress: () =>
          void helpWith({ editor, change, field: text.editor.current!, maySetUp: allows('announcement_ai_setting') }),
      },
    !isReadOnly && { icon: 'tune', label: t(...settingsText), onPress: openSettings },
  ];
  const actions = offered.filter((action) => action !== false);
  return (
    <div className="flex min-h-full flex-col">
      <PageTopBar
        actions={actions}
        fallbackRoute="/app/admin/announcements"
        // Two icons at most, or large text leaves no room for the word on the button.
        maxVisibleActions={actions.length > 2 ? 1 : 2}
        padded
        showBack
        trailing={<MainButton editor={editor} hasFaults={faults.length > 0} mayPublish={mayPublish} />}
      >
        {!isReadOnly && (
          <div className="-mx-16 mt-4 border-divider border-y">
            <MarkdownToolbar {...text.toolbar} headingLevels={[1, 2, 3]} />
          </div>
        )}
      </PageTopBar>
      <div className="flex flex-col gap-8 px-16 pb-8 empty:hidden">
        <EditorNotes editor={editor} titleOf={({ title }) => title} />
        <Notes faults={faults} mayPublish={mayPublish} state={state} />
      </div>
      <WriteAndPreview
        editor={
          <ReadableColumn>
            <TitleField
              hint={t('عنوان اطلاعیه', 'Announcement title', 'عنوان الإعلان')}
              isReadOnly={isReadOnly}
              onChanged={(title) => change({ title })}
              onDone={() => text.editor.current?.focus()}
              value={draft.title}
            />
            <MarkdownField
              {...text.field}
              hint={
                allows('announcement_ai_assist')
                  ? t(
                      'متن اطلاعیه… یا از دستیار هوشمند کمک بگیر',
                      'Write the announcement… or ask the smart assistant',
                      'اكتب الإعلان… أو استعن بالمساعد الذكي',
                    )
                  : t('متن اطلاعیه…', 'Announcement text…', 'نص الإعلان…')
              }
              isReadOnly={isReadOnly}
              onChanged={(message) => change({ message })}
              value={draft.message}
            />
          </ReadableColumn>
        }
        preview={
          <ReadableColumn>
            <NotificationPreview announcement={draft} />
            <h2 className="pt-8 text-title font-bold" dir="auto">
              {draft.title.trim() || t(...words.untitled)}
            </h2>
            <AnnouncementText announcement={draft} isPreview time={t('همین الان', 'Just now', 'الآن')} />
          </ReadableColumn>
        }
      />
      <SaveStatusBar onRetry={() => void editor.save()} state={state}>
        {t(`${wordCount} کلمه`, wordCount === 1 ? '1 word' : `${wordCount} words`, `${wordCount} كلمات`)}
      </SaveStatusBar>
    </div>
  );
}

/**
 * Listens to the editor itself, so a setting changed in the sheet comes back as the new draft and
 * the sheet shows it.
 */
function LiveSettings({
  editor,
  change,
}: {
  editor: TextEditor<Announcement>;
  change: (changes: Partial<Announcement>) => void;
}) {
  const { draft } = useEditorState(editor);
  return <SettingsSheet announcement={draft} change={change} />;
}
