// The server's guess whether a category of this name is a need, while the name is being typed.
import { useEffect, useState } from 'react';
import { guessCategoryNeed } from '../store/need-guess.ts';

const typingPause = 450;

/** Asks only while `enabled`; undefined as long as there is no answer to the present name. */
export function useNeedGuess(name: string, enabled: boolean): boolean | undefined {
  const [guess, setGuess] = useState<boolean>();
  useEffect(() => {
    if (!enabled) return;
    let isCurrent = true;
    const timer = setTimeout(async () => {
      const answer = await guessCategoryNeed(name);
      if (isCurrent) setGuess(answer);
    }, typingPause);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [name, enabled]);
  return enabled ? guess : undefined;
}
