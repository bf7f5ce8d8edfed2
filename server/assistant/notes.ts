// What people asked the assistant to remember, word for word. They read it and delete it themselves.
import { newId } from '#core/model/ids.ts';
import type { Database } from '#server/store/database.ts';

export const notesOf = ({ sql }: Database, personId: string) =>
  sql.all`SELECT id, content, kind, createdAt FROM assistantNote WHERE personId = ${personId} ORDER BY createdAt DESC`;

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
