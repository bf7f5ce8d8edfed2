// Which transactions the app recorded from messages by itself. A person may still say that one is half of a transfer.
import { docOf, textOf } from '#core/model/json.ts';
import { json, prefAtom } from '#core/state/preferences.ts';

const mostKept = 300;

/** The id of the transaction by the key of its message. */
export const automaticProvider = prefAtom<Readonly<Record<string, string>>>(
  'sms.recordedByItself',
  json(
    (value) => Object.fromEntries(Object.entries(docOf(value)).map(([key, id]) => [key, textOf(id)])),
    (recorded) => Object.fromEntries(Object.entries(recorded).slice(-mostKept)),
  ),
  {},
);
