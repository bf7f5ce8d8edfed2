// For tests: a device whose person does random things, also while the synchronisation is under way, and the question
// whether anything of it was lost, doubled or undone by somebody who had not seen it.
import { expect } from 'vitest';
import { dayMs } from '#core/model/day-number.ts';
import type { Doc } from '#core/model/record.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { syncedKinds } from '#core/model/synced-kinds.ts';
import type { AskStore } from '../connection.ts';
import { decode } from '../decode.ts';
import { StoreError } from '../errors.ts';
import type { ListPlace } from '../lists.ts';
import type { SyncAuditResult } from '../sync-check.ts';
import { runSync } from '../sync-run.ts';
import type { CarriedOut, HouseholdServer } from './household-server.ts';
import { clientOf } from './server-model.ts';

/** The same seed gives the same history. */
export function chanceFrom(seed: number) {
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
export type Chance = ReturnType<typeof chanceFrom>;

/** Of each kind two fields into which people write. */
const words = {
  transaction: ['description', 'raveshPardakhtId'],
  'hesab-banki': ['name', 'shomareCard'],
  'recurring-transaction': ['title', 'description'],
} as const;
export type Kind = keyof typeof words;
export const kinds = Object.keys(words) as readonly Kind[];

const sorted = (docs: readonly Doc[]) => [...docs].sort((a, b) => (String(a.id) < String(b.id) ? -1 : 1));
const monthMs = 30 * dayMs;

/** A whole list of the store, as the page reads it. */
export async function readDocs(ask: AskStore, list: string): Promise<Doc[]> {
  const docs: Doc[] = [];
  let place: ListPlace | undefined;
  do {
    const { entries, next } = await ask('readList', list, place);
    docs.push(...(JSON.parse(entries) as Doc[]).map((doc) => decode(list, doc) as Doc).filter(Boolean));
    place = next;
  } while (place);
  return docs;
}

export class Device {
  readonly #name: string;
  readonly #ask: AskStore;
  readonly #chance: Chance;
  /** By record and field: what the person wrote last. */
  readonly #written = new Map<string, string>();
  readonly #deleted = new Set<string>();
  /** What the other phones may have recorded, too: whoever takes theirs back does not delete the others'. */
  readonly #shared = new Set<string>();
  /** By record: every word that was ever shown of it, and what was when the person last wanted it deleted. */
  readonly #seen = new Map<string, Set<unknown>>();
  readonly #unwanted = new Map<string, readonly unknown[]>();
  /** Every word by its record and field in the order of writing, and the last one that reached the server. */
  readonly #order = new Map<string, number>();
  readonly #arrived = new Map<string, number>();
  #words = 0;
  /** Deletions that wait for their undo, by id, with every word that was seen of the record. */
  readonly #held = new Map<string, readonly [kind: Kind, id: string, seen: readonly unknown[]]>();
  #wipes = 0;

  constructor(name: string, ask: AskStore, chance: Chance) {
    this.#name = name;
    this.#ask = ask;
    this.#chance = chance;
  }

  /** What stands on the screen. */
  async #list(kind: Kind): Promise<Doc[]> {
    const docs = await readDocs(this.#ask, kind);
    for (const doc of docs) {
      const key = `${kind}/${doc.id}`;
      const seen = this.#seen.get(key) ?? new Set();
      for (const field of words[kind]) seen.add(doc[field] ?? null);
      this.#seen.set(key, seen);
    }
    return docs;
  }

  #queue = () => readDocs(this.#ask, 'queue');

  /** One thing that a person may do. */
  async act() {
    const [held] = this.#held.keys();
    if (held && this.#chance.happens(0.15)) {
      this.#held.delete(held);
      return this.#ask('letGoOfDeletion', held);
    }
    if (held && this.#chance.happens(0.3)) return this.#carryOutDeletion(held);
    const kind = this.#chance.of(kinds);
    const hidden = new Set([...this.#held.values()].map(([, id]) => id));
    const record = this.#chance.of((await this.#list(kind)).filter(({ id }) => !hidden.has(String(id))));
    const isNew = !record || this.#chance.happens(0.3);
    if (isNew) await this.#write('create', kind, { id: `${this.#name}-${++this.#words}` });
    else if (this.#chance.happens(0.3)) await this.#remove(kind, String(record.id));
    else await this.#write('save', kind, record);
  }

  /** The time for an undo has passed. */
  async carryOutDeletions() {
    for (const held of this.#held.keys()) await this.#carryOutDeletion(held);
  }

  async #carryOutDeletion(held: string) {
    const [kind, id, seen] = this.#held.get(held)!;
    this.#held.delete(held);
    const key = `${kind}/${id}`;
    this.#forget(key);
    this.#deleted.add(key);
    this.#unwanted.set(key, seen);
    await this.#ask('carryOutDeletion', held, [['remove', kind, [id]]]);
  }

  async #remove(kind: Kind, id: string) {
    if (this.#chance.happens(0.6)) {
      const held = `held ${this.#name} ${++this.#words}`;
      this.#held.set(held, [kind, id, [...this.#seen.get(`${kind}/${id}`)!]]);
      await this.#ask('holdDeletion', { id: held, message: '', changes: [['remove', kind, [id]]] });
      return;
    }
    await this.#ask('remove', kind, [id]);
    const key = `${kind}/${id}`;
    this.#forget(key);
    this.#deleted.add(key);
    this.#unwanted.set(key, [...this.#seen.get(key)!]);
  }

  async #write(verb: 'create' | 'save', kind: Kind, doc: Doc) {
    const account = (await this.#list('hesab-banki'))[0]?.id;
    const [first, second] = words[kind];
    const fields = verb === 'create' ? [first, second] : this.#chance.of([[first], [second], [first, second]]);
    const written = Object.fromEntries(fields.map((field) => [field, `${this.#name}${++this.#words}`]));
    const edited = { ...doc, ...written };
    const date = new Date(monthMs).toISOString();
    const record = {
      // What is no amount the server refuses.
      transaction: () =>
        Transaction.read({ ...edited, mablagh: this.#chance.happens(0.08) ? 'many' : '5', hesabBankiId: account }),
      'hesab-banki': () => HesabBanki.read(edited),
      'recurring-transaction': () => RecurringTransaction.read({ startDate: date, nextRunAt: date, ...edited }),
    }[kind]();
    await this.#ask(verb, kind, [record]);
    for (const [field, word] of Object.entries(written)) {
      this.#written.set(`${kind}/${doc.id}.${field}`, word);
      this.#order.set(`${kind}/${doc.id}.${field} ${word}`, this.#order.size);
    }
    this.#deleted.delete(`${kind}/${doc.id}`);
  }

  /** The app records a payment by itself. */
  async post() {
    const rule = this.#chance.of(await this.#list('recurring-transaction')) as RecurringTransaction | undefined;
    if (!rule || Date.parse(rule.nextRunAt) > 4 * monthMs) return;
    const id = `${rule.id} ${Date.parse(rule.nextRunAt) / monthMs}`;
    const payment = Transaction.read({ id, mablagh: '7', description: 'by itself' });
    const next = { ...rule, nextRunAt: new Date(Date.parse(rule.nextRunAt) + monthMs).toISOString() };
    // Or the person does it by hand.
    const record = this.#chance.happens(0.3) ? 'createUnlessPresent' : 'createUnlessKnown';
    if (record === 'createUnlessPresent') this.#shared.add(`transaction/${id}`);
    await this.#ask('together', [
      [record, 'transaction', [payment]],
      ['save', 'recurring-transaction', [next]],
    ]);
  }

  #forget(key: string) {
    this.#deleted.delete(key);
    for (const name of this.#written.keys()) if (name.startsWith(`${key}.`)) this.#written.delete(name);
  }

  /** The person decides about what was refused. */
  async decide(mayRetry = true) {
    for (const { opId, kind, status, entity, entityId, payload } of await this.#queue()) {
      if (status !== 'failed') continue;
      const key = `${entity}/${entityId}`;
      const mayPass = mayRetry && (payload as Doc).mablagh !== 'many';
      await this.#list(entity as Kind);
      if (kind === 'delete') this.#unwanted.set(key, [...this.#seen.get(key)!]);
      if (mayPass && this.#chance.happens(0.4)) {
        await this.#ask('retry', [opId as string]);
      } else if (mayPass && this.#chance.happens(0.3)) {
        await this.#ask('queueAgain', [{ collection: entity as string, id: entityId as string }]);
      } else {
        await this.#ask('discard', [opId as string]);
        this.#forget(key);
      }
    }
    const { rows }: SyncAuditResult = await this.#ask('scan', null);
    for (const { collection, id, state } of rows) {
      if (state === 'orphan') await this.#ask('discardRecord', collection, id);
    }
  }

  async wipe() {
    this.#wipes++;
    await this.#ask('wipe');
    this.#held.clear();
    this.#written.clear();
    this.#deleted.clear();
  }

  /** While requests are out the person goes on or closes the app, and some requests and answers get lost. */
  async sync(server: HouseholdServer, losses: number) {
    const begun = this.#wipes;
    let isClosed = false;
    const ask: AskStore = (name, ...args) => {
      if (isClosed || this.#wipes !== begun) throw new StoreError('signedOut');
      return this.#ask(name, ...args);
    };
    const client = clientOf({ answer: (path, body) => server.answer(path, body, this.#witness) }, async () => {
      if (losses > 0 && this.#chance.happens(0.3)) await this.act();
      if (losses > 0 && this.#chance.happens(0.004)) await this.wipe();
      isClosed ||= losses > 0 && this.#chance.happens(0.03);
      return this.#chance.happens(losses) ? this.#chance.of(['request lost', 'answer lost'] as const) : undefined;
    });
    await runSync({ ask, client, onGivenUp: () => {} }).catch((error) => {
      if (!(error instanceof StoreError)) throw error;
    });
    if (server.faults.length > 0) throw server.faults[0];
    for (const kind of kinds) await this.#list(kind);
  }

  /** Whatever this device changes on the server, its person meant. */
  #witness = ({ op, before, after }: CarriedOut) => {
    const key = `${op.entity}/${op.entityId}`;
    const fields = words[op.entity as Kind];
    if (op.kind === 'delete' && before) {
      for (const field of fields) {
        expect(this.#unwanted.get(key), `${this.#name} deletes ${key} without having seen`).toContain(
          before[field] ?? null,
        );
      }
      return;
    }
    for (const field of fields.filter((name) => before?.[name] !== after?.[name])) {
      const name = `${key}.${field}`;
      const place = this.#order.get(`${name} ${after?.[field]}`) ?? -1;
      // A record that is made anew brings back all that stood in it.
      if (op.kind === 'update') {
        const said = `${this.#name} changes ${name} from ${before?.[field]} to ${after?.[field]}`;
        expect(place, said).toBeGreaterThan(this.#arrived.get(name) ?? -1);
      }
      this.#arrived.set(name, place);
    }
  };

  /** What the person did last stood on the server at some time, or waits for them to decide. */
  async expectNothingLost(server: HouseholdServer) {
    const open = new Set((await this.#queue()).map(({ entity, entityId }) => `${entity}/${entityId}`));
    const doneWith = (key: string) => server.carriedOut.filter(({ op }) => `${op.entity}/${op.entityId}` === key);
    for (const [name, word] of this.#written) {
      const [, key, field] = /^(.*)\.(\w+)$/.exec(name)!;
      if (!open.has(key!))
        expect(
          doneWith(key!).map(({ after }) => after?.[field!]),
          name,
        ).toContain(word);
    }
    for (const key of this.#deleted) {
      if (!open.has(key) && !this.#shared.has(key) && doneWith(key).length > 0) {
        expect(
          doneWith(key).map(({ after }) => after),
          `changes of ${key}`,
        ).toContain(undefined);
      }
    }
  }

  async expectAgreement(server: HouseholdServer) {
    for (const kind of kinds) {
      const { read } = syncedKinds[kind].record;
      expect(sorted(await this.#list(kind)), kind).toEqual(
        sorted((await server.present(kind)).map((doc) => read(doc))),
      );
    }
    expect(await this.#queue()).toEqual([]);
  }
}

/** A life of acts, decisions and synchronisations over a bad network. */
export async function live(devices: readonly Device[], server: HouseholdServer, chance: Chance, steps = 25) {
  await server.observe(kinds);
  for (let step = 0; step < steps; step++) {
    const device = chance.of(devices);
    if (chance.happens(0.5)) await device.act();
    else if (chance.happens(0.2)) await device.post();
    else if (chance.happens(0.15)) await device.decide();
    else await device.sync(server, chance.of([0, 0.2, 0.5]));
  }
}

/** The network is back, and everybody decides about what was refused: then all must agree, and nothing may be lost. */
export async function settleDown(devices: readonly Device[], server: HouseholdServer, rounds = 6) {
  for (const device of devices) await device.carryOutDeletions();
  for (let round = 0; round < rounds; round++) {
    for (const device of devices) {
      await device.sync(server, 0);
      await device.expectNothingLost(server);
      await device.decide(round < rounds / 2);
    }
  }
  for (const device of devices) await device.sync(server, 0);
  for (const device of devices) await device.expectAgreement(server);
  const ids = server.carriedOut.map(({ op }) => op.opId);
  expect(new Set(ids).size, 'operations carried out twice').toBe(ids.length);
}
