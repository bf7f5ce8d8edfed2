/*
 * Checks how services are ranked, which ones count as never called, and which search text a route
 * gives. The rows go through Services.read first, so members left out below arrive as the defaults
 * that the functions see in use.
 */
import { expect, test } from 'vitest';
import { Services } from './reports.ts';
import { neverCalled, type Ranking, ranked, searchOfRoute } from './services.ts';

/**
 * /rare has the worst figures on purpose, but only 3 calls, below the minimum of 20 passed to
 * ranked.
 */
const { services } = Services.read({
  services: [
    { route: '/busy', method: 'GET', requests: 900, p95Ms: 20, registered: true },
    { route: '/slow', method: 'GET', requests: 40, p95Ms: 3000, s5xx: 1, serverErrorRate: 0.025, registered: true },
    { route: '/rare', method: 'POST', requests: 3, p95Ms: 9000, s5xx: 3, serverErrorRate: 1, registered: true },
    { route: '/rare', method: 'GET', requests: 3, registered: true },
    { route: '/idle', method: 'GET', area: 'plan', registered: true },
    { route: '/gone', method: 'GET', area: 'plan' },
  ],
});

test('a handful of calls makes no service slow or failing, and none that was never called is rare', () => {
  const order = (ranking: Ranking) => ranked(services, ranking, 20).map(({ route, method }) => `${method} ${route}`);
  expect(order('mostCalled')).toEqual(['GET /busy', 'GET /slow', 'POST /rare', 'GET /rare']);
  expect(order('leastCalled')).toEqual(['POST /rare', 'GET /rare', 'GET /slow', 'GET /busy']);
  expect(order('slowest')).toEqual(['GET /slow', 'GET /busy']);
  expect(order('failing')).toEqual(['GET /slow']);
  // /gone has no calls either, but is not registered and so is left out.
  expect([...neverCalled(services)].map(([area, idle]) => [area, idle.map(({ route }) => route)])).toEqual([
    ['plan', ['/idle']],
  ]);
});

// The prefix goes and the text ends before the first parameter; a bare prefix stays whole.
test.each([
  ['/api/v1/admin/users/:id/roles', 'admin/users'],
  ['/sync/push', 'sync/push'],
  ['/api/v1', '/api/v1'],
])('the log finds the calls of %s by "%s"', (route, search) => expect(searchOfRoute(route)).toBe(search));
