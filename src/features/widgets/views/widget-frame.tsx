// The glass on which the phone draws a widget. It follows the phone or the person's choice, not the theme of the app.
import { type ReactNode, useSyncExternalStore } from 'react';
import type { HomeWidgetStyle } from '#core/model/enums.ts';
import { BrandLogo } from '#core/ui/cards/brand-logo.tsx';
import { colorOf, lightColors, readable, readableColorOf } from '#core/ui/theme/palette.ts';

/**
 * Cuts the property name out of a reference, since a style object sets '--x' and not 'var(--x)':
 * the first four characters and the closing bracket go. A reference with a fallback, as in
 * 'var(--x, red)', would come out wrong.
 */
const nameIn = (variable: string) => variable.slice('var('.length, -1);

/** The light theme within a page in the dark one. */
const lightPalette = Object.fromEntries([
  ...Object.entries(lightColors).map(([token, color]) => [nameIn(colorOf(token as keyof typeof lightColors)), color]),
  ...Object.entries(readable).map(([token, [light]]) => [
    nameIn(readableColorOf(token as keyof typeof readable)),
    colorOf(light),
  ]),
]);

/**
 * Asked once, when the module loads, so importing it needs a browser; plain Node has no
 * matchMedia.
 */
const darkPhone = matchMedia('(prefers-color-scheme: dark)');
/**
 * Stands outside the hook to stay the same function on every render; a new one each time would
 * make React unsubscribe and subscribe again.
 */
const followPhone = (look: () => void) => {
  darkPhone.addEventListener('change', look);
  return () => darkPhone.removeEventListener('change', look);
};

/**
 * The phone is watched whatever the style, as a hook may not be called conditionally. Only 'auto'
 * lets its answer count: 'dark' gives true on a light phone, and any other style gives false on a
 * dark one.
 */
export function useIsDarkWidget(style: HomeWidgetStyle): boolean {
  const isPhoneDark = useSyncExternalStore(followPhone, () => darkPhone.matches);
  return style === 'auto' ? isPhoneDark : style === 'dark';
}

export interface WidgetFrameProps {
  style: HomeWidgetStyle;
  children: ReactNode;
}

export function WidgetFrame({ style, children }: WidgetFrameProps) {
  // Dark is switched on by data-theme. Light needs more, because the page around may be dark:
  // lightPalette sets the variables again on this element, and everything inside inherits them.
  const isDark = useIsDarkWidget(style);
  return (
    <div
      className="capped-growth flex w-full flex-col gap-8 rounded-24 border border-border bg-surface/92 p-14 text-body text-text shadow-raised backdrop-blur-md"
      data-theme={isDark ? 'dark' : undefined}
      style={isDark ? undefined : { ...lightPalette, colorScheme: 'light' }}
    >
      {children}
    </div>
  );
}

interface WidgetHeadProps {
  title: string;
  children?: ReactNode;
}

/**
 * The title asks for 5rem and grows from there; children that do not fit beside it wrap onto a row
 * of their own.
 */
export const WidgetHead = ({ title, children }: WidgetHeadProps) => (
  <div className="flex flex-wrap items-center gap-x-8 gap-y-4">
    <BrandLogo size={24} />
    <span className="line-clamp-2 min-w-0 flex-1 basis-[5rem] font-bold">{title}</span>
    {children}
  </div>
);

export const WidgetNote = ({ text }: { text: string }) => (
  <p className="py-12 text-center text-caption text-text-secondary">{text}</p>
);

export const WidgetFoot = ({ text }: { text: string }) => (
  <p className="text-label-small text-text-secondary">{text}</p>
);
