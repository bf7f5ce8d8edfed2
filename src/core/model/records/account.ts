// An account as the office sees it.
import { textOf } from '../json.ts';
import { filledText, lenient, lenientOne, lenientTextOr } from '../lenient-fields.ts';
import { byServer, record, unlessEmpty } from '../record.ts';

export const Account = record('Account', {
  id: lenientTextOr(''),
  firstName: lenientTextOr(''),
  lastName: filledText,
  mobile: lenientTextOr(''),
  email: filledText,
  roleId: filledText,
  /** A new one, to the letter; the present one is told to nobody. */
  password: unlessEmpty(filledText),
  role: byServer(lenientOne(({ name }) => ({ name: textOf(name) }))),
  enabled: byServer(lenient((value) => value !== false)),
});
export type Account = ReturnType<typeof Account.read>;
