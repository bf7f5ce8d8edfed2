// What the reports tell on home, each with the settings that it asks for.
import { textListOf } from '#core/model/json.ts';
import type { HomeCard } from '#core/navigation/index.ts';
import { readCategoryReport, writeCategoryReport } from './logic/category-report.ts';

/**
 * Describes four cards for home as plain data: their names, sizes, permission and the functions
 * that fetch the rest. Views, glances and settings sheets are imported only when their function is
 * called, so listing the cards doesn't load their code. The settings of a card live in its
 * `config`; the functions here read that and, for the change of chart, return a new one. The four
 * share one permission.
 */
const permission = 'transaction_menu';

export const homeCards: readonly HomeCard[] = [
  {
    key: 'category_report',
    title: ['گزارش دسته‌بندی‌ها', 'Category report', 'تقرير الفئات'],
    about: [
      'پولت بیشتر در کدام دسته‌ها خرج می‌شود.',
      'Which categories most of your money goes to.',
      'في أي الفئات يُنفق معظم مالك.',
    ],
    icon: 'pie_chart',
    sizes: ['medium', 'large'],
    usualSize: 'medium',
    permission,
    repeats: true,
    view: () => import('./views/home/category-report-card.tsx').then((module) => module.CategoryReportHomeCard),
    askSettings: async (card) => (await import('./views/home/category-report-settings.tsx')).chooseCategoryReport(card),
    // The title and icon show what the press leads to, not what is on show now.
    // `readCategoryReport` takes any chart but "bars" as a donut, so a card with no chart set yet
    // offers "Show as bars".
    actions({ config }) {
      const settings = readCategoryReport(config);
      const isDonut = settings.chart === 'donut';
      return [
        {
          title: isDonut
            ? ['نمایشِ نواری', 'Show as bars', 'عرض كأشرطة']
            : ['نمایشِ دایره‌ای', 'Show as donut', 'عرض كمخطط دائري'],
          icon: isDonut ? 'bar_chart' : 'donut_large',
          // Returns a new config and leaves the old one as it was. The old keys go first, so those
          // unknown to the report survive, and the written settings then replace their own. From a
          // config with only `type: 'daramad'`, the result has `chart: 'bars'`, the same type, and
          // the defaults `period: 'month'` and `grouping: 'parents'` written out.
          run: async () => ({
            ...config,
            ...writeCategoryReport({ ...settings, chart: isDonut ? 'bars' : 'donut' }),
          }),
        },
      ];
    },
  },
  {
    key: 'category_watch',
    title: ['دسته‌های منتخب', 'Watched categories', 'الفئات المختارة'],
    about: [
      'دسته‌هایی که می‌خواهی حواست به آن‌ها باشد.',
      'The categories that you keep an eye on.',
      'الفئات التي تريد متابعتها.',
    ],
    icon: 'donut_small',
    sizes: ['small', 'medium'],
    usualSize: 'medium',
    permission,
    repeats: true,
    view: () => import('./views/home/category-watch-card.tsx').then((module) => module.CategoryWatchHomeCard),
    glance: async () => (await import('./views/home/category-watch-glance.ts')).categoryWatchGlance,
    // The sheet comes from the same module as the view, unlike for the category report, which
    // keeps its settings in a module of their own.
    askSettings: async (card) => (await import('./views/home/category-watch-card.tsx')).chooseWatched(card),
    // Judged by the config alone, without reading any state: a card for which no category has been
    // chosen counts as empty.
    isEmpty: (_get, { config }) => textListOf(config.categoryIds).length === 0,
  },
  {
    key: 'cashflow',
    title: ['جریان نقدی', 'Cashflow', 'التدفق النقدي'],
    about: ['چقدر می‌آید و چقدر می‌رود.', 'What comes in, and what goes out.', 'ما يدخل وما يخرج.'],
    icon: 'swap_vert',
    sizes: ['small', 'medium'],
    usualSize: 'medium',
    permission,
    view: () => import('./views/home/cashflow-card.tsx').then((module) => module.CashflowHomeCard),
    glance: async () => (await import('./views/home/cashflow-glance.ts')).cashflowGlance,
    // The range belongs to the chart, and `sizesWithSettings` names only the medium size for it.
    askSettings: async (card) => (await import('./views/home/chart-range-sheet.tsx')).chooseChartRange(card),
    sizesWithSettings: ['medium'],
  },
  {
    key: 'need_want',
    title: ['نیازها و خواسته‌ها', 'Needs / Wants', 'الاحتياجات / الرغبات'],
    about: [
      'چقدر برای نیازها رفت و چقدر برای خواسته‌ها.',
      'How much went to needs, and how much to wants.',
      'كم ذهب للاحتياجات وكم للرغبات.',
    ],
    icon: 'balance',
    sizes: ['small', 'medium'],
    usualSize: 'medium',
    permission,
    view: () => import('./views/home/need-want-card.tsx').then((module) => module.NeedWantHomeCard),
    glance: async () => (await import('./views/home/need-want-glance.ts')).needWantGlance,
  },
];
