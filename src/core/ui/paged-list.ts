// A long list of the server, read page by page. A refresh makes every older request worthless, so a late answer can
// neither appear in the new list nor end its loading.
import type { PagedPage } from '#core/model/paged-page.ts';
import { Signal } from '#core/platform/phone.ts';

export type PageResult<T> =
  { readonly ok: true; readonly value: PagedPage<T> } | { readonly ok: false; readonly error: unknown };

/** Pages count from 1. */
export type PageFetcher<T> = (page: number, pageSize: number) => Promise<PageResult<T>>;

export interface PagedListState<T> {
  readonly items: readonly T[];
  /** The last page that was read; 0 before the first. */
  readonly page: number;
  readonly lastPage: number;
  readonly total: number;
  readonly loading: boolean;
  /** Why the latest page could not be read. */
  readonly error: unknown;
  /** A request since the last refresh has ended, well or not. */
  readonly loadedOnce: boolean;
}

const start: PagedListState<never> = {
  items: [],
  page: 0,
  lastPage: 1,
  total: 0,
  loading: false,
  error: undefined,
  loadedOnce: false,
};

export class PagedListController<T> {
  state: PagedListState<T> = start;
  readonly #changed = new Signal();
  readonly #pageSize: number;
  #fetcher: PageFetcher<T>;
  #generation = 0;
  #key: string | number | undefined;

  constructor(fetcher: PageFetcher<T>, pageSize = 25) {
    this.#fetcher = fetcher;
    this.#pageSize = pageSize;
  }

  readonly listen = (changed: () => void) => this.#changed.listen(changed);

  /** Reads the list the first time and whenever the key is another one; otherwise its rows stay. */
  open(fetcher: PageFetcher<T>, key: string | number) {
    this.#fetcher = fetcher;
    if (this.#key === key) return;
    this.#key = key;
    void this.refresh();
  }

  refresh = (): Promise<void> => {
    this.#generation++;
    this.#set(start);
    return this.#loadPage();
  };

  /** The way on after an error: the failed page again, or all from the start. */
  loadInitial = (): Promise<void> => {
    if (this.state.loading) return Promise.resolve();
    return this.state.items.length > 0 ? this.#loadPage() : this.refresh();
  };

  /** For lists that reach their end; after an error only the person asks again. */
  loadMore = async (): Promise<void> => {
    const { loading, page, lastPage, loadedOnce, error } = this.state;
    if (!loading && loadedOnce && page < lastPage && error === undefined) await this.#loadPage();
  };

  async #loadPage() {
    const generation = this.#generation;
    const page = this.state.page + 1;
    this.#set({ ...this.state, loading: true, error: undefined });
    const result = await this.#fetcher(page, this.#pageSize).catch((error: unknown) => ({ ok: false, error }) as const);
    if (generation !== this.#generation) return;
    const ended = { ...this.state, loading: false, loadedOnce: true };
    if (!result.ok) {
      this.#set({ ...ended, error: result.error ?? new Error('unknown') });
      return;
    }
    const { items, lastPage, total } = result.value;
    const isEnd = items.length < this.#pageSize;
    this.#set({ ...ended, items: [...this.state.items, ...items], page, lastPage: isEnd ? page : lastPage, total });
  }

  #set(state: PagedListState<T>) {
    this.state = state;
    this.#changed.send();
  }
}
