// Founds a group or gives one another title.
import type { Dong } from '#core/model/records/dong.ts';
import { useTexts } from '#core/state/language.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { AppSheetFrame, useCloseSheet, useFormState } from '#core/ui/messages/overlays.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { saveGroup } from '../../store/changes.ts';
import { newGroupText } from '../texts.ts';

export function GroupFormSheet({ group }: { group: Dong | undefined }) {
  const t = useTexts();
  const close = useCloseSheet();
  const [title, setTitle] = useFormState(group?.title ?? '');
  const opId = useAttempt(title);
  const { busy, save } = useSaving();
  const label = t('عنوان گروه', 'Group title', 'عنوان المجموعة');
  return (
    <AppSheetFrame
      footer={
        <SaveCancelBar
          missing={[!title.trim() && label]}
          onCancel={() => close()}
          onSave={() => void save(() => saveGroup(title.trim(), opId, group), close)}
          saving={busy}
        />
      }
      title={group ? t('ویرایش گروه', 'Edit group', 'تعديل المجموعة') : newGroupText(t)}
    >
      <AppTextField autofocus label={label} onChanged={setTitle} required value={title} />
    </AppSheetFrame>
  );
}
