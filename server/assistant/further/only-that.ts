// "چقدش فقط غذا بود؟", "فقط تعمیرش", "میوه چه سهمی داشت؟": of the sum that was just told only what went for one thing.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { formatPercent } from '#core/model/format.ts';
import { rialsOf } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { isMissing } from '../as-meant.ts';
import { goesOn } from '../follow-up.ts';
import { sameWord } from '../lexicon/same-words.ts';
import { isAccount } from '../reading.ts';
import { givenAt, goingOnWith, isAnswered, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { listed } from '../tool.ts';
import { lineOf } from '../tools/spending.ts';
import { formsOf } from '../words/endings.ts';
import { wordsOf } from '../words/spelling.ts';
import { countedIn } from './part-of-it.ts';
import type { Road } from './roads.ts';
import { firstSum, listTold, typed } from './told.ts';

/**
 * Any number of closing verbs may follow, each with its endings, so that they stay out of the
 * captured thing.
 */
const verb = '(?:\\s(?:بود|بوده|شد|شده|رفت|رفته|است|میشه|می\u200cشود|داشت|دارد|داره|را تشکیل)\\S*)*';
/**
 * Four wordings, tried in this order, each capturing the thing in group 1. In "چقدش فقط غذا بود؟"
 * the first one skips "فقط", captures "غذا" and leaves "بود" to the verbs. The anchors at both
 * ends make the whole sentence fit, not a piece of it.
 */
const asksPart = [
  `(?:چقدر?|چقد|چند|چن)(?:ش|شو|شون)\\s(?:فقط\\s)?(?:(?:مال|برای|واسه|بابت|خرج|پول|سر)\\s)?(.+?)${verb}`,
  `(?:فقط|تنها)\\s(.+?)(?:\\s(?:چقد|چند)\\S*)?${verb}`,
  `(?:سهم|درصد)\\s(.+?)(?:\\s(?:چقد|چند|چه)\\S*(?:\\sدرصد)?)?${verb}`,
  `(.+?)\\s(?:چه سهمی|چه درصدی|چند درصد\\S*)(?:\\s(?:از آن|ازش|از این))?${verb}`,
].map((way) => new RegExp(`^(?:(?:و|خب|حالا)\\s)?${way}[؟?.\\s]*$`, 'u'));

/** "تعمیرش" is said of "سرویس و تعمیر خودرو", "غذا" of "ناهار لب ساحل". */
function isCalled(thing: string, name: string): boolean {
  const words = wordsOf(name).map(({ word }) => word);
  // The name is widened by the names of the everyday things its words point to, which is how a
  // general word can match a particular payment.
  const kinds = everydayThings('hazine', words, formsOf).flatMap(({ row }) => row.names);
  const known = new Set([...words, ...kinds].map(sameWord));
  // Every word of the thing must be known in at least one of its forms, while the name may hold
  // more words than were asked for.
  return wordsOf(thing).every(({ word }) => formsOf(word).some((form) => known.has(sameWord(form))));
}

/**
 * A payment whose value in rials cannot be had adds 0 instead of spoiling the sum.
 */
const sumOf = ({ listener }: Talk, all: readonly Transaction[]) =>
  all.reduce((sum, one) => sum + (rialsOf(one, listener.basis.rates) ?? 0), 0);

/** "سهم دندانپزشکی چقدر است؟" after what health cost this year. */
function ofThatTime(talk: Talk, thing: string, last: Spoken): Outcome | undefined {
  // The new question borrows its time from the last one, so exactly one time must have been named
  // there.
  const [time, ...others] = last.reading.times;
  if (!time || others.length > 0) return;
  const when = typed(last.reading, time);
  // "سهم همسرم؟" after what the household earned in autumn
  if (/^(?:earned|wages)$/.test(last.turn.intent ?? '')) {
    const earned = talk.askedAt([], `درآمد ${thing} ${when} چقدر بود؟`);
    return isAnswered(earned) ? { ...earned, said: [] } : undefined;
  }
  // "سهم بچه‌ها" after what clothes cost
  const [whole] = last.reading.pieces.filter((piece) => !isAccount(last.reading, piece));
  // The thing is first tried as a narrowing of what was asked before, such as clothes and children
  // in one question.
  const both = whole && talk.askedAt([], `${when} چقدر برای ${whole.said} ${thing} خرج کردیم؟`);
  // An answer that is absent, offers a choice, is missing something or says nothing is recorded
  // does not count. The thing is then asked about alone for the same time.
  const isKnown = both?.answer !== undefined && !both.choose && !isMissing(both) && !/ثبت نشده/u.test(both.answer.text);
  const outcome = isKnown ? both : talk.askedAt([], `${when} چقدر برای ${thing} خرج کردیم؟`);
  const { answer, choose } = outcome;
  return answer && !choose && !answer.action
    ? { ...outcome, said: [...last.turn.before, last.turn.question] }
    : undefined;
}

export const onlyThat: Road = (talk, reading, last) => {
  const { text, times, amounts } = reading;
  const thing = asksPart.map((way) => way.exec(text)?.[1]).find(Boolean);
  if (!thing || times.length + amounts.length > 0) return;
  const given = givenAt(talk);
  // An answer that proposes an action is no told sum to take a part of.
  const whole = given?.answer?.action ? undefined : firstSum(talk, given);
  if (!whole) return;
  const { basis } = talk.listener;
  const { t, money, language } = basis;
  const lines = (listTold(talk)?.lines ?? []).filter(({ name }) => isCalled(thing, name));
  const all = countedIn(talk, given);
  // An average is made of more than what it tells.
  const isOfThese = Math.abs(sumOf(talk, all) - whole) < 10_000;
  // The payments are searched by description and category name, but only if they add up to the
  // told sum within 10,000 rials. Payments of 9,000,000 behind a told 3,000,000 are left out, and
  // the sum from them stays 0.
  const within = isOfThese
    ? all.filter((one) =>
        isCalled(thing, `${one.description ?? ''} ${basis.categories.get(one.categoryId ?? '')?.name ?? ''}`),
      )
    : [];
  // Lines of the told list win over single payments. The two are alternatives for the same money,
  // so adding them would count it twice.
  const sum = lines.length > 0 ? lines.reduce((total, { rials }) => total + rials, 0) : sumOf(talk, within);
  // Nothing found, or as much as the whole, is no part worth telling. Unless the sentence reads as
  // going on from the last one, the thing is asked about afresh.
  if (sum === 0 || sum >= whole) return goesOn(reading) ? undefined : ofThatTime(talk, thing, last);
  const [part, total] = [sum, whole].map((rials) => money.ofRials(rials));
  const percent = formatPercent((sum / whole) * 100, language);
  // A single matching line is called by its full name; with several, the user's own word covers
  // them all.
  const said = lines[0]?.name && lines.length === 1 ? lines[0].name : thing;
  const head = t(
    `از این ${total}، ${part} (${percent}) برای «${said}» بود.`,
    `Of these ${total}, ${part} (${percent}) went for “${said}”.`,
    `من هذه ${total} ذهب ${part} (${percent}) إلى «${said}».`,
  );
  // Up to three payments are written out, and only where the sum came from payments rather than
  // from lines.
  const few = lines.length === 0 && within.length < 4 ? listed(within.map((one) => lineOf(basis, one))) : '';
  return goingOnWith(last, last.turn.intent, { text: [head, few].filter(Boolean).join('\n\n') });
};
