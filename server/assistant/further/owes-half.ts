// "نصفشو سمیرا بعدا میده" after the café was paid for both: what she owes since.
import { asTold } from '../as-told.ts';
import { leadsToForm } from '../talk.ts';
import { openForm } from './open-form.ts';
import type { Road } from './roads.ts';

const later = '(?:بعدا|بعداً|بعد|فردا|پس‌فردا|سر برج|آخر ماه|ماه بعد|هفته بعد|قراره)';
/**
 * At least one word for "later" is required before the verb, so a half that is simply being given
 * does not become a debt.
 */
const gives = `(?:(?:${later})\\s)+(?:پس\\s)?(?:می[\\s\\u200c]?ده(?:د)?|بده|بدهد|می[\\s\\u200c]?ریزه|بریزه)[.!\\s]*$`;
const half = 'نصف(?:ش\\s(?:رو|را)|شو|ش|\\sآن را|\\sاون رو)';
/** "اون" is nobody's name. */
const who = '(?<who>(?!(?:اون|او|ایشان|ایشون|خودش|طرف)\\s)\\p{L}+(?:\\s\\p{L}+)?)';
const forms = [
  new RegExp(`^(?:(?:و|ولی)\\s)?${half}\\s${who}\\s${gives}`, 'u'),
  new RegExp(`^(?:(?:و|ولی)\\s)?${who}\\s${half}\\s${gives}`, 'u'),
];

export const owesHalf: Road = (talk, { text }) => {
  const debtor = forms.flatMap((form) => form.exec(text)?.groups?.who ?? [])[0];
  const { type, payload } = (debtor && openForm(talk)?.answer.action) || {};
  if (type !== 'create_transaction' || payload?.kind === 'daramad') return;
  const { db, listener } = talk;
  // An open expense of 900,000 rials at 10 to the toman gives 900,000 / 2 / 10 = 45,000. The debt
  // is told as a sentence of its own, and no replaces is set here for the expense.
  const sum = Math.round(Number(payload?.amount) / 2 / listener.hearing.homeRials);
  const outcome = asTold(db, listener, `${sum} تومان قرض به «${debtor}»`);
  return outcome && leadsToForm(outcome) ? outcome : undefined;
};
