// What came in and went out month by month; a finger on the chart reads one of them.
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { formatJalaliMonthYear } from '#core/model/jalali.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { MonthFlowChart } from '#core/ui/charts/month-flow-chart.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { colorOf, readableColorOf } from '#core/ui/theme/palette.ts';
import type { MonthTotals } from '#features/transactions/index.ts';
import type { PeriodFigures } from '../../logic/period-figures.ts';
import { useNetLook } from '../net-look.ts';
import { showMonthSheet } from '../period-sheets.tsx';
import { metricColors, metricName } from '../texts.ts';
import { Section } from './section.tsx';

/**
 * Charts income against expense for each month and spells out one month above the chart.
 * PulseSection holds the chosen index, the chart changes it through onSelect, and ChosenMonth
 * shows the month it points to and opens that month's sheet when pressed. Both views read the same
 * months array, so the selection and the text move together.
 */
export function PulseSection({ figures: { months } }: { figures: PeriodFigures }) {
  const t = useTexts();
  const money = useMoney();
  // Holds a position in the list, not a month: if the months change, the same number may point to
  // another one. Undefined means the reader has not chosen yet.
  const [chosen, setChosen] = useState<number>();
  // The choice is clamped to this. With 11 chosen and the list shrunk to 6 months, latest is 5 and
  // so is the index. An empty list makes both -1, which the length check below catches before any
  // month is read.
  const latest = months.length - 1;
  // Until one is chosen a new month takes the place of the last.
  const index = Math.min(chosen ?? latest, latest);
  // One month alone makes no rhythm to show. The check has to follow useState and the other hooks,
  // and it also backs the assertion on months[index].
  if (months.length < 2) return null;
  // The chart's box stays left to right on Persian and Arabic pages too. Its points keep the order
  // of months, so an index it reports can be used on the array directly.
  return (
    <Section title={t('نبضِ ماه‌ها', 'Monthly pulse', 'نبض الأشهر')}>
      <div className="flex flex-col gap-12 rounded-20 border border-border bg-surface p-14">
        <ChosenMonth month={months[index]!} />
        <div dir="ltr">
          <MonthFlowChart
            height={168}
            onSelect={setChosen}
            points={months.map(({ month, income, expense }) => ({ month, upper: income, lower: expense }))}
            selectedIndex={index}
            valueFormatter={(rials) => money.ofRials(rials, { compact: true })}
          />
        </div>
        <p className="flex items-center justify-center gap-6 text-caption text-text-secondary">
          <Icon name="touch_app" size={14} />
          {t('انگشتت را روی نمودار بکش', 'Drag across the chart', 'اسحب إصبعك على الرسم')}
        </p>
      </div>
    </Section>
  );
}

function ChosenMonth({ month }: { month: MonthTotals }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // Keeps its sign: income 30 and expense 42 give -12, and that is what is printed, with the label
  // and tone chosen to go with it.
  const net = month.income - month.expense;
  const { label, tone } = useNetLook(month, net);
  // The dots use the plain colours, while the net, being text, goes through readableColorOf.
  return (
    <Button
      className="flex w-full flex-wrap items-center gap-x-10 rounded-12 text-start data-pressed:opacity-70"
      onPress={() => void showMonthSheet(month)}
    >
      <span className="min-w-0 flex-1 basis-[7rem]">
        <span className="block text-body font-black">{formatJalaliMonthYear(month, language)}</span>
        <span className="flex flex-wrap gap-x-12 gap-y-2 pt-4 text-caption text-text-secondary">
          {(['income', 'expense'] as const).map((metric) => (
            <span className="inline-flex flex-wrap items-center gap-x-5" key={metric}>
              <span className="size-7 rounded-full" style={{ background: colorOf(metricColors[metric]) }} />
              {metricName(t, metric)} <Amount text={money.ofRials(month[metric], { compact: true })} />
            </span>
          ))}
        </span>
      </span>
      <span className="ms-auto text-end text-caption text-text-secondary">
        {label}
        <span className="block text-body font-black" style={{ color: readableColorOf(tone) }}>
          <Amount text={money.ofRials(net, { compact: true })} />
        </span>
      </span>
      <Icon className="text-icon-muted" name="chevron_right" size={18} />
    </Button>
  );
}
