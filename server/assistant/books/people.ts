// What is open between the household and others: debts, loans between them and shared bills.
import { isDebtOwed, repaymentProgress } from '#core/model/debts.ts';
import { nextDueDate } from '#core/model/installments/due-dates.ts';
import { isPaid, isReceivable, planRemaining } from '#core/model/installments/plan.ts';
import { buildInstallmentSchedule } from '#core/model/installments/schedule.ts';
import type { When } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Contract, contactName } from '#core/model/records/contract.ts';
import { Talab, TalabPardakht } from '#core/model/records/talab.ts';
import { expensesSeenBy } from '#server/features/dong/group-access.ts';
import { findGroup, groupIdsOf, membersOf } from '#server/features/dong/groups.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { findPerson } from '#server/people/people.ts';
import { routeOf } from '../pages.ts';
import type { Slots } from '../slots/slots.ts';
import { isCalled, tellingWords } from '../telling.ts';

export interface Open {
  /** Of the person. */
  readonly id: string;
  readonly kind: 'debt' | 'plan' | 'group';
  /** The id of the debt, the loan or the group. */
  readonly record: string;
  readonly name: string;
  /** Above 0 for what they owe. */
  readonly rials: number;
  readonly why: string;
  readonly due: When | null;
  /** What is to be paid then, where it is a part of it. */
  readonly part?: number;
  /** The page that tells more. */
  readonly route: string;
  /** What was paid of it so far. */
  readonly payments: readonly Payment[];
}

export interface Payment {
  readonly rials: number;
  readonly day: When;
}

function shared({ db, owner }: Basis): readonly Omit<Open, 'id'>[] {
  return groupIdsOf(db, findPerson(db, owner)?.mobile ?? '').flatMap((groupId) => {
    const members = membersOf(db, groupId);
    const own = members.find(({ userId }) => userId === owner);
    if (own?.status !== 'accepted') return [];
    const shares = expensesSeenBy(db, own).flatMap(({ items }) => items);
    const why = findGroup(db, groupId)?.title ?? '';
    const openBetween = (payer: string, ower: string) =>
      shares
        .filter(({ fromDongMemberId, toDongMemberId }) => fromDongMemberId === payer && toDongMemberId === ower)
        .reduce((sum, { mablagh, mablaghPardakhtShode }) => sum + mablagh - mablaghPardakhtShode, 0);
    return members
      .filter(({ id }) => id !== own.id)
      .map(({ id, displayName: name }) => ({
        ...{ kind: 'group', record: groupId, name, why, route: routeOf('group', groupId), due: null, payments: [] },
        rials: openBetween(own.id, id) - openBetween(id, own.id),
      }));
  });
}

const firstName = (name: string) => name.split(' ')[0];

/** One row for each debt, loan and group, the largest first. */
export function openWithPeople(basis: Basis): readonly Open[] {
  const { recordsOf, rates, now } = basis;
  const rialsOf = (amount: number, currencyId: string | null) => rates.inRials(amount, currencyId ?? '') ?? 0;
  const paid = (sum: string, currencyId: string | null, day: When | null): readonly Payment[] =>
    day ? [{ rials: rialsOf(readAmount(sum), currencyId), day }] : [];
  const repaid = Map.groupBy(recordsOf('talab-pardakht', TalabPardakht), ({ talabId }) => talabId);
  const people = recordsOf('contract', Contract).map((one) => ({ id: one.id, name: contactName(one) }));
  const debts = recordsOf('talab', Talab).map((debt): Open => {
    const own = repaid.get(debt.id) ?? [];
    const rials = rialsOf(repaymentProgress(debt, own).remaining, debt.currencyId);
    const name = debt.mokhatab ? contactName(debt.mokhatab) : '';
    const payments = own.flatMap(({ tarikh, mablagh }) => paid(mablagh, debt.currencyId, tarikh));
    return {
      ...{ id: debt.mokhatab?.id ?? name, kind: 'debt', record: debt.id },
      ...{ name, why: debt.tozihat ?? '', due: debt.sarResid },
      ...{ rials: isDebtOwed(debt) ? -rials : rials, payments },
      route: routeOf('debt', debt.id),
    };
  });
  const plans = recordsOf('aghsat', Aghsat)
    .filter(isReceivable)
    .map((plan): Open => {
      const { id: record, contractId, currencyId, title: why } = plan;
      const part = buildInstallmentSchedule(plan, now).find(({ isCurrent }) => isCurrent)?.left ?? 0;
      const payments = plan.items.filter(isPaid).flatMap((one) => paid(one.mablagh, currencyId, one.tarikhPardakht));
      return {
        ...{ id: contractId ?? record, kind: 'plan', record, why, route: routeOf('plan', record), payments },
        ...{ name: people.find(({ id }) => id === contractId)?.name ?? why, due: nextDueDate(plan) },
        ...{ part: rialsOf(part, currencyId), rials: rialsOf(planRemaining(plan), currencyId) },
      };
    });
  const bills = shared(basis).map((one): Open => {
    const known = people.find(({ name }) => firstName(name) === firstName(one.name));
    return { ...one, id: known?.id ?? one.name, name: known?.name ?? one.name };
  });
  return [...debts, ...plans, ...bills]
    .filter(({ kind, rials, payments }) => rials !== 0 || payments.length > 0 || kind === 'group')
    .toSorted((a, b) => Math.abs(b.rials) - Math.abs(a.rials));
}

/** What is open with somebody, also by what they are called in a shared bill or a note. */
export function openWith(slots: Slots, all: readonly Open[], said: string): readonly Open[] {
  // "Mr Fathi" is «آقای فتحی», and «آقای احمدی» somebody else.
  const bare = said.replace(/^(?:mr|mrs|ms|miss|آقای?|خانوم|خانم|السيدة?)\.?\s+|\s+(?:آقا|خانو?م)$/iu, '');
  const ids = new Set(slots.named(said, 'person').map(({ id }) => id));
  const own = all.filter(({ id }) => ids.has(id));
  // "Arash's mum" is «مادر آرش», as a note calls her.
  const words = tellingWords(bare.replace(/['’]s(?!\p{L})/gu, ''));
  const isIts = ({ name, why }: Open) =>
    isCalled(`${name} ${why}`, bare) ||
    (words.length > 0 && words.every((word) => slots.isCalled(`${name} ${why}`, word)));
  if (own.length === 0) return all.filter((one) => isIts(one) || slots.isCalled(one.name, bare));
  // Of two whose name is حسین "داداش حسین" is the one of whom that is noted.
  const noted = new Set(own.filter(isIts).map(({ id }) => id));
  return noted.size > 0 ? own.filter(({ id }) => noted.has(id)) : own;
}
