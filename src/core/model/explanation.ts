// Why a figure is what it is: one sentence and the numbers behind it, as finished texts.
import type { BiteTone } from './enums.ts';

export interface ExplainRow {
  readonly label: string;
  readonly value: string;
}

export interface Explanation {
  readonly text: string;
  readonly tone: BiteTone;
  readonly rows: readonly ExplainRow[];
  readonly emoji?: string;
}
