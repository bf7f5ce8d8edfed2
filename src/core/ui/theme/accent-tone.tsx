// Coloured surfaces: inside an AccentToneScope the shared widgets leave the palette and take the colours of its tone.
import { useAtomValue } from 'jotai';
import { type CSSProperties, createContext, type ReactNode, useContext } from 'react';
import { themeControllerProvider } from '#core/state/language.ts';
import { colorFromHsl, hslOf, layered, luminanceOf, mixed, shadeOf, shadeUpTo, withAlpha } from './color.ts';
import { type AppColors, darkColors, lightColors } from './palette.ts';

export interface AccentTone {
  /** The colour the tone was made from. */
  readonly seed: string;
  /** The coloured surface itself. */
  readonly backdrop: string;
  /** A second colour for marks on the surface. */
  readonly emphasis: string;
  /** Texts, icons, outlines and filled controls on the surface. */
  readonly content: string;
  /** What is drawn on a control filled with `content`. */
  readonly onContent: string;
  readonly isDark: boolean;
}

/** Two colours from the top right to the bottom left, and the colour of what stands on them. */
export interface HeroGradient {
  readonly from: string;
  readonly to: string;
  readonly onGradient: string;
}

export const isDarkPalette = (colors: AppColors) => luminanceOf(colors.background) < 0.5;

/** The colour in the depth of the palette's hero headers, where small texts read well. */
export function heroGradient(colors: AppColors, color: string): HeroGradient {
  const [start, end] = [luminanceOf(colors.heroStart), luminanceOf(colors.heroEnd)];
  const onGradient = colors.onHero;
  if (isDarkPalette(colors)) return { from: shadeOf(color, start), to: shadeOf(color, end), onGradient };
  return { from: shadeUpTo(color, start), to: shadeUpTo(mixed(color, '#000000', 0.45), end), onGradient };
}

/** Physical on purpose: the light comes from the same side in every language. */
export const gradientCss = ({ from, to }: HeroGradient) => `linear-gradient(to bottom left, ${from}, ${to})`;

function surfaceOf(colors: AppColors, seed: string) {
  const { hue, saturation, lightness } = hslOf(seed);
  const tint = colorFromHsl({
    hue,
    saturation: Math.min(saturation, 0.72),
    lightness: Math.max(lightness, Math.min(lightness + 0.12, 0.74)),
  });
  return isDarkPalette(colors) ? tint : shadeUpTo(tint, 0.3);
}

export function makeAccentTone(colors: AppColors, seed: string, backdrop?: string, emphasis?: string): AccentTone {
  const surface = backdrop ?? surfaceOf(colors, seed);
  return {
    seed,
    backdrop: surface,
    emphasis: emphasis ?? surface,
    content: colors.onHero,
    onContent: heroGradient(colors, surface).from,
    isDark: isDarkPalette(colors),
  };
}

export const toneColors = {
  surface: (tone: AccentTone) => layered(withAlpha(tone.content, 0.11), withAlpha(tone.onContent, 0.2)),
  fieldFill: (tone: AccentTone) =>
    layered(withAlpha(tone.content, tone.isDark ? 0.1 : 0.16), withAlpha(tone.onContent, 0.5)),
  fieldBorder: (tone: AccentTone) => withAlpha(tone.content, 0.6),
  /** Opaque: without a blur the texts below would show. */
  sheet: (tone: AccentTone) => `color-mix(in srgb, ${tone.onContent} 94%, ${tone.backdrop})`,
  sheetTranslucent: (tone: AccentTone) => withAlpha(tone.onContent, 0.86),
  sheetBorder: (tone: AccentTone) => withAlpha(tone.backdrop, 0.55),
};

const ToneContext = createContext<AccentTone | undefined>(undefined);

/** The tone in force, if any. */
export const useAccentTone = () => useContext(ToneContext);

const tonesByElement = new WeakMap<Element, AccentTone>();

/** The tone around an element, for what opens outside the page and shall look as if it belonged there. */
export function toneAround(element: Element | null | undefined): AccentTone | undefined {
  const scope = element?.closest('[data-tone]');
  return scope ? tonesByElement.get(scope) : undefined;
}

/** Everything inside reads the dark palette and, where a widget knows tones, the colours of this one. */
export function AccentToneScope({ tone, children }: { tone: AccentTone; children: ReactNode }) {
  const remember = (element: HTMLElement | null) => {
    if (element) tonesByElement.set(element, tone);
  };
  // The palette's near black would be holes in the colour, and its greys could not be read on it.
  const style = {
    color: tone.content,
    '--color-surface': toneColors.surface(tone),
    '--color-surface-muted': toneColors.fieldFill(tone),
    '--color-text-secondary': withAlpha(tone.content, 0.85),
    '--color-text-muted': withAlpha(tone.content, 0.78),
    '--color-text-faint': withAlpha(tone.content, 0.72),
    '--color-icon-muted': withAlpha(tone.content, 0.78),
  } as CSSProperties;
  return (
    <ToneContext value={tone}>
      <div ref={remember} data-tone="" data-theme="dark" className="contents" style={style}>
        {children}
      </div>
    </ToneContext>
  );
}

/** The palette in force here, for what paints for itself. */
export function useColors(): AppColors {
  const theme = useAtomValue(themeControllerProvider);
  return useAccentTone() || theme === 'dark' ? darkColors : lightColors;
}
