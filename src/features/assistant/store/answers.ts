// Asks the assistant and takes its answer in, whatever page is open. An answer belongs to its question: what arrives for
// one that has ended, or whose conversation is gone, is dropped.
import { atom, type PrimitiveAtom } from 'jotai';
import { type AnswerEnd, readEnd } from '#core/model/assistant-answer.ts';
import { type AnswerLink, readDraft, readLinks } from '#core/model/assistant-cards.ts';
import { entityRefBody, type FactBundle, factBundleBody } from '#core/model/entity-ref.ts';
import { docOf, textOf, textOrNull } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { stripMarkdown } from '#core/model/search-text.ts';
import { serverTextProvider } from '#core/money/index.ts';
import { currentPageProvider, goToRoute } from '#core/navigation/index.ts';
import { apiClientProvider, post } from '#core/network/index.ts';
import { showNotification } from '#core/platform/notifications.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { type ChatMessage, chatSessionsProvider } from '#core/state/chat-sessions.ts';
import { tr } from '#core/state/language.ts';
import { queueProvider, syncFresh, whenRead } from '#core/storage/index.ts';
import { showToastInTurn } from '#core/ui/messages/toast.tsx';
import { readEvent } from '../logic/events.ts';
import { activeSessionIdProvider, type Conversation, changeMessages, message, subjectOf } from './conversations.ts';
import { readByItself } from './voice.ts';

const chatRoute = '/app/assistant/chat';

/** What goes along with a question: the story that it is about, or the reply to a card. */
export interface Extras {
  readonly facts?: FactBundle | null;
  readonly clarifyReply?: Doc;
  readonly choiceReply?: Doc;
}

export interface Running {
  readonly sessionId: string;
  readonly questionId: string;
  readonly startedAt: number;
  readonly text: string;
  /** What it looks at now, and looked at before. */
  readonly working: string | null;
  readonly steps: readonly string[];
  readonly hasChart: boolean;
}

const running = atom<Running | null>(null);
export const runningProvider = atom((get) => get(running));

const failures = atom<ReadonlyMap<string, string>>(new Map());
/** Why questions have no answer, by their ids. No such text is kept: it would be sent along as something that was said. */
export const failuresProvider = atom((get) => get(failures));

/** What was said beside an answer in this run, by its id. */
interface Aside {
  readonly links: readonly AnswerLink[];
  readonly followups: readonly string[];
}
const asides = atom<ReadonlyMap<string, Aside>>(new Map());
export const asidesProvider = atom((get) => get(asides));

/** With what each question was asked, for whoever asks it again. */
const asked = new Map<string, Extras>();

let stopRunning: ((isWanted: boolean) => void) | undefined;

/** Ends the running answer. What it has said already stays, unless the person does not want to hear it. */
export const stopAnswer = (isWanted = true) => stopRunning?.(isWanted);

export async function ask(conversation: Conversation, question: string, extras: Extras = {}) {
  const text = question.trim();
  if (!text) return;
  stopAnswer();
  const own = message('user', text);
  asked.set(own.id!, extras);
  await answer(conversation, own, () => {
    changeMessages(conversation, (messages) => [...messages, own]);
    appStore().set(activeSessionIdProvider, conversation.id);
  });
}

/** A question that has no answer is asked again, where it stands. */
export async function askAgain(conversation: Conversation, question: ChatMessage) {
  stopAnswer();
  await answer(conversation, question);
}

const mostSaid = 14;
/** For so long a question waits for what the server does not know yet. */
const patienceWithSync = 3000;

function bodyOf({ id, subject }: Conversation, question: ChatMessage): Doc {
  const session = appStore()
    .get(chatSessionsProvider)
    .find((held) => held.id === id);
  const messages = session?.messages ?? [];
  const place = messages.findIndex((held) => held.id === question.id);
  const before = place < 0 ? messages : messages.slice(0, place);
  const { facts, clarifyReply, choiceReply } = asked.get(question.id!) ?? {};
  const about = subjectOf(session) ?? subject;
  const saved = before.flatMap(({ turnId, savedId }) => (turnId && savedId ? [{ turnId, id: savedId }] : []));
  return {
    question: question.content,
    messages: before.slice(-mostSaid).map(({ role, content }) => ({ role, content })),
    sessionId: id,
    ...(saved.length > 0 && { saved: saved.slice(-mostSaid) }),
    ...(about && { context: entityRefBody(about) }),
    ...(facts && { storyContext: factBundleBody(facts) }),
    ...(clarifyReply && { clarifyReply }),
    ...(choiceReply && { choiceReply }),
  };
}

