// What a group of notifications is called here. One that this version does not know speaks in the server's words.
import type { NotificationGroup } from '#core/live/notification-preferences.ts';
import type { Texts } from '#core/model/language.ts';
import { notificationGroups } from '#core/model/notification-groups.ts';

export function groupTexts({ code, label, description }: NotificationGroup, t: Texts) {
  const known = notificationGroups.find((group) => group.code === code);
  return known ? { label: t(...known.label), description: t(...known.description) } : { label, description };
}
