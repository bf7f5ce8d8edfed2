// Whether the phone lets the app read its messages.
import { atom } from 'jotai';
import type { SmsEnableResult } from '#core/model/enums.ts';
import {
  fetchEarlierMessages,
  followSmsReading,
  openSmsSettings,
  requestSmsReading,
  smsReading,
} from '#core/platform/sms-inbox.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';

/** Their phones end what runs in the background until the person allows it in the settings. */
const batterySavers = /xiaomi|redmi|poco|huawei|honor|oppo|vivo|realme|oneplus|meizu/i;

const looks = atom(0);
looks.onMount = (set) => followSmsReading(() => set((count) => count + 1));

/** Follows the phone while the app runs, also after a visit to its settings. */
export const smsAccessProvider = atom((get) => {
  get(looks);
  const reading = smsReading();
  return { ...reading, savesBattery: batterySavers.test(reading.maker) };
});

const question = () =>
  tr(
    'وارنو پیامک‌های این گوشی را بخواند؟',
    'Allow Varnu to read the messages on this phone?',
    'هل تسمح لوارنو بقراءة رسائل هذا الهاتف؟',
  );

/** So that there is something to choose from, and a past to import. */
export const earlierMessages = () => fetchEarlierMessages(appStore().get(signedInUserProvider)?.mobile ?? '');

/** Lets the phone ask. What the app wants with the messages was explained before. */
export async function requestReading(): Promise<SmsEnableResult> {
  if (await requestSmsReading(question())) {
    await earlierMessages();
    return 'granted';
  }
  const { isSupported, canAsk, savesBattery } = appStore().get(smsAccessProvider);
  if (!isSupported) return 'unsupported';
  return savesBattery || !canAsk ? 'permanentlyDenied' : 'denied';
}

export const openSmsPhoneSettings = () => openSmsSettings(question());
