// The language models by what they do, each list in the order in which they are asked.
import { useAtom } from 'jotai';
import { type ReactNode, useState } from 'react';
import { deletionOf, type EditedRecords, type OwnFieldProps, openRecordForm } from '#admin/common/index.ts';
import { AnswerView } from '#core/live/answer-view.tsx';
import { formatFixed } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import { argsIn } from '#core/model/records/assistant-intent.ts';
import {
  AssistantModel,
  type ModelRole,
  modelRoles,
  temperatureProblem,
  tokenProblem,
} from '#core/model/records/assistant-model.ts';
import { words } from '#core/model/words.ts';
import type { ApiResult } from '#core/network/index.ts';
import { tr, useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StatusChip, type StatusChipProps } from '#core/ui/cards/status-chip.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { ReorderableList } from '#core/ui/lists/reorderable-list.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { base, rights } from '../store/console.ts';
import { enableModel, modelsProvider, modelTable, orderModels, type Probe, probeModel } from '../store/models.ts';
import { JsonField } from './json-field.tsx';
import { useBusyIds } from './use-busy-ids.ts';
import { useMayTeach } from './use-may-teach.ts';

/**
 * The texts are triples and not finished strings, because roles is built once when the module
 * loads, while the language is chosen at render.
 */
interface Role {
  readonly icon: IconName;
  readonly title: TextTriple;
  readonly detail: TextTriple;
}

/**
 * The one source for a role's words: the section headings, the empty state and the options of the
 * role field all read from it. The Record type demands an entry for each ModelRole, but the
 * options in modelsOf name the roles one by one and have to be extended along with it. The order
 * on the page comes from modelRoles, not from here.
 */
const roles: Readonly<Record<ModelRole, Role>> = {
  agent: {
    icon: 'smart_toy',
    title: ['عامل (گفت‌وگو)', 'Agent (chat)', 'العامل (المحادثة)'],
    detail: [
      'مدل گفت‌وگو؛ به سؤالی جواب می‌دهد که برنامه خودش نمی‌فهمد.',
      'The chat model; it answers what the app itself doesn’t understand.',
      'نموذج المحادثة؛ يجيب عما لا يفهمه التطبيق بنفسه.',
    ],
  },
  writer: {
    icon: 'edit_note',
    title: ['نویسنده (متن فارسی)', 'Writer (Persian text)', 'الكاتب (النص الفارسي)'],
    detail: [
      'برای متن نهایی فارسی؛ نمونه‌ی آزمون خواندنی است. دستیار هنوز از آن استفاده نمی‌کند.',
      'For the final Persian text; the probe’s sample output is readable. The assistant doesn’t use it yet.',
      'للنص الفارسي النهائي؛ ويعرض الاختبار نموذجًا مقروءًا. لا يستخدمه المساعد بعد.',
    ],
  },
  utility: {
    icon: 'build',
    title: ['ابزاری', 'Utility', 'مساعد'],
    detail: [
      'برای کارهای کمکی و کم‌هزینه، مثل خلاصه‌سازی. دستیار هنوز از آن استفاده نمی‌کند.',
      'For cheap helper tasks, such as summarising. The assistant doesn’t use it yet.',
      'لمهام مساعدة منخفضة التكلفة، كالتلخيص. لا يستخدمه المساعد بعد.',
    ],
  },
};

/** They stand for a text that is no object yet, and keep the form from being saved. */
const unfinished = new WeakSet<object>();

/**
 * Edits extraBody as text. The text has its own state because the record can hold only an object,
 * and half-typed JSON is none; writing the parsed object back into the field would also reformat
 * it under the cursor.
 */
