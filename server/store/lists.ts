// Lists of records as the app asks for them: sorted, a page at a time.
import { docOf, textOf, wholeOrZero } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from './database.ts';
import { entityOf, fromRow } from './records.ts';

export interface Page {
  readonly data: readonly Doc[];
  readonly total: number;
  readonly page: number;
  readonly lastPage: number;
}

const everything = 1_000_000;
const within = (least: number, value: number, most: number) => Math.min(Math.max(value, least), most);

/** `query` may name a sort field ("-tarikh" = newest first), a page and its size; without a size all come at once. */
export function pageOf({ sql }: Database, owner: string, kind: string, query: unknown): Page {
  const asked = docOf(query);
  const sort = textOf(asked.sort);
  const field = `$.${/\w+/.exec(sort)?.[0] ?? 'id'}`;
  const limit = within(1, wholeOrZero(asked.limit) || everything, everything);
  const page = within(1, wholeOrZero(asked.page), everything);
  const offset = (page - 1) * limit;
  const { total } = sql.get`
    SELECT count(*) AS total FROM record WHERE owner = ${owner} AND kind = ${kind} AND deletedAt IS NULL` as {
    total: number;
  };
  const rows = sort.startsWith('-')
    ? sql.all`
        SELECT * FROM record WHERE owner = ${owner} AND kind = ${kind} AND deletedAt IS NULL
        ORDER BY json_extract(doc, ${field}) DESC, seq DESC LIMIT ${limit} OFFSET ${offset}`
    : sql.all`
        SELECT * FROM record WHERE owner = ${owner} AND kind = ${kind} AND deletedAt IS NULL
        ORDER BY json_extract(doc, ${field}), seq LIMIT ${limit} OFFSET ${offset}`;
  const data = rows.map((row) => entityOf(fromRow(row)));
  return { data, total, page, lastPage: Math.max(Math.ceil(total / limit), 1) };
}
