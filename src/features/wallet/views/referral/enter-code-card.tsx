// "Have a referral code?": for the first days after signing up, until one was entered.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { daysLeftToEnter } from '../../logic/referral.ts';
import { enterInviteCode } from '../../store/invite-code.ts';
import { referralStatusProvider } from '../../store/wallet.ts';

/**
 * Decides only whether the form is there at all. The form is a component of its own, so its typed
 * text and its error exist just while it is shown and are gone once this returns null.
 */
export function EnterCodeCard() {
  const mayEnter = useAtomValue(permissionSetProvider).allows('moaref_sabt');
  const { value: status } = useAtomValue(referralStatusProvider);
  // A status that has not arrived is treated like one without a deadline: nothing is drawn, not
  // even a placeholder. Once moarefeMan is set, a code was already accepted and the form has no
  // more use.
  if (!mayEnter || !status?.mohlatSabtKod || status.moarefeMan) return null;
  return <CodeForm deadline={status.mohlatSabtKod} />;
}

function CodeForm({ deadline }: { deadline: string }) {
  const t = useTexts();
  // Counted from the app's own notion of today, so the sentence below follows when that provider
  // moves to another day.
  const days = daysLeftToEnter(deadline, useAtomValue(todayProvider));
  const [code, setCode] = useState('');
  const [busy, setBusy] = useState(false);
  // An empty string means there is nothing to complain about.
  const [problem, setProblem] = useState('');
  // Runs from both the keyboard and the button, so each check has to be in here and not in one of
  // the two. Nothing in it closes the form after success: the card goes when the referral status
  // arrives with moarefeMan set.
  const submit = async () => {
    // A field that is empty or holds only spaces ends here, without a request and without a
    // message.
    if (!code.trim()) return;
    // Locks the field and puts the button into its loading state while the request is under way.
    setBusy(true);
    // The complaint about the previous attempt must not stand beside a new one that is still
    // running.
    setProblem('');
    const answer = await enterInviteCode(code);
    // Comes before the outcome is looked at, so that the field opens again after a refusal as well
    // as after success.
    setBusy(false);
    // The return is there to skip the success toast. The typed code is kept, so the person can
    // correct it instead of starting over.
    if (!answer.ok) return setProblem(errorMessageOf(t, answer.error));
    showToast({
      kind: 'success',
      icon: 'check',
      title: t('کد معرف ثبت شد', 'Referral code saved', 'تم حفظ رمز الإحالة'),
    });
  };
  return (
    <AppCard padding="flex flex-col gap-12 p-16" variant="soft">
      <div className="capped-growth flex items-center gap-12">
        <IconTile icon="redeem" size={36} tone="gold" />
        <div className="whole-words">
          <h2 className="text-body-large font-bold">
            {t('کد معرف دارید؟', 'Have a referral code?', 'هل لديك رمز إحالة؟')}
          </h2>
          <p className="text-caption text-text-muted">
            {t(
              'اگر کسی شما را به وارنو دعوت کرده، کدش را اینجا وارد کنید.',
              'If someone invited you to Varnu, enter their code here.',
              'إذا دعاك أحد إلى وارنو فأدخل رمزه هنا.',
            )}
          </p>
        </div>
      </div>
      <AppTextField
        ariaLabel={t('کد معرف', 'Referral code', 'رمز الإحالة')}
        enabled={!busy}
        errorText={problem}
        // The field reads from left to right, its hint as the language does.
        hint={`\u2068${t('مثلاً', 'e.g.', 'مثال')} K7QM2XZ\u2069`}
        onChanged={(text) => {
          // A complaint belongs to the text that was sent, so the first change to that text takes
          // it away.
          setCode(text);
          setProblem('');
        }}
        onSubmitted={() => void submit()}
        textDirection="ltr"
        value={code}
      />
      <AppButton
        fullWidth
        label={t('ثبت کد', 'Submit code', 'إرسال الرمز')}
        loading={busy}
        onPress={() => void submit()}
      />
      <p className="text-center text-caption text-text-muted">
        {t(
          `${days} روز فرصت دارید این کد را وارد کنید`,
          days === 1 ? 'You have 1 day left to enter a code' : `You have ${days} days left to enter a code`,
          `أمامك ${days} أيام لإدخال الرمز`,
        )}
      </p>
    </AppCard>
  );
}