function BodyField({ record, change }: OwnFieldProps<AssistantModel>) {
  const t = useTexts();
  // The function runs only for the first render, so later changes to the record don't overwrite
  // what is being typed. An object without keys starts as an empty field and not as '{}'.
  const [text, setText] = useState(() =>
    Object.keys(record.extraBody).length > 0 ? JSON.stringify(record.extraBody, null, 2) : '',
  );
  return (
    <JsonField
      isWrong={argsIn(text) === undefined}
      onChanged={(next) => {
        // The text is kept even when it can't be parsed; otherwise the field would refuse each
        // keystroke on the way to valid JSON.
        setText(next);
        const typed = argsIn(next);
        // It has to be a new object each time, since the WeakSet knows it by identity. One shared
        // constant, once marked, would stay marked wherever it was used.
        const extraBody = typed ?? {};
        // Typing '{"a":' gives undefined, so a fresh empty object is marked and the form counts
        // the field as missing. Completing it to '{"a": 1}' puts the parsed object in the record,
        // which was never marked, and the form can be saved again. A properly typed '{}' passes
        // too, as only identity tells it from a marked one.
        if (!typed) unfinished.add(extraBody);
        // Called for wrong text as well. Without it the record would keep the last valid object,
        // and the form could save that while the field shows something else.
        change({ extraBody });
      }}
      title={t('پیکربندی پیشرفته (JSON)', 'Advanced config (JSON)', 'إعدادات متقدمة (JSON)')}
      value={text}
    />
  );
}

/**
 * Describes list, form and deletion for the shared record tools. The role changes just two things,
 * the texts of the empty state and the value a new record starts with; the path, rights and table
 * are the same for each role.
 */
const modelsOf = (role: ModelRole): EditedRecords<AssistantModel> => ({
  path: `${base}/models`,
  right: rights,
  table: modelTable,
  record: AssistantModel,
  // The title is the model's ID as the service knows it, since a record has no separate display
  // name in this form.
  row: ({ model }) => ({ face: 'memory', title: model }),
  empty: { icon: 'memory', title: roles[role].title, message: roles[role].detail },
  deleting: { done: ['مدل حذف شد', 'Model deleted', 'حُذف النموذج'] },
  form: {
    new: ['مدل تازه', 'New model', 'نموذج جديد'],
    edit: ['ویرایش مدل', 'Edit model', 'تعديل النموذج'],
    // A model added from a section starts with that section's role. The form still offers the role
    // as a choice, so a changed one moves the model to another section after the list is renewed.
    start: () => ({ role }),
    fields: [
      {
        kind: 'choice',
        name: 'role',
        label: ['نقش', 'Role', 'الدور'],
        options: { agent: roles.agent.title, writer: roles.writer.title, utility: roles.utility.title },
      },
      {
        kind: 'text',
        name: 'model',
        latin: true,
        required: true,
        label: ['شناسه‌ی مدل', 'Model ID', 'معرّف النموذج'],
        help: [
          'همان‌طور که سرویس آن را می‌شناسد. مدل تازه یا تغییرکرده خاموش است تا آزمون را بگذراند.',
          'As the service knows it. A new or changed one stays off until it passes the probe.',
          'كما تعرفه الخدمة. يبقى النموذج الجديد أو المعدَّل معطّلًا حتى يجتاز الاختبار.',
        ],
      },
      {
        kind: 'number',
        name: 'maxTokens',
        label: [
          'حداکثر توکن (صفر: به اختیار سرویس)',
          'Max tokens (0: up to the service)',
          'أقصى عدد للرموز (0: حسب الخدمة)',
        ],
        problem: tokenProblem,
      },
      {
        kind: 'number',
        name: 'temperature',
        decimal: true,
        label: ['دما', 'Temperature', 'الحرارة'],
        problem: temperatureProblem,
      },
      {
        kind: 'own',
        View: BodyField,
        // Returns the name of the field that keeps the form from being saved, or undefined when
        // nothing does. It works only as long as the very object from BodyField reaches it; a
        // copied extraBody would no longer be found in the WeakSet.
        missing: ({ extraBody }) => (unfinished.has(extraBody) ? ['JSON', 'JSON', 'JSON'] : undefined),
      },
    ],
  },
});

/**
 * One list from the server is split into a section for each role, and changes go back through
 * after or edit, which both renew it. No local copy is patched, so what is shown is what the
 * server last answered. Those who may not teach get the same rows without handles, buttons or a
 * working switch.
 */
