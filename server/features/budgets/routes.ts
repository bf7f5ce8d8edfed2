// Budgets: what a household lets its categories cost, month by month.
import type { FastifyRequest } from 'fastify';
import { budgetRow } from '#core/model/budgets/budget.ts';
import { BudgetTerms, termsOf } from '#core/model/budgets/terms.ts';
import { everYm, monthOfYm, ymOf } from '#core/model/budgets/year-month.ts';
import { newId } from '#core/model/ids.ts';
import { addMonths, yearMonthOf } from '#core/model/jalali.ts';
import { docOf, textOf, wholeOrZero } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { notFound, Refusal, unreadable } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { amountOrNull } from '#server/store/amounts.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, findRecord, findStored, writeRecord } from '#server/store/records.ts';
import { type BudgetPlan, budgetsInMonth, capIn, clash, kind, planOf, plansOf, savePlan, withCap } from './budgets.ts';

/**
 * Writes go through change, and reads through plansOf, so that budgets show under the category
 * that now stands for theirs. Input is checked before the transaction opens, except in copy, where
 * looking for clashes and writing must happen together.
 */
export const budgetRoutes: Routes = (app, { db, realtime }) => {
  /** Carries the change out, and tells the other devices. */
  function change<T>({ person, sessionId }: FastifyRequest, work: () => T): T {
    // The message goes out after the transaction has returned, so work that throws tells nobody.
    const result = db.transaction(work);
    realtime.tell(person.id, 'notification.table', { tableName: kind }, sessionId);
    return result;
  }

  app.get('/transaction-budget', ({ person, query }) => {
    requirePermission(person, 'transaction_list');
    // A missing or impossible month falls back to the current one instead of being refused.
    const month = monthIn(docOf(query), 'shamsiYear', 'shamsiMonth') ?? ymOf(yearMonthOf(Date.now()));
    return { data: budgetsInMonth(db, person.id, monthOfYm(month)).map(budgetRow) };
  });

  app.get<ById>('/transaction-budget/:id/history', ({ person, params }) => {
    requirePermission(person, 'transaction_list');
    return { data: historyOf(findPlan(db, person.id, params.id)) };
  });

  app.post('/transaction-budget', (request) => {
    const { person, body } = request;
    requirePermission(person, 'transaction_create');
    const sent = docOf(body);
    // The operation names the budget: after a lost answer the same form, perhaps mended meanwhile, makes no second one.
    const plan = readPlan(db, person.id, textOf(sent.opId) || newId(), sent, everYm);
    // When opId repeats, readPlan lets the plan through because clash ignores equal ids, and this
    // write replaces the earlier one.
    change(request, () => savePlan(db, person.id, plan));
    return { data: {} };
  });

  app.post<ById>('/transaction-budget/edit/:id', (request) => {
    const { person, params, body } = request;
    requirePermission(person, 'transaction_update');
    const opened = findPlan(db, person.id, params.id);
    const sent = docOf(body);
    // The base is the cap of the month that the person was looking at. With 1,000,000 now and
    // 1,200,000 from next month, an edit opened on next month starts from 1,200,000.
    const terms = edited(BudgetTerms, termsIn(opened, monthInView(sent)), sent);
    // The result has a single cap, so an edit replaces the whole series, scheduled caps included.
    // Without a start month in the terms, the budget keeps its first one.
    const plan = readPlan(db, person.id, opened.id, terms, opened.caps[0]!.from);
    change(request, () => savePlan(db, person.id, plan));
    return { data: {} };
  });

  app.post<ById>('/transaction-budget/:id/schedule', (request) => {
    const { person, params, body } = request;
    requirePermission(person, 'transaction_update');
    const plan = findPlan(db, person.id, params.id);
    const sent = docOf(body);
    const from = monthIn(sent, 'fromYear', 'fromMonth');
    // The month must lie within the budget. This also keeps the first cap's start in place,
    // because withCap drops only caps from this month on.
    if (!from || !capIn(plan, from)) throw unreadable(422);
    const terms = edited(BudgetTerms, termsIn(plan, from), sent);
    const next = withCap(plan, { from, amount: capAmount(terms), isActive: terms.isActive });
    change(request, () => savePlan(db, person.id, next));
    return { data: {} };
  });

  app.post<ById>('/transaction-budget/delete/:id', (request) => {
    const { person, params } = request;
    requirePermission(person, 'transaction_delete');
    // findStored also finds deleted records, so a repeated delete succeeds without another write
    // or message, while an unknown id is not found.
    const found = findStored(db, person.id, kind, params.id);
    if (!found) throw notFound;
    if (!found.deletedAt) {
      // The doc is kept on deletion because replacedBy still reads the category and currency from
      // it.
      change(request, () => writeRecord(db, person.id, kind, found.id, { doc: found.doc, deleted: true }));
    }
    return { data: {} };
  });

  app.post('/transaction-budget/copy', (request) => {
    const { person, body } = request;
    requirePermission(person, 'transaction_create');
    const sent = docOf(body);
    const from = monthIn(sent, 'fromYear', 'fromMonth');
    const to = monthIn(sent, 'toYear', 'toMonth');
    if (!from || !to) throw unreadable(422);
    return { data: change(request, () => copyCaps(db, person.id, from, to)) };
  });
};

