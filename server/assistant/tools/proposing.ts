// What every proposal has in common. Nothing is written without a yes, and what the card shows is what is saved.
import type { SentDraft } from '#core/model/assistant-cards.ts';
import { words } from '#core/model/words.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { type Question, Unclear } from '../question.ts';
import type { Answer } from '../tool.ts';
import { millionAnd, mostMillions } from '../words/millions.ts';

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

/**
 * The one amount that was told, in rials; null for foreign money, undefined without one. Where it can mean several, it is
 * asked for.
 */
export function saidAmount(question: Question): number | null | undefined {
  const { basis, reading, chosen } = question;
  const { t, money } = basis;
  const [amount, ...others] = reading.amounts;
  const shorts = reading.counts.filter(({ unit }) => unit === '');
  const [short] = shorts;
  if (others.length > 0 || (amount?.rials ?? 0) > mostRials) return;
  if (amount) question.take(amount);
  if (chosen?.kind === 'amount') {
    if (short && !amount) question.take(short);
    return Number(chosen.id);
  }
  const spoken = amount ? undefined : millionAnd(shorts, reading.words);
  if (spoken) {
    for (const count of shorts) question.take(count);
    throw new Unclear({
      prompt: t('چقدر منظورت است؟', 'How much do you mean?', 'كم تقصد؟'),
      options: [{ kind: 'amount', id: String(spoken), label: money.ofRials(spoken) }],
    });
  }
  const isShort = !amount && short !== undefined && short.value >= leastShort && short.value < 10 * thousand;
  const toman = 10 * thousand * (short?.value ?? 0);
  const unclear =
    amount?.unclear ?? (isShort ? [toman, ...(short.value < mostMillions ? [toman * thousand] : [])] : []);
  if (unclear.length === 0) return amount?.rials;
  throw new Unclear({
    prompt: t('چقدر منظورت است؟', 'How much do you mean?', 'كم تقصد؟'),
    options: unclear.map((rials) => ({ kind: 'amount', id: String(rials), label: money.ofRials(rials) })),
  });
}

export const preparing = ['پیش‌نویس', 'a draft', 'المسودة'] as const;
