// Which notices came unheard.
import { factsOfKind } from '#core/model/notification-kinds.ts';
import type { NotificationRecord } from '#core/model/records/notification.ts';

/**
 * @param heardUntil by the server's clock; null on a new phone, for which all of them are old
 * @param mayAlert whether the person wants to be told of the kind at all
 */
export const missedNotices = (
  notices: readonly NotificationRecord[],
  heardUntil: number | null,
  mayAlert: (kind: string) => boolean,
): readonly NotificationRecord[] =>
  notices.filter(
    ({ readAt, createdAt, event }) =>
      heardUntil !== null &&
      !readAt &&
      Date.parse(createdAt) > heardUntil &&
      // The day's dues have a sheet of their own.
      !factsOfKind(event)?.isDue &&
      mayAlert(event),
  );
