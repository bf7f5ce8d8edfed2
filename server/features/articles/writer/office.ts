// What the article writer keeps: each kind is a list of the office.

import type { RecordType } from '#core/model/record.ts';
import {
  ArticleKeyword,
  ArticleLink,
  ArticleSkill,
  TopicIdea,
  WritingJob,
} from '#core/model/records/article-writing.ts';
import { notFound } from '#server/http/refusal.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, findRecord, listRecords } from '#server/store/records.ts';

/** One kind of them. */
function shelf<T extends { readonly id: string }>(kind: string, record: RecordType<T>) {
  const find = (db: Database, id: string): T | undefined => {
    const found = findRecord(db, everybody, kind, id);
    return found && record.read(entityOf(found));
  };
  return {
    kind,
    record,
    all: (db: Database): readonly T[] => listRecords(db, everybody, kind).map((found) => record.read(entityOf(found))),
    find,
    get(db: Database, id: string): T {
      const found = find(db, id);
      if (!found) throw notFound;
      return found;
    },
    /** Runs inside a transaction. @param isOwn what the server does by itself is no edit of somebody */
    write(db: Database, value: T, isOwn = false): T {
      const { id: _, ...doc } = record.toJson(value);
      changeRecords(db, everybody, [{ kind, id: value.id, doc, ...(isOwn && { derived: true }) }]);
      return value;
    },
  };
}

export const keywords = shelf('article-keyword', ArticleKeyword);
export const skills = shelf('article-skill', ArticleSkill);
export const links = shelf('article-link', ArticleLink);
export const ideas = shelf('article-topic', TopicIdea);
export const jobs = shelf('article-job', WritingJob);
