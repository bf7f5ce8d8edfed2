// Accounts that will not hold enough for what is taken from them within a week.
import { chequeInRials, isOpenIssuedCheque } from '../cheques.ts';
import { dayNumber, startOfDay } from '../day-number.ts';
import { duesOfRule, stillWaiting } from '../dues.ts';
import type { AghsatShortfallKind } from '../enums/installments.ts';
import { isoDateText, type When } from '../jalali.ts';
import type { Aghsat } from '../records/aghsat.ts';
import type { Chek } from '../records/chek.ts';
import type { RecurringTransaction } from '../records/recurring-transaction.ts';
import { flowOfRule } from '../recurring.ts';
import { openDuesOf } from './due-months.ts';
import { dust, type InRials, isReceivable } from './plan.ts';

export interface ShortfallDue {
  readonly kind: AghsatShortfallKind;
  /** Of the plan or the cheque. */
  readonly sourceId: string;
  readonly date: When;
  readonly rials: number;
}

export interface AccountShortfall {
  readonly accountId: string;
  /** In rials. */
  readonly balance: number;
  readonly missing: number;
  /** The earliest first. */
  readonly dues: readonly ShortfallDue[];
  /** What they come to. */
  readonly total: number;
  /** The first day on which they need more than the account holds. */
  readonly shortOn: When;
}

interface Household {
  readonly plans: readonly Aghsat[];
  readonly cheques: readonly Chek[];
  readonly rules: readonly RecurringTransaction[];
  /** What each account holds, in rials. */
  readonly balances: ReadonlyMap<string, number>;
}

const daysAhead = 7;

/** Each time within a week that a recurring payment takes from an account, or an income comes to it. */
function ruleDuesOf(rules: Household['rules'], flow: 'in' | 'out', inRials: InRials, now: When) {
  return rules
    .filter((rule) => rule.hesabBankiId && flowOfRule(rule) === flow)
    .flatMap((rule) =>
      stillWaiting(duesOfRule(rule, [], startOfDay(now, daysAhead + 1)), now).map(
        ({ id, date, amount, currencyId }) => ({
          accountId: rule.hesabBankiId!,
          due: {
            kind: 'recurring',
            sourceId: id,
            date,
            rials: inRials(amount, currencyId ?? '') ?? 0,
          } satisfies ShortfallDue,
        }),
      ),
    );
}

/** All that is taken from each account within a week, late or not, the earliest first. */
export function weekDuesOfAccounts(
  { plans, cheques, rules }: Omit<Household, 'balances'>,
  inRials: InRials,
  now: When,
): ReadonlyMap<string, readonly ShortfallDue[]> {
  const isNear = ({ date, rials }: ShortfallDue) => dayNumber(date) - dayNumber(now) <= daysAhead && rials > 0;
  const installments = plans
    .filter((plan) => plan.hesabBankiId && plan.aghsatBanki && !isReceivable(plan))
    .flatMap((plan) => openDuesOf(plan, inRials, now))
    .map(({ plan, item, rials }) => ({
      accountId: plan.hesabBankiId!,
      due: { kind: 'aghsat', sourceId: plan.id, date: item.dueDate, rials } satisfies ShortfallDue,
    }));
  const drawn = cheques
    .filter((cheque) => cheque.hesabBankiId && isOpenIssuedCheque(cheque))
    .map((cheque) => {
      const { id: sourceId, tarikhSarRasid: date } = cheque;
      const due = { kind: 'chek', sourceId, date, rials: chequeInRials(cheque, inRials) } satisfies ShortfallDue;
      return { accountId: cheque.hesabBankiId!, due };
    });
  const near = [...installments, ...drawn, ...ruleDuesOf(rules, 'out', inRials, now)]
    .filter(({ due }) => isNear(due))
    .sort((a, b) => dayNumber(a.due.date) - dayNumber(b.due.date));
  const byAccount = Map.groupBy(near, ({ accountId }) => accountId);
  return new Map([...byAccount].map(([accountId, held]) => [accountId, held.map(({ due }) => due)]));
}

/** What the accounts that do not hold enough lack, and from which day on: money that comes before is there. */
export function lacksOfAccounts(
  { balances, ...household }: Household,
  inRials: InRials,
  now: When,
): readonly AccountShortfall[] {
  const duesOf = weekDuesOfAccounts(household, inRials, now);
  // What is late may not come any more.
  const coming = ruleDuesOf(household.rules, 'in', inRials, now).filter(
    ({ due }) => dayNumber(due.date) >= dayNumber(now),
  );
  return [...balances].flatMap(([accountId, balance]) => {
    // Mostly its first balance was never entered: nobody knows what it holds.
    const dues = balance < 0 ? [] : (duesOf.get(accountId) ?? []);
    const comesBy = (day: number) =>
      coming.reduce(
        (sum, own) => (own.accountId === accountId && dayNumber(own.due.date) <= day ? sum + own.due.rials : sum),
        0,
      );
    let [total, missing] = [0, 0];
    let shortOn: When | undefined;
    for (const { date, rials } of dues) {
      total += rials;
      const lack = total - balance - comesBy(Math.max(dayNumber(date), dayNumber(now)));
      if (lack > dust) shortOn ??= date;
      missing = Math.max(missing, lack);
    }
    return shortOn === undefined ? [] : [{ accountId, balance, missing, dues, total, shortOn }];
  });
}

/** Cheques and recurring payments alone make no account short here: they have notices of their own. */
export const accountShortfallsOf = (...household: Parameters<typeof lacksOfAccounts>): readonly AccountShortfall[] =>
  lacksOfAccounts(...household)
    .filter(({ dues }) => dues.some(({ kind }) => kind === 'aghsat'))
    .sort((a, b) => dayNumber(a.shortOn) - dayNumber(b.shortOn));

/** Whoever tells of the same short account shares this name, so that one of them does. */
export const shortfallName = (accountId: string): string => `aghsat.shortfall:${accountId}`;

/** The situation that a notice was about: once it changes, a notice that was put to sleep shows again. */
export const shortfallSignature = ({ dues }: AccountShortfall): string =>
  dues.map(({ kind, sourceId, date }) => `${kind}:${sourceId}@${isoDateText(date)}`).join(',');
