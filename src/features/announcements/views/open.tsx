import { docOf, textOf } from '#core/model/json.ts';
import { Announcement } from '#core/model/records/announcement.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { apiPath, ask } from '#core/network/index.ts';
import { useAgo } from '#core/state/today.ts';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { AnnouncementText } from '#core/ui/text/announcement-text.tsx';

export const openAnnouncement = (announcement: Announcement) =>
  showAppSheet(() => <AnnouncementSheet announcement={announcement} />);

/**
 * The announcement that a notification tells of, or what it says itself, where the office wrote no more. One that cannot be
 * had now, or not any more, leads to the list.
 */
export async function openNotice(notice: unknown) {
  const { payload, title, message, type, createdAt } = docOf(notice);
  const id = textOf(docOf(payload).announcementId);
  if (!id && message) {
    return openAnnouncement(
      Announcement.read({ title, message, type, contentFormat: 'plain', publishedAt: createdAt }),
    );
  }
  const answer = id ? await ask((told) => Announcement.read(docOf(told)), apiPath`/announcement/${id}`) : undefined;
  await (answer?.ok ? openAnnouncement(answer.value) : pushRoute('/app/announcements'));
}

export function usePublishedText({ publishedAt }: Announcement): string | undefined {
  const ago = useAgo();
  return publishedAt ? ago(publishedAt) : undefined;
}

function AnnouncementSheet({ announcement }: { announcement: Announcement }) {
  return (
    <AppSheetFrame title={announcement.title}>
      <AnnouncementText announcement={announcement} time={usePublishedText(announcement)} />
    </AppSheetFrame>
  );
}
