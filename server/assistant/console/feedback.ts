// What people thought of the answers, and what the office made of it.
import { layerName, reasonName } from '#core/model/assistant-layers.ts';
import { docOf, textListOf, textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { AnswerReview, reviewStatuses } from '#core/model/records/answer-review.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { notFound, textsFor, unreadable } from '#server/http/refusal.ts';
import { findPerson, may } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { readQuery } from '#server/store/lists.ts';
import { knowledgeItems } from '../knowledge.ts';
import { findTurn, layers } from '../turns.ts';
import { mayRead, mayWrite, path } from './rights.ts';

/**
 * Lets the office read the ratings kept in assistantFeedback and set down a review of each. A
 * rating shares its id with the turn it judges, so turnId goes out as id, and that same id finds
 * the turn again in the single view. Rows leave through shown, which drops personId and turns the
 * lists stored as JSON into comma-joined text. Each handler checks the right to read or write
 * before it touches the table.
 */
const shown = ({ turnId, at, reasons, tools, personId: _, ...rest }: Doc) => ({
  ...rest,
  id: turnId,
  createdAt: at,
  reasons: textListOf(JSON.parse(textOf(reasons))).join(','),
  tools: textListOf(JSON.parse(textOf(tools))).join(','),
});

/**
 * The single view and the review both look here first, so an unknown id ends in notFound before
 * anything is written.
 */
function find({ sql }: Database, id: string): Doc {
  const found = sql.get`SELECT * FROM assistantFeedback WHERE turnId = ${id}`;
  if (!found) throw notFound;
  return found;
}

export const feedbackRoutes: Routes = (app, { db }) => {
  app.get(`${path}/feedback`, (request) => {
    mayRead(request);
    const { limit, page, pageWith } = readQuery(request.query);
    // No status has to become null, not an empty text: null makes the first half of the condition
    // true for every row, while '' would look for rows whose status is ''.
    const status = textOf(docOf(request.query).status) || null;
    const { total } = db.sql.get`
      SELECT count(*) AS total FROM assistantFeedback WHERE ${status} IS NULL OR status = ${status}` as {
      total: number;
    };
    // turnId settles the order of ratings with the same time, so a row does not slip between
    // pages. Pages count from 1: page 3 with a limit of 20 skips 40 rows.
    const rows = db.sql.all`
      SELECT * FROM assistantFeedback WHERE ${status} IS NULL OR status = ${status}
      ORDER BY at DESC, turnId LIMIT ${limit} OFFSET ${(page - 1) * limit}`;
    return { data: pageWith(rows.map(shown), total) };
  });

  app.get<ById>(`${path}/feedback/:id`, (request) => {
    mayRead(request);
    const t = textsFor(request);
    const rated = find(db, request.params.id);
    const personId = textOf(rated.personId);
    // The turn may not be found. Then there is no telemetry, knowledge is null, and the rating
    // itself is still shown.
    const turn = findTurn(db, personId, request.params.id);
    // In a turn of this layer, intent holds the id of a knowledge item. That is why it is looked
    // up among the items below and left blank in the telemetry.
    const isOfKnowledge = turn?.layer === layers.knowledge;
    // The office's own question would tell what was asked, though a bare thumb hands nothing over.
    const source = isOfKnowledge && rated.question && knowledgeItems(db).find(({ id }) => id === turn.intent);
    return {
      data: {
        ...shown(rated),
        userMobile: may(request.person, 'monitor_view_pii') ? (findPerson(db, personId)?.mobile ?? '') : '',
        knowledge: source || null,
        telemetry: turn && {
          [t('لایه', 'Layer', 'الطبقة')]: t(...layerName(turn.layer)),
          [t('دلیل', 'Reason', 'السبب')]: t(...reasonName(turn.reason)),
          [t('نیت', 'Intent', 'النيّة')]: isOfKnowledge ? '' : (turn.intent ?? ''),
          [t('زمان', 'Time', 'الزمن')]: t(
            `${Math.round(turn.ms)} میلی‌ثانیه`,
            `${Math.round(turn.ms)} ms`,
            `${Math.round(turn.ms)} ملّي ثانية`,
          ),
        },
      },
    };
  });

  app.post<ById>(`${path}/feedback/review/:id`, (request) => {
    mayWrite(request);
    const sent = docOf(request.body);
    if (!reviewStatuses.some((status) => status === sent.status)) throw unreadable(422);
    const found = find(db, request.params.id);
    // What is not sent stays: who could not read the note does not erase it.
    const { status, resolution } = edited(AnswerReview, AnswerReview.read(found), sent);
    // Only these two columns change; what the person rated and wrote stays as it was.
    db.sql.run`
      UPDATE assistantFeedback SET status = ${status}, resolution = ${resolution} WHERE turnId = ${textOf(found.turnId)}`;
    return { data: shown(find(db, request.params.id)) };
  });
};
