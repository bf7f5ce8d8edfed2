// Writes an answer that the whole support team has ready.
import { useRef } from 'react';
import type { SavedReply } from '#core/model/records/saved-reply.ts';
import { words } from '#core/model/words.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { saveReply } from '../../store/saved-replies.ts';
import { insertText } from '../insert-text.ts';

/** Filled in when the answer is used; the same words in every language. */
const placeholders = ['{نام}', '{کارشناس}', '{موضوع}'];

/**
 * With a `reply` the form edits it, without one it creates a new one. `text` matters only in the
 * second case: a reply holding "Hi" opened with the text "Hello" starts as "Hi".
 */
export function ReplyForm({ reply, text }: { reply: SavedReply | undefined; text: string }) {
  const t = useTexts();
  // Lets the placeholder chips hand the content field to `insertText`. It is read on press, when
  // the field is mounted, which is what the `!` there relies on.
  const field = useRef<HTMLInputElement & HTMLTextAreaElement>(null);
  // Each field writes back the whole object, spread from the form of the current render. Two
  // `setForm` calls from one render would therefore keep only the second change.
  const [form, setForm] = useFormState({
    title: reply?.title ?? '',
    category: reply?.category ?? '',
    content: reply?.content ?? text,
  });
  // Follows the form as typed, not the trimmed values, and goes along with the save as its
  // operation id.
  const opId = useAttempt(form);
  const titleText = t(...words.title);
  const contentText = t('متن پاسخ', 'Reply text', 'نص الرد');
  // The trimmed copies serve both the check for missing fields and the save, so a title of spaces
  // counts as missing. The fields keep the raw text; trimming that would swallow a space typed
  // between two words.
  const title = form.title.trim();
  const content = form.content.trim();
  return (
    <FormSheet
      missing={[!title && titleText, !content && contentText]}
      save={async (signal) => {
        // The label is optional and is not among the missing fields. A blank one is sent as null,
        // not as an empty string.
        const category = form.category.trim() || null;
        // An undefined `reply` is passed on as it is, which tells a new answer from an edited one.
        // A throw from here rejects the promise that FormSheet gets from `save`.
        return dataOrThrow(await saveReply(reply, { title, content, category }, { opId, signal }));
      }}
      title={
        reply
          ? t('ویرایش متن آماده', 'Edit canned reply', 'تعديل الرد الجاهز')
          : t('متن آماده‌ی جدید', 'New canned reply', 'رد جاهز جديد')
      }
    >
      <AppTextField label={titleText} onChanged={(value) => setForm({ ...form, title: value })} value={form.title} />
      <AppTextField
        helperText={t(
          'مثلاً «پرداخت» یا «پیامک» — برای پیدا کردن سریع‌تر',
          'e.g. “Payment” or “SMS” — to find it faster',
          'مثل «الدفع» أو «الرسائل» — للعثور عليه أسرع',
        )}
        label={t('برچسب (اختیاری)', 'Label (optional)', 'وسم (اختياري)')}
        onChanged={(value) => setForm({ ...form, category: value })}
        value={form.category}
      />
      <AppTextField
        label={contentText}
        maxLines={8}
        minLines={4}
        onChanged={(value) => setForm({ ...form, content: value })}
        ref={field}
        value={form.content}
      />
      <div>
        <h3 className="pb-8 text-label text-text-secondary">{t('درج متغیر', 'Insert variable', 'إدراج متغير')}</h3>
        <div className="flex flex-wrap gap-8">
          {placeholders.map((placeholder) => (
            <ChoiceChip
              key={placeholder}
              label={placeholder}
              onPress={() => insertText(field.current!, placeholder)}
              selected={false}
            />
          ))}
        </div>
      </div>
    </FormSheet>
  );
}
