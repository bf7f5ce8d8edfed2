// The messages of a conversation with the support team, and the files that came with them.
import { newId } from '#core/model/ids.ts';
import { imageTypeOf } from '#core/model/image-type.ts';
import type { Database } from '#server/store/database.ts';
import { nameShown } from './threads.ts';

export interface MessageRow {
  readonly id: string;
  readonly threadId: string;
  /** Epoch milliseconds; no two of a conversation share one, so that older ones can be asked for by it. */
  readonly at: number;
  readonly senderId: string;
  readonly type: 'text' | 'image' | 'file';
  readonly content: string | null;
  readonly replyToId: string | null;
  readonly isEdited: number;
}

const rowOf = (row: unknown) => row as MessageRow;

export const findMessage = ({ sql }: Database, id: string): MessageRow | undefined =>
  rowOf(sql.get`SELECT * FROM supportMessage WHERE id = ${id}`);

/** The newest first. */
export const messagesOf = ({ sql }: Database, threadId: string, before: number, limit: number): readonly MessageRow[] =>
  sql.all`SELECT * FROM supportMessage WHERE threadId = ${threadId} AND at < ${before}
    ORDER BY at DESC LIMIT ${limit}`.map(rowOf);

export type NewMessage = Omit<MessageRow, 'isEdited'> & { readonly fileKeys: readonly string[] };

/** Runs inside a transaction. Gives when it stands. */
export function addMessage({ sql }: Database, message: NewMessage): number {
  const { id, threadId, senderId, type, content, replyToId, fileKeys } = message;
  const last = Number(sql.get`SELECT max(at) AS at FROM supportMessage WHERE threadId = ${threadId}`!.at);
  const at = Math.max(message.at, last + 1);
  sql.run`INSERT INTO supportMessage (id, threadId, at, senderId, type, content, replyToId)
    VALUES (${id}, ${threadId}, ${at}, ${senderId}, ${type}, ${content}, ${replyToId})`;
  for (const key of fileKeys) {
    sql.run`INSERT INTO supportAttachment (id, messageId, fileKey) VALUES (${newId()}, ${id}, ${key})`;
  }
  return at;
}

export function changeContent({ sql }: Database, id: string, content: string) {
  sql.run`UPDATE supportMessage SET content = ${content}, isEdited = 1 WHERE id = ${id}`;
}

const attachmentsOf = ({ sql }: Database, messageId: string) =>
  sql.all`
    SELECT supportAttachment.id, fileName, mimeType, length(bytes) AS size, key AS storageKey
    FROM supportAttachment JOIN supportFile ON key = fileKey WHERE messageId = ${messageId}
    ORDER BY supportAttachment.rowid`;

/** As it is sent to those who may read it. */
export function messageShown(db: Database, row: MessageRow) {
  const { id, threadId, at, senderId, type, content, replyToId, isEdited } = row;
  const answered = replyToId ? findMessage(db, replyToId) : undefined;
  return {
    id,
    conversationId: threadId,
    type,
    senderId,
    sender: nameShown(db, senderId),
    content,
    replyToId,
    replyTo: answered && {
      id: answered.id,
      type: answered.type,
      content: answered.content,
      senderId: answered.senderId,
      sender: nameShown(db, answered.senderId),
    },
    isEdited: isEdited === 1,
    createdAt: new Date(at).toISOString(),
    attachments: attachmentsOf(db, id),
  };
}

/** Keeps a file until a message brings it along. What it says of itself counts only where it does no harm. */
export function keepFile({ sql }: Database, ownerId: string, fileName: string, type: string, bytes: Uint8Array) {
  const picture = imageTypeOf(bytes)?.mime;
  const isPlainType = /^(application|text|audio|video)\/[\w.+-]{1,100}$/.test(type);
  const mimeType = picture ?? (isPlainType ? type : 'application/octet-stream');
  const key = newId();
  sql.run`INSERT INTO supportFile (key, ownerId, fileName, mimeType, bytes)
    VALUES (${key}, ${ownerId}, ${fileName}, ${mimeType}, ${bytes})`;
  return { fileName, mimeType, size: bytes.length, storageKey: key };
}

/** Nobody sends what somebody else brought. */
export const filesOfPerson = ({ sql }: Database, ownerId: string, keys: readonly string[]) =>
  keys.flatMap((key) => {
    const file = sql.get`SELECT key, mimeType FROM supportFile WHERE key = ${key} AND ownerId = ${ownerId}`;
    return file ? [file as { readonly key: string; readonly mimeType: string }] : [];
  });

/** What somebody brought for a message that they still write. */
export const findOwnFile = ({ sql }: Database, ownerId: string, key: string): Uint8Array | undefined =>
  sql.get`SELECT bytes FROM supportFile WHERE key = ${key} AND ownerId = ${ownerId}`?.bytes as Uint8Array | undefined;

interface SentFile {
  readonly threadId: string;
  readonly bytes: Uint8Array;
}

export const findSentFile = ({ sql }: Database, attachmentId: string): SentFile | undefined =>
  sql.get`
    SELECT threadId, bytes FROM supportAttachment JOIN supportMessage ON supportMessage.id = messageId
    JOIN supportFile ON key = fileKey WHERE supportAttachment.id = ${attachmentId}` as SentFile | undefined;
