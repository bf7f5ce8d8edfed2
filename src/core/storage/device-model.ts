// For tests: a device whose person does random things, also while the synchronisation is under way, and the question
// whether anything of it was lost.
import { expect } from 'vitest';
import type { Doc } from '#core/model/record.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { syncedKinds } from '#core/model/synced-kinds.ts';
import type { AskStore } from './connection.ts';
import { StoreError } from './errors.ts';
import type { ListPlace } from './lists.ts';
import { clientOf, type ServerSide } from './server-model.ts';
import type { SyncAuditResult } from './sync-check.ts';
import { runSync } from './sync-run.ts';

/** The same seed gives the same history. */
export function chanceFrom(seed: number) {
  // The seed plus one, so that seed 0 starts from 1. The product may pass 32 bits; the first `| 0`
  // in `next` cuts it down.
  let state = seed * 2654435761 + 1;
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    // `>>> 0` makes the 32 bits an unsigned number, and dividing by 2 to the power of 32 gives 0
    // or more but less than 1. So `happens(0)` is never true.
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
  return {
    happens: (probability: number) => next() < probability,
    // The index stays below the length. An empty list gives undefined in spite of the `!`, and
    // `act` counts on that.
    of: <T>(choices: readonly T[]): T => choices[Math.floor(next() * choices.length)]!,
  };
}
export type Chance = ReturnType<typeof chanceFrom>;

export const kinds = ['transaction', 'hesab-banki'] as const;
export type Kind = (typeof kinds)[number];

const wordOf = (kind: Kind, doc: Doc) => (kind === 'transaction' ? doc.description : doc.name);
/**
 * Sorts a copy by id, since device and server may list the same records in different order.
 */
const sorted = (docs: readonly Doc[]) => [...docs].sort((a, b) => (String(a.id) < String(b.id) ? -1 : 1));

/** A whole list of the store. */
export async function readDocs(ask: AskStore, list: string): Promise<Doc[]> {
  const docs: Doc[] = [];
  let place: ListPlace | undefined;
  do {
    // Without a place the list is read from its start; each answer says where the next part
    // begins, until there is none.
    const { entries, next } = await ask('readList', list, place);
    docs.push(...JSON.parse(entries));
    place = next;
  } while (place);
  return docs;
}

export class Device {
  /** The last thing that the person did to each record; null: deleted it. */
  readonly meant = new Map<string, string | null>();
  readonly #name: string;
  readonly #ask: AskStore;
  readonly #chance: Chance;
  /**
   * Numbers both words and new ids, so no two words of a device are alike and a word found on the
   * server points to one act.
   */
  #words = 0;
  #wipes = 0;

  constructor(name: string, ask: AskStore, chance: Chance) {
    this.#name = name;
    this.#ask = ask;
    this.#chance = chance;
  }

  #list(name: string): Promise<Doc[]> {
    return readDocs(this.#ask, name);
  }

  /** One thing that a person may do. */
  async act() {
    const kind = this.#chance.of(kinds);
    const record = this.#chance.of(await this.#list(kind));
    const word = this.#chance.happens(0.08) ? 'refused' : `${this.#name}${++this.#words}`;
    // With no record to choose, the person creates one. Otherwise 30% create, 24.5% delete (0.7 ×
    // 0.35) and 45.5% edit. Another draw anywhere in here changes the whole history that follows
    // for a seed.
    if (!record || this.#chance.happens(0.3)) {
      await this.#write('create', kind, { id: `${this.#name}-${++this.#words}` }, word);
    } else if (this.#chance.happens(0.35)) {
      await this.#ask('remove', kind, [record.id as string]);
      this.meant.set(`${kind}/${record.id}`, null);
    } else await this.#write('save', kind, record, word);
  }

  async #write(verb: 'create' | 'save', kind: Kind, doc: Doc, word: string) {
    const account = (await this.#list('hesab-banki'))[0]?.id;
    const record =
      kind === 'transaction'
        ? // What is no amount the server refuses.
          Transaction.read({
            ...doc,
            description: word,
            mablagh: word === 'refused' ? word : '5',
            hesabBankiId: account,
          })
        : HesabBanki.read({ ...doc, name: word });
    await this.#ask(verb, kind, [record]);
    // Noted only after the store took the change, so a call that throws leaves no expectation.
    // `expectNothingLost` splits the key at the slash, so ids must not contain one.
    this.meant.set(`${kind}/${doc.id}`, word);
  }

