// How often something may happen within ten minutes: to a number, from an address, by one who tries.
import type { Texts } from '#core/model/language.ts';
import { Refusal } from '#server/http/refusal.ts';

const windowMs = 10 * 60_000;

export class Limit {
  readonly #times = new Map<string, readonly number[]>();
  readonly #text: (t: Texts) => string;
  #most: number;

  constructor(most: number, text: (t: Texts) => string) {
    this.#most = most;
    this.#text = text;
  }

  allows = (name: string) => this.#recent(name).length < this.#most;

  /** Refuses when it happened too often lately. */
  check(name: string) {
    if (this.allows(name)) return;
    throw new Refusal(429, this.#text, { retryAfter: (this.#recent(name)[0]! + windowMs - Date.now()) / 1000 });
  }

  count(name: string) {
    this.#times.set(name, [...this.#recent(name), Date.now()]);
  }

  /** Takes back what was counted last. */
  uncount(name: string) {
    this.#times.set(name, this.#recent(name).slice(0, -1));
  }

  lift() {
    this.#most = Number.POSITIVE_INFINITY;
  }

  #recent = (name: string) => (this.#times.get(name) ?? []).filter((time) => time > Date.now() - windowMs);
}
