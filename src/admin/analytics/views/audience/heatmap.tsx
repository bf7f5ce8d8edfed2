// At which hours of the week people come. One stop for the keyboard: the arrows go from hour to hour.
import { useState } from 'react';
import { inSentence, localizedDigits } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useLanguage } from '#core/state/language.ts';
import { ChartArea, ticking } from '#core/ui/charts/chart-area.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';
import { scaled } from '#core/ui/theme/scaled.ts';
import { useNoData } from '../block.tsx';
import { useWriting } from '../figures.tsx';

/** From Saturday on. */
const weekdays: readonly TextTriple[] = [
  ['شنبه', 'Sat', 'السبت'],
  ['یکشنبه', 'Sun', 'الأحد'],
  ['دوشنبه', 'Mon', 'الإثنين'],
  ['سه‌شنبه', 'Tue', 'الثلاثاء'],
  ['چهارشنبه', 'Wed', 'الأربعاء'],
  ['پنجشنبه', 'Thu', 'الخميس'],
  ['جمعه', 'Fri', 'الجمعة'],
];
/**
 * Also the step from one day to the next in the flat list of cells: a cell is day * hours + hour.
 * Drawing, describing and choosing all depend on this.
 */
const hours = 24;
/**
 * Used both to lay out the rows and to find the cell under a pointer, so the two have to change
 * together.
 */
const [rowHeight, nameWidth] = [22, 52];
/**
 * Seven rows of 22 make 154; the line of hours above the chart isn't part of it.
 */
const height = rowHeight * weekdays.length;

/** Few are seen beside many, too. */
const shadeOf = (part: number) =>
  part <= 0 ? colorOf('divider') : tintOf(colorOf('warning'), part * (2 - part) * 85 + 15);

/**
 * Lays the week out as one flat list of 168 cells, so that a single index is enough for the
 * choice, the description and the outline. Colours are relative to the busiest cell of this
 * report, so the same shade in another period can stand for another count.
 */
export function ActivityHeatmap({ rows }: { rows: readonly (readonly number[])[] }) {
  const writing = useWriting();
  const { t } = writing;
  const language = useLanguage();
  const noData = useNoData();
  // The index of a cell in the flat list, or null while none is chosen; the line below the chart
  // then tells the busiest time.
  const [selected, setSelected] = useState<number | null>(null);
  // A missing day or hour counts as 0, so there are 168 cells however short the answer is, and an
  // index always leads to a weekday.
  const cells = weekdays.flatMap((_, day) => Array.from({ length: hours }, (_, hour) => rows[day]?.[hour] ?? 0));
  const most = Math.max(...cells);
  // Nothing but zeros gives the notice, which also keeps count / most from dividing by zero. It
  // has to stand after the hooks.
  if (most <= 0) return <EmptyNotice title={noData} />;
  // When several hours share the highest count, the latest in the week is named.
  const busiest = cells.lastIndexOf(most);
  // Turns an index back into day and hour: cell 30 is day 1 (30 / 24, rounded down) and hour 6
  // (the remainder), so Sunday at 6:00.
  const describe = (cell: number) => {
    const [day, hour, count] = [t(...weekdays[Math.floor(cell / hours)]!), cell % hours, inSentence(cells[cell]!)];
    return t(
      `${day} ساعت ${hour}: ${count} کاربر`,
      `${day} at ${hour}:00 — ${count} users`,
      `${day} الساعة ${hour}: ${count} مستخدمين`,
    );
  };
  const top = describe(busiest);
  const summary = t(`شلوغ‌ترین زمان: ${top}`, `Busiest: ${top}`, `الأكثر ازدحامًا: ${top}`);
  return (
    <div className="flex flex-col gap-8">
      <div dir="ltr">
        <div className="flex text-label-small text-text-muted" style={{ paddingInlineStart: scaled(nameWidth) }}>
          {[0, 6, 12, 18].map((hour) => (
            <span className="flex-1" key={hour}>
              {localizedDigits(`${hour}`, language)}
            </span>
          ))}
        </div>
        <ChartArea
          choice={{
            count: cells.length,
            selectedIndex: selected,
            describe,
            // The column of names is taken off before the rest is divided into hours. With a width
            // of 292, x = 157 gives 105 / 240 * 24 = 10.5 and so hour 10; y = 50 gives 50 / 22 and
            // so day 2, together cell 58. Over the names the hour is negative, and there as beyond
            // the edges the answer is null.
            indexAt: ({ x, y }, { width }) => {
              const hour = Math.floor(((x - nameWidth) / (width - nameWidth)) * hours);
              const day = Math.floor(y / rowHeight);
              return hour < 0 || hour >= hours || day < 0 || day >= weekdays.length ? null : day * hours + hour;
            },
            // Pressing the chosen cell again clears the choice. Only a press does so; choosing the
            // same cell in another way leaves it chosen.
            onSelect: (cell, by) => ticking(() => setSelected(by === 'press' && cell === selected ? null : cell))(cell),
            tapsOnRelease: true,
          }}
          height={height}
          label={summary}
        >
          {weekdays.map((name, day) => (
            <div className="flex items-center" key={name[1]} style={{ height: scaled(rowHeight) }}>
              <span className="shrink-0 truncate text-label-small text-text-muted" style={{ width: scaled(nameWidth) }}>
                {t(...name)}
              </span>
              {cells.slice(day * hours, (day + 1) * hours).map((count, hour) => (
                <span
                  className={`m-1 flex-1 self-stretch rounded-2 ${day * hours + hour === selected ? 'outline-2 outline-text-strong' : ''}`}
                  // biome-ignore lint/suspicious/noArrayIndexKey: a cell is its hour
                  key={hour}
                  style={{ background: shadeOf(count / most) }}
                />
              ))}
            </div>
          ))}
        </ChartArea>
      </div>
      <p className="text-caption text-text-secondary" role="status">
        {selected === null ? summary : describe(selected)}
      </p>
    </div>
  );
}
