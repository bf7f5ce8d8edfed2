// How the assistant is used and how well it does, counted from the trace of its answers.
import { layerName } from '#core/model/assistant-layers.ts';
import { dayMs } from '#core/model/day-number.ts';
import { docOf, wholeOrZero } from '#core/model/json.ts';
import type { Texts } from '#core/model/language.ts';
import type { Routes } from '#server/api/server.ts';
import { textsFor } from '#server/http/refusal.ts';
import type { Database } from '#server/store/database.ts';
import { knowledgeItems } from '../knowledge.ts';
import { layers } from '../turns.ts';
import { mayRead, path } from './rights.ts';

const usualDays = 30;
const mostDays = 365;
/**
 * Counts back from this very moment, not from midnight: 1 means the last 24 hours. The result is
 * in UTC.
 */
export const daysAgo = (days: number): string => new Date(Date.now() - days * dayMs).toISOString();
/**
 * A number of days that reads as 0 becomes the usual 30, because || replaces it before the limits
 * apply; 1000 becomes 365.
 */
export const daysIn = (query: unknown): number =>
  Math.min(Math.max(wholeOrZero(docOf(query).days) || usualDays, 1), mostDays);

/**
 * The queries are cast to this, but an average over no rows is NULL in SQLite. That is why
 * averages pass through rounded(), which turns null and undefined into 0.
 */
type Row = Readonly<Record<string, number>>;
const rounded = (value: number | null | undefined) => Math.round(value ?? 0);

/** By what the column says, the commonest first. */
const countsBy = ({ sql }: Database, since: string, column: 'layer' | 'reason'): Readonly<Record<string, number>> =>
  Object.fromEntries(
    sql.all`
      SELECT iif(${column} = 'layer', layer, reason) AS name, count(*) AS count FROM assistantTurn
      WHERE at >= ${since} GROUP BY name ORDER BY count DESC`.map(({ name, count }) => [String(name), Number(count)]),
  );

/**
 * Its window is fixed at seven days, whatever period the rest of the statistics is asked for.
 */
function weekly(db: Database) {
  const since = daysAgo(7);
  // A comparison is 1 or 0 in SQLite, so summing it counts the matching turns. A sum over no rows
  // would be NULL, hence the coalesce.
  const { turns, strange, tokens } = db.sql.get`
    SELECT count(*) AS turns, coalesce(sum(layer = ${layers.choices} AND reason = 'no_route'), 0) AS strange,
      coalesce(sum(promptTokens + completionTokens), 0) AS tokens
    FROM assistantTurn WHERE at >= ${since}` as Row;
  // EXISTS counts a feedback once, however often its list of reasons holds the value.
  const { misread } = db.sql.get`
    SELECT count(*) AS misread FROM assistantFeedback
    WHERE at >= ${since} AND EXISTS (SELECT 1 FROM json_each(reasons) WHERE value = 'misread')` as Row;
  // Without turns the shares are 0 instead of a division by zero. With 8 strange ones among 40
  // turns, noModelPct is 20. Tokens are spread over all turns, including those that asked no
  // model.
  return {
    days: 7,
    turns,
    /** A model might have known what to say. */
    noModelPct: turns ? rounded((strange! * 100) / turns) : 0,
    tokensPerTurn: turns ? rounded(tokens! / turns) : 0,
    misrouted: misread,
    layerCounts: countsBy(db, since, 'layer'),
    fallbackReasons: countsBy(db, since, 'reason'),
  };
}

export function statistics(db: Database, days: number, t: Texts) {
  const { sql } = db;
  const since = daysAgo(days);
  // avg skips NULL, so turns of other layers stay out of the token averages; a 0 in their place
  // would pull these down.
  const { turns, avgMs, avgPrompt, avgCompletion } = sql.get`
    SELECT count(*) AS turns, avg(ms) AS avgMs, avg(iif(layer = ${layers.model}, promptTokens, NULL)) AS avgPrompt,
      avg(iif(layer = ${layers.model}, completionTokens, NULL)) AS avgCompletion
    FROM assistantTurn WHERE at >= ${since}` as Row;
  // Takes the 95th percentile by rank: of 10 turns, ceil(9.5) - 1 skips nine and returns the
  // slowest. With no turns the offset is held at 0, no row comes back and p95Ms is 0.
  const slow = sql.get`
    SELECT ms FROM assistantTurn WHERE at >= ${since} ORDER BY ms
    LIMIT 1 OFFSET ${Math.max(Math.ceil(turns! * 0.95) - 1, 0)}` as Row | undefined;
  // A rating of exactly 0 counts as a dislike.
  const { likes, dislikes } = sql.get`
    SELECT coalesce(sum(rating > 0), 0) AS likes, coalesce(sum(rating <= 0), 0) AS dislikes
    FROM assistantFeedback WHERE at >= ${since}` as Row;
  // Unlike the other figures, these three have no time limit: a person with a single turn long ago
  // still counts as active.
  const { total, active, known } = sql.get`
    SELECT (SELECT count(*) FROM person) AS total, (SELECT count(DISTINCT personId) FROM assistantTurn) AS active,
      (SELECT count(DISTINCT personId) FROM assistantNote) AS known` as Row;
  // Days are cut at UTC plus three and a half hours, so a turn at 20:30 UTC already belongs to the
  // next date. A day without a model's answer has no row.
  const daily = sql.all`
    SELECT date(at, '+210 minutes') AS date, sum(promptTokens) AS promptTokens, sum(completionTokens) AS completionTokens
    FROM assistantTurn WHERE at >= ${since} AND layer = ${layers.model} GROUP BY 1 ORDER BY 1`;
  const items = knowledgeItems(db);
  return {
    days,
    turns,
    avgMs: rounded(avgMs),
    p95Ms: rounded(slow?.ms),
    likes,
    dislikes,
    knowledgeTotal: items.length,
    knowledgeEnabled: items.filter(({ enabled }) => enabled).length,
    knowledgeEmbedded: items.filter(({ model }) => model).length,
    avgPromptTokens: rounded(avgPrompt),
    avgCompletionTokens: rounded(avgCompletion),
    dailyTokens: daily,
    layers: Object.fromEntries(
      Object.entries(countsBy(db, since, 'layer')).map(([layer, count]) => [t(...layerName(Number(layer))), count]),
    ),
    totalUsers: total,
    activatedUsers: active,
    indexedUsers: known,
    weekly: weekly(db),
  };
}

export const statisticsRoutes: Routes = (app, { db }) => {
  app.get(`${path}/stats`, (request) => {
    mayRead(request);
    return { data: statistics(db, daysIn(request.query), textsFor(request)) };
  });
};
