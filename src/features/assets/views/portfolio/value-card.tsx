// What everything is worth, and how that moved today, this week and since it was bought.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import type { Portfolio } from '#core/model/assets/holdings.ts';
import type { PortfolioChange } from '#core/model/assets/returns.ts';
import { PortfolioWindow } from '#core/model/enums.ts';
import { formatPercent } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { Amount, KeyFigure, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Sparkline } from '#core/ui/charts/sparkline.tsx';
import { SegmentedFilter, type SegmentOption } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import type { Completeness } from '../../logic/completeness.ts';
import { worthOverWeekProvider, worthTodayProvider } from '../../store/worth.ts';
import { ExplainWorth } from './explain-worth.tsx';
import { MarketComparison } from './market-comparison.tsx';

/**
 * ValueCard passes both on to ExplainWorth; of the portfolio it shows only the value itself.
 */
export interface SectionProps {
  portfolio: Portfolio;
  completeness: Completeness;
}

/**
 * There is an entry for every window, so a lookup cannot miss. A window without data has an entry
 * whose change is null.
 */
export interface ChangingSectionProps extends SectionProps {
  changes: Readonly<Record<PortfolioWindow, PortfolioChange>>;
}

/**
 * The Record type makes a new window fail to compile until it has a text here.
 */
const windowTexts: Readonly<Record<PortfolioWindow, TextTriple>> = {
  day: words.today,
  week: ['۷ روز', '7 days', '٧ أيام'],
  all: ['کل', 'All time', 'الإجمالي'],
};

/**
 * One window steers the change, the sparkline, the market comparison and the explanation; the
 * total above them stays the same whichever window is picked.
 */
export function ValueCard({ portfolio, completeness, changes }: ChangingSectionProps) {
  const t = useTexts();
  const money = useMoney();
  const colors = useColors();
  // Stays undefined until the user picks a range, so that the default can still follow the data as
  // it arrives.
  const [chosen, setChosen] = useState<PortfolioWindow>();
  // A change of 0 counts as known, only null does not. Two or more known windows bring up the
  // filter, exactly one shows just its name, and none leaves the notice about missing data.
  const known = PortfolioWindow.filter((window) => changes[window].change !== null);
  // If only the week has a change, known is ['week'] and the card opens on it. If none has one,
  // 'all' is taken and its null change leads to the notice. A picked window stays even if its data
  // goes away later.
  const window = chosen ?? known[0] ?? 'all';
  const change = changes[window];
  // Both are read whichever window is shown, because hooks must not depend on a condition.
  const [week, today] = [useAtomValue(worthOverWeekProvider), useAtomValue(worthTodayProvider)];
  // The all-time window has no line. Its empty list fails the length check below, as a single
  // point does, and no sparkline is drawn.
  const line = window === 'day' ? today : window === 'week' ? week : [];
  return (
    <AppCard raised={false}>
      <div className="flex items-center gap-4">
        <h2 className="text-label text-text-muted">{t('ارزش کل سبد', 'Portfolio value', 'قيمة المحفظة')}</h2>
        <TourTarget stepKey="daraei.page.explain">
          <ExplainWorth
            change={change}
            completeness={completeness}
            portfolio={portfolio}
            windowName={t(...windowTexts[window])}
          />
        </TourTarget>
      </div>
      <div className="pb-10">
        <KeyFigure text={money.ofRials(portfolio.value)} />
      </div>
      {known.length > 1 && (
        <SegmentedFilter
          label={t('بازه', 'Range', 'الفترة')}
          onChanged={setChosen}
          segments={known.map((key): SegmentOption<PortfolioWindow> => ({ key, label: t(...windowTexts[key]) }))}
          selectedKey={window}
        />
      )}
      <div className="flex min-h-44 flex-wrap items-center gap-x-10 gap-y-4 pt-8">
        {known.length === 1 && <span className="text-caption text-text-muted">{t(...windowTexts[window])}</span>}
        {change.change === null ? (
          <p className="text-caption text-text-muted">
            {t('هنوز داده‌ای برای این بازه نیست', 'No data for this range yet', 'لا توجد بيانات لهذه الفترة بعد')}
          </p>
        ) : (
          <Change change={change.change} percent={change.percent} />
        )}
        {window === 'day' && change.percent !== null && <MarketComparison percent={change.percent} />}
      </div>
      {line.length > 1 && (
        <div className="pt-6">
          <Sparkline lineColor={(change.change ?? 0) >= 0 ? colors.success : colors.danger} values={line} />
        </div>
      )}
    </AppCard>
  );
}

/**
 * The sign is told by the colour, the icon and the signed amount, so the percent is written
 * without it: -2.5 is formatted from 2.5. A change of 0 takes the look of a gain. The percent may
 * be null on its own, and then only the brackets are left out.
 */
function Change({ change, percent }: { change: number; percent: number | null }) {
  const money = useMoney();
  const language = useLanguage();
  return (
    <p
      className={`flex max-w-full flex-wrap items-center gap-x-4 text-body font-bold ${change >= 0 ? 'text-success' : 'text-danger'}`}
    >
      <Icon name={change >= 0 ? 'trending_up' : 'trending_down'} size={18} />
      <Amount text={money.ofRials(change, { signed: true })} wraps />
      {percent !== null && <span>({formatPercent(Math.abs(percent), language, 1)})</span>}
    </p>
  );
}
