/*
 * Catalogue pages for the look of the app: the palette's colours, the text styles, and the grounds
 * and shadows. The swatches are drawn from the keys of the palette table, so a new token appears
 * by itself, while text styles, grounds and shadows are listed by hand and must be added here.
 */
import { useTexts } from '#core/state/language.ts';
import { type ColorToken, colorOf, lightColors } from './palette.ts';

/** The whole palette: `colorOf('success')` in styles, `text-success` or `bg-success` in classes. */
export const Colours = () => (
  <ul className="grid grid-cols-2 gap-8 text-label-small" dir="ltr">
    {(Object.keys(lightColors) as ColorToken[]).map((token) => (
      <li className="flex min-w-0 items-center gap-8" key={token}>
        <span className="size-24 shrink-0 rounded-8 border border-outline" style={{ background: colorOf(token) }} />
        <span className="truncate">{token}</span>
      </li>
    ))}
  </ul>
);

/**
 * Names are written out whole because Tailwind finds classes by reading the source as text; a name
 * joined from pieces would get no style.
 */
const textStyles = [
  'text-display',
  'text-display-medium',
  'text-display-small',
  'text-headline-large',
  'text-headline',
  'text-headline-small',
  'text-title',
  'text-title-medium',
  'text-title-small',
  'text-body-large',
  'text-body',
  'text-caption',
  'text-label',
  'text-label-medium',
  'text-label-small',
];

/**
 * Each name serves as both the class of the sample and its label. The sample follows the chosen
 * language, so a style can be judged in each script, while the label stays left to right.
 */
export const TextStyles = () => {
  const t = useTexts();
  return (
    <ul className="flex flex-col gap-8">
      {textStyles.map((style) => (
        <li key={style}>
          <span className={`block ${style}`}>
            {t('خرج این ماه ۱۲٪ کمتر شد', 'Spending fell by 12%', 'انخفض الإنفاق ١٢٪')}
          </span>
          <span className="block text-label-small text-text-muted" dir="ltr">
            {style}
          </span>
        </li>
      ))}
    </ul>
  );
};

/**
 * These grounds and shadows are no tokens of the palette table, so `Colours` does not show them.
 */
export const GroundsAndShadows = () => (
  <div className="grid grid-cols-2 gap-16 text-label-small" dir="ltr">
    <span className="rounded-16 bg-brand p-16 text-on-hero">bg-brand</span>
    <span className="rounded-16 bg-hero p-16 text-on-hero">bg-hero</span>
    <span className="rounded-16 bg-surface p-16 shadow-card">shadow-card</span>
    <span className="rounded-16 bg-surface p-16 shadow-raised">shadow-raised</span>
  </div>
);
