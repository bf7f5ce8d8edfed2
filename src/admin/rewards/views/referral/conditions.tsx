/*
 * Describes the conditions of an invitation for the section that lists, adds, edits and deletes
 * them. A condition names an ability by its key, with a threshold and a place in the order. The
 * choices of abilities serve twice: the form picks a key from them, and the row turns the key back
 * into a title.
 */
import { useAtomValue } from 'jotai';
import { ReferralCondition } from '#core/model/records/referral-rules.ts';
import type { EditedRecords } from '../../../common/index.ts';
import { abilityChoicesProvider } from '../../store/abilities.ts';

/**
 * One right covers both reading and changing, the same one the tiers use.
 */
const right = { read: 'moaref_tanzimat', write: 'moaref_tanzimat' };
/**
 * Upper bound for both number steps of the form, the threshold and the display order.
 */
const most = 1_000_000;

/** What a friend does before an invitation counts. */
export const conditions: EditedRecords<ReferralCondition> = {
  path: 'admin/moaref/shart',
  right,
  table: 'moaref-shart',
  record: ReferralCondition,
  editsByPost: true,
  // An inactive condition stays in the list, faded and with a chip; an active one gets no chip at
  // all.
  row: ({ emkanKey, meghdar, tartib, faal }, t) => ({
    face: 'rule',
    title: <AbilityName ability={emkanKey} />,
    detail: t(
      `آستانه ${meghdar} · ترتیب نمایش ${tartib}`,
      `Threshold ${meghdar} · Display order ${tartib}`,
      `الحد ${meghdar} · ترتيب العرض ${tartib}`,
    ),
    chips: faal ? [] : [{ label: t('غیرفعال', 'Inactive', 'غير مفعّل') }],
    isFaded: !faal,
  }),
  empty: {
    icon: 'rule',
    title: ['شرطی نیست', 'No conditions', 'لا توجد شروط'],
    message: ['', '', ''],
  },
  deleting: {
    done: ['شرط حذف شد', 'Condition deleted', 'حُذف الشرط'],
    question: [
      'از این پس هنگام تأیید دعوت‌ها بررسی نمی‌شود.',
      'From then on it isn’t checked when invites are confirmed.',
      'من الآن لا يُتحقق منه عند تأكيد الدعوات.',
    ],
  },
  form: {
    new: ['شرط جدید', 'New condition', 'شرط جديد'],
    edit: ['ویرایش شرط', 'Edit condition', 'تعديل الشرط'],
    fields: [
      {
        kind: 'pick',
        name: 'emkanKey',
        label: ['تازه‌وارد چه کاری بکند؟', 'What the newcomer must do', 'ما الذي يجب أن يفعله المدعو؟'],
        options: abilityChoicesProvider,
        required: true,
      },
      { kind: 'step', name: 'meghdar', label: ['چند بار', 'How often', 'كم مرة'], least: 1, most },
      { kind: 'step', name: 'tartib', label: ['ترتیب نمایش', 'Display order', 'ترتيب العرض'], most },
      { kind: 'switch', name: 'faal', label: ['فعال', 'Active', 'نشط'] },
    ],
  },
};

/**
 * A component of its own because it needs a hook, which the plain row function can't call. The row
 * thus gets its title as soon as the choices have loaded.
 */
function AbilityName({ ability }: { ability: string }) {
  const { value = [] } = useAtomValue(abilityChoicesProvider);
  // The raw key is shown while the choices are loading, after they failed, or when the ability is
  // no longer among the counted ones, so the row is never without a title.
  return value.find((choice) => choice.value === ability)?.label ?? ability;
}
