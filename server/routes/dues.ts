// What people answer when they are reminded of something that fell due.
import { obligationPaths } from '#core/model/enums.ts';
import { asStringObjectMap, textOf } from '#core/model/json.ts';
import { isoText } from '#core/model/record.ts';
import { findRecord } from '../records.ts';
import { notFound, Refusal } from '../refusal.ts';
import type { Routes } from '../server.ts';
import { writeSetting } from '../settings.ts';

export const dueRoutes: Routes = (app, { db }) => {
  for (const kind of Object.values(obligationPaths)) {
    /** Only kept: it stays due, and this server reminds nobody. */
    app.post(`/${kind}/confirm/:id`, ({ person, params, body }) => {
      const id = textOf(asStringObjectMap(params).id);
      const { answer, dueDate } = asStringObjectMap(body);
      const due = isoText(textOf(dueDate));
      if (!findRecord(db, person.id, kind, id)) throw notFound;
      if (answer !== 'not_yet' || !due) {
        throw new Refusal(422, (t) => t('این پاسخ شناخته نشد.', 'This answer is unknown.', 'هذه الإجابة غير معروفة.'));
      }
      writeSetting(db, person.id, `not-yet/${kind}/${id}`, due);
      return { data: {} };
    });
  }
};
