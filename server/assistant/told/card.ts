// What all cards have in common. Nothing is written without a yes, and what a card shows is what is saved.
import { countedIn } from '#core/model/account-balance.ts';
import type { AnswerLink, SentDraft } from '#core/model/assistant-cards.ts';
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { addJalaliMonths, formatJalaliDateLong, toJalali, type When } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { words } from '#core/model/words.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { accountSaid, accountsOf, sizesOf } from '../books/usual.ts';
import {
  type Answer,
  type Asked,
  type Facts,
  type FormRow,
  type Mark,
  type Row,
  type SlotName,
  type Tell,
  textOfMarks,
} from '../form.ts';
import type { IntentKey } from '../intents.ts';
import { dayOf, missing, unknown } from '../say.ts';
import { type Money, shareOf } from '../slots/money.ts';
import { sameThings } from '../slots/same-things.ts';
import type { Slots } from '../slots/slots.ts';
import { formsOf } from '../words/endings.ts';
import { isGivenName, isRelative, isTitle } from '../words/people.ts';
import { wordsOf } from '../words/spelling.ts';

type Said = Pick<Asked, 'basis' | 'slots'>;

class Open extends Error {
  readonly answer: Answer;
  constructor(answer: Answer) {
    super(answer.text);
    this.answer = answer;
  }
}

/** What a card needs and nobody said for sure: whatever made the card stops there. */
export const ask = (answer: Answer): never => {
  throw new Open(answer);
};

/** The answer, or what has to be asked first. */
export function orAsked(answer: () => Answer): Answer {
  try {
    return answer();
  } catch (error) {
    if (error instanceof Open) return error.answer;
    throw error;
  }
}
export const asking =
  (tell: Tell): Tell =>
  (asked) =>
    orAsked(() => tell(asked));

/** Forms that write something down, each with who tells it, its key and its label. */
export const cardForms = (
  common: Pick<FormRow, 'uses' | 'source'>,
  forms: Readonly<Record<string, readonly [tell: Tell, key: IntentKey, ...label: TextTriple]>>,
): Readonly<Record<string, FormRow>> =>
  Object.fromEntries(
    Object.entries(forms).map(([form, [tell, key, ...label]]) => [
      form,
      { ...common, group: form, tell: asking(tell), key, label },
    ]),
  );

/** Which one is meant. */
export const oneOf = (text: string, names: readonly string[], slot: SlotName = 'what'): Answer => ({
  text,
  ask: { slot, options: names.map((name) => ({ said: name, label: name })) },
});

/** What no card changes. */
export const onItsPage = ({ t }: Basis, name: string, route: string, rows: readonly Row[] = []): Answer => ({
  text: t(
    `«${name}» را داری؛ در صفحه‌ی خودش عوضش کن یا بردارش.`,
    `You have “${name}”: change or remove it on its own page.`,
    `لديك «${name}»: غيّره أو أزله في صفحته.`,
  ),
  facts: { rows },
  links: [{ title: name, route }],
});

/** @param at when the same was written down before */
export function ifWritten(basis: Basis, at: When | null | undefined): readonly string[] {
  const day = at ? dayOf(basis, at) : '';
  const again = basis.t(`همین ${day} ثبت شده؛ باز هم بود؟`, `Recorded on ${day}. Again?`, `مسجل في ${day}. هل تكرر؟`);
  return day ? [again] : [];
}

/** What was to come again and again, and cannot. */
export const onlyOnce = ({ t }: Basis): string =>
  t('این فقط برای همین یک بار است.', 'This is for this one time only.', 'هذا لهذه المرة فقط.');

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

/**
 * "۲ میلیون نقد، ۳ تومن با کارت ملی", "به رضا ۲ تومن و به مینا ۳ تومن": each with its own sum.
 * @returns the first, and all others
 */
export function eachWithSum(slots: Slots, each: SlotName): readonly [readonly Mark[], readonly Mark[]] | undefined {
  const [all, sums] = [slots.in(each), slots.in('amount').filter(({ said }) => shareOf(said) === undefined)];
  if (all.length < 2 || all.length !== sums.length) return;
  const shared = slots.marks.filter(({ slot }) => slot !== each && slot !== 'amount');
  const [first = [], ...rest] = all.map((mark, at) => [mark, sums[at]!]);
  return [
    [...shared, ...first],
    [...shared, ...rest.flat()],
  ];
}

