/*
 * Checks which alerts are shown, in what order, and which of them are celebrated. The tests build
 * records from a few facts and compare ids, so that order and selection are judged together and
 * the remaining fields don't matter.
 */
import { expect, test } from 'vitest';
import { textsIn } from '#core/model/language.ts';
import { Hoshdar } from '#core/model/records/hoshdar.ts';
import { alertsIn, findAlerts } from './alert-list.ts';
import { goodNewsOf } from './celebration.ts';
import { mostTellingFirst } from './order.ts';

/**
 * Hoshdar.read fills in what the facts leave out, so the tests also lean on the record's defaults,
 * such as being switched on.
 */
const alert = (id: string, facts: object = {}) => Hoshdar.read({ id, ...facts });
const met = { vaziat: 'shellik_shode', tedadShellik: 1, akharinShellikAt: '2027-01-03T12:00:00.000Z' };
const idsOf = (alerts: readonly Hoshdar[]) => alerts.map(({ id }) => id);

test('what is met comes first, what was switched off last; a one-time alert that rang between them', () => {
  const alerts = [
    alert('off', { faal: false, ...met }),
    alert('spent', { faal: false, tekrar: 'yek_bar', ...met }),
    alert('never rang'),
    alert('rang once', { akharinShellikAt: '2027-01-01T12:00:00.000Z' }),
    alert('met', met),
  ];
  // The ranks are 0 for "met", 1 for both that still wait, 2 for "spent" and 3 for "off". Within
  // rank 1 the later ring wins, and an alert that never rang counts as time 0.
  expect(idsOf(mostTellingFirst(alerts))).toEqual(['met', 'rang once', 'never rang', 'spent', 'off']);
  expect(idsOf(alertsIn(alerts, 'triggered'))).toEqual(['met']);
  // Filtering keeps the order given, so "off" stands before "spent" here, unlike in the sorted
  // list.
  expect(idsOf(alertsIn(alerts, 'off'))).toEqual(['off', 'spent']);
});

test('alerts are found by name, by what they watch and by the sum as the person knows it', () => {
  // Five alerts are one short of searchedFrom; adding gold makes six, and the search begins to
  // filter.
  const many = Array.from({ length: 5 }, (_, index) => alert(`other ${index}`));
  const gold = alert('gold', { marjaId: 'gold', astane: '2500000.0' });
  const around = { t: textsIn.fa, nameOf: ({ marjaId }: Hoshdar) => (marjaId ? 'طلای ۱۸ عیار' : ''), scale: 10 };
  // An Arabic yeh, Persian digits and Latin digits must all match after normalizing. The sum is
  // 2500000 rials / 10 = 250000.
  for (const search of ['طلاي', '۲۵۰۰۰۰', '18']) {
    expect(idsOf(findAlerts([...many, gold], search, around))).toEqual(['gold']);
  }
  // Nothing here matches "gold", yet the very same array comes back, because five alerts are too
  // few to be searched.
  expect(findAlerts(many, 'gold', around)).toBe(many);
});

test('only what is good and new is celebrated', () => {
  const alerts = [
    alert('price', met),
    alert('balance', { manba: 'hesab_mojodi', shart: 'kamtar', ...met }),
    alert('budget', { manba: 'masraf_budget', ...met }),
    alert('old', { ...met, akharinShellikAt: '2026-11-01T12:00:00.000Z' }),
  ];
  // "balance" waits for a fall, "budget" is a cost and "old" rang about two months ago. The entry
  // joins the id with the ring count, so a second ring would give "price:2".
  expect(goodNewsOf(alerts, '2027-01-04')).toEqual(['price:1']);
});
