// Written without a look at the reader's words, as banks and shops write: movements, each led by what it says, and adverts
// and notices. Not every one has to be read, but none that moved nothing may be recorded unasked.
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { readBankMessage } from './read-message.ts';

/**
 * The trim matters at the start: a blank first line would become the expected result of the first
 * sample.
 */
const messagesOf = (file: string) =>
  readFileSync(join(import.meta.dirname, file), 'utf8')
    .trim()
    .split('\n---\n');

/** As "-150000 =2000000": money out, and what is left. */
function said(body: string): string | undefined {
  const receipt = readBankMessage(body);
  // A doubtful reading counts as none, and undefined equals no expected line, so the tests that
  // compare count it as missed.
  if (!receipt || receipt.isDoubtful) return;
  const amount = `${receipt.direction === 'hazine' ? '-' : '+'}${receipt.amount}`;
  // Only null leaves the balance out; a balance of 0 still gives "=0".
  return receipt.balance === null ? amount : `${amount} =${receipt.balance}`;
}

test('of a hundred movements at least ninety-seven are read as they were meant', () => {
  const movements = messagesOf('as-banks-write.txt');
  const missed = movements.filter((message) => {
    // The first line is the expected result and is cut off, so that the reader never sees it.
    const [meant, ...lines] = message.split('\n');
    return said(lines.join('\n')) !== meant;
  });
  // The limit grows with the file: of 100 samples three may fail, of 33 none, as 0.99 is below
  // one.
  expect(missed.length, missed.join('\n\n')).toBeLessThanOrEqual(0.03 * movements.length);
});

test('no advert and no notice is recorded unasked, and hardly one is taken for a movement where it is pasted', () => {
  const adverts = messagesOf('as-banks-advertise.txt');
  expect(adverts.filter((message) => readBankMessage(message)?.isCertain)).toEqual([]);
  // An advert that is not read at all gives undefined here, which must not count as taken.
  const taken = adverts.filter((message) => readBankMessage(message)?.isDoubtful === false);
  expect(taken.length, taken.join('\n\n')).toBeLessThanOrEqual(0.03 * adverts.length);
});

/**
 * Several of these hold words that elsewhere raise doubt or point to income, and one brings a
 * number that is no amount.
 */
const purposes =
  'خرید کالا،چک 731205،قسط وام،حقوق کارکنان،یارانه نان،سود تسهیلات،برگشت واریز،باشگاه ورزشی،لغو کارت،هدیه،کارمزد تغییر رمز،صورتحساب کارت اعتباری،جایزه قرعه کشی،سررسید سپرده،حواله پایا'.split(
    '،',
  );
test.each([
  ['a table', (of: string) => `برداشت از حساب: 1748820356\nمبلغ: 4,500,000 ریال\nبابت: ${of}\nمانده: 218,740,000 ریال`],
  ['a heading', (of: string) => `${of}:4,500,000-\nحساب:53007\nمانده:218,740,000\n0913-12:50`],
  ['a sentence', (of: string) => `۴,۵۰۰,۰۰۰ ریال بابت ${of} از حسابت کم شد.\nموجودی: ۲۱۸,۷۴۰,۰۰۰ ریال\n۱۷:۱۶`],
  [
    'Latin letters',
    (of: string) => `Bardasht: 4,500,000 IRR\nHesab: 116-850-4421907-1\n${of}\nMandeh: 218,740,000 IRR`,
  ],
])('whatever the money was for, it went the way that the bank says: %s', (_, messageOf) => {
  // Filtering instead of stopping at the first names every purpose that misled the reader.
  expect(purposes.filter((purpose) => said(messageOf(purpose)) !== '-4500000 =218740000')).toEqual([]);
});
