// The rules by which articles are written.
import { RecordList, type StaffRecords, useRecords } from '#admin/common/index.ts';
import { ArticleSkill } from '#core/model/records/article-writing.ts';
import { pushRoute } from '#core/navigation/index.ts';
import type { ApiResult } from '#core/network/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import type { StatusChipProps } from '#core/ui/cards/status-chip.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { duplicateSkill, makeDefault, skillTable } from '../store/skills.ts';

/**
 * Shows the skills as a list and lets staff open, add, duplicate or promote them. This description
 * tells RecordList and useRecords where the records come from, which rights they need and how a
 * row looks. A press on a row or on the add button leads to the skill page by open, while the row
 * actions go through run, which waits for the answer and reports it in a toast.
 */
const skills: StaffRecords<ArticleSkill> = {
  path: 'admin/article/ai/skill',
  right: { read: 'article_ai_menu', write: 'article_ai_skill' },
  table: skillTable,
  record: ArticleSkill,
  row: ({ title, description, isDefault, version, enabled }, t) => {
    // A condition that does not hold leaves false in the list, which the filter below takes out. A
    // disabled default skill of version 3 gets three chips, an enabled ordinary one only its
    // version.
    const chips: readonly (StatusChipProps | false)[] = [
      isDefault && { label: t('پیش‌فرض', 'Default', 'افتراضي'), variant: 'primary', icon: 'star' },
      { label: t(`نسخه‌ی ${version}`, `Version ${version}`, `الإصدار ${version}`) },
      !enabled && { label: t('غیرفعال', 'Disabled', 'معطّل') },
    ];
    return {
      face: 'psychology',
      title,
      detail: description || undefined,
      chips: chips.filter((chip) => chip !== false),
      isFaded: !enabled,
    };
  },
  empty: {
    icon: 'psychology',
    title: ['هنوز مهارتی نیست', 'No skills yet', 'لا توجد مهارات بعد'],
    message: [
      'مهارت، قاعده‌های نوشتنی است که مدل از آن‌ها پیروی می‌کند.',
      'A skill defines the writing rules the model follows.',
      'تحدد المهارة قواعد الكتابة التي يتبعها النموذج.',
    ],
  },
  deleting: { done: ['مهارت حذف شد', 'Skill deleted', 'حُذفت المهارة'] },
};

const open = (id: string) => void pushRoute(`/app/admin/article-writer/skills/${id}`);

async function run(done: string, change: Promise<ApiResult<unknown>>) {
  // The request is already on its way when it is handed in; this only waits for it. A refusal
  // arrives as an answer with ok false, not as a throw, and becomes the error toast.
  const answer = await change;
  if (answer.ok) showToast({ kind: 'success', title: done });
  else showErrorToast(answer.error);
}

const actionsOf = ({ id, isDefault }: ArticleSkill) => {
  const duplicate = {
    key: 'duplicate',
    label: tr('رونوشت', 'Duplicate', 'نسخ'),
    icon: 'content_copy',
    color: 'neutral',
    // The inner run is the function above, not this property, so nothing calls itself. The request
    // starts only on the press, since duplicateSkill is called inside the arrow.
    run: () => run(tr('رونوشت ساخته شد', 'Skill duplicated', 'نُسخت المهارة'), duplicateSkill(id)),
  } as const;
  const promote = {
    key: 'default',
    label: tr('پیش‌فرض کن', 'Set as default', 'اجعلها افتراضية'),
    icon: 'star',
    color: 'primary',
    run: () => run(tr('مهارت پیش‌فرض عوض شد', 'Default skill changed', 'تغيّرت المهارة الافتراضية'), makeDefault(id)),
  } as const;
  // The default skill is not offered to become the default once more.
  return isDefault ? [duplicate] : [promote, duplicate];
};

export function SkillsTab() {
  const t = useTexts();
  const list = useRecords(skills);
  return (
    <RecordList
      actions={actionsOf}
      header={
        <div className="pb-12">
          <AppButton icon="add" label={t('مهارت تازه', 'New skill', 'مهارة جديدة')} onPress={() => open('new')} />
        </div>
      }
      list={list}
      onPress={({ id }) => open(id)}
      records={skills}
    />
  );
}
