// How well the assistant finds its way: it is asked whatever the app itself offers to ask, in three languages, on the road of
// the chat.
import { once } from 'node:events';
import { Worker } from 'node:worker_threads';
import type { AppLanguage } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import type { LearntWord } from '#core/model/records/learnt-word.ts';
import type { Server } from '#server/api/server.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, listRecords, writeRecord } from '#server/store/records.ts';
import { writeSetting } from '#server/store/settings.ts';
import { knowledgeKind } from '../knowledge.ts';
import { wordKind } from '../learnt.ts';
import { nowhere } from '../listener.ts';
import { offered } from '../offered.ts';
import { intentKind } from '../office.ts';
import { respond } from '../respond.ts';
import { switches as initial, switchOf } from '../switches.ts';
import { layers } from '../turns.ts';
import { openSampleHousehold } from './sample-household.ts';

/**
 * The direction matters: a question meant for wantKey that went to otherKey is another pair than
 * the reverse.
 */
interface ConfusionPair {
  readonly wantKey: string;
  readonly otherKey: string;
  readonly count: number;
}

/**
 * Passed, misrouted and missed add up to the total. Of 100 questions with 90 passed and 4
 * misrouted, 6 were missed and the accuracy is 0.9.
 */
export interface Evaluation {
  readonly total: number;
  readonly passed: number;
  /** Something else was answered: the worst that can happen. */
  readonly misrouted: number;
  /** The question was asked back. */
  readonly missed: number;
  /** From 0 to 1. */
  readonly accuracy: number;
  readonly confusionPairs: readonly ConfusionPair[];
}

/** It goes on with the last answer, and here there is none. */
const aboutTheLast = new Set(['more']);
/**
 * The order has to match the texts of each offered question, which are picked by index: 0 for fa,
 * 1 for en, 2 for ar.
 */
const languages: readonly AppLanguage[] = ['fa', 'en', 'ar'];
const fixture = offered.filter(({ intent }) => !aboutTheLast.has(intent));

const switchNames = Object.keys(initial) as (keyof typeof initial)[];

/** What the office decided about the assistant. */
export interface Decided {
  readonly records: readonly { readonly kind: string; readonly id: string; readonly doc: Doc }[];
  readonly switches: readonly (readonly [name: string, value: unknown])[];
}

/**
 * Gathers plain data only, because it is posted to another thread, which cannot share the open
 * database.
 */
function decidedIn(db: Database): Decided {
  const recordsOf = (kind: string) => listRecords(db, everybody, kind).map(({ id, doc }) => ({ kind, id, doc }));
  return {
    records: [intentKind, wordKind, knowledgeKind].flatMap(recordsOf),
    switches: switchNames.map((name) => [name, switchOf(db, name)] as const),
  };
}

const restMs = 60_000;
let thread: Worker | undefined;
let rest: ReturnType<typeof setTimeout> | undefined;
/**
 * The tail of the queue. Each evaluation waits for it and then takes its place, so two never
 * listen for a message of the same thread at once.
 */
let last: Promise<unknown> = Promise.resolve();

/** One after the other in a thread of its own, which stays a while for whoever evaluates again. */
function inThread(decided: Decided): Promise<Evaluation> {
  const evaluation = last.then(async () => {
    // Without this, the timer of the run before could end the thread in the middle of this one.
    clearTimeout(rest);
    thread ??= new Worker(new URL('../../evaluator.ts', import.meta.url));
    // Neither the thread nor the timer below keeps the process alive when everything else is
    // finished.
    thread.unref();
    try {
      thread.postMessage(decided);
      const [found] = await once(thread, 'message');
      return found as Evaluation;
    } finally {
      rest = setTimeout(endThread, restMs).unref();
    }
  });
  // The queue goes on after a failure: the thread is ended, the next evaluation starts a new one,
  // and only the caller of this one sees the error.
  last = evaluation.catch(endThread);
  return evaluation;
}

function endThread() {
  void thread?.terminate();
  // Cleared so that the next evaluation creates a thread and does not post to an ended one.
  thread = undefined;
}

/**
 * No household waits for it.
 * @param tried a word that counts as learnt
 */
export function evaluate(db: Database, tried?: LearntWord): Promise<Evaluation> {
  const { records, switches } = decidedIn(db);
  const isTried = ({ kind, id }: Decided['records'][number]) => kind === wordKind && id === tried?.id;
  // Only the copy sent to the thread says "approved". The stored word keeps its status, so trying
  // it decides nothing.
  const asTried = records.map((one) => (isTried(one) ? { ...one, doc: { ...one.doc, status: 'approved' } } : one));
  return inThread({ records: asTried, switches });
}

/**
 * Works on a sample household of its own, into which the office's records and switches are written
 * before the first question, and closes that database at the end.
 */
export function evaluationOf({ records, switches }: Decided, features: Server['features']): Evaluation {
  const { db, person, listenIn } = openSampleHousehold(features);
  db.transaction(() => {
    for (const { kind, id, doc } of records) writeRecord(db, everybody, kind, id, { doc });
    for (const [name, value] of switches) writeSetting(db, everybody, name, value);
  });
  const found = languages.flatMap((language, index) => {
    const listener = listenIn(language);
    return fixture.map(({ intent: want, text, scope = '' }) => {
      const page = { ...nowhere, scope };
      const { intent, layer } = respond({ db, person, listener: { ...listener, page } }, text[index]!);
      // Being asked back counts as null, which makes it missed and not misrouted, even when an
      // intent was found.
      if (layer === layers.choices) return { want, other: null };
      // An answer from the knowledge has its own name here, so it shows up among the confused
      // pairs when it takes a question from an intent.
      return { want, other: layer === layers.knowledge ? 'knowledge' : intent };
    });
  });
  db.close();
  const passed = found.filter(({ want, other }) => want === other).length;
  const missed = found.filter(({ other }) => other === null).length;
  const wrong = found.filter(({ want, other }) => other !== null && other !== want);
  // Equal pairs fall into one group. Three check-in questions that went to "earned" share the key
  // "checkin earned" and become one pair with a count of 3.
  const pairs = Map.groupBy(wrong, ({ want, other }) => `${want} ${other}`);
  return {
    total: found.length,
    passed,
    misrouted: wrong.length,
    missed,
    accuracy: passed / found.length,
    confusionPairs: [...pairs.values()].map((same) => ({
      wantKey: same[0]!.want,
      otherKey: same[0]!.other!,
      count: same.length,
    })),
  };
}
