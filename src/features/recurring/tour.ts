// The tour of the payments that come again.

import {
  addNext,
  begin,
  chapterFor,
  currency,
  field,
  guessed,
  hasNone,
  help,
  note,
  required,
  save,
  shown,
} from '#core/live/tour-steps.ts';
import { words } from '#core/model/words.ts';
import type { TourBuilder } from '#core/navigation/index.ts';

/**
 * Gives chapterFor the route, three builders of steps, the awaited answer of hasNone for recurring
 * transactions, and the caller's start. The builders go in as functions, so form and page, which
 * are declared further down, are read when a tour is asked for and not while the module loads.
 * Calling this during loading would fail on those two constants.
 */
export const recurringTour: TourBuilder = async (start) =>
  chapterFor(
    { route: '/app/recurring', invitation: () => begin('recurring.fab', 'recurring.cta.create'), form, page },
    await hasNone('recurring-transaction'),
    start,
  );

/**
 * Builds the steps for the form in the order of the array, so moving an entry moves its step. The
 * text triples hold Persian, English and Arabic in that order; where a step has two, the first is
 * its heading and the second its explanation. The helper chosen differs by field: amount, category
 * and account go through required, while type, interval and start date go through guessed. The
 * result of save is spread because it yields a list of steps and not a single one.
 */
const form = () => [
  guessed(
    'recurring.form.type',
    'swap_horiz',
    ['هزینه یا درآمد', 'Expense or income', 'مصروف أم دخل'],
    ['پول می‌رود یا می‌آید؟', 'Does the money go or come?', 'هل يخرج المال أم يدخل؟'],
  ),
  field('recurring.form.name', 'title', words.title, [
    'مثلاً اجاره یا حقوق.',
    'Such as rent or salary.',
    'مثل الإيجار أو الراتب.',
  ]),
  field(
    'recurring.form.amountMode',
    'show_chart',
    ['مبلغ ثابت یا متغیر', 'Fixed or variable amount', 'مبلغ ثابت أم متغير'],
    [
      'اگر هر بار فرق می‌کند، مثل قبض، «مبلغ متغیر» را بزن.',
      'If it differs each time, like a bill, choose “Variable amount”.',
      'إن كان يختلف كل مرة، كالفاتورة، فاختر «مبلغ متغير».',
    ],
  ),
  required('recurring.form.amount', 'payments', words.amount, [
    'هر بار چقدر است؟',
    'How much is it each time?',
    'كم يبلغ كل مرة؟',
  ]),
  currency('recurring.form.currency'),
  guessed(
    'recurring.form.interval',
    'autorenew',
    ['تناوب', 'Repeats', 'التكرار'],
    ['از هر روز تا هر سال.', 'From daily to yearly.', 'من يومي إلى سنوي.'],
  ),
  guessed(
    'recurring.form.startDate',
    'calendar_month',
    ['شروع از', 'Starts on', 'يبدأ من'],
    ['بار اول چه روزی است؟', 'On which day does it first come?', 'في أي يوم تأتي أول مرة؟'],
  ),
  field(
    'recurring.form.endDate',
    'event_busy',
    ['افزودنِ تاریخِ پایان', 'Add an end date', 'إضافة تاريخ انتهاء'],
    ['اگر روزی تمام می‌شود، اینجا بگو.', 'If it ends some day, say so here.', 'إن كانت تنتهي يومًا، فحدده هنا.'],
  ),
  required('recurring.form.category', 'category', words.category, [
    'در گزارش‌ها کجا بیاید؟',
    'Where does it belong in reports?',
    'أين مكانها في التقارير؟',
  ]),
  required(
    'recurring.form.account',
    'account_balance_wallet',
    ['حساب', 'Account', 'الحساب'],
    [
      'از کدام حساب می‌رود یا به کدام می‌آید؟',
      'Which account does it leave or reach?',
      'من أي حساب تخرج أو إلى أيها تدخل؟',
    ],
  ),
  note('recurring.form.description'),
  field(
    'recurring.form.confirmMode',
    'touch_app',
    ['ثبت خودکار یا با تأیید من', 'Auto or confirm first', 'تسجيل تلقائي أم بتأكيدي'],
    [
      'خودش ثبت شود، یا هر بار از تو بپرسیم؟',
      'Is it recorded by itself, or do we ask you each time?',
      'هل تُسجَّل تلقائيًا أم نسألك كل مرة؟',
    ],
  ),
  ...save('recurring.form'),
];

/**
 * Builds the steps for the page itself: help first, then suggestions, monthly sum and a single
 * item, and last the button that adds another. That last step uses the key 'recurring.fab', which
 * the invitation above starts from as well, so a renamed key has to change in both places.
 */
const page = () => [
  help('recurring.page.help'),
  shown(
    'recurring.page.suggestions',
    'auto_awesome',
    ['پیشنهادها', 'Suggestions', 'اقتراحات'],
    [
      'پرداخت‌هایی که در تراکنش‌هایت تکرار شده‌اند.',
      'Payments that repeat among your transactions.',
      'دفعات تتكرر في معاملاتك.',
    ],
  ),
  shown(
    'recurring.page.hero',
    'account_balance_wallet',
    ['هر ماه', 'Every month', 'كل شهر'],
    ['جمع آنچه هر ماه می‌آید و می‌رود.', 'What comes and goes each month.', 'مجموع ما يأتي ويذهب كل شهر.'],
  ),
  shown(
    'recurring.page.item',
    'autorenew',
    ['هر کدام', 'Each one', 'كل واحدة'],
    [
      'بزن تا پرداخت‌هایش را ببینی؛ با کلید، مکثش کن.',
      'Tap it for its payments; the switch pauses it.',
      'اضغط لترى دفعاتها؛ والمفتاح يوقفها مؤقتًا.',
    ],
  ),
  addNext('recurring.fab'),
];
