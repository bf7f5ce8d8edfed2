// Pictures that the office sends for an article: for its text, or as its cover.
import { checkPublished } from '#server/api/published.ts';
import type { Person } from '#server/people/people.ts';
import type { Place } from '#server/store/attachments.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, findRecord } from '#server/store/records.ts';
import { articleKind, findArticle, setArticle } from '../articles.ts';
import { planBuild } from '../site/build.ts';
import { removePicture } from './files.ts';

const isCover = ({ objectColumn }: Place) => objectColumn === 'cover';

export const articlePictures = {
  column: ['media', 'cover'],
  owner: everybody,
  permission: 'article_update',
  has: (db: Database, owner: string, id: string) => findRecord(db, owner, articleKind, id) !== undefined,
  /** A picture in the text is seen with the text; a cover is seen at once. */
  check(db: Database, person: Person, place: Place) {
    if (isCover(place)) checkPublished(person, 'article_publish', findArticle(db, place.objectId).status);
  },
  remove: removePicture,
  changed(db: Database, place: Place) {
    if (isCover(place) && setArticle(db, place.objectId, {}).status === 'published') planBuild(db);
  },
} as const;
