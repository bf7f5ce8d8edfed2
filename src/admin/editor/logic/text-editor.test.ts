/*
 * Runs TextEditor against a server that is only a map, with fake timers, so that the pauses before
 * a save pass at once. The editor reaches that server through `notes`, and three switches make it
 * slow, unreachable, or unable to tell that a save arrived. What a device keeps lies in maps of
 * its own; a new store over the same map stands for a restart of the app. All of this is shared
 * between the tests and set back before each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { withEdit } from '#core/model/edits.ts';
import { byServer, record, textOr, written } from '#core/model/record.ts';
import type { ApiResult } from '#core/network/index.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { TextEditor, type Written } from './text-editor.ts';

/**
 * One field of each kind that matters when versions meet: of two titles only one can stand, two
 * texts can be joined, and the state is the server's alone.
 */
const Note = record('Note', {
  id: textOr(''),
  title: textOr(''),
  text: written(textOr('')),
  state: byServer(textOr('draft')),
});
type Note = ReturnType<typeof Note.read>;

const stored = new Map<string, string>();
/**
 * Each call reads the map into a new store, as a start of the app does. The cast is needed because
 * only the parts of Storage that are used here exist.
 */
const openStore = (kept = stored) =>
  loadKeyValueStore({
    // A getter, since the number has to follow the map as it changes.
    get length() {
      return kept.size;
    },
    key: (index: number) => [...kept.keys()][index]!,
    // Storage answers null for a missing key, where a map gives undefined.
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => void kept.set(key, value),
    removeItem: (key: string) => void kept.delete(key),
  } as unknown as Storage);

/** What the server has, and the saves that it has not answered yet. */
const server = new Map<string, Note>();
/**
 * Calling one of these lets the answer of that save arrive.
 */
let waiting: (() => void)[] = [];
let isSlow = false;
/**
 * Only the answer is held back. By then the save has already changed the server, as it would over
 * a slow line.
 */
const answer = <T>(value: T) =>
  new Promise<ApiResult<T>>((resolve) => {
    const tell = () => resolve({ ok: true, value });
    isSlow ? waiting.push(tell) : tell();
  });
let isOffline = false;
/** Saves arrive, and nobody learns it. */
let isDeaf = false;
/**
 * Also the answer of a deaf server, so the editor cannot tell a save that got lost from one that
 * arrived.
 */
const offline = { ok: false, error: { kind: 'network' } } as const;
const notes: Written<Note> = {
  record: Note,
  // A title alone is not enough, and the first test relies on that.
  hasContent: ({ title, text }) => title !== '' && text !== '',
  isOut: ({ state }) => state === 'out',
  load: async (id) => (isOffline ? offline : { ok: true, value: server.get(id)! }),
  // `saved` is the version that the writer's changes started from; without it the text is meant as
  // a new one. A new text that the server already has is answered with what is there, unchanged,
  // so sending it twice makes no second one.
  async save(saved, draft) {
    if (isOffline) return offline;
    const now = server.get(draft.id);
    if (saved && !now) return { ok: false, error: { kind: 'notFound' } };
    const edit = { ...Note.body(draft), before: saved && Note.body(saved) };
    const { state, disputed } =
      now && saved
        ? withEdit(Note, now, edit, (held, fields) => Note.read({ ...held, ...fields }))
        : { state: now ?? { ...draft, state: 'draft' }, disputed: [] };
    // The refusal brings the server's own values of the disputed fields, so the editor can show
    // what the colleague wants.
    const present = Object.fromEntries(disputed.map((name) => [name, now![name as keyof Note]]));
    // One disputed field stops the whole save; the fields that nobody disputes are not stored,
    // either.
    if (disputed.length > 0) return { ok: false, error: { kind: 'server', status: 409, present } };
    server.set(draft.id, state);
    return isDeaf ? offline : answer(state);
  },
  table: 'note',
  backups: 'note',
};
/**
 * Serves as the step given to `act` and, called by itself, as something that a colleague does
 * without the editor knowing.
 */
