// What the app says or does by itself when something happens.
import { useAtom, useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { askForNotifications } from '#core/live/phone-notifications.ts';
import { purchaseImpactEnabledProvider, smsAutoCaptureProvider, smsOsNotifyProvider } from '#core/state/choices.ts';
import { useTexts } from '#core/state/language.ts';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { DeclinedSenders } from '#features/bank-sms/index.ts';

/**
 * The switch for purchases is shown to everybody, those about bank messages only with the
 * permission for 'sms_sender_list'. Hiding them changes none of the stored choices.
 */
export function EventSwitches() {
  const t = useTexts();
  const [tellsImpact, setImpact] = useAtom(purchaseImpactEnabledProvider);
  const hasMessages = useAtomValue(permissionSetProvider).allows('sms_sender_list');
  return (
    <>
      <SwitchRow
        onChanged={setImpact}
        subtitle={t(
          'بعد از یک خریدِ بزرگ، یک خطِ کوتاه: این خرید هدفت را چند روز عقب انداخت',
          'After a big purchase, one short line: how many days it pushed your goal back',
          'بعد شراء كبير، سطر قصير: كم يومًا أخّر هدفك',
        )}
        title={t('اثرِ خرید روی هدف‌ها', 'Purchase impact on goals', 'أثر الشراء على الأهداف')}
        value={tellsImpact}
      />
      {hasMessages && <MessageSwitches />}
    </>
  );
}

/**
 * A component of its own, so its choices are read only where the switches are shown.
 */
function MessageSwitches() {
  const t = useTexts();
  // Two separate choices: capturing can be on without a notification, and the other way round.
  // Neither handler touches the other.
  const [isCaptured, setCaptured] = useAtom(smsAutoCaptureProvider);
  const [isTold, setTold] = useAtom(smsOsNotifyProvider);
  return (
    <>
      <SwitchRow
        onChanged={setCaptured}
        title={t('ثبت خودکار از پیامک', 'Auto-capture from SMS', 'الالتقاط التلقائي من الرسائل')}
        value={isCaptured}
      />
      <SwitchRow
        onChanged={(isOn) => {
          // The choice is stored first and does not wait for the phone's permission. If that is
          // refused, the switch stays on, as nothing here turns it back.
          setTold(isOn);
          // Asked only on switching on; switching off needs no permission.
          if (isOn) void askForNotifications();
        }}
        subtitle={t(
          'به‌محضِ رسیدنِ پیامکِ واریز یا برداشت، وارنو اعلان می‌دهد تا تراکنش را ثبت کنی.',
          'As soon as a deposit or withdrawal SMS arrives, Varnu notifies you to record the transaction.',
          'فور وصول رسالة إيداع أو سحب، يُرسل وارنو إشعارًا لتسجّل المعاملة.',
        )}
        title={t('اعلانِ گوشی برای پیامک', 'Phone notification for SMS', 'إشعار الهاتف للرسائل')}
        value={isTold}
      />
      <DeclinedSenders />
    </>
  );
}
