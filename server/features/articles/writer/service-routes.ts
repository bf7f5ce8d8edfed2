// How the office sets up the models that write and draw, and tries them.
import { aiErrorText } from '#core/model/ai-errors.ts';
import { docOf, numberOrNull, textListOf, textOf, textOrNull } from '#core/model/json.ts';
import type { Texts } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { AiService, usualTimeout } from '#core/model/records/ai-service.ts';
import { ArticleImageModel } from '#core/model/records/article-image-model.ts';
import { isServiceAddress } from '#server/ai/address.ts';
import { whileWaited } from '#server/ai/asker.ts';
import { canSaveKey, checkKeyAddress, findKey, saveKey } from '#server/ai/keys.ts';
import { askModel } from '#server/ai/models.ts';
import { drawPicture } from '#server/ai/pictures.ts';
import { imageKey, imageService, isSetUp, officeModel, serviceSetting, serviceSettings } from '#server/ai/service.ts';
import { addResource, missing } from '#server/api/resources.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { notFound, Refusal, textsFor } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { pageIn } from '#server/store/lists.ts';
import { everybody } from '#server/store/records.ts';
import { removeSetting, writeSetting } from '#server/store/settings.ts';
import { imageModelKind, imageModels } from '../pictures/models.ts';

const path = '/admin/article/ai';
const permission = 'article_ai_setting';
/** The phone waits for 90 seconds. */
const testMs = 80_000;

/**
 * Describes the stored settings for the form. Of a key only its presence and its hint are told,
 * never the key itself, and the values in use are listed beside the stored ones, with their
 * fallbacks filled in.
 */
function shownService(db: Database): Doc {
  const service = serviceSettings(db);
  const { baseUrl, imageBaseUrl } = service;
  // Without an address of their own, pictures go to the address of the text service. The key for
  // pictures is then looked up under that same address.
  const imageAddress = imageBaseUrl || baseUrl;
  const [key, pictureKey] = [findKey(db, serviceSetting, baseUrl), findKey(db, imageKey, imageAddress)];
  return {
    ...AiService.body(service),
    hasApiKey: key !== undefined,
    apiKeyHint: key?.hint ?? '',
    hasImageApiKey: pictureKey !== undefined,
    imageApiKeyHint: pictureKey?.hint ?? '',
    canSaveKey: canSaveKey(db),
    source: isSetUp(db) ? 'db' : 'config',
    effective: {
      baseUrl,
      model: service.model,
      writerModel: service.writerModel || service.model,
      ready: officeModel(db) !== undefined,
    },
    effectiveImage: {
      baseUrl: imageAddress,
      auto: service.imageAuto ?? false,
      watermarkEnabled: service.watermarkEnabled ?? false,
      watermarkPosition: service.watermarkPosition ?? 'bottom_right',
      coverTemplate: service.coverTemplate ?? 'side',
    },
  };
}

/** Left out, a stored key stays. */
const typed = (value: unknown) => (typeof value === 'string' ? (textOrNull(value) ?? '') : undefined);

/**
 * The handlers that change several records do it in one transaction, and those that answer with
 * settings or models read them back from the database afterwards, so the form shows what was kept.
 */
