// Preferences as atoms: read once at first use, changed at once, then written through.
import { atom } from 'jotai';
import type { KeyValueStore } from '#core/platform/key-value-store.ts';
import { startUpProvider } from './app-store.ts';

export const kvStoreProvider = startUpProvider<KeyValueStore>('kvStoreProvider');

export interface Codec<T> {
  /** Gives undefined for what it cannot read; the default then counts. */
  read(store: KeyValueStore, key: string): T | undefined;
  write(store: KeyValueStore, key: string, value: T): Promise<void>;
}

export const booleans: Codec<boolean> = {
  read: (store, key) => store.getBool(key),
  write: (store, key, value) => store.setBool(key, value),
};

export const plainText: Codec<string> = {
  read: (store, key) => store.getString(key),
  write: (store, key, value) => store.setString(key, value),
};

/** One of a few names, stored as a text. */
export const oneOf = <T extends string>(names: readonly T[]): Codec<T> => ({
  read: (store, key) => names.find((name) => name === store.getString(key)),
  write: (store, key, value) => store.setString(key, value),
});

/** A flag stored as the text "1" or "0". */
export const digitFlag: Codec<boolean> = {
  read(store, key) {
    const digit = store.getString(key);
    return digit === '1' || (digit === '0' ? false : undefined);
  },
  write: (store, key, value) => store.setString(key, value ? '1' : '0'),
};

export const wholeNumber: Codec<number> = {
  read: (store, key) => store.getInt(key),
  write: (store, key, value) => store.setInt(key, value),
};

/** One of a few whole numbers. */
export const numberIn = (allowed: readonly number[]): Codec<number> => ({
  read: (store, key) => allowed.find((number) => number === store.getInt(key)),
  write: (store, key, value) => store.setInt(key, value),
});

/** Texts joined by commas. */
export const joinedSet: Codec<ReadonlySet<string>> = {
  read: (store, key) => new Set(store.getString(key)?.split(',').filter(Boolean)),
  write: (store, key, texts) => store.setString(key, [...texts].join(',')),
};

/** Whole numbers by name, as "a=1;b=2". */
export const numbersByName: Codec<ReadonlyMap<string, number>> = {
  read: (store, key) =>
    new Map(
      store
        .getString(key)
        ?.split(';')
        .flatMap((entry): [string, number][] => {
          const [, name, number] = /^([^=]+)=(-?\d+)$/.exec(entry) ?? [];
          return name ? [[name, Number(number)]] : [];
        }),
    ),
  write: (store, key, held) => store.setString(key, [...held].map((entry) => entry.join('=')).join(';')),
};

/** A JSON text; `read` checks and throws on what it does not know. */
export const json = <T>(read: (value: unknown) => T, toJson: (value: T) => unknown = (value) => value): Codec<T> => ({
  read(store, key) {
    try {
      const stored = store.getString(key);
      return stored ? read(JSON.parse(stored)) : undefined;
    } catch {}
  },
  write: (store, key, value) => store.setString(key, JSON.stringify(toJson(value))),
});

/** A JSON list of texts. */
export const textSet: Codec<ReadonlySet<string>> = json(
  (value) => new Set((value as unknown[]).map(String)),
  (texts) => [...texts],
);

const reads = atom(0);

/** Set it after preferences were written or removed past their atoms, which then read them again. */
export const rereadPreferencesProvider = atom(
  (get) => get(reads),
  (get, set) => set(reads, get(reads) + 1),
);

export function prefAtom<T>(key: string, codec: Codec<T>, fallback: T) {
  const chosen = atom<{ readonly value: T; readonly since: number } | null>(null);
  const stored = atom((get) => {
    get(reads);
    try {
      return codec.read(get(kvStoreProvider), key) ?? fallback;
    } catch {
      return fallback;
    }
  });
  return atom(
    (get) => {
      const choice = get(chosen);
      return choice?.since === get(reads) ? choice.value : get(stored);
    },
    (get, set, value: T) => {
      set(chosen, { value, since: get(reads) });
      // A refused write leaves the choice in effect for this run.
      codec.write(get(kvStoreProvider), key, value).catch(() => {});
    },
  );
}
