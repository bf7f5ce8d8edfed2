/*
 * Checks how the recorded facts lead to a stage and to a list of first steps. Each case overrides
 * a few fields of one shared newcomer, so a case shows just what matters to it.
 */
import { expect, test } from 'vitest';
import { type SetupFacts, setupTasks, stageOf } from './setup.ts';

/**
 * The undefined facts drop the steps for bank messages and the lock from the list, so they cannot
 * hold back "established".
 */
const newcomer: SetupFacts = {
  allows: () => true,
  readsMessages: undefined,
  accounts: 0,
  hasOwnAccount: false,
  hasOthers: false,
  transactions: 0,
  hasFingerprint: undefined,
  hasOwnLayout: false,
  isInstallOffered: false,
  isDismissed: false,
};

// Nine and ten transactions stand on both sides of the limit in stageOf.
test.each([
  ['nothing recorded, the list sent away', { isDismissed: true }, 'blank'],
  ['an account', { accounts: 1 }, 'starting'],
  ['an account, the list sent away', { accounts: 1, isDismissed: true }, 'established'],
  ['nine transactions', { transactions: 9 }, 'starting'],
  ['only a cheque, the list sent away', { hasOthers: true, isDismissed: true }, 'established'],
  ['ten', { transactions: 10 }, 'established'],
  ['every step done', { accounts: 1, hasOwnAccount: true, transactions: 1, hasOwnLayout: true }, 'established'],
] as const)('%s', (_, facts, stage) => {
  expect(stageOf({ ...newcomer, ...facts })).toBe(stage);
});

// The account step looks at hasOwnAccount and not at the number of accounts.
test('money in the purse of the first day is no first account', () => {
  const tasks = setupTasks({ ...newcomer, accounts: 1, transactions: 1 });
  expect(tasks.find(({ id }) => id === 'account')).toEqual({ id: 'account', isDone: false });
});

test('only steps that concern the person are listed', () => {
  const guest = {
    ...newcomer,
    // Without the other permissions the account and message steps vanish, though readsMessages is
    // known here.
    allows: (code: string) => code === 'transaction_create',
    readsMessages: false,
    hasFingerprint: true,
  };
  expect(setupTasks(guest)).toEqual([
    { id: 'transaction', isDone: false },
    { id: 'lock', isDone: true },
    { id: 'layout', isDone: false },
  ]);
});
