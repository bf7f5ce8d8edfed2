// How the assistant was used in the last thirty days, and how it does this week.
import { useState } from 'react';
import { FigureTile, TileGrid } from '#admin/common/index.ts';
import { layerName, reasonName } from '#core/model/assistant-layers.ts';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { useDayText } from '#core/state/today.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { StackedBarChart } from '#core/ui/charts/stacked-bar-chart.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { colorOf, type ReadableColor } from '#core/ui/theme/palette.ts';
import { sharesOf } from '../../logic/shares.ts';
import type { DayTokens, Statistics, Weekly } from '../../store/overview.ts';

/**
 * One tile of the thirty-day grid, described as data so that StatisticsCard can draw them all with
 * a single map.
 */
interface Figure {
  /**
   * Keeps just those keys of Statistics whose value is a number. Lists and records such as
   * dailyTokens and layers map to never and drop out, so a figure naming one of them doesn't
   * compile, and statistics[name] can go straight to formatNumber.
   */
  readonly name: {
    [K in keyof Statistics]: Statistics[K] extends number ? K : never;
  }[keyof Statistics];
  readonly icon: IconName;
  readonly title: TextTriple;
  readonly tone?: ReadableColor;
  /**
   * Either true or left out. It marks a duration in milliseconds, which gets a unit and gives way
   * to a dash when there were no turns.
   */
  readonly isTime?: true;
}

/**
 * The tiles appear in this order. The name is also the React key of its tile, so a statistic may
 * stand here only once.
 */
const figures: readonly Figure[] = [
  { name: 'turns', icon: 'forum', title: ['نوبت‌ها', 'Turns', 'الجولات'] },
  { name: 'avgMs', icon: 'timer', title: ['میانگین پاسخ', 'Avg response', 'متوسط الاستجابة'], isTime: true },
  { name: 'p95Ms', icon: 'speed', title: ['پاسخ ۹۵٪', 'P95 response', 'استجابة ٩٥٪'], isTime: true },
  { name: 'likes', icon: 'thumb_up', title: ['پسندها', 'Likes', 'الإعجابات'], tone: 'success' },
  { name: 'dislikes', icon: 'thumb_down', title: ['نپسندها', 'Dislikes', 'عدم الإعجاب'], tone: 'danger' },
  { name: 'knowledgeTotal', icon: 'school', title: ['کل دانش', 'Total knowledge', 'إجمالي المعرفة'] },
  { name: 'knowledgeEnabled', icon: 'check_circle', title: ['دانش فعال', 'Enabled', 'مفعّلة'] },
  { name: 'knowledgeEmbedded', icon: 'hub', title: ['برداری‌شده', 'Embedded', 'مضمَّنة'] },
  { name: 'totalUsers', icon: 'group', title: ['کل کاربران', 'Total users', 'إجمالي المستخدمين'] },
  { name: 'activatedUsers', icon: 'person', title: ['کاربران دستیار', 'Users who asked', 'من سألوا المساعد'] },
  { name: 'indexedUsers', icon: 'psychology', title: ['دارای یادداشت', 'With notes', 'لديهم ملاحظات'] },
  { name: 'avgPromptTokens', icon: 'input', title: ['میانگین توکن پرسش', 'Avg prompt tokens', 'متوسط رموز السؤال'] },
  {
    name: 'avgCompletionTokens',
    icon: 'output',
    title: ['میانگین توکن پاسخ', 'Avg completion tokens', 'متوسط رموز الجواب'],
  },
];

/**
 * One statistics object feeds parts with two different windows: the tiles and the layer breakdown
 * belong to the thirty days of the title, while WeeklyHealth gets its own weekly record and must
 * not be mixed with them.
 */
