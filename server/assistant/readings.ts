// What is said and offered where a question was not understood, or says too little.
import type { Texts } from '#core/model/language.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Database } from '#server/store/database.ts';
import { exampleNames, examples } from './examples.ts';
import { seeds } from './intents.ts';
import { intentsOf } from './office.ts';
import type { Reading as Sentence } from './reading.ts';
import type { Intent } from './taught.ts';
import type { Answer } from './tool.ts';
import type { Understood } from './understand.ts';

export interface Reading {
  readonly code: string;
  readonly label: string;
}

const ownSeeds = new Map(seeds.map((seed) => [seed.key, seed]));

const mostReadings = 4;
/** For what resembles nothing. */
const usualReadings = ['spent', 'balances', 'dues', 'runs_short'];
/** For an amount without a verb. */
const readingsOfAmounts = ['record_expense', 'record_income', 'edit', 'budget'];
/** So much in common makes a question worth offering. */
const near = 0.35;
/** With a word that nobody knows, "what does … mean" is not enough in common. */
const nearDespiteAll = 0.6;

/** A question that resembles nothing that can be answered. */
export const isStrange = ({ key, near: alike, reading }: Understood): boolean =>
  key === null &&
  reading.amounts.length === 0 &&
  !alike.some(({ score }) => score >= (reading.unknown.length > 0 ? nearDespiteAll : near));

/** For who must not know the household. */
export function withoutNames({ reading: { text, words, pieces } }: Understood): string {
  const named = words.filter((_, at) => pieces.some(({ from, to }) => at >= from && at < to));
  return named.reduceRight((rest, { from, to }) => `${rest.slice(0, from)}…${rest.slice(to)}`, text);
}

/** @param isNamed a name is asked for: then only what the sentence itself suggests stands beside it */
export function readingsFor(
  db: Database,
  understood: Understood | undefined,
  t: Texts,
  isNamed = false,
): readonly Reading[] {
  const { intents } = intentsOf(db);
  const alike = (understood?.near ?? []).filter(({ score }) => score >= near).map(({ key }) => key);
  const keys = [...new Set([...(understood?.key ? [understood.key] : []), ...alike])].slice(0, mostReadings);
  const hasAmount = (understood?.reading.amounts.length ?? 0) > 0;
  const usual = hasAmount ? readingsOfAmounts : usualReadings;
  const offered = keys.length > 0 || isNamed ? keys : usual;
  return offered.flatMap((code) => {
    const intent = intents.get(code);
    return intent ? { code, label: questionOf(intent, t) } : [];
  });
}

/** As it is offered to people. */
export function questionOf({ key, phrases }: Intent, t: Texts): string {
  const own = ownSeeds.get(key)?.question;
  return own ? t(...own) : (phrases[0] ?? key);
}

/** For who chose it, though the question lacks what it needs. */
export function sayItLike(intent: Intent, basis: Basis): string {
  const { t } = basis;
  const example = examples[intent.key]?.(t, exampleNames(basis));
  return example
    ? t(
        `همه‌اش را در یک جمله بگو، مثلاً «${example}».`,
        `Say all of it in one sentence, such as “${example}”.`,
        `قل كل شيء في جملة واحدة، مثل «${example}».`,
      )
    : t(
        'همه‌اش را در یک جمله بگو: چه چیزی و چقدر.',
        'Say all of it in one sentence: what it is about, and how much.',
        'قل كل شيء في جملة واحدة: عن ماذا، وكم.',
      );
}

export const notSure = (t: Texts): string =>
  t('مطمئن نیستم منظورت را درست فهمیدم.', 'I’m not sure that I understood you.', 'لست متأكدًا أنني فهمتك.');

/** Beside these a word that nobody knows is a name. */
const ofNames = new Set(['sum', 'count', 'last', 'paid', 'bought', 'came', 'gave']);

