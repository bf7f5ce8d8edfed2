// Accounts that will not hold enough for what is taken from them within a week.
import { chequeInRials, isOpenIssuedCheque } from '../cheques.ts';
import { dayNumber } from '../day-number.ts';
import type { AghsatShortfallKind } from '../enums/installments.ts';
import { isoDateText, type When } from '../jalali.ts';
import type { Aghsat } from '../records/aghsat.ts';
import type { Chek } from '../records/chek.ts';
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
  /** The first day on which they need more than the account holds. */
  readonly shortOn: When;
}

interface Household {
  readonly plans: readonly Aghsat[];
  readonly cheques: readonly Chek[];
  /** What each account holds, in rials. */
  readonly balances: ReadonlyMap<string, number>;
}

const daysAhead = 7;

/** All that is taken from each account within a week, late or not, the earliest first. */
export function weekDuesOfAccounts(
  { plans, cheques }: Pick<Household, 'plans' | 'cheques'>,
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
  const near = [...installments, ...drawn]
    .filter(({ due }) => isNear(due))
    .sort((a, b) => dayNumber(a.due.date) - dayNumber(b.due.date));
  const byAccount = Map.groupBy(near, ({ accountId }) => accountId);
  return new Map([...byAccount].map(([accountId, held]) => [accountId, held.map(({ due }) => due)]));
}

/** The first day on which the dues need more than there is; undefined where they never do. */
export function shortDayOf(balance: number, dues: readonly ShortfallDue[]): When | undefined {
  let left = balance;
  return dues.find(({ rials }) => {
    left -= rials;
    return left < -dust;
  })?.date;
}

/** Cheques alone make no account short here: they have notices of their own. */
export function accountShortfallsOf(
  { balances, ...household }: Household,
  inRials: InRials,
  now: When,
): AccountShortfall[] {
  const duesOf = weekDuesOfAccounts(household, inRials, now);
  const shortfalls = [...balances].flatMap(([accountId, balance]) => {
    // Mostly its first balance was never entered: nobody knows what it holds.
    if (balance < 0) return [];
    const dues = duesOf.get(accountId) ?? [];
    const missing = dues.reduce((sum, { rials }) => sum + rials, 0) - balance;
    const shortOn = shortDayOf(balance, dues);
    const isShort = missing > dust && shortOn !== undefined && dues.some(({ kind }) => kind === 'aghsat');
    return isShort ? [{ accountId, balance, missing, dues, shortOn }] : [];
  });
  return shortfalls.sort((a, b) => dayNumber(a.shortOn) - dayNumber(b.shortOn));
}

/** Whoever tells of the same short account shares this name, so that one of them does. */
export const shortfallName = (accountId: string): string => `aghsat.shortfall:${accountId}`;

/** The situation that a notice was about: once it changes, a notice that was put to sleep shows again. */
export const shortfallSignature = ({ dues }: AccountShortfall): string =>
  dues.map(({ kind, sourceId, date }) => `${kind}:${sourceId}@${isoDateText(date)}`).join(',');
