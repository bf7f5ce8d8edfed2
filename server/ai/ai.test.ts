import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer } from '#server/testing.ts';
import { findKey, saveKey } from './keys.ts';
import { askModel, askModels, type Model } from './models.ts';
import { drawPicture } from './pictures.ts';
import { type StandIn, startStandIn } from './stand-in.ts';
import { suggestionsIn } from './suggestions.ts';

const { server } = await startServer();
/**
 * Set only in beforeAll, after the tables of test.each have been read; these therefore hold plain
 * names, and modelOf is called inside the tests.
 */
let standIn: StandIn;
beforeAll(async () => {
  standIn = await startStandIn();
});
afterAll(() => standIn.close());

const messages = [{ role: 'user', content: 'Hello' }] as const;
let services = 0;
/** Each at an address of its own, as one that failed rests for a while. */
const modelOf = (model: string, more: Partial<Model> = {}): Model => ({
  baseUrl: `${standIn.baseUrl}/${services++}`,
  model,
  ...more,
});

test.each([
  ['ok', undefined],
  ['silent', 'timeout'],
  ['busy', 'rate_limited'],
  ['broken', 'upstream_error'],
  ['locked', 'unauthorized'],
  ['missing', 'not_found'],
  ['page', 'empty_answer'],
  ['moved', 'unreachable'],
])('what a model like "%s" does has a name', async (name, error) => {
  // Only the silent model gets a short limit, as it would use up any. The others have five
  // seconds, so that a slow machine does not turn their outcome into a timeout.
  const outcome = await askModel(server, modelOf(name, { timeoutMs: name === 'silent' ? 60 : 5000 }), { messages });
  expect(outcome.error).toBe(error);
});

test('one that failed rests, and the next answers at once', async () => {
  // Kept for all three calls: a second modelOf('busy') would have another address, which is not
  // resting.
  const models = [modelOf('busy'), modelOf('ok')];
  const first = await askModels(server, models, { messages });
  const again = await askModels(server, models, { messages });
  expect([first.model, first.failed.length, again.model, again.failed.length]).toEqual(['ok', 1, 'ok', 0]);
  // Where nobody else is left, it is asked all the same.
  expect((await askModels(server, [models[0]!], { messages })).failed).toEqual([
    { model: 'busy', error: 'rate_limited' },
  ]);
});

test('a service that fails at its work is news, an address that was mistyped while trying it out is none', async () => {
  const heard: string[] = [];
  server.happenings.listen('calledOut', ({ outcome }) => heard.push(outcome));
  // Asked singly, a failure is not announced, whereas a success is; through askModels the same
  // failure is heard.
  await askModel(server, modelOf('broken'), { messages });
  expect(heard).toEqual([]);
  await askModel(server, modelOf('ok'), { messages });
  await askModels(server, [modelOf('broken')], { messages });
  expect(heard).toEqual(['done', 'failed']);
});

test('who leaves ends the call, and a chain ends with its time', async () => {
  const gone = new AbortController();
  // The silent model is still being waited for at this time. The chain must stop there and not go
  // on to the one that would answer.
  setTimeout(() => gone.abort(), 50);
  const answer = await askModels(server, [modelOf('silent'), modelOf('ok')], { messages, signal: gone.signal });
  expect(answer).toMatchObject({ model: '', failed: [{ error: 'cancelled' }] });
  // The service notices the closed connection on its own time, perhaps after the caller has its
  // answer, hence the polling.
  await expect.poll(() => standIn.sent.at(-1)).toMatchObject({ body: { model: 'silent' }, isAbandoned: true });
  const late = await askModels(server, [modelOf('silent'), modelOf('ok')], { messages, budgetMs: 60 });
  expect(late.failed.map(({ error }) => error)).toContain('budget_exhausted');
});

test('a text without end is no answer', async () => {
  const { answer } = standIn;
  // 300,000 characters of image marks that are opened and never closed.
  standIn.answer = () => '![a'.repeat(100_000);
  expect((await askModel(server, modelOf('ok'), { messages })).error).toBe('empty_answer');
  standIn.answer = answer;
});

test('a model that writes for long sends its answer in pieces', async () => {
  // The limit of 400 seconds is what makes this call ask for a stream; the pieces come back joined
  // as one text.
  const { found } = await askModel(server, modelOf('ok', { timeoutMs: 400_000 }), { messages });
  expect(standIn.sent.at(-1)!.body.stream).toBe(true);
  expect(found).toBe('Stand-in: Hello');
});

test('a picture comes back', async () => {
  const { found } = await drawPicture(server, { ...modelOf('ok'), prompt: 'A tree', size: '1536x1024' });
  // The first byte of a PNG is no letter; the three after it spell the name.
  expect(Buffer.from(found!, 'base64').subarray(1, 4).toString()).toBe('PNG');
});

test('a key goes only where it was typed for', () => {
  const { db } = server;
  saveKey(db, 'x', 'https://a.example/v1', 'secret-1234');
  // Findable from another path, since only scheme, host and port are compared.
  const sentTo = (address: string) => findKey(db, 'x', address)?.key;
  expect(sentTo('https://a.example/v2')).toBe('secret-1234');
  for (const address of ['https://a.example:8443/v1', 'http://a.example/v1', 'https://b.example/v1', ''])
    expect(sentTo(address)).toBeUndefined();
  // Cast to text because JSON would list the bytes as numbers, in which the word could never be
  // found. The hint is the last four letters, kept as the key is longer than eight.
  const held = JSON.stringify(db.sql.all`SELECT CAST(locked AS TEXT) AS text, hint FROM serviceKey`);
  expect(held).not.toContain('secret');
  expect(held).toContain('1234');
  // Kept without being typed again; forgotten with another address.
  saveKey(db, 'x', 'https://a.example/v2', undefined);
  expect(sentTo('https://a.example')).toBe('secret-1234');
  // No key is typed and the held one belongs to another origin, so the row is deleted and none
  // takes its place.
  saveKey(db, 'x', 'https://b.example', undefined);
  expect(sentTo('https://a.example')).toBeUndefined();
});

// Brackets within prose do not make it a list, so such an answer stays whole, while JSON that
// breaks off gives nothing rather than its raw beginning.
test.each([
  ['{"suggestions": [{"title": "A", "text": "B"}]}', ['B']],
  ['Here you are:\n```json\n["One", "Two"]\n```', ['One', 'Two']],
  ['Save first [1], then spend.', ['Save first [1], then spend.']],
  ['See [the report](/app/reports).', ['See [the report](/app/reports).']],
  ['{"suggestions": [{"title": "A", "te', []],
  ['[]', []],
])('of the answer %s people read what is meant for them', (answer, texts) => {
  expect(suggestionsIn(answer).map(({ text }) => text)).toEqual(texts);
});
