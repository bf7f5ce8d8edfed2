// The messages of a conversation. The person speaks on the right, the assistant answers on the left, in every language.
import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { readAdvice, type Step } from '#core/model/assistant-advice.ts';
import { readClarify, readLinks, readReadings, readVisuals } from '#core/model/assistant-cards.ts';
import { coverAmounts } from '#core/model/cover-amounts.ts';
import { timeOfDay } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import { stripMarkdown } from '#core/model/search-text.ts';
import { hideBalanceProvider, useServerText } from '#core/money/index.ts';
import type { ChatMessage } from '#core/state/chat-sessions.ts';
import { useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showShareCardSheet } from '#core/ui/messages/share-card-sheet.tsx';
import { copyText } from '#core/ui/messages/sharing.ts';
import { namesOfSources } from '../logic/sources.ts';
import { asidesProvider, ask, askAgain, failuresProvider, type Running } from '../store/answers.ts';
import { type Conversation, changeMessage } from '../store/conversations.ts';
import { rate, ratingsProvider } from '../store/feedback.ts';
import { noteTexts } from '../store/proposals.ts';
import { AdviceCard } from './advice-card.tsx';
import { AnswerText } from './answer-text.tsx';
import { ClarifyView, ReadingsView } from './choice-cards.tsx';
import { DoneNote } from './done-note.tsx';
import { openLink } from './open-link.ts';
import { Progress } from './progress.tsx';
import { ProposalCard } from './proposal-card.tsx';
import { ReadAloudButton, SpeakingIndicator } from './read-aloud.tsx';
import { SmallAction } from './small-action.tsx';
import { VisualCard } from './visual-card.tsx';
import { askWhatWasWrong } from './wrong-answer-sheet.tsx';

/** Its sides are those of the screen, whatever way one reads; what stands inside follows the language. */
const Side = ({ isOwn, children }: { isOwn: boolean; children: ReactNode }) => (
  <div className={`flex flex-col gap-6 ${isOwn ? 'items-end rtl:items-start' : 'items-stretch'}`}>{children}</div>
);

interface QuestionProps {
  conversation: Conversation;
  message: ChatMessage;
  /** Nothing answers it, and nothing is on its way. */
  isOpen: boolean;
  onEdit: () => void;
}

/**
 * The fallback for an open question when no particular reason was recorded for it.
 */
export const noAnswerText = (t: Texts) =>
  t('این سؤال هنوز جوابی ندارد.', 'This question has no answer yet.', 'لا جواب لهذا السؤال بعد.');

/**
 * Shows what the person wrote and, while the question is open, a strip with the reason and a
 * retry. The retry hands the existing message to askAgain instead of sending its text as a new
 * question.
 */
export function Question({ conversation, message, isOpen, onEdit }: QuestionProps) {
  const t = useTexts();
  // Failures are kept by message id, outside the message itself. When there is none for this id,
  // the strip falls back to noAnswerText.
  const failure = useAtomValue(failuresProvider).get(message.id ?? '');
  const { content, atMillis } = message;
  // Amounts the person typed are covered as well while balances are hidden. This touches the
  // display alone; the message keeps its content, and a retry passes it on uncovered.
  const isHidden = useAtomValue(hideBalanceProvider);
  return (
    <Side isOwn>
      <p
        className="max-w-[86%] rounded-20 rounded-br-8 bg-primary-deep px-16 py-10 leading-[1.7] wrap-anywhere whitespace-pre-wrap text-on-primary select-text"
        dir="auto"
      >
        {isHidden ? coverAmounts(content) : content}
      </p>
      <div className="flex items-center gap-4 text-caption text-text-muted">
        {atMillis !== null && <Clock at={atMillis} />}
        <SmallAction icon="edit" label={t('ویرایش سؤال', 'Edit question', 'تعديل السؤال')} onPress={onEdit} />
      </div>
      {isOpen && (
        <div className="flex flex-wrap items-center gap-8 self-stretch rounded-16 bg-danger-soft px-14 py-10 text-body-small">
          <span className="grow">{failure ?? noAnswerText(t)}</span>
          <SmallAction
            icon="refresh"
            label={t('تلاش مجدد', 'Try again', 'إعادة المحاولة')}
            onPress={() => void askAgain(conversation, message)}
            showsLabel
          />
        </div>
      )}
    </Side>
  );
}

