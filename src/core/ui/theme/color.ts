// Reckoning with colours written as #rrggbb or #rrggbbaa: luminance, mixing, and shades of one hue.

/** Red, green, blue and alpha, each from 0 to 1. */
type Rgba = readonly [number, number, number, number];

const fallbackColor = '#12b76a';

/**
 * An opaque colour from stored text; what is no colour gives the app's green. Records that hold eight digits begin with
 * the alpha.
 */
export function colorFromHex(text: string): string {
  const digits = text.replaceAll('#', '');
  if (!/^[0-9a-f]+$/i.test(digits)) return fallbackColor;
  return `#${digits.slice(-6).padStart(6, '0').toLowerCase()}`;
}

function parseColor(color: string): Rgba {
  const part = (at: number) => Number.parseInt(color.slice(at, at + 2), 16) / 255;
  return [part(1), part(3), part(5), color.length > 7 ? part(7) : 1];
}

const hexPart = (value: number) =>
  Math.round(Math.min(1, Math.max(0, value)) * 255)
    .toString(16)
    .padStart(2, '0');

function writeColor([red, green, blue, alpha]: Rgba): string {
  const opaque = `#${hexPart(red)}${hexPart(green)}${hexPart(blue)}`;
  return alpha < 1 ? opaque + hexPart(alpha) : opaque;
}

/** The colour with its alpha replaced. */
export function withAlpha(color: string, alpha: number): string {
  const [red, green, blue] = parseColor(color);
  return writeColor([red, green, blue, alpha]);
}

/** What one sees where one colour lies over another. */
export function layered(over: string, under: string): string {
  const [top, bottom] = [parseColor(over), parseColor(under)];
  const alpha = top[3] + bottom[3] * (1 - top[3]);
  const blend = (channel: 0 | 1 | 2) =>
    alpha && (top[channel] * top[3] + bottom[channel] * bottom[3] * (1 - top[3])) / alpha;
  return writeColor([blend(0), blend(1), blend(2), alpha]);
}

/** Moves from one colour towards another, alpha included. */
export function mixed(from: string, to: string, share: number): string {
  const [a, b] = [parseColor(from), parseColor(to)];
  const between = (channel: 0 | 1 | 2 | 3) => a[channel] + (b[channel] - a[channel]) * share;
  return writeColor([between(0), between(1), between(2), between(3)]);
}

/** Relative luminance: 0 is black, 1 is white. */
export function luminanceOf(color: string): number {
  const [red, green, blue] = parseColor(color);
  const linear = (value: number) => (value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4);
  return 0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue);
}

export interface Hsl {
  /** In degrees. */
  readonly hue: number;
  readonly saturation: number;
  readonly lightness: number;
}

export function hslOf(color: string): Hsl {
  const [red, green, blue] = parseColor(color);
  const max = Math.max(red, green, blue);
  const range = max - Math.min(red, green, blue);
  const lightness = max - range / 2;
  if (range === 0) return { hue: 0, saturation: 0, lightness };
  const sector =
    max === red ? (green - blue) / range : max === green ? (blue - red) / range + 2 : (red - green) / range + 4;
  return { hue: (sector * 60 + 360) % 360, saturation: range / (1 - Math.abs(2 * lightness - 1)), lightness };
}

export function colorFromHsl({ hue, saturation, lightness }: Hsl): string {
  const reach = saturation * Math.min(lightness, 1 - lightness);
  const channel = (offset: number) => {
    const place = (offset + hue / 30) % 12;
    return lightness - reach * Math.max(-1, Math.min(place - 3, 9 - place, 1));
  };
  return writeColor([channel(0), channel(8), channel(4), 1]);
}

/** The colour on another place of the wheel, as light and as strong as before. */
export function turnedHue(color: string, degrees: number): string {
  const { hue, ...rest } = hslOf(color);
  return colorFromHsl({ ...rest, hue: (hue + degrees + 360) % 360 });
}

/** A colour as pickers see it: how much of the pure hue, and how much light. */
export interface Hsv {
  /** In degrees. */
  readonly hue: number;
  readonly saturation: number;
  readonly value: number;
}

export function hsvOf(color: string): Hsv {
  const { hue, saturation, lightness } = hslOf(color);
  const value = lightness + saturation * Math.min(lightness, 1 - lightness);
  return { hue, saturation: value === 0 ? 0 : 2 * (1 - lightness / value), value };
}

export function colorFromHsv({ hue, saturation, value }: Hsv): string {
  const lightness = value * (1 - saturation / 2);
  const reach = Math.min(lightness, 1 - lightness);
  return colorFromHsl({ hue, saturation: reach === 0 ? 0 : (value - lightness) / reach, lightness });
}

const softestSaturation = 0.55;

/** The shade of the colour's hue that has the wanted luminance. */
export function shadeOf(color: string, luminance: number): string {
  const { hue, saturation } = hslOf(color);
  const shade = (lightness: number) =>
    colorFromHsl({ hue, saturation: Math.min(saturation, softestSaturation), lightness });
  let [dark, light] = [0, 1];
  for (let step = 0; step < 16; step++) {
    const middle = (dark + light) / 2;
    if (luminanceOf(shade(middle)) < luminance) dark = middle;
    else light = middle;
  }
  return shade((dark + light) / 2);
}

/** The colour itself, or its lighter shade when it is darker than allowed. */
export const shadeFrom = (color: string, luminance: number) =>
  luminanceOf(color) >= luminance ? color : shadeOf(color, luminance);

/** The colour itself, or its darker shade when it is lighter than allowed. */
export const shadeUpTo = (color: string, luminance: number) =>
  luminanceOf(color) <= luminance ? color : shadeOf(color, luminance);

/** Black or white, whichever is read more easily on the colour. */
export const inkOn = (color: string) => (luminanceOf(color) > 0.18 ? '#000000' : '#ffffff');
