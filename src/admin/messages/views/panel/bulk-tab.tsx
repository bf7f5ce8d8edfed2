/*
 * Queues one text message for typed numbers or for all users. A single form object holds the
 * message, the raw recipient text and the switch, while the usable numbers, the skipped ones and
 * the part count are worked out anew on each render. Pressing the button runs a fixed sequence:
 * check the input, ask for confirmation, then post. The number of queued messages in the answer
 * decides whether the form is cleared or kept with a complaint.
 */
import { useState } from 'react';
import { smsPartsOf } from '#core/model/sms-parts.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { recipientsIn } from '../../logic/recipients.ts';
import { sendBulk } from '../../store/messages.ts';

/**
 * Both the starting value and what the form returns to after a successful send.
 */
const empty = { message: '', recipients: '', allUsers: false };

export function BulkTab() {
  const t = useTexts();
  const [form, setForm] = useState(empty);
  const opId = useAttempt(form);
  const saving = useSaving(t('پیام فرستاده نشد', 'The message was not sent', 'لم تُرسل الرسالة'));
  const { message, recipients, allUsers } = form;
  // The field keeps its raw text, so typing is never rewritten. For '09120000101, +98 912 000
  // 0101, 12' there is one mobile and '12' is skipped; the confirmation then speaks of 1
  // recipient, not 3.
  const { mobiles, skipped } = recipientsIn(recipients);
  const parts = smsPartsOf(message.length);
  const send = t('ارسال', 'Send', 'إرسال');
  const complain = (title: string) => showToast({ kind: 'danger', title });
  const ask = async () => {
    const text = message.trim();
    if (!text) return complain(t('متن پیام لازم است', 'Message text is required', 'نص الرسالة مطلوب'));
    // Skipped pieces don't count, so a list without a single valid number stops here. With the
    // switch on, an empty list is fine.
    if (!allUsers && mobiles.length === 0) {
      return complain(
        t('دست‌کم یک شماره‌ی موبایل لازم است', 'At least one recipient is required', 'يلزم مستلم واحد على الأقل'),
      );
    }
    // The text, the numbers and the id all belong to the render in which the button was pressed,
    // so the count being confirmed is the count of numbers that is sent.
    const isSure = await showConfirmSheet({
      title: t('ارسال پیامک انبوه', 'Send bulk SMS', 'إرسال رسالة جماعية'),
      message: allUsers
        ? t(
            'این پیام برای همه‌ی کاربران فرستاده شود؟',
            'Send this message to all users?',
            'إرسال هذه الرسالة إلى جميع المستخدمين؟',
          )
        : t(
            `این پیام برای ${mobiles.length} گیرنده فرستاده شود؟`,
            `Send this message to ${mobiles.length} recipients?`,
            `إرسال هذه الرسالة إلى ${mobiles.length} مستلمين؟`,
          ),
      confirmLabel: send,
      icon: 'send',
    });
    if (!isSure) return;
    await saving.save(
      async (signal) => dataOrThrow(await sendBulk({ message: text, mobiles, allUsers }, { opId, signal })),
      (queued) => {
        // An accepted request that queued nothing is no success: the form stays filled in, so the
        // writer can change it and try again.
        if (queued === 0)
          return complain(t('پیامی در صف نرفت', 'No message was queued', 'لم تُضف أي رسالة إلى القائمة'));
        // Clears the switch as well, so the next message doesn't go to all users by leftover
        // choice.
        setForm(empty);
        showToast({
          kind: 'success',
          title: t(
            `${queued} پیام در صف ارسال رفت`,
            `${queued} messages were queued`,
            `أُضيفت ${queued} رسائل إلى القائمة`,
          ),
        });
      },
    );
  };
  // Inert during a save, so nothing can be typed that the reset after success would then wipe out,
  // and the button can't be pressed a second time.
  return (
    <div className="flex flex-col gap-14" inert={saving.busy}>
      <AppTextField
        helperText={
          parts > 0
            ? t(
                `${message.length} نویسه، ${parts} پیامک`,
                `${message.length} chars, ${parts} SMS`,
                `${message.length} حرفًا، ${parts} رسالة`,
              )
            : undefined
        }
        hint={t('متن پیام…', 'Text to send…', 'نص الرسالة…')}
        label={t('پیام', 'Message', 'الرسالة')}
        maxLines={10}
        minLines={5}
        onChanged={(text) => setForm({ ...form, message: text })}
        value={message}
      />
      <SwitchRow
        onChanged={(isOn) => setForm({ ...form, allUsers: isOn })}
        subtitle={t('فهرست گیرندگان نادیده گرفته می‌شود.', 'The recipients list is ignored.', 'تُتجاهل قائمة المستلمين.')}
        title={t('ارسال به همه‌ی کاربران', 'Send to all users', 'الإرسال إلى جميع المستخدمين')}
        value={allUsers}
      />
      <AppTextField
        enabled={!allUsers}
        helperText={
          skipped.length > 0
            ? t(
                `شماره‌ی موبایل نیست و فرستاده نمی‌شود: ${skipped.join('، ')}`,
                `No mobile number, so skipped: ${skipped.join(', ')}`,
                `ليس رقم جوال، فلن يُرسل إليه: ${skipped.join('، ')}`,
              )
            : undefined
        }
        hint={t(
          'هر شماره در یک خط یا جداشده با ویرگول…',
          'One number per line or comma-separated…',
          'رقم في كل سطر أو مفصولة بفواصل…',
        )}
        label={t('گیرندگان', 'Recipients', 'المستلمون')}
        maxLines={10}
        minLines={6}
        onChanged={(text) => setForm({ ...form, recipients: text })}
        value={recipients}
      />
      <AppButton icon="send" label={send} loading={saving.busy} onPress={() => void ask()} />
    </div>
  );
}
