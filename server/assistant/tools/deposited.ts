// "چک مینا رو خوابوندم ملی": it lies at the bank now, and its money comes on the day of the cheque.
import { isChequeReceived } from '#core/model/cheques.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Chek } from '#core/model/records/chek.ts';
import type { Question } from '../question.ts';
import type { Answer } from '../tool.ts';
import { accountNamed } from './debt-drafts.ts';
import { field, sure } from './proposing.ts';

/**
 * Anchored at the start and open at the end, so the verb may carry whatever ending follows:
 * خوابوندم and خوابوندیم both pass.
 */
const deposited = /^(?:خوابوند|خواباند|واگذار)/;

/** Undefined where the cheque was cashed. */
export function depositOf(question: Question, cheque: Chek): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, language } = basis;
  // A cheque without a date parses to NaN, and NaN is greater than nothing, so it drops out here.
  // That is what lets the date be used below without another check.
  const isOpen = isChequeReceived(cheque) && Date.parse(cheque.tarikhSarRasid ?? '') > basis.now;
  if (!isOpen || !reading.words.some(({ word }) => deposited.test(word))) return;
  const name = `${money.own(cheque.mablagh, cheque.currencyId)} · ${cheque.tarafHesabName ?? ''}`;
  const due = formatJalaliDateLong(cheque.tarikhSarRasid!, language);
  const then = t(
    `سررسیدش ${due} است؛ وقتی پولش نشست، بگو تا وصولش را ثبت کنیم.`,
    `It is due on ${due}. Tell me when its money has come, and we record it as cleared.`,
    `استحقاقه ${due}. أخبرني عندما يصل ماله لنسجّل تحصيله.`,
  );
  const account = accountNamed(question);
  // The draft needs the id of an account. Without one there is nothing to save, so the answer is
  // the due day and a link to the cheque.
  if (!account) return { text: then, links: [{ title: name, route: `/app/chek/${encodeURIComponent(cheque.id)}` }] };
  const answer = sure(basis, {
    type: 'edit_cheque',
    summary: name,
    payload: { id: cheque.id, accountId: account.id },
    fields: [
      ...field(t('چک', 'Cheque', 'الشيك'), name),
      ...field(t('خوابانده به', 'Deposited in', 'أودع في'), account.name),
    ],
  });
  // The text stands after the spread, so that it replaces the one from sure.
  return { ...answer, text: `${answer.text} ${then}` };
}
