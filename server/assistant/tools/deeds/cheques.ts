// "چک صالحی رو خرج کردم، دادم به مبل فروشی", "چک مدرسه رو جاش نقد دادم": what became of a cheque that is recorded. Its page says so.
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';
import { halfDay } from '../proposing.ts';
import { recordDrafts } from '../record-drafts.ts';
import { changed } from './changes.ts';
import { clausesOf, onlyOf, withNext } from './clauses.ts';
import { figuresIn } from './figures.ts';
import { heldAs, heldBy } from './held.ts';

/** It is no new one that comes or goes, and none that was simply cleared. */
const ended =
  /^(?:خرج|برگشت|برگشتی|باطل|پس(?!ر|ان|فردا)|جاش|جایش|عوضش|لاشه|لاشش|گم|پاره|سوزوند|سوزوندم|ابطال|بردن|بردند)/;

/** "بابت کارآموزی بهم چک دادن ۶ تومن واسه ۵ بهمن، نمیدونم باهاش چیکار کنم": a new one. */
export function chequeTold(question: Question): Answer | undefined {
  const { reading } = question;
  const clauses = clausesOf(reading);
  const own = clauses.find(({ from, to, deed }) => {
    const isTold = deed?.tense === 'then' && !deed.isNot && /^(?:داد|گرفت|کشید|نوشت)$/.test(deed.verb);
    return isTold && reading.words.slice(from, to).some(({ word }) => /^چک/.test(word));
  });
  if (!own || clauses.length === 1) return;
  const before = clauses.slice(0, clauses.indexOf(own));
  const named = before.slice(before.findLastIndex(({ deed }) => deed) + 1);
  const told = onlyOf(reading, [...named, withNext(clauses, own)]);
  if (told.times.length !== 1 || told.amounts.length !== 1) return;
  return recordDrafts.draft_cheque.answer(question.within(told));
}

/** "چک مدرسه امروز پاس شد از کارت خرج خونه" */
export function chequeCleared(question: Question): Answer | undefined {
  const { reading, pieces } = question;
  const isNamed = pieces.some(({ named, parts }) => [...named, ...parts].some(({ kind }) => kind === 'cheque'));
  const isCleared = clausesOf(reading).some(
    ({ deed }) => deed?.tense === 'then' && !deed.isNot && deed.verb === 'شد' && /^(?:پاس|وصول|نقد)$/.test(deed.noun),
  );
  // "که قرار بود نهم وصول شود، وصول شد" is asked.
  const isOrdered =
    /(?<!\p{L})(?:(?:وصول|پاس|نقد)[\s\u200c]?شده\s(?:ثبت|بزن|علامت)|(?:وصول|پاس)(?:ش|شو)?\s(?:کن|بزن|ثبت))/u.test(
      reading.text,
    );
  const isAwaited = /(?<!\p{L})(?:قرار|باید|بنا)(?!\p{L})/u.test(reading.text);
  const isTold = isOrdered || (isNamed && isCleared);
  // "۸ رضا نشست ملی، وصول بزن": only cheques are cleared so.
  if (!isTold || isAwaited || !(isNamed || reading.words.some(({ word }) => /^چک/.test(word)))) return;
  return recordDrafts.draft_cleared_cheque.answer(question);
}

const putOff =
  /عقب (?:افتاد|انداخت|رفت)|(?<!\p{L})(?:تمدید|موکول) (?:شد|کرد)|گفت.*(?<!\p{L})(?:می\s?\u200c?ده|میدهد|بده|میاره)(?!\p{L})/u;

/** "رضا چکش عقب افتاد، گفت بیستم": it is due on another day. */
export function chequePutOff(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { words, times, text, amounts } = reading;
  if (!words.some(({ word }) => /^چک/.test(word)) || !putOff.test(text) || amounts.length > 0) return;
  const [time, ...more] = times.map(({ period }) => period.ahead ?? period).filter(({ to }) => +to > basis.now);
  const cheques = heldBy(basis).filter(({ kind, isDone }) => kind === 'cheque' && !isDone);
  const [cheque, ...others] = heldAs(
    cheques,
    words.map(({ word }) => word),
  );
  if (!time || more.length > 0 || !cheque || others.length > 0) return;
  return changed(question, cheque, { order: 'change', day: new Date(+time.to - halfDay) });
}

/** "چک ۱۴ تومنی مینا رو دادم به مبل فروشی" */
const passedOn = /(?<!\p{L})چک\S*\s.*(?:رو|را)\sداد(?:م|یم)\s(?:به|دست)\s/u;

export function chequeEnded(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money } = basis;
  const words = reading.words.map(({ word }) => word);
  // "از حساب خرج خانه کم شد" spends no cheque.
  // "پس لطفاً ثبت کنید" gives nothing back.
  const isEnded = (word: string, at: number) =>
    ended.test(word) &&
    !/^(?:خانه|خونه)$/.test(words[at + 1] ?? '') &&
    (word !== 'پس' || /^(?:داد|گرفت|فرستاد|اورد)/.test(words[at + 1] ?? ''));
  const isPassedOn = passedOn.test(reading.text);
  if (!words.some((word) => /^چک/.test(word)) || !(isPassedOn || words.some(isEnded))) return;
  if (!clausesOf(reading).some(({ deed }) => deed?.tense === 'then' && !deed.isNot)) return;
  const figures = figuresIn(reading, { from: 0, to: words.length }).flatMap(({ meant }) => meant);
  const cheques = heldBy(basis).filter(({ kind, isDone }) => kind === 'cheque' && !isDone);
  // "چک صالحی … به مبلی": the first that is named is meant.
  const first = words.findIndex((_, at) => heldAs(cheques, ['چک', words[at]!]).length === 1);
  const found = first < 0 ? heldAs(cheques, words, figures) : heldAs(cheques, ['چک', words[first]!]);
  const [cheque, ...others] = found;
  if (!cheque || others.length > 0) return;
  const sum = money.ofRials(cheque.rials ?? 0);
  return {
    text: t(
      `چک ${sum} «${cheque.name}» هنوز باز ثبت است. در صفحه‌اش بگو چه شد.`,
      `The cheque of ${sum}, “${cheque.name}”, is still recorded as open. Say on its page what became of it.`,
      `شيك ${sum} «${cheque.name}» ما زال مسجلًا مفتوحًا. حدّد في صفحته ما آل إليه.`,
    ),
    links: [{ title: cheque.name, route: cheque.route }],
  };
}
