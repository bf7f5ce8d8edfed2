import { waysIn } from './ways.ts';

/** One thing, what comes in, and the accounts. */
export const single = waysIn(`
  thing.last | آخرین بار {what} چند بود؟ | {when} {what} چند بود؟
  thing.when | آخرین بار کی {what} دادیم؟
  thing.paid | {what} {when:این ماه} پرداخت شده؟
  thing.dearer | {what} گران‌تر شده؟ | {what} نسبت به {when2} گران‌تر شده؟
  thing.next | {what} کی است؟
  earned.sum | {when?} چقدر درآمد (از {what}) داشتیم؟ | {who} {when?} چقدر درآمد (از {what}) داشت؟
  earned.wage | حقوق‌ها روی هم چقدر است؟ | حقوق {who} چقدر است؟
  earned.came | {what:پول} {who?} {when?} واریز شده؟
  earned.last | آخرین {what:درآمد} {who?} چقدر بود؟
  earned.when | {what:پول} {who?} کی واریز می‌شود؟
  earned.list | درآمدهای {when?} را نشان بده
  earned.compare | درآمد {when?} نسبت به {when2:ماه پیش} بیشتر شده؟
  earned.months | درآمد {what?} {when?} ماه به ماه
  balance.one | موجودی {account} چقدر است؟
  balance.all | موجودی همه حساب‌ها چقدر است؟
  balance.most | کدام حساب بیشترین موجودی را دارد؟
  balance.flow | {when?} چقدر از {account} برداشت شد؟
`);
