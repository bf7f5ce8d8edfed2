// The tour of the cheques: the first one, the page, and a cheque's own page.

import {
  addNext,
  backToList,
  field,
  goIn,
  guessed,
  help,
  note,
  required,
  save,
  shown,
  tourOfRecords,
} from '#core/live/tour-steps.ts';
import { words } from '#core/model/words.ts';

/**
 * Lays out the guided tour in two lists of steps, one for the fields of the form and one for the
 * list page with a cheque's own page behind it, and hands both to tourOfRecords. A step finds its
 * place on the screen by its key: 'chek.form.amount' is the stepKey that the form puts around its
 * amount field, so a key renamed on one side only loses its target. The form steps stand in the
 * order of the fields on the sheet; the branch field has no step. The texts come as Persian,
 * English and Arabic, in that order.
 */
const form = () => [
  guessed(
    'chek.form.type',
    'swap_horiz',
    ['پرداختی یا دریافتی', 'Issued or received', 'صادر أم وارد'],
    ['چک را خودت کشیده‌ای یا به تو داده‌اند؟', 'Did you write it, or was it given to you?', 'هل أصدرته أنت أم أُعطي لك؟'],
  ),
  required(
    'chek.form.amount',
    'payments',
    ['مبلغ چک', 'Cheque amount', 'مبلغ الشيك'],
    ['همان که روی چک نوشته شده.', 'As it stands on the cheque.', 'كما هو مكتوب على الشيك.'],
  ),
  guessed(
    'chek.form.date',
    'calendar_month',
    ['تاریخ سررسید', 'Due date', 'تاريخ الاستحقاق'],
    ['یادآوری‌ها از این روز شمرده می‌شوند.', 'Reminders are counted from this day.', 'تُحسب التذكيرات من هذا اليوم.'],
  ),
  guessed(
    'chek.form.bank',
    'account_balance',
    ['بانک', 'Bank', 'البنك'],
    ['نشان بانک کنار چک می‌آید.', 'Its logo stands beside the cheque.', 'يظهر شعاره بجانب الشيك.'],
  ),
  field(
    'chek.form.shomare',
    'tag',
    ['شماره/سریال چک', 'Cheque number/serial', 'رقم/تسلسل الشيك'],
    ['بعداً با همین پیدایش می‌کنی.', 'You’ll find it by this later.', 'ستجده به لاحقًا.'],
  ),
  field(
    'chek.form.sayad',
    'receipt_long',
    ['شناسه صیادی', 'Sayad ID', 'معرّف صياد'],
    ['۱۶ رقمی که روی چک چاپ شده.', 'The 16 digits printed on the cheque.', 'الأرقام الـ16 المطبوعة على الشيك.'],
  ),
  field(
    'chek.form.tarafName',
    'person',
    ['طرف حساب', 'Counterparty', 'الطرف الآخر'],
    ['چک از کیست یا برای کیست؟', 'Who is it from, or for?', 'ممن هو أو لمن؟'],
  ),
  field(
    'chek.form.tarafMobile',
    'phone',
    ['موبایل طرف حساب', 'Counterparty mobile', 'جوال الطرف الآخر'],
    ['برای وقتی که باید زود خبرش کنی.', 'For when you need to reach them quickly.', 'لتصل إليه بسرعة عند الحاجة.'],
  ),
  field('chek.form.hesabBanki', 'account_balance_wallet', words.bankAccount, [
    'پولش از کدام حساب می‌رود یا به کدام می‌آید؟',
    'Which account pays or gets the money?',
    'أي حساب يدفع المال أو يستلمه؟',
  ]),
  field('chek.form.category', 'category', words.category, [
    'تا در گزارش‌ها جای درستش باشد.',
    'So that it stands in the right place in reports.',
    'ليظهر في مكانه الصحيح في التقارير.',
  ]),
  note('chek.form.description'),
  field(
    'chek.form.yadavari',
    'notifications_active',
    ['روزهای یادآوری', 'Reminder days', 'أيام التذكير'],
    [
      'چند روز پیش از سررسید خبرت کنیم؟',
      'How long before the due date do we tell you?',
      'كم يومًا قبل الاستحقاق نذكّرك؟',
    ],
  ),
  ...save('chek.form'),
];

/**
 * The order follows the way through the screens. First come the stops on the list page, then the
 * add button, then goIn, which names the row and the event of its being tapped. Only after that
 * can the 'chek.detail' stops come, since their targets stand on the page of a single cheque, and
 * backToList ends the round there. A stop moved across goIn would look for its target on the wrong
 * page. Note that 'chek.detail.due' is drawn only while the cheque is not settled.
 */
const page = () => [
  help('chek.page.help'),
  shown(
    'chek.page.summary',
    'account_balance_wallet',
    ['جمع چک‌ها', 'The sum', 'المجموع'],
    ['همه‌ی چک‌های باز این سمت.', 'All open cheques of this side.', 'كل الشيكات المفتوحة في هذا الجانب.'],
  ),
  shown(
    'chek.page.forecast',
    'bar_chart',
    ['ماه‌به‌ماه', 'Month by month', 'شهرًا بشهر'],
    ['کدام ماه سنگین‌تر است؟', 'Which month weighs most?', 'أي شهر هو الأثقل؟'],
  ),
  shown(
    'chek.page.side',
    'swap_horiz',
    ['پرداختی و دریافتی', 'Issued and received', 'الصادرة والواردة'],
    ['اینجا سمت دیگر را ببین.', 'See the other side here.', 'اطلع على الجانب الآخر هنا.'],
  ),
  shown(
    'chek.page.filters',
    'filter_list',
    ['فیلترها', 'Filters', 'عوامل التصفية'],
    [
      'فقط امروز، ۷ روز آینده یا عقب‌افتاده‌ها.',
      'Only today, the next 7 days or what is overdue.',
      'اليوم فقط أو الأيام الـ7 القادمة أو المتأخرة.',
    ],
  ),
  addNext('chek.fab'),
  goIn('chek.page.row', 'chek.page.rowTapped'),
  shown(
    'chek.detail.header',
    'receipt_long',
    ['این چک', 'This cheque', 'هذا الشيك'],
    ['مبلغ، طرف حساب و وضعیتش.', 'Its amount, the other person and its status.', 'مبلغه والطرف الآخر وحالته.'],
  ),
  shown(
    'chek.detail.due',
    'event_available',
    ['سررسید', 'Due date', 'الاستحقاق'],
    ['روزی که چک وصول می‌شود.', 'The day on which it can be cashed.', 'اليوم الذي يمكن فيه صرفه.'],
  ),
  shown(
    'chek.detail.pay',
    'task_alt',
    ['وصول', 'Clearing', 'التحصيل'],
    ['وقتی چک وصول شد، این را بزن.', 'Tap this once the cheque has cleared.', 'اضغط هنا عند تحصيل الشيك.'],
  ),
  shown(
    'chek.detail.menu',
    'more_vert',
    ['کارهای دیگر', 'More', 'المزيد'],
    [
      'اگر چک برگشت خورد یا باطل شد، اینجا بگو.',
      'Say here if it bounced or was voided.',
      'إن ارتجع الشيك أو أُبطل، فسجّله هنا.',
    ],
  ),
  backToList(),
];

/**
 * Both lists are passed as functions and not called here, so the steps are built when
 * tourOfRecords asks for them. The two are told apart by position alone: the form first, the page
 * second. The name 'chek' is also the first part of every step key above.
 */
export const chequesTour = tourOfRecords('chek', form, page);
