// A page of a long list that the server keeps.
export interface PagedPage<T> {
  readonly items: readonly T[];
  /** The number of the last page; the first is 1. */
  readonly lastPage: number;
  /** How many items all pages hold. */
  readonly total: number;
}
