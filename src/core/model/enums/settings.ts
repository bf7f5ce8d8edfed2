// The settings page.

export const GuideBadge = ['androidOnly', 'online'] as const;
export type GuideBadge = (typeof GuideBadge)[number];

export const GuideCalloutTone = ['tip', 'warning'] as const;
export type GuideCalloutTone = (typeof GuideCalloutTone)[number];

/**
 * Alphabetical, so 'gold' comes before 'silver' and the index is not the height of the tier.
 * VarnuRank differs in this: its list does run from the lowest up.
 */
export const VarnuRankTier = ['bronze', 'gold', 'silver'] as const;
export type VarnuRankTier = (typeof VarnuRankTier)[number];

export const SettingsRowId = [
  'security',
  'defaultCurrency',
  'financialHub',
  'darkTheme',
  'language',
  'homeLayout',
  'homeWidget',
  'notificationPrefs',
  'reminders',
  'bankSms',
  'syncCenter',
  'devicePermissions',
  'guide',
  'checkUpdate',
  'rateApp',
  'installApp',
  'adminHub',
  'logout',
] as const;
export type SettingsRowId = (typeof SettingsRowId)[number];

/**
 * Nothing in these two sets ties a row to a section, and the compiler won't notice a new
 * SettingsRowId that no section shows.
 */
export const SettingsSectionId = [
  'accountSecurity',
  'admin',
  'appearance',
  'dataSync',
  'exit',
  'help',
  'notifications',
] as const;
export type SettingsSectionId = (typeof SettingsSectionId)[number];
