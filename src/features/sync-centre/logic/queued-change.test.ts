/*
 * Checks how a queued change is described and how a refusal is sorted and answered. Each case
 * starts from one harmless default change and overrides only the fields that matter to it. The
 * first three tests follow describeChange through deletions, balances and payments. The table then
 * runs each refused change through refusalOf and resendingOf together, since the second builds on
 * the first.
 */
import { expect, test } from 'vitest';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { conflictError, neededError, type PendingOp } from '#core/storage/index.ts';
import { describeChange, refusalOf, resendingOf } from './queued-change.ts';

/**
 * The default is an update of a transaction that waits, with nothing in its payload and no base
 * version. The part is spread last, so its fields win.
 */
const op = (part: Partial<PendingOp>): PendingOp => ({
  opId: 'op',
  entity: 'transaction',
  entityId: 'bread',
  kind: 'update',
  payload: {},
  status: 'pending',
  attempts: 0,
  lastError: null,
  baseVersion: null,
  record: null,
  isDeleted: false,
  server: null,
  ...part,
});

test('a deletion is described by the record that it deletes', () => {
  // There is no talabId here, so pricedBy falls back to the entity's id, and without name, title
  // or firstName the name comes out empty.
  const record = { id: 'bread', mablagh: '250000', currencyId: 'toman', description: 'نان', tarikh: '2025-03-21' };
  const content = describeChange(op({ kind: 'delete', payload: { id: 'bread' }, record }));
  // A day without a time begins where the person lives.
  const date = +new Date(2025, 2, 21);
  expect(content).toEqual({
    amount: 250_000,
    currencyId: 'toman',
    name: '',
    description: 'نان',
    date,
    pricedBy: 'bread',
  });
});

test('a balance is in rials, whatever the currency of its account', () => {
  const record = { id: 'card', name: 'کارت', mojodi: '48800', currencyId: tomanCurrencyId };
  const deletion = op({ entity: 'hesab-banki', kind: 'delete', record });
  expect(describeChange(deletion)).toMatchObject({ amount: 48_800, currencyId: rialCurrencyId });
});

test('a payment has the currency of its debt, also after it was deleted on another phone', () => {
  // The same debt reference serves below as payload and as record, while the second object turns
  // the default change into a payment.
  const [paid, payment] = [
    { talabId: 'loan', mablagh: '1500000' },
    { entity: 'talab-pardakht', entityId: 'paid' },
  ];
  // In turn: the payload names the debt, the payload holds just a new amount and the record names
  // the debt, and a deletion that has only the record.
  for (const change of [
    { payload: paid },
    { payload: { mablagh: '1' }, record: paid },
    { kind: 'delete', record: paid },
  ] as const) {
    expect(describeChange(op({ ...payment, ...change })).pricedBy).toBe('loan');
  }
});

/**
 * Without a base version of its own a case keeps the default null, which refusalOf reads as gone.
 */
const conflict = { status: 'failed', lastError: conflictError } as const;

test.each([
  ['one that waits', op({}), undefined, undefined],
  ['a reason that the person can mend', op({ status: 'failed', lastError: 'مبلغ؟' }), 'refused', undefined],
  ['no reason', op({ status: 'failed', lastError: ' ' }), 'refused', 'retry'],
  ['a reason, but no form', op({ status: 'failed', lastError: '?', entity: 'talab' }), 'refused', 'retry'],
  ['changed elsewhere', op({ ...conflict, baseVersion: '2025-03-21T00:00:00.000Z' }), 'changed', 'retry'],
  ['a deletion of what is in use', op({ kind: 'delete', status: 'failed', lastError: neededError }), 'needed', 'retry'],
  ['a deletion of what others changed', op({ ...conflict, kind: 'delete', baseVersion: '2025' }), 'newer', 'retry'],
  ['deleted elsewhere', op(conflict), 'gone', 'create'],
  ['a deletion of what is gone', op({ ...conflict, kind: 'delete' }), 'gone', 'retry'],
])('%s', (_, change, refusal, resending) => {
  // Editing counts as possible for transactions alone, which is why the case without a form uses
  // another entity.
  expect(refusalOf(change)?.kind).toBe(refusal);
  expect(resendingOf(change, change.entity === 'transaction')).toBe(resending);
});
