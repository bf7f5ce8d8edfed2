// What the household had agreed to in a period, gathered from everything that falls due and everything that was paid.
import { atom, type Getter } from 'jotai';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { readBooks } from '#core/model/advice/figures.ts';
import { keptDues, pageOfPayable } from '#core/model/advice/to-pay.ts';
import { chequeName, isChequeReceived } from '#core/model/cheques.ts';
import { stillWaiting } from '#core/model/dues.ts';
import type { CalendarEventKind } from '#core/model/enums.ts';
import { type Standing, standingOf } from '#core/model/goals/pace.ts';
import { signOf } from '#core/model/goals/value.ts';
import { jalaliToDate } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { booksProvider, chargesToldByRulesProvider } from '#core/money/advice.ts';
import { inRialsProvider } from '#core/money/index.ts';
import { textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { chequesProvider } from '#features/cheques/index.ts';
import { depositsOfGoal, goalPaceOf, goalValueOf, openGoalsProvider } from '#features/goals/index.ts';
import { rulePaymentsProvider } from '#features/recurring/index.ts';
import { dailyRemindersProvider } from '#features/reminders/index.ts';
import { type Commitment, type Commitments, commitmentsIn, paidCharge } from '../logic/commitments.ts';
import { isWithinDays, periodOf, type StoryPeriod } from '../logic/period.ts';
import { perChoice, periodFiguresOf } from './figures.ts';

export interface KnownCommitments extends Commitments {
  /** Only "known" allows to say that there were none. */
  readonly state: 'loading' | 'failed' | 'known';
}

export const commitmentsOf = perChoice((choice) =>
  atom((get): KnownCommitments => {
    const today = get(todayProvider);
    const period = periodOf(choice, today);
    const { state } = get(upcomingDuesProvider);
    const sources = [dues, kept, paidCharges, bouncedCheques, logging];
    const all = sources.flatMap((source) => source(get, period));
    return { ...commitmentsIn(period, all, today), state };
  }),
);

type Source = (get: Getter, period: StoryPeriod) => readonly Commitment[];

const dues: Source = (get) => {
  const [inRials, today] = [get(inRialsProvider), get(todayProvider)];
  const byRecord = Map.groupBy(get(upcomingDuesProvider).dues, ({ kind, id }) => `${kind} ${id}`);
  const waiting = [...byRecord.values()].flatMap((own) =>
    own[0]!.kind === 'recurring' ? stillWaiting(own, today) : own,
  );
  return waiting.map(({ amount, currencyId, ...due }) => ({
    ...due,
    rials: amount === undefined ? null : inRials(amount, currencyId),
    isDone: false,
  }));
};

/** Payments of every kind that were due, and what others paid to the household, as plan and report card count them. */
const keptDuesProvider = atom((get) => {
  const books = get(booksProvider);
  return books ? keptDues({ ...readBooks(books), payments: get(rulePaymentsProvider) }) : [];
});

const kept: Source = (get, period) =>
  get(keptDuesProvider)
    .filter(({ at }) => isWithinDays(period, at))
    .map(({ kind, id, name, rials, flow, at }) => ({
      kind: kind as CalendarEventKind,
      id,
      title: name,
      date: at,
      rials,
      flow,
      isDone: true,
      opens: pageOfPayable[kind]!(id),
    }));

const paidCharges: Source = (get) => {
  const toldByRules = get(chargesToldByRulesProvider);
  const charges = get(booksProvider)?.charges ?? [];
  return charges.filter(({ id }) => !toldByRules?.has(id)).flatMap(paidCharge);
};

const bouncedCheques: Source = (get, period) =>
  (get(chequesProvider) ?? [])
    .filter(({ vaziat, tarikhSarRasid }) => vaziat === 'bargashti' && isWithinDays(period, tarikhSarRasid))
    .map((cheque) => ({
      kind: 'chek',
      id: cheque.id,
      title: chequeName(cheque),
      date: cheque.tarikhSarRasid,
      rials: get(inRialsProvider)(readAmount(cheque.mablagh), cheque.currencyId ?? ''),
      flow: isChequeReceived(cheque) ? 'in' : 'out',
      isDone: false,
      opens: pageOfPayable.chek!(cheque.id),
    }));

/** Who asked to be reminded of writing down each day wants to know how that went. */
const logging: Source = (get, period) => {
  const reminders = get(dailyRemindersProvider);
  if (typeof reminders !== 'object' || !reminders.some(({ kind, active }) => kind === 'tx_log' && active)) return [];
  const found = get(periodFiguresOf(period))?.says.wroteOn;
  if (!found) return [];
  const { written, days } = found;
  const { year, month, day } = period.end;
  const [end, today] = [+jalaliToDate(year, month, day), get(todayProvider)];
  // Half of the days are enough to keep a picture of what is spent.
  const isDone = written * 2 >= days;
  // While the period runs it is neither missed nor something that falls due.
  if (!isDone && end >= today) return [];
  return [
    {
      kind: 'logging',
      id: 'logging',
      title: get(textsProvider)(
        `در ${written} روز از ${days} روز خرجت را نوشتی`,
        `You wrote down your spending on ${written} of ${days} days`,
        `سجلت مصروفاتك في ${written} من ${days} يومًا`,
      ),
      date: Math.min(end, today),
      rials: null,
      flow: 'none',
      isDone,
      opens: '/app/reminders',
    },
  ];
};

export interface GoalStanding {
  readonly goal: Hadaf;
  readonly status: Standing;
  /** How often something was put in during the period. */
  readonly depositCount: number;
  /** What each month has to bring for the deadline; null without one. */
  readonly neededMonthly: number | null;
}

/** How every open goal stands now. */
export const goalStandingsOf = perChoice((choice) =>
  atom((get): readonly GoalStanding[] => {
    const period = periodOf(choice, get(todayProvider));
    return get(openGoalsProvider).map((goal) => {
      const pace = get(goalPaceOf(goal.id))!;
      return {
        goal,
        status: standingOf(get(goalValueOf(goal.id)), pace),
        depositCount: get(depositsOfGoal(goal.id)).filter(
          (deposit) => signOf(deposit) > 0 && isWithinDays(period, deposit.tarikh),
        ).length,
        neededMonthly: pace.neededMonthly,
      };
    });
  }),
);
