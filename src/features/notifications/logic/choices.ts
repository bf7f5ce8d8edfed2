// What a person chose for a group of notifications: to be told, to find it in the list, or neither.
import type { NotificationGroup, NotificationPreferences } from '#core/live/notification-preferences.ts';

/**
 * Translates between one choice per group and the two lists of muted codes that are stored. 'off'
 * stands in mutedInbox, 'listOnly' in mutedPush and 'all' in neither. Changes give a new object
 * and leave the held one as it was.
 */
export type GroupChoice = 'all' | 'listOnly' | 'off';

export function choiceOf({ mutedInbox, mutedPush }: NotificationPreferences, group: NotificationGroup): GroupChoice {
  // Asked first, so a code in both lists reads as 'off'. For a locked group the inbox list is
  // passed over.
  if (!group.inboxLocked && mutedInbox.includes(group.code)) return 'off';
  return mutedPush.includes(group.code) ? 'listOnly' : 'all';
}

export function withChoice(held: NotificationPreferences, code: string, choice: GroupChoice): NotificationPreferences {
  // The code is taken out before it may be added, so it cannot stand there twice. Sorting makes
  // equal choices give equal lists, whatever order they were made in.
  const muted = (codes: readonly string[], isMuted: boolean) =>
    [...codes.filter((other) => other !== code), ...(isMuted ? [code] : [])].toSorted();
  return {
    ...held,
    mutedInbox: muted(held.mutedInbox, choice === 'off'),
    mutedPush: muted(held.mutedPush, choice === 'listOnly'),
  };
}

/**
 * A code in both lists counts once: a in one and a, b in the other give 2.
 */
export const mutedCount = ({ mutedInbox, mutedPush }: NotificationPreferences): number =>
  new Set([...mutedInbox, ...mutedPush]).size;

export const isAnythingOff = (held: NotificationPreferences): boolean => !held.pushEnabled || mutedCount(held) > 0;

export const withEverythingOn = (held: NotificationPreferences): NotificationPreferences => ({
  ...held,
  pushEnabled: true,
  mutedInbox: [],
  mutedPush: [],
});

/**
 * Both ends are needed; one alone counts as none.
 */
export const hasQuietHours = ({ quietFrom, quietTo }: NotificationPreferences): boolean => !!quietFrom && !!quietTo;
