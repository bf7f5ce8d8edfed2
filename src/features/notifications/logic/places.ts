// Where a tap on a notification leads.
import { placeOfKind } from '#core/model/notification-kinds.ts';
import type { Doc } from '#core/model/record.ts';

/** A link that is a text of its own counts for nothing: some senders put a whole object there. */
const linkIn = (payload: Doc) => {
  const link = typeof payload.route === 'string' ? payload.route.trim() : '';
  return link.startsWith('{') ? '' : link;
};

/** All that a tap may open, the best first. */
export const placesOf = (event: string, payload: Doc): readonly string[] =>
  [linkIn(payload), placeOfKind(event, payload)].filter((place): place is string => !!place);
