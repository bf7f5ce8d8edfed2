// Announcements as the office and households see them: how they are cut short, and what must be right before they go out.
import type { AnnouncementCheck } from './enums/staff.ts';
import type { TextTriple } from './language.ts';
import { markdownLinks } from './markdown.ts';
import type { Announcement } from './records/announcement.ts';
import { stripMarkdown } from './search-text.ts';

const longestExcerpt = 200;

const plainText = ({ message, contentFormat }: Pick<Announcement, 'message' | 'contentFormat'>): string =>
  contentFormat === 'markdown' ? stripMarkdown(message) : message.trim().replace(/\s+/g, ' ');

function shortened(text: string): string {
  const characters = Array.from(text);
  if (characters.length <= longestExcerpt) return text;
  const cut = characters.slice(0, longestExcerpt).join('');
  const lastBlank = cut.lastIndexOf(' ');
  return `${(lastBlank > 0 ? cut.slice(0, lastBlank) : cut).replace(/[\s,،.]+$/, '')}…`;
}

type Written = Pick<Announcement, 'title' | 'message' | 'contentFormat' | 'summary' | 'expiresAt'>;

/** The few words that stand for it in lists and notifications. */
export const excerptOf = (announcement: Written & Partial<Pick<Announcement, 'excerpt'>>): string =>
  // While it is being written the summary may be there and empty.
  announcement.excerpt || announcement.summary?.trim() || shortened(plainText(announcement));

export const isPublished = ({ status }: Pick<Announcement, 'status'>): boolean => status === 'published';

export const isExpired = ({ expiresAt }: Pick<Announcement, 'expiresAt'>, now: number): boolean =>
  expiresAt !== null && Date.parse(expiresAt) <= now;

export interface Check {
  readonly key: AnnouncementCheck;
  readonly label: TextTriple;
  readonly isPassed: boolean;
  /** It can go out all the same. */
  readonly isAdvice?: true;
}

/** @param leadsSomewhere tells whether a link can be opened */
export function checksOf(
  announcement: Written,
  now: number,
  leadsSomewhere: (link: string) => boolean,
): readonly Check[] {
  const { title, message, summary } = announcement;
  return [
    { key: 'title', label: ['عنوان نوشته شده', 'Has a title', 'يحتوي على عنوان'], isPassed: title.trim() !== '' },
    { key: 'body', label: ['متن نوشته شده', 'Has text', 'يحتوي على نص'], isPassed: message.trim() !== '' },
    {
      key: 'expiry',
      label: ['تاریخ انقضا نگذشته', 'Expiry isn’t in the past', 'تاريخ الانتهاء لم يمضِ'],
      isPassed: !isExpired(announcement, now),
    },
    {
      key: 'links',
      label: ['همه‌ی لینک‌ها به جایی باز می‌شوند', 'Every link opens somewhere', 'كل الروابط تفتح وجهة صالحة'],
      isPassed: markdownLinks(message).every(leadsSomewhere),
    },
    {
      key: 'pushText',
      label: [
        'متن اعلان کوتاه و خواناست (یا خلاصه دارد)',
        'Notification text is short and clear (or has a summary)',
        'نص الإشعار قصير وواضح (أو له ملخص)',
      ],
      isPassed: !!summary?.trim() || Array.from(plainText(announcement)).length <= longestExcerpt,
      isAdvice: true,
    },
  ];
}

/** What keeps it from going out. One that is out already may be ended by a date that has passed. */
export const failedCheck = (checks: readonly Check[], isOut: boolean): Check | undefined =>
  checks.find(({ key, isPassed, isAdvice }) => !isPassed && !isAdvice && !(isOut && key === 'expiry'));

/** How loud it is said. */
export const announcementTypes: Readonly<Record<string, TextTriple>> = {
  info: ['اطلاع‌رسانی', 'Info', 'معلومة'],
  success: ['موفقیت', 'Success', 'نجاح'],
  warning: ['هشدار', 'Warning', 'تحذير'],
  error: ['بحرانی', 'Critical', 'حرج'],
};
