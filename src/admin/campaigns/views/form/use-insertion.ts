// Puts words into a text where the caret stands, or at the end while it stood nowhere yet.
import { useEffect, useLayoutEffect, useRef } from 'react';

export function useInsertion(text: string, onChanged: (text: string) => void) {
  const field = useRef<HTMLInputElement & HTMLTextAreaElement>(null);
  const hadCaret = useRef(false);
  const caret = useRef<number>(undefined);
  // Once the field holds the new text.
  useLayoutEffect(() => {
    if (caret.current === undefined || field.current?.value !== text) return;
    field.current.focus();
    field.current.setSelectionRange(caret.current, caret.current);
    caret.current = undefined;
  }, [text]);
  useEffect(() => {
    const note = () => {
      hadCaret.current = true;
    };
    field.current?.addEventListener('focus', note, { once: true });
  }, []);
  return {
    field,
    insert(words: string) {
      const { selectionStart, selectionEnd } = field.current ?? {};
      const [from, to] = hadCaret.current
        ? [selectionStart ?? text.length, selectionEnd ?? text.length]
        : [text.length, text.length];
      caret.current = from + words.length;
      onChanged(text.slice(0, from) + words + text.slice(to));
    },
  };
}
