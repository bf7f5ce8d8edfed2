/*
 * Ranks the areas of the app by their requests as bars and opens a sheet with the services of the
 * one pressed. The areas come ready counted in the report, while the sheet picks its rows from the
 * report's list of services by area name. The flag for the admin console belongs to the parent:
 * the chip only calls back, and the new value returns as a prop.
 */
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { ShowMoreList } from '#core/ui/lists/show-more.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { areaLook } from '../../logic/kinds.ts';
import type { Services } from '../../logic/reports.ts';
import { withoutOffice } from '../../logic/services.ts';
import { countText } from '../../logic/texts.ts';
import { Nothing, Rows } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { ServiceRow } from './service-row.tsx';

export interface AreasCardProps {
  report: Services;
  days: number;
  /**
   * Owned by the tab, because the ranking and the never-called card are filtered by the same flag
   * and have to change together.
   */
  withAdmin: boolean;
  onAdmin: () => void;
}

/** Which parts of the app are asked for most. */
export function AreasCard({ report, days, withAdmin, onAdmin }: AreasCardProps) {
  const writing = useWriting();
  const { t } = writing;
  const areas = withoutOffice(report.areas, withAdmin);
  // The floor of 1 keeps the fractions finite: without areas Math.max would give -Infinity, and
  // with areas that all have 0 requests each bar would be 0 / 0. With 40 and 10 requests the bars
  // get 1 and 0.25.
  const most = Math.max(1, ...areas.map(({ requests }) => requests));
  return (
    <TitledCard
      accentIcon
      icon="category"
      title={t('مصرف به تفکیک بخش', 'Use by area', 'الاستخدام بحسب القسم')}
      trailing={
        <ChoiceChip
          label={t('با پنل مدیریت', 'With the console', 'مع لوحة الإدارة')}
          onPress={onAdmin}
          selected={withAdmin}
        />
      }
    >
      {areas.length === 0 ? (
        <Nothing />
      ) : (
        <ShowMoreList collapsedCount={8}>
          {areas.map(({ area, requests, routes, calledRoutes, deltaPct }) => {
            // An area without requests gets the warning colour and a fraction of 0. The change
            // badge needs a window marked as sufficient, otherwise the row shows its count alone.
            const { icon, label } = areaLook(area);
            return (
              <div className="pb-10" key={area}>
                <RankedBarRow
                  barColor={colorOf(requests > 0 ? 'primary' : 'warning')}
                  fraction={requests / most}
                  leading={<IconTile icon={icon} size={36} />}
                  onPress={() => void showAppSheet(() => <AreaSheet area={area} days={days} report={report} />)}
                  subtitle={t(
                    `${calledRoutes} از ${routes} سرویس فعال`,
                    `${calledRoutes} of ${routes} services used`,
                    `${calledRoutes} من ${routes} خدمات مستخدمة`,
                  )}
                  title={t(...label)}
                  trailing={report.window.sufficient && <DeltaBadge compact percent={deltaPct} value={requests} />}
                  valueText={countText(requests, writing)}
                />
              </div>
            );
          })}
        </ShowMoreList>
      )}
    </TitledCard>
  );
}

/**
 * Works from the whole report rather than from the filtered areas, so it needs no admin flag: an
 * area that can be pressed is already one that passed the filter. Services of the area that had no
 * calls are listed too.
 */
function AreaSheet({ report, area, days }: { report: Services; area: string; days: number }) {
  const { t } = useWriting();
  return (
    <AppSheetFrame title={t(...areaLook(area).label)}>
      <Rows>
        {report.services
          .filter((service) => service.area === area)
          .map((service) => (
            <ServiceRow days={days} key={`${service.method} ${service.route}`} service={service} />
          ))}
      </Rows>
    </AppSheetFrame>
  );
}
