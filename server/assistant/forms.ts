// Every form with the function that answers it. Each topic names its own: a new form is a row there, and sentences for the ear.
import { chequeForms } from './answers/cheques.ts';
import { comparedForms } from './answers/compared.ts';
import { dueForms } from './answers/dues.ts';
import { loanForms } from './answers/loans.ts';
import { monthForms } from './answers/month.ts';
import { paymentForms } from './answers/payment.ts';
import { restForms } from './answers/rest.ts';
import { sumForms } from './answers/sums.ts';
import type { FormRow } from './form.ts';
import { changeForms } from './told/changes.ts';
import { moneyForms } from './told/money.ts';

export const forms: ReadonlyMap<string, FormRow> = new Map(
  Object.entries({
    ...chequeForms,
    ...comparedForms,
    ...dueForms,
    ...loanForms,
    ...monthForms,
    ...paymentForms,
    ...restForms,
    ...sumForms,
    ...changeForms,
    ...moneyForms,
  }),
);
