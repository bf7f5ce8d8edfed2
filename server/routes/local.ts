// Stands in for the world outside: the phone that receives the messages. Only this machine can reach it.
import type { FastifyRequest } from 'fastify';
import { asStringObjectMap, textOf } from '#core/model/json.ts';
import { notFound } from '../refusal.ts';
import type { Routes } from '../server.ts';

export const localRoutes: Routes = (app, { network }) => {
  app.addHook('onRequest', async ({ ip }: FastifyRequest) => {
    if (!/^(?:::1|(?:::ffff:)?127\.)/.test(ip)) throw notFound;
  });

  /** The last code that was sent to the number, as plain text. */
  app.get('/codes/:mobile', ({ params }) => {
    const code = network.lastCode(textOf(asStringObjectMap(params).mobile));
    if (!code) throw notFound;
    return code;
  });

  /** The messages to a number, as they come. */
  app.get('/sms', ({ query, raw }, reply) => {
    reply.hijack();
    reply.raw.writeHead(200, { 'content-type': 'text/event-stream', 'cache-control': 'no-cache' });
    reply.raw.write(': listening\n\n');
    const { mobile } = asStringObjectMap(query);
    const stop = network.listen((sms) => {
      if (sms.mobile === mobile) reply.raw.write(`data: ${JSON.stringify(sms)}\n\n`);
    });
    raw.on('close', stop);
  });
};
