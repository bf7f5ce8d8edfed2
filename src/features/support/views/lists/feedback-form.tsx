import { feedbackCategories, type TicketCategory } from '#core/model/support/ticket.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { sendFeedback } from '../../store/new-conversation.ts';
import { categoryLook } from '../texts.ts';

/** Closes with the id of the conversation that it began. */
export function FeedbackForm() {
  const t = useTexts();
  const [form, setForm] = useFormState({ category: 'suggestion' as TicketCategory, subject: '', content: '' });
  const id = useAttempt(form);
  const subject = form.subject.trim();
  const content = form.content.trim();
  const subjectText = t('موضوع', 'Subject', 'الموضوع');
  const detailsText = t('توضیحات', 'Details', 'التفاصيل');
  return (
    <FormSheet
      missing={[!subject && subjectText, !content && detailsText]}
      save={async (signal) =>
        dataOrThrow(await sendFeedback({ id, category: form.category, subject, content }, signal)).id
      }
      saveLabel={t('فرستادن', 'Send', 'إرسال')}
      title={t('ثبت بازخورد', 'Submit feedback', 'إرسال الملاحظات')}
    >
      <div className="flex flex-wrap gap-8">
        {feedbackCategories.map((category) => (
          <ChoiceChip
            key={category}
            {...categoryLook(category, t)}
            onPress={() => setForm({ ...form, category })}
            selected={form.category === category}
          />
        ))}
      </div>
      <AppTextField
        label={subjectText}
        onChanged={(value) => setForm({ ...form, subject: value })}
        value={form.subject}
      />
      <AppTextField
        label={detailsText}
        maxLines={8}
        minLines={5}
        onChanged={(value) => setForm({ ...form, content: value })}
        value={form.content}
      />
    </FormSheet>
  );
}
