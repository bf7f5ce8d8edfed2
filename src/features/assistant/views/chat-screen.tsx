// The chat with the assistant.
import { useAtom, useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isAssistantOffProvider, renewAssistantStatus } from '#core/live/assistant-status.ts';
import { readClarify, readDraft, readReadings } from '#core/model/assistant-cards.ts';
import { openingQuestion } from '#core/model/assistant-questions.ts';
import { dayNumber } from '#core/model/day-number.ts';
import type { EntityRef } from '#core/model/entity-ref.ts';
import { timeOfDay } from '#core/model/jalali.ts';
import { stripMarkdown } from '#core/model/search-text.ts';
import { hideBalanceProvider } from '#core/money/index.ts';
import { pushRoute, useOrder, usePage } from '#core/navigation/index.ts';
import { onlineProvider } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { type ChatMessage, chatSessionsProvider } from '#core/state/chat-sessions.ts';
import { useTexts } from '#core/state/language.ts';
import { useDayText } from '#core/state/today.ts';
import { type ChatPlace, ChatScroller } from '#core/ui/chat/chat-scroller.tsx';
import { Composer, RoundButton } from '#core/ui/chat/composer.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { say } from '#core/ui/messages/say.tsx';
import { EmptyStateView, OfflineDataNotice } from '#core/ui/messages/state-panels.tsx';
import type { ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { walk } from '../logic/introduction.ts';
import { asidesProvider, ask, type Extras, runningProvider, stopAnswer } from '../store/answers.ts';
import {
  activeSessionIdProvider,
  type Conversation,
  changeMessages,
  messagesProvider,
  nameOfMessage,
  newConversation,
  type Subject,
  subjectOf,
  writtenProvider,
} from '../store/conversations.ts';
import { firstConversation, takeQuestion } from '../store/opening.ts';
import { noticeSeenProvider, walkDoneProvider } from '../store/preferences.ts';
import { stopReading, voiceProvider } from '../store/voice.ts';
import { ConversationsPanel, offerDeletion } from './conversations-panel.tsx';
import { showMemory } from './memory-sheet.tsx';
import { Answer, AssistantSays, noAnswerText, Question, RunningAnswer } from './messages.tsx';
import { Chip, NextQuestions } from './next-questions.tsx';
import { useProposalWords } from './proposal-card.tsx';
import { useAnswerWords } from './use-answer-words.ts';
import { showVoices } from './voice-sheet.tsx';
import { Welcome } from './welcome.tsx';

/**
 * Shows one conversation with its composer, or the list of conversations in its place. ChatScreen
 * holds which conversation is open, and Chat is keyed by its id, so that local state starts afresh
 * with another one. Messages, the running answer and the typed text live in shared atoms: a
 * question goes out through ask, and its answer arrives through those atoms rather than as a
 * result. When a run ends, Chat scrolls to its question and says the answer.
 */
export function ChatScreen() {
  const t = useTexts();
  const { query, extra } = usePage();
  const came = extra as EntityRef | undefined;
  // The function runs at the first render only. What the page is given later doesn't switch the
  // conversation by itself; that takes one of the orders below.
  const [conversation, setConversation] = useState(() => firstConversation(came, query.get('new') === '1'));
  const [showsList, setShowsList] = useState(false);
  const [isHidden, setHidden] = useAtom(hideBalanceProvider);
  const messages = useAtomValue(messagesProvider(conversation.id));
  const canSpeak = useAtomValue(voiceProvider) !== undefined;
  // Only the cleanup matters: reading aloud stops when the screen goes away.
  useEffect(() => stopReading, []);

  // Switching goes through here, because three things belong together: the state, the closed list,
  // and the stored id by which latestConversation finds this one at a later opening.
  const open = (next: Conversation) => {
    setConversation(next);
    setShowsList(false);
    appStore().set(activeSessionIdProvider, next.id);
  };
  // The new conversation is handed to ask directly, since the state set by open is not visible
  // before the next render.
  const begin = (question: string, extras?: Extras, subject?: Subject) => {
    const next = newConversation(subject);
    open(next);
    void ask(next, question, extras);
  };
  // Asks in the conversation that was opened with the page. takeQuestion gives out a question once
  // for each object somebody came with, so a repeated mount doesn't ask again.
  const askFirst = useEffectEvent(() => {
    const question = takeQuestion(came);
    if (question) void ask(conversation, question, { facts: came?.context ?? null });
  });
  useEffect(() => askFirst(), []);
  // An ordered question starts a conversation of its own instead of going into the open one. A
  // blank one does nothing.
  useOrder(['ask'], true, (order) => {
    const question = order.get('ask')?.trim();
    if (question) begin(question);
  });
  // The code picks the opening question, and goes along with the reference as facts. A blank
  // reference becomes null; without a code nothing begins.
  useOrder(['story', 'ref'], true, (order) => {
    const code = order.get('story')?.trim();
    const facts = { code: code ?? '', ref: order.get('ref')?.trim() || null, facts: {} };
    if (code) begin(t(...openingQuestion(code).text), { facts }, { scope: 'notification' });
  });
  // The page begins with it; only one that went on since has something to leave.
  useOrder(['new'], true, () => messages.length > 0 && open(newConversation()));
  // The store is read when the order comes, not at render. With no conversations at all the list
  // stays closed.
  useOrder(['sessions'], true, () => setShowsList(appStore().get(chatSessionsProvider).length > 0));

  const hasBegun = messages.length > 0;
  const actions: readonly ToolbarAction[] = [
    isHidden
      ? {
          icon: 'visibility_off',
          label: t('نمایش مبالغ', 'Show amounts', 'إظهار المبالغ'),
          onPress: () => setHidden(false),
        }
      : {
          icon: 'visibility',
          label: t('پنهان‌کردن مبالغ', 'Hide amounts', 'إخفاء المبالغ'),
          onPress: () => setHidden(true),
        },
    { icon: 'forum', label: t('گفتگوها', 'Conversations', 'المحادثات'), onPress: () => setShowsList(true) },
    {
      icon: 'psychology',
      label: t('چیزهایی که یادم هست', 'What I remember', 'ما أتذكره'),
      onPress: () => void showMemory(),
    },
    ...(canSpeak
      ? [
          {
            icon: 'volume_up' as const,
            label: t('صدای دستیار', 'Assistant voice', 'صوت المساعد'),
            onPress: () => void showVoices(),
          },
        ]
      : []),
    {
      icon: 'fact_check',
      label: t('اطلاعات مالی من', 'My financial info', 'معلوماتي المالية'),
      onPress: () => void pushRoute('/app/financial-facts'),
    },
    ...(hasBegun
      ? ([
          {
            icon: 'add_comment',
            label: t('گفتگوی جدید', 'New conversation', 'محادثة جديدة'),
            onPress: () => open(newConversation()),
          },
          {
            icon: 'delete_sweep',
            label: t('پاک کردن گفتگو', 'Clear conversation', 'مسح المحادثة'),
            onPress: () => {
              offerDeletion(conversation.id);
              open(newConversation());
            },
          },
        ] satisfies ToolbarAction[])
      : []),
  ];
  // While the list is shown Chat is unmounted. Typed words survive that, because they are in an
  // atom; a walk that was under way does not. An empty conversation offers no way back from the
  // list, only choosing one or starting anew.
  return (
    <div className="flex h-full flex-col">
      <PageTopBar
        actions={actions}
        maxVisibleActions={2}
        padded
        title={t('دستیار مالی', 'Money assistant', 'المساعد المالي')}
      />
      {showsList ? (
        <div className="min-h-0 grow overflow-y-auto">
          <ConversationsPanel
            currentId={conversation.id}
            onBack={hasBegun ? () => setShowsList(false) : undefined}
            onChosen={(session) => open({ id: session.id, subject: subjectOf(session) })}
            onNew={() => open(newConversation())}
          />
        </div>
      ) : (
        <Chat conversation={conversation} key={conversation.id} messages={messages} />
      )}
    </div>
  );
}

/** So long after the message before, a message says its time. */
const pause = 3 * 3_600_000;

function Chat({ conversation, messages }: { conversation: Conversation; messages: readonly ChatMessage[] }) {
  const t = useTexts();
  // Only a plain false counts as offline. While the state is still unknown, the person can already
  // ask.
  const isOnline = useAtomValue(onlineProvider) !== false;
  const isOff = useAtomValue(isAssistantOffProvider);
  const running = useAtomValue(runningProvider);
  const asides = useAtomValue(asidesProvider);
  const [text, setText] = useAtom(writtenProvider);
  const [isWalkDone, setWalkDone] = useAtom(walkDoneProvider);
  /** How many answers there were when the walk began: each one leads a step further. */
  const [walkedFrom, setWalkedFrom] = useState<number | null>(null);
  const field = useRef<HTMLTextAreaElement>(null);
  // The run may belong to another conversation that was left while it was being answered. Only one
  // of this conversation shows an answer in progress and a stop button here.
  const ownRun = running?.sessionId === conversation.id ? running : null;
  const newest = messages.at(-1);
  const place = useRef<ChatPlace>(null);
  // Set while an answer is on its way and undefined otherwise; the effect below takes its changes
  // as the beginning and the end of a run.
  const askedNow = ownRun?.questionId;
  // Only the newest message can hold a card that still waits. Once anything follows it, the card
  // no longer counts as open.
  const clarify = newest?.role === 'assistant' ? readClarify(newest.clarify) : null;
  const read = useAnswerWords();
  const inWords = useProposalWords();
  // Says first what the person must respond to: the question of a card, else the prompt of the
  // readings, else the answer without its markdown. A proposal is then said with its headline and
  // details. As an effect event it sees the messages of the latest render, not those from when the
  // question was asked.
  const sayAnswer = useEffectEvent(() => {
    // A run can end without an answer, and then the question is still the newest message.
    if (newest?.role !== 'assistant') return say(noAnswerText(t));
    const asked = clarify?.questions[0]?.label ?? readReadings(newest.intentChoices)?.prompt;
    say(read(asked || stripMarkdown(newest.content)));
    const draft = readDraft(newest.action);
    if (!draft) return;
    const { question, headline, details } = inWords(draft);
    const told = [headline, ...details.map(({ label, value }) => `${label}: ${value}`)];
    say(`${question} ${told.filter(Boolean).join('. ')}`);
  });
  // The cleanup does the work at the end of a run: when the id goes away or changes, it runs with
  // the old id and so knows which question to scroll back to.
  useEffect(() => {
    if (!askedNow) return;
    place.current?.toLatest(true);
    // Once it is answered.
    return () =>
      void requestAnimationFrame(() => {
        // The cleanup also runs when Chat unmounts. The ref is empty by the next frame then, and
        // nothing is scrolled or said.
        if (!place.current) return;
        place.current.readFrom(askedNow);
        sayAnswer();
      });
  }, [askedNow]);

  const send = (question: string) => {
    // Its button goes away. A finger needs no keyboard to come up.
    if (document.activeElement?.matches(':focus-visible')) field.current?.focus();
    // Whoever writes instead of choosing answers the card all the same.
    const reply = clarify && {
      id: clarify.id,
      answers: clarify.questions.map(({ word }) => ({ word, chosen: [], text: question.trim() })),
    };
    // With a card open, the same words go to each of its questions: two questions and the reply
    // "both" make two answers with that text and nothing chosen.
    void ask(conversation, question, reply ? { clarifyReply: reply } : {});
  };

  const answers = messages.filter(({ role }) => role === 'assistant').length;
  // Progress is counted in answers. A walk begun at 2 answers is at walk[0], and at walk[1] once
  // there are 3. Past the end there is no step, and the chat goes on as usual.
  const step = walkedFrom === null ? undefined : walk[answers - walkedFrom];
  // The step that proposes no further question is the last. Reaching it is enough for the walk to
  // be remembered as done.
  const isLastStep = step !== undefined && !step.proposes;
  useEffect(() => {
    if (isLastStep && !isWalkDone) setWalkDone(true);
  }, [isLastStep, isWalkDone, setWalkDone]);

  // Only an empty chat gives way to this notice; messages that are there stay readable offline.
  // The early returns stand below all hooks, because React needs the same hooks in the same order
  // at each render.
  if (messages.length === 0 && !isOnline) {
    return (
      <OfflineDataNotice
        message={t('همین که وصل شدی، بپرس.', 'Ask as soon as you are connected.', 'اسأل حالما تتصل.')}
        title={t('دستیار به اینترنت نیاز دارد', 'The assistant needs the internet', 'يحتاج المساعد إلى الإنترنت')}
      />
    );
  }
  if (messages.length === 0 && isOff) {
    return (
      <EmptyStateView
        actionLabel={t('تلاش مجدد', 'Try again', 'إعادة المحاولة')}
        icon="cloud_off"
        message={t(
          'سرویس هوش مصنوعی روی سرور روشن نیست. کمی بعد دوباره سر بزن.',
          'The AI service isn’t enabled on the server. Check back later.',
          'خدمة الذكاء الاصطناعي غير مفعّلة على الخادم. عاود المحاولة لاحقًا.',
        )}
        onAction={renewAssistantStatus}
        title={t('دستیار فعلاً در دسترس نیست', 'The assistant is off right now', 'المساعد غير متاح حاليًا')}
      />
    );
  }

  // Takes a question back to write it anew: a run in this conversation is stopped, the words
  // return to the field, and the question leaves the conversation.
  const edit = (question: ChatMessage) => {
    if (ownRun) stopAnswer(false);
    setText(question.content);
    void changeMessages(conversation, (held) => {
      const place = held.findIndex(({ id }) => id === question.id);
      // The answer goes along with its question: of question, answer, question, answer, editing
      // the first leaves the last two. A question without an answer goes alone.
      return held.toSpliced(place, held[place + 1]?.role === 'assistant' ? 2 : 1);
    });
    field.current?.focus();
  };

  // Each row carries its neighbours, from which it works out the separator, the question an answer
  // belongs to and the reply that followed it.
  const rows = messages.map((message, index) => ({
    id: nameOfMessage(message, index),
    message,
    before: messages[index - 1],
    next: messages[index + 1],
  }));
  // While a card or a choice of readings waits, no next questions are offered that would lead past
  // it.
  const isAsking = clarify !== null || (newest?.role === 'assistant' && readReadings(newest.intentChoices) !== null);
  const canGoOn = newest?.role === 'assistant' && !ownRun && isOnline && !isAsking;
  const walking = step && !ownRun && (
    <AssistantSays>
      <p>{t(...step.says)}</p>
    </AssistantSays>
  );
  const hint = isOnline
    ? t('از دستیار بپرس…', 'Ask the assistant…', 'اسأل المساعد…')
    : t('برای پرسیدن باید آنلاین باشی', 'You need to be online to ask', 'يجب أن تكون متصلًا بالإنترنت للسؤال');
  // An answer is held back while its own question is being run, and the running one stands under
  // the question instead. Above the composer there is room for one thing: the hint when offline
  // with typed words, then the proposal of the walk, then the next questions.
  return (
    <>
      {conversation.subject?.label && <SubjectChip label={conversation.subject.label} />}
      {messages.length === 0 && !step ? (
        <div className="min-h-0 grow overflow-y-auto">
          <OnceSaid />
          <Welcome onAsk={send} onWalk={() => setWalkedFrom(answers)} subject={conversation.subject} />
        </div>
      ) : (
        <ChatScroller after={walking} ref={place} rows={rows}>
          {({ message, before, next }) => (
            <div className="mx-auto max-w-820 pb-14">
              <Separator before={before} message={message} />
              {message.role === 'user' ? (
                <>
                  <Question
                    conversation={conversation}
                    isOpen={next?.role !== 'assistant' && ownRun?.questionId !== message.id}
                    message={message}
                    onEdit={() => edit(message)}
                  />
                  {ownRun?.questionId === message.id && (
                    <div className="pt-14">
                      <RunningAnswer running={ownRun!} />
                    </div>
                  )}
                </>
              ) : (
                ownRun?.questionId !== before?.id && (
                  <Answer
                    conversation={conversation}
                    isNewest={message === newest && !ownRun}
                    message={message}
                    question={before?.role === 'user' ? before : undefined}
                    reply={next?.role === 'user' ? next : undefined}
                  />
                )
              )}
            </div>
          )}
        </ChatScroller>
      )}
      <Composer
        above={
          !isOnline && text ? (
            // What was typed stands in the place of the hint.
            <p className="px-16 pb-8 text-caption text-text-muted">{hint}</p>
          ) : step?.proposes && !ownRun ? (
            <div className="flex items-center gap-10 pb-8">
              <Chip
                icon="auto_awesome"
                label={t(...step.proposes.text)}
                onPress={() => send(t(...step.proposes!.text))}
              />
              <button
                className="shrink-0 p-8 text-body-small font-bold text-text-muted"
                onClick={() => {
                  // Null ends the walk at once, and the preference remembers it just as if the
                  // last step had been reached.
                  setWalkedFrom(null);
                  setWalkDone(true);
                }}
                type="button"
              >
                {t('رد کردن', 'Skip', 'تخطّي')}
              </button>
            </div>
          ) : (
            canGoOn && (
              <NextQuestions
                onAsk={send}
                proposed={asides.get(newest!.id ?? '')?.followups ?? []}
                subject={conversation.subject}
              />
            )
          )
        }
        hint={hint}
        instead={
          ownRun && <RoundButton icon="stop" label={t('توقف', 'Stop', 'إيقاف')} onPress={() => stopAnswer(false)} />
        }
        isDisabled={!isOnline}
        onChanged={setText}
        onSend={() => {
          // Only sending from the field empties it. Tapped suggestions use send as well, but leave
          // typed words where they are.
          send(text);
          setText('');
        }}
        ref={field}
        value={text}
      />
    </>
  );
}

function SubjectChip({ label }: { label: string }) {
  const t = useTexts();
  return (
    <p className="mx-16 mb-8 flex items-center gap-6 self-start rounded-full bg-primary/10 px-12 py-6 text-caption font-bold text-primary">
      <Icon name="auto_awesome" size={15} />
      <span className="truncate">{t(`درباره‌ی ${label}`, `About ${label}`, `حول ${label}`)}</span>
    </p>
  );
}

/**
 * Stays until it is acknowledged; the preference then keeps it away from later chats too.
 */
function OnceSaid() {
  const t = useTexts();
  const [isSeen, setSeen] = useAtom(noticeSeenProvider);
  if (isSeen) return null;
  return (
    <div className="mx-auto max-w-820 px-16">
      <div className="flex items-center gap-8 rounded-12 bg-info-soft px-12 py-10 text-body-small">
        <Icon className="shrink-0 text-info" name="lock_outline" size={18} />
        <span className="whole-words">
          {t(
            'دستیار بدون تأیید تو چیزی در حساب‌وکتابت ثبت یا عوض نمی‌کند.',
            'The assistant changes none of your records without your OK.',
            'لا يغيّر المساعد شيئًا في سجلاتك دون موافقتك.',
          )}
        </span>
        <button className="shrink-0 p-8 font-bold text-info" onClick={() => setSeen(true)} type="button">
          {t('باشه', 'Got it', 'حسنًا')}
        </button>
      </div>
    </div>
  );
}

function Separator({ message, before }: { message: ChatMessage; before: ChatMessage | undefined }) {
  const t = useTexts();
  const dayText = useDayText();
  const at = message.atMillis;
  // Without a time of its own a message gets no separator.
  if (at === null) return null;
  const earlier = before?.atMillis;
  // The first message counts as a new day, and so does one whose predecessor has no time.
  const isNewDay = !earlier || dayNumber(earlier) !== dayNumber(at);
  // After a message at 14:00, one at 16:59 the same day shows nothing, and one at 17:00 shows its
  // clock. On a new day the day is written instead, however short the gap.
  if (!isNewDay && at - earlier < pause) return null;
  const clock = timeOfDay(at);
  return (
    <div className="flex items-center gap-10 pb-12 text-caption font-semibold text-text-muted">
      <span className="h-1 grow bg-divider" />
      {isNewDay ? dayText(at) : t(clock, clock, clock)}
      <span className="h-1 grow bg-divider" />
    </div>
  );
}
