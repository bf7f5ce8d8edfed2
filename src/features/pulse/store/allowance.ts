// What a day may cost until the next income, with the sentence and the figures that explain it.
import { atom } from 'jotai';
import type { ExplainRow } from '#core/model/explanation.ts';
import { wordingProvider } from '#features/reports/index.ts';
import { hasAllowance } from '../logic/pulse.ts';
import { allowanceSentence, explainPulse } from '../logic/pulse-texts.ts';
import { pulseProvider } from './pulse.ts';

export interface Allowance {
  readonly rials: number;
  readonly text: string;
  readonly rows: readonly ExplainRow[];
}

/** Undefined while nothing can be promised. */
export const dayAllowanceProvider = atom((get): Allowance | undefined => {
  const pulse = get(pulseProvider);
  if (!pulse || !hasAllowance(pulse) || pulse.perDay.rials <= 0) return;
  const wording = get(wordingProvider);
  const { rows } = explainPulse(pulse, wording, []);
  return { rials: pulse.perDay.rials, text: allowanceSentence(pulse, wording).text, rows };
});