  /** The person decides about what was refused. */
  async decide(mayRetry = true) {
    for (const { opId, status, entity, entityId, payload } of await this.#list('queue')) {
      if (status !== 'failed') continue;
      // A transaction whose description is `refused` would fail again, so it is always given up.
      // Of the others 40% are retried, 18% queued again (0.6 × 0.3) and 42% discarded.
      const mayPass = mayRetry && (payload as Doc).description !== 'refused';
      if (mayPass && this.#chance.happens(0.4)) await this.#ask('retry', [opId as string]);
      else if (mayPass && this.#chance.happens(0.3)) {
        await this.#ask('queueAgain', [{ collection: entity as string, id: entityId as string }]);
      } else {
        await this.#ask('discard', [opId as string]);
        // A change that was given up need not be found on the server.
        this.meant.delete(`${entity}/${entityId}`);
      }
    }
    const { rows }: SyncAuditResult = await this.#ask('scan', null);
    for (const { collection, id, state } of rows) {
      if (state === 'orphan') await this.#ask('discardRecord', collection, id);
    }
  }

  async wipe() {
    // Counted before the store is asked, so that a run under way is refused from this moment on,
    // even while the wipe is still awaited.
    this.#wipes++;
    await this.#ask('wipe');
    this.meant.clear();
  }

  /** While requests are out the person goes on or closes the app, and some requests and answers get lost. */
  async sync(server: ServerSide, losses: number) {
    const begun = this.#wipes;
    let isClosed = false;
    // Only the run goes through this check. What the person does meanwhile uses the device's own
    // `#ask` and still reaches the store after the run was cut off.
    const ask: AskStore = (name, ...args) => {
      if (isClosed || this.#wipes !== begun) throw new StoreError('signedOut');
      return this.#ask(name, ...args);
    };
    // With `losses` at 0 nobody acts, wipes or closes, and nothing gets lost: `settleDown` needs
    // such undisturbed runs.
    const client = clientOf(server, async () => {
      if (losses > 0 && this.#chance.happens(0.3)) await this.act();
      if (losses > 0 && this.#chance.happens(0.004)) await this.wipe();
      isClosed ||= losses > 0 && this.#chance.happens(0.03);
      return this.#chance.happens(losses) ? this.#chance.of(['request lost', 'answer lost'] as const) : undefined;
    });
    await runSync({ ask, client, onGivenUp: () => {} }).catch((error) => {
      // A run that was closed or wiped midway ends with this error, which is expected; any other
      // fails the test.
      if (!(error instanceof StoreError)) throw error;
    });
  }

  /** Alone, the person finds on the server what they did last; among others it was there at some time. */
  async expectNothingLost(server: ServerSide, isAlone: boolean) {
    // Holds every record with something in the queue, whatever its status: what is still waiting
    // cannot be judged yet.
    const failed = new Set((await this.#list('queue')).map(({ entity, entityId }) => `${entity}/${entityId}`));
    const byId = async (kind: Kind) => new Map((await server.present(kind)).map((doc) => [doc.id, doc]));
    const present = { transaction: await byId('transaction'), 'hesab-banki': await byId('hesab-banki') };
    for (const [key, word] of this.meant) {
      if (failed.has(key)) continue;
      const [kind, id] = key.split('/') as [Kind, string];
      const done = server.carriedOut.filter(({ entity, entityId }) => entity === kind && entityId === id);
      if (isAlone) {
        const held = present[kind].get(id);
        expect(held ? wordOf(kind, held) : null, `${key} on the server`).toBe(word);
      } else if (word === null) {
        // A record created and deleted before any run may never have reached the server. If
        // anything of it did, a deletion must be among it.
        if (done.length > 0)
          expect(
            done.map((op) => op.kind),
            `changes of ${key}`,
          ).toContain('delete');
      } else
        expect(
          done.map(({ payload }) => wordOf(kind, payload)),
          `changes of ${key}`,
        ).toContain(word);
    }
  }

  async expectAgreement(server: ServerSide) {
    for (const kind of kinds) {
      // The server's documents go through the same `read` as the device's, so that both sides are
      // compared in one form.
      const { read } = syncedKinds[kind].record;
      expect(sorted(await this.#list(kind))).toEqual(sorted((await server.present(kind)).map((doc) => read(doc))));
    }
    expect(await this.#list('queue')).toEqual([]);
  }
}

/** A life of acts, decisions and synchronisations over a bad network. */
export async function live(devices: readonly Device[], server: ServerSide, chance: Chance, steps = 25) {
  for (let step = 0; step < steps; step++) {
    const device = chance.of(devices);
    // Of the steps 60% are acts, 6% decisions (0.4 × 0.15) and 34% runs, a third of which lose
    // nothing.
    if (chance.happens(0.6)) await device.act();
    else if (chance.happens(0.15)) await device.decide();
    else await device.sync(server, chance.of([0, 0.2, 0.5]));
  }
}

/** The network is back, and everybody decides about what was refused: then all must agree, and nothing may be lost. */
export async function settleDown(devices: readonly Device[], server: ServerSide, rounds = 6) {
  for (let round = 0; round < rounds; round++) {
    for (const device of devices) {
      await device.sync(server, 0);
      await device.expectNothingLost(server, devices.length === 1);
      // With 6 rounds, refused changes may be retried in rounds 0 to 2; from round 3 on they are
      // all discarded, so that the queues can run empty.
      await device.decide(round < rounds / 2);
    }
  }
  for (const device of devices) await device.sync(server, 0);
  for (const device of devices) await device.expectAgreement(server);
  // After a lost answer the device may send an operation again that the server already carried
  // out; its id must still appear once.
  const ids = server.carriedOut.map(({ opId }) => opId);
  expect(new Set(ids).size, 'operations carried out twice').toBe(ids.length);
}
