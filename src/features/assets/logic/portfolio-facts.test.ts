/*
 * Checks the headline, the tiles, the risk mix and the month's explanation against small
 * portfolios built in memory. The first three tests get theirs from `owned`, which turns pairs of
 * cost and price into purchases, then positions, then holdings, so the real chain of the model
 * runs under them. The last one hands plain facts to explainMonth instead, and varies one fact at
 * a time from a month that comes out even.
 */
import { expect, test } from 'vitest';
import { type Holding, holdingOf, portfolioOf } from '#core/model/assets/holdings.ts';
import { positionsOf } from '#core/model/assets/positions.ts';
import { bought, inRials, pricedAt, sold } from '#core/model/assets/testing.ts';
import { AssetKind } from '#core/model/enums.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';
import type { Doc } from '#core/model/record.ts';
import { PortfolioMonth } from '#core/model/records/portfolio-report.ts';
import { completenessOf } from './completeness.ts';
import { sharesOf, tilesOf } from './composition.ts';
import { headlineOf } from './headline.ts';
import { explainMonth } from './home-card.ts';
import { riskMixOf } from './risk-mix.ts';

/** One of each for its cost (none when null), now at that price. */
function owned(...assets: readonly (readonly [cost: number | null, price: number | null, more?: Doc])[]) {
  // The index is the id of both the purchase and its type, so no two pairs share a type and typeOf
  // finds its pair again through position.typeId.
  const purchases = assets.map(([cost], index) => bought('1', cost, 1, { id: `${index}`, daraeiTypeId: `${index}` }));
  const typeOf = (index: number) => {
    const [, price, more] = assets[index]!;
    // `more` is spread last, so a test can add a category or a risk level, or replace the id and
    // the name.
    return pricedAt(price, { id: `${index}`, name: `asset ${index}`, ...more });
  };
  return portfolioOf(positionsOf(purchases, [], inRials), (position) =>
    holdingOf(position, typeOf(Number(position.typeId)), inRials),
  );
}

const noChange = { change: null, percent: null, coverage: 1 };
const headlineFor = (portfolio: ReturnType<typeof owned>, today = noChange as Parameters<typeof headlineOf>[2]) =>
  headlineOf(portfolio, completenessOf(portfolio), today)?.kind;

test.each<[string | undefined, ReturnType<typeof owned>, (number | null)?]>([
  ['dominant', owned([10, 80], [10, 30], [10, 20])],
  ['today', owned([10, 60], [10, 40], [10, 30]), 0.1],
  ['overall', owned([10, 60], [10, 40], [10, 30]), 0.05],
  ['concentration', owned([10, 60], [10, 50], [10, 10])],
  ['overall', owned([10, 60])],
  ['incomplete', owned([10, 40], [10, 35], [null, 25])],
  [undefined, owned()],
])('the news is %s', (kind, portfolio, percent = null) => {
  expect(headlineFor(portfolio, percent === null ? noChange : { change: 1, percent, coverage: 1 })).toBe(kind);
});

test('seven tiles are five and the rest, whose change counts what is known', () => {
  const kinds = AssetKind.slice(0, 7);
  const portfolio = owned(
    ...kinds.map((category, index) => [index === 6 ? null : 50, 700 - 100 * index, { category }] as const),
  );
  const tiles = tilesOf(sharesOf(portfolio, null, 'en'), 'en');
  // The five largest stay, and the last two are added up: 200 + 100 = 300.
  expect(tiles.map(({ value }) => value)).toEqual([700, 600, 500, 400, 300, 300]);
  // Only the asset worth 200 has a cost, 50, so the gain is 150 / 50 = 300%. Counting the other
  // 100 as well would make it 500%.
  expect(tiles.at(-1)).toMatchObject({ label: 'Others (2 assets)', profitPercent: 300 });
  expect(sharesOf(owned([1, 5], [1, 4]), null, 'en').map(({ label }) => label)).toEqual(['asset 0', 'asset 1']);
});

test.each([
  [
    'moteadel',
    [
      ['medium', 60],
      ['risk_free', 40],
    ],
  ],
  [
    'jasur',
    [
      ['high', 70],
      ['low', 30],
    ],
  ],
  ['mohtat', [['low', 100]]],
] as const)('the profile is %s', (profile, levels) => {
  const { holdings } = owned(
    ...levels.map(([riskLevel, price]) => [1, price, { riskLevel, inflationHedge: true }] as const),
  );
  // The first two mixes land exactly on a border, which belongs to the higher profile: 0.6 × 2 +
  // 0.4 × 0 = 1.2 and 0.7 × 3 + 0.3 × 1 = 2.4.
  expect(riskMixOf(holdings)).toMatchObject({ profile, unhedged: 0 });
  expect(riskMixOf([] as readonly Holding[])).toBeUndefined();
});

test('what was bought this month is no gain', () => {
  // Amounts come out as bare digits, so the texts can be matched without any currency or grouping.
  const money = { ofRials: String } as unknown as MoneyWriter;
  // 28 January 2025 lies in month 11 of 1403, so the 200 of month 10 is where this month starts.
  // With 70 bought and 20 sold, 200 + 70 - 20 = 250 means no change, and 238 is a loss of 12.
  const facts = {
    now: 250,
    history: [PortfolioMonth.read({ shamsiYear: 1403, shamsiMonth: 10, totalValue: 200 })],
    deals: { purchases: [bought('1', 70, 25)], sales: [sold('1', 20, 26)] },
    today: new Date(2025, 0, 28),
    inRials,
    priceOf: () => 30,
  };
  expect(explainMonth(facts, money, 'en')?.text).toBe('Your assets’ value is unchanged this month');
  expect(explainMonth({ ...facts, now: 238 }, money, 'en')).toMatchObject({
    text: expect.stringContaining('lost 12'),
    tone: 'watch',
  });
  // Without an amount, what was sold took away what it was worth.
  const given = { ...facts, now: 240, deals: { ...facts.deals, sales: [sold('1', null, 26)] } };
  // The one unit sold counts at priceOf, 30, so 200 + 70 - 30 = 240 is even again.
  expect(explainMonth(given, money, 'en')?.text).toBe('Your assets’ value is unchanged this month');
  expect(explainMonth({ ...facts, history: [] }, money, 'en')?.tone).toBe('neutral');
});
