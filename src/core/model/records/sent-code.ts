// A code that went out to somebody who signs in.
import { lenientTextOr, time } from '../lenient-fields.ts';
import { flag, record } from '../record.ts';

export const SentCode = record('SentCode', {
  id: lenientTextOr(''),
  /** "email", or else a text message. */
  notifier: lenientTextOr(''),
  code: lenientTextOr(''),
  receiver: lenientTextOr(''),
  /** What it was for. */
  scope: lenientTextOr(''),
  used: flag(),
  verified: flag(),
  createdAt: time,
});
export type SentCode = ReturnType<typeof SentCode.read>;
