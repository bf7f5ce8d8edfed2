/*
 * Asks for the reason of a rejection and sends it. The text lives in the form state; the form
 * reports it as missing while it is too short, and saving passes it to reject together with the
 * attempt's id and the abort signal.
 */
import type { RewardClaim } from '#core/model/records/reward-claim.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { reject } from '../../store/claims.ts';

/**
 * Counted after trimming, just as the reason is sent: ' ab ' has 2 characters and is held back,
 * 'abc' goes through.
 */
const shortest = 3;

/** Completes with true once it is rejected. */
export function RejectSheet({ claim }: { claim: RewardClaim }) {
  const t = useTexts();
  const [reason, setReason] = useFormState('');
  // The id is made from the reason as typed and goes with the request as opId.
  const opId = useAttempt(reason);
  const name = t('دلیل رد', 'Rejection reason', 'سبب الرفض');
  const title = t('رد درخواست', 'Reject claim', 'رفض الطلب');
  return (
    <FormSheet
      missing={[reason.trim().length < shortest && name]}
      onSaved={() => showToast({ kind: 'success', title: t('درخواست رد شد', 'Claim rejected', 'رُفض الطلب') })}
      save={(signal) => reject(claim, reason.trim(), { opId, signal })}
      saveLabel={title}
      title={title}
    >
      <AppTextField
        helperText={t('کاربر این دلیل را می‌بیند.', 'The user sees this reason.', 'يرى المستخدم هذا السبب.')}
        hint={t('چرا رد می‌شود؟', 'Why is it rejected?', 'لماذا يُرفض؟')}
        label={name}
        maxLines={6}
        minLines={3}
        onChanged={setReason}
        value={reason}
      />
    </FormSheet>
  );
}
