// "از وقتی جابه‌جا شدیم چقدر خرج کردیم": a time that nobody wrote down is asked for; the day on which the wages came is known.
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';
import { linkTo, titleOf } from './naming.ts';
import { entriesOf, ever, type Query, sumOf } from './query.ts';

const sinceThen = /از (?:وقتی|روزی|زمانی)/u;
/**
 * The group catches the word right after حقوق: امیر in "از وقتی حقوق امیر اومده چقد خرج کردن".
 * With no name there it catches whatever word comes next, such as اومده, so a catch is no proof of
 * a person.
 */
const sincePaid =
  /(?:از (?:وقتی|روزی|زمانی)(?: که)?|بعد از) (?:\S+ )?حقوق(?:\S*)(?: (\p{L}+))?.* (?:خرج (?:کرد|شد)|رفته?(?!\p{L}))/u;

export const isSinceEvent = ({ reading, text }: Question): boolean =>
  reading.times.length === 0 && (sinceThen.test(text) || sincePaid.test(text));

/** "از وقتی حقوق امیر اومده چقد خرج کردن" */
function sinceWages({ basis, text, takeAll }: Question): Answer | undefined {
  const said = sincePaid.exec(text);
  if (!said) return;
  const [, who] = said;
  const { t, money, now, language } = basis;
  const all: Query = { basis, flow: 'daramad', picks: [], without: [], least: 0, most: Number.POSITIVE_INFINITY };
  const wages = entriesOf(all, ever(basis)).filter((entry) => titleOf(basis, entry).startsWith('حقوق'));
  // wages[0] stands for the latest wage, so this leans on entriesOf giving the newest first. A
  // caught word that ends no title, such as a verb, falls back to that one too.
  const last = wages.find((entry) => who && titleOf(basis, entry).endsWith(who)) ?? wages[0];
  if (!last) return;
  // Reached only once a wage is found: the returns above leave the question untouched, and
  // sinceWhen then asks for a date.
  takeAll();
  // The end is the start of tomorrow, so that today counts too. The day of the wage counts from
  // its midnight, with what was spent before the money came.
  const period = { from: startOfDay(last.transaction.tarikh!), to: startOfDay(now, 1) };
  const query: Query = { ...all, flow: 'hazine' };
  const entries = entriesOf(query, period);
  const [title, day] = [titleOf(basis, last), formatJalaliDateShort(last.transaction.tarikh!, now, language)];
  const sum = money.ofRials(sumOf(entries));
  return {
    text: t(
      `از ${day} که «${title}» آمد تا امروز ${sum} خرج کردی.`,
      `Since “${title}” came on ${day} you spent ${sum}.`,
      `منذ وصول «${title}» في ${day} أنفقت ${sum}.`,
    ),
    links: [linkTo(query, { kind: 'span', name: '', ...period }, entries)],
  };
}

export function sinceWhen(question: Question): Answer {
  const { t } = question.basis;
  const paid = sinceWages(question);
  if (paid) return paid;
  question.takeAll();
  return {
    text: t(
      'روزش ثبت نشده است. از چه تاریخی حساب کنم؟',
      'That day is not recorded. Since which date shall I count?',
      'ذلك اليوم غير مسجّل. منذ أي تاريخ أحسب؟',
    ),
    isAsking: true,
  };
}
