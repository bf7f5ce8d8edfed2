import { waysIn } from './ways.ts';

/** Goals, budgets, and what can be afforded. */
export const plans = waysIn(`
  goal.saved | چقدر برای هدف {what} جمع کردیم؟
  goal.left | چقدر تا هدف {what} مانده؟
  goal.month | ماهی چقدر باید برای هدف {what} کنار بگذاریم؟
  goal.when | کی به هدف {what} می‌رسیم؟
  goal.on_time | هدف {what} به موقع می‌رسد؟
  goal.put | {when?} چقدر برای هدف {what} کنار گذاشتیم؟
  goals.all | هدف‌ها چقدر پیش رفته‌اند؟
  budget.left | از بودجه‌ی {what} چقدر مانده؟
  budget.over | بودجه‌ی {what} رد شده؟
  budget.size | بودجه‌ی {what} چقدر است؟
  budget.advice | چه بودجه‌ای برای {what} خوب است؟
  budgets.all | وضعیت بودجه‌ها چطور است؟
  budgets.over | کدام بودجه‌ها رد شده‌اند؟
  plan.afford | می‌توانیم {what?} به قیمت {amount} بخریم؟ | می‌توانیم {what} بخریم؟
  plan.monthly | می‌توانیم ماهی {amount} قسط جدید بدهیم؟
  plan.month_end | تا آخر ماه چقدر می‌ماند؟
  plan.may | {when:تا آخر ماه} چقدر می‌توانیم خرج کنیم؟
  plan.save | ماهی چقدر می‌توانیم پس‌انداز کنیم؟
  plan.when_sum | کی {amount} جمع می‌شود؟
  plan.less | کجا می‌توانیم کمتر خرج کنیم؟
  plan.after | بعد از اجاره و قسط‌ها چقدر از حقوق می‌ماند؟
  plan.reserve | پس‌انداز برای چند ماه بس است؟
  plan.health | وضع مالی ما چطور است؟
  saved.sum | {when?} چقدر پس‌انداز کردیم؟
  month.review | دخل و خرج {when:این ماه} چطور بود؟
`);
