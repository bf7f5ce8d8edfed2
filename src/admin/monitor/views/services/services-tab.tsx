// How the routes of the server are used: much, little, slowly, or never.
import { useState } from 'react';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { ReportView } from '../../../common/index.ts';
import type { Ranking } from '../../logic/services.ts';
import { servicesOf } from '../../store/reports.ts';
import { CoverageNote } from '../coverage-note.tsx';
import { DaysFilter } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { AllServices } from './all-services.tsx';
import { AreasCard } from './areas-card.tsx';
import { CallSummary } from './call-summary.tsx';
import { NeverCalledCard } from './never-called.tsx';
import { RankingCard } from './ranking-card.tsx';

export function ServicesTab() {
  const { t } = useWriting();
  // The period drives both the report and the cards: it is passed down so that a sheet opened from
  // a row covers the same days as the list it came from.
  const [days, setDays] = useState(7);
  // Kept here rather than in the ranking card, above ReportView, so the choice outlasts the cards
  // if they are unmounted while another period loads.
  const [ranking, setRanking] = useState<Ranking>('mostCalled');
  // Shared by the areas, the ranking and the never-called card. The summary and the full list
  // don't receive it, so their numbers stay the same when it is switched.
  const [withAdmin, setWithAdmin] = useState(false);
  // A coverageFrom of null means that nothing was counted yet, and one notice replaces all the
  // cards. The full list is keyed by the days, so a change of period mounts it anew and empties
  // its search box.
  return (
    <>
      <DaysFilter days={days} onChanged={setDays} />
      <ReportView report={servicesOf(days)} title={t('سرویس‌ها', 'Services', 'الخدمات')}>
        {(report) =>
          report.window.coverageFrom === null ? (
            <EmptyNotice
              message={t(
                'شمارش از اولین درخواست آغاز می‌شود.',
                'Counting begins with the first request.',
                'يبدأ العد مع أول طلب.',
              )}
              title={t('هنوز آماری جمع نشده', 'Nothing was counted yet', 'لم يُحتسب شيء بعد')}
            />
          ) : (
            <>
              <CoverageNote compares window={report.window} />
              <CallSummary report={report} />
              <AreasCard days={days} onAdmin={() => setWithAdmin(!withAdmin)} report={report} withAdmin={withAdmin} />
              <RankingCard days={days} onRanking={setRanking} ranking={ranking} report={report} withAdmin={withAdmin} />
              <NeverCalledCard days={days} report={report} withAdmin={withAdmin} />
              <AllServices days={days} key={days} services={report.services} />
            </>
          )
        }
      </ReportView>
    </>
  );
}
