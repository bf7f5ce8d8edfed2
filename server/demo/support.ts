// What people ask the support team: the demo family has an answer that it has not read yet, and others keep the inbox alive.
import type { TicketCategory, TicketPriority } from '#core/model/support/ticket.ts';
import { addMessage, keepFile } from '#server/features/support/messages.ts';
import {
  addThread,
  changeThread,
  findThread,
  join,
  markRead,
  type ThreadType,
} from '#server/features/support/threads.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import type { Somebody } from './population.ts';
import { slip } from './receipts.ts';
import { hireHelper } from './staff.ts';

interface Question {
  /**
   * Left out, it is 'support'.
   */
  readonly type?: ThreadType;
  readonly category: TicketCategory;
  readonly subject: string;
  /**
   * Left out, it is 'normal'.
   */
  readonly priority?: TicketPriority;
  /** In turn by the person and by the support team. */
  readonly said: readonly string[];
  readonly isSolved?: boolean;
}

/**
 * In milliseconds, like every moment that is reckoned with here.
 */
const hour = 3_600_000;

/** @param asked when; an answer takes its time */
function ask(db: Database, ownerId: string, question: Question, asked: number, photo?: Uint8Array) {
  // The callers multiply by fractions of days and hours, so the moment may not be a whole
  // millisecond.
  const at = Math.round(asked);
  const { type = 'support', category, subject, priority = 'normal', said, isSolved = false } = question;
  // Owner and subject make the id, so one person can ask under a subject only once, and rewording
  // a subject makes a new thread beside the old one.
  const id = idOf(ownerId, subject);
  // A thread that exists is left as it is, with whatever has been written in it since. Everything
  // below, the kept photo too, happens once per thread.
  if (findThread(db, id)) return;
  const createdAt = new Date(at).toISOString();
  addThread(db, { id, type, ownerId, category, subject, priority, createdAt });
  // This may write to the database, as it hires the helper if need be; so whoever calls ask has to
  // be inside a transaction.
  const helper = hireHelper(db).id;
  const isAnswered = said.length > 1;
  // A question without an answer gets no agent, neither here nor in agentId below.
  if (isAnswered) join(db, id, helper, 'agent');
  const file = photo && keepFile(db, ownerId, 'رسید.png', '', photo);
  let lastAt = at;
  for (const [place, content] of said.entries()) {
    // Even places are the person's and odd ones the team's: of three messages the helper wrote
    // only the middle one.
    const senderId = place % 2 === 0 ? ownerId : helper;
    // The photo hangs on the opening message alone.
    const fileKeys = place === 0 && file ? [file.storageKey] : [];
    const message = { id: idOf(id, String(place)), threadId: id, senderId, type: 'text', content, fileKeys } as const;
    // Messages follow each other by 0.4 hours, which is 24 minutes: the third comes 48 minutes
    // after the first. What addMessage returns, not the moment passed in, counts as the last one
    // from here on.
    lastAt = addMessage(db, { ...message, replyToId: null, at: at + place * 0.4 * hour });
    // Marks only the sender as having read this far. An answer at the end therefore stays unread
    // for the person who asked.
    markRead(db, id, senderId, lastAt);
  }
  // The thread is read again, so that fields not named here keep what the calls above left in
  // them. Unless it is solved, the number of messages decides the status: with two the team spoke
  // last and it is 'answered', with one it is 'open'. The first response is set to 24 minutes
  // after the question, which is when the message at place 1 was sent.
  changeThread(db, {
    ...findThread(db, id)!,
    lastAt,
    ...(isAnswered && { agentId: helper, firstResponseAt: new Date(at + 0.4 * hour).toISOString() }),
    status: isSolved ? 'closed' : said.length % 2 === 0 ? 'answered' : 'open',
    ...(isSolved && {
      closedAt: new Date(lastAt).toISOString(),
      resolvedAt: new Date(lastAt).toISOString(),
      rating: 5,
    }),
  });
  // A solved thread may end with the helper's words, which the loop marked as read for the helper
  // only.
  if (isSolved) markRead(db, id, ownerId, lastAt);
}

/**
 * The title makes the id, so each needs its own. The words in braces are stored as they stand.
 */
const savedReplies = [
  {
    title: 'درخواست عکس صفحه',
    category: 'خطا',
    content: 'سلام {نام}، ممنون که خبر دادی. یک عکس از صفحه‌ای که مشکل دارد بفرست تا دقیق‌تر ببینم.\n\n{کارشناس}',
  },
  {
    title: 'وارد نشدن پیامک بانک',
    category: 'پیامک',
    content:
      'سلام {نام}، برای ثبت خودکار پیامک‌ها این دو را ببین:\n\n1. در تنظیمات گوشی، اجازه‌ی خواندن پیامک روشن باشد.\n2. شماره‌ی بانک در [پیامک‌های بانکی](/app/bank-sms) به حسابت وصل باشد.',
  },
  {
    title: 'پایان گفتگو',
    category: null,
    content: 'خوشحالم که «{موضوع}» حل شد، {نام}. هر وقت سؤالی بود همین‌جا بنویس.',
  },
];