const isAllSent = () => appStore().get(queueProvider)?.length === 0;

/** "How much did I spend?" right after an expense that the server has not heard of would be answered wrongly. */
async function sendWhatWaits() {
  const sending = whenRead(queueProvider).then(async () => isAllSent() || syncFresh());
  await Promise.race([sending, new Promise((resolve) => setTimeout(resolve, patienceWithSync))]);
}

/** @param show puts the question on the screen */
async function answer(conversation: Conversation, question: ChatMessage, show = () => {}) {
  const store = appStore();
  const client = store.get(apiClientProvider);
  const ending = new AbortController();
  const send = () =>
    client.stream('/assistant/chat/stream', bodyOf(conversation, question), {
      signal: ending.signal,
      timeoutMs: 90_000,
    });
  // Before the page has its hands full with the question.
  const sent = isAllSent() ? send() : undefined;
  show();
  let state: Running = {
    sessionId: conversation.id,
    questionId: question.id!,
    startedAt: now(),
    text: '',
    working: null,
    steps: [],
    hasChart: false,
  };
  let turnId: string | null = null;
  let hasEnded = false;
  /** Also when somebody else has signed in since. */
  const isOver = () => hasEnded || store !== appStore();
  let isDrawn = true;
  const draw = () => {
    isDrawn = true;
    if (!isOver()) store.set(running, state);
  };
  /** Many pieces come in a second: after the first words, the screen takes them once a frame. */
  const take = (change: Partial<Running>) => {
    const isFirst = state.text === '' && change.text;
    state = { ...state, ...change };
    if (isFirst) return draw();
    if (isDrawn) setTimeout(draw, 16);
    isDrawn = false;
  };

  async function finish(end: Partial<AnswerEnd>, failure?: string) {
    if (isOver()) return;
    hasEnded = true;
    stopRunning = undefined;
    const text = state.text.trim();
    const next = text ? await keep(conversation, question, { text, turnId, end }) : null;
    if (!text && failure) note(failures, question.id!, failure);
    store.set(running, null);
    if (text && !ending.signal.aborted) tellWhenAway(text);
    if (next && store === appStore()) void ask(conversation, next);
  }

  forget(failures, question.id!);
  store.set(running, state);
  stopRunning = (isWanted) => {
    ending.abort();
    if (!isWanted) state = { ...state, text: '' };
    void finish({});
  };
  if (!sent) await sendWhatWaits();
  try {
    for await (const piece of sent ?? send()) {
      if (isOver()) return;
      const event = readEvent(piece);
      if (event?.kind === 'named') turnId = event.turnId;
      if (event?.kind === 'words') take({ text: state.text + event.text });
      if (event?.kind === 'working') {
        const steps =
          state.working && !state.steps.includes(state.working) ? [...state.steps, state.working] : state.steps;
        take({ working: event.label, steps, hasChart: state.hasChart || event.hasChart });
      }
      if (event?.kind === 'end') return await finish(event.end, nothingCame());
      if (event?.kind === 'refused') break;
    }
  } catch {
    // What arrived is an answer; nothing at all is asked for once more, in one piece.
  }
  if (isOver()) return;
  if (state.text.trim()) return finish({});
  const whole = await askWhole(bodyOf(conversation, question), ending.signal);
  if (isOver()) return;
  if (whole.failure !== undefined) return finish({}, whole.failure);
  turnId = whole.turnId;
  state = { ...state, text: whole.text };
  await finish(whole.end, nothingCame());
}

const nothingCame = () =>
  tr('چیزی برنگشت؛ یک‌بار دیگر بپرس.', 'Nothing came back. Ask me once more.', 'لم يصل شيء؛ اسألني مرة أخرى.');

interface Whole {
  readonly text: string;
  readonly turnId: string | null;
  readonly end: AnswerEnd;
  readonly failure?: string;
}

