// Accounts that will not hold enough for what is taken from them within a week.
import { chequeInRials, isOpenIssuedCheque } from '../cheques.ts';
import { dayNumber } from '../day-number.ts';
import type { AghsatShortfallKind } from '../enums/installments.ts';
import { isoDateText, type When } from '../jalali.ts';
import type { Aghsat } from '../records/aghsat.ts';
import type { Chek } from '../records/chek.ts';
import { openDuesOf } from './due-months.ts';
import { dust, type InRials } from './plan.ts';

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
}

interface Household {
  readonly plans: readonly Aghsat[];
  readonly cheques: readonly Chek[];
  /** What each account holds, in rials. */
  readonly balances: ReadonlyMap<string, number>;
}

const daysAhead = 7;

/** Cheques alone make no account short here: they have notices of their own. */
export function accountShortfallsOf(
  { plans, cheques, balances }: Household,
  inRials: InRials,
  now: When,
): AccountShortfall[] {
  const isNear = (date: When) => dayNumber(date) - dayNumber(now) <= daysAhead;
  const shortfalls = [...balances].flatMap(([accountId, balance]) => {
    const installments = plans
      .filter(({ hesabBankiId, aghsatBanki }) => hesabBankiId === accountId && aghsatBanki)
      .flatMap((plan) => openDuesOf(plan, inRials, now))
      .map(({ plan, item, rials }): ShortfallDue => ({ kind: 'aghsat', sourceId: plan.id, date: item.dueDate, rials }))
      .filter(({ date, rials }) => isNear(date) && rials > 0);
    if (installments.length === 0) return [];
    const drawn = cheques
      .filter((cheque) => cheque.hesabBankiId === accountId && isOpenIssuedCheque(cheque))
      .map((cheque): ShortfallDue => {
        const { id: sourceId, tarikhSarRasid: date } = cheque;
        return { kind: 'chek', sourceId, date, rials: chequeInRials(cheque, inRials) };
      })
      .filter(({ date, rials }) => isNear(date) && rials > 0);
    const dues = [...installments, ...drawn].sort((a, b) => dayNumber(a.date) - dayNumber(b.date));
    const missing = dues.reduce((sum, { rials }) => sum + rials, 0) - balance;
    return missing > dust ? [{ accountId, balance, missing, dues }] : [];
  });
  return shortfalls.sort((a, b) => dayNumber(a.dues[0]!.date) - dayNumber(b.dues[0]!.date));
}

/** The situation that a notice was about: once it changes, a notice that was put to sleep shows again. */
export const shortfallSignature = ({ dues }: AccountShortfall): string =>
  dues.map(({ kind, sourceId, date }) => `${kind}:${sourceId}@${isoDateText(date)}`).join(',');
