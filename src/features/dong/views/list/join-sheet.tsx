/*
 * Lets a person join a group with a code, typed alone or inside a pasted link. The field keeps the
 * raw text, and the code is taken from it anew on each render. While none is found, the sheet
 * lists the field as missing. Saving passes the answer of joinGroup through dataOrThrow, and the
 * toast belongs to onSaved.
 */
import { inviteCodeIn } from '#core/model/invite-code.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { joinGroup } from '../../store/invitations.ts';
import { joinedText } from '../texts.ts';

export function JoinSheet() {
  const t = useTexts();
  const [text, setText] = useFormState('');
  // Follows the raw text rather than the code found in it.
  const opId = useAttempt(text);
  const code = inviteCodeIn(text);
  const label = t('کد یا لینک دعوت', 'Invite code or link', 'رمز أو رابط الدعوة');
  return (
    <FormSheet
      needsServer
      missing={[!code && label]}
      onSaved={() => showToast({ kind: 'success', icon: 'group_add', title: joinedText(t) })}
      save={async (signal) => dataOrThrow(await joinGroup(code, '', { opId, signal }))}
      saveLabel={t('پیوستن', 'Join', 'انضمام')}
      title={t('پیوستن با کد', 'Join with code', 'الانضمام برمز')}
    >
      <AppTextField autofocus label={label} onChanged={setText} required textDirection="ltr" value={text} />
    </FormSheet>
  );
}
