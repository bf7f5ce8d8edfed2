// Says plainly that a page is still to come.

import { appSectionCatalogue } from '#core/live/sections.ts';
import { usePage } from '#core/navigation/page.tsx';
import { useTexts } from '#core/state/language.ts';
import { PageTopBar } from '#core/ui/page-top-bar.tsx';
import { EmptyStateView } from '#core/ui/state-panels.tsx';

export function UnbuiltPage() {
  const t = useTexts();
  const { path } = usePage();
  const section = appSectionCatalogue(t).findLast(({ route }) => path === route || path.startsWith(`${route}/`));
  return (
    <div className="flex min-h-full flex-col">
      <PageTopBar padded />
      <div className="grow">
        <EmptyStateView
          icon="construction"
          title={section?.title ?? t('این صفحه', 'This page', 'هذه الصفحة')}
          message={t('این بخش هنوز ساخته نشده است.', 'This part is not built yet.', 'هذا القسم لم يُبنَ بعد.')}
        />
      </div>
    </div>
  );
}
