import { waysIn } from './ways.ts';

/** Cheques, and all that is due. */
export const dues = waysIn(`
  cheque.when | سررسید چک {what} کی است؟ | سررسید چک {who} کی است؟
  cheque.amount | مبلغ چک {what} چقدر است؟ | مبلغ چک {who} چقدر است؟
  cheque.cashed | چک {what} پاس شد؟ | چک {who} پاس شد؟
  cheque.covered | پول چک {what} جور است؟ | پول چک {who} جور است؟
  cheques.given | چک‌هایی که دادیم
  cheques.got | چک‌هایی که گرفتیم
  due.list | {when?} چه پرداخت‌هایی داریم؟
  due.sum | {when?} چقدر باید پرداخت کنیم؟
  due.late | چه پرداخت‌هایی عقب افتاده؟
  due.next | پرداخت بعدی چیست؟
  due.covered | پول پرداخت‌های {when?} جور است؟
  reminders.all | چه یادآوری‌هایی دارم؟
`);
