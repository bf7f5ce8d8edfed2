// The people whom the office sees beside the demo household: light accounts that come and go as people do, counted from the
// same tables as everybody else. Their lives follow from their number alone, so that they go on wherever they stopped.

import { Chance } from '#core/model/chance.ts';
import { countCall, keepCall, lastSeen } from '#server/http/calls.ts';
import { editPerson, findPerson, register } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { everybody } from '#server/store/records.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';
import { answersOf } from './ratings.ts';
import { ticketsOf } from './support.ts';

const size = 600;
const day = 86_400_000;
const threeYears = 3 * 365 * day;
/** Before that only the day on which somebody came first is kept. */
const rememberedDays = 200;
/** Of these days every single call is there, too. */
const callsOfDays = 7;

/** How people come: the chance of a visit, by the days since they joined and a day that differs from person to person. */
const habits: readonly (readonly [people: number, comes: (age: number, today: number) => number])[] = [
  [320, () => 0.55],
  [100, (age) => (age < 60 ? 0.5 : 0)],
  [70, (_age, today) => (today % 30 < 8 ? 0.6 : 0)],
  [66, (age) => (age < 2 ? 0.5 : 0)],
  [40, () => 0.07],
  [4, () => 0],
];
const neverCome = habits.length - 1;
/** The accounts that the office has closed, by the numbers of their owners. */
const closed: ReadonlySet<number> = new Set([41, 207, 480]);

const firstNames = [
  'مریم',
  'علی',
  'زهرا',
  'رضا',
  'فاطمه',
  'حسین',
  'سارا',
  'امیر',
  'نرگس',
  'محمد',
  'لیلا',
  'مهدی',
  'الهام',
  'پویا',
  'نیلوفر',
  'آرش',
  'شیرین',
  'کاوه',
  'مینا',
  'بابک',
];
const lastNames = [
  'احمدی',
  'محمدی',
  'حسینی',
  'کریمی',
  'موسوی',
  'رضایی',
  'جعفری',
  'صادقی',
  'رحیمی',
  'نوری',
  'اکبری',
  'یوسفی',
  'قاسمی',
  'شریفی',
  'ملکی',
  'باقری',
  'فرهادی',
  'سلیمانی',
  'نجفی',
];
const sources = [
  'friend',
  'friend',
  'store',
  'store',
  'instagram',
  'google',
  'telegram',
  'web',
  'video',
  'ads',
  'other',
  null,
];
const devices = [
  'Mozilla/5.0 (Linux; Android 14; SM-A556E)',
  'Mozilla/5.0 (Linux; Android 13; 23021RAAEG)',
  'Mozilla/5.0 (Linux; Android 11; SM-A127F)',
];
const versions = ['1.0.54', '1.0.54', '1.0.54', '1.0.53', '1.0.52'];
/** More come in the evening. */
const hours = [7, 8, 9, 10, 12, 13, 14, 16, 18, 19, 20, 20, 21, 21, 21, 22, 22, 23];
const routes = [
  ['GET', '/app/bootstrap'],
  ['POST', '/sync/push'],
  ['POST', '/sync/pull-all'],
  ['GET', '/daraei/price-board'],
  ['GET', '/notification'],
] as const;

export interface Somebody {
  readonly id: string;
  readonly number: number;
  readonly joinedAt: number;
}

/** What others add for each of them, such as questions to the assistant; runs inside a transaction. */
export type Share = (db: Database, somebody: Somebody, after: number, until: number) => void;
const shares: readonly Share[] = [visits, ticketsOf, answersOf];

const together = 40;

/**
 * Brings their lives up to now, some at a time, so that nobody waits for it.
 * @returns `stop` ends it early, and the next start goes on
 */
export function startPopulation(db: Database): { readonly done: Promise<void>; readonly stop: () => void } {
  let isOver = false;
  const live = async () => {
    const until = Date.now();
    const since = sinceWhen(db, until);
    for (let first = 0; joinedAt(since, first) <= until; first += together) {
      await new Promise((resolve) => setImmediate(resolve));
      if (isOver) return;
      db.transaction(() => {
        for (let number = first; number < first + together; number++)
          liveOn(db, number, joinedAt(since, number), until);
      });
    }
    db.transaction(() => noteNeighbours(db, until));
  };
  const stop = () => {
    isOver = true;
  };
  const complain = (error: unknown) =>
    console.error('The people of the office could not be brought up to date:', error);
  return { done: live().catch(complain), stop };
}

