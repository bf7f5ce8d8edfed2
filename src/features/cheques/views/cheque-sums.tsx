// What the open cheques of one kind come to, and in which month they fall due.
import { useAtomValue } from 'jotai';
import { formatJalaliMonthYear, jalaliMonthName } from '#core/model/jalali.ts';
import type { Chek } from '#core/model/records/chek.ts';
import { Amount, inRialsProvider, SumCard, useMoney } from '#core/money/index.ts';
import { MonthSumsChart } from '#core/money/month-sums-chart.tsx';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { chequeTotals } from '../logic/cheque-list.ts';
import { chequeForecast, heaviestMonth, type MonthOfCheques } from '../logic/forecast.ts';
import type { ChequeSide } from './cheque-sides.ts';

/**
 * Sums up the cheques it is given in one figure, with their count and, if there are some, the
 * overdue ones. `side` only picks the title and filters nothing, so the caller must pass cheques
 * of that same side or the title won't fit the sum.
 */
export function ChequeTotalsCard({ cheques, side }: { cheques: readonly Chek[]; side: ChequeSide }) {
  const t = useTexts();
  const money = useMoney();
  // The converter goes into the sum so that cheques in different currencies can be added up. The
  // total is therefore in rials and is formatted with `ofRials`, not with a cheque's own currency.
  const { total, count, overdue } = chequeTotals(cheques, useAtomValue(inRialsProvider), useAtomValue(todayProvider));
  return (
    <SumCard
      sum={money.ofRials(total)}
      title={
        side === 'pardakhti'
          ? t('مجموع چک‌های پرداختی باز', 'Total open issued cheques', 'إجمالي الشيكات الصادرة المفتوحة')
          : t('مجموع چک‌های دریافتی باز', 'Total open received cheques', 'إجمالي الشيكات الواردة المفتوحة')
      }
    >
      <span>
        {t(`${count} چک باز`, count === 1 ? '1 open cheque' : `${count} open cheques`, `${count} شيكات مفتوحة`)}
      </span>
      {overdue > 0 && <span>{t(`${overdue} سررسید گذشته`, `${overdue} overdue`, `${overdue} متأخرة`)}</span>}
    </SumCard>
  );
}

interface ForecastCardProps {
  cheques: readonly Chek[];
  /** As `monthKey` names it; it may have no cheques any more. */
  selected: string | undefined;
  /**
   * Gets a key made by `monthKey`. The card keeps no selection of its own, so the caller has to
   * store the key and pass it back as `selected`.
   */
  onSelected: (month: string) => void;
}

/**
 * The year is part of the key, as the same month can occur in two years: 1403/1 and 1404/1 must
 * stay apart. It is also what the selection is compared by, so both sides have to use this form.
 */
const monthKey = ({ year, month }: MonthOfCheques) => `${year}/${month}`;

/**
 * Shows the coming months as a chart with one of them spelled out below. Pressing a month reports
 * its key to the caller, and the next render finds the month again by that key. A key is used
 * rather than a position because the list of months is worked out anew from the cheques and the
 * day.
 */
export function ChequeForecastCard({ cheques, selected, onSelected }: ForecastCardProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const months = chequeForecast(cheques, useAtomValue(inRialsProvider), useAtomValue(todayProvider));
  // Stands after the hooks, which must run on every render. It also guarantees a first month for
  // the lookups below, which use `!`.
  if (months.length === 0) return null;
  // Gives -1 both when nothing was chosen and when the chosen month is no longer in the list.
  const chosen = months.findIndex((month) => monthKey(month) === selected);
  // Without a valid choice the first month that has cheques is shown. Counts of 0, 2 and 1 give
  // index 1. If every count is 0, `findIndex` gives -1 and `Math.max` lifts it to 0, the first
  // month.
  const index =
    chosen >= 0
      ? chosen
      : Math.max(
          months.findIndex(({ count }) => count > 0),
          0,
        );
  // The index is either a found position or 0, and the list isn't empty here, so there is a month
  // at it.
  const month = months[index]!;
  // Concerns the whole forecast, so the subtitle stays the same whichever month is selected.
  const heaviest = jalaliMonthName(heaviestMonth(months)!.month, language);
  return (
    <TourTarget stepKey="chek.page.forecast">
      <TitledCard
        icon="insights"
        subtitle={t(`سنگین‌ترین ماه: ${heaviest}`, `Heaviest month: ${heaviest}`, `أثقل شهر: ${heaviest}`)}
        title={t('سررسیدهای پیشِ‌رو', 'Upcoming due dates', 'الاستحقاقات القادمة')}
      >
        <MonthSumsChart
          months={months}
          onSelect={(place) => onSelected(monthKey(months[place]!))}
          selectedIndex={index}
        />
        <p className="mt-12 flex flex-wrap items-center gap-x-8 gap-y-2 rounded-12 bg-primary/8 px-12 py-10 text-caption">
          <Icon className="text-primary" name="calendar_month" size={16} />
          <span className="grow font-bold">{formatJalaliMonthYear(month, language)}</span>
          {month.count > 0 ? (
            <span>
              {t(
                `${month.count} چک`,
                month.count === 1 ? '1 cheque' : `${month.count} cheques`,
                `${month.count} شيكات`,
              )}
              {' • '}
              <Amount className="font-bold" text={money.ofRials(month.total)} wraps />
            </span>
          ) : (
            t('این ماه سررسیدی نیست', 'Nothing due this month', 'لا استحقاق هذا الشهر')
          )}
        </p>
      </TitledCard>
    </TourTarget>
  );
}