/** One card at a time: the rest of what was told comes next. */
export const withNext = (form: string, answer: Answer, marks: readonly Mark[]): Answer =>
  marks.length > 0 ? { ...answer, next: { text: textOfMarks(marks), meant: { form, marks } } } : answer;

/** "داداشم", "خانم اکبری", "لجارنا" */
export const isPerson = (said: string): boolean =>
  wordsOf(said).some(({ word }) => {
    const called = formsOf(word).flatMap((form) => [form, ...(sameThings.get(form) ?? [])]);
    return isTitle(word) || isGivenName(word) || called.some(isRelative);
  });

/** "للسيد فتحي" is السيد فتحي, but ليلى is ليلى. */
export const nameOf = ({ language }: Basis, said: string): string =>
  language === 'ar' ? said.replace(/^لل(?=\p{L}{2})/u, 'ال').replace(/^ل(?!يل|ين|مى|طيف|بن)(?=\p{L}{3})/u, '') : said;

const unlisted = '#';

/** What was told is nearly the name of something in the books: which of it was meant, or something else. */
export function whichOf({ t }: Basis, text: string, said: string, names: readonly string[]): Answer {
  const label = t(`چیز دیگری: ${said}`, `Something else: ${said}`, `شيء آخر: ${said}`);
  const options = [...names.map((name) => ({ said: name, label: name })), { said: unlisted + said, label }];
  return { text, ask: { slot: 'what', options } };
}

/** The marks, where somebody chose that it was something else. */
export function asUnlisted({ marks }: Slots): readonly Mark[] | undefined {
  const isOther = ({ slot, said }: Mark) => slot === 'what' && said.startsWith(unlisted);
  return marks.some(isOther)
    ? marks.map((mark) => (isOther(mark) ? { ...mark, said: mark.said.slice(unlisted.length) } : mark))
    : undefined;
}

/** For what no card can hold, a link opens the form with all that was said in it. */
export function filledIn(
  { t }: Basis,
  told: string,
  { title, route, order }: AnswerLink & { readonly order: Readonly<Record<string, string | number | undefined>> },
  facts: Facts,
): Answer {
  const open = t(
    'فرمش را پر کرده‌ام؛ باز کن و ثبتش کن.',
    'I filled in the form: open it and save.',
    'ملأت النموذج: افتحه واحفظه.',
  );
  const known = Object.entries(order).flatMap(([name, value]) => (value ? [[name, String(value)]] : []));
  return { text: `${told} ${open}`, facts, links: [{ title, route: `${route}?${new URLSearchParams(known)}` }] };
}

/** What it came to at home is asked, with today's price of that money. Without one only the form knows its rate. */
export function inForeignMoney({ basis, slots }: Said, { foreign }: Money, slot: SlotName = 'amount'): Answer {
  const { t, money, db, owner } = basis;
  const [type, ...others] = foreign ? slots.named(foreign.called, 'asset') : [];
  const found = type && others.length === 0 ? findType(db, owner, type.id) : undefined;
  const price = found ? (AssetType.read(sentType(found)).currentPrice ?? 0) : 0;
  const account = accountSaid({ basis, slots });
  const links = [{ title: t(...words.transactions), route: '/app/transactions' }];
  // What dollars of one's own paid for has no other price.
  if (!foreign || !price || (account && countedIn(account) !== rialCurrencyId))
    return {
      text: t('ارز دیگری است؛ در فرم ثبتش کن.', 'Record foreign money in the form.', 'سجّل العملة الأجنبية في النموذج.'),
      links,
    };
  const rials = Math.round((foreign.count * price) / wholeToman) * wholeToman;
  const label = `${money.ofRials(rials)} (${t('نرخ امروز', 'today’s rate', 'سعر اليوم')})`;
  return {
    text: t('ارز دیگری است؛ به پول خودمان چقدر شد؟', 'How much was it in our own money?', 'كم كان بعملتنا؟'),
    ask: { slot, options: [{ said: `${rials} ریال`, label }] },
    links,
  };
}
/** Nobody counts less than a thousand tomans. */
const wholeToman = 10_000;

