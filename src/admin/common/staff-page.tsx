// The frame of a page of the console, with the icon and the name of its tool.
import { usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { AppPinnedHeaderPage, type AppPinnedHeaderPageProps } from '#core/ui/pages/pinned-header-page.tsx';
import { toolAt } from './tools.ts';

export function StaffPage(props: AppPinnedHeaderPageProps) {
  const t = useTexts();
  const tool = toolAt(usePage().path)!;
  return (
    <AppPinnedHeaderPage
      fallbackRoute="/app/admin"
      title={t(...tool.title)}
      titleBadge={<IconTile color={tool.color} icon={tool.icon} size={36} />}
      {...props}
    />
  );
}
