// The many server resources that follow one convention: a list, a create, an edit, a delete and named actions.
import { newId } from '#core/model/ids.ts';
import { docOf, roundedOrNull } from '#core/model/json.ts';
import type { PagedPage } from '#core/model/paged-page.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import { appStore } from '#core/state/app-store.ts';
import { apiClientProvider, type Query } from './api-client.ts';
import { apiPath } from './api-path.ts';
import { type ApiResult, guardApiCall } from './api-result.ts';
import { type Attempt, accepted, ask, attemptOptions } from './calls.ts';
import { sendEdit } from './edits.ts';

export interface ResourceApi<T> {
  fetchAll(query?: Query): Promise<ApiResult<readonly T[]>>;
  /** Pages count from 1. */
  fetchPage(page: number, limit: number, query?: Query): Promise<ApiResult<PagedPage<T>>>;
  // Each change goes under an operation id, so that silence can be met by sending it again. Whoever lets the person try
  // again gives the id of the first try: then a change whose answer was lost is not made twice.
  create(body: object, attempt?: Attempt): Promise<ApiResult<true>>;
  /** See `sendEdit`. */
  update(opened: { readonly id: string }, before: Doc, edited: Doc, attempt?: Attempt): Promise<ApiResult<true>>;
  delete(id: string, attempt?: Attempt): Promise<ApiResult<true>>;
  action(id: string, action: string, body?: object, attempt?: Attempt): Promise<ApiResult<true>>;
}

/** @param path without the leading "/", for example "aghsat/report/monthly" */
export function resourceApi<T>(path: string, read: (item: unknown) => T): ResourceApi<T> {
  // The path is made inside the guard: an id that cannot stand in one is a failed call, not an exception.
  const write = (end: () => string, body: object, attempt?: Attempt) => {
    const { opId = newId(), ...options } = attemptOptions(attempt);
    return guardApiCall(accepted, () =>
      appStore()
        .get(apiClientProvider)
        .request(`/${path}${end()}`, body, undefined, { ...options, opId }),
    );
  };
  return {
    fetchAll: (query) => ask((value) => listOf(value).map(read), `/${path}`, query),
    fetchPage: (page, limit, query) =>
      ask((value) => readPage(value, limit, read), `/${path}`, { ...query, page, limit }),
    create: (body, attempt) => write(() => '', body, attempt),
    update: (opened, before, edited, attempt) =>
      sendEdit(opened, before, edited, (body) => write(() => apiPath`/edit/${opened.id}`, body, attempt)),
    delete: (id, attempt) => write(() => apiPath`/delete/${id}`, {}, attempt),
    action: (id, action, body = {}, attempt) => write(() => apiPath`/${id}/${action}`, body, attempt),
  };
}

function listOf(value: unknown): readonly unknown[] {
  const inner = isDoc(value) ? [value.data, value.items].find(Array.isArray) : value;
  return Array.isArray(inner) ? inner : [];
}

function readPage<T>(value: unknown, limit: number, read: (item: unknown) => T): PagedPage<T> {
  const items = listOf(value).map(read);
  const counts = docOf(value);
  const total = roundedOrNull(counts.total);
  // Who does not count has sent everything at once.
  const lastPage = roundedOrNull(counts.lastPage ?? counts.totalPages) ?? Math.ceil((total ?? 0) / limit);
  return { items, total: total ?? items.length, lastPage: Math.max(lastPage, 1) };
}
