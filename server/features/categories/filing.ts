// How a household files its transactions under categories: what belongs where by its title, and what strayed.
import { dayMs } from '#core/model/day-number.ts';
import { saysNothing } from '#core/model/insights/spending.ts';
import { expenseMiscCategoryId, incomeMiscCategoryId } from '#core/model/misc-category.ts';
import { normalizePatternTitle } from '#core/model/search-text.ts';
import type { Database } from '#server/store/database.ts';
import { listRecords } from '#server/store/records.ts';

/** So many under one title make a habit. */
const habit = 3;

interface Filed {
  readonly id: string;
  readonly type: string;
  /** As the person wrote it. */
  readonly words: string;
  /** The same for all ways of writing it. */
  readonly title: string;
  /**
   * Empty when there is none, so that looking it up among the categories finds nothing. It may
   * also name a category that is no longer listed.
   */
  readonly categoryId: string;
}

interface Category {
  readonly id: string;
  readonly name: string;
  readonly type: string;
  readonly parentId: string | undefined;
  readonly isMisc: boolean;
}

/**
 * A picture of one moment: the homes are worked out once in filingOf, and later changes to the
 * records don't show. `homeOf` takes a title as written or already normalized, and relies on
 * normalizing twice giving the same.
 */
export interface Filing {
  readonly categories: ReadonlyMap<string, Category>;
  readonly transactions: readonly Filed[];
  /** The category that holds most transactions of a type and title. */
  homeOf(type: string, title: string): string | undefined;
}

/**
 * Reads the last `days` days up to now; what is dated ahead is left out, and so are transactions
 * of type "enteghal". Dates are compared as text, which holds only while `tarikh` has the same ISO
 * form as the bounds.
 */
export function filingOf(db: Database, owner: string, days: number): Filing {
  const categories = new Map(
    listRecords(db, owner, 'transaction-category').map(({ id, doc }) => {
      const { name, type, parentId, templateId } = doc as Record<string, string>;
      const isMisc = templateId === expenseMiscCategoryId || templateId === incomeMiscCategoryId;
      return [id, { id, name: name ?? '', type: type ?? '', parentId, isMisc }];
    }),
  );
  const since = new Date(Date.now() - days * dayMs).toISOString();
  const transactions = db.sql.all`
    SELECT id, doc ->> 'transactionType' AS type, doc ->> 'description' AS title, doc ->> 'categoryId' AS categoryId
    FROM record WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL
      AND doc ->> 'tarikh' BETWEEN ${since} AND ${new Date().toISOString()}
      AND doc ->> 'transactionType' <> 'enteghal'`.map((row) => ({
    id: row.id as string,
    type: row.type as string,
    words: ((row.title as string | null) ?? '').trim(),
    title: normalizePatternTitle(row.title as string | null),
    categoryId: (row.categoryId as string | null) ?? '',
  }));
  const shelves = Object.groupBy(transactions, ({ type, title }) => `${type} ${title}`);
  const homes = new Map(
    Object.entries(shelves).map(([shelf, filed]) => [shelf, homeAmong(filed!, categories)] as const),
  );
  return { categories, transactions, homeOf: (type, title) => homes.get(`${type} ${normalizePatternTitle(title)}`) };
}

/**
 * Only transactions in a present category other than the miscellaneous ones have a say. The winner
 * needs at least three of them and more than half: with 3 in bread, 2 in fun and 4 in misc, bread
 * wins by 3 of 5, but 3 against 3 gives no home.
 */
function homeAmong(filed: readonly Filed[], categories: ReadonlyMap<string, Category>): string | undefined {
  // All transactions without a title share one shelf, though they have nothing in common.
  if (!filed[0]!.title) return;
  const settled = filed.filter(({ categoryId }) => categories.get(categoryId)?.isMisc === false);
  const counts = Object.entries(Object.groupBy(settled, ({ categoryId }) => categoryId));
  const [id, held = []] = counts.sort(([, a], [, b]) => b!.length - a!.length)[0] ?? [];
  return held.length >= habit && held.length > settled.length / 2 ? id : undefined;
}

export interface Accuracy {
  readonly score: number;
  readonly reasons: readonly { readonly code: string; readonly count: number; readonly pct: number }[];
}

/**
 * How completely the last three months are filed; too few transactions say nothing.
 * @param explained by a cheque, a debt or another record: they need no category that tells what they were for
 */
export function accuracyOf(
  { categories, transactions, homeOf }: Filing,
  explained: Pick<ReadonlySet<string>, 'has'>,
): Accuracy | undefined {
  // Explained transactions stay in the total, so they dilute the faults of the others.
  const total = transactions.length;
  if (total < 10) return;
  const counts = { uncategorised: 0, misc: 0, inconsistent: 0 };
  for (const { id, type, title, categoryId } of transactions) {
    const home = homeOf(type, title);
    const category = categories.get(categoryId);
    // Being explained excuses only a missing or miscellaneous category. Whatever was filed in a
    // real one is still compared with its home.
    if (explained.has(id) && category?.isMisc !== false) continue;
    if (!category) counts.uncategorised++;
    else if (category.isMisc) counts.misc++;
    else if (home && home !== categoryId) counts.inconsistent++;
  }
  const share = (count: number) => Math.round((count * 100) / total);
  const reasons = Object.entries(counts)
    .filter(([, count]) => count > 0)
    .map(([code, count]) => ({ code, count, pct: share(count) }))
    .sort((a, b) => b.count - a.count);
  // Rounded from the sum and not from the single shares: one fault of each sort among 12 shows 8
  // percent three times, yet the score is 75 and not 76.
  return { score: 100 - share(reasons.reduce((sum, { count }) => sum + count, 0)), reasons };
}

/** What would tidy the categories: strays sent home, and a subcategory for what is bought again and again. */
export function suggestionsFor({ categories, transactions, homeOf }: Filing) {
  const parents = new Set([...categories.values()].map(({ parentId }) => parentId));
  // Split by category too, unlike the shelves in filingOf, so that the strays of a title form a
  // group apart from those at home. Each group leads to one suggestion at most.
  const groups = Object.groupBy(transactions, ({ type, title, categoryId }) => `${type} ${title} ${categoryId}`);
  const suggestions = Object.values(groups).flatMap((group) => {
    const { type, words, title, categoryId } = group![0]!;
    const category = categories.get(categoryId);
    if (!category || title.length < 3 || saysNothing.test(title)) return [];
    const found = { categoryId, categoryName: category.name, keyword: words, count: group!.length };
    const txIds = group!.map(({ id }) => id);
    const target = categories.get(homeOf(type, title) ?? '');
    // Comes before the subcategory, since what belongs elsewhere should not get a new place here.
    // It also takes transactions out of a miscellaneous category once their title has a home.
    if (target && target.id !== categoryId) {
      return [{ kind: 'move', ...found, targetCategoryId: target.id, targetCategoryName: target.name, txIds }];
    }
    // Takes six under one title, in a category that already has subcategories or is miscellaneous.
    // One that has a parent itself is left out, so no third level is proposed. Six coffees in
    // "food" with "bread" below it are enough, five are not.
    const isWorthIt = group!.length >= 2 * habit && !category.parentId && (parents.has(categoryId) || category.isMisc);
    return isWorthIt ? [{ kind: 'subcategory', ...found, txIds }] : [];
  });
  // The largest groups come first, so the cut at ten drops those that would tidy least.
  return suggestions.sort((a, b) => b.count - a.count).slice(0, 10);
}
