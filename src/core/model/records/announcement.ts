// What the office tells households: news, a warning, a pause of the service.
import { lenient, lenientText, lenientTextOr, time, yes } from '../lenient-fields.ts';
import { byServer, date, record, written } from '../record.ts';

const trimmedText = lenient((value) => (typeof value === 'string' && value.trim()) || null);

export const Announcement = record(
  'Announcement',
  {
    id: lenientTextOr(''),
    title: lenientTextOr(''),
    message: written(lenientTextOr('')),
    /** "markdown" for formatted text; older ones are plain. */
    contentFormat: lenient((value) => (value === 'markdown' ? 'markdown' : 'plain')),
    /** Stands in the notification and in lists, in place of the beginning of the message. */
    summary: trimmedText,
    /** info, success, warning or error */
    type: lenientTextOr('info'),
    /** Stays above the others. */
    pinned: yes,
    /** Only people with this role see it. */
    roleId: lenientText,
    /** Nobody sees it any more from then on. */
    expiresAt: { ...date, ...time },
    excerpt: byServer(trimmedText),
    status: byServer(lenientTextOr('published')),
    publishedAt: byServer(time),
    createdAt: byServer(time),
  },
  {
    finish(body, { title, summary }) {
      body.title = title.trim();
      body.summary = summary?.trim() || null;
    },
  },
);
export type Announcement = ReturnType<typeof Announcement.read>;
