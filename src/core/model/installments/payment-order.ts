// How a phone asks the server to record the payment of an installment.
import { textOf, textOrNull } from '../json.ts';
import { lenient } from '../lenient-fields.ts';
import { record } from '../record.ts';

const words = lenient(textOrNull);

export const PaymentOrder = record('PaymentOrder', {
  /** Names the payment, so that it is recorded once. */
  itemId: words,
  mablagh: lenient(textOf),
  currencyId: words,
  tarikhPardakht: lenient(textOf),
  description: words,
  /** It was one installment, though the bank took a little more or less. */
  settles: lenient((value) => value === true),
  /** The transaction that it was recorded as before. */
  transactionId: words,
  /** Records it among the transactions, too; null does what the plan says. */
  sabtTarakonesh: lenient((value) => (typeof value === 'boolean' ? value : null)),
  hesabBankiId: words,
  categoryId: words,
  /** How much had been paid when the person wrote it down: whoever pays the same one on another phone meanwhile is told. */
  mablaghPardakhtShode: words,
});