const mostNames = 3;
/** "آتلیه نوزاد", "کود و سم", "گاو یا گوسفند": names that nobody knows; what is known besides was left only because of them. */
function namesIn({ unknown, text }: Understood['reading'], left: readonly string[]): readonly string[] {
  const own = unknown.filter(({ from, to }) => left.includes(text.slice(from, to)));
  const isNext = (at: number) => at > 0 && /^(?:[\s\u200c]|\sو\s)$/.test(text.slice(own[at - 1]!.to, own[at]!.from));
  const names = own.flatMap(({ from }, at) => {
    if (isNext(at)) return [];
    const end = own.findIndex((_, index) => index > at && !isNext(index));
    return text.slice(from, own.at(end < 0 ? -1 : end - 1)!.to);
  });
  return names.length > mostNames ? [] : names;
}

const unfound = (name: string, t: Texts): Pick<Answer, 'text' | 'isAsking'> => ({
  text: t(
    `«${name}» را پیدا نکردم؛ با چه نامی ثبتش کرده‌ای؟`,
    `I did not find “${name}”. Under what name did you record it?`,
    `لم أجد «${name}». بأي اسم سجّلته؟`,
  ),
  isAsking: true,
});

/** What stands in guillemets is a name, though its words may mean something, too. */
export function askForNamed({ text, pieces }: Sentence, t: Texts): Pick<Answer, 'text' | 'isAsking'> | undefined {
  const name = /«([^»]+)»/u.exec(text)?.[1];
  return name && !pieces.some(({ said }) => said === name) ? unfound(name, t) : undefined;
}

/** The part that stood in the way is named, so that one can say it otherwise. */
export function askBack({ key, left, reading }: Understood, t: Texts): Pick<Answer, 'text' | 'isAsking'> {
  const names = namesIn(reading, left);
  const [first] = names.length > 0 ? [names.join(t(' و ', ' and ', ' و'))] : left;
  const isUnknown = names.length > 0;
  const isAsked = reading.heard.some(({ marks }) => marks.some((mark) => ofNames.has(mark)));
  if ((key || isAsked) && first && isUnknown) {
    return unfound(first, t);
  }
  if (key && first) {
    const text = t(
      `این بخش را نفهمیدم: «${left.join('، ')}». منظورت یکی از این‌هاست؟`,
      `I did not get this part: “${left.join(', ')}”. Do you mean one of these?`,
      `لم أفهم هذا الجزء: «${left.join('، ')}». هل تقصد أحد هذه؟`,
    );
    return { text };
  }
  return { text: notSure(t) };
}

const greeting = /^(?:سلام|درود|hi|hey|hello|مرحبا|أهلا|السلام)(?!\p{L})/iu;
const thanks = /^(?:مرسی|ممنون|متشکرم|دستت درد نکنه|thanks|thank you|thx|شكرا|شكرًا)(?!\p{L})/iu;
const givingUp =
  /^(?:ولش|بیخیال|بی‌خیال|بی خیال|نمی‌خواد|نمیخواد|کنسل|لغو|never mind|forget it|cancel|undo|take (?:it|that) back|تراجع|ألغ)(?!\p{L})/iu;
const mostWords = 5;

/** A greeting and a word of thanks are understood, though there is nothing to answer. */
export function courtesy(question: string, t: Texts): string | undefined {
  const said = question.trim();
  if (said.split(/\s+/).length > mostWords) return;
  if (greeting.test(said)) {
    return t(
      'سلام! از پول و حساب‌هایت بپرس، مثلاً:',
      'Hello! Ask about your money and accounts, such as:',
      'مرحبًا! اسأل عن مالك وحساباتك، مثلًا:',
    );
  }
  if (givingUp.test(said)) {
    return t('باشد، چیزی را عوض نکردم.', 'All right, I changed nothing.', 'حسنًا، لم أغيّر شيئًا.');
  }
  if (thanks.test(said)) {
    return t('خواهش می‌کنم. سؤال دیگری داری؟', 'You’re welcome. Anything else?', 'على الرحب والسعة. هل لديك سؤال آخر؟');
  }
}
