// What a day may cost until the next income, with the sentence and the figures that explain it.
import { atom } from 'jotai';
import { mayCostADay, spendingAnswer } from '#core/model/advice/may-spend.ts';
import type { ExplainRow } from '#core/model/explanation.ts';
import { wordingProvider } from '#features/reports/index.ts';
import { explainPulse } from '../logic/pulse-texts.ts';
import { pulseProvider } from './pulse.ts';

export interface Allowance {
  readonly rials: number;
  readonly text: string;
  readonly rows: readonly ExplainRow[];
}

/** Undefined while nothing can be promised. */
export const dayAllowanceProvider = atom((get): Allowance | undefined => {
  const pulse = get(pulseProvider);
  const rials = pulse ? mayCostADay(pulse) : null;
  if (!pulse || rials === null) return;
  const wording = get(wordingProvider);
  const { month, day } = spendingAnswer(pulse, wording);
  const { rows } = explainPulse(pulse, wording, []);
  return { rials, text: (day ?? month).text, rows };
});
