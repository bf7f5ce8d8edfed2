// What is offered where a question was not understood, or says too little.
import type { Texts } from '#core/model/language.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Database } from '#server/store/database.ts';
import { exampleNames, examples } from './examples.ts';
import { seeds } from './intents.ts';
import { routerOf } from './office.ts';
import { type Intent, nearest, type Routing } from './router.ts';

export interface Reading {
  readonly code: string;
  readonly label: string;
}

const ownSeeds = new Map(seeds.map((seed) => [seed.key, seed]));
/** It came with the app. */
export const isOwn = ({ key }: Intent): boolean => ownSeeds.has(key);

const mostReadings = 4;
/** For what resembles nothing. */
const usualReadings = ['spent', 'balances', 'dues', 'runs_short'];
/** For an amount without a verb. */
const readingsOfAmounts = ['record_expense', 'record_income', 'edit', 'budget'];

export function readingsFor(db: Database, routing: Routing | undefined, t: Texts): readonly Reading[] {
  const { intents } = routerOf(db);
  const near = routing ? nearest(routing, mostReadings).map(({ key }) => key) : [];
  const keys = near.length > 0 ? near : routing?.hasAmount ? readingsOfAmounts : usualReadings;
  return keys.flatMap((code) => {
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

const greeting = /^(?:سلام|درود|hi|hey|hello|مرحبا|أهلا|السلام)(?!\p{L})/iu;
const thanks = /^(?:مرسی|ممنون|متشکرم|دستت درد نکنه|thanks|thank you|thx|شكرا|شكرًا)(?!\p{L})/iu;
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
  if (thanks.test(said)) {
    return t('خواهش می‌کنم. سؤال دیگری داری؟', 'You’re welcome. Anything else?', 'على الرحب والسعة. هل لديك سؤال آخر؟');
  }
}
