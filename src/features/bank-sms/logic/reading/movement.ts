// Which of a message's numbers is the money that moved, and which way it went.
import type { Direction } from '../message.ts';
import type { Label } from './labels.ts';
import { isPlausible } from './numbers.ts';
import type { ReadNumber } from './roles.ts';

export const rialsOf = ({ value, isToman }: ReadNumber) => (isToman ? value * 10 : value);

/** An overdraft has its minus right beside the number; a dash elsewhere only parts it from its word. */
export function balanceIn(text: string, { start, end, sign, ...number }: ReadNumber): number {
  const isOverdrawn = sign === '-' && (text[start - 1] === '-' || text[end] === '-');
  const rials = rialsOf({ start, end, sign, ...number });
  return isOverdrawn ? -rials : rials;
}

export interface Movement {
  readonly rials: number;
  readonly direction: Direction;
  /** The number that tells it; none when it follows from the balances before and after. */
  readonly amount: ReadNumber | undefined;
  /** The balance before and the one after leave no other reading. */
  readonly isProven: boolean;
}

const directionOfSign = { '+': 'daramad', '-': 'hazine' } as const;

/** Undefined when no number is an amount, or nobody can tell which way it went. */
export function movementOf(
  text: string,
  numbers: readonly ReadNumber[],
  labels: readonly Label[],
): Movement | undefined {
  const amount = chooseAmount(numbers, false);
  const [before, after] = (['earlierBalance', 'balance'] as const).map((role) =>
    numbers.find((number) => number.role === role),
  );
  if (before && after) {
    const moved = balanceIn(text, after) - balanceIn(text, before);
    const isMeant = !amount || Math.abs(moved) === rialsOf(amount);
    const direction = moved < 0 ? 'hazine' : 'daramad';
    if (moved !== 0 && isMeant) return { rials: Math.abs(moved), direction, amount, isProven: true };
  }
  // Banks say so when money comes. Where they only name what it was for, such as a bus, it went.
  const direction = amount && (directionOf(amount, numbers, labels) ?? (after ? 'hazine' : undefined));
  return direction && { rials: rialsOf(amount), direction, amount, isProven: false };
}

/** The first way that finds a number decides. Beside a one-time password only what is surely an amount counts. */
export function chooseAmount(numbers: readonly ReadNumber[], fromOtp: boolean): ReadNumber | undefined {
  const some = numbers.filter(({ value }) => value > 0);
  const others = some.filter(({ role }) => role === 'other');
  const sure =
    some.find(({ role }) => role === 'amount') ??
    some.find(({ role }) => role === 'direction') ??
    (fromOtp
      ? undefined
      : some.find(
          (number) => number.sign && (number.role === 'fee' || (number.role === 'other' && isPlausible(number))),
        )) ??
    others.find(({ hasUnit }) => hasUnit);
  if (sure || fromOtp) return sure;
  // Who writes the balance without commas writes the amount so, too, whatever the field is called.
  const plain = some.some(({ role, isGrouped }) => role === 'balance' && !isGrouped) ? others.filter(isPlausible) : [];
  return (
    others.find(({ isGrouped }) => isGrouped) ??
    (plain.length === 1 ? plain[0] : undefined) ??
    (others.length === 0 ? some.find(({ role }) => role === 'fee') : undefined)
  );
}

function directionOf(
  amount: ReadNumber,
  numbers: readonly ReadNumber[],
  labels: readonly Label[],
): Direction | undefined {
  if (amount.sign) return directionOfSign[amount.sign];
  if (amount.role === 'fee') return 'hazine';
  const speaksOfIt = ({ start, end }: Label) => start >= amount.contextStart && end <= amount.start;
  const scoreOf = (label: Label) => label.weight + (speaksOfIt(label) ? 0.5 : 0);
  const word = labels
    .filter(({ kind }) => kind === 'income' || kind === 'expense')
    .reduce<Label | undefined>((best, label) => (best && scoreOf(best) >= scoreOf(label) ? best : label), undefined);
  // A sign at another number tells more than a weak word elsewhere.
  const signed = numbers.find(
    (number) =>
      number !== amount &&
      number.sign &&
      isPlausible(number) &&
      !['balance', 'earlierBalance', 'fee'].includes(number.role),
  );
  if (signed && (!word || scoreOf(word) < 2.5)) return directionOfSign[signed.sign!];
  return word && (word.kind === 'income' ? 'daramad' : 'hazine');
}
