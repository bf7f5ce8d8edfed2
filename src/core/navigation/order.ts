// A link can ask a page to do something: open a record, pay what is due, ask a question.
import { useEffect, useEffectEvent } from 'react';
import { changeAddress } from './navigator.ts';
import { usePage } from './page.tsx';

/**
 * Carries out such an order once. It leaves the address then, so that neither a reload nor the way back repeats it, while
 * the same link brings it again.
 * @param names what belongs to the order in the address; without the first there is none
 * @param isReady false while the records that it needs are not here
 */
export function useOrder(
  names: readonly [string, ...string[]],
  isReady: boolean,
  carryOut: (order: URLSearchParams) => unknown,
): void {
  const { id, path, query } = usePage();
  const isDue = isReady && query.has(names[0]);
  const obey = useEffectEvent(() => {
    const rest = new URLSearchParams(query);
    for (const name of names) rest.delete(name);
    changeAddress(id, rest.size > 0 ? `${path}?${rest}` : path);
    carryOut(query);
  });
  useEffect(() => {
    if (isDue) obey();
  }, [isDue]);
}
