/*
 * Runs ask against a fake client and an app store that is fresh for each test, and looks at what
 * reaches the client, the toast and the kept sessions. The stream of each test is a generator, and
 * promises resolved by hand hold it, or the sync before it, at the moment under test. Sign-out,
 * unsent changes and replaced cards are covered.
 */
import { atom } from 'jotai';
import { beforeEach, expect, test, vi } from 'vitest';
import { apiClientProvider, HttpClientException } from '#core/network/index.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { appStore, override, renewAppStore, startAppStore } from '#core/state/app-store.ts';
import { chatSessionsProvider } from '#core/state/chat-sessions.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { showToastInTurn } from '#core/ui/messages/toast.tsx';
import { ask, runningProvider } from './answers.ts';
import { newConversation } from './conversations.ts';

/**
 * Mock factories run before the imports, so what they use has to be hoisted with them. The queue
 * atom depends on no other atom: fill changes before the store first reads it, or the store keeps
 * the old list.
 */
const unsent = vi.hoisted(() => ({ changes: [] as object[], send: vi.fn() }));
vi.mock('#core/storage/index.ts', async (original) => ({
  ...(await original<object>()),
  queueProvider: atom(() => unsent.changes),
  syncFresh: unsent.send,
}));
vi.mock('#core/ui/messages/toast.tsx', async (original) => ({
  ...(await original<object>()),
  showToastInTurn: vi.fn(),
}));

/**
 * The answer in one piece, which ask falls back on when a stream ends without words.
 */
const request = vi.fn(async () => ({ status: 200, headers: new Headers(), body: { answer: 'Whole', state: 'ok' } }));

beforeEach(() => {
  vi.stubGlobal('document', { visibilityState: 'visible' });
  vi.clearAllMocks();
  unsent.changes = [];
  startAppStore([
    override(kvStoreProvider, loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage)),
    (store) => store.set(apiClientProvider, { request }),
  ]);
});

// The empty text matters: with nothing said, the code after the failed stream would go on to ask
// for the whole answer.
test.each([['Your salary is'], ['']])(
  'whoever signs out while it says “%s” leaves nothing to the next',
  async (said) => {
    const signedOut = Promise.withResolvers<void>();
    appStore().set(apiClientProvider, {
      request,
      async *stream() {
        yield { event: undefined, data: JSON.stringify({ delta: said }) };
        await signedOut.promise;
        throw new HttpClientException('cancelled', 'the session ended');
      },
    });
    const asked = ask(newConversation(), 'What do I earn?');
    await vi.waitFor(() => expect(appStore().get(runningProvider)?.text).toBe(said));
    // The store is replaced before the stream fails, so the running answer finds itself over when
    // the error arrives.
    renewAppStore();
    signedOut.resolve();
    await asked;
    expect(request).not.toHaveBeenCalled();
    expect(showToastInTurn).not.toHaveBeenCalled();
  },
);

test('a question waits until the server knows what was recorded before it', async () => {
  const sent = Promise.withResolvers<void>();
  unsent.changes = [{ entity: 'transaction' }];
  unsent.send.mockReturnValue(sent.promise);
  const stream = vi.fn(async function* () {
    yield { event: 'done', data: '{}' };
  });
  appStore().set(apiClientProvider, { request, stream });
  const asked = ask(newConversation(), 'What did I spend?');
  // The sync has begun but is still pending, so the stream must not have been opened yet.
  await vi.waitFor(() => expect(unsent.send).toHaveBeenCalled());
  expect(stream).not.toHaveBeenCalled();
  sent.resolve();
  await asked;
  expect(stream).toHaveBeenCalledOnce();
});

// The number counts questions after the first. A corrected card hands "cheese 180" on to the new
// card, so only "no" is asked; a declined one has no successor, so "cheese 180" is asked by itself
// as well.
test.each([
  ['{"action":{"type":"create_transaction","payload":{}}}', 'corrected', 1],
  ['{}', 'declined', 2],
])('a card that gives way to %s is called %s', async (end, note, questions) => {
  const conversation = newConversation();
  const answers = [
    { answer: 'Ready', action: { type: 'create_transaction', payload: {} }, next: 'cheese 180' },
    { answer: 'All right', ...JSON.parse(end), replaces: 'first' },
    { answer: 'Ready, too' },
  ];
  const asked: unknown[] = [];
  appStore().set(apiClientProvider, {
    request,
    async *stream(_: string, body: { question: string }) {
      asked.push(body.question);
      const { answer, ...last } = answers[asked.length - 1]!;
      // Only the first answer is named "first", the turn that the second one replaces.
      yield { event: 'meta', data: JSON.stringify({ turnId: asked.length === 1 ? 'first' : 'later' }) };
      yield { event: undefined, data: JSON.stringify({ delta: answer }) };
      yield { event: 'done', data: JSON.stringify(last) };
    },
  });
  await ask(conversation, 'bread 60 and cheese 180');
  await ask(conversation, 'no');
  // ask does not await the question that follows by itself, hence the waiting.
  await vi.waitFor(() => expect(asked).toHaveLength(1 + questions));
  expect(appStore().get(chatSessionsProvider)[0]!.messages[1]!.note).toBe(note);
});
