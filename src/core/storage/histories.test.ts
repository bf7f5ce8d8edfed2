// Random lives of one and two devices with a network that loses requests and answers. Whatever happens, device and server
// agree in the end, and everything that a person did is on the server, or stands in the queue for them to decide.
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { chanceFrom, Device, live, settleDown } from './device-model.ts';
import { ServerModel } from './server-model.ts';
import { memoryStore } from './testing.ts';

/** VARNU_SEED=n lives one history again, VARNU_HISTORIES=n as many as wanted. */
const { VARNU_SEED, VARNU_HISTORIES = '250' } = process.env;
const seeds = VARNU_SEED ? [Number(VARNU_SEED)] : Array.from({ length: Number(VARNU_HISTORIES) }, (_, index) => index);

beforeAll(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterAll(() => vi.restoreAllMocks());

test.each([
  ['one device', ['a']],
  ['two devices', ['a', 'b']],
])('%s and the server agree in the end, and nothing is lost or doubled', { timeout: 600_000 }, async (_who, names) => {
  // Emptying a store is much quicker than making one.
  const stores = names.map((name) => ({ name, ask: memoryStore() }));
  for (const seed of seeds) {
    const chance = chanceFrom(seed);
    const server = new ServerModel();
    for (const { ask } of stores) await ask('wipe');
    const devices = stores.map(({ name, ask }) => new Device(name, ask, chance));
    try {
      await live(devices, server, chance);
      await settleDown(devices, server);
    } catch (error) {
      expect.fail(`VARNU_SEED=${seed} fails: ${(error as Error).message}`);
    }
  }
});
