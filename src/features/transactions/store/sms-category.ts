// The category of a transaction that a bank told by SMS: what the household's past is sure of, else what the server
// proposes, else the usual one.

import type { SuggestConfidence } from '#core/model/enums.ts';
import { weekdayOf } from '#core/model/filing/history.ts';
import { suggestCategory } from '#core/model/filing/suggest-category.ts';
import { suggestFromNames } from '#core/model/filing/suggest-from-names.ts';
import { docOf, textOrNull } from '#core/model/json.ts';
import { defaultCategoryFor } from '#core/model/misc-category.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { post } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { suggestEngineProvider } from './suggest-engine.ts';

export interface SmsTransaction {
  /** The type of the transaction. */
  readonly type: string;
  readonly accountId: string;
  readonly at: Date;
  /** The message. It stays on the phone. */
  readonly text: string;
  /** What the transaction will be called: the server is asked by nothing else. */
  readonly title: string | undefined;
}

export interface SmsCategory {
  readonly categoryId: string | null;
  /** Nobody needs to look at it again. */
  readonly isSure: boolean;
}

type AskServer = (title: string, type: string) => Promise<string | null>;

/**
 * For many at once: most of them have one of a few titles, and the server is asked about each title once. They take turns,
 * or the last ones would have waited too long before they are sent.
 */
export function askOnceForEachTitle(): AskServer {
  const answers = new Map<string, Promise<string | null>>();
  let last: Promise<unknown> = Promise.resolve();
  return (title, type) => {
    const key = `${type}|${title}`;
    const known = answers.get(key);
    if (known) return known;
    const answer = last.then(() => askServer(title, type));
    last = answer;
    answers.set(key, answer);
    return answer;
  };
}

/** What a bank says of itself and of the time: «ساعت ۹:۰۳» is no watch, and «بانک مسکن» no painkiller. */
const frame = /ساعت[\s:]*(?=\p{Nd})|همراه[\s\u200c]*بان[کك]|بان[کك][\s\u200c]+\p{L}+/gu;

export async function chooseSmsCategory(
  { type, accountId, at, text, title }: SmsTransaction,
  categories: readonly TransactionCategory[],
  ask: AskServer = askServer,
): Promise<SmsCategory> {
  const fits = (id: string | null | undefined) =>
    categories.some((category) => category.id === id && category.type === type);
  const engine = appStore().get(suggestEngineProvider);
  // The title holds what it was for; the rest of the message can only add to it.
  const guesses = [title, text.replace(frame, ' ')].flatMap((words) => {
    if (!words) return [];
    const query = { kind: type, title: words, tags: [], amount: 0, accountId, weekday: weekdayOf(at) };
    const known = suggestCategory(engine, query);
    return known.source === 'own' ? [known, suggestFromNames(engine.categories, query, known.tokens)] : [known];
  });
  const guessed = (wanted: SuggestConfidence) =>
    guesses.find(({ confidence, rankedCategoryIds: [id] }) => confidence === wanted && fits(id))?.rankedCategoryIds[0];
  const sure = guessed('high');
  if (sure) return { categoryId: sure, isSure: true };
  const proposed = title ? await ask(title, type) : null;
  if (fits(proposed)) return { categoryId: proposed, isSure: true };
  const likely = guessed('medium');
  if (likely) return { categoryId: likely, isSure: false };
  return { categoryId: defaultCategoryFor(categories, type)?.id ?? null, isSure: false };
}

function readCategoryId(answer: unknown): string | null {
  const { categoryId, category_id } = docOf(answer);
  return textOrNull(categoryId ?? category_id);
}

/** An expense stands among the others two seconds after its message, also where the network is bad. */
const longestWait = 1000;

async function askServer(description: string, type: string): Promise<string | null> {
  const question = { description, tags: ['پیامک'], type };
  const options = { timeoutMs: longestWait, skipRetry: true };
  const answer = await post(readCategoryId, '/transaction/suggest-category', question, options);
  return answer.ok ? answer.value : null;
}
