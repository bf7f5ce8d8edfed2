// Questions with answers that the office wrote. They come before the router, but only where the question is the same.
import { docOf } from '#core/model/json.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { flag, id, int, record, textOr } from '#core/model/record.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, listRecords, writeRecord } from '#server/store/records.ts';
import { isFor, isOfGuide } from './guide.ts';
import { meaningsOf } from './lexicon/same-words.ts';
import { likeness, plainWords } from './likeness.ts';
import { tellingWords } from './taught.ts';

export const knowledgeKind = 'assistant-knowledge';

export const Knowledge = record('Knowledge', {
  id,
  question: textOr(''),
  answer: textOr(''),
  /** Words that also lead to it, with commas between them. */
  keywords: textOr(''),
  tags: textOr(''),
  /** faq, or always: for every prompt of a model. */
  scope: textOr('faq'),
  enabled: flag(true),
  /** The part of the app that it is about. */
  featureKey: textOr(''),
  /** By what its pieces were made; empty while it has none. */
  model: textOr(''),
  priority: int(),
  hits: int(),
});
export type Knowledge = ReturnType<typeof Knowledge.read>;

interface Known {
  readonly item: Knowledge;
  readonly words: readonly string[];
}

const held = new WeakMap<Database, { readonly version: number; readonly all: readonly Known[] }>();

/** Read anew when somebody changed it. */
function knowledgeOf(db: Database): readonly Known[] {
  const { version } = db.sql.get`
    SELECT coalesce(max(seq), 0) AS version FROM record WHERE owner = ${everybody} AND kind = ${knowledgeKind}` as {
    version: number;
  };
  const found = held.get(db);
  if (found?.version === version) return found.all;
  const all = listRecords(db, everybody, knowledgeKind)
    .map((stored) => Knowledge.read({ ...docOf(stored.doc), id: stored.id }))
    .map((item) => ({ item, words: [...new Set(helpWords(`${item.question} ${item.keywords}`))] }));
  held.set(db, { version, all });
  return all;
}

export interface Hit {
  readonly item: Knowledge;
  /** From 0 to 1. */
  readonly score: number;
  readonly method: 'words' | 'pieces';
}

/** From there on the question is the same. */
const sameQuestion = 0.6;
/** "چیست" and "how" stand in every second question. */
const asking = new Set(
  tellingWords('چیست چیه چی چطور چطوری چجوری چگونه چه که کنم کنیم بکنم بسازم می‌شه میشه what how can i should ما ماذا'),
);
/** "یادم رفته" is "forgotten". */
const helpWords = (text: string) => tellingWords(text.replace(/یادم\s+رفته?/gu, 'فراموش'));

/** The best first: by the share of the question's words that it holds, or by its pieces where it has some. */
function searchKnowledge(db: Database, question: string): readonly Hit[] {
  const words = helpWords(question).filter((word) => !asking.has(word));
  if (words.length === 0) return [];
  const holds = (known: readonly string[], word: string) =>
    known.includes(word) || meaningsOf(word).some((form) => known.includes(form));
  return knowledgeOf(db)
    .filter(({ item: { enabled, scope } }) => enabled && scope !== 'always')
    .map(({ item, words: known }): Hit => {
      const shared = words.filter((word) => holds(known, word)).length / words.length;
      const alike = item.model ? likeness(question, item.question) : 0;
      return alike > shared ? { item, score: alike, method: 'pieces' } : { item, score: shared, method: 'words' };
    })
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score || b.item.priority - a.item.priority);
}

export function countHit(db: Database, { id: itemId, ...doc }: Knowledge) {
  writeRecord(db, everybody, knowledgeKind, itemId, { doc: { ...doc, hits: doc.hits + 1 }, derived: true });
}

/** Who asks how, or tells what went wrong. */
const seeksHelp =
  /چ(?:ه\s?)?(?:طور|جور)|چگونه|چیست|چیه|چرا|نمی|فراموش|یادم رفته|گم شده|عوض (?:شد|کرد)|اشتباه|\b(?:how|what|why|forgot|lost|changed|new phone)\b|n[’']t\b|كيف|لماذا|ما هو|نسيت|(?<=^|\s)لا\s/iu;
/** So much of a question a chapter of the guide has to know. */
const ofGuide = 0.75;

/** What staff wrote comes before any figure; the guide must not take the place of one, and is asked last. */
export function knownAnswer(
  db: Database,
  text: string,
  language: AppLanguage,
  source: 'staff' | 'guide',
): Knowledge | undefined {
  const isGuide = source === 'guide';
  // A single word may be after anything.
  if (plainWords(text).length < 2 || (isGuide && !seeksHelp.test(text))) return;
  const hits = searchKnowledge(db, text).filter(
    ({ score, item: { tags } }) =>
      isOfGuide(tags) === isGuide && isFor(tags, language) && score >= (isGuide ? ofGuide : sameQuestion),
  );
  const likenessOf = ({ item }: Hit) => likeness(item.question, text);
  const best = hits.filter(({ score }) => score === hits[0]!.score);
  return best.toSorted((a, b) => likenessOf(b) - likenessOf(a))[0]?.item;
}
