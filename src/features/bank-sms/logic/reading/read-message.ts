// Reads one bank message: whether money moved, how much and which way. It looks at the text alone.
import type { BankReceiptSignal } from '#core/model/enums.ts';
import type { Direction } from '../message.ts';
import { hasMarksOfReceipt, isBeyondDoubt } from './certainty.ts';
import { findLabels, type Label } from './labels.ts';
import {
  directionOfReturn,
  hasUnsubscribeLine,
  isBouncedCheque,
  isFailureNotice,
  isOtpMessage,
  isPromotional,
  isReminder,
  isStatement,
  mentionsRefund,
  receiptSignalsOf,
} from './message-kinds.ts';
import { findNoAmounts } from './no-amounts.ts';
import { findNumbers, isPlausible } from './numbers.ts';
import { plainMessageText } from './plain-text.ts';
import { type ReadNumber, withRoles } from './roles.ts';

export interface BankReceipt {
  readonly direction: Direction;
  /** In rials, as the balance. */
  readonly amount: number;
  readonly balance: number | null;
  readonly fromOtp: boolean;
  readonly isPromotional: boolean;
  /** An advert, a notice, or money that is said to come back: nothing may have moved. */
  readonly isDoubtful: boolean;
  /** It may be recorded without asking. */
  readonly isCertain: boolean;
  readonly signals: ReadonlySet<BankReceiptSignal>;
}

/** In characters. No bank writes so much, and whatever is longer would only cost time. */
const longest = 1000;

/** Undefined when no money moved by this message, or nobody can tell how. */
export function readBankMessage(body: string): BankReceipt | undefined {
  const written = body.trim();
  if (!written || written.length > longest) return;
  const text = plainMessageText(written);
  if (!/\d/.test(text) || hasUnsubscribeLine(text)) return;

  const labels = findLabels(text);
  const noAmounts = findNoAmounts(text);
  const numbers = withRoles(text, findNumbers(text, labels, noAmounts), labels, noAmounts);
  const fromOtp = isOtpMessage(text);
  const amount = chooseAmount(numbers, fromOtp);
  // A number that nobody can count with is a slip of the bank's, or a trick.
  if (!amount || rialsOf(amount) > Number.MAX_SAFE_INTEGER) return;
  const known = { amount: rialsOf(amount), fromOtp };
  if (fromOtp) {
    return {
      ...known,
      direction: 'hazine',
      balance: null,
      isPromotional: false,
      isDoubtful: false,
      isCertain: false,
      signals: new Set(),
    };
  }

  const told = directionOf(amount, numbers, labels);
  const hasFailed = isFailureNotice(text);
  if (!told || (hasFailed && !mentionsRefund(text))) return;
  const balance = numbers.find(({ role }) => role === 'balance');
  if (!amount.sign && (isBouncedCheque(text) || (!balance && isReminder(text)))) return;
  const isAdvert = isPromotional(text) && !(balance && hasMarksOfReceipt(text, amount));
  return {
    ...known,
    direction: amount.sign ? told : (directionOfReturn(text) ?? (hasFailed ? 'daramad' : told)),
    // What an advert asks for is not what the account holds.
    balance: balance && !isAdvert ? balanceOf(text, balance) : null,
    isPromotional: isPromotional(text),
    isDoubtful: isAdvert || hasFailed || isReminder(text) || isStatement(text),
    isCertain: isBeyondDoubt(text, amount, numbers, labels),
    signals: new Set([...(balance ? (['balance'] as const) : []), ...receiptSignalsOf(text)]),
  };
}

const rialsOf = ({ value, isToman }: ReadNumber) => (isToman ? value * 10 : value);

/** An overdraft has its minus right beside the number; a dash elsewhere only parts it from its word. */
function balanceOf(text: string, balance: ReadNumber): number {
  const isOverdrawn = balance.sign === '-' && (text[balance.start - 1] === '-' || text[balance.end] === '-');
  return isOverdrawn ? -rialsOf(balance) : rialsOf(balance);
}

/** The first way that finds a number decides. Beside a one-time password only what is surely an amount counts. */
function chooseAmount(numbers: readonly ReadNumber[], fromOtp: boolean): ReadNumber | undefined {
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
  return (
    others.find(({ isGrouped }) => isGrouped) ??
    (others.length === 0 ? some.find(({ role }) => role === 'fee') : undefined)
  );
}

const directionOfSign = { '+': 'daramad', '-': 'hazine' } as const;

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
      number !== amount && number.sign && isPlausible(number) && number.role !== 'balance' && number.role !== 'fee',
  );
  if (signed && (!word || scoreOf(word) < 2.5)) return directionOfSign[signed.sign!];
  return word && (word.kind === 'income' ? 'daramad' : 'hazine');
}
