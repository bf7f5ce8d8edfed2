// Edits of what only the server keeps. Each says what was changed and how everything stood when it began, so that nobody's
// work elsewhere is undone. When others changed the same, the server refuses and says what it is by now: who then saves once
// more has read that.
import { equal } from '#core/model/equal.ts';
import type { Doc } from '#core/model/record.ts';
import type { ApiResult } from './api-result.ts';

interface Known {
  /** What the server last said, or held when the person began. */
  readonly said: Doc;
  /** What may have arrived there since, though no answer came. */
  readonly tried: readonly Doc[];
}

/** By the record as it was opened. */
const known = new WeakMap<object, Known>();

/**
 * @param opened the record that the person began to edit; the same object at each try
 * @param before its fields as they are sent, and `edited` what the person made of them
 */
export async function sendEdit<T>(
  opened: object,
  before: Doc,
  edited: Doc,
  send: (body: Doc) => Promise<ApiResult<T>>,
  isFirst = true,
): Promise<ApiResult<T>> {
  const { said, tried } = known.get(opened) ?? { said: before, tried: [] };
  // A field that is back to what it was must still undo what an earlier try may have made of it.
  const began = Object.entries(said).map(([name, value]) => {
    const undone = equal(value, edited[name]) ? tried.find((state) => !equal(state[name], value)) : undefined;
    return [name, undone ? undone[name] : value];
  });
  const answer = await send({ ...edited, before: Object.fromEntries(began) });
  const present = !answer.ok && answer.error.kind === 'server' ? answer.error.present : undefined;
  if (answer.ok) known.set(opened, { said: { ...said, ...edited }, tried: [] });
  else if (present) known.set(opened, { said: { ...said, ...present }, tried: [] });
  else if (answer.error.kind === 'network') known.set(opened, { said, tried: [...tried, edited] });
  const isOwn =
    present &&
    Object.entries(present).every(([name, value]) => [said, ...tried].some((state) => equal(state[name], value)));
  return isOwn && isFirst ? sendEdit(opened, before, edited, send, false) : answer;
}
