// How somebody can be written to who did not ask for it.
import { docOf, textListOf } from '#core/model/json.ts';
import { notificationKinds } from '#core/model/notification-kinds.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from '#server/store/database.ts';
import type { User } from './users.ts';

export const reaches = ['push', 'smsOnly', 'none'] as const;
export type Reach = (typeof reaches)[number];

/** By person, what they chose about notifications. */
export const choicesOf = ({ sql }: Database): ReadonlyMap<string, Doc> =>
  new Map(
    sql.all`SELECT owner, value FROM setting WHERE name = '/notification/pref'`.map(({ owner, value }) => [
      String(owner),
      docOf(JSON.parse(String(value))),
    ]),
  );

const { group } = notificationKinds['campaign.message'];

/** Answers for one person after the other, as it stands now. */
export function reachesIn(db: Database): (user: User) => Reach {
  const choices = choicesOf(db);
  const left = new Set(db.sql.all`SELECT owner FROM setting WHERE name = '/campaign/optout'`.map(({ owner }) => owner));
  return ({ id, isClosed, visits }) => {
    if (isClosed || left.has(id)) return 'none';
    const { pushEnabled, mutedPush, mutedInbox } = docOf(choices.get(id));
    // Whoever wants none of it in their list wants no text message either.
    if (textListOf(mutedInbox).includes(group)) return 'none';
    const isQuiet = pushEnabled === false || textListOf(mutedPush).includes(group);
    // Who was never here has no phone that would ring.
    return isQuiet || visits.length === 0 ? 'smsOnly' : 'push';
  };
}
