// How the collecting of property listings stands, on which estimates rest.
import { useAtomValue, useSetAtom } from 'jotai';
import { AnswerView } from '#core/live/answer-view.tsx';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { localizedDigits } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import { whole, yes } from '#core/model/lenient-fields.ts';
import { record } from '#core/model/record.ts';
import { ask } from '#core/network/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard, type AppCardVariant } from '#core/ui/cards/app-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import type { ReadableColor } from '#core/ui/theme/palette.ts';
import { FigureTile, StaffPage, TileGrid } from '../../common/index.ts';

/**
 * The reader for the answer and, through its return type, the source of the types below. A counter
 * added here can be used as a tile at once, but is drawn only when it also gets a row in the tiles
 * list.
 */
const CrawlStats = record('CrawlStats', {
  enabled: yes,
  /** The source began to refuse, so that it rests for a while. */
  breakerOpen: yes,
  proxyCount: whole(),
  activeCells: whole(),
  errorCells: whole(),
  unsupportedCells: whole(),
  neverCrawled: whole(),
  totalListings: whole(),
});
type CrawlStats = ReturnType<typeof CrawlStats.read>;

/**
 * One snapshot serves the whole screen: reading it gives the state for AnswerView, and writing
 * 'now' to it asks for a renewal. Both the pull gesture and the retry button go through that same
 * write.
 */
const crawlProvider = serverSnapshot<CrawlStats>({
  load: () => ask(CrawlStats.read, '/property/crawl/stats'),
  freshFor: 10_000,
});

/**
 * The two flags are taken out, which leaves the counters. A tile that names a flag therefore fails
 * to compile, instead of showing "true" as its figure.
 */
type Count = Exclude<keyof CrawlStats, 'enabled' | 'breakerOpen'>;

/**
 * Each row holds the field, the icon, the colour and the title in the three languages, and the
 * order here is the order on screen. The field name is also the React key, so a field may stand
 * here once only.
 */
const tiles: readonly (readonly [Count, IconName, ReadableColor, TextTriple])[] = [
  ['totalListings', 'home_work', 'primary', ['کل آگهی‌ها', 'All listings', 'كل الإعلانات']],
  ['activeCells', 'grid_view', 'info', ['محدوده‌های فعال', 'Active areas', 'المناطق النشطة']],
  ['neverCrawled', 'hourglass_empty', 'warning', ['هنوز جمع‌نشده', 'Not collected yet', 'لم تُجمع بعد']],
  ['errorCells', 'error_outline', 'danger', ['محدوده‌های خطادار', 'Areas with errors', 'مناطق بها أخطاء']],
  ['unsupportedCells', 'block', 'textMuted', ['خارج از شهرها', 'Outside the cities', 'خارج المدن']],
  ['proxyCount', 'dns', 'textMuted', ['تعداد پروکسی', 'Proxies', 'عدد الوكلاء']],
];

/**
 * The banner and the tiles are drawn from one value, so they belong to the same answer. AnswerView
 * gets the snapshot and calls the function below with the value, which is why nothing here deals
 * with a missing one.
 */
export function CrawlScreen() {
  const t = useTexts();
  const language = useLanguage();
  const stats = useAtomValue(crawlProvider);
  // The setter's result is returned to PullToRefresh, so that the gesture can follow the renewal,
  // while the retry button drops it with void.
  const renew = useSetAtom(crawlProvider);
  return (
    <StaffPage>
      <PullToRefresh onRefresh={() => renew('now')}>
        <div className="grow pt-4">
          <AnswerView
            notOfferedText={t('آماری نیست', 'No figures', 'لا توجد أرقام')}
            onRetry={() => void renew('now')}
            snapshot={stats}
          >
            {(value) => (
              <div className="flex flex-col gap-16">
                <StateBanner {...value} />
                <TileGrid>
                  {tiles.map(([name, icon, tone, title]) => (
                    <FigureTile
                      icon={icon}
                      key={name}
                      title={t(...title)}
                      tone={tone}
                      value={localizedDigits(String(value[name]), language)}
                    />
                  ))}
                </TileGrid>
              </div>
            )}
          </AnswerView>
        </div>
      </PullToRefresh>
    </StaffPage>
  );
}

/**
 * The caller spreads the whole answer into it, but the type lets it see the two flags alone.
 */
function StateBanner({ enabled, breakerOpen }: Pick<CrawlStats, 'enabled' | 'breakerOpen'>) {
  const t = useTexts();
  // The order of the checks matters: being switched off wins over resting. With enabled false and
  // breakerOpen true the banner says that collecting is off; with enabled true and breakerOpen
  // true it turns to the danger colour and says that it rests; with enabled true and breakerOpen
  // false it says that it is on. Asking for breakerOpen first would promise a mere pause for
  // something that is switched off.
  const [variant, icon, text]: [AppCardVariant, IconName, string] = !enabled
    ? ['soft', 'toggle_off', t('جمع‌آوری آگهی‌ها خاموش است', 'Collecting is switched off', 'جمع الإعلانات متوقف')]
    : breakerOpen
      ? [
          'danger',
          'pause',
          t(
            'جمع‌آوری فعلاً ایستاده تا منبع مسدودش نکند',
            'Collecting rests for now, so that the source does not block it',
            'الجمع متوقف مؤقتًا كي لا يحظره المصدر',
          ),
        ]
      : ['success', 'play_arrow', t('جمع‌آوری آگهی‌ها روشن است', 'Collecting is on', 'جمع الإعلانات يعمل')];
  return (
    <AppCard padding="flex items-center gap-10 px-14 py-12" raised={false} variant={variant}>
      <Icon name={icon} size={22} />
      <p className="text-body font-bold">{text}</p>
    </AppCard>
  );
}
