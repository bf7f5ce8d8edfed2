// How people are asked whether they like the app: what the office settles, and what a person answered so far.
import { dayMs } from './day-number.ts';
import { docOf, wholeOrZero } from './json.ts';
import { date, flag, id, int, intOrNull, record, text, textOr } from './record.ts';

const usual = {
  /** Days from the first start until the app asks by itself. */
  ruzhaPasAzNasb: 7,
  /** So many starts of the app come first. */
  hadeAghalBazShodan: 5,
  /** From so many stars on a person is content. */
  astaneMosbat: 4,
  /** Days until it asks again. */
  ruzhaTaAskBad: 14,
  /** It asks nobody more often. */
  saghfPorsesh: 3,
};
export type RatingPolicy = Readonly<typeof usual>;

/** What is missing, or no whole number from 0 on, is as usual. */
export function readRatingPolicy(value: unknown): RatingPolicy {
  const given = docOf(value);
  const settled = Object.entries(usual).map(([name, fallback]) => {
    const text = String(given[name] ?? '').trim();
    return [name, /^\d+$/.test(text) ? wholeOrZero(text) : fallback];
  });
  return Object.fromEntries(settled);
}

/** One for each person whom the app ever asked; the id is theirs. */
export const AppRating = record('AppRating', {
  id,
  setare: intOrNull,
  nazar: text,
  /** Where the support team answers what the person wrote. */
  conversationId: text,
  dargah: textOr(''),
  appVersion: textOr(''),
  platform: textOr(''),
  answeredAt: date,
  storeOpenedAt: date,
  /** How often the app asked by itself, and when it last did. */
  porside: int(),
  porsideAt: date,
  digarNapors: flag(),
});
export type AppRating = ReturnType<typeof AppRating.read>;

/** What the office may settle: the least and the most of each number. */
export const policyLimits: Readonly<Record<keyof RatingPolicy, readonly [least: number, most: number]>> = {
  ruzhaPasAzNasb: [0, 365],
  hadeAghalBazShodan: [0, 1000],
  astaneMosbat: [1, 5],
  ruzhaTaAskBad: [1, 365],
  saghfPorsesh: [1, 20],
};
export const policyFields = Object.keys(policyLimits) as readonly (keyof RatingPolicy)[];

/** The policy as the office edits it, with whether anybody is asked at all. */
export const RatingSettings = record('RatingSettings', {
  faal: flag(true),
  ruzhaPasAzNasb: int(usual.ruzhaPasAzNasb),
  hadeAghalBazShodan: int(usual.hadeAghalBazShodan),
  astaneMosbat: int(usual.astaneMosbat),
  ruzhaTaAskBad: int(usual.ruzhaTaAskBad),
  saghfPorsesh: int(usual.saghfPorsesh),
});
export type RatingSettings = ReturnType<typeof RatingSettings.read>;

export function mayAskToRate(rating: AppRating, policy: RatingPolicy, now: number): boolean {
  const { digarNapors, setare, porside, porsideAt } = rating;
  if (digarNapors || setare !== null || porside >= policy.saghfPorsesh) return false;
  return porsideAt === null || now - Date.parse(porsideAt) >= policy.ruzhaTaAskBad * dayMs;
}
