// What the money screens ask for beside the synchronised records.
import { createHash } from 'node:crypto';
import { isoDateText } from '#core/model/jalali.ts';
import { asStringObjectMap, memberOf, numberOrNull, textOf } from '#core/model/json.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Routes } from '../server.ts';
import { accuracyOf, filingOf } from '../store/filing.ts';
import { pageOf } from '../store/lists.ts';
import { everybody } from '../store/records.ts';

/** What the banks charge for a transfer, in tomans. */
const fees: Readonly<Record<string, (toman: number) => number>> = {
  // The first million costs 900 and each further million begun adds 320: 2,500,000 rounds up to 3
  // millions, so 900 + 2 × 320 = 1,540. The inner maximum keeps the count of further millions from
  // going below zero.
  card: (toman) => 900 + Math.max(Math.ceil(toman / 1e6) - 1, 0) * 320,
  // A ten-thousandth of the amount, held between 300 and 7,500: 10,000,000 gives 1,000, while
  // 1,000,000 would give 100 and is raised to 300.
  paya: (toman) => Math.min(Math.max(toman * 0.0001, 300), 7500),
  satna: (toman) => Math.min(Math.max(toman * 0.0002, 2800), 35_000),
};

export const moneyRoutes: Routes = (app, { db }) => {
  app.get('/transaction', ({ person, query }) => ({ data: pageOf(db, person.id, 'transaction', query) }));

  app.get('/select-list/ravesh_pardakht', ({ query }) => ({ data: pageOf(db, everybody, 'ravesh_pardakht', query) }));

  /** The amount comes and the fee goes in the given currency, or in the person's own. */
  app.get('/transaction/karmozd', ({ person, query }) => {
    const { mablagh, ravesh, currencyId } = asStringObjectMap(query);
    const scale = (textOf(currencyId) || person.currencyId) === rialCurrencyId ? 10 : 1;
    // A missing or unknown method is priced as a card transfer.
    const fee = memberOf(fees, textOf(ravesh)) ?? fees.card!;
    const amount = (numberOrNull(mablagh) ?? 0) / scale;
    // The fee is rounded in tomans and only then scaled back, so 25,000,000 rials become 2,500,000
    // tomans and cost 15,400 rials. Without the test for zero, an empty amount would still cost
    // the lowest fee.
    return { data: { karmozd: amount > 0 ? Math.round(fee(amount)) * scale : 0 } };
  });

  app.get('/insights/snapshot', ({ person, headers }, reply) => {
    const asOf = isoDateText(new Date());
    const report = { version: 1, asOf, insights: [], dataAccuracy: accuracyOf(filingOf(db, person.id, 90)) };
    // The date is hashed with the rest, so the tag changes with `asOf` even when the accuracy
    // stays the same.
    const etag = `"${createHash('sha256').update(JSON.stringify(report)).digest('base64url')}"`;
    reply.header('etag', etag);
    if (headers['if-none-match'] === etag) return reply.status(304).send();
    return { data: report };
  });
};
