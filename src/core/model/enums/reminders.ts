// Reminders, alerts and notifications.

export const DueButton = ['bounce', 'notYet', 'pause', 'pay', 'snooze'] as const;
export type DueButton = (typeof DueButton)[number];

/**
 * 'none' says that nothing is to be picked. It is a non-empty string, so test for it by name.
 * 'daraei' and 'daraeiType' are separate members.
 */
export const HoshdarPicker = [
  'aghsat',
  'budget',
  'category',
  'currency',
  'daraei',
  'daraeiType',
  'hadaf',
  'hesabBanki',
  'none',
] as const;
export type HoshdarPicker = (typeof HoshdarPicker)[number];

export const ReminderSuggestionKind = ['dueLead', 'enableDue', 'logHour'] as const;
export type ReminderSuggestionKind = (typeof ReminderSuggestionKind)[number];
