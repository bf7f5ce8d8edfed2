// Which transactions tell of which messages, by the keys of those.
import { docOf, textOf } from '#core/model/json.ts';
import { json, prefAtom } from '#core/state/preferences.ts';

const mostKept = 300;

const idsByMessage = (key: string) =>
  prefAtom<Readonly<Record<string, string>>>(
    key,
    json(
      (value) => Object.fromEntries(Object.entries(docOf(value)).map(([message, id]) => [message, textOf(id)])),
      (ids) => Object.fromEntries(Object.entries(ids).slice(-mostKept)),
    ),
    {},
  );

/** What the app recorded from messages by itself. A person may still say that one is half of a transfer. */
export const automaticProvider = idsByMessage('sms.recordedByItself');
/** What a person, or a recurring payment, had written down. */
export const writtenAsProvider = idsByMessage('sms.writtenAs');
