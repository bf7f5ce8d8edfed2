// What the counts of errors say together.
import type { Errors } from './reports.ts';

const percentOf = (part: number, whole: number) => (whole > 0 ? (100 * part) / whole : 0);

export const serverErrorPercent = ({ summary: { s5xx, requests } }: Errors) => percentOf(s5xx, requests);
export const refusedPercent = ({ summary: { s4xx, requests } }: Errors) => percentOf(s4xx, requests);

/** Answers with 5xx of which nobody knows why; 0 for as few as are counted apart by the second in which they came. */
export function unexplainedErrors({ summary: { s5xx }, series }: Errors): number {
  const explained = series.reduce((sum, { server, panic }) => sum + server + panic, 0);
  const missing = s5xx - explained;
  return missing > Math.max(2, s5xx * 0.05) ? missing : 0;
}
