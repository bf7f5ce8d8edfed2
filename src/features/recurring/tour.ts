// The tour of the payments that come again.
import type { TourBuilder } from '#core/navigation/index.ts';
import { addNext, begin, chapterFor, field, required, save, saved, shown } from '#features/tour/index.ts';

export const recurringTour: TourBuilder = (start) =>
  chapterFor({ route: '/app/recurring', records: 'recurring-transaction', first, page }, start);

const first = () => [
  begin('recurring.fab', 'recurring.cta.create'),
  field(
    'recurring.form.name',
    'title',
    ['عنوان', 'Title', 'العنوان'],
    ['مثلاً اجاره یا حقوق.', 'Such as rent or salary.', 'مثل الإيجار أو الراتب.'],
  ),
  required(
    'recurring.form.amount',
    'payments',
    ['مبلغ', 'Amount', 'المبلغ'],
    ['هر بار چقدر است؟', 'How much is it each time?', 'كم يبلغ كل مرة؟'],
  ),
  field(
    'recurring.form.interval',
    'autorenew',
    ['هر چند وقت', 'How often', 'كم مرة'],
    ['از هر روز تا هر سال.', 'From daily to yearly.', 'من يومي إلى سنوي.'],
  ),
  save('recurring.form'),
  saved(),
];

const page = () => [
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
