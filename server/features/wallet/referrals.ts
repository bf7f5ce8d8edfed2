// Who recommended the app to whom. Once the friend has taken the first steps, both get coins.
import { formatCoins } from '#core/model/coins.ts';
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { type AppLanguage, textsIn } from '#core/model/language.ts';
import { Refusal } from '#server/http/refusal.ts';
import { findPerson, nameOf, type Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { countOf } from './abilities.ts';
import { book, type EntryKind, entriesOf, sumOf, type Teller, tellOwner } from './ledger.ts';
import { isProgrammeRunning, programmeOf } from './programme.ts';

export interface Referral {
  readonly friend: string;
  readonly inviter: string;
  readonly createdAt: string;
  /** When the friend had taken all the steps. */
  readonly confirmedAt: string | null;
}

export const referralOf = ({ sql }: Database, friend: string) =>
  sql.get`SELECT * FROM referral WHERE friend = ${friend}` as Referral | undefined;

/** The newest first. */
export const referralsBy = ({ sql }: Database, inviter: string) =>
  sql.all`SELECT * FROM referral WHERE inviter = ${inviter} ORDER BY rowid DESC` as unknown as readonly Referral[];

/** Until when the person can enter a friend's code; null when that time is over or one was entered. */
export function lastChanceToEnter(db: Database, { id, createdAt }: Person): string | null {
  const end = Date.parse(createdAt) + programmeOf(db).daysToEnter * dayMs;
  return end > Date.now() && !referralOf(db, id) ? new Date(end).toISOString() : null;
}

const friendName = (friend: Person, language: AppLanguage) =>
  nameOf(friend) || textsIn[language]('دوستت', 'Your friend', 'صديقك');

/** @param inviter whose code the person entered, when anybody has it */
export function enterCode(server: Teller, person: Person, inviter: string | undefined) {
  const { db } = server;
  if (!inviter) throw unknownCode;
  if (inviter === person.id) throw ownCode;
  // Two who know each other would both be paid as host and as guest.
  if (referralOf(db, inviter)?.inviter === person.id) throw guestsCode;
  const known = referralOf(db, person.id);
  // The answer to the first try may have been lost.
  if (known?.inviter === inviter) return;
  if (known) throw secondCode;
  if (!isProgrammeRunning(db)) throw paused;
  if (!lastChanceToEnter(db, person)) throw tooLate;
  addReferral(db, person.id, inviter);
  tellOwner(server, inviter, (language) => {
    const t = textsIn[language];
    const name = friendName(person, language);
    return {
      event: 'moaref.joined',
      title: t('یک دوست با کد تو آمد', 'A friend joined with your code', 'انضم صديق برمزك'),
      message: t(
        `${name} به وارنو پیوست؛ با چند قدم اولش هر دو وارنوکوین می‌گیرید.`,
        `${name} joined Varnu; after their first steps you both get VarnuCoin.`,
        `انضم ${name} إلى وارنو؛ بعد خطواته الأولى تحصلان على وارنوكوين.`,
      ),
    };
  });
}

export const addReferral = ({ sql }: Database, friend: string, inviter: string) =>
  sql.run`INSERT INTO referral (friend, inviter, createdAt) VALUES (${friend}, ${inviter}, ${new Date().toISOString()})`;

/** Gives what the inviter got of it, as far as their limit allows. Runs inside a transaction. */
export function payBoth(db: Database, { friend, inviter }: Pick<Referral, 'friend' | 'inviter'>): number {
  const { forInviter, forFriend, bonuses, mostRials } = programmeOf(db);
  db.sql.run`UPDATE referral SET confirmedAt = ${new Date().toISOString()} WHERE friend = ${friend}`;
  const payInviter = (kind: 'daavat' | 'pelekan', about: string, rials: number, period?: string) => {
    const earned = sumOf(entriesOf(db, inviter).filter((entry) => earnedByInviting.has(entry.kind)));
    const paid = mostRials > 0 ? Math.min(rials, mostRials - earned) : rials;
    return paid > 0 && book(db, { owner: inviter, kind, about, ...(period && { period }) }, paid) ? paid : 0;
  };
  const paid = payInviter('daavat', friend, forInviter);
  if (forFriend > 0) book(db, { owner: friend, kind: 'khoshamad', about: inviter }, forFriend);
  const confirmed = referralsBy(db, inviter).filter(({ confirmedAt }) => confirmedAt).length;
  const earlier = entriesOf(db, inviter).filter(({ kind }) => kind === 'pelekan');
  for (const { id, friends, rials } of bonuses) {
    // The office may have moved the bonus to another number since, or made it anew for the same one.
    const isPaid = earlier.some(({ about, reason }) => about === String(friends) || reason.endsWith(` ${id}`));
    if (confirmed >= friends && !isPaid) payInviter('pelekan', String(friends), rials, id);
  }
  return paid;
}

const earnedByInviting: ReadonlySet<string> = new Set<EntryKind>(['daavat', 'pelekan']);

/** Whoever has reached their limit for today waits for tomorrow. */
function isWithinLimits(db: Database, inviter: string): boolean {
  const { mostFriends, mostFriendsADay } = programmeOf(db);
  const times = referralsBy(db, inviter).flatMap(({ confirmedAt }) => (confirmedAt ? [Date.parse(confirmedAt)] : []));
  const today = times.filter((at) => at >= +startOfDay(Date.now())).length;
  return (!mostFriends || times.length < mostFriends) && (!mostFriendsADay || today < mostFriendsADay);
}

/** Pays both once a friend has taken all the steps; for everybody else it does nothing. */
export function confirmFriend(server: Teller, friend: Person) {
  const { db } = server;
  const referral = referralOf(db, friend.id);
  if (!referral || referral.confirmedAt || !isProgrammeRunning(db)) return;
  const { conditions, forFriend } = programmeOf(db);
  const isDone =
    conditions.length > 0 && conditions.every(({ ability, count }) => countOf(db, friend.id, ability) >= count);
  const { inviter } = referral;
  if (!isDone || !isWithinLimits(db, inviter)) return;
  const paid = db.transaction(() => payBoth(db, referral));
  if (paid > 0) tellOfCoins(server, inviter, paid, friend);
  const host = findPerson(db, inviter);
  if (host && forFriend > 0) tellOfCoins(server, friend.id, forFriend, host);
}

function tellOfCoins(server: Teller, reader: string, rials: number, friend: Person) {
  tellOwner(server, reader, (language) => {
    const t = textsIn[language];
    const [coins, name] = [formatCoins(rials, language), friendName(friend, language)];
    return {
      event: 'moaref.taeed',
      type: 'success',
      title: t('دعوت تأیید شد', 'The invitation was confirmed', 'تم تأكيد الدعوة'),
      message: t(
        `${coins} برای دعوت میان تو و ${name} به کیف پولت آمد.`,
        `${coins} for the invitation between you and ${name} is in your wallet.`,
        `وصل ${coins} إلى محفظتك عن الدعوة بينك وبين ${name}.`,
      ),
      payload: { route: '/app/kifpool' },
    };
  });
}

const unknownCode = new Refusal(422, (t) =>
  t('این کد دعوت پیدا نشد.', 'This invite code was not found.', 'لم يتم العثور على رمز الدعوة هذا.'),
);
const ownCode = new Refusal(422, (t) => t('این کد خودت است.', 'This is your own code.', 'هذا رمزك أنت.'));
const guestsCode = new Refusal(422, (t) =>
  t('این دوست با کد خودت آمده است.', 'This friend came with your own code.', 'انضم هذا الصديق برمزك أنت.'),
);
const secondCode = new Refusal(409, (t) =>
  t('پیش‌تر یک کد دعوت ثبت کرده‌ای.', 'You have already registered an invite code.', 'لقد سجلت رمز دعوة من قبل.'),
);
const paused = new Refusal(409, (t) =>
  t('برنامه‌ی دعوت فعلاً متوقف است.', 'The referral programme is paused for now.', 'برنامج الدعوات متوقف حاليًا.'),
);
const tooLate = new Refusal(409, (t) =>
  t('مهلت ثبت کد دعوت گذشته است.', 'The time to enter an invite code has passed.', 'انتهت مهلة إدخال رمز الدعوة.'),
);
