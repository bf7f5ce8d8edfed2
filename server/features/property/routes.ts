// What properties would bring, judged by the listings around them.
import { docOf } from '#core/model/json.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { notFound } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import { findRecord } from '#server/store/records.ts';
import { estimateFields, estimateOf } from './estimate.ts';

const kind = 'property';

export const propertyRoutes: Routes = (app, { db }) => {
  app.post('/property/estimate', ({ person, body }) => {
    requirePermission(person, 'property_menu');
    return { data: estimateOf(db, docOf(body)) };
  });

  app.post<ById>('/property/re-estimate/:id', ({ person, params }) => {
    requirePermission(person, 'property_update');
    const found = findRecord(db, person.id, kind, params.id);
    if (!found) throw notFound;
    const estimate = estimateOf(db, found.doc);
    // Without enough listings the estimate of before still says more than none.
    if (estimate.sufficient) {
      const doc = { ...found.doc, ...estimateFields(estimate) };
      db.transaction(() => changeRecords(db, person.id, [{ kind, id: found.id, doc, derived: true }]));
    }
    return { data: estimate };
  });

  /** Listings are worked out here from the map: nothing collects them. */
  app.get('/property/crawl/stats', ({ person }) => {
    requirePermission(person, 'map_provider_menu');
    const cells = { activeCells: 0, errorCells: 0, unsupportedCells: 0, neverCrawled: 0 };
    return { data: { enabled: false, breakerOpen: false, proxyCount: 0, totalListings: 0, ...cells } };
  });
};
