// One announcement in the list.
import { excerptOf } from '#core/model/announcements.ts';
import type { Announcement } from '#core/model/records/announcement.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { announcementTone } from '#core/ui/text/announcement-text.tsx';
import { openAnnouncement, usePublishedText } from './open.tsx';

/**
 * A press opens the full text in a sheet from the record already at hand, without another request.
 * The card itself shows only an excerpt, cut after three lines.
 */
export function AnnouncementCard({ announcement }: { announcement: Announcement }) {
  const { title, type, pinned } = announcement;
  const t = useTexts();
  // `dir="auto"` lets the title and excerpt follow the direction of their own script, which may
  // differ from the language of the app. `usePublishedText` is a hook although it is called inside
  // the markup, so it must not be put behind a condition; without a date it gives nothing.
  return (
    <AppCard
      onPress={() => void openAnnouncement(announcement)}
      padding="flex flex-wrap gap-x-12 gap-y-8 p-14"
      variant={pinned ? 'primary' : 'surface'}
    >
      <IconTile icon="campaign" tone={announcementTone(type)} />
      <div className="min-w-0 flex-1 basis-[11rem]">
        <h2 className="flex items-center gap-6 text-title-small font-bold">
          <span className="line-clamp-2 min-w-0" dir="auto">
            {title}
          </span>
          {pinned && (
            <span aria-label={t('سنجاق‌شده', 'Pinned', 'مثبّت')} className="shrink-0 text-text-muted" role="img">
              <Icon name="push_pin" size={16} />
            </span>
          )}
        </h2>
        <p className="line-clamp-3 pt-3 text-caption leading-[1.7] text-text-muted" dir="auto">
          {excerptOf(announcement)}
        </p>
        <p className="pt-3 text-caption text-text-secondary">{usePublishedText(announcement)}</p>
      </div>
    </AppCard>
  );
}
