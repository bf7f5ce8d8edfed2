// Lists as the app asks for them: filtered, sorted, a page at a time.
import { docOf, textOf, wholeOrZero } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from './database.ts';
import { filtersIn, fits } from './filters.ts';
import { entityOf, fromRow } from './records.ts';

export interface Page {
  readonly data: readonly Doc[];
  readonly total: number;
  readonly page: number;
  readonly lastPage: number;
}

const everything = 1_000_000;
const within = (least: number, value: number, most: number) => Math.min(Math.max(value, least), most);

/** What is wanted of a list, and how a page of it is given. */
export function readQuery(query: unknown) {
  const asked = docOf(query);
  const sort = textOf(asked.sort);
  const limit = within(1, wholeOrZero(asked.limit) || everything, everything);
  const page = within(1, wholeOrZero(asked.page), everything);
  const pageWith = (data: readonly Doc[], total: number): Page => ({
    data,
    total,
    page,
    lastPage: Math.max(Math.ceil(total / limit), 1),
  });
  // A filter that nobody understands lets nothing through.
  const filters = filtersIn(query);
  return { field: /\w+/.exec(sort)?.[0] ?? 'id', isDown: sort.startsWith('-'), filters, limit, page, pageWith };
}

/**
 * `query` may name filters (see filters.ts), a sort field ("-tarikh" = newest first), a page and its size; without a size
 * all come at once.
 */
export function pageOf({ sql }: Database, owner: string, kind: string, query: unknown): Page {
  const { field, isDown, filters, limit, page, pageWith } = readQuery(query);
  if (!filters) return pageWith([], 0);
  const asked = filters.length > 0 ? JSON.stringify(filters) : null;
  const { total } = sql.get`
    SELECT count(*) AS total FROM record
    WHERE owner = ${owner} AND kind = ${kind} AND deletedAt IS NULL AND (${asked} IS NULL OR fits(doc, ${asked}))` as {
    total: number;
  };
  const [path, down, offset] = [`$.${field}`, Number(isDown), (page - 1) * limit];
  // Without a wish for another order a record keeps its place when it is edited.
  const isAsMade = Number(field === 'id');
  const rows = sql.all`
    SELECT * FROM record
    WHERE owner = ${owner} AND kind = ${kind} AND deletedAt IS NULL AND (${asked} IS NULL OR fits(doc, ${asked}))
    ORDER BY iif(${down}, json_extract(doc, ${path}), NULL) DESC, iif(${down}, NULL, json_extract(doc, ${path})),
      iif(${isAsMade}, coalesce(madeAt, '') || id, NULL), iif(${down}, -seq, seq)
    LIMIT ${limit} OFFSET ${offset}`;
  const data = rows.map((row) => entityOf(fromRow(row)));
  return pageWith(data, total);
}

/** The same for what has a table of its own, and for whatever else is no record. */
export function pageIn(rows: readonly Doc[], query: unknown): Page {
  const { field, isDown, filters, limit, page, pageWith } = readQuery(query);
  const found = filters ? rows.filter((row) => fits(row, filters)) : [];
  const sorted = found.toSorted((a, b) => compare(a[field], b[field]) * (isDown ? -1 : 1));
  return pageWith(sorted.slice((page - 1) * limit, page * limit), found.length);
}

function compare(a: unknown, b: unknown): number {
  if (typeof a === 'number' && typeof b === 'number') return a - b;
  const [one, other] = [String(a ?? ''), String(b ?? '')];
  return one < other ? -1 : Number(one > other);
}
