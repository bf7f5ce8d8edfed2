/*
 * Pins down the sentences and findings that the reports draw from their figures, mostly by values
 * right at an edge and just beside it. Reports are read from small objects, and texts are compared
 * in English. The verdicts and headlines come first, then the two calculations behind the funnel
 * and the retention curve.
 */
import { expect, test } from 'vitest';
import { textsIn } from '#core/model/language.ts';
import { dropsOf, findingsIn, growthVerdict, overviewVerdict, retentionCurve, signUpHeadline } from './judgement.ts';
import { Features, Growth, Lifecycle, Overview, Revenue, Support } from './reports.ts';

const t = textsIn.en;
const metric = (value: number, deltaPct: number | null = null) => ({ value, previous: 0, deltaPct });
const window = { days: 31, sufficient: true };

test('the verdict weighs who came against what speaks against it', () => {
  // Starts from an ordinary period, 30 newcomers of whom 60% are active and no known trend. The
  // figures of a case are spread last, so they replace these, the window included.
  const verdictOf = (figures: object, more: { revenue?: object; lifecycle?: object; support?: object } = {}) =>
    overviewVerdict(
      {
        overview: Overview.read({ window, newUsers: metric(30), activationRate: metric(60), ...figures }),
        revenue: more.revenue && Revenue.read(more.revenue),
        lifecycle: more.lifecycle && Lifecycle.read(more.lifecycle),
        support: more.support && Support.read(more.support),
      },
      t,
      'en',
    );
  expect(verdictOf({ window: { sufficient: false } }).tone).toBe('unknown');
  expect(verdictOf({ newUsers: metric(30, 9.99) }).tone).toBe('steady');
  // The edge belongs to the good side: 10% is a rising trend, 9.99% is not.
  expect(verdictOf({ newUsers: metric(30, 10) })).toEqual({
    tone: 'good',
    text: 'A good period: 30 new users joined and the trend is up.',
  });
  const grown = { revenue: { revenueRial: metric(5, 10) } };
  expect(verdictOf({}, grown).tone).toBe('good');
  // Growing revenue alone makes a period good, but it does not outweigh a fall in newcomers.
  expect(verdictOf({ newUsers: metric(30, -10) }, grown).tone).toBe('warning');
  // A rise is not spoken of where nothing was earned in the period.
  expect(verdictOf({}, { revenue: { revenueRial: metric(0, 25) } }).text).not.toContain('Revenue');
  const all = {
    revenue: { ...grown.revenue, expiringSoon: 3 },
    lifecycle: { quickRatio: 0.9 },
    support: { unanswered: 5 },
  };
  // Only three remarks follow the verdict, so the expiring subscriptions and unanswered tickets
  // are not mentioned. The text rounds 19.9 to 20%.
  expect(verdictOf({ activationRate: metric(19.9) }, all).text).toBe(
    'Things look much like the previous period. Revenue grew 10%. Churn exceeds intake: the user base is shrinking underneath. But activation is only 20%: newcomers are not recording anything.',
  );
  expect(verdictOf({}, { support: { unanswered: 4 } }).tone).toBe('steady');
});

test('the three gravest findings are named', () => {
  const bad = {
    window,
    newUsers: metric(10, -25),
    activeUsers: metric(10, -20),
    activationRate: metric(19),
    retention: metric(39),
    stickiness: metric(9),
  };
  const unused = Features.read({ features: [{ feature: 'chek' }, { feature: 'dong', users: metric(1) }] });
  const titles = (figures: object) =>
    findingsIn(Overview.read({ ...bad, ...figures }), unused, 'en').map(({ title }) => title[1]);
  expect(titles({})).toEqual(['Newcomers aren’t starting', 'Users aren’t coming back', 'Active users are down']);
  // With 9 people instead of 10 even the poor rates go unnamed, as too few stand behind them. What
  // remains is the area without a user; the one with a single user does not count.
  expect(titles({ newUsers: metric(9, -24.9), activeUsers: metric(9, -19.9) })).toEqual(['1 unused areas']);
  expect(titles({ window: { sufficient: false } })).toEqual([]);
});

test('a headline speaks of the last days only where they end today', () => {
  const spring = Overview.read({ window, newUsers: metric(812), activationRate: metric(40) });
  expect(signUpHeadline(spring, true, t, 'en')).toBe(
    'In the last 31 days, 812 people signed up and 40% of them recorded at least one thing.',
  );
  expect(signUpHeadline(spring, false, t, 'en')).toBe(
    '812 people signed up and 40% of them recorded at least one thing.',
  );
  expect(signUpHeadline(Overview.read({ window }), false, t, 'en')).toBe('Nobody signed up in this period.');
  const nobody = Growth.read({ window, newTotal: metric(0) });
  expect(growthVerdict(nobody, Lifecycle.read({ quickRatio: 0.5 }), t, 'en').text).toBe(
    'Nobody signed up in this period; but churn outpaces arrivals — people leave as fast as they come.',
  );
});

test('a step loses a share of those before it, and a crowd that grew lost nobody', () => {
  // Writes each loss as a rounded percentage, with an exclamation mark on the biggest and null
  // where there is none to tell.
  const drops = (...counts: number[]) =>
    dropsOf(counts.map((count) => ({ key: '', count, pct: 0 }))).map(({ percent, isBiggest }) =>
      percent === undefined ? null : `${Math.round(percent)}${isBiggest ? '!' : ''}`,
    );
  expect(drops(100, 60, 45, 30)).toEqual([null, '40!', '25', '33']);
  // Of two equal losses the earlier one is marked.
  expect(drops(100, 50, 25)).toEqual([null, '50!', '50']);
  expect(drops(100, 100, 125)).toEqual([null, '0', null]);
  // The last step has nobody before it, so there is no share to work out.
  expect(drops(4, 0, 0)).toEqual([null, '100!', null]);
});

test('a cohort counts by its size, and only as far as it has come', () => {
  const curve = retentionCurve([
    { size: 100, periods: [100, 40, 20] },
    { size: 50, periods: [100, 10] },
    { size: 0, periods: [100, 100, 100, 100] },
  ]);
  // The second value is (100 × 40 + 50 × 10) / 150 = 30. Only the larger cohort has reached the
  // third, so it counts alone, and the empty one neither weighs in nor makes the curve longer.
  expect(curve).toEqual([100, 30, 20]);
});
