// Every form with the function that answers it. Each topic names its own: a new form is a row there, and sentences for the ear.
import { accountForms } from './answers/accounts.ts';
import { assetForms } from './answers/assets.ts';
import { budgetForms } from './answers/budgets.ts';
import { chequeForms } from './answers/cheques.ts';
import { comparedForms } from './answers/compared.ts';
import { coveredForms } from './answers/covered.ts';
import { dearerForms } from './answers/dearer.ts';
import { dueForms } from './answers/dues.ts';
import { foremostForms } from './answers/foremost.ts';
import { goalForms } from './answers/goals.ts';
import { loanForms } from './answers/loans.ts';
import { monthForms } from './answers/month.ts';
import { paymentForms } from './answers/payment.ts';
import { peopleForms, settling } from './answers/people.ts';
import { priceForms } from './answers/prices.ts';
import { reckonedForms } from './answers/reckoned.ts';
import { restForms } from './answers/rest.ts';
import { soughtForms } from './answers/sought.ts';
import { spendLessForms } from './answers/spend-less.ts';
import { sumForms } from './answers/sums.ts';
import { supposeForms } from './answers/suppose.ts';
import { withinBooks } from './answers/unknowable.ts';
import { whichForms } from './answers/which.ts';
import { workForms } from './answers/worked.ts';
import type { FormRow } from './form.ts';
import { changeForms } from './told/changes.ts';
import { moneyForms } from './told/money.ts';
import { orderForms } from './told/orders.ts';
import { paperForms } from './told/papers.ts';
import { loanBetweenForms } from './told/people.ts';
import { savedForms } from './told/saved.ts';

/**
 * Merges the form tables of all the topics into one lookup, built once when the module loads, from
 * the name of a form to the row that answers it. Names share one space: where two topics use the
 * same key, the table spread later replaces the earlier row without any error, so a new form needs
 * a name that no other topic has. Each row then goes through settling first and withinBooks
 * second, which makes withinBooks the outer layer around a row that is already settled. A row
 * taken straight from its topic's table has neither, so callers should look it up here. A name
 * that is not in the map gives undefined.
 */
export const forms: ReadonlyMap<string, FormRow> = new Map(
  Object.entries<FormRow>({
    ...accountForms,
    ...assetForms,
    ...budgetForms,
    ...chequeForms,
    ...comparedForms,
    ...dueForms,
    ...coveredForms,
    ...foremostForms,
    ...goalForms,
    ...loanForms,
    ...monthForms,
    ...spendLessForms,
    ...paymentForms,
    ...dearerForms,
    ...peopleForms,
    ...priceForms,
    ...reckonedForms,
    ...restForms,
    ...soughtForms,
    ...sumForms,
    ...supposeForms,
    ...whichForms,
    ...workForms,
    ...changeForms,
    ...moneyForms,
    ...orderForms,
    ...paperForms,
    ...loanBetweenForms,
    ...savedForms,
  }).map(([form, row]) => [form, withinBooks(settling(row))]),
);
