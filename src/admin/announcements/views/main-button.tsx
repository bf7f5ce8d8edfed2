/*
 * Offers the one main step for the announcement being edited and ties the save key to it. A draft
 * is saved and then published; a published one with changes has them saved, which puts them live;
 * with nothing to do, or no right to do it, a published one shows only its state. Both ways wait
 * for saveAll first and go no further when it fails.
 */
import { type TextEditor, useEditorState, useSaveKey } from '#admin/editor/index.ts';
import type { Announcement } from '#core/model/records/announcement.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { publish } from '../store/announcements.ts';
import { askToPublish } from './publishing.tsx';
import { applyText, publishedText, publishText } from './texts.ts';

interface MainButtonProps {
  editor: TextEditor<Announcement>;
  hasFaults: boolean;
  mayPublish: boolean;
}

/** The next step: out with it, or with its changes. */
export function MainButton({ editor, hasFaults, mayPublish }: MainButtonProps) {
  const t = useTexts();
  const { isOut, hasChanges, isSaving, draft } = useEditorState(editor);
  // Reads the editor's state at the moment of the call, because the values from the render are
  // older than the failed save. Without a save error an empty validation error stands in, so there
  // is always one to report.
  const failure = () =>
    ({ ok: false, error: editor.state.saveError ?? { kind: 'validation', fieldErrors: {} } }) as const;
  const apply = async () => {
    if (!(await editor.saveAll())) return showErrorToast(failure().error);
    showToast({
      kind: 'success',
      title: t('تغییرات برای کاربران اعمال شد', 'Changes are now live', 'تم تطبيق التغييرات للمستخدمين'),
    });
  };
  // A draft is saved without publishing. Changes to a published one go live only under the
  // conditions of the button, so with faults or without the right the key does nothing.
  useSaveKey(() => {
    if (!isOut) void editor.save();
    else if (hasChanges && !hasFaults && mayPublish) void apply();
  });
  // Must come before the plain isOut case, which would otherwise hide the button behind the chip.
  if (isOut && hasChanges && mayPublish) {
    return (
      <AppButton
        disabled={hasFaults}
        icon="check"
        label={t(...applyText)}
        loading={isSaving}
        onPress={() => void apply()}
        size="sm"
      />
    );
  }
  if (isOut) return <StatusChip icon="public" label={t(...publishedText)} variant="success" />;
  return (
    mayPublish && (
      <AppButton
        icon="send"
        label={t(...publishText)}
        onPress={() =>
          void askToPublish(draft, async () => ((await editor.saveAll()) ? editor.act(publish) : failure()))
        }
        size="sm"
      />
    )
  );
}
