// The office's messages: one text to many numbers, one notification to many people, and the list of all that was sent.

import type { FastifyRequest } from 'fastify';
import { newId } from '#core/model/ids.ts';
import { docOf, textListOf, textOf, wholeOrZero } from '#core/model/json.ts';
import { isValidIranianMobile, normalizeIranianPhone } from '#core/model/mobile-number.ts';
import { endMailings, hasEnded, tellMany } from '#server/api/mailing.ts';
import type { ById, Routes, Server } from '#server/api/server.ts';
import { inPortions } from '#server/http/portions.ts';
import { notFound, Refusal, textsFor, unreadable } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { roleKind } from '#server/people/roles.ts';
import {
  activeDriver,
  checkMessages,
  markDelivered,
  queueSms,
  sentMessages,
  smsDrivers,
  smsSetting,
  takeQueued,
} from '#server/people/text-messages.ts';
import { everybody, findRecord } from '#server/store/records.ts';
import { writeSetting } from '#server/store/settings.ts';

/**
 * The size of one portion, from which the bulk route also works out the number of batches it
 * answers with.
 */
const together = 10;
const longest = 1000;

/** Some at a time: nobody waits for it, and the next start goes on. */
export const sendQueued = ({ db, network }: Pick<Server, 'db' | 'network'>) =>
  inPortions(() => {
    // Asked before each portion, so nothing more is taken from the queue once the mailings have
    // ended.
    if (hasEnded(db)) return false;
    // The transaction covers only the taking. It is over before the network is used, so sending
    // doesn't hold it open.
    const next = db.transaction(() => takeQueued(db, together));
    // Only messages for which the network gives a truthy answer are marked as delivered; the
    // others stay as takeQueued left them.
    const taken = next.filter(({ mobile, body }) => network.sendOneOfMany(String(mobile), String(body)));
    markDelivered(
      db,
      taken.map(({ id }) => String(id)),
    );
    // An empty portion ends the run. With 23 waiting, the portions are 10, 10, 3 and then none.
    return next.length > 0;
  });

const types: ReadonlySet<string> = new Set(['info', 'success', 'warning', 'error']);

export const messageRoutes: Routes = (app, server) => {
  const { db } = server;
  // Fastify calls this before it starts to close, so the portions still to come are given up
  // early.
  app.addHook('preClose', async () => endMailings(server));

  app.get('/sms-result', ({ person, query }) => {
    requirePermission(person, 'sms_result_menu');
    return { data: sentMessages(db, query) };
  });
  app.post('/admin/sms-result/check-recent', ({ person, query }) => {
    requirePermission(person, 'sms_result_menu');
    // Missing or zero days mean the last 7.
    return { data: checkMessages(db, { days: wholeOrZero(docOf(query).days) || 7 }) };
  });
  app.post<ById>('/admin/sms-result/check/:id', ({ person, params }) => {
    requirePermission(person, 'sms_result_menu');
    if (checkMessages(db, { id: params.id }).checked === 0) throw notFound;
    return { data: {} };
  });

  app.post('/admin/sms/bulk', ({ person, headers, body }) => {
    requirePermission(person, 'sms_bulk_send');
    const { message, mobiles, allUsers } = docOf(body);
    const text = textOf(message);
    // Empty text and text over 1000 characters are refused before any number is looked at.
    if (!text || text.length > longest) throw noText;
    const named = allUsers === true ? everyNumber(server) : textListOf(mobiles);
    // Normalizing has to come first: only then do different spellings of a number become one entry
    // of the set, and only then can validity be judged.
    const numbers = new Set(named.map(normalizeIranianPhone).filter(isValidIranianMobile));
    // A call that is repeated with the same x-op-id queues under the same id. Without the header
    // each call gets a fresh id and counts as a sending of its own.
    const opId = textOf(headers['x-op-id']) || newId();
    const queued = db.transaction(() => queueSms(db, opId, text, [...numbers]));
    // Not awaited, so the answer goes out while the texts are still being sent. In that answer,
    // `skipped` is all that was named but not queued, repeated numbers included.
    void sendQueued(server);
    return { data: { queued, skipped: named.length - queued, batches: Math.ceil(queued / together) } };
  });

  const settings = (request: FastifyRequest) => {
    const t = textsFor(request);
    const drivers = smsDrivers.map((driver) => ({ ...driver, title: t(...driver.title) }));
    return { data: { activeDriver: activeDriver(db), drivers } };
  };
  app.get('/admin/sms/tanzimat', (request) => {
    requirePermission(request.person, 'sms_tanzimat');
    return settings(request);
  });
  app.post('/admin/sms/tanzimat', (request) => {
    requirePermission(request.person, 'sms_tanzimat');
    const driver = smsDrivers.find(({ name }) => name === docOf(request.body).activeDriver);
    // A name that no driver has and a driver that isn't configured are refused alike, and the
    // setting stays as it was.
    if (!driver?.configured) throw notReady;
    writeSetting(db, everybody, smsSetting, { activeDriver: driver.name });
    return settings(request);
  });

  app.post('/notification/announce', ({ person, headers, body }) => {
    requirePermission(person, 'notification_announce');
    const { title, message, type, roleId } = docOf(body);
    const news = { title: textOf(title), message: textOf(message), type: textOf(type) || 'info' };
    // A missing type has become 'info' by now, but one that was sent and isn't in the set is
    // refused.
    if (!news.title || !news.message || !types.has(news.type)) throw unreadable(422);
    // A role that was deleted since the list was read has nobody to hear of it.
    if (textOf(roleId) && !findRecord(db, everybody, roleKind, textOf(roleId))) throw notFound;
    // The operation id is part of the mailing's name, so a repeated call names the same mailing. A
    // null roleId stands for no restriction to a role. It isn't awaited, so the office has its
    // answer before all are told.
    void tellMany(server, {
      name: `broadcast ${textOf(headers['x-op-id']) || newId()}`,
      roleId: textOf(roleId) || null,
      news: { event: 'system.announcement', ...news },
    });
    return { data: {} };
  });
};

/**
 * People who are not enabled are left out. This and the refusals below are constants declared
 * after the routes; that works because the handlers read them only when a request comes, long
 * after the module has loaded.
 */
const everyNumber = ({ db }: Server) =>
  db.sql.all`SELECT mobile FROM person WHERE enabled = 1`.map(({ mobile }) => String(mobile));

/**
 * The 1000 in these texts is written out and has to change together with `longest`.
 */
const noText = new Refusal(422, (t) =>
  t(
    'متن پیام را بنویس؛ تا ۱۰۰۰ نویسه.',
    'Write the text of the message, up to 1000 characters.',
    'اكتب نص الرسالة، حتى 1000 حرف.',
  ),
);
const notReady = new Refusal(422, (t) =>
  t('این درگاه هنوز تنظیم نشده است.', 'This driver isn’t configured yet.', 'هذا المزوّد غير مُهيّأ بعد.'),
);
