// A name for each due of a list. A building may charge twice on one day, so its record and day are not enough.
import { dayNumber } from '#core/model/day-number.ts';
import type { DueEntry } from '#core/model/due.ts';

export function keyed(dues: readonly DueEntry[]): readonly { readonly key: string; readonly due: DueEntry }[] {
  const times = new Map<string, number>();
  return dues.map((due) => {
    const name = `${due.kind} ${due.id} ${dayNumber(due.date)}`;
    times.set(name, (times.get(name) ?? 0) + 1);
    return { key: `${name} ${times.get(name)}`, due };
  });
}