export function ModelsTab() {
  const t = useTexts();
  const mayTeach = useMayTeach();
  const [models, renew] = useAtom(modelsProvider);
  /** The list is as the server has it before anybody goes on. */
  const after = async <T,>(work: Promise<ApiResult<T>>) => {
    // Takes work that has already started and gives its answer back unchanged, so a caller can
    // still read the value or the error.
    const answer = await work;
    if (!answer.ok) showErrorToast(answer.error);
    // Runs after a failure too, so a refused switch or order goes back to what the server holds.
    // It is awaited before the return, which keeps a row's busy mark on until the new list is
    // there; without that the old value would show for a moment as if settled.
    await renew('now');
    return answer;
  };
  return (
    <AnswerView
      notOfferedText={t('فهرستی نیست', 'No list', 'لا توجد قائمة')}
      onRetry={() => void renew('now')}
      snapshot={models}
    >
      {(list) => (
        <div className="flex flex-col gap-22">
          {modelRoles.map((role) => {
            // filter keeps the order of the list, and that order matters here: it is the order in
            // which the models of a role are asked.
            const own = list.filter((model) => model.role === role);
            const { icon, title, detail } = roles[role];
            // Built for each role on each render, which costs little as it is a plain description
            // without state.
            const records = modelsOf(role);
            // Without a model the form makes a new record, with one it edits that record. The list
            // is renewed only if the form reports a change, so closing it unchanged loads nothing.
            const edit = async (model?: AssistantModel) => {
              if (await openRecordForm(records, model)) await renew('now');
            };
            // Shared by both lists below. ReorderableList calls it with a drag handle; the plain
            // list passes null. A drop sends the ids of this role alone, in their new order: with
            // A, B, C and C dragged to the top, C, A, B is sent.
            const row = (model: AssistantModel, handle: ReactNode) => (
              <ModelRow after={after} handle={handle} model={model} onEdit={() => void edit(model)} />
            );
            return (
              <section key={role}>
                <SectionHeading
                  detail={t(...detail)}
                  icon={icon}
                  title={t(...title)}
                  trailing={
                    mayTeach && (
                      <AppButton
                        icon="add"
                        iconOnly
                        label={t(...records.form.new)}
                        onPress={() => void edit()}
                        size="sm"
                        variant="light"
                      />
                    )
                  }
                />
                {own.length === 0 && (
                  <EmptyNotice
                    title={t(
                      'هنوز مدلی برای این نقش ثبت نشده.',
                      'No model registered for this role yet.',
                      'لم يُسجَّل بعد أي نموذج لهذا الدور.',
                    )}
                  />
                )}
                {mayTeach ? (
                  <ReorderableList
                    items={own}
                    nameOf={({ model }) => model}
                    onReordered={(next) =>
                      after(
                        orderModels(
                          role,
                          next.map(({ id }) => id),
                        ),
                      )
                    }
                  >
                    {row}
                  </ReorderableList>
                ) : (
                  own.map((model) => <div key={model.id}>{row(model, null)}</div>)
                )}
              </section>
            );
          })}
        </div>
      )}
    </AnswerView>
  );
}

interface ModelRowProps {
  model: AssistantModel;
  /**
   * null where the order can't be changed. The card then takes a wider start padding, so its text
   * doesn't stick to the edge.
   */
  handle: ReactNode;
  /**
   * Generic because the probe needs its own value back, while the switch ignores what it gets. The
   * row relies on it for both the error toast and the renewed list, and does neither itself.
   */
  after: <T>(work: Promise<ApiResult<T>>) => Promise<ApiResult<T>>;
  onEdit: () => void;
}

/**
 * Keeps its own busy set, so waiting on one model doesn't block the others. Within a row 'probe'
 * and 'switch' are separate keys: each control shows only its own work.
 */
