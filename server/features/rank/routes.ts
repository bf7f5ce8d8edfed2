// The household's rank, and what the app did for it month by month.
import { docOf, textOf } from '#core/model/json.ts';
import type { Routes } from '#server/api/server.ts';
import { unreadable } from '#server/http/refusal.ts';
import { householdOf } from '#server/people/household.ts';
import { rankAnswer } from './rank.ts';
import { reportCard } from './report-card.ts';

export const rankRoutes: Routes = (app, { db }) => {
  app.get('/rank', ({ person }) => ({ data: rankAnswer(householdOf(db, person), Date.now()) }));

  app.get('/telemetry/karnameh', ({ person, query }) => {
    // The cast fixes the pair for the types alone. A missing or unreadable date is still NaN here.
    const [from, to] = ['from', 'to'].map((name) => Date.parse(textOf(docOf(query)[name]))) as [number, number];
    // Written as a negation on purpose of NaN: any comparison with it is false, so bad dates are
    // refused along with an empty or reversed stretch. Testing from >= to would let them through.
    if (!(from < to)) throw unreadable(422);
    return { data: { value: reportCard(householdOf(db, person), from, to, Date.now()) } };
  });
};
