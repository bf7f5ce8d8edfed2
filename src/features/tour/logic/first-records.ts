// The chapters that come by themselves with the first record of a kind, by what begins it.
import type { TourKey } from '#core/navigation/tour-keys.ts';

export const firstRecordTours: Readonly<Partial<Record<TourKey, string>>> = {
  'aghsat.cta.create': 'aghsat',
  'budget.cta.create': 'budgets',
  'building.cta.create': 'buildings',
  'chek.cta.create': 'chek',
  'daraei.cta.create': 'daraei',
  'hadaf.cta.create': 'hadaf',
  'hesab.cta.create': 'bank-accounts',
  'recurring.cta.create': 'recurring',
  'transaction.cta.create': 'transactions',
};

/** The name by which the server keeps that a chapter was offered. */
export const tourHint = (id: string) => `tour.${id}`;
