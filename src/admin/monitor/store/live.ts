// Follows the server while the monitor is open: reads how it is, and takes in what it tells.
import { atom } from 'jotai';
import type { ApiError } from '#core/model/api-error.ts';
import { docOf } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { ask, type RealtimeStatus, realtimeClientProvider } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import {
  afterFrames,
  afterRefresh,
  type Frame,
  isOurs,
  type LiveState,
  newlyCritical,
  nothingHeard,
} from '../logic/live.ts';
import { type Alert, ServerEvent, Status, type Trouble } from '../logic/reports.ts';

export const liveProvider = atom<LiveState>(nothingHeard);
export const lineProvider = atom<RealtimeStatus>('connecting');
/** Why nothing could be read yet. */
export const liveErrorProvider = atom<ApiError | undefined>(undefined);
/** Rises with each problem that the server tells of: whoever lists them reads them again. */
export const troublesProvider = atom(0);

export interface LiveNews {
  readonly onCritical: (alerts: readonly Alert[]) => void;
  readonly onTroubles: (troubles: readonly Trouble[]) => void;
}

/** Frames that came since a refresh began, for each that is under way. */
const meanwhile = new Set<Frame[]>();

/** Gives whether the server answered. */
export async function refreshLive(news?: LiveNews): Promise<boolean> {
  const { get, set } = appStore();
  const since: Frame[] = [];
  meanwhile.add(since);
  const [status, events] = await Promise.all([
    ask(Status.read, '/monitor'),
    ask((answer) => listOf(answer, ServerEvent.read), '/monitor/events'),
  ]);
  meanwhile.delete(since);
  const failed = [status, events].find((answer) => !answer.ok);
  set(liveErrorProvider, failed && !failed.ok ? failed.error : undefined);
  if (!status.ok || !events.ok) return false;
  const before = get(liveProvider);
  const after = afterRefresh(before, { status: status.value, events: events.value }, since, now());
  set(liveProvider, after);
  const critical = newlyCritical(before, after);
  if (critical.length > 0) news?.onCritical(critical);
  return true;
}

/** Errors come in swarms: they are told together, once it is quiet. */
const quietMs = 1000;
/** A page in the background draws nothing, and its frames must not pile up. */
const mostWaiting = 200;

/** Gives what ends it. */
export function followServer(news: LiveNews): () => void {
  const store = appStore();
  const client = store.get(realtimeClientProvider);
  let waiting: Frame[] = [];
  let drawing = 0;
  let telling: ReturnType<typeof setTimeout> | undefined;

  const tellTroubles = () => {
    const state = store.get(liveProvider);
    store.set(liveProvider, { ...state, troubles: [] });
    store.set(troublesProvider, (count) => count + state.troubles.length);
    news.onTroubles(state.troubles);
  };
  const takeIn = () => {
    cancelAnimationFrame(drawing);
    drawing = 0;
    const frames = waiting;
    waiting = [];
    const before = store.get(liveProvider);
    const after = afterFrames(before, frames, now());
    store.set(liveProvider, after);
    const critical = newlyCritical(before, after);
    if (critical.length > 0) news.onCritical(critical);
    if (after.troubles.length === before.troubles.length) return;
    clearTimeout(telling);
    telling = setTimeout(tellTroubles, quietMs);
  };
  // What is held here may be of an earlier visit: all that has come since then is no news.
  let isCurrent = false;
  const refresh = async () => {
    isCurrent = (await refreshLive(isCurrent ? news : undefined)) || isCurrent;
  };
  store.set(lineProvider, client.status);
  const stops = [
    client.statusChanges.listen((status) => store.set(lineProvider, status)),
    client.events.listen((event) => {
      if (event.kind !== 'unknown' || !isOurs(event.type)) return;
      const frame = { type: event.type, payload: docOf(event.payload) };
      waiting.push(frame);
      for (const since of meanwhile) since.push(frame);
      if (waiting.length >= mostWaiting) takeIn();
      else drawing ||= requestAnimationFrame(takeIn);
    }),
    client.subscribe({
      subscribe: { type: 'monitor.subscribe' },
      unsubscribe: { type: 'monitor.unsubscribe' },
      onConnected: () => void refresh(),
    }),
  ];
  if (client.status !== 'connected') void refresh();
  return () => {
    cancelAnimationFrame(drawing);
    clearTimeout(telling);
    for (const stop of stops) stop();
  };
}