export function StatisticsCard({ statistics }: { statistics: Statistics }) {
  const t = useTexts();
  const language = useLanguage();
  const { dailyTokens, layers, weekly } = statistics;
  return (
    <TitledCard title={t('آمار سی روز اخیر', 'Last 30 days', 'آخر ٣٠ يومًا')}>
      <div className="flex flex-col gap-16">
        <TileGrid>
          {figures.map(({ name, icon, title, tone, isTime }) => {
            // A duration means nothing without turns, so with turns at 0 both avgMs and p95Ms show
            // a dash. Counts don't get this treatment: likes at 0 still shows a formatted zero.
            const value = statistics[name];
            return (
              <FigureTile
                icon={icon}
                key={name}
                title={t(...title)}
                tone={tone}
                value={isTime ? (statistics.turns > 0 ? msText(value, t) : '—') : formatNumber(value, { language })}
              />
            );
          })}
        </TileGrid>
        {dailyTokens.length > 0 && <TokenTrend days={dailyTokens} />}
        <WeeklyHealth weekly={weekly} />
        <Breakdown
          counts={layers}
          title={t('توزیع لایه‌های پاسخ', 'Answer layer distribution', 'توزيع طبقات الإجابة')}
        />
      </div>
    </TitledCard>
  );
}

/**
 * The number goes in as it is, without formatNumber, so nothing is rounded or grouped: 1234 reads
 * "1234 ms" in English.
 */
const msText = (value: number, t: Texts) => t(`${value} میلی‌ثانیه`, `${value} ms`, `${value} ملّي ثانية`);

/**
 * The most days the trend draws; a shorter list is drawn whole.
 */
const longestTrend = 14;

/**
 * Mounted only when there is at least one day, so the chart and its legend don't have to deal with
 * an empty list.
 */
function TokenTrend({ days }: { days: readonly DayTokens[] }) {
  const t = useTexts();
  const dayText = useDayText();
  const language = useLanguage();
  // An index into the shown days, not into all days: with 30 days, index 0 is the bar for
  // days[16]. Null means that no bar is chosen.
  const [chosen, setChosen] = useState<number | null>(null);
  // A negative start counts from the end: of 30 days the entries 16 to 29 stay, and of 5 days all
  // 5 do. These are the latest days only as long as the list runs from oldest to newest.
  const shown = days.slice(-longestTrend);
  // The order of the segments is a contract with palette and names below: prompt at 0, completion
  // at 1. Swapping them in one place alone would put the wrong colour or name on the tokens.
  const items = shown.map(({ date, promptTokens, completionTokens }) => ({
    label: dayText(date),
    segments: [promptTokens, completionTokens],
  }));
  // The legend reads this list by position and the chart gets the same list, which keeps the dots
  // and the bars in the same colours.
  const palette = [colorOf('primary'), colorOf('gold')];
  const names = [t('پرسش', 'Prompt', 'السؤال'), t('پاسخ', 'Completion', 'الجواب')];
  return (
    <section className="flex flex-col gap-8">
      <PartHeading>{t('روند روزانه‌ی توکن', 'Daily token trend', 'اتجاه الرموز اليومي')}</PartHeading>
      <p className="flex gap-12 text-caption text-text-muted">
        {names.map((name, at) => (
          <span className="flex items-center gap-4" key={name}>
            <span className="size-8 rounded-full" style={{ background: palette[at] }} />
            {name}
          </span>
        ))}
      </p>
      <StackedBarChart
        items={items}
        onSelect={setChosen}
        palette={palette}
        selectedIndex={chosen}
        tooltipBuilder={({ segments }) => segments.map((value) => formatNumber(value, { language })).join(' + ')}
      />
    </section>
  );
}

/**
 * Judges the week by three tiles, then shows where the turns went and why the fast layers passed
 * them on. Both breakdowns turn raw keys into readable names through nameOf.
 */
