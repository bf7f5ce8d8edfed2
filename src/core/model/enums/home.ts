// The home page and its cards.
import type { Codes } from './codes.ts';

export const NeedWantTone = ['neutral', 'watch'] as const;
export type NeedWantTone = (typeof NeedWantTone)[number];

export const GlanceTone = ['bad', 'good', 'neutral'] as const;
export type GlanceTone = (typeof GlanceTone)[number];

/**
 * Runs from the smallest to the largest. A size put in the middle shifts the index of those after
 * it, which matters wherever positions rather than names are compared.
 */
export const HomeWidgetSize = ['small', 'medium', 'large'] as const;
export type HomeWidgetSize = (typeof HomeWidgetSize)[number];

export const HomeLayoutPreset = ['simple', 'standard', 'advanced', 'pro'] as const;
export type HomeLayoutPreset = (typeof HomeLayoutPreset)[number];

export const HomeWidgetKind = ['list', 'hero', 'report', 'glance'] as const;
export type HomeWidgetKind = (typeof HomeWidgetKind)[number];

export const HomeWidgetStyle = ['auto', 'light', 'dark'] as const;
export type HomeWidgetStyle = (typeof HomeWidgetStyle)[number];

/**
 * The colour table below is typed by this union. A category added here without a colour there is a
 * compile error, and so is a colour for a name that is not listed here, so the two change
 * together.
 */
export const ServiceCategory = [
  'money',
  'reports',
  'planning',
  'assets',
  'debt',
  'calendar',
  'social',
  'support',
] as const;
export type ServiceCategory = (typeof ServiceCategory)[number];
/** The colour of each in the dark theme. */
export const serviceCategoryColors: Codes<ServiceCategory> = {
  money: '#2DD4BF',
  reports: '#34D399',
  planning: '#FBBF24',
  assets: '#38BDF8',
  debt: '#FB7185',
  calendar: '#A78BFA',
  social: '#FB923C',
  support: '#94A3B8',
};

/**
 * The warning member is 'warning' here but 'warn' in InsightTone; the two unions share only
 * 'info'.
 */
export const GapHintTone = ['info', 'warning'] as const;
export type GapHintTone = (typeof GapHintTone)[number];
