// Where the money could come from when an account lacks some of what will be taken from it. Sums are in rials.
import type { CategoryCost } from '#core/model/advice/category-costs.ts';
import type { Step } from '#core/model/story-steps.ts';

export interface Gap {
  readonly missing: number;
  /** Until the first due; 0 when it is today or late. */
  readonly daysLeft: number;
  /** Day of the month, from 1 on. */
  readonly dayOfMonth: number;
  /** What the other accounts can spare: their own dues of this week are not in it. */
  readonly spare: readonly { readonly id: string; readonly name: string; readonly rials: number }[];
  readonly costs: readonly CategoryCost[];
  readonly nameOf: (categoryId: string | null) => string;
  readonly assets: number;
}

const most = 3;
/** A smaller part of the gap is no help. */
const leastShare = 0.2;

export function waysToCover({ missing, daysLeft, dayOfMonth, spare, costs, nameOf, assets }: Gap): readonly Step[] {
  if (missing <= 0) return [];
  const days = Math.max(daysLeft, 1);
  const helps = (rials: number) => rials >= missing * leastShare;

  const [account] = spare.toSorted((a, b) => b.rials - a.rials);
  const movable = Math.min(account?.rials ?? 0, missing);
  const isEnough = movable >= missing;
  const move: Step[] = account && helps(movable) ? [{ kind: 'move', rials: movable, account, isEnough }] : [];

  const want = costs.find(({ isWant, thisMonth, categoryId }) => isWant && thisMonth > 0 && categoryId);
  const perDay = want ? Math.min(want.thisMonth / dayOfMonth, missing / days) : 0;
  const trim: Step[] =
    want && helps(perDay * days)
      ? [
          {
            kind: 'trim',
            rials: perDay * days,
            perDay,
            days,
            usual: want.usual || want.thisMonth,
            category: { id: want.categoryId!, name: nameOf(want.categoryId) },
          },
        ]
      : [];
  return [
    ...(isEnough ? [...move, ...trim] : [...trim, ...move]),
    ...(assets >= missing ? [{ kind: 'asset', rials: assets } as const] : []),
    { kind: 'ask', rials: missing } as const,
  ].slice(0, most);
}
