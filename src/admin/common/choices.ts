// What there is to choose from, in forms and in filters: a few fixed answers, or another list such as the roles.
import { type Atom, atom, useAtomValue } from 'jotai';
import type { Snapshot } from '#core/live/server-snapshot.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import type { SelectOption } from '#core/ui/fields/select-field.tsx';

type Options = readonly SelectOption<string>[];

/** A plain list, where it is always there; otherwise what is known of it by now. */
type OtherList = Atom<Options | Pick<Snapshot<Options>, 'value' | 'error'>>;

export type Choices = Readonly<Record<string, TextTriple>> | OtherList;

const nothing = atom<Options>([]);

const isOtherList = (choices: Choices): choices is OtherList => typeof choices.read === 'function';

/** The name of a fixed answer. */
export const nameIn = (choices: Choices, key: string): TextTriple | undefined =>
  isOtherList(choices) ? undefined : choices[key];

export function useOptions(choices: Choices): { readonly options: Options; readonly hasFailed: boolean } {
  const t = useTexts();
  const isOther = isOtherList(choices);
  const held = useAtomValue(isOther ? choices : nothing);
  if (!isOther) {
    const options = Object.entries(choices).map(([value, name]) => ({ value, label: t(...name) }));
    return { options, hasFailed: false };
  }
  if (!('error' in held)) return { options: held, hasFailed: false };
  return { options: held.value ?? [], hasFailed: held.value === undefined && held.error !== undefined };
}
