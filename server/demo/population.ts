// The people whom the office sees beside the demo household: light accounts that come and go as people do, counted from the
// same tables as everybody else. Their lives follow from their number alone, so that they go on wherever they stopped.

import { Chance } from '#core/model/chance.ts';
import { dayMs, dayNumber } from '#core/model/day-number.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { coverFrom } from '#server/features/analytics/index.ts';
import { lastSeen } from '#server/http/calls.ts';
import { editPerson, findPerson, register } from '#server/people/people.ts';
import { noteCounted } from '#server/store/counted.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { everybody } from '#server/store/records.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';
import { provideCampaign } from './campaigns.ts';
import { livingNextDoor } from './neighbours.ts';
import { providePlans, purchasesOf } from './purchases.ts';
import { questionsOf } from './questions.ts';
import { answersOf } from './ratings.ts';
import { quietOnes, recordsOf, reportsOf } from './recording.ts';
import { ticketsOf } from './support.ts';
import { countOtherRoutes, recallVisits, rememberedSince, visits } from './visits.ts';

const size = 600;
const threeYears = 3 * 365 * dayMs;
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
export interface Somebody {
  readonly id: string;
  readonly number: number;
  readonly joinedAt: number;
}

/** What others add for each of them, such as questions to the assistant; runs inside a transaction. */
export type Share = (db: Database, somebody: Somebody, after: number, until: number) => void;
const shares: readonly Share[] = [recordsOf, reportsOf, quietOnes, purchasesOf, ticketsOf, answersOf, questionsOf];

const together = 10;

/**
 * Brings their lives up to now, some at a time, so that nobody waits for it.
 * @returns `stop` ends it early, and the next start goes on
 */
export function startPopulation(db: Database): { readonly done: Promise<void>; readonly stop: () => void } {
  let isOver = false;
  const live = async () => {
    const until = Date.now();
    const since = sinceWhen(db, until);
    const isRemembered = findSetting(db, everybody, remembered) !== undefined;
    providePlans(db);
    for (let first = 0; joinedAt(since, first) <= until; first += together) {
      await new Promise((resolve) => setImmediate(resolve));
      if (isOver) return;
      db.transaction(() => {
        for (let number = first; number < first + together; number++)
          liveOn(db, number, joinedAt(since, number), until, isRemembered);
      });
    }
    db.transaction(() => {
      livingNextDoor(db, until);
      countOtherRoutes(db, until);
      if (isRemembered) return;
      coverFrom(db, dayNumber(rememberedSince(until)));
      writeSetting(db, everybody, remembered, until);
    });
    // Whoever looked at the reports meanwhile reads them anew.
    noteCounted(db, isoDateText(rememberedSince(until)));
    await provideCampaign(db, until);
  };
  const stop = () => {
    isOver = true;
  };
  const complain = (error: unknown) =>
    console.error('The people of the office could not be brought up to date:', error);
  return { done: live().catch(complain), stop };
}

const setting = 'population';
/** Set once what people did in the last 400 days is there: a data folder of before knew less of them. */
const remembered = 'population-remembered';

function sinceWhen(db: Database, now: number): number {
  const kept = findSetting(db, everybody, setting)?.value;
  if (typeof kept === 'number') return kept;
  const since = now - threeYears;
  writeSetting(db, everybody, setting, since);
  return since;
}

/** More and more join; whoever comes after the first 600 does so in the days after the first start. */
const joinedAt = (since: number, number: number) => since + threeYears * ((number + 0.5) / size) ** 0.7;

function liveOn(db: Database, number: number, joined: number, until: number, isRemembered: boolean) {
  if (joined > until) return;
  const id = idOf('population', String(number));
  if (!findPerson(db, id) && !join(db, id, number, joined)) return;
  const after = Date.parse(lastSeen(db, id) ?? '') || joined - 1;
  const somebody = { id, number, joinedAt: joined };
  visits(db, somebody, after, until);
  if (!isRemembered) recallVisits(db, somebody, until);
  for (const share of shares) share(db, somebody, isRemembered ? after : joined - 1, until);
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
