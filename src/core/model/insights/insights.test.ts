/*
 * Writes small households by hand, turns them into facts at a fixed day and checks which insight
 * comes out, with which sentence key and figures. One helper does the common work: it lets a
 * callback open accounts and write expenses, cheques or rules, then derives books, advice and
 * facts from them. The tests hand these facts to a finder and read the first result, where
 * undefined stands for silence. Amounts given to the household are in thousands of tomans and
 * those in an insight are in rials, hence the factor 10_000 in what is expected. Two further tests
 * check the sentences themselves, without a household.
 */
import { expect, test } from 'vitest';
import { Facts } from '../advice/facts.ts';
import { adviceOf } from '../advice/figures.ts';
import { Household } from '../advice/testing.ts';
import { jalaliToDate } from '../jalali.ts';
import { appLanguages } from '../language.ts';
import type { Doc } from '../record.ts';
import { driftingBalances } from './balance-drift.ts';
import { incomingCheques, runwayInsight, wrongAccount } from './cash.ts';
import type { InsightFacts } from './facts.ts';
import { assetConcentration } from './savings.ts';
import { insightSentence, insightSentences } from './sentence.ts';
import { habitCost, weekSpending } from './spending.ts';

/**
 * A day of the tenth month of 1405. dey(10) is 2026-12-31, which is why the expected dates below
 * lie around the new year.
 */
const dey = (day: number) => jalaliToDate(1405, 10, day);
/**
 * Stands in for the money formatter with the one method the sentences need here: 50,000 rials
 * become "5k".
 */
const money = { ofRials: (rials: number) => `${rials / 10_000}k` } as never;

/**
 * The clock is set twice: `happens` may move it to write on earlier or later days, and the books
 * must be read at `today` again. Lists that a finder reads beside the facts are empty here; a test
 * that needs one spreads the result and puts its own in.
 */
function factsAt(today: Date, happens: (home: Household) => void): InsightFacts {
  const home = new Household();
  home.at = today;
  happens(home);
  home.at = today;
  const books = home.books();
  const facts = new Facts({ books, advice: adviceOf(books, today), today });
  return { facts, goals: [], kinds: [], profile: 'unknown', transfers: [] };
}

test('every sentence has the same figures in all languages, and none has a hole', () => {
  for (const [key, triple] of Object.entries(insightSentences)) {
    // Sorted, because languages may put the same figures in another order. A figure that a
    // sentence names twice has to stand twice in the other languages too.
    const names = triple.map((text) => Array.from(text.matchAll(/\{(\w+)\}/g), ([, name]) => name!).sort());
    expect(names[0], key).toEqual(names[1]);
    expect(names[2], key).toEqual(names[1]);
    // Gives each placeholder a value of a fitting shape, judged by its name: "date" gets an ISO
    // date, "titles" a list, and "title", "count" or "months" the number 7.
    const params: Doc = Object.fromEntries(
      names[1]!.map((name) => [
        name,
        /date$/i.test(name) ? '2026-12-26' : /s$/.test(name) && /name|title/.test(name) ? ['a'] : 7,
      ]),
    );
    for (const language of appLanguages) {
      // The pattern wants at least one character and no brace, so an empty sentence fails as well
      // as one with an unfilled placeholder.
      expect(insightSentence(key, params, { language, money }), key).toMatch(/^[^{}]+$/);
      for (const name of names[1]!) {
        // One absent figure must silence the whole sentence; otherwise a text with a gap would
        // reach the reader.
        expect(
          insightSentence(key, { ...params, [name]: null }, { language, money }),
          `${key} ${name}`,
        ).toBeUndefined();
      }
    }
  }
});

test.each([
  ['ins.cheque.incoming', { count: 1, amountRial: 5e4, date: '2026-12-26' }, 'receive 1 cheque within'],
  ['ins.cash.runway.no_income', { runwayDays: 1 }, 'about 1 more day.'],
  ['ins.assets.concentration', { sharePct: 71.6, type: 'tala' }, '72% of your assets are of one type (Gold).'],
])('%s writes %j', (key, params, text) => {
  expect(insightSentence(key, params, { language: 'en', money })).toContain(text);
});

