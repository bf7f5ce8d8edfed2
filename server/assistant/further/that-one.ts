// "آخرین پرداخت ایشان کی بود؟", "بعدش چقدر آزاد می‌شود؟": the person or the loan that was told last, by name.
import { isMissing } from '../as-meant.ts';
import { givenAt, isAnswered } from '../talk.ts';
import { entriesOf } from '../tools/ledger/entries.ts';
import { firstOf, type Road } from './roads.ts';
import { entryTold } from './told.ts';

const they = /(?<!\p{L})(?:ایشان|ایشون|او|نامبرده)(?!\p{L})/u;
const payment =
  /(?<!\p{L})(?:آخرین|اخرین)\s(?:پرداخت|واریز)\S*\s(.+?)\s(?:کی|چه (?:روز|تاریخ|زمان)\S*)\s?(?:بود|بوده)?.*$/u;

const thatPerson: Road = (talk, { text }) => {
  const told = they.test(text) ? (givenAt(talk)?.answer?.text ?? '') : '';
  const people = entriesOf(talk.listener.basis).flatMap(({ kind, who, name }) => (kind === 'debt' ? name : who) || []);
  const [name, ...others] = new Set(people.filter((person) => told.includes(person)));
  if (!name || others.length > 0) return;
  const outcome = talk.askedAt([], text.replace(they, name).replace(payment, '$1 آخرین بار کی پول داد؟'));
  return isAnswered(outcome) && !isMissing(outcome) ? { ...outcome, said: [name] } : undefined;
};

const asksFreed = /(?:آزاد|ازاد|دستمون باز|دستم باز)/u;

const freedWith: Road = (talk, { text, pieces, amounts }) => {
  const entry = asksFreed.test(text) && pieces.length + amounts.length === 0 ? entryTold(talk) : undefined;
  if (entry?.kind !== 'loan') return;
  const outcome = talk.askedAt([], `${entry.name} تموم بشه ماهی چقدر آزاد میشه؟`);
  return outcome.intent === 'ledger' ? { ...outcome, said: [entry.name] } : undefined;
};

export const thatOne = firstOf([thatPerson, freedWith]);
