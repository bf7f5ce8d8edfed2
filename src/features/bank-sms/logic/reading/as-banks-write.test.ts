// Written without a look at the reader's words, as banks and shops write: a hundred movements, each led by what it says, and
// fifty adverts and notices. Not every one has to be read, but none that moved nothing may be recorded unasked.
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

test('of a hundred movements at least ninety-five are read as they were meant', () => {
  const missed = messagesOf('as-banks-write.txt').filter((message) => {
    const [meant, ...lines] = message.split('\n');
    return said(lines.join('\n')) !== meant;
  });
  expect(missed.length, missed.join('\n\n')).toBeLessThanOrEqual(5);
});

test('no advert and no notice is recorded unasked', () => {
  expect(messagesOf('as-banks-advertise.txt').filter((message) => readBankMessage(message)?.isCertain)).toEqual([]);
});
