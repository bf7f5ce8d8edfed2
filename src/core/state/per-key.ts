// What is held once for each key (by month, by goal, by kind of record) and made when it is first asked for.

export function perKey<T, K extends string = string>(make: (key: K) => T): (key: K) => T {
  const made = new Map<K, T>();
  return (key) => {
    const held = made.get(key) ?? make(key);
    made.set(key, held);
    return held;
  };
}
