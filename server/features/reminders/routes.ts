// What people answer when they are reminded of something that fell due.
import { ObligationKind, obligationPaths } from '#core/model/enums.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { isoText } from '#core/model/record.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { notFound, Refusal } from '#server/http/refusal.ts';
import { findRecord } from '#server/store/records.ts';
import { writeSetting } from '#server/store/settings.ts';
import { notYetName } from './due-announcements.ts';

export const dueRoutes: Routes = (app, { db }) => {
  for (const obligation of ObligationKind) {
    const kind = obligationPaths[obligation];
    /** It stays due, but nobody needs to be told that it is late. */
    app.post<ById>(`/${kind}/confirm/:id`, ({ person, params, body }) => {
      const { id } = params;
      const { answer, dueDate } = docOf(body);
      const due = isoText(textOf(dueDate));
      if (!findRecord(db, person.id, kind, id)) throw notFound;
      if (answer !== 'not_yet' || !due) {
        throw new Refusal(422, (t) => t('این پاسخ شناخته نشد.', 'This answer is unknown.', 'هذه الإجابة غير معروفة.'));
      }
      writeSetting(db, person.id, notYetName(obligation, id), due);
      return { data: {} };
    });
  }
};
