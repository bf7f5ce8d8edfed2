import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';

/** Takes the place of the usual words where a search or a filter lets nothing through. */
export function NothingFound({ onClear }: { onClear: () => void }) {
  const t = useTexts();
  return (
    <EmptyStateView
      actionLabel={t(...words.clearFilters)}
      icon="search_off"
      message={t('جست‌وجو یا فیلترها را عوض کن.', 'Change your search or filters.', 'غيّر البحث أو عوامل التصفية.')}
      onAction={onClear}
      title={t('نتیجه‌ای پیدا نشد', 'No results found', 'لم يتم العثور على نتائج')}
    />
  );
}
