/*
 * Ranks the pages of the app by how often they were viewed over a fixed period. The card asks for
 * one report and shows a notice when no user reported or no page is listed. Otherwise the list
 * draws it and keeps the chosen order, so switching between most and least viewed needs no second
 * report.
 */
import { useState } from 'react';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { ReportView } from '../../../common/index.ts';
import type { Screens } from '../../logic/reports.ts';
import { countText, usersText } from '../../logic/texts.ts';
import { screensOf } from '../../store/reports.ts';
import { Nothing, Remark } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

/**
 * The card's subtitle spells out the 30 days by hand in three languages, so a change here has to
 * be made there too.
 */
const days = 30;
const mostShown = 12;

/** Most of the app works offline, so that only the app itself knows which of its pages are used. */
export function ScreensCard() {
  const { t } = useWriting();
  const title = t('بخش‌های اپ', 'Pages of the app', 'صفحات التطبيق');
  return (
    <TitledCard
      accentIcon
      icon="web_stories"
      subtitle={t('۳۰ روز اخیر، به شمارش خود اپ', 'Last 30 days, counted by the app', 'آخر 30 يومًا، بعدّ التطبيق')}
      title={title}
    >
      <ReportView report={screensOf(days)} title={title}>
        {(report) =>
          report.reporters === 0 || report.rows.length === 0 ? (
            <Nothing>
              {t('هنوز گزارشی از اپ‌ها نرسیده.', 'No app has reported yet.', 'لم يصل أي تقرير من التطبيقات بعد.')}
            </Nothing>
          ) : (
            <ScreenList report={report} />
          )
        }
      </ReportView>
    </TitledCard>
  );
}

function ScreenList({ report: { rows, reporters } }: { report: Screens }) {
  const writing = useWriting();
  const { t } = writing;
  const [order, setOrder] = useState<'most' | 'least'>('most');
  // For the most viewed the order of the report is taken as it is; for the least viewed a sorted
  // copy leaves the report untouched. The cut comes after sorting, so of 40 pages the 12 with the
  // fewest views are shown, not the first 12 turned round.
  const shown = (order === 'most' ? rows : rows.toSorted((a, b) => a.views - b.views)).slice(0, mostShown);
  // Measured over the rows on show, so the least viewed still get bars of a readable length: views
  // of 4 and 8 give 0.5 and 1. It is at least 1, since rows with 0 views would otherwise divide by
  // zero.
  const most = Math.max(1, ...shown.map(({ views }) => views));
  return (
    <>
      <SegmentedFilter
        label={t('ترتیب', 'Order', 'الترتيب')}
        onChanged={setOrder}
        segments={[
          { key: 'most', label: t('پربازدیدترین', 'Most viewed', 'الأكثر مشاهدة') },
          { key: 'least', label: t('کم‌بازدیدترین', 'Least viewed', 'الأقل مشاهدة') },
        ]}
        selectedKey={order}
      />
      <div className="flex flex-col gap-10 pt-12">
        {shown.map(({ screen, views, users }) => (
          <RankedBarRow
            fraction={views / most}
            key={screen}
            subtitle={usersText(users, writing)}
            title={screen}
            titleDirection="ltr"
            valueText={countText(views, writing)}
          />
        ))}
      </div>
      <Remark>
        {t(
          `${reporters} کاربر گزارش فرستاده‌اند`,
          `Reported by the apps of ${reporters} users`,
          `أرسلت التقارير تطبيقات ${reporters} مستخدمين`,
        )}
      </Remark>
    </>
  );
}
