// A line of mixed directions in the order in which it is drawn.
import bidiFactory from 'bidi-js';

const bidi = bidiFactory();

export interface VisualRun {
  readonly text: string;
  /** Where it begins in the line. */
  readonly start: number;
  readonly level: number;
}

export const levelsOf = (text: string, rtl: boolean): Uint8Array =>
  bidi.getEmbeddingLevels(text, rtl ? 'rtl' : 'ltr').levels;

/** The parts of a line that run in one direction, from left to right. Each character has its level: odd runs leftwards. */
export function visualRuns(text: string, levels: Uint8Array): readonly VisualRun[] {
  const runs: VisualRun[] = [];
  for (let start = 0, at = 1; at <= text.length; at++) {
    if (at < text.length && levels[at] === levels[start]) continue;
    runs.push({ text: text.slice(start, at), start, level: levels[start]! });
    start = at;
  }
  // What lies deeper is turned more often.
  for (let level = Math.max(0, ...runs.map((run) => run.level)); level > 0; level--) {
    for (let start = 0; start < runs.length; start++) {
      if (runs[start]!.level < level) continue;
      let end = start + 1;
      while (end < runs.length && runs[end]!.level >= level) end++;
      runs.splice(start, end - start, ...runs.slice(start, end).reverse());
      start = end;
    }
  }
  return runs;
}
