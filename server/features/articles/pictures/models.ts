// The models that draw pictures for articles, in the order in which they are asked.
import { imageTypeOf } from '#core/model/image-type.ts';
import { ArticleImageModel } from '#core/model/records/article-image-model.ts';
import { drawPicture } from '#server/ai/pictures.ts';
import type { ErrorClass, Watched } from '#server/ai/request.ts';
import { imageService } from '#server/ai/service.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, listRecords } from '#server/store/records.ts';
import type { Picture } from './files.ts';

export const imageModelKind = 'article-image-model';

/**
 * Lowest sortOrder first. Read anew with each call, so a change in the office counts from the next
 * picture on.
 */
export const imageModels = (db: Database): readonly ArticleImageModel[] =>
  listRecords(db, everybody, imageModelKind)
    .map((found) => ArticleImageModel.read(entityOf(found)))
    .sort((a, b) => a.sortOrder - b.sortOrder);

/**
 * Asks only whether there is a service and an enabled model, not whether that model can write.
 */
export const canDraw = (db: Database): boolean =>
  imageService(db) !== undefined && imageModels(db).some(({ enabled }) => enabled);

export interface Wish {
  readonly prompt: string;
  readonly size: string;
  /** Words that have to stand in the picture: only some models can write. */
  readonly hasText: boolean;
  readonly signal: AbortSignal;
}

/**
 * Either a picture or an error, never both, so a look at one of the two tells which it is.
 */
export type Drawn =
  | (Picture & { readonly model: string; readonly error?: undefined })
  | { readonly bytes?: undefined; readonly error: ErrorClass };

/**
 * Asks one model after the other until one gives a picture. If none does, the error of the last
 * one asked is given back, not thrown.
 */
export async function drawWithModels(server: Watched, { prompt, size, hasText, signal }: Wish): Promise<Drawn> {
  const service = imageService(server.db);
  const models = imageModels(server.db).filter(({ enabled, rendersText }) => enabled && (rendersText || !hasText));
  // Stays when no model is asked at all, for want of a service or of a model that fits the wish.
  let error: ErrorClass = 'unreachable';
  for (const { model } of service ? models : []) {
    const outcome = await drawPicture(server, { ...service!, model, prompt, size, signal });
    const bytes = Buffer.from(outcome.found ?? '', 'base64');
    // Only bytes that are recognised as a picture count as an answer; anything else passes the
    // wish on to the next model.
    const mime = imageTypeOf(bytes)?.mime;
    if (mime) return { mime, bytes, model };
    error = outcome.error ?? 'empty_answer';
    // Nobody waits any more, so no further model is troubled.
    if (signal.aborted) break;
  }
  return { error };
}
