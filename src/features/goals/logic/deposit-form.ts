// Money put into a goal or taken out of it: the form, the record, and the transaction that goes with it.

import { dust } from '#core/model/assets/quantity.ts';
import { currencyOfUnit, isMoneyUnit, isSameUnit, type PriceOf, type Unit } from '#core/model/goals/units.ts';
import { signOf } from '#core/model/goals/value.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import { type Hadaf, HadafVariz } from '#core/model/records/hadaf.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import type { Booking } from '#features/transactions/index.ts';

export interface DepositForm {
  readonly isWithdrawal: boolean;
  readonly amountText: string;
  readonly unit: Unit;
  readonly date: Date;
  readonly notes: string;
  /** The account that gives or gets the money of a new one, while the person wants that recorded, too. */
  readonly booking: Booking | null;
}

export interface DepositWishes {
  readonly isWithdrawal?: boolean;
  /** In whole rials. */
  readonly rials?: number;
  /** In the unit of the goal. */
  readonly amount?: number;
  /** The money lies on an account. */
  readonly fromAccount?: boolean;
}

const unitOf = ({ vahedType, vahedId }: Unit): Unit => ({ vahedType, vahedId });

/** An odd rial can only be written in rials. */
function startOfWishes(
  { rials = 0, amount = 0 }: DepositWishes,
  goal: Hadaf,
): Pick<DepositForm, 'amountText' | 'unit'> {
  if (rials < 1) return { unit: unitOf(goal), amountText: amount > 0 ? amountText(amount) : '' };
  const isRial = goal.vahedType === 'rial' || rials % 10 !== 0;
  const unit = { vahedType: isRial ? 'rial' : 'toman', vahedId: null };
  return { unit, amountText: amountText(isRial ? rials : rials / 10) };
}

/** Nobody who asks for a deposit from an account means a withdrawal, too. */
const wishedBooking = ({ fromAccount }: DepositWishes, isWithdrawal: boolean): Booking | null =>
  fromAccount && !isWithdrawal ? { accountId: null, categoryId: null } : null;

export function newDepositForm(goal: Hadaf, wishes: DepositWishes, now: Date): DepositForm {
  const { isWithdrawal = false } = wishes;
  return {
    ...startOfWishes(wishes, goal),
    isWithdrawal,
    date: now,
    notes: '',
    booking: wishedBooking(wishes, isWithdrawal),
  };
}

/** Income and expenses have accounts and categories of their own. */
export const withDirection = (form: DepositForm, isWithdrawal: boolean, wishes: DepositWishes): DepositForm =>
  isWithdrawal === form.isWithdrawal ? form : { ...form, isWithdrawal, booking: wishedBooking(wishes, isWithdrawal) };

export const formOfDeposit = (deposit: HadafVariz): DepositForm => ({
  isWithdrawal: deposit.noe === 'bardasht',
  amountText: readAmount(deposit.meghdar) > 0 ? deposit.meghdar : '',
  unit: unitOf(deposit),
  date: new Date(deposit.tarikh),
  notes: deposit.description ?? '',
  booking: null,
});

/** @param available what the goal holds, in its own unit, without the withdrawal that is being changed */
export const exceedsGoal = ({ isWithdrawal, unit, amountText: amount }: DepositForm, goal: Unit, available: number) =>
  isWithdrawal && isSameUnit(unit, goal) && readAmount(amount) > available + dust;

export const missingInDeposit = ({ amountText: amount, unit }: DepositForm) => ({
  amount: !(readAmount(amount) > 0),
  unit: !isMoneyUnit(unit) && !unit.vahedId,
});

/**
 * The server knows what its unit was worth on that day; until it says so, today's price counts: a deposit that cost nothing
 * would look like a gain.
 */
export function depositOfForm(
  form: DepositForm,
  { id, hadafId }: Pick<HadafVariz, 'id' | 'hadafId'>,
  priceOf: PriceOf,
  opened?: HadafVariz,
): HadafVariz {
  const { vahedType, vahedId } = form.unit;
  const tarikh = form.date.toISOString();
  const keepsPrice = opened && isSameUnit(opened, form.unit) && readAmount(opened.gheymatDarZaman) > 0;
  return {
    ...(opened ?? HadafVariz.read({ id, hadafId, tarikh })),
    tarikh,
    noe: form.isWithdrawal ? 'bardasht' : 'variz',
    vahedType,
    vahedId: isMoneyUnit(form.unit) ? null : vahedId,
    meghdar: form.amountText,
    gheymatDarZaman: keepsPrice ? opened.gheymatDarZaman : amountText(priceOf(form.unit)?.rials ?? 0),
    description: form.notes.trim() || null,
  };
}

/** Undefined when none is wanted, and for what no account holds. */
export function transactionOfDeposit(form: DepositForm, id: string, description: string): Transaction | undefined {
  const currencyId = currencyOfUnit(form.unit);
  if (!form.booking || !currencyId) return;
  return Transaction.read({
    id,
    mablagh: form.amountText,
    currencyId,
    transactionType: form.isWithdrawal ? 'daramad' : 'hazine',
    tarikh: form.date.toISOString(),
    categoryId: form.booking.categoryId,
    hesabBankiId: form.booking.accountId,
    description,
    includeInReport: true,
  });
}

/** What a deposit in the goal's own unit usually is; 0 without one. */
export function usualDeposit(goal: Hadaf, deposits: readonly HadafVariz[]): number {
  const amounts = deposits
    .filter((deposit) => signOf(deposit) > 0 && isSameUnit(deposit, goal))
    .map(({ meghdar }) => readAmount(meghdar))
    .filter((amount) => amount > 0);
  return amounts.reduce((sum, amount) => sum + amount, 0) / Math.max(amounts.length, 1);
}
