// One row of what the books can tell: in which facts it shows, when it holds, and for how long it is the same news.
import type { InsightTone } from '../enums.ts';
import { isoDateText, toJalali, type When } from '../jalali.ts';
import { weekStart } from '../plan/week.ts';
import { type Finder, type InsightFacts, monthKey } from './facts.ts';
import { type Insight, tell } from './insight.ts';

type Told = Omit<Parameters<typeof tell>[0], 'code' | 'tone' | 'tier'> &
  Partial<Pick<Parameters<typeof tell>[0], 'tone' | 'tier'>>;

export interface Finding {
  readonly code: string;
  readonly tone: InsightTone;
  /** 1 matters most, 7 least. */
  readonly tier: number;
  /** Whoever waves it away hears it again in the next one. Without it, it is the same as long as its `ref` is. */
  readonly lasts?: keyof typeof periods;
  /** Undefined while it does not hold. */
  readonly find: (facts: InsightFacts) => Told | readonly Told[] | undefined;
}

const periods = {
  week: (today: When) => isoDateText(weekStart(today)),
  month: monthKey,
  year: (today: When) => String(toJalali(today).year),
};

export const finderOf =
  ({ code, tone, tier, lasts, find }: Finding): Finder =>
  (facts): readonly Insight[] => {
    const period = lasts ? periods[lasts](facts.facts.today) : null;
    return [find(facts) ?? []]
      .flat()
      .map((told) => tell({ code, tone, tier, ...told, fact: { period, ...told.fact } }));
  };
