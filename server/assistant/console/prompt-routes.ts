// The office's own words to the language models, and what else they are told.
import { docOf, textOf } from '#core/model/json.ts';
import type { Texts } from '#core/model/language.ts';
import { AssistantPrompt } from '#core/model/records/assistant-prompt.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { notFound, Refusal, textsFor } from '#server/http/refusal.ts';
import { lastTurnsKept } from '../turns.ts';
import { featuresIn, toolsIn } from './capabilities.ts';
import { piecesName } from './knowledge.ts';
import { agents } from './model-answer.ts';
import {
  addendumOf,
  basePrompt,
  goLive,
  keepVersion,
  lengthOf,
  liveVersion,
  longestAddendum,
  promptSections,
  promptVersions,
} from './prompt.ts';
import { mayRead, mayWrite, path } from './rights.ts';

/**
 * The limit is put in from longestAddendum, so the words stay in step with the check that throws
 * this.
 */
const tooLong = new Refusal(422, (t) =>
  t(
    `متن از ${longestAddendum} نویسه بیشتر است؛ کوتاه‌ترش کن.`,
    `The text is longer than ${longestAddendum} characters. Please shorten it.`,
    `النص أطول من ${longestAddendum} حرف؛ اختصره.`,
  ),
);

/**
 * Sends lengths in code points instead of the texts. The headings and blank lines that
 * basePrompt() adds are not counted, so the sizes add up to less than the whole base.
 */
const sizes = (t: Texts) =>
  promptSections().map(({ key, title, text }) => ({ key, title: t(...title), runes: lengthOf(text) }));

export const promptRoutes: Routes = (app, { db }) => {
  // Serves as a check before a change and as a fresh read after it, since enabled differs once
  // another version has gone live.
  const version = (id: string) => {
    const found = promptVersions(db).find((one) => one.id === id);
    if (!found) throw notFound;
    return found;
  };

  app.get(`${path}/prompt`, (request) => {
    mayRead(request);
    return {
      data: {
        base: basePrompt(),
        sections: sizes(textsFor(request)),
        addendum: addendumOf(db),
        maxRunes: longestAddendum,
        history: promptVersions(db).map(({ body: _, ...rest }) => rest),
      },
    };
  });
  app.put(`${path}/prompt`, (request) => {
    mayWrite(request);
    const sent = docOf(request.body);
    // The edit starts from the text that is live now, or from an empty one if no version is.
    // Exactly 4000 code points still pass the check that follows; 4001 do not.
    const { body } = edited(AssistantPrompt, AssistantPrompt.read({ id: 'live', body: addendumOf(db) }), sent);
    if (lengthOf(body) > longestAddendum) throw tooLong;
    // Sent again after its answer was lost, it makes no second version.
    const live = liveVersion(db);
    // Only the live version is compared. A text equal to an older one makes a new version, and
    // another note on an unchanged text is not kept.
    if (live?.body === body) return { data: live };
    // keepVersion() writes the new version and then moves the live mark in separate writes, so
    // both need the one transaction.
    return { data: version(db.transaction(() => keepVersion(db, request.person, body, textOf(sent.note)))) };
  });
  app.post<ById>(`${path}/prompt/restore/:id`, (request) => {
    mayWrite(request);
    // Has to come before goLive(): given an id that no version has, that would switch off the live
    // one and leave the models without an addendum.
    const { id } = version(request.params.id);
    db.transaction(() => goLive(db, id));
    return { data: version(id) };
  });

  app.get(`${path}/map`, (request) => {
    mayRead(request);
    const t = textsFor(request);
    return {
      data: {
        features: featuresIn(t),
        tools: toolsIn(t),
        promptSections: sizes(t),
        config: {
          memoryEnabled: true,
          // Notes are found by their words.
          semanticMemory: false,
          model: agents(db)[0]?.model ?? '',
          embedModel: piecesName,
          maxTurns: lastTurnsKept,
        },
      },
    };
  });
};
