// What the household had agreed to in a period, gathered from everything that falls due and everything that was paid.
import { atom, type Getter } from 'jotai';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { chequeName, isChequeReceived } from '#core/model/cheques.ts';
import { isReached, signOf } from '#core/model/goals/value.ts';
import { isPaid, isReceivable } from '#core/model/installments/plan.ts';
import { jalaliToDate } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { inRialsProvider } from '#core/money/index.ts';
import { textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { chequesProvider } from '#features/cheques/index.ts';
import { depositsOfGoal, goalPaceOf, goalValueOf, openGoalsProvider } from '#features/goals/index.ts';
import { plansProvider } from '#features/installments/index.ts';
import { recurringRulesProvider, rulePaymentsProvider } from '#features/recurring/index.ts';
import { dailyRemindersProvider } from '#features/reminders/index.ts';
import { type Commitment, type Commitments, commitmentsIn, loggingIn } from '../logic/commitments.ts';
import { isWithinDays, periodOf, type StoryPeriod } from '../logic/period.ts';
import { perChoice } from './figures.ts';
import { toldSince } from './transactions.ts';

export interface KnownCommitments extends Commitments {
  /** Only "known" allows to say that there were none. */
  readonly state: 'loading' | 'failed' | 'known';
}

export const commitmentsOf = perChoice((choice) =>
  atom((get): KnownCommitments => {
    const today = get(todayProvider);
    const period = periodOf(choice, today);
    const { state } = get(upcomingDuesProvider);
    const sources = [dues, paidInstallments, endedCheques, recurringPayments, logging];
    const all = sources.flatMap((source) => source(get, period));
    return { ...commitmentsIn(period, all, today), state };
  }),
);

type Source = (get: Getter, period: StoryPeriod) => readonly Commitment[];

const dues: Source = (get) => {
  const inRials = get(inRialsProvider);
  return get(upcomingDuesProvider).dues.map(({ amount, currencyId, ...due }) => ({
    ...due,
    rials: amount === undefined ? null : inRials(amount, currencyId),
    isDone: false,
  }));
};

const paidInstallments: Source = (get, period) =>
  (get(plansProvider) ?? []).flatMap((plan) =>
    plan.items.flatMap((item): Commitment[] => {
      if (!isPaid(item) || !item.tarikhPardakht || !isWithinDays(period, item.tarikhPardakht)) return [];
      return [
        {
          kind: 'aghsat',
          id: item.id,
          title: plan.title,
          date: item.tarikhPardakht,
          rials: get(inRialsProvider)(readAmount(item.mablagh), plan.currencyId),
          flow: isReceivable(plan) ? 'in' : 'out',
          isDone: true,
          opens: `/app/aghsat/${encodeURIComponent(plan.id)}`,
        },
      ];
    }),
  );

/** Cashed or bounced: the others are dues. */
const endedCheques: Source = (get, period) =>
  (get(chequesProvider) ?? [])
    .filter(({ vaziat }) => vaziat === 'vosul_shode' || vaziat === 'bargashti')
    .filter(({ tarikhSarRasid }) => isWithinDays(period, tarikhSarRasid))
    .map((cheque) => ({
      kind: 'chek',
      id: cheque.id,
      title: chequeName(cheque),
      date: cheque.tarikhSarRasid,
      rials: get(inRialsProvider)(readAmount(cheque.mablagh), cheque.currencyId ?? ''),
      flow: isChequeReceived(cheque) ? 'in' : 'out',
      isDone: cheque.vaziat === 'vosul_shode',
      opens: `/app/chek/${encodeURIComponent(cheque.id)}`,
    }));

const recurringPayments: Source = (get, period) => {
  const titles = new Map(get(recurringRulesProvider).map(({ id, title }) => [id, title?.trim() ?? '']));
  return Array.from(get(rulePaymentsProvider)).flatMap(([ruleId, payments]) =>
    payments.flatMap((payment): Commitment[] => {
      const date = payment.recurringDueAt ?? payment.tarikh;
      if (!date || !isWithinDays(period, date)) return [];
      return [
        {
          kind: 'recurring',
          id: payment.id,
          title: titles.get(ruleId) ?? '',
          date,
          rials: get(inRialsProvider)(readAmount(payment.mablagh), payment.currencyId),
          flow: payment.transactionType === 'daramad' ? 'in' : 'out',
          isDone: true,
          opens: '/app/recurring',
        },
      ];
    }),
  );
};

/** Who asked to be reminded of writing down each day wants to know how that went. */
const logging: Source = (get, period) => {
  const reminders = get(dailyRemindersProvider);
  if (typeof reminders !== 'object' || !reminders.some(({ kind, active }) => kind === 'tx_log' && active)) return [];
  const today = get(todayProvider);
  const found = loggingIn(period, toldSince(get, period.start) ?? [], today);
  if (!found) return [];
  const { logged, days, isKept } = found;
  const { year, month, day } = period.end;
  return [
    {
      kind: 'logging',
      id: 'logging',
      title: get(textsProvider)(
        `در ${logged} روز از ${days} روز خرجت را نوشتی`,
        `You wrote down your spending on ${logged} of ${days} days`,
        `سجلت مصروفاتك في ${logged} من ${days} يومًا`,
      ),
      date: Math.min(+jalaliToDate(year, month, day), today),
      rials: null,
      flow: 'none',
      isDone: isKept,
      opens: '/app/reminders',
    },
  ];
};

export interface GoalStanding {
  readonly goal: Hadaf;
  readonly status: 'reached' | 'onTrack' | 'behind';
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
      const pace = get(goalPaceOf(goal.id));
      const isOnTrack = pace?.isOnTrack ?? true;
      return {
        goal,
        status: isReached(get(goalValueOf(goal.id))) ? 'reached' : isOnTrack ? 'onTrack' : 'behind',
        depositCount: get(depositsOfGoal(goal.id)).filter(
          (deposit) => signOf(deposit) > 0 && isWithinDays(period, deposit.tarikh),
        ).length,
        neededMonthly: pace?.neededMonthly ?? null,
      };
    });
  }),
);
