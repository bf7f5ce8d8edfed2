// Writes the rules of one skill. Every letter is kept on this device until it is saved.
import { useAtomValue } from 'jotai';
import { EditorNotes, type TextEditor, useEditorState, useSaveKey, useTextEditor } from '#admin/editor/index.ts';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { ArticleSkill } from '#core/model/records/article-writing.ts';
import { words } from '#core/model/words.ts';
import { usePage } from '#core/navigation/index.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { chooseFile } from '#core/platform/choose-file.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { copyText, shareText } from '#core/ui/messages/sharing.ts';
import { ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { NotFoundPage, PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { writtenSkills } from '../store/skills.ts';

/**
 * Opens one skill for writing, or a blank one where the page has no id or the word new.
 * SkillScreen gets a text editor over writtenSkills and chooses between the waiting or not-found
 * page, a retry panel and SkillEditor. SkillEditor shows the draft of that same editor: each field
 * sends its change back through editor.edit, and the save button and the save key share one
 * function. Without the right article_ai_skill the fields are locked and import and save are left
 * out, while copying stays.
 */
export function SkillScreen() {
  const { id = 'new' } = usePage().params;
  const t = useTexts();
  // The word new is no real id, so it becomes undefined and the editor gets nothing to look up.
  // The add button of the skills tab opens this page with the same word; both must change
  // together.
  const { editor, state } = useTextEditor(writtenSkills, id === 'new' ? undefined : id);
  // Waiting and notFound share one page, told apart by the loading flag. Any other load error
  // passes both ifs and ends at the panel with a retry.
  if (state.isLoading || state.loadError?.kind === 'notFound') return <NotFoundPage loading={state.isLoading} />;
  if (!state.loadError) return <SkillEditor editor={editor} />;
  return (
    <>
      <PageTopBar padded showBack />
      <ErrorStateView
        message={t('این مهارت باز نشد', 'Couldn’t open this skill', 'تعذّر فتح هذه المهارة')}
        onRetry={() => void editor.load()}
      />
    </>
  );
}

/**
 * Takes the editor made by SkillScreen instead of making a second one, so that both work on one
 * draft. Where there is no record yet, the page is titled as a new skill and the default and
 * version chips are left out.
 */
function SkillEditor({ editor }: { editor: TextEditor<ArticleSkill> }) {
  const t = useTexts();
  const state = useEditorState(editor);
  const mayEdit = useAtomValue(permissionSetProvider).allows('article_ai_skill');
  const { draft, record, hasChanges, canBeSaved, isSaving, saveError } = state;
  // Three characters count as one token, rounded up: 100 characters give 34, an empty text gives
  // 0. It is counted from the unsaved draft, so it moves with each edit.
  const tokens = Math.ceil(draft.content.length / 3);
  const save = async () => {
    // A save that did not succeed ends here without the success toast; a saveError in the editor
    // state is shown above the save button.
    if (!(await editor.save())) return;
    showToast({ kind: 'success', title: t('مهارت ذخیره شد', 'Skill saved', 'حُفظت المهارة') });
  };
  // The key does not pass through the button, so it repeats the button's two conditions and adds
  // the right, which the button settles by not being there. If one of them fails, nothing is
  // saved.
  useSaveKey(() => mayEdit && hasChanges && canBeSaved && save());
  const importFile = async () => {
    const file = await chooseFile({ accept: '.md,.txt,text/*' });
    // The file replaces the whole content, not a part of it, and only in the draft. Where no file
    // was chosen, the draft stays as it is.
    if (file) editor.edit({ content: await file.text() });
  };
  return (
    <div className="min-h-full px-16 pb-safe-24">
      <PageTopBar
        fallbackRoute="/app/admin/article-writer"
        showBack
        title={record ? t('ویرایش مهارت', 'Edit skill', 'تعديل المهارة') : t('مهارت تازه', 'New skill', 'مهارة جديدة')}
      />
      <div className="flex flex-col gap-14 pt-8">
        <EditorNotes editor={editor} titleOf={({ title }) => title} />
        <div className="flex flex-wrap gap-6">
          {record?.isDefault && <StatusChip icon="star" label={t('پیش‌فرض', 'Default', 'افتراضي')} variant="primary" />}
          {record && (
            <StatusChip
              label={t(`نسخه‌ی ${record.version}`, `Version ${record.version}`, `الإصدار ${record.version}`)}
            />
          )}
          <StatusChip label={t(`حدود ${tokens} توکن`, `Estimated tokens, about ${tokens}`, `نحو ${tokens} رمزًا`)} />
        </div>
        <AppTextField
          enabled={mayEdit}
          label={t('عنوان مهارت', 'Skill title', 'عنوان المهارة')}
          onChanged={(title) => editor.edit({ title })}
          required
          value={draft.title}
        />
        <AppTextField
          enabled={mayEdit}
          label={t('توضیح کوتاه، اختیاری', 'Short description, optional', 'وصف قصير، اختياري')}
          onChanged={(description) => editor.edit({ description })}
          value={draft.description}
        />
        <SwitchRow
          {...(mayEdit && { onChanged: (enabled: boolean) => editor.edit({ enabled }) })}
          title={t('فعال', 'Enabled', 'مفعّلة')}
          value={draft.enabled}
        />
        <div className="flex flex-wrap gap-8">
          {mayEdit && (
            <AppButton
              icon="upload_file"
              label={t('وارد کردن فایل md', 'Import .md file', 'استيراد ملف md')}
              onPress={() => void importFile()}
              size="sm"
              variant="outline"
            />
          )}
          <AppButton
            icon="content_copy"
            label={t('کپی همه', 'Copy all', 'نسخ الكل')}
            onPress={() => void copyText(draft.content)}
            size="sm"
            variant="outline"
          />
          <AppButton
            disabled={!draft.content.trim()}
            icon="ios_share"
            iconOnly
            label={t('هم‌رسانی', 'Share', 'مشاركة')}
            onPress={() => void shareText(draft.content)}
            size="sm"
            variant="outline"
          />
        </div>
        <AppTextField
          enabled={mayEdit}
          label={t('متن مهارت', 'Skill content', 'محتوى المهارة')}
          maxLines={30}
          minLines={12}
          onChanged={(content) => editor.edit({ content })}
          required
          value={draft.content}
        />
        {saveError && (
          <p className="text-caption text-danger" role="alert">
            {errorMessageOf(t, saveError)}
          </p>
        )}
        {mayEdit && (
          <AppButton
            disabled={!hasChanges || !canBeSaved}
            fullWidth
            label={t(...words.save)}
            loading={isSaving}
            onPress={() => void save()}
          />
        )}
      </div>
    </div>
  );
}
