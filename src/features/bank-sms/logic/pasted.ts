// Messages that a person copied from the phone and pasted here: one or many, with or without blank lines between them.
import { dayMs } from '#core/model/day-number.ts';
import { toLatinDigits } from '#core/model/format.ts';
import { jalaliToDate, toJalali } from '#core/model/jalali.ts';
import { type AccountReading, bankMessage } from './account-messages.ts';
import type { BankMessage } from './message.ts';
import { type BankReceipt, readBankMessage } from './reading/read-message.ts';
import { readStatements } from './statements.ts';

export interface PastedMessages {
  readonly messages: readonly BankMessage[];
  /** How many texts told of no money. */
  readonly unrecognized: number;
}

/** @param now the time of those that state none, in epoch milliseconds */
export function readPasted(text: string, account: AccountReading, now: number): PastedMessages {
  const read = (body: string) => readBankMessage(body, account.foreign?.name);
  const bodies = splitPasted(text, read)
    .map((body) => body.trim())
    .filter(Boolean);
  const messages = bodies.flatMap((body, place) => {
    const receipt = read(body);
    if (!receipt) return [];
    // The order in which they were pasted holds among those of the same minute, or without any time.
    const receivedAt = (statedTime(body, now) ?? now) + place;
    return bankMessage(receipt, account, {
      messageId: pastedId(body),
      address: '',
      senderLabel: '',
      receivedAt,
      body,
    });
  });
  return { messages: readStatements(messages).messages, unrecognized: bodies.length - messages.length };
}

function splitPasted(text: string, read: (body: string) => BankReceipt | undefined): readonly string[] {
  const pieces = text.split(/\n[ \t]*\n/).filter((piece) => piece.trim());
  if (pieces.length < 2) return splitByHeader(text);
  const receipts = pieces.map((piece) => read(piece)).filter((receipt) => receipt !== undefined);
  const whole = receipts.length > 1 ? undefined : read(text);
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

type Day = readonly [year: number | undefined, month: number, day: number];

/** The ways in which banks write a day. Where the year is missing it is the last one in which that day has come. */
const days: readonly (readonly [pattern: RegExp, read: (parts: readonly number[]) => Day])[] = [
  // 1405/10/05
  [/(?<!\d)(1[34]\d{2})[/-](\d{1,2})[/-](\d{1,2})(?!\d)/, ([year, month, day]) => [year!, month!, day!]],
  // 05/10/05
  [
    /(?<![\d/])(\d{2})\/(\d{1,2})\/(\d{1,2})(?![\d/])/,
    ([year, month, day]) => [(year! < 50 ? 1400 : 1300) + year!, month!, day!],
  ],
  // 1005-18:22
  [/(?<!\d)(\d{2})(\d{2})[-_ ]\d{1,2}:\d{2}/, ([month, day]) => [undefined, month!, day!]],
  // 10/05
  [/(?<![\d/])(\d{1,2})\/(\d{1,2})(?![\d/])/, ([month, day]) => [undefined, month!, day!]],
];
const clock = /(?<![\d:])([01]?\d|2[0-3]):([0-5]\d)(?!\d)/;

/** When the bank says that it happened, in epoch milliseconds. */
export function statedTime(body: string, now: number): number | undefined {
  const text = toLatinDigits(body);
  const [, hour = 0, minute = 0] = text.match(clock)?.map(Number) ?? [];
  for (const [pattern, read] of days) {
    const parts = text.match(pattern)?.slice(1).map(Number);
    if (!parts) continue;
    const [year, month, day] = read(parts);
    const timeIn = (of: number) => jalaliToDate(of, month, day).setHours(hour, minute);
    try {
      const thisYear = toJalali(now).year;
      return year ? timeIn(year) : timeIn(thisYear) <= now + dayMs ? timeIn(thisYear) : timeIn(thisYear - 1);
    } catch {}
  }
}
