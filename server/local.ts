// Stands in for the world outside: the phone that receives the messages, and on request a bad network.
// Only this machine can reach it.
import type { FastifyRequest } from 'fastify';
import { docOf, textOf } from '#core/model/json.ts';
import { type News, notify } from '#server/api/notifications.ts';
import type { Routes } from '#server/api/server.ts';
import { letTimePass } from '#server/clock/clock.ts';
import { messagesOfHousehold } from '#server/demo/bank-messages.ts';
import { messagesOfNewcomer } from '#server/demo/newcomer-messages.ts';
import type { Fault } from '#server/http/faults.ts';
import { notFound } from '#server/http/refusal.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { findSetting } from '#server/store/settings.ts';

export const localRoutes: Routes = (app, server) => {
  const { db, faults, limits, network, realtime, sessions } = server;
  app.addHook('onRequest', async ({ ip }: FastifyRequest) => {
    if (!/^(?:::1|(?:::ffff:)?127\.)/.test(ip)) throw notFound;
  });

  /** The last code that was sent to the number, as plain text. */
  app.get<{ Params: { mobile: string } }>('/codes/:mobile', ({ params }) => {
    const code = network.lastCode(params.mobile);
    if (!code) throw notFound;
    return code;
  });

  /** The messages to a number, as they come; one that has just come is told again to a phone that was switched on late. */
  app.get('/sms', ({ query, raw }, reply) => {
    const { mobile } = docOf(query);
    reply.hijack();
    reply.raw.writeHead(200, { 'content-type': 'text/event-stream', 'cache-control': 'no-cache' });
    const tell = (text: string) => reply.raw.write(`data: ${text}\n\n`);
    reply.raw.write(': listening\n\n');
    const stop = network.switchOn(textOf(mobile), (sms) => tell(JSON.stringify(sms)));
    raw.on('close', stop);
  });

  /** What came to the number before its phone was switched on here: the demo household hears from its banks. */
  app.get('/inbox', ({ query }) => {
    const person = findPersonByMobile(db, textOf(docOf(query).mobile));
    if (person && findSetting(db, person.id, 'demo')) return { data: messagesOfHousehold(db, person.id) };
    return { data: network.hasBanks ? messagesOfNewcomer() : [] };
  });

  /** Sends a message to a phone: { mobile, address, body }. */
  app.post('/sms', ({ body }) => {
    const { mobile, address, body: text } = docOf(body);
    network.deliver(textOf(mobile), textOf(address), textOf(text));
    return { data: {} };
  });

  /** Has news for a person: { mobile, event, title, message, type?, payload? }. */
  app.post('/notify', ({ body }) => {
    const { mobile, ...news } = docOf(body);
    const person = findPersonByMobile(db, textOf(mobile));
    if (!person) throw notFound;
    notify({ db, realtime }, person.id, news as unknown as News);
    return { data: {} };
  });

  /** Lets the server's clock look at what is due up to { until }, since it last looked or since { after }. */
  app.post('/clock', ({ body }) => {
    const { after, until } = docOf(body);
    const moment = (value: unknown) => (value === undefined ? undefined : Date.parse(textOf(value)));
    letTimePass(server, { after: moment(after), until: moment(until) });
    return { data: {} };
  });

  /** Plans a fault (see Fault); an empty body ends all of them. */
  app.post('/faults', ({ body }) => {
    const fault = docOf(body);
    if (typeof fault.path === 'string') faults.plan(fault as unknown as Fault);
    else faults.clear();
    return { data: {} };
  });

  /** Lets any number of codes be sent, until the server starts anew. */
  app.post('/lift-limits', () => {
    limits.codesToNumber.lift();
    limits.codesFromAddress.lift();
    return { data: {} };
  });

  /** Takes a permission from everybody until the faults are cleared: { permission: "transaction_create" }. */
  app.post('/withhold', ({ body }) => {
    faults.withheld.add(textOf(docOf(body).permission));
    return { data: {} };
  });

  /** Lets the access tokens of { mobile } expire. */
  app.post('/expire-tokens', ({ body }) => {
    const person = findPersonByMobile(db, textOf(docOf(body).mobile));
    if (!person) throw notFound;
    sessions.expire(person.id);
    return { data: {} };
  });

  /** What the app reported, newest first; ?kind=error, event or "screens 2026-01-31". */
  app.get('/telemetry', ({ query }) => {
    const kind = textOf(docOf(query).kind);
    const rows = db.sql.all`
      SELECT kind, sender, receivedAt, doc FROM telemetry WHERE ${kind} IN ('', kind) ORDER BY number DESC LIMIT 1000`;
    return { data: rows.map(({ doc, ...row }) => ({ ...row, ...JSON.parse(doc as string) })) };
  });
};
