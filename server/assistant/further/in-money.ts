// "روی هم چقدر میشه؟" after how many installments are left, "چقدر بود؟" after when somebody has to pay: the money of it.
import type { Reading } from '../reading.ts';
import { givenAt, goingOnWith, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { owes } from '../tools/ledger/by-name.ts';
import { entriesOf } from '../tools/ledger/entries.ts';
import { factOf } from '../tools/ledger/one.ts';
import { linkTo } from '../tools/things/thing.ts';
import { firstOf } from './roads.ts';
import { entryTold, has } from './told.ts';

const ofMoney = new Set('sum total all list may price worthIt owed owing own'.split(' '));

const asksSum = (reading: Reading): boolean => {
  const { pieces, amounts, counts, times, unknown, heard } = reading;
  // "به پول امروز"
  const isOther = times.some(({ period }) => period.kind !== 'day');
  return (
    has(reading, 'sum', 'price') &&
    !isOther &&
    pieces.length + amounts.length + counts.length + unknown.length === 0 &&
    heard.every(({ marks }) => marks.some((mark) => ofMoney.has(mark)))
  );
};

const countsSteps = /^[\p{N}]+ (?:قسط از|installments? of)|^بقي [\p{N}]+ (?:أقساط|قسط)/u;

/** "جمعش چقدر می‌شود؟" after "۶ قسط از «یخچال» مانده است." */
function stepsInMoney(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const isCount = asksSum(reading) && countsSteps.test(givenAt(talk)?.answer?.text ?? '');
  const entry = isCount ? entryTold(talk) : undefined;
  const text = entry && factOf(entry, 'left');
  return text ? goingOnWith(last, 'thing', { text, links: [linkTo(entry.thing)] }) : undefined;
}

const worthInBrackets = /([\p{N}٫٬.,]+ \p{L}+) \(([^()]*\p{N}[^()]*)\)/gu;

const atPrice = /(?<!\p{L})(?:به|با) (?:نرخ|قیمت) (?:امروز|روز|الان|فعلی)(?!\p{L}).*(?:چق|چند)/u;

/** "به پول چقدر میشه؟", "به نرخ امروز چقدر پول می‌خواهد؟" after "۵٫۹ گرم (۶۸ میلیون تومان) تا «سرویس طلا» مانده است." */
function unitsInMoney(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const isAsked =
    asksSum(reading) || (atPrice.test(reading.text) && reading.pieces.length + reading.amounts.length === 0);
  const told = isAsked ? givenAt(talk)?.answer : undefined;
  const [found, ...others] = told?.text.matchAll(worthInBrackets) ?? [];
  if (!told || !found || others.length > 0 || !told.links?.some(({ route }) => route.startsWith('/app/hadaf'))) return;
  const [, much = '', sum = ''] = found;
  const { t } = talk.listener.basis;
  const text = t(
    `${much} به قیمت امروز ${sum} می‌شود.`,
    `At today’s price ${much} comes to ${sum}.`,
    `${much} بسعر اليوم ${sum}.`,
  );
  return goingOnWith(last, 'thing', { text, links: told.links });
}

const heldWorth = /داری که الان ([^؛،.]+) می‌ارزد/u;

/** "به پول امروز؟" after "۳۱ گرم «طلای ۱۸ عیار» داری که الان ۳۶۱ میلیون تومان می‌ارزد": no goal that bears a word of the question before. */
function heldInMoney(talk: Talk, { text, pieces, amounts }: Reading, last: Spoken): Outcome | undefined {
  const isAsked = /(?<!\p{L})به (?:پول|تومن|تومان)(?!\p{L})/u.test(text) && pieces.length + amounts.length === 0;
  const told = isAsked ? givenAt(talk)?.answer : undefined;
  const [, sum] = heldWorth.exec(told?.text ?? '') ?? [];
  return told && sum
    ? goingOnWith(last, 'holding', { text: `به قیمت امروز ${sum} می‌ارزد.`, links: told.links ?? [] })
    : undefined;
}

/** "چقدر بود؟" after "رضا کی پولمونو میده؟" */
function owedThen(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const told = asksSum(reading) && !has(reading, 'price') ? (givenAt(talk)?.answer?.text ?? '') : '';
  if (!told) return;
  const { basis } = talk.listener;
  const isToldOf = (fact: string | undefined) => fact !== undefined && told.includes(fact);
  const [entry, ...others] = entriesOf(basis).filter(
    (one) =>
      one.isOpen &&
      (one.kind === 'debt' || (one.kind === 'loan' && one.who)) &&
      (isToldOf(factOf(one, 'when')) || isToldOf(factOf(one, 'next'))),
  );
  const text = entry && others.length === 0 ? owes(entry, { basis, period: undefined }) : undefined;
  return text ? goingOnWith(last, 'ledger', { text, links: [linkTo(entry!.thing)] }) : undefined;
}

export const inMoney = firstOf([stepsInMoney, unitsInMoney, heldInMoney, owedThen]);
