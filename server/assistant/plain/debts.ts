import { waysIn } from './ways.ts';

/** Debts in both directions, and loans. */
export const debts = waysIn(`
  owed.one | {who} چقدر به ما بدهکار است؟
  owed.all | چه کسانی به ما بدهکارند؟
  owed.when | {who} کی باید پول ما را پس بدهد؟
  owed.paid | {who} پول {when?} ما را داد؟
  owed.back | {who} تا حالا چقدر پس داده؟
  owing.one | چقدر به {who} بدهکاریم؟
  owing.all | به چه کسانی بدهکاریم؟
  owing.when | کی باید پول {who} را بدهیم؟
  owing.paid | پول {who} را دادیم؟
  person.account | حساب ما با {who} چطور است؟
  loan.left | چقدر از {what} مانده؟
  loan.left_count | چند قسط {what} مانده؟
  loan.paid_count | چند قسط {what} را دادیم؟
  loan.size | قسط {what} چقدر است؟
  loan.next | قسط بعدی {what} کی است؟
  loan.end | {what} کی تمام می‌شود؟
  loan.paid | قسط {what} {when:این ماه} پرداخت شده؟
  loans.month | ماهی چقدر قسط می‌دهیم؟
  loans.all | چه وام‌هایی داریم؟
`);
