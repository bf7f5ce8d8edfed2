import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { seeds } from '../intents.ts';
import { matterOf } from './matters.ts';
import { Model } from './model.ts';

const said = readFileSync(new URL('sentences.tsv', import.meta.url), 'utf8')
  .trim()
  .split('\n')
  .map((line) => line.split('\t'))
  .map(([kind = '', text = '']) => ({ kind, text }));

test('of sentences that it never heard it knows what most are about, and where it is sure it hardly errs', () => {
  const isNew = (_: object, at: number) => at % 8 === 0;
  const known = said.filter((one, at) => !isNew(one, at));
  const model = new Model(known);
  for (const _ of model.learn(known));
  const heard = said.filter(isNew).map(({ kind, text }) => {
    const [matter, share] = [...model.hear(text)].reduce((best, next) => (next[1] > best[1] ? next : best));
    return { isRight: matter === kind, isSure: share > 0.9 };
  });
  const rightOf = (all: typeof heard) => all.filter(({ isRight }) => isRight).length / all.length;
  expect(rightOf(heard)).toBeGreaterThan(0.8);
  expect(rightOf(heard.filter(({ isSure }) => isSure))).toBeGreaterThan(0.95);
});

/** What these tell depends on what they are asked about. */
const ofAnything = 'thing ledger deed settled create_category reminders explain analyse more money_in';
test('it is known of each intent what it is about', () => {
  const unknown = seeds.filter(({ key }) => !matterOf(key)).map(({ key }) => key);
  expect(unknown.sort()).toEqual(ofAnything.split(' ').sort());
});
