// How one of several things to choose from looks, on every page: a pill, and when it is chosen a frame and a tint in its
// colour. On a coloured surface the chosen one is filled.
import type { CSSProperties } from 'react';
import { type AccentTone, toneColors } from '../theme/accent-tone.tsx';
import { colorOf, inkOf, tintOf } from '../theme/palette.ts';

export const pill =
  'flex min-h-40 cursor-pointer items-center justify-center gap-6 rounded-full border-[1.5px] px-14 py-2 text-label transition-colors';

export function chosenLook(isChosen: boolean, color: string, tone: AccentTone | undefined): CSSProperties {
  if (tone) {
    return isChosen
      ? { background: tone.content, borderColor: tone.content, color: tone.onContent, fontWeight: 700 }
      : { background: toneColors.surface(tone), borderColor: toneColors.fieldBorder(tone), color: tone.content };
  }
  return isChosen
    ? { background: tintOf(color, 14), borderColor: inkOf(color), color: inkOf(color), fontWeight: 700 }
    : { background: colorOf('surfaceMuted'), borderColor: 'transparent', color: colorOf('text') };
}
