// Random lives of a household with one, two and three phones, a network that loses requests and answers, and payments that
// record themselves. Whatever happens, phones and server agree in the end, everything that a person did is on the server or
// stands in the queue for them to decide, and nobody undoes what they have not seen.
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { startServer } from '#server/testing.ts';
import { chanceFrom, Device, live, settleDown } from './testing/device-model.ts';
import { HouseholdServer } from './testing/household-server.ts';
import { memoryStore } from './testing/memory-store.ts';

/** VARNU_SEED=n lives one history again, VARNU_HISTORIES=n as many as wanted. */
const { VARNU_SEED, VARNU_HISTORIES = '40', VARNU_FIRST = '0' } = process.env;
const seeds = VARNU_SEED
  ? [Number(VARNU_SEED)]
  : Array.from({ length: Number(VARNU_HISTORIES) }, (_, index) => Number(VARNU_FIRST) + index);

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  world = await startServer();
});
afterAll(async () => {
  vi.restoreAllMocks();
  await world.app.close();
});

test.each([
  ['one phone', ['a']],
  ['two phones', ['a', 'b']],
  ['three phones', ['a', 'b', 'c']],
])(
  '%s and the server agree in the end, and nothing is lost, doubled or undone',
  { timeout: 3_600_000 },
  async (_who, names) => {
    // Emptying a store is much quicker than making one.
    const stores = names.map((name) => ({ name, ask: memoryStore() }));
    for (const seed of seeds) {
      const chance = chanceFrom(seed);
      const { send } = await world.device(`09${names.length}${String(seed).padStart(8, '0')}`);
      const server = new HouseholdServer(async (path, body) => (await send(path, body)).data);
      for (const { ask } of stores) await ask('wipe');
      const devices = stores.map(({ name, ask }) => new Device(name, ask, chance));
      try {
        await live(devices, server, chance, 20 + 5 * names.length);
        await settleDown(devices, server);
      } catch (error) {
        expect.fail(`VARNU_SEED=${seed} fails: ${(error as Error).message}`);
      }
    }
  },
);
