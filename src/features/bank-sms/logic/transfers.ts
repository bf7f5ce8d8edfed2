// Money that moved between two accounts of the household, among messages that are looked at together.
import type { Line } from '#core/model/statement/line.ts';
import { ownTransfers } from '#core/model/statement/own-transfers.ts';
import type { BankMessage, TransferPair } from './message.ts';
import { movementOf } from './statements.ts';

const isFree = () => true;
const isApart = () => false;

function lineOf(message: BankMessage): Line {
  const { id, amount, at, says, fee } = movementOf(message);
  return { id, accountId: message.accountId, amount, fee, from: at, at, says, message: null, isProven: false };
}

/** Each message in one pair at most, the closest in time first. */
export function findTransfers<M extends BankMessage>(
  messages: readonly M[],
  minutes: number,
): readonly TransferPair<M>[] {
  const byKey = new Map(messages.map((message) => [message.key, message]));
  const moved = messages.filter(({ fromOtp }) => !fromOtp);
  // Dollars as the banks wrote them: nobody may know a rate.
  return [...Map.groupBy(moved, ({ foreign }) => foreign?.currencyId).values()].flatMap((alike) =>
    [...ownTransfers(alike.map(lineOf), { isFree, isApart, minutes })].flatMap(([one, other]) => {
      const [withdrawal, deposit] = [byKey.get(one)!, byKey.get(other)!];
      return withdrawal.direction === 'hazine' ? { key: `xfer|${one}|${other}`, withdrawal, deposit } : [];
    }),
  );
}
