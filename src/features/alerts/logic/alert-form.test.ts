/*
 * Checks the way between an alert's form and its record in both directions. Forms start from
 * formOf, are changed through withSource and withCondition or by spreading, and become records
 * through alertOfForm; several tests then read the record back with formOf. The scale of 10 rials
 * to a toman is handed to each conversion, so a wrong or doubled scaling shows up as a factor of
 * ten.
 */
import { expect, test } from 'vitest';
import { awaitedText } from '#core/model/alerts/wording.ts';
import { CurrencyFormatter } from '#core/model/currency-format.ts';
import { textsIn } from '#core/model/language.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { alertOfForm, draftIn, formOf, hasThreshold, isWatching, withCondition, withSource } from './alert-form.ts';

const inTomans = 10;
const empty = formOf({}, inTomans);
/**
 * The reference is set after withSource, which resets it to null along with the threshold.
 */
const onPrice = { ...withSource(empty, 'daraei_gheymat'), referenceId: 'usd' };

test('"dollar at 60,000" means tomans, and comes back to the field as it was typed', () => {
  const alert = alertOfForm({ ...onPrice, threshold: '60000' }, 'a', inTomans);
  // 60000 × 10 gives 600000, and ".0" is added because records write whole numbers with a
  // fraction. The condition "bishtar" was never chosen here; it is the default of formOf.
  expect(alert).toMatchObject({ astane: '600000.0', marjaId: 'usd', shart: 'bishtar', faal: true });
  expect(formOf(alert, inTomans).threshold).toBe('60000');
  const writer = { t: textsIn.fa, language: 'fa', currency: new CurrencyFormatter(tomanCurrencyId) } as const;
  expect(awaitedText(alert, 'دلار', writer)).toBe('قیمت دلار به ۶۰٬۰۰۰ تومان برسد');
});

test('percent and grams are no money', () => {
  // The threshold must come after withCondition: going from an absolute to a relative condition
  // empties the field.
  const rise = { ...withCondition(onPrice, 'roshd'), threshold: '5' };
  expect(alertOfForm(rise, 'a', inTomans).astane).toBe('5.0');
  expect(formOf(alertOfForm(rise, 'a', inTomans), inTomans).threshold).toBe('5');
  const debt = { ...withSource(empty, 'aghsat_tala'), referenceId: 'loan', threshold: '2.5' };
  // Neither scaled nor given a ".0", since 2.5 already has its fraction. Here the source decides
  // the unit; the condition is still the default one.
  expect(alertOfForm(debt, 'a', inTomans).astane).toBe('2.5');
});

test('an unchanged threshold keeps its text, and the alert what the server noted', () => {
  const held = {
    ...alertOfForm({ ...onPrice, threshold: '7' }, 'a', inTomans),
    astane: '70',
    tedadShellik: 3,
    faal: false,
  };
  // The form shows 70 / 10 = 7, which turns back into "70.0". That equals the held "70" as a
  // number, so the held spelling stays. The count of 3 survives through the spread of held, and
  // only faal changes, because saving a form switches the alert on.
  expect(alertOfForm(formOf(held, inTomans), 'a', inTomans, held)).toEqual({ ...held, faal: true });
});

test('what is missing before an alert can be saved', () => {
  // This source needs a chosen record and withSource has just cleared it; the portfolio source
  // below has nothing to pick and is ready at once.
  expect(isWatching(withSource(empty, 'hesab_mojodi'))).toBe(false);
  expect(isWatching(withSource(empty, 'portfolio_arzesh'))).toBe(true);
  expect(hasThreshold(onPrice)).toBe(false);
  // Zero is a sensible limit for an absolute value, but a relative change of zero is refused on
  // the next line.
  expect(hasThreshold({ ...onPrice, threshold: '0' })).toBe(true);
  expect(hasThreshold({ ...onPrice, condition: 'oft', threshold: '0' })).toBe(false);
  expect(withCondition({ ...onPrice, threshold: '9' }, 'kamtar').threshold).toBe('9');
  expect(withCondition({ ...onPrice, threshold: '9' }, 'oft').threshold).toBe('');
});

test('a link fills in the form, as far as it tells', () => {
  // The link carries the threshold in rials, as records do: 1400000 / 10 = 140000 in the field.
  const form = formOf(draftIn(new URLSearchParams('new=daraei_gheymat&of=usd&when=kamtar&at=1400000')), inTomans);
  expect(form).toMatchObject({
    source: 'daraei_gheymat',
    referenceId: 'usd',
    condition: 'kamtar',
    threshold: '140000',
  });
  // An empty parameter counts as absent, so the field stays blank instead of showing 0.
  expect(formOf(draftIn(new URLSearchParams('new=hesab_mojodi&at=')), inTomans).threshold).toBe('');
});
