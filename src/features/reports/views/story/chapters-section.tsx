// The months of the period on a line, each with what made it different.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import type { ChapterRole } from '#core/model/enums.ts';
import {
  formatJalaliDayMonth,
  formatJalaliMonthYear,
  jalaliMonthName,
  jalaliToDate,
  type YearMonth,
} from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { ShareBar } from '#core/ui/charts/share-bar.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { fitFigure } from '#core/ui/motion/fit-text.ts';
import { colorOf, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';
import { CategoryIconBadge, categoriesByIdProvider } from '#features/categories/index.ts';
import type { MonthTotals } from '#features/transactions/index.ts';
import { chaptersOf, chapterText, type MonthChapter, type QuietMonths } from '../../logic/chapters.ts';
import type { JudgedFigures } from '../../logic/judged-figures.ts';
import { periodCaption } from '../../logic/period.ts';
import type { PeriodFigures } from '../../logic/period-figures.ts';
import { besidesIncome } from '../../logic/spent-sentence.ts';
import { wordingProvider } from '../../store/figures.ts';
import { openTransactionsBehind } from '../open-transactions.ts';
import { showMonthSheet } from '../period-sheets.tsx';
import { metricName } from '../texts.ts';
import { Section } from './section.tsx';

type Tone = 'primary' | 'success' | 'warning' | 'danger' | 'neutral';

/**
 * Has no entry for 'ordinary', so the role must be checked before a lookup, as toneOf and
 * ToldMonth do. The Record type makes a further role fail to compile until it gets an entry.
 * Labels are in the order Persian, English, Arabic, as they are spread into t.
 */
const roles: Readonly<Record<Exclude<ChapterRole, 'ordinary'>, { tone: Tone; icon: IconName; label: TextTriple }>> = {
  current: { tone: 'primary', icon: 'bolt', label: ['ماهِ جاری', 'Current month', 'الشهر الحالي'] },
  best: { tone: 'success', icon: 'emoji_events', label: ['بهترین ماه', 'Best month', 'أفضل شهر'] },
  peak: {
    tone: 'warning',
    icon: 'local_fire_department',
    label: ['پرخرج‌ترین ماه', 'Costliest month', 'أكثر الأشهر إنفاقًا'],
  },
};

/**
 * An ordinary month is colored by what was left: null is neutral, below 0 is danger, and 0 or more
 * is success. Any other role keeps its fixed tone whatever the result, so a 'peak' month stays a
 * warning even when money was left.
 */
const toneOf = ({ role, month }: MonthChapter): Tone =>
  role === 'ordinary' ? (month.left === null ? 'neutral' : month.left < 0 ? 'danger' : 'success') : roles[role].tone;

export function ChaptersSection({ figures }: { figures: JudgedFigures }) {
  const t = useTexts();
  const { period, booked } = figures;
  // Looks the month up in the books, which can differ from the month inside the chapter. The
  // assertion relies on booked holding an entry for each chapter that is not quiet; quiet
  // stretches are never looked up. Year and month are both compared, as a period may cross a new
  // year.
  const sumsOf = ({ year, month }: YearMonth) =>
    booked.months.find((held) => held.year === year && held.month === month)!;
  // A week opens its own days directly, since the sheet of a month would count days outside it.
  // For any other period the sheet comes first, and its promise is not waited for.
  const open = (month: YearMonth) =>
    period.kind === 'week' ? openTransactionsBehind({ days: period }) : void showMonthSheet(month);
  // A chapter takes one of three forms: a quiet stretch as a line of text, a told month as a full
  // card, and the others as a short row. The last two open the same thing when tapped and take
  // their sums from the books.
  return (
    <Section title={t('فصل‌به‌فصل', 'Chapter by chapter', 'فصلًا بعد فصل')}>
      <ol className="relative flex flex-col gap-10 before:absolute before:inset-y-12 before:start-12 before:w-px before:bg-border">
        {chaptersOf(figures).map((chapter) =>
          chapter.kind === 'quiet' ? (
            <Entry color={colorOf('border')} key={chapter.months[0]!.month}>
              <Quiet {...chapter} />
            </Entry>
          ) : (
            <Entry color={colorOf(toneOf(chapter))} key={chapter.month.month}>
              {chapter.isTold ? (
                <ToldMonth
                  chapter={chapter}
                  figures={figures}
                  onPress={() => open(chapter.month)}
                  sums={sumsOf(chapter.month)}
                />
              ) : (
                <BriefMonth onPress={() => open(chapter.month)} sums={sumsOf(chapter.month)} />
              )}
            </Entry>
          ),
        )}
      </ol>
    </Section>
  );
}

/**
 * The list draws one line behind all entries, and each entry sets its dot on it. The border in the
 * background color separates dot and line. The dot is hidden from screen readers because it
 * carries color alone.
 */
const Entry = ({ color, children }: { color: string; children: ReactNode }) => (
  <li className="relative ps-36">
    <span
      aria-hidden="true"
      className="absolute start-6 top-10 size-13 rounded-full border-2 border-background"
      style={{ background: color }}
    />
    {children}
  </li>
);

/**
 * One entry for a whole run of months, which must hold at least one. Three months from Khordad to
 * Mordad give the count 3 and the names of the first and the last; the one between is only
 * counted.
 */
function Quiet({ months }: QuietMonths) {
  const t = useTexts();
  const language = useLanguage();
  const [first, last] = [months[0]!, months.at(-1)!].map(({ month }) => jalaliMonthName(month, language));
  return (
    <p className="py-7 text-caption text-text-secondary">
      {t(
        `${months.length} ماهِ آرام (${first} تا ${last})؛ تراکنشی ثبت نشده.`,
        `${months.length} quiet months (${first} to ${last}); no transactions.`,
        `${months.length} أشهر هادئة (${first} إلى ${last})؛ لا معاملات.`,
      )}
    </p>
  );
}

/**
 * The result by the books. It is not the same measure as month.left, which colors the chapter, and
 * the two can have opposite signs.
 */
const netOf = ({ income, expense }: MonthTotals): number => income - expense;

interface MonthProps {
  /** What the month came to in the books. */
  sums: MonthTotals;
  /**
   * Decided by ChaptersSection: the days of a week, or the sheet of the month.
   */
  onPress: () => void;
}

/**
 * Needs only the sums, which also name their month, so nothing of the chapter is passed in.
 */
function BriefMonth({ sums: month, onPress }: MonthProps) {
  const language = useLanguage();
  const money = useMoney();
  // Colors the amount by its sign, where exactly 0 counts as success. The dot beside the row
  // follows month.left instead, so the two colors may differ.
  const net = netOf(month);
  return (
    <Button
      className="flex w-full flex-wrap items-center gap-x-12 gap-y-4 rounded-8 py-7 text-start text-caption data-pressed:bg-surface-muted"
      onPress={onPress}
    >
      <span className="w-84 shrink-0 font-bold">
        <span className="block" ref={fitFigure}>
          {jalaliMonthName(month.month, language)}
        </span>
      </span>
      <span className="min-w-24 flex-1">
        <ShareBar
          height={5}
          parts={[
            { key: 'income', value: month.income, color: colorOf('success') },
            { key: 'expense', value: month.expense, color: colorOf('danger') },
          ]}
        />
      </span>
      <span className="font-black" style={{ color: readableColorOf(net < 0 ? 'danger' : 'success') }}>
        <Amount text={money.ofRials(net, { compact: true })} />
      </span>
      <Icon className="text-icon-muted" name="chevron_right" size={16} />
    </Button>
  );
}

/**
 * Two sources meet here: the amounts are those of the books, while the sentence, the number of
 * transactions and the role come from the chapter. Where they seem to disagree, a further sentence
 * is shown below the figures.
 */
function ToldMonth({
  chapter,
  figures,
  sums,
  onPress,
}: MonthProps & { chapter: MonthChapter; figures: PeriodFigures }) {
  const t = useTexts();
  const language = useLanguage();
  const wording = useAtomValue(wordingProvider);
  const categories = useAtomValue(categoriesByIdProvider);
  const { month, role, dearestDay } = chapter;
  // For a week the caption names the period instead of the month, the net stays neutral, and no
  // sentence about besides is added.
  const isWeek = figures.period.kind === 'week';
  // The tone of the chapter, used for the border only, so the card matches its dot on the line.
  // The net has a tone of its own below.
  const tone = toneOf(chapter);
  const net = netOf(sums);
  // While a month runs, or for a week, a net is no final result, so it is not colored as good or
  // bad. Otherwise its sign decides, and 0 counts as success.
  const netTone = role === 'current' || isWeek ? 'neutral' : net < 0 ? 'danger' : 'success';
  // Borrowed money, or gold that was bought, may turn around what the sums show.
  const isTurned = month.beyond === null ? (month.left ?? 0) > 0 && net < 0 : net > 0;
  // besidesIncome is asked only when both conditions hold. Otherwise this is false and the line
  // below the figures is not drawn.
  const besides = !isWeek && isTurned && besidesIncome(month, sums, wording);
  // The category of the first share, shown as a badge beside the sentence. It is undefined when
  // there are no shares or the category is not known, and the sentence then stands alone.
  const top = categories.get(month.categoryShares[0]?.categoryId ?? '');
  return (
    <Button
      className="flex w-full flex-col gap-12 rounded-20 border bg-surface p-14 text-start data-pressed:opacity-80"
      onPress={onPress}
      style={{ borderColor: tintOf(colorOf(tone), 28) }}
    >
      <span className="flex w-full flex-wrap items-center gap-8">
        {role !== 'ordinary' && (
          <StatusChip icon={roles[role].icon} label={t(...roles[role].label)} variant={roles[role].tone} />
        )}
        <span className="grow text-end text-caption font-semibold text-text-secondary">
          {isWeek ? periodCaption(figures.period, language) : formatJalaliMonthYear(month, language)}
        </span>
        <Icon className="text-icon-muted" name="chevron_right" size={16} />
      </span>
      <span className="flex items-center gap-11">
        {top && <CategoryIconBadge category={top} size={38} />}
        <span className="text-body leading-[1.75] font-semibold">{chapterText(chapter, figures, wording)}</span>
      </span>
      <span className="grid w-full grid-cols-[repeat(auto-fit,minmax(min(100%,5.75rem),1fr))] gap-8">
        <Figure icon="arrow_upward" label={metricName(t, 'income')} rials={sums.income} tone="success" />
        <Figure icon="arrow_downward" label={metricName(t, 'expense')} rials={sums.expense} tone="danger" />
        <Figure
          icon={netTone === 'neutral' ? 'swap_vert' : net < 0 ? 'trending_down' : 'trending_up'}
          label={role === 'current' ? t('تا اینجا', 'So far', 'حتى الآن') : t('خالص', 'Net', 'الصافي')}
          rials={net}
          tone={netTone}
        />
      </span>
      {besides && <span className="text-caption text-text-secondary">{besides}</span>}
      <span className="flex flex-wrap gap-8">
        {dearestDay && (
          <StatusChip
            icon="local_fire_department"
            label={`${t('پرخرج‌ترین روز: ', 'Costliest day: ', 'أكثر الأيام إنفاقًا: ')}${formatJalaliDayMonth(
              jalaliToDate(dearestDay.date.year, dearestDay.date.month, dearestDay.date.day),
              language,
            )}`}
            variant="warning"
          />
        )}
        <StatusChip
          icon="receipt_long"
          label={t(
            `${month.count} تراکنش`,
            month.count === 1 ? '1 transaction' : `${month.count} transactions`,
            `${month.count} معاملة`,
          )}
          variant="info"
        />
      </span>
    </Button>
  );
}

/**
 * Draws one of the three amounts of a told month. The tone colors the icon and, faintly, the
 * background, while the amount keeps the color of the text. The icon is passed in because the one
 * for the net depends on its sign.
 */
function Figure({ icon, label, rials, tone }: { icon: IconName; label: string; rials: number; tone: Tone }) {
  const money = useMoney();
  const color = readableColorOf(tone);
  return (
    <span className="min-w-0 rounded-12 p-8 text-caption" style={{ background: tintOf(colorOf(tone), 8) }}>
      <span className="flex items-center gap-4 text-text-secondary">
        <Icon color={color} name={icon} size={14} />
        {label}
      </span>
      <span className="block pt-2 font-bold">
        <Amount className="whitespace-normal!" text={money.ofRials(rials, { compact: true })} />
      </span>
    </span>
  );
}
