/*
 * Checks the whole way from offered stories to ranked groups by calling `rankStories` and
 * comparing short texts of the form "group: ids". The shared facts describe somebody with
 * transactions who has seen and dismissed nothing, and single tests override what they are about.
 * The times are fixed relative to one moment, so the limits of resting and ageing can be hit to
 * the millisecond.
 */
import { expect, test } from 'vitest';
import type { HomeStory } from '#core/model/story.ts';
import type { CardInteraction } from '#core/state/seen-cards.ts';
import { type RankingFacts, rankStories } from './ranking.ts';

/**
 * Noon, so that a few hours earlier is still the same calendar day.
 */
const now = +new Date(2026, 11, 30, 12);
const hour = 3_600_000;
const day = 24 * hour;

const facts: RankingFacts = {
  now,
  hasTransactions: true,
  interactions: new Map(),
  isResting: () => false,
  isSeen: () => false,
};

/**
 * The id doubles as topic and title, so stories with different names share no mark and are not
 * taken for doubles unless a test overrides these fields.
 */
const story = (topic: string, more: Partial<HomeStory> = {}): HomeStory => ({
  id: topic,
  kind: 'insight',
  topic,
  tone: 'neutral',
  kicker: '',
  title: topic,
  ...more,
});

/**
 * Slides appear among the ids because the ranking has already put them behind their story.
 */
const shown = (stories: readonly HomeStory[], more: Partial<RankingFacts> = {}) =>
  rankStories(stories, { ...facts, ...more }).map(
    (group) => `${group.id}: ${group.stories.map(({ id }) => id).join()}`,
  );

const household = [
  story('pulse', { groupId: 'today', priority: 55 }),
  story('week.story', { groupId: 'week', priority: 35 }),
  story('moment', { important: true, priority: 1 }),
  story('hadaf.eta', { groupId: 'goal', priority: 30 }),
  story('due.chek', { kind: 'alert', groupId: 'due', important: true, priority: 80, dueAt: now }),
  story('article', { kind: 'article', priority: 14, publishedAt: now - day }),
];

test('what is due comes first; a sixth group waits until another was looked at', () => {
  // The groups score due 500 + 80 + 30 = 610, today 400 + 55 + 60 = 515, month 500 + 1 = 501, week
  // 435, goal 430 and article 214. Without its bonus of 60 today would stand behind month.
  expect(shown(household)).toEqual([
    'due: due.chek',
    'today: pulse',
    'month: moment',
    'week: week.story',
    'goal: hadaf.eta',
  ]);
  const seen = new Set(['due.chek', 'pulse']);
  // Groups with something unseen go first whatever their score, so article moves up with 214 and
  // due follows with 610. Today, with 515 and nothing new, is now the sixth and drops out.
  expect(shown(household, { isSeen: (id) => seen.has(id) })).toEqual([
    'month: moment',
    'week: week.story',
    'goal: hadaf.eta',
    'article: article',
    'due: due.chek',
  ]);
});

test('the same is told once, but two cheques for one payee are two', () => {
  const cheque = { kind: 'alert', title: 'دبستان نور', topic: 'due.chek' } as const;
  // The priority of e is cut from 150 to 99 and still beats the 98 of f, which shares its key. The
  // title of c equals that of d once the spaces are evened out, and d scores higher. The cheques
  // have one title, but a due day keeps titles from being compared, and their refs differ.
  expect(
    shown([
      story('a', { ...cheque, ref: '12', dueAt: now }),
      story('b', { ...cheque, ref: '14', dueAt: now + 2 * day }),
      story('c', { title: 'Food  took the most ' }),
      story('d', { title: 'Food took the most', priority: 9 }),
      story('e', { dedupeKey: 'digest.week', priority: 150 }),
      story('f', { dedupeKey: 'digest.week', priority: 98 }),
    ]),
  ).toEqual(['month: e,d', 'alert: a,b']);
});

