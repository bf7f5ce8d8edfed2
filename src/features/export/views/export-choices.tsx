// The controls with which an export is chosen: its format, its period and whether it has charts.
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { Radio, RadioGroup } from 'react-aria-components/RadioGroup';
import type { ExportFormat, ExportRangePreset } from '#core/model/enums.ts';
import type { Texts } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { GroupHeading } from '#core/ui/pages/headings.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';
import { scaled } from '#core/ui/theme/scaled.ts';

/**
 * The one source for a format's title, icon and palette color, so that the tile and the card
 * agree. A format offered below must have its entry here.
 */
const formats = {
  pdf: { title: 'PDF', icon: 'picture_as_pdf', color: 'danger' },
  excel: { title: 'Excel', icon: 'table_chart', color: 'success' },
} as const;
/**
 * The cards appear in this order. The check against ExportFormat keeps the literal names, so
 * looking one up in the formats above stays typed.
 */
export const offeredFormats = ['pdf', 'excel'] as const satisfies readonly ExportFormat[];

interface FormatIconProps {
  format: ExportFormat;
  size: 38 | 44;
  busy?: boolean;
}

/**
 * Both size classes are written out whole because Tailwind finds its classes by reading the
 * source, where a name put together from the number would be missed. The icon is 16 smaller than
 * its tile: 22 in 38 and 28 in 44.
 */
function FormatIcon({ format, size, busy = false }: FormatIconProps) {
  const color = colorOf(formats[format].color);
  return (
    <span
      className={`grid shrink-0 place-items-center rounded-12 ${size === 38 ? 'size-38' : 'size-44'}`}
      style={{ background: tintOf(color, size === 38 ? 14 : 12), color }}
    >
      {busy ? <BusySpinner color={color} size={20} /> : <Icon name={formats[format].icon} size={size - 16} />}
    </span>
  );
}

/**
 * Busy concerns this one tile and disabled concerns them all, so the caller sets both on the tile
 * whose export is running.
 */
export interface ExportFormatTileProps {
  format: ExportFormat;
  subtitle: string;
  /** This format is being exported. */
  busy: boolean;
  /** An export is running. */
  disabled: boolean;
  onPress: () => void;
}

/** Exports at once. */
export function ExportFormatTile({ format, subtitle, busy, disabled, onPress }: ExportFormatTileProps) {
  // A running tile cannot be pressed but keeps its full opacity and shows the spinner. The other
  // tiles fade, which makes clear which export is under way.
  return (
    <Button
      className={`capped-growth flex w-full items-center gap-12 rounded-16 border border-outline bg-surface p-14 text-start transition-opacity ${disabled && !busy ? 'opacity-50' : ''}`}
      isDisabled={disabled}
      onPress={() => {
        tick();
        onPress();
      }}
    >
      <FormatIcon busy={busy} format={format} size={44} />
      <span className="whole-words">
        <span className="block text-body-large font-bold">{formats[format].title}</span>
        <span className="block text-caption text-text-muted">{subtitle}</span>
      </span>
      <Icon className="text-icon-muted" name="chevron_right" size={20} />
    </Button>
  );
}

/**
 * The choice lives with the caller: a press reports the new format, and the cards change when it
 * comes back as the value.
 */
export interface ExportFormatChoiceProps {
  value: ExportFormat;
  onChanged: (format: ExportFormat) => void;
}

/** Two cards side by side, one of them chosen. */
export function ExportFormatChoice({ value, onChanged }: ExportFormatChoiceProps) {
  const t = useTexts();
  // Built inside the component because the texts depend on the language that the hook gives. A
  // newly offered format needs a subtitle here too.
  const subtitles = {
    pdf: t('سند چاپی', 'Printable document', 'مستند للطباعة'),
    excel: t('صفحه‌گسترده', 'Spreadsheet', 'جدول بيانات'),
  };
  return (
    <RadioGroup
      aria-label={t('نوع خروجی', 'Export type', 'نوع التصدير')}
      className="grid grid-cols-[repeat(auto-fit,minmax(--spacing(130),1fr))] gap-10"
      onChange={(format) => {
        tick();
        // The radio group reports a plain string. The cast holds because the radios take their
        // values from the offered formats.
        onChanged(format as ExportFormat);
      }}
      orientation="horizontal"
      value={value}
    >
      {offeredFormats.map((format) => (
        <FormatCard format={format} key={format} selected={format === value} subtitle={subtitles[format]} />
      ))}
    </RadioGroup>
  );
}

