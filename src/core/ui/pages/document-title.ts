// What the browser's window, its history and a screen reader call a page: by the heading that names it.
import { useEffect } from 'react';
import { useTexts } from '#core/state/language.ts';

/** @param title what the heading shows: when it changes, the name does */
export function useDocumentTitle(titleId: string, title: unknown) {
  const t = useTexts();
  const app = t('وارنو', 'VARNU', 'وارنو');
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    const name = document.getElementById(titleId)?.textContent;
    if (!name) return;
    document.title = `${name} · ${app}`;
    return () => {
      document.title = app;
    };
  }, [titleId, title, app]);
}
