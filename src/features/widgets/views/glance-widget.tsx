// One card of home on the phone's first screen.
import type { GlanceTone } from '#core/model/enums.ts';
import type { GlanceRecord } from '#core/model/glance.ts';
import { Amount, KeyFigure } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { nothingYetText } from './texts.ts';
import { WidgetFoot, WidgetHead, WidgetNote } from './widget-frame.tsx';

/**
 * Draws one glance from a record that is handed in whole, so nothing is read or worked out here
 * but the texts for the current language. The tone of the hero or of a row picks twice: the ink of
 * its figure and the colour of its bar. A progress of null means no bar, while 0 still draws a
 * track. The note that there is nothing yet needs hero, rows and footer all to be missing; a
 * footer alone keeps it away.
 */
const inks: Readonly<Record<GlanceTone, string>> = { good: 'text-success', bad: 'text-danger', neutral: 'text-text' };
/**
 * Colour values instead of class names, since the track takes its colour as a prop. Neutral
 * differs from the inks: the figure stays in plain text colour, its bar takes the primary one.
 */
const bars = { good: colorOf('success'), bad: colorOf('danger'), neutral: colorOf('primary') } as const;

/**
 * Rows past the third are dropped without a sign.
 */
const mostRows = 3;

export function GlanceWidget({ glance: { title, hero, progress, rows, footer } }: { glance: GlanceRecord }) {
  const t = useTexts();
  return (
    <>
      <WidgetHead title={title} />
      {!hero && rows.length === 0 && !footer && <WidgetNote text={nothingYetText(t)} />}
      {hero && (
        <div>
          <KeyFigure className={inks[hero.tone]} of="card" text={hero.value} />
          <p className="text-caption text-text-secondary">{hero.label}</p>
        </div>
      )}
      {hero && progress !== null && <ProgressTrack color={bars[hero.tone]} height={4} value={progress} />}
      {rows.slice(0, mostRows).map(({ label, value, tone, progress }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two cheques of one person may have one day
        <div className="flex flex-col gap-3 rounded-12 bg-surface-muted/60 px-10 py-6" key={place}>
          <p className="flex flex-wrap items-center gap-x-8 text-caption font-bold">
            <span className="line-clamp-2 min-w-0 flex-1 basis-[5rem]">{label}</span>
            <Amount className={inks[tone]} text={value} wraps />
          </p>
          {progress !== null && <ProgressTrack color={bars[tone]} height={4} value={progress} />}
        </div>
      ))}
      {footer && <WidgetFoot text={footer} />}
    </>
  );
}
