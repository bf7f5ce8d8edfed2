// What a person has entered about one account. Plain values: the sheet shows them, saving reads them.

import { guessAccountType } from '#core/model/account-type.ts';
import { amountText, type CurrencyRates, isHomeCurrency, readAmount, wholeRials } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { type BankType, bankTypeFromCardNumber, detectBank } from './banks.ts';
import { cardNumberDigits, formatCardNumber, isCompleteCardNumber, isValidCardNumber } from './card-number.ts';
import { fieldTextOf } from './money-field.ts';

/** What the form began with. */
export interface AccountEditing {
  readonly account: HesabBanki;
  readonly isNew: boolean;
  readonly openedAt: Date;
  /** Amounts are entered in it. */
  readonly displayCurrencyId: string | null;
}

export interface AccountForm {
  readonly name: string;
  /** In groups of four. */
  readonly cardText: string;
  readonly balanceText: string;
  /** When the balance was that; null while the person has not touched the date. */
  readonly balanceDate: Date | null;
  readonly parseOtpSms: boolean;
  /** Empty for the colour of the bank. */
  readonly color: string;
  /** Null while the person has not chosen one: the guess from the name then counts. */
  readonly type: string | null;
  readonly currencyId: string | null;
}

export const newAccount = (id: string): HesabBanki => HesabBanki.read({ id });

export const startAccountForm = (editing: AccountEditing): AccountForm => ({
  name: editing.account.name,
  cardText: formatCardNumber(editing.account.shomareCard ?? ''),
  balanceText: firstBalanceText(editing),
  balanceDate: null,
  parseOtpSms: editing.account.parseOtpSms,
  color: editing.account.rang ?? '',
  type: editing.account.noe,
  currencyId: editing.account.currencyId,
});

const firstBalanceText = ({ account, isNew, displayCurrencyId }: AccountEditing) =>
  isNew ? '' : fieldTextOf(readAmount(account.mojodiAvaliye), displayCurrencyId);

/** The bank of the card number. An account whose number was not touched keeps the bank that it came with. */
function bankCodeOf({ cardText }: AccountForm, { account }: AccountEditing): string {
  const untouched = cardNumberDigits(cardText) === cardNumberDigits(account.shomareCard ?? '');
  return (untouched && account.bank) || (bankTypeFromCardNumber(cardText) ?? '');
}

export const bankOfForm = (form: AccountForm, editing: AccountEditing): BankType | undefined =>
  detectBank(bankCodeOf(form, editing));

export const guessedTypeOf = ({ name, cardText }: AccountForm) => guessAccountType(name, cardText !== '');

/** Nobody dates the opening balance of an older account unasked: from its date on, what was before counts no more. */
export function balanceDateOf({ balanceDate }: AccountForm, { account, isNew, openedAt }: AccountEditing): Date | null {
  if (balanceDate || isNew) return balanceDate ?? openedAt;
  return account.mojodiAvaliyeTarikh ? new Date(account.mojodiAvaliyeTarikh) : null;
}

/** Whoever opens an account in a foreign currency thinks in it, too. Balances themselves are kept and shown in rials. */
export const isBalanceForeign = ({ currencyId }: AccountForm, { isNew }: AccountEditing, rates: CurrencyRates) =>
  isNew && !isHomeCurrency(currencyId) && currencyId !== null && rates.inRials(1, currencyId) !== null;

/** What was entered as the balance, in rials. */
export const balanceRialsOf = (form: AccountForm, editing: AccountEditing, rates: CurrencyRates): number =>
  isBalanceForeign(form, editing, rates)
    ? rates.inRials(readAmount(form.balanceText), form.currencyId)!
    : wholeRials(form.balanceText, editing.displayCurrencyId);

export function isCardNumberWrong({ cardText }: AccountForm): boolean {
  const digits = cardNumberDigits(cardText);
  return isCompleteCardNumber(digits) && !isValidCardNumber(digits);
}

export const canSaveAccountForm = (form: AccountForm): boolean => form.name.trim() !== '' && !isCardNumberWrong(form);

export function accountOfForm(form: AccountForm, editing: AccountEditing, rates: CurrencyRates): HesabBanki {
  const { account, isNew } = editing;
  const balanceKept = !isNew && form.balanceText === firstBalanceText(editing);
  return {
    ...account,
    name: form.name.trim(),
    shomareCard: cardNumberDigits(form.cardText) || null,
    bank: bankCodeOf(form, editing),
    mojodiAvaliye: balanceKept ? account.mojodiAvaliye : amountText(balanceRialsOf(form, editing, rates)),
    mojodiAvaliyeTarikh:
      isNew || form.balanceDate ? balanceDateOf(form, editing)!.toISOString() : account.mojodiAvaliyeTarikh,
    parseOtpSms: form.parseOtpSms,
    rang: form.color,
    noe: form.type ?? guessedTypeOf(form) ?? null,
    currencyId: form.currencyId,
  };
}
