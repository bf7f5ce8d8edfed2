// What the office has announced so far, and what it is still writing.
import { dayMs } from '#core/model/day-number.ts';
import { Announcement } from '#core/model/records/announcement.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { everybody, findStored, writeRecord } from '#server/store/records.ts';

/**
 * Writes a fixed list of announcements to the records that belong to everybody, each under an id
 * made from its title. One that is stored already is skipped, so running it again adds nothing and
 * overwrites nothing. A changed title therefore makes a new announcement beside the old one, while
 * a changed text under the same title does not reach a database that has it.
 */
interface Told extends Partial<Announcement> {
  readonly title: string;
  readonly message: string;
  /** Days ago. */
  readonly at: number;
}

/**
 * The list is built when the module loads, so the expiry is counted from then. The announcement
 * from 22 days ago expired 20 days ago, after two days on show.
 */
const announcements: readonly Told[] = [
  {
    title: 'گزارش‌های تازه',
    message:
      'از این هفته در [گزارش‌ها](/app/reports) می‌بینی پولت **هر ماه** کجا رفته و با ماه قبل چه فرقی دارد.\n\n- هر نمودار با یک لمس باز می‌شود.\n- خروجی PDF و اکسل هم می‌گیری.',
    type: 'success',
    pinned: true,
    at: 6,
  },
  {
    title: 'ساعت کار پشتیبانی در تعطیلات',
    message: 'روزهای تعطیل هم به تیکت‌ها جواب می‌دهیم؛ فقط کمی دیرتر از روزهای عادی.',
    at: 2,
  },
  {
    title: 'قطعی کوتاه سرویس',
    message: 'سرویس امشب از ساعت ۲ تا ۳ به‌روزرسانی می‌شود. هر چه ثبت کنی روی گوشی می‌ماند و بعد فرستاده می‌شود.',
    type: 'warning',
    expiresAt: new Date(Date.now() - 20 * dayMs).toISOString(),
    at: 22,
  },
  { title: 'راهنمای تازه‌ی جواب‌دادن', message: 'متن‌های آماده مرتب شده‌اند.', roleId: 'staff', at: 4 },
  {
    title: 'بودجه‌ی مشترک',
    message: 'به‌زودی می‌توانی بودجه را با همسرت یکی کنی.',
    status: 'draft',
    at: 1,
  },
];

export function provideAnnouncements(db: Database) {
  for (const { at, ...told } of announcements) {
    const id = idOf(everybody, told.title);
    if (findStored(db, everybody, 'announcement', id)) continue;
    const createdAt = new Date(Date.now() - at * dayMs).toISOString();
    // For a draft this is `false`, which spreads to nothing and leaves the entry's own status. The
    // others count as published at the moment they were created.
    const published = told.status !== 'draft' && { status: 'published', publishedAt: createdAt };
    const { id: _, ...doc } = Announcement.toJson(
      Announcement.read({ contentFormat: 'markdown', ...told, ...published, id, createdAt }),
    );
    writeRecord(db, everybody, 'announcement', id, { doc });
  }
}
