// What a language model is told before a question, and what the assistant has to work with.
import type { Written } from '#admin/editor/index.ts';
import { noteChange, revisionOf } from '#core/live/revisions.ts';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, textListOf, textOf, wholeOrZero } from '#core/model/json.ts';
import { count, lenient, lenientTextOr, listOf, time, yes } from '#core/model/lenient-fields.ts';
import { record } from '#core/model/record.ts';
import { AssistantPrompt } from '#core/model/records/assistant-prompt.ts';
import { apiClientProvider, apiPath, ask, guardApiCall, post, sendEdit } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { path } from './console.ts';

/**
 * The field readers shared by the records below, so that a missing text or list is treated alike
 * in all of them.
 */
const words = lenientTextOr('');
const list = lenient(textListOf);

const Section = record('PromptSection', { key: words, title: words, runes: count });
export type Section = ReturnType<typeof Section.read>;

const Version = record('PromptVersion', { id: words, note: words, enabled: yes, createdAt: time });
export type Version = ReturnType<typeof Version.read>;

export interface PromptDetail {
  readonly base: string;
  readonly maxRunes: number;
  readonly sections: readonly Section[];
  readonly history: readonly Version[];
}

/**
 * Saving and restoring note this name, and promptProvider follows it; that is how the history
 * gains the new version.
 */
const table = 'assistant-prompt';
/** Where the server names no other. */
const usualLength = 4000;

export const promptProvider = serverSnapshot({
  load: () =>
    ask((told): PromptDetail => {
      // A length of 0, or none, falls back to usualLength: 0 gives 4000, while 6000 stays 6000.
      const { base, maxRunes, sections, history } = docOf(told);
      return {
        base: textOf(base),
        maxRunes: wholeOrZero(maxRunes) || usualLength,
        sections: listOf(sections, Section.read),
        history: listOf(history, Version.read),
      };
    }, `${path}/prompt`),
  freshFor: 0,
  basis: revisionOf(table),
});

/**
 * There is a single prompt in force, so it gets a fixed id of its own instead of one from the
 * server.
 */
const live = 'live';
/**
 * The id comes after the spread on purpose: it replaces any id in the reply, so the record stays
 * the same one for the editor.
 */
const readText = (told: unknown) => AssistantPrompt.read({ ...docOf(told), id: live });

/** @param noteOf what is to be remembered of the version that is saved */
export const writtenPrompt = (noteOf: () => string): Written<AssistantPrompt> => ({
  record: AssistantPrompt,
  // An empty text may be saved too, which leaves the model with no addition of the office.
  hasContent: () => true,
  // The next question is answered by it.
  isOut: 'always',
  table,
  // Asks the same address as promptProvider but takes only the addendum, the part that is edited;
  // base is shown elsewhere as a text of its own.
  load: () => ask((told) => AssistantPrompt.read({ id: live, body: docOf(told).addendum }), `${path}/prompt`),
  async save(saved, draft) {
    // Where nothing was saved yet, the draft stands on both sides.
    const [before, after] = [AssistantPrompt.body(saved ?? draft), AssistantPrompt.body(draft)];
    // The note is fetched at the moment of sending, so it is what was typed last. It joins the
    // body here and is no part of the compared texts.
    const send = (body: object) =>
      guardApiCall(readText, () =>
        appStore()
          .get(apiClientProvider)
          .put(`${path}/prompt`, { ...body, note: noteOf().trim() }),
      );
    const answer = await sendEdit(saved ?? draft, before, after, send);
    // Comes after the answer, so that a reload finds the new version.
    noteChange(table);
    return answer;
  },
  backups: 'assistant.prompt.backup',
});
export const livePrompt = live;

/**
 * The reply is read as the prompt in force, just as after saving, so the caller gets the restored
 * text under the fixed id.
 */
export async function restoreVersion(id: string) {
  const answer = await post(readText, apiPath`/assistant/console/prompt/restore/${id}`);
  noteChange(table);
  return answer;
}

const FeatureOfApp = record('FeatureOfApp', {
  key: words,
  title: words,
  route: words,
  aliases: list,
  summary: words,
  howTo: list,
  notes: list,
  tools: list,
});
export type FeatureOfApp = ReturnType<typeof FeatureOfApp.read>;

/**
 * params names what the tool can be given, and required is a list of its own beside it.
 */
const ToolOfAssistant = record('ToolOfAssistant', {
  name: words,
  label: words,
  description: words,
  params: list,
  required: list,
  /** It proposes something to write down. */
  write: yes,
});
export type ToolOfAssistant = ReturnType<typeof ToolOfAssistant.read>;

const Config = record('AssistantConfig', {
  memoryEnabled: yes,
  semanticMemory: yes,
  model: words,
  embedModel: words,
  maxTurns: count,
});
export type Config = ReturnType<typeof Config.read>;

/**
 * Four parts of one answer, loaded together so that they belong to the same moment. No change
 * noted in this file renews it.
 */
export const mapProvider = serverSnapshot({
  load: () =>
    ask((told) => {
      // promptSections is handed on as sections and read with the same Section as in
      // promptProvider, so a change to that record touches both.
      const { features, tools, promptSections, config } = docOf(told);
      return {
        features: listOf(features, FeatureOfApp.read),
        tools: listOf(tools, ToolOfAssistant.read),
        sections: listOf(promptSections, Section.read),
        config: Config.read(docOf(config)),
      };
    }, `${path}/map`),
  freshFor: 30_000,
});
