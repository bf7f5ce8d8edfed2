// What people asked the assistant to remember, word for word. They read it and delete it themselves.
import { newId } from '#core/model/ids.ts';
import type { Database } from '#server/store/database.ts';
import { isAmong, tellingWords } from './telling.ts';

export const notesOf = ({ sql }: Database, personId: string) =>
  sql.all`SELECT id, content, kind, createdAt FROM assistantNote WHERE personId = ${personId} ORDER BY createdAt DESC`;

/** So much of a question a note has to share. */
const sameMatter = 0.6;

/** The note that speaks of what is asked; undefined where none shares enough of its words. */
export function noteAbout({ sql }: Database, personId: string, question: string): string | undefined {
  const asked = tellingWords(question);
  if (asked.length < 2) return;
  const notes = sql.all`SELECT content FROM assistantNote WHERE personId = ${personId} ORDER BY createdAt DESC`;
  return notes
    .map(({ content }) => content as string)
    .find((content) => {
      const known = tellingWords(content);
      const shared = asked.filter((word) => isAmong(known, word)).length;
      return shared / asked.length >= sameMatter && shared > 1;
    });
}

export function keepNote({ sql }: Database, personId: string, content: string) {
  const known = sql.get`SELECT 1 FROM assistantNote WHERE personId = ${personId} AND content = ${content}`;
  if (known) return;
  sql.run`
    INSERT INTO assistantNote (id, personId, content, kind, createdAt)
    VALUES (${newId()}, ${personId}, ${content}, 'fact', ${new Date().toISOString()})`;
}

export const deleteNote = ({ sql }: Database, personId: string, id: string) =>
  sql.run`DELETE FROM assistantNote WHERE personId = ${personId} AND id = ${id}`;

export const deleteNotes = ({ sql }: Database, personId: string) =>
  sql.run`DELETE FROM assistantNote WHERE personId = ${personId}`;
