// What a person does with a goal: sets it, puts money in, takes some out, and closes it.

import { atom, type Getter } from 'jotai';
import { lateEdit } from '#core/model/edits.ts';
import { goalValue } from '#core/model/goals/value.ts';
import { idBeside } from '#core/model/ids.ts';
import { rialsOf } from '#core/model/money.ts';
import { ownTransactionOf } from '#core/model/recorded-with.ts';
import { Hadaf, HadafVariz } from '#core/model/records/hadaf.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { accepted, apiPath, post } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { perKey } from '#core/state/per-key.ts';
import {
  changeTogether,
  collections,
  type JointChange,
  laterDeletion,
  syncFresh,
  whenRead,
} from '#core/storage/index.ts';
import { checkedTransaction, transactionsProvider, usualCurrencyProvider } from '#features/transactions/index.ts';
import { assetOfGoal, ownDeposits, type Purchase, transactionOfPurchase, unbookedRest } from '../logic/closing.ts';
import { type DepositForm, depositOfForm, transactionOfDeposit } from '../logic/deposit-form.ts';
import { type GoalForm, goalOfForm } from '../logic/goal-form.ts';
import { depositsOfGoal, goalById, pricesIn } from './goals.ts';

const goals = collections.hadaf;
const deposits = collections['hadaf-variz'];

/** Keeps what was changed here, on top of what was changed elsewhere since. Completes with the goal as it is now. */
export async function changeGoal(opened: Hadaf, part: Partial<Hadaf>): Promise<Hadaf> {
  const changed = lateEdit(Hadaf, { ...opened, ...part }, opened, await goals.find(opened.id));
  await goals.save(changed);
  return changed;
}

/** @param opened the goal that the form was opened with; undefined for a new one */
export async function saveGoal(form: GoalForm, id: string, opened: Hadaf | undefined) {
  if (opened) await changeGoal(opened, goalOfForm(form, opened));
  else await goals.create(goalOfForm(form, Hadaf.read({ id })));
}

export const setGoalStatus = (goal: Hadaf, vaziat: 'faal' | 'takmil' | 'laghv') =>
  changeGoal(goal, { vaziat, kharidAt: null });

/** The money of these deposits left accounts for the goal; each goes back where it came from when the goal ends. */
export const bookedInGoal = perKey((id) =>
  atom((get): readonly HadafVariz[] => get(depositsOfGoal(id)).filter((deposit) => ownTransactionOf(deposit))),
);

/** What the person is told before a goal ends. */
export const putIntoGoal = perKey((id) =>
  atom((get) => ({
    isBooked: get(bookedInGoal(id)).length > 0,
    isShared: get(depositsOfGoal(id)).some(({ contributorId }) => contributorId),
  })),
);

/** What was put in is back on the accounts with it. Completes with the way to undo it. */
export async function giveGoalUp(goal: Hadaf) {
  const booked = appStore().get(bookedInGoal(goal.id));
  const ids = booked.map(ownTransactionOf);
  const money = (await whenRead(collections.transaction.listProvider)).filter(({ id }) => ids.includes(id));
  await setGoalStatus(goal, 'laghv');
  return async () => {
    const present = (await goals.find(goal.id)) ?? goal;
    await changeTogether(
      ['save', 'hadaf', [{ ...present, vaziat: goal.vaziat }]],
      ['save', 'transaction', money],
      ['save', 'hadaf-variz', booked],
    );
  };
}

/** The deposits and their money go with it. */
export const goalRemoval = ({ id }: Pick<Hadaf, 'id'>) => laterDeletion(['remove', 'hadaf', [id]]);

/**
 * Together with the transaction of the account that gave or got the money.
 * @param opened the deposit that the form was opened with; undefined for a new one
 */
