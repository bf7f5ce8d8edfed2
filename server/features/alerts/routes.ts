// What the form of an alert asks: how the watched number stands now, and which alerts would be worth having.
import { alertSourceOf } from '#core/model/alerts/sources.ts';
import { docOf, textOf, textOrNull } from '#core/model/json.ts';
import { amountText, rialCurrencyId } from '#core/model/money.ts';
import type { Routes } from '#server/api/server.ts';
import { requirePermission } from '#server/people/people.ts';
import { suggestedAlerts } from './suggestions.ts';
import { watchedAt } from './values.ts';

/** One of something that costs less, in rials, is told with its fraction. */
const cheap = 1000;

export const alertRoutes: Routes = (app, { db }) => {
  app.get('/hoshdar/meghdar', ({ person, query }) => {
    requirePermission(person, 'hoshdar_list');
    const { manba, marjaId } = docOf(query);
    const source = textOf(manba);
    const watched = watchedAt(db, person.id, source, textOrNull(marjaId));
    const vahed = alertSourceOf(source).unit;
    if (!watched) return { data: { ok: false, vahed } };
    const { value } = watched;
    const money = vahed === 'rial' && { currencyId: rialCurrencyId, precision: Math.abs(value) < cheap ? 2 : 0 };
    return { data: { ok: true, meghdar: amountText(value), vahed, ...money } };
  });

  app.post('/hoshdar/watch', ({ person }) => {
    requirePermission(person, 'hoshdar_list');
    return { data: { suggestions: suggestedAlerts(db, person) } };
  });
};
