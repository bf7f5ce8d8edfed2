/*
 * Sums up the calls of a period in one sentence and four tiles, all from the totals of the report.
 * Counts of failed and refused calls are turned into percentages here before they are written or
 * judged. The comparison with the period before is added only when the window is marked as
 * sufficient.
 */
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { FigureTile, TileGrid } from '../../../common/index.ts';
import type { Services } from '../../logic/reports.ts';
import { countText, msText, percentText, toneOf } from '../../logic/texts.ts';
import { PeriodBefore } from '../call-figures.tsx';
import { useWriting } from '../writing.ts';

export function CallSummary({ report: { totals, window } }: { report: Services }) {
  const writing = useWriting();
  const { t } = writing;
  const { routes, calledRoutes, neverCalled, requests, s4xx, s5xx, p95Ms } = totals;
  // Percent of all requests, with 0 in place of NaN when there were none: 3 of 200 requests give
  // 1.5. The result must stay in percent, since percentText and the bounds 2 and 5 given to toneOf
  // below work on that scale.
  const share = (part: number) => (requests > 0 ? (100 * part) / requests : 0);
  // The tile for server errors is judged, and given a tone, only once there is at least one error.
  // Refused calls are shown without a judgement.
  return (
    <TitledCard accentIcon icon="hub" title={t('خلاصه‌ی فراخوانی‌ها', 'Calls in short', 'ملخص الاستدعاءات')}>
      <p className="pb-12 text-body font-bold">
        {t(
          `از ${routes} سرویس، ${calledRoutes} تا در این بازه صدا زده شد و ${neverCalled} تا هیچ‌بار.`,
          `Of ${routes} services, ${calledRoutes} were called in this period and ${neverCalled} never.`,
          `من أصل ${routes} خدمات، استُدعيت ${calledRoutes} في هذه الفترة و${neverCalled} لم تُستدعَ قط.`,
        )}
      </p>
      <TileGrid>
        <FigureTile
          icon="call_made"
          title={t('فراخوانی', 'Calls', 'الاستدعاءات')}
          value={countText(requests, writing)}
        />
        <FigureTile
          icon="error_outline"
          judged={s5xx > 0}
          title={t('خطای سرور', 'Server errors', 'أخطاء الخادم')}
          tone={s5xx > 0 ? toneOf(share(s5xx), 2, 5) : undefined}
          value={percentText(share(s5xx), writing)}
        />
        <FigureTile
          icon="timelapse"
          judged
          title={t('تأخیر p95', 'Latency p95', 'التأخير p95')}
          tone={toneOf(p95Ms, 800, 2000)}
          value={msText(p95Ms, writing)}
        />
        <FigureTile
          icon="block"
          title={t('رد شده (۴xx)', 'Refused (4xx)', 'مرفوضة (4xx)')}
          value={percentText(share(s4xx), writing)}
        />
      </TileGrid>
      {window.sufficient && (
        <div className="pt-10">
          <PeriodBefore {...totals} />
        </div>
      )}
    </TitledCard>
  );
}
