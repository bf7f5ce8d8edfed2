// What the money of the last months was spent on, or where it came from, by category.
import { useAtomValue } from 'jotai';
import { useMemo } from 'react';
import { formatPercent } from '#core/model/format.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { goToRoute, type HomeCardProps } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { DonutChart } from '#core/ui/charts/donut-chart.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { shownGroups } from '../../logic/breakdown-groups.ts';
import { readCategoryReport } from '../../logic/category-report.ts';
import { areTransactionsReadProvider, categoryReport } from '../../store/home-cards.ts';
import { type GroupLook, useGroupLook } from '../details/group-looks.ts';
import { metricName, reportPeriodName } from '../texts.ts';

/**
 * Draws the report that the config of the card describes, as a donut with a legend or as bars. The
 * config becomes settings, the settings select the report atom, and its groups are cut to what the
 * card has room for and joined with a name and colour. The parts made this way are the common
 * input of both charts, so a group looks the same in either. Amounts stay in rials until the
 * moment they are drawn, and share is a fraction of one.
 */
interface Part extends GroupLook {
  readonly key: string;
  readonly amount: number;
  readonly share: number;
}

export function CategoryReportHomeCard({ card }: HomeCardProps) {
  const t = useTexts();
  // Both memos belong together: the settings keep their identity while the config does, and so the
  // atom of the report does too. With a new settings object on each render, categoryReport would
  // be called again each time and the subscription could move to another atom without end.
  const settings = useMemo(() => readCategoryReport(card.config), [card.config]);
  const report = useAtomValue(useMemo(() => categoryReport(settings), [settings]));
  const isRead = useAtomValue(areTransactionsReadProvider);
  const lookOf = useGroupLook('category');
  const isLarge = card.size === 'large';
  // This return has to stay below the hooks, since React needs the same hooks in the same order on
  // each render. The height depends on the size, to hold roughly the room of the card that
  // follows.
  if (!isRead) return <SkeletonBar height={isLarge ? 230 : 160} radius={16} />;
  // A large card asks for 7 groups and the others for 4. The key must be unique among the parts,
  // as React tells rows apart by it: the group of leftovers is 'rest', another takes the first of
  // its keys, and one with no keys falls back to 'none'. A group with keys a and b, for example,
  // gets the key a.
  const parts = shownGroups(report, isLarge ? 7 : 4).map((group) => ({
    ...lookOf(group),
    key: group.isRest ? 'rest' : (group.keys[0] ?? 'none'),
    amount: group.amount,
    share: group.share,
  }));
  // No parts gives a sentence in place of an empty chart. Of the charts only 'bars' is tested for,
  // so a setting with another value ends up as the donut.
  return (
    <AppCard onPress={() => goToRoute('/app/reports?tab=details')} padding="flex flex-col gap-12 p-16">
      <p className="text-caption text-text-muted">
        {metricName(t, settings.metric)} · {reportPeriodName(t, settings.period)}
      </p>
      {parts.length === 0 ? (
        <p className="flex items-center gap-8 text-body text-text-muted">
          <Icon name="donut_large" size={18} />
          {t('داده‌ای برای این بازه نیست', 'No data for this period', 'لا بيانات لهذه الفترة')}
        </p>
      ) : settings.chart === 'bars' ? (
        <Bars parts={parts} />
      ) : (
        <Donut diameter={isLarge ? 110 : 88} parts={parts} total={report.total} />
      )}
    </AppCard>
  );
}

/**
 * The share goes to the track as the fraction it is, so a quarter of the total arrives as 0.25.
 * The percentage itself is not written out here, unlike in the legend of the donut.
 */
function Bars({ parts }: { parts: readonly Part[] }) {
  const money = useMoney();
  return (
    <ul className="flex flex-col gap-8">
      {parts.map(({ key, name, color, amount, share }) => (
        <li className="text-body" key={key}>
          <span className="flex flex-wrap items-baseline gap-x-8 pb-4">
            <span className="line-clamp-2 min-w-0 flex-1 basis-[5rem] font-bold">{name}</span>
            <Amount className="text-text-muted" text={money.ofRials(amount, { compact: true })} />
          </span>
          <ProgressTrack color={color} height={6} value={share} />
        </li>
      ))}
    </ul>
  );
}

/**
 * The middle shows the total of the report as handed in, not a sum over the parts. Slices are
 * weighted by amount and the legend multiplies the share by 100, so 0.25 is told as 25 percent.
 * The ring is 16 thick at a diameter of 110 and 13 at 88, the two sizes that the card asks for.
 */
function Donut({ parts, total, diameter }: { parts: readonly Part[]; total: number; diameter: number }) {
  const money = useMoney();
  const language = useLanguage();
  return (
    <div className="flex flex-wrap items-center gap-14">
      <DonutChart
        center={
          <span className="w-56 text-label-small leading-tight font-extrabold">
            <Amount text={money.ofRials(total, { compact: true })} wraps />
          </span>
        }
        diameter={diameter}
        slices={parts.map(({ amount, color, name }) => ({ weight: amount, color, label: name }))}
        thickness={diameter >= 110 ? 16 : 13}
      />
      <ul className="flex min-w-0 grow basis-[8rem] flex-col gap-6 text-caption">
        {parts.map(({ key, name, color, amount, share }) => (
          <li className="flex flex-wrap items-center gap-x-6" key={key}>
            <span className="size-9 shrink-0 rounded-full" style={{ background: color }} />
            <span className="line-clamp-2 min-w-0 flex-1 basis-[2rem]">{name}</span>
            <span className="ms-auto flex flex-wrap gap-x-6">
              <span className="text-text-muted">{formatPercent(share * 100, language)}</span>
              <Amount className="font-bold" text={money.ofRials(amount, { compact: true })} />
            </span>
          </li>
        ))}
      </ul>
    </div>
  );
}
