// What every proposal has in common. Nothing is written without a yes, and what the card shows is what is saved.
import type { SentDraft } from '#core/model/assistant-cards.ts';
import { words } from '#core/model/words.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { type Question, Unclear } from '../question.ts';
import type { Answer } from '../tool.ts';
import { mostMillions } from '../words/amounts.ts';

export const field = (label: string, value: string | number | null | undefined) =>
  value ? [{ label, value: String(value) }] : [];

export const sure = ({ t }: Basis, draft: SentDraft): Answer => ({
  text: t(
    'این را آماده کردم؛ اگر درست است تأیید کن.',
    'I prepared this. Confirm it if it is right.',
    'جهّزت هذا. أكّده إن كان صحيحًا.',
  ),
  action: draft,
});

/** A foreign amount needs the form, where its currency is chosen. */
export const inForeignMoney = ({ t }: Basis): Answer => ({
  text: t(
    'مبلغ به ارز دیگری است؛ آن را در خودِ فرم ثبت کن تا نرخش درست باشد.',
    'That is in foreign money. Record it in the form, so that its rate is right.',
    'المبلغ بعملة أجنبية. سجّله في النموذج ليكون سعره صحيحًا.',
  ),
  links: [{ title: t(...words.transactions), route: '/app/transactions' }],
});

export const halfDay = 12 * 3_600_000;

/** When it happened; undefined for what is no single day, or still ahead. */
export function momentOf({ basis, reading, period }: Question): Date | undefined {
  const now = new Date(basis.now);
  if (!period) return now;
  // "I got this month's salary" is said on the day.
  if (reading.times.length === 1 && period.kind === 'month' && period.from <= now && period.to > now) return now;
  if (reading.times.length > 1 || period.kind !== 'day' || period.from > now) return;
  return period.to <= now ? new Date(+period.from + halfDay) : now;
}

/** "Until Nowruz" and "on the 20th" both end on a day. */
export function dayAhead({ basis: { now }, coming }: Question): Date | undefined {
  const end = coming && new Date(+coming.to - halfDay);
  return end && +end > now ? end : undefined;
}

/** Nobody pays more at once; whoever writes it slipped. */
const mostRials = 1e15;
const thousand = 1000;
/** "۷۵۰ بنزین زدم" leaves out thousand and toman; below that it may be millions, too. */
const leastShort = 2;

/** How many times as much or as little as is usual; 1 for what is. */
export type Distance = (rials: number) => number;

/** Between the least and the most of those; the odd one among many tells nothing. */
export function usually(amounts: readonly number[]): Distance {
  const sorted = amounts.filter((rials) => rials > 0).toSorted((a, b) => a - b);
  const odd = Math.floor(sorted.length / 20);
  const [least, most] = [sorted[odd], sorted.at(-1 - odd)];
  return (rials) => (least === undefined ? Number.POSITIVE_INFINITY : Math.max(1, least / rials, rials / most!));
}

/** So far from what was paid before, it may still be for the same. */
const near = 3;
/** "تاکسی ۳۵" is cheaper than ever, and 35 million are no ride at all. */
const farthest = 12;

/** All that a short amount can mean, in rials. */
function meantBy({ reading }: Question): readonly number[] {
  const [amount] = reading.amounts;
  const [short] = reading.counts.filter(({ unit }) => unit === '');
  if (amount) return amount.unclear;
  if (!short || short.value < leastShort || short.value >= 10 * thousand) return [];
  const toman = 10 * thousand * short.value;
  return [toman, ...(short.value < mostMillions ? [toman * thousand] : [])];
}

/**
 * The one amount that was told, in rials; null for foreign money, undefined without one. Where it can mean several, what the
 * household usually pays decides, and else the person.
 */
export function saidAmount(
  question: Question,
  distance: Distance = () => Number.POSITIVE_INFINITY,
): number | null | undefined {
  const { basis, reading, chosen } = question;
  const { t, money } = basis;
  const [amount, ...others] = reading.amounts;
  const [short] = reading.counts.filter(({ unit }) => unit === '');
  if (others.length > 0 || (amount?.rials ?? 0) > mostRials) return;
  if (amount) question.take(amount);
  const unclear = meantBy(question);
  if (short && !amount && unclear.length > 0) question.take(short);
  if (chosen?.kind === 'amount') return Number(chosen.id);
  if (unclear.length === 0) return amount?.rials;
  const [first, second] = unclear.toSorted((a, b) => distance(a) - distance(b));
  const isPlain = second === undefined || (distance(first!) <= farthest && distance(second) > near * distance(first!));
  if (isPlain) return first;
  throw new Unclear({
    prompt: t('چقدر منظورت است؟', 'How much do you mean?', 'كم تقصد؟'),
    options: unclear.map((rials) => ({ kind: 'amount', id: String(rials), label: money.ofRials(rials) })),
  });
}

export const preparing = ['پیش‌نویس', 'a draft', 'المسودة'] as const;
