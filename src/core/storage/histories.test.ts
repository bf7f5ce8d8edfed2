// Random lives of one and two devices with a network that loses requests and answers. Whatever happens, device and server
// agree in the end, and everything that a person did is on the server, or stands in the queue for them to decide.
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { Doc } from '#core/model/record.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import type { AskStore } from './connection.ts';
import { StoreError } from './errors.ts';
import { LocalStore } from './local-store.ts';
import { clientOf, ServerModel } from './server-model.ts';
import type { CallName } from './store-calls.ts';
import type { SyncAuditResult } from './sync-check.ts';
import { runSync } from './sync-run.ts';
import { memoryDatabase } from './testing.ts';

/** Set VARNU_SEED to live one history again. */
const only = process.env.VARNU_SEED;
const seeds = only ? [Number(only)] : Array.from({ length: 150 }, (_, index) => index);

beforeAll(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterAll(() => vi.restoreAllMocks());

/** The same seed gives the same history. */
function chanceFrom(seed: number) {
  let state = seed * 2654435761 + 1;
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
  return {
    happens: (probability: number) => next() < probability,
    of: <T>(choices: readonly T[]): T => choices[Math.floor(next() * choices.length)]!,
  };
}
type Chance = ReturnType<typeof chanceFrom>;

const kinds = ['transaction', 'hesab-banki'] as const;
type Kind = (typeof kinds)[number];

const stores = new Map<string, LocalStore>();

class Device {
  readonly #store: LocalStore;
  /** The last thing that the person did to each record; null: deleted it. */
  readonly meant = new Map<string, string | null>();
  readonly #name: string;
  readonly #chance: Chance;
  #words = 0;
  #wipes = 0;

  constructor(name: string, chance: Chance) {
    this.#name = name;
    this.#chance = chance;
    // Emptying a store is much quicker than making one.
    this.#store = stores.get(name) ?? new LocalStore(memoryDatabase());
    stores.set(name, this.#store);
    this.#store.call('wipe', [], '');
  }

  call = (name: CallName, ...args: readonly unknown[]) =>
    this.#store.call(name, structuredClone(args), new Date().toISOString()).value;

  records = (kind: Kind): Doc[] =>
    (this.call('readList', kind, 0) as { docs: string[] }).docs.map((doc) => JSON.parse(doc));

  queue = (): Doc[] => (this.call('readList', 'queue', 0) as { docs: string[] }).docs.map((doc) => JSON.parse(doc));

  /** One thing that a person may do. */
  act() {
    const kind = this.#chance.of(kinds);
    const record = this.#chance.of(this.records(kind));
    const word = this.#chance.happens(0.08) ? 'refused' : `${this.#name}${++this.#words}`;
    if (!record || this.#chance.happens(0.3))
      this.#write('create', kind, { id: `${this.#name}-${++this.#words}` }, word);
    else if (this.#chance.happens(0.35)) {
      this.call('remove', kind, [record.id]);
      this.meant.set(`${kind}/${record.id}`, null);
    } else this.#write('save', kind, record, word);
  }

  #write(verb: 'create' | 'save', kind: Kind, doc: Doc, word: string) {
    const record =
      kind === 'transaction'
        ? Transaction.read({
            ...doc,
            description: word,
            mablagh: '5',
            hesabBankiId: this.records('hesab-banki')[0]?.id,
          })
        : HesabBanki.read({ ...doc, name: word });
    this.call(verb, kind, [record]);
    this.meant.set(`${kind}/${doc.id}`, word);
  }

  /** The person decides about what was refused. */
  decide(mayRetry = true) {
    for (const { opId, status, entity, entityId, payload } of this.queue()) {
      if (status !== 'failed') continue;
      if (mayRetry && this.#chance.happens(0.5) && (payload as Doc).description !== 'refused')
        this.call('retry', [opId]);
      else {
        this.call('discard', [opId]);
        this.meant.delete(`${entity}/${entityId}`);
      }
    }
    const { rows } = this.call('scan', null) as SyncAuditResult;
    for (const { collection, id, state } of rows) if (state === 'orphan') this.call('discardRecord', collection, id);
  }

  wipe() {
    this.#wipes++;
    this.call('wipe');
    this.meant.clear();
  }

  async sync(server: ServerModel, losses: number) {
    const begun = this.#wipes;
    const ask = (async (name: CallName, ...args: readonly unknown[]) => {
      if (this.#wipes !== begun) throw new StoreError('signedOut');
      return structuredClone(this.call(name, ...args));
    }) as AskStore;
    const client = clientOf(server, () => {
      if (losses > 0 && this.#chance.happens(0.3)) this.act();
      if (losses > 0 && this.#chance.happens(0.004)) this.wipe();
      return this.#chance.happens(losses) ? this.#chance.of(['request lost', 'answer lost'] as const) : undefined;
    });
    await runSync({ ask, client, onGivenUp: () => {} }).catch((error) => {
      if (!(error instanceof StoreError)) throw error;
    });
  }
}

const wordOf = (kind: Kind, doc: Doc) => (kind === 'transaction' ? doc.description : doc.name);
const sorted = (docs: readonly Doc[]) => [...docs].sort((a, b) => (String(a.id) < String(b.id) ? -1 : 1));

async function live(seed: number, names: readonly string[]) {
  const chance = chanceFrom(seed);
  const server = new ServerModel();
  const devices = names.map((name) => new Device(name, chance));
  for (let step = 0; step < 25; step++) {
    const device = chance.of(devices);
    if (chance.happens(0.6)) device.act();
    else if (chance.happens(0.15)) device.decide();
    else await device.sync(server, chance.of([0, 0.2, 0.5]));
  }
  // The network is back, and everybody looks at what was refused.
  for (let round = 0; round < 6; round++) {
    for (const device of devices) {
      await device.sync(server, 0);
      checkNothingLost(device, server, devices.length === 1);
      device.decide(round < 3);
    }
  }
  for (const device of devices) await device.sync(server, 0);
  return { server, devices };
}

/** With one device the server holds exactly what the person did last; with two, it had it at some time. */
function checkNothingLost(device: Device, server: ServerModel, isAlone: boolean) {
  const failed = new Set(device.queue().map(({ entity, entityId }) => `${entity}/${entityId}`));
  for (const [key, word] of device.meant) {
    if (failed.has(key)) continue;
    const [kind, id] = key.split('/') as [Kind, string];
    const done = server.carriedOut.filter(({ entity, entityId }) => entity === kind && entityId === id);
    if (isAlone) {
      const held = server.entries.get(key);
      expect(held && !held.deleted ? wordOf(kind, held.doc) : null, `${key} on the server`).toBe(word);
    } else if (word !== null) {
      expect(
        done.map(({ payload }) => wordOf(kind, payload)),
        `changes of ${key}`,
      ).toContain(word);
    } else if (done.length > 0) {
      expect(
        done.map((op) => op.kind),
        `changes of ${key}`,
      ).toContain('delete');
    }
  }
}

test.each([
  ['one device', ['a']],
  ['two devices', ['a', 'b']],
])('%s and the server agree in the end, and nothing is lost or doubled', { timeout: 120_000 }, async (_who, names) => {
  for (const seed of seeds) {
    try {
      const { server, devices } = await live(seed, names);
      for (const device of devices) {
        for (const kind of kinds) expect(sorted(device.records(kind))).toEqual(sorted(server.present(kind)));
        expect(device.queue()).toEqual([]);
      }
      const applied = server.carriedOut.map(({ opId }) => opId);
      expect(new Set(applied).size).toBe(applied.length);
    } catch (error) {
      throw new Error(`VARNU_SEED=${seed} fails: ${(error as Error).message}`, { cause: error });
    }
  }
});
