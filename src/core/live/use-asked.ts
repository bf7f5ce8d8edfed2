// For pages of one thing out of a list: what is not in the last answer may be new.
import { useSetAtom, type WritableAtom } from 'jotai';
import { useEffect, useState } from 'react';
import type { Snapshot, SnapshotChange } from './server-snapshot.ts';

/** True once the server has said what there is, or could not be asked. */
export function useAsked<T>(provider: WritableAtom<Snapshot<T>, [SnapshotChange<T>], Promise<void>>): boolean {
  const renew = useSetAtom(provider);
  const [isAsked, setAsked] = useState(false);
  useEffect(() => {
    void renew('whenOld').then(() => setAsked(true));
  }, [renew]);
  return isAsked;
}