const publish = (id: string) => {
  server.set(id, { ...server.get(id)!, state: 'out' });
  return answer(server.get(id)!);
};

beforeEach(() => {
  vi.useFakeTimers();
  [isSlow, isOffline, isDeaf, waiting] = [false, false, false, []];
  stored.clear();
  server.clear();
});
afterEach(() => vi.useRealTimers());

// Five seconds with a title alone send nothing; once there is a text, 2.5 seconds are enough.
test('a text is made once and saved in pauses, and what goes out has the last word in it', async () => {
  const editor = new TextEditor(notes, openStore());
  editor.edit({ title: 'Pause' });
  await vi.advanceTimersByTimeAsync(5000);
  expect(server.size).toBe(0);
  editor.edit({ text: 'until the 12th' });
  await vi.advanceTimersByTimeAsync(2500);
  expect([...server.values()]).toMatchObject([{ text: 'until the 12th' }]);

  // The date is put right while the save before is still under way.
  isSlow = true;
  editor.edit({ text: 'until the 19th' });
  void editor.save();
  editor.edit({ text: 'until the 26th' });
  // Not awaited yet: the save before it is still waiting for its answer, which is let through two
  // lines further down. Awaiting here would never end.
  const isSaved = editor.saveAll();
  isSlow = false;
  waiting[0]!();
  // The 26th was typed after the save of the 19th had begun, so a true here has to mean the later
  // words, too.
  expect(await isSaved).toBe(true);
  await editor.act(publish);
  expect([...server.values()]).toMatchObject([{ text: 'until the 26th', state: 'out' }]);
});

test('what people read changes only when the writer says so', async () => {
  server.set('a', Note.read({ id: 'a', title: 'Pause', text: 'On Thursday', state: 'out' }));
  const editor = new TextEditor(notes, openStore(), 'a');
  // Lets the answer of the load arrive; there is no text to change before that.
  await vi.advanceTimersByTimeAsync(0);
  editor.edit({ text: '' });
  await vi.advanceTimersByTimeAsync(10_000);
  expect(server.get('a')!.text).toBe('On Thursday');
  // Taken back although the text was deleted, which stays as it is being written.
  await editor.act(async (id) => answer({ ...server.get(id)!, state: 'draft' }));
  expect([editor.state.isOut, editor.state.draft.text]).toEqual([false, '']);
});

test('a colleague’s change of something else is kept', async () => {
  server.set('a', Note.read({ id: 'a', title: 'Pause', text: 'On Thursday' }));
  const editor = new TextEditor(
    { ...notes, save: async (_saved, draft) => answer({ ...draft, title: 'Break' }) },
    openStore(),
    'a',
  );
  await vi.advanceTimersByTimeAsync(0);
  editor.edit({ text: 'On Friday' });
  await editor.saveAll();
  expect(editor.state.draft).toMatchObject({ title: 'Break', text: 'On Friday' });
  expect(editor.state.hasChanges).toBe(false);
});

/**
 * Comes back once the text is loaded, so that a test can write at once.
 */
const opened = async (id: string, store = openStore()) => {
  const editor = new TextEditor(notes, store, id);
  await vi.advanceTimersByTimeAsync(0);
  return editor;
};
/** A device of its own; each call starts the app there anew. */
const deviceOf = () => {
  // Lives as long as the returned function, so what was kept outlasts each store that is opened
  // over it.
  const own = new Map<string, string>();
  return () => openStore(own);
};
/**
 * Three paragraphs, so that changes can fall on the same one or on different ones.
 */
const original = 'Monday\n\nTuesday\n\nWednesday';

