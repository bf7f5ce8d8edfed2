// What the assistant may do, and how it is used.
import { renewAssistantStatus } from '#core/live/assistant-status.ts';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, wholeOrZero } from '#core/model/json.ts';
import { count, lenient, lenientTextOr, yes } from '#core/model/lenient-fields.ts';
import { type Doc, record } from '#core/model/record.ts';
import { apiClientProvider, ask, guardApiCall } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { path } from './console.ts';

/**
 * Keeps the names as the server sent them and reads each value as a whole number, so a new layer
 * or reason appears without a change here.
 */
const counts = lenient(
  (value): Readonly<Record<string, number>> =>
    Object.fromEntries(Object.entries(docOf(value)).map(([name, one]) => [name, wholeOrZero(one)])),
);

const Switches = record('AssistantSwitches', {
  enabled: yes,
  /** The language model that answers; none in an empty text. */
  model: lenientTextOr(''),
  /** 0: as many as they like. */
  dailyQuota: count,
  layerCuratedEnabled: yes,
  layerIntentEnabled: yes,
  layerToolFirstEnabled: yes,
  degradedAnswerEnabled: yes,
  blindFallbackEnabled: yes,
  blindFallbackConfigured: yes,
});
export type Switches = ReturnType<typeof Switches.read>;

/**
 * Shared by the first load and by the reply to a change, which both carry the full set of
 * switches.
 */
const readSwitches = (told: unknown) => Switches.read(docOf(told));
/**
 * It follows no revision: setSwitch puts the new value in by itself.
 */
export const switchesProvider = serverSnapshot({ load: () => ask(readSwitches, `${path}/switches`), freshFor: 0 });

/** The page then shows what the server made of it. */
export async function setSwitch(key: string, value: boolean | number) {
  const store = appStore();
  // The server takes each value as text: true goes out as 'true' and a quota of 20 as '20'.
  const body = { key, value: String(value), note: '' };
  // The reply is all switches as they now stand, not just the changed one.
  const answer = await guardApiCall(readSwitches, () => store.get(apiClientProvider).put(`${path}/switches`, body));
  // Only a successful answer replaces what is shown. After a failure the former switches stay, so
  // the page does not pretend that the change took place.
  if (answer.ok) await store.set(switchesProvider, { value: answer.value });
  // The app keeps the assistant's status apart from these switches, so the main switch has to
  // renew it as well. This happens whether or not the call succeeded.
  if (key === 'assistant.enabled') renewAssistantStatus();
  return answer;
}

const DayTokens = record('DayTokens', { date: lenientTextOr(''), promptTokens: count, completionTokens: count });
export type DayTokens = ReturnType<typeof DayTokens.read>;

/**
 * The two maps have open keys, whereas the other fields are single figures.
 */
const Weekly = record('WeeklyHealth', {
  /** In percent. */
  noModelPct: count,
  tokensPerTurn: count,
  misrouted: count,
  layerCounts: counts,
  fallbackReasons: counts,
});
export type Weekly = ReturnType<typeof Weekly.read>;

const Statistics = record('AssistantStatistics', {
  turns: count,
  avgMs: count,
  p95Ms: count,
  likes: count,
  dislikes: count,
  knowledgeTotal: count,
  knowledgeEnabled: count,
  knowledgeEmbedded: count,
  avgPromptTokens: count,
  avgCompletionTokens: count,
  /** The oldest first. */
  dailyTokens: lenient((value) => (Array.isArray(value) ? value.map((one: Doc) => DayTokens.read(docOf(one))) : [])),
  layers: counts,
  totalUsers: count,
  activatedUsers: count,
  indexedUsers: count,
  weekly: lenient((value) => Weekly.read(docOf(value))),
});
export type Statistics = ReturnType<typeof Statistics.read>;

/**
 * These figures may stay for a while before they are loaded again, unlike the switches with their
 * 0. No change is followed here, so they can lag a little behind.
 */
export const statisticsProvider = serverSnapshot({
  load: () => ask((told) => Statistics.read(docOf(told)), `${path}/stats`),
  freshFor: 30_000,
});
