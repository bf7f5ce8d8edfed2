import { anyText, anyTextOrNull, lenient, yes } from '../lenient-fields.ts';
import { record } from '../record.ts';

export const PaymentOrder = record('PaymentOrder', {
  /** Names the payment, so that it is recorded once. */
  itemId: anyTextOrNull,
  mablagh: anyText,
  currencyId: anyTextOrNull,
  tarikhPardakht: anyText,
  description: anyTextOrNull,
  /** It was one installment, though the bank took a little more or less. */
  settles: yes,
  /** The transaction that it was recorded as before. */
  transactionId: anyTextOrNull,
  /** Records it among the transactions, too; null does what the plan says. */
  sabtTarakonesh: lenient((value) => (typeof value === 'boolean' ? value : null)),
  hesabBankiId: anyTextOrNull,
  categoryId: anyTextOrNull,
  /** How much had been paid when the person wrote it down: whoever pays the same one on another phone meanwhile is told. */
  mablaghPardakhtShode: anyTextOrNull,
});
