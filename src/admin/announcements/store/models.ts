// The language models that help to write announcements.
import type { ModelTest } from '#admin/editor/index.ts';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, textOf, wholeOrZero } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { AiProfile } from '#core/model/records/ai-profile.ts';
import { ask, post, type RequestOptions, sendEdit } from '#core/network/index.ts';

const path = '/admin/ai-profile/announcement';

/** Read anew each time that somebody opens the settings. */
export const freshProfile = () =>
  serverSnapshot<AiProfile>({ load: () => ask((told) => AiProfile.read(docOf(told)), path), freshFor: 0 });

const read = (told: unknown) => AiProfile.read(docOf(told));

/** @param apiKey undefined keeps the stored one, an empty text removes it */
export const saveProfile = (
  opened: AiProfile,
  edited: AiProfile,
  apiKey: string | undefined,
  options: RequestOptions,
) =>
  sendEdit(opened, AiProfile.body(opened), AiProfile.body(edited), (body) =>
    post(read, path, { ...body, ...(apiKey !== undefined && { apiKey }) }, options),
  );

export const resetProfile = () => post(read, `${path}/reset`);

const testsIn = (told: unknown): readonly ModelTest[] =>
  listOf(docOf(told).results, ({ model, ok, latencyMs, errorClass }) => ({
    model: textOf(model),
    ok: ok === true,
    latencyMs: wholeOrZero(latencyMs),
    errorClass: textOf(errorClass),
  }));

/** Tries what was typed, saved or not. */
export const testProfile = (edited: AiProfile, apiKey: string | undefined, options: RequestOptions) =>
  post(
    testsIn,
    `${path}/test`,
    { draft: { ...AiProfile.body(edited), ...(apiKey !== undefined && { apiKey }) } },
    { ...options, timeoutMs: 60_000 },
  );