function WeeklyHealth({ weekly }: { weekly: Weekly }) {
  const t = useTexts();
  const language = useLanguage();
  const { noModelPct, tokensPerTurn, misrouted, layerCounts, fallbackReasons } = weekly;
  // Whether the week had turns is read from layerCounts having a key at all, not from the size of
  // a count. For an empty record the first two tiles show a dash, because a share or an average
  // over no turns would look like a real result. Misrouted is a plain count and is shown either
  // way.
  const hasTurns = Object.keys(layerCounts).length > 0;
  // The caption below speaks of the first two and the third, so the order here can't change
  // without it. Titles double as React keys and must differ in every language; as const keeps the
  // icon names as literals, which the tile's icon type needs.
  const tiles = [
    {
      icon: 'cloud_off',
      title: t('نوبت‌های بدون مدل', 'No-model turns', 'نوبات بلا نموذج'),
      value: hasTurns ? formatPercent(noModelPct, language) : '—',
    },
    {
      icon: 'data_object',
      title: t('توکن به‌ازای هر نوبت', 'Tokens per turn', 'رموز لكل نوبة'),
      value: hasTurns ? formatNumber(tokensPerTurn, { language }) : '—',
    },
    {
      icon: 'alt_route',
      title: t('مسیریابی غلط', 'Misrouted', 'توجيه خاطئ'),
      value: formatNumber(misrouted, { language }),
    },
  ] as const;
  return (
    <section className="flex flex-col gap-10">
      <PartHeading>{t('هفتگی', 'Weekly', 'أسبوعي')}</PartHeading>
      <p className="text-caption text-text-muted">
        {t(
          'دو تای اول باید کم شوند، سومی باید نزدیک صفر بماند.',
          'The first two should fall, the third must stay near zero.',
          'يجب أن ينخفض الرقمان الأولان، ويبقى الثالث قريبًا من الصفر.',
        )}
      </p>
      <TileGrid>
        {tiles.map((tile) => (
          <FigureTile key={tile.title} {...tile} />
        ))}
      </TileGrid>
      <Breakdown
        counts={layerCounts}
        nameOf={(layer) => t(...layerName(Number(layer)))}
        title={t('توزیع لایه‌ها (هفتگی)', 'Layer distribution (weekly)', 'توزيع الطبقات (أسبوعي)')}
      />
      <Breakdown
        counts={fallbackReasons}
        nameOf={(reason) => t(...reasonName(reason))}
        title={t('دلیل سقوط از لایه‌های تند', 'Why the fast layers fell through', 'لماذا سقطت الطبقات السريعة')}
      />
    </section>
  );
}

interface BreakdownProps {
  title: string;
  /**
   * Record keys are strings at run time even when they stand for numbers, which is why
   * WeeklyHealth converts a layer with Number before looking up its name.
   */
  counts: Readonly<Record<string, number>>;
  nameOf?: (key: string) => string;
}

/**
 * Used for the thirty-day layers, the weekly layers and the fallback reasons alike. An empty
 * result gives a notice under the heading, so the section doesn't vanish.
 */
function Breakdown({ title, counts, nameOf }: BreakdownProps) {
  const t = useTexts();
  const language = useLanguage();
  // A share may come without a percent. Its bar is then empty and its text holds the count alone;
  // with a percent of 25 the bar gets the fraction 0.25 and the text shows both, parted by a dot.
  // Rows are keyed by label, so the labels within one breakdown have to differ.
  const shares = sharesOf(counts, nameOf);
  return (
    <section className="flex flex-col gap-8">
      <PartHeading>{title}</PartHeading>
      {shares.length === 0 && (
        <EmptyNotice
          title={t(
            'هنوز نوبتی در این بازه ثبت نشده.',
            'No turns recorded in this window yet.',
            'لم تُسجَّل أي نوبة في هذه الفترة بعد.',
          )}
        />
      )}
      {shares.map(({ label, count, percent }) => (
        <RankedBarRow
          fraction={(percent ?? 0) / 100}
          key={label}
          title={label}
          valueText={[
            formatNumber(count, { language }),
            ...(percent === undefined ? [] : [formatPercent(percent, language)]),
          ].join(' · ')}
        />
      ))}
    </section>
  );
}
