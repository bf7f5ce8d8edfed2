// What the household could do next, from what its books tell today. What was proposed before stays to be read, with what
// became of it.

import type { Insight } from '#core/model/insights/insight.ts';
import { insightSentence } from '#core/model/insights/sentence.ts';
import { addMonths, formatJalaliMonthYear, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { totalsOf } from '#core/model/totals.ts';
import { insightsOf } from '#server/features/insights/insights.ts';
import { type Basis, basisOf } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { marketBrief } from './market-brief.ts';
import { amountsIn } from './tools/spending.ts';

interface Suggestion {
  /** The same for as long as it is the same advice. */
  readonly key: string;
  readonly domain: string;
  readonly action: Doc;
}

interface Way {
  readonly domain: string;
  readonly route: string;
  readonly cta: TextTriple;
}

const way = (domain: string, route: string, ...cta: TextTriple): Way => ({ domain, route, cta });
const spending = way('tx', '/app/reports', 'دیدن گزارش', 'See the report', 'عرض التقرير');

/** By the first word of an insight's code. */
const ways: Readonly<Record<string, Way>> = {
  budget: way('budget', '/app/budgets', 'دیدن بودجه‌ها', 'See the budgets', 'عرض الميزانيات'),
  cash: way('tx', '/app/calendar', 'دیدن سررسیدها', 'See what is due', 'عرض الاستحقاقات'),
  debt: way('aghsat', '/app/aghsat', 'دیدن اقساط', 'See the installments', 'عرض الأقساط'),
  goal: way('hadaf', '/app/hadaf', 'دیدن هدف', 'See the goal', 'عرض الهدف'),
  asset: way('daraei', '/app/daraei', 'دیدن دارایی‌ها', 'See the assets', 'عرض الأصول'),
  wealth: way('daraei', '/app/daraei', 'دیدن دارایی‌ها', 'See the assets', 'عرض الأصول'),
  recurring: way('tx', '/app/recurring', 'دیدن تکراری‌ها', 'See what recurs', 'عرض المتكررات'),
  data: way('tx', '/app/transactions/tidy', 'مرتب کن', 'Tidy up', 'رتّبها'),
  tx: way('tx', '/app/transactions/tidy', 'مرتب کن', 'Tidy up', 'رتّبها'),
  week: way('tx', '/app/checkin', 'چکاپ هفتگی', 'Weekly check-in', 'الفحص الأسبوعي'),
};

function fromInsight({ t, money, language }: Basis, insight: Insight): Suggestion | undefined {
  const { code, params, textKey, dedupKey, fact, action, evidence = [] } = insight;
  const say = (key: string) => insightSentence(key, params, { money, language });
  const title = say(textKey ?? `ins.${code}`);
  if (!title) return;
  const { domain, route, cta } = memberOf<Way>(ways, code.split('.')[0]!) ?? spending;
  const goal = evidence.find((line) => line.startsWith('hadaf:'))?.slice('hadaf:'.length);
  return {
    key: [dedupKey ?? code, fact.period ?? ''].join('|'),
    domain,
    action: {
      id: code,
      class: code,
      title,
      body: (action?.label && say(action.label)) || '',
      cta: t(...cta),
      route: goal ? `/app/hadaf/${encodeURIComponent(goal)}` : route,
      surface: code === 'week.summary' ? 'story.week' : 'now',
    },
  };
}

/** How the last whole month went. */
function ofLastMonth(basis: Basis): Suggestion | undefined {
  const { t, money, now, db, owner, language } = basis;
  const month = addMonths(yearMonthOf(now), -1);
  const start = jalaliMonthStart(month);
  const transactions = transactionsBetween(db, owner, start, jalaliMonthStart(addMonths(month, 1)));
  const { income, expense, count } = totalsOf(transactions, amountsIn(basis));
  if (count === 0) return;
  const name = formatJalaliMonthYear(month, language);
  const [came, went] = [money.ofRials(income), money.ofRials(expense)];
  return {
    key: `month.story|${month.year}-${month.month}`,
    domain: 'tx',
    action: {
      id: 'month.story',
      class: 'story.month',
      title: t(
        `${name}: ${came} درآمد و ${went} خرج داشتی.`,
        `${name}: ${came} came in and ${went} went out.`,
        `${name}: دخل ${came} وخرج ${went}.`,
      ),
      body: '',
      cta: t('داستان ماه', 'Story of the month', 'قصة الشهر'),
      route: '/app/reports?tab=narrative&range=month',
      surface: 'story.month',
    },
  };
}

function ofMarket(basis: Basis): Suggestion {
  const { t, now } = basis;
  const { year, month } = yearMonthOf(now);
  return {
    key: `asset.brief|${year}-${month}`,
    domain: 'daraei',
    action: {
      id: 'asset.brief',
      class: 'asset.brief',
      title: t('بازار این ماه', 'This month’s market', 'سوق هذا الشهر'),
      body: '',
      cta: t('نمای بازار', 'Market view', 'عرض السوق'),
      route: '/app/price-board',
      surface: 'assets',
      payload: marketBrief(basis),
    },
  };
}

/** Works out what holds now. What held before and does no more is done, or was meant for a time that has passed. */
export function renewSuggestions(db: Database, person: Person, now = Date.now()): readonly Suggestion[] {
  const basis = basisOf(db, person, now);
  const found = [
    ...insightsOf(basis, now).insights.map((insight) => fromInsight(basis, insight)),
    ofLastMonth(basis),
    ofMarket(basis),
  ].filter((suggestion) => suggestion !== undefined);
  const at = new Date(now).toISOString();
  const sameAs = (key: string) => key.split('|')[0];
  const present = new Set(found.map(({ key }) => key));
  const subjects = new Set(found.map(({ key }) => sameAs(key)));
  db.transaction(() => {
    const open = db.sql.all`SELECT key FROM assistantSuggestion WHERE personId = ${person.id} AND status = 'open'`;
    for (const { key } of open as { key: string }[]) {
      if (present.has(key)) continue;
      const status = subjects.has(sameAs(key)) ? 'expired' : 'done';
      db.sql.run`UPDATE assistantSuggestion SET status = ${status} WHERE personId = ${person.id} AND key = ${key}`;
    }
    // What matters most is written last, and so read first.
    for (const { key, domain, action } of found.toReversed()) {
      db.sql.run`
        INSERT INTO assistantSuggestion (personId, key, at, status, domain, action)
        VALUES (${person.id}, ${key}, ${at}, 'open', ${domain}, ${JSON.stringify({ ...action, ref: key })})
        ON CONFLICT (personId, key) DO UPDATE SET status = 'open', action = excluded.action`;
    }
  });
  return found;
}

/** The newest first; the cursor is the number of the last one that was read. */
export function suggestionsBefore({ sql }: Database, personId: string, cursor: number, limit: number) {
  const rows = sql.all`
    SELECT number, at, status, domain, action FROM assistantSuggestion
    WHERE personId = ${personId} AND number < ${cursor} ORDER BY number DESC LIMIT ${limit + 1}` as {
    readonly number: number;
    readonly at: string;
    readonly status: string;
    readonly domain: string;
    readonly action: string;
  }[];
  const shown = rows.slice(0, limit);
  return {
    items: shown.map(({ at, status, domain, action }) => ({ at, status, domain, action: JSON.parse(action) as Doc })),
    nextCursor: rows.length > limit ? String(shown.at(-1)!.number) : '',
  };
}

/** What one can act on right now. */
export const actionsNow = (found: readonly Suggestion[]): readonly Doc[] =>
  found.filter(({ action }) => action.surface === 'now').map(({ key, action }) => ({ ...action, ref: key }));
