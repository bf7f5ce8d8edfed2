import { waysIn } from './ways.ts';

/** What is to be done: reminders, alerts, budgets, goals, and changes of what stands. */
export const toDo = waysIn(`
  d.remind | {due?} یادم بنداز {what}
  d.alert | وقتی {what} به {amount} رسید خبرم کن
  d.budget | برای {what} بودجه‌ی ماهی {amount} بگذار
  d.goal | هدف {what} {amount} تا {due} بساز | هدف {what} {amount} بساز
`);
