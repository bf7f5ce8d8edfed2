// A slow network delivers a message twice. After two movements the account cannot hold the same.
import { dayMs } from '../day-number.ts';
import type { Message } from './line.ts';

const minute = 60_000;

export function withoutRepeated<M extends Message>(messages: readonly M[]): readonly M[] {
  const seen = new Map<string, number>();
  return messages.filter(({ amount, balance, mark, at }) => {
    const text = `${amount}|${balance}|${mark}`;
    const before = seen.get(text);
    seen.set(text, at);
    return before === undefined || at - before > (balance === null ? 2 * minute : dayMs);
  });
}
