// A device that never saw the answer to a change sends the change again, under the same operation id. It then gets the
// first answer, and nothing is done twice.
import type { FastifyInstance } from 'fastify';
import { type Database, hindranceIn } from '#server/store/database.ts';

/** Before the routes are added. */
export function answerRepeats(app: FastifyInstance, db: Database) {
  const { sql } = db;
  const note = (owner: string, id: string, answer: string) => sql.run`
    INSERT INTO answeredCall (owner, id, answer) VALUES (${owner}, ${id}, ${answer}) ON CONFLICT DO NOTHING`;

  app.addHook('preHandler', async ({ headers, person }, reply) => {
    const opId = headers['x-op-id'];
    if (typeof opId !== 'string') return;
    const answered = sql.get`SELECT answer FROM answeredCall WHERE owner = ${person.id} AND id = ${opId}`;
    if (answered) return reply.type('application/json').send(answered.answer);
  });

  // The change and its answer are kept together: a server that is killed right after the one would do it again.
  app.addHook('onRoute', (route) => {
    const { handler } = route;
    route.handler = function (request, reply) {
      const opId = request.headers['x-op-id'];
      if (typeof opId !== 'string') return handler.call(this, request, reply);
      const done = db.transaction(() => {
        try {
          const result: unknown = handler.call(this, request, reply);
          if (isPlain(result) && reply.statusCode < 300) note(request.person.id, opId, JSON.stringify(result));
          return { result };
        } catch (error) {
          // What a refusal leaves behind on purpose, such as a count of tries, stays.
          if (hindranceIn(error)) throw error;
          return { error };
        }
      });
      if ('error' in done) throw done.error;
      return done.result;
    };
  });

  // What takes its time, such as a file that comes in, is noted once it is answered.
  app.addHook('onSend', async ({ headers, person }, reply, payload) => {
    const opId = headers['x-op-id'];
    if (typeof opId !== 'string' || typeof payload !== 'string' || reply.statusCode >= 300) return;
    note(person.id, opId, payload);
  });
}

/** Neither a promise nor the reply itself, which can be waited for, too. */
const isPlain = (result: unknown): result is object =>
  typeof result === 'object' && result !== null && !('then' in result);
