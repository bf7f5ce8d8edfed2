// The faces that a person can take instead of a photo.

export type HairStyle =
  'short' | 'sidePart' | 'buzz' | 'bald' | 'bun' | 'ponytail' | 'long' | 'curly' | 'bob' | 'hijab';
/**
 * "beard" and "beardGlasses" bring the mustache too; "mustache" stands for one without a beard.
 */
export type FaceExtra = 'none' | 'glasses' | 'beard' | 'mustache' | 'beardGlasses';

/**
 * All that paintAvatar needs to know of a face. It holds plain colours only: the painter works out
 * the lights and shadows itself, so a preset needs no extra tones.
 */
export interface AvatarPreset {
  readonly id: string;
  /** From the top left to the bottom right. */
  readonly background: readonly [string, string];
  /**
   * The ears, neck, chin line and nose are darker shades of it.
   */
  readonly skin: string;
  /** Also of a beard, and of a scarf. */
  readonly hair: string;
  /**
   * The lower end of a gradient that starts lighter at the shoulders; the collar is a darker shade
   * of it.
   */
  readonly shirt: string;
  /**
   * Picks the shape behind the head as well as the one in front of it.
   */
  readonly hairStyle: HairStyle;
  readonly faceExtra: FaceExtra;
}

/**
 * The three colours are all strings, so the compiler does not notice a wrong order: skin, hair,
 * shirt.
 */
const preset = (
  id: string,
  background: AvatarPreset['background'],
  [skin, hair, shirt]: readonly [string, string, string],
  hairStyle: HairStyle,
  faceExtra: FaceExtra = 'none',
): AvatarPreset => ({ id, background, skin, hair, shirt, hairStyle, faceExtra });

/**
 * The hair colour counts even where no hair shows: "h-bald-beard" uses it for the beard, and
 * "h-hijab-teal" for the scarf. Each id occurs once; keep it so when adding a face.
 */
export const avatarPresets: readonly AvatarPreset[] = [
  preset('h-dev', ['#d8f3e6', '#9bd9be'], ['#f7cda3', '#2b2722', '#334e68'], 'short', 'glasses'),
  preset('h-ponytail', ['#d6ecfb', '#9bcbf0'], ['#f7cda3', '#d9a441', '#2e90fa'], 'ponytail'),
  preset('h-curly', ['#fce0dc', '#f4aba0'], ['#af6a3c', '#2b2722', '#f2766b'], 'curly'),
  preset('h-buzz', ['#fbefcf', '#eccb7e'], ['#855030', '#2b2722', '#d99a2b'], 'buzz'),
  preset('h-bob-glasses', ['#e0e3fb', '#b3bbf0'], ['#f0bd93', '#2b2722', '#4338ca'], 'bob', 'glasses'),
  preset('h-beard', ['#fcefd2', '#f2d086'], ['#d79a68', '#4a3527', '#0ba66b'], 'short', 'beard'),
  preset('h-mustache', ['#d6ecfb', '#a8d2f2'], ['#d79a68', '#2b2722', '#d99a2b'], 'sidePart', 'mustache'),
  preset('h-long', ['#eaddfb', '#c9aef0'], ['#f0bd93', '#8a3b2a', '#7c3aed'], 'long'),
  preset('h-bun', ['#fbe0e6', '#f2afbf'], ['#f7cda3', '#6e4a2c', '#8c3b4a'], 'bun'),
  preset('h-long-emerald', ['#d8f3e6', '#9bd9be'], ['#d79a68', '#4a3527', '#0ba66b'], 'long', 'glasses'),
  preset('h-saltpepper', ['#e6eaf0', '#bfc8d6'], ['#d79a68', '#6b7280', '#1f3a5f'], 'sidePart', 'beard'),
  preset('h-bald-beard', ['#e2e8f0', '#b8c2d2'], ['#d79a68', '#4a3527', '#475569'], 'bald', 'beard'),
  preset('h-hijab-teal', ['#d2f0ec', '#98d9d0'], ['#f0bd93', '#0e9f8e', '#0e7490'], 'hijab'),
  preset('h-hijab-rose', ['#fbe0e6', '#f2afbf'], ['#f0bd93', '#e05a7a', '#e05a7a'], 'hijab'),
  preset('h-hijab-plum', ['#eaddfb', '#c9aef0'], ['#af6a3c', '#7c3aed', '#5b21b6'], 'hijab', 'glasses'),
  preset('h-gray', ['#e2e8f0', '#bfc8d6'], ['#f7cda3', '#bfc4cc', '#334e68'], 'short', 'mustache'),
  preset('h-silver-glasses', ['#ddeef6', '#afcfe6'], ['#f0bd93', '#e3e7ec', '#44607a'], 'sidePart', 'glasses'),
  preset('h-silver-beard', ['#f0ece2', '#d2c9b4'], ['#d79a68', '#e3e7ec', '#6b4f3a'], 'bald', 'beardGlasses'),
  preset('h-hijab-silver', ['#edeff3', '#c8cfda'], ['#f7cda3', '#b9c0cc', '#8a93a3'], 'hijab', 'glasses'),
];
