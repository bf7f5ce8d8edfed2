// The tour of the installments: the first plan, the page, and what a plan's own page tells.

import {
  addNext,
  backToList,
  currency,
  field,
  goIn,
  guessed,
  note,
  openTab,
  required,
  save,
  shown,
  tourOfRecords,
  turnPage,
} from '#core/live/tour-steps.ts';
import { words } from '#core/model/words.ts';

/**
 * Steps through the form for a new plan, in the order of its three pages: the two turnPage calls
 * cut the list, and a step moved across one would point at a field of another page. After the
 * second turn come the note, the automatic transaction and the steps that save, which are spread
 * in because save gives several. Each pair of triples is a heading and its explanation, and within
 * a triple the order is Persian, English, Arabic; a swapped entry would show the wrong language
 * without a type error. Headings shared with the rest of the app come from words.
 */
const form = () => [
  required(
    'aghsat.form.type',
    'swap_horiz',
    ['قسط به کی؟', 'Who is it owed to?', 'لمن القسط؟'],
    ['وام بانکی است یا خرید قسطی؟', 'Is it a bank loan or a purchase in installments?', 'قرض بنكي أم شراء بالتقسيط؟'],
  ),
  required('aghsat.form.title', 'title', words.title, [
    'نامی کوتاه، تا از بقیه جدا باشد.',
    'A short name that tells it from the others.',
    'اسم قصير يميزه عن غيره.',
  ]),
  required(
    'aghsat.form.totalAmount',
    'payments',
    ['مبلغ کل', 'Total amount', 'المبلغ الكلي'],
    ['همه‌ی آنچه باید پرداخت شود.', 'All there is to pay.', 'كل ما يجب دفعه.'],
  ),
  required('aghsat.form.account', 'account_balance', words.bankAccount, [
    'قسط‌ها از کدام حساب پرداخت می‌شوند؟',
    'Which account pays the installments?',
    'من أي حساب تُدفع الأقساط؟',
  ]),
  currency('aghsat.form.currency'),
  turnPage('aghsat.form', 1),
  guessed(
    'aghsat.form.installmentCount',
    'tag',
    ['تعداد اقساط', 'Number of installments', 'عدد الأقساط'],
    ['برنامه‌ی پرداخت از همین ساخته می‌شود.', 'The schedule follows from it.', 'يُبنى جدول السداد عليه.'],
  ),
  field(
    'aghsat.form.eachInstallment',
    'request_quote',
    ['مبلغ هر قسط', 'Amount per installment', 'مبلغ كل قسط'],
    [
      'خودش حساب می‌شود؛ اگر بانک عدد دیگری گفته، عوضش کن.',
      'Worked out for you; change it if the bank says otherwise.',
      'يُحسب تلقائيًا؛ غيّره إن قال البنك غير ذلك.',
    ],
  ),
  guessed(
    'aghsat.form.firstDueDate',
    'calendar_month',
    ['تاریخ اولین سررسید', 'First due date', 'تاريخ أول استحقاق'],
    [
      'سررسیدهای بعدی از این روز شمرده می‌شوند.',
      'Later ones are counted from this day.',
      'تُحسب الاستحقاقات التالية من هذا اليوم.',
    ],
  ),
  guessed(
    'aghsat.form.paidBefore',
    'task_alt',
    ['قسط‌های پرداخت‌شده', 'Already paid', 'المدفوع سابقًا'],
    [
      'اگر این وام تازه نیست، چندتایش را داده‌ای؟',
      'If the loan isn’t new, how many have you paid?',
      'إن لم يكن القرض جديدًا، فكم قسطًا دفعت؟',
    ],
  ),
  field(
    'aghsat.form.dueReminder',
    'notifications_active',
    ['یادآور سررسید', 'Due date reminder', 'تذكير الاستحقاق'],
    ['تا هیچ قسطی جریمه نخورد.', 'So that no installment costs a fine.', 'كي لا يكلّفك أي قسط غرامة.'],
  ),
  turnPage('aghsat.form', 2),
  note('aghsat.form.description'),
  field(
    'aghsat.form.autoTransaction',
    'sync',
    ['ثبت خودکار تراکنش هر قسط', 'Auto-create a transaction per installment', 'إنشاء معاملة تلقائيًا لكل قسط'],
    [
      'هر قسطی که بدهی، میان تراکنش‌ها هم می‌آید.',
      'Each payment stands among your transactions, too.',
      'كل قسط تدفعه يظهر بين معاملاتك أيضًا.',
    ],
  ),
  ...save('aghsat.form', 'aghsat.form.wizardNext'),
];

/**
 * Walks the list first and then one plan, so the order follows what is on the screen. Everything
 * before goIn is on the list; the steps from aghsat.detail.header on need a plan to be open, and
 * backToList at the end leaves it again. Inside the plan, each openTab must stand before the steps
 * of its tab: the schedule row is drawn after the schedule tab is opened, and the two analysis
 * steps after the analysis tab is. The keys have to equal the stepKey of the marked elements, as
 * aghsat.detail.analysis.freedom and aghsat.detail.analysis.gold do in the analysis tab, where
 * each is drawn only if the plan has that card.
 */
