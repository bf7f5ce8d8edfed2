// The household's budgets, month by month: what is left, what needs a look, and where the money went.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { type Budget, mostUsedFirst } from '#core/model/budgets/budget.ts';
import { placeInMonth } from '#core/model/budgets/month-place.ts';
import { cappedBy } from '#core/model/budgets/spending.ts';
import { ymOf } from '#core/model/budgets/year-month.ts';
import { addMonths, formatJalaliMonthYear, type YearMonth } from '#core/model/jalali.ts';
import { amountText, readAmount, rialCurrencyId } from '#core/model/money.ts';
import { roundAway } from '#core/model/round.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { useOrder, usePage } from '#core/navigation/index.ts';
import { useIsRtl, useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { requestSync } from '#core/storage/index.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { SwipeSwitcher } from '#core/ui/motion/switchers.tsx';
import { guideToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { BelowHeader } from '#core/ui/pages/page-top-bar.tsx';
import { PeriodNavigator } from '#core/ui/pages/period-navigator.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { TourTarget, tellTour } from '#core/ui/pages/tour-target.tsx';
import { budgetsOfMonth, currentMonthProvider, parentOfProvider, renewBudgets } from '../store/budgets.ts';
import { spendingOfMonth, suggestionsForMonth } from '../store/month.ts';
import { AttentionCard } from './attention-card.tsx';
import { BudgetGroups, groupId } from './budget-groups.tsx';
import { EmptyMonth } from './empty-month.tsx';
import { MonthSummary } from './month-summary.tsx';
import { openBudget, openBudgetForm } from './open-budget.tsx';
import { SpendingCard } from './spending-card.tsx';
import { SuggestedBudgets } from './suggested-budgets.tsx';
import { budgetsTitle } from './texts.ts';

/** So far one can plan ahead. */
const mostAhead = 12;

/**
 * The one state kept here is the month the person chose. The month derived from it goes to the
 * navigator, the creation form, the refresh and the content alike, so that all of them speak of
 * the same month. The right to create is read here too and travels down as a callback that is
 * either there or undefined.
 */
export function BudgetsScreen() {
  const t = useTexts();
  const language = useLanguage();
  const isRtl = useIsRtl();
  const current = useAtomValue(currentMonthProvider);
  // The page moves on with the calendar until the person chooses a month.
  const [chosen, setChosen] = useState<YearMonth>();
  // Without a choice this is the current month itself, so when the provider moves to a new month
  // the page follows. A chosen month stays put.
  const month = chosen ?? current;
  // Both sides go through ymOf, which makes months comparable by order. If the current month is
  // Mehr 1403, the last one that can be reached is Mehr 1404: from Shahrivar 1404 one more step is
  // allowed, and at Mehr 1404 this turns false.
  const canGoNext = ymOf(month) < ymOf(addMonths(current, mostAhead));
  const mayCreate = useAtomValue(permissionSetProvider).allows('transaction_create');
  // Moves from the month on show, not from the current one. Arriving back at the current month
  // stores undefined instead of that month, since a stored month would pin the page and it would
  // no longer move on with the calendar.
  const step = (count: number) => {
    const next = addMonths(month, count);
    setChosen(ymOf(next) === ymOf(current) ? undefined : next);
  };
  // The limit is checked here as well as being given to the navigator, because a swipe calls this
  // function directly and knows nothing of canGoNext. Going back has no such limit.
  const next = () => canGoNext && step(1);
  const previous = () => step(-1);
  // The tour hears of the press before the form opens. Both the page action and the empty month's
  // button come through here, so either of them counts as the same step of the tour.
  const create = () => {
    tellTour('budget.cta.create');
    void openBudgetForm({ month });
  };
  // An order in the page's query can open the form with a category and an amount already filled
  // in. It is tied to the right to create, as the button is. A missing amount becomes an empty
  // text for the form's field, and the month is the one on show.
  useOrder(['suggest', 'amount'], mayCreate, (order) => {
    void openBudgetForm({ month, categoryId: order.get('suggest'), amount: order.get('amount') ?? '' });
  });
  // Whoever may not create passes undefined, so the page has no primary action at all rather than
  // a disabled one.
  usePageAction(
    mayCreate
      ? {
          primary: {
            icon: 'add',
            label: t('بودجه‌ی جدید', 'New budget', 'ميزانية جديدة'),
            tourKey: 'budget.fab',
            onPress: create,
          },
        }
      : undefined,
  );
  return (
    <AppPinnedHeaderPage
      actions={[guideToolbarAction(t, 'budgets')]}
      title={budgetsTitle(t)}
      tourKey="budget.page.help"
    >
      <PullToRefresh
        onRefresh={() => {
          // The sync is asked for without waiting on it. What is handed back to the pull gesture
          // is the renewal of this month's budgets, so its progress belongs to that request alone.
          requestSync({ now: true });
          return renewBudgets(month);
        }}
      >
        <BelowHeader>
          <TourTarget stepKey="budget.page.month">
            <div className="pb-12">
              <PeriodNavigator
                canGoNext={canGoNext}
                label={formatJalaliMonthYear(month, language)}
                onNext={next}
                onPrevious={previous}
              />
            </div>
          </TourTarget>
        </BelowHeader>
        {/* Time runs with the reading direction. */}
        <SwipeSwitcher onSwipeLeft={isRtl ? previous : next} onSwipeRight={isRtl ? next : previous}>
          <Month key={ymOf(month)} month={month} onCreate={mayCreate ? create : undefined} />
        </SwipeSwitcher>
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

interface MonthProps {
  month: YearMonth;
  /**
   * Doubles as the permission: undefined means that the person may not create, and Month turns
   * that into mayCreate for the full view.
   */
  onCreate: (() => void) | undefined;
}

/**
 * Picks one of four looks for a month: loading, failed, empty or full. The parent gives it a key
 * made of the month, so a change of month mounts it anew and no state below it is carried over.
 * The hooks stand above the early returns because React needs them to run in the same order on
 * each render.
 */
function Month({ month, onCreate }: MonthProps) {
  const t = useTexts();
  // Value and error are looked at apart. Budgets that were already read stay on show even when
  // there is an error next to them.
  const { value: budgets, error } = useAtomValue(budgetsOfMonth(month));
  const asked = usePage().query.get('open') ?? '';
  const rates = useAtomValue(currencyRatesProvider);
  const mayEdit = useAtomValue(permissionSetProvider).allows('transaction_update');
  // Undefined while the budgets are still being read, and also when the id asked for is not among
  // this month's budgets.
  const budget = budgets?.find(({ id }) => id === asked);
  // The order is held back until the budget has been found, since the link may arrive before the
  // data does. The callback counts on this condition when it uses the budget without a check.
  useOrder(['open', 'cap'], budget !== undefined, (order) => {
    // The cap in the link is written in rials, while the form works in the budget's own currency,
    // hence the conversion. Where none can be made the cap counts as 0, which leads to the plain
    // opening below.
    const cap = rates.convert(readAmount(order.get('cap')), rialCurrencyId, budget!.currencyId) ?? 0;
    // A cap only prefills the form, rounded to a whole amount; saving is left to the person.
    // Without a positive cap or without the right to update, the same link simply opens the
    // budget.
    if (cap > 0 && mayEdit) void openBudgetForm({ month, budget: budget!, amount: amountText(roundAway(cap)) });
    else void openBudget(asked, month);
  });
  // Only a missing value leads here. An empty list is truthy in JavaScript, so it passes on to the
  // empty month below and is not mistaken for loading. A missing value with an error offers a
  // retry, without one it is still on its way.
  if (!budgets) {
    if (!error) return <LoadingSkeleton padding="none" />;
    return (
      <NoAnswer
        error={error}
        onRetry={() => void renewBudgets(month)}
        title={t('دریافت بودجه‌ها ناموفق بود', 'Failed to load budgets', 'فشل تحميل الميزانيات')}
      />
    );
  }
  if (budgets.length === 0) return <EmptyMonth month={month} onCreate={onCreate} />;
  return <FullMonth budgets={budgets} month={month} mayCreate={onCreate !== undefined} />;
}

interface FullMonthProps {
  month: YearMonth;
  budgets: readonly Budget[];
  mayCreate: boolean;
}

/**
 * Shared by the section of suggestions and by the link in the spending card that scrolls to it, so
 * the two must keep using the same id.
 */
const suggestionsId = 'budgets-suggested';
/**
 * Does nothing when no element has the id, for example when a tone has no group in the list.
 */
const scrollTo = (id: string) => document.getElementById(id)?.scrollIntoView({ behavior: 'smooth' });

/**
 * Lays out a month that has at least one budget. The summary, the attention card and the groups
 * all get the same list, while spending and suggestions come from stores of their own and appear
 * once they have something to show.
 */
function FullMonth({ month, budgets, mayCreate }: FullMonthProps) {
  const t = useTexts();
  const place = placeInMonth(month, useAtomValue(todayProvider));
  const spending = useAtomValue(spendingOfMonth(month));
  const suggestions = useAtomValue(suggestionsForMonth(month));
  // Decides both the section of suggestions and the link to it in the spending card, so that the
  // link is not offered while its target is absent.
  const isOffering = mayCreate && suggestions.length > 0;
  const parentOf = useAtomValue(parentOfProvider);
  // Leads from a category in the spending card to the budget that covers it, which may belong to
  // another category, as cappedBy works with the parents.
  const openBudgetOf = (categoryId: string) => {
    const ids = cappedBy(categoryId, parentOf);
    // The order of the budgets decides, not the order of the ids. If two budgets match, one 90%
    // used and the other 40%, the first to be found is the 90% one. A budget without a category
    // matches none of the ids.
    const own = mostUsedFirst(budgets).find((budget) => ids.some((id) => id === budget.categoryId));
    // With no matching budget the press has no effect.
    if (own) void openBudget(own.id, month);
  };
  return (
    <div className="flex flex-col gap-16">
      <TourTarget stepKey="budget.hero">
        <MonthSummary budgets={budgets} month={month} />
      </TourTarget>
      {place.phase === 'future' && <NotBegun />}
      <TourTarget stepKey="budget.page.attention">
        <AttentionCard budgets={budgets} onOpen={(tone) => scrollTo(groupId(tone))} place={place} />
      </TourTarget>
      {spending && (
        <TourTarget stepKey="budget.page.composition">
          <SpendingCard
            onBudgeted={openBudgetOf}
            onUnbudgeted={isOffering ? () => scrollTo(suggestionsId) : undefined}
            spending={spending}
          />
        </TourTarget>
      )}
      <TourTarget stepKey="budget.list">
        <section>
          <SectionHeading title={t('بودجه‌های ماه', 'The month’s budgets', 'ميزانيات الشهر')} />
          <BudgetGroups budgets={budgets} month={month} />
        </section>
      </TourTarget>
      {isOffering && (
        <TourTarget stepKey="budget.suggest">
          <div className="scroll-mt-128" id={suggestionsId}>
            <SuggestedBudgets
              month={month}
              subtitle={t(
                'برای این دسته‌های پرخرج هنوز بودجه نگذاشته‌ای.',
                'You haven’t set a budget for these high-spend categories yet.',
                'لم تضع بعد ميزانية لهذه الفئات عالية الإنفاق.',
              )}
              suggestions={suggestions}
              title={t('پیشنهاد بر اساس خرج تو', 'Suggested from your spending', 'اقتراحات بناءً على إنفاقك')}
            />
          </div>
        </TourTarget>
      )}
    </div>
  );
}

/**
 * Shown only for a month whose phase is future, above the attention card, so that untouched caps
 * are not read as a month without spending.
 */
function NotBegun() {
  const t = useTexts();
  return (
    <p className="flex items-start gap-10 rounded-12 bg-primary/8 px-12 py-10 text-caption">
      <Icon className="text-primary" name="calendar_month" size={18} />
      <span>
        <span className="block font-bold">
          {t('این ماه هنوز نرسیده', 'This month hasn’t started yet', 'لم يبدأ هذا الشهر بعد')}
        </span>
        {t(
          'می‌توانی سقف‌ها را از حالا ببینی و بگذاری؛ هنوز خرجی نشده است.',
          'You can review and set the caps ahead of time; no spending has happened yet.',
          'يمكنك مراجعة السقوف وتحديدها مسبقًا؛ لم يحدث أي إنفاق بعد.',
        )}
      </span>
    </p>
  );
}
