// The models that write and draw, as the office has set them up.
import { noteChange } from '#core/live/revisions.ts';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, textOf, wholeOrZero } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { AiService } from '#core/model/records/ai-service.ts';
import { ArticleImageModel } from '#core/model/records/article-image-model.ts';
import { accepted, apiPath, ask, post, type RequestOptions, sendEdit } from '#core/network/index.ts';

const path = '/admin/article/ai/setting';
/**
 * Loading, saving and resetting answer with the same shape, so one reader serves all three and a
 * caller gets the settings as they stand after its request.
 */
const read = (told: unknown) => AiService.read(docOf(told));

/**
 * Has no table, unlike the image models below, so noteChange in this module doesn't concern it.
 */
export const serviceProvider = serverSnapshot<AiService>({ load: () => ask(read, path), freshFor: 0 });

interface Keys {
  /** Undefined keeps the stored one, an empty text removes it. */
  readonly apiKey: string | undefined;
  readonly imageApiKey: string | undefined;
}

/**
 * The keys are no part of the two bodies handed to sendEdit. They are laid over the edit just
 * before it is posted, and would win over a field of the same name there.
 */
export const saveService = (opened: AiService, edited: AiService, keys: Keys, options: RequestOptions) =>
  sendEdit(opened, AiService.body(opened), AiService.body(edited), (body) =>
    post(read, path, { ...body, ...keys }, options),
  );
export const resetService = () => post(read, `${path}/delete`);

export interface TestResult {
  readonly ok: boolean;
  readonly latencyMs: number;
  readonly error: string;
  /** What an image model drew, in base64. */
  readonly picture: string;
}

/**
 * Shared by the test of the service and the test of a single image model. Only a literal true
 * counts as passed: 1 or 'true' gives ok: false.
 */
const readTest = (told: unknown): TestResult => {
  const { ok, latencyMs, error, previewJpegBase64 } = docOf(told);
  return {
    ok: ok === true,
    latencyMs: wholeOrZero(latencyMs),
    error: textOf(error),
    picture: textOf(previewJpegBase64),
  };
};

/**
 * There are two levels of success. The answer tells whether the request went through, and the ok
 * inside its value whether the test passed, so a caller has to look at both. The timeout stands
 * after the spread and so replaces one given in the options.
 */
export const testService = (typed: object, options: RequestOptions) =>
  post(readTest, `${path}/test`, typed, { ...options, timeoutMs: 90_000 });

export const imageModelTable = 'article-image-model';
const modelPath = '/admin/article/ai/image-model';

export const imageModelsProvider = serverSnapshot<readonly ArticleImageModel[]>({
  load: () => ask((told) => listOf(docOf(told).data, ArticleImageModel.read), modelPath),
  freshFor: 0,
  table: imageModelTable,
});

/**
 * The way for adding, ordering and editing. The change is noted under the name that
 * imageModelsProvider has, and after the post, so that a reload finds the new state.
 */
async function changeModels(address: string, body: object) {
  const answer = await post(accepted, address, body);
  noteChange(imageModelTable);
  return answer;
}

export const addImageModel = (model: string, rendersText: boolean) => changeModels(modelPath, { model, rendersText });
/**
 * The sequence of the ids is the order itself; no positions are sent.
 */
export const orderImageModels = (ids: readonly string[]) => changeModels(`${modelPath}/reorder`, { ids });
/**
 * Sends the changes as they are given, without comparing them with an opened record as saveService
 * does. Pass just the fields that are to change.
 */
export const editImageModel = (id: string, changes: Partial<ArticleImageModel>) =>
  changeModels(apiPath`/admin/article/ai/image-model/edit/${id}`, changes);
/**
 * Posts directly and not through changeModels, so no change is noted and the list isn't touched by
 * a test.
 */
export const testImageModel = (id: string, options: RequestOptions) =>
  post(readTest, apiPath`/admin/article/ai/image-model/test/${id}`, {}, { ...options, timeoutMs: 120_000 });
