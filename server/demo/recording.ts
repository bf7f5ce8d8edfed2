// What the people whom the office sees record, and what their phones report of it. Written again, it changes nothing.
import { Chance } from '#core/model/chance.ts';
import { dayMs } from '#core/model/day-number.ts';
import { isoDateText } from '#core/model/jalali.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from '#server/store/database.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';
import type { Somebody } from './population.ts';
import { comingsOf } from './visits.ts';

/** Beside transactions: how many in a hundred use an area, how seldom they record something there, and its screen. */
const areas: readonly (readonly [kind: string, percent: number, oneIn: number, screen: string])[] = [
  ['hesab-banki', 70, 60, '/app/financial-hub'],
  ['transaction-category', 30, 40, '/app/categories'],
  ['transaction-budget', 35, 25, '/app/budgets'],
  ['aghsat', 28, 40, '/app/aghsat'],
  ['daraei', 24, 20, '/app/daraei'],
  ['hadaf', 22, 45, '/app/hadaf'],
  ['contract', 20, 30, '/app/talab'],
  ['dong', 14, 12, '/app/dong/:id'],
  ['chek', 12, 25, '/app/chek'],
  ['recurring-transaction', 11, 50, '/app/recurring'],
  ['work-shift', 6, 3, '/app/payroll'],
  ['daraei-foroush', 5, 60, '/app/daraei'],
  ['property', 3, 60, '/app/property'],
  ['building', 2, 20, '/app/buildings/:id'],
];
const otherScreens = ['/app/reports', '/app/price-board', '/app/assistant/chat', '/app/calendar', '/app/bank-sms'];

/** One in so many has looked around and never recorded anything. */
const looksOnly = ({ number }: Somebody) => number % 14 === 5;
const usesArea = ({ number }: Somebody, place: number, percent: number) => (number * 37 + place * 53) % 100 < percent;

/** Gives what somebody recorded when they came. */
function recordsAt(somebody: Somebody, at: number): ReadonlyMap<string, number> {
  const chance = new Chance(somebody.number * 7_919 + Math.floor(at / dayMs));
  if (looksOnly(somebody) || chance.happens(0.2)) return new Map();
  const made = new Map([['transaction', 1 + Math.floor(chance.between(0, 4))]]);
  for (const [place, [kind, percent, oneIn]] of areas.entries())
    if (usesArea(somebody, place, percent) && chance.happens(1 / oneIn)) made.set(kind, 1);
  return made;
}

export function recordsOf({ sql }: Database, somebody: Somebody, after: number, until: number) {
  for (const { at } of comingsOf(somebody, after, until)) {
    const time = new Date(at);
    for (const [kind, count] of recordsAt(somebody, at)) {
      sql.run`
        INSERT INTO made (personId, day, hour, kind, count)
        VALUES (${somebody.id}, ${isoDateText(time)}, ${time.getHours()}, ${kind}, ${count}) ON CONFLICT DO NOTHING`;
    }
  }
}

/** Older reports say nothing that anybody still asks. */
const reportedDays = 130;

const advice = [
  'week.summary',
  'spend.up',
  'spend.down',
  'cash.runway',
  'need_vs_want',
  'habit.yearly_cost',
  'emergency.fund',
  'c2c.unlabelled',
];
/** Nobody likes to hear what a habit costs in a year. */
const unloved = 'habit.yearly_cost';

/** What the app told its makers: how often screens were shown, and what became of its advice. */
export function reportsOf({ sql }: Database, somebody: Somebody, after: number, until: number) {
  const { id, number, joinedAt } = somebody;
  const keep = (kind: string, at: number, doc: Doc) => {
    const receivedAt = new Date(at).toISOString();
    sql.run`
      INSERT INTO telemetry (sender, kind, receivedAt, doc) SELECT ${id}, ${kind}, ${receivedAt}, ${JSON.stringify(doc)}
      WHERE NOT EXISTS (SELECT 1 FROM telemetry WHERE kind = ${kind} AND sender = ${id} AND receivedAt = ${receivedAt})`;
  };
  const tell = (name: string, at: number, props: Doc) =>
    keep('event', at, { name, at: new Date(at).toISOString(), props });
  // Whoever records something soon learns something from it; a few turn away before.
  const firstInsight = joinedAt + ((number * 29) % 60) * 3_600_000;
  if (!looksOnly(somebody) && number % 9 !== 4 && firstInsight > after && firstInsight <= until)
    tell('first_aha', firstInsight, { kind: 'history' });

  for (const { at } of comingsOf(somebody, Math.max(after, until - reportedDays * dayMs), until)) {
    const chance = new Chance(number * 104_729 + Math.floor(at / dayMs));
    const screens = new Map([['/app/home', 1 + Math.floor(chance.between(0, 3))]]);
    const own = areas
      .filter(([, percent], place) => usesArea(somebody, place, percent))
      .map(([, , , screen]) => screen);
    for (const screen of ['/app/transactions', ...own, ...otherScreens])
      if (chance.happens(0.3)) screens.set(screen, 1 + Math.floor(chance.between(0, 3)));
    const seen = [...screens].map(([screen, views]) => ({ screen, views }));
    keep(`screens ${isoDateText(at)}`, at, { day: isoDateText(at), screens: seen });
    if (!chance.happens(0.3)) continue;
    const code = chance.pick(advice);
    const about = { id: code, ref: '', surface: 'varnu_stories' };
    tell('action_shown', at + 1000, about);
    if (chance.happens(0.35)) tell('action_opened', at + 2000, about);
    if (chance.happens(0.2)) tell('action_tapped', at + 3000, about);
    else if (chance.happens(0.12)) tell('action_dismissed', at + 4000, about);
    if (chance.happens(0.06)) tell('insight_asked', at + 5000, about);
    if (!chance.happens(0.3)) continue;
    const vote = chance.happens(code === unloved ? 0.45 : 0.12) ? 'down' : 'up';
    const reason = vote === 'down' && { reason: chance.pick(['wrong', 'not_useful', 'not_useful', 'knew']) };
    tell('insight_feedback', at + 6000, { code, ref: isoDateText(at), surface: about.surface, vote, ...reason });
  }
}

/** Some want no notifications, others none of a kind, and a few no more messages that they did not ask for. */
export function quietOnes(db: Database, { id, number }: Somebody) {
  const choose = (name: string, value: unknown) => {
    if (!findSetting(db, id, name)) writeSetting(db, id, name, value);
  };
  if (number % 13 === 4) choose('/notification/pref', { pushEnabled: false });
  else if (number % 10 === 7)
    choose('/notification/pref', { mutedPush: number % 3 === 0 ? ['pishnahad'] : ['yadavar', 'etelaie'] });
  if (number % 60 === 21) choose('/campaign/optout', true);
}
