// Writes to those who are due, one at a time so that no household waits for it, and to each of them once.
import type { WhyNot } from '#core/model/campaigns.ts';
import type { Campaign, CampaignStep } from '#core/model/records/campaign.ts';
import { hasEnded } from '#server/api/mailing.ts';
import { notify } from '#server/api/notifications.ts';
import type { Server } from '#server/api/server.ts';
import { dayOf, hourOf } from '#server/features/analytics/hours.ts';
import type { User } from '#server/features/analytics/index.ts';
import { sendQueued } from '#server/features/messages/routes.ts';
import { inPortions } from '#server/http/portions.ts';
import { queueSms, smsCostOf } from '#server/people/text-messages.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { findStored } from '#server/store/records.ts';
import { isOn } from './campaigns.ts';
import type { Way } from './guards.ts';
import { letters } from './told.ts';
import { type Said, smsTextOf } from './wording.ts';

export type Sender = Pick<Server, 'db' | 'network' | 'realtime'>;

interface Due {
  readonly personId: string;
  readonly step: CampaignStep;
  /** Counted from 1, as the office reads it. */
  readonly number: number;
  /** From this hour on it counts what they do. */
  readonly since: number;
}

/** So many days late a message still goes out, after a night without power or a week without a network. */
const latest = 7;

/** What is due between two days and was neither sent nor left out yet, the last step first. */
const dueIn = ({ sql }: Database, { id, steps }: Campaign, first: number, last: number): readonly Due[] =>
  steps
    .flatMap((step, place) =>
      sql.all`
        SELECT personId, hour FROM campaignMember AS member
        WHERE campaignId = ${id} AND isControl = 0
          AND day BETWEEN ${first - step.offsetDays} AND ${last - step.offsetDays}
          AND NOT EXISTS (
            SELECT 1 FROM campaignMessage AS message
            WHERE message.campaignId = ${id} AND message.personId = member.personId AND step >= ${place + 1}
          )`.map(({ personId, hour }) => ({
        personId: String(personId),
        step,
        number: place + 1,
        since: Number(hour),
      })),
    )
    .reverse();

/** What fell due while the office had stopped it is not made up for. To be called before it goes on. */
export function passOver(db: Database, campaign: Campaign, now: number) {
  const present = hourOf(now);
  const hour = Math.floor(present);
  db.transaction(() => {
    for (const { personId, number } of dueIn(db, campaign, 0, dayOf(present) - 1)) {
      noteMessage(db, { campaignId: campaign.id, personId, step: number, hour }, 'late');
    }
  });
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
  if (present % 24 < campaign.sendHour) return false;
  const today = dayOf(present);
  const waiting = [...dueIn(db, campaign, today - latest, today)];
  if (waiting.length === 0) return false;
  const letterTo = letters(db, campaign, now);
  /** Of several steps that wait for somebody only the last is still true. */
  const served = new Set<string>();

  function write({ personId, step, number, since }: Due) {
    const message = { campaignId: campaign.id, personId, step: number, hour: Math.floor(present) };
    const letter = served.has(personId) ? 'late' : letterTo(users.get(personId), step, since);
    if (typeof letter === 'string') noteMessage(db, message, letter);
    else if (letter.way === 'push') {
      tell(server, campaign, step, { ...message, words: letter.words });
      noteMessage(db, message, letter);
    } else {
      const text = smsTextOf(letter.words);
      db.transaction(() => {
        queueSms(db, `campaign ${campaign.id} ${number}`, text, [letter.person.mobile]);
        noteMessage(db, message, letter, smsCostOf(text));
      });
    }
    served.add(personId);
  }

  await inPortions(() => {
    const next = hasEnded(db) || !isOn(db, campaign) ? undefined : waiting[0];
    if (!next) return false;
    write(next);
    waiting.shift();
    return true;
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

/** @param became how it went out, or why it did not */
export function noteMessage(
  { sql }: Database,
  { campaignId, personId, step, hour }: Message,
  became: { readonly way: Way } | WhyNot,
  rials = 0,
  isOpened = false,
) {
  const [way, why] = typeof became === 'string' ? [null, became] : [became.way, null];
  sql.run`
    INSERT INTO campaignMessage (campaignId, personId, step, way, why, hour, rials, isOpened)
    VALUES (${campaignId}, ${personId}, ${step}, ${way}, ${why}, ${hour}, ${rials}, ${Number(isOpened)})`;
}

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
