// "نصفشو بذار برا کیش", "بذارش پس‌انداز": the money that was just told is put somewhere.
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { isAccount, type Reading } from '../reading.ts';
import { givenAt, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { isAskedIn } from '../words/asking.ts';
import { openForm } from './open-form.ts';
import { partIn } from './parts.ts';
import { firstSum } from './told.ts';

const put = '(?:بذار|بزار|بگذار|بریز|بفرست|واریز|منتقل|انتقال|بزن|کنار)';
/**
 * Only the start of the word is bound, so endings as in "بذارش" pass.
 */
const putting = new RegExp(`(?<!\\p{L})${put}`, 'u');
/** "بذارش", "همشو بذار", "این پولو بریز" */
const allOfIt = new RegExp(
  `(?<!\\p{L})(?:${put}(?:م|ید|یم)?ش(?:ون)?|(?:هم|همه|کل|تمام)(?:ش|\\s?\\u200c?اش)(?:\\s?(?:رو|را|و))?|(?:این|اون|آن|همین|همون|همان)\\s?(?:پول|مبلغ)?(?:و|\\s(?:رو|را)))(?!\\p{L})`,
  'u',
);
const thePart = /(?<!\p{L})(?:نصف|یک\s?سوم|یه\s?سوم)(?:ش|شو|ش\s(?:رو|را))?(?!\p{L})/u;

/** In whole money of the household, and the account on which it came. */
function cameIn(talk: Talk, last: Spoken): { readonly sum: number; readonly from: string } | undefined {
  // The money comes from an open form for income or, where no action is open, from an answer about
  // wages or earnings. The form goes first.
  const { action } = openForm(talk)?.answer ?? {};
  const isIncome = action?.type === 'create_transaction' && action.payload.kind === 'daramad';
  const isTold = !action && /^(?:wages|earned)$/.test(last.turn.intent ?? '');
  const rials = isIncome ? Number(action.payload.amount) : isTold ? firstSum(talk, givenAt(talk)) : undefined;
  // Zero, a missing sum and an amount that is no number all end here.
  if (!rials) return;
  const accounts = talk.listener.basis.recordsOf('hesab-banki', HesabBanki);
  const told = isTold ? (givenAt(talk)?.answer?.text ?? '') : '';
  // A form gives the account by its id, an answer by its name in guillemets. The empty string
  // means that the account is not known, and thatSum tests for that.
  const from =
    accounts.find(({ id, name }) => id === action?.payload.accountId || (name && told.includes(`«${name}»`)))?.name ??
    '';
  return { sum: rials / talk.listener.hearing.homeRials, from };
}

export function thatSum(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, words, times, amounts, pieces, heard } = reading;
  // An amount or a time of its own would make it a different order from one about the money just
  // told.
  if (!putting.test(text) || isAskedIn(text) || times.length + amounts.length > 0) return;
  const part = partIn(reading);
  // `from` and `to` count words, with `to` just past the last one, hence the step back.
  const said = part
    ? text.slice(words[part.from]!.from, words[part.to - 1]!.to)
    : (allOfIt.exec(text) ?? thePart.exec(text))?.[0];
  const money = said ? cameIn(talk, last) : undefined;
  if (!said || !money) return;
  // 25,000,000 rials with homeRials 10 are 2,500,000; a factor of 0.5 makes that 1,250,000.
  const sum = Math.round(money.sum * (part?.factor ?? 1));
  const isOfSavings = heard.some(({ marks }) => marks.includes('savings'));
  const goal = pieces.flatMap(({ named, parts }) => [...named, ...parts]).find(({ kind }) => kind === 'goal');
  const account = pieces.find((piece) => isAccount(reading, piece));
  const target = account?.named.find(({ kind }) => kind === 'account')?.name;
  // A goal goes before savings, and savings before another account. Savings need a known source; a
  // transfer does without one, but never goes to the account the money came from.
  const outcome = goal
    ? talk.askedAt([], `${sum} تومان بذار برای هدف ${goal.name}`)
    : isOfSavings && money.from
      ? talk.askedAt([], `${sum} تومان از ${money.from} بذار پس‌انداز`)
      : target && target !== money.from
        ? talk.askedAt([], `${sum} تومان ${money.from && `از ${money.from} `}به ${target} منتقل کن`)
        : undefined;
  // Accepted only if a record is prepared or a choice is offered; a mere answer in words would not
  // put the money anywhere.
  return outcome && (outcome.answer?.action ?? outcome.choose) ? { ...outcome, said: [] } : undefined;
}
