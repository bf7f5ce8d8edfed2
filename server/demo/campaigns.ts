// A campaign of last month: it called people who had not come for long, and some of them came back.
import { Chance } from '#core/model/chance.ts';
import { dayMs } from '#core/model/day-number.ts';
import type { Doc } from '#core/model/record.ts';
import { Campaign } from '#core/model/records/campaign.ts';
import { hourOf, type User, usersOf } from '#server/features/analytics/index.ts';
import { campaignKind } from '#server/features/campaigns/campaigns.ts';
import { join, membersIn } from '#server/features/campaigns/members.ts';
import { noteMessage } from '#server/features/campaigns/sending.ts';
import { countCall } from '#server/http/calls.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { entityOf, everybody, findRecord, findStored } from '#server/store/records.ts';

/**
 * The same on each run, which lets `provideCampaign` see that the campaign is already there.
 */
const id = idOf('demo', 'campaign');

/**
 * One message on the day of the start, with half of the people held out. The start doubles as the
 * time of creation, and the status is 'done' from the outset.
 */
const planOf = (startAt: string): Doc => ({
  title: 'بازگشت بعد از یک ماه',
  kind: 'manual',
  segment: 'churned',
  channel: 'push',
  steps: [
    {
      offsetDays: 0,
      title: '{name}، قیمت‌ها تکان خورده‌اند',
      body: 'طلای ۱۸ عیار امروز گرمی {goldPrice} است.',
      route: '/app/price-board',
    },
  ],
  holdoutPct: 50,
  goal: { event: 'active_day', withinDays: 14 },
  startAt,
  sendHour: 11,
  status: 'done',
  createdAt: startAt,
});

/** As they stood then. */
function thenOf(user: User, hour: number): User {
  // The comparison is strict, so the campaign's own hour is cut off, too: at hour 1000 a visit of
  // hour 999 stays and one of hour 1000 goes.
  const { visits, made, firstInsight } = user;
  return {
    ...user,
    visits: visits.filter((visit) => visit.hour < hour),
    made: made.filter((thing) => thing.hour < hour),
    firstInsight: firstInsight !== null && firstInsight < hour ? firstInsight : null,
  };
}

/**
 * Stores the campaign, lets `join` choose its members, then plays out what became of each. The
 * order matters, as each step reads what the one before has stored.
 */
export async function provideCampaign(db: Database, until: number) {
  // A second run ends here, so members and messages are not made again.
  if (findStored(db, everybody, campaignKind, id)) return;
  // Thirty days back, at 11:00 in the server's time zone, which matches the plan's `sendHour`.
  // `setHours` returns the timestamp as a number.
  const at = new Date(until - 30 * dayMs).setHours(11, 0, 0, 0);
  const hour = hourOf(at);
  // Leaves out whoever joined later and hides what the others did since. Otherwise the visits that
  // follow the campaign would count when its members are chosen.
  const users = (await usersOf(db)).filter(({ joined }) => joined < hour).map((user) => thenOf(user, hour));
  db.transaction(() =>
    changeRecords(db, everybody, [{ kind: campaignKind, id, doc: planOf(new Date(at).toISOString()) }]),
  );
  // Read back from the store, so `join` works with the campaign as a stored record and not with
  // the raw plan.
  const campaign = Campaign.read(entityOf(findRecord(db, everybody, campaignKind, id)!));
  join(db, campaign, users, at);
  db.transaction(() => {
    for (const { personId, isControl } of membersIn(db, id)) {
      // Seeded with the first eight hex digits of the person's id, so the same person has the same
      // luck on each run.
      const chance = new Chance(Number.parseInt(personId.slice(0, 8), 16));
      // Held-out people get no message and cannot open one, so their chance of coming back is
      // 0.06, against 0.6 after opening. Whoever returns does so within 12 days, inside the goal's
      // 14.
      const isOpened = !isControl && chance.happens(0.45);
      if (!isControl) noteMessage(db, { campaignId: id, personId, step: 1, hour }, { way: 'push' }, 0, isOpened);
      // Some find their way by themselves, more of them after the message.
      if (chance.happens(isOpened ? 0.6 : 0.06)) comeBack(db, personId, new Date(at + chance.between(0.1, 12) * dayMs));
    }
  });
}

/**
 * Counted as a successful start of the app at a past moment, which makes the person look active on
 * that day.
 */
function comeBack(db: Database, personId: string, at: Date) {
  const call = { personId, at, method: 'GET', route: '/app/bootstrap', status: 200, ms: 20, ip: '', device: '' };
  countCall(db, { ...call, platform: 'android', version: '1.0.54' });
}
