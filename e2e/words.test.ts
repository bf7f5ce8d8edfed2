// Walks through every page and reads all that stands there or is said to those who cannot see it.
import { beforeAll, expect } from 'vitest';
import { coverAmounts } from '#core/model/cover-amounts.ts';
import { localizedDigits } from '#core/model/format.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { previewOf } from '#core/model/support/message-text.ts';
import { provideFamily } from '#server/demo/households.ts';
import { assets } from '#server/features/market/assets.ts';
import { placeEveryCard } from './every-card.ts';
import { pagesOf, walkPages, wordsOn } from './pages.ts';
import { test, world } from './road.ts';
import type { Phone } from './world.ts';

let phone: Phone;
let mobile: string;
beforeAll(async () => {
  mobile = provideFamily(world.server.db);
  // The family and its cards are in the database before the phone signs in, so the first load
  // already brings them.
  placeEveryCard(world.server.db, mobile);
  phone = await world.newPhone();
  await phone.signIn(mobile);
});

/**
 * The choice is read when the app loads, hence the new visit to home. A title the family wrote
 * marks the page as ready, since it is the same in every language.
 */
async function startIn(language: AppLanguage) {
  const { page } = phone;
  await page.evaluate((chosen) => localStorage.setItem('varnu.kvpref.language', JSON.stringify(chosen)), language);
  await page.goto('/app/home');
  await page.getByText('حقوق نرگس').first().waitFor();
}

/** Gives the texts in which something is found, with their pages. */
async function search(isFault: (words: string) => boolean): Promise<readonly string[]> {
  // Faults are gathered from the whole walk before anything is asserted, so a failure lists them
  // together. The set keeps a text that repeats on one page to a single entry.
  const found = new Set<string>();
  await walkPages(phone, pagesOf(world, mobile), async (address) => {
    for (const words of await wordsOn(phone)) if (isFault(words)) found.add(`${address}: ${words}`);
  });
  return [...found];
}

/**
 * Collects the strings from any depth of objects and lists; numbers, booleans and null give
 * nothing.
 */
const textsIn = (value: unknown): readonly string[] =>
  typeof value === 'string'
    ? [value.trim()]
    : value && typeof value === 'object'
      ? Object.values(value).flatMap(textsIn)
      : [];

/** What people wrote themselves and what is traded are called the same in every language. The longest first. */
function ownWords(language: AppLanguage): readonly string[] {
  const { sql } = world.server.db;
  const records = sql.all`SELECT doc FROM record WHERE owner <> ''` as { doc: string }[];
  const texts = records.flatMap(({ doc }) => textsIn(JSON.parse(doc)));
  const people = sql.all`SELECT firstName, lastName FROM person` as { firstName: string; lastName: string | null }[];
  // The full name, the first name and its first letter, since a page may show any of them alone.
  const names = people.flatMap(({ firstName, lastName }) => [`${firstName} ${lastName}`, firstName, firstName[0]!]);
  const groups = textsIn(sql.all`SELECT title AS text FROM dongGroup UNION SELECT displayName FROM dongMember`);
  const initials = groups.map((name) => name[0]!);
  const bills = sql.all`SELECT doc FROM dongExpense`.flatMap(({ doc }) => textsIn(JSON.parse(String(doc))));
  const houses = sql.all`SELECT doc FROM building UNION SELECT doc FROM buildingPart`.flatMap(({ doc }) =>
    textsIn(JSON.parse(String(doc))),
  );
  const letters = textsIn(sql.all`SELECT subject AS text FROM supportThread UNION SELECT content FROM supportMessage`);
  // A shortened letter ends differently from the full text, so the preview has to be known as a
  // text of its own.
  const previews = letters.map((text) => previewOf(text, 140));
  const codes = sql.all`SELECT code FROM inviteCode`.map(({ code }) => String(code));
  // Only texts with a non-ASCII character, four digits in a row or a code like AB12 are kept; a
  // plain word such as `hazine` would otherwise be cut out of the app's own sentences. Invite
  // codes join after that filter. Each text is also listed with amounts covered and with the
  // digits of the language. Longest first matters: removing «نرگس» before «حقوق نرگس» would leave
  // «حقوق» behind as a false fault.
  return [
    ...new Set([
      ...texts,
      ...names,
      ...groups,
      ...initials,
      ...bills,
      ...houses,
      ...letters,
      ...previews,
      ...textsIn(assets),
    ]),
  ]
    .filter((text) => /\P{ASCII}|\d{4}|^[A-Z]+\d/u.test(text))
    .concat(codes)
    .flatMap((text) => [text, coverAmounts(text)])
    .flatMap((text) => [text, localizedDigits(text, language)])
    .sort((a, b) => b.length - a.length);
}

/** Versions and network addresses are the same everywhere. */
const technical = /\d+(\.\d+){2,}/g;

/** Gives what the app itself says of the words on a page. */
function appsWords(language: AppLanguage) {
  // Read once, when the function is made, so the database is not searched again for each text on
  // each page.
  const own = ownWords(language);
  return (words: string) => own.reduce((text, word) => text.replaceAll(word, ''), words).replace(technical, '');
}

test('in English nothing is Persian but what the family wrote', async () => {
  await startIn('en');
  const ofApp = appsWords('en');
  const persian = /[\u0600-\u06ff]/;
  // The quick look at the raw text comes first; the long list of own words is removed only where
  // Persian was found.
  expect(await search((words) => persian.test(words) && persian.test(ofApp(words)))).toEqual([]);
});

test('in Arabic no letter or digit is Persian, and hidden amounts are nowhere', async () => {
  await startIn('ar');
  const ofApp = appsWords('ar');
  // How many pieces there are of something is no money, nor is a place on the map.
  const counted = /[٠-٩٬٫]+ (?:وحدة|سهم|غرام)|[٠-٩]+\.[٠-٩]{5}/g;
  // Covering serves as the detector: a text that changes when its amounts are covered contains
  // money. It counts only if this still holds after the family's words and the counted pieces are
  // removed.
  const isMoney = (words: string) => {
    if (coverAmounts(words) === words) return false;
    const said = ofApp(words).replace(counted, '');
    return coverAmounts(said) !== said;
  };
  // Shows that the detector finds amounts while they are visible. Without this, finding none after
  // hiding would prove nothing.
  expect((await wordsOn(phone)).filter(isMoney).length).toBeGreaterThan(5);
  await phone.page.getByRole('button', { name: 'إخفاء المبالغ' }).click();

  // The Persian forms of letters that Arabic writes differently or lacks, with Persian and Latin
  // digits. The digits ٠ to ٩ are the ones expected here and pass.
  const persian = /[پچژگکی۰-۹0-9]/;
  const isPersian = (words: string) => persian.test(words) && persian.test(ofApp(words));
  // One walk checks both rules, with the amounts hidden from here on.
  expect(await search((words) => isPersian(words) || isMoney(words))).toEqual([]);
});
