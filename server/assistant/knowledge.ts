// Questions with answers that the office wrote. They come before the router, but only where the question is the same.
import { docOf } from '#core/model/json.ts';
import { flag, id, int, record, textOr } from '#core/model/record.ts';
import type { Database } from '../store/database.ts';
import { everybody, listRecords, writeRecord } from '../store/records.ts';
import { alike, piecesOf, plainWords } from './likeness.ts';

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

export const allKnowledge = (db: Database): readonly Knowledge[] =>
  listRecords(db, everybody, knowledgeKind).map((stored) => Knowledge.read({ ...docOf(stored.doc), id: stored.id }));

export interface Hit {
  readonly item: Knowledge;
  /** From 0 to 1. */
  readonly score: number;
  readonly method: 'words' | 'pieces';
}

/** From there on the question is the same. */
export const sameQuestion = 0.6;
/** "چیست" and "how" stand in every second question. */
const asking = new Set(
  plainWords('چیست چیه چی چطور چگونه چه آیا را رو در به از که است what is how do i the a in ما هو هي كيف هل في'),
);

export function searchKnowledge(items: readonly Knowledge[], question: string): readonly Hit[] {
  const words = plainWords(question).filter((word) => !asking.has(word));
  if (words.length === 0) return [];
  const pieces = piecesOf(words);
  return items
    .filter(({ enabled, scope }) => enabled && scope !== 'always')
    .map((item): Hit => {
      const own = new Set(plainWords(`${item.question} ${item.keywords}`));
      const shared = words.filter((word) => own.has(word)).length / words.length;
      const likeness = item.model
        ? alike(pieces, piecesOf(plainWords(item.question).filter((word) => !asking.has(word))))
        : 0;
      return likeness > shared ? { item, score: likeness, method: 'pieces' } : { item, score: shared, method: 'words' };
    })
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score || b.item.priority - a.item.priority);
}

export function countHit(db: Database, { id: itemId, ...doc }: Knowledge) {
  writeRecord(db, everybody, knowledgeKind, itemId, { doc: { ...doc, hits: doc.hits + 1 }, derived: true });
}
