/*
 * Listens for the save shortcut on the window and calls the newest save callback through an effect
 * event, so the listener is added once per mount.
 */
import { useEffect, useEffectEvent } from 'react';
import { useIsSheetOpen } from '#core/ui/messages/sheets.ts';

/** Ctrl+S, whatever letter the keyboard has there. */
export function useSaveKey(save: () => unknown) {
  const isSheetOpen = useIsSheetOpen();
  const press = useEffectEvent((event: KeyboardEvent) => {
    if (event.code !== 'KeyS' || !(event.ctrlKey || event.metaKey)) return;
    // Also stops the browser's own save while a sheet is open.
    event.preventDefault();
    if (!isSheetOpen) save();
  });
  useEffect(() => {
    const hear = (event: KeyboardEvent) => press(event);
    addEventListener('keydown', hear);
    return () => removeEventListener('keydown', hear);
  }, []);
}
