// Whether those who signed up in a week or month keep coming. Knows no period: only whole weeks and months count.

import { useState } from 'react';
import { inSentence } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { CompactLineChart } from '#core/ui/charts/compact-line-chart.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';
import { ReportView } from '../../../common/index.ts';
import { figureText } from '../../logic/figure-text.ts';
import { retentionCurve } from '../../logic/judgement.ts';
import { dayText } from '../../logic/period.ts';
import type { Cohort } from '../../logic/reports.ts';
import { retentionBy } from '../../store/reports.ts';
import { SmallSample, useNoData } from '../block.tsx';
import { useWriting } from '../figures.tsx';

/**
 * One value does three jobs: the key of the chosen segment, the argument that picks the report,
 * and the choice between week and month in the wording.
 */
type Grain = 'week' | 'month';

/**
 * Holds the grain itself, as no period comes from outside. Changing it asks retentionBy for the
 * other report, and ReportView passes the cohorts of that report on, together with the grain that
 * names their periods.
 */
export function RetentionBlock() {
  const t = useTexts();
  const [grain, setGrain] = useState<Grain>('week');
  const title = t('برمی‌گردند؟', 'Do they come back?', 'هل يعودون؟');
  return (
    <section>
      <SectionHeading
        detail={t(
          'هر ردیف کسانی‌اند که در یک دوره ثبت‌نام کردند؛ هر خانه یعنی چند درصدشان چند دوره بعد هنوز فعال بودند',
          'Each row is the people who signed up in one period; each cell is how many were still active N periods later',
          'كل صف هو من سجّلوا في فترة واحدة؛ كل خانة نسبة من بقي نشطًا بعد عدد من الفترات',
        )}
        title={title}
      />
      <div className="pb-12">
        <SegmentedFilter
          label={title}
          onChanged={setGrain}
          segments={[
            { key: 'week', label: t('هفتگی', 'Weekly', 'أسبوعي') },
            { key: 'month', label: t('ماهانه', 'Monthly', 'شهري') },
          ]}
          selectedKey={grain}
        />
      </div>
      <ReportView report={retentionBy(grain)} title={title}>
        {({ cohorts }) => <Cohorts cohorts={cohorts} grain={grain} />}
      </ReportView>
    </section>
  );
}

/**
 * Condenses the cohorts into one curve, shows one or two of its points as rings, then the whole
 * curve, and last the table of single cohorts behind it. The sizes of the cohorts appear beneath
 * the rings because the average is weighted by them.
 */
function Cohorts({ cohorts, grain }: { cohorts: readonly Cohort[]; grain: Grain }) {
  const writing = useWriting();
  const { t } = writing;
  const colors = useColors();
  const noData = useNoData();
  // The index is the number of periods since sign-up, with 0 for the period of the sign-up itself,
  // and each entry is a percentage.
  const curve = retentionCurve(cohorts);
  // The rings begin at place 1, so at least two points are needed. Place 0 alone says nothing
  // about coming back.
  if (curve.length < 2) return <EmptyNotice title={noData} />;
  // Wants the place on the curve, not a date: with the weekly grain, 3 becomes "week 3". The rings
  // and the chart's points both use it, so they name a place alike.
  const nameOf = (place: number) =>
    grain === 'week'
      ? t(`هفته‌ی ${place}`, `week ${place}`, `الأسبوع ${place}`)
      : t(`ماه ${place}`, `month ${place}`, `الشهر ${place}`);
  // The place of the second ring: the fourth period after sign-up, or the end of a shorter curve.
  // Nine points give 4 and three points give 2. Two points give 1, which is the place of the first
  // ring, so only one ring is drawn then.
  const last = Math.min(curve.length - 1, 4);
  // Counts the people in all cohorts, also in those too young to have reached the later places.
  // The caption and SmallSample both use it.
  const people = cohorts.reduce((sum, { size }) => sum + size, 0);
  const [groups, total] = [inSentence(cohorts.length), inSentence(people)];
  return (
    <AppCard>
      <div className="grid grid-cols-[repeat(auto-fit,minmax(9rem,1fr))] gap-12">
        {(last > 1 ? [1, last] : [1]).map((place) => {
          // The assertion holds because the curve has at least two points and last never goes past
          // its final index.
          const [share, name] = [curve[place]!, nameOf(place)];
          return (
            <div className="flex items-center gap-8" key={place}>
              <ProgressRing color={colors.info} progress={share / 100} size={48} strokeWidth={6}>
                <span className="text-label-small font-bold">{figureText('percent', share, writing)}</span>
              </ProgressRing>
              <p className="min-w-0 text-caption text-text-secondary">
                {t(
                  `از تازه‌واردها در ${name} هنوز فعال بودند`,
                  `of newcomers were still active in ${name}`,
                  `من القادمين الجدد بقوا نشطين في ${name}`,
                )}
              </p>
            </div>
          );
        })}
      </div>
      <p className="pt-10 text-caption text-text-muted">
        {t(
          `میانگین وزنی ${groups} گروه ثبت‌نام، ${total} نفر`,
          `Weighted average of ${groups} sign-up cohorts, ${total} people`,
          `متوسط مرجّح لعدد ${groups} من مجموعات التسجيل، ${total} أشخاص`,
        )}
      </p>
      <SmallSample people={people} />
      <div className="py-12">
        <CompactLineChart
          height={140}
          lineColor={colors.info}
          points={curve.map((value, place) => ({ value, label: nameOf(place) }))}
          valueFormatter={(value) => figureText('percent', value, writing)}
        />
      </div>
      <CohortTable cohorts={cohorts} />
    </AppCard>
  );
}

