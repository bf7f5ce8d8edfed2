// What was written down, what the bank told, and what stands in the books afterwards: payments as people live them. In tomans.
import { expect, test } from 'vitest';
import { settle } from './books.ts';
import type { Due, Entry, Message, Says } from './line.ts';
import { ownersOf } from './owners.ts';
import { statementOf } from './statement.ts';

const hour = 3_600_000;
/**
 * Read as local time; entries and messages both count their hours from here, so the zone does not
 * matter.
 */
const noon = Date.parse('2026-12-22T12:00:00');
/**
 * In tomans, before the first move. The table test makes a statement for each key, so a move on
 * another account would be dropped unseen.
 */
const held: Readonly<Record<string, number>> = { melli: 50_000_000, saman: 20_000_000 };

/**
 * The sum is signed, minus for money that leaves, and the fee comes on top: -5,000,000 with a fee
 * of 1,200 lowers the balance by 5,001,200.
 */
type Move = readonly [accountId: string, toman: number, hours: number, says?: Says | 'lost', fee?: number];
/** Each message with its balance; "lost" ones never arrive. */
function messagesOf(moves: readonly Move[], accountId: string): readonly Message[] {
  let balance = held[accountId]! * 10;
  return moves
    .filter(([account]) => account === accountId)
    .flatMap(([, toman, hours, says = null, fee = 0], place) => {
      // A lost move changes the balance too, before it is dropped below, and so leaves a gap. With
      // the two equal purchases the balance falls by 500,000 between two messages, the later tells
      // of 250,000, and the rest must come out as a line of its own.
      balance += (toman - fee) * 10;
      const known = { id: `${accountId}${place}`, amount: toman * 10, fee: fee * 10, balance, at: noon + hours * hour };
      return says === 'lost' ? [] : { ...known, mark: null, says };
    });
}

interface More {
  readonly due?: Due;
  readonly to?: string;
  readonly isForeseen?: boolean;
  readonly categoryId?: string;
}
/**
 * Seen from melli: a negative sum leaves it, and a second account gets the same sum with its sign
 * turned.
 */
const wrote = (id: string, toman: number, hours: number, { to, isForeseen = false, ...more }: More = {}): Entry => ({
  id,
  at: noon + hours * hour,
  isTransfer: to !== undefined,
  isForeseen,
  sides: [{ accountId: 'melli', amount: toman * 10 }, ...(to ? [{ accountId: to, amount: -toman * 10 }] : [])],
  ...more,
});

