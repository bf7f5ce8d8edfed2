// Where the page of goals leads to: the monthly plan, the timeline, the goals of others, the guide.
import { useAtomValue } from 'jotai';
import { planSupportedProvider } from '#core/live/plan-supported.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { notOffered } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { guideToolbarAction, type ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { timelineOf, usualYears } from '#features/timeline/index.ts';
import { sharedGoalsProvider } from '../../store/shared-goals.ts';
import { sharedGoalsTitle } from '../texts.ts';

/**
 * Each render builds the list anew from three live values, so an entry comes and goes as its value
 * changes. Only the guide has no condition of its own.
 */
export function usePageActions(): readonly ToolbarAction[] {
  const t = useTexts();
  const hasPlan = useAtomValue(planSupportedProvider).value === true;
  const { value: timeline } = useAtomValue(timelineOf(usualYears));
  // `undefined` means there is no value to go by, and `notOffered` is a marker compared by
  // identity. Either one leaves the timeline out.
  const hasTimeline = timeline !== undefined && timeline !== notOffered;
  const { value: shared } = useAtomValue(sharedGoalsProvider);
  // The order counts: `length` can be read only after `undefined` and the marker are ruled out. An
  // empty list hides the entry too.
  const hasSharedGoals = shared !== undefined && shared !== notOffered && shared.length > 0;
  // A failed condition leaves `false` in its slot, and the order here is the order of the toolbar.
  // Both plan entries hang on the same condition.
  const actions: readonly (ToolbarAction | false)[] = [
    hasPlan && {
      icon: 'event_note',
      label: t('برنامه‌ی این ماه', 'This month’s plan', 'خطة هذا الشهر'),
      onPress: () => void pushRoute('/app/plan'),
    },
    hasPlan && {
      icon: 'event_repeat',
      label: t('چکاپ هفتگی', 'Weekly check-in', 'الفحص الأسبوعي'),
      onPress: () => void pushRoute('/app/checkin'),
    },
    hasTimeline && {
      icon: 'timeline',
      label: t('خط زمان مالی', 'Financial timeline', 'الخط الزمني المالي'),
      onPress: () => void pushRoute('/app/timeline'),
    },
    hasSharedGoals && {
      icon: 'group',
      label: sharedGoalsTitle(t),
      onPress: () => void pushRoute('/app/shared-goals'),
    },
    guideToolbarAction(t, 'hadaf'),
  ];
  // Drops the `false` slots, so callers get nothing but real actions.
  return actions.filter((action) => action !== false);
}
