// What the app reports of its own use: whether its insights helped, and which modules bring people back.
import { docOf, textOf } from '#core/model/json.ts';
import { medianOf } from '#core/model/median.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from '#server/store/database.ts';
import { dayOf, isoDay, startOf } from './hours.ts';
import { percentOf } from './period.ts';
import { cameIn, countOf, type User } from './users.ts';

/**
 * The keys are event names as counted in eventUse, the values the fields of the answer. The zeros
 * in insights name the same fields, so a new event needs its zero there, or it is missing from
 * insights that never had it.
 */
const actions = {
  action_shown: 'shown',
  action_opened: 'opened',
  action_tapped: 'ctaTapped',
  insight_asked: 'askedAssistant',
  action_dismissed: 'dismissed',
} as const;
type Counted = (typeof actions)[keyof typeof actions];

/** From so many votes on, and with more than so many percent down, an insight is bad. */
const [fewestVotes, mostDown] = [20, 30];

/** The same advice of another week or month is no other advice. */
const withoutDate = (code: string) => code.replace(/ [\d-]+$/, '');

/**
 * Joins two sources by code without its date: the hourly counters of eventUse and the votes in
 * telemetry. A code known to just one of them still gets a row.
 */
export function insights({ sql }: Database, days: number, today: number): readonly Doc[] {
  // Today is one of the days: with 7 days and today 100 the first is 94.
  const first = today - days + 1;
  const since = startOf(first).toISOString();
  const found = new Map<string, Partial<Record<Counted, number>>>();
  const codes = new Set<string>();
  for (const [event, counted] of Object.entries(actions)) {
    for (const row of sql.all`
      SELECT code, sum(count) AS count FROM eventUse
      WHERE name = ${event} AND hour >= ${first * 24} AND code <> '' GROUP BY code`) {
      // Several rows can end up under one code here: "x 2026-11" with 4 and "x 2026-12" with 6
      // both become "x". So the count is added to what is there, giving 10, and the spread keeps
      // the counts of the other events.
      const code = withoutDate(String(row.code));
      const known = found.get(code);
      codes.add(code);
      found.set(code, { ...known, [counted]: (known?.[counted] ?? 0) + Number(row.count) });
    }
  }
  const votes = lastVotes(sql, since);
  for (const { code } of votes) codes.add(code);
  return [...codes].sort().map((code) => {
    const given = votes.filter((vote) => vote.code === code);
    const [up, down] = ['up', 'down'].map((vote) => countOf(given, (one) => one.vote === vote)) as [number, number];
    // A down vote without a reason is left out, so the reasons can add up to less than down.
    const reasons = Map.groupBy(
      given.filter(({ vote, reason }) => vote === 'down' && reason),
      ({ reason }) => reason,
    );
    // The zeros have to stand before the spread, which overwrites those that were counted and adds
    // nothing for a code that has votes alone. Of 20 votes, 7 down are 35 percent and bad; 6 down
    // are exactly 30 and not bad; 19 votes are never enough.
    return {
      code,
      shown: 0,
      opened: 0,
      ctaTapped: 0,
      askedAssistant: 0,
      dismissed: 0,
      ...found.get(code),
      up,
      down,
      downReasons: Object.fromEntries([...reasons].map(([reason, all]) => [reason, all.length])),
      bad: up + down >= fewestVotes && percentOf(down, up + down) > mostDown,
    };
  });
}

/** People change their minds, and give their reason after the vote: what they said last of each insight counts. */
function lastVotes(sql: Database['sql'], since: string) {
  const votes = new Map<string, { code: string; vote: string; reason: string }>();
  for (const { sender, doc } of sql.all`
    SELECT sender, doc FROM telemetry
    WHERE kind = 'event' AND doc ->> 'name' = 'insight_feedback' AND receivedAt >= ${since} ORDER BY number`) {
    const { code, ref, surface, vote, reason } = docOf(docOf(JSON.parse(String(doc))).props);
    if (textOf(code) === '') continue;
    // Rows come in order of number, so a later vote replaces the earlier one under the same key.
    // The key holds the code with its date: votes on the same advice in two months stay two votes,
    // though both are returned under one code.
    votes.set([sender, code, ref, surface].join('|'), {
      code: withoutDate(textOf(code)),
      vote: textOf(vote),
      reason: textOf(reason),
    });
  }
  return [...votes.values()];
}

