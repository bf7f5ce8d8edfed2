// The place of these answers in a conversation: before all others where nobody knows it better, and else after them.
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import type { Answer } from '../tool.ts';
import type { Turn } from '../turns.ts';
import { type Listener, readFor, understand, understandAs } from '../understand.ts';
import { answerOwning } from './index.ts';

/** These know the same of what is owned, where nothing else is told beside the question. */
const ofOwning = new Set(
  'thing price_effect price_of prices holding belonging_worth assets best_asset everything net_worth balances inflation'.split(
    ' ',
  ),
);
const ofMarket = new Set(['price_of', 'prices']);
const quarterHour = 15 * 60_000;

export interface Owned {
  readonly answer: Answer;
  readonly intent: string;
  /** The sentences with which it goes on. */
  readonly said: readonly string[];
  readonly replaces: string | undefined;
  /** Nobody else knows it better. */
  readonly isSure: boolean;
}

interface Talk {
  readonly db: Database;
  readonly person: Person;
  readonly listener: Listener;
  readonly turns: readonly Turn[];
}

export function ownedIn({ db, listener, turns }: Talk, text: string): Owned | undefined {
  const { now } = listener.basis;
  const reading = readFor(listener, text);
  const [last] = turns;
  const said = last && now - Date.parse(last.at) < quarterHour ? [...last.before, last.question] : [];
  const before = said.map((one) => readFor(listener, one));
  const found = answerOwning(listener.basis, reading, { before, intent: last?.intent ?? '' });
  if (!found) return;
  const { intent, isFurther, isSure, isPlain, plainly } = found;
  const usual = isPlain ? understand(db, listener, reading) : undefined;
  // "سکه‌های ما چقد میشه" asks for no price.
  const isPriceOnly = intent === 'holding' && ofMarket.has(usual?.key ?? '');
  // "دلار چنده و سکه چنده"
  const isHeldOnly = intent === 'price_of' && usual?.key === 'holding';
  // "هرچی داریم جمعا چنده" is more than what lies on accounts.
  const isCashOnly = intent === 'everything' && usual?.key === 'balances';
  // "همه چیزایی که داریم رو با قیمت بگو"
  const isMarketOnly = intent === 'assets' && ofMarket.has(usual?.key ?? '');
  const isOther = isPriceOnly || isHeldOnly || isCashOnly || isMarketOnly;
  if (usual?.answer && !usual.choose && !isOther && ofOwning.has(usual.key ?? ''))
    return { answer: usual.answer, intent: usual.key!, said: [], replaces: undefined, isSure };
  const answer = found.answer ?? understandAs(db, listener, [plainly ?? text], intent)?.answer;
  if (!answer) return;
  return {
    answer,
    intent,
    isSure,
    said: isFurther ? said : [],
    replaces: isFurther && answer.action ? last?.id : undefined,
  };
}
