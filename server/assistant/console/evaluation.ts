// How well the assistant finds its way: it is asked whatever the app itself offers to ask, in three languages, on the road of
// the chat.
import type { AppLanguage } from '#core/model/language.ts';
import type { Server } from '#server/api/server.ts';
import type { Database } from '#server/store/database.ts';
import { tryQuestion } from '../ask.ts';
import { offered } from '../offered.ts';
import { prepareIntents } from '../office.ts';
import { inSlices, letOthers } from '../slices.ts';
import { layers } from '../turns.ts';
import { nowhere, readFor, understand } from '../understand.ts';
import { openSampleHousehold } from './sample-household.ts';

interface ConfusionPair {
  readonly wantKey: string;
  readonly otherKey: string;
  readonly count: number;
}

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

/** They go on with the last answer, and here there is none. */
const aboutTheLast = new Set(['similar', 'more']);
const languages: readonly AppLanguage[] = ['fa', 'en', 'ar'];
const fixture = offered.filter(({ intent }) => !aboutTheLast.has(intent));

/** @param db with what is to be evaluated: as it is, or a trial of it */
export async function evaluate(server: Pick<Server, 'features'>, db: Database): Promise<Evaluation> {
  await prepareIntents(db);
  const sample = await openSampleHousehold(server);
  const found: { readonly want: string; readonly other: string | null }[] = [];
  try {
    for (const [index, language] of languages.entries()) {
      const listener = sample.listenIn(language);
      await letOthers();
      // The first question after the server's start has everything to load: that happens in steps.
      for (const { text } of fixture.slice(0, 1)) {
        readFor(listener, text[index]!);
        await letOthers();
        understand(db, listener, text[index]!);
        await letOthers();
      }
      const ask = ({ intent: want, text, scope = '' }: (typeof offered)[number]) => {
        const subject = { ...nowhere, scope };
        const { intent, layer } = tryQuestion(db, sample.person, { ...listener, subject }, text[index]!);
        if (layer === layers.choices) return { want, other: null };
        return { want, other: layer === layers.knowledge ? 'knowledge' : intent };
      };
      found.push(...(await inSlices(fixture, ask)));
    }
  } finally {
    sample.close();
  }
  const passed = found.filter(({ want, other }) => want === other).length;
  const missed = found.filter(({ other }) => other === null).length;
  const wrong = found.filter(({ want, other }) => other !== null && other !== want);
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
