// Founds a group or gives one another title.
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';
import type { Dong } from '#core/model/records/dong.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { addGroup, renameGroup } from '../../store/changes.ts';
import { newGroupText } from '../texts.ts';

/**
 * The group decides everything: with one, the field starts from its title and saving renames it;
 * with undefined, the field starts empty and saving adds a group.
 */
export function GroupFormSheet({ group }: { group: Dong | undefined }) {
  const t = useTexts();
  const [title, setTitle] = useFormState(group?.title ?? '');
  // Passing newId itself lets React call it once for this sheet, so saving again after a failure
  // sends the same id instead of founding a second group. Unused when renaming.
  const [id] = useState(newId);
  const opId = useAttempt(title);
  const label = t('عنوان گروه', 'Group title', 'عنوان المجموعة');
  return (
    <FormSheet
      needsServer
      missing={[!title.trim() && label]}
      save={(signal) => {
        // The title is trimmed here as in the missing check, so blanks alone don't count as a
        // title.
        const [name, attempt] = [title.trim(), { opId, signal }];
        return group ? renameGroup(group, name, attempt) : addGroup(id, name, attempt);
      }}
      title={group ? t('ویرایش گروه', 'Edit group', 'تعديل المجموعة') : newGroupText(t)}
    >
      <AppTextField autofocus label={label} onChanged={setTitle} required value={title} />
    </FormSheet>
  );
}
