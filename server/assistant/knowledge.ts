// Questions with answers that the office wrote. They come before the router, but only where the question is the same.
import { docOf } from '#core/model/json.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { Knowledge } from '#core/model/records/assistant-knowledge.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, listRecords } from '#server/store/records.ts';
import { isFor, isOfGuide } from './guide.ts';
import { alike, likeness, type Pieces, piecesOf, plainWords } from './likeness.ts';
import { isAmong, tellingWords } from './telling.ts';

export const knowledgeKind = 'assistant-knowledge';

interface Known {
  readonly item: Knowledge;
  readonly words: readonly string[];
  /** Of its question, once somebody had them made. */
  readonly pieces: Pieces | undefined;
}

const held = new WeakMap<Database, { readonly version: number; readonly all: readonly Known[] }>();

const versionOf = ({ sql }: Database) =>
  Number(
    sql.get`SELECT max(seq) AS version FROM record WHERE owner = ${everybody} AND kind = ${knowledgeKind}`?.version ??
      0,
  );

const prepared = (item: Knowledge): Known => ({
  item,
  words: [...new Set(soughtWords(`${item.question} ${item.keywords}`))],
  pieces: item.model ? piecesOf(plainWords(item.question)) : undefined,
});

/** The same data as if nothing else were known: to see which questions these answer before anybody asks. */
export function withOnly(db: Database, items: readonly Knowledge[]): Database {
  const trial = { ...db };
  held.set(trial, { version: versionOf(db), all: items.map(prepared) });
  return trial;
}

/** Read anew when somebody changed it. */
function knowledgeOf(db: Database): readonly Known[] {
  const version = versionOf(db);
  const found = held.get(db);
  if (found?.version === version) return found.all;
  const all = listRecords(db, everybody, knowledgeKind)
    .map((stored) => Knowledge.read({ ...docOf(stored.doc), id: stored.id }))
    .map(prepared);
  held.set(db, { version, all });
  return all;
}

export interface Hit {
  readonly item: Knowledge;
  /** From 0 to 1. */
  readonly score: number;
  readonly method: 'words' | 'pieces';
  /** Words of the question that it holds. */
  readonly matched: readonly string[];
}

export const knowledgeItems = (db: Database): readonly Knowledge[] => knowledgeOf(db).map(({ item }) => item);

/** For every prompt of a language model. */
export const alwaysKnown = (db: Database): readonly Knowledge[] =>
  knowledgeItems(db).filter(({ enabled, scope }) => enabled && scope === 'always');

/** From there on the question is the same. */
const sameQuestion = 0.6;
/** "یادم رفته" is "forgotten". */
export const soughtWords = (text: string): readonly string[] => tellingWords(text.replace(/یادم\s+رفته?/gu, 'فراموش'));

/** The best first: by the share of the question's words that it holds, or by its pieces where it has some. */
export function searchKnowledge(db: Database, question: string): readonly Hit[] {
  const words = soughtWords(question);
  if (words.length === 0) return [];
  const asked = piecesOf(plainWords(question));
  return knowledgeOf(db)
    .filter(({ item: { enabled, scope } }) => enabled && scope !== 'always')
    .map(({ item, words: known, pieces }): Hit => {
      const matched = words.filter((word) => isAmong(known, word));
      const shared = matched.length / words.length;
      const near = pieces ? alike(asked, pieces) : 0;
      return near > shared
        ? { item, score: near, method: 'pieces', matched }
        : { item, score: shared, method: 'words', matched };
    })
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score || b.item.priority - a.item.priority);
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
