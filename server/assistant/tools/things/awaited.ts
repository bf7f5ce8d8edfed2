// What the coming days bring: money from others, what has to be paid until the next wages, and all that is due on a day.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { Reminder } from '#core/model/records/reminder.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { duesUntil } from '../../once.ts';
import type { Question } from '../../question.ts';
import { listed } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import { nextAfter } from '../due-lines.ts';
import { hasMoved, lineOfDue, sumOfDues } from '../due-query.ts';
import type { Saying } from './asked.ts';
import { type Found, saidWith } from './thing.ts';

/**
 * Days to look ahead when the question names no time.
 */
const usualView = 30;
const week = 7;
/**
 * Anchored at both ends because it is tested against single words, so a longer word that merely
 * contains one of these does not count.
 */
const money = /^(?:پول|پولا|پولها|پولی|پولایی|پولهایی|درامدی|واریزی|money)$/;
/**
 * Some words stand both here and in toUs: "coming" fulfils the two tests at once, so "money
 * coming" needs no further word to be about income.
 */
const comes = /^(?:بیاد|میاد|برسه|میرسه|بده|میده|بدن|میدن|بدهند|میدهند|بریزن|میریزن|بگیرم|بگیرن|میگیرم|دستمون|coming)$/;
/** "بهمون پول میدن", and not what one is to pay. */
const toUs = /^(?:بهم|بهمون|برامون|برام|حسابمون|دستمون|دستم|coming)$/;
/** "امروز کاری دارم؟" */
const task = /^(?:کاری|کار|برنامه|برنامهای|خبره)$/;

type Flow = OpenDue['flow'];

interface Days {
  /** Undefined from now on, with what is late. */
  readonly from: Date | undefined;
  /**
   * The last day that still counts. Periods have an exclusive end, so daysOf steps back one day to
   * get it.
   */
  readonly until: Date;
}

/**
 * Take today as day 110. A month running from 100 up to 130 gives no start and 129 as its last
 * day. A running week reaches day 117 wherever it ends, and no period at all reaches day 140. A
 * period yet to begin keeps its own start and ends the day before its exclusive end.
 */
function daysOf(now: number, period: Period | undefined): Days {
  const isNow = !period || (+period.from <= now && +period.to > now);
  // On a Friday, too, "this week" means the days to come.
  const until =
    period && !(isNow && period.kind === 'week')
      ? startOfDay(period.to, -1)
      : startOfDay(now, period ? week : usualView);
  // A running period loses its start on purpose: with a lower bound, duesIn would drop the dues
  // that are late.
  return { from: isNow ? undefined : period.from, until };
}

/**
 * Without a flow both directions pass, and without a start there is no lower bound. Days are
 * compared by number, so the hour of a due does not matter.
 */
const duesIn = (basis: Basis, { from, until }: Days, flow?: Flow): readonly OpenDue[] =>
  duesUntil(basis, until).filter(
    (due) => (!flow || due.flow === flow) && (!from || dayNumber(due.date) >= dayNumber(from)),
  );

/**
 * Tells one direction as a total and its lines. Dues for which hasMoved holds are removed before
 * the sum is taken, so the head and the list speak of the same dues.
 */
function told(basis: Basis, days: Days, flow: Flow): string {
  const { t } = basis;
  const dues = duesIn(basis, days, flow).filter((due) => !hasMoved(basis, due));
  if (dues.length === 0)
    return flow === 'in'
      ? t('در این مدت پولی به تو نمی‌رسد.', 'No money is due to you in that time.', 'لا مال يصلك في هذه المدة.')
      : t('در این مدت چیزی برای پرداخت نداری.', 'You have nothing to pay in that time.', 'لا شيء تدفعه في هذه المدة.');
  const total = basis.money.ofRials(sumOfDues(basis, dues));
  const head =
    flow === 'in'
      ? t(`${total} به تو می‌رسد.`, `${total} is due to you.`, `يصلك ${total}.`)
      : t(`${total} باید بپردازی.`, `You have ${total} to pay.`, `عليك دفع ${total}.`);
  return [head, listed(dues.map((due) => lineOfDue(basis, due)))].join('\n\n');
}

