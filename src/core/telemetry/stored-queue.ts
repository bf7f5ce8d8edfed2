// Reports that wait to be sent, kept in the preferences so that they survive a restart. The oldest make room.
import { isDoc } from '#core/model/record.ts';
import type { KeyValueStore } from '#core/platform/key-value-store.ts';

export class StoredQueue<T extends object> {
  items: readonly T[] = [];
  readonly #key: string;
  readonly #limit: number;
  #preferences: KeyValueStore | undefined;

  constructor(key: string, limit: number) {
    this.#key = key;
    this.#limit = limit;
  }

  load(preferences: KeyValueStore) {
    this.#preferences = preferences;
    const stored = readJson(preferences, this.#key);
    if (Array.isArray(stored)) this.items = [...(stored.filter(isDoc) as T[]).slice(0, this.#limit), ...this.items];
  }

  add(item: T) {
    this.#hold([...this.items, item].slice(-this.#limit));
  }

  /** By identity: newer ones may have pushed some of these out meanwhile. */
  remove(sent: readonly T[]) {
    this.#hold(this.items.filter((item) => !sent.includes(item)));
  }

  #hold(items: readonly T[]) {
    this.items = items;
    writeJson(this.#preferences, this.#key, items.length > 0 ? items : undefined);
  }
}

/** What cannot be decoded is deleted. */
export function readJson(preferences: KeyValueStore, key: string): unknown {
  try {
    const text = preferences.getString(key);
    return text && JSON.parse(text);
  } catch {
    void preferences.remove(key);
  }
}

/** A full or closed storage costs the report at the next restart, nothing more. */
export function writeJson(preferences: KeyValueStore | undefined, key: string, value: unknown) {
  const written = value === undefined ? preferences?.remove(key) : preferences?.setString(key, JSON.stringify(value));
  written?.catch(() => {});
}
