// Writes to those who are due, one at a time so that no household waits for it, and to each of them once.
import type { Campaign, CampaignStep } from '#core/model/records/campaign.ts';
import { hasEnded } from '#server/api/mailing.ts';
import { notify } from '#server/api/notifications.ts';
import type { Server } from '#server/api/server.ts';
import { dayOf, hourOf } from '#server/features/analytics/hours.ts';
import { reachesIn, type User } from '#server/features/analytics/index.ts';
import { sendQueued } from '#server/features/messages/routes.ts';
import { inPortions } from '#server/http/portions.ts';
import { findPerson } from '#server/people/people.ts';
import { queueSms, smsCostOf } from '#server/people/text-messages.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { findStored } from '#server/store/records.ts';
import { isOn, settingsOf } from './campaigns.ts';
import { mayBeWrittenTo, type Way, wayTo } from './guards.ts';
import { rewardOf, type Said, said, smsTextOf } from './wording.ts';

export type Sender = Pick<Server, 'db' | 'network' | 'realtime'>;

interface Due {
  readonly personId: string;
  readonly step: CampaignStep;
  /** Counted from 1, as the office reads it. */
  readonly number: number;
}

/** Each step has one day. What was missed on it, such as during a pause, is not made up for. */
function dueNow({ sql }: Database, { id, steps, sendHour }: Campaign, now: number): readonly Due[] {
  const [today, hour] = [dayOf(now), now % 24];
  if (hour < sendHour) return [];
  return steps.flatMap((step, place) =>
    sql.all`
      SELECT personId FROM campaignMember AS member
      WHERE campaignId = ${id} AND isControl = 0 AND day = ${today - step.offsetDays} AND NOT EXISTS (
        SELECT 1 FROM campaignMessage AS message
        WHERE message.campaignId = ${id} AND message.personId = member.personId AND step = ${place + 1}
      )`.map(({ personId }) => ({ personId: String(personId), step, number: place + 1 })),
  );
}

/** Gives whether anybody was due. */
export async function sendDue(
  server: Sender,
  campaign: Campaign,
  users: ReadonlyMap<string, User>,
  now: number,
): Promise<boolean> {
  const { db } = server;
  const present = hourOf(now);
  const waiting = [...dueNow(db, campaign, present)];
  if (waiting.length === 0) return false;
  const reachOf = reachesIn(db);

  function write({ personId, step, number }: Due) {
    const settings = settingsOf(db);
    const [user, person] = [users.get(personId), findPerson(db, personId)];
    const way = user && wayTo(reachOf(user), campaign.channel, settings);
    const isWanted = user && person && way && mayBeWrittenTo(db, user, settings, present);
    const words = isWanted ? said(db, person, step, rewardOf(campaign, settings), now) : undefined;
    const message = { campaignId: campaign.id, personId, step: number, hour: Math.floor(present) };
    if (!words || !way || !person) noteMessage(db, message, null);
    else if (way === 'push') {
      tell(server, campaign, step, { ...message, words });
      noteMessage(db, message, way);
    } else {
      const text = smsTextOf(words);
      db.transaction(() => {
        queueSms(db, `campaign ${campaign.id} ${number}`, text, [person.mobile]);
        noteMessage(db, message, way, smsCostOf(text));
      });
    }
  }

  await inPortions(() => {
    const next = hasEnded(db) || !isOn(db, campaign) ? undefined : waiting.shift();
    if (next) write(next);
    return next !== undefined;
  });
  await sendQueued(server);
  return true;
}

interface Message {
  readonly campaignId: string;
  readonly personId: string;
  readonly step: number;
  readonly hour: number;
}

/** @param way null for one that was left out */
export const noteMessage = (
  { sql }: Database,
  { campaignId, personId, step, hour }: Message,
  way: Way | null,
  rials = 0,
  isOpened = false,
) =>
  sql.run`
    INSERT INTO campaignMessage (campaignId, personId, step, way, hour, rials, isOpened)
    VALUES (${campaignId}, ${personId}, ${step}, ${way}, ${hour}, ${rials}, ${Number(isOpened)})`;

/** After a crash between the telling and the note of it, the notification itself says that it was told. */
function tell(
  server: Sender,
  { id }: Campaign,
  { route }: CampaignStep,
  { personId, step, words }: Message & { readonly words: Said },
) {
  const noticeId = idOf(personId, `campaign ${id} ${step}`);
  if (findStored(server.db, personId, 'notification', noticeId)) return;
  const payload = { campaignId: id, step, ...(route && { route }) };
  const news = { event: 'campaign.message', title: words.title, message: words.body, payload } as const;
  notify(server, personId, news, { id: noticeId });
}