async function askWhole(body: Doc, signal: AbortSignal): Promise<Whole> {
  const given = await post(docOf, '/assistant/chat', body, { signal, timeoutMs: 90_000 });
  const { answer: text, state, turnId } = given.ok ? given.value : {};
  const whole = { text: textOf(text), turnId: textOrNull(turnId), end: readEnd(given.ok ? given.value : {}) };
  if (given.ok && state === 'ok') return whole;
  const failure =
    whole.text ||
    tr(
      'نتوانستم به دستیار وصل شوم؛ اینترنتت را چک کن و دوباره بزن.',
      'I couldn’t reach the assistant. Check your connection and try again.',
      'لم أستطع الوصول إلى المساعد؛ تحقّق من اتصالك وجرّب مرة أخرى.',
    );
  return { ...whole, failure };
}

interface Said {
  readonly text: string;
  readonly turnId: string | null;
  readonly end: Partial<AnswerEnd>;
}

/** What becomes of a card that the person does not want: nothing was deleted, or nothing saved. */
export const noteOfDeclined = ({ action }: ChatMessage) =>
  readDraft(action)?.type.startsWith('delete_') ? 'kept' : 'declined';

/**
 * The answer goes right behind its question, in the place of an earlier one.
 * @returns what was told beside a card that the person has just withdrawn: it comes next
 */
async function keep(
  conversation: Conversation,
  question: ChatMessage,
  { text, turnId, end }: Said,
): Promise<string | null> {
  const {
    tools = null,
    noModel = false,
    visuals = [],
    action = null,
    next = null,
    clarify = null,
    intentChoices = null,
  } = end;
  const own = message('assistant', text, {
    sources: tools,
    noModel,
    visuals,
    action,
    next,
    clarify,
    intentChoices,
    advice: end.advice ?? null,
    turnId,
  });
  note(asides, own.id!, { links: readLinks(end.links), followups: end.followups ?? [] });
  const isThere = appStore()
    .get(chatSessionsProvider)
    .some(({ id, messages }) => id === conversation.id && messages.some((held) => held.id === question.id));
  if (!isThere) return null;
  if (isChatInSight()) readByItself(own.id!, text);
  const isWithdrawn =
    Boolean(end.replaces) && !action && !clarify && !intentChoices && readLinks(end.links).length === 0;
  let waiting: string | null = null;
  await changeMessages(conversation, (messages) => {
    const place = messages.findIndex((held) => held.id === question.id) + 1;
    const isAnswered = messages[place]?.role === 'assistant';
    const isCorrected = (held: ChatMessage) => end.replaces && held.turnId === end.replaces && held.action;
    // Of two cards for one payment both would be saved.
    const others = messages.map((held) =>
      isCorrected(held)
        ? { ...held, action: null, next: null, note: isWithdrawn ? noteOfDeclined(held) : 'corrected' }
        : held,
    );
    // What was told beside it still waits.
    waiting = own.next ?? messages.find(isCorrected)?.next ?? null;
    return others.toSpliced(place, isAnswered ? 1 : 0, { ...own, next: isWithdrawn ? null : waiting });
  });
  return isWithdrawn ? waiting : null;
}

const note = <T>(kept: PrimitiveAtom<ReadonlyMap<string, T>>, id: string, value: T) =>
  appStore().set(kept, (held) => new Map(held).set(id, value));

const forget = <T>(kept: PrimitiveAtom<ReadonlyMap<string, T>>, id: string) =>
  appStore().set(kept, (held) => new Map([...held].filter(([key]) => key !== id)));

const isChatInSight = () =>
  document.visibilityState === 'visible' && appStore().get(currentPageProvider)?.path === chatRoute;

/** Whoever went on meanwhile hears that the answer is there. */
function tellWhenAway(text: string) {
  if (isChatInSight()) return;
  const title = tr('جوابِ دستیار آماده است', 'Your answer is ready', 'إجابة المساعد جاهزة');
  // By whole letters: half an emoji is none.
  const letters = [...appStore().get(serverTextProvider)(stripMarkdown(text)).replace(/\s+/g, ' ')];
  const body = letters.length > 120 ? `${letters.slice(0, 120).join('')}…` : letters.join('');
  const isShown =
    document.visibilityState !== 'visible' &&
    showNotification({ id: 'assistant.answer', kind: 'assistant.answer', title, body, link: chatRoute });
  if (!isShown) {
    showToastInTurn({ kind: 'info', icon: 'auto_awesome', title, subtitle: body, onPress: () => goToRoute(chatRoute) });
  }
}
