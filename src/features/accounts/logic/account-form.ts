// What a person has entered about one account. Plain values: the sheet shows them, saving reads them.

import { countedIn } from '#core/model/account-balance.ts';
import { guessAccountType } from '#core/model/account-type.ts';
import { type CurrencyRates, inCurrency } from '#core/model/money.ts';
import type { Currency } from '#core/model/records/currency.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { openingBalance, openingIn } from './balance.ts';
import { type BankType, bankTypeFromCardNumber, detectBank } from './banks.ts';
import { cardNumberDigits, formatCardNumber, isCompleteCardNumber, isValidCardNumber } from './card-number.ts';
import { fieldCurrencyOf, fieldTextOf, heldOfField } from './money-field.ts';

/** What the form began with. */
export interface AccountEditing {
  readonly account: HesabBanki;
  readonly isNew: boolean;
  readonly openedAt: Date;
  /** Amounts are entered in it, but for those of a foreign account. */
  readonly displayCurrencyId: string | null;
  readonly rates: CurrencyRates;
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
  balanceText: firstBalanceText(editing.account, editing),
  balanceDate: null,
  parseOtpSms: editing.account.parseOtpSms,
  color: editing.account.rang ?? '',
  type: editing.account.noe,
  currencyId: editing.account.currencyId,
});

/** Whoever opens an account in a foreign currency thinks in it, too. */
export const fieldCurrencyOfForm = (form: Pick<AccountForm, 'currencyId'>, { displayCurrencyId }: AccountEditing) =>
  fieldCurrencyOf(countedIn(form), displayCurrencyId);

/** What stands there before the person types. */
function firstBalanceText(form: Pick<AccountForm, 'currencyId'>, editing: AccountEditing): string {
  const { account, isNew, rates } = editing;
  return isNew ? '' : fieldTextOf(openingIn(countedIn(form), account, rates), fieldCurrencyOfForm(form, editing));
}

/** Typed digits stay as they are; a balance that the account came with is told in the other currency. */
export function chooseCurrency(form: AccountForm, editing: AccountEditing, currency: Currency): AccountForm {
  const isTyped = form.balanceText !== firstBalanceText(form, editing);
  const chosen = { ...form, currencyId: currency.id };
  const text = isTyped ? form.balanceText : firstBalanceText(chosen, editing);
  return { ...chosen, balanceText: inCurrency(text, currency).amountText };
}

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

/** What was entered as the balance, in the currency in which the account is counted. */
export const balanceOfForm = (form: AccountForm, editing: AccountEditing): number =>
  heldOfField(form.balanceText, fieldCurrencyOfForm(form, editing));

export function isCardNumberWrong({ cardText }: AccountForm): boolean {
  const digits = cardNumberDigits(cardText);
  return isCompleteCardNumber(digits) && !isValidCardNumber(digits);
}

export const canSaveAccountForm = (form: AccountForm): boolean => form.name.trim() !== '' && !isCardNumberWrong(form);

export function accountOfForm(form: AccountForm, editing: AccountEditing): HesabBanki {
  const { account, isNew, rates } = editing;
  const wasTouched = isNew || form.balanceText !== firstBalanceText(account, editing);
  const isCountedAnew = countedIn(form) !== countedIn(account);
  const opening = openingBalance(countedIn(form), balanceOfForm(form, editing), null, rates);
  return {
    ...account,
    ...((wasTouched || isCountedAnew) && opening),
    name: form.name.trim(),
    shomareCard: cardNumberDigits(form.cardText) || null,
    bank: bankCodeOf(form, editing),
    mojodiAvaliyeTarikh:
      isNew || form.balanceDate ? balanceDateOf(form, editing)!.toISOString() : account.mojodiAvaliyeTarikh,
    parseOtpSms: form.parseOtpSms,
    rang: form.color,
    noe: form.type ?? guessedTypeOf(form) ?? null,
    currencyId: form.currencyId,
  };
}
