// What the form of a debt holds, and the debt that it makes.
import { readAmount, rialCurrencyId } from '#core/model/money.ts';
import type { Contract } from '#core/model/records/contract.ts';
import { Talab } from '#core/model/records/talab.ts';

export interface DebtForm {
  /** talab (they owe) or bedehi (the person owes them) */
  readonly no: string;
  readonly amountText: string;
  readonly currencyId: string;
  readonly contactId: string | null;
  readonly dueDate: Date | null;
  readonly notes: string;
  readonly categoryId: string | null;
  readonly accountId: string | null;
  /** Whether the money that changed hands is recorded, too; for a new debt only. */
  readonly withTransaction: boolean;
  /** On which that was; null: now. */
  readonly movedOn: Date | null;
}

export const newDebtForm = (currencyId: string): DebtForm => ({
  ...formOfDebt(Talab.read({ id: '' })),
  amountText: '',
  currencyId,
});

export const formOfDebt = (debt: Talab): DebtForm => ({
  no: debt.no,
  amountText: debt.mablagh,
  currencyId: debt.currencyId || rialCurrencyId,
  contactId: debt.mokhatabId || null,
  dueDate: debt.sarResid ? new Date(debt.sarResid) : null,
  notes: debt.tozihat ?? '',
  categoryId: debt.categoryId,
  accountId: debt.hesabBankiId,
  withTransaction: false,
  movedOn: null,
});

/** Its payments belong to other categories then. */
export const withDirection = (form: DebtForm, no: string): DebtForm =>
  no === form.no ? form : { ...form, no, categoryId: null };

export const missingInDebt = ({ amountText, contactId }: DebtForm) => ({
  amount: !(readAmount(amountText) > 0),
  contact: !contactId,
});

/**
 * @param held the debt that the form was opened with, or an empty one
 * @param contact the person whom the form names, when they are known
 */
export const debtOfForm = (form: DebtForm, held: Talab, contact: Contract | undefined): Talab => ({
  ...held,
  no: form.no,
  mablagh: form.amountText,
  currencyId: form.currencyId,
  mokhatabId: form.contactId ?? '',
  mokhatab: contact ?? (form.contactId === held.mokhatabId ? held.mokhatab : null),
  sarResid: form.dueDate?.toISOString() ?? null,
  tozihat: form.notes.trim() || null,
  categoryId: form.categoryId,
  hesabBankiId: form.accountId,
});
