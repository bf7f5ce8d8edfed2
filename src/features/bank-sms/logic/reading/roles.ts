// What each number of a message is, told by the nearest word before it, else by the one right after it.
import type { Label, LabelKind } from './labels.ts';
import { findLevels } from './levels.ts';
import type { Run } from './no-amounts.ts';
import { isBareGap, isMoney, isPlausible, type NumberInText } from './numbers.ts';

export type Role = Exclude<LabelKind, 'income' | 'expense' | 'unit'> | 'direction' | 'other';

export interface ReadNumber extends NumberInText {
  readonly role: Role;
  /** Where the words begin that may speak of it. */
  readonly contextStart: number;
}

const isPunctuation = (gap: string) => /^[\s:=\-_.#()«»"،,|/]*$/.test(gap);
const hasLetter = (text: string) => /[A-Za-z\u0600-\u06ff]/.test(text);

export function withRoles(
  text: string,
  numbers: readonly NumberInText[],
  labels: readonly Label[],
  noAmounts: readonly Run[],
): readonly ReadNumber[] {
  const lineStartOf = (place: number) => (place <= 0 ? 0 : text.lastIndexOf('\n', place - 1) + 1);

  // A bank writes all its money in one way: beside "20,000,000" the "482211" of a cheque is its number.
  const areGrouped = numbers.some(({ isGrouped }) => isGrouped);
  const isWrittenAsMoney = (number: NumberInText) => !areGrouped || isMoney(number);
  /** "Card +2,500,000" names no card. */
  const isSigned = ({ start, sign }: NumberInText) => sign !== undefined && text[start - 1] === sign;

  const levels = findLevels(text, labels);

  /** A word on a line of its own labels the number below; none reaches past the number before. */
  function contextStartOf({ start }: NumberInText, previousEnd: number) {
    const line = lineStartOf(start);
    const own = Math.max(previousEnd, line);
    if (line <= previousEnd || hasLetter(text.slice(own, start).replace(unitBefore, ''))) return own;
    return Math.max(lineStartOf(line - 1), previousEnd);
  }

  /** "Fee for a transfer": the words right behind it say what it was for, not what moved. */
  const isNameOfFee = (words: readonly Label[]) =>
    words.reduce((isFee, { kind, start }, index) => {
      const isPurpose = kind === 'income' || kind === 'expense';
      return kind === 'fee' || (isFee && isPurpose && !text.slice(words[index - 1]!.end, start).trim());
    }, false);

  function roleBefore(number: NumberInText, contextStart: number): Role | undefined {
    const before = labels.filter(({ start, end }) => start >= contextStart && end <= number.start);
    if (isNameOfFee(before)) return 'fee';
    for (const { kind, end } of before.reverse()) {
      const gap = text.slice(end, number.start);
      const isDirect = isPunctuation(gap);
      if (kind === 'balance' || kind === 'earlierBalance' || kind === 'elsewhere' || kind === 'amount')
        return gap.length <= 40 ? kind : 'other';
      if (kind === 'fee') return kind;
      // No account and no date is written as money is.
      if ((kind === 'datetime' || kind === 'identifier') && !isMoney(number) && !isSigned(number)) return kind;
      const isMoved = (kind === 'income' || kind === 'expense') && gap.length <= 20;
      const isNear = isMoney(number) || isDirect;
      if (isMoved && isNear && (number.sign || (isPlausible(number) && isWrittenAsMoney(number)))) return 'direction';
    }
  }

  function roleAfter(number: NumberInText, next: NumberInText | undefined): Role | undefined {
    const label = labels.find(({ kind, start }) => kind !== 'unit' && start >= number.end);
    const isCutOff =
      !label ||
      (next && next.start < label.start) ||
      noAmounts.some(({ start }) => start >= number.end && start < label.start);
    // A word before a number of its own, as in "branch 145 amount 300,000", belongs to that one.
    const lineEnd = text.indexOf('\n', number.end);
    if (next && (lineEnd < 0 || next.start < lineEnd) && isPunctuation(text.slice(label?.end, next.start))) return;
    if (isCutOff || !isBareGap(text.slice(number.end, label.start).replace(unitBehind, ''))) return;
    if (label.kind === 'balance' || label.kind === 'amount' || label.kind === 'fee') return label.kind;
    const isMoved = label.kind === 'income' || label.kind === 'expense';
    if (isMoved && isPlausible(number) && isWrittenAsMoney(number)) return 'direction';
    return label.kind === 'identifier' && !isMoney(number) ? 'identifier' : undefined;
  }

  const read = numbers.map((number, index): ReadNumber => {
    const contextStart = contextStartOf(number, numbers[index - 1]?.end ?? 0);
    const level = levels.find(({ start }) => start === number.start);
    if (level) return { ...number, contextStart, role: level.role };
    const after = roleAfter(number, numbers[index + 1]);
    // In "900,000 balance" on a line of its own the word of the line above speaks of something else.
    const isFirst = !hasLetter(text.slice(lineStartOf(number.start), number.start));
    // So it does in "was paid. 900,000 balance".
    const word = labels.findLast(({ end }) => end <= number.start);
    const gap = text.slice(word?.end ?? 0, number.start);
    const isApart = after === 'balance' && (!isPunctuation(gap) || /\.\s/.test(gap));
    const before = (isFirst && after) || isApart ? undefined : roleBefore(number, contextStart);
    return { ...number, contextStart, role: number.isPartOfDate ? 'datetime' : (before ?? after ?? 'other') };
  });
  const named = withNamedAccount(read, labels);
  if (named !== read) return named;
  // "For looking up the balance 64,000, balance: 14,936,000": what has the word right beside it is the balance.
  const isBeside = ({ role, start }: ReadNumber) =>
    role === 'balance' &&
    labels.some(({ kind, end }) => kind === 'balance' && end <= start && isPunctuation(text.slice(end, start)));
  if (!read.some(({ role }) => role === 'balance')) return withBareBalance(text, read);
  if (!read.some(isBeside)) return read;
  return read.map((number) => (number.role === 'balance' && !isBeside(number) ? { ...number, role: 'other' } : number));
}

/** Some banks write only "-780,000" and below it what is left. */
function withBareBalance(text: string, read: readonly ReadNumber[]): readonly ReadNumber[] {
  const money = read.filter(isMoney);
  const [amount, left] = money;
  if (money.length !== 2 || !amount?.sign || left!.sign || left!.role !== 'other') return read;
  const isBare = !hasLetter(text.slice(Math.max(amount.end, text.lastIndexOf('\n', left!.start)), left!.start));
  return isBare ? read.map((number) => (number === left ? { ...number, role: 'balance' } : number)) : read;
}

const unitBehind = /^ ?(?:irr|ریال|تومان)(?![A-Za-zآ-ی])/i;
const unitBefore = /(?:\birr\b|ریال|تومان)[\s:]*$/i;

/** In "balance of account 7719 on 10/11: 43,255,000" the account comes first. */
function withNamedAccount(read: readonly ReadNumber[], labels: readonly Label[]): readonly ReadNumber[] {
  const isAccount = (number: ReadNumber) => number.role === 'balance' && !isMoney(number) && number.digits > 3;
  const account = read.find(isAccount);
  if (!account || !read.some(isMoney)) return read;
  const isMovedBefore = ({ start }: ReadNumber, index: number) =>
    labels.some(
      (label) =>
        (label.kind === 'income' || label.kind === 'expense') &&
        label.start >= (read[index - 1]?.end ?? 0) &&
        label.end <= start,
    );
  const held =
    read.find((number) => number.role === 'balance' && !isAccount(number)) ??
    read.find(
      (number, index) =>
        number.start > account.end &&
        isMoney(number) &&
        !number.sign &&
        (number.role === 'other' || number.role === 'amount') &&
        !isMovedBefore(number, index),
    );
  if (!held) return read;
  return read.map((number) =>
    number === account ? { ...number, role: 'identifier' } : number === held ? { ...number, role: 'balance' } : number,
  );
}
