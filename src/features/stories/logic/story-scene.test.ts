/*
 * Checks `storyScene` through bare stories: `dey` gives days of one fixed month, `told` builds a
 * story from a topic and the facts under test, and the table compares the scene's name and part of
 * its facts. Today is the 9th in every case, so the results do not hang on the clock.
 */
import { expect, test } from 'vitest';
import { jalaliToDate } from '#core/model/jalali.ts';
import type { HomeStory } from '#core/model/story.ts';
import { storyScene } from './story-scene.ts';

const dey = (day: number) => jalaliToDate(1405, 10, day);
const told = (topic: string, facts: Partial<HomeStory> = {}): HomeStory => ({
  id: topic,
  kind: 'insight',
  topic,
  tone: 'neutral',
  kicker: '',
  title: '',
  ...facts,
});

test('shows no figure that nobody gave', () => {
  // `toEqual` looks at the whole object, so a share, a date or icons with a value would fail here.
  // Elapsed is 9 of the 30 days of Dey: 0.3.
  expect(storyScene(told('report.habit'), dey(9))?.facts).toEqual({ tone: 'neutral', series: [], elapsed: 0.3 });
});

test.each<[what: string, story: HomeStory, scene: string | undefined, facts?: object]>([
  ['the day of a cheque', told('due.chek', { dueAt: dey(12) }), 'cheque', { date: { year: 1405, month: 10, day: 12 } }],
  [
    'what was due yesterday',
    told('due.aghsat', { dueAt: dey(8) }),
    'overdue',
    { date: expect.objectContaining({ day: 8 }) },
  ],
  [
    'a budget and how much of Dey has passed',
    told('budget.pace', { progress: 0.4 }),
    'budgetPace',
    { share: 0.4, elapsed: 0.3 },
  ],
  ['numbers only', told('week.story', { series: [5, Number.NaN, 3] }), 'weekFlow', { series: [5, 3] }],
  [
    'on what money went',
    told('report.where', { series: [0.4, 0.2], seriesIcons: ['home', 'unheard-of'] }),
    'whereWent',
    { series: [0.4, 0.2], icons: ['home', 'label_outline'] },
  ],
  ['growing assets', told('report.daraei', { tone: 'success' }), 'netWorth'],
  ['no growth beside a loss', told('report.daraei', { tone: 'danger' }), undefined],
  ['no sun over an empty purse', told('pulse.safe', { tone: 'warning' }), undefined],
  ['nothing for what has no scene', told('unheard.of'), undefined],
])('shows %s', (_what, story, scene, facts = {}) => {
  const shown = storyScene(story, dey(9));
  expect(shown?.name).toBe(scene);
  // Spreading undefined gives an empty object, so the rows without a scene pass with the default
  // facts, and the name alone decides.
  expect({ ...shown?.facts }).toMatchObject(facts);
});
