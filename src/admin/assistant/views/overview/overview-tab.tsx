// What the assistant may do, and how it is used. Each part is read by itself.
import { ReportView } from '#admin/common/index.ts';
import { useTexts } from '#core/state/language.ts';
import { statisticsProvider, switchesProvider } from '../../store/overview.ts';
import { LayersCard } from './layers-card.tsx';
import { PowerCard } from './power-card.tsx';
import { StatisticsCard } from './statistics-card.tsx';

/**
 * Each ReportView is bound to one provider, and neither render function reads the other's value,
 * so the switches and the statistics share no data here. PowerCard and LayersCard get the same
 * switches object, so both cards draw from one reading of the server's state.
 */
export function OverviewTab() {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-16">
      <ReportView report={switchesProvider} title={t('کلیدهای دستیار', 'Assistant switches', 'مفاتيح المساعد')}>
        {(switches) => (
          <div className="flex flex-col gap-16">
            <PowerCard switches={switches} />
            <LayersCard switches={switches} />
          </div>
        )}
      </ReportView>
      <ReportView report={statisticsProvider} title={t('آمار', 'Statistics', 'الإحصاءات')}>
        {(statistics) => <StatisticsCard statistics={statistics} />}
      </ReportView>
    </div>
  );
}
