// Words that the assistant did not know, though people then chose what they meant. The office decides which of them it learns,
// and nothing is learnt that leads other questions astray.
import { newId } from '#core/model/ids.ts';
import { docOf, textOf, wholeOrZero } from '#core/model/json.ts';
import { LearntWord, type WordStatus } from '#core/model/records/learnt-word.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { notFound, Refusal } from '#server/http/refusal.ts';
import { findPerson } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, writeRecord } from '#server/store/records.ts';
import { hear, strangeWords } from '../ear/hear.ts';
import { learntWords, wordKind } from '../learnt.ts';
import { type Listener, listenTo } from '../listener.ts';
import { inSlices } from '../slices.ts';
import { layers } from '../turns.ts';
import { spelled } from '../words/spelling.ts';
import { namelessFor } from './anonymous.ts';
import { type Evaluation, evaluate } from './evaluation.ts';
import { mayRead, mayWrite, path } from './rights.ts';
import { daysAgo } from './statistics.ts';

/**
 * Finds words worth learning in questions where a person then picked a choice, and lets the office
 * approve, reject or roll them back. A run goes from chosenOnes through usesOf, which picks out
 * the strange words, to proposalsFrom, which keeps those with a clear meaning and stores them as
 * pending. Approval compares an evaluation without the word to one with it, and refuses if the
 * result gets worse. Approvals wait for each other in one queue; rejections and rollbacks do not.
 */
interface Chosen {
  readonly personId: string;
  readonly question: string;
  readonly choice: string;
}

const memoryDays = 90;
const mostQuestions = 3000;
const usualUsers = 2;
/** So many of the questions with a word have to mean the same. */
const clear = 0.8;

/**
 * Sorted by person because usesOf keeps the hearer of one person at a time; within a person the
 * highest number comes first.
 */
const chosenOnes = ({ sql }: Database) =>
  sql.all`
    SELECT personId, question, choice FROM assistantTurn
    WHERE layer = ${layers.choices} AND choice IS NOT NULL AND at >= ${daysAgo(memoryDays)}
    ORDER BY personId, number DESC LIMIT ${mostQuestions}` as unknown as readonly Chosen[];

/** Without what is told of one household only. */
function phraseOf(question: string): string {
  // Whatever the first form has marked is cut out and replaced by a space, so that its neighbours
  // do not run together; the spaces are then drawn into one. If “in May” is marked, “costs in May
  // please” becomes “costs please”.
  const { forms, marksFor } = hear(question);
  return marksFor(forms[0]!.form)
    .reduce((rest, { said }) => rest.replace(said, ' '), question)
    .replace(/\s+/g, ' ')
    .trim();
}

/**
 * One strange word in one question: a question with two of them gives two uses.
 */
interface Use {
  readonly word: string;
  readonly intent: string;
  readonly personId: string;
  readonly phrase: string;
}

interface Hearer {
  readonly listener: Listener;
  readonly plain: (text: string) => string;
}

/**
 * Each person's questions are read with the names of their own household, which nobody learns.
 * @param chosen those of one person together
 */
async function usesOf(db: Database, chosen: readonly Chosen[]): Promise<readonly Use[]> {
  // Only the latest person is remembered, which suffices while the questions of one person follow
  // each other. Somebody who is not found is remembered too, and so looked up just once.
  let present: { readonly personId: string; readonly hearer: Hearer | undefined } | undefined;
  const hearerOf = (personId: string) => {
    if (present?.personId !== personId) {
      const person = findPerson(db, personId);
      present = { personId, hearer: person && { listener: listenTo(db, person), plain: namelessFor(db, person) } };
    }
    return present.hearer;
  };
  const uses = await inSlices(chosen, ({ personId, question, choice }): readonly Use[] => {
    const hearer = hearerOf(personId);
    if (!hearer) return [];
    const { listener, plain } = hearer;
    const isStrange = (word: string) => listener.names.strange(word).length > 0;
    // A word has to pass two tests: the names known to the listener do not explain it, and plain
    // leaves it unchanged. Otherwise a name from the household could be proposed to everybody.
    const unknown = strangeWords(question).filter((word) => isStrange(word) && plain(word) === word);
    return unknown.map((word) => ({ word, intent: choice, personId, phrase: plain(phraseOf(question)) }));
  });
  return uses.flat();
}

type Proposal = Omit<LearntWord, 'id' | 'runId' | 'createdAt'>;

/**
 * Of 10 uses of a word, 8 with the same intent give a precision of 0.8, which is just enough; 7
 * are too few. Those 8 must also come from at least minUsers people.
 */
function proposalsFrom(uses: readonly Use[], minUsers: number): readonly Proposal[] {
  // Grouped by spelled, so that different ways of writing a word count together. No group is
  // empty, which the exclamation marks below rely on.
  return [...Map.groupBy(uses, ({ word }) => spelled(word)).values()].flatMap((same) => {
    const byIntent = [...Map.groupBy(same, ({ intent }) => intent).values()].sort((a, b) => b.length - a.length);
    const [most] = byIntent;
    const precision = most!.length / same.length;
    // Only people who meant the most frequent intent count, and each of them once, however often
    // they asked.
    const distinctUsers = new Set(most!.map(({ personId }) => personId)).size;
    if (distinctUsers < minUsers || precision < clear) return [];
    // The shortest phrase serves as the example, and the word is taken as it was written there.
    const [shortest] = most!.toSorted((a, b) => a.phrase.length - b.phrase.length);
    const { word, intent, phrase } = shortest!;
    const undecided = { status: 'pending', decidedAt: null, misroutedBefore: 0, misroutedAfter: 0 } as const;
    return [{ word, intent, phrase, support: most!.length, distinctUsers, precision, ...undecided }];
  });
}

