// Announcements on their way to the server and back, for those who write them.

import type { Written } from '#admin/editor/index.ts';
import { noteChange } from '#core/live/revisions.ts';
import { isPublished } from '#core/model/announcements.ts';
import { docOf } from '#core/model/json.ts';
import { classifyLink } from '#core/model/links.ts';
import { Announcement } from '#core/model/records/announcement.ts';
import { matchRoute } from '#core/navigation/navigator.ts';
import { apiPath, ask, post, sendEdit } from '#core/network/index.ts';

export const table = 'announcement';

const read = (told: unknown) => Announcement.read(docOf(told));

async function change(path: string, body: object = {}) {
  const answer = await post(read, path, body);
  noteChange(table);
  return answer;
}

export const publish = (id: string) => change(apiPath`/admin/announcement/publish/${id}`);
export const takeBack = (id: string) => change(apiPath`/admin/announcement/unpublish/${id}`);

export const writtenAnnouncements: Written<Announcement> = {
  record: Announcement,
  hasContent: ({ title, message }) => title.trim() !== '' && message.trim() !== '',
  isOut: isPublished,
  table,
  load: (id) => ask(read, apiPath`/admin/announcement/${id}`),
  save(saved, draft) {
    const body = Announcement.body(draft);
    if (!saved) return change('/admin/announcement', { id: draft.id, ...body });
    return sendEdit(saved, Announcement.body(saved), body, (edit) =>
      // With what the writer takes it for: nothing reaches readers by a save that did not mean to.
      change(apiPath`/admin/announcement/edit/${saved.id}`, { ...edit, status: saved.status }),
    );
  },
  backups: 'announcement.editor.backup',
};

/** Also whether the app has the page that a link names. */
export function leadsSomewhere(link: string): boolean {
  const target = classifyLink(link);
  return target?.kind === 'app' ? matchRoute(target.route.split('?')[0]!).length > 0 : target !== undefined;
}
