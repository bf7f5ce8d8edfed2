import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { record, textOr } from '#core/model/record.ts';
import type { ApiResult } from '#core/network/index.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { TextEditor, type Written } from './text-editor.ts';

const Note = record('Note', { id: textOr(''), title: textOr(''), text: textOr(''), state: textOr('draft') });
type Note = ReturnType<typeof Note.read>;

const stored = new Map<string, string>();
const openStore = () =>
  loadKeyValueStore({
    get length() {
      return stored.size;
    },
    key: (index: number) => [...stored.keys()][index]!,
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => void stored.set(key, value),
    removeItem: (key: string) => void stored.delete(key),
  } as unknown as Storage);

/** What the server has, and the saves that it has not answered yet. */
const server = new Map<string, Note>();
let waiting: (() => void)[] = [];
let isSlow = false;
const answer = <T>(value: T) =>
  new Promise<ApiResult<T>>((resolve) => {
    const tell = () => resolve({ ok: true, value });
    isSlow ? waiting.push(tell) : tell();
  });
let isOffline = false;
const notes: Written<Note> = {
  record: Note,
  hasContent: ({ title, text }) => title !== '' && text !== '',
  isOut: ({ state }) => state === 'out',
  load: async (id) => ({ ok: true, value: server.get(id)! }),
  async save(_saved, draft) {
    if (isOffline) return { ok: false, error: { kind: 'network' } as const };
    server.set(draft.id, { ...draft, state: server.get(draft.id)?.state ?? 'draft' });
    return answer(server.get(draft.id)!);
  },
  backups: 'note',
};
const publish = (id: string) => {
  server.set(id, { ...server.get(id)!, state: 'out' });
  return answer(server.get(id)!);
};

beforeEach(() => {
  vi.useFakeTimers();
  [isSlow, isOffline, waiting] = [false, false, []];
  stored.clear();
  server.clear();
});
afterEach(() => vi.useRealTimers());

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
  const isSaved = editor.saveAll();
  isSlow = false;
  waiting[0]!();
  expect(await isSaved).toBe(true);
  await editor.act(publish);
  expect([...server.values()]).toMatchObject([{ text: 'until the 26th', state: 'out' }]);
});

test('what people read changes only when the writer says so', async () => {
  server.set('a', Note.read({ id: 'a', title: 'Pause', text: 'On Thursday', state: 'out' }));
  const editor = new TextEditor(notes, openStore(), 'a');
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

test('what a colleague changed, too, is replaced only by somebody who was told', async () => {
  server.set('a', Note.read({ id: 'a', title: 'Pause', text: 'On Thursday' }));
  let tries = 0;
  const present = { text: 'On Monday' };
  const save: (typeof notes)['save'] = async (saved, draft) =>
    tries++ === 0 ? { ok: false, error: { kind: 'server', status: 409, present } } : notes.save(saved, draft);
  const editor = new TextEditor({ ...notes, save }, openStore(), 'a');
  await vi.advanceTimersByTimeAsync(0);
  editor.edit({ text: 'On Friday' });
  await vi.advanceTimersByTimeAsync(2500);
  editor.edit({ text: 'On Friday, too' });
  await vi.advanceTimersByTimeAsync(10_000);
  expect([tries, editor.state.saveError]).toMatchObject([1, { present }]);
  await editor.save();
  expect(server.get('a')!.text).toBe('On Friday, too');
});

test('the last letter is offered again after the app was closed offline, and only then', async () => {
  isOffline = true;
  const editor = new TextEditor(notes, openStore());
  editor.edit({ title: 'Pause', text: 'On Thursda' });
  await vi.advanceTimersByTimeAsync(2500);
  expect(editor.state.saveError).toBeDefined();
  editor.edit({ text: 'On Thursday' });

  isOffline = false;
  const next = new TextEditor(notes, openStore());
  expect(next.state.backup?.text).toBe('On Thursday');
  next.restore();
  await next.saveAll();
  expect([...server.keys()]).toEqual([editor.state.draft.id]);
  expect(new TextEditor(notes, openStore()).state.backup).toBeUndefined();
});

test('once a colleague has brought it out, half a sentence no longer saves itself', async () => {
  server.set('n', Note.read({ id: 'n', title: 'Loans', text: 'Whole.', state: 'draft' }));
  const editor = new TextEditor(notes, openStore(), 'n');
  await vi.advanceTimersByTimeAsync(0);
  editor.edit({ text: 'Whole. Half a' });
  await publish('n');
  await editor.follow();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(server.get('n')!.text).toBe('Whole.');
  expect(editor.state).toMatchObject({ isOut: true, hasChanges: true, draft: { text: 'Whole. Half a' } });
});