const tooLate = new Refusal(409, (t) =>
  t('درباره‌ی این واژه پیش‌تر تصمیم گرفته شده است.', 'This word has been decided already.', 'سبق البت في هذه الكلمة.'),
);

/**
 * When approved is false, nothing was stored: the proposal is still pending and can be tried again
 * later.
 */
interface Approval {
  readonly approved: boolean;
  readonly proposal: LearntWord;
  readonly misroutedBefore: number;
  readonly misroutedAfter: number;
  readonly confusionPairs: Evaluation['confusionPairs'];
}

export const learningRoutes: Routes = (app, { db }) => {
  const find = (id: string) => {
    const found = learntWords(db).find((word) => word.id === id);
    if (!found) throw notFound;
    return found;
  };
  const write = (word: LearntWord) => {
    const { id, ...doc } = LearntWord.toJson(word);
    writeRecord(db, everybody, wordKind, word.id, { doc });
    return word;
  };
  // Status and time are set last, so nothing in more can override them.
  const decide = (word: LearntWord, status: WordStatus, more: Partial<LearntWord> = {}) =>
    db.transaction(() => write({ ...word, ...more, status, decidedAt: new Date().toISOString() }));

  app.post(`${path}/distill/run`, async (request) => {
    mayWrite(request);
    // Zero, a negative number or nothing at all falls back to the usual 2; a request for 5 stays
    // 5.
    const minUsers = Math.max(wholeOrZero(docOf(request.body).minUsers), 0) || usualUsers;
    const chosen = chosenOnes(db);
    const uses = await usesOf(db, chosen);
    const [runId, createdAt] = [newId(), new Date().toISOString()];
    // The intent is part of the name, so a word that is known for one intent may still be proposed
    // for another. Pending, approved and rejected words are not proposed again; disabled ones are.
    const nameOf = ({ intent, word }: Pick<LearntWord, 'intent' | 'word'>) => `${intent} ${spelled(word)}`;
    // A batch is rolled back as a whole, though most of its words may have been good.
    const known = new Set(learntWords(db).flatMap((one) => (one.status === 'disabled' ? [] : [nameOf(one)])));
    const proposals = proposalsFrom(uses, minUsers)
      .filter((proposal) => !known.has(nameOf(proposal)))
      .map((proposal) => ({ ...proposal, id: newId(), runId, createdAt }));
    db.transaction(() => proposals.forEach(write));
    return { data: { runId, traces: chosen.length, grouped: uses.length, proposals } };
  });

  app.get(`${path}/distill/proposals`, (request) => {
    mayRead(request);
    const status = textOf(docOf(request.query).status);
    return {
      data: learntWords(db)
        .filter((word) => !status || word.status === status)
        .reverse(),
    };
  });

  app.post<ById>(`${path}/distill/proposals/:id/approve`, (request) => {
    mayWrite(request);
    // The word is looked up when its turn comes, not when the request arrives, so it shows what
    // the approvals before it have done.
    return oneByOne(async () => ({ data: await approve(find(request.params.id)) }));
  });
  app.post<ById>(`${path}/distill/proposals/:id/reject`, (request) => {
    mayWrite(request);
    const word = find(request.params.id);
    // An approved word can only be withdrawn by rolling back its run. One that was rejected before
    // is returned as it is and keeps the time of its first decision.
    if (word.status === 'approved') throw tooLate;
    return { data: word.status === 'rejected' ? word : decide(word, 'rejected') };
  });
  app.post<ById>(`${path}/distill/runs/:id/rollback`, (request) => {
    mayWrite(request);
    // Pending and rejected words of the run stay as they are. An unknown run is no error and gives
    // 0.
    const learnt = learntWords(db).filter(({ runId, status }) => runId === request.params.id && status === 'approved');
    for (const word of learnt) decide(word, 'disabled');
    return { data: { rolledBack: learnt.length } };
  });

  /** Two that are tried at once would each be judged without the other. */
  let last: Promise<unknown> = Promise.resolve();
  function oneByOne<T>(work: () => Promise<T>): Promise<T> {
    // The next piece of work starts whether the one before succeeded or failed. The caller gets
    // the failure through next, while last swallows it so that the queue goes on.
    const next = last.then(work, work);
    last = next.catch(() => {});
    return next;
  }

  async function approve(word: LearntWord): Promise<Approval> {
    const { misroutedBefore, misroutedAfter } = word;
    if (word.status === 'approved') {
      return { approved: true, proposal: word, misroutedBefore, misroutedAfter, confusionPairs: [] };
    }
    if (word.status !== 'pending') throw tooLate;
    // The first evaluation is made anew for each approval, since an earlier one may have shifted
    // the numbers.
    const before = await evaluate(db);
    const after = await evaluate(db, word);
    // A colleague may have decided otherwise meanwhile.
    if (find(word.id).status !== 'pending') throw tooLate;
    const result = { misroutedBefore: before.misrouted, misroutedAfter: after.misrouted };
    // Both counts have to hold. If misrouted falls from 12 to 11 but passed falls from 90 to 89,
    // the word is refused; with both unchanged it is approved.
    if (after.misrouted > before.misrouted || after.passed < before.passed) {
      return { approved: false, proposal: word, ...result, confusionPairs: after.confusionPairs };
    }
    return { approved: true, proposal: decide(word, 'approved', result), ...result, confusionPairs: [] };
  }
};
