// How the person wants to be told things: muted groups, quiet hours. Decides for every notice whether it may interrupt.
import { textListOf, textOf } from '#core/model/json.ts';
import { isDoc } from '#core/model/record.ts';
import { now } from '#core/platform/phone.ts';
import { serverDocument } from './server-document.ts';

export interface NotificationGroup {
  readonly code: string;
  readonly label: string;
  readonly description: string;
  /** "operator" groups are for staff and cannot be muted. */
  readonly audience: string;
  readonly inboxLocked: boolean;
  /** The kinds of notification that belong to the group. */
  readonly events: readonly string[];
}

export interface NotificationPreferences {
  readonly groups: readonly NotificationGroup[];
  readonly pushEnabled: boolean;
  /** Groups that must not interrupt, and groups that are not wanted at all. */
  readonly mutedPush: readonly string[];
  readonly mutedInbox: readonly string[];
  /** As 22:00; empty when not set. */
  readonly quietFrom: string;
  readonly quietTo: string;
}

const readGroup = (value: Readonly<Record<string, unknown>>): NotificationGroup => ({
  code: textOf(value.code),
  label: textOf(value.label),
  description: textOf(value.description),
  audience: textOf(value.audience ?? 'user'),
  inboxLocked: value.inboxLocked === true,
  events: textListOf(value.events),
});

export function readNotificationPreferences(value: unknown): NotificationPreferences {
  const doc = isDoc(value) ? value : {};
  return {
    groups: Array.isArray(doc.groups) ? doc.groups.filter(isDoc).map(readGroup) : [],
    pushEnabled: doc.pushEnabled !== false,
    mutedPush: textListOf(doc.mutedPush),
    mutedInbox: textListOf(doc.mutedInbox),
    quietFrom: textOf(doc.quietFrom),
    quietTo: textOf(doc.quietTo),
  };
}

export const usualNotificationPreferences = readNotificationPreferences({});

export const notificationPreferences = serverDocument({
  key: 'notification.pref',
  path: '/notification/pref',
  table: 'notification_pref',
  read: readNotificationPreferences,
  // The groups are the server's.
  toBody: ({ groups: _, ...choices }) => choices,
});

export interface NotificationDecision {
  /** Belongs into the person's inbox. */
  readonly deliver: boolean;
  /** May interrupt. */
  readonly alert: boolean;
  readonly reason: '' | 'unknown_event' | 'operator' | 'inbox_muted' | 'push_off' | 'group_muted' | 'quiet_hours';
}

export function decideNotification(
  preferences: NotificationPreferences,
  kind: string,
  time = new Date(now()),
): NotificationDecision {
  const group = preferences.groups.find(({ events }) => events.includes(kind));
  if (!group) return { deliver: true, alert: true, reason: 'unknown_event' };
  if (group.audience === 'operator') return { deliver: true, alert: true, reason: 'operator' };
  if (!group.inboxLocked && preferences.mutedInbox.includes(group.code)) {
    return { deliver: false, alert: false, reason: 'inbox_muted' };
  }
  if (!preferences.pushEnabled) return { deliver: true, alert: false, reason: 'push_off' };
  if (preferences.mutedPush.includes(group.code)) return { deliver: true, alert: false, reason: 'group_muted' };
  if (isWithinQuietHours(preferences, time)) return { deliver: true, alert: false, reason: 'quiet_hours' };
  return { deliver: true, alert: true, reason: '' };
}

/** For news of the phone itself, which belongs to no group: whether anything may light it up now. */
export const mayPhoneRing = ({ pushEnabled, ...hours }: NotificationPreferences, time = new Date(now())): boolean =>
  pushEnabled && !isWithinQuietHours(hours, time);

type QuietHours = Pick<NotificationPreferences, 'quietFrom' | 'quietTo'>;

function isWithinQuietHours({ quietFrom, quietTo }: QuietHours, time: Date): boolean {
  const from = minutesOf(quietFrom);
  const to = minutesOf(quietTo);
  if (from === undefined || to === undefined || from === to) return false;
  const minute = time.getHours() * 60 + time.getMinutes();
  return from < to ? from <= minute && minute < to : minute >= from || minute < to;
}

function minutesOf(clock: string): number | undefined {
  const match = /^([01]\d|2[0-3]):([0-5]\d)$/.exec(clock);
  return match ? Number(match[1]) * 60 + Number(match[2]) : undefined;
}
