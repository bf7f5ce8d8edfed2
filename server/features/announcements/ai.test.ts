/*
 * Tries the writing help from the outside, with a real test server and a small local server that
 * plays the models and remembers what it was sent. Both tests share that server and the one saved
 * profile, so their order matters: the first needs that no profile has been saved, the second
 * saves several and resets at the end. Requests go out from a device of the root colleague.
 */
import { afterAll, expect, test } from 'vitest';
import { startStandIn } from '#server/ai/stand-in.ts';
import { provideStaff } from '#server/demo/staff.ts';
import { startServer } from '#server/testing.ts';

const { server, device } = await startServer();
const standIn = await startStandIn();
afterAll(() => standIn.close());
const [, rootMobile] = provideStaff(server.db);
const root = await device(rootMobile!);

const profile = '/admin/ai-profile/announcement';
const assist = (kind: string, more: object) => root.send('/admin/announcement/ai/assist', { kind, ...more });
/**
 * The first model is always too busy and the second answers, so one profile shows both a failure
 * and the step to the fallback.
 */
const custom = { endpointMode: 'custom', baseUrl: standIn.baseUrl, model: 'busy', fallbackModels: ['ok'] };
/**
 * Looks at the latest request only, so it must be read right after the call in question.
 */
const keySent = () => standIn.sent.at(-1)?.authorization;

test('without a model rules help, and say so', async () => {
  const { data } = await root.send('/admin/announcement/ai/status');
  expect(data).toMatchObject({
    status: 'not_configured',
    available: true,
    kinds: ['polish', 'shorten', 'title', 'summary'],
  });
  // The rules turn the Arabic yeh into the Persian one and the space after the prefix into a
  // half-space.
  const polished = await assist('polish', { text: 'مي روم' });
  expect(polished.data).toMatchObject({ suggestions: [{ text: 'می‌روم' }], model: 'plain rules, no model' });
  // Plain rules can mend a text but not write one, hence the conflict.
  expect((await assist('draft', { topic: 'A new report' })).status).toBe(409);
});

test('the models of the office help, one after the other, and their key stays where it belongs', async () => {
  const saved = await root.send(profile, { ...custom, apiKey: 'secret-1234' });
  expect(saved.data).toMatchObject({ status: 'ready', hasApiKey: true, apiKeyHint: '1234', customized: true });
  // The last four characters may be shown as a hint, but no other part of the key.
  expect(JSON.stringify(saved.data)).not.toContain('secret');

  // No key is typed here. The saved one is used because the address is still the one it was saved
  // for.
  const { data } = await root.send(`${profile}/test`, { draft: custom });
  expect(data).toMatchObject({
    anyOk: true,
    results: [
      { model: 'busy', ok: false, errorClass: 'rate_limited' },
      { model: 'ok', ok: true },
    ],
  });
  expect(keySent()).toBe('Bearer secret-1234');

  const drafted = await assist('draft', { topic: 'گزارش ماهانه' });
  expect(drafted.data).toMatchObject({ model: 'ok', suggestions: [{ text: expect.stringContaining('گزارش') }] });

  // A colleague has moved the models while somebody typed a key for the old place.
  const { apiKeyHint: _, ...opened } = saved.data;
  await root.send(profile, { ...opened, baseUrl: 'https://other.example', before: opened });
  // Its before still names the old address, so saving must fail and show the present one, and the
  // newly typed key must not reach the colleague's address.
  const typed = { ...opened, apiKey: 'other-5678', before: opened };
  expect(await root.send(profile, typed)).toMatchObject({ status: 409, present: { baseUrl: 'https://other.example' } });
  // Brings back address and key, which the steps below start from.
  await root.send(profile, { ...custom, apiKey: 'secret-1234' });

  // Whoever types another address learns nothing there: neither the key nor what was answered.
  const elsewhere = await startStandIn();
  // No key goes with the new address, so the request there must arrive without the saved one.
  const moved = { ...custom, baseUrl: elsewhere.baseUrl, model: 'page', fallbackModels: [] };
  const tested = await root.send(`${profile}/test`, { draft: moved });
  expect(tested.data.results).toEqual([
    { model: 'page', ok: false, latencyMs: expect.any(Number), errorClass: 'empty_answer' },
  ]);
  expect(elsewhere.sent[0]!.authorization).toBe('');
  // Saving the new address without a key gives up the old key as well.
  expect((await root.send(profile, moved)).data.hasApiKey).toBe(false);
  await elsewhere.close();

  // The saved address was closed just above. With a model set up, its failure is reported and the
  // plain rules do not step in.
  expect((await assist('polish', { text: 'x' })).message).toBe('No model answered: Unreachable');
  expect((await root.send(`${profile}/reset`, {})).data).toMatchObject({ customized: false, status: 'notConfigured' });
});
