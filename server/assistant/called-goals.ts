// "هدف «طلاش»": in guillemets stands what is saved for, however it was typed. It is called by its own name from there on, and what
// nobody saves for is said to be missing.
import type { Piece } from './household.ts';
import type { Reading } from './reading.ts';
import type { Outcome, Talk } from './talk.ts';
import { notFound } from './tools/goals.ts';
import { layers } from './turns.ts';
import { readFor, understandAs } from './understand.ts';
import { isGivenName } from './words/people.ts';

const quoted = /هدف «([^»]+)»(?=.*[؟?]$)/u;

const goalsOf = ({ named, parts }: Piece) => [...named, ...parts].filter(({ kind }) => kind === 'goal');

/** "کیش" is one goal and nothing else, "هستی" is somebody. */
const isOwnName = ({ words }: Reading, piece: Piece): boolean =>
  goalsOf(piece).length === 1 &&
  piece.named.length + piece.parts.length === 1 &&
  !(piece.to - piece.from === 1 && isGivenName(words[piece.from]!.word));

function goalCalled(reading: Reading): string | undefined {
  const { pieces, unknown } = reading;
  const own = pieces.find((piece) => isOwnName(reading, piece));
  if (own) return goalsOf(own)[0]!.name;
  const [first, ...others] = pieces.map(goalsOf);
  const common = first?.filter(({ id }) => others.every((goals) => goals.some((goal) => goal.id === id))) ?? [];
  return unknown.length === 0 && common.length === 1 ? common[0]!.name : undefined;
}

/** The question with the name of the goal, or the answer that there is none. */
export function withGoalCalled(
  { db, listener }: Pick<Talk, 'db' | 'listener'>,
  question: string,
): string | Outcome | undefined {
  const said = quoted.exec(question)?.[1];
  if (said === undefined) return;
  const name = goalCalled(readFor(listener, said));
  if (name !== undefined) return question.replace(quoted, `هدف ${name}`);
  const all = understandAs(db, listener, ['هدف‌ها چقدر پیش رفته‌اند؟'], 'goals')?.answer;
  return {
    answer: { ...all, text: [notFound(listener.basis, [said]), all?.text].filter(Boolean).join('\n\n') },
    ...{ sources: ['analyze_goal_eta'], layer: layers.intent, reason: 'matched', intent: 'goals' },
  };
}
