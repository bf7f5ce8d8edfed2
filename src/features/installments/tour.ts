// The tour of the installments: the first plan, the page, and what a plan's own page tells.
import type { TourBuilder } from '#core/navigation/index.ts';
import {
  addNext,
  backToList,
  begin,
  chapterFor,
  field,
  goIn,
  required,
  save,
  saved,
  shown,
  turnPage,
} from '#features/tour/index.ts';

export const installmentsTour: TourBuilder = (start) =>
  chapterFor(
    { route: '/app/aghsat', isSection: true, records: 'aghsat', permission: 'aghsat_create', first, page },
    start,
  );

const first = () => [
  begin('aghsat.fab', 'aghsat.cta.create'),
  required(
    'aghsat.form.type',
    'swap_horiz',
    ['وام یا خرید', 'Loan or purchase', 'قرض أم شراء'],
    ['وام بانکی است یا خرید قسطی؟', 'Is it a bank loan or a purchase in installments?', 'قرض بنكي أم شراء بالتقسيط؟'],
  ),
  required(
    'aghsat.form.title',
    'title',
    ['عنوان', 'Title', 'العنوان'],
    ['نامی کوتاه، تا از بقیه جدا باشد.', 'A short name that tells it from the others.', 'اسم قصير يميزه عن غيره.'],
  ),
  required(
    'aghsat.form.totalAmount',
    'payments',
    ['مبلغ کل', 'Total amount', 'المبلغ الكلي'],
    ['همه‌ی آنچه باید پرداخت شود.', 'All there is to pay.', 'كل ما يجب دفعه.'],
  ),
  required(
    'aghsat.form.account',
    'account_balance',
    ['حساب', 'Account', 'الحساب'],
    ['قسط‌ها از کدام حساب پرداخت می‌شوند؟', 'Which account pays the installments?', 'من أي حساب تُدفع الأقساط؟'],
  ),
  turnPage('aghsat.form', 1),
  field(
    'aghsat.form.installmentCount',
    'tag',
    ['تعداد قسط', 'How many installments', 'عدد الأقساط'],
    ['برنامه‌ی پرداخت از همین ساخته می‌شود.', 'The schedule follows from it.', 'يُبنى جدول السداد عليه.'],
  ),
  field(
    'aghsat.form.firstDueDate',
    'calendar_month',
    ['سررسید اول', 'First due date', 'أول استحقاق'],
    [
      'سررسیدهای بعدی از این روز شمرده می‌شوند.',
      'Later ones are counted from this day.',
      'تُحسب الاستحقاقات التالية من هذا اليوم.',
    ],
  ),
  turnPage('aghsat.form', 2),
  save('aghsat.form', 'aghsat.form.wizardNext'),
  saved(),
];

const page = () => [
  shown(
    'aghsat.page.tabs',
    'swap_horiz',
    ['بدهی و طلب', 'Debts and credits', 'ما عليك وما لك'],
    ['آنچه باید بدهی، و آنچه به تو می‌دهند.', 'What you pay, and what is paid to you.', 'ما تدفعه وما يُدفع لك.'],
  ),
  shown(
    'aghsat.hero',
    'account_balance_wallet',
    ['همه با هم', 'All together', 'الكل معًا'],
    ['چقدر مانده و کِی تمام می‌شود.', 'How much is left, and when it ends.', 'كم بقي ومتى ينتهي.'],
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
    'aghsat.detail.pay',
    'add_card',
    ['پرداخت', 'Payment', 'الدفع'],
    ['هر بار که قسطی دادی، اینجا ثبتش کن.', 'Record each installment here as you pay it.', 'سجّل كل قسط هنا عند دفعه.'],
  ),
  backToList(),
];
