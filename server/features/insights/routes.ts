// What the app tells on home of the household's money, and what people say in return.
import { createHash } from 'node:crypto';
import { C2cLabel, FinancialProfileKind } from '#core/model/enums.ts';
import { docOf, textOf } from '#core/model/json.ts';
import type { Routes } from '#server/api/server.ts';
import { labelCard } from '#server/features/transactions/card-labels.ts';
import { unreadable } from '#server/http/refusal.ts';
import { householdOf } from '#server/people/household.ts';
import { changeRecords } from '#server/store/changes.ts';
import { removeSetting, writeSetting } from '#server/store/settings.ts';
import { insightsReport, profileName } from './insights.ts';

export const insightRoutes: Routes = (app, { db }) => {
  app.get('/insights/snapshot', ({ person, headers }, reply) => {
    // Worked out afresh for each request, since the tag is made from the result: a 304 saves
    // sending the report, not computing it.
    const report = insightsReport(householdOf(db, person), Date.now());
    // The quotes belong to the tag, as HTTP wants it, and must be there for the comparison below
    // to match what the browser sends back.
    const etag = `"${createHash('sha256').update(JSON.stringify(report)).digest('base64url')}"`;
    // The browser keeps the answer and asks by itself whether it still holds.
    reply.header('etag', etag).header('cache-control', 'private, no-cache');
    if (headers['if-none-match'] === etag) return reply.status(304).send();
    return { data: report };
  });

  app.post('/insights/profile', ({ person, body }) => {
    const sent = textOf(docOf(body).kind);
    // The value found in the list is what gets stored, so nothing but a known kind reaches the
    // setting.
    const kind = FinancialProfileKind.find((known) => known === sent);
    // With 'auto' the setting is removed, so the next snapshot derives the kind again.
    if (kind) writeSetting(db, person.id, profileName, kind);
    else if (sent === 'auto') removeSetting(db, person.id, profileName);
    else throw unreadable(400);
    return { data: {} };
  });

  app.post('/insights/c2c-label', ({ person, body }) => {
    const sent = docOf(body);
    const [destination, label] = [textOf(sent.destination), C2cLabel.find((known) => known === sent.label)];
    if (!destination || !label) throw unreadable(400);
    // In one transaction, so that the label and the record changes that follow from it are kept
    // together or not at all.
    db.transaction(() => changeRecords(db, person.id, labelCard(db, person.id, destination, label)));
    return { data: {} };
  });
};