function Clock({ at }: { at: number }) {
  const t = useTexts();
  // t wants one text for each language, and the time reads the same in all three.
  const clock = timeOfDay(at);
  return t(clock, clock, clock);
}

/**
 * The time is null wherever no finished message stands behind the bubble, and is then left out.
 * The fixed direction keeps icon, name and time in this order from the left in right-to-left
 * languages too, in line with the assistant's side.
 */
function Name({ at }: { at: number | null }) {
  const t = useTexts();
  return (
    <div className="flex items-center gap-8 text-caption" dir="ltr">
      <span className="grid size-26 place-items-center rounded-full bg-primary text-on-primary">
        <Icon name="auto_awesome" size={15} />
      </span>
      <b>{t('دستیار مالی', 'Money assistant', 'المساعد المالي')}</b>
      {at !== null && (
        <span className="text-text-muted">
          <Clock at={at} />
        </span>
      )}
    </div>
  );
}

const Bubble = ({ children }: { children: ReactNode }) => (
  <div className="flex flex-col gap-8 rounded-20 rounded-tl-8 border border-divider bg-surface px-16 py-12 leading-[1.8] select-text">
    {children}
  </div>
);

/**
 * Uses the same side, name and bubble as a finished answer, with the progress where the text will
 * stand.
 */
export const RunningAnswer = ({ running }: { running: Running }) => (
  <Side isOwn={false}>
    <Name at={null} />
    <Bubble>
      <Progress running={running} />
    </Bubble>
  </Side>
);

/**
 * The assistant's frame for content that is no ChatMessage, so no sources, cards or actions follow
 * it.
 */
export const AssistantSays = ({ children }: { children: ReactNode }) => (
  <Side isOwn={false}>
    <Name at={null} />
    <Bubble>{children}</Bubble>
  </Side>
);

interface AnswerProps {
  conversation: Conversation;
  message: ChatMessage;
  /**
   * What this message answers. Where it is undefined, telling a fact on the advice card does not
   * ask again.
   */
  question: ChatMessage | undefined;
  /** What the person wrote next. */
  reply: ChatMessage | undefined;
  /** Only the newest answer may still ask back. */
  isNewest: boolean;
}

/** What became of a card that asked back. Whoever wrote something else instead may have left its question open. */
function repliedNote(t: Texts, { clarify, intentChoices }: ChatMessage, reply: string | undefined): string | null {
  // Nothing was written after the card, so nothing has become of it yet.
  if (reply === undefined) return null;
  const asked = readClarify(clarify)?.questions;
  // Each question needs at least one of its option labels somewhere in the reply. With the options
  // Cash or Card and Today or Yesterday, the reply "Cash, Today" passes, while "Cash" alone does
  // not and goes on to the test for readings.
  if (asked?.every(({ options }) => options.some(({ label }) => reply.includes(label))))
    return t('جوابت را فرستادم', 'Answer sent', 'تم إرسال جوابك');
  // A reading has to match the whole reply. A longer sentence that merely contains the label
  // counts as something else the person wrote, and gets no note.
  const isChosen = readReadings(intentChoices)?.options.some(({ label }) => label === reply);
  return isChosen ? t('انتخابت را فرستادم', 'Your pick was sent', 'تم إرسال اختيارك') : null;
}

/**
 * Builds an answer from the parts its message carries. Advice takes the place of the text bubble,
 * and so does a card that still asks back; visuals, links, a proposal and notes follow below. The
 * parts are read from the message on each render, and only the steps already taken are held here.
 */
