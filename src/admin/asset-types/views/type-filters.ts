/*
 * Declares, as plain data, the order and the filters that the list of asset types offers. Labels
 * are triples of Persian, English and Arabic, and the choices of category come from a provider
 * instead of being written here. The key needsReview is shared with the chip above the list and
 * with the screen's opening choice, so renaming it means changing all three.
 */
import { words } from '#core/model/words.ts';
import { filterBy, type ListFilter } from '../../common/index.ts';
import { kindChoicesProvider } from '../store/type-counts.ts';

export const typeFilters: readonly ListFilter[] = [
  {
    kind: 'segments',
    key: 'order',
    isOrder: true,
    label: ['ترتیب', 'Sort', 'الترتيب'],
    none: ['ترتیب معمول', 'Usual order', 'الترتيب المعتاد'],
    options: {
      name: ['نام (الفبا)', 'Name (A-Z)', 'الاسم (أ-ي)'],
      '-currentPrice': ['گران‌ترین', 'Highest price', 'الأعلى سعرًا'],
      '-isActive': ['اول فعال‌ها', 'Active first', 'النشطة أولًا'],
    },
    // The choice is sent as sort, not under the key order: '-currentPrice' gives { sort:
    // '-currentPrice' }.
    query: (sort) => ({ sort }),
  },
  { kind: 'several', key: 'category', label: words.category, options: kindChoicesProvider },
  {
    kind: 'segments',
    key: 'isActive',
    label: ['وضعیت', 'Status', 'الحالة'],
    options: { true: ['فعال', 'Active', 'نشط'], false: ['غیرفعال', 'Inactive', 'غير نشط'] },
  },
  {
    kind: 'switch',
    key: 'needsReview',
    label: ['فقط نیازمند بررسی', 'Needs review only', 'بحاجة إلى مراجعة فقط'],
    help: [
      'نوع‌هایی که آخرین دریافت قیمتشان ناموفق بود',
      'Types whose last price fetch failed',
      'الأنواع التي فشل آخر جلب لسعرها',
    ],
    query: filterBy('lastFetchError', 'nonil'),
  },
];
