// What the person still owes in buildings, and when it falls due.
import { atom } from 'jotai';
import { selectAtom } from 'jotai/utils';
import { dueOfCharge } from '#core/model/dues.ts';
import { chargesToldByRulesProvider } from '#core/money/advice.ts';
import type { DuesOfFeature } from '#core/navigation/index.ts';
import { sumOfCharges } from '../logic/charges.ts';
import { ownChargesProvider } from './buildings.ts';

/**
 * Only 'pending' charges count, so one whose payment awaits confirmation is in neither the count
 * nor the sum. Before any answer both come from an empty list.
 */
export const openChargesProvider = atom((get) => {
  const open = (get(ownChargesProvider).value ?? []).filter(({ status }) => status === 'pending');
  return { count: open.length, sum: sumOfCharges(open) };
});

export const buildingDuesProvider = atom((get): DuesOfFeature => {
  const { value: charges, error } = get(ownChargesProvider);
  // Without charges this gives 'failed' after an error and undefined while there is none yet, so
  // waiting is not mistaken for owing nothing.
  if (!charges) return error && 'failed';
  if (charges.length === 0) return [];
  const toldByRules = get(chargesToldByRulesProvider);
  // Undefined here is not an empty set: going on would list charges that the rules may already
  // tell about.
  if (!toldByRules) return;
  return charges.flatMap((charge) => {
    const due = dueOfCharge(charge);
    if (!due || toldByRules.has(charge.id)) return [];
    const detail = charge.unit?.building?.name;
    return { ...due, ...(detail && { detail }), opens: `/app/buildings/${encodeURIComponent(due.id)}` };
  });
});

/** An answer that says nothing new sets nobody calculating. */
export const buildingBooksProvider = selectAtom(
  ownChargesProvider,
  ({ value }) => ({ charges: value ?? [] }),
  (one, other) => JSON.stringify(one) === JSON.stringify(other),
);