export const serviceRoutes: Routes = (app, server) => {
  const { db } = server;

  app.get(`${path}/setting`, ({ person }) => {
    requirePermission(person, permission);
    return { data: shownService(db) };
  });
  app.post(`${path}/setting`, ({ person, body }) => {
    requirePermission(person, permission);
    const sent = docOf(body);
    const service = edited(AiService, serviceSettings(db), sent);
    // An empty address is allowed, as it means that none is set. The check comes before the
    // transaction, so a refused address leaves settings and keys as they were.
    for (const address of [service.baseUrl, service.imageBaseUrl]) {
      if (address && !isServiceAddress(address)) throw noAddress;
    }
    const { baseUrl, imageBaseUrl } = service;
    const imageAddress = imageBaseUrl || baseUrl;
    // Undefined means the field was not sent as text, and the stored key stays. A text without
    // content becomes an empty one, which is a change.
    const [key, pictureKey] = [typed(sent.apiKey), typed(sent.imageApiKey)];
    const inForm = textOf(sent.baseUrl);
    // A key belongs to the address that stood in the form when it was typed. If a colleague has
    // changed the address meanwhile, the settings to be saved can hold another one, and the key
    // must not end up there; the refusal carries the present address back.
    checkKeyAddress(key, inForm, baseUrl, { baseUrl });
    // The address in the form falls back in the same way as imageAddress does, so that both sides
    // of the comparison mean the same service.
    checkKeyAddress(pictureKey, textOf(sent.imageBaseUrl) || inForm, imageAddress, { baseUrl, imageBaseUrl });
    // Settings and keys are written together, or a failure between them would leave an address
    // beside the key of another.
    db.transaction(() => {
      writeSetting(db, everybody, serviceSetting, AiService.body(service));
      saveKey(db, serviceSetting, baseUrl, key);
      saveKey(db, imageKey, imageAddress, pictureKey);
    });
    return { data: shownService(db) };
  });
  app.post(`${path}/setting/delete`, ({ person }) => {
    requirePermission(person, permission);
    db.transaction(() => {
      removeSetting(db, everybody, serviceSetting);
      // Both keys go along with the settings, within the same transaction.
      for (const name of [serviceSetting, imageKey]) saveKey(db, name, '', '');
    });
    return { data: shownService(db) };
  });

  /** Tries what was typed, saved or not. */
  app.post(`${path}/setting/test`, async (request, reply) => {
    requirePermission(request.person, permission);
    const sent = docOf(request.body);
    const saved = serviceSettings(db);
    // The address comes from the form alone, with no fallback to the stored one. A stored key is
    // looked up by this typed address, while the model may still come from the stored settings.
    const baseUrl = textOf(sent.baseUrl);
    const seconds = numberOrNull(sent.timeoutSec) ?? usualTimeout;
    // The time limit of the form holds only up to testMs: 30 seconds stay 30,000 ms, while 120
    // seconds become 80,000 ms, so the answer comes before the phone gives up.
    const outcome = await askModel(
      server,
      {
        baseUrl,
        model: textOf(sent.model) || saved.model,
        apiKey: typed(sent.apiKey) ?? findKey(db, serviceSetting, baseUrl)?.key,
        temperature: numberOrNull(sent.temperature) ?? 0,
        timeoutMs: Math.min(seconds * 1000, testMs),
      },
      { messages: [{ role: 'user', content: 'Answer with the word OK.' }], signal: whileWaited(reply) },
    );
    // A failed try is a normal answer with ok set to false and the reason in the language of the
    // request.
    return { data: resultOf(outcome, textsFor(request)) };
  });

  addResource(app, db, {
    path: `${path}/image-model`,
    kind: imageModelKind,
    record: ArticleImageModel,
    permission: { read: 'article_ai_menu', write: permission },
    owner: everybody,
    problem: missing('model'),
    // A new model goes to the end: with three models at 0, 1 and 2 it gets 3. A sortOrder that was
    // sent is kept.
    complete: (sent, { sortOrder }) => ({ ...sent, sortOrder: sortOrder ?? imageModels(db).length }),
    // The query is spread last, so a sort it names replaces the usual one.
    list: ({ query }) => pageIn(imageModels(db), { sort: 'sortOrder', ...docOf(query) }),
  });
  const change = (model: ArticleImageModel, changes: Partial<ArticleImageModel>) => {
    // The id is taken out of the document because the record carries it separately.
    const { id: _, ...doc } = ArticleImageModel.toJson({ ...model, ...changes });
    changeRecords(db, everybody, [{ kind: imageModelKind, id: model.id, doc }]);
  };
  // Reads the models anew at each call, so a handler that calls it after a change gets the changed
  // model.
  const find = (id: string) => {
    const found = imageModels(db).find((model) => model.id === id);
    if (!found) throw notFound;
    return found;
  };

  app.post(`${path}/image-model/reorder`, ({ person, body }) => {
    requirePermission(person, permission);
    const ids = textListOf(docOf(body).ids);
    db.transaction(() => {
      // What a colleague added meanwhile comes last.
      const placeOf = ({ id }: ArticleImageModel) => (ids.includes(id) ? ids.indexOf(id) : ids.length);
      // With A, B and C stored and [C, A] sent, C gets 0, A gets 1 and B, which is not named, gets
      // 2. The sort is stable, so several unnamed models keep their order among themselves.
      for (const [sortOrder, model] of imageModels(db)
        .toSorted((a, b) => placeOf(a) - placeOf(b))
        .entries()) {
        // Models that already stand in their place are not written again.
        if (model.sortOrder !== sortOrder) change(model, { sortOrder });
      }
    });
    return { data: imageModels(db) };
  });
  app.post<ById>(`${path}/image-model/enable/:id`, ({ person, params, body }) => {
    requirePermission(person, permission);
    // Only a literal true switches a model on; a missing value or the text "true" switches it off.
    db.transaction(() => change(find(params.id), { enabled: docOf(body).enabled === true }));
    return { data: find(params.id) };
  });
  app.post<ById>(`${path}/image-model/test/:id`, async (request, reply) => {
    requirePermission(request.person, permission);
    // An unknown id is refused before the service is looked at, and nothing is drawn for it.
    const { id, model, rendersText } = find(request.params.id);
    const service = imageService(db);
    if (!service) throw needsService;
    // A word is asked for only from a model that is marked as able to draw text.
    const prompt = `A small green tree on a white table${rendersText ? ', with the word «وارنو» in green' : ''}`;
    const signal = whileWaited(reply);
    const outcome = await drawPicture(server, { ...service, model, prompt, size: '1024x1024', signal });
    // The model is read again because drawing takes a while and change writes the whole document:
    // with the copy from before, an edit made meanwhile would be lost. If the model was deleted
    // meanwhile, find throws and nothing is written.
    db.transaction(() =>
      change(find(id), {
        lastCheckStatus: outcome.error ? 'failed' : 'ok',
        lastCheckError: outcome.error ?? null,
        lastCheckAt: new Date().toISOString(),
      }),
    );
    // The answer has the error as a sentence for the person, while the record above keeps its
    // code.
    return { data: { ...resultOf(outcome, textsFor(request)), model, previewJpegBase64: outcome.found ?? null } };
  });
};

const resultOf = ({ error, ms }: { error?: string | undefined; ms: number }, t: Texts) => ({
  ok: !error,
  latencyMs: ms,
  error: error ? t(...aiErrorText(error)) : null,
});

/**
 * This and the next refusal are constants below the routes that throw them. That works because the
 * handlers read them only when a request comes in, long after the module has loaded.
 */
const noAddress = new Refusal(422, (t) =>
  t(
    'نشانی سرویس با http:// یا https:// شروع می‌شود.',
    'The address of a service begins with http:// or https://.',
    'يبدأ عنوان الخدمة بـ http:// أو https://.',
  ),
);
const needsService = new Refusal(409, (t) =>
  t(
    'اول نشانی سرویس تصویر را ذخیره کن.',
    'Save the address of the image service first.',
    'احفظ عنوان خدمة الصور أولًا.',
  ),
);
