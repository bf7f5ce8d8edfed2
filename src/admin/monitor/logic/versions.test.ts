/*
 * Checks how versions are compared, and how a report's rows, newest version and number of users
 * follow from that.
 */
import { expect, test } from 'vitest';
import { Platforms } from './reports.ts';
import { compareVersions, versionsIn } from './versions.ts';

// Missing parts count as 0 and a build number after the plus is dropped, hence the two zeros.
test('versions are compared by their parts, not as texts', () => {
  const sorted = ['2.0.9', 'beta', '2.0.10', '2.0.1', '2'].toSorted(compareVersions);
  expect(sorted).toEqual(['beta', '2', '2.0.1', '2.0.9', '2.0.10']);
  expect([compareVersions('1.2', '1.2.0'), compareVersions('1.0.54+12', '1.0.54')]).toEqual([0, 0]);
});

// "?" has the most users yet stays last in both orders. Its 90 still exceeds the Android total of
// 10, so `users` is 90.
test('the newest version is told in every order, and no share is above the whole', () => {
  const report = Platforms.read({
    platforms: [{ name: 'android', count: 10 }],
    androidVersions: [
      { name: '?', count: 90 },
      { name: '1.9', count: 30 },
      { name: '1.10', count: 4 },
    ],
  });
  const names = (order: 'users' | 'newest') => versionsIn(report, order).rows.map(({ name }) => name);
  expect([names('users'), names('newest')]).toEqual([
    ['1.9', '1.10', '?'],
    ['1.10', '1.9', '?'],
  ]);
  expect(versionsIn(report, 'users')).toMatchObject({ newest: { name: '1.10' }, users: 90, isCut: false });
});