function ModelRow({ model, handle, after, onEdit }: ModelRowProps) {
  const t = useTexts();
  const language = useLanguage();
  const mayTeach = useMayTeach();
  const busy = useBusyIds();
  // A maxTokens of 0 leaves the limit to the service and gets no chip, and neither does a
  // temperature of 0. If both are 0 their line is empty, and the empty:hidden class removes it
  // along with its gap.
  const { id, enabled, lastCheckStatus, maxTokens, temperature } = model;
  // Keyed by plain string, so a lookup may find nothing. Any status other than passed or failed
  // then falls back to the 'Untested' chip.
  const checks: Readonly<Record<string, StatusChipProps>> = {
    passed: { label: t('موفق', 'Passed', 'ناجح'), variant: 'success' },
    failed: { label: t('ناموفق', 'Failed', 'فاشل'), variant: 'danger' },
  };
  // Not ready until after has renewed the list, so the row already carries the new check status
  // when the sheet opens.
  const probe = async () => {
    const answer = await busy.during('probe', () => after(probeModel(id)));
    // ok says that the request went through, not that the model passed. A failed probe also opens
    // the sheet, where hasPassed tells the two apart; a failed request leaves it at the toast from
    // after.
    if (answer.ok) void showAppSheet(() => <ProbeResult probe={answer.value} />);
  };
  // Hands the deletion to deleteWithUndo as its commit step and doesn't go through after. The path
  // and table have to match those in modelsOf, or the form and this button would work on different
  // records.
  const remove = () =>
    deleteWithUndo({
      ids: [id],
      message: tr('مدل حذف شد', 'Model deleted', 'حُذف النموذج'),
      commit: deletionOf({ path: `${base}/models`, record: AssistantModel, table: modelTable }, id),
    });
  return (
    <AppCard padding={`flex items-start gap-4 py-10 pe-12 ${handle ? 'ps-4' : 'ps-12'}`} raised={false}>
      {handle}
      <div className="flex min-w-0 grow flex-col gap-8">
        <div className="flex items-center gap-8">
          <p className="min-w-0 grow text-body-large font-bold wrap-anywhere">
            <bdi dir="ltr">{model.model}</bdi>
          </p>
          <StatusChip {...(checks[lastCheckStatus] ?? { label: t('آزموده‌نشده', 'Untested', 'غير مُختبَر') })} />
        </div>
        <div className="flex flex-wrap gap-6 empty:hidden">
          {maxTokens > 0 && (
            <StatusChip
              label={t(`حداکثر توکن: ${maxTokens}`, `Max tokens: ${maxTokens}`, `أقصى عدد للرموز: ${maxTokens}`)}
            />
          )}
          {temperature > 0 && (
            <StatusChip label={`${t('دما: ', 'Temperature: ', 'الحرارة: ')}${formatFixed(temperature, 2, language)}`} />
          )}
        </div>
        <SwitchRow
          busy={busy.has('switch')}
          {...(mayTeach && {
            // Without the right, mayTeach is false and the spread adds nothing, so the row has no
            // handler. The switch shows enabled from the record and not the pressed value, so it
            // moves once the renewed list has arrived.
            onChanged: (next: boolean) => void busy.during('switch', () => after(enableModel(id, next))),
          })}
          title={t('فعال', 'Enabled', 'مفعّل')}
          value={enabled}
        />
        {mayTeach && (
          <div className="flex flex-wrap gap-8">
            <AppButton
              icon="bolt"
              label={t('آزمون', 'Probe', 'اختبار')}
              loading={busy.has('probe')}
              onPress={() => void probe()}
              size="sm"
              variant="outline"
            />
            <AppButton icon="edit" iconOnly label={t(...words.edit)} onPress={onEdit} size="sm" variant="ghost" />
            <AppButton
              icon="delete_outline"
              iconOnly
              label={t(...words.delete)}
              onPress={remove}
              size="sm"
              variant="ghost"
            />
          </div>
        )}
      </div>
    </AppCard>
  );
}

/**
 * Detail and sample are left out when empty. The sample takes dir="auto", so its own first letters
 * decide the direction and not the language of the page.
 */
function ProbeResult({ probe: { hasPassed, detail, sample } }: { probe: Probe }) {
  const t = useTexts();
  return (
    <AppSheetFrame title={t('نتیجه‌ی آزمون هوشمند', 'Smart probe result', 'نتيجة الاختبار الذكي')}>
      <div className="flex flex-col items-start gap-14 pb-16">
        <StatusChip
          icon={hasPassed ? 'check_circle' : 'error_outline'}
          label={
            hasPassed
              ? t('آزمون موفق بود', 'Probe passed', 'نجح الاختبار')
              : t('آزمون ناموفق بود', 'Probe failed', 'فشل الاختبار')
          }
          variant={hasPassed ? 'success' : 'danger'}
        />
        {detail && <p className="text-body">{detail}</p>}
        {sample && (
          <div className="w-full">
            <p className="text-caption font-bold">
              {t('نمونه‌ی فارسی نوشته‌شده', 'Persian sample it wrote', 'النص الفارسي الذي كُتب')}
            </p>
            <p className="mt-6 rounded-12 bg-surface-muted p-12 text-body wrap-anywhere" dir="auto">
              {sample}
            </p>
          </div>
        )}
      </div>
    </AppSheetFrame>
  );
}
