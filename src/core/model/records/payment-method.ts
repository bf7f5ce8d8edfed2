// A way to pay that people choose for a transaction.
import { lenient, lenientTextOr } from '../lenient-fields.ts';
import { record } from '../record.ts';

export const PaymentMethod = record('PaymentMethod', {
  id: lenientTextOr(''),
  name: lenientTextOr(''),
  code: lenientTextOr(''),
  /** The list of choices to which it belongs. */
  type: lenient(() => 'ravesh_pardakht'),
  color: lenientTextOr('#22C55E'),
});
export type PaymentMethod = ReturnType<typeof PaymentMethod.read>;