export async function saveDeposit(goal: Hadaf, form: DepositForm, id: string, opened: HadafVariz | undefined) {
  const deposit = depositOfForm(form, { id, hadafId: goal.id }, pricesIn(appStore().get), opened);
  if (opened) return deposits.save(lateEdit(HadafVariz, deposit, opened, await deposits.find(opened.id)));
  const what = tr(`هدف: ${goal.onvan}`, `Goal: ${goal.onvan}`, `الهدف: ${goal.onvan}`);
  const transaction = transactionOfDeposit(form, idBeside(id, 1), what);
  if (!transaction) return deposits.create(deposit);
  const named: HadafVariz = { ...deposit, transactionId: transaction.id };
  const booked: JointChange = ['create', 'transaction', [checkedTransaction(transaction, 'asset')]];
  await changeTogether(booked, ['create', 'hadaf-variz', [named]]);
}

/** Gives the transactions by their id, as they are now. */
const transactionsById = () =>
  new Map(
    appStore()
      .get(transactionsProvider)
      ?.map((transaction) => [transaction.id, transaction]),
  );

// What is recorded when a goal closes has an id that follows from the goal's: no second try and no second phone records it
// again. A goal that was opened once more may be bought for once more, under the next id.
function purchaseIdsOf({ id }: Hadaf, exists: (id: string) => boolean) {
  const earlier: string[] = [];
  while (exists(idBeside(id, earlier.length + 1))) earlier.push(idBeside(id, earlier.length + 1));
  return { earlier, next: idBeside(id, earlier.length + 1) };
}

/** What buying the thing adds to the expenses, in rials: what was put in from accounts is booked already. */
export function unbookedRestOf(goal: Hadaf): number {
  const { get } = appStore();
  const [transactions, rates] = [transactionsById(), get(currencyRatesProvider)];
  const worthOf = (id: string) => {
    const transaction = transactions.get(id);
    return (transaction && rialsOf(transaction, rates)) ?? 0;
  };
  const { earlier } = purchaseIdsOf(goal, (id) => transactions.has(id));
  const before = earlier.reduce((sum, id) => sum + worthOf(id), 0);
  return unbookedRest(goal, get(depositsOfGoal(goal.id)), pricesIn(get), worthOf, before);
}

/** The goal as it is by now, closed: what was saved for it is no longer there. */
const closed = async (goal: Hadaf): Promise<Hadaf> => ({
  ...((await goals.find(goal.id)) ?? goal),
  vaziat: 'takmil',
  kharidAt: new Date(now()).toISOString(),
});

/** All that was paid is among the expenses already. */
export const closeAsBought = async (goal: Hadaf) => goals.save(await closed(goal));

export async function closeWithPurchase(goal: Hadaf, paid: Pick<Purchase, 'rials' | 'categoryId' | 'accountId'>) {
  const transactions = transactionsById();
  const { next: id } = purchaseIdsOf(goal, (known) => transactions.has(known));
  const currencyId = appStore().get(usualCurrencyProvider);
  const purchase = { ...paid, id, at: new Date(now()), currencyId };
  const transaction = checkedTransaction(transactionOfPurchase(goal, purchase));
  const booked: JointChange = ['createUnlessPresent', 'transaction', [transaction]];
  await changeTogether(booked, ['save', 'hadaf', [await closed(goal)]]);
}

const assetIdOf = ({ id }: Hadaf) => idBeside(id, 1);
const ownValueIn = (get: Getter, goal: Hadaf) =>
  goalValue(goal, ownDeposits(get(depositsOfGoal(goal.id))), pricesIn(get));

/** What was saved in gold or dollars can be counted among what the household owns, once. */
export const canBecomeAsset = perKey((id) =>
  atom((get): boolean => {
    const goal = get(goalById(id));
    if (goal?.vahedType !== 'daraei' || !goal.vahedId || !(ownValueIn(get, goal).saved > 0)) return false;
    return !get(collections.daraei.listProvider)?.some((asset) => asset.id === assetIdOf(goal));
  }),
);

export async function closeAsAsset(goal: Hadaf) {
  const asset = assetOfGoal(goal, ownValueIn(appStore().get, goal), assetIdOf(goal), new Date(now()));
  await changeTogether(['createUnlessPresent', 'daraei', [asset]], ['save', 'hadaf', [await closed(goal)]]);
}

/** Lets the server look at the prices of the goal again. */
export async function repriceGoal({ id }: Hadaf) {
  const answer = await post(accepted, apiPath`/hadaf/reprice/${id}`);
  if (answer.ok) await syncFresh();
  return answer;
}
