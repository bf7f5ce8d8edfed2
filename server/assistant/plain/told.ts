import { waysIn } from './ways.ts';

/** What happened and is to be written down. */
export const told = waysIn(`
  t.expense | {amount} خرج {what?} (از {account}) {when?}
  t.income | {amount} {what?} (به {account}) واریز شد {when?}
  t.transfer | {amount} (از {account}) به {to} منتقل کردم {when?}
  t.lent | {amount} به {who} قرض دادم (از {account}) {when?}
  t.borrowed | {amount} از {who} قرض گرفتم {when?}
  t.paid_back | {amount} از بدهی به {who} را پس دادم (از {account}) {when?}
  t.got_back | {who} {amount} از بدهی‌اش را پس داد (به {account}) {when?}
  t.cheque_given | چک {amount} به {who} دادم برای {due} | چک {amount} به {what} دادم برای {due}
  t.cheque_got | چک {amount} از {who} گرفتم برای {due}
  t.instalment | قسط {what} را دادم {when?}
`);
