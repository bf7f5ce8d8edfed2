// The icon of each kind of notification.
import { type NotificationKind, notificationKinds } from '#core/model/notification-kinds.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

const kinds: Readonly<Record<NotificationKind, { readonly group: string; readonly icon?: IconName }>> =
  notificationKinds;

/**
 * The own-property check keeps a kind such as "toString" from finding an inherited member; unknown
 * kinds and those without an icon get the general one.
 */
export const notificationKindIcon = (kind: string): IconName =>
  (Object.hasOwn(kinds, kind) && kinds[kind as NotificationKind].icon) || 'notifications';
