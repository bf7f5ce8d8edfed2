// How an announcement will look as a notification and in the list of households.
import { excerptOf } from '#core/model/announcements.ts';
import type { Announcement } from '#core/model/records/announcement.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { announcementTone } from '#core/ui/text/announcement-text.tsx';

/**
 * Draws from the announcement it is given, so an editor that passes its draft sees edits here at
 * once. A title of blanks counts as none and reads as untitled. The excerpt is blanked in a copy,
 * so excerptOf has to build the text from the other fields; the announcement itself stays
 * unchanged.
 */
export function NotificationPreview({ announcement }: { announcement: Announcement }) {
  const { title, type } = announcement;
  const t = useTexts();
  return (
    <div className="flex gap-10 rounded-16 border border-border bg-surface p-12">
      <IconTile icon="campaign" size={36} tone={announcementTone(type)} />
      <div className="min-w-0 grow text-caption">
        <p className="text-label-small text-text-muted">{t('اعلان وارنو', 'Varnu notification', 'إشعار وارنو')}</p>
        <p className="line-clamp-2 text-body font-bold" dir="auto">
          {title.trim() || t(...words.untitled)}
        </p>
        <p className="line-clamp-4 text-text-secondary" dir="auto">
          {excerptOf({ ...announcement, excerpt: null })}
        </p>
      </div>
    </div>
  );
}
