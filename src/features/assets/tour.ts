// The tour of what is owned: the first asset, the portfolio, and an asset's own page.
import type { TourBuilder } from '#core/navigation/index.ts';
import { addNext, backToList, chapterFor, goIn, shown } from '#features/tour/index.ts';

export const assetsTour: TourBuilder = (start) =>
  chapterFor(
    { route: '/app/daraei', isSection: true, records: 'daraei', permission: 'daraei_create', first, page },
    start,
  );

const first = () => [
  shown(
    'daraei.fab',
    'pie_chart',
    ['اولین دارایی', 'The first asset', 'الأصل الأول'],
    [
      'با این دکمه طلا، ارز یا هر چه داری را اضافه کن.',
      'Tap this button to add gold, currency or anything you own.',
      'اضغط هذا الزر لإضافة ذهب أو عملة أو أي شيء تملكه.',
    ],
  ),
];

const page = () => [
  shown(
    'daraei.page.summary',
    'pie_chart',
    ['ارزش همه', 'What all is worth', 'قيمة الكل'],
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
    'daraei.detail.overview',
    'trending_up',
    ['سود و زیان', 'Profit and loss', 'الربح والخسارة'],
    ['بهای خرید در برابر ارزش امروز.', 'What you paid against what it is worth.', 'ما دفعته مقابل قيمته اليوم.'],
  ),
  backToList(),
];
