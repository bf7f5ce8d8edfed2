// The head of the story: which time it tells, and what was left of its money.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { StoryRangeKind } from '#core/model/enums.ts';
import { formatPercent } from '#core/model/format.ts';
import { Amount, KeyFigure, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { GradientBannerCard } from '#core/ui/cards/gradient-banner-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import type { JudgedFigures } from '../../logic/judged-figures.ts';
import { type PeriodChoice, periodCaption, periodLabels, periodOf } from '../../logic/period.ts';
import type { PeriodFigures } from '../../logic/period-figures.ts';
import { besidesIncome, besidesSpent, spentSentence } from '../../logic/spent-sentence.ts';
import { wordingProvider } from '../../store/figures.ts';
import { sharingProvider } from '../../store/sharing.ts';
import { openTransactionsBehind } from '../open-transactions.ts';
import { metricName } from '../texts.ts';
import { shareStory } from './share-story.ts';

/**
 * Draws the banner that opens the story and lets the reader change its period. Cover decides once
 * whether the result is still open, and Result and BalanceBar follow that one flag, so the large
 * figure, its label and the bar tell the same thing. Both take their sums from the booked figures,
 * and pressing a sum opens the transactions behind it. PeriodChip offers the kinds of period and
 * reports the pick through onChoose; the cover keeps no choice itself and changes when new figures
 * come in as props.
 */
interface CoverProps {
  figures: JudgedFigures;
  onChoose: (choice: PeriodChoice) => void;
}

export function Cover({ figures, onChoose }: CoverProps) {
  const t = useTexts();
  const language = useLanguage();
  const wording = useAtomValue(wordingProvider);
  const sharing = useAtomValue(sharingProvider);
  // Guards everything built on sums, and sharing as well. The chip and the headline stay without
  // it, so a period with no transactions can still be left for another.
  const hasTransactions = figures.count > 0;
  // The sums shown come from booked, while the headline, the caption and the flags in says are
  // read from the judged figures as a whole.
  const { booked } = figures;
  // What was left is said of finished months alone; before, only what was spent.
  const isOpen = figures.says.left === null && (figures.isRunning || figures.says.beyond === null);
  // Beside a sentence about spending alone, only that is explained.
  const explain = figures.says.left === null && figures.says.beyond === null ? besidesSpent : besidesIncome;
  // This is false without transactions, and the markup tests it for truth, so nothing is drawn
  // then or when the explanation comes out empty.
  const besides = hasTransactions && explain(figures, booked, wording);
  // The headline is built again in the wording shareStory hands over, so the shared sentence need
  // not match the one on screen word for word.
  const share = () =>
    shareStory(periodCaption(figures.period, language), sharing, (words) => spentSentence(figures, words).headline);
  // How the open flag falls out: once says.left is set the result is closed. While it is null, a
  // running period is open, and one no longer running is open only if says.beyond is null too.
  return (
    <GradientBannerCard padding="p-18">
      <div className="flex flex-col gap-14">
        <header className="flex min-h-36 items-center gap-10">
          <Icon name="auto_stories" size={22} />
          <h2 className="grow text-title-medium font-bold">{t('تومارِ پولِ تو', 'Your money scroll', 'طومار مالك')}</h2>
          {hasTransactions && (
            <IconActionButton
              color="currentColor"
              icon="share"
              label={t('اشتراکِ جلد', 'Share the cover', 'مشاركة الغلاف')}
              onPress={share}
            />
          )}
        </header>
        <PeriodChip figures={figures} onChoose={onChoose} />
        {hasTransactions && <Result figures={booked} isOpen={isOpen} />}
        <p className="text-body leading-[1.85] font-semibold">{spentSentence(figures, wording).headline}</p>
        {besides && <p className="text-caption">{besides}</p>}
        {hasTransactions && <BalanceBar figures={booked} isOpen={isOpen} />}
      </div>
    </GradientBannerCard>
  );
}

function PeriodChip({ figures: { period }, onChoose }: CoverProps) {
  const t = useTexts();
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  const choose = async () => {
    // Each option's subtitle is worked out at offset 0, so the sheet shows the dates a pick would
    // lead to, even when the story now stands at an earlier period.
    const kind = await showActionSheet({
      title: t('بازه‌ی روایت', 'Story period', 'فترة الحكاية'),
      options: StoryRangeKind.map((key) => ({
        key,
        label: t(...periodLabels[key]),
        subtitle: periodCaption(periodOf({ kind: key, offset: 0 }, today), language),
      })),
      present: period.kind,
    });
    // Leaving the sheet without a pick changes nothing. A pick starts at offset 0, so choosing the
    // present kind again from three periods back returns to the current one.
    if (kind) onChoose({ kind, offset: 0 });
  };
  // The caption here is that of the period being told, and can therefore differ from the subtitle
  // the sheet gives for the same kind.
  return (
    <Button
      className="flex max-w-full flex-wrap items-center gap-x-8 gap-y-2 self-start rounded-20 border border-current/40 px-12 py-8 text-start text-caption data-pressed:opacity-70"
      onPress={choose}
    >
      <Icon name="calendar_month" size={16} />
      <span className="shrink-0 font-bold">{t(...periodLabels[period.kind])}</span>
      <span className="border-s border-current/40 ps-8">{periodCaption(period, language)}</span>
      <Icon name="expand_more" size={16} />
    </Button>
  );
}

interface SumsProps {
  figures: PeriodFigures;
  /** Nobody can say yet what was left. */
  isOpen: boolean;
}

function Result({ figures: { income, expense, period }, isOpen }: SumsProps) {
  const t = useTexts();
  const money = useMoney();
  // Income 50 and expense 65 give -15. The label then says Overspent and the figure is 15 without
  // a sign, since the label already carries it. A net of exactly 0 takes the ordinary net label.
  const net = income - expense;
  const label = isOpen
    ? metricName(t, 'expense')
    : net < 0
      ? t('کسری', 'Overspent', 'عجز')
      : t('خالصِ دوره', 'Net for the period', 'صافي الفترة');
  // While open, the figure is the expense, so the transactions are narrowed to that metric.
  // Otherwise the metric key is left out altogether and only the days are passed.
  return (
    <Button
      className="text-start text-caption font-semibold data-pressed:opacity-70"
      onPress={() => openTransactionsBehind({ days: period, ...(isOpen && { metric: 'expense' }) })}
    >
      {label}
      <KeyFigure text={money.ofRials(isOpen ? expense : Math.abs(net))} />
    </Button>
  );
}

/** How much of the income was spent; that says nothing before it has come in. */
function BalanceBar({ figures: { income, expense, period }, isOpen }: SumsProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // Null stands for no income, where a share cannot be worked out. The cap keeps the text short:
  // income 10 and expense 200 would be 20 times, but shows as 999 percent.
  const spent = income > 0 ? Math.min(expense / income, 9.99) : null;
  // Compares the sums themselves, so it also holds where spent is null: no income and an expense
  // of 10 counts as overspent and fills the bar without a percentage.
  const isOverspent = expense > income;
  // Income 200 and expense 150 fill 75 percent of the bar; with expense 300 the bar stops at 100
  // while the text says 150. The fading end is mirrored for right-to-left pages. While open there
  // is no bar, and only income is listed, because Result already shows the expense.
  return (
    <div className="flex flex-col gap-8 text-caption">
      {!isOpen && (
        <p className="flex items-center gap-10">
          <span aria-hidden="true" className="block h-10 grow overflow-hidden rounded-full bg-current/20">
            <span
              className={`block h-full rounded-full ${isOverspent ? 'bg-linear-to-r from-white from-60% to-danger rtl:bg-linear-to-l' : 'bg-white'}`}
              style={{ width: `${isOverspent ? 100 : (spent ?? 0) * 100}%` }}
            />
          </span>
          {spent !== null && <span className="font-black">{formatPercent(spent * 100, language)}</span>}
        </p>
      )}
      <div className="flex flex-wrap items-center gap-x-14 gap-y-16">
        {(isOpen ? (['income'] as const) : (['income', 'expense'] as const)).map((metric) => (
          <Button
            className="-my-8 inline-flex min-h-40 flex-wrap items-center gap-4 data-pressed:opacity-70"
            key={metric}
            onPress={() => openTransactionsBehind({ days: period, metric })}
          >
            <Icon name={metric === 'income' ? 'arrow_upward' : 'arrow_downward'} size={14} />
            {metricName(t, metric)}
            <Amount
              className="font-bold"
              text={money.ofRials(metric === 'income' ? income : expense, { compact: true })}
            />
          </Button>
        ))}
      </div>
    </div>
  );
}
