// Rewards that a person says to have earned: the office pays each once, or refuses it with a reason.
import { textsIn } from '#core/model/language.ts';
import { notFound, Refusal } from '#server/http/refusal.ts';
import { languageOfPerson } from '#server/people/language.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { type Teller, tellOwner } from './ledger.ts';
import { findReward, payReward, periodOf, type Reward, tellOfReward } from './rewards.ts';

export interface Claim {
  readonly id: string;
  readonly owner: string;
  readonly rewardId: string;
  readonly period: string;
  /** Where the office can see that it was done. */
  readonly note: string;
  readonly status: 'darkhast' | 'taeed' | 'rad';
  /** Why it was refused. */
  readonly refusal: string;
  readonly createdAt: string;
  readonly reviewedAt: string | null;
}

const findClaim = ({ sql }: Database, id: string) =>
  sql.get`SELECT * FROM rewardClaim WHERE id = ${id}` as Claim | undefined;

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
    INSERT INTO rewardClaim (id, owner, rewardId, period, note, status, refusal, createdAt)
    VALUES (${id}, ${owner}, ${reward.id}, ${period}, ${note}, 'darkhast', '', ${new Date().toISOString()})`;
  return findClaim(db, id)!;
}

function openClaim(db: Database, id: string) {
  const claim = findClaim(db, id);
  const reward = claim && findReward(claim.rewardId);
  if (!claim || !reward) throw notFound;
  if (claim.status !== 'darkhast') throw alreadyDecided;
  return { claim, reward };
}

const decide = ({ sql }: Database, { id }: Claim, status: Claim['status'], refusal = '') =>
  sql.run`
    UPDATE rewardClaim SET status = ${status}, refusal = ${refusal}, reviewedAt = ${new Date().toISOString()}
    WHERE id = ${id}`;

export function approveClaim(server: Teller, id: string) {
  const { db } = server;
  const { claim, reward } = openClaim(db, id);
  db.transaction(() => {
    decide(db, claim, 'taeed');
    payReward(db, claim.owner, reward, claim.period);
  });
  tellOfReward(server, claim.owner, reward);
}

export function refuseClaim(server: Teller, id: string, why: string) {
  const { db } = server;
  const { claim, reward } = openClaim(db, id);
  if (!why) throw noReason;
  decide(db, claim, 'rad', why);
  const t = textsIn[languageOfPerson(db, claim.owner)];
  const name = t(...reward.title);
  tellOwner(server, claim.owner, {
    event: 'padash.rad',
    type: 'warning',
    title: t('درخواست پاداش رد شد', 'A reward claim was rejected', 'رُفض طلب مكافأة'),
    message: t(`«${name}»: ${why}`, `“${name}”: ${why}`, `«${name}»: ${why}`),
  });
}

const alreadyPaid = new Refusal(409, (t) =>
  t('این پاداش را گرفته‌ای.', 'You have received this reward.', 'لقد حصلت على هذه المكافأة.'),
);
const alreadyDecided = new Refusal(409, (t) =>
  t('این درخواست پیش‌تر بررسی شده است.', 'This claim was already decided.', 'تمت مراجعة هذا الطلب من قبل.'),
);
const noReason = new Refusal(422, (t) => t('دلیل رد لازم است.', 'A reason is needed.', 'السبب مطلوب.'));
