// Which services stand out, and which nobody needs.
import type { Service } from './reports.ts';

/** The office's own calls say little about the app. */
const ofOffice = 'admin';
export const withoutOffice = <T extends { readonly area: string }>(rows: readonly T[], withAdmin: boolean) =>
  withAdmin ? rows : rows.filter(({ area }) => area !== ofOffice);

export type Ranking = 'mostCalled' | 'leastCalled' | 'slowest' | 'failing';

interface Rank {
  readonly fits: (service: Service, minVolume: number) => boolean;
  /** What it is ranked by. */
  readonly figure: (service: Service) => number;
  readonly rising?: true;
}

export const rankings: Readonly<Record<Ranking, Rank>> = {
  mostCalled: { fits: ({ requests }) => requests > 0, figure: ({ requests }) => requests },
  leastCalled: { fits: ({ requests }) => requests > 0, figure: ({ requests }) => requests, rising: true },
  slowest: { fits: ({ requests }, minVolume) => requests >= minVolume, figure: ({ p95Ms }) => p95Ms },
  failing: {
    fits: ({ requests, s5xx }, minVolume) => requests >= minVolume && s5xx > 0,
    figure: ({ serverErrorRate }) => serverErrorRate,
  },
};

const most = 10;
const nameOf = ({ route, method }: Service) => `${route} ${method}`;
const byName = (a: Service, b: Service) => (nameOf(a) < nameOf(b) ? -1 : 1);

export function ranked(services: readonly Service[], ranking: Ranking, minVolume: number): readonly Service[] {
  const { fits, figure, rising } = rankings[ranking];
  return services
    .filter((service) => fits(service, minVolume))
    .toSorted((a, b) => (figure(b) - figure(a)) * (rising ? -1 : 1) || b.s5xx - a.s5xx || byName(a, b))
    .slice(0, most);
}

/** By area, in the order of their names. */
export function neverCalled(services: readonly Service[]): ReadonlyMap<string, readonly Service[]> {
  const idle = services.filter(({ registered, requests }) => registered && requests === 0).toSorted(byName);
  return new Map([...Map.groupBy(idle, ({ area }) => area)].toSorted(([a], [b]) => (a < b ? -1 : 1)));
}

/** By a part of the name or the path, or by the whole method. */
export function matching(services: readonly Service[], query: string): readonly Service[] {
  const wanted = query.trim().toLowerCase();
  return services.filter(
    ({ route, title, method }) =>
      route.toLowerCase().includes(wanted) || title.toLowerCase().includes(wanted) || method.toLowerCase() === wanted,
  );
}

export const shortRoute = (route: string): string => route.replace(/^\/api\/v1/, '');
export const serviceTitle = ({ title, route }: Pick<Service, 'title' | 'route'>) => title || shortRoute(route);

/** What a log is searched for to find the calls of a route: its path without the parts that differ from call to call. */
export function searchOfRoute(route: string): string {
  const parts = route.split('/');
  const end = parts.findIndex((part) => part.startsWith(':'));
  const kept = (end < 0 ? parts : parts.slice(0, end)).filter((part) => part && part !== 'api' && !/^v\d+$/.test(part));
  return kept.join('/') || route;
}
