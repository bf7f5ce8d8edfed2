// The numbers of a message that may be amounts, with the sign and the unit that stand beside them.
import type { Label } from './labels.ts';
import type { Run } from './no-amounts.ts';

export interface NumberInText extends Run {
  /** In rials or tomans without what stands behind the decimal point; in cents for an account in foreign money. */
  readonly value: number;
  /** Written in groups of thousands, or with cents. */
  readonly isGrouped: boolean;
  readonly digits: number;
  readonly sign: '+' | '-' | undefined;
  readonly hasUnit: boolean;
  readonly isToman: boolean;
  /** It belongs to a date or time beside it. */
  readonly isPartOfDate: boolean;
}

const number = /(?<![\dA-Za-z])(?<!\d,)(\d{1,3}(?:,\d{3})+|\d+)(?:\.(\d{1,2}))?(?!\d)(?!,\d)/g;

/** Nothing but blanks, colons and signs. */
export const isBareGap = (text: string) => /^[ :+-]*$/.test(text);

/** Banks group and name only money: accounts, codes and dates have neither commas nor "rial". */
export const isMoney = ({ isGrouped, hasUnit }: NumberInText) => isGrouped || hasUnit;

export const isPlausible = ({ isGrouped, value, digits }: NumberInText) => isGrouped || (value >= 1000 && digits <= 9);

export function findNumbers(
  text: string,
  labels: readonly Label[],
  noAmounts: readonly Run[],
  inCents = false,
): NumberInText[] {
  const units = labels.filter(({ kind }) => kind === 'unit');
  const covers = ({ start, end }: Run) => noAmounts.some((run) => start < run.end && run.start < end);

  const isFreeSign = (place: number) => /^[+-]$/.test(text[place] ?? '') && !covers({ start: place, end: place + 1 });
  const pastBlanks = (from: number, step: 1 | -1) => {
    let place = from;
    while (text[place] === ' ') place += step;
    return place;
  };

  /** "Deposit 410,000 - balance 51,400,000": with blanks on both sides it only parts two things. */
  const isDash = (place: number) => /^[^\n:] - [^\n]$/.test(text.slice(place - 2, place + 3));

  function signBeside({ start, end }: Run) {
    const before = pastBlanks(start - 1, -1);
    const isOwn = !/[\dA-Za-z\u0600-\u06ff]/.test(text[before - 1] ?? '');
    if (isFreeSign(before) && isOwn && !isDash(before)) return text[before] as '+' | '-';
    const after = pastBlanks(end, 1);
    const isSign = isFreeSign(after) && !/\d/.test(text[after + 1] ?? '') && !isDash(after);
    return isSign ? (text[after] as '+' | '-') : undefined;
  }

  /** Behind the number, or before it as in "IRR 60,000". */
  function unitOf({ start, end }: Run): string | undefined {
    const unit =
      units.find((after) => after.start >= end && isBareGap(text.slice(end, after.start))) ??
      units.findLast((before) => {
        const isOfNumberBefore = /\d[ :+-]*$/.test(text.slice(0, before.start).slice(-8));
        return before.end <= start && isBareGap(text.slice(before.end, start)) && !isOfNumberBefore;
      });
    return unit && text.slice(unit.start, unit.end);
  }

  function isGlued(token: Run, digits: number) {
    const joins = (from: number, to: number) => {
      if (to < from || to - from > 3) return false;
      const between = text.slice(from, to);
      return /^ ?[-_] ?$/.test(between) || (between === ' ' && digits <= 4);
    };
    return noAmounts.some((run) => joins(run.end, token.start) || joins(token.end, run.start));
  }

  return Array.from(text.matchAll(number)).flatMap((match) => {
    const place = { start: match.index, end: match.index + match[0].length };
    if (covers(place)) return [];
    const written = match[1]!.replaceAll(',', '');
    const cents = inCents ? (match[2] ?? '').padEnd(2, '0') : '';
    const isGrouped = match[1]!.includes(',') || (inCents && match[2] !== undefined);
    const isPartOfDate = !isGrouped && written.length < 9 && isGlued(place, written.length);
    const unit = unitOf(place);
    return {
      ...place,
      value: Number(written + cents),
      isGrouped,
      digits: written.length,
      sign: isPartOfDate ? undefined : signBeside(place),
      hasUnit: unit !== undefined,
      isToman: unit !== undefined && /^توم|^toman/i.test(unit),
      isPartOfDate,
    };
  });
}