const setting = 'population';

function sinceWhen(db: Database, now: number): number {
  const kept = findSetting(db, everybody, setting)?.value;
  if (typeof kept === 'number') return kept;
  const since = now - threeYears;
  writeSetting(db, everybody, setting, since);
  return since;
}

/** More and more join; whoever comes after the first 600 does so in the days after the first start. */
const joinedAt = (since: number, number: number) => since + threeYears * ((number + 0.5) / size) ** 0.7;

function liveOn(db: Database, number: number, joined: number, until: number) {
  if (joined > until) return;
  const id = idOf('population', String(number));
  if (!findPerson(db, id) && !join(db, id, number, joined)) return;
  const after = Date.parse(lastSeen(db, id) ?? '') || joined - 1;
  for (const share of shares) share(db, { id, number, joinedAt: joined }, after, until);
}

/** False when the number belongs to somebody else. */
function join(db: Database, id: string, number: number, joined: number): boolean {
  const chance = new Chance(number);
  const isNew = register(db, {
    id,
    mobile: `0990${1_000_000 + ((number * 13_337) % 9_000_000)}`,
    firstName: chance.pick(firstNames),
    lastName: chance.pick(lastNames),
    role: 'member',
    source: chance.pick(sources),
    createdAt: new Date(joined).toISOString(),
  });
  if (isNew && closed.has(number)) editPerson(db, id, { enabled: false });
  return isNew;
}

/** Whoever lives in a demo household has used the app, also before anybody signs in as one of them here. */
function noteNeighbours(db: Database, now: number) {
  const strangers = db.sql.all`
    SELECT id FROM person WHERE mobile LIKE '09120000%' AND id NOT IN (SELECT personId FROM visit)`;
  const call = { method: 'POST', route: '/sync/push', status: 200, ms: 5, ip: '', platform: 'android' };
  for (const { id } of strangers) {
    countCall(db, {
      ...call,
      at: new Date(now - day),
      personId: String(id),
      device: devices[0]!,
      version: versions[0]!,
    });
  }
}

/** Numbers that follow each other live differently; of the first 600 exactly so many in each way. */
function habitOf(number: number): number {
  let place = (number * 271) % size;
  return habits.findIndex(([people]) => {
    place -= people;
    return place < 0;
  });
}

function visits(db: Database, { id: personId, number, joinedAt: joined }: Somebody, after: number, until: number) {
  const habit = habitOf(number);
  if (habit === neverCome) return;
  const [, comes] = habits[habit]!;
  const own = new Chance(number);
  const [device, version] = [own.pick(devices), own.pick(versions)];
  const firstDay = Math.floor(joined / day);
  const from = Math.max(Math.floor(after / day), Math.floor(until / day) - rememberedDays);
  const days = Array.from({ length: Math.floor(until / day) - from + 1 }, (_, index) => from + index);
  for (const today of firstDay < from && after < joined ? [firstDay, ...days] : days) {
    const chance = new Chance(number * 100_003 + today);
    const age = today - firstDay;
    if (age < 0 || (age > 0 && !chance.happens(comes(age, today + number)))) continue;
    const start = new Date(today * day);
    start.setHours(chance.pick(hours), Math.floor(chance.between(0, 59)));
    const at = age === 0 ? Math.max(+start, joined) : +start;
    if (at <= after || at > until) continue;
    const isRecent = at > until - callsOfDays * day;
    for (const [place, [method, route]] of (isRecent ? routes : routes.slice(1, 2)).entries()) {
      const ms = Math.round(chance.between(2, 40));
      const status = chance.happens(0.004) ? 500 : 200;
      const moment = new Date(at + place * 900);
      const call = { at: moment, personId, method, route, status, ms, ip: '', device, platform: 'android', version };
      if (isRecent) keepCall(db, call);
      else countCall(db, call);
    }
  }
}
