// The tour of the cheques: the first one, the page, and a cheque's own page.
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
} from '#features/tour/index.ts';

export const chequesTour: TourBuilder = (start) =>
  chapterFor({ route: '/app/chek', isSection: true, records: 'chek', permission: 'chek_create', first, page }, start);

const first = () => [
  begin('chek.fab', 'chek.cta.create'),
  field(
    'chek.form.type',
    'swap_horiz',
    ['داده‌ای یا گرفته‌ای', 'Written or received', 'أصدرته أم استلمته'],
    ['چک را خودت کشیده‌ای یا به تو داده‌اند؟', 'Did you write it, or was it given to you?', 'هل أصدرته أنت أم أُعطي لك؟'],
  ),
  required(
    'chek.form.amount',
    'payments',
    ['مبلغ چک', 'Amount', 'مبلغ الشيك'],
    ['همان که روی چک نوشته شده.', 'As it stands on the cheque.', 'كما هو مكتوب على الشيك.'],
  ),
  field(
    'chek.form.date',
    'calendar_month',
    ['سررسید', 'Due date', 'تاريخ الاستحقاق'],
    ['یادآوری‌ها از این روز شمرده می‌شوند.', 'Reminders are counted from this day.', 'تُحسب التذكيرات من هذا اليوم.'],
  ),
  save('chek.form'),
  saved(),
];

const page = () => [
  shown(
    'chek.page.summary',
    'account_balance_wallet',
    ['جمع چک‌ها', 'The sum', 'المجموع'],
    ['همه‌ی چک‌های باز این سمت.', 'All open cheques of this side.', 'كل الشيكات المفتوحة في هذا الجانب.'],
  ),
  shown(
    'chek.page.side',
    'swap_horiz',
    ['پرداختی و دریافتی', 'Issued and received', 'الصادرة والواردة'],
    ['اینجا سمت دیگر را ببین.', 'See the other side here.', 'اطلع على الجانب الآخر هنا.'],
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
    'chek.detail.pay',
    'task_alt',
    ['وصول', 'Clearing', 'التحصيل'],
    ['وقتی چک وصول شد، این را بزن.', 'Tap this once the cheque has cleared.', 'اضغط هنا عند تحصيل الشيك.'],
  ),
  backToList(),
];
