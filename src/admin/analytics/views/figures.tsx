// Figures with their change, as tiles in a grid, and the sheet in which each says what it means.
import type { ReactNode } from 'react';
import type { TextTriple } from '#core/model/language.ts';
import { useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { FactList } from '#core/ui/cards/fact-list.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import type { ReadableColor } from '#core/ui/theme/palette.ts';
import { FigureTile, TileGrid } from '../../common/index.ts';
import { type FigureKind, figureText, type Writing } from '../logic/figure-text.ts';
import { daysText, earlierName, earlierTitle } from '../logic/period.ts';
import type { Metric, Span } from '../logic/reports.ts';

/**
 * Gathers the translator, the language and the result of useMoney into the one object that
 * figureText takes, so tiles, sheets and charts write a number alike. It calls three hooks, so it
 * may run only at the top level of a component or of another hook.
 */
export function useWriting(): Writing {
  const [t, language, money] = [useTexts(), useLanguage(), useMoney()];
  return { t, language, money };
}

/** Keeps the parts of a figure together, also within a line of the other direction. */
export const Figure = ({ children, className = '' }: { children: string; className?: string }) => (
  <bdi className={`font-bold ${className}`}>{children}</bdi>
);

/**
 * The title and explanation stay as triples here and are spread into t when drawn, so a list of
 * figures needs no language of its own. The metric holds both the current and the previous value,
 * and kind decides how each of them is written.
 */
export interface ComparedFigure {
  readonly title: TextTriple;
  readonly explanation: TextTriple;
  readonly metric: Metric;
  readonly kind: FigureKind;
  /** Its rise is bad news. */
  readonly lowerIsBetter?: true;
}

/**
 * Writes the current value only; the previous one appears in the sheet that showFigure opens.
 */
export const figureOf = ({ kind, metric }: ComparedFigure, writing: Writing) => figureText(kind, metric.value, writing);

/** What the figure means, and what it was before. */
export const showFigure = (figure: ComparedFigure, window: Span) =>
  void showAppSheet(() => <FigureSheet figure={figure} window={window} />);

/**
 * Calls useWriting itself, so showFigure has to pass on only the figure and its window. Beneath
 * the two rows, a note appears when deltaPct is null although the current value is above zero, to
 * explain why no growth is given. With a current value of 0 there is no growth to explain, so the
 * note stays away.
 */
function FigureSheet({ figure, window }: { figure: ComparedFigure; window: Span }) {
  const writing = useWriting();
  const { t, language } = writing;
  const { title, explanation, metric, kind } = figure;
  // A triple in the order of t's arguments, so each sentence below takes the name in its own
  // language: index 0 Persian, 1 English, 2 Arabic.
  const earlier = earlierName(window);
  // Both rows go through the same kind, which keeps the two values comparable, and each name
  // carries its own dates.
  const row = (name: string, value: number, from: string | null, to: string | null) =>
    [
      `${name} (${daysText(from, to, t, language)})`,
      <Figure key={name}>{figureText(kind, value, writing)}</Figure>,
    ] as const;
  return (
    <AppSheetFrame title={t(...title)}>
      <div className="flex flex-col gap-16">
        <p className="text-body text-text-secondary">{t(...explanation)}</p>
        <FactList
          rows={[
            row(t('این بازه', 'This period', 'هذه الفترة'), metric.value, window.from, window.to),
            row(t(...earlierTitle(window)), metric.previous, window.prevFrom, window.prevTo),
          ]}
        />
        {metric.deltaPct === null && metric.value > 0 && (
          <p className="text-caption text-text-muted">
            {t(
              `در ${earlier[0]} چیزی ثبت نشده بود، پس درصد رشد معنا ندارد.`,
              `There was nothing recorded in ${earlier[1]}, so a growth percentage is meaningless.`,
              `لم يُسجَّل شيء في ${earlier[2]}، لذا لا معنى لنسبة النمو.`,
            )}
          </p>
        )}
      </div>
    </AppSheetFrame>
  );
}

/**
 * Takes finished strings, unlike ComparedFigure, so the caller translates and formats before
 * calling explainFigure. The labels in rows double as React keys and must differ from each other.
 * Empty rows and a missing or empty note draw nothing.
 */
export interface ExplainedFigure {
  readonly title: string;
  readonly headline: string;
  readonly explanation: string;
  readonly rows: readonly (readonly [label: string, value: string])[];
  readonly note?: string | undefined;
}

/** What the figure means, and the counts behind it. */
export const explainFigure = ({ title, headline, explanation, rows, note }: ExplainedFigure) =>
  void showAppSheet(() => (
    <AppSheetFrame title={title}>
      <div className="flex flex-col gap-12">
        <p className="text-headline font-black">
          <bdi>{headline}</bdi>
        </p>
        <p className="text-body text-text-secondary">{explanation}</p>
        {rows.length > 0 && <FactList rows={rows.map(([label, value]) => [label, <bdi key={label}>{value}</bdi>])} />}
        {note && <p className="text-caption text-text-muted">{note}</p>}
      </div>
    </AppSheetFrame>
  ));

/**
 * Extends ComparedFigure so that one object both draws the tile and feeds the sheet behind it.
 */
export interface MetricLine extends ComparedFigure {
  readonly icon: IconName;
  readonly tone: ReadableColor;
  readonly caption?: string | undefined;
}

/**
 * The one window applies to each of the lines: it decides whether changes are shown and supplies
 * the dates in the sheet.
 */
interface MetricTilesProps {
  lines: readonly MetricLine[];
  window: Span;
  /** One more tile of its own. */
  children?: ReactNode;
}

/** Tiles that each open what they mean. */
export function MetricTiles({ lines, window, children }: MetricTilesProps) {
  // A tile gets its metric as change only if the window is sufficient; otherwise it shows the bare
  // value, though pressing it still opens both values. The English title is the key, so it
  // survives a change of language but must be unique among the lines.
  const writing = useWriting();
  const { t } = writing;
  return (
    <TileGrid>
      {lines.map((line) => (
        <FigureTile
          caption={line.caption}
          change={window.sufficient ? line.metric : undefined}
          icon={line.icon}
          key={line.title[1]}
          lowerIsBetter={line.lowerIsBetter}
          onPress={() => showFigure(line, window)}
          title={t(...line.title)}
          tone={line.tone}
          value={figureOf(line, writing)}
        />
      ))}
      {children}
    </TileGrid>
  );
}
