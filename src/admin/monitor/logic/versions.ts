// Which versions of the app are in use, and which of them is the newest.
import type { NamedCount, Platforms } from './reports.ts';

/** Undefined for what is no version. What follows a plus says how it was built. */
function partsOf(version: string): readonly number[] | undefined {
  const plain = version.trim().split('+')[0]!;
  return /^\d+(?:\.\d+)*$/.test(plain) ? plain.split('.').map(Number) : undefined;
}

/** Above 0 when the first is newer; what is no version is older than any. */
export function compareVersions(one: string, other: string): number {
  const [a, b] = [partsOf(one), partsOf(other)];
  if (!a || !b) return Number(!!a) - Number(!!b);
  const places = Array.from({ length: Math.max(a.length, b.length) }, (_, place) => (a[place] ?? 0) - (b[place] ?? 0));
  return places.find((difference) => difference !== 0) ?? 0;
}

export type VersionOrder = 'users' | 'newest';

/** The server names no more than these. */
const mostSent = 20;

export function versionsIn({ androidVersions, platforms }: Platforms, order: VersionOrder) {
  const rows = androidVersions.toSorted(
    (a, b) =>
      Number(!!partsOf(b.name)) - Number(!!partsOf(a.name)) ||
      (order === 'newest' ? 0 : b.count - a.count) ||
      compareVersions(b.name, a.name) ||
      b.count - a.count,
  );
  const newest = rows.reduce<NamedCount | undefined>(
    (best, row) => (partsOf(row.name) && (!best || compareVersions(row.name, best.name) > 0) ? row : best),
    undefined,
  );
  const android = platforms.find(({ name }) => name === 'android')?.count ?? 0;
  // Whoever updated stands under both versions, so one of them may have more than all together.
  const users = Math.max(android, ...rows.map(({ count }) => count));
  return { rows, newest, users, isCut: androidVersions.length >= mostSent };
}
