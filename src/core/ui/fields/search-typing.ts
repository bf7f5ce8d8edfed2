// Typing never waits for a search: each letter stands at once, and the list is looked through when the fingers rest.
import { useEffect, useEffectEvent, useState } from 'react';

const restMs = 150;

export interface SearchTyping {
  /** What stands in the field. */
  readonly text: string;
  type(text: string): void;
}

/**
 * @param searched what the list shows now
 * @param isShort a list that is looked through in no time follows each letter: nothing moves any more when a finger comes
 */
export function useSearchTyping(searched: string, onSearch: (text: string) => void, isShort = false): SearchTyping {
  const [typed, setTyped] = useState<string>();
  const search = (text: string) => {
    setTyped(undefined);
    onSearch(text);
  };
  const searchTyped = useEffectEvent(search);
  // A page that is covered in this moment looks the words up when it is back: they still stand in its field.
  useEffect(() => {
    if (typed === undefined) return;
    const timer = setTimeout(() => searchTyped(typed), restMs);
    return () => clearTimeout(timer);
  }, [typed]);
  // The whole list is back at once.
  return { text: typed ?? searched, type: (text) => (text === '' || isShort ? search(text) : setTyped(text)) };
}