export function Answer({ conversation, message, question, reply, isNewest }: AnswerProps) {
  const t = useTexts();
  const { content, visuals: charts, action, note } = message;
  // Numbers of the advice steps already acted on. They live in this component and are forgotten
  // when it unmounts.
  const [taken, setTaken] = useState<readonly number[]>([]);
  // Links are not part of the message but are held beside it under its id. Where there are none,
  // readLinks supplies the value, so the code below can use the list without a check.
  const links = useAtomValue(asidesProvider).get(message.id ?? '')?.links ?? readLinks(undefined);
  const visuals = readVisuals(charts);
  const advice = readAdvice(message.advice);
  // On an older answer this and the readings are null. Its card then gives way to the plain text,
  // and repliedNote tells what became of the question.
  const clarify = isNewest ? readClarify(message.clarify) : null;
  const readings = isNewest ? readReadings(message.intentChoices) : null;
  // A note stored on the message goes before one worked out from the reply.
  const done = noteTexts(note) ?? repliedNote(t, message, reply?.content);
  // It asks, or did: there is nothing to copy and nothing to judge.
  const asksBack = message.clarify !== null || message.intentChoices !== null;
  // Carries out the action of a step and then marks the step as taken. A step without an action,
  // or a link that could not be opened, returns early and stays unmarked. Asking and drafting are
  // not awaited, so those steps are marked at once, whatever comes of the request.
  const take = (step: Step) => {
    const { action: chosen } = step;
    if (!chosen) return;
    if (chosen.kind === 'link' && !openLink(chosen.route)) return;
    if (chosen.kind === 'ask') void ask(conversation, chosen.question);
    // The draft becomes the action of this same message, so the ProposalCard below shows it and
    // still asks for a yes. The note is cleared with it, because one from an earlier decision
    // would otherwise stand under the new proposal. The message must have an id at this point.
    if (chosen.kind === 'draft')
      void changeMessage(conversation, message.id!, { action: { ...chosen.draft }, note: null });
    setTaken((before) => [...before, step.number]);
  };
  return (
    <Side isOwn={false}>
      <Name at={message.atMillis} />
      {advice ? (
        <AdviceCard
          advice={advice}
          onStep={take}
          onTold={() => question && void askAgain(conversation, question)}
          taken={taken}
        />
      ) : (
        !clarify &&
        !readings && (
          <Bubble>
            <AnswerText
              chartLabels={visuals.flatMap(({ points }) => points.map(({ label }) => label))}
              text={content}
            />
          </Bubble>
        )
      )}
      {visuals.map((visual) => (
        <VisualCard key={`${visual.kind} ${visual.title}`} visual={visual} />
      ))}
      {links.length > 0 && (
        <div className="flex flex-wrap gap-8">
          {links.map(({ title, route }) => (
            <LinkChip key={route} onPress={() => openLink(route)} title={title} />
          ))}
        </div>
      )}
      {action && <ProposalCard conversation={conversation} message={message} />}
      {clarify && (
        <ClarifyView
          card={clarify}
          key={clarify.id}
          onAnswer={(clarifyReply, sentence) => void ask(conversation, sentence, { clarifyReply })}
        />
      )}
      {readings && (
        <ReadingsView
          card={readings}
          key={readings.id}
          onChoose={(choiceReply, sentence) => void ask(conversation, sentence, { choiceReply })}
        />
      )}
      {done && <DoneNote text={done} />}
      <SpeakingIndicator messageId={message.id} />
      {!asksBack && <Sources message={message} />}
      {!asksBack && <Actions isAdvice={advice !== null} message={message} question={question?.content ?? ''} />}
    </Side>
  );
}

/**
 * The title goes through the reader for server text before it is shown; where the press leads is
 * up to the caller.
 */
function LinkChip({ title, onPress }: { title: string; onPress: () => void }) {
  const read = useServerText();
  return (
    <button
      className="flex min-h-40 items-center gap-6 rounded-12 bg-primary/10 px-12 text-body-small font-bold text-primary"
      onClick={onPress}
      type="button"
    >
      <Icon name="open_in_new" size={16} />
      {read(title)}
    </button>
  );
}

