// What the household saves for: open goals and closed ones, and goals that its own figures suggest.

import { useAtomValue, useSetAtom } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { formatNumber } from '#core/model/format.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { words } from '#core/model/words.ts';
import { useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { SuggestionRail } from '#core/ui/cards/suggestion-rail.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { SyncedContent } from '#features/sync-centre/index.ts';
import { englishMonths } from '../../logic/english-months.ts';
import { draftOfSuggestion, type GoalSuggestion, suggestionKeys, suggestionTitles } from '../../logic/suggestions.ts';
import { averageMonthProvider, goalsProvider } from '../../store/goals.ts';
import { dismissedGoalsProvider, goalSuggestionsProvider } from '../../store/suggestions.ts';
import { goalTemplatesProvider } from '../../store/templates.ts';
import { openGoalForm } from '../open.tsx';
import { goalsTitle, newGoalText } from '../texts.ts';
import { GoalCard } from './goal-card.tsx';
import { usePageActions } from './page-actions.ts';
import { startGoal } from './start-goal.ts';

/**
 * One goal of any state is enough for the list with its tabs. Both an empty and an unread list go
 * to FirstFetch, and `loading` tells it which of the two it is: undefined goals are loading, an
 * empty list is not.
 */
export function GoalsScreen() {
  const t = useTexts();
  const goals = useAtomValue(goalsProvider);
  // Read along with the page, so that they are there when a new goal begins.
  useAtomValue(goalTemplatesProvider);
  // A single permission decides about the add button, the suggestions and the invitation to begin,
  // so someone without it can still look at goals but is not asked to make one.
  const mayCreate = useAtomValue(permissionSetProvider).allows('hadaf_create');
  // The hook is called either way and the condition sits in its argument, since a hook must not be
  // skipped. Undefined stands for a page without a main action.
  usePageAction(
    mayCreate
      ? { primary: { icon: 'add', label: newGoalText(t), tourKey: 'hadaf.fab', onPress: startGoal } }
      : undefined,
  );
  return (
    <AppPinnedHeaderPage actions={usePageActions()} title={goalsTitle(t)} tourKey="hadaf.page.help">
      <SyncedContent>
        {goals?.length ? (
          <Goals goals={goals} mayCreate={mayCreate} />
        ) : (
          <FirstFetch loading={!goals}>
            <div className="flex flex-col gap-14">
              {mayCreate && <Suggestions />}
              <NoGoals mayCreate={mayCreate} />
            </div>
          </FirstFetch>
        )}
      </SyncedContent>
    </AppPinnedHeaderPage>
  );
}

/**
 * The two tabs divide all goals between them: whatever isOpenGoal turns down is 'done', for
 * whichever reason it was closed.
 */
type Tab = 'faal' | 'done';

function Goals({ goals, mayCreate }: { goals: readonly Hadaf[]; mayCreate: boolean }) {
  const t = useTexts();
  const language = useLanguage();
  // Starts with the open goals even when there are none. The empty state below then leads to the
  // other tab with one press.
  const [tab, setTab] = useState<Tab>('faal');
  // Compares two truths: for 'faal' it keeps goals that are open, for 'done' those that are not.
  // Each goal is thus in exactly one tab, and of 7 goals with 5 open the counts read 5 and 2.
  const inTab = (key: Tab) => goals.filter((goal) => isOpenGoal(goal) === (key === 'faal'));
  // Used for the segments and again for the button of the empty state, so that the button carries
  // the name of the tab it opens.
  const labels: Readonly<Record<Tab, string>> = {
    faal: t('در جریان', 'Active', 'جارية'),
    done: t('بسته‌شده', 'Closed', 'مغلقة'),
  };
  const shown = inTab(tab);
  // This component is rendered with at least one goal, so when the present tab is empty the other
  // cannot be. The message "Your goals are in the other tab" relies on that.
  const other = tab === 'faal' ? 'done' : 'faal';
  // Only the first row is a stop of the tour; the rest pass undefined, so that the step has a
  // single target. `resetKey` changes with the tab, which tells the list that it has been given
  // different items.
  return (
    <IncrementalListView
      header={
        <>
          <TourTarget stepKey="hadaf.page.tabs">
            <SegmentedFilter
              onChanged={setTab}
              segments={(['faal', 'done'] as const).map((key) => ({
                key,
                label: labels[key],
                count: formatNumber(inTab(key).length, { language }),
              }))}
              selectedKey={tab}
            />
          </TourTarget>
          {mayCreate && tab === 'faal' && <Suggestions />}
          {shown.length === 0 && (
            <EmptyStateView
              actionLabel={labels[other]}
              icon="filter_alt_off"
              message={t('هدف‌هایت در تبِ دیگر هستند.', 'Your goals are in the other tab.', 'أهدافك في التبويب الآخر.')}
              onAction={() => setTab(other)}
              title={t('در این تب هدفی نیست', 'No goals in this tab', 'لا أهداف في هذا التبويب')}
            />
          )}
        </>
      }
      itemBuilder={(goal, index) => (
        <TourTarget stepKey={index === 0 ? 'hadaf.page.item' : undefined}>
          <GoalCard goal={goal} />
        </TourTarget>
      )}
      items={shown}
      resetKey={tab}
    />
  );
}

function NoGoals({ mayCreate }: { mayCreate: boolean }) {
  const t = useTexts();
  // Without the permission the button gets no label and the title merely states that there are no
  // goals, in place of the question whether to start.
  return (
    <EmptyStateView
      actionLabel={mayCreate ? t(...words.letsGo) : undefined}
      icon="flag"
      message={t(
        'هدفت را به واحد خودش بگذار؛ گرم طلا، دلار، تتر یا ریال، تا با گران‌شدن خودش به‌روز بماند',
        'Set your goal in its own unit (gold gram, dollar, USDT or rial) so it keeps up when prices rise',
        'حدّد هدفك بوحدته الخاصة؛ غرام ذهب، دولار، USDT أو ريال، ليبقى محدّثًا مع ارتفاع الأسعار',
      )}
      onAction={startGoal}
      title={
        mayCreate
          ? t(
              'می‌خوای با هم شروع کنیم به ثبت هدف‌هات؟',
              'Want to start setting up your goals together?',
              'هل تريد أن نبدأ معًا بتسجيل أهدافك؟',
            )
          : t('هنوز هدفی نداری', 'No goals yet', 'لا توجد أهداف بعد')
      }
    />
  );
}

/**
 * Spread into the items by the kind of suggestion. `as const` keeps the icon names literal, where
 * a plain object would widen them to string. A new kind needs an entry here as well as in
 * `suggestionKeys` and `suggestionTitles`.
 */
const looks = {
  emergencyFund: { icon: 'shield', color: colorOf('success') },
  settleHeavyDue: { icon: 'payments', color: colorOf('danger') },
  monthlySaving: { icon: 'savings', color: colorOf('primary') },
} as const;

function Suggestions() {
  const t = useTexts();
  const money = useMoney();
  const suggestions = useAtomValue(goalSuggestionsProvider);
  const dismiss = useSetAtom(dismissedGoalsProvider);
  // Expenses above zero are taken as the sign that there is an average month to judge by. This
  // only chooses the wording: the heading speaks of savings if so and of dues if not, and the
  // subtitle about three months is left out in the latter case.
  const isMonthKnown = useAtomValue(averageMonthProvider).expense > 0;
  const detailOf = ({ monthly, months }: GoalSuggestion) => {
    // Written as "not above zero" rather than "zero or less", so that NaN is turned away too: NaN
    // <= 0 is false and would have let it through. Without a monthly amount the item has no detail
    // line.
    if (!(monthly > 0)) return;
    const amount = money.ofRials(monthly, { compact: true });
    // Null means that no duration is known, and then the monthly amount stands alone. Persian and
    // Arabic put the number before a fixed word, while English leaves number and word to
    // englishMonths.
    return months === null
      ? t(`ماهی ${amount}`, `${amount}/mo`, `شهريًا ${amount}`)
      : t(
          `ماهی ${amount} • حدود ${months} ماه`,
          `${amount}/mo • about ${englishMonths(months)}`,
          `شهريًا ${amount} • حوالي ${months} شهر`,
        );
  };
  // Each item keeps the suggestion it was made from next to the texts for display, so that
  // pressing it can return to the exact figures and not the shortened ones. The id comes from the
  // kind, which means that two suggestions of one kind would share it.
  const items = suggestions.map((suggestion) => ({
    id: suggestionKeys[suggestion.kind],
    suggestion,
    title: t(...suggestionTitles[suggestion.kind]),
    ...looks[suggestion.kind],
    detail: detailOf(suggestion),
    value: money.ofRials(suggestion.target, { compact: true }),
    actionLabel: t('بساز', 'Create', 'إنشاء'),
  }));
  return (
    <TourTarget stepKey="hadaf.page.suggestions">
      <SuggestionRail
        items={items}
        onAction={({ id, title }) => {
          // Finds the item again by its id to reach its suggestion. The ids that the rail offers
          // come from this same list, which is what the `!` relies on.
          const { suggestion } = items.find((item) => item.id === id)!;
          // The title goes along as it was displayed, so the draft begins with the name the person
          // has just seen, in their language.
          void openGoalForm({ draft: draftOfSuggestion(suggestion, title) });
        }}
        onDismiss={({ id }) => dismiss(id)}
        subtitle={
          isMonthKnown
            ? t('از خالصِ سه ماهِ اخیرت', 'From your net of the last 3 months', 'من صافي الأشهر الثلاثة الأخيرة')
            : undefined
        }
        title={
          isMonthKnown
            ? t('مقصدِ پیشنهادی از روی پس‌اندازت', 'A goal suggested from your savings', 'هدف مقترح من مدخراتك')
            : t('مقصدِ پیشنهادی از روی سررسیدهایت', 'A goal suggested from your dues', 'هدف مقترح من استحقاقاتك')
        }
      />
    </TourTarget>
  );
}
