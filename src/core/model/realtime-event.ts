// What the server says over the realtime socket, told apart by kind.
import { textOf } from './json.ts';
import { type Doc, isDoc } from './record.ts';

const severities = ['warning', 'error', 'success'] as const;
export type RealtimeSeverity = (typeof severities)[number] | 'info';

export type RealtimeEvent =
  | {
      readonly kind: 'notification';
      readonly title: string | null;
      readonly message: string | null;
      readonly severity: RealtimeSeverity;
      readonly extraData: Doc | null;
    }
  | { readonly kind: 'userNotification' | 'presenceUpdated'; readonly payload: Doc }
  /** Somebody changed a record of that table elsewhere. */
  | { readonly kind: 'tableInvalidation'; readonly tableName: string; readonly id: string }
  | { readonly kind: 'typing'; readonly isTyping: boolean; readonly payload: Doc }
  /** Told apart by type, as are the unknown ones: price board, server monitor, changed permissions. */
  | { readonly kind: 'conversation' | 'unknown'; readonly type: string; readonly payload: Doc | null };

const conversationTypes = /^(message\.|conversation\.(created|updated|member_)|ticket\.status_changed$)/;

const textIn = (value: unknown) => (typeof value === 'string' ? value : null);

/** Undefined for a frame that is none of ours. */
export function decodeRealtimeEvent(frame: unknown): RealtimeEvent | undefined {
  if (!isDoc(frame)) return;
  const { type = 'unknown', payload = null } = frame;
  if (typeof type !== 'string' || (payload !== null && !isDoc(payload))) return;
  const data = payload ?? {};
  switch (type) {
    case 'notification':
      return {
        kind: 'notification',
        title: textIn(data.title),
        message: textIn(data.message),
        severity: severities.find((known) => known === data.messageType) ?? 'info',
        // The server spells it so.
        extraData: isDoc(data.exteraData) ? data.exteraData : null,
      };
    case 'notification.user':
      return { kind: 'userNotification', payload: data };
    case 'notification.table':
      return { kind: 'tableInvalidation', tableName: textOf(data.tableName), id: textOf(data.id) };
    case 'presence.updated':
      return { kind: 'presenceUpdated', payload: data };
    case 'typing.start':
    case 'typing.stop':
      return { kind: 'typing', isTyping: type === 'typing.start', payload: data };
    default:
      return { kind: conversationTypes.test(type) ? 'conversation' : 'unknown', type, payload };
  }
}
