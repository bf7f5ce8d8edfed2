// What is worth telling of a period, the most telling first.
import type { MomentTone, ScrollMomentKind } from '#core/model/enums.ts';
import { isFresh, leadingCategory } from './chapters.ts';
import type { JudgedFigures, LivelyDay } from './judged-figures.ts';

/**
 * What each kind carries besides its kind and score; the keys have to match the kinds of moments.
 */
interface Facts {
  deficit: { readonly gap: number };
  savingsRate: { readonly share: number; readonly left: number };
  spendUp: { readonly change: number; readonly before: number };
  spendDown: { readonly change: number; readonly before: number };
  concentration: { readonly categoryId: string | null; readonly share: number; readonly amount: number };
  bigDay: LivelyDay;
  rhythm: { readonly perMonth: number; readonly count: number };
}

/**
 * One member per kind, joined to a union, so that a check of the kind also tells which figures are
 * there.
 */
export type Moment = {
  [K in ScrollMomentKind]: { readonly kind: K; readonly score: number } & Facts[K];
}[ScrollMomentKind];

export const momentTones: Readonly<Record<ScrollMomentKind, MomentTone>> = {
  deficit: 'negative',
  savingsRate: 'gold',
  spendUp: 'negative',
  spendDown: 'positive',
  concentration: 'warning',
  bigDay: 'info',
  rhythm: 'info',
};

const daysOfMonth = 30;

/**
 * Each kind has its own range of scores, and those decide what survives the limit. A dear day has
 * 3 and a deficit 2; a change of 0.12 gets 1.12 and so goes before a saved share of 0.3 with 1.1.
 * Rhythm, at 0.3, comes last.
 */
export function momentsOf(figures: JudgedFigures, limit = 4): readonly Moment[] {
  const { count, begunDays, says } = figures;
  if (count === 0) return [];
  const moments: Moment[] = [];
  if (says.beyond !== null) moments.push({ kind: 'deficit', score: 2, gap: says.beyond });
  const left = says.praisedLeft;
  if (left && left.share >= 0.15) moments.push({ kind: 'savingsRate', score: left.share + 0.8, ...left });
  const change = says.more ?? says.less;
  // More and less are told apart by which of them is set, so the size can drop its sign.
  const size = Math.abs(change?.share ?? 0);
  if (change && size >= 0.08) {
    const kind = says.more ? 'spendUp' : 'spendDown';
    moments.push({ kind, score: Math.min(size, 1) + 1, change: size, before: change.before });
  }
  const top = leadingCategory(figures);
  if (top && top.share >= 0.35 && !isFresh(figures))
    moments.push({ kind: 'concentration', score: top.share + 0.6, ...top });
  const bigDay = bigDayOf(figures);
  if (bigDay) moments.push({ kind: 'bigDay', score: 3, ...bigDay });
  // Nobody logged anything before they came.
  const lived = begunDays / daysOfMonth;
  // Takes 60 begun days and 20 transactions: 45 transactions in 90 days make 15 a month.
  if (lived >= 2 && count >= 20) moments.push({ kind: 'rhythm', score: 0.3, perMonth: count / lived, count });
  // Sorting is stable: a deficit stays ahead of a change that also scores 2.
  return moments.sort((a, b) => b.score - a.score).slice(0, limit);
}

/** Of several days that cost as much as three others, the latest. */
const bigDayOf = ({ livelyDays }: JudgedFigures) =>
  livelyDays.findLast((day) => day !== undefined && day.amount >= 3 * day.usualDay);
