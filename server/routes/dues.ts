// What people answer when they are reminded of something that fell due.
import { ObligationKind, obligationPaths } from '#core/model/enums.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { isoText } from '#core/model/record.ts';
import { notYetName } from '../clock/due-announcements.ts';
import { notFound, Refusal } from '../http/refusal.ts';
import type { ById, Routes } from '../server.ts';
import { findRecord } from '../store/records.ts';
import { writeSetting } from '../store/settings.ts';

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
