// Every colour of the app, light and dark. The style sheet palette.css is written from this table (its test does it),
// and what paints for itself (charts, gradients, accent tones) reads the colours here.

const table = {
  primary: ['#0ba66b', '#3ee0ca'],
  primaryHover: ['#0a9460', '#6ff0de'],
  primaryDeep: ['#05734a', '#22c9b3'],
  primarySoft: ['#e6f7ef', '#3ee0ca24'],
  primarySubtle: ['#f1fbf6', '#3ee0ca17'],
  onPrimary: ['#ffffff', '#062622'],
  secondary: ['#12b76a', '#2bbfae'],
  link: ['#0a9460', '#6ff0de'],
  background: ['#faf8f5', '#0e0e10'],
  backgroundAlt: ['#eef1f6', '#121214'],
  surface: ['#ffffff', '#1a1a1e'],
  surfaceMuted: ['#f3f5f9', '#242429'],
  surfaceSubtle: ['#f8fafc', '#35353c'],
  surfaceOverlay: ['#ffffff', '#1c1c21eb'],
  inverseSurface: ['#0f172a', '#3a3a40'],
  fieldFill: ['#f4f7fb', '#1f1f24'],
  tagFill: ['#eaeef4', '#292930'],
  text: ['#0f172a', '#ececec'],
  textStrong: ['#0b1220', '#ffffff'],
  textMuted: ['#5b6579', '#8a8a8c'],
  textSecondary: ['#475569', '#9f9f9f'],
  textFaint: ['#98a2b3', '#7e7e81'],
  onInverse: ['#ffffff', '#f2f2f3'],
  textDisabled: ['#b6bdc9', '#5c5c5f'],
  icon: ['#475569', '#cfcfcf'],
  iconMuted: ['#98a2b3', '#8a8a8c'],
  border: ['#eceff3', '#ffffff29'],
  divider: ['#f2f4f7', '#ffffff3d'],
  outline: ['#dde1e8', '#ffffff47'],
  outlineVariant: ['#dde1e8', '#ffffff47'],
  fieldLine: ['#7d8799', '#727278'],
  focusRing: ['#05734a', '#3ee0ca'],
  success: ['#12b76a', '#34d399'],
  successSoft: ['#e7f7ef', '#34d39929'],
  successStrong: ['#04744a', '#a7f3d0'],
  warning: ['#f79009', '#fbbf24'],
  warningSoft: ['#fef4e6', '#fbbf2429'],
  warningStrong: ['#a84207', '#fde08a'],
  danger: ['#f04438', '#ff6b6b'],
  dangerSoft: ['#fdecea', '#ff6b6b29'],
  dangerStrong: ['#b42318', '#ffb4b4'],
  info: ['#2e90fa', '#60a5fa'],
  infoSoft: ['#e9f3fe', '#60a5fa29'],
  infoStrong: ['#175cd3', '#a8c8fd'],
  neutral: ['#5b6579', '#a0a0a5'],
  neutralSoft: ['#f2f4f7', '#a0a0a51f'],
  gold: ['#f0b429', '#d9ae5c'],
  goldSoft: ['#f0b42924', '#d9ae5c24'],
  goldStrong: ['#7a5b10', '#e8ce9a'],
  heroStart: ['#05673f', '#1f3b38'],
  heroEnd: ['#044a33', '#14211f'],
  onHero: ['#ffffff', '#ececec'],
  scrimLight: ['#0f172a1f', '#0000009e'],
  scrim: ['#0f172a52', '#000000b8'],
  scrimStrong: ['#0f172a7a', '#000000d6'],
  shadow: ['#10182814', '#00000066'],
} as const;

export type ColorToken = keyof typeof table;

/**
 * The shades in which a colour is read as a small text, in the light theme and in the dark. `text-danger` is written in
 * them, and what lies below a small text in `onPrimary` is filled with them; `bg-danger` stays the colour itself.
 */
export const readable = {
  primary: ['primaryDeep', 'primary'],
  secondary: ['primaryDeep', 'secondary'],
  link: ['primaryDeep', 'link'],
  success: ['successStrong', 'success'],
  warning: ['warningStrong', 'warning'],
  danger: ['dangerStrong', 'danger'],
  info: ['infoStrong', 'info'],
  gold: ['goldStrong', 'gold'],
  neutral: ['neutral', 'neutral'],
  textMuted: ['textMuted', 'textSecondary'],
  textFaint: ['textMuted', 'textSecondary'],
  iconMuted: ['textMuted', 'textSecondary'],
} as const satisfies { readonly [token in ColorToken]?: readonly [light: ColorToken, dark: ColorToken] };

export type ReadableColor = keyof typeof readable;

export type AppColors = Readonly<Record<ColorToken, string>>;

const column = (index: 0 | 1) =>
  Object.fromEntries(Object.entries(table).map(([token, colors]) => [token, colors[index]])) as AppColors;

export const lightColors = column(0);
export const darkColors = column(1);

/** The colour of a token in styles: `style={{ color: colorOf('success') }}` follows the theme by itself. */
export const colorOf = (token: ColorToken) => `var(${variableOf(token)})`;

/** The same in the shade that small texts need. */
export const readableColorOf = (token: ReadableColor) => `var(--text${variableOf(token).slice(1)})`;

/** A colour thinned to a background for itself. */
export const tintOf = (color: string, percent = 12) => `color-mix(in srgb, ${color} ${percent}%, transparent)`;

/** A colour deep enough (in the dark theme: light enough) for small texts on a tint of itself. */
export const inkOf = (color: string) => `color-mix(in srgb, ${color} 58%, ${colorOf('textStrong')})`;

const variableOf = (token: string) => `--color-${token.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)}`;

/** The style sheet that carries the palette. Registered as colours, so that a change of the theme can fade. */
export function paletteCss(): string {
  const variables = (colors: AppColors, theme: 0 | 1) => [
    ...Object.entries(colors).map(([token, color]) => `  ${variableOf(token)}: ${color};`),
    ...Object.entries(readable).map(
      ([token, shades]) => `  --text${variableOf(token).slice(1)}: ${colorOf(shades[theme])};`,
    ),
  ];
  const registered = Object.entries(lightColors).map(
    ([token, color]) =>
      `@property ${variableOf(token)} {\n  syntax: "<color>";\n  inherits: true;\n  initial-value: ${color};\n}\n`,
  );
  return [
    '/* Written from palette.ts by its test: npx vitest run palette -u */',
    '@theme static {',
    '  --color-*: initial;',
    '  --color-white: #ffffff;',
    '  --color-black: #000000;',
    ...variables(lightColors, 0),
    '}\n',
    '[data-theme="dark"] {',
    ...variables(darkColors, 1),
    '}\n',
    ...registered,
    ':root {',
    '  transition-duration: 200ms;',
    `  transition-property:\n    ${Object.keys(lightColors).map(variableOf).join(',\n    ')};`,
    '}\n',
  ].join('\n');
}
