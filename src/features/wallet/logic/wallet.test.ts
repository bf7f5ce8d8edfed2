/*
 * Pins down the edges of the wallet's pure functions: rounding, calendar days, lower limits, and
 * lenient reading of what the server or staff wrote.
 */
import { expect, test } from 'vitest';
import { formatCoins } from '#core/model/coins.ts';
import { wholeLink } from '#core/model/links.ts';
import { daysLeftToEnter, invitesToBonus, ReferralStatus } from './referral.ts';
import { rewardIcon } from './rewards.ts';

// Ten rials make a coin, and halves round away from zero: 15 gives 2, -15 gives -2. The isolates
// keep the minus beside its number in right-to-left text.
test.each([
  [12_345_670, '۱٬۲۳۴٬۵۶۷ وارنوکوین'],
  [15, '۲ وارنوکوین'],
  [14, '۱ وارنوکوین'],
  [-15, '\u2066-۲\u2069 وارنوکوین'],
])('%d rials are %s', (rials, text) => {
  expect(formatCoins(rials, 'fa')).toBe(text);
});

// Twenty minutes across midnight count as 1 day, and a deadline two days past gives 0, not -2.
test('days to enter a code are days of the calendar', () => {
  expect(daysLeftToEnter('2026-12-31T00:10:00', '2026-12-30T23:50:00')).toBe(1);
  expect(daysLeftToEnter('2026-12-30T23:55:00', '2026-12-30T23:00:00')).toBe(0);
  expect(daysLeftToEnter('2026-12-28T12:00:00', '2026-12-30T12:00:00')).toBe(0);
});

test.each([
  [2, 3],
  [5, 1],
  [7, 1],
])('with %d of 5 friends it takes %d more', (feli, more) => {
  expect(invitesToBonus({ tedad: 5, feli, padashRial: 0, onvan: '' })).toBe(more);
});

// The capital letter in the second status matches no key, so it falls back to sabtShode.
test('the copy on the device is read as the answer was', () => {
  const answer = { code: 7, mohlatSabtKod: 'soon', daavatha: [{ vaziat: 'taeed_shode' }, { vaziat: 'Taeed_shode' }] };
  const status = ReferralStatus.read(answer);
  expect(status).toMatchObject({ code: '7', mohlatSabtKod: null, pelekanBadi: null, faal: false });
  expect(status.daavatha.map(({ vaziat }) => vaziat)).toEqual(['taeedShode', 'sabtShode']);
  expect(ReferralStatus.read(JSON.parse(JSON.stringify(status)))).toEqual(status);
});

// The order of the icon table decides, not that of the words: "telegram star" gets the star.
test('links and symbols of rewards are what staff typed', () => {
  expect(['my INSTAGRAM', 'bazaar review', 'telegram star', ''].map(rewardIcon)).toEqual([
    'camera_alt',
    'storefront',
    'star',
    'emoji_events',
  ]);
  expect([' example.com/a ', 'https://example.com', '  '].map(wholeLink)).toEqual([
    'https://example.com/a',
    'https://example.com',
    '',
  ]);
});
