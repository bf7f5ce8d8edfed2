/*
 * Lists the services that had no calls in the period, grouped by area inside a section that can be
 * folded. The services are first filtered by the admin flag, then grouped, and the total is summed
 * from the groups. Rows are the same as elsewhere, but their figures make way for a text about the
 * last call.
 */
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { GroupHeading } from '#core/ui/pages/headings.tsx';
import { areaLook } from '../../logic/kinds.ts';
import type { Services } from '../../logic/reports.ts';
import { neverCalled, withoutOffice } from '../../logic/services.ts';
import { countText, dayText } from '../../logic/texts.ts';
import { Nothing, Rows } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { ServiceRow } from './service-row.tsx';

export interface NeverCalledCardProps {
  report: Services;
  days: number;
  withAdmin: boolean;
}

export function NeverCalledCard({ report, days, withAdmin }: NeverCalledCardProps) {
  const writing = useWriting();
  const { t } = writing;
  // Filtering comes before grouping, so that the groups, the total and the subtitle all speak of
  // the same services. An area whose services were all filtered out therefore adds nothing.
  const groups = neverCalled(withoutOffice(report.services, withAdmin));
  // Sums the sizes of the groups: areas with 3 and 2 services give 5. At 0 the subtitle goes away
  // and the notice takes the place of the list.
  const total = [...groups.values()].reduce((sum, { length }) => sum + length, 0);
  // Start of the counted time, used for services with no last call on record. The tab shows this
  // card only when coverageFrom is not null, so there is a date to write.
  const since = dayText(report.window.coverageFrom, writing);
  return (
    <TitledCard
      accentIcon
      icon="do_not_disturb"
      subtitle={
        total > 0
          ? t(
              `${total} سرویس در این بازه${withAdmin ? '' : '، بدون پنل مدیریت'}`,
              `${total} services in this period${withAdmin ? '' : ', without the office’s'}`,
              `${total} خدمات في هذه الفترة${withAdmin ? '' : '، دون خدمات الإدارة'}`,
            )
          : undefined
      }
      title={t('هرگز صدا زده نشده', 'Never called', 'لم تُستدعَ قط')}
    >
      {total === 0 ? (
        <Nothing>{t('همه‌ی سرویس‌ها صدا زده شده‌اند.', 'Every service was called.', 'استُدعيت كل الخدمات.')}</Nothing>
      ) : (
        <CollapsibleSection title={t(`نمایش فهرست (${total})`, `Show the list (${total})`, `عرض القائمة (${total})`)}>
          {[...groups].map(([area, services]) => {
            const { icon, label } = areaLook(area);
            return (
              <section className="pt-10" key={area}>
                <GroupHeading>
                  <Icon name={icon} size={15} />
                  {`${t(...label)} • ${countText(services.length, writing)}`}
                </GroupHeading>
                <Rows>
                  {services.map((service) => {
                    // A service listed here may still have a date from before the period, in which
                    // case the row names that day; otherwise it says since when no call was
                    // counted. When lastSeen is empty this text is computed but not used.
                    const last = dayText(service.lastSeen, writing);
                    return (
                      <ServiceRow
                        days={days}
                        key={`${service.method} ${service.route}`}
                        service={service}
                        trailing={
                          service.lastSeen
                            ? t(`آخرین بار ${last}`, `Last on ${last}`, `آخر مرة ${last}`)
                            : t(`از ${since} هرگز`, `Never since ${since}`, `لم تُستدعَ منذ ${since}`)
                        }
                      />
                    );
                  })}
                </Rows>
              </section>
            );
          })}
        </CollapsibleSection>
      )}
    </TitledCard>
  );
}
