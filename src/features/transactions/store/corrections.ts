// Which transactions a person moved to another category; suggestions learn from it.
import { atom } from 'jotai';
import { dayMs } from '#core/model/day-number.ts';
import { cutOr, textListOf, textOf } from '#core/model/json.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { now } from '#core/platform/phone.ts';
import { json, prefAtom } from '#core/state/preferences.ts';

export interface CategoryCorrection {
  /**
   * Ids of the categories before and after; they are never equal in a correction added here.
   */
  readonly from: string;
  readonly to: string;
  readonly title: string;
  readonly tags: readonly string[];
  /** In epoch milliseconds. */
  readonly at: number;
}

/**
 * When a correction is added to 200 recent ones, the oldest falls out.
 */
const mostKept = 200;
const keptFor = 180 * dayMs;

/** Some were stored in seconds. */
const milliseconds = (at: number) => (at < 1e11 ? at * 1000 : at);

/**
 * Reads each field leniently, since stored preferences may be old or damaged. A time of 1700000000
 * is taken as seconds and becomes 1700000000000.
 */
const readCorrection = (doc: Doc): CategoryCorrection => ({
  from: textOf(doc.from),
  to: textOf(doc.to),
  title: textOf(doc.title),
  tags: textListOf(doc.tags),
  at: milliseconds(cutOr(doc.at)),
});

/**
 * Anything but a list is read as no corrections, and entries that are no documents are skipped.
 * Empty tags are not written, which keeps the stored text short.
 */
const stored = prefAtom<readonly CategoryCorrection[]>(
  'category.corrections.v1',
  json(
    (value) => (Array.isArray(value) ? value.filter(isDoc).map(readCorrection) : []),
    (corrections) => corrections.map(({ tags, at, ...rest }) => ({ ...rest, ...(tags.length > 0 && { tags }), at })),
  ),
  [],
);

/** Setting it adds the correction of a transaction that lay in `from`. */
export const categoryCorrectionsProvider = atom(
  (get) => get(stored),
  (get, set, from: string | null, { categoryId: to, description, tags }: Transaction) => {
    // Giving a first category, or taking one away, corrects nothing.
    if (!from || !to || from === to) return;
    const at = now();
    // Old corrections are dropped only when a new one is added, so a reader may still meet some
    // past their time.
    const recent = get(stored).filter((correction) => at - correction.at <= keptFor);
    // New ones go to the end, so cutting from the end keeps the latest.
    set(stored, [...recent, { from, to, title: description ?? '', tags, at }].slice(-mostKept));
  },
);