test('two people write the same text without a network, and each word of both is there', async () => {
  server.set('a', Note.read({ id: 'a', title: 'Pause', text: original }));
  const devices = [deviceOf(), deviceOf()] as const;
  // Both load before the network goes, so both versions begin with the same original.
  const [ada, ben] = [await opened('a', devices[0]()), await opened('a', devices[1]())];
  isOffline = true;
  ada.edit({ text: 'Monday with Ada\n\nTuesday with Ada\n\nWednesday' });
  ben.edit({ text: 'Monday\n\nTuesday with Ben\n\nWednesday\n\nThursday with Ben' });
  await vi.advanceTimersByTimeAsync(10_000);
  isOffline = false;
  // Ada's text goes first and meets no other. Ben's then meets hers: Monday is changed by her
  // alone and Thursday added by him alone, so each stands once, while Tuesday was changed by both
  // and stands twice, the server's version first.
  await TextEditor.sendKept(notes, devices[0]());
  const [sent] = await TextEditor.sendKept(notes, devices[1]());
  expect(server.get('a')!.text).toBe(
    'Monday with Ada\n\nTuesday with Ada\n\nTuesday with Ben\n\nWednesday\n\nThursday with Ben',
  );
  expect(sent!.state.isDoubled).toBe(true);
  // What has reached the server is no longer offered as something left over.
  expect((await opened('a', devices[1]())).state.backup).toBeUndefined();
});

test('a title that a colleague changed, too, is replaced only by somebody who was told', async () => {
  server.set('a', Note.read({ id: 'a', title: 'Pause', text: original }));
  const device = deviceOf();
  const editor = await opened('a', device());
  // Changed after the editor has loaded, so the title began as "Pause", is "Break" here and
  // "Holiday" there.
  server.set('a', { ...server.get('a')!, title: 'Holiday' });
  editor.edit({ title: 'Break' });
  await vi.advanceTimersByTimeAsync(2500);
  // Nobody disputes the text, yet it has to wait as well: the server still has the original below.
  editor.edit({ text: 'Friday' });
  await vi.advanceTimersByTimeAsync(10_000);
  expect(editor.state).toMatchObject({ undecided: ['title'], record: { title: 'Holiday' }, draft: { title: 'Break' } });
  // A restart does not decide it, either.
  expect(await TextEditor.sendKept(notes, device())).toEqual([]);
  expect(server.get('a')).toMatchObject({ title: 'Holiday', text: original });
  // Gives up the own title only. The text that was waiting then goes out by itself.
  editor.decide('theirs');
  await vi.advanceTimersByTimeAsync(2500);
  expect(server.get('a')).toMatchObject({ title: 'Holiday', text: 'Friday' });
});

test('what people read gets both versions only once the writer has seen them', async () => {
  server.set('a', Note.read({ id: 'a', title: 'Pause', text: original, state: 'out' }));
  const device = deviceOf();
  // This editor is left without a save. Its words are found again by the next one, as both use the
  // same device.
  (await opened('a', device())).edit({ text: 'Monday, mine' });
  server.set('a', { ...server.get('a')!, text: 'Monday, theirs' });
  const later = await opened('a', device());
  later.restore();
  // Ten seconds would be plenty for a draft to save itself. This text is out, so it waits for
  // saveAll, although the joined version already stands in the editor.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(server.get('a')!.text).toBe('Monday, theirs');
  expect(later.state).toMatchObject({ isDoubled: true, draft: { text: 'Monday, theirs\n\nMonday, mine' } });
  await later.saveAll();
  expect(server.get('a')!.text).toBe('Monday, theirs\n\nMonday, mine');
});

test('each new text that was left without a network has its own place, and is sent once there is one', async () => {
  const device = deviceOf();
  isOffline = true;
  // Complete, but there is no network to send it.
  new TextEditor(notes, device()).edit({ title: 'First', text: 'one' });
  await vi.advanceTimersByTimeAsync(10_000);
  new TextEditor(notes, device()).edit({ title: 'Half' });
  await vi.advanceTimersByTimeAsync(10_000);
  // One store for all that follows, so the editors and sendKept see the same kept texts.
  const store = device();
  const next = new TextEditor(notes, store);
  // Of the two that were left, the one written last is offered.
  expect(next.state.backup?.title).toBe('Half');
  // Restoring "Half" must not cost the words of "Third", which has to be kept in a place of its
  // own.
  next.edit({ title: 'Third', text: 'three' });
  next.restore();
  expect(next.state.draft.title).toBe('Half');
  isOffline = false;
  await TextEditor.sendKept(notes, store);
  // "Half" has no text yet and stays behind. Sorted, because the order of sending does not matter
  // here.
  expect([...server.values()].map(({ title }) => title).sort()).toEqual(['First', 'Third']);
  next.edit({ text: 'two' });
  await vi.advanceTimersByTimeAsync(2500);
  expect(server.size).toBe(3);
  expect(new TextEditor(notes, store).state.backup).toBeUndefined();
});