const page = () => [
  shown(
    'aghsat.page.headerActions',
    'more_vert',
    ['دکمه‌های بالا', 'The buttons on top', 'الأزرار في الأعلى'],
    [
      'تقویم، گزارش، چیدمان صفحه و راهنما.',
      'Calendar, report, page layout and the guide.',
      'التقويم والتقرير وتخطيط الصفحة والدليل.',
    ],
  ),
  shown(
    'aghsat.page.tabs',
    'swap_horiz',
    ['طلب و بدهی', 'Debts and credits', 'ما عليك وما لك'],
    ['آنچه باید بدهی، و آنچه به تو می‌دهند.', 'What you pay, and what is paid to you.', 'ما تدفعه وما يُدفع لك.'],
  ),
  shown(
    'aghsat.hero',
    'account_balance_wallet',
    ['همه با هم', 'All together', 'الكل معًا'],
    ['چقدر مانده و کِی تمام می‌شود.', 'How much is left, and when it ends.', 'كم بقي ومتى ينتهي.'],
  ),
  shown(
    'aghsat.upcoming',
    'event_note',
    ['سررسیدهای پیش‌رو', 'Upcoming due dates', 'الاستحقاقات القادمة'],
    ['قسط‌های چند هفته‌ی آینده.', 'The installments of the next weeks.', 'أقساط الأسابيع القادمة.'],
  ),
  shown(
    'aghsat.filters',
    'filter_list',
    ['فیلترها', 'Filters', 'عوامل التصفية'],
    ['فقط هفته‌ی آینده یا عقب‌افتاده‌ها.', 'Only next week, or what is overdue.', 'الأسبوع القادم فقط أو المتأخرة.'],
  ),
  shown(
    'aghsat.card',
    'credit_card',
    ['هر وام', 'Each loan', 'كل قرض'],
    [
      'سررسید بعدی و دکمه‌ی پرداخت همین‌جاست.',
      'Its next due date and the button to pay.',
      'استحقاقه التالي وزر الدفع هنا.',
    ],
  ),
  addNext('aghsat.fab'),
  goIn('aghsat.card', 'aghsat.page.rowTapped'),
  shown(
    'aghsat.detail.header',
    'donut_large',
    ['پیشرفت', 'Progress', 'التقدم'],
    ['مانده‌ی این وام و راهی که رفته‌ای.', 'What is left of it, and how far you are.', 'المتبقي منه وكم قطعت.'],
  ),
  shown(
    'aghsat.detail.nextDue',
    'event_available',
    ['قسط بعدی', 'Next installment', 'القسط التالي'],
    ['تاریخ و مبلغش.', 'Its date and amount.', 'تاريخه ومبلغه.'],
  ),
  shown(
    'aghsat.detail.payments',
    'receipt_long',
    ['آخرین پرداخت', 'Latest payment', 'آخر دفعة'],
    ['تازه‌ترین قسطی که ثبت کرده‌ای.', 'The last one that you recorded.', 'آخر قسط سجّلته.'],
  ),
  openTab(
    'aghsat.detail.tab.schedule',
    'event_note',
    ['همه‌ی قسط‌ها', 'All installments', 'كل الأقساط'],
    ['بزن تا برنامه‌ی کامل را ببینی.', 'Tap for the whole schedule.', 'اضغط لترى الجدول كاملًا.'],
  ),
  shown(
    'aghsat.detail.schedule.row',
    'receipt_long',
    ['هر قسط', 'Each installment', 'كل قسط'],
    ['بزن تا جزئیاتش را ببینی یا پرداختش کنی.', 'Tap it for its details or to pay it.', 'اضغط لترى تفاصيله أو لتدفعه.'],
  ),
  openTab(
    'aghsat.detail.tab.analysis',
    'insights',
    ['تحلیل', 'Analysis', 'التحليل'],
    ['بزن تا ببینی کِی آزاد می‌شوی.', 'Tap to see when you’ll be free of it.', 'اضغط لترى متى تتحرر منه.'],
  ),
  shown(
    'aghsat.detail.analysis.freedom',
    'emoji_events',
    ['کِی آزاد می‌شوی؟', 'When will you be free?', 'متى ستتحرر؟'],
    ['اگر با همین آهنگ بدهی.', 'If you go on at this pace.', 'إن تابعت بهذه الوتيرة.'],
  ),
  shown(
    'aghsat.detail.analysis.gold',
    'paid',
    ['معادل طلا', 'In gold', 'ما يعادله ذهبًا'],
    ['این بدهی چند گرم طلاست.', 'How much gold this debt is worth.', 'كم يساوي هذا الدين من الذهب.'],
  ),
  shown(
    'aghsat.detail.pay',
    'add_card',
    ['پرداخت', 'Payment', 'الدفع'],
    ['هر بار که قسطی دادی، اینجا ثبتش کن.', 'Record each installment here as you pay it.', 'سجّل كل قسط هنا عند دفعه.'],
  ),
  shown('aghsat.detail.menu', 'edit', words.edit, [
    'اگر چیزی عوض شد، اینجا درستش کن.',
    'If something changed, correct it here.',
    'إن تغيّر شيء، فصحّحه هنا.',
  ]),
  backToList(),
];

/**
 * Joins both lists into one tour under 'aghsat', the word that the step keys of this tour begin
 * with. The lists are handed over as functions and not called here, so tourOfRecords decides when
 * the steps are built. The form comes before the page in the arguments; both have the same shape,
 * so exchanging them may well go unnoticed by the compiler.
 */
export const installmentsTour = tourOfRecords('aghsat', form, page);
