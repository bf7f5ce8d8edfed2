// What is held once for each key (by month, by goal, by kind of record and period) and made when it is first asked for. An atom family.

type Word = string | number | boolean | null;

/** A key may have several words: months((year, month) => …) is asked as months(1405, 7). */
export function perKey<T, K extends readonly Word[] = [string]>(make: (...key: K) => T): (...key: K) => T {
  const made = new Map<string, T>();
  return (...key) => {
    const name = JSON.stringify(key);
    const held = made.get(name) ?? make(...key);
    made.set(name, held);
    return held;
  };
}

/** The last ones stay for whoever comes back. */
const usuallyKept = 100;

/**
 * For keys without end, such as what somebody searches for: forgets what nobody holds any more. Whoever holds one shares
 * it with all who ask for it.
 */
export function perKeyInUse<T extends object, K extends readonly Word[] = [string]>(
  make: (...key: K) => T,
  kept = usuallyKept,
): (...key: K) => T {
  const made = new Map<string, WeakRef<T>>();
  const latest = new Map<string, T>();
  const forgotten = new FinalizationRegistry((name: string) => {
    if (!made.get(name)?.deref()) made.delete(name);
  });
  return (...key) => {
    const name = JSON.stringify(key);
    let held = made.get(name)?.deref();
    if (!held) {
      held = make(...key);
      made.set(name, new WeakRef(held));
      forgotten.register(held, name);
    }
    latest.delete(name);
    latest.set(name, held);
    if (latest.size > kept) latest.delete(latest.keys().next().value!);
    return held;
  };
}
