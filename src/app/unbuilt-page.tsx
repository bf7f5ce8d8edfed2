// Says plainly that a page is still to come.
import { usePage } from '#core/navigation/page.tsx';
import { appSectionCatalogue } from '#core/navigation/sections.ts';
import { useTexts } from '#core/state/language.ts';
import { EmptyStateView } from '#core/ui/state-panels.tsx';

export function UnbuiltPage() {
  const t = useTexts();
  const { path } = usePage();
  const section = appSectionCatalogue(t).findLast(({ route }) => path === route || path.startsWith(`${route}/`));
  return (
    <EmptyStateView
      icon="construction"
      title={section?.title ?? t('این صفحه', 'This page', 'هذه الصفحة')}
      message={t('این بخش هنوز ساخته نشده است.', 'This part is not built yet.', 'هذا القسم لم يُبنَ بعد.')}
    />
  );
}