/** Runs inside a transaction. */
export function askSupport(db: Database, mobile: string) {
  // The person has to exist already; nobody is added here.
  const { id } = findPersonByMobile(db, mobile)!;
  // Takes fractions: 0.3 is 7.2 hours ago.
  const daysAgo = (days: number) => Date.now() - days * 24 * hour;
  // Two messages and not solved: this becomes the 'answered' thread whose last message its owner
  // has not read.
  ask(
    db,
    id,
    {
      category: 'question',
      subject: 'رسید خرید دو بار ثبت شده',
      said: [
        'سلام، خرید سوپرمارکت دیروز دو بار در تراکنش‌ها آمده: یک بار از پیامک بانک و یک بار که خودم وارد کردم. رسیدش را هم فرستادم. کدام را پاک کنم؟',
        'سلام نرگس، آن یکی را که خودت وارد کردی **پاک کن**؛ رسید را می‌توانی به تراکنش پیامک وصل کنی تا هر دو یک‌جا بمانند.\n\nاز دفعه‌ی بعد وقتی پیامک می‌رسد، وارنو اول می‌پرسد که همان خرید است یا نه.',
      ],
    },
    daysAgo(0.3),
    slip(7),
  );
  // Three messages, the last by the owner, and closed with a rating.
  ask(
    db,
    id,
    {
      category: 'support',
      subject: 'اضافه کردن امیر به هدف سفر',
      said: [
        'چطور می‌توانم همسرم را هم به هدف سفر کیش اضافه کنم؟',
        'سلام! هدف را باز کن و «اعضا» را بزن. با شماره‌ی موبایل یا یک لینک دعوتش کن.',
        'پیدایش کردم، ممنون.',
      ],
      isSolved: true,
    },
    daysAgo(34),
  );
  // A single message, so it stays 'open' and without an agent.
  ask(
    db,
    id,
    {
      type: 'feedback',
      category: 'suggestion',
      subject: 'نمودار مقایسه‌ی دو سال',
      said: ['کاش در گزارش‌ها می‌شد خرج فروردین امسال را کنار پارسال دید.'],
    },
    daysAgo(9),
  );
  for (const { title, content, category } of savedReplies) {
    db.sql.run`INSERT INTO savedReply (id, title, content, category)
      VALUES (${idOf('savedReply', title)}, ${title}, ${content}, ${category}) ON CONFLICT DO NOTHING`;
  }
}

/**
 * ticketsOf picks from these by position. Adding or moving one gives people another subject, and
 * with it a second thread on the next run. The question has to come first in said, since a recent
 * ticket keeps only that.
 */
const usual: readonly Question[] = [
  {
    category: 'bug',
    subject: 'پیامک بانک وارد نمی‌شود',
    priority: 'high',
    said: [
      'از دیروز هیچ پیامکی از بانک ملت ثبت نشده. قبلاً درست بود.',
      'سلام، اجازه‌ی خواندن پیامک را یک بار خاموش و روشن کن و خبرم کن.',
    ],
  },
  {
    category: 'question',
    subject: 'قسط را زودتر پرداخت کردم',
    said: [
      'دو قسط را با هم دادم، چطور ثبت کنم؟',
      'سلام، در صفحه‌ی وام «پرداخت» را بزن و مبلغ هر دو را بنویس؛ خودش بین قسط‌ها پخش می‌شود.',
    ],
  },
  {
    category: 'complaint',
    subject: 'اعلان‌ها زیاد است',
    priority: 'low',
    said: ['شب‌ها هم اعلان می‌آید.', 'سلام، در تنظیمات اعلان‌ها ساعت‌های سکوت را روشن کن.'],
  },
  {
    category: 'support',
    subject: 'خروجی اکسل برای مالیات',
    said: ['خروجی سال قبل را از کجا بگیرم؟', 'سلام، در تراکنش‌ها «خروجی» را بزن و بازه‌ی سال قبل را انتخاب کن.'],
  },
];

/** One in so many writes once, within the first weeks. */
const oneIn = 15;
/** These write on the day of the first start, so that something waits to be answered. */
const writingToday: readonly number[] = [571, 578, 584, 593];

/** A share of the lives of those whom the office sees. What is older than two days has been answered. */
export function ticketsOf(db: Database, { id, number, joinedAt }: Somebody, _after: number, until: number) {
  // It is -1 for those not listed, who then need a number divisible by 15.
  const place = writingToday.indexOf(number);
  if (place < 0 && number % oneIn !== 0) return;
  // As the number is a multiple of 15, the wait after joining is 0, 15, 30 or 45 days: number 30
  // gives 210 % 60 = 30. The listed ones wrote 1, 6, 11 and 16 hours before until, but not before
  // they joined.
  const at =
    place < 0 ? joinedAt + ((number * 7) % 60) * 24 * hour : Math.max(joinedAt, until - (place + 0.2) * 5 * hour);
  // Their day has not come yet; a later run with a later until will write it.
  if (at > until) return;
  // Number 45 gives 45 / 15 = 3 and so the fourth question; the listed ones take theirs by their
  // place in the list.
  const question = usual[(place < 0 ? number / oneIn : place) % usual.length]!;
  const isOld = until - at > 48 * hour;
  // A recent one has the question alone and stays open; an old one has its answer, too, and is
  // closed.
  ask(db, id, { ...question, said: isOld ? question.said : question.said.slice(0, 1), isSolved: isOld }, at);
}
