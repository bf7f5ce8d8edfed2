// What somebody wrote down, once it is known which lines of the bank tell of it: with the bank's figures, day and account.
import { countedFrom } from '../account-balance.ts';
import { amountText, type CurrencyRates, tomanCurrencyId } from '../money.ts';
import type { HesabBanki } from '../records/hesab-banki.ts';
import type { Transaction } from '../records/transaction.ts';
import { isFee } from '../transfer-fees.ts';
import { withWritten } from './as-written.ts';
import type { BookedLine } from './books.ts';
import type { Entry, Line } from './line.ts';
import { sumOn } from './sum-on.ts';
import { isForeign, withTold } from './told-money.ts';

interface Household {
  readonly accounts: ReadonlyMap<string, HesabBanki>;
  readonly rates: CurrencyRates;
  /** It stands in a category that says what it was. */
  readonly isFiled: (categoryId: string | null) => boolean;
}

/**
 * @param amount what of the lines is its own, where others tell of them, too
 * @param former what the app had recorded of the same lines: it knows a name where nobody wrote one
 */
export function joinedWith(
  written: Transaction,
  lines: readonly BookedLine[],
  { accounts, rates, isFiled }: Household,
  { amount, former }: { readonly amount: number | undefined; readonly former: Transaction | undefined },
): Transaction {
  const isTransfer = written.transactionType === 'enteghal';
  const { accountId, from } = lines[0]!;
  const { at, message } = lines.find((line) => line.message) ?? lines[0]!;
  // Where only two balances tell of it, whoever wrote it down knows better when it was between them.
  const moment = message ? at : Math.min(Math.max(Date.parse(written.tarikh!), from), at);
  const isNamed = isTransfer || isFiled(written.categoryId);
  const named = {
    ...written,
    categoryId: isNamed ? written.categoryId : (former?.categoryId ?? written.categoryId),
    description: written.description ?? former?.description ?? null,
    bankLines: lines.map(({ id }) => id),
    bankState: written.bankState && '',
    tarikh: new Date(moment).toISOString(),
  };
  if (isTransfer) return withWritten(toldTransfer(named, lines, accounts, rates), written);
  const told = Math.abs(amount ?? lines.reduce((sum, line) => sum + line.amount, 0));
  return withWritten(withTold({ ...named, hesabBankiId: accountId }, accounts.get(accountId)!, told, rates), written);
}

/** One payment that was written down in parts: the largest of them takes up what the bank says besides. By the id of the entry. */
export function sharesOf(lines: readonly BookedLine[], entries: readonly Entry[]): ReadonlyMap<string, number> {
  const byId = new Map(entries.map((entry) => [entry.id, entry]));
  return new Map(
    lines
      .filter(({ entryIds }) => entryIds.length > 1)
      .flatMap(({ amount, entryIds }) => {
        const parts = entryIds.map((id) => [id, byId.get(id)!.sides[0]!.amount] as const);
        const largest = parts.reduce((most, part) => (Math.abs(part[1]) > Math.abs(most[1]) ? part : most));
        const besides = amount - parts.reduce((sum, [, part]) => sum + part, 0);
        return parts.map(([id, part]) => [id, id === largest[0] ? part + besides : part] as const);
      }),
  );
}

type Leg = Pick<Line, 'accountId' | 'amount' | 'fee' | 'at'>;

/** What the bank took for it is a fee of its own, and does not arrive. */
export function toldTransfer(
  written: Transaction,
  lines: readonly Leg[],
  accounts: ReadonlyMap<string, HesabBanki>,
  rates: CurrencyRates,
): Transaction {
  const [out, into] = [lines.find(({ amount }) => amount < 0), lines.find(({ amount }) => amount > 0)];
  const accountOf = ({ accountId }: Leg) => accounts.get(accountId)!;
  // It stands on the day on which it left, unless the other account only counts what came later.
  const isUncounted = into && written.tarikh! < countedFrom(accountOf(into));
  const transfer = isUncounted ? { ...written, tarikh: new Date(into.at).toISOString() } : written;
  if (!out) return withTold(transfer, accountOf(into!), into!.amount, rates);
  const account = accountOf(out);
  const isChanged = into && isForeign(account) !== isForeign(accountOf(into));
  if (isChanged) {
    const left = withTold(transfer, account, -out.amount, rates);
    return withTold(left, accountOf(into), into.amount, rates);
  }
  const besides = -out.amount - Math.abs(sumOn(account, { ...transfer, bankLines: null, bankState: null }, rates));
  const fee = into ? -out.amount - into.amount : isFee(besides, -out.amount) ? besides : out.fee;
  const arrived = withTold(transfer, account, -out.amount - fee, rates);
  const scale = isForeign(account) ? 100 : arrived.currencyId === tomanCurrencyId ? 10 : 1;
  return { ...arrived, karmozd: amountText(fee / scale) };
}
