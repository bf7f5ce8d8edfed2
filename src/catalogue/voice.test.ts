// Reads every Persian text of the app and the server against the rules of docs/voice.md that can be checked by rule.
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { sourceTexts } from './source-texts.ts';

/**
 * Holds the Persian and English texts of sourceTexts against patterns that must find nothing. Each
 * key here completes a test's title and each pattern describes one fault. Where whole words are
 * meant, lookarounds for Persian letters mark the edges, as \b knows only Latin letters, digits
 * and the underscore. A Persian text on the agreed list passes all of these patterns; the English
 * tests have no such list.
 */
const faults = {
  'speaks to "شما"': /(?<![آ-ی])شما(?:یی|ی)?(?![آ-ی])/,
  'asks politely instead of as a friend':
    /(?<![آ-ی])(?:(?:ن?می‌)?(?:ب|ن)?(?:کن|زن|ده|گیر|ساز|گذار|رو|بین|خواه|توان|دار|نویس|خوان|فرست|پرداز)ید|شوید|باشید|هستید|(?:ه|ا)‌اید)(?![آ-ی])/,
  'is written as one speaks':
    /(?<![آ-ی‌])(?:یه|اگه|دیگه|توی|واسه|الانه|همینه|مرتبه|خوبه|اینه|بشه|نشه|کنه|نکنه|داره|نداره|باشه\s|ن?می‌(?:شه|کنه|تونی|تونه|خوای|دونی|مونه|رسه|گیم|ره|شن|کنن|شی)|[آ-ی]+‌هات)(?![آ-ی])/,
  'is spelt otherwise than the others': /هٔ|ۀ|جستجو|تایید|بروز[ ‌]?رسانی|آیکون/,
  'lacks a half-space':
    /(?<![آ-ی‌])ن?می ?(?=(?:شو|کن|تون|توان|خواه|ده|گیر|رس|گذار|آی|مان[دی]|بین|گوی|رو[دیم])[آ-ی]|(?:ش[هیمن]|آد|مونه)(?![آ-ی]))|[آ-ی] ها(?:ی|یی|یت|یم|یش)?(?![آ-ی])/,
};

const texts = sourceTexts.map(({ file, triple }) => ({ place: file, persian: triple[0]! }));

/** Texts that keep their wording: docs/voice.md says why. What is filled in stands as …, a line break as a space. */
const agreed = new Set(readFileSync('src/catalogue/agreed-texts.txt', 'utf8').trim().split('\n'));
const lineOf = ({ persian }: { persian: string }) => persian.replaceAll('\n', ' ');

test.each(Object.entries(faults))('no text %s', (_, fault) => {
  // Were the texts no longer collected, nothing would be found and each test would pass; this
  // count prevents that.
  expect(texts.length).toBeGreaterThan(1000);
  // The patterns carry no g flag, so test() starts afresh on each text.
  const found = texts.filter((text) => fault.test(text.persian) && !agreed.has(lineOf(text)));
  expect(
    found.map(({ place, persian }) => `${place}: ${persian}`),
    'write it as docs/voice.md says, or add a settled text to src/catalogue/agreed-texts.txt',
  ).toEqual([]);
});

test('English has its own quotation marks and apostrophes', () => {
  // The … in the class stands for a filled-in value, so …'s is caught just as don't is with a
  // straight apostrophe.
  expect(
    sourceTexts.filter(({ triple }) => /[«»]|[a-z…]'[a-z]/.test(triple[1]!)).map(({ triple }) => triple[1]),
  ).toEqual([]);
});

test('English is spelled as in Britain', () => {
  // The ending needs two letters before iz: organized is caught, size is not, and resize is let
  // off by the lookahead.
  const american = /\b(?:colors?|favorites?|gray|center|canceled|(?!re?size)\w*[a-z]{2}iz(?:e[ds]?|ing|ations?))\b/i;
  expect(sourceTexts.filter(({ triple }) => american.test(triple[1]!)).map(({ triple }) => triple[1])).toEqual([]);
});
