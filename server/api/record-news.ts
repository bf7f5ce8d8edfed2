// Whoever has the app open hears at once which kinds of their records changed, on another device or with somebody else's.
import type { FastifyInstance } from 'fastify';
import { syncedKinds } from '#core/model/synced-kinds.ts';
import { everybody } from '#server/store/records.ts';
import type { Server } from './server.ts';

/** What an open app reads again when it hears that it changed. */
const told: ReadonlySet<string> = new Set([...Object.keys(syncedKinds), 'reminder', 'reminder_daily']);

export function tellChanged(realtime: Server['realtime'], owner: string, kind: string, exceptSession?: string) {
  if (told.has(kind)) realtime.tell(owner, 'notification.table', { tableName: kind }, exceptSession);
}

export function tellChangedRecords(
  app: FastifyInstance,
  { db, features, realtime }: Pick<Server, 'db' | 'features' | 'realtime'>,
) {
  const { sql } = db;
  // Every change takes the next number.
  let last = Number(sql.get`SELECT coalesce(max(seq), 0) AS seq FROM record`!.seq);
  app.addHook('onSend', async ({ sessionId }) => {
    // By the index of owners and kinds it would go through the records of everybody, with every call.
    const changed = sql.all`
      SELECT owner, kind, max(seq) AS seq FROM record NOT INDEXED WHERE seq > ${last} GROUP BY owner, kind`;
    for (const { owner, kind, seq } of changed) {
      last = Math.max(last, Number(seq));
      // Also the device of the office that asked: as a household's phone it has not read this yet.
      if (owner === everybody) {
        realtime.tellAll('notification.table', { tableName: String(kind) });
        continue;
      }
      // The device that asks has the answer.
      tellChanged(realtime, String(owner), String(kind), sessionId);
      for (const { sharing } of features) {
        if (!sharing?.kinds.includes(String(kind))) continue;
        for (const id of sharing.with(db, String(owner))) {
          realtime.tell(id, 'notification.table', { tableName: sharing.table }, sessionId);
        }
      }
    }
  });
}
