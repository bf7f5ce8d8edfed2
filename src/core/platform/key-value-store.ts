// Preferences: read into memory once, answered from there, written through to the browser's local storage.

const prefix = 'varnu.kv';
/**
 * Only these three types are read back from storage; `readValue` drops anything else.
 */
type Value = string | boolean | number;

/**
 * Keys in `#entries` are bare, while those in `#storage` carry the prefix. Getters ask the map
 * alone, so a change made by another tab stays unseen until `reread`.
 */
export class KeyValueStore {
  readonly #entries: Map<string, Value>;
  readonly #storage: Storage;

  constructor(entries: Map<string, Value>, storage: Storage) {
    this.#entries = entries;
    this.#storage = storage;
  }

  getString(key: string) {
    return this.#get(key, 'string') as string | undefined;
  }

  getBool(key: string) {
    return this.#get(key, 'boolean') as boolean | undefined;
  }

  getInt(key: string) {
    return this.#get(key, 'number') as number | undefined;
  }

  async setString(key: string, value: string) {
    this.#set(key, value);
  }

  async setBool(key: string, value: boolean) {
    this.#set(key, value);
  }

  async setInt(key: string, value: number) {
    this.#set(key, value);
  }

  async remove(key: string) {
    this.#entries.delete(key);
    this.#storage.removeItem(prefix + key);
  }

  /** What begins so, as another tab may have left it. */
  reread(beginning: string) {
    // Deleting first lets entries that another tab removed vanish here too; adding the stored ones
    // alone would keep them.
    for (const key of this.keys()) if (key.startsWith(beginning)) this.#entries.delete(key);
    for (const [key, value] of entriesIn(this.#storage, beginning)) this.#entries.set(key, value);
  }

  keys(): string[] {
    return [...this.#entries.keys()];
  }

  #get(key: string, type: 'string' | 'boolean' | 'number') {
    const value = this.#entries.get(key);
    // An absent key gives undefined, but one saved under another type throws, so each key must
    // keep to one pair of setter and getter.
    if (value !== undefined && typeof value !== type) {
      throw new TypeError(`preference ${key} holds a ${typeof value}, not a ${type}`);
    }
    return value;
  }

  #set(key: string, value: Value) {
    // Memory comes first: if `setItem` throws, as on a full storage, this run still answers with
    // the new value and the setter's promise rejects.
    this.#entries.set(key, value);
    this.#storage.setItem(prefix + key, JSON.stringify(value));
  }
}

let opening: Promise<KeyValueStore> | undefined;

/** All callers share one load; after a failed one the next call tries again. */
export function openKeyValueStore(): Promise<KeyValueStore> {
  opening ??= load().catch((error) => {
    opening = undefined;
    throw error;
  });
  return opening;
}

/**
 * Being async turns a throw from `localStorage` into a rejection, which the `catch` above can
 * handle.
 */
async function load() {
  return loadKeyValueStore(localStorage);
}

export function loadKeyValueStore(storage: Storage): KeyValueStore {
  return new KeyValueStore(entriesIn(storage), storage);
}

/**
 * `beginning` narrows the choice but stays in the key: "varnu.kvtheme" comes back as "theme",
 * whether all was asked for or just "th".
 */
function entriesIn(storage: Storage, beginning = ''): Map<string, Value> {
  const entries = new Map<string, Value>();
  for (let index = 0; index < storage.length; index++) {
    const key = storage.key(index)!;
    if (!key.startsWith(prefix + beginning)) continue;
    const value = readValue(storage.getItem(key));
    if (value !== undefined) entries.set(key.slice(prefix.length), value);
  }
  return entries;
}

/** An entry damaged by hand counts as absent. */
function readValue(stored: string | null): Value | undefined {
  try {
    const value: unknown = JSON.parse(stored ?? '');
    // Valid JSON of another type, such as null or a list, falls through to undefined, just as a
    // parse error does.
    if (typeof value === 'string' || typeof value === 'boolean' || typeof value === 'number') return value;
  } catch {}
}
