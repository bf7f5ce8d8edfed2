// Reminders: what a person wants to be told at a certain time.
import { docOf } from '#core/model/json.ts';
import type { CarryOut, Feature } from '#core/navigation/index.ts';
import { openTransactionForm } from '#features/transactions/index.ts';
import { remindDaily } from './store/daily.ts';
import { reminderDuesProvider } from './store/reminders.ts';

const kindIn = (notice: unknown) => docOf(docOf(notice).payload).kind;

/** Loaded when the assistant first proposes something. */
const carryOut: CarryOut = async (proposal) => (await import('./store/proposals.ts')).carryOut(proposal);

export const feature: Feature = {
  pages: {
    reminders: () => import('./views/reminders-screen.tsx').then((module) => module.RemindersScreen),
  },
  effects: [remindDaily],
  dues: reminderDuesProvider,
  openers: {
    // The reminder to record the day's transactions leads to a new one.
    'reminder.daily': (notice) => kindIn(notice) === 'tx_log' && openTransactionForm(),
  },
  proposals: { create_reminder: carryOut },
};

export { dailyRemindersProvider, dueTimeProvider } from './store/daily.ts';
