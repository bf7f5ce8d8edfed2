/*
 * Checks the way of a cheque into its form and back, and the choices that the form makes by itself
 * on the way. The forms are plain values and each helper returns a new one, so the tests can
 * spread one form into several variants. The cheques declared at the top serve as the history from
 * which the usual account is worked out.
 */
import { expect, test } from 'vitest';
import { startOfDay } from '#core/model/day-number.ts';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { Chek } from '#core/model/records/chek.ts';
import {
  chequeOfForm,
  formOfCheque,
  missingInCheque,
  newChequeForm,
  sayadDigits,
  withAccount,
  withChequeType,
} from './cheque-form.ts';

const day = new Date('2026-12-30T08:00:00Z');
const cheque = (more: object) => Chek.read({ id: 'c', tarikhSarRasid: day.toISOString(), ...more });
/**
 * Old and new are named by one written cheque each, so the later issue date decides and new is the
 * usual account. Salary is the only account of received cheques.
 */
const before = [
  cheque({ hesabBankiId: 'old', tarikhSodur: '2026-01-01' }),
  cheque({ hesabBankiId: 'new', tarikhSodur: '2026-05-01' }),
  cheque({ hesabBankiId: 'salary', chekType: 'daryafti' }),
];

test('a new cheque is in the money of the household, on the account that such cheques use', () => {
  const form = newChequeForm(day, tomanCurrencyId, before);
  const saved = chequeOfForm({ ...form, amountText: '24000000' }, 'id');
  expect(saved).toMatchObject({
    id: 'id',
    mablagh: '24000000',
    currencyId: tomanCurrencyId,
    vaziat: 'dar_entezar',
    hesabBankiId: 'new',
    // A due has no time of day, or it would be of another day abroad.
    tarikhSarRasid: startOfDay(day).toISOString(),
  });
});

test('an edit keeps what the form does not show, a bank that nobody knows and old rials', () => {
  const held = cheque({ mablagh: '5', bank: 'future_bank', shobe: 'Main', transactionId: 't', vaziat: 'dar_vosul' });
  // The whole cheque is compared, so a field lost on the way through the form fails here. Only the
  // currency differs, because formOfCheque reads a missing one as rials.
  expect(chequeOfForm(formOfCheque(held), 'c', held)).toEqual({ ...held, currencyId: rialCurrencyId });
});

test('the other kind of cheque brings its own account, unless the person chose one', () => {
  const form = { ...newChequeForm(day, tomanCurrencyId, before), categoryId: 'rent' };
  // The form stands on new, the usual account of written cheques, which counts as no choice and
  // gives way to salary.
  expect(withChequeType(form, 'daryafti', before)).toMatchObject({ accountId: 'salary', categoryId: null });
  expect(withChequeType({ ...form, accountId: 'old' }, 'daryafti', before).accountId).toBe('old');
  // Passing an opened cheque keeps the account even though new is the usual one.
  expect(withChequeType(form, 'daryafti', before, before[0]!).accountId).toBe('new');
});

test('a cheque that the household writes names the bank of its account', () => {
  const form = { ...newChequeForm(day, tomanCurrencyId, []), bank: 'melli' };
  expect(withAccount(form, 'a', 'mellat')).toMatchObject({ accountId: 'a', bank: 'mellat' });
  expect(withAccount({ ...form, chekType: 'daryafti' }, 'a', 'mellat').bank).toBe('melli');
  expect(withAccount(form, null, undefined).bank).toBe('melli');
});

// The last column tells whether the number counts as missing. Eight digits are too few, seventeen
// are cut to sixteen and suffice, and an empty one is allowed.
test.each([
  ['۱۲۳۴ ۵۶۷۸', '12345678', true],
  ['12345678901234567', '1234567890123456', false],
  ['', '', false],
])('a Sayad id typed as «%s»', (typed, kept, isMissing) => {
  expect(sayadDigits(typed)).toBe(kept);
  const form = { ...newChequeForm(day, tomanCurrencyId, []), amountText: '1', sayad: kept };
  expect(missingInCheque(form)).toEqual({ amount: false, sayad: isMissing });
});

test('a bounced cheque that gets a new date is awaited again; any other edit leaves it bounced', () => {
  const bounced = Chek.read({ id: 'c', tarikhSarRasid: '2026-12-01T08:00:00.000Z', vaziat: 'bargashti' });
  const form = formOfCheque(bounced);
  expect(chequeOfForm({ ...form, dueDate: new Date(2027, 0, 9) }, 'c', bounced).vaziat).toBe('dar_entezar');
  // The due date stays on the same day, so the status stays too.
  expect(chequeOfForm({ ...form, note: 'به بانک برگشت' }, 'c', bounced).vaziat).toBe('bargashti');
});
