// Everything of which the clock tells people. A new source is a new entry.
import { watchedAlerts } from './alerts.ts';
import { budgetNotices } from './budget-notices.ts';
import { cashForecast } from './cash-forecast.ts';
import { datedReminders } from './dated-reminders.ts';
import { dueAnnouncements } from './due-announcements.ts';
import { goalReminders } from './goal-reminders.ts';
import { helpfulSteps } from './helpful-steps.ts';
import type { Household } from './household.ts';
import type { Noting, Source, Span, Telling } from './telling.ts';
import { weeklyCheckin } from './weekly-checkin.ts';
import { weeklyDigest } from './weekly-digest.ts';

const sources: readonly Source[] = [
  dueAnnouncements,
  datedReminders,
  goalReminders,
  watchedAlerts,
  budgetNotices,
  cashForecast,
  helpfulSteps,
  weeklyCheckin,
  weeklyDigest,
];

export const tellingsBetween = (household: Household, span: Span): readonly (Telling | Noting)[] =>
  sources.flatMap((source) => source(household, span));
