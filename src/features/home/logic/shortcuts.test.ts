/*
 * Checks which shortcuts a card shows, and in which order, for different stored settings.
 */
import { expect, test } from 'vitest';
import { settingsWith, shortcutsOf } from './shortcuts.ts';

const choices = [...'abcd'].map((route) => ({ route, isUsual: route < 'c' }));

// In the third row the repeated "d" counts once, "gone" is unknown, and "a" follows as usual.
test.each([
  ['never changed', {}, 'ab'],
  ['in another order', { order: ['b', 'a'], hidden: ['c', 'd'] }, 'ba'],
  ['saved before "a" was usual', { order: ['d', 'd', 'gone'], hidden: ['b'] }, 'da'],
  ['emptied', { ...settingsWith(choices, []) }, ''],
  ['damaged', { order: 5 }, 'ab'],
])('shortcuts %s', (_, config, routes) => {
  expect(
    shortcutsOf(choices, config)
      .map(({ route }) => route)
      .join(''),
  ).toBe(routes);
});
