/*
 * Ranks the areas of the app by growth and opens the figures of one area when its row is pressed.
 * AreasBlock hands the 'features' report of the period to Areas, which keeps the sort direction
 * and the folded state and draws an AreaRow for each visible area. A press passes the same area
 * and window on to AreaSheet, so the sheet works from the report already loaded. In the row and in
 * the sheet, window.sufficient decides whether change badges appear.
 */
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { inSentence } from '#core/model/format.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { FactList } from '#core/ui/cards/fact-list.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { Sparkline } from '#core/ui/charts/sparkline.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { areaOf } from '../../logic/areas.ts';
import { figureText } from '../../logic/figure-text.ts';
import { byGrowth } from '../../logic/order.ts';
import { daysText, type Period } from '../../logic/period.ts';
import type { AreaUse, Features, Metric, Span } from '../../logic/reports.ts';
import { reportOf } from '../../store/reports.ts';
import { Block, useNoData, WindowNote } from '../block.tsx';
import { Figure, useWriting } from '../figures.tsx';

/**
 * Block gives the loaded report to the child function. Areas is a component of its own because it
 * needs state, which hooks could not hold inside that function.
 */
export function AreasBlock({ period }: { period: Period }) {
  const t = useTexts();
  return (
    <Block
      report={reportOf('features', period)}
      title={t('کدام بخش‌ها رشد کرده‌اند', 'Which areas grew', 'أي الأقسام نمت')}
    >
      {(features) => <Areas features={features} />}
    </Block>
  );
}

/**
 * Exactly this many areas are shown without a button; the button to unfold needs at least one
 * more. With 9 areas, 6 are drawn and 3 wait behind it.
 */
const shownAtFirst = 6;

function Areas({ features: { features, window } }: { features: Features }) {
  const t = useTexts();
  const noData = useNoData();
  // Order and folding are separate states, so changing the order leaves an unfolded list unfolded.
  const [isLeast, setLeast] = useState(false);
  const [isWhole, setWhole] = useState(false);
  // The return for an empty report has to stay below the hooks, or their number would differ
  // between an empty and a filled report.
  if (features.length === 0) return <EmptyNotice title={noData} />;
  // The full list is sorted before it is cut. "Least grown" therefore shows the first rows of the
  // whole ranking in that direction, not the visible six turned round.
  const rows = byGrowth(features, isLeast);
  return (
    <div className="flex flex-col gap-10">
      <SegmentedFilter
        label={t('ترتیب', 'Order', 'الترتيب')}
        onChanged={(key) => setLeast(key === 'least')}
        segments={[
          { key: 'most', label: t('بیشترین رشد', 'Most grown', 'الأكثر نموًا') },
          { key: 'least', label: t('کمترین رشد', 'Least grown', 'الأقل نموًا') },
        ]}
        selectedKey={isLeast ? 'least' : 'most'}
      />
      <WindowNote window={window} />
      <AppCard padding="p-8">
        {(isWhole ? rows : rows.slice(0, shownAtFirst)).map((area) => (
          <AreaRow area={area} key={area.feature} window={window} />
        ))}
      </AppCard>
      {rows.length > shownAtFirst && (
        <AppButton
          icon={isWhole ? 'expand_less' : 'expand_more'}
          label={isWhole ? t('نمایش کمتر', 'Show less', 'عرض أقل') : t('نمایش بیشتر', 'Show more', 'عرض المزيد')}
          onPress={() => setWhole(!isWhole)}
          size="sm"
          variant="ghost"
        />
      )}
    </div>
  );
}

/**
 * The whole row is one button, and it gives its own area and window to the sheet. Badge and
 * sparkline are optional extras: the badge needs a sufficient window, the line needs use and at
 * least two points.
 */
function AreaRow({ area, window }: { area: AreaUse; window: Span }) {
  const t = useTexts();
  const colors = useColors();
  // A missing deltaPct counts as 0 for the line colour below, so growth of 5 draws in the success
  // colour, while 0, -5 and null all draw muted.
  const { users, spark, feature } = area;
  const { icon, name } = areaOf(feature);
  // No users means a muted icon, the word "Unused" in place of a count, and no sparkline even if
  // spark holds points.
  const isUsed = users.value > 0;
  const count = inSentence(users.value);
  return (
    <Button
      className="flex w-full items-center gap-10 rounded-12 p-6 text-start transition-colors data-pressed:bg-surface-muted"
      onPress={() => void showAppSheet(() => <AreaSheet area={area} window={window} />)}
    >
      <IconTile icon={icon} size={36} tone={isUsed ? 'primary' : 'textMuted'} />
      <span className="flex min-w-0 flex-1 flex-wrap items-center gap-x-10 gap-y-4">
        <span className="whole-words min-w-0 flex-1 basis-[6rem]">
          <span className="block text-body font-semibold">{t(...name)}</span>
          {isUsed ? (
            <span className="text-caption text-text-secondary">
              {t(`${count} کاربر`, `${count} users`, `${count} مستخدمين`)}
            </span>
          ) : (
            <span className="text-caption text-warning">{t('بدون استفاده', 'Unused', 'غير مستخدم')}</span>
          )}
        </span>
        <span className="flex items-center gap-10">
          {isUsed && spark.length > 1 && (
            <span className="block w-56">
              <Sparkline
                height={24}
                lineColor={(users.deltaPct ?? 0) > 0 ? colors.success : colors.textMuted}
                values={spark}
              />
            </span>
          )}
          {window.sufficient && <DeltaBadge compact percent={users.deltaPct} value={users.value} />}
        </span>
      </span>
      <Icon className="shrink-0 text-icon-muted rtl:rotate-180" name="chevron_right" size={18} />
    </Button>
  );
}

/**
 * The sheet reads the area and window captured at the press and fetches nothing. The dates under
 * the list come from the window, as the days the figures cover.
 */
function AreaSheet({ area, window }: { area: AreaUse; window: Span }) {
  const writing = useWriting();
  const { t, language } = writing;
  // Builds one label and value pair for FactList. The const assertion keeps it a tuple of two;
  // otherwise it would widen to an array of mixed items. The name doubles as the React key, as the
  // element sits inside an array.
  const row = (name: string, metric: Metric) =>
    [
      name,
      <span className="inline-flex items-center gap-6" key={name}>
        <Figure>{figureText('count', metric.value, writing)}</Figure>
        {window.sufficient && <DeltaBadge compact percent={metric.deltaPct} value={metric.value} />}
      </span>,
    ] as const;
  return (
    <AppSheetFrame title={t(...areaOf(area.feature).name)}>
      <FactList
        rows={[
          row(t('کاربر در این بازه', 'Users in this period', 'مستخدمون في هذه الفترة'), area.users),
          row(t('رکورد', 'Records', 'السجلات'), area.rows),
          row(t('در بیش از یک روز', 'On more than one day', 'في أكثر من يوم'), area.activeUsers),
          row(t('برای اولین بار', 'For the first time', 'لأول مرة'), area.createdCount),
        ]}
      />
      <p className="pt-12 text-caption text-text-secondary">
        <bdi>{daysText(window.from, window.to, t, language)}</bdi>
      </p>
    </AppSheetFrame>
  );
}
