// Savings goals as the server sees them: what their units are worth, what was saved, and when it will be enough.
import { dayMs } from '#core/model/day-number.ts';
import { yearlyGrowth } from '#core/model/goals/growth.ts';
import { type GoalPace, type GrowthOf, goalPace } from '#core/model/goals/pace.ts';
import { isSameUnit, type PriceOf, unitPrices } from '#core/model/goals/units.ts';
import { type GoalValue, goalValue } from '#core/model/goals/value.ts';
import { amountText, rialCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { Hadaf, HadafVariz } from '#core/model/records/hadaf.ts';
import { historyOf } from '#server/features/market/prices.ts';
import { ratesAt } from '#server/features/market/rates.ts';
import { findType } from '#server/features/market/types.ts';
import type { Database } from '#server/store/database.ts';
import { findRecord, findStored, listRecords, type StoredRecord } from '#server/store/records.ts';

const goalOf = ({ id, doc }: Pick<StoredRecord, 'id' | 'doc'>) => Hadaf.read({ ...doc, id });

/** What units were worth at that time, also those of the household's own types of assets. */
export const pricesAt = (db: Database, owner: string, at = Date.now()): PriceOf =>
  unitPrices(
    (id) => {
      const type = findType(db, owner, id);
      return (
        type && {
          currentPrice: type.pricing(at) ?? null,
          currentPriceCurrencyId: rialCurrencyId,
          lastFetchedAt: new Date(at).toISOString(),
        }
      );
    },
    ratesAt(db, at),
  );

/** What was put into the goals and taken out, by the goal; the oldest first. */
function depositsByGoal(db: Database, owner: string): ReadonlyMap<string, readonly HadafVariz[]> {
  const deposits = listRecords(db, owner, 'hadaf-variz').map(({ id, doc }) => HadafVariz.read({ ...doc, id }));
  deposits.sort((a, b) => Date.parse(a.tarikh) - Date.parse(b.tarikh));
  return Map.groupBy(deposits, ({ hadafId }) => hadafId);
}

/** The goal with today's prices and what has been saved for it. One that changed its unit or its anchor begins anew. */
export function withSavings(db: Database, owner: string, id: string, doc: Doc): Doc {
  const goal = goalOf({ id, doc });
  const stored = findStored(db, owner, 'hadaf', id);
  const before = stored && goalOf(stored);
  const priceOf = pricesAt(db, owner);
  const now = new Date().toISOString();

  const price = amountText(priceOf(goal)?.rials ?? 0);
  const anchorId = goal.langarDaraeiTypeId;
  const anchor = amountText((anchorId && priceOf({ vahedType: 'daraei', vahedId: anchorId })?.rials) || 0);
  const keepsUnit = !before || isSameUnit(goal, before);
  const keepsAnchor = !before || anchorId === before.langarDaraeiTypeId;
  const { current } = goalValue(goal, depositsByGoal(db, owner).get(id) ?? [], priceOf);
  return {
    ...doc,
    vahedGheymat: price,
    vahedGheymatAt: now,
    vahedGheymatAvalie: (keepsUnit && known(goal.vahedGheymatAvalie)) || price,
    langarGheymat: anchor,
    langarGheymatAvalie: (keepsAnchor && known(goal.langarGheymatAvalie)) || anchor,
    pasAndaz: amountText(Math.round(current)),
    pasAndazAt: now,
  };
}

const known = (price: string) => price !== '0' && price;

/** The deposit with the price of its unit on its day. */
export function withPriceOfDay(db: Database, owner: string, id: string, doc: Doc): Doc {
  const deposit = HadafVariz.read({ ...doc, id });
  const price = pricesAt(db, owner, Math.min(Date.parse(deposit.tarikh), Date.now()))(deposit);
  return { ...doc, gheymatDarZaman: amountText(price?.rials ?? 0) };
}

const yearInDays = 365;
/** From the same history that a device reads, so that both foresee the same day. */
function growthOfUnits(db: Database, owner: string): GrowthOf {
  const known = new Map<string, number>();
  return ({ vahedType, vahedId }) => {
    if (vahedType !== 'daraei' || !vahedId) return 0;
    const growth = known.get(vahedId) ?? growthOfType(db, owner, vahedId);
    known.set(vahedId, growth);
    return growth;
  };
}

function growthOfType(db: Database, owner: string, id: string): number {
  const type = findType(db, owner, id);
  if (!type) return 0;
  return yearlyGrowth(
    historyOf(type.pricing, yearInDays, dayMs).map(({ fetchedAt, price }) => ({ date: fetchedAt, price })),
  );
}

export interface KnownGoal {
  readonly goal: Hadaf;
  /** The oldest first. */
  readonly deposits: readonly HadafVariz[];
  readonly value: GoalValue;
  /** @param change what each month brings beyond the usual, in rials */
  paceWith(change?: number, by?: Date): GoalPace;
}

/**
 * All goals of the household with the figures that its own screens show.
 * @param payday the day of the month on which money comes
 */
export function goalsOf(db: Database, owner: string, now = Date.now(), payday = 1): readonly KnownGoal[] {
  const [priceOf, growthOf, deposits] = [pricesAt(db, owner, now), growthOfUnits(db, owner), depositsByGoal(db, owner)];
  return listRecords(db, owner, 'hadaf')
    .map(goalOf)
    .map((goal) => {
      const own = deposits.get(goal.id) ?? [];
      const value = goalValue(goal, own, priceOf);
      return {
        goal,
        deposits: own,
        value,
        paceWith: (change = 0, by) =>
          goalPace(by ? { ...goal, tarikhHadaf: by.toISOString() } : goal, own, value, growthOf, now, {
            change,
            payday,
          }),
      };
    });
}

/** One goal with its figures; undefined for one that is not there any more. */
export const findGoal = (db: Database, owner: string, id: string) =>
  findRecord(db, owner, 'hadaf', id) && findEarlierGoal(db, owner, id);

/** Also finds a deleted one: what friends put in stays written down. */
export function findEarlierGoal(db: Database, owner: string, id: string) {
  const stored = findStored(db, owner, 'hadaf', id);
  if (!stored?.doc.onvan) return;
  const [goal, deposits] = [goalOf(stored), depositsByGoal(db, owner).get(id) ?? []];
  return { owner, goal, deposits, value: goalValue(goal, deposits, pricesAt(db, owner)), ending: endingOf(stored) };
}

/** What these deposits are worth today, in rials, so that the shares make up what the goal holds. */
export const worthOfShare = (
  db: Database,
  { goal, owner }: { readonly goal: Hadaf; readonly owner: string },
  deposits: readonly HadafVariz[],
): number => Math.round(goalValue(goal, deposits, pricesAt(db, owner)).current);

export interface Ending {
  readonly how: 'deleted' | 'cancelled' | 'reached';
  readonly at: string;
}

function endingOf({ doc, deletedAt, editedAt }: StoredRecord): Ending | undefined {
  if (deletedAt) return { how: 'deleted', at: deletedAt };
  if (doc.vaziat === 'laghv') return { how: 'cancelled', at: editedAt };
  return doc.vaziat === 'takmil' ? { how: 'reached', at: editedAt } : undefined;
}
