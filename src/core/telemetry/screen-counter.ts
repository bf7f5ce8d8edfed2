// How often each screen was shown on each day, by the pattern of its route, so that no record can be told from it.

import { tehranAheadMs } from '#core/model/day-number.ts';
import { isDoc } from '#core/model/record.ts';
import type { KeyValueStore } from '#core/platform/key-value-store.ts';
import { now } from '#core/platform/phone.ts';
import { appInUse, type Post, post } from './post.ts';
import { readJson, writeJson } from './stored-queue.ts';

type Views = ReadonlyMap<string, number>;

const key = 'screen_counter.days.v1';
const daysKept = 7;
const screensPerDay = 120;
const sendEveryMs = 60 * 60_000;

/** The day in Iran, wherever the phone is. */
const today = () => new Date(now() + tehranAheadMs).toISOString().slice(0, 10);

export class ScreenCounter {
  readonly #post: Post;
  #days: ReadonlyMap<string, Views> = new Map();
  #preferences: KeyValueStore | undefined;
  #canSend = false;
  #isSending = false;
  #lastSendAt = Number.NEGATIVE_INFINITY;

  constructor(send: Post = post) {
    this.#post = send;
  }

  load(preferences: KeyValueStore) {
    this.#preferences = preferences;
    const stored = readJson(preferences, key);
    if (isDoc(stored))
      this.#days = newestDays(
        Object.entries(stored)
          .filter(([, views]) => isDoc(views))
          .map(readDay),
      );
  }

  /** From now on there is a way to the server. */
  attach() {
    this.#canSend = true;
    void this.#send();
  }

  recordView(pattern: string) {
    const day = today();
    const views = this.#days.get(day) ?? new Map();
    if (!pattern || (views.size >= screensPerDay && !views.has(pattern))) return;
    const counted = new Map(views).set(pattern, (views.get(pattern) ?? 0) + 1);
    this.#hold(newestDays([...new Map(this.#days).set(day, counted)]));
    if (now() - this.#lastSendAt >= sendEveryMs) void this.#send();
  }

  async #send() {
    if (!this.#canSend || this.#isSending || this.#days.size === 0) return;
    this.#isSending = true;
    this.#lastSendAt = now();
    const days = [...this.#days].map(([day, views]) => ({
      day,
      screens: [...views].map(([screen, count]) => ({ screen, views: count })),
    }));
    try {
      await this.#post('/telemetry/screens', { days, ...appInUse() });
      // Today goes on counting: the next report carries its new total.
      this.#hold(new Map([...this.#days].filter(([day]) => day === today())));
    } catch {
      // The counts stay for the next hour.
    } finally {
      this.#isSending = false;
    }
  }

  #hold(days: ReadonlyMap<string, Views>) {
    this.#days = days;
    const stored = Object.fromEntries([...days].map(([day, views]) => [day, Object.fromEntries(views)]));
    writeJson(this.#preferences, key, days.size > 0 ? stored : undefined);
  }
}

const readDay = ([day, views]: [string, unknown]): [string, Views] => [
  day,
  new Map(Object.entries(views as object).map(([screen, count]) => [screen, Math.trunc(Number(count)) || 0])),
];

const newestDays = (days: readonly (readonly [string, Views])[]) => {
  const kept = days
    .map(([day]) => day)
    .toSorted()
    .slice(-daysKept);
  return new Map(days.filter(([day]) => kept.includes(day)));
};
