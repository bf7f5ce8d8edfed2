// The first days with the app.
import type { Codes } from './codes.ts';

export const AcquisitionSource = [
  'google',
  'instagram',
  'telegram',
  'video',
  'friend',
  'store',
  'ads',
  'web',
  'other',
] as const;
export type AcquisitionSource = (typeof AcquisitionSource)[number];
export const acquisitionIcons: Codes<AcquisitionSource> = {
  google: 'explore',
  instagram: 'camera',
  telegram: 'send',
  video: 'play',
  friend: 'people',
  store: 'storefront',
  ads: 'campaign',
  web: 'article',
  other: 'more',
};

export const OnboardingIntent = [
  'spending',
  'loans',
  'cheques',
  'assets',
  'shared',
  'payroll',
  'property',
  'goals',
] as const;
export type OnboardingIntent = (typeof OnboardingIntent)[number];

export const SetupTaskId = ['account', 'bankSms', 'install', 'layout', 'lock', 'transaction'] as const;
export type SetupTaskId = (typeof SetupTaskId)[number];

export const SetupStage = ['blank', 'established', 'starting'] as const;
export type SetupStage = (typeof SetupStage)[number];