/**
 * One row for each cohort and one column for each period since sign-up, headed by its number from
 * 0. The table scrolls sideways within its section, so many periods don't widen the page. The
 * cohort value is both the row's key and the date shown in it, so it must be unique.
 */
function CohortTable({ cohorts }: { cohorts: readonly Cohort[] }) {
  const writing = useWriting();
  const { t } = writing;
  const language = useLanguage();
  // The cohort with the longest history sets the number of headings. Younger ones have fewer
  // periods and their rows simply end sooner: lengths of 5, 3 and 1 give the headings 0 to 4, and
  // a last row with a single cell.
  const columns = Math.max(...cohorts.map(({ periods }) => periods.length));
  return (
    <section
      aria-label={t('گروه‌های ثبت‌نام', 'Sign-up cohorts', 'مجموعات التسجيل')}
      className="capped-growth overflow-x-auto border-t border-divider pt-12"
    >
      <table className="text-label-small">
        <thead className="text-text-secondary">
          <tr>
            <th className="min-w-104 text-start font-medium">{t('گروه ثبت‌نام', 'Sign-up cohort', 'مجموعة التسجيل')}</th>
            {Array.from({ length: columns }, (_, place) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a column is its place
              <th className="min-w-48 text-center font-medium" key={place}>
                {figureText('count', place, writing)}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {cohorts.map(({ cohort, size, periods }) => (
            <tr key={cohort}>
              <th className="py-3 text-start font-normal">
                <span className="block text-caption">{dayText(cohort, language)}</span>
                <span className="text-text-secondary">
                  {t(`${inSentence(size)} کاربر`, `${inSentence(size)} users`, `${inSentence(size)} مستخدمين`)}
                </span>
              </th>
              {periods.map((share, place) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: a cell is its place
                <td className="p-2" key={place}>
                  <CohortCell share={share} text={figureText('percent', share, writing)} />
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </section>
  );
}

/**
 * Takes the share for the colour and the finished text for the words, so the shade never affects
 * what is written.
 */
function CohortCell({ share, text }: { share: number; text: string }) {
  // The share as a fraction, held between 0 and 1 so that the tint stays within its limits. It
  // runs from 6 to 54: a share of 0 gives 6 and still shows as a cell, 50 gives 30, and 100 gives
  // 54. Raising the 48 darkens the fullest cells behind their text.
  const part = Math.min(Math.max(share / 100, 0), 1);
  return (
    <span
      className="grid h-34 min-w-44 place-items-center rounded-8 font-bold text-text-strong"
      // Pale enough for the words on it, in both themes.
      style={{ background: tintOf(colorOf('info'), part * 48 + 6) }}
    >
      {text}
    </span>
  );
}
