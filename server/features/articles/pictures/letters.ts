// The letters of the app's font as outlines.
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import * as harfbuzz from 'harfbuzzjs';
import { levelsOf, visualRuns } from '#core/model/visual-runs.ts';
import type { Outline, Point } from './raster.ts';

/**
 * Handed to drawGlyph as its data, and filled by the functions that openFont sets.
 */
interface Drawing {
  readonly outlines: Point[][];
}

interface PlacedLetter {
  readonly outlines: readonly Outline[];
  /** Where its text begins in the line. */
  readonly at: number;
}

/**
 * So many straight pieces stand for one curve. More are smoother and give the raster more edges to
 * cross.
 */
const curveSteps = 6;

/**
 * Nothing is set for closing an outline, as an Outline closes itself.
 */
function openFont() {
  const path = createRequire(import.meta.url).resolve('vazirmatn/fonts/ttf/Vazirmatn-Bold.ttf');
  // The copy makes sure that the buffer holds exactly the file: the buffer behind what Node reads
  // may be larger than its content.
  const face = new harfbuzz.Face(new harfbuzz.Blob(new Uint8Array(readFileSync(path)).buffer));
  const draw = new harfbuzz.DrawFuncs();
  const last = (data: unknown) => (data as Drawing).outlines.at(-1)!;
  draw.setMoveToFunc((x, y, data) => void (data as Drawing).outlines.push([[x, y]]));
  draw.setLineToFunc((x, y, data) => void last(data).push([x, y]));
  draw.setQuadraticToFunc((cx, cy, x, y, data) => {
    const outline = last(data);
    const [fromX, fromY] = outline.at(-1)!;
    // Begins at 1, because the starting point already stands in the outline. Halfway, at step 3,
    // the start, the middle and the end weigh 0.25, 0.5 and 0.25.
    for (let step = 1; step <= curveSteps; step++) {
      const [t, rest] = [step / curveSteps, 1 - step / curveSteps];
      const [start, middle, end] = [rest * rest, 2 * rest * t, t * t];
      outline.push([start * fromX + middle * cx + end * x, start * fromY + middle * cy + end * y]);
    }
  });
  return { font: new harfbuzz.Font(face), draw, unit: face.upem };
}

/**
 * Opened with the first text and then kept, so the font is read and parsed once.
 */
let opened: ReturnType<typeof openFont> | undefined;

/** One line, read from the right, that ends at x = 0 and stands on y = 0. */
export function lettersOf(text: string, size: number): readonly PlacedLetter[] {
  opened ??= openFont();
  const { font, draw, unit } = opened;
  const scale = size / unit;
  const letters: { outlines: Point[][]; at: number }[] = [];
  let right = 0;
  // The runs are set side by side from left to right. Shaping gives the letters of a run in that
  // order too, also for right-to-left text, so adding up the advances is enough.
  for (const run of visualRuns(text, levelsOf(text, true))) {
    const buffer = new harfbuzz.Buffer();
    buffer.addText(run.text);
    buffer.guessSegmentProperties();
    // After the guess, so that the level of the run decides and not what its letters suggest.
    buffer.setDirection(run.level % 2 === 1 ? harfbuzz.Direction.RTL : harfbuzz.Direction.LTR);
    harfbuzz.shape(font, buffer);
    const positions = buffer.getGlyphPositions();
    for (const [place, { codepoint, cluster }] of buffer.getGlyphInfos().entries()) {
      const { xAdvance, xOffset, yOffset } = positions[place]!;
      const drawing: Drawing = { outlines: [] };
      // Without a drawing of its own a sign leaves no empty box behind.
      if (codepoint !== 0) font.drawGlyph(codepoint, draw, drawing);
      const from = right;
      // In a font y grows upwards, in a picture downwards; hence the minus.
      letters.push({
        at: run.start + cluster,
        outlines: drawing.outlines.map((outline) =>
          outline.map(([x, y]) => [(from + xOffset + x) * scale, -(yOffset + y) * scale]),
        ),
      });
      // Still in units of the font. A sign without a drawing takes its room all the same.
      right += xAdvance;
    }
  }
  const width = right * scale;
  return letters.map(({ at, outlines }) => ({
    at,
    outlines: outlines.map((one) => one.map(([x, y]) => [x - width, y])),
  }));
}
