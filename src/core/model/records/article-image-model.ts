// A model that draws pictures for articles.
import { numberOrNull } from '../json.ts';
import { filledText, lenient, lenientTextOr, time, yes } from '../lenient-fields.ts';
import { byServer, record } from '../record.ts';

export const ArticleImageModel = record('ArticleImageModel', {
  id: lenientTextOr(''),
  model: lenientTextOr(''),
  /** It can write legible words into a picture. */
  rendersText: yes,
  enabled: lenient((value) => value !== false),
  sortOrder: byServer(lenient((value) => Math.trunc(numberOrNull(value) ?? 0))),
  /** "ok" or "failed"; nothing before the first test. */
  lastCheckStatus: byServer(filledText),
  lastCheckAt: byServer(time),
  /** Its class. */
  lastCheckError: byServer(filledText),
});
export type ArticleImageModel = ReturnType<typeof ArticleImageModel.read>;
