// What the server last found in the household's books.
import { type InsightsReport, readReport } from '#core/model/insights/report.ts';
import { docOf } from '#core/model/json.ts';
import { guardApiCall, ifOffered, notOffered } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { type SnapshotCopy, serverSnapshot } from './server-snapshot.ts';

export interface FetchedInsights {
  /** When the server answered, in epoch milliseconds. */
  readonly at: number;
  /** Null while the server offers none. */
  readonly report: InsightsReport | null;
  /** As it came. */
  readonly body: unknown;
}

const key = 'insights.snapshot';
/**
 * A stored copy with any other number is ignored on reading, so raise this when the stored shape
 * changes.
 */
const version = 2;

const copy: SnapshotCopy<FetchedInsights> = {
  // With nothing stored, the empty text makes the parser throw, and the catch turns that into
  // undefined, just as for damaged text.
  read(preferences) {
    try {
      const { v, at: written, body } = docOf(JSON.parse(preferences.getString(key) ?? ''));
      const at = Date.parse(String(written));
      // A missing or unreadable date parses to NaN, which is falsy, so such a copy counts as none.
      return v === version && at ? { value: { at, report: readReport(body), body }, at } : undefined;
    } catch {}
  },
  // The raw body is stored rather than the report, so reading runs it through the current reader
  // again. Without a report the key is removed.
  write: (preferences, { body, report }, at) =>
    report
      ? preferences.setString(key, JSON.stringify({ v: version, at: new Date(at).toISOString(), body }))
      : preferences.remove(key),
};

export const insightsProvider = serverSnapshot<FetchedInsights>({
  async load(client) {
    const read = (body: unknown): FetchedInsights => ({ at: now(), report: readReport(body), body });
    const answer = await ifOffered(guardApiCall(read, () => client.get('/insights/snapshot')));
    if (!answer.ok) return answer;
    // Not being offered counts as a successful answer with a null report, for which the copy's
    // writing removes what was stored.
    return { ok: true, value: answer.value === notOffered ? { at: now(), report: null, body: null } : answer.value };
  },
  freshFor: 300_000,
  copy,
});
