// Reminds on this phone of each installment on its own day, also without a network.
import { atom } from 'jotai';
import { planFrom } from '#core/live/phone-notifications.ts';
import { textsIn } from '#core/model/language.ts';
import { moneyProvider } from '#core/money/index.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { dueDayNotification } from '../logic/due-day.ts';
import { isFeatureVisible } from '../logic/page-prefs.ts';
import { installmentPagePrefsProvider } from './page-prefs.ts';
import { plansProvider } from './plans.ts';

/**
 * Derives the due-day notifications from the plans, the day, the language and the money format,
 * and hands them to planFrom under 'aghsat', so a change in one of these leads to a new list.
 */
const plannedProvider = atom((get) => {
  const plans = get(plansProvider);
  if (!isFeatureVisible(get(installmentPagePrefsProvider), 'dueReminders')) return [];
  const t = textsIn[get(localeControllerProvider)];
  const today = get(todayProvider);
  // Stays undefined until the plans are read, which differs from the empty list given above when
  // reminders are switched off.
  return plans?.flatMap((plan) => dueDayNotification(plan, today, t, get(moneyProvider)));
});

export const remindOnDueDay = planFrom('aghsat', plannedProvider);
