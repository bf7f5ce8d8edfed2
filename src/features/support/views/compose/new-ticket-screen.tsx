// Writes to the support team about something new.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { TicketCategory, TicketPriority } from '#core/model/support/ticket.ts';
import { goToRoute, popRoute, pushRoute } from '#core/navigation/index.ts';
import { haptic } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { TitleField } from '#core/ui/editor/title-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { changeDraft, draftProvider, dropDraft, nameToSend, newTicket } from '../../store/drafts.ts';
import { sendTicket } from '../../store/new-conversation.ts';
import { filesToSend } from '../../store/sending.ts';
import { categoryLook, newTicketText, priorityText } from '../texts.ts';
import { PriorityBadge } from '../thread/ticket-strip.tsx';
import { AnswersCard } from './answers-card.tsx';
import { WritingPage, WritingTips } from './writing.tsx';

/**
 * Counted after trimming, in code points.
 */
const shortestSubject = 3;

/**
 * The text lives in the store under newTicket, where the fields here, the writing page and the
 * answers card all find it. This component itself holds only whether sending was tried and whether
 * it is under way.
 */
export function NewTicketScreen() {
  const t = useTexts();
  const draft = useAtomValue(draftProvider(newTicket));
  // Keeps the errors away until the first try to send; from then on they follow the text as it is
  // typed.
  const [wasTried, setTried] = useState(false);
  const [isBusy, setBusy] = useState(false);
  // The trimmed texts are for checking, sending and the preview. The field gets draft.subject as
  // it stands, or a blank typed between two words would vanish at once.
  const subject = draft.subject.trim();
  const content = draft.body.trim();
  // Array.from splits by code points, so an emoji made of two UTF-16 units counts once. ' ab ' is
  // trimmed to two characters and is too short; 'abc' passes.
  const isTooShort = Array.from(subject).length < shortestSubject;

  // Works with the draft of the render in which it was pressed. What is typed during the wait
  // reaches only the store, which is why the store is asked again before the draft is dropped.
  const submit = async () => {
    setTried(true);
    // Comes after setTried, so that a refused press also shows what is missing.
    if (isTooShort || !content) return haptic('heavy');
    setBusy(true);
    const { category, priority } = draft;
    // The id is kept in the ticket so that it can be compared with the draft's sentAs after the
    // answer. Photos that were taken out of the text are not sent along.
    const ticket = { id: nameToSend(newTicket), category, priority, subject, content, files: filesToSend(draft) };
    const answer = await sendTicket(ticket);
    setBusy(false);
    // A failure leaves before the draft is dropped, so the text is still there for another try.
    if (!answer.ok) return showErrorToast(answer.error);
    // Words that were added while it was on its way stay.
    if (appStore().get(draftProvider(newTicket)).sentAs === ticket.id) dropDraft(newTicket);
    // Without this the emptied draft would count as a failed try, and both fields would show their
    // errors.
    setTried(false);
    haptic('medium');
    showToast({
      kind: 'success',
      title: t(
        'تیکتت ثبت شد؛ به‌زودی جواب می‌دهیم',
        'Your ticket is in — we’ll reply soon',
        'تم تسجيل تذكرتك — سنرد قريبًا',
      ),
    });
    goToRoute(`/app/conversation/${answer.value.id}`);
  };
  // Ends the form without a ticket when a guide answer was enough. The draft is dropped, but this
  // closure still holds it as it was rendered, and that is what undo puts back.
  const closeSolved = () => {
    dropDraft(newTicket);
    showUndoMessage({
      text: t('چه خوب! تیکت لازم نشد', 'Great — no ticket needed', 'رائع — لا حاجة لتذكرة'),
      icon: 'check_circle',
      tone: 'success',
      // The draft is restored before the page opens, so the form finds its text at the first
      // render.
      onAction() {
        changeDraft(newTicket, draft);
        void pushRoute('/app/support/new');
      },
    });
    popRoute();
  };
  const subjectText = t('موضوع تیکت', 'Ticket subject', 'موضوع التذكرة');
  const look = categoryLook(draft.category, t);
  return (
    <WritingPage
      after={<WritingTips isTicket />}
      before={(toText) => (
        <>
          <TitleField
            error={
              wasTried && isTooShort
                ? t(
                    'موضوع را کمی کامل‌تر بنویس',
                    'Make the subject a little more descriptive',
                    'اكتب الموضوع بشكل أوضح قليلًا',
                  )
                : undefined
            }
            hint={subjectText}
            onChanged={(value) => changeDraft(newTicket, { subject: value })}
            onDone={toText}
            value={draft.subject}
          />
          <AnswersCard onSolved={closeSolved} />
          <div>
            <h2 className="pb-8 text-label text-text-secondary">{t('موضوع کلی', 'Category', 'الفئة')}</h2>
            <div className="flex flex-wrap gap-8">
              {TicketCategory.map((category) => (
                <ChoiceChip
                  key={category}
                  {...categoryLook(category, t)}
                  onPress={() => changeDraft(newTicket, { category })}
                  selected={draft.category === category}
                />
              ))}
            </div>
          </div>
          <div>
            <h2 className="pb-8 text-label text-text-secondary">{t('اولویت', 'Priority', 'الأولوية')}</h2>
            <SegmentedFilter
              onChanged={(priority) => changeDraft(newTicket, { priority })}
              segments={TicketPriority.map((key) => ({ key, label: priorityText(key, t) }))}
              selectedKey={draft.priority}
            />
          </div>
        </>
      )}
      draft={newTicket}
      error={wasTried && !content ? t('متن تیکت خالی است', 'The ticket text is empty', 'نص التذكرة فارغ') : undefined}
      hint={t(
        'چه شده؟ هر چه دقیق‌تر بنویسی، زودتر درست می‌شود…',
        'What happened? The more detail, the faster we can fix it…',
        'ماذا حدث؟ كلما زادت التفاصيل أسرعنا في الحل…',
      )}
      previewBefore={
        <>
          <p className="flex items-center gap-8 text-caption text-text-secondary">
            <Icon name={look.icon} size={16} />
            {look.label}
            <PriorityBadge priority={draft.priority} />
          </p>
          <h2 className={`text-title font-bold ${subject ? '' : 'text-text-muted'}`} dir="auto">
            {subject || subjectText}
          </h2>
        </>
      }
      submit={{
        icon: 'send',
        label: t('ثبت تیکت', 'Submit', 'إرسال'),
        isBusy,
        // The promise is dropped on purpose: submit shows a refused answer itself, and isBusy
        // tells the button about the wait.
        run: () => void submit(),
      }}
      title={newTicketText(t)}
    />
  );
}
