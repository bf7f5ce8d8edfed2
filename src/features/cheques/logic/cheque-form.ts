// What the form of a cheque holds, and the cheque that it makes.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { toLatinDigits } from '#core/model/format.ts';
import { readAmount, rialCurrencyId } from '#core/model/money.ts';
import { Chek } from '#core/model/records/chek.ts';

export interface ChequeForm {
  /** pardakhti (written) or daryafti (received) */
  readonly chekType: string;
  readonly amountText: string;
  readonly currencyId: string;
  readonly dueDate: Date;
  /** As the cheque names it; a bank that this app does not know stays until another is chosen. */
  readonly bank: string;
  readonly branch: string;
  readonly number: string;
  readonly sayad: string;
  readonly name: string;
  readonly mobile: string;
  readonly accountId: string | null;
  readonly categoryId: string | null;
  readonly note: string;
  /** On how many days before the due date to remind. */
  readonly reminderDays: readonly string[];
}

export const formOfCheque = (cheque: Chek): ChequeForm => ({
  chekType: cheque.chekType,
  amountText: cheque.mablagh,
  currencyId: cheque.currencyId || rialCurrencyId,
  dueDate: new Date(cheque.tarikhSarRasid),
  bank: cheque.bank,
  branch: cheque.shobe ?? '',
  number: cheque.shomareChek ?? '',
  sayad: cheque.shenaseSayad ?? '',
  name: cheque.tarafHesabName ?? '',
  mobile: cheque.tarafHesabMobile ?? '',
  accountId: cheque.hesabBankiId,
  categoryId: cheque.categoryId,
  note: cheque.description ?? '',
  reminderDays: cheque.yadavariRuzha,
});

const emptyCheque = (id: string, dueDate: Date) => Chek.read({ id, tarikhSarRasid: dueDate.toISOString() });

export const newChequeForm = (dueDate: Date, currencyId: string, cheques: readonly Chek[]): ChequeForm => {
  const form = { ...formOfCheque(emptyCheque('', startOfDay(dueDate))), amountText: '', currencyId };
  return { ...form, accountId: usualAccount(cheques, form.chekType) };
};

/** The account that most cheques of the kind name; of two alike the one that was used last. */
export function usualAccount(cheques: readonly Chek[], chekType: string): string | null {
  const withAccount = cheques.filter((cheque) => cheque.chekType === chekType && cheque.hesabBankiId);
  const accounts = [...Map.groupBy(withAccount, ({ hesabBankiId }) => hesabBankiId)].map(([id, of]) => ({
    id,
    count: of.length,
    last: Math.max(...of.map(({ tarikhSodur, tarikhSarRasid }) => Date.parse(tarikhSodur ?? tarikhSarRasid))),
  }));
  return accounts.sort((a, b) => b.count - a.count || b.last - a.last)[0]?.id ?? null;
}

/**
 * The other kind of cheque: its categories are others, and a new one has its own usual account.
 * @param opened the cheque that is edited
 */
export function withChequeType(form: ChequeForm, chekType: string, cheques: readonly Chek[], opened?: Chek) {
  if (chekType === form.chekType) return form;
  const isOwnChoice = opened || (form.accountId && form.accountId !== usualAccount(cheques, form.chekType));
  const accountId = isOwnChoice ? form.accountId : usualAccount(cheques, chekType);
  return { ...form, chekType, accountId, categoryId: null };
}

/** A cheque that the household writes is one of the account's bank; one that it gets may come from any. */
export const withAccount = (form: ChequeForm, accountId: string | null, bank: string | undefined): ChequeForm => ({
  ...form,
  accountId,
  bank: (form.chekType !== 'daryafti' && bank) || form.bank,
});

export const toggleReminderDay = ({ reminderDays }: ChequeForm, day: string): readonly string[] =>
  reminderDays.includes(day) ? reminderDays.filter((other) => other !== day) : [...reminderDays, day];

const sayadLength = 16;

/** Digits of any keyboard; nothing else belongs into such a number. */
export const sayadDigits = (text: string): string => toLatinDigits(text).replace(/\D/g, '').slice(0, sayadLength);

export const missingInCheque = ({ amountText, sayad }: ChequeForm) => ({
  amount: !(readAmount(amountText) > 0),
  sayad: sayad !== '' && sayad.length !== sayadLength,
});

const textOrNothing = (text: string) => text.trim() || null;

/** @param held the cheque that the form was opened with; undefined for a new one */
export function chequeOfForm(form: ChequeForm, id: string, held?: Chek): Chek {
  // A bounced cheque with a new date goes to the bank once more.
  const isPresentedAgain = held?.vaziat === 'bargashti' && dayNumber(held.tarikhSarRasid) !== dayNumber(form.dueDate);
  return {
    ...(held ?? emptyCheque(id, form.dueDate)),
    ...(isPresentedAgain && { vaziat: 'dar_entezar' }),
    tarikhSarRasid: form.dueDate.toISOString(),
    chekType: form.chekType,
    mablagh: form.amountText,
    currencyId: form.currencyId,
    bank: form.bank,
    shobe: textOrNothing(form.branch),
    shomareChek: textOrNothing(form.number),
    shenaseSayad: textOrNothing(form.sayad),
    tarafHesabName: textOrNothing(form.name),
    tarafHesabMobile: textOrNothing(toLatinDigits(form.mobile)),
    hesabBankiId: form.accountId,
    categoryId: form.categoryId,
    description: textOrNothing(form.note),
    yadavariRuzha: form.reminderDays.toSorted((a, b) => Number(b) - Number(a)),
  };
}
