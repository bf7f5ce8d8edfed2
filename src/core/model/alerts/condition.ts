// When an alert is met: at its threshold or past it, or so many percent away from where the value stood.
import { readAmount } from '../money.ts';
import type { Hoshdar } from '../records/hoshdar.ts';

export const isRelative = (condition: string): boolean => condition === 'roshd' || condition === 'oft';

/** Whether a value that is looked for from above or from below is there. */
export const isPast = (condition: string, value: number, threshold: number): boolean =>
  condition === 'kamtar' ? value <= threshold : value >= threshold;

/** Whether the value went so many percent up or down. */
export function hasMoved(condition: string, value: number, base: number, percent: number): boolean {
  const way = condition === 'oft' ? base - value : value - base;
  return base !== 0 && way > 0 && way * 100 >= percent * Math.abs(base);
}

export const isTriggered = ({ faal, vaziat }: Hoshdar): boolean => faal && vaziat === 'shellik_shode';

/** A single word was promised and given. */
export const isSpent = ({ faal, tekrar, tedadShellik }: Hoshdar): boolean =>
  !faal && tekrar === 'yek_bar' && tedadShellik > 0;

/** How far the value is on its way to the threshold, from 0 to 1; null where that says nothing. */
export function progressOf({ shart, astane, akharinMeghdar, akharinMeghdarAt }: Hoshdar): number | null {
  const [threshold, value] = [readAmount(astane), readAmount(akharinMeghdar)];
  if (isRelative(shart) || !akharinMeghdarAt || threshold <= 0 || value < 0) return null;
  const ratio = shart === 'kamtar' ? threshold / value : value / threshold;
  return Number.isFinite(ratio) ? Math.min(ratio, 1) : null;
}
