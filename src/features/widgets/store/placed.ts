// The phone's first screen as it is now: the widgets that the person has placed there, and what they were told last.
import { atom } from 'jotai';
import { selectAtom } from 'jotai/utils';
import { equal } from '#core/model/equal.ts';
import { widgetContent } from '#core/platform/widget-content.ts';
import { followWidgets, placedWidgets } from '#core/platform/widgets.ts';
import type { ToldGlances } from './glances.ts';
import type { ToldReport } from './report.ts';
import type { WidgetSettings } from './settings.ts';

function followed<T>(read: () => T) {
  const held = atom<{ readonly value: T } | undefined>(undefined);
  held.onMount = (set) => {
    const look = () => set({ value: read() });
    look();
    return followWidgets(look);
  };
  return selectAtom(
    atom((get) => (get(held) ?? { value: read() }).value),
    (value) => value,
    equal,
  );
}

export const placedProvider = followed(placedWidgets);

/** What is missing was never told, or was taken back when somebody signed out. */
export interface Told {
  readonly settings?: WidgetSettings | undefined;
  readonly glance?: (ToldGlances & { readonly generatedAt?: string }) | undefined;
  readonly report?: (ToldReport & { readonly pushedAt?: number }) | undefined;
}

export const toldProvider = followed(
  (): Told => Object.fromEntries(Object.entries(widgetContent()).map(([kind, text]) => [kind, JSON.parse(text)])),
);
