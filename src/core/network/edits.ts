// Edits of what only the server keeps. Each says what was changed and how everything stood when it began, so that nobody's
// work elsewhere is undone. When others changed the same, the server refuses and says what it is by now: who then saves once
// more has read that.
import { equal } from '#core/model/equal.ts';
import type { Doc } from '#core/model/record.ts';
import type { ApiResult } from './api-result.ts';

/** What the server holds, or may hold after tries whose answer was lost, the latest last; by the record as it was opened. */
const states = new WeakMap<object, readonly Doc[]>();

/**
 * @param opened the record that the person began to edit; the same object at each try
 * @param before its fields as they are sent, and `edited` what the person made of them
 */
export async function sendEdit<T>(
  opened: object,
  before: Doc,
  edited: Doc,
  send: (body: Doc) => Promise<ApiResult<T>>,
): Promise<ApiResult<T>> {
  const known = states.get(opened) ?? [before];
  const latest = known.at(-1)!;
  const answer = await send({ ...edited, before: latest });
  const present = !answer.ok && answer.error.kind === 'server' ? answer.error.present : undefined;
  if (!present) {
    // After silence it may have arrived.
    if (answer.ok || answer.error.kind === 'network') states.set(opened, [...known, edited]);
    return answer;
  }
  const now = { ...latest, ...present };
  states.set(opened, [...known, now]);
  const isOwn = known.some((state) =>
    Object.keys(edited).every((name) => !(name in present) || equal(state[name], present[name])),
  );
  return isOwn && !equal(now, latest) ? sendEdit(opened, before, edited, send) : answer;
}
