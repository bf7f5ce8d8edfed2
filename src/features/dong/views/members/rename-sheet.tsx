// Gives a member another name in the group.
import type { DongMember } from '#core/model/records/dong.ts';
import { useTexts } from '#core/state/language.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { AppSheetFrame, useCloseSheet, useFormState } from '#core/ui/messages/overlays.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { renameMember } from '../../store/changes.ts';
import { memberNameText } from '../texts.ts';

export function RenameSheet({ member }: { member: DongMember }) {
  const t = useTexts();
  const close = useCloseSheet();
  const [name, setName] = useFormState(member.displayName);
  const opId = useAttempt(name);
  const { busy, save } = useSaving();
  return (
    <AppSheetFrame
      footer={
        <SaveCancelBar
          missing={[!name.trim() && memberNameText(t)]}
          onCancel={() => close()}
          onSave={() => void save(() => renameMember(member, name.trim(), opId), close)}
          saving={busy}
        />
      }
      title={t('تغییر نام عضو', 'Rename member', 'إعادة تسمية العضو')}
    >
      <AppTextField autofocus label={memberNameText(t)} onChanged={setName} required value={name} />
    </AppSheetFrame>
  );
}
