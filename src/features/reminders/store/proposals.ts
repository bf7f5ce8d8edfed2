// The reminder that the assistant proposes, once the person said yes.
import { proposedDate, proposedText } from '#core/model/proposed.ts';
import { Reminder } from '#core/model/records/reminder.ts';
import type { CarryOut } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import { datedReminders } from './reminders.ts';

export const carryOut: CarryOut = async ({ payload, newId }) => {
  const [title, at] = [proposedText(payload.title), proposedDate(payload.at)];
  // Nobody can be told "on time" of what is past.
  if (!title || !at || Date.parse(at) <= now()) return 'refused';
  const before = await datedReminders.find(proposedText(payload.id) ?? newId);
  if (before) {
    // Put right after it was saved; a second tap changes nothing.
    await datedReminders.save({ ...before, title, at }, before);
    return 'done';
  }
  await datedReminders.create(Reminder.read({ id: newId, title, at }));
  return 'done';
};
