// What other versions of the app, and damage, may have left in the preferences, and what becomes of it.
import { type Atom, createStore, type WritableAtom } from 'jotai';
import { afterEach, expect, test } from 'vitest';
import { KeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { type ChatSession, chatSessionsProvider } from './chat-sessions.ts';
import {
  assistantVoicePrefsProvider,
  smsAutoCaptureProvider,
  smsMatchDismissedProvider,
  smsOsNotifyProvider,
  smsTransferWindowProvider,
  trendRangeDaysProvider,
} from './choices.ts';
import { declinedSuggestions } from './declined-suggestions.ts';
import { json, kvStoreProvider, rereadPreferencesProvider } from './preferences.ts';
import { restingAdvice } from './resting-advice.ts';
import { cardInteractionStoreProvider, storySeenProvider } from './seen-cards.ts';
import { todaySnoozeProvider } from './today-snooze.ts';

const day = 86_400_000;
/**
 * Without an offset the text is read as local time, so the next midnight is half a day later in
 * whatever zone the test runs.
 */
const noon = Date.parse('2026-03-21T12:00');

/**
 * Starts the app's state over the given raw preferences. Writes to the storage underneath go
 * nowhere, so what a test reads back comes from the memory of the returned preferences.
 */
function open(kept: Record<string, string | number | boolean> = {}) {
  const preferences = new KeyValueStore(new Map(Object.entries(kept)), {
    setItem() {},
    removeItem() {},
  } as unknown as Storage);
  const store = createStore();
  store.set(kvStoreProvider, preferences);
  // A key that is absent gives null instead of a parse error.
  const jsonOf = (key: string) => JSON.parse(preferences.getString(key) ?? 'null');
  return { store, preferences, jsonOf };
}

// The phone object is shared by all tests here, so a fixed time left in it would carry over into
// the next one.
afterEach(() => {
  phone.now = undefined;
});

const chat = (...sessions: unknown[]) => JSON.stringify(sessions);

// Each row names a raw value under a key and what its atom then gives. Of the damaged snoozes only
// "due:1=5" has both a name and a whole number. The declined ids lose the empty entry but are not
// trimmed, so " b" keeps its space.
test.each<[string, Atom<unknown>, string, string | number, unknown]>([
  ['a range that is not offered', trendRangeDaysProvider, 'daraei.trendRangeDays', 14, 7],
  ['the whole history', trendRangeDaysProvider, 'daraei.trendRangeDays', 3650, 3650],
  ['a range stored as a text', trendRangeDaysProvider, 'daraei.trendRangeDays', '30', 7],
  ['a window that is not offered', smsTransferWindowProvider, 'sms.transferWindowMin', '20', 10],
  ['a window', smsTransferWindowProvider, 'sms.transferWindowMin', '30', 30],
  ['a flag that is neither, on by default', smsOsNotifyProvider, 'sms.osNotify', '', true],
  ['a flag turned off', smsOsNotifyProvider, 'sms.osNotify', '0', false],
  ['a flag that is neither, off by default', smsAutoCaptureProvider, 'sms.autoCapture.v2', 'true', false],
  ['no voice', assistantVoicePrefsProvider, 'assistant.voice.id', '', { voiceId: null, autoPlay: false }],
  ['declined ids', declinedSuggestions('x'), 'gap.declined.x', 'a,, b', new Set(['a', ' b'])],
  ['damaged snoozes', todaySnoozeProvider, 'today.snooze', 'due:1=5;=6;x=soon;y', new Map([['due:1', 5]])],
  ['dismissed matches', smsMatchDismissedProvider, 'aghsat.smsMatchDismissed', '["a",2]', new Set(['a', '2'])],
  ['dismissed matches that are no list', smsMatchDismissedProvider, 'aghsat.smsMatchDismissed', '{}', new Set()],
  ['a conversation that is none', chatSessionsProvider, 'assistant.chat.sessions', chat({ id: 5 }, 5), []],
])('%s', (_, provider, key, kept, value) => {
  expect(open({ [key]: kept }).store.get(provider)).toEqual(value);
});

test('a number in the place of a document counts as no document', () => {
  const { preferences } = open({ 'services.layout': 5 });
  // The codec gives undefined both for an absent text and for a failed read, and prefAtom then
  // takes its default.
  expect(json((value) => value).read(preferences, 'services.layout')).toBeUndefined();
});

test('what is written reads the same after a restart', () => {
  const choices: [unknown, unknown][] = [
    [smsOsNotifyProvider, false],
    [smsTransferWindowProvider, 60],
    [smsMatchDismissedProvider, new Set(['a'])],
    [assistantVoicePrefsProvider, { voiceId: 'sara', autoPlay: true }],
  ];
  const { store, preferences } = open();
  for (const [provider, value] of choices) store.set(provider as WritableAtom<unknown, [unknown], void>, value);
  // The first store would answer with the choice it remembers. A new one over the same preferences
  // has no choice yet, so each value must come back through its codec.
  const again = createStore();
  again.set(kvStoreProvider, preferences);
  for (const [provider, value] of choices) expect(again.get(provider as Atom<unknown>)).toEqual(value);
});

test('what was written past the atoms shows once they read again', async () => {
  const { store, preferences } = open();
  store.set(smsTransferWindowProvider, 60);
  await preferences.setString('sms.transferWindowMin', '30');
  // Until this runs, the choice of 60 hides the stored text. It raises the count of reads, the
  // choice no longer matches that count, and the atom reads 30 from the preferences.
  store.set(rereadPreferencesProvider);
  expect(store.get(smsTransferWindowProvider)).toBe(30);
});

test('a card is hidden until midnight, and snoozes that ran out go', () => {
  phone.now = noon;
  const { store } = open({ 'today.snooze': `old=${noon - 1};other=${noon + 1}` });
  store.set(todaySnoozeProvider, 'due');
  // Spread into a list so that the order counts too: the snooze that ended a millisecond ago is
  // gone, the one still running keeps its place, and the new one ends at midnight, twelve hours
  // after noon.
  expect([...store.get(todaySnoozeProvider)]).toEqual([
    ['other', noon + 1],
    ['due', noon + day / 2],
  ]);
});

test('a full collection loses what ranks lowest; stories are forgotten after a month', () => {
  phone.now = noon;
  // The cards rank from 1 to 300 by when they were last shown, which fills the collection to its
  // limit.
  const cards = Object.fromEntries(Array.from({ length: 300 }, (_, index) => [`card${index}`, { s: index + 1, n: 1 }]));
  const { store, jsonOf } = open({
    'helpful.interaction': JSON.stringify({ ...cards, bad: 3 }),
    'varnuStories.seen': JSON.stringify({ old: noon - 31 * day, recent: noon - 29 * day, odd: 2.5 }),
  });
  // Nothing is held under this name, so the change starts from undefined, which spreads to no
  // members. The new card makes 301, and card0 with rank 1 falls out. The entry "bad" was dropped
  // on reading because it is no document.
  store.set(cardInteractionStoreProvider, 'new', (card) => ({ ...card, lastShown: noon }));
  const held = store.get(cardInteractionStoreProvider);
  expect([held.size, held.has('card0'), held.has('card1'), held.has('bad')]).toEqual([300, false, true, false]);
  // Members without a value become undefined, which JSON leaves out, so only the short name of the
  // last showing is stored.
  expect(jsonOf('helpful.interaction').new).toEqual({ s: noon });
  // The limit is 30 days: 31 days ago is too old and 29 is not. A time of 2.5 is no whole number
  // and is dropped as well.
  expect([...store.get(storySeenProvider).keys()]).toEqual(['recent']);
});

test('conversations keep the cards of their answers, newest first, and an empty one is dropped', () => {
  const answer = {
    role: 'assistant',
    content: 'بله',
    advice: { family: 'debt', plan: [1] },
    visuals: [{ kind: 'bar' }, 1],
  };
  const { store, jsonOf, preferences } = open({
    'assistant.chat.sessions': chat(
      { id: 'old', updatedAtMillis: 5, messages: [{ content: 'سلام', sources: [] }] },
      { id: 'new', updatedAtMillis: 9, messages: [answer] },
    ),
  });
  const sessions = store.get(chatSessionsProvider);
  expect(sessions.map(({ id }) => id)).toEqual(['new', 'old']);
  // A stored message that names no role is read as the user's, and the missing flag as false.
  expect(sessions[1]!.messages[0]).toMatchObject({ role: 'user', sources: [], noModel: false });
  // The older conversation loses its messages and is put first; only the newer one may reach the
  // preferences.
  store.set(chatSessionsProvider, [{ ...sessions[1]!, messages: [] }, sessions[0]!] satisfies ChatSession[]);
  // The answer comes back whole except for the visual that was the bare number 1.
  expect(jsonOf('assistant.chat.sessions')).toEqual([
    expect.objectContaining({ id: 'new', messages: [{ ...answer, visuals: [{ kind: 'bar' }] }] }),
  ]);
  // An empty list removes the key instead of storing an empty JSON list.
  store.set(chatSessionsProvider, []);
  expect(preferences.keys()).not.toContain('assistant.chat.sessions');
});

test('the third advice of a class that is waved away lets the class rest for a week', () => {
  phone.now = noon;
  // The class "useful" starts at one, so the first set makes two and nothing rests yet. The second
  // makes three, which stores the end of the rest and turns the count back to 0, as 3 % 3.
  const { store, preferences } = open({ 'helpful.restRule': 'critical=2;useful=1;;=5;x' });
  const useful = restingAdvice('useful');
  store.set(useful);
  expect(store.get(useful)).toBe(false);
  store.set(useful);
  // Writing the counts again also clears away the damaged entries, while "critical" keeps its two
  // and does not rest.
  expect(preferences.getString('helpful.restRule')).toBe('critical=2;useful=0');
  expect(preferences.getString('helpful.restRule.until.useful')).toBe(String(noon + 7 * day));
  expect([store.get(useful), store.get(restingAdvice('critical'))]).toEqual([true, false]);
});
