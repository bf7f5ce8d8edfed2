/*
 * Ranks services by one of four measures and draws them as numbered bars. The chosen ranking comes
 * from the parent and steers everything at once: which services are found, how long the bars are,
 * which figure is written and in what colour. Picking a segment only calls back to the parent.
 * Pressing a bar opens the same sheet as a service row does.
 */
import type { TextTriple } from '#core/model/language.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { colorOf, readableColorOf } from '#core/ui/theme/palette.ts';
import type { Service, Services } from '../../logic/reports.ts';
import { type Ranking, ranked, rankings, serviceTitle, shortRoute, withoutOffice } from '../../logic/services.ts';
import { countText, msText, percentText, toneOf, type Writing } from '../../logic/texts.ts';
import { Nothing, Remark } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { openService } from './service-row.tsx';

/**
 * Typed as a record over Ranking, so a new ranking without a label doesn't compile. The order of
 * the entries is the order of the segments, because the keys are read from here.
 */
const labels: Readonly<Record<Ranking, TextTriple>> = {
  mostCalled: ['پرتکرار', 'Most called', 'الأكثر استدعاءً'],
  leastCalled: ['کم‌تکرار', 'Least called', 'الأقل استدعاءً'],
  slowest: ['کند', 'Slow', 'البطيئة'],
  failing: ['پرخطا', 'Failing', 'الفاشلة'],
};
/**
 * Object.keys is typed as returning plain strings; the cast holds because the record above has the
 * rankings as its keys and nothing else.
 */
const keys = Object.keys(labels) as readonly Ranking[];

/**
 * Tells rankings by number of calls from those by speed or errors. It chooses the figure to write
 * and hides the remark on the minimum volume, which is shown for the other two.
 */
const isCount = (ranking: Ranking) => ranking === 'mostCalled' || ranking === 'leastCalled';

/**
 * Writes the figure the ranking is about. serverErrorRate is a fraction while percentText is given
 * percent, hence the factor: 0.25 is handed on as 25.
 */
const figureOf = (ranking: Ranking, { requests, p95Ms, serverErrorRate }: Service, writing: Writing) =>
  isCount(ranking)
    ? countText(requests, writing)
    : ranking === 'slowest'
      ? msText(p95Ms, writing)
      : percentText(serverErrorRate * 100, writing);

export interface RankingCardProps {
  report: Services;
  days: number;
  ranking: Ranking;
  withAdmin: boolean;
  onRanking: (ranking: Ranking) => void;
}

export function RankingCard({ report, days, ranking, withAdmin, onRanking }: RankingCardProps) {
  const writing = useWriting();
  const { t } = writing;
  const { services, minVolume, totals } = report;
  // Admin services are dropped before ranking, so the places and the longest bar are worked out
  // among the services that remain.
  const found = ranked(withoutOffice(services, withAdmin), ranking, minVolume);
  // The extra 0 keeps Math.max from giving -Infinity on an empty list. Bars are scaled to the
  // largest figure found: 120 and 30 give 1 and 0.25. If all figures are 0, the check on most
  // below gives 0 instead of NaN.
  const most = Math.max(...found.map(rankings[ranking].figure), 0);
  // The subtitle is wrapped in the Unicode marks U+2068 and U+2069, which isolate its direction,
  // so that method and path keep their order within right-to-left text. When nothing is found
  // under failing, the good news is told only if the totals have no server error either; the
  // filters may have left out a service that did fail.
  return (
    <TitledCard accentIcon icon="leaderboard" title={t('رتبه‌بندی سرویس‌ها', 'Services by rank', 'ترتيب الخدمات')}>
      <SegmentedFilter
        label={t('رتبه بر پایه‌ی', 'Ranked by', 'الترتيب بحسب')}
        onChanged={onRanking}
        segments={keys.map((key) => ({ key, label: t(...labels[key]) }))}
        selectedKey={ranking}
      />
      {!isCount(ranking) && (
        <Remark>
          {t(
            `فقط سرویس‌هایی با دست‌کم ${minVolume} فراخوانی`,
            `Only services with at least ${minVolume} calls`,
            `فقط الخدمات التي لها ${minVolume} استدعاءات على الأقل`,
          )}
        </Remark>
      )}
      <div className="flex flex-col gap-10 pt-12">
        {found.map((service, index) => (
          <RankedBarRow
            barColor={colorOf(ranking === 'failing' ? 'danger' : ranking === 'slowest' ? 'warning' : 'primary')}
            fraction={most > 0 ? rankings[ranking].figure(service) / most : 0}
            key={`${service.method} ${service.route}`}
            leading={
              <span className="grid size-26 shrink-0 place-items-center rounded-full bg-surface-muted text-caption font-black">
                {countText(index + 1, writing)}
              </span>
            }
            onPress={() => openService(service, days)}
            subtitle={`\u2068${service.title ? `${service.method} ${shortRoute(service.route)}` : service.method}\u2069`}
            title={serviceTitle(service)}
            titleDirection="ltr"
            valueColor={
              ranking === 'slowest'
                ? readableColorOf(toneOf(service.p95Ms, 800, 2000))
                : ranking === 'failing'
                  ? readableColorOf('danger')
                  : undefined
            }
            valueText={figureOf(ranking, service, writing)}
          />
        ))}
        {found.length === 0 && (
          <Nothing>
            {ranking === 'failing' && totals.s5xx === 0
              ? t(
                  'در این بازه هیچ سرویسی خطای سرور نداشت.',
                  'No service had a server error in this period.',
                  'لم يقع خطأ في أي خدمة في هذه الفترة.',
                )
              : t('موردی برای نمایش نیست.', 'Nothing to show.', 'لا شيء لعرضه.')}
          </Nothing>
        )}
      </div>
    </TitledCard>
  );
}
