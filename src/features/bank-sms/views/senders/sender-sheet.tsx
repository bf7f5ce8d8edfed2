// The one place where a person says which number writes for which account.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { SmsSender } from '#core/model/records/sms-sender.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { AccountPickerField } from '#features/accounts/index.ts';
import { saveSender } from '../../store/senders.ts';
import { accountText, checkConnectionText, senderText } from '../texts.ts';
import { openConnectionCheck, pickSenderFromMessages } from './open.tsx';
import { useTakenNumber } from './use-taken-number.ts';

/**
 * Creates or edits a sender, depending on whether a record is passed in. The form state feeds the
 * fields, the check for taken numbers, the save call and the connection check, so they work from
 * the same values. A number can be typed or picked from messages, and both ways end in the same
 * form field.
 */
export interface SenderSheetProps {
  /** The one to edit; without it a new one is made. */
  sender?: SmsSender;
  /** The account is settled and not asked for. */
  accountId?: string;
  /** The number to begin with. */
  address?: string;
}

export function SenderSheet({ sender, accountId, address = '' }: SenderSheetProps) {
  const t = useTexts();
  // The right that is needed follows the mode: update when a record is given, create otherwise.
  const mayChange = useAtomValue(permissionSetProvider).allows(sender ? 'sms_sender_update' : 'sms_sender_create');
  // The record's own values come first, then the props, then the defaults. An edited sender
  // therefore starts with its own account even if a different accountId is passed.
  const [form, setForm] = useFormState({
    number: sender?.sender ?? address,
    accountId: sender?.hesabBankiId ?? accountId ?? '',
    isActive: sender?.isActive ?? true,
  });
  // The trimmed text is what gets checked and saved, while the field keeps what was typed. A
  // number of spaces only counts as missing.
  const number = form.number.trim();
  // Passing the record's own id keeps a sender from being reported as taken by itself while it is
  // edited.
  const { taken, shared } = useTakenNumber(number, form.accountId, sender?.id);
  // Merges into the state held at that moment, not the one from the render. This matters for pick,
  // which waits for another sheet before it writes.
  const change = (part: Partial<typeof form>) => setForm((held) => ({ ...held, ...part }));
  const title = sender
    ? t('ویرایش سرشماره', 'Edit sender', 'تعديل المرسل')
    : t('سرشماره‌ی جدید', 'New sender', 'مرسل جديد');
  // Stays below the hooks, because React needs them to run in the same order on every render.
  if (!mayChange) {
    return (
      <AppSheetFrame title={title}>
        <ErrorStateView kind="forbidden" />
      </AppSheetFrame>
    );
  }

  const pick = async () => {
    const picked = await pickSenderFromMessages();
    // Closing the picker without a choice leaves the typed number as it was.
    if (picked) change({ number: picked });
  };
  const saySaved = () => {
    tick();
    showToast({ kind: 'success', title: t('ذخیره شد', 'Saved', 'تم الحفظ') });
  };
  // A taken number is listed as missing just like an empty one, while a number shared with a
  // different account only brings a helper text. The connection check uses the number in the form,
  // so it can be tried before saving.
  return (
    <FormSheet
      missing={[(!number || taken !== null) && senderText(t), !form.accountId && accountText(t)]}
      onSaved={saySaved}
      save={() => saveSender({ id: sender?.id, sender: number, accountId: form.accountId, isActive: form.isActive })}
      title={title}
    >
      <div className="flex items-start gap-8">
        <div className="min-w-0 grow">
          <AppTextField
            errorText={taken}
            helperText={shared}
            label={senderText(t)}
            onChanged={(text) => change({ number: text })}
            prefixIcon="sms"
            required
            textDirection="ltr"
            value={form.number}
          />
        </div>
        <div className="pt-12">
          <AppButton
            icon="inbox"
            iconOnly
            label={t('انتخاب از پیامک‌ها', 'Pick from messages', 'اختيار من الرسائل')}
            onPress={() => void pick()}
            variant="light"
          />
        </div>
      </div>
      {!accountId && (
        <AccountPickerField
          label={t('حساب مرتبط', 'Linked account', 'الحساب المرتبط')}
          onChanged={(id) => change({ accountId: id })}
          required
          value={form.accountId}
        />
      )}
      <SwitchRow
        onChanged={(isActive) => change({ isActive })}
        title={t('فعال', 'Active', 'نشط')}
        value={form.isActive}
      />
      {number && (
        <AppButton
          fullWidth
          icon="wifi_tethering"
          label={checkConnectionText(t)}
          onPress={() => void openConnectionCheck([{ sender: number, accountId: form.accountId }])}
          variant="light"
        />
      )}
    </FormSheet>
  );
}
