// The tour of what is owned: the first asset, the portfolio, and an asset's own page.

import {
  addNext,
  backToList,
  currency,
  field,
  goIn,
  guessed,
  note,
  required,
  save,
  shown,
  tourOfRecords,
} from '#core/live/tour-steps.ts';

/**
 * Builds two lists of guided steps and hands them to tourOfRecords. A written-out step names its
 * target key, an icon, and a title and a text, each in Persian, English and Arabic in that order.
 * The form list runs in the order in which the purchase form shows its fields, whose tour targets
 * carry the same daraei.form keys, so a key or a position changed on one side must be changed on
 * the other. The first two steps also carry waitsFor, which names a further key for the opened
 * picker and for the selected type. What save returns is spread in at the end, as it is a list and
 * not a single step.
 */
const form = () => [
  {
    ...shown(
      'daraei.form.type',
      'category',
      ['نوع دارایی', 'Asset type', 'نوع الأصل'],
      [
        'بزن و بگو چه داری: طلا، ارز، سهام…',
        'Tap and choose what you own: gold, currency, shares…',
        'اضغط واختر ما تملك: ذهب، عملة، أسهم…',
      ],
    ),
    waitsFor: 'daraei.form.pickerOpened',
  } as const,
  {
    ...shown(
      'daraei.form.typeSearch',
      'search',
      ['پیدایش کن', 'Find it', 'ابحث عنه'],
      ['اگر در فهرست نبود، خودت بسازش.', 'If it isn’t listed, add your own.', 'إن لم يكن في القائمة، فأنشئه بنفسك.'],
    ),
    waitsFor: 'daraei.form.typeSelected',
  } as const,
  required(
    'daraei.form.meghdar',
    'tag',
    ['مقدار', 'Amount', 'المقدار'],
    ['چقدر از آن داری؟', 'How much of it do you own?', 'كم تملك منه؟'],
  ),
  field(
    'daraei.form.price',
    'sell',
    ['مبلغ هر واحد یا کل', 'Unit amount or total', 'مبلغ الوحدة أو الإجمالي'],
    [
      'یا هر واحد را بنویس یا همه را؛ آن یکی خودش حساب می‌شود.',
      'Enter the price of one unit or the total; the other is worked out for you.',
      'اكتب ثمن الوحدة أو الكل؛ ويُحسب الآخر.',
    ],
  ),
  currency('daraei.form.currency'),
  guessed(
    'daraei.form.date',
    'calendar_month',
    ['تاریخ خرید', 'Purchase date', 'تاريخ الشراء'],
    [
      'سود و زیان از این روز حساب می‌شود.',
      'Profit and loss are counted from this day.',
      'يُحسب الربح والخسارة من هذا اليوم.',
    ],
  ),
  field(
    'daraei.form.account',
    'account_balance_wallet',
    ['حساب', 'Account', 'الحساب'],
    ['اگر پولش از حسابی کم شده، بگو کدام.', 'If an account paid for it, say which.', 'إن خُصم ثمنه من حساب، فحدده.'],
  ),
  note('daraei.form.description'),
  ...save('daraei.form'),
];

/**
 * The order follows the way through the screens: first the list page from top to bottom, then
 * adding, then one asset. The steps with daraei.detail keys stand between goIn and backToList
 * because their targets belong to the page of an asset, so a new step about that page has to go in
 * there too.
 */
const page = () => [
  shown(
    'daraei.page.headerActions',
    'more_vert',
    ['دکمه‌های بالا', 'The buttons on top', 'الأزرار في الأعلى'],
    ['جست‌وجو، روند، تاریخچه و راهنما.', 'Search, trend, history and the guide.', 'البحث والاتجاه والسجل والدليل.'],
  ),
  shown(
    'daraei.page.summary',
    'pie_chart',
    ['ارزش همه', 'What it’s all worth', 'القيمة الإجمالية'],
    ['به قیمت امروز، با سود و زیانش.', 'At today’s prices, with profit and loss.', 'بسعر اليوم مع الربح والخسارة.'],
  ),
  shown(
    'daraei.page.explain',
    'info_outline',
    ['این عدد از کجا آمده', 'Where the figure comes from', 'من أين جاء الرقم'],
    [
      'قیمت‌ها چقدر تازه‌اند و کجا اطلاعات کم است.',
      'How fresh the prices are, and where data is missing.',
      'مدى حداثة الأسعار وأين تنقص البيانات.',
    ],
  ),
  shown(
    'daraei.page.composition',
    'donut_small',
    ['ترکیب سبد', 'The mix', 'التركيبة'],
    ['هر چه بزرگ‌تر، سهمش بیشتر.', 'The larger a tile, the larger its share.', 'كلما كبر المربع زادت حصته.'],
  ),
  addNext('daraei.fab'),
  goIn('daraei.page.listRow', 'daraei.page.rowTapped'),
  shown(
    'daraei.detail.header',
    'donut_large',
    ['این دارایی', 'This asset', 'هذا الأصل'],
    ['ارزش امروز و سهمش از همه.', 'Today’s value, and its share of all.', 'قيمته اليوم وحصته من الكل.'],
  ),
  shown(
    'daraei.detail.overview',
    'trending_up',
    ['سود و زیان', 'Profit and loss', 'الربح والخسارة'],
    ['بهای خرید در برابر ارزش امروز.', 'What you paid against what it is worth.', 'ما دفعته مقابل قيمته اليوم.'],
  ),
  shown(
    'daraei.detail.chart',
    'show_chart',
    ['روند قیمت', 'Price trend', 'اتجاه السعر'],
    ['قیمتش در این مدت چه کرده.', 'How its price has moved.', 'كيف تحرك سعره.'],
  ),
  shown(
    'daraei.detail.menu',
    'swap_horiz',
    ['خرید، فروش، ویرایش', 'Buy, sell, edit', 'شراء، بيع، تعديل'],
    ['هر کاری با این دارایی داری، اینجاست.', 'Everything you can do with it is here.', 'كل ما يمكنك فعله به هنا.'],
  ),
  backToList(),
];

/**
 * Both builders are passed uncalled, so no list is made while the module loads, and each call
 * gives fresh arrays and step objects.
 */
export const assetsTour = tourOfRecords('daraei', form, page);
