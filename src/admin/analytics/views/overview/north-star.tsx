// Product metrics that are harder to measure than a plain count, each with what it rests on.

import { useAtomValue } from 'jotai';
import { inSentence } from '#core/model/format.ts';
import { notificationGroups } from '#core/model/notification-groups.ts';
import { percentChange } from '#core/model/percent-change.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { TileGrid } from '../../../common/index.ts';
import { figureText } from '../../logic/figure-text.ts';
import { daysOf, endsToday, type Period } from '../../logic/period.ts';
import type { StarMetric } from '../../logic/reports.ts';
import { aboutStar, gapText, starText } from '../../logic/star-metrics.ts';
import { reportOf } from '../../store/reports.ts';
import { Block } from '../block.tsx';
import { explainFigure, useWriting } from '../figures.tsx';

/** Some reports only know how many days. They say so where the chosen ones lie in the past. */
export function useOtherDays(period: Period): string | undefined {
  const t = useTexts();
  // Read through the provider, so the note is worked out again when the current day changes.
  const today = useAtomValue(todayProvider);
  const days = inSentence(daysOf(period));
  // A period that ends today needs no note and gives undefined. A past period of 30 days gives
  // "Last 30 days", because the figures then cover the latest 30 days rather than the chosen ones.
  return endsToday(period, today) ? undefined : t(`${days} روز اخیر`, `Last ${days} days`, `آخر ${days} أيام`);
}

/**
 * Passes one report to three parts: a tile for each metric, the histogram of active days and the
 * table of push opt-outs. The last two vanish by themselves when their lists are empty.
 */
export function NorthStarBlock({ period }: { period: Period }) {
  const t = useTexts();
  const otherDays = useOtherDays(period);
  // The number of metrics is spelled out in all three languages and doesn't follow the length of
  // the report's list, so adding or removing a metric means editing these sentences too.
  const detail = t(
    'چهارده معیار محصول که سنجششان از شمارش ساده سخت‌تر است',
    'Fourteen product metrics that are harder to measure than a plain count',
    'أربعة عشر مقياسًا للمنتج أصعب من مجرد العد',
  );
  return (
    <Block
      detail={otherDays ? `${otherDays} · ${detail}` : detail}
      report={reportOf('northStar', period)}
      title={t('ستاره‌ی شمالی', 'North Star', 'النجم الشمالي')}
    >
      {({ metrics, activeDaysHistogram, notificationClasses }) => (
        <div className="flex flex-col gap-14">
          <TileGrid>
            {metrics.map((metric) => (
              <StarTile key={metric.key} metric={metric} />
            ))}
          </TileGrid>
          <WeeklyDays counts={activeDaysHistogram} />
          <OptOuts classes={notificationClasses} />
        </div>
      )}
    </Block>
  );
}

/**
 * A tile with one metric that opens its explanation when pressed. The formatted value and the gap
 * note are worked out once and used in both places, so tile and explanation agree.
 */
function StarTile({ metric }: { metric: StarMetric }) {
  const writing = useWriting();
  const { t } = writing;
  const { key, unit, value, previous, base } = metric;
  const { label, explanation, lowerIsBetter } = aboutStar(key);
  const gap = gapText(metric, t);
  const text = starText(unit, value, writing);
  // Needs a value and a previous figure other than 0, since growth from 0 has no percentage. A
  // previous 0 with a value of 5 gives null and no badge, while a previous 5 with a value of 0 is
  // compared, because value is tested against null alone.
  const change = value !== null && previous ? percentChange(previous, value) : null;
  // The row for the previous period is left out when previous is null but kept when it is 0. A
  // metric that rose from 0 therefore has no badge, yet its explanation still shows the earlier
  // figure.
  const explain = () =>
    explainFigure({
      title: t(...label),
      headline: text,
      explanation: t(...explanation),
      rows: [
        ...(previous === null
          ? []
          : [[t('بازه‌ی قبل', 'Previous period', 'الفترة السابقة'), starText(unit, previous, writing)] as const]),
        [t('حجم نمونه', 'Sample size', 'حجم العينة'), figureText('count', base, writing)],
      ],
      note: gap,
    });
  // The fallback to 0 in the badge satisfies the type: a change that isn't null already implies a
  // value. A metric that doesn't state lowerIsBetter is treated as one where higher is better.
  return (
    <AppCard onPress={explain} padding="flex h-full flex-col gap-6 p-13" raised={false}>
      <p className="text-caption font-semibold text-text-secondary">{t(...label)}</p>
      <p className="mt-auto flex flex-wrap items-center gap-x-6 gap-y-2">
        <bdi className="min-w-0 text-title font-black wrap-anywhere">{text}</bdi>
        {change !== null && (
          <DeltaBadge compact lowerIsBetter={lowerIsBetter ?? false} percent={change} value={value ?? 0} />
        )}
      </p>
      {gap && <p className="text-label-small text-text-muted">{gap}</p>}
    </AppCard>
  );
}

