// What home asks about the household: first what is missing, then whether a rent that was told is to be counted.
import { atom } from 'jotai';
import { factsProvider } from '#core/live/facts.ts';
import { roundedOrNull } from '#core/model/json.ts';
import { type FactsQuestion, factsQuestionProvider } from './facts-question.ts';
import { isRentPlannedProvider, rentDeclinedProvider } from './rent-payment.ts';

export type HomeQuestion = FactsQuestion | { readonly kind: 'rent'; readonly tomans: number };

const rentQuestionProvider = atom((get): HomeQuestion | null => {
  if (get(rentDeclinedProvider) || get(isRentPlannedProvider) !== false) return null;
  const factOf = (name: string) => get(factsProvider).value?.find(({ key }) => key === name)?.value;
  const tomans = roundedOrNull(factOf('ejare_amount')) ?? 0;
  return tomans > 0 && (factOf('housing_status') ?? 'tenant') === 'tenant' ? { kind: 'rent', tomans } : null;
});

export const homeQuestionProvider = atom((get) => get(factsQuestionProvider) ?? get(rentQuestionProvider));
