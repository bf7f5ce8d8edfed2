// Whatever the guide names in « » or “ ”, and each field of which a tour speaks, must be called so on the screen, in each language.
import { globSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { guideTopics } from '#core/model/guide/topics.ts';
import { appLanguages } from '#core/model/language.ts';
import { sourceTexts } from './source-texts.ts';

/** English has quotation marks of its own. */
const named = /[«“]([^»”]+)[»”]/g;
const isGuide = (file: string) => file.includes('/guide/');
const shown = appLanguages.map(
  (_, index) =>
    new Set(
      sourceTexts.filter(({ file }) => file.startsWith('src/') && !isGuide(file)).map(({ triple }) => triple[index]),
    ),
);

test('the guide calls things as the app does, in every language', () => {
  // The assistant tells of the app, too.
  const told = sourceTexts.filter(({ file }) => /^(?:src\/core\/model\/guide|server\/assistant\/help)\//.test(file));
  expect(told.length).toBeGreaterThan(Object.keys(guideTopics).length * 5);
  const unknown = told.flatMap(({ file, triple }) =>
    triple.flatMap((text, index) =>
      [...text!.matchAll(named)].filter(([, name]) => !shown[index]!.has(name)).map(([name]) => `${file}: ${name}`),
    ),
  );
  expect(unknown).toEqual([]);
  const uneven = told.filter(({ triple }) => new Set(triple.map((text) => text!.split(/[«“]/).length)).size > 1);
  expect(uneven.map(({ triple }) => triple[1])).toEqual([]);
});

const withoutAside = (name = '') => name.replace(/ \(.*\)$/, '');

test('a tour calls the fields of a form as the form does', () => {
  const onScreen = new Set(
    sourceTexts.filter(({ file }) => !/tour/.test(file)).map(({ triple }) => triple.map(withoutAside).join('|')),
  );
  const fields = globSync('src/features/*/tour.ts').flatMap((file) => {
    const titles = readFileSync(file, 'utf8').matchAll(
      /\b(?:field|required)\(\s*'[^']+',\s*'[^']+',\s*\[\s*'([^']+)'/g,
    );
    const texts = sourceTexts.filter((text) => text.file === file);
    return [...titles].map(([, title]) => texts.find(({ triple }) => triple[0] === title)!.triple);
  });
  expect(fields.length).toBeGreaterThan(30);
  // A choice without a name of its own is called by what can be chosen.
  const named = fields.filter(([persian]) => !persian!.includes(' یا '));
  expect(named.filter((triple) => !onScreen.has(triple.map(withoutAside).join('|')))).toEqual([]);
});
