// What all plans together mean for the household, each derived once for every screen and card that shows it.
import { atom } from 'jotai';
import { accountShortfallsOf, weekDuesOfAccounts } from '#core/model/installments/account-shortfalls.ts';
import { debtFreeDayOf } from '#core/model/installments/debt-free-day.ts';
import { upcomingDuesByMonth } from '#core/model/installments/due-months.ts';
import { planRials } from '#core/model/installments/plan.ts';
import { installmentPressureOf } from '#core/model/installments/pressure.ts';
import { remainingSummaryOf } from '#core/model/installments/remaining-summary.ts';
import { installmentStatusOf, overdueAmountOf } from '#core/model/installments/status.ts';
import { adviceProvider } from '#core/money/advice.ts';
import { inRialsProvider } from '#core/money/index.ts';
import { todayProvider } from '#core/state/today.ts';
import { collections } from '#core/storage/index.ts';
import { accountBalancesProvider } from '#features/accounts/index.ts';
import { chequesProvider } from '#features/cheques/index.ts';
import { heavyMonthOf } from '../logic/heavy-month.ts';
import { isFeatureVisible } from '../logic/page-prefs.ts';
import { installmentPagePrefsProvider } from './page-prefs.ts';
import { debtPlansProvider } from './plans.ts';

export const remainingSummaryProvider = atom((get) => remainingSummaryOf(get(debtPlansProvider), get(inRialsProvider)));

export const upcomingInstallmentsProvider = atom((get) =>
  upcomingDuesByMonth(get(debtPlansProvider), get(inRialsProvider), get(todayProvider)),
);

/** In rials, with what is late. */
export const dueThisMonthProvider = atom((get) => get(upcomingInstallmentsProvider).months[0]?.total ?? 0);

export const debtFreeDayProvider = atom((get) => debtFreeDayOf(get(debtPlansProvider), get(todayProvider)));

/** What should have been paid by now, in rials, and on how many plans. */
export const overdueInstallmentsProvider = atom((get) => {
  const [today, inRials] = [get(todayProvider), get(inRialsProvider)];
  const late = get(debtPlansProvider).filter((plan) => installmentStatusOf(plan, today) === 'overdue');
  const total = late.reduce((sum, plan) => sum + planRials(plan, overdueAmountOf(plan, today), inRials), 0);
  return { total, count: late.length };
});

const noCheques: never[] = [];
const noRules: never[] = [];

export const heavyMonthProvider = atom((get) =>
  heavyMonthOf(
    get(upcomingInstallmentsProvider),
    get(chequesProvider) ?? noCheques,
    get(inRialsProvider),
    get(todayProvider),
  ),
);

/** Null also while no income is known: then no share of it can be told. */
export const installmentPressureProvider = atom((get) => {
  const plan = get(adviceProvider)?.plan;
  if (!plan || plan.pressure === null) return null;
  return installmentPressureOf(get(debtPlansProvider), plan.monthlyIncome, get(inRialsProvider));
});

/** Whether to ask "What if I take a new loan?": an income is known, and the person wants to hear of its pressure. */
export const judgesNewLoansProvider = atom(
  (get) => isFeatureVisible(get(installmentPagePrefsProvider), 'pressure') && get(installmentPressureProvider) !== null,
);

const accountDuesProvider = atom((get) => ({
  plans: get(debtPlansProvider),
  cheques: get(chequesProvider) ?? noCheques,
  rules: get(collections['recurring-transaction'].listProvider) ?? noRules,
}));

/** What each account can spare this week, in rials: what it pays itself is not there to move. */
export const spareOfAccountsProvider = atom((get): ReadonlyMap<string, number> => {
  const dues = weekDuesOfAccounts(get(accountDuesProvider), get(inRialsProvider), get(todayProvider));
  const owed = (id: string) => (dues.get(id) ?? []).reduce((sum, { rials }) => sum + rials, 0);
  return new Map([...get(accountBalancesProvider)].map(([id, balance]) => [id, balance - owed(id)]));
});

export const accountShortfallsProvider = atom((get) =>
  accountShortfallsOf(
    { ...get(accountDuesProvider), balances: get(accountBalancesProvider) },
    get(inRialsProvider),
    get(todayProvider),
  ),
);
