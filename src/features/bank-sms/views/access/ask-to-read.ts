// Lets the app read the phone's messages: it explains itself first, then the phone asks.
import type { SmsEnableResult } from '#core/model/enums.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { textsProvider, tr } from '#core/state/language.ts';
import { askDevicePermission } from '#core/ui/messages/device-permission.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { requestReading, smsAccessProvider } from '../../store/access.ts';
import { readingExplanation } from './explanation.ts';

/** Undefined when the person keeps things as they are; otherwise the phone's answer, which is told. */
export async function allowReading(): Promise<SmsEnableResult | undefined> {
  const isWanted = await askDevicePermission({
    permission: 'sms',
    explanation: readingExplanation(appStore().get(textsProvider)),
    isGranted: () => appStore().get(smsAccessProvider).canRead,
  });
  if (!isWanted) return;
  const result = await requestReading();
  if (result === 'granted') tellReadingIsOn();
  else if (result !== 'unsupported') tellReadingWasRefused();
  return result;
}

export const tellReadingIsOn = () =>
  showToast({
    kind: 'success',
    title: tr('خواندنِ خودکارِ پیامک فعال شد', 'Automatic SMS reading is enabled', 'تم تفعيل القراءة التلقائية للرسائل'),
  });

export const tellReadingWasRefused = () =>
  showToast({
    kind: 'danger',
    icon: 'auto_awesome',
    title: tr(
      'دسترسیِ خواندن پیامک داده نشد؛ راهنمای فعال‌سازی را ببین',
      'SMS read permission wasn’t granted; see the setup guide',
      'لم يُمنح إذن قراءة الرسائل؛ راجع دليل التفعيل',
    ),
  });

/** Leads on to the page that helps when the phone refuses. */
export async function askToReadMessages() {
  const result = await allowReading();
  if (result === 'unsupported') void pushRoute('/app/sms-paste-import');
  else if (result && result !== 'granted') void pushRoute('/app/sms-permission');
}
