// Whatever the guide names in « » must be called so on the screen, in each language.
import { expect, test } from 'vitest';
import { guideTopics } from '#core/model/guide/topics.ts';
import { appLanguages } from '#core/model/language.ts';
import { sourceTexts } from './source-texts.ts';

const isGuide = (file: string) => file.includes('/guide/');
const shown = appLanguages.map(
  (_, index) =>
    new Set(
      sourceTexts.filter(({ file }) => file.startsWith('src/') && !isGuide(file)).map(({ triple }) => triple[index]),
    ),
);

test('the guide calls things as the app does, in every language', () => {
  const told = sourceTexts.filter(({ file }) => file.startsWith('src/core/model/guide/'));
  expect(told.length).toBeGreaterThan(Object.keys(guideTopics).length * 5);
  const unknown = told.flatMap(({ file, triple }) =>
    triple.flatMap((text, index) =>
      [...text!.matchAll(/«([^»]+)»/g)]
        .filter(([, name]) => !shown[index]!.has(name))
        .map(([name]) => `${file}: ${name}`),
    ),
  );
  expect(unknown).toEqual([]);
  const uneven = told.filter(({ triple }) => new Set(triple.map((text) => text!.split('«').length)).size > 1);
  expect(uneven.map(({ triple }) => triple[1])).toEqual([]);
});