/** "فردا چی داریم؟": both ways, and what one wants to be reminded of. */
function onDay(basis: Basis, days: Days): string {
  const { t, recordsOf, now, language } = basis;
  // Reminders get today as their start where the dues have none, so past reminders are not brought
  // up again.
  const from = days.from ?? startOfDay(now);
  // Reminders without a time are dropped here, which is what allows the assertion on at further
  // down. Both the first and the last day are included.
  const reminders = recordsOf('reminder', Reminder).filter(
    ({ at }) => at && dayNumber(at) >= dayNumber(from) && dayNumber(at) <= dayNumber(days.until),
  );
  const lines = [
    ...duesIn(basis, days).map((due) => lineOfDue(basis, due)),
    ...reminders.map(({ title, at }) => `${title}: ${formatJalaliDateShort(at!, now, language)}`),
  ];
  if (lines.length > 0) return listed(lines);
  const nothing = t('برای آن وقت چیزی ثبت نشده است.', 'Nothing is recorded for then.', 'لا شيء مسجل لذلك الوقت.');
  // When nothing is recorded, nextAfter may add what follows later; an empty result from it is
  // filtered out so that no blank paragraph remains.
  return [nothing, nextAfter(basis, days.until)].filter(Boolean).join('\n\n');
}

/**
 * The branches below are tried in order and the first that fits answers with a single fact.
 * Falling through them all gives undefined.
 */
export function findAwaited(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis, reading } = question;
  const { t, now } = basis;
  const tasks = reading.pieces.filter(({ said }) => task.test(said));
  // Words such as "کاری" may be read as pieces and are tolerated. One piece beyond those, or an
  // amount, means that the question is about something in particular.
  if (reading.pieces.length > tasks.length || reading.amounts.length > 0) return;
  const [time, ...times] = reading.times;
  const period = time && (time.period.ahead ?? time.period);
  // Two times would need two answers, and a period that is over holds nothing to await.
  if (times.length > 0 || (period && +period.to <= now)) return;
  const has = (pattern: RegExp) => reading.words.some(({ word }) => pattern.test(word));
  const isSaid = (...marks: readonly string[]) => saidWith(sayings, ...marks).length > 0;
  const days = daysOf(now, period);

  // Besides the time, it claims the unknown words for money and tasks, since the branches have
  // made use of them to understand the question.
  const found = (needs: string, tell: () => string, said: readonly object[] = []): Found => ({
    things: [{ title: t('سررسیدها', 'Due dates', 'الاستحقاقات'), route: '/app/calendar', facts: [[needs, tell]] }],
    source: 'list_upcoming_dues',
    said: [
      ...(time ? [time] : []),
      ...said,
      ...reading.unknown.filter(({ word }) => money.test(word) || task.test(word)),
    ],
  });

  // "تا حقوق بعدی چقدر باید بدیم", "واسه ۲۹ بهمن چقدر باید کنار بذارم"
  const toPay = 'must/dues/owing ?sum ?list ?may ?must ?dues ?owing ?saved ?aside ?own ?paid ?all ?total';
  // The next income sets the end here, so this branch stands back when a time is named: the two
  // would be rival limits.
  const payday = saidWith(sayings, 'payday');
  if (payday.length > 0 && !time)
    return found(
      toPay,
      () => told(basis, { from: undefined, until: basis.advice.nextIncome.date }, 'out'),
      payday.flatMap(({ said }) => said),
    );
  // Putting aside has to come together with a duty to pay and a period; words of saving alone do
  // not ask for dues.
  if (period && isSaid('aside', 'saved') && isSaid('must')) return found(toPay, () => told(basis, days, 'out'));

  // "تو بهمن چقدر خرج قطعی داریم"
  if (period && +period.from > now && isSaid('recurring'))
    return found('recurring ?sum ?list ?own ?spending ?which ?all ?total', () => told(basis, days, 'out'));

  // "از امروز تا آخر ماه چقدر پول میاد"
  const isOurs = has(toUs) || isSaid('future', 'planned', 'toMe') || (period !== undefined && isSaid('sum'));
  // "چقدر پول از دستمون میره"
  if (has(money) && has(comes) && isOurs && !has(/^می?ره$/))
    return found(
      '?future ?planned ?toMe ?arrives ?collect ?came ?who ?own ?sum ?list ?when ?does ?may ?enough ?got ?paid ?if ?which ?account !last',
      () => told(basis, days, 'in'),
    );
  // A word such as "برنامه" makes a longer period count like a day, so a whole week can be listed.
  // Without any period neither is answered.
  const isDay = period?.kind === 'day' || tasks.length > 0;
  if (period && isDay && +period.to > now)
    return found('own ?list ?may ?must ?future', () => onDay(basis, days), tasks);
}
