// A device that never saw the answer to a change sends the change again, under the same operation id. It then gets the
// first answer, and nothing is done twice.
import type { FastifyInstance } from 'fastify';
import type { Database } from '#server/store/database.ts';

export function answerRepeats(app: FastifyInstance, { sql }: Database) {
  app.addHook('preHandler', async ({ headers, person }, reply) => {
    const opId = headers['x-op-id'];
    if (typeof opId !== 'string') return;
    const answered = sql.get`SELECT answer FROM answeredCall WHERE owner = ${person.id} AND id = ${opId}`;
    if (answered) return reply.type('application/json').send(answered.answer);
  });

  app.addHook('onSend', async ({ headers, person }, reply, payload) => {
    const opId = headers['x-op-id'];
    if (typeof opId !== 'string' || typeof payload !== 'string' || reply.statusCode >= 300) return;
    sql.run`INSERT INTO answeredCall (owner, id, answer) VALUES (${person.id}, ${opId}, ${payload}) ON CONFLICT DO NOTHING`;
  });
}
