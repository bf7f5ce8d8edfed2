// News of the household's money on the phone, while the app is out of sight and the person wants to hear it.
import {
  decideNotification,
  notificationPreferences,
  usualNotificationPreferences,
} from '#core/live/notification-preferences.ts';
import { type PhoneNotification, showNotification } from '#core/platform/notifications.ts';
import type { AppStore } from '#core/state/app-store.ts';

const kind = 'story.ready';

export function showOnPhoneIfWelcome(store: AppStore, news: Omit<PhoneNotification, 'kind'>) {
  const preferences = store.get(notificationPreferences.provider).value ?? usualNotificationPreferences;
  if (decideNotification(preferences, kind).alert) showNotification({ ...news, kind });
}
