// Reads one bank message: whether money moved, how much and which way. It looks at the text alone.
import type { BankReceiptSignal } from '#core/model/enums.ts';
import type { Says } from '#core/model/statement/line.ts';
import type { Direction } from '../message.ts';
import { type CardsOfTransfer, cardsOfTransfer } from './cards.ts';
import {
  hasFormOfReceipt,
  hasMarksOfReceipt,
  isClearlyTold,
  isTraceable,
  mayBeNoMovement,
  namesOtherAmounts,
  saysThatItMoved,
} from './certainty.ts';
import { findLabels, ofOwnAccount } from './labels.ts';
import {
  directionOfReturn,
  hasUnsubscribeLine,
  isBouncedCheque,
  isFailureNotice,
  isOffer,
  isOtpMessage,
  isPromotional,
  isReminder,
  isToldAsDone,
  mentionsRefund,
  receiptSignalsOf,
  withoutHeading,
} from './message-kinds.ts';
import { balanceIn, chooseAmount, movementOf, rialsOf } from './movement.ts';
import { findNoAmounts } from './no-amounts.ts';
import { findNumbers, isMoney } from './numbers.ts';
import { asIfInRials } from './own-money.ts';
import { plainMessageText, withAmountsInDigits } from './plain-text.ts';
import { withRoles } from './roles.ts';
import { markOf, saysOf } from './says.ts';

export interface BankReceipt {
  readonly direction: Direction;
  /** In rials, or in the foreign money of the account; so are the fee and the balance. */
  readonly amount: number;
  readonly isForeign: boolean;
  /** What the bank took besides. */
  readonly fee: number;
  readonly balance: number | null;
  /** Between which cards it went. Money that came back names them the other way round. */
  readonly cards?: CardsOfTransfer;
  /** What it says that the money was, and the last digits of the card or number that it names. */
  readonly says: Says;
  readonly mark: string | null;
  /** A sign at the amount says which way it went, not only a word. */
  readonly isSigned: boolean;
  readonly fromOtp: boolean;
  readonly isPromotional: boolean;
  /** An advert, a notice, or money that is said to come back: nothing may have moved. */
  readonly isDoubtful: boolean;
  /** Nothing in it leaves a doubt, except perhaps whether it speaks of an account at all. */
  readonly isClear: boolean;
  /** It may be recorded without asking. */
  readonly isCertain: boolean;
  readonly signals: ReadonlySet<BankReceiptSignal>;
}

/** In characters. No bank writes so much, and whatever is longer would only cost time. */
const longest = 1000;

/**
 * Undefined when no money moved by this message, or nobody can tell how.
 * @param currency the name of the foreign money in which the account is kept; empty for any
 */
export function readBankMessage(body: string, currency?: string): BankReceipt | undefined {
  const written = body.trim();
  if (!written || written.length > longest) return;
  const plain = plainMessageText(written);
  const foreign = currency === undefined ? undefined : asIfInRials(plain, currency);
  const receipt = readPlain(foreign ?? plain, foreign !== undefined);
  if (!receipt || foreign === undefined) return receipt;
  const { amount, fee, balance } = receipt;
  const inUnits = { amount: amount / 100, fee: fee / 100, balance: balance === null ? null : balance / 100 };
  return { ...receipt, ...inUnits, isForeign: true, isCertain: receipt.isCertain && inUnits.amount < mostForeign };
}

/** More than that are rather the rials of a bank that does not name them. */
const mostForeign = 100_000;

function readPlain(spoken: string, inCents: boolean): BankReceipt | undefined {
  const text = withAmountsInDigits(spoken);
  const isInWords = text !== spoken;
  if (!/\d/.test(text) || hasUnsubscribeLine(text)) return;

  const labels = findLabels(text);
  const noAmounts = findNoAmounts(text);
  const numbers = withRoles(text, findNumbers(text, labels, noAmounts, inCents), labels, noAmounts);
  const balance = numbers.find(({ role }) => role === 'balance');
  // Before a purchase nobody says what it will leave.
  if (isOtpMessage(text) && !(balance && isMoney(balance))) {
    const awaited = isInWords ? undefined : chooseAmount(numbers, true);
    return awaited && isCountable(rialsOf(awaited)) ? { ...purchaseToConfirm, amount: rialsOf(awaited) } : undefined;
  }

  const movement = movementOf(text, numbers, labels);
  // A number that nobody can count with is a slip of the bank's, or a trick.
  if (!movement || !isCountable(movement.rials)) return;
  const { amount, isProven } = movement;
  const hasFailed = isFailureNotice(text);
  if (hasFailed && !mentionsRefund(text)) return;
  const isSigned = amount?.sign !== undefined;
  // Whose account it left or reached is said only of money that moved.
  const isPlaced = labels.some(({ weight }) => weight === ofOwnAccount);
  const telling = withoutHeading(text);
  const isDone = isToldAsDone(telling);
  const isStated = balance
    ? hasMarksOfReceipt(text, amount) || isDone || text.lastIndexOf('\n', balance.start) > 0
    : isDone && (isPlaced || isTraceable(text, labels));
  if (!isSigned && ((isBouncedCheque(text) && !isPlaced) || (!balance && isReminder(text, isStated)))) return;
  const isAdvert = isOffer(telling) && !isStated;
  const isNamed = balance !== undefined || isPlaced || isSigned || saysThatItMoved(text, isDone, amount, labels);
  // What failed may have come back since, with a balance that holds it.
  const hasArrived = balance !== undefined && (hasFailed ? directionOfReturn(text) === 'daramad' : isPlaced && isDone);
  const isReceipt = balance !== undefined && hasFormOfReceipt(text, amount, labels);
  const isDoubtful =
    !isProven &&
    (!isNamed ||
      mayBeNoMovement(telling, isStated, hasArrived, isReceipt) ||
      namesOtherAmounts(numbers, movement.rials));
  // "50 thousand tomans" is how adverts speak, and receipts of wallets, which tell of what happened.
  if (isDoubtful && isInWords) return;
  const fee = numbers.find((number) => number.role === 'fee' && number !== amount);
  const isClear = isClearlyTold(text, movement, numbers, labels);
  const cards = directionOfReturn(text) ? undefined : cardsOfTransfer(text);
  const direction =
    isSigned || isProven || isPlaced
      ? movement.direction
      : (directionOfReturn(text) ?? (hasFailed ? 'daramad' : movement.direction));
  return {
    amount: movement.rials,
    fee: fee ? rialsOf(fee) : 0,
    isForeign: false,
    cards,
    says: saysOf(text, direction),
    mark: markOf(text, cards, direction),
    isSigned: isSigned || isProven,
    fromOtp: false,
    direction,
    // What an advert asks for is not what the account holds.
    balance: balance && !isAdvert ? balanceIn(text, balance) : null,
    isPromotional: isPromotional(telling),
    isDoubtful,
    isClear,
    isCertain: isClear && ((isPlaced && isDone) || hasMarksOfReceipt(text, amount)),
    signals: new Set([...(balance ? (['balance'] as const) : []), ...receiptSignalsOf(text)]),
  };
}

const isCountable = (rials: number) => rials <= Number.MAX_SAFE_INTEGER;

const purchaseToConfirm = {
  direction: 'hazine',
  fee: 0,
  isForeign: false,
  balance: null,
  says: null,
  mark: null,
  isSigned: false,
  fromOtp: true,
  isPromotional: false,
  // Nothing has been paid yet.
  isDoubtful: true,
  isClear: false,
  isCertain: false,
  signals: new Set<BankReceiptSignal>(),
} as const;