// The expected books are the lines in order of time, then the entries that joined none, with their
// state. That state needs a balance told after the entry: the -50,000 at hour 30 proves that hers,
// from hour 9, should have shown by then. His joined an equal sum within two days of it, so hers
// is twice; bread has no such double and waits.
test.each<[name: string, entries: readonly Entry[], moves: readonly Move[], books: readonly string[]]>([
  [
    'a fee that nobody wrote down',
    [wrote('loan', -1_500_000, 0)],
    [['melli', -1_500_900, 1]],
    ['melli -1500900 = loan'],
  ],
  [
    'a cheque that is cashed two days after it was ticked off, with a purchase between',
    [wrote('cheque', -38_000_000, 0, { due: 'cheque' })],
    [
      ['melli', -120_000, 5],
      ['melli', -38_000_000, 47],
    ],
    ['melli -120000', 'melli -38000000 = cheque'],
  ],
  [
    'an instalment with its penalty',
    [wrote('car', -4_200_000, 0, { due: 'instalment' })],
    [['melli', -4_380_000, 50]],
    ['melli -4380000 = car'],
  ],
  [
    'a pension that was raised',
    [wrote('pension', 14_500_000, 0, { due: 'rule', isForeseen: true })],
    [['melli', 17_400_000, 20]],
    ['melli 17400000 = pension'],
  ],
  [
    'a transfer between own accounts, with its fee',
    [],
    [
      ['melli', -5_000_000, 0, 'transfer', 1200],
      ['saman', 5_000_000, 0.02],
    ],
    ['melli -5001200 to saman', 'saman 5000000 to melli'],
  ],
  [
    'cash for bread that was written on the account is no washing machine',
    [wrote('bread', -25_000, 0)],
    [
      ['melli', -100_000, -9],
      ['melli', -20_000_000, 1],
    ],
    ['melli -100000', 'melli -20000000', 'bread waits'],
  ],
  [
    'two equal purchases, of which one message was lost',
    [wrote('lunch', -250_000, 0), wrote('dinner', -250_000, 8)],
    [
      ['melli', -90_000, -5],
      ['melli', -250_000, 0, 'lost'],
      ['melli', -250_000, 8],
    ],
    ['melli -90000', 'melli -250000 = lunch', 'melli -250000 = dinner'],
  ],
  [
    'a bank that writes only of what comes in: what was written down meanwhile explains its balance',
    [wrote('rent', -15_000_000, 20), wrote('loan', -4_200_000, 90)],
    [
      ['melli', 28_000_000, 0],
      ['melli', -15_000_000, 20, 'lost'],
      ['melli', -4_200_000, 90, 'lost'],
      ['melli', -300_000, 95, 'lost'],
      ['melli', 22_000_000, 200],
    ],
    ['melli 28000000', 'melli -15000000 = rent', 'melli -4200000 = loan', 'melli -300000', 'melli 22000000'],
  ],
  [
    'one bill, written in two parts',
    [wrote('food', -620_000, 0), wrote('soap', -180_000, 0)],
    [['melli', -800_000, 1]],
    ['melli -800000 = food + soap'],
  ],
  [
    'a rent that was sent in two transfers, each with its fee',
    [wrote('rent', -14_000_000, 10, { due: 'rule' })],
    [
      ['melli', -10_003_780, 0, 'transfer'],
      ['melli', -4_001_860, 20, 'transfer'],
    ],
    ['melli -10003780 = rent', 'melli -4001860 = rent'],
  ],
  [
    'one payment that two people wrote down',
    [wrote('his', -640_000, 0), wrote('hers', -640_000, 9)],
    [
      ['melli', -640_000, 0],
      ['melli', -50_000, 30],
    ],
    ['melli -640000 = his', 'melli -50000', 'hers twice'],
  ],
  [
    'a cheque of a customer that bounces',
    [],
    [
      ['melli', 6_000_000, 0, 'cheque'],
      ['melli', -6_000_000, 20, 'bounced'],
    ],
    ['melli 6000000', 'melli -6000000, takes back 6000000'],
  ],
  [
    'money for a wrong card that comes back without the fee',
    [],
    [
      ['melli', -2_001_220, 0, 'transfer'],
      ['melli', 2_000_000, 20, 'refund'],
    ],
    ['melli -2001220', 'melli 2000000, takes back -2001220'],
  ],
  [
    'money that was blocked and let go without a word',
    [],
    [
      ['melli', -5_000_000, 0, 'blocked'],
      ['melli', 5_000_000, 200],
    ],
    ['melli -5000000', 'melli 5000000, takes back -5000000'],
  ],
])('%s', (_name, entries, moves, expected) => {
  const statements = Object.keys(held).map((id) => [id, statementOf(id, messagesOf(moves, id))] as const);
  const told = new Map(statements.flatMap(([id, statement]) => (statement.told ? [[id, statement.told]] : [])));
  const lines = statements.flatMap(([, statement]) => statement.lines);
  // Thirty days on is past the three for which a foreseen entry waits without a later balance, so
  // an unjoined one would count.
  const books = settle(lines, entries, { now: noon + 30 * 24 * hour, told, minutes: 10 });
  const find = (id: string) => books.lines.find((line) => line.id === id)!;
  // Back in tomans, as the rows are written. Parts that do not apply are false and are filtered
  // out. The fee is in the amount, hence -5001200 for a transfer of 5,000,000.
  const stands = books.lines.map(({ accountId, amount, entryIds, otherId, takesBackId }) => {
    const names = entryIds.length > 0 && ` = ${entryIds.join(' + ')}`;
    const other = otherId !== undefined && ` to ${find(otherId).accountId}`;
    const back = takesBackId !== undefined && `, takes back ${find(takesBackId).amount / 10}`;
    return [`${accountId} ${amount / 10}`, names, other, back].filter(Boolean).join('');
  });
  // Joined entries are already named on their lines. Every other state is listed, so an entry that
  // unexpectedly counts or waits fails its case.
  const open = [...books.states].flatMap(([key, state]) => (state === 'joined' ? [] : `${key.split('>')[0]} ${state}`));
  expect([...stands, ...open]).toEqual(expected);
});

