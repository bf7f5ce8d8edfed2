// What an account of dollars holds in dollars. What was only known in rials counts at the rate of its own day.
import { countedFrom, countedIn, effectOn } from '#core/model/account-balance.ts';
import { amountText, readAmount, rialCurrencyId } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { roundAway } from '#core/model/round.ts';
import { ratesAt } from '#server/features/market/rates.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, findRecord } from '#server/store/records.ts';
import type { StatedBalance } from './ledger.ts';

type OwnBalance = Pick<HesabBanki, 'mojodiAvaliyeArzi' | 'mojodiAvaliyeHads' | 'mojodiArzi'>;

/**
 * Spread over the account by withBalance, so the nulls also clear amounts left in the document of
 * an account counted in rials.
 */
const none: OwnBalance = { mojodiAvaliyeArzi: null, mojodiAvaliyeHads: null, mojodiArzi: null };

/**
 * The date of the stated balance must already be in the account as mojodiEslahTarikh, as
 * withBalance sets it: countedFrom is given the account alone.
 */
export function ownBalance(
  db: Database,
  owner: string,
  account: HesabBanki,
  stated: StatedBalance | undefined,
): OwnBalance {
  const currencyId = countedIn(account);
  if (currencyId === rialCurrencyId) return none;
  // Two decimals where the currency has no record or names none.
  const decimals = Number(findRecord(db, everybody, 'currency', currencyId)?.doc.decimalPlaces ?? 2);
  // No day means now, and a day still to come is held to now, since no rate is known for it yet.
  const ratesOf = (day: string | null) => ratesAt(db, Math.min(day ? Date.parse(day) : Date.now(), Date.now()));
  const fromRials = (rials: number, day: string | null) =>
    roundAway(ratesOf(day).convert(rials, rialCurrencyId, currencyId) ?? 0, decimals);

  const { mojodiAvaliye, mojodiAvaliyeArzi, mojodiAvaliyeTarikh } = account;
  const rials = readAmount(mojodiAvaliye);
  // Guessed only while nobody gave the opening in the account's currency. The guess is returned in
  // a field of its own and mojodiAvaliyeArzi stays null, so it is worked out afresh each time and
  // never passes for something the person said.
  const guess = mojodiAvaliyeArzi === null && rials !== 0 ? fromRials(rials, mojodiAvaliyeTarikh) : null;
  const opening = guess ?? readAmount(mojodiAvaliyeArzi);
  // A stated balance replaces the opening. Its own amount wins even when it is 0; only null falls
  // back to the rials at the rate of that day.
  const start = stated ? (stated.own ?? fromRials(stated.rials, stated.at)) : opening;
  const moved = movementsOf(db, owner, account)
    .map((transaction) => effectOn(account, transaction, ratesOf(transaction.tarikh)))
    .reduce((sum, amount) => sum + amount, 0);
  return {
    mojodiAvaliyeArzi,
    mojodiAvaliyeHads: guess === null ? null : amountText(guess),
    mojodiArzi: amountText(roundAway(start + moved, decimals)),
  };
}

/**
 * Movements hold rials only, so the transaction is joined in to tell the effect in the account's
 * currency. Each comes once, because bookTransaction writes one row per account.
 */
const movementsOf = ({ sql }: Database, owner: string, account: HesabBanki) =>
  sql.all`
    SELECT record.id, record.doc FROM movement
    JOIN record ON record.owner = movement.owner AND record.kind = 'transaction' AND record.id = movement.txn
    WHERE movement.owner = ${owner} AND movement.account = ${account.id} AND movement.at >= ${countedFrom(account)}`.map(
    ({ id, doc }) => Transaction.read({ ...JSON.parse(String(doc)), id }),
  );
