// What the browser's window, its history and a screen reader call a page: by the heading that names it.
import { useEffect } from 'react';
import { useTexts } from '#core/state/language.ts';

const useAppName = () => useTexts()('وارنو', 'VARNU', 'وارنو');

function nameWindow(name: string | null | undefined, app: string) {
  if (!name) return;
  document.title = `${name} · ${app}`;
  return () => {
    document.title = app;
  };
}

/** @param title what the heading shows: when it changes, the name does */
export function useDocumentTitle(titleId: string, title: unknown) {
  const app = useAppName();
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => nameWindow(document.getElementById(titleId)?.textContent, app), [titleId, title, app]);
}

/** For a page whose heading says something else. */
export function useWindowName(name: string) {
  const app = useAppName();
  useEffect(() => nameWindow(name, app), [name, app]);
}
