// Bottom sheets, opened by plain functions from anywhere; each gives a promise of its one result.
import { createContext, type ReactNode, useContext, useSyncExternalStore } from 'react';
import { currentPageProvider } from '#core/navigation/navigator.ts';
import type { PageEntry } from '#core/navigation/page-stack.ts';
import { Signal } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { holdPlace } from '../buttons/stray-taps.ts';
import { takeLostFocus } from '../pages/lost-focus.ts';
import { type AccentTone, toneAround } from '../theme/accent-tone.tsx';
import { whenTopLayerIsFree } from './top-layer.ts';
import { UnsavedWork } from './unsaved-work.ts';

export interface SheetOptions {
  /** When false, a tap outside and a drag do nothing; the way back still closes the sheet. */
  dismissible?: boolean;
  /** For questions that must not be overheard. */
  role?: 'dialog' | 'alertdialog';
  /** What the sheet is about may come to its end by itself, and the sheet with it. */
  until?: Promise<unknown> | undefined;
  /** Takes the whole screen, for pictures and stories; questions and messages lie above it as above any sheet. */
  fullScreen?: boolean;
}

export interface OpenSheet extends Required<Omit<SheetOptions, 'until'>> {
  readonly id: number;
  readonly isOpen: boolean;
  readonly tone: AccentTone | undefined;
  /** Where it was opened. A page that opens above covers it. */
  readonly page: PageEntry | undefined;
  readonly render: () => ReactNode;
  readonly close: (result?: unknown) => void;
  readonly closed: Promise<unknown>;
  readonly work: UnsavedWork;
  /** The button that opened it, and before it those of the sheets below. */
  readonly openers: readonly (Element | null)[];
}

/** Also those that are on their way out. */
let sheets: readonly OpenSheet[] = [];
const sheetsChanged = new Signal();
let lastId = 0;

/**
 * In milliseconds; a sheet slides for 320. It leaves by itself, but not when its movement is broken off, as happens to one that
 * closes in the moment it opens: then it would lie over the page for good.
 */
const longestWayOut = 600;
/** So long after a sheet has gone, the button that opened it has the focus again, if it is still there. */
const focusReturns = 100;

function setSheets(next: readonly OpenSheet[]) {
  sheets = next;
  sheetsChanged.send();
}

/** Opens a sheet above everything that is open. Completes with what it closes with, or with nothing when dismissed. */
export function showAppSheet<R>(
  render: (close: (result?: R) => void) => ReactNode,
  { dismissible = true, role = 'dialog', fullScreen = false, until }: SheetOptions = {},
): Promise<R | undefined> {
  const id = ++lastId;
  const { promise: closed, resolve } = Promise.withResolvers<R | undefined>();
  const close = (result?: unknown) => {
    resolve(result as R | undefined);
    holdPlace(longestWayOut);
    setSheets(sheets.map((sheet) => (sheet.id === id ? { ...sheet, isOpen: false } : sheet)));
    setTimeout(() => {
      setSheets(sheets.filter((sheet) => sheet.id !== id));
      // Of several that close together the last one sees to it.
      setTimeout(() => sheets.every(({ isOpen }) => isOpen) && takeLostFocus(openers), focusReturns);
    }, longestWayOut);
  };
  const below = sheets.findLast((sheet) => sheet.isOpen);
  const openers = [document.activeElement, ...(below?.openers ?? [])];
  const page = appStore().get(currentPageProvider);
  // While a sheet closes nothing has the focus: the one below it gives the tone, else the one that led to this.
  const before = below ?? sheets.findLast((sheet) => sheet.page?.id === page?.id);
  const tone = toneAround(document.activeElement) ?? before?.tone;
  const content = { tone, page, openers, render: () => render(close), work: new UnsavedWork() };
  setSheets([...sheets, { id, isOpen: true, dismissible, role, fullScreen, ...content, close, closed }]);
  until?.then(() => close());
  return closed;
}

/** For what nobody asked for: it never lies over somebody's work or a tour. */
export async function whenNothingIsOpen() {
  do {
    await Promise.all(sheets.map(({ closed }) => closed));
    await whenTopLayerIsFree();
  } while (sheets.some(({ isOpen }) => isOpen));
}

export const openSheets = () => sheets;

export const useOpenSheets = () => useSyncExternalStore((changed) => sheetsChanged.listen(changed), openSheets);

/** For what moves on by itself: it waits for whatever lies above it. */
export const useIsSheetOpen = () => useOpenSheets().some(({ isOpen }) => isOpen);

/** The sheet around whoever asks. */
export const SheetContext = createContext<OpenSheet | undefined>(undefined);

/** Closes the sheet around the caller, with a result if it has one. */
export const useCloseSheet = () => useContext(SheetContext)?.close ?? nothing;
const nothing = () => {};