/**
 * The group knows by itself which radio is chosen. The flag is passed as well for the colors, and
 * both come from the same value, so the look and the spoken state agree.
 */
function FormatCard({ format, selected, subtitle }: { format: ExportFormat; selected: boolean; subtitle: string }) {
  // Colors the tint, the outline and the round mark of a chosen card. The mark has no inner
  // element: its border grows thick until a small hole is left, and that width is what moves in
  // the transition.
  const color = colorOf(formats[format].color);
  return (
    <Radio
      className="block min-w-0 cursor-pointer rounded-16 bg-surface p-14 outline-offset-2 transition-[background,box-shadow] duration-160 data-focus-visible:outline-2"
      style={{
        background: selected ? tintOf(color, 10) : undefined,
        // Drawn inwards, so that the card keeps its size.
        boxShadow: `inset 0 0 0 ${selected ? `1.4px ${color}` : `0.8px ${colorOf('outline')}`}`,
      }}
      value={format}
    >
      <span className="flex items-start justify-between">
        <FormatIcon format={format} size={38} />
        <span
          className="size-20 shrink-0 rounded-full transition-[border-width] duration-160"
          style={{ border: selected ? `${scaled(6)} solid ${color}` : `1.6px solid ${colorOf('outline')}` }}
        />
      </span>
      <span className="mt-10 block text-body-large font-bold">{formats[format].title}</span>
      <span className="block text-caption text-text-muted">{subtitle}</span>
    </Radio>
  );
}

/**
 * Each entry holds the icon first and then the arguments of the text function in its order:
 * Persian, English, Arabic. The record type demands an entry for each preset, so a new one does
 * not compile until it has its look.
 */
const presetLooks: Readonly<Record<ExportRangePreset, readonly [IconName, ...Parameters<Texts>]>> = {
  thisMonth: ['calendar_today', 'این ماه', 'This month', 'هذا الشهر'],
  lastWeek: ['view_week', 'هفته‌ی اخیر', 'Last 7 days', 'آخر 7 أيام'],
  lastMonth: ['calendar_view_month', 'ماه اخیر', 'The past month', 'آخر شهر'],
  last3Months: ['date_range', '۳ ماه اخیر', 'Last 3 months', 'آخر 3 أشهر'],
  last6Months: ['event_note', '۶ ماه اخیر', 'Last 6 months', 'آخر 6 أشهر'],
  thisYear: ['calendar_month', 'امسال', 'This year', 'هذا العام'],
  all: ['all_inclusive', 'همه', 'All', 'الكل'],
  custom: ['edit_calendar', 'بازه‌ی دلخواه', 'Custom range', 'نطاق مخصص'],
};

/**
 * The presets are shown in the order given, so a caller can offer fewer of them. The value should
 * be among them, or no chip matches it.
 */
export interface RangePresetChipsProps {
  presets: readonly ExportRangePreset[];
  value: ExportRangePreset;
  onChanged: (preset: ExportRangePreset) => void;
}

export function RangePresetChips({ presets, value, onChanged }: RangePresetChipsProps) {
  const t = useTexts();
  return (
    <SegmentedFilter
      label={t('بازه‌ی زمانی', 'Time range', 'النطاق الزمني')}
      onChanged={onChanged}
      segments={presets.map((preset) => {
        // Takes the icon off and passes the rest on as it stands: for thisYear the icon is
        // calendar_month and the English label is "This year".
        const [icon, ...label] = presetLooks[preset];
        return { key: preset, icon, label: t(...label) };
      })}
      selectedKey={value}
    />
  );
}

/**
 * Holds no state of its own: the switch shows the value it is given and reports a change to the
 * caller.
 */
export function IncludeChartsRow({ value, onChanged }: { value: boolean; onChanged: (value: boolean) => void }) {
  const t = useTexts();
  return (
    <div className="rounded-16 border border-outline bg-surface px-14 py-4">
      <SwitchRow
        onChanged={onChanged}
        subtitle={t(
          'نمودارِ تفکیکِ دسته‌بندی در خروجی',
          'Category breakdown chart in the export',
          'رسم بياني لتوزيع الفئات في الملف المصدّر',
        )}
        title={t('افزودن نمودارها', 'Include charts', 'إضافة الرسوم البيانية')}
        value={value}
      />
    </div>
  );
}

export const ChoiceLabel = ({ children }: { children: ReactNode }) => (
  <div className="pb-8">
    <GroupHeading>{children}</GroupHeading>
  </div>
);
