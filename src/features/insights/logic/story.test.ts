/*
 * Checks how `insightStory` turns an insight into a story of home, and when it tells nothing. Each
 * row lays a few fields over one small valid insight, runs it through a fixed English wording and
 * compares only the fields that the row names. The first table covers priority, the choice of
 * action and the fallback to a sent text; the second covers insights that must yield undefined.
 */
import { expect, test } from 'vitest';
import type { Insight } from '#core/model/insights/insight.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';
import { insightStory } from './story.ts';

/**
 * The cast lets `money` get by with `ofRials` alone, so a story that needs more of the money
 * writer would fail here.
 */
const wording = {
  language: 'en',
  money: { ofRials: (rials: number) => `${rials} rials` } as MoneyWriter,
  // Each digit becomes one dot, which is why 'Saved 12' is expected as 'Saved ••'.
  shown: (text: string) => text.replace(/\d/g, '•'),
  // Only accounts have a page here, so '/nowhere' stands for a route that the app cannot open.
  pageOf: (route: string) => (route.startsWith('/accounts/') ? `/app${route}` : undefined),
} as const;

/**
 * `params` is replaced as a whole, not merged: a row with its own must bring all that its sentence
 * needs.
 */
const storyOf = (insight: Partial<Insight>, place = 0) =>
  insightStory({ code: 'streak', tone: 'info', tier: 1, fact: {}, params: { weeks: 3 }, ...insight }, place, wording);

// Priorities by hand: tier 1 at place 12 gives (8 - 1) * 12 = 84 with no bonus for its place, and
// tier 0 at place 0 gives 6 + 10 = 16.
test.each([
  ['counts by what it matters, then by its place', { tier: 1 }, 12, { priority: 84, important: true }],
  ['that matters least still has a place', { tier: 0 }, 0, { priority: 16, important: false }],
  [
    'leads to the record in which it was found',
    { code: 'budget.pace', params: { name: 'Food', overRial: 5 }, evidence: ['budget:', 'budget:a b'] },
    0,
    { action: { label: 'Go to budget', kind: '/app/budgets?open=a%20b' }, dedupeKey: 'budget.pace:a b' },
  ],
  [
    'follows the server’s own way where the app has such a page',
    { action: { kind: 'route', route: '/accounts/7' } },
    0,
    { action: { label: 'Details', kind: '/app/accounts/7' } },
  ],
  [
    'goes its usual way where there is none',
    { action: { kind: 'route', route: '/nowhere' } },
    0,
    { action: { kind: '/app/reports?tab=narrative&range=week' } },
  ],
  [
    'shows the transactions in which it was found',
    { code: 'fees.bank', params: { yearlyRial: 5 }, evidence: ['transaction:a', 'transaction:b'] },
    0,
    { action: { label: 'See the transactions', kind: 'list:transactions', payload: ['a', 'b'] } },
  ],
  [
    'leads back to a goal, whatever route was sent',
    {
      code: 'goal.off_track',
      params: { onvan: 'Trip', behindRial: 5, hadafId: 'g', categoryId: 'c' },
      action: { kind: 'route', route: '/accounts/7' },
    },
    0,
    { action: { label: 'Recovery plan', kind: '/app/plan/recovery?goal=g' } },
  ],
  [
    'speaks for itself when the app has no words for it',
    { textKey: 'ins.new', text: 'Saved 12' },
    0,
    { title: 'Saved ••' },
  ],
])('an insight %s', (_, insight, place, story) => {
  expect(storyOf(insight as Partial<Insight>, place)).toMatchObject(story);
});

// Two ways to silence: a code without a kind, and a known code whose sentence lacks its number of
// weeks while no text was sent to stand in.
test.each([[{ code: 'unheard.of' }], [{ params: {} }]])('nothing is told of %j', (insight) => {
  expect(storyOf(insight as Partial<Insight>)).toBeUndefined();
});
