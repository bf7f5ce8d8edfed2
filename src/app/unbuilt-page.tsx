// Says plainly that a tool of the office is still to come.
import { useTexts } from '#core/state/language.ts';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';

/**
 * A fixed page without state: the top bar keeps its own height and the panel takes the rest, where
 * min-h-0 lets it shrink below its content instead of stretching the column.
 */
export function UnbuiltPage() {
  const t = useTexts();
  return (
    <div className="flex h-full flex-col">
      <PageTopBar padded showBack />
      <div className="min-h-0 grow">
        <EmptyStateView
          icon="construction"
          title={t('کنسول مدیریت', 'Admin console', 'لوحة الإدارة')}
          message={t('این بخش هنوز ساخته نشده است.', 'This part is not built yet.', 'هذا القسم لم يُبنَ بعد.')}
        />
      </div>
    </div>
  );
}