/** Undefined for what is no month. */
function monthIn(sent: Doc, yearField: string, monthField: string): number | undefined {
  const [year, month] = [wholeOrZero(sent[yearField]), wholeOrZero(sent[monthField])];
  // Both fields must be in range, so a zero in either gives undefined. The result is one number
  // that sorts by time, which the comparisons of from and until rely on.
  return year >= 1300 && year < 1500 && month >= 1 && month <= 12 ? ymOf({ year, month }) : undefined;
}

/**
 * The record lookup decides whether the budget exists. plansOf leaves out a plan whose category is
 * gone or whose new category has a clashing budget; the stored plan is then used as it is.
 */
function findPlan(db: Database, owner: string, planId: string): BudgetPlan {
  const found = findRecord(db, owner, kind, planId);
  if (!found) throw notFound;
  // Its category may have been replaced since.
  return plansOf(db, owner).find(({ id }) => id === found.id) ?? planOf(found);
}

const monthInView = (sent: Doc) => monthIn(sent, 'fromYear', 'fromMonth') ?? ymOf(yearMonthOf(Date.now()));

/** What a person who looks at that month sees of the budget. */
function termsIn(plan: BudgetPlan, month: number): BudgetTerms {
  const { caps, until, ...rest } = plan;
  // Outside the budget's months no cap is in force, so the first one stands in. There is at least
  // one.
  const { amount, isActive } = capIn(plan, month) ?? caps[0]!;
  return termsOf({ ...rest, amount, isActive, effectiveFromYm: caps[0]!.from, effectiveToYm: until });
}

function capAmount({ amount: sent }: Doc): number {
  // An amount that can't be read becomes zero and gets the same refusal as zero or less.
  const amount = amountOrNull(sent) ?? 0;
  if (amount <= 0) throw noCap;
  return amount;
}

/** What the form sent, as one cap for all months. */
function readPlan(db: Database, owner: string, id: string, sent: Doc, usualStart: number): BudgetPlan {
  const categoryId = textOf(sent.categoryId);
  const currencyId = textOf(sent.currencyId);
  const category = findRecord(db, owner, 'transaction-category', categoryId);
  const from = monthIn(sent, 'effectiveFromYear', 'effectiveFromMonth') ?? usualStart;
  const until = monthIn(sent, 'effectiveToYear', 'effectiveToMonth') ?? null;
  // Only expense categories can be capped. Currencies are looked up under the shared owner, not
  // the person's own records.
  const isKnown = category?.doc.type === 'hazine' && findRecord(db, everybody, 'currency', currencyId);
  // An end equal to the start passes and makes a budget of one month.
  if (!isKnown || (until !== null && until < from)) throw unreadable(422);
  const caps = [{ from, amount: capAmount(sent), isActive: sent.isActive !== false }];
  const plan = { id, categoryId, currencyId, caps, until };
  if (plansOf(db, owner).some((other) => clash(plan, other))) throw alreadyCapped;
  return plan;
}

/** Each cap with the months for which it holds. */
function historyOf({ caps, until }: BudgetPlan): Doc[] {
  const now = ymOf(yearMonthOf(Date.now()));
  // Caps are sorted by start, so the last one that has begun is the present one. Before the first
  // begins there is none, and no row is current.
  const present = caps.findLast(({ from }) => from <= now);
  return caps.map((cap, index) => {
    const next = caps[index + 1];
    const { from, amount, isActive } = cap;
    return {
      amount,
      isActive,
      effectiveFromYm: from,
      effectiveToYm: next ? ymOf(addMonths(monthOfYm(next.from), -1)) : until,
      isCurrent: cap === present,
    };
  });
}

/** Budgets that ended with one month are made again for another, and for that one only. */
function copyCaps(db: Database, owner: string, from: number, to: number) {
  const result = { copied: 0, skipped: 0 };
  for (const plan of plansOf(db, owner)) {
    const cap = capIn(plan, from);
    // A budget with no cap in that month, or a paused one, counts as neither copied nor skipped.
    if (!cap?.isActive) continue;
    const copy = { ...plan, id: newId(), caps: [{ ...cap, from: to }], until: to };
    // The plans are read anew each time so that copies just written count as well. The outer loop
    // keeps its first list and never copies a copy.
    if (plansOf(db, owner).some((other) => clash(copy, other))) result.skipped++;
    else {
      savePlan(db, owner, copy);
      result.copied++;
    }
  }
  return result;
}

const noCap = new Refusal(422, (t) =>
  t('سقف بودجه باید بیشتر از صفر باشد.', 'The limit must be more than zero.', 'يجب أن يكون سقف الميزانية أكبر من صفر.'),
);
/**
 * Thrown only by readPlan; copying meets the same clash but counts it as skipped.
 */
const alreadyCapped = new Refusal(422, (t) =>
  t(
    'این دسته در همین ماه‌ها بودجه دارد؛ همان را ویرایش کن.',
    'This category already has a budget in these months. Edit that one instead.',
    'لهذه الفئة ميزانية في هذه الأشهر بالفعل؛ عدّلها بدلًا من ذلك.',
  ),
);