test('each kind has its room, and bad news is no achievement', () => {
  const many = (kind: HomeStory['kind'], count: number) =>
    Array.from({ length: count }, (_, index) => story(`${kind}${index}`, { kind, publishedAt: now }));
  // Offered in the opposite order, so the result comes from the tiers 400, 300 and 200.
  const [alerts, discoveries, articles] = shown([
    ...many('article', 4),
    ...many('discovery', 3),
    ...many('alert', 4),
    story('rank', { groupId: 'karnameh', tone: 'warning', slides: [story('rank#why')] }),
  ]);
  // The fifth place goes to the story moved here from `karnameh`. Its slide comes on top, as the
  // limit of five counts stories without their slides.
  expect(alerts).toBe('alert: alert0,alert1,alert2,alert3,rank,rank#why');
  expect(discoveries).toBe('discovery: discovery0,discovery1');
  expect(articles).toBe('article: article0,article1,article2');
});

test('an article about what the month tells of comes before a newer one', () => {
  // The tag of the second article has a half-space, a space and an Arabic yeh; the story below
  // writes the same word without them.
  const articles = [
    story('new', { kind: 'article', priority: 14, publishedAt: now, tags: ['بیمه'] }),
    story('food', { kind: 'article', priority: 2, publishedAt: now - 12 * day, tags: ['خوار\u200cبار ويژه'] }),
    story('old', { kind: 'article', publishedAt: now - 15 * day }),
  ];
  // The shared tag makes 200 + 2 + 50 = 252 for the older article against 214 for the new one. The
  // third is 15 days old, one more than an article may be.
  expect(shown([...articles, story('moment.spendUp', { tags: ['خواربارویژه'] })])).toEqual([
    'month: moment.spendUp',
    'article: food,new',
  ]);
});

const yesterday = now - day;
// Several rows sit right on a limit: after exactly three days, one day or 90 days the rest is
// over, since the ranking asks for strictly less.
test.each<[string, Partial<HomeStory>, CardInteraction, isShown: boolean]>([
  ['first shown this morning', {}, { lastShown: now - hour, firstShownToday: now - 3 * hour }, true],
  ['shown yesterday', {}, { lastShown: yesterday, firstShownToday: yesterday }, false],
  ['shown three days ago', {}, { lastShown: now - 3 * day, firstShownToday: now - 3 * day }, true],
  ['used yesterday', {}, { lastShown: yesterday, firstShownToday: yesterday, lastTapped: yesterday + hour }, true],
  ['an alert shown yesterday', { kind: 'alert' }, { lastShown: yesterday, firstShownToday: yesterday }, true],
  ['the pulse shown yesterday', { isDaily: true }, { lastShown: yesterday, firstShownToday: yesterday }, true],
  ['the pulse dismissed yesterday', { isDaily: true }, { dismissed: yesterday }, false],
  ['an alert dismissed 89 days ago', { kind: 'alert' }, { dismissed: now - 89 * day }, false],
  ['dismissed 90 days ago', {}, { dismissed: now - 90 * day }, true],
  ['ignored too often', { kind: 'alert' }, { ignoredUntil: now + 1 }, false],
  ['an article that was opened', { kind: 'article', publishedAt: now }, { lastTapped: now - 9 * day }, false],
])('%s', (_name, more, card, isShown) => {
  // The key has to be what `cardKeyOf` makes of this topic and ref; otherwise the card is not
  // found and the story counts as new.
  const interactions = new Map([['topic|7', card]]);
  expect(shown([story('topic', { ref: '7', ...more })], { interactions })).toHaveLength(isShown ? 1 : 0);
});

test('without transactions there is nothing to conclude; a kind of advice may rest, alerts do not', () => {
  const stories = [story('insight'), story('tip', { kind: 'discovery' }), story('alert', { kind: 'alert' })];
  expect(shown(stories, { hasTransactions: false })).toEqual(['alert: alert', 'discovery: tip']);
  // Here both `useful` and `discovery` rest; for an alert the question is not even asked.
  expect(shown(stories, { isResting: () => true })).toEqual(['alert: alert']);
});
