// What the office switched off, or forbade, is not answered, whichever way it was heard: all answers pass here.
import type { Database } from '#server/store/database.ts';
import { isOwn } from './intents.ts';
import { intentsOf } from './office.ts';
import type { Slots } from './slots/slots.ts';
import { switchOf } from './switches.ts';
import type { Intent } from './taught.ts';
import { formsOf } from './words/endings.ts';
import { wordsOf } from './words/spelling.ts';

/** Why an intent does not answer, though it was meant. */
export interface Exclusion {
  readonly key: string;
  readonly missingRequire: readonly (readonly string[])[];
  readonly forbidden: readonly string[];
  readonly needsName: boolean;
  readonly needsAmount: boolean;
}

function exclusionOf(intent: Intent, text: string, slots: Slots): Exclusion | undefined {
  // On the page of a record, or going on with a question, its name is not said again.
  const meant = [text, ...slots.marks.map((mark) => mark.said)].join(' ');
  const said = new Set(wordsOf(meant).flatMap(({ word }) => formsOf(word)));
  const isSaid = (phrase: string) => wordsOf(phrase).every(({ word }) => said.has(word));
  const exclusion = {
    key: intent.key,
    missingRequire: intent.require.filter((group) => group.length > 0 && !group.some(isSaid)),
    forbidden: intent.forbid.filter(isSaid),
    needsName: intent.needsName && !slots.has('what', 'who', 'account'),
    needsAmount: intent.needsAmount && !slots.has('amount', 'each'),
  };
  const { missingRequire, forbidden, needsName, needsAmount } = exclusion;
  return missingRequire.length + forbidden.length > 0 || needsName || needsAmount ? exclusion : undefined;
}

/** @returns whether it may be answered, or why not; false where it is switched off */
export function gateOf(db: Database, key: string, text: string, slots: Slots): boolean | Exclusion {
  const isOn = switchOf(db, isOwn(key) ? 'assistant.layer.intent' : 'assistant.layer.toolFirst');
  const intent = intentsOf(db).intents.get(key);
  return isOn && intent !== undefined && (exclusionOf(intent, text, slots) ?? true);
}
