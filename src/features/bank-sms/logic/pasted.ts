// Messages that a person copied from the phone and pasted here: one or many, with or without blank lines between them.
import { toLatinDigits } from '#core/model/format.ts';
import { jalaliToDate } from '#core/model/jalali.ts';
import { bankMessage } from './account-messages.ts';
import type { BankMessage } from './message.ts';
import { readBankMessage } from './reading/read-message.ts';

export interface PastedMessages {
  readonly messages: readonly BankMessage[];
  /** How many texts told of no money. */
  readonly unrecognized: number;
}

/** @param now the time of those that state none, in epoch milliseconds */
export function readPasted(text: string, accountId: string, now: number): PastedMessages {
  const bodies = splitPasted(text)
    .map((body) => body.trim())
    .filter(Boolean);
  const messages = bodies.flatMap((body) => {
    const receipt = readBankMessage(body);
    if (!receipt) return [];
    const receivedAt = statedTime(body) ?? now;
    return bankMessage(receipt, {
      messageId: pastedId(body),
      address: '',
      senderLabel: '',
      accountId,
      receivedAt,
      body,
    });
  });
  return { messages, unrecognized: bodies.length - messages.length };
}

export function splitPasted(text: string): readonly string[] {
  const pieces = text.split(/\n[ \t]*\n/).filter((piece) => piece.trim());
  if (pieces.length < 2) return splitByHeader(text);
  const receipts = pieces.map((piece) => readBankMessage(piece)).filter((receipt) => receipt !== undefined);
  const whole = receipts.length > 1 ? undefined : readBankMessage(text);
  if (!whole) return pieces;
  const [only] = receipts;
  const isSame =
    !only || (only.amount === whole.amount && only.direction === whole.direction && only.fromOtp === whole.fromOtp);
  // One message may hold blank lines itself.
  return isSame ? [text] : pieces;
}

/** Banks begin each message with the same line. */
function splitByHeader(text: string): readonly string[] {
  const lines = text.split('\n');
  const plain = lines.map((line) => line.replace(/[\u200b-\u200f\u202a-\u202e\u2066-\u2069\ufeff]/g, '').trim());
  const header = plain.find(Boolean);
  const starts = plain.flatMap((line, index) => (header && line === header ? index : []));
  return starts.length < 2 ? [text] : starts.map((start, index) => lines.slice(start, starts[index + 1]).join('\n'));
}

/** The same text is the same message. */
function pastedId(body: string): string {
  let hash = 0;
  for (let place = 0; place < body.length; place++) hash = (hash * 31 + body.charCodeAt(place)) & 0x7fffffff;
  return `paste-${hash}`;
}

const dateAndTime = /(1[34]\d{2})[/-](\d{1,2})[/-](\d{1,2})(?:[ ,T-]+(\d{1,2}):(\d{2}))?/;

/** When the bank says that it happened, in epoch milliseconds. */
export function statedTime(body: string): number | undefined {
  const [, year, month, day, hour = 0, minute = 0] = toLatinDigits(body).match(dateAndTime)?.map(Number) ?? [];
  if (!year || !month || !day || hour > 23 || minute > 59) return;
  try {
    return jalaliToDate(year, month, day).setHours(hour || 0, minute || 0);
  } catch {}
}
