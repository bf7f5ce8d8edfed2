// What all cards have in common. Nothing is written without a yes, and what a card shows is what is saved.
import type { AnswerLink, SentDraft } from '#core/model/assistant-cards.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { sizesOf } from '../books/usual.ts';
import type { Answer, Asked, Facts, Mark, SlotName } from '../form.ts';
import { missing } from '../say.ts';
import type { Slots } from '../slots/slots.ts';

/** None for what is not known. */
export const field = (label: string, value: string | number | null | undefined): SentDraft['fields'] =>
  value ? [{ label, value: String(value) }] : [];

/** @param beside what else has to be known before one says yes */
export const prepared = ({ t }: Basis, action: SentDraft, facts: Facts, ...beside: readonly string[]): Answer => ({
  text: [
    t(
      'این را آماده کردم؛ اگر درست است تأیید کن.',
      'I prepared this. Confirm it if it is right.',
      'جهّزت هذا. أكّده إن كان صحيحًا.',
    ),
    ...beside,
  ].join('\n\n'),
  facts,
  action,
});

/** One card at a time: the rest of what was told comes next. */
export function withNext({ t }: Basis, answer: Answer, next: readonly Mark[]): Answer {
  if (next.length === 0 || !answer.action) return answer;
  const said = next.map((mark) => mark.said).join(' ');
  const promise = t(
    `«${said}» را بعد از این آماده می‌کنم.`,
    `I’ll prepare “${said}” after this one.`,
    `سأجهّز «${said}» بعد هذا.`,
  );
  return { ...answer, text: `${answer.text}\n\n${promise}`, next };
}

type Order = Readonly<Record<string, string | number | undefined>>;

/** Where a form opens with what is known. */
export function formRoute(page: string, order: Order): string {
  const known = Object.entries(order).flatMap(([name, value]) => (value ? [[name, String(value)]] : []));
  return `${page}?${new URLSearchParams(known)}`;
}

/** "للسيد فتحي" is السيد فتحي, but ليلى is ليلى. */
export const nameOf = ({ language }: Basis, said: string): string =>
  language === 'ar' ? said.replace(/^لل(?=\p{L}{2})/u, 'ال').replace(/^ل(?!يل|ين|مى|طيف|بن)(?=\p{L}{3})/u, '') : said;

/** For what no card can hold, a link opens the form with all that was said in it. */
export function filledIn(
  { t }: Basis,
  told: string,
  { title, route, order }: AnswerLink & { readonly order: Order },
  facts: Facts,
): Answer {
  const open = t(
    'فرمش را پر کرده‌ام؛ باز کن و ثبتش کن.',
    'I filled in the form: open it and save.',
    'ملأت النموذج: افتحه واحفظه.',
  );
  return { text: `${told} ${open}`, facts, links: [{ title, route: formRoute(route, order) }] };
}

/** A foreign amount needs the form, where its currency is chosen. @param form where that opens */
export const inForeignMoney = (
  { t }: Basis,
  form: AnswerLink = { title: t(...words.transactions), route: '/app/transactions' },
): Answer => ({
  text: t(
    'مبلغ به ارز دیگری است؛ آن را در خودِ فرم ثبت کن تا نرخش درست باشد.',
    'That is in foreign money. Record it in the form, so that its rate is right.',
    'المبلغ بعملة أجنبية. سجّله في النموذج ليكون سعره صحيحًا.',
  ),
  links: [form],
});

export const howMuch = ({ t }: Basis): Answer => missing(t('چقدر شد؟', 'How much was it?', 'كم كان؟'), 'amount');

/** Which of these sums was meant. */
export const whichSum = ({ t, money }: Basis, all: readonly number[], slot: SlotName = 'amount'): Answer => ({
  text: t('چقدر منظورت است؟', 'How much do you mean?', 'كم تقصد؟'),
  ask: { slot, options: all.map((rials) => ({ said: `${rials} ریال`, label: money.ofRials(rials) })) },
});

/** What may well be said where so much is expected. */
export const around = (rials: number): readonly number[] => (rials > 0 ? [rials / 1.5, rials * 1.5] : []);

/**
 * The sum that was said, or what has to be asked; undefined where none was.
 * @param usual what such things come to, in rials, the least first
 */
export function sumSaid(
  { basis, slots }: Pick<Asked, 'basis' | 'slots'>,
  usual: readonly number[],
  form: AnswerLink,
  slot: 'amount' | 'most' | 'each' = 'amount',
): number | Answer | undefined {
  const said = slots.money(slot);
  if (!said) return;
  if (said.rials === null && said.perhaps.length === 0) return inForeignMoney(basis, form);
  const sizes = sizesOf(said, usual);
  return sizes.length > 1 ? whichSum(basis, sizes, slot) : sizes[0]!;
}

/** One of the sums that whichSum offered: it is no longer asked whether it can be meant. */
export const isChosen = (slots: Slots): boolean => slots.all('amount', 'each').some((said) => /^\d+ ریال$/u.test(said));

/** The last day on which it may come: that of "خرداد" and "آخر هفته" is their last one, that of "عید" the first. */
export function dueOf(slots: Slots, now: number): Date | undefined {
  const period = slots.period('due');
  if (!period) return;
  const isWhole = period.kind !== 'day' && period.kind !== 'span';
  // "تا حقوق" begins today, and has its day.
  if (!isWhole && period.day && +period.day > now) return period.day;
  return isWhole || +period.from < now ? startOfDay(period.to, -1) : (period.day ?? period.from);
}

export interface Moment {
  readonly at: Date;
  /** Only a longer time was said. */
  readonly isGuess: boolean;
}

const halfDay = 12 * 3_600_000;

/** When it happened: today where nothing else was said, or what was said still runs or is to come. */
export function momentOf(slots: Slots, now: number): Moment {
  const period = slots.period();
  if (!period || +period.to > now) return { at: new Date(now), isGuess: false };
  return { at: new Date(+startOfDay(period.to, -1) + halfDay), isGuess: period.kind !== 'day' };
}

export function dayField({ t, language }: Basis, { at, isGuess }: Moment): SentDraft['fields'] {
  const day = formatJalaliDateLong(at, language);
  return field(t('روز', 'Day', 'اليوم'), isGuess ? t(`${day} (حدودی)`, `${day} (about)`, `${day} (تقريبًا)`) : day);
}
