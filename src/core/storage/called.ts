// Lists call what every household is given as the reader does; what is written keeps the name that it has in the records.
import { type Atom, atom } from 'jotai';
import { calledIn, isGivenKind, recordedName } from '#core/model/given-names.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import type { JointChange } from './store-calls.ts';

/** Anew with each language; within it an unchanged record stays the same object. */
const calledProvider = atom((get) => ({
  language: get(localeControllerProvider),
  held: new WeakMap<object, object>(),
}));

export function calledByReader<T extends object>(kind: string, list: Atom<readonly T[] | undefined>): typeof list {
  if (!isGivenKind(kind)) return list;
  return atom((get) => {
    const records = get(list);
    const { language, held } = get(calledProvider);
    if (language === 'fa') return records;
    return records?.map((record) => {
      const called = held.get(record) ?? calledIn(language, kind, record);
      held.set(record, called);
      return called as T;
    });
  });
}

export function asRecorded<T extends object>(kind: string, records: readonly T[]): readonly T[] {
  // Who reads Persian means what they write.
  if (!isGivenKind(kind) || appStore().get(localeControllerProvider) === 'fa') return records;
  return records.map((record) => ({ ...record, name: recordedName(kind, (record as { name?: string }).name ?? '') }));
}

export const allAsRecorded = (changes: readonly JointChange[]): readonly JointChange[] =>
  changes.map((change) => {
    const [call, kind, records] = change;
    return call === 'remove' || call === 'change' ? change : [call, kind, asRecorded(kind, records)];
  });
