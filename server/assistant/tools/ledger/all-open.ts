// Everybody who owes something or gets something, and all loans: how much in all, of whom, and until when.
import { dayNumber } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { listed } from '../../tool.ts';
import { dayOfDue } from '../due-query.ts';
import { sharedWith } from '../things/groups.ts';
import { type Entry, entriesOf } from './entries.ts';
import { isNamed, withWhom } from './whose.ts';

/**
 * "owed" is money to come in, "owing" is money to pay to people, and "loans" is what is left of
 * loans to pay.
 */
export type Side = 'owed' | 'owing' | 'loans';

/**
 * The number goes along with its text, so the total in the head is added from the very lines that
 * are shown.
 */
interface Line {
  readonly text: string;
  readonly rials: number;
}

/**
 * Shows the day of the first due only, since a person is asked about by what comes next. Without a
 * due the line ends after the sum and its reason.
 */
function ofPerson(basis: Basis, { who, name, why, left, dues: [next] }: Entry): Line {
  const { t, money } = basis;
  const day = next ? `${t('، ', ', ', '، ')}${dayOfDue(basis, next.date)}` : '';
  return { text: `${who ?? name}: ${money.ofRials(left)}${why ? ` (${why})` : ''}${day}`, rials: left };
}

/**
 * Here the last due counts, because a loan is told by when it ends.
 */
function ofLoan({ t, money, now, language }: Basis, { name, left, dues }: Entry): Line {
  const [sum, count, last] = [money.ofRials(left), dues.length, dues.at(-1)];
  const day = last ? formatJalaliDateShort(last.date, now, language) : '';
  const until = day && t(`، تا ${day}`, `, until ${day}`, `، حتى ${day}`);
  const steps = t(
    `${sum} در ${count} قسط`,
    `${sum} in ${count === 1 ? '1 installment' : `${count} installments`}`,
    `${sum} في ${count} أقساط`,
  );
  return { text: `${name}: ${steps}${until}`, rials: left };
}

/**
 * Without dues the end is infinite, so such entries come last. Two of them give NaN when
 * subtracted, which sorting takes as equal, and they keep their order.
 */
const endOf = ({ dues }: Entry, at: 0 | -1) => {
  const due = dues.at(at);
  return due ? dayNumber(due.date) : Number.POSITIVE_INFINITY;
};

/** @param but who is left out */
export function allOpen(basis: Basis, side: Side, but: string): string {
  const { t, money } = basis;
  const all = entriesOf(basis);
  const flow = side === 'owed' ? 'in' : 'out';
  // Without a name nobody is left out, and the search is skipped.
  const left = new Set(but ? withWhom(all, but) : []);
  // Shared groups know only a member's name, not an entry. So the name is held against what was
  // asked and also against the people found for it.
  const isLeftOut = (member: string) =>
    isNamed(member, but) || [...left].some(({ who, name }) => isNamed(who ?? name, member));
  // A loan counts among the debts to people only if it has a person; one without appears under
  // "loans" alone.
  const open = all.filter(
    (entry) =>
      entry.isOpen &&
      entry.flow === flow &&
      !left.has(entry) &&
      (side === 'loans' ? entry.kind === 'loan' : entry.kind === 'debt' || (entry.kind === 'loan' && entry.who)),
  );
  const shared = side === 'loans' ? [] : sharedWith(basis, side === 'owing').filter(({ name }) => !isLeftOut(name));
  // Loans are ordered by their last due, people by their next. Balances of groups follow after the
  // people, as they have no due to be ordered by.
  const lines =
    side === 'loans'
      ? open.toSorted((a, b) => endOf(a, -1) - endOf(b, -1)).map((entry) => ofLoan(basis, entry))
      : [
          ...open.toSorted((a, b) => endOf(a, 0) - endOf(b, 0)).map((entry) => ofPerson(basis, entry)),
          ...shared.map(({ name, group, rials }) => ({
            text: `${name}: ${money.ofRials(Math.abs(rials))} ${t(`(«${group}»)`, `(“${group}”)`, `(«${group}»)`)}`,
            rials: Math.abs(rials),
          })),
        ];
  // Group balances were made positive in their lines, so they add to the total and never take from
  // it.
  const sum = money.ofRials(lines.reduce((total, { rials }) => total + rials, 0));
  const heads = {
    owed: [
      t(`روی هم ${sum} طلب داری.`, `Others owe you ${sum} in all.`, `لك ${sum} إجمالًا.`),
      t('کسی به تو بدهکار نیست.', 'Nobody owes you anything.', 'لا أحد مدين لك.'),
    ],
    owing: [
      t(`روی هم ${sum} به دیگران بدهکاری.`, `You owe others ${sum} in all.`, `عليك للآخرين ${sum} إجمالًا.`),
      t('به کسی بدهکار نیستی.', 'You owe nobody anything.', 'لست مدينًا لأحد.'),
    ],
    loans: [
      t(`روی هم ${sum} قسط مانده است.`, `${sum} is left to pay in all.`, `المتبقي إجمالًا ${sum}.`),
      t('قسطی برای پرداخت نداری.', 'You have no installments to pay.', 'لا أقساط عليك.'),
    ],
  } as const;
  const [some, none] = heads[side];
  // An empty list gives the sentence for nothing, not a total of zero.
  return lines.length > 0 ? [some, listed(lines.map(({ text }) => text))].join('\n\n') : none;
}
