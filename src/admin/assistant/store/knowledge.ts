// What the office wrote down for the assistant, as a whole: taken in, given out, and tried.
import { noteChange } from '#core/live/revisions.ts';
import { docOf, numberOrNull, textListOf, textOf, wholeOrZero } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { Knowledge } from '#core/model/records/assistant-knowledge.ts';
import { apiClientProvider, guardApiCall, post, type RequestOptions } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { longCall, path } from './console.ts';

/**
 * Taking in knowledge and building vectors both note their changes under this name; lists of
 * knowledge that follow it depend on that.
 */
export const knowledgeTable = 'assistant-knowledge';

/** What is pasted. */
export interface Pasted {
  readonly format: 'csv' | 'json' | 'qa';
  readonly content: string;
}

export interface ImportResult {
  readonly created: number;
  readonly updated: number;
  readonly skipped: number;
  /**
   * One entry for each row that the server reports, with the line it speaks of and an error that
   * is empty when none was told.
   */
  readonly rows: readonly {
    readonly line: number;
    readonly question: string;
    readonly action: string;
    readonly error: string;
  }[];
}

const readImport = (told: unknown): ImportResult => {
  const { created, updated, skipped, rows } = docOf(told);
  return {
    created: wholeOrZero(created),
    updated: wholeOrZero(updated),
    skipped: wholeOrZero(skipped),
    rows: listOf(rows, ({ line, question, action, error }) => ({
      line: wholeOrZero(line),
      question: textOf(question),
      action: textOf(action),
      error: textOf(error),
    })),
  };
};

/**
 * A dry run sends the same body and gets the same kind of result, so it can be shown as a preview
 * before the real import.
 */
export async function importKnowledge(pasted: Pasted, tags: string, dryRun: boolean, options: RequestOptions) {
  // The tags travel as one text, trimmed only at its ends: ' gold, tax ' becomes 'gold, tax'.
  const body = { ...pasted, tags: tags.trim(), scope: 'faq', dryRun };
  const answer = await post(readImport, `${path}/knowledge/import`, body, { ...options, ...longCall });
  // A dry run is not noted, since it is not meant to change what the lists show.
  if (!dryRun) noteChange(knowledgeTable);
  return answer;
}

/**
 * Goes to the client directly because the reply is wanted as a Blob. The reader merely casts, so
 * it holds only together with asBlob.
 */
export const exportKnowledge = () =>
  guardApiCall(
    (told) => told as Blob,
    () => appStore().get(apiClientProvider).get(`${path}/knowledge/export`, undefined, { asBlob: true }),
  );

export async function buildVectors() {
  const read = (told: unknown) => {
    const { embedded, skipped } = docOf(told);
    return { embedded: wholeOrZero(embedded), skipped: wholeOrZero(skipped) };
  };
  // There is nothing to choose, so the body is empty; the work gets the longer timeout.
  const answer = await post(read, `${path}/knowledge/embed`, {}, longCall);
  noteChange(knowledgeTable);
  return answer;
}

export interface Retrieval {
  readonly terms: readonly string[];
  /**
   * A hit is the whole entry plus how it was found.
   */
  readonly hits: readonly (Knowledge & {
    readonly score: number;
    readonly matched: readonly string[];
    readonly method: string;
  })[];
  readonly always: readonly Knowledge[];
}

/**
 * Each hit is read twice from the same object: first as knowledge, then for its score, words and
 * method. These three are laid on top and would replace properties of the same name in Knowledge.
 */
const readRetrieval = (told: unknown): Retrieval => {
  const { terms, hits, always } = docOf(told);
  return {
    terms: textListOf(terms),
    hits: listOf(hits, (one) => ({
      ...Knowledge.read(one),
      score: numberOrNull(one.score) ?? 0,
      matched: textListOf(one.matched),
      method: textOf(one.method),
    })),
    always: listOf(always, Knowledge.read),
  };
};

export const testRetrieval = (question: string, options: RequestOptions) =>
  post(readRetrieval, `${path}/knowledge/test`, { question }, { ...options, ...longCall });
