// How many prices come by themselves, and how many wait for somebody. Nothing is claimed while that is not known.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { type PageFilters, PulseChip } from '../../common/index.ts';
import { typeCountsProvider } from '../store/type-counts.ts';

const unknown = '—';

/**
 * Draws three chips from one shared count. Only the last can be pressed, and only while something
 * waits or its filter is on.
 */
export function TypeCounts({ chosen, choose }: PageFilters) {
  const t = useTexts();
  const counts = useAtomValue(typeCountsProvider);
  // Until the counts arrive, active and autoLive stay undefined and show the dash. needsReview
  // becomes 0 so that it can be compared, which is why the last chip looks at counts again before
  // it shows a number.
  const { active, autoLive, needsReview = 0 } = counts ?? {};
  // With the filter on, the red chip stays even at 0, so that a press can still hand over
  // undefined and lift the filter.
  const isReviewed = chosen.needsReview === 'on';
  const reviewName = t('نیازمند بررسی', 'Needs review', 'بحاجة إلى مراجعة');
  return (
    <div className="flex flex-wrap gap-8 pb-14">
      <PulseChip
        icon="check_circle"
        label={t('فعال', 'Active', 'نشط')}
        tone={counts ? 'success' : 'textMuted'}
        value={active ?? unknown}
      />
      <PulseChip
        icon="bolt"
        label={t('دریافت خودکار', 'Auto fetch', 'جلب تلقائي')}
        tone={counts ? 'primary' : 'textMuted'}
        value={autoLive ?? unknown}
      />
      {needsReview > 0 || isReviewed ? (
        <PulseChip
          icon="error_outline"
          label={reviewName}
          onPress={() => choose('needsReview', isReviewed ? undefined : 'on')}
          selected={isReviewed}
          tone="danger"
          value={needsReview}
        />
      ) : (
        <PulseChip
          icon="check_circle_outline"
          label={reviewName}
          tone={counts ? 'success' : 'textMuted'}
          value={counts ? needsReview : unknown}
        />
      )}
    </div>
  );
}
