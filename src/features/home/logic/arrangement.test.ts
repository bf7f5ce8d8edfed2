/*
 * These tests pin down how a stored home layout turns into the cards a person sees. Made-up kinds
 * carry the real keys, a situation says what the person may see, and `cardsOf` combines both with
 * a layout. Results are compared as one string of keys, which checks the choice of cards and their
 * order at once. Later tests cover editing, adding and removing, rows, ready-made layouts and the
 * reading of stored data.
 */
import { expect, test } from 'vitest';
import type { HomeCard } from '#core/navigation/home-card.ts';
import {
  addableKinds,
  allKeys,
  cardsOf,
  rowsOf,
  type Situation,
  spelledOut,
  withCard,
  withoutCard,
} from './arrangement.ts';
import { type HomeLayout, layoutCopy, readHomeLayout, usualLayout } from './layout.ts';
import { readyMadeLayout, readyMadeOf } from './ready-made.ts';

/**
 * The order matters: expected results are derived from this list by small replacements.
 */
const usual = 'varnu_stories ticker balance pulse sms due_soon accounts quick_access transactions'.split(' ');
const repeating = 'accounts category_report category_watch hadaf portfolio aghsat budget'.split(' ');
/**
 * Exceptions to the plain kind built below. They make the stage, the role and the permitted sizes
 * matter to one or two cards each.
 */
const only: Readonly<Record<string, Partial<HomeCard>>> = {
  ticker: { firstStage: 'established' },
  hadaf: { permission: 'hadaf_menu' },
  transactions: { sizes: ['large'], usualSize: 'large' },
  due_soon: { sizes: ['small', 'medium'], usualSize: 'small' },
};
/**
 * The exceptions are spread last, so they win: `transactions` ends up with `large` as its only
 * size, though the default is `medium`.
 */
const kinds = allKeys.map(
  (key): HomeCard => ({
    key,
    title: [key, key, key],
    icon: 'add',
    sizes: ['medium'],
    usualSize: 'medium',
    isUsual: usual.includes(key),
    repeats: repeating.includes(key),
    view: async () => () => null,
    ...only[key],
  }),
);

/**
 * The situations below differ from this one in a single respect, so a changed result has one
 * possible cause.
 */
const established: Situation = { kinds, stage: 'established', allows: () => true, hasAccounts: false };
const starting: Situation = { ...established, stage: 'starting' };
const withoutGoals: Situation = { ...established, allows: (code) => code !== 'hadaf_menu' };

/**
 * Ids join key and position, so 'budget budget' becomes `budget0` and `budget1`, two cards that
 * can be told apart.
 */
const own = (keys: string, hidden: readonly string[] = []): HomeLayout => ({
  cards: keys.split(' ').map((key, index) => ({ id: `${key}${index}`, key, size: 'medium', config: {} })),
  hidden,
  isOwn: true,
});
const keysOf = (cards: readonly { readonly key: string }[]) => cards.map(({ key }) => key).join(' ');
const all = usual.join(' ');
/**
 * `dong` stands twice though it is not a repeating kind, `unheard_of` is no kind at all, and
 * hiding all the usual cards stops them from being filled in.
 */
const mixed = own('hadaf transactions budget budget dong dong unheard_of', usual);

test.each([
  ['nothing, in the first days', usualLayout, starting, all.replace('ticker ', '')],
  ['nothing, later', usualLayout, established, all],
  [
    'nothing, with accounts',
    usualLayout,
    { ...established, hasAccounts: true },
    all.replace('accounts quick_access', 'quick_access accounts'),
  ],
  [
    'cards without any of the usual ones',
    own('need_want transactions'),
    established,
    all.replace('transactions', 'need_want transactions'),
  ],
  [
    'a usual card that nothing comes before',
    own(
      'transactions',
      usual.filter((key) => key !== 'due_soon'),
    ),
    starting,
    'transactions due_soon',
  ],
  [
    'an arrangement of the first days without stories',
    own(
      'pulse transactions',
      usual.filter((key) => !/ticker|pulse/.test(key)),
    ),
    established,
    'ticker pulse transactions',
  ],
  ['doubles, an unknown kind and one that the role forbids', mixed, withoutGoals, 'transactions budget budget dong'],
] as const)('who stored %s sees the right cards', (_, layout, situation, keys) => {
  // The last row also shows that `hidden` only stops cards from being added: `transactions` is
  // listed there, yet it stays because the layout holds it.
  expect(keysOf(cardsOf(layout, situation))).toBe(keys);
});

