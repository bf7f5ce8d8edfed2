// Which tools have something that waits for the office.
import { atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { roundedOrZero } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { countersOf } from '../../common/index.ts';

export interface Attention {
  /** 0 is drawn as a dot. */
  readonly count: number;
  readonly tone: 'warning' | 'danger';
  /** A tap on the mark opens the tool with this filter; left out, the mark does nothing of its own. */
  readonly filter?: string;
}

interface Source {
  /** The tool. */
  readonly route: string;
  readonly right: string;
  readonly counters: readonly [path: string, table: string];
  readonly judge: (count: (name: string) => number) => Attention | undefined;
}

const sources: readonly Source[] = [
  {
    route: '/app/admin/queue',
    right: 'queue_list',
    counters: ['/queue/stats', 'queue'],
    judge(count) {
      const [failed, pending] = [count('failed'), count('pending')];
      if (failed > 0) return { count: failed, tone: 'danger', filter: 'failed' };
      if (pending > 0) return { count: pending, tone: 'warning' };
    },
  },
  {
    route: '/app/admin/daraei-types',
    right: 'daraei_type_list',
    counters: ['/admin/daraei-type/stats', 'daraei-type'],
    judge: (count) => (count('needsReview') > 0 ? { count: count('needsReview'), tone: 'danger' } : undefined),
  },
  {
    route: '/app/admin/users',
    right: 'user_list',
    counters: ['/user/stats', 'user'],
    judge: (count) =>
      count('neverLoggedIn') > 0
        ? { count: count('neverLoggedIn'), tone: 'warning', filter: 'neverLoggedIn' }
        : undefined,
  },
  {
    route: '/app/admin/android-versions',
    right: 'android_version_list',
    counters: ['/admin/android-version/stats', 'android-version'],
    judge: (count) => (count('total') > 0 && count('active') === 0 ? { count: 0, tone: 'danger' } : undefined),
  },
];

/** By the route of the tool. What cannot be read is no reason to alarm anybody. */
export const attentionProvider = atom((get): ReadonlyMap<string, Attention> => {
  const permissions = get(permissionSetProvider);
  return new Map(
    sources.flatMap(({ route, right, counters, judge }) => {
      const counts: Doc | undefined = permissions.allows(right) ? get(countersOf(...counters)).value : undefined;
      const attention = counts && judge((name) => roundedOrZero(counts[name]));
      return attention ? [[route, attention] as const] : [];
    }),
  );
});

export function renewAttention(store: AppStore) {
  const { allows } = store.get(permissionSetProvider);
  for (const { right, counters } of sources) if (allows(right)) void store.set(countersOf(...counters), 'now');
}
