// What a person has entered about one transaction, and how each choice changes the rest. Plain values: the sheet shows
// them, saving reads them.
import { countedIn } from '#core/model/account-balance.ts';
import { equal } from '#core/model/equal.ts';
import { type LikelyAccounts, likelyAccountAmong } from '#core/model/filing/likely-account.ts';
import type { CategorySuggestion } from '#core/model/filing/suggest-category.ts';
import { amountText, readAmount, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';

export interface TransactionForm {
  /** hazine (expense), daramad (income) or enteghal (transfer) */
  readonly type: string;
  /** Plain text: Latin digits, "." before a fraction. */
  readonly amountText: string;
  /** Null while no amount was typed and none chosen: then it is that of the account. */
  readonly currencyId: string | null;
  readonly categoryId: string | null;
  /** The person chose the category; no suggestion replaces it. */
  readonly categoryChosen: boolean;
  /** What stood there before the person chose; learning compares it with what is saved. */
  readonly proposedCategoryId: string | null;
  readonly date: Date;
  readonly accountId: string | null;
  /** Where a transfer goes. */
  readonly destinationAccountId: string | null;
  readonly paymentMethodId: string | null;
  readonly title: string;
  readonly tags: readonly string[];
  readonly includeInReport: boolean;
  /** Null when the transaction has no fee. */
  readonly fee: TransactionFee | null;
  /** The expense that an income gives back; empty when the link was taken away. */
  readonly refundOfId: string | null;
  /** What the other account gave or got, where money was changed on the way; empty for the rate of the day. */
  readonly exchangedText: string;
}

export interface TransactionFee {
  readonly text: string;
  /** The person typed it; no estimate replaces it. */
  readonly edited: boolean;
}

/** Values proposed for a new transaction. */
export interface TransactionPrefill {
  readonly type?: string;
  readonly amountText?: string;
  readonly currencyId?: string | null;
  readonly categoryId?: string | null;
  /** The category was guessed, not chosen by the person. */
  readonly categoryGuessed?: boolean;
  readonly date?: Date;
  readonly accountId?: string | null;
  readonly destinationAccountId?: string | null;
  readonly title?: string;
  readonly tags?: readonly string[];
  /** Where the transaction comes from, such as "sms". */
  readonly source?: string;
  readonly includeInReport?: boolean;
  /** The lines of the bank's statement for which it is recorded. */
  readonly bankLines?: readonly string[] | null;
}

export function newTransactionForm(now: Date, prefill: TransactionPrefill = {}): TransactionForm {
  const { type = 'hazine', categoryId = null, categoryGuessed = false } = prefill;
  return {
    type,
    amountText: prefill.amountText ?? '',
    currencyId: prefill.currencyId ?? null,
    categoryId,
    categoryChosen: categoryId !== null && !categoryGuessed,
    proposedCategoryId: categoryGuessed ? categoryId : null,
    date: prefill.date ?? now,
    accountId: prefill.accountId ?? null,
    destinationAccountId: prefill.destinationAccountId ?? null,
    paymentMethodId: null,
    title: prefill.title ?? '',
    tags: prefill.tags ?? [],
    includeInReport: prefill.includeInReport ?? type !== 'enteghal',
    fee: null,
    refundOfId: null,
    exchangedText: '',
  };
}

/** @param homeCurrencyId in which the person thinks of home money */
export const formOfTransaction = (
  transaction: Transaction,
  now: Date,
  homeCurrencyId = tomanCurrencyId,
): TransactionForm => ({
  type: transaction.transactionType,
  amountText: transaction.mablagh,
  // An amount without a currency is one in rials; the usual currency would make it ten times as much.
  currencyId: transaction.currencyId || rialCurrencyId,
  categoryId: transaction.categoryId,
  categoryChosen: transaction.categoryId !== null,
  proposedCategoryId: transaction.categoryId,
  date: transaction.tarikh ? new Date(transaction.tarikh) : now,
  accountId: transaction.hesabBankiId,
  destinationAccountId: transaction.hesabBankiMaghsadId,
  paymentMethodId: transaction.raveshPardakhtId,
  title: transaction.description ?? '',
  tags: transaction.tags,
  includeInReport: transaction.includeInReport,
  fee: readAmount(transaction.karmozd) > 0 ? { text: transaction.karmozd, edited: true } : null,
  refundOfId: transaction.refundOfId,
  exchangedText: transaction.mablaghBanki
    ? amountText(readAmount(transaction.mablaghBanki) / (homeCurrencyId === tomanCurrencyId ? 10 : 1))
    : '',
});

export function withLikelyAccount(
  form: TransactionForm,
  accounts: readonly HesabBanki[],
  likely: LikelyAccounts,
): TransactionForm {
  if (form.accountId) return form;
  const found = likelyAccountAmong(accounts, likely, form.destinationAccountId);
  return found ? { ...form, accountId: found.id } : form;
}

/** Another type alone is nothing that anybody would miss. */
export const isUntouchedForm = (form: TransactionForm, opened: TransactionForm): boolean =>
  equal(form, { ...opened, type: form.type, includeInReport: form.includeInReport });

/** Who pays from a dollar account pays dollars, unless an amount was typed before or another currency chosen. */
export function currencyOfForm(
  { currencyId, accountId }: TransactionForm,
  accounts: readonly HesabBanki[],
  usualCurrencyId: string,
): string {
  const account = accounts.find(({ id }) => id === accountId);
  return currencyId ?? (account ? ownCurrencyOf(account) : null) ?? usualCurrencyId;
}

/** The foreign currency of an account that holds one. */
export function ownCurrencyOf(account: HesabBanki): string | null {
  const currencyId = countedIn(account);
  return currencyId === rialCurrencyId ? null : currencyId;
}

export const chooseCategory = (form: TransactionForm, categoryId: string): TransactionForm => ({
  ...form,
  categoryId,
  categoryChosen: true,
});

type Categories = readonly TransactionCategory[];

const isOfType = (categories: Categories, categoryId: string | null, type: string) =>
  categories.some((category) => category.id === categoryId && category.type === type);

/** A suggestion and not the person put the category there. */
export const hasSuggestedCategory = ({ categoryId, categoryChosen }: TransactionForm): boolean =>
  categoryId !== null && !categoryChosen;

/**
 * Only a sure suggestion fills the category in, and one that is no longer sure takes its category away again. The past
 * may speak of a category that is gone.
 */
export function applySuggestion(
  form: TransactionForm,
  { confidence, rankedCategoryIds }: CategorySuggestion,
  categories: Categories,
): TransactionForm {
  if (form.categoryChosen || form.type === 'enteghal') return form;
  const sure = confidence === 'high' ? rankedCategoryIds[0]! : null;
  const categoryId = isOfType(categories, sure, form.type) ? sure : null;
  return categoryId === form.categoryId ? form : { ...form, categoryId, proposedCategoryId: categoryId };
}

/** A category of another type goes: it could neither be saved nor be seen for what it is. */
export function switchType(form: TransactionForm, type: string, categories: Categories): TransactionForm {
  if (type === form.type) return form;
  const wasTransfer = form.type === 'enteghal';
  const next = {
    ...form,
    type,
    destinationAccountId: wasTransfer ? null : form.destinationAccountId,
    includeInReport: type === 'enteghal' ? false : wasTransfer || form.includeInReport,
  };
  if (isOfType(categories, form.categoryId, type)) return next;
  return { ...next, categoryId: null, categoryChosen: false, proposedCategoryId: null };
}

/** Nobody chooses the category of a transfer: it is the first one for transfers, or none where there is none. */
export function categoryOfForm({ type, categoryId }: TransactionForm, categories: Categories): string | null {
  if (type !== 'enteghal' || isOfType(categories, categoryId, type)) return categoryId;
  return categories.find((category) => category.type === type)?.id ?? null;
}

export type FormPart = 'amount' | 'account' | 'destination' | 'category';

/**
 * What has to be given before the transaction can be saved. What another phone deleted while the form was open has to be
 * chosen anew: no money goes to or from nowhere.
 * @param opened the transaction that is edited; one that moved no balance, such as an old installment, goes on doing so
 */
export function missingParts(
  form: TransactionForm,
  categories: Categories,
  accounts: readonly Pick<HesabBanki, 'id'>[],
  opened?: Pick<Transaction, 'hesabBankiId' | 'transactionType'>,
): readonly FormPart[] {
  const { type, accountId, destinationAccountId, categoryId } = form;
  // A list that has not arrived yet speaks against nothing.
  const isAccount = (id: string | null) =>
    Boolean(id) && (accounts.length === 0 || accounts.some((account) => account.id === id));
  const isTransfer = type === 'enteghal';
  const movesNothing = opened && !opened.hesabBankiId && !accountId && !isTransfer && type === opened.transactionType;
  const given: Readonly<Record<FormPart, boolean>> = {
    amount: readAmount(form.amountText) > 0,
    category:
      isTransfer || (Boolean(categoryId) && (categories.length === 0 || isOfType(categories, categoryId, type))),
    account: movesNothing || isAccount(accountId),
    destination: !isTransfer || (isAccount(destinationAccountId) && destinationAccountId !== accountId),
  };
  return (Object.keys(given) as FormPart[]).filter((part) => !given[part]);
}

/** Something beyond the usual is set, so the further options start open. */
export const hasFurtherDetails = (form: TransactionForm, usualCurrencyId: string): boolean =>
  form.paymentMethodId !== null ||
  form.fee !== null ||
  form.tags.length > 0 ||
  form.includeInReport !== (form.type !== 'enteghal') ||
  (form.currencyId !== null && form.currencyId !== usualCurrencyId);
