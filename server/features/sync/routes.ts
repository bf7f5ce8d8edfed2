// The four calls by which a device and the server exchange records.
import { docOf, textOf } from '#core/model/json.ts';
import type { Routes } from '#server/api/server.ts';
import { textsFor } from '#server/http/refusal.ts';
import { may, type Person } from '#server/people/people.ts';
import { acknowledge, type Member, pull, pullAll, push } from '#server/store/sync.ts';

const listOf = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : []);

export const syncRoutes: Routes = (app, { db, faults }) => {
  const memberOf = (person: Person): Member => ({
    id: person.id,
    may: (permission) => may(person, permission) && !faults.withheld.has(permission),
  });

  app.post('/sync/push', (request) => {
    const { ops } = docOf(request.body);
    return { data: { results: push(db, memberOf(request.person), listOf(ops), textsFor(request)) } };
  });

  app.post('/sync/pull', ({ body, person }) => {
    const { entity, sinceSeq, limit } = docOf(body);
    return { data: pull(db, memberOf(person), textOf(entity), sinceSeq, limit) };
  });

  app.post('/sync/pull-all', ({ body, person }) => {
    const { cursors, limit } = docOf(body);
    return { data: pullAll(db, memberOf(person), cursors, limit) };
  });

  app.post('/sync/ack', ({ body, person }) => {
    acknowledge(db, memberOf(person), listOf(docOf(body).ackedOpIds));
    return { data: {} };
  });
};
