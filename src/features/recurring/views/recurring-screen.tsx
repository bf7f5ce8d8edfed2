// The household's recurring payments: what they come to in a month, what is due, and patterns that could join them.

import { useAtomValue } from 'jotai';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { numberOrNull } from '#core/model/json.ts';
import { amountText, rialCurrencyId } from '#core/model/money.ts';
import { roundAway } from '#core/model/round.ts';
import { currencyScaleProvider } from '#core/money/index.ts';
import { useOrder, usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { InfoBanner } from '#core/ui/messages/info-banner.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { guideToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { TourTarget, tellTour } from '#core/ui/pages/tour-target.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { SyncedContent } from '#features/sync-centre/index.ts';
import { patternsAreKnownProvider, recurringCandidatesProvider, recurringRulesProvider } from '../store/rules.ts';
import { CommitmentsCard } from './commitments-card.tsx';
import { openRecurringPatternReview } from './open-pattern-review.ts';
import { openRecurringForm } from './open-rule-form.tsx';
import { PatternsRail } from './patterns-rail.tsx';
import { answerForRule } from './rule-actions.ts';
import { RuleCard } from './rule-card.tsx';
import { recurringOne, recurringTitle } from './texts.ts';

/**
 * Shows the household's recurring payments with their commitments and suggestions, or an
 * invitation to add the first one, and carries out what a link asks for. The page counts as ready
 * only when the rules were read and the patterns are known; until then the first-fetch view stands
 * in for the list. Linked orders wait for the rules alone. The page's action button and the empty
 * state both add a rule through addRule, which tells the tour before it opens the form.
 */
function addRule() {
  tellTour('recurring.cta.create');
  void openRecurringForm();
}

export function RecurringScreen() {
  const t = useTexts();
  // Undefined means that the list was not read yet, while an empty list is an answer. Testing the
  // length instead would leave a household without rules loading forever.
  const isRead = useAtomValue(collections['recurring-transaction'].listProvider) !== undefined;
  // Patterns that came later would push the payments away from under the finger.
  const isReady = useAtomValue(patternsAreKnownProvider) && isRead;
  const rules = useAtomValue(recurringRulesProvider);
  const patterns = useAtomValue(recurringCandidatesProvider);
  // Gets isRead rather than isReady, since an order needs the rules but has no use for the
  // patterns.
  useLinkedOrders(isRead);
  usePageAction({
    primary: { icon: 'add', label: recurringOne(t), tourKey: 'recurring.fab', onPress: addRule },
  });
  // Having rules is not enough to show them: with three rules read and the patterns still unknown,
  // the first-fetch view shows as loading, and the list replaces it once the patterns are known.
  // The banner in the header stands outside this gate and depends only on there being patterns.
  return (
    <AppPinnedHeaderPage
      actions={[guideToolbarAction(t, 'recurring')]}
      title={recurringTitle(t)}
      titleBadge={
        patterns.length > 0 && (
          <InfoBanner
            icon="auto_awesome"
            onPress={() => void openRecurringPatternReview(patterns)}
            text={t(
              'چند الگوی تکرارشونده پیدا کردیم',
              'We found some recurring patterns',
              'وجدنا بعض الأنماط المتكررة',
            )}
            tone="info"
          />
        )
      }
      tourKey="recurring.page.help"
    >
      <SyncedContent>
        {isReady && rules.length > 0 ? (
          <div className="flex flex-col gap-14">
            <TourTarget stepKey="recurring.page.hero">
              <CommitmentsCard />
            </TourTarget>
            <Suggestions />
            <div>
              {rules.map((rule, index) => (
                <TourTarget key={rule.id} stepKey={index === 0 ? 'recurring.page.item' : undefined}>
                  <RuleCard rule={rule} />
                </TourTarget>
              ))}
            </div>
          </div>
        ) : (
          <FirstFetch loading={!isReady}>
            <Suggestions />
            <NoRules />
          </FirstFetch>
        )}
      </SyncedContent>
    </AppPinnedHeaderPage>
  );
}

/**
 * Both the list and the empty page use this, so the rail keeps the same tour step with or without
 * rules.
 */
const Suggestions = () => (
  <TourTarget stepKey="recurring.page.suggestions">
    <PatternsRail />
  </TourTarget>
);

function NoRules() {
  const t = useTexts();
  return (
    <EmptyStateView
      actionLabel={t('بزن بریم', 'Let’s begin', 'لنبدأ')}
      icon="autorenew"
      message={t(
        'اجاره، حقوق یا اشتراک‌های ثابتت را یک‌بار تعریف کن تا خودشان هر دوره ثبت شوند.',
        'Set up your rent, salary or subscriptions once, and each payment is recorded on its day.',
        'عرّف إيجارك وراتبك واشتراكاتك مرة واحدة لتُسجَّل في كل دورة.',
      )}
      onAction={addRule}
      title={t('هنوز تراکنشِ تکرارشونده‌ای نداری', 'No recurring transactions yet', 'لا توجد معاملات متكررة بعد')}
    />
  );
}

/**
 * Missing, empty and unparsable texts all give undefined. Without the check, a text such as "soon"
 * would become an invalid Date, and the form would start with it instead of its own default.
 */
const dateOrUndefined = (text: string | null) =>
  text && Number.isFinite(Date.parse(text)) ? new Date(text) : undefined;

/**
 * The new-rule handler below reads each of these names and no others; keep the two in step.
 */
const newRuleOrder = [
  ...['suggestCategory', 'suggestAmount', 'suggestNext', 'suggestTitle'],
  ...['suggestInterval', 'suggestCount', 'suggestAccount'],
] as const;

/** Links can propose a new payment, or ask to do something with one that stands. */
function useLinkedOrders(isRead: boolean) {
  const rules = useAtomValue(recurringRulesProvider);
  const categoriesById = useAtomValue(categoriesByIdProvider);
  // Until the scale is known, amounts stay in rials and are divided by 1, so the figure and its
  // currency still belong together.
  const { currencyId, factor } = useAtomValue(currencyScaleProvider) ?? { currencyId: rialCurrencyId, factor: 1 };
  useOrder(newRuleOrder, isRead, (order) => {
    // An empty category counts as none.
    const categoryId = order.get('suggestCategory') || null;
    const amount = numberOrNull(order.get('suggestAmount'));
    const startDate = dateOrUndefined(order.get('suggestNext'));
    const [interval, count] = [order.get('suggestInterval'), numberOrNull(order.get('suggestCount'))];
    // The spreads leave out what the link did not say, so the form's defaults are not overwritten
    // with undefined. An amount brings its currency along: 1,500,000 rials at a factor of 10
    // becomes 150,000 in the household's currency. An interval without a count means every 1, and
    // a count without an interval is dropped. A category that is not known gives the type
    // 'hazine'. A link that names an interval counts as told, so the form does not call it a
    // guess.
    void openRecurringForm({
      isTold: interval !== null,
      prefill: {
        categoryId,
        type: categoriesById.get(categoryId ?? '')?.type ?? 'hazine',
        title: order.get('suggestTitle') ?? '',
        // Links speak in rials, the form in what the household counts in.
        ...(amount !== null && { currencyId, amountText: amountText(roundAway(amount / factor)) }),
        ...(startDate && { startDate }),
        ...(interval && { interval, intervalCount: count ?? 1 }),
        accountId: order.get('suggestAccount'),
      },
    });
  });
  const asked = usePage().query.get('rule');
  // Undefined while the rules are unread, and also when the link names a rule that is not there.
  const rule = rules.find(({ id }) => id === asked);
  // The assertion on the rule relies on useOrder holding the order back while its second argument
  // is false. Whether the answer still applies is decided in answerForRule, which ignores a paused
  // rule and refuses a due day that the rule has already passed.
  useOrder(['ask', 'rule', 'due'], rule !== undefined, (order) =>
    answerForRule(rule!, order.get('ask'), order.get('due')),
  );
}
