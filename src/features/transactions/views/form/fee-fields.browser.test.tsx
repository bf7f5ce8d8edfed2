/*
 * Tests the fee fields against a fee request whose answers are held back, so that each test
 * decides when the server replies and in which order. The mock keeps the resolver of a question
 * under its amount text; a test first waits until an amount was asked about, then resolves it with
 * a fee or with undefined. A small wrapper component holds the amount and the fee as a form would.
 */
import { useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { showForTest } from '#core/ui/testing.tsx';
import { newTransactionForm, type TransactionFee } from '../../logic/form.ts';
import { fetchTransferFee } from '../../store/transfer-fee.ts';
import { FeeFields } from './fee-fields.tsx';

vi.mock('../../store/transfer-fee.ts', () => ({ fetchTransferFee: vi.fn() }));

/** Answers that the test gives when it wants, by the amount that was asked about. */
const answers = new Map<string, (fee: string | undefined) => void>();

/**
 * A transfer, because the choice of a method is shown for that type only.
 */
const transfer = newTransactionForm(new Date(), { type: 'enteghal' });

function Fields() {
  const [amountText, setAmountText] = useState('1000');
  const [fee, setFee] = useState<TransactionFee | null>({ text: '', edited: false });
  return (
    <>
      <FeeFields currencyId="toman" form={{ ...transfer, amountText, fee }} onChanged={setFee} />
      <button onClick={() => setAmountText('2000')} type="button">
        Other amount
      </button>
    </>
  );
}

// The answers must be emptied and the mock set before the fields are shown, since showing them
// already starts the question about 1000.
beforeEach(() => {
  answers.clear();
  vi.mocked(fetchTransferFee).mockImplementation(
    ({ amountText }) => new Promise((resolve) => answers.set(amountText, resolve)),
  );
  showForTest(<Fields />);
});
const asked = (amountText: string) => vi.waitFor(() => expect(answers.has(amountText)).toBe(true));
const fee = page.getByLabelText('Fee', { exact: true });

test('a fee never belongs to another amount than the one entered', async () => {
  await asked('1000');
  answers.get('1000')!('10');
  await expect.element(fee).toHaveValue('10');
  await page.getByText('Other amount').click();
  await expect.element(fee).toHaveValue('');
  await asked('2000');
  answers.get('2000')!('20');
  await expect.element(fee).toHaveValue('20');
});

// The amount changes while 1000 is still open, so its answer of 10 is dropped. The 20 for 2000
// does count, but only as the note, because the 7 was typed.
test('an answer that comes too late and a typed fee', async () => {
  await asked('1000');
  await page.getByText('Other amount').click();
  answers.get('1000')!('10');
  await userEvent.fill(fee, '7');
  await asked('2000');
  answers.get('2000')!('20');
  await expect.element(page.getByText('The fee for this transfer is about')).toBeVisible();
  await expect.element(fee).toHaveValue('7');
});

// Choosing a method marks the fee as not edited and keeps its text. The 7 is no earlier estimate,
// so it is not cleared either.
test('a typed fee stays while nobody knows the one of another way of transfer', async () => {
  await userEvent.fill(fee, '7');
  await page.getByLabelText('Transfer method').click();
  await page.getByText('Satna').click();
  await asked('1000');
  answers.get('1000')!(undefined);
  await expect.element(fee).toHaveValue('7');
});
