import { useState } from 'react';

/** Rows that wait for the server, each by itself: the answer to one says nothing of another. */
export function useBusyIds() {
  const [ids, setIds] = useState<ReadonlySet<string>>(new Set());
  return {
    has: (id: string) => ids.has(id),
    async during<T>(id: string, work: () => Promise<T>): Promise<T> {
      setIds((held) => new Set([...held, id]));
      try {
        return await work();
      } finally {
        setIds((held) => new Set([...held].filter((other) => other !== id)));
      }
    },
  };
}
