// What the server counts of what people do: conditions are made of it.
import { atom } from 'jotai';
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { docOf } from '#core/model/json.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { lenientTextOr, listOf, yes } from '#core/model/lenient-fields.ts';
import { record } from '#core/model/record.ts';
import { ask } from '#core/network/index.ts';
import { localeControllerProvider } from '#core/state/language.ts';

/**
 * The last field, isCounted, is not read from a field the server sends; the loader below works it
 * out and puts it in before the record is read.
 */
const Ability = record('Ability', {
  key: lenientTextOr(''),
  title: lenientTextOr(''),
  description: lenientTextOr(''),
  isCounted: yes,
});

/**
 * Held per language, so switching the language gives another snapshot. isCounted comes after the
 * spread and so wins over a field of that name in the answer: kind 'shomaresh' gives true,
 * anything else false.
 */
const abilitiesIn = serverSnapshots((_language: AppLanguage) => ({
  load: () =>
    ask(
      (answer) =>
        listOf(docOf(answer).capabilities, (told) => Ability.read({ ...told, isCounted: told.kind === 'shomaresh' })),
      '/basic-info',
      { items: 'capabilities' },
    ),
  freshFor: 600_000,
}));

/** To choose from. */
export const abilityChoicesProvider = atom((get) => {
  // Without an answer, value stays undefined rather than an empty list, so that whoever reads it
  // can tell the two apart.
  const { value, error } = get(abilitiesIn(get(localeControllerProvider)));
  const counted = value?.filter(({ isCounted }) => isCounted);
  return {
    value: counted?.map(({ key, title, description }) => ({ value: key, label: title, subtitle: description || null })),
    error,
  };
});