/** What the answer rests on: nothing is said where that was not told. */
function Sources({ message: { sources, noModel } }: { message: ChatMessage }) {
  const t = useTexts();
  // The fallback serves the names only. The checks below look at sources itself, because a missing
  // list shows nothing while an empty one says that no data was checked.
  const names = namesOfSources(sources ?? []);
  // The row hides itself when no chip is drawn. The chip for checked data needs noModel and a
  // source besides 'explain_feature': that one alone does not bring it up, but together with any
  // other it does.
  return (
    <div className="flex flex-wrap gap-6 empty:hidden">
      {names.map((name) => (
        <StatusChip icon="dataset" key={name[1]} label={t(...name)} variant="info" />
      ))}
      {sources?.length === 0 && (
        <StatusChip icon="help_outline" label={t('بدون بررسیِ داده‌ها', 'No data was checked', 'لم تُراجَع أي بيانات')} />
      )}
      {noModel && sources?.some((name) => name !== 'explain_feature') && (
        <StatusChip icon="fact_check" label={t('با بررسی داده‌ها', 'From your data', 'بمراجعة بياناتك')} />
      )}
    </div>
  );
}

interface ActionsProps {
  message: ChatMessage;
  /**
   * Goes along with a rating and becomes the title of the shared image.
   */
  question: string;
  /** Its card asks by itself whether it helped. */
  isAdvice: boolean;
}

/**
 * What can be done with an answer that does not ask back. Once a rating is known for the message,
 * a line of thanks takes the place of the thumbs, so these buttons cannot rate it a second time.
 */
function Actions({ message, question, isAdvice }: ActionsProps) {
  const t = useTexts();
  const read = useServerText();
  const rating = useAtomValue(ratingsProvider).get(message.id ?? '');
  // Copying and the image both start from this text without markup, not from the content as it
  // came.
  const plain = stripMarkdown(message.content);
  // The value is 1 for good and -1 for wrong, and its sign later picks the words of thanks. The
  // sheet that asks what was wrong is handed over as a callback, so when it opens is up to rate.
  const give = (value: 1 | -1) => void rate(message, question, value, askWhatWasWrong);
  // The text goes along in two forms, with amounts and with them covered. The title has only one
  // form and is therefore covered in either case; without a question the assistant's name stands
  // there.
  const share = () =>
    showShareCardSheet({
      fileName: 'varnu-assistant.png',
      title: coverAmounts(question) || t('دستیار مالی', 'Money assistant', 'المساعد المالي'),
      textWithAmounts: plain,
      textWithoutAmounts: coverAmounts(plain),
    });
  return (
    <div className="-mx-8 flex flex-wrap items-center">
      <SmallAction
        icon="content_copy"
        label={t('کپی', 'Copy', 'نسخ')}
        onPress={() => void copyText(read(plain), t('متن کپی شد', 'Copied', 'تم النسخ'))}
        showsLabel
      />
      <SmallAction icon="share" label={t('ذخیره به‌صورت تصویر', 'Save as image', 'حفظ كصورة')} onPress={share} />
      <ReadAloudButton message={message} />
      {rating === undefined ? (
        <>
          {!isAdvice && (
            <SmallAction
              icon="thumb_up"
              label={t('پاسخ خوب بود', 'Good answer', 'إجابة جيدة')}
              onPress={() => give(1)}
            />
          )}
          <SmallAction
            icon="thumb_down"
            label={t('پاسخ مشکل داشت', 'Something was wrong', 'هناك مشكلة')}
            onPress={() => give(-1)}
          />
        </>
      ) : (
        <span className="px-8 text-caption text-text-muted">
          {rating > 0
            ? t('ممنون از بازخوردت', 'Thanks for the feedback', 'شكرًا على ملاحظتك')
            : t('بازخوردت ثبت شد', 'Feedback recorded', 'تم تسجيل ملاحظتك')}
        </span>
      )}
    </div>
  );
}
