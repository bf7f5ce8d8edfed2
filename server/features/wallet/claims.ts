// Rewards that a person says to have earned: the office pays each once, or refuses it with a reason.
import { textsIn } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { notFound, Refusal } from '#server/http/refusal.ts';
import { isMobile, may } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { inLanguages } from './given.ts';
import { type Teller, tellOwner } from './ledger.ts';
import { findReward, payReward, periodOf, type Reward, tellOfReward } from './rewards.ts';

export interface Claim {
  readonly id: string;
  readonly owner: string;
  readonly rewardId: string;
  readonly period: string;
  /** The reward as it was on that day: that is what is paid. */
  readonly title: string;
  readonly rials: number;
  readonly link: string;
  /** Where the office can see that it was done. */
  readonly note: string;
  readonly status: 'darkhast' | 'taeed' | 'rad';
  /** Why it was refused. */
  readonly refusal: string;
  readonly createdAt: string;
  readonly reviewedAt: string | null;
}

export const findClaim = ({ sql }: Database, id: string) =>
  sql.get`SELECT * FROM rewardClaim WHERE id = ${id}` as Claim | undefined;

/** As the office sees them, with who made them. */
export const claimsIn = ({ sql }: Database, status: string | null): readonly Doc[] =>
  sql.all`
    SELECT rewardClaim.*, firstName, lastName, mobile FROM rewardClaim JOIN person ON person.id = owner
    WHERE ${status} IS NULL OR status = ${status}`.map(
    ({ id, status: vaziat, note, refusal, period, createdAt, title, rials, link, firstName, lastName, mobile }) => ({
      id,
      vaziat,
      user: { firstName: isMobile(String(firstName)) ? '' : firstName, lastName, mobile },
      tarif: { onvan: title, mablaghRial: rials, link },
      madrak: note,
      radDalil: refusal,
      dore: period,
      createdAt,
    }),
  );

/** The newest first. */
export const claimsOf = ({ sql }: Database, owner: string) =>
  sql.all`SELECT * FROM rewardClaim WHERE owner = ${owner} ORDER BY rowid DESC` as unknown as readonly Claim[];

export const isClaimOf = (db: Database, owner: string, id: string) => findClaim(db, id)?.owner === owner;

/** @param opId the same for every try, so that a lost answer makes no second claim */
export function claimReward(db: Database, owner: string, reward: Reward, note: string, opId: string): Claim {
  const id = idOf(owner, `claim ${opId}`);
  const period = periodOf(reward);
  const known =
    findClaim(db, id) ??
    claimsOf(db, owner).find(
      (claim) => claim.rewardId === reward.id && claim.period === period && claim.status !== 'rad',
    );
  if (known?.status === 'taeed' && known.id !== id) throw alreadyPaid;
  if (known) return known;
  db.sql.run`
    INSERT INTO rewardClaim (id, owner, rewardId, period, note, status, refusal, createdAt, title, rials, link)
    VALUES (${id}, ${owner}, ${reward.id}, ${period}, ${note}, 'darkhast', '', ${new Date().toISOString()},
      ${reward.title[0]}, ${reward.rials}, ${reward.link})`;
  return findClaim(db, id)!;
}

function openClaim(db: Database, id: string) {
  const claim = findClaim(db, id);
  if (!claim) throw notFound;
  if (claim.status !== 'darkhast') throw alreadyDecided;
  return claim;
}

const decide = ({ sql }: Database, { id }: Claim, status: Claim['status'], refusal = '') =>
  sql.run`
    UPDATE rewardClaim SET status = ${status}, refusal = ${refusal}, reviewedAt = ${new Date().toISOString()}
    WHERE id = ${id}`;

/** Lists of claims that are open in the office follow. */
export const tellOffice = ({ realtime }: Pick<Teller, 'realtime'>) =>
  realtime.publish('notification', 'notification.table', (reader) =>
    may(reader, 'padash_darkhast_menu') ? { tableName: 'padash-daryaft' } : undefined,
  );

export function approveClaim(server: Teller, id: string) {
  const { db } = server;
  const claim = openClaim(db, id);
  const { owner, rewardId, rials, title, period } = claim;
  const isNew = db.transaction(() => {
    decide(db, claim, 'taeed');
    return payReward(db, owner, { id: rewardId, rials }, period);
  });
  tellOffice(server);
  // It may have been counted and paid since.
  if (isNew) tellOfReward(server, owner, { title: inLanguages(title), rials });
}

export function refuseClaim(server: Teller, id: string, why: string) {
  const { db } = server;
  const claim = openClaim(db, id);
  if (!why) throw noReason;
  decide(db, claim, 'rad', why);
  tellOffice(server);
  tellOwner(server, claim.owner, (language) => {
    const t = textsIn[language];
    const name = t(...inLanguages(claim.title));
    return {
      event: 'padash.rad',
      type: 'warning',
      title: t('درخواست پاداش رد شد', 'A reward claim was rejected', 'رُفض طلب مكافأة'),
      message: t(`«${name}»: ${why}`, `“${name}”: ${why}`, `«${name}»: ${why}`),
    };
  });
}

/** Those of an earlier version did not say what they were for. Runs inside a transaction. */
export function describeClaims(db: Database) {
  for (const { id, rewardId } of db.sql.all`SELECT id, rewardId FROM rewardClaim WHERE title = ''`) {
    const reward = findReward(db, String(rewardId));
    if (!reward) continue;
    const { title, rials, link } = reward;
    db.sql.run`UPDATE rewardClaim SET title = ${title[0]}, rials = ${rials}, link = ${link} WHERE id = ${String(id)}`;
  }
}

const alreadyPaid = new Refusal(409, (t) =>
  t('این پاداش را گرفته‌ای.', 'You have received this reward.', 'لقد حصلت على هذه المكافأة.'),
);
const alreadyDecided = new Refusal(409, (t) =>
  t('این درخواست پیش‌تر بررسی شده است.', 'This claim was already decided.', 'تمت مراجعة هذا الطلب من قبل.'),
);
const noReason = new Refusal(422, (t) => t('دلیل رد لازم است.', 'A reason is needed.', 'السبب مطلوب.'));
