// The open line to the server: it says at once what changed elsewhere. It connects again by itself; what a screen
// subscribed to is asked for anew on every connection.
import { atom } from 'jotai';
import { decodeRealtimeEvent, type RealtimeEvent } from '#core/model/realtime-event.ts';
import { Signal } from '#core/platform/phone.ts';
import { appEnvironmentProvider } from '#core/state/environment.ts';
import { tokenStoreProvider } from './token-store.ts';

export type RealtimeStatus = 'disconnected' | 'connecting' | 'connected';

interface Frame {
  readonly type: string;
  readonly payload?: object;
}

export interface Subscription {
  readonly subscribe: Frame;
  readonly unsubscribe?: Frame;
  /** Runs on every new connection, after the subscription: what was missed in between can be read again. */
  readonly onConnected?: () => void;
}

const longestPauseMs = 30_000;

export class RealtimeClient {
  readonly events = new Signal<RealtimeEvent>();
  readonly statusChanges = new Signal<RealtimeStatus>();
  status: RealtimeStatus = 'disconnected';
  readonly #endpoint: string;
  readonly #readToken: () => string | undefined;
  readonly #subscriptions = new Set<Subscription>();
  #socket: WebSocket | undefined;
  #isClosed = true;
  #attempts = 0;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(endpoint: string, readToken: () => string | undefined) {
    this.#endpoint = endpoint;
    this.#readToken = readToken;
  }

  /** Connects a client that was closed. */
  resume() {
    if (!this.#isClosed) return;
    this.#isClosed = false;
    this.#attempts = 0;
    this.#connect();
  }

  close() {
    this.#isClosed = true;
    clearTimeout(this.#timer);
    const socket = this.#socket;
    this.#socket = undefined;
    socket?.close();
    this.#setStatus('disconnected');
  }

  /** Lost when there is no connection: only subscriptions are sent again. */
  send(type: string, payload?: object) {
    if (this.status === 'connected') this.#socket?.send(JSON.stringify({ type, payload }));
  }

  /** Gives what ends the subscription. */
  subscribe(subscription: Subscription): () => void {
    this.#subscriptions.add(subscription);
    if (this.status === 'connected') this.#ask(subscription);
    return () => {
      const { unsubscribe } = subscription;
      if (!this.#subscriptions.delete(subscription) || !unsubscribe) return;
      // Another screen may still live on the same topic.
      const topic = JSON.stringify(unsubscribe);
      const isShared = [...this.#subscriptions].some((other) => JSON.stringify(other.unsubscribe) === topic);
      if (!isShared) this.send(unsubscribe.type, unsubscribe.payload);
    };
  }

  #ask({ subscribe, onConnected }: Subscription) {
    this.send(subscribe.type, subscribe.payload);
    onConnected?.();
  }

  #connect() {
    this.#setStatus('connecting');
    const address = new URL(this.#endpoint);
    const token = this.#readToken();
    if (token) address.searchParams.set('token', token);
    const socket = new WebSocket(address);
    this.#socket = socket;
    socket.onopen = () => {
      this.#attempts = 0;
      this.#setStatus('connected');
      for (const subscription of this.#subscriptions) this.#ask(subscription);
    };
    socket.onmessage = ({ data }) => this.#receive(data);
    socket.onclose = () => {
      // A socket that was closed or replaced has nothing more to say.
      if (this.#socket === socket) this.#reconnect();
    };
  }

  #receive(data: unknown) {
    const event = typeof data === 'string' ? decodeRealtimeEvent(parse(data)) : undefined;
    if (event) this.events.send(event);
  }

  #reconnect() {
    this.#socket = undefined;
    this.#setStatus('disconnected');
    const pause = Math.min(2 ** ++this.#attempts * 1000, longestPauseMs) + Math.random() * 1000;
    this.#timer = setTimeout(() => this.#connect(), pause);
  }

  #setStatus(status: RealtimeStatus) {
    if (status === this.status) return;
    this.status = status;
    this.statusChanges.send(status);
  }
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {}
}

export const realtimeClientProvider = atom((get) => {
  const tokens = get(tokenStoreProvider);
  return new RealtimeClient(get(appEnvironmentProvider).wsBaseUrl, () => tokens.accessToken);
});

/** Runs whenever a line that was cut is there again: nobody repeats what was said meanwhile. */
export function whenBack({ statusChanges }: RealtimeClient, run: () => void): () => void {
  let wasCut = false;
  return statusChanges.listen((status) => {
    if (status === 'connected' && wasCut) run();
    wasCut ||= status === 'disconnected';
  });
}
