// Gives a member another name in the group.
import type { DongMember } from '#core/model/records/dong.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { renameMember } from '../../store/changes.ts';
import { memberNameText } from '../texts.ts';

/**
 * Starts from the member's present name and sends the trimmed one. A name of blanks alone counts
 * as missing, by the same trim that save uses.
 */
export function RenameSheet({ member }: { member: DongMember }) {
  const t = useTexts();
  const [name, setName] = useFormState(member.displayName);
  // Belongs to the name as typed and goes to renameMember with the signal that the sheet hands to
  // save.
  const opId = useAttempt(name);
  return (
    <FormSheet
      needsServer
      missing={[!name.trim() && memberNameText(t)]}
      save={(signal) => renameMember(member, name.trim(), { opId, signal })}
      title={t('تغییر نام عضو', 'Rename member', 'إعادة تسمية العضو')}
    >
      <AppTextField autofocus label={memberNameText(t)} onChanged={setName} required value={name} />
    </FormSheet>
  );
}