// The server has the 12th, but the editor only saw a network error. When it tries again, the
// server may answer with the old words, which must not replace the 19th. The list of one also
// shows that no second text was made.
test('a first save whose answer was lost takes nothing back', async () => {
  const editor = new TextEditor(notes, openStore());
  isDeaf = true;
  editor.edit({ title: 'Pause', text: 'until the 12th' });
  await vi.advanceTimersByTimeAsync(2500);
  isDeaf = false;
  editor.edit({ text: 'until the 19th' });
  await editor.saveAll();
  expect([...server.values()]).toMatchObject([{ text: 'until the 19th' }]);
});

test('what somebody wrote in a text that was deleted meanwhile can be saved as a new one', async () => {
  server.set('a', Note.read({ id: 'a', title: 'Pause', text: original }));
  const editor = await opened('a');
  editor.edit({ text: 'All my words' });
  server.clear();
  // The first attempt has to fail and say why; only the second, made by somebody who could read
  // that, makes a new text.
  expect(await editor.save()).toBe(false);
  expect(editor.state.saveError?.kind).toBe('notFound');
  expect(await editor.save()).toBe(true);
  expect([...server.values()]).toMatchObject([{ title: 'Pause', text: 'All my words' }]);
});

test('a text that nobody is changing follows what a colleague writes', async () => {
  server.set('a', Note.read({ id: 'a', title: 'Pause', text: 'On Thursday' }));
  const editor = await opened('a');
  // Written straight into the map, so the editor learns of it only by asking.
  server.set('a', { ...server.get('a')!, text: 'On Friday' });
  await editor.follow();
  expect(editor.state).toMatchObject({ hasChanges: false, draft: { text: 'On Friday' } });
});

test('what an earlier version of the app kept is still offered', async () => {
  server.set('a', Note.read({ id: 'a', title: 'Pause', text: 'One\n\nTwo, corrected' }));
  // The inner JSON is the draft alone, without the facts that are kept beside it today. KeptTexts
  // parses only once, so the outer layer is the one that the store takes off.
  const old = (draft: object) => JSON.stringify(JSON.stringify(Note.toJson(Note.read(draft))));
  // The shared name for new texts of that time, while the draft has an id of its own.
  stored.set('varnu.kvnote.new', old({ id: 'n', title: 'New', text: 'Half' }));
  stored.set('varnu.kvnote.a', old({ id: 'a', title: 'Pause', text: 'One\n\nTwo\n\nThree' }));
  expect(new TextEditor(notes, openStore()).state.backup).toMatchObject({ id: 'n', text: 'Half' });
  const editor = await opened('a');
  editor.restore();
  // Nothing was kept about how this text began, so nobody can tell which paragraph is the older
  // one. What is equal stands once, and where they differ both stay, the server's first.
  expect(editor.state.draft.text).toBe('One\n\nTwo, corrected\n\nTwo\n\nThree');
});

test('once a colleague has brought it out, half a sentence no longer saves itself', async () => {
  server.set('n', Note.read({ id: 'n', title: 'Loans', text: 'Whole.', state: 'draft' }));
  const editor = new TextEditor(notes, openStore(), 'n');
  await vi.advanceTimersByTimeAsync(0);
  editor.edit({ text: 'Whole. Half a' });
  // Comes before any pause has passed, so the half sentence has not been sent when the text goes
  // out; `follow` then tells the editor.
  await publish('n');
  await editor.follow();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(server.get('n')!.text).toBe('Whole.');
  // The words are not lost by this: they stay in the draft as changes that wait for the writer.
  expect(editor.state).toMatchObject({ isOut: true, hasChanges: true, draft: { text: 'Whole. Half a' } });
});
