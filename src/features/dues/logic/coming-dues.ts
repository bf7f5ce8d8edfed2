// What falls due in the days to come, with all that is late.
import { type DueEntry, daysUntilDue, overdueText } from '#core/model/due.ts';
import type { When } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';

export const duesWithin = (dues: readonly DueEntry[], days: number, today: When): readonly DueEntry[] =>
  dues.filter((due) => daysUntilDue(due, today) <= days);

export interface DueSection {
  readonly title: string;
  readonly dues: readonly DueEntry[];
}

/** What is late stands together at the top, then comes day after day. */
export function sectionsOfDues(dues: readonly DueEntry[], today: When, t: Texts): readonly DueSection[] {
  const days = Map.groupBy(dues, (due) => Math.max(daysUntilDue(due, today), -1));
  return [...days].sort(([a], [b]) => a - b).map(([day, list]) => ({ title: dayTitle(t, day), dues: list }));
}

function dayTitle(t: Texts, day: number): string {
  if (day < 0) return overdueText(t);
  if (day === 0) return t(...words.today);
  if (day === 1) return t('فردا', 'Tomorrow', 'غدًا');
  return t(`${day} روز دیگر`, `In ${day} days`, `بعد ${day} يوم`);
}
