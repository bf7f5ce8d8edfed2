// The six parts of the page: what they are called, their colours, and what a pull down renews in each.
import type { TextTriple } from '#core/model/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import type { ReadableColor } from '#core/ui/theme/palette.ts';
import type { ReportName } from './store/reports.ts';

/**
 * Fixes which sections the analytics page has and what belongs to each. The screen builds its
 * filter from the labels, icons and tones, and on a pull down passes the names of the open
 * section's reports to renewReport. The type of the keys is derived from the object itself, so a
 * new entry also demands a view in the screen. A report may stand under several sections.
 */
export interface Section {
  readonly label: TextTriple;
  readonly icon: IconName;
  readonly tone: ReadableColor;
  /**
   * A report that a section shows but doesn't list here is not renewed by a pull down in that
   * section.
   */
  readonly reports: readonly ReportName[];
}

/**
 * The check with satisfies holds each entry to Section and still keeps the literal keys; an
 * annotation as Record<string, Section> would widen SectionKey to string.
 */
export const sections = {
  overview: {
    label: ['نمای کلی', 'Overview', 'نظرة عامة'],
    icon: 'dashboard',
    tone: 'primary',
    reports: ['overview', 'growth', 'revenue', 'lifecycle', 'support', 'activity', 'northStar', 'referral', 'features'],
  },
  growth: {
    label: ['رشد', 'Growth', 'النمو'],
    icon: 'trending_up',
    tone: 'info',
    reports: ['growth', 'engagement', 'lifecycle', 'funnel', 'retention', 'strategy'],
  },
  revenue: { label: ['درآمد', 'Revenue', 'الإيرادات'], icon: 'payments', tone: 'gold', reports: ['revenue'] },
  features: {
    label: ['بخش‌ها', 'Modules', 'الأقسام'],
    icon: 'grid_view',
    tone: 'success',
    reports: ['features', 'activity', 'insights', 'modules'],
  },
  audience: {
    label: ['کاربران', 'Audience', 'المستخدمون'],
    icon: 'groups',
    tone: 'warning',
    reports: ['platforms', 'acquisition', 'activity'],
  },
  service: {
    label: ['خدمات', 'Service', 'الخدمات'],
    icon: 'support_agent',
    tone: 'warning',
    reports: ['support', 'referral'],
  },
} as const satisfies Record<string, Section>;

export type SectionKey = keyof typeof sections;
/**
 * The order written above is the order in the filter. The cast is needed because Object.keys is
 * typed as plain strings.
 */
export const sectionKeys = Object.keys(sections) as readonly SectionKey[];
