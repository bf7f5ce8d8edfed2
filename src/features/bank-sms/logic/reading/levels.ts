// "Your balance went from 32,000,000 to 10,000,000", "the limit rose to 5,000,000": what something reached, not what moved.
import type { Label } from './labels.ts';
import type { Run } from './no-amounts.ts';

const change =
  /(?<![آ-ی])(?:از ([\d,]+) (?:(?:ریال|تومان) )?)?به ([\d,]+) (?:(?:ریال|تومان) )?(?=(?:رسید|افزایش|کاهش|تغییر|ارتقا)(?![آ-ی]))/dg;

export interface Level extends Run {
  readonly role: 'earlierBalance' | 'balance' | 'elsewhere';
}

/** The levels of anything but a balance, such as a price or a limit, say nothing of the account. */
export const findLevels = (text: string, labels: readonly Label[]): readonly Level[] =>
  Array.from(text.matchAll(change)).flatMap(({ index, indices }) => {
    const line = text.lastIndexOf('\n', index) + 1;
    const isOfBalance = labels.some(({ kind, start, end }) => kind === 'balance' && start >= line && end <= index);
    return (['earlierBalance', 'balance'] as const).flatMap((role, place) => {
      const found = indices?.[place + 1];
      return found ? { start: found[0], end: found[1], role: isOfBalance ? role : 'elsewhere' } : [];
    });
  });
