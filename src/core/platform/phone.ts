// The phone as the app sees it: what a browser has no word for, or says in many ways, stands here behind one small
// function each. A test plays the phone through `phone`, in the browser as `varnuPhone`.

export type Haptic = 'selection' | 'light' | 'medium' | 'heavy';
type Listener<T> = (value: T) => void;

/** A value or event of the phone that many can follow: an event emitter. */
export class Signal<T = void> {
  readonly #listeners = new Set<Listener<T>>();

  listen(listener: Listener<T>): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  send(value: T) {
    for (const listener of [...this.#listeners]) listener(value);
  }
}

/** The app came back to the foreground. */
export const resumed = new Signal();
/** The app went to the background, where the phone may end it. */
export const left = new Signal();
/** The network came (true) or went (false). */
export const onlineChanged = new Signal<boolean>();
/** A test moved the clock. */
export const clockMoved = new Signal();
/** Another app, or a widget on the phone's first screen, opened a link that belongs to this one. */
export const linkOpened = new Signal<string>();

/** What a test may read and change. */
export const phone = {
  /** When set, stands in for what the browser says about the network. */
  online: undefined as boolean | undefined,
  /** When set, the time that the app believes it is, in epoch milliseconds. */
  now: undefined as number | undefined,
  haptics: [] as Haptic[],
  /** Moves the clock, also for what already shows a day. */
  setNow(now: number | undefined) {
    phone.now = now;
    clockMoved.send();
  },
  setOnline(online: boolean) {
    phone.online = online;
    onlineChanged.send(online);
  },
  resume: () => resumed.send(),
  openLink: (link: string) => linkOpened.send(link),
};

export const isOnline = () => phone.online ?? (typeof navigator === 'undefined' || navigator.onLine !== false);
export const now = () => phone.now ?? Date.now();

export function haptic(kind: Haptic) {
  phone.haptics.push(kind);
  if (phone.haptics.length > 50) phone.haptics.shift();
  const length = { selection: 5, light: 5, medium: 10, heavy: 20 }[kind];
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(length);
}

declare global {
  /** For tests in a page. */
  var varnuPhone: typeof phone;
}

/** Connects the signals to the browser; called once at start-up. */
export function connectPhone() {
  globalThis.varnuPhone = phone;
  addEventListener('online', () => onlineChanged.send(isOnline()));
  addEventListener('offline', () => onlineChanged.send(isOnline()));
  document.addEventListener('visibilitychange', () => {
    (document.visibilityState === 'visible' ? resumed : left).send();
  });
}
