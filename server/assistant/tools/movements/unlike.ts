// "پارسال برای بیمه چقدر دادیم", "عیدی چقدر اومد": one word for things that have little to do with each other. The sum is told with its
// parts, so that whoever meant one of them finds it.
import { ofTitles, type Picked } from './pick.ts';
import type { Entry, Query } from './query.ts';

const mostTitles = 4;

/** Undefined where all is alike, or too much to be named. */
export function unlikeIn(
  { picks: [pick, ...others] }: Query,
  entries: readonly Entry[],
): readonly Picked[] | undefined {
  if (!pick || pick.kind === 'account' || others.length > 0) return;
  const titles = [...new Set(entries.map(({ transaction }) => transaction.description ?? ''))];
  const categories = new Set(entries.map(({ transaction }) => transaction.categoryId));
  // What is bought again and again under several names, as coffee is, needs no parts.
  const isUnlike = entries.length === titles.length || (pick.kind === 'title' && categories.size > 1);
  return isUnlike && titles.length > 1 && titles.length <= mostTitles && !titles.includes('')
    ? titles.map((title) => ofTitles(title, [title]))
    : undefined;
}
