// Banks write from a number or a name, which phones show in many ways.
import { toLatinDigits } from '#core/model/format.ts';
import type { SmsSender } from '#core/model/records/sms-sender.ts';
import { perKey } from '#core/state/per-key.ts';

const plainAddress = (address: string) =>
  toLatinDigits(address)
    .replace(/[\u200b-\u200f\u202a-\u202e\u2066-\u2069\ufeff]/g, '')
    .toLowerCase()
    .replace(/[\s\-()]+/g, '');

/** Every way of writing the same sender shares one of these. */
const waysToWrite = perKey((address): ReadonlySet<string> => {
  const plain = plainAddress(address);
  if (!plain) return new Set();
  // The digits of a name say nothing: "Shop24" is not "Bank24".
  if (/\p{L}/u.test(plain)) return new Set([plain]);
  const digits = plain.replace(/\D/g, '');
  const number = digits.replace(/^0+/, '');
  const ways = [plain, digits, number];
  if (number.startsWith('98') && number.length >= 8) ways.push(number.slice(2));
  if (number.length >= 10) ways.push(number.slice(-10));
  return new Set(ways.filter(Boolean));
});

export function areSameSender(one: string, other: string): boolean {
  const ways = waysToWrite(other);
  return [...waysToWrite(one)].some((way) => ways.has(way));
}

/** Those whose messages are read. */
export const activeSenders = (senders: readonly SmsSender[]): readonly SmsSender[] =>
  senders.filter(({ isActive, sender }) => isActive && sender.trim() !== '');
