// What becomes of two versions of a text of the office that began with the same.
import { joined } from '#core/model/edits.ts';
import { joinedText } from '#core/model/joined-text.ts';
import type { RecordType } from '#core/model/record.ts';

interface Met<R> {
  readonly draft: R;
  /** Both changed the same lines, and both versions stand there. */
  readonly isDoubled: boolean;
  /** The fields of which only one version can stand; the draft has mine. */
  readonly undecided: readonly string[];
}

export const fieldsOf = <R extends object>(record: R, names: readonly string[]): Partial<R> =>
  Object.fromEntries(names.map((name) => [name, record[name as keyof R]])) as Partial<R>;

export function meet<R extends object>(type: RecordType<R>, began: R, mine: R, theirs: R): Met<R> {
  const { left, disputed } = joined(type, began, mine, theirs);
  const fieldOf = (name: string) => type.fields[name];
  const names = (disputed as readonly (keyof R & string)[]).filter((name) => !fieldOf(name)?.byServer);
  const texts = names.filter((name) => fieldOf(name)?.joins === 'written');
  const undecided = names.filter((name) => !texts.includes(name));
  const both = texts.map((name) => [name, joinedText(`${began[name]}`, `${mine[name]}`, `${theirs[name]}`).text]);
  const own = Object.entries({ ...left, ...fieldsOf(mine, undecided), ...Object.fromEntries(both) });
  return {
    draft: { ...theirs, ...Object.fromEntries(own.filter(([name]) => !fieldOf(name)?.byServer)) },
    isDoubled: texts.length > 0,
    undecided,
  };
}
