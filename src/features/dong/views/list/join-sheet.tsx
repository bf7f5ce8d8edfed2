// Joins a group by the code or the link that a friend sent.
import { useState } from 'react';
import { inviteCodeIn } from '#core/model/invite-code.ts';
import { useTexts } from '#core/state/language.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { AppSheetFrame, useCloseSheet, useFormState } from '#core/ui/messages/overlays.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { joinGroup } from '../../store/invitations.ts';
import { joinedText } from '../texts.ts';

export function JoinSheet() {
  const t = useTexts();
  const close = useCloseSheet();
  const [text, setText] = useFormState('');
  const opId = useAttempt(text);
  const [busy, setBusy] = useState(false);
  const code = inviteCodeIn(text);
  const label = t('کد یا لینک دعوت', 'Invite code or link', 'رمز أو رابط الدعوة');
  const join = async () => {
    setBusy(true);
    const answer = await joinGroup(code, '', opId);
    setBusy(false);
    if (!answer.ok) return showErrorToast(answer.error);
    close();
    showToast({ kind: 'success', icon: 'group_add', title: joinedText(t) });
  };
  return (
    <AppSheetFrame
      footer={
        <SaveCancelBar
          missing={[!code && label]}
          onCancel={() => close()}
          onSave={() => void join()}
          saveLabel={t('پیوستن', 'Join', 'انضمام')}
          saving={busy}
        />
      }
      title={t('پیوستن با کد', 'Join with code', 'الانضمام برمز')}
    >
      <AppTextField autofocus label={label} onChanged={setText} required textDirection="ltr" value={text} />
    </AppSheetFrame>
  );
}
