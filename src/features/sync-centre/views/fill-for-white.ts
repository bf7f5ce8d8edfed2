// The ground of cards with white text, which would be hard to read on the plain colour.
import { type ColorToken, colorOf } from '#core/ui/theme/palette.ts';

export const fillForWhite = (color: ColorToken) => `color-mix(in srgb, ${colorOf(color)} 64%, black)`;
