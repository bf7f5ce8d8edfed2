// A notification as the server keeps it for a person.
import { lenient, lenientTextOr, time } from '../lenient-fields.ts';
import { collected, type Doc, flag, isDoc, record, textOr, texts } from '../record.ts';

/** An object, or a text that holds one. */
function readPayload(value: unknown): Doc {
  if (isDoc(value)) return value;
  try {
    const held: unknown = typeof value === 'string' ? JSON.parse(value) : undefined;
    if (isDoc(held)) return held;
  } catch {}
  return {};
}

export const NotificationRecord = record('NotificationRecord', {
  id: lenientTextOr(''),
  /** How it looks: info, success, warning or error. */
  type: lenientTextOr('info'),
  /** What happened, as "budget.exceeded". */
  event: lenientTextOr(''),
  title: lenientTextOr(''),
  message: lenientTextOr(''),
  /** Where it leads and what it is about. */
  payload: lenient(readPayload),
  createdAt: lenient((value) => time.read(value) ?? new Date().toISOString()),
  /** Null while unread. */
  readAt: time,
});
export type NotificationRecord = ReturnType<typeof NotificationRecord.read>;

/** How the person wants to be told things. */
export const NotificationChoices = record(
  'NotificationChoices',
  {
    pushEnabled: flag(true),
    /** Groups that must not interrupt, and groups that are not wanted at all. */
    mutedPush: collected(texts()),
    mutedInbox: collected(texts()),
    /** As 22:00; empty when not set. */
    quietFrom: textOr(''),
    quietTo: textOr(''),
  },
  { together: [['quietFrom', 'quietTo']] },
);
