// Written without a look at the reader's words, as banks and shops write: movements, each led by what it says, and adverts
// and notices. Not every one has to be read, but none that moved nothing may be recorded unasked.
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { readBankMessage } from './read-message.ts';

const messagesOf = (file: string) =>
  readFileSync(join(import.meta.dirname, file), 'utf8')
    .trim()
    .split('\n---\n');

/** As "-150000 =2000000": money out, and what is left. */
function said(body: string): string | undefined {
  const receipt = readBankMessage(body);
  if (!receipt || receipt.isDoubtful) return;
  const amount = `${receipt.direction === 'hazine' ? '-' : '+'}${receipt.amount}`;
  return receipt.balance === null ? amount : `${amount} =${receipt.balance}`;
}

test('of a hundred movements at least ninety-seven are read as they were meant', () => {
  const movements = messagesOf('as-banks-write.txt');
  const missed = movements.filter((message) => {
    const [meant, ...lines] = message.split('\n');
    return said(lines.join('\n')) !== meant;
  });
  expect(missed.length, missed.join('\n\n')).toBeLessThanOrEqual(0.03 * movements.length);
});

test('no advert and no notice is recorded unasked, and hardly one is taken for a movement where it is pasted', () => {
  const adverts = messagesOf('as-banks-advertise.txt');
  expect(adverts.filter((message) => readBankMessage(message)?.isCertain)).toEqual([]);
  const taken = adverts.filter((message) => readBankMessage(message)?.isDoubtful === false);
  expect(taken.length, taken.join('\n\n')).toBeLessThanOrEqual(0.03 * adverts.length);
});
