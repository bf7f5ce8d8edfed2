// The language models that the assistant may ask: which, in what order, and whether they can write Persian.
import { aiErrorText } from '#core/model/ai-errors.ts';
import { equal } from '#core/model/equal.ts';
import { docOf, textListOf, textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { AssistantModel, temperatureProblem, tokenProblem } from '#core/model/records/assistant-model.ts';
import { whileWaited } from '#server/ai/asker.ts';
import { askModel } from '#server/ai/models.ts';
import { addResource, missing } from '#server/api/resources.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { notFound, textsFor } from '#server/http/refusal.ts';
import { changeRecords } from '#server/store/changes.ts';
import { pageIn } from '#server/store/lists.ts';
import { everybody } from '#server/store/records.ts';
import { addEnabling } from './enabling.ts';
import { callable, candidates, modelKind } from './model-answer.ts';
import { mayWrite, path, permission } from './rights.ts';

const untested: TextTriple = [
  'اول باید آزمون را با موفقیت بگذراند؛ بعد می‌توانی روشنش کنی.',
  'It has to pass the probe before it can be switched on.',
  'يجب أن يجتاز الاختبار قبل تشغيله.',
];
/**
 * Switched on is only allowed with a passed probe. A switched-off record has no problem whatever
 * its check says: enabled with a status of '' gives the text above, while disabled with the same
 * status gives undefined.
 */
const problemOf = ({ enabled, lastCheckStatus }: Partial<AssistantModel>) =>
  enabled && lastCheckStatus !== 'passed' ? untested : undefined;

/** The phone waits for 90 seconds. */
const longestProbe = 80_000;
/**
 * One letter of the first group is enough; otherwise it takes three characters in a row from the
 * block U+0600 to U+06FF. An empty sample matches neither, so a probe that brought no text counts
 * as failed.
 */
const persian = /[پچژگک]|[\u0600-\u06FF]{3}/u;

export const modelRoutes: Routes = (app, server) => {
  const { db } = server;
  // Reads the store anew at each call, so that after a wait it returns the record as it is by
  // then, or refuses if it was removed.
  const find = (id: string) => {
    const found = candidates(db).find((candidate) => candidate.id === id);
    if (!found) throw notFound;
    return found;
  };
  // Lays the changes over the record as stored now, so fields that are not named keep their
  // present values. The id is taken out of the document because it is passed beside it. Nothing is
  // checked here: a caller that sets enabled has to keep the rule of problemOf itself.
  const change = (id: string, changes: Partial<AssistantModel>) => {
    const { id: _, ...doc } = AssistantModel.toJson({ ...find(id), ...changes });
    changeRecords(db, everybody, [{ kind: modelKind, id, doc }]);
  };

  addResource(app, db, {
    path: `${path}/models`,
    kind: modelKind,
    record: AssistantModel,
    permission,
    owner: everybody,
    // The first check that finds something gives the text, so a missing model name is told before
    // an untested one, and limits on tokens and temperature come last.
    problem(id, after) {
      const model = AssistantModel.read({ ...after, id });
      return (
        missing('model')(id, after) ??
        problemOf(model) ??
        tokenProblem(model.maxTokens) ??
        temperatureProblem(model.temperature)
      );
    },
    // The order of the spreads matters. The place comes after what was sent, so an edit cannot
    // move a model; only reordering does. With three models stored, a new one gets 3. The reset
    // comes last and therefore beats an enabled: true sent along with another model name.
    complete(sent, present) {
      const isOther = (name: string) => name in sent && !equal(sent[name], present[name]);
      const place = { sortOrder: present.sortOrder ?? candidates(db).length };
      // It passed as another one.
      const isUntested = isOther('model') || isOther('extraBody');
      return { ...sent, ...place, ...(isUntested && { lastCheckStatus: '', enabled: false }) };
    },
    list: ({ query }) => pageIn(candidates(db), { sort: 'sortOrder', ...docOf(query) }),
  });
  addEnabling(app, db, { name: 'models', kind: modelKind, record: AssistantModel, problem: problemOf });

  app.post(`${path}/models/reorder`, (request) => {
    mayWrite(request);
    const ids = textListOf(docOf(request.body).ids);
    // Ids that were not sent share the place ids.length, and a stable sort leaves those in their
    // former order. With a, b, c stored and [c, a] sent, the places are 1, 2 and 0, which gives c,
    // a, b.
    const placeOf = ({ id }: AssistantModel) => (ids.includes(id) ? ids.indexOf(id) : ids.length);
    const role = textOf(docOf(request.body).role);
    // What a colleague added meanwhile comes last.
    const ordered = candidates(db)
      .filter((candidate) => candidate.role === role)
      .toSorted((a, b) => placeOf(a) - placeOf(b));
    // All places change together or none does, so a failure halfway leaves no mixed order. Models
    // that already stand at their place are not written.
    db.transaction(() => {
      for (const [sortOrder, candidate] of ordered.entries()) {
        if (candidate.sortOrder !== sortOrder) change(candidate.id, { sortOrder });
      }
    });
    return { data: candidates(db) };
  });

  app.post<ById>(`${path}/models/probe/:id`, async (request, reply) => {
    mayWrite(request);
    const t = textsFor(request);
    const candidate = find(request.params.id);
    const model = callable(db, candidate);
    // Stays undefined without asking anything while no service is set up, which is a different
    // case from an outcome with an error; the detail below tells them apart.
    const outcome =
      model &&
      (await askModel(
        server,
        { ...model, timeoutMs: longestProbe },
        {
          messages: [{ role: 'user', content: 'در یک جمله‌ی فارسی بگو چرا پس‌انداز خوب است.' }],
          signal: whileWaited(reply),
        },
      ));
    const sample = outcome?.found ?? '';
    const isPersian = persian.test(sample);
    const detail = !outcome
      ? t(
          'هنوز سرویس مدلی تنظیم نشده؛ آن را در «مقاله‌نویس هوشمند» تنظیم کن.',
          'No service of models is set up yet; do that in the smart article writer.',
          'لم تُضبط خدمة نماذج بعد؛ اضبطها في كاتب المقالات الذكي.',
        )
      : outcome.error
        ? t(...aiErrorText(outcome.error))
        : isPersian
          ? ''
          : t('جوابش فارسی نبود.', 'It didn’t answer in Persian.', 'لم يُجب بالفارسية.');
    const status = isPersian ? 'passed' : 'failed';
    // The probe may have taken over a minute, so the record is read again. If it was removed
    // meanwhile, this refuses and nothing is written.
    const present = find(candidate.id);
    // These are the same two fields whose change makes complete() reset the check, so a result is
    // never stored for a model name or extra body that it was not tried with.
    const isSame = present.model === candidate.model && equal(present.extraBody, candidate.extraBody);
    // What was edited meanwhile has not been tried.
    if (isSame) {
      // Passing does not switch a model on, but failing switches it off: enabled and failed
      // becomes disabled, disabled and passed stays disabled.
      const changes = { lastCheckStatus: status, enabled: present.enabled && isPersian };
      db.transaction(() => change(candidate.id, changes));
    }
    return { data: { status, detail, sample, model: find(candidate.id) } };
  });
};
