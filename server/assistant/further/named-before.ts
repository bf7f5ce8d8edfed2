// "چک" after a person, "امسال" after what gold cost last year, "مبلغ آن نسبت به سال گذشته چقدر افزایش یافته؟" after the rent: the
// sentence lacks only the name, which was said before.
import { isMissing } from '../as-meant.ts';
import { givenAt, goingOnWith, isAnswered, type Spoken, type Talk } from '../talk.ts';
import { entriesOf } from '../tools/ledger/entries.ts';
import { firstOf, type Road } from './roads.ts';
import { listTold, nameTold, typed } from './told.ts';

/** Asked with the name in it, where that has an answer. */
function named(talk: Talk, question: string, last: Spoken) {
  const outcome = talk.askedAt([], question);
  return isAnswered(outcome) && !isMissing(outcome) && !outcome.answer?.action
    ? { ...outcome, said: [...last.turn.before, last.turn.question] }
    : undefined;
}

const onlyCheque = /^(?:و\s)?(چک)\S{0,3}(?:\s(?:چی|داده|داره|چنده|کی|کیه))?[؟?\s]*$/u;

const theirCheque: Road = (talk, { text }, last) => {
  const isOfPerson = onlyCheque.test(text) && last.turn.intent === 'with_person';
  const told = isOfPerson ? (givenAt(talk)?.answer?.text ?? '') : '';
  const [entry, ...others] = told
    ? entriesOf(talk.listener.basis).filter(
        ({ kind, name, isOpen }) => kind === 'cheque' && isOpen && told.includes(name),
      )
    : [];
  return entry && others.length === 0 ? named(talk, `چک «${entry.name}» کی و چقدر است؟`, last) : undefined;
};

const price = /^قیمت «([^»]+)»/u;

const priceThen: Road = (talk, reading, last) => {
  const { times, pieces, amounts, heard } = reading;
  const [time, ...others] = times;
  const isOnlyTime = time && others.length + pieces.length + amounts.length === 0 && heard.length < 2;
  const [, thing] = isOnlyTime ? (price.exec(givenAt(talk)?.answer?.text ?? '') ?? []) : [];
  return thing ? named(talk, `قیمت ${thing} ${typed(reading, time!)}`, last) : undefined;
};

const ofThat = /(?<!\p{L})(?:مبلغ|قیمت|هزینه|خرج|نرخ)\s(?:آن|اون|این)(?!\p{L})/u;

const sumOfThat: Road = (talk, { text, times, pieces }, last) => {
  const name = ofThat.test(text) && times.length > 0 && pieces.length === 0 ? nameTold(talk) : undefined;
  return name ? named(talk, text.replace(ofThat, name), last) : undefined;
};

const itsPrice = /^(?:و\s)?(\p{L}{2,}?)[\s\u200c]?ا?ش (?:چند|چق\S*)(?: (?:بود|شد))?[؟?\s]*$/u;

/** "کیفش چند بود" after what was bought for school: the bag, and no purse from which one paid. */
const onList: Road = (talk, { text }, last) => {
  const [, thing = ''] = (last.turn.intent === 'find' && itsPrice.exec(text)) || [];
  const [line, ...others] = thing
    ? (listTold(talk)?.lines ?? []).filter(({ name }) => name.split(/[\s\u200c]/u).includes(thing))
    : [];
  return line && others.length === 0
    ? { ...goingOnWith(last, 'spent', { text: `${line.text}.` }), said: [line.name] }
    : undefined;
};

export const namedBefore = firstOf([theirCheque, priceThen, sumOfThat, onList]);
