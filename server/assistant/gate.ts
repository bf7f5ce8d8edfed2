// What the office switched off, or forbade, is not answered, whichever way it was heard: all answers pass here.
import type { Database } from '#server/store/database.ts';
import { isOwn } from './intents.ts';
import { intentsOf } from './office.ts';
import type { Slots } from './slots/slots.ts';
import { switchOf } from './switches.ts';
import { wordsOf } from './words/spelling.ts';

const naming = ['what', 'who', 'account'] as const;

/** @param text what was typed */
export function isOpen(db: Database, key: string, text: string, slots: Slots): boolean {
  if (!switchOf(db, isOwn(key) ? 'assistant.layer.intent' : 'assistant.layer.toolFirst')) return false;
  const intent = intentsOf(db).intents.get(key);
  if (!intent) return false;
  const said = new Set(wordsOf(text).map(({ word }) => word));
  const isSaid = (phrase: string) => wordsOf(phrase).every(({ word }) => said.has(word));
  return (
    intent.require.every((group) => group.length === 0 || group.some(isSaid)) &&
    !intent.forbid.some(isSaid) &&
    !(intent.needsName && !slots.has(...naming)) &&
    !(intent.needsAmount && !slots.has('amount', 'each'))
  );
}
