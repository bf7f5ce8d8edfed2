// One notification to everybody, or to those of one role, without writing an announcement.
import { roleChoicesProvider } from '#admin/people/index.ts';
import { announcementTypes } from '#core/model/announcements.ts';
import { words } from '#core/model/words.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { type FormField, missingIn, RecordField } from '../../common/index.ts';
import { sendBroadcast } from '../store/messages.ts';

export const openBroadcast = () => showAppSheet<void>(() => <BroadcastSheet />);

interface Broadcast {
  readonly title: string;
  readonly message: string;
  readonly type: string;
  /**
   * Null stands for all users, the choice that the pick field calls none. The type of the same
   * name in the store has an optional roleId instead, and save translates between the two.
   */
  readonly roleId: string | null;
}

/**
 * This one list drives both the check for missing values and the fields on the sheet. A new entry
 * needs a member in Broadcast and a starting value in BroadcastSheet.
 */
const fields: readonly FormField<Broadcast>[] = [
  { kind: 'text', name: 'title', label: words.title, required: true },
  { kind: 'text', name: 'message', label: ['پیام', 'Message', 'الرسالة'], required: true, lines: 4 },
  { kind: 'choice', name: 'type', label: words.type, options: announcementTypes },
  {
    kind: 'pick',
    name: 'roleId',
    label: ['گیرندگان', 'Recipients', 'المستلمون'],
    options: roleChoicesProvider,
    none: ['همه‌ی کاربران', 'All users', 'جميع المستخدمين'],
  },
];

function BroadcastSheet() {
  const t = useTexts();
  const [form, setForm] = useFormState<Broadcast>({ title: '', message: '', type: 'info', roleId: null });
  // Takes the whole form, and the resulting id travels with the request that save sends.
  const opId = useAttempt(form);
  // Holds the labels of fields that still lack a value, as triples; they are put into the reader's
  // language only when handed to FormSheet.
  const missing = fields.map((field) => missingIn(field, form)).filter((name) => name !== undefined);
  const save = async (signal: AbortSignal) => {
    const { title, message, type, roleId } = form;
    // Spreading null adds nothing, so with roleId null the request has just title, message and
    // type, while a chosen role adds its roleId. Trimming happens on this copy, and the form keeps
    // what was typed.
    const broadcast = { title: title.trim(), message: message.trim(), type, ...(roleId && { roleId }) };
    return dataOrThrow(await sendBroadcast(broadcast, { opId, signal }));
  };
  return (
    <FormSheet
      missing={missing.map((name) => t(...name))}
      onSaved={() =>
        showToast({
          kind: 'success',
          icon: 'campaign',
          title: t('اطلاعیه فرستاده شد', 'Announcement sent', 'أُرسل الإعلان'),
        })
      }
      save={save}
      saveLabel={t('ارسال', 'Send', 'إرسال')}
      title={t('اعلان سریع', 'Quick broadcast', 'بث سريع')}
    >
      {fields.map((field) => (
        <RecordField
          change={(part) => setForm({ ...form, ...part })}
          field={field}
          key={field.kind === 'heading' ? '' : String((field as { name: string }).name)}
          record={form}
        />
      ))}
    </FormSheet>
  );
}
