// Preferences that belong to a person and not to the device, as the beginnings of their keys.

/** Copies of what the server keeps for the signed-in person. */
const sessionCopies = [
  'services.layout',
  'home.layout',
  'auth.permissions',
  'auth.profileCurrency',
  'notification.pref',
  'aghsat.prefs',
  'aghsat.valueUnit',
];

export const forgottenAtSignOut = [
  ...sessionCopies,
  'onboarding.resume',
  'onboarding.pendingCurrency',
  'onboarding.pendingSource',
  'onboarding.restoreSetupCard',
];

export const forgottenForNewOwner = [
  ...sessionCopies,
  'assistant.chat.',
  'insights.snapshot',
  'category.corrections.',
  'helpful.',
  'varnuStories.seen',
  'varnuStories.evt.',
  'spotlight.dismissed',
  'today.snooze',
  'oq.hide.',
  'services.usage',
  'reminder.pref',
  'setup.cardDismissed',
  'facts.',
  'category.needAskDone',
  'profile.currencyConfirmed',
  'gap.declined.',
  'rank.',
  'pref.waitingDeletions',
];
