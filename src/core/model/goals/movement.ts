// A deposit of a goal and the transaction of the account that gave or got its money: what is corrected in one of them holds for
// the other.
import { amountText, isHomeCurrency, rialCurrencyId } from '../money.ts';
import type { HadafVariz } from '../records/hadaf.ts';
import type { Transaction } from '../records/transaction.ts';
import { currencyOfUnit, isMoneyUnit, isSameUnit, moneyInRials, type Unit } from './units.ts';
import { signOf } from './value.ts';

/** The transaction as the deposit says it; what no account holds leaves it as it is. */
export function movementOfDeposit(deposit: HadafVariz, transaction: Transaction): Transaction {
  const currencyId = currencyOfUnit(deposit);
  if (!currencyId) return transaction;
  const transactionType = signOf(deposit) > 0 ? 'hazine' : 'daramad';
  return { ...transaction, mablagh: deposit.meghdar, currencyId, transactionType, tarikh: deposit.tarikh };
}

function unitOfCurrency(currencyId: string | null): Unit {
  if (currencyId && !isHomeCurrency(currencyId)) return { vahedType: 'currency', vahedId: currencyId };
  return { vahedType: !currencyId || currencyId === rialCurrencyId ? 'rial' : 'toman', vahedId: null };
}

const money = ['mablagh', 'currencyId', 'transactionType', 'tarikh'] as const;

/** The deposit once its transaction was corrected. */
export function depositOfMovement(deposit: HadafVariz, before: Transaction, after: Transaction): HadafVariz {
  const isIn = after.transactionType === 'hazine';
  if (money.every((name) => after[name] === before[name]) || !(isIn || after.transactionType === 'daramad'))
    return deposit;
  const unit = unitOfCurrency(after.currencyId);
  const price = isMoneyUnit(unit) ? amountText(moneyInRials(1, unit)) : '0';
  return {
    ...deposit,
    ...unit,
    noe: isIn ? 'variz' : 'bardasht',
    meghdar: after.mablagh,
    tarikh: after.tarikh ?? deposit.tarikh,
    gheymatDarZaman: isSameUnit(unit, deposit) ? deposit.gheymatDarZaman : price,
  };
}
