// The app itself: its build, its texts, its synchronisation.

export const DevicePermissionDecision = ['accepted', 'declined', 'unknown'] as const;
/**
 * This type shares its name with the tuple above: values and types live in separate namespaces, so
 * one import brings both. Without `as const` the tuple would widen to string[] and this union to
 * plain string.
 */
export type DevicePermissionDecision = (typeof DevicePermissionDecision)[number];

export const NotificationNavKind = ['go', 'push'] as const;
export type NotificationNavKind = (typeof NotificationNavKind)[number];

export const SyncStatus = ['conflict', 'pending', 'synced'] as const;
export type SyncStatus = (typeof SyncStatus)[number];

/**
 * Overlaps with SyncStatus only in 'synced'. This set tells 'queued' from 'syncing' and knows
 * 'failed', but has no 'conflict', so neither state can stand in for the other without a mapping.
 */
export const ItemSyncState = ['failed', 'queued', 'synced', 'syncing'] as const;
export type ItemSyncState = (typeof ItemSyncState)[number];

export const AuthStep = ['mobile', 'otp', 'password'] as const;
export type AuthStep = (typeof AuthStep)[number];

export const AuthOtpScope = ['login', 'register'] as const;
export type AuthOtpScope = (typeof AuthOtpScope)[number];

export const UpdateLinkKind = ['apk', 'bazaar', 'myket', 'url'] as const;
export type UpdateLinkKind = (typeof UpdateLinkKind)[number];

export const UpdateAudience = ['store', 'direct'] as const;
export type UpdateAudience = (typeof UpdateAudience)[number];
