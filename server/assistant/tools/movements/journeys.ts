// "سفر شمال چقدر شد؟", "اصفهان چی؟": all that was paid on that journey, and not the house alone.
import { dayNumber } from '#core/model/day-number.ts';
import { recordedName } from '#core/model/given-names.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { spelled } from '../../words/spelling.ts';
import { ofCategory, type Picked } from './pick.ts';
import { type Entry, entriesOf, ever, type Query, sumOf } from './query.ts';
import { endsWithName } from './together.ts';

const days = 7;
const dayOf = ({ transaction }: Entry) => dayNumber(transaction.tarikh!);

interface Journey {
  readonly first: number;
  readonly last: number;
}

/** What was paid for travelling within a week is one journey. */
function journeysIn(travelled: readonly Entry[]): readonly Journey[] {
  const found: Journey[] = [];
  for (const day of travelled.map(dayOf).toSorted((a, b) => a - b)) {
    const last = found.at(-1);
    if (last && day - last.last <= days) found[found.length - 1] = { ...last, last: day };
    else found.push({ first: day, last: day });
  }
  return found;
}

const travelOf = (basis: Basis): Picked | undefined => {
  const category = [...basis.categories.values()].find(
    ({ type, name }) => type === 'hazine' && recordedName('transaction-category', name) === 'سفر',
  );
  return category && ofCategory(basis, category);
};

/** "شمال" ends "ویلای شمال", and "ویلا" does not. */
const isPlace = ({ kind, name, titles = [] }: Picked) =>
  kind === 'title' &&
  titles.some((title) => endsWithName(title, spelled(name))) &&
  titles.every((title) => spelled(title) !== spelled(name));

function journeyTo(query: Query, pick: Picked, travel: Picked): Picked | undefined {
  const { basis } = query;
  const of = (picks: readonly Picked[]) => entriesOf({ ...query, picks }, ever(basis));
  const own = of([pick]).filter(({ transaction }) => travel.fits(transaction));
  if (own.length === 0) return;
  const isOn = (journeys: readonly Journey[]) => (entry: Entry) =>
    journeys.some(({ first, last }) => dayOf(entry) >= first && dayOf(entry) <= last);
  const journeys = journeysIn(of([travel]));
  const meant = journeys.filter((journey) => own.some(isOn([journey])));
  // "شام در نقش جهان" is filed with the restaurants, and was only ever paid on a journey.
  const byTitle = Map.groupBy(of([]), ({ transaction }) => transaction.description ?? '');
  const paid = [...byTitle.values()].flatMap((all) =>
    travel.fits(all[0]!.transaction) || (all.length > 1 && all.every(isOn(journeys))) ? all : [],
  );
  const entries = paid.filter(isOn(meant));
  const ids = new Set(entries.map(({ transaction }) => transaction.id));
  return {
    ...{ kind: 'title', name: pick.name, isJourney: true, fits: ({ id }) => ids.has(id) },
    titles: [...new Set(entries.map(({ transaction }) => transaction.description ?? ''))],
  };
}

/**
 * @param isHeld one thing is held against another
 * @param isOfLast "آخرین سفر چقدر شد" is asked of all that it cost
 */
export function withJourneys(query: Query, isHeld: boolean, isOfLast: boolean): Query {
  const travel = query.flow === 'hazine' ? travelOf(query.basis) : undefined;
  if (!travel) return query;
  const picks = query.picks.map((pick) =>
    pick.journey || isPlace(pick) || (isOfLast && pick.id === travel.id)
      ? (journeyTo(query, pick, travel) ?? pick)
      : pick,
  );
  const journeys = picks.filter((pick) => pick.isJourney);
  if (journeys.length === 0) return query;
  const sum = (of: readonly Picked[]) => sumOf(entriesOf({ ...query, picks: of }, ever(query.basis)));
  // "سفر اصفهان با هتل و سوغاتی": they belong to it. "سفر شمال با بنزین" names what was not written down for it.
  const others = picks.filter(({ isJourney, kind }) => !isJourney && kind !== 'account');
  const missing = others.filter((pick) => sum([...journeys, pick]) > sum(journeys));
  if (isHeld && missing.length > 0) return { ...query, picks };
  const unsaid = missing.map(({ name }) => name).join(query.basis.t('» و «', '” and “', '» و«'));
  const kept = picks.filter((pick) => !others.includes(pick));
  return { ...query, picks: kept.map((pick) => (unsaid && pick.isJourney ? { ...pick, unsaid } : pick)) };
}

export const howMany = (entries: readonly Entry[]): number => journeysIn(entries).length;

const [apart, longest] = [200, 60];
/** "واسه عید چقدر خرج کردیم": of what comes about once a year the last time; empty for all else. */
export function lastOccasion(query: Query): readonly Entry[] {
  const [pick, ...others] = query.picks;
  const entries = pick?.kind === 'title' && others.length === 0 ? entriesOf(query, ever(query.basis)) : [];
  const gaps = entries.slice(1).map((entry, at) => dayOf(entries[at]!) - dayOf(entry));
  const end = gaps.findIndex((gap) => gap > apart);
  const last = end < 0 ? entries : entries.slice(0, end + 1);
  const isYearly = gaps.every((gap) => gap > apart || gap < longest) && end >= 0;
  return isYearly && dayOf(last[0]!) - dayOf(last.at(-1)!) < longest ? last : [];
}

/** Of all journeys to a place the last one. */
export const lastJourney = (entries: readonly Entry[]): readonly Entry[] =>
  entries.filter((entry) => dayOf(entries[0]!) - dayOf(entry) <= 2 * days);