export const howMuch = ({ t }: Basis): Answer => missing(t('چقدر شد؟', 'How much was it?', 'كم كان؟'), 'amount');

/** Which of these sums was meant. */
export const whichSum = ({ t, money }: Basis, all: readonly number[], slot: SlotName = 'amount'): Answer => ({
  text: t('چقدر منظورت است؟', 'How much do you mean?', 'كم تقصد؟'),
  ask: { slot, options: [...new Set(all)].map((rials) => ({ said: `${rials} ریال`, label: money.ofRials(rials) })) },
});

/** What may well be said where so much is expected. */
export const around = (rials: number): readonly number[] => (rials > 0 ? [rials / 1.5, rials * 1.5] : []);

/**
 * The sum that was said, where one was.
 * @param usual what such things come to, in rials, the least first
 * @param count how many such sums it was
 */
export function sumSaid(
  { basis, slots }: Said,
  usual: readonly number[],
  slot: 'amount' | 'most' | 'each' = 'amount',
  count = 1,
): number | undefined {
  const said = slots.money(slot);
  if (!said) return;
  if (said.rials === null && said.perhaps.length === 0) return ask(inForeignMoney({ basis, slots }, said, slot));
  const all = { ...said, rials: said.rials && said.rials * count, perhaps: said.perhaps.map((one) => one * count) };
  const sizes = sizesOf(all, usual);
  return sizes.length > 1 ? ask(whichSum(basis, sizes, count > 1 ? 'amount' : slot)) : sizes[0]!;
}

/** Without one there is no card. */
export const sumOf = (said: Said, usual: readonly number[]): number => sumSaid(said, usual) ?? ask(howMuch(said.basis));

/**
 * The only one that was found; of several, and where none was, it is asked which one is meant.
 * @param others of which it may be one where none was found
 */
export function theAccount(
  { basis, slots }: Said,
  found: readonly HesabBanki[],
  slot: 'account' | 'to' = 'account',
  { isInto = slot === 'to', others = accountsOf(basis) } = {},
): HesabBanki {
  const [one, ...more] = found;
  if (one && more.length === 0) return one;
  const { t } = basis;
  const which = isInto
    ? t('به کدام حساب؟', 'Into which account?', 'إلى أي حساب؟')
    : t('از کدام حساب؟', 'From which account?', 'من أي حساب؟');
  const [stranger] = one ? [] : slots.all(slot);
  const text = stranger ? `${unknown(basis, stranger).text} ${which}` : which;
  // The likely ones come first, but it may have been any.
  const names = [...new Set([...found, ...others])].map(({ name }) => name);
  return ask(oneOf(text, names, slot));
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

export const halfDay = 12 * 3_600_000;

/** In days: "شنبه" was mostly the last one, "۲۰ دی" not a year ago where it comes next week. */
const mostlyPast = 60;

/**
 * When it happened: today where nothing else was said, or what was said still runs or is to come.
 * @returns that it is a guess, too, where only a longer time was said
 */
export function momentOf(slots: Slots, now: number) {
  const period = slots.period();
  const [since, until] = period?.ahead ? [now - +period.to, +period.ahead.from - now] : [0, 0];
  const isAhead = since > mostlyPast * dayMs && until < mostlyPast * dayMs;
  if (!period || +period.to > now || isAhead) return { at: new Date(now), isGuess: false };
  // "A month ago" was on such a day as today.
  const [then, today] = [toJalali(period.from), toJalali(now)];
  const months = 12 * (today.year - then.year) + (period.kind === 'month' ? today.month - then.month : 0);
  const near = /^(?:month|year)$/.test(period.kind) ? addJalaliMonths(now, -months) : period.to;
  const day = +near < +period.to ? startOfDay(near) : startOfDay(period.to, -1);
  return { at: new Date(+day + halfDay), isGuess: period.kind !== 'day' };
}

export function dayField({ t, language }: Basis, { at, isGuess }: ReturnType<typeof momentOf>): SentDraft['fields'] {
  const day = formatJalaliDateLong(at, language);
  return field(t('روز', 'Day', 'اليوم'), isGuess ? t(`${day} (حدودی)`, `${day} (about)`, `${day} (تقريبًا)`) : day);
}
