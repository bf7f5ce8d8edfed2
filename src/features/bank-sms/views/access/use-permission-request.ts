// The button by which a page lets the app read messages: the phone's question, or its settings where it asks no more.
import { useAtomValue, useSetAtom } from 'jotai';
import { useEffect, useEffectEvent, useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { devicePermissionDecisions } from '#core/ui/messages/device-permission.tsx';
import { openSmsPhoneSettings, requestReading, smsAccessProvider } from '../../store/access.ts';
import { tellReadingIsOn, tellReadingWasRefused } from './ask-to-read.ts';

/** @param onGranted runs when the person has allowed it, here or in the phone's settings */
export function usePermissionRequest(onGranted: () => void) {
  const t = useTexts();
  const { canRead, canAsk, savesBattery } = useAtomValue(smsAccessProvider);
  const decide = useSetAtom(devicePermissionDecisions.sms);
  const [couldRead] = useState(canRead);
  const [busy, setBusy] = useState(false);
  const [wasRefused, setRefused] = useState(false);
  const goOn = () => {
    tellReadingIsOn();
    onGranted();
  };
  const goOnByItself = useEffectEvent(goOn);
  useEffect(() => {
    if (canRead && !couldRead) goOnByItself();
  }, [canRead, couldRead]);

  const leadsToSettings = !canRead && (savesBattery || !canAsk);
  const request = async () => {
    // Somebody came here although nothing is missing.
    if (canRead) return goOn();
    setBusy(true);
    try {
      if (leadsToSettings) {
        await openSmsPhoneSettings();
        return;
      }
      // Whoever reads why and taps the button has decided.
      decide('accepted');
      const result = await requestReading();
      if (result === 'granted' || result === 'unsupported') return;
      setRefused(true);
      tellReadingWasRefused();
    } finally {
      setBusy(false);
    }
  };
  const label = leadsToSettings
    ? t('باز کردن تنظیماتِ مجوز', 'Open permission settings', 'فتح إعدادات الأذونات')
    : t('درخواست اجازه', 'Request permission', 'طلب الإذن');
  return {
    busy,
    wasRefused,
    request: () => void request(),
    label,
    icon: leadsToSettings ? 'settings' : 'lock_open',
  } as const;
}
