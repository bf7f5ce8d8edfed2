// What the category report on home shows, and how.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { CategoryReportPeriod } from '#core/model/enums.ts';
import type { Doc } from '#core/model/record.ts';
import { words } from '#core/model/words.ts';
import type { PlacedCard } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { GroupHeading } from '#core/ui/pages/headings.tsx';
import { colorFromHex } from '#core/ui/theme/color.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { categoriesProvider, categoryGroups } from '#features/categories/index.ts';
import { type CategoryReportSettings, readCategoryReport, writeCategoryReport } from '../../logic/category-report.ts';
import { metricColors, metricName, reportPeriodName } from '../texts.ts';

/**
 * Lets a person edit the settings of the category report and returns the config to store. The
 * stored config is read into settings, the sheet edits a draft of them, and what it saves is
 * written back over the old config. Keys of the config that the settings do not write stay as they
 * were. When the sheet gives no settings the result is undefined, which the caller must take as
 * nothing to store.
 */
export async function chooseCategoryReport({ config }: PlacedCard): Promise<Doc | undefined> {
  const settings = await showAppSheet<CategoryReportSettings>(() => (
    <SettingsSheet current={readCategoryReport(config)} />
  ));
  return settings && { ...config, ...writeCategoryReport(settings) };
}

const metrics = ['expense', 'income'] as const;

/**
 * The draft lives in the form state of the sheet, and save hands out the draft of the latest
 * render. Each control replaces one field and copies the others, so a new setting survives the
 * edits of its neighbours without more code. The card itself changes only after
 * chooseCategoryReport has returned.
 */
function SettingsSheet({ current }: { current: CategoryReportSettings }) {
  const t = useTexts();
  const [settings, setSettings] = useFormState(current);
  const { metric, chart, period, grouping, categoryIds } = settings;
  // The type of category is taken from the written form of the draft, so that the rule from metric
  // to type stays in writeCategoryReport alone. It follows the draft: switching the metric changes
  // the chips offered below at once.
  const { type } = writeCategoryReport(settings);
  const categories = useAtomValue(categoriesProvider).filter((category) => category.type === type);
  // A chosen id is taken out and another is added at the end, each time in a new array. With a and
  // b chosen, pressing a leaves b, and pressing a again gives b, a.
  const toggle = (id: string) =>
    setSettings({
      ...settings,
      categoryIds: categoryIds.includes(id) ? categoryIds.filter((other) => other !== id) : [...categoryIds, id],
    });
  // The choice of categories disappears, heading included, when there are none of this type.
  // Otherwise there is one chip for each group, and it toggles the id of the parent; subcategories
  // cannot be picked on their own here.
  return (
    <FormSheet
      save={() => settings}
      title={t('تنظیمِ گزارش دسته‌بندی‌ها', 'Category report settings', 'إعداد تقرير الفئات')}
    >
      <SegmentedFilter
        // The categories of the one say nothing about the other.
        onChanged={(key) => setSettings({ ...settings, metric: key, categoryIds: [] })}
        segments={metrics.map((key) => ({ key, label: metricName(t, key), color: colorOf(metricColors[key]) }))}
        selectedKey={metric}
      />
      <Choice label={t('نوع نمودار', 'Chart', 'نوع المخطط')}>
        <SegmentedFilter
          onChanged={(key) => setSettings({ ...settings, chart: key })}
          segments={[
            { key: 'donut', label: t('دایره‌ای', 'Donut', 'دائري'), icon: 'donut_large' },
            { key: 'bars', label: t('نواری', 'Bars', 'أشرطة'), icon: 'bar_chart' },
          ]}
          selectedKey={chart}
        />
      </Choice>
      <Choice label={t('بازه', 'Period', 'الفترة')}>
        <SegmentedFilter
          onChanged={(key) => setSettings({ ...settings, period: key })}
          segments={CategoryReportPeriod.map((key) => ({ key, label: reportPeriodName(t, key) }))}
          selectedKey={period}
        />
      </Choice>
      <Choice label={t('گروه‌بندی', 'Grouping', 'التجميع')}>
        <SegmentedFilter
          onChanged={(key) => setSettings({ ...settings, grouping: key })}
          segments={[
            { key: 'parentsOnly', label: t('دسته‌های اصلی', 'Main categories', 'الفئات الرئيسية') },
            { key: 'all', label: t('همه‌ی دسته‌ها', 'All categories', 'كل الفئات') },
          ]}
          selectedKey={grouping}
        />
      </Choice>
      {categories.length > 0 && (
        <Choice label={t(...words.categories)}>
          <div className="flex flex-wrap gap-8">
            {categoryGroups(categories).map(({ parent: { id, name, iconColor } }) => (
              <ChoiceChip
                color={colorFromHex(iconColor)}
                key={id}
                label={name}
                onPress={() => toggle(id)}
                selected={categoryIds.includes(id)}
              />
            ))}
          </div>
        </Choice>
      )}
    </FormSheet>
  );
}

/**
 * Puts a heading above one control, with the same gap for each setting in the sheet.
 */
const Choice = ({ label, children }: { label: string; children: ReactNode }) => (
  <div className="flex flex-col gap-8">
    <GroupHeading>{label}</GroupHeading>
    {children}
  </div>
);