test.each([
  ['tala', 'tala'],
  // A car and a carpet are no kind.
  ['digar', undefined],
] as const)('most of what is owned is %s', (kind, told) => {
  const unknown = { cost: 0, profit: null, profitPercent: null };
  // The first kind holds 9e9 of 10e9, so 90% of all, far more than the other. Cost and profit are
  // just there to fill the type.
  const kinds = [
    { kind, value: 9e9, ...unknown },
    { kind: 'arz', value: 1e9, ...unknown },
  ] as const;
  expect(assetConcentration({ ...factsAt(dey(9), () => {}), kinds })[0]?.params.type).toBe(told);
});

/** In thousands of tomans. */
test.each([
  ['another account has enough', { other: 9000, ownCheque: 0 }, 8000],
  ['the other one needs its money for a cheque of its own', { other: 9000, ownCheque: 9000 }, undefined],
  ['the other one has too little', { other: 7000, ownCheque: 0 }, undefined],
])('money on the wrong account: %s', (_, { other, ownCheque }, short) => {
  // The card holds 4000 and a cheque of 12,000 is due on it in three days, so 8000 are short. An
  // account with 9000 can fill that, one with 7000 cannot, and one whose 9000 are bound by its own
  // cheque a day later has nothing to spare.
  const facts = factsAt(dey(9), (home) => {
    home.account('card', 4000, { noe: 'card' });
    home.account('other', other, { noe: 'card' });
    home.cheque('school', 12_000, dey(12));
    if (ownCheque) home.cheque('rent', ownCheque, dey(13), { hesabBankiId: 'other' });
  });
  const [found] = wrongAccount(facts);
  // `short &&` keeps undefined as it is, so the silent cases compare undefined with undefined
  // instead of NaN.
  expect(found?.params.shortRial).toBe(short && short * 10_000);
  if (found)
    expect(found).toMatchObject({ evidence: ['account:card'], params: { accountName: 'card', date: '2027-01-02' } });
});

/** In thousands of tomans. */
test.each([
  ['the same', 0, () => {}, undefined],
  ['an expense that nobody wrote down', -300, () => {}, 'less'],
  ['a rent that stands twice', 500, (home: Household) => [home.spend(500), home.spend(500)], 'twice'],
  [
    'a rent that was written down after the bank had told of it',
    0,
    (home: Household) => {
      // An hour later than the balance told below, so the bank's figure is older than the entry.
      home.at = new Date(+home.at + 3_600_000);
      home.spend(500);
    },
    undefined,
  ],
  ['a rent that the bank has yet to take', 500, (home: Household) => home.spend(500), undefined],
  ['a rent that it told of itself', 500, (home: Household) => home.spend(500, 'rent', { bankLines: ['rent'] }), 'more'],
])('the bank’s balance against the account’s: %s', (_, drift, more, said) => {
  const facts = factsAt(dey(10), (home) => {
    home.account('card', 5000, { noe: 'card' });
    more(home);
  });
  // The bank's figure starts from the balance in the books after `more` has run, so `drift` is
  // exactly the difference between the two: 500 means that the bank has 500 more than the books.
  const rials = (facts.facts.books.balances.get('card') ?? 0) + drift * 10_000;
  // One millisecond after the household's clock: what `more` writes without moving the clock was
  // already there when the bank told its balance.
  const [found] = driftingBalances({ ...facts, toldBalances: [{ accountId: 'card', rials, at: +dey(10) + 1 }] });
  expect(found?.textKey).toBe(said && `ins.balance.drift.${said}`);
  if (found) expect(found.params).toMatchObject({ accountName: 'card', driftRial: Math.abs(drift) * 10_000 });
});

test('a rent that nobody entered as a rule makes no week dear', () => {
  const changeWith = (rent: number) => {
    const { facts } = factsAt(dey(10), (home) => {
      home.account('card', 900_000, { noe: 'card' });
      // Three full months give a usual week to compare with. The rent falls on the sixth of each
      // month, and 6 Dey lies in the week that dey(10) belongs to.
      for (const month of [7, 8, 9, 10]) {
        for (let day = 1; day <= (month === 10 ? 10 : 29); day++) {
          home.at = jalaliToDate(1405, month, day);
          home.spend(day === 6 ? 140 : 100);
          if (day === 6 && rent) home.spend(rent, 'rent');
        }
      }
    });
    return facts.advice.thisWeek.change;
  };
  // The change must be the same with a rent of 20,000 as with none, although daily spending is
  // only 100 to 140.
  expect(changeWith(20_000)).toBeCloseTo(changeWith(0)!);
});

