// Questions with the answers that the office wrote, as a list and as a form.
import type { EditedRecords } from '#admin/common/index.ts';
import { localizedDigits } from '#core/model/format.ts';
import { Knowledge } from '#core/model/records/assistant-knowledge.ts';
import { StatusChip, type StatusChipProps } from '#core/ui/cards/status-chip.tsx';
import { base, rights } from '../../store/console.ts';
import { knowledgeTable } from '../../store/knowledge.ts';

/**
 * Describes the office's knowledge for the shared list and form. The tab uses it as it is, while
 * answering copies it and adds a start value, so that a new record opens with its question filled
 * in. The copy is shallow: path, table and fields are the same objects in both, and a change here
 * reaches both.
 */
export const knowledge: EditedRecords<Knowledge> = {
  path: `${base}/knowledge`,
  right: rights,
  table: knowledgeTable,
  record: Knowledge,
  // Besides the title, a row shows the start of the answer and chips for its state. Whether there
  // is a model decides if the row counts as embedded.
  row: ({ question, answer, scope, enabled, model, hits }, t, language) => {
    // Conditions that don't hold leave false in the list, which is skipped when the chips are
    // drawn. An enabled row with scope faq, no model and no hits has just "Not embedded". Embedded
    // or not is told for every row, as one of the two always applies. The label is also the key of
    // the chip, so no two chips of a row may share one.
    const chips: readonly (StatusChipProps | false)[] = [
      scope === 'always' && { label: t('همیشه', 'Always', 'دائمًا'), variant: 'info' },
      !enabled && { label: t('غیرفعال', 'Disabled', 'معطّلة') },
      model
        ? { label: t('برداری‌شده', 'Embedded', 'مضمَّنة'), variant: 'success' }
        : { label: t('بدون بردار', 'Not embedded', 'غير مضمَّنة'), variant: 'warning' },
      hits > 0 && { label: t(`${hits} بار استفاده`, `${hits} uses`, `استُخدمت ${hits} مرة`) },
    ];
    // Digits are changed to those of the language and the bold marks are taken out for display
    // only: "**Yes**, 3 days" reads "Yes, 3 days" in the list, while the form still edits the
    // stored text. Line breaks of the answer are kept, up to four lines. A disabled row is both
    // faded and given a chip.
    return {
      face: 'school',
      title: localizedDigits(question, language),
      isFaded: !enabled,
      below: (
        <div className="flex flex-col gap-8">
          <p className="line-clamp-4 text-caption whitespace-pre-line text-text-muted">
            <bdi>{localizedDigits(answer.replaceAll('**', ''), language)}</bdi>
          </p>
          <div className="flex flex-wrap gap-6">
            {chips.map((chip) => chip && <StatusChip key={chip.label} {...chip} />)}
          </div>
        </div>
      ),
    };
  },
  empty: {
    icon: 'school',
    title: ['هنوز دانشی ثبت نشده', 'No knowledge yet', 'لا توجد معرفة بعد'],
    message: [
      'با «دانش تازه» اولین پرسش‌وپاسخ را اضافه کن.',
      'Use “New knowledge” to add the first Q&A.',
      'استخدم «معرفة جديدة» لإضافة أول سؤال وجواب.',
    ],
  },
  deleting: { done: ['دانش حذف شد', 'Knowledge deleted', 'حُذفت المعرفة'] },
  form: {
    new: ['دانش تازه', 'New knowledge', 'معرفة جديدة'],
    edit: ['ویرایش دانش', 'Edit knowledge', 'تعديل المعرفة'],
    fields: [
      { kind: 'text', name: 'question', lines: 2, required: true, label: ['سؤال', 'Question', 'السؤال'] },
      { kind: 'text', name: 'answer', lines: 5, required: true, label: ['پاسخ', 'Answer', 'الجواب'] },
      {
        kind: 'choice',
        name: 'scope',
        label: ['کجا به کار می‌آید', 'Where it is used', 'أين تُستخدم'],
        options: {
          faq: ['پرسش‌وپاسخ', 'Q&A', 'سؤال وجواب'],
          always: ['همیشه در پرامپت', 'Always in prompt', 'دائمًا في التوجيه'],
        },
      },
      {
        kind: 'text',
        name: 'keywords',
        label: ['کلیدواژه‌ها', 'Keywords', 'الكلمات المفتاحية'],
        help: ['با کاما جدا کن', 'Comma-separated', 'افصل بينها بفاصلة'],
      },
      { kind: 'text', name: 'tags', label: ['برچسب‌ها', 'Tags', 'الوسوم'] },
      { kind: 'number', name: 'priority', label: ['اولویت', 'Priority', 'الأولوية'] },
      {
        kind: 'text',
        name: 'featureKey',
        latin: true,
        label: ['کلید بخش (اختیاری)', 'Feature key (optional)', 'مفتاح القسم (اختياري)'],
      },
      { kind: 'switch', name: 'enabled', label: ['فعال', 'Enabled', 'مفعّلة'] },
    ],
  },
};

/** A new one that answers this. */
export const answering = (question: string): EditedRecords<Knowledge> => ({
  ...knowledge,
  form: { ...knowledge.form, start: () => ({ question }) },
});
