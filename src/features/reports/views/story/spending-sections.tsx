// Where the money of the period went: its categories, what kind of spending it was, and what is paid again and again.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import type { NatureBucket } from '#core/model/enums.ts';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import { words } from '#core/model/words.ts';
import { useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { ShareBar } from '#core/ui/charts/share-bar.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { type ColorToken, colorOf } from '#core/ui/theme/palette.ts';
import { CategoryIconBadge, categoriesByIdProvider, useCategoryColors } from '#features/categories/index.ts';
import type { Sayings } from '../../logic/judged-figures.ts';
import type { PeriodChoice } from '../../logic/period.ts';
import type { PeriodFigures } from '../../logic/period-figures.ts';
import { categoryNameProvider, periodFiguresOf, wordingProvider } from '../../store/figures.ts';
import { habitsProvider, moneyMixIn } from '../../store/story.ts';
import { openTransactionsBehind } from '../open-transactions.ts';
import { showSpendingSheet } from '../period-sheets.tsx';
import { budgetText } from '../texts.ts';
import { ExplainedCard } from './explained-card.tsx';
import { Section, SectionLink } from './section.tsx';
import { suggestBudget } from './suggest-budget.ts';

/**
 * Must not exceed the length of `spareColors`: a row at place `index` without a found category
 * takes `spareColors[index]!`, so a sixth row would have no colour to fall back on.
 */
const mostRows = 5;
/** For categories without a colour of their own, by their place. */
const spareColors: readonly ColorToken[] = ['success', 'danger', 'info', 'warning', 'secondary'];

/**
 * Shows the first five shares in the order `figures` brings them; nothing is sorted here, so the
 * caller's order decides which categories get a row. Shares are fractions of 1, and one share
 * feeds the bar, the row's own fraction and its percentage: 0.25 fills a quarter and reads as 25
 * percent.
 */
export function CategoriesSection({ figures }: { figures: PeriodFigures }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const categories = useAtomValue(categoriesByIdProvider);
  const categoryName = useAtomValue(categoryNameProvider);
  const colorIn = useCategoryColors();
  const { period, categoryShares } = figures;
  // The spike comes from the judged figures, looked up by the period that the given figures carry.
  // They may be missing, and then only the leak below the rows is left out.
  const judged = useAtomValue(periodFiguresOf(period));
  // Stands below the last hook, so that the same hooks run on each render whether there is
  // something to show or not.
  if (categoryShares.length === 0) return null;
  const rows = categoryShares.slice(0, mostRows).map((share, index) => {
    const category = categories.get(share.categoryId ?? '');
    return {
      ...share,
      category,
      color: category ? colorIn(category) : colorOf(spareColors[index]!),
    };
  });
  // What the rows leave over: shares of 0.4, 0.25, 0.1, 0.08 and 0.05 add up to 0.88 and leave
  // 0.12 for the grey part. A rest of 0.005 or less is drawn as 0, which also swallows the tiny or
  // negative remainders of adding fractions.
  const rest = 1 - rows.reduce((sum, { share }) => sum + share, 0);
  const spike = judged?.says.spike;
  // A pressed row opens the expenses of this same period under its own category id, so the list
  // that opens covers the days the row was counted from.
  return (
    <Section
      title={t('پول کجا رفت', 'Where the money went', 'أين ذهب المال')}
      trailing={<SectionLink label={t(...words.all)} onPress={() => void showSpendingSheet(figures)} />}
    >
      <AppCard>
        <div className="flex flex-col gap-14">
          <ShareBar
            height={16}
            parts={[
              ...rows.map(({ categoryId, share, color }) => ({ key: categoryId ?? '', value: share, color })),
              { key: 'rest', value: rest > 0.005 ? rest : 0, color: colorOf('border') },
            ]}
          />
          <ul className="flex flex-col gap-8">
            {rows.map(({ categoryId, category, amount, share, color }) => (
              <li key={categoryId}>
                <RankedBarRow
                  barColor={color}
                  fraction={share}
                  leading={<CategoryIconBadge category={category} fallbackIcon="category" size={34} />}
                  onPress={() => openTransactionsBehind({ days: period, metric: 'expense', keys: [categoryId] })}
                  title={categoryName(categoryId)}
                  trailing={<span className="text-text-secondary">{formatPercent(share * 100, language)}</span>}
                  valueText={money.ofRials(amount, { compact: true })}
                />
              </li>
            ))}
          </ul>
          {spike && <Leak {...spike} />}
        </div>
      </AppCard>
    </Section>
  );
}

/**
 * Tells how far one category rose over its average. The factor is `amount / usualAmount` with one
 * decimal: 3,000,000 against 2,000,000 gives 1.5. As the divisor, `usualAmount` has to be above
 * zero in any spike that gets here.
 */
function Leak({ categoryId, amount, usualAmount, mayCap }: NonNullable<Sayings['spike']>) {
  const t = useTexts();
  const wording = useAtomValue(wordingProvider);
  const name = wording.categoryName(categoryId);
  const times = formatNumber(amount / usualAmount, { decimals: 1, language: wording.language });
  // Worded once for all three sentences, which use them in different order: Persian and Arabic
  // name the usual amount first, English the new one.
  const [usual, now] = [wording.amount(usualAmount), wording.amount(amount)];
  // The button needs both a category id and `mayCap`. It suggests the usual amount as the budget,
  // not the raised one: in the example above 2,000,000, not 3,000,000.
  return (
    <div className="flex flex-col items-start gap-8 rounded-16 bg-warning-soft p-12">
      <h3 className="flex items-center gap-6 text-body font-black text-warning">
        <Icon name="water_drop" size={18} />
        {t('بیشترین نشتی', 'Biggest leak', 'أكبر تسرّب')}
      </h3>
      <p className="text-body leading-[1.75]">
        {t(
          `خرجِ «${name}» ${times} برابرِ میانگینِ خودش شد؛ ${usual} بود، ${now} شد.`,
          `“${name}” cost ${times} times its own average: ${now} instead of ${usual}.`,
          `بلغ إنفاق «${name}» ${times}× متوسطه؛ كان ${usual} وأصبح ${now}.`,
        )}
      </p>
      {categoryId && mayCap && (
        <AppButton
          icon="pie_chart_outline"
          label={budgetText(t)}
          onPress={() => void suggestBudget(categoryId, usualAmount)}
          size="md"
          variant="ghost"
        />
      )}
    </div>
  );
}

/**
 * Typed as a full record, so a bucket added to `NatureBucket` fails the type check until it has a
 * colour here.
 */
const bucketColors: Readonly<Record<NatureBucket, ColorToken>> = {
  consumption: 'neutral',
  assetMove: 'success',
  debtStream: 'warning',
  passThrough: 'danger',
};

/**
 * `moneyMixIn` is called on each render, so it has to hand back the same atom for the same choice;
 * a fresh atom each time would make `useAtomValue` start over again and again.
 */
export function MoneyMixSection({ choice }: { choice: PeriodChoice }) {
  const t = useTexts();
  const found = useAtomValue(moneyMixIn(choice));
  if (!found) return null;
  // `Object.entries` widens the keys to plain strings, hence the cast. The parts of the bar stand
  // in the order in which the mix lists its keys.
  const buckets = Object.entries(found.mix) as [NatureBucket, number][];
  return (
    <Section title={t('ترکیبِ پول', 'Money mix', 'تركيبة المال')}>
      <ExplainedCard explanation={found.explanation}>
        <ShareBar parts={buckets.map(([key, value]) => ({ key, value, color: colorOf(bucketColors[key]) }))} />
      </ExplainedCard>
    </Section>
  );
}

/**
 * Takes no period: the habits are read from one provider and stay the same whichever period the
 * story tells.
 */
export function HabitsSection() {
  const t = useTexts();
  const found = useAtomValue(habitsProvider);
  if (!found) return null;
  // Two lists paired by place: the row at `index` words the habit at `index`. They must keep the
  // same order, with at least as many rows as habits, or reading `label` of a missing row throws.
  const { habits, explanation } = found;
  // Each row is a button that carries its category and its amount per month over to the budget
  // form.
  return (
    <Section title={t('عادت‌ها', 'Habits', 'العادات')}>
      <ExplainedCard explanation={explanation}>
        <ul>
          {habits.map(({ categoryId, amountPerMonth }, index) => (
            <li key={categoryId}>
              <Button
                className="flex w-full flex-wrap items-center gap-x-10 rounded-8 py-8 text-start data-pressed:bg-surface-muted"
                onPress={() => void suggestBudget(categoryId, amountPerMonth)}
              >
                <span className="grow text-body font-bold">{explanation.rows[index]!.label}</span>
                <span className="text-caption text-text-secondary">{explanation.rows[index]!.value}</span>
              </Button>
            </li>
          ))}
        </ul>
      </ExplainedCard>
    </Section>
  );
}
