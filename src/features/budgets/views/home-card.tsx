// This month's budgets on home: one of them, or the most used first.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { type Budget, budgetToneOf, usedShareOf } from '#core/model/budgets/budget.ts';
import { daysLeft, placeInMonth } from '#core/model/budgets/month-place.ts';
import { useMoney } from '#core/money/index.ts';
import { type HomeCardProps, pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { EmptyCardRow } from '#core/ui/cards/empty-card-row.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { PagedRows } from '#core/ui/motion/switchers.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { colorOf, readableColorOf } from '#core/ui/theme/palette.ts';
import { CategoryIconBadge, categoriesByIdProvider } from '#features/categories/index.ts';
import { budgetsOnCard } from '../logic/home-card.ts';
import { currentBudgetsProvider, currentMonthProvider } from '../store/budgets.ts';
import { categoryName, daysLeftText, shareText, spentOfText, toneColors } from './texts.ts';

const openPage = () => void pushRoute('/app/budgets');
/**
 * Bounds the length of the list on home; the order given by budgetsOnCard decides which ones are
 * kept.
 */
const mostRows = 5;

/**
 * Goes from loading through the empty cases to one of two layouts. The config of the card is
 * applied by budgetsOnCard, so the layouts below only draw what they are given.
 */
export function BudgetsHomeCard({ card }: HomeCardProps) {
  const t = useTexts();
  const { value, error } = useAtomValue(currentBudgetsProvider);
  // The skeleton is drawn only while there is neither value nor error. Its height follows the size
  // of the card, to keep home from jumping much when the budgets arrive.
  if (!value && !error) return <SkeletonBar height={card.size === 'small' ? 82 : 150} radius={16} />;
  const budgets = budgetsOnCard(value ?? [], card);
  const [first] = budgets;
  if (!first) {
    // Two reasons can lead to no budget. A value that was read but holds none for this card
    // invites the person to create one; a failed read says so and offers no action, since it is
    // not known whether budgets exist.
    return value ? (
      <EmptyCardRow
        action={t('ساخت بودجه', 'Create a budget', 'إنشاء ميزانية')}
        icon="pie_chart_outline"
        onPress={openPage}
        text={t('هنوز بودجه‌ای نگذاشته‌ای', 'You haven’t set a budget yet', 'لم تضع ميزانية بعد')}
      />
    ) : (
      <EmptyCardRow
        icon="cloud_off"
        text={t('بودجه‌ها هنوز دریافت نشده‌اند', 'Budgets were not fetched yet', 'لم تُجلب الميزانيات بعد')}
      />
    );
  }
  return card.size === 'small' ? <OneBudget budget={first} /> : <BudgetList budgets={budgets} />;
}

/**
 * The small card: a ring with the used share, the amounts and the days left. Pressing it leads to
 * the page of budgets, not to this single budget.
 */
function OneBudget({ budget }: { budget: Budget }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const colors = useColors();
  const category = useAtomValue(categoriesByIdProvider).get(budget.categoryId ?? '');
  // The days are counted in the current month as seen from today, so they are the same for every
  // budget.
  const left = daysLeft(placeInMonth(useAtomValue(currentMonthProvider), useAtomValue(todayProvider)));
  // A name from the palette, not a colour. The ring looks it up in the colours of the theme, the
  // text in its readable variant, and the title compares it with danger.
  const tone = toneColors[budgetToneOf(budget)];
  // Written compactly because two amounts have to fit on one line beside the ring.
  const write = (amount: number) => money.own(amount, budget.currencyId, { compact: true });
  return (
    <AppCard onPress={openPage}>
      <div className="flex items-center gap-12">
        <ProgressRing color={colors[tone]} progress={usedShareOf(budget)} size={52} strokeWidth={5}>
          <span className="text-label-small font-bold" style={{ color: readableColorOf(tone) }}>
            {shareText(usedShareOf(budget), language)}
          </span>
        </ProgressRing>
        <div className="flex whole-words flex-col gap-2 text-caption text-text-muted">
          <span className={`line-clamp-2 text-body font-bold ${tone === 'danger' ? 'text-danger' : 'text-text'}`}>
            {categoryName(t, category)}
          </span>
          <span>{spentOfText(t, write(budget.spentAmount), write(budget.amount))}</span>
          <span>{daysLeftText(t, left)}</span>
        </div>
      </div>
    </AppCard>
  );
}

/**
 * The card itself takes no press here; each row is a button of its own. With seven budgets the
 * first five are drawn and the others are found on the page.
 */
function BudgetList({ budgets }: { budgets: readonly Budget[] }) {
  return (
    <AppCard>
      <PagedRows>
        {budgets.slice(0, mostRows).map((budget) => (
          <BudgetRow budget={budget} key={budget.id} />
        ))}
      </PagedRows>
    </AppCard>
  );
}

/**
 * One budget as a name, a share and a track. The row names no amounts, so budgets in different
 * currencies can stand below each other and still be compared.
 */
function BudgetRow({ budget }: { budget: Budget }) {
  const t = useTexts();
  const language = useLanguage();
  const category = useAtomValue(categoriesByIdProvider).get(budget.categoryId ?? '');
  const tone = toneColors[budgetToneOf(budget)];
  // Being over is read from the colour, so the row turns red exactly when the tone of the budget
  // maps to danger. The share then drops its muted colour and takes on that of the row.
  const isOver = tone === 'danger';
  return (
    <Button
      className={`flex flex-col gap-6 text-start text-body ${isOver ? 'rounded-12 bg-danger-soft p-8 text-danger' : ''}`}
      onPress={openPage}
    >
      <span className="capped-growth flex w-full items-center gap-8">
        <CategoryIconBadge category={category} size={26} />
        <span className="line-clamp-2 whole-words font-bold">{categoryName(t, category)}</span>
        <span className={`font-bold ${isOver ? '' : 'text-text-muted'}`}>
          {shareText(usedShareOf(budget), language)}
        </span>
      </span>
      <ProgressTrack color={colorOf(tone)} height={6} value={usedShareOf(budget)} />
    </Button>
  );
}
