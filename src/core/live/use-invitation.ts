// What an invitation link leads to, for whoever follows it.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import type { ApiResult } from '#core/network/index.ts';
import { signedInUserProvider } from '#core/state/session.ts';

/** Asked anew once somebody has signed in: the answer may be about them. */
export function useInvitation<T>(code: string, find: (code: string) => Promise<ApiResult<T>>) {
  const userId = useAtomValue(signedInUserProvider)?.userId;
  const [answer, setAnswer] = useState<ApiResult<T>>();
  const [tries, setTries] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: who asks decides the answer, and another try asks again
  useEffect(() => {
    let isOld = false;
    find(code).then((found) => !isOld && setAnswer(found));
    return () => {
      isOld = true;
    };
  }, [code, find, userId, tries]);
  const retry = () => {
    setAnswer(undefined);
    setTries(tries + 1);
  };
  return { answer, retry };
}
