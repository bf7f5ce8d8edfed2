// A long list of the server, read page by page. A refresh makes every older request worthless, so a late answer can
// neither appear in the new list nor end its loading. It keeps the rows in their place until the new ones are there.
import type { PagedPage } from '#core/model/paged-page.ts';
import { Signal } from '#core/platform/phone.ts';
import { onSilence } from '#core/platform/silence.ts';

export type PageResult<T> =
  { readonly ok: true; readonly value: PagedPage<T> } | { readonly ok: false; readonly error: unknown };

/** Pages count from 1. */
export type PageFetcher<T> = (page: number, pageSize: number) => Promise<PageResult<T>>;

/** By the id of an item the list recognises it; an item without one counts as new each time. */
export const idOf = (item: unknown) => (item as { readonly id?: string | number }).id;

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
  #refreshing: Promise<boolean> | undefined;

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
    this.#generation++;
    this.#set(start);
    void this.#loadPage();
  }

  /** Reads again all that is shown; gives false when that failed, and the rows stay as they were. */
  refresh = (): Promise<boolean> => {
    this.#generation++;
    const { page, items } = this.state;
    const refreshing = page > 0 || items.length > 0 ? this.#readAgain() : this.#loadFirst();
    this.#refreshing = refreshing;
    return refreshing.finally(() => {
      if (this.#refreshing === refreshing) this.#refreshing = undefined;
    });
  };

  /** The way on after an error: the failed page again, or all from the start. */
  loadInitial = async (): Promise<void> => {
    if (this.state.loading) return;
    if (this.state.items.length > 0) await this.#loadPage();
    else await this.refresh();
  };

  /** For lists that reach their end; after an error only the person asks again. */
  loadMore = async (): Promise<void> => {
    if (this.#refreshing) await this.#refreshing;
    const { loading, page, lastPage, loadedOnce, error } = this.state;
    if (!loading && loadedOnce && page < lastPage && error === undefined) await this.#loadPage();
  };

  /** Takes out what the server deleted. */
  takeOut = (id: string | number) => {
    const { items, page, lastPage, total, loading } = this.state;
    const rest = items.filter((item) => idOf(item) !== id);
    if (rest.length === items.length) return;
    // What follows has moved up: the last page is no longer whole and is read once more before the next.
    const whole = page < lastPage ? Math.floor(rest.length / this.#pageSize) : page;
    this.#set({ ...this.state, items: rest, page: whole, total: total - 1 });
    // What is on its way was asked for before.
    if (this.#refreshing) void this.refresh();
    else if (loading) {
      this.#generation++;
      void this.#loadPage();
    }
  };

  async #loadFirst() {
    this.#set(start);
    await this.#loadPage();
    return this.state.error === undefined;
  }

  async #readAgain() {
    const generation = this.#generation;
    this.#set({ ...this.state, loading: false, error: undefined });
    const pages = Array.from({ length: Math.max(this.state.page, 1) }, (_, index) => this.#fetch(index + 1));
    const results = await Promise.all(pages);
    if (generation !== this.#generation) return true;
    const read = results.flatMap((result) => (result.ok ? [result.value] : []));
    if (read.length < results.length) return false;
    const items = read.reduce<readonly T[]>((held, page) => joined(held, page.items), []);
    this.#set({ ...this.state, items, ...this.#placeOf(read.at(-1)!, read.length) });
    return true;
  }

  async #loadPage() {
    const generation = this.#generation;
    const page = this.state.page + 1;
    this.#set({ ...this.state, loading: true, error: undefined });
    const answer = this.#fetch(page);
    onSilence(answer, () => {
      const error = { kind: 'network' };
      if (generation === this.#generation) this.#set({ ...this.state, loading: false, loadedOnce: true, error });
    });
    const result = await answer;
    if (generation !== this.#generation) return;
    const ended = { ...this.state, loading: false, loadedOnce: true };
    if (result.ok) {
      const items = joined(this.state.items, result.value.items);
      this.#set({ ...ended, items, ...this.#placeOf(result.value, page) });
    } else this.#set({ ...ended, error: result.error ?? new Error('unknown') });
  }

  #fetch = (page: number): Promise<PageResult<T>> =>
    this.#fetcher(page, this.#pageSize).catch((error: unknown) => ({ ok: false, error }) as const);

  /** A page that is not full is the last one, whatever the server counts. */
  #placeOf({ items, lastPage, total }: PagedPage<T>, page: number) {
    return { page, lastPage: items.length < this.#pageSize ? page : lastPage, total };
  }

  #set(state: PagedListState<T>) {
    this.state = state;
    this.#changed.send();
  }
}

/** Something new at the top pushes items onto the next page that are here already. */
function joined<T>(held: readonly T[], more: readonly T[]): readonly T[] {
  const known = new Set(held.map(idOf));
  return [...held, ...more.filter((item) => idOf(item) === undefined || !known.has(idOf(item)))];
}
