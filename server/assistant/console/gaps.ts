// Questions that nothing could answer, those that mean the same together.
import { docOf, textListOf } from '#core/model/json.ts';
import type { Routes } from '#server/api/server.ts';
import { findPerson } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { alike, type Pieces, piecesOf, plainWords } from '../likeness.ts';
import { inSlices } from '../slices.ts';
import { layers, type Reason } from '../turns.ts';
import { namelessFor } from './anonymous.ts';
import { mayRead, mayWrite, path } from './rights.ts';
import { daysAgo, daysIn } from './statistics.ts';

interface Asked {
  readonly id: string;
  readonly personId: string;
  readonly at: string;
  readonly question: string;
  readonly reason: Reason;
}

/** What would have helped. */
const buckets: Readonly<Partial<Record<Reason, string>>> = {
  no_route: 'no_answer',
  no_tool: 'no_tool',
  slots_declined: 'slots_declined',
  no_answer: 'no_template',
};

/** So much in common makes it one matter. */
const sameMatter = 0.6;
/** A cluster takes in what was asked before the window, too: who sees to it sees to all of it. */
const longestMemory = 90;
const mostQuestions = 3000;

interface Cluster {
  readonly pieces: Pieces;
  readonly asked: Asked[];
}

/** The earliest first. Whoever was asked which record was meant has been understood. */
const unanswered = ({ sql }: Database): readonly Asked[] =>
  (
    sql.all`
      SELECT id, personId, at, question, reason FROM assistantTurn
      WHERE layer = ${layers.choices} AND choice IS NULL AND dismissed = 0 AND reason <> 'switched_off'
        AND at >= ${daysAgo(longestMemory)}
      ORDER BY at DESC LIMIT ${mostQuestions}` as unknown as Asked[]
  ).reverse();

async function clustersOf(asked: readonly Asked[]): Promise<readonly Cluster[]> {
  const clusters: Cluster[] = [];
  const bySentence = new Map<string, Cluster>();
  await inSlices(asked, (one) => {
    const words = plainWords(one.question);
    const sentence = words.join(' ');
    const pieces = piecesOf(words);
    const cluster = bySentence.get(sentence) ??
      clusters.find((known) => alike(known.pieces, pieces) >= sameMatter) ?? { pieces, asked: [] };
    if (cluster.asked.length === 0) clusters.push(cluster);
    cluster.asked.push(one);
    bySentence.set(sentence, cluster);
  });
  return clusters;
}

const mostVariants = 5;

/** What would have helped most of those who asked; of two that help as many, the later one. */
function bucketOf(asked: readonly Asked[]): string {
  const [most] = [...Map.groupBy(asked.toReversed(), ({ reason }) => reason).values()].sort(
    (a, b) => b.length - a.length,
  );
  return buckets[most![0]!.reason] ?? '';
}

/** The office reads what was asked, and not of whom. @param plain a question without the names that its household knows */
function shown({ asked }: Cluster, since: string, plain: (one: Asked) => string) {
  const recent = asked.filter(({ at }) => at >= since);
  const sentences = new Set<string>();
  for (const one of asked) if (sentences.size <= mostVariants) sentences.add(plain(one));
  const [question, ...variants] = sentences;
  return {
    question,
    variants,
    sampleQuestions: [],
    count: recent.length,
    users: new Set(recent.map(({ personId }) => personId)).size,
    firstAskedAt: recent[0]?.at,
    lastAskedAt: recent.at(-1)?.at,
    bucket: bucketOf(asked),
    ids: asked.map(({ id }) => id),
  };
}

export const gapRoutes: Routes = (app, { db }) => {
  app.get(`${path}/gaps`, async (request) => {
    mayRead(request);
    const since = daysAgo(daysIn(request.query));
    const clusters = await clustersOf(unanswered(db));
    const plainFor = new Map<string, (text: string) => string>();
    const plain = ({ personId, question }: Asked) => {
      const person = plainFor.has(personId) ? undefined : findPerson(db, personId);
      if (person) plainFor.set(personId, namelessFor(db, person));
      // Of somebody who is gone nothing tells the names from the words.
      return plainFor.get(personId)?.(question) ?? '…';
    };
    const data = (await inSlices(clusters, (cluster) => shown(cluster, since, plain)))
      .filter(({ count }) => count > 0)
      .sort((a, b) => b.users - a.users || b.count - a.count);
    return { data };
  });
  app.post(`${path}/gaps/dismiss`, (request) => {
    mayWrite(request);
    const ids = JSON.stringify(textListOf(docOf(request.body).ids));
    const { changes } = db.sql.run`
      UPDATE assistantTurn SET dismissed = 1 WHERE dismissed = 0 AND id IN (SELECT value FROM json_each(${ids}))`;
    return { data: { dismissed: Number(changes) } };
  });
};