test.each([
  ['more than a whole usual one before it is over', 10, 130, 'ins.week.summary.up'],
  ['dear so far, but not yet a whole one', 10, 115, 'ins.week.summary'],
  ['less, but it is not over yet', 11, 80, 'ins.week.summary'],
])('a week that cost %s', (_, today, each, textKey) => {
  // A usual week costs 7 × 100 = 700, and this one begins on Saturday, 5 Dey. Six days at 130 make
  // 780, more than a whole week; six at 115 make 690, not yet; seven at 80 make 560, but the last
  // day is still running.
  const facts = factsAt(dey(today), (home) => {
    home.account('card', 900_000, { noe: 'card' });
    for (const month of [7, 8, 9, 10]) {
      for (let day = 1; day <= (month === 10 ? today : 30); day++) {
        home.at = jalaliToDate(1405, month, day);
        home.spend(month === 10 && day >= 5 ? each : 100);
      }
    }
  });
  expect(weekSpending(facts)[0]?.textKey).toBe(textKey);
});

test('cheques that come in within a week are told together, those that go out are not', () => {
  // Seen from the ninth, the sixteenth is seven days ahead and still counts, the seventeenth does
  // not. The date expected is that of the first cheque, and the sum is 3000 + 4000.
  const facts = factsAt(dey(9), (home) => {
    home.account('card', 90_000, { noe: 'card' });
    home.cheque('first', 3000, dey(10), { chekType: 'daryafti' });
    home.cheque('last', 4000, dey(16), { chekType: 'daryafti' });
    home.cheque('later', 5000, dey(17), { chekType: 'daryafti' });
    home.cheque('own', 6000, dey(11));
  });
  expect(incomingCheques(facts)[0]?.params).toMatchObject({ count: 2, amountRial: 7000 * 10_000, date: '2026-12-31' });
});

/** Salary on the first, and food every other day for three months. */
function livedOn(left: number) {
  return factsAt(dey(10), (home) => {
    home.account('card', 0, { noe: 'card' });
    home.rule('salary', 'daramad', 30_000, jalaliToDate(1405, 7, 1));
    for (const month of [7, 8, 9, 10]) {
      home.at = jalaliToDate(1405, month, 1);
      home.payRule('salary');
      for (let day = 1; day <= (month === 10 ? 10 : 29); day += 2) {
        home.at = jalaliToDate(1405, month, day);
        home.spend(1000, 'food', { description: 'نان' });
        // Every second time the description ends in a space, so the purchases count as one habit
        // only if titles are normalized before they are grouped.
        home.spend(300, 'leisure', { description: day % 4 === 1 ? 'قهوه' : 'قهوه ' });
      }
    }
    const [balance] = home.balances().values();
    // One last expense brings the balance down to `left`. Four salaries make 120,000 and fifty
    // shopping days take 65,000, so 55,000 are there before it; it must not be dropped, or both
    // runway cases would start from the same money.
    home.spend(balance! / 10_000 - left, 'home');
  });
}

test('money that lasts until the next income is no news', () => {
  // Food and leisure take 1300 every other day, 650 a day. 6000 last 9 days, up to 19 Dey; 16,000
  // last 24, beyond the next salary on the first of the next month, 21 days away.
  expect(runwayInsight(livedOn(6000).facts)[0]).toMatchObject({
    textKey: 'ins.cash.runway',
    params: { runwayDays: 9, runOutDate: '2027-01-09' },
  });
  expect(runwayInsight(livedOn(16_000).facts)).toEqual([]);
});

test('of what is bought again and again the dearest want is told, however it was typed', () => {
  // Fifteen times 300 a month is 4500, and 54,000 a year. Bread costs more each time but is no
  // want, so it must not be the one told.
  expect(habitCost(livedOn(16_000))[0]?.params).toMatchObject({ perMonth: 15, yearlyRial: 54_000 * 10_000 });
});
