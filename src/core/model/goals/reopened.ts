// A goal was closed as reached, and then a deposit turns out to be less, or none: it is open again.
import { idBeside } from '../ids.ts';
import { readAmount } from '../money.ts';
import type { ChangedRecord, FollowUp, KeptRecords } from '../own-money.ts';
import { Hadaf, HadafVariz } from '../records/hadaf.ts';
import { isMoneyUnit, isSameUnit, moneyInRials, type PriceOf } from './units.ts';
import { goalValue, isReached } from './value.ts';

/** At the last price that the goal knows, so that only deposits decide. */
const pricesOf =
  (goal: Hadaf): PriceOf =>
  (unit) => {
    const rials = isMoneyUnit(unit)
      ? moneyInRials(1, unit)
      : isSameUnit(unit, goal)
        ? readAmount(goal.vahedGheymat)
        : 0;
    return rials > 0 ? { rials, at: null } : null;
  };

export function reopenedGoal(records: KeptRecords, { kind, id, before, after }: ChangedRecord): readonly FollowUp[] {
  if (kind !== 'hadaf-variz' || !before) return [];
  const goalId = String(before.hadafId);
  const held = records.find('hadaf', goalId);
  if (held?.vaziat !== 'takmil') return [];
  // The thing was paid for beside the deposits, or is owned by now.
  const own = idBeside(goalId, 1);
  if (records.find('transaction', own) || records.find('daraei', own)) return [];
  const goal = Hadaf.read({ ...held, id: goalId });
  const others = records.all('hadaf-variz').filter((deposit) => deposit.hadafId === goalId && deposit.id !== id);
  const isFullWith = (deposit: object | undefined) =>
    isReached(
      goalValue(
        goal,
        [...others, ...(deposit ? [{ ...deposit, id }] : [])].map((one) => HadafVariz.read(one)),
        pricesOf(goal),
      ),
    );
  const isOpenAgain = isFullWith(before) && !isFullWith(after);
  return isOpenAgain ? [{ kind: 'hadaf', id: goalId, part: { vaziat: 'faal', kharidAt: null } }] : [];
}