/** The modules by where their screens begin. */
const modules: Readonly<Record<string, string>> = {
  '/app/transactions': 'transactions',
  '/app/bank-sms': 'bank_sms',
  '/app/budgets': 'budgets',
  '/app/hadaf': 'goals',
  '/app/aghsat': 'aghsat',
  '/app/chek': 'chek',
  '/app/daraei': 'daraei',
  '/app/dong': 'dong',
  '/app/buildings': 'building',
  '/app/payroll': 'payroll',
  '/app/recurring': 'recurring',
  '/app/reports': 'reports',
  '/app/home/varnu-stories': 'stories',
  '/app/assistant': 'assistant',
  '/app/hoshdar': 'hoshdar',
  '/app/price-board': 'price_board',
  '/app/guide': 'guide',
  '/app/calendar': 'calendar',
  '/app/talab': 'talab',
  '/app/property': 'property',
  '/app/reminders': 'reminders',
  '/app/suggestions': 'suggestions',
  '/app/categories': 'categories',
};

/** /app/aghsat/:id belongs to /app/aghsat. */
const moduleOf = (screen: string) => modules[screen.split('/', 4).join('/')] ?? modules[screen.split('/', 3).join('/')];

type Uses = ReadonlyMap<string, ReadonlyMap<string, number>>;

/** By module and person, how often its screens were opened on these days. */
async function usesBetween({ sql }: Database, first: number, last: number): Promise<Uses> {
  // Each module gets its map up front, even if nobody opens it. moduleUse relies on this when it
  // looks up a module of one span in the other.
  const uses = new Map(Object.values(modules).map((name) => [name, new Map<string, number>()]));
  for (let day = first; day <= last; day++) {
    for (const { personId, screen, views } of sql.all`
      SELECT personId, screen, views FROM screenUse WHERE day = ${isoDay(day)}`) {
      // "/app/aghsat/12" is not found by its first two names and falls back to "/app/aghsat". A
      // screen of no module finds no map and is skipped.
      const people = uses.get(moduleOf(String(screen)) ?? '');
      people?.set(String(personId), (people.get(String(personId)) ?? 0) + Number(views));
    }
    // Lets waiting requests in after every tenth day number, as the queries themselves block.
    if (day % 10 === 0) await new Promise((resolve) => setImmediate(resolve));
  }
  return uses;
}

/** The week in which it is seen whether somebody stayed begins so many days after the first visit. */
const [staysFrom, staysDays] = [30, 7];

/**
 * Works with two spans. For 30 days and today 1000, use is counted over days 971 to 1000, while
 * retention looks at people whose first visit fell on days 934 to 963.
 */
export async function moduleUse(db: Database, users: readonly User[], days: number, today: number): Promise<Doc> {
  const known = new Set(users.map(({ id }) => id));
  const present = await usesBetween(db, today - days + 1, today);
  // Leaves room for the whole week of staying: who came first on day 963 is looked for from day
  // 993 up to the start of day 1000, so nobody is judged on a week that still runs.
  const cohortTo = today - staysFrom - staysDays;
  const cohortFrom = cohortTo - days + 1;
  // Takes visits[0] as the first visit, so visits must be in order of time. Without a visit the
  // comparisons with NaN fail, and hasStayed can count on a first visit.
  const newcomers = users.filter(({ visits }) => {
    const first = dayOf(visits[0]?.hour ?? Number.NaN);
    return first >= cohortFrom && first <= cohortTo;
  });
  const early = await usesBetween(db, cohortFrom, cohortTo + staysFrom - 1);
  const hasStayed = (user: User) => {
    const from = (dayOf(user.visits[0]!.hour) + staysFrom) * 24;
    return cameIn(user, { from, to: from + staysDays * 24 });
  };
  const stayedOf = (people: readonly User[]) =>
    people.length === 0 ? null : percentOf(countOf(people, hasStayed), people.length);
  // The base of sharePct: users who opened a screen of some module in the span, not all who came.
  // One person can count in several modules, so the shares may add up to more than 100.
  const reporting = new Set(
    [...present.values()].flatMap((people) => [...people.keys()].filter((id) => known.has(id))),
  );
  return {
    cohortFrom: isoDay(cohortFrom),
    cohortTo: isoDay(cohortTo),
    activeUsers: reporting.size,
    modules: [...present].flatMap(([module, all]) => {
      const views = [...all].filter(([id]) => known.has(id)).map(([, count]) => count);
      if (views.length === 0) return [];
      const tried = early.get(module)!;
      // A median of 12 views in 30 days makes 2.8 a week. The two retention figures split the same
      // newcomers by whether they opened the module in the early span; a side without people gives
      // null, not 0.
      return {
        module,
        users: views.length,
        sharePct: percentOf(views.length, reporting.size),
        medianUsesPerWeek: (medianOf(views) / days) * 7,
        retentionUsersPct: stayedOf(newcomers.filter(({ id }) => tried.has(id))),
        retentionNonUsersPct: stayedOf(newcomers.filter(({ id }) => !tried.has(id))),
      };
    }),
  };
}
