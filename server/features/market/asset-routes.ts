// What people own beside their accounts: the types of assets that they add, and what everything was worth over time.
import { TypeTerms } from '#core/model/assets/type-terms.ts';
import { TrendGranularity, trendPoints } from '#core/model/enums.ts';
import { newId } from '#core/model/ids.ts';
import { docOf, textListOf, textOrNull, wholeOrZero } from '#core/model/json.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { notFound, unreadable } from '#server/http/refusal.ts';
import { type Person, requirePermission } from '#server/people/people.ts';
import { mergePurchases } from './merge.ts';
import { deleteType, findOwnType, readTypeForm, saveType, termsOfType } from './own-types.ts';
import { historyByMonth, trendOf } from './portfolio.ts';
import { findType } from './types.ts';

/**
 * Answers the calls with which people add, edit, delete and replace their own types of assets,
 * merge purchases and ask what their assets were worth over time. Handlers check the permission
 * first, then read the input, and leave storing and reckoning to the modules beside this one.
 * Changes to types are announced through tellOthers once they are stored, so that whoever reloads
 * on the news finds them there. The number here is the most points that a trend may have.
 */
const longest = 366;

export const assetRoutes: Routes = (app, { db, realtime }) => {
  const tellOthers = ({ id }: Person, sessionId: string) =>
    realtime.tell(id, 'notification.table', { tableName: 'daraei_type' }, sessionId);

  app.post('/daraei/type', ({ person, sessionId, body }) => {
    requirePermission(person, 'daraei_create');
    const form = readTypeForm(docOf(body));
    if (!form) throw unreadable(422);
    const id = newId();
    saveType(db, person.id, id, form);
    tellOthers(person, sessionId);
    return { data: { id } };
  });

  app.post<ById>('/daraei/type/edit/:id', ({ person, sessionId, params, body }) => {
    requirePermission(person, 'daraei_update');
    const type = findOwnType(db, person.id, params.id);
    if (!type) throw notFound;
    // The changes are laid over the stored terms and the result goes through the same reader as a
    // new type, so an edit cannot leave a type that could not have been added.
    const form = readTypeForm(edited(TypeTerms, termsOfType(type), docOf(body)));
    if (!form) throw unreadable(422);
    saveType(db, person.id, type.id, form);
    tellOthers(person, sessionId);
    return { data: { id: type.id } };
  });

  app.post<ById>('/daraei/type/delete-with-replace/:id', ({ person, sessionId, params, body }) => {
    requirePermission(person, 'daraei_delete');
    const type = findOwnType(db, person.id, params.id);
    const replacementId = textOrNull(docOf(body).replacementTypeId);
    const replacement = replacementId && findType(db, person.id, replacementId);
    // No replacement is fine, but one that is named must be found and must differ from the type
    // itself, or its purchases would move to what is being deleted.
    if (!type || (replacementId && (!replacement || replacement.id === type.id))) throw notFound;
    db.transaction(() => deleteType(db, person.id, type, replacementId));
    tellOthers(person, sessionId);
    return { data: {} };
  });

  // Asks for both rights, to update and to delete; one alone is not enough.
  app.post('/daraei/merge', ({ person, body }) => {
    requirePermission(person, 'daraei_update');
    requirePermission(person, 'daraei_delete');
    mergePurchases(db, person.id, textListOf(docOf(body).ids));
    return { data: {} };
  });

  app.get('/daraei/report/portfolio-trend', ({ person, query }) => {
    requirePermission(person, 'daraei_portfolio');
    const asked = docOf(query);
    const granularity = TrendGranularity.find((known) => known === asked.granularity) ?? 'day';
    // A range that is missing or 0 takes the default of its granularity, and the rest is held
    // between 1 and 366: 1000 becomes 366.
    const range = Math.min(Math.max(wholeOrZero(asked.range) || trendPoints[granularity], 1), longest);
    return { data: trendOf(db, person.id, granularity, range) };
  });

  app.get('/daraei/report/portfolio-history', ({ person, query }) => {
    requirePermission(person, 'daraei_portfolio');
    // Here 0 becomes undefined, so that historyByMonth falls back on its own default.
    return { data: historyByMonth(db, person.id, wholeOrZero(docOf(query).months) || undefined) };
  });
};
