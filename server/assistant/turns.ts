// A trace of every answer: statistics, gaps and what the router may learn are questions to this one table.
import type { Database } from '#server/store/database.ts';
import type { Ask, Facts, Meant, Next } from './form.ts';

/** Which layer gave the answer. */
export const layers = { knowledge: 2, tool: 3, intent: 4, choices: 6, model: 7 } as const;

/** Why nothing quicker did: what has no route resembles nothing that can be answered. */
export type Reason =
  'matched' | 'no_route' | 'no_tool' | 'slots_declined' | 'no_answer' | 'switched_off' | 'context_dep';

/** What comes behind it is not read. */
export const longestQuestion = 2000;

/** What a conversation goes on with. */
export interface Kept {
  readonly meant?: Meant | undefined;
  readonly facts: Facts;
  /** It only reckoned with the answer before. */
  readonly isReckoned?: true | undefined;
  readonly ask?: Ask | undefined;
  /** The type of the card that was proposed. */
  readonly card?: string | undefined;
  /** Those among which the person may choose. */
  readonly readings?: readonly Meant[];
  readonly next?: Next | undefined;
}

export interface Turn {
  readonly id: string;
  readonly personId: string;
  readonly sessionId: string;
  readonly at: string;
  readonly question: string;
  readonly layer: number;
  readonly reason: Reason;
  /** The key of the intent, or the id of the knowledge; null where nothing fitted. */
  readonly intent: string | null;
  readonly tools: readonly string[];
  readonly ms: number;
  /** Which of the offered readings the person then chose. */
  readonly choice: string | null;
  readonly meant: Kept;
  /** The phone wrote down what its card proposed. */
  readonly isSaved?: true;
}

/** No number of a card, an account or a phone stays in the office's tables. */
export const withoutNumbers = (text: string): string =>
  text.replace(/(?:IR)?[\d۰-۹٠-٩](?:[\s-]?[\d۰-۹٠-٩]){9,}/gi, '…');

const fromRow = (row: object): Turn => {
  const { tools, meant, ...turn } = row as unknown as Turn & Record<'tools' | 'meant', string>;
  return { ...turn, tools: JSON.parse(tools), meant: JSON.parse(meant) ?? { facts: {} } };
};

const told = (meant: Meant | undefined): Meant | undefined =>
  meant && { ...meant, marks: meant.marks.map(({ slot, said }) => ({ slot, said: withoutNumbers(said) })) };

export function keepTurn({ sql }: Database, turn: Omit<Turn, 'choice'>) {
  const { id, personId, sessionId, at, layer, reason, intent, ms, meant } = turn;
  const kept = { ...meant, meant: told(meant.meant) };
  sql.run`
    INSERT INTO assistantTurn (id, personId, sessionId, at, question, layer, reason, intent, tools, ms, promptTokens, meant)
    VALUES (${id}, ${personId}, ${sessionId}, ${at}, ${withoutNumbers(turn.question)}, ${layer}, ${reason}, ${intent},
      ${JSON.stringify(turn.tools)}, ${ms}, 0, ${JSON.stringify(kept)})`;
}

export function findTurn({ sql }: Database, personId: string, id: string): Turn | undefined {
  const row = sql.get`SELECT * FROM assistantTurn WHERE personId = ${personId} AND id = ${id}`;
  return row && fromRow(row);
}

/** So far back a conversation is remembered. */
export const lastTurnsKept = 5;

/** The newest first. */
export const lastTurns = ({ sql }: Database, personId: string, sessionId: string): readonly Turn[] =>
  sql.all`
    SELECT * FROM assistantTurn WHERE personId = ${personId} AND sessionId = ${sessionId}
    ORDER BY number DESC LIMIT ${lastTurnsKept}`.map(fromRow);

export const noteChoice = ({ sql }: Database, id: string, choice: string) =>
  sql.run`UPDATE assistantTurn SET choice = ${choice} WHERE id = ${id}`;

export interface Tokens {
  readonly prompt: number;
  readonly completion: number;
}

/** A language model answered in the end. */
export const noteModelAnswer = ({ sql }: Database, id: string, ms: number, { prompt, completion }: Tokens) =>
  sql.run`
    UPDATE assistantTurn SET layer = ${layers.model}, reason = 'matched', ms = ms + ${ms},
      promptTokens = ${prompt}, completionTokens = ${completion} WHERE id = ${id}`;

export const turnsSince = ({ sql }: Database, personId: string, at: Date): number =>
  Number(
    sql.get`
    SELECT count(*) AS count FROM assistantTurn WHERE personId = ${personId} AND at >= ${at.toISOString()}`!.count,
  );
