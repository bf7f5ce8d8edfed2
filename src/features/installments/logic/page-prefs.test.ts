/*
 * Checks that stored preferences are repaired on reading and that the simple mode narrows which
 * cards show.
 */
import { expect, test } from 'vitest';
import { AghsatFeature } from '#core/model/enums/installments.ts';
import { isFeatureVisible, readPagePrefs, usualPagePrefs, withFeature } from './page-prefs.ts';

// Each expectation lists only departures from the usual preferences. Version '2' as text still
// counts as 2, so nothing is hidden anew. In the second row the default is not among the kept
// units and becomes the first of them.
test.each([
  [
    'a damaged document',
    { version: '2', units: ['?'], order: 5, snoozed: { a: 1, b: 'x' } },
    {
      hidden: [],
      snoozed: { b: 'x' },
    },
  ],
  [
    'preferences of the first version',
    { version: 1, hidden: ['gold'], units: ['coin', 'usd', 'coin'], defaultUnit: 'usdt', order: ['tools', 'tools'] },
    {
      hidden: ['gold', 'upcoming', 'tools'],
      units: ['usd', 'coin'],
      defaultUnit: 'usd',
      order: ['tools', 'tips', 'upcoming'],
    },
  ],
])('%s', (_, kept, read) => {
  expect(readPagePrefs(kept)).toEqual({ ...usualPagePrefs, ...read });
});

test('the simple mode leaves celebrations and reminders, as far as they are on', () => {
  const simple = withFeature({ ...usualPagePrefs, simple: true }, 'dueReminders', false);
  expect(AghsatFeature.filter((feature) => isFeatureVisible(simple, feature))).toEqual(['milestones']);
});