test('an edit keeps what only the role hides, drops unknown kinds and lets new usual ones in later', () => {
  const edited = spelledOut(mixed, withoutGoals);
  // `hadaf`, which stood first, comes back at the end once the role allows it; the second `dong`
  // and the unknown kind are gone for good.
  expect(keysOf(cardsOf(edited, established))).toBe('transactions budget budget dong hadaf');
  // Stored as `medium`, which this kind does not offer, so it comes out in a size that it does.
  expect(cardsOf(edited, established)[0]).toMatchObject({ size: 'large' });
  // `ticker` is not shown in the first days. Spelling out the layout then must not count it as
  // removed, or it would never appear later.
  const fromTheFirstDays = spelledOut(usualLayout, { ...starting, hasAccounts: true });
  expect(keysOf(cardsOf(fromTheFirstDays, established))).toBe(
    all.replace('accounts quick_access', 'quick_access accounts'),
  );
});

test('a removed card stays away until it is added again; one of several leaves the kind alone', () => {
  const without = withoutCard(spelledOut(usualLayout, established), 'w_sms');
  expect(keysOf(cardsOf(without, established))).not.toContain('sms');
  // `sms` can be added again now that it is gone, while `accounts` is offered although it is
  // already on the page, because it may repeat. The pattern leaves the end of the list open.
  expect(keysOf(addableKinds(without, established))).toMatch(/^sms chek_due accounts category_report/);
  const again = withCard(without, { id: 'new', key: 'sms', size: 'medium', config: {} });
  // Removing an id that no card has changes nothing, and the card added again stands last, not in
  // its former place.
  expect(keysOf(cardsOf(withoutCard(again, 'none'), established))).toMatch(/transactions sms$/);
  // The other `budget` is still there, so the kind must not be marked as hidden.
  expect(withoutCard(own('budget budget'), 'budget0').hidden).toEqual([]);
});

test('two small cards that follow each other share a row', () => {
  const sizes = ['small', 'small', 'small', 'medium', 'small'] as const;
  const cards = sizes.map((size, index) => ({ id: String(index), key: 'x', size, config: {} }));
  // The first two small cards pair up; the third is followed by a medium one and stays alone, as
  // does the last, which gives rows of 2, 1, 1 and 1.
  expect(rowsOf(cards).map((row) => row.length)).toEqual([2, 1, 1, 1]);
});

test('a ready-made layout is the one that it is recognised as', () => {
  const pro = readyMadeLayout('pro', starting);
  expect(keysOf(pro.cards)).toBe(
    'varnu_stories ticker balance accounts quick_access sms chek_due due_soon category_watch category_report hadaf pulse transactions',
  );
  // Recognition compares what is actually shown: the layout names `ticker`, which this stage
  // leaves out, and it is still taken for `pro`.
  expect(readyMadeOf(cardsOf(pro, starting), starting)).toBe('pro');
  // The simple layout has to keep `pulse` away actively, since a usual card that is merely missing
  // would be filled in.
  expect(keysOf(cardsOf(readyMadeLayout('simple', starting), established))).not.toContain('pulse');
  expect(readyMadeOf(own('transactions balance').cards, established)).toBe('standard');
});

test.each([
  ['its own copy', layoutCopy(own('budget')), own('budget')],
  ['the answer for who has none', { hasPrefs: false, layout: null }, usualLayout],
  ['a flag that is a text', { hasPrefs: 'true', layout: { version: 2, widgets: [] } }, usualLayout],
  [
    'damaged cards',
    {
      hasPrefs: true,
      layout: { version: 2, widgets: [{ id: 'a', key: 'sms', size: 'huge' }, { id: '' }, 5], hidden: ['ticker', 3] },
    },
    { cards: [{ id: 'a', key: 'sms', size: 'medium', config: {} }], hidden: ['ticker'], isOwn: true },
  ],
])('%s reads as a layout', (_, stored, layout) => {
  // In the damaged example the unknown size falls back to `medium` and the missing config becomes
  // an empty object, while the unusable entries are dropped without spoiling the good card beside
  // them.
  expect(readHomeLayout(stored)).toEqual(layout);
});

test('the first form, which held only shortcuts, becomes the usual home with them', () => {
  const layout = readHomeLayout({ hasPrefs: true, layout: { order: ['/app/dong'], hidden: [] } });
  const cards = cardsOf(layout, starting);
  expect(keysOf(cards)).toBe(all.replace('ticker ', ''));
  expect(cards.find(({ key }) => key === 'quick_access')?.config).toEqual({ order: ['/app/dong'], hidden: [] });
  // A card list that is not a list at all throws, unlike single damaged cards, so it cannot pass
  // for an empty home.
  expect(() => readHomeLayout({ hasPrefs: true, layout: { version: 2, widgets: 5 } })).toThrow();
});
