// The small choices of a person that a page or a service goes by, each one preference of this device.
import { atom } from 'jotai';
import { booleans, type Codec, digitFlag, numberIn, plainText, prefAtom, textSet } from './preferences.ts';

// Home and its stories.
export const storiesEnabledProvider = prefAtom('varnuStories.enabled', booleans, true);
/** After a big purchase: by how many days it put off a goal. */
export const purchaseImpactEnabledProvider = prefAtom('plan.impact.enabled', booleans, true);

// Reminders.
export const storyMomentsEnabledProvider = prefAtom('reminder.moment.enabled', booleans, true);
export const monthStoryReminderEnabledProvider = prefAtom('reminder.monthStory.enabled', booleans, true);
export const weeklySummaryEnabledProvider = prefAtom('reminder.weekStory.enabled', booleans, true);

// The price chart of an asset. 3650 days stand for its whole history.
export const trendRangeDaysProvider = prefAtom('daraei.trendRangeDays', numberIn([7, 30, 90, 3650]), 7);
export const trendRangeHoursProvider = prefAtom('daraei.trendRangeHours', numberIn([24, 48, 168]), 24);
/** Hour by hour instead of day by day. */
export const trendHourlyProvider = prefAtom('daraei.trendGranularityHourly', booleans, false);

// Bank SMS.
export const smsOnboardedProvider = prefAtom('sms.onboarded', digitFlag, false);
export const smsHistoryImportDoneProvider = prefAtom('sms.historyImportDone', digitFlag, false);
/** Transactions are recorded without a review. */
export const smsAutoCaptureProvider = prefAtom('sms.autoCapture.v2', digitFlag, false);
export const smsOsNotifyProvider = prefAtom('sms.osNotify', digitFlag, true);

export const transferWindows = [5, 10, 15, 30, 60];
const minutes: Codec<number> = {
  read: (store, key) => transferWindows.find((window) => window === Number(store.getString(key))),
  write: (store, key, value) => store.setString(key, String(value)),
};
/** Within so many minutes a withdrawal and a like deposit count as a transfer. */
export const smsTransferWindowProvider = prefAtom('sms.transferWindowMin', minutes, 10);

// Installments.
export const goldCardExpandedProvider = prefAtom('aghsat.goldCard.expanded', booleans, false);
/** Bank SMS that are not the payment of an installment, though they look like one. */
export const smsMatchDismissedProvider = prefAtom('aghsat.smsMatchDismissed', textSet, new Set());

// Answers read aloud by the assistant.
export interface AssistantVoicePrefs {
  readonly voiceId: string | null;
  /** Answers are read aloud by themselves. */
  readonly autoPlay: boolean;
}

const voiceId = prefAtom('assistant.voice.id', plainText, '');
const autoPlay = prefAtom('assistant.voice.autoPlay', booleans, false);

export const assistantVoicePrefsProvider = atom(
  (get): AssistantVoicePrefs => ({ voiceId: get(voiceId) || null, autoPlay: get(autoPlay) }),
  (_get, set, chosen: AssistantVoicePrefs) => {
    set(voiceId, chosen.voiceId ?? '');
    set(autoPlay, chosen.autoPlay);
  },
);
