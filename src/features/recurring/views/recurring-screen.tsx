// The household's recurring payments: what they come to in a month, what is due, and patterns that could join them.
import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useState } from 'react';
import { numberOrNull } from '#core/model/json.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { collections, requestSync } from '#core/storage/index.ts';
import { EmptyActionCard } from '#core/ui/empty-action-card.tsx';
import { guideToolbarAction } from '#core/ui/header-actions.tsx';
import { InfoBanner } from '#core/ui/info-banner.tsx';
import { usePageAction } from '#core/ui/page-action-button.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pinned-header-page.tsx';
import { PullToRefresh } from '#core/ui/pull-to-refresh.tsx';
import { EmptyStateView } from '#core/ui/state-panels.tsx';
import { bumpReloadSignal, TourTarget } from '#core/ui/tour-target.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { SyncBanner } from '#features/sync-centre/index.ts';
import { FirstFetch } from '#features/transactions/index.ts';
import { patternsAreKnownProvider, recurringCandidatesProvider, recurringRulesProvider } from '../store/rules.ts';
import { CommitmentsCard } from './commitments-card.tsx';
import { openRecurringPatternReview } from './open-pattern-review.ts';
import { openRecurringForm } from './open-rule-form.tsx';
import { PatternsRail } from './patterns-rail.tsx';
import { ruleActions } from './rule-actions.ts';
import { RuleCard } from './rule-card.tsx';
import { recurringTitle } from './texts.ts';

function addRule() {
  bumpReloadSignal('recurring.cta.create');
  void openRecurringForm();
}

export function RecurringScreen() {
  const t = useTexts();
  const isRead = useAtomValue(collections['recurring-transaction'].listProvider) !== undefined;
  // Patterns that came later would push the payments away from under the finger.
  const isReady = useAtomValue(patternsAreKnownProvider) && isRead;
  const rules = useAtomValue(recurringRulesProvider);
  const patterns = useAtomValue(recurringCandidatesProvider);
  useLinkedAction(isRead);
  usePageAction({
    primary: { icon: 'add', label: 'تراکنشِ تکرارشونده', tourKey: 'recurring.fab', onPress: addRule },
  });
  return (
    <AppPinnedHeaderPage
      actions={[guideToolbarAction(t, 'recurring')]}
      title={recurringTitle}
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
      <SyncBanner />
      <PullToRefresh onRefresh={async () => requestSync({ now: true })}>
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
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

const Suggestions = () => (
  <TourTarget stepKey="recurring.page.suggestions">
    <PatternsRail />
  </TourTarget>
);

function NoRules() {
  const t = useTexts();
  return (
    <>
      <EmptyStateView
        icon="autorenew"
        message="اجاره، حقوق یا اشتراک‌های ثابتت را یک‌بار تعریف کن تا خودشان هر دوره ثبت شوند."
        title="هنوز تراکنشِ تکرارشونده‌ای نداری"
      />
      <EmptyActionCard
        actionLabel={t('بزن بریم', "Let's begin", 'لنبدأ')}
        hint={t('یا خودت مستقیم روی + بزن', 'Or just tap + yourself', 'أو اضغط + بنفسك مباشرة')}
        icon="autorenew"
        onPress={addRule}
        title={t(
          'می‌خوای با هم شروع کنیم به ثبت تکرارشونده‌هات؟',
          'Want us to set up your recurring transactions together?',
          'هل تريد أن نُعدّ معاملاتك المتكررة معًا؟',
        )}
      />
    </>
  );
}

const dateOrUndefined = (text: string | null) =>
  text && Number.isFinite(Date.parse(text)) ? new Date(text) : undefined;

/** What the address asks for, once: to do something with one payment, or to set up a new one. */
function useLinkedAction(isRead: boolean) {
  const { query } = usePage();
  const rules = useAtomValue(recurringRulesProvider);
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const [isDone, setDone] = useState(false);
  const act = useEffectEvent(() => {
    setDone(true);
    const categoryId = query.get('suggestCategory');
    if (categoryId) {
      const amount = numberOrNull(query.get('suggestAmount'));
      const startDate = dateOrUndefined(query.get('suggestNext'));
      void openRecurringForm({
        prefill: {
          categoryId,
          type: categoriesById.get(categoryId)?.type ?? 'hazine',
          title: query.get('suggestTitle') ?? '',
          // Links speak in rials.
          currencyId: rialCurrencyId,
          amountText: amount === null ? '' : String(Math.round(amount)),
          ...(startDate && { startDate }),
        },
      });
    }
    const rule = rules.find(({ id, active }) => active && id === query.get('rule'));
    if (rule) ruleActions[query.get('ask') ?? '']?.(rule);
  });
  useEffect(() => {
    if (isRead && !isDone) act();
  }, [isRead, isDone]);
}
