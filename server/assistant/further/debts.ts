// "الان دادم بهش", "یه تومنشو ریخت به کارت امیر": what was paid of the debt of which one speaks.
import type { Piece } from '../household.ts';
import { isAccount, type Reading } from '../reading.ts';
import { givenAt, leadsToForm, type Outcome, outcomeOf, type Talk } from '../talk.ts';
import { type OpenDebt, openDebts } from '../tools/debt-drafts.ts';
import { clausesOf } from '../tools/deeds/clauses.ts';
import { cameBy } from '../tools/deeds/people.ts';
import { understand } from '../understand.ts';
import { isAskedIn } from '../words/asking.ts';
import { spelled } from '../words/spelling.ts';

const pointing = new Set('بهش بهشون براش براشون واسش واسشون ازش ازشون ایشان ایشون او'.split(' ').map(spelled));
/** "پولشو", "همشو", "یه تومنشو" */
const ofThat = /^(?:پول|نصف|هم|همه|کل|بدهی|قرض|قسط)(?:ش|شو|شون|شونو)$/;
export const isPartOfDebt = (word: string): boolean => /^.*(?:تومن|تومان|میلیون|هزار)(?:ش|شو|شون|شونو)$/.test(word);

const isPerson = ({ named, parts }: Piece) => [...named, ...parts].some(({ kind }) => kind === 'person');

/** The one debt whose owner or creditor the last answer named. */
function debtTold(talk: Talk, people: readonly Piece[], isOwn: boolean): OpenDebt | undefined {
  const last = givenAt(talk);
  const text = last && !leadsToForm(last) && !last.answer?.action ? (last.answer?.text ?? '') : '';
  const ids = new Set(people.flatMap(({ named, parts }) => [...named, ...parts].map(({ id }) => id)));
  const isMeant = (debt: OpenDebt) =>
    debt.isOwn === isOwn && debt.who && text.includes(debt.who) && (ids.size === 0 || ids.has(debt.personId));
  const [debt, ...others] = text ? openDebts(talk.listener.basis).filter(isMeant) : [];
  return others.length === 0 ? debt : undefined;
}

export function paidNow(talk: Talk, reading: Reading): Outcome | undefined {
  const { text, pieces, unknown, words } = reading;
  const things = pieces.filter((piece) => !isAccount(reading, piece));
  if (isAskedIn(text) || !things.every(isPerson)) return;
  const isPointing = words.some(({ word }) => pointing.has(word) || ofThat.test(word) || isPartOfDebt(word));
  if (unknown.length > 0 && !isPointing) return;
  const came = clausesOf(reading)
    .map(cameBy)
    .find((one) => one !== undefined);
  const debt = came === undefined ? undefined : debtTold(talk, things, !came);
  if (!debt) return;
  const said = debt.isOwn ? `بابت بدهی به ${debt.who}` : `بابت بدهی ${debt.who}`;
  const outcome = outcomeOf(talk, understand(talk.db, talk.listener, `${said}، ${text}`));
  return leadsToForm(outcome) ? { ...outcome, said: [said] } : undefined;
}
