// "قول دادم ۲۰ بهمن ۷ میلیون به نجار بدم", "رضا قرار شد ششم نصفشو بده": money that is to go or to come on a day that was agreed on.
// Nothing was paid yet; it is to be called to mind then.
import type { Question } from '../../question.ts';
import type { Reading } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { accountSaid } from '../debt-drafts.ts';
import { openDebts } from '../open-debts.ts';
import { remindOf } from '../reminder.ts';
import { type Clause, clausesOf, onlyOf } from './clauses.ts';
import { figuresIn, nearest } from './figures.ts';
import { isLeftToPay } from './still-owed.ts';

const promise =
  /(?:^|\s)(?:قول (?:داده[\s\u200c]?(?:ام|ایم|بودم|بودیم)|داد|داده|دادم|دادیم|دادن)(?:\sکه)?|قرار (?:شد|شده|گذاشتیم|گذاشت)(?:\sکه)?|قراره)(?=\s)/u;
const memo =
  /[،,.]?\s*(?:لطفاً?\s)?(?:فراموش\sن(?:شود|شه|کنم|کنیم)|(?:بنویس\S*\s)?یاد(?:م|ت)(?:ون|ان)?\s(?:باش[هد]|نره|بمونه|بنداز|بینداز|بیار)\S*|(?:به من\s|بهم\s)?یاد\s?\u200c?آوری\s(?:کن|بفرما)\S*|یادداشت\s(?:کن|بفرما)\S*)(?:\sلطفاً?)?/gu;
const half = /^نصف/;

/** "بدم", "بده", "پس بده", "بریزه" */
const isToPay = ({ deed }: Clause) =>
  deed !== undefined && deed.tense === 'wish' && !deed.isNot && /^(?:داد|ریخت|زد|فرستاد|پرداخت|کرد)$/.test(deed.verb);

/** "قراره آخر دی بدن": no body. */
const theyPay =
  /(?<!\p{L})قرار(?:ه| است| شد| شده)(?!\p{L}).*(?<!\p{L})(?:بدن|بدهند|بریزن|بریزند|بزنن|بفرستن|واریز کنن|واریز کنند)(?!\p{L})/u;
const notYet = /[،,]?\s*(?<!\p{L})(?:فعلا|فعلاً|هنوز|تا الان)\sن\S+\s*[.!]?$/u;

/** What is to be done, without the day and the promise itself. */
function titleOf({ words, text, times }: Reading): string {
  const isTime = (at: number) => times.some(({ from, to }) => at >= from && at < to);
  const typed = words.reduce((all, { from, to }, at) => (isTime(at) ? all : `${all} ${text.slice(from, to)}`), '');
  return (
    typed
      .replace(promise, ' ')
      .replace(memo, '')
      .replace(notYet, '')
      // "به باغبان … برایش بفرستیم" says it twice.
      .replace(/^(\s*به\s.*)\s(?:برایش|براش|بهش)(?=\s)/u, '$1')
      .replace(/\s(?:تا|که)(?=\s|$)/gu, '')
      .replace(/\s{2,}/g, ' ')
      .trim()
  );
}

export function promised(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now } = basis;
  // "فرش‌شویی ۹۰۰ تومن مونده، قول دادم دوشنبه بدم" is a debt.
  if (!promise.test(reading.text) || isLeftToPay(reading.text)) return;
  const clauses = clausesOf(reading);
  // "به سعید ۵ میلیون دادم، قرار شد آخر بهمن پس بده" tells of a loan.
  const isGiven = clauses.some(
    ({ deed }) =>
      deed?.tense === 'then' &&
      !deed.isNot &&
      (deed.verb === 'کرد'
        ? /^(?:کارت|واریز|حواله|پرداخت)$/.test(deed.noun)
        : /^(?:داد|گرفت|ریخت|زد)$/.test(deed.verb) && !/^(?:قول|تحویل)$/.test(deed.noun)),
  );
  const time = reading.times.find(({ period }) => +(period.ahead ?? period).from > now || +period.to > now);
  const isAgreed = clauses.some(isToPay) || theyPay.test(reading.text);
  if (isGiven || !isAgreed || !time) return;
  const when = question.within({ ...onlyOf(reading, clauses), times: [time] });
  const ids = new Set(reading.pieces.flatMap(({ named, parts }) => [...named, ...parts].map(({ id }) => id)));
  const [debt, ...others] = openDebts(basis).filter(({ personId }) => ids.has(personId));
  const [figure] = figuresIn(reading, { from: 0, to: reading.words.length }).filter(
    ({ from, to }) => from >= time.to || to <= time.from,
  );
  if (!debt || others.length > 0) return figure ? remindOf(question, { when, title: titleOf(reading) }) : undefined;
  const isHalf = reading.words.some(({ word }) => half.test(word));
  const sum = money.ofRials(figure ? nearest(figure, debt.rials) : isHalf ? debt.rials / 2 : debt.rials);
  const account = accountSaid(question).said;
  // "قراره مینا ۱۴ تومن بده": she pays us, whatever we owe her.
  const isTheirs = clauses.some((clause) => isToPay(clause) && clause.deed?.who !== 'me') || theyPay.test(reading.text);
  const title =
    debt.isOwn && !isTheirs
      ? `${t(`${sum} به ${debt.who} بدهم`, `Pay ${debt.who} ${sum}`, `دفع ${sum} لـ${debt.who}`)}${account}`
      : t(`${sum} از ${debt.who} بگیرم`, `Get ${sum} from ${debt.who}`, `استلام ${sum} من ${debt.who}`);
  return remindOf(question, { when, title });
}