test('what a message without a balance told is no second time missing between two balances', () => {
  const known = { fee: 0, mark: null, says: null };
  const message = (id: string, amount: number, balance: number | null, hours: number) => ({
    ...{ ...known, id, amount, balance, at: noon + hours * hour },
  });
  // Takes the balance told with the last message; an exclamation mark shows a line that the
  // balances prove.
  const linesOf = (last: number) => {
    const messages = [message('a', -10, 5000, 0), message('b', -550, null, 1), message('c', -40, last, 2)];
    return statementOf('melli', messages).lines.map(({ amount, isProven }) => `${amount}${isProven ? '!' : ''}`);
  };
  // 5000 - 550 - 40 is 4410, so both moves are in the balance. At 4340 another 70 is gone and gets
  // a line, while -550 and -40 lose their mark; 4960 is 5000 - 40, without the -550.
  expect(linesOf(4410)).toEqual(['-10', '-550!', '-40!']);
  // Something else was lost besides.
  expect(linesOf(4340)).toEqual(['-10', '-550', '-70!', '-40']);
  // By the balance it has not moved yet.
  expect(linesOf(4960)).toContain('-40!');
});

test('what was filed as something else is no recurring payment of about its sum', () => {
  const { lines, told } = statementOf('melli', messagesOf([['melli', -860_000, 0]], 'melli'));
  const supermarket = lines.map((line) => ({ ...line, categoryId: 'food' }));
  // 860,000 / 850,000 is about 1.01, within the 0.95 to 1.5 allowed for a rule, so by its sum
  // alone the line could be this charge. The differing categories keep them apart.
  const charge = wrote('charge', -850_000, 5, { due: 'rule', categoryId: 'building' });
  const known = { now: noon, told: new Map([['melli', told!]]), minutes: 10 };
  expect(settle(supermarket, [charge], known).lines[0]!.entryIds).toEqual([]);
  // The untouched line has no category that could contradict the charge.
  expect(settle(lines, [charge], known).lines[0]!.entryIds).toEqual(['charge']);
});

test('of two accounts behind one number each gets its own messages, by card or by balance', () => {
  const at = (minutes: number) => noon + minutes * 60_000;
  const message = (
    id: string,
    amount: number,
    balance: number | null,
    minutes: number,
    mark: string | null = null,
  ) => ({
    ...{ id, amount, balance, mark, at: at(minutes) },
    ...{ fee: 0, says: null },
  });
  // The balances chain from these holdings: 88,000,000 - 250,000 is the 87,750,000 told with
  // bread, and 30,000,000,000 + 525,000,000 is what interest tells.
  const owners = [
    { accountId: 'card', marks: ['7710'], held: 88_000_000 },
    { accountId: 'deposit', marks: [], held: 30_000_000_000 },
  ];
  const { byAccount, unsure } = ownersOf(
    [
      message('bread', -250_000, 87_750_000, 0),
      message('interest', 525_000_000, 30_525_000_000, 1),
      message('taxi', -900_000, 86_850_000, 2, '7710'),
      message('drawn', -10_000_000, 30_515_000_000, 3),
      message('nobody knows', -500_000, null, 4, '3321'),
    ],
    owners,
    new Map([['3321', '']]),
  );
  const ids = (accountId: string) => byAccount.get(accountId)!.map(({ id }) => id);
  // Sorted, because the order within an account is not tested here. The message marked 3321, which
  // the map lists, must turn up in neither account nor among the unsure.
  expect([ids('card').toSorted(), ids('deposit').toSorted(), unsure]).toEqual([
    ['bread', 'taxi'],
    ['drawn', 'interest'],
    [],
  ]);
});
