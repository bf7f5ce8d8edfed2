// Typing never waits for a search: each letter stands at once, and the list is looked through when the fingers rest.
import { useEffect, useRef, useState } from 'react';

const restMs = 150;

export interface SearchTyping {
  /** What stands in the field. */
  readonly text: string;
  type(text: string): void;
}

/** @param searched what the list shows now */
export function useSearchTyping(searched: string, onSearch: (text: string) => void): SearchTyping {
  const [typed, setTyped] = useState<string>();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const search = (text: string) => {
    clearTimeout(timer.current);
    setTyped(undefined);
    onSearch(text);
  };
  return {
    text: typed ?? searched,
    type(text) {
      // The whole list is back at once.
      if (text === '') return search(text);
      clearTimeout(timer.current);
      setTyped(text);
      timer.current = setTimeout(search, restMs, text);
    },
  };
}
