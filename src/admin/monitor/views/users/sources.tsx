/*
 * Shows which addresses and which devices sent the most requests today, as two cards of ranked
 * bars. Both lists come from today's report, and a list without rows gets no card, so nothing at
 * all may be drawn. The two cards share one component that scales the bars; the addresses also get
 * a second line that tells who signed in from there.
 */
import { useAtomValue } from 'jotai';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import type { NamedCount } from '../../logic/reports.ts';
import { countText, type Writing } from '../../logic/texts.ts';
import { todayReportProvider } from '../../store/reports.ts';
import { useWriting } from '../writing.ts';

/**
 * The named user is one of those counted, so a count of 3 reads as the name "and 2 more users",
 * and a count of 1 as the name alone. Zero has to be answered first, or it would end as "No name".
 */
const behindAddress = ({ userName, userCount }: NamedCount, { t }: Writing) => {
  const others = userCount - 1;
  if (userCount === 0) return t('بدون ورود', 'Nobody signed in', 'لم يسجل أحد دخوله');
  const name = userName || t('بی‌نام', 'No name', 'بلا اسم');
  return others > 0
    ? t(`${name} و ${others} کاربر دیگر`, `${name} and ${others} more users`, `${name} و${others} آخرون`)
    : name;
};

/** From where most of today’s requests came. */
export function SourcesCard() {
  const writing = useWriting();
  const { t } = writing;
  const today = useAtomValue(todayReportProvider).value;
  if (!today) return null;
  const { topIps, topUserAgents } = today;
  return (
    <>
      {topIps.length > 0 && (
        <Sources
          icon="lan"
          rows={topIps}
          subtitleOf={(row) => behindAddress(row, writing)}
          title={t('پرترافیک‌ترین IPها', 'Busiest addresses', 'أكثر العناوين حركة')}
        />
      )}
      {topUserAgents.length > 0 && (
        <Sources
          icon="devices"
          rows={topUserAgents}
          title={t('پرترافیک‌ترین دستگاه‌ها', 'Busiest devices', 'أكثر الأجهزة حركة')}
        />
      )}
    </>
  );
}

interface SourcesProps {
  icon: IconName;
  title: string;
  rows: readonly NamedCount[];
  /**
   * Left out for the devices, whose rows then have no second line.
   */
  subtitleOf?: (row: NamedCount) => string;
}

function Sources({ icon, title, rows, subtitleOf }: SourcesProps) {
  const writing = useWriting();
  // The longest bar is the largest count: 40 and 10 give fractions of 1 and 0.25. The floor of 1
  // keeps rows that all count 0 from dividing by zero.
  const most = Math.max(1, ...rows.map(({ count }) => count));
  return (
    <TitledCard accentIcon icon={icon} title={title}>
      <div className="flex flex-col gap-10">
        {rows.map((row) => (
          <RankedBarRow
            fraction={row.count / most}
            key={row.name}
            subtitle={subtitleOf?.(row)}
            title={row.name}
            titleDirection="ltr"
            valueText={countText(row.count, writing)}
          />
        ))}
      </div>
    </TitledCard>
  );
}
