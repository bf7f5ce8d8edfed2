// The four calls by which a device and the server exchange records.
import { docOf, listIn, textOf } from '#core/model/json.ts';
import type { Routes } from '#server/api/server.ts';
import { textsFor } from '#server/http/refusal.ts';
import { may, type Person } from '#server/people/people.ts';
import { acknowledge, type Member, pull, pullAll, push } from '#server/store/sync.ts';

export const syncRoutes: Routes = (app, { db, faults, happenings }) => {
  // Made anew for each request from the person who sends it; the four calls hand this to the store
  // in place of the person.
  const memberOf = (person: Person): Member => ({
    id: person.id,
    // A permission that is withheld is refused even to those who hold it. The set is read at each
    // question, so a change to it counts from the next one.
    may: (permission) => may(person, permission) && !faults.withheld.has(permission),
  });

  app.post('/sync/push', (request) => {
    const { ops } = docOf(request.body);
    const results = push(db, memberOf(request.person), listIn(ops), textsFor(request));
    // Results and operations are matched by their position, so the result at index 2 is counted
    // under the kind named by the third operation.
    for (const [index, { status, reason }] of results.entries()) {
      const entity = textOf(docOf(listIn(ops)[index]).entity);
      // Any text may come as the name of a kind.
      happenings.tell('handedOver', {
        entity: db.kinds.has(entity) ? entity : '',
        outcome: status,
        reason: status === 'rejected' ? (reason ?? '') : '',
      });
    }
    return { data: { results } };
  });

  app.post('/sync/pull', ({ body, person }) => {
    const { entity, sinceSeq, limit } = docOf(body);
    // Only the entity is made into text here; sinceSeq and limit are handed on as they came.
    return { data: pull(db, memberOf(person), textOf(entity), sinceSeq, limit) };
  });

  app.post('/sync/pull-all', ({ body, person }) => {
    const { cursors, limit } = docOf(body);
    return { data: pullAll(db, memberOf(person), cursors, limit) };
  });

  app.post('/sync/ack', ({ body, person }) => {
    acknowledge(db, memberOf(person), listIn(docOf(body).ackedOpIds));
    return { data: {} };
  });
};
