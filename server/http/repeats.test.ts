/*
 * Drives the replay hooks through a small Fastify app with one counting route, and nested
 * transactions directly on the database. Both tests look at what is left after a failure: one
 * sends the same operation id again, the other reads the rows of answers.
 */
import Fastify from 'fastify';
import { expect, test } from 'vitest';
import { openDatabase } from '#server/store/database.ts';
import { answerRepeats } from './repeats.ts';

test('a change is done once, also when the server fails between the change and its answer', async () => {
  const db = openDatabase();
  const app = Fastify();
  let isFailing = true;
  app.addHook('onRequest', async (request) => {
    Object.assign(request, { person: { id: 'narges' } });
  });
  // Added before answerRepeats adds its own onSend hook, and Fastify runs hooks in the order they
  // were added. The throw comes first, so only the note made inside the route's transaction can
  // answer the second call.
  app.addHook('onSend', async () => {
    if (isFailing) throw new Error('killed');
  });
  answerRepeats(app, db);
  let done = 0;
  app.post('/pay', () => {
    db.transaction(() => done++);
    return { data: done };
  });
  const pay = () => app.inject({ method: 'POST', url: '/pay', headers: { 'x-op-id': 'once' } });
  expect((await pay()).statusCode).toBe(500);
  isFailing = false;
  expect((await pay()).json()).toEqual({ data: 1 });
  expect(done).toBe(1);
});

test('what fails inside a larger change is taken back alone', () => {
  const db = openDatabase();
  const add = (id: string) => db.sql.run`INSERT INTO answeredCall (owner, id, answer) VALUES ('narges', ${id}, '')`;
  db.transaction(() => {
    add('kept');
    expect(() =>
      db.transaction(() => {
        add('lost');
        throw new Error('refused');
      }),
    ).toThrow('refused');
  });
  expect(db.sql.all`SELECT id FROM answeredCall`).toEqual([{ id: 'kept' }]);
});
