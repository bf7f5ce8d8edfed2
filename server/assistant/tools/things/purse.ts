// Whether the money is there: on an account that was named, or in all that is at hand until the month's end.
import { leftAtMonthEnd, purseOf, spendingAnswer } from '#core/model/advice/may-spend.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import { isAccount } from '../../reading.ts';
import type { Saying } from './asked.ts';
import { namedHere, saidWith } from './thing.ts';

interface Held {
  readonly name: string;
  readonly rials: number;
  /** By its name, and not only as savings. */
  readonly isNamed: boolean;
  readonly said: readonly object[];
}

/** The account from which it would be paid; savings are those on deposits. */
export function heldOn(question: Question, sayings: readonly Saying[]): Held | undefined {
  const { basis, reading } = question;
  const { accounts, balances } = booksFor(basis, basis.now);
  const { ids, pieces } = namedHere(question, 'account');
  const isMeant = pieces.some(
    (piece) => isAccount(reading, piece) || piece.named.some(({ kind }) => kind === 'account'),
  );
  const savings = saidWith(sayings, 'savings');
  const found = accounts.filter(({ id, noe }) => (isMeant ? ids.has(id) : savings.length > 0 && noe === 'deposit'));
  if (found.length === 0) return;
  return {
    name: found.map(({ name }) => name).join('، '),
    rials: found.reduce((sum, { id }) => sum + (balances.get(id) ?? 0), 0),
    isNamed: isMeant,
    said: [...(isMeant ? pieces : []), ...savings.flatMap(({ said }) => said)],
  };
}

/** @param what the thing that is to be paid, where it has a name */
export function isEnough({ t, money }: Basis, { name, rials: own }: Held, rials: number, what?: string): string {
  const [has, needed, rest] = [own, rials, Math.abs(own - rials)].map((sum) => money.ofRials(sum));
  const of = what ? t(` برای ${what}`, ` for ${what}`, ` لـ${what}`) : '';
  return own >= rials
    ? t(
        `بله. «${name}» ${has} دارد و ${needed}${of} لازم است.`,
        `Yes. “${name}” holds ${has}, and ${needed} is needed${of}.`,
        `نعم. في «${name}» ${has}، والمطلوب ${needed}${of}.`,
      )
    : t(
        `نه. «${name}» ${has} دارد؛ ${rest}${of} کم است.`,
        `No. “${name}” holds ${has}; ${rest} is missing${of}.`,
        `لا. في «${name}» ${has}؛ ينقص ${rest}${of}.`,
      );
}

/** Of all that is at hand: what the month leaves over once it is paid. */
export function isAffordable({ t, money, advice, language }: Basis, rials: number): string {
  const purse = purseOf(advice, true);
  // Where nothing was ever recorded, nobody knows.
  if (!purse.hasHistory) return spendingAnswer(purse, { language, amount: money.ofRials }).month.text;
  const left = leftAtMonthEnd(purse) - rials;
  const [needed, rest, savings] = [rials, Math.abs(left), advice.atHand.savings].map((sum) => money.ofRials(sum));
  if (left >= 0)
    return t(
      `بله. بعد از ${needed} خرج، آخر ماه حدود ${rest} می‌ماند.`,
      `Yes. After spending ${needed}, about ${rest} is left at month end.`,
      `نعم. بعد إنفاق ${needed}، يبقى نحو ${rest} في نهاية الشهر.`,
    );
  const short = t(
    `نه. با ${needed} خرج، آخر ماه حدود ${rest} کم می‌آوری.`,
    `No. After spending ${needed}, about ${rest} would be missing at month end.`,
    `لا. بعد إنفاق ${needed}، ينقصك نحو ${rest} في نهاية الشهر.`,
  );
  return advice.atHand.savings >= -left
    ? `${short} ${t(`در پس‌اندازت ${savings} هست.`, `Your savings hold ${savings}.`, `في مدخراتك ${savings}.`)}`
    : short;
}
