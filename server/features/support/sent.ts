// What people send into a conversation, checked before anything is made of it.
import { newId } from '#core/model/ids.ts';
import { textListOf, textOf } from '#core/model/json.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import { notFound, Refusal } from '#server/http/refusal.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { filesOfPerson, type MessageRow } from './messages.ts';

export const longestText = 20_000;

/** The device names what it sends, so that the same sent again after a lost answer stands once. */
export const idIn = ({ id }: Doc): string => {
  const named = textOf(id).toLowerCase();
  return /^[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}$/.test(named) ? named : newId();
};

export function contentIn(body: Doc): string {
  const content = textOf(body.content);
  if (content.length > longestText) throw tooLong;
  return content;
}

/** Words, files of the sender's own, or both. */
export function readMessage(db: Database, person: Person, body: Doc) {
  const content = contentIn(body);
  const sent = Array.isArray(body.attachments) ? body.attachments.filter(isDoc) : [];
  const files = filesOfPerson(db, person.id, textListOf(sent.map(({ storageKey }) => storageKey)));
  if (files.length < sent.length) throw notFound;
  if (!content && files.length === 0) throw emptyMessage;
  const isPicture = files.every(({ mimeType }) => mimeType.startsWith('image/'));
  const type: MessageRow['type'] = content ? 'text' : isPicture ? 'image' : 'file';
  return { content: content || null, type, fileKeys: files.map(({ key }) => key) };
}

export const emptyMessage = new Refusal(422, (t) => t('متن پیام خالی است.', 'The message is empty.', 'الرسالة فارغة.'));
const tooLong = new Refusal(422, (t) =>
  t(
    'این متن برای یک پیام بلند است. آن را در چند پیام بفرست.',
    'This text is too long for one message. Send it in several.',
    'هذا النص طويل على رسالة واحدة. أرسله في عدة رسائل.',
  ),
);
