// The server as it is now: what was read of it, and what it told since. Pure, so that every order of events can be tried.
import { docOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { Alert, Arrival, LiveChange, LiveRequest, ServerEvent, Status, Trouble } from './reports.ts';

export interface Frame {
  readonly type: string;
  readonly payload: Doc;
}

/** Requests and changes have no id of their own. */
export type Numbered<T> = T & { readonly number: number };

export interface LiveState {
  /** Undefined until something was read. */
  readonly status: Status | undefined;
  /** When the server last spoke of itself, by the clock here. */
  readonly heardAt: number;
  readonly alerts: readonly Alert[];
  readonly events: readonly ServerEvent[];
  readonly changes: readonly Numbered<LiveChange>[];
  readonly requests: readonly Numbered<LiveRequest>[];
  /** New or returned problems of which nobody was told yet. */
  readonly troubles: readonly Trouble[];
  readonly arrived: number;
}

export const nothingHeard: LiveState = {
  status: undefined,
  heardAt: 0,
  alerts: [],
  events: [],
  changes: [],
  requests: [],
  troubles: [],
  arrived: 0,
};

const most = 100;
const inFront = <T>(item: T, list: readonly T[]) => [item, ...list].slice(0, most);

type Step = (state: LiveState, payload: Doc, now: number) => LiveState;

const withStatus = (state: LiveState, status: Status, now: number): LiveState => ({
  ...state,
  status,
  alerts: status.alerts,
  heardAt: now,
});

function withArrival(state: LiveState, payload: Doc): LiveState {
  const { status } = state;
  if (!status) return state;
  const { userId, name, sessions, connected, counts, client } = Arrival.read(payload);
  const known = status.users.find((user) => user.userId === userId);
  const user = {
    userId,
    name: name || (known?.name ?? ''),
    sessions,
    client: (connected ? client : null) ?? known?.client ?? client,
  };
  const isHere = sessions > 0 && (connected || known);
  const users = known
    ? status.users.flatMap((other) => (other === known ? (isHere ? [user] : []) : [other]))
    : isHere
      ? [...status.users, user]
      : status.users;
  return { ...state, status: { ...status, presence: counts, users } };
}

function withAlert(state: LiveState, payload: Doc): LiveState {
  const alert = Alert.read(payload);
  const others = state.alerts.filter(({ key }) => key !== alert.key);
  if (!alert.active) return { ...state, alerts: others };
  const isKnown = others.length < state.alerts.length;
  const alerts = isKnown ? state.alerts.map((one) => (one.key === alert.key ? alert : one)) : [...others, alert];
  return { ...state, alerts };
}

function withEvent(state: LiveState, payload: Doc): LiveState {
  const event = ServerEvent.read(payload);
  // What a refresh has brought is told once more by the frames that came meanwhile.
  if (event.id && state.events.some(({ id }) => id === event.id)) return state;
  return { ...state, events: inFront(event, state.events) };
}

const steps: Readonly<Record<string, Step>> = {
  'monitor.snapshot': (state, payload, now) => withStatus(state, Status.read(payload), now),
  'monitor.tick'(state, payload, now) {
    const { host, app, presence, uptimeSeconds, collectorAgeMs } = Status.read(payload);
    // Who is there and what is wrong is told by frames of their own.
    const status = state.status
      ? { ...state.status, host, app, presence, uptimeSeconds, collectorAgeMs }
      : Status.read(payload);
    return { ...state, status, heardAt: now };
  },
  'monitor.presence': withArrival,
  'monitor.login': withEvent,
  'monitor.security': withEvent,
  'monitor.alert': withAlert,
  'monitor.audit': (state, payload) => ({
    ...state,
    arrived: state.arrived + 1,
    changes: inFront({ ...LiveChange.read(payload), number: state.arrived }, state.changes),
  }),
  'monitor.request': (state, payload) => ({
    ...state,
    arrived: state.arrived + 1,
    requests: inFront({ ...LiveRequest.read(payload), number: state.arrived }, state.requests),
  }),
  'monitor.error': (state, payload) => ({
    ...state,
    troubles: [...state.troubles, Trouble.read(payload)],
  }),
};

export const isOurs = (type: string): boolean => type.startsWith('monitor.');

/** Frames of other kinds change nothing. */
export const afterFrames = (state: LiveState, frames: readonly Frame[], now: number): LiveState =>
  frames.reduce((before, { type, payload }) => steps[type]?.(before, docOf(payload), now) ?? before, state);

/** What a refresh would undo: it was on its way when they came. */
const lasting: ReadonlySet<string> = new Set([
  'monitor.alert',
  'monitor.presence',
  'monitor.login',
  'monitor.security',
]);

/** @param meanwhile the frames that came while the server was being asked, in their order */
export function afterRefresh(
  state: LiveState,
  { status, events }: { readonly status: Status; readonly events: readonly ServerEvent[] },
  meanwhile: readonly Frame[],
  now: number,
): LiveState {
  const read = { ...withStatus(state, status, now), events };
  return afterFrames(
    read,
    meanwhile.filter(({ type }) => lasting.has(type)),
    now,
  );
}

export const isCritical = ({ severity }: Pick<Alert, 'severity'>): boolean => severity === 'critical';

/** What has just become critical. What was so when the page opened is no news. */
export function newlyCritical(before: LiveState, after: LiveState): readonly Alert[] {
  if (!before.status) return [];
  const known = new Set(before.alerts.filter(isCritical).map(({ key }) => key));
  return after.alerts.filter((alert) => isCritical(alert) && !known.has(alert.key));
}

/** How old the figures are: a server that stands still no longer says so itself. */
export const ageOf = ({ status, heardAt }: LiveState, now: number): number =>
  (status?.collectorAgeMs ?? 0) + Math.max(now - heardAt, 0);

/** Older figures are not those of the moment any more. */
export const staleMs = 15_000;
