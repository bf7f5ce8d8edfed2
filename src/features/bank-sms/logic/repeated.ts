// One movement may bring several messages: one-time passwords that were asked for again, then the bank's receipt, and that
// again when the network was slow.
import type { BankMessage } from './message.ts';

/** Within this time they speak of the same purchase. */
const longestGap = 20 * 60_000;

const byKey = (one: BankMessage, other: BankMessage) => (one.key < other.key ? -1 : Number(one.key > other.key));

/** The keys of those that say again what another message says. What was recorded stays, and hides the others. */
export function repeatedKeys(
  messages: readonly BankMessage[],
  recorded: ReadonlySet<string> = new Set(),
): ReadonlySet<string> {
  const passwords = messages.filter(({ fromOtp }) => fromOtp);
  const repeated = new Set<string>();
  /** Gives what is shown of those that say the same. */
  const hideAllButOne = (cluster: readonly BankMessage[]) => {
    const kept = cluster.filter(({ key }) => recorded.has(key)).sort(byKey)[0] ?? cluster[0]!;
    for (const { key } of cluster) if (key !== kept.key) repeated.add(key);
    return kept;
  };
  const shown = [
    ...Map.groupBy(passwords, ({ accountId, amount }) => `${accountId}|${Math.round(amount)}`).values(),
  ].flatMap((alike) => clustersOf(alike).map(hideAllButOne));

  // After two movements the account cannot hold the same.
  const stating = messages.filter(
    ({ fromOtp, balance, foreign }) => !fromOtp && (foreign ? foreign.balance : balance) !== null,
  );
  const sameText = ({ accountId, address, body }: BankMessage) => `${accountId}|${address}|${body}`;
  for (const same of Map.groupBy(stating, sameText).values()) clustersOf(same).forEach(hideAllButOne);

  const receipts = messages.filter(
    ({ key, fromOtp, direction }) => !fromOtp && direction === 'hazine' && !repeated.has(key),
  );
  const taken = new Set<string>();
  for (const { password, receipt } of pairsOf(shown, receipts)) {
    if (taken.has(password.key) || taken.has(receipt.key)) continue;
    taken.add(password.key).add(receipt.key);
    const isPasswordRecorded = recorded.has(password.key) && !recorded.has(receipt.key);
    repeated.add(isPasswordRecorded ? receipt.key : password.key);
  }
  return repeated;
}

function clustersOf(alike: readonly BankMessage[]): BankMessage[][] {
  const clusters: BankMessage[][] = [];
  for (const message of alike.toSorted((a, b) => a.receivedAt - b.receivedAt || byKey(a, b))) {
    const last = clusters.at(-1);
    if (last && message.receivedAt - last.at(-1)!.receivedAt <= longestGap) last.push(message);
    else clusters.push([message]);
  }
  return clusters;
}

/** The closest in time first. */
const pairsOf = (passwords: readonly BankMessage[], receipts: readonly BankMessage[]) =>
  passwords
    .flatMap((password) =>
      receipts
        .filter(
          ({ accountId, amount, receivedAt }) =>
            accountId === password.accountId &&
            Math.abs(amount - password.amount) <= 0.5 &&
            Math.abs(receivedAt - password.receivedAt) <= longestGap,
        )
        .map((receipt) => ({ password, receipt, gap: Math.abs(receipt.receivedAt - password.receivedAt) })),
    )
    .sort((a, b) => a.gap - b.gap || byKey(a.password, b.password) || byKey(a.receipt, b.receipt));
