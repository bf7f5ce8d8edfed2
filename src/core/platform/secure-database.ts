// The browser's private database for what must never lie in the open: keys that cannot be taken out, and texts that
// one of them encrypted.

const stores = ['keys', 'values'] as const;
export type SecureStoreName = (typeof stores)[number];

export function openSecureDatabase(name = 'varnu.secure'): Promise<IDBDatabase> {
  const request = indexedDB.open(name, 1);
  request.onupgradeneeded = () => {
    for (const store of stores) request.result.createObjectStore(store);
  };
  return answerOf(request);
}

export const readEntry = <T>(database: IDBDatabase, store: SecureStoreName, key: string) =>
  answerOf<T | undefined>(database.transaction(store).objectStore(store).get(key));

/** Resolves once the change is safe on the disk; undefined deletes. */
export function writeEntry(database: IDBDatabase, store: SecureStoreName, key: string, value: unknown): Promise<void> {
  const transaction = database.transaction(store, 'readwrite', { durability: 'strict' });
  if (value === undefined) transaction.objectStore(store).delete(key);
  else transaction.objectStore(store).put(value, key);
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error);
  });
}

const answerOf = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
