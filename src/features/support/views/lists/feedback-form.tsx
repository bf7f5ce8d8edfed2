// A word about the app. It is a draft like a ticket's: neither a reload nor a tap beside the sheet loses it.
import { useAtomValue } from 'jotai';
import { feedbackCategories } from '#core/model/support/ticket.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { changeDraft, draftProvider, dropDraft, nameToSend, newFeedback } from '../../store/drafts.ts';
import { sendFeedback } from '../../store/new-conversation.ts';
import { categoryLook } from '../texts.ts';

/** Closes with the id of the conversation that it began. */
export function FeedbackForm() {
  // Each field writes straight into the draft named `newFeedback` and shows what is stored there,
  // so the form has no state of its own.
  const t = useTexts();
  const draft = useAtomValue(draftProvider(newFeedback));
  // A draft with no category, or with one that feedback does not offer, counts as a suggestion. So
  // one chip is selected from the start.
  const category = feedbackCategories.find((known) => known === draft.category) ?? 'suggestion';
  // Trimmed only for checking and sending. The fields show the untrimmed draft, or else a space
  // typed at the end would vanish before the next word.
  const subject = draft.subject.trim();
  const content = draft.body.trim();
  const subjectText = t('موضوع', 'Subject', 'الموضوع');
  const detailsText = t('توضیحات', 'Details', 'التفاصيل');
  // `missing` gets the label of each empty field and `false` for a filled one.
  return (
    <FormSheet
      missing={[!subject && subjectText, !content && detailsText]}
      save={async (signal) => {
        const feedback = { id: nameToSend(newFeedback), category, subject, content };
        // A failed answer throws here, so the draft is not dropped and the person's words are
        // still there for another try.
        const { id } = dataOrThrow(await sendFeedback(feedback, signal));
        // Only after success, so the next feedback begins with an empty form.
        dropDraft(newFeedback);
        // `giveFeedback` receives this id from the sheet and opens the conversation with it.
        return id;
      }}
      saveLabel={t('فرستادن', 'Send', 'إرسال')}
      title={t('ثبت بازخورد', 'Submit feedback', 'إرسال الملاحظات')}
    >
      <div className="flex flex-wrap gap-8">
        {feedbackCategories.map((offered) => (
          <ChoiceChip
            key={offered}
            {...categoryLook(offered, t)}
            onPress={() => changeDraft(newFeedback, { category: offered })}
            selected={category === offered}
          />
        ))}
      </div>
      <AppTextField
        label={subjectText}
        onChanged={(value) => changeDraft(newFeedback, { subject: value })}
        value={draft.subject}
      />
      <AppTextField
        label={detailsText}
        maxLines={8}
        minLines={5}
        onChanged={(value) => changeDraft(newFeedback, { body: value })}
        value={draft.body}
      />
    </FormSheet>
  );
}
