// Where the period of the reports is chosen, and what it is compared with. Nothing changes before it is applied.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { isoDateText } from '#core/model/jalali.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import {
  comparedWith,
  dateOf,
  daysOf,
  daysText,
  grainOf,
  lastDays,
  type Period,
  presetOf,
  presets,
  problemOf,
  yearBefore,
} from '../logic/period.ts';

/** Undefined when it is closed without applying. */
export const showPeriodSheet = (opened: Period) => showAppSheet<Period>(() => <PeriodSheet opened={opened} />);

/**
 * Edits go into a local draft that starts as a copy of the opened period; only the footer button
 * passes it to close. The preset key and the dates are two separate states, and choose is what
 * keeps them in step.
 */
function PeriodSheet({ opened }: { opened: Period }) {
  const t = useTexts();
  const close = useCloseSheet();
  const today = useAtomValue(todayProvider);
  const [period, setPeriod] = useState(opened);
  // Segment keys are strings, so a preset of 30 days becomes '30', and dates that match no preset
  // fall back to 'custom'. It is kept as state and not worked out from the dates on each render:
  // pressing Custom leaves the dates as they are, so a derived key would jump straight back to the
  // preset and the date fields would not open.
  const [preset, setPreset] = useState(`${presetOf(opened, today) ?? 'custom'}`);
  // Merges into the period of the current render, so two calls in one handler would lose the
  // first. Fields that belong together, such as from and to, must go in one call.
  const change = (part: Partial<Period>) => setPeriod({ ...period, ...part });
  const problem = problemOf(period);
  const choose = (key: string) => {
    setPreset(key);
    // Custom has no number of days to convert; the dates chosen so far stay as the starting point
    // for the two fields.
    if (key === 'custom') return;
    // Only from and to are taken over, so a chosen compareFrom survives a change of preset.
    const { from, to } = lastDays(Number(key), today);
    change({ from, to });
  };
  // The grain in the draft is not updated while dates change; it is worked out once, from the
  // final number of days, when the range is applied. A problem disables the button, so a draft
  // that problemOf rejects cannot be applied.
  return (
    <AppSheetFrame
      footer={
        <AppButton
          disabled={problem !== undefined}
          fullWidth
          label={t('اعمال بازه', 'Apply range', 'تطبيق النطاق')}
          onPress={() => close({ ...period, grain: grainOf(daysOf(period)) })}
        />
      }
      steady
      title={t('بازه‌ی گزارش', 'Report period', 'فترة التقرير')}
    >
      <div className="flex flex-col gap-16">
        <SegmentedFilter
          label={t('بازه‌ی گزارش', 'Report period', 'فترة التقرير')}
          onChanged={choose}
          segments={[
            ...presets.map((days) => ({
              key: `${days}`,
              label: t(`${days} روز`, `${days} days`, `${days} أيام`),
            })),
            { key: 'custom', label: t('سفارشی', 'Custom', 'مخصص') },
          ]}
          selectedKey={preset}
        />
        {preset === 'custom' && (
          <>
            <DateField
              label={t('از تاریخ', 'From', 'من تاريخ')}
              onChanged={(date) => change({ from: isoDateText(date) })}
              value={dateOf(period.from)}
            />
            <DateField
              label={t('تا تاریخ', 'To', 'إلى تاريخ')}
              onChanged={(date) => change({ to: isoDateText(date) })}
              value={dateOf(period.to)}
            />
          </>
        )}
        <Baseline onChanged={(compareFrom) => change({ compareFrom })} period={period} />
        {problem && (
          <p className="flex items-center gap-6 text-caption text-danger" role="alert">
            <Icon name="error_outline" size={16} />
            {t(...problem)}
          </p>
        )}
      </div>
    </AppSheetFrame>
  );
}

interface BaselineProps {
  period: Period;
  /**
   * Null stands for the automatic baseline; a string is the ISO date on which the comparison
   * starts.
   */
  onChanged: (compareFrom: string | null) => void;
}

/**
 * Keeps no mode of its own: whether the baseline is automatic or chosen is read from compareFrom,
 * so a segment moves only when onChanged alters that field.
 */
function Baseline({ period, onChanged }: BaselineProps) {
  const t = useTexts();
  const language = useLanguage();
  const title = t('مبنای مقایسه', 'Comparison baseline', 'أساس المقارنة');
  const { from, to } = comparedWith(period, useAtomValue(todayProvider));
  const choose = (key: 'auto' | 'custom') => {
    // Going back to automatic drops the chosen date. Choosing custom has to supply a date at once,
    // or compareFrom would stay null and the selection would remain on automatic; an existing date
    // is left alone, so pressing the selected segment again does not reset it.
    if (key === 'auto') onChanged(null);
    else if (!period.compareFrom) onChanged(yearBefore(period.from));
  };
  return (
    <section className="flex flex-col gap-10">
      <PartHeading>{title}</PartHeading>
      <SegmentedFilter
        label={title}
        onChanged={choose}
        segments={[
          { key: 'auto', label: t('بازه‌ی درست پیش از آن', 'The period right before', 'الفترة السابقة مباشرة') },
          { key: 'custom', label: t('بازه‌ای که خودم انتخاب می‌کنم', 'A period I choose', 'فترة أختارها') },
        ]}
        selectedKey={period.compareFrom ? 'custom' : 'auto'}
      />
      {period.compareFrom && (
        <>
          <DateField
            label={t('مقایسه از تاریخ', 'Compare from', 'المقارنة من تاريخ')}
            onChanged={(date) => onChanged(isoDateText(date))}
            value={dateOf(period.compareFrom)}
          />
          <p className="text-caption text-text-secondary">
            {t(
              'مقایسه همیشه به اندازه‌ی بازه‌ی اصلی است؛ تو فقط آغازش را انتخاب می‌کنی.',
              'The comparison always spans the same number of days as the main period; you only choose where it starts.',
              'تمتد المقارنة دائمًا بعدد أيام الفترة الرئيسية؛ أنت تختار بدايتها فقط.',
            )}
            <br />
            <bdi>{daysText(from, to, t, language)}</bdi>
          </p>
        </>
      )}
    </section>
  );
}