function WeeklyDays({ counts }: { counts: readonly number[] }) {
  const writing = useWriting();
  const { t } = writing;
  // The largest count fills its bar and the others are scaled to it: counts of 4, 10 and 5 give
  // fractions of 0.4, 1 and 0.5. The extra 0 keeps Math.max from returning -Infinity for an empty
  // list, and the check on most below avoids 0 / 0 when all counts are 0.
  const most = Math.max(...counts, 0);
  if (counts.length === 0) return null;
  return (
    <TitledCard
      subtitle={t(
        'چند کاربر در هفته، در چند روز متمایز فعال بوده‌اند',
        'How many user-weeks were active on how many distinct days',
        'كم أسبوع مستخدم كان نشطًا في كم يوم مختلف',
      )}
      title={t('روزهای فعال هفتگی', 'Weekly active days', 'أيام النشاط الأسبوعية')}
    >
      <div className="flex flex-col gap-8">
        {counts.map((count, index) => {
          // The position carries the meaning: the first count belongs to one active day, the
          // second to two. Filtering out zero counts before this point would shift the labels of
          // the rest.
          const days = index + 1;
          return (
            <RankedBarRow
              fraction={most > 0 ? count / most : 0}
              key={days}
              title={t(`${days} روز`, `${days} days`, `${days} أيام`)}
              valueText={figureText('count', count, writing)}
            />
          );
        })}
      </div>
    </TitledCard>
  );
}

/**
 * The shape of one row of the opt-out table. The share arrives as a percentage and is shown as
 * given, not worked out from the user count.
 */
interface OptOut {
  readonly class: string;
  readonly disabledUsers: number;
  readonly disabledPct: number;
}

function OptOuts({ classes }: { classes: readonly OptOut[] }) {
  const writing = useWriting();
  const { t } = writing;
  // Looks up the label of a notification group by its code. An unknown code is shown as it stands,
  // so the row and its numbers aren't lost. The field called class is renamed to code below,
  // because class is a reserved word and can't name a variable.
  const nameOf = (code: string) => {
    const group = notificationGroups.find((known) => known.code === code);
    return group ? t(...group.label) : code;
  };
  if (classes.length === 0) return null;
  return (
    <TitledCard title={t('خاموشی اعلان به تفکیک دسته', 'Push opt-out by class', 'إيقاف الإشعارات حسب الفئة')}>
      <table className="w-full text-caption">
        <thead>
          <tr className="border-b border-divider text-text-muted *:pb-6">
            <th className="text-start font-bold">{t('دسته', 'Class', 'الفئة')}</th>
            <th className="text-end font-bold">{t('خاموش‌کرده', 'Disabled', 'عطّلوا')}</th>
            <th className="text-end font-bold">{t('سهم', 'Share', 'النسبة')}</th>
          </tr>
        </thead>
        <tbody>
          {classes.map(({ class: code, disabledUsers, disabledPct }) => (
            <tr className="*:pt-6" key={code}>
              <td>{nameOf(code)}</td>
              <td className="text-end">{figureText('count', disabledUsers, writing)}</td>
              <td className="text-end">{figureText('percent', disabledPct, writing)}</td>
            </tr>
          ))}
        </tbody>
      </table>
    </TitledCard>
  );
}
