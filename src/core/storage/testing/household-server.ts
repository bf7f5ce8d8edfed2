// For tests: the real server as the devices of one household see it, and a record of what they made it do.
import { expect } from 'vitest';
import type { Doc } from '#core/model/record.ts';
import { unseenVersion } from '#core/model/synced-kinds.ts';
import type { SentOp } from './server-model.ts';

export interface CarriedOut {
  readonly op: SentOp;
  /** The record on the server; undefined while there is none. */
  readonly before: Doc | undefined;
  readonly after: Doc | undefined;
}

interface Result {
  readonly status: string;
  readonly serverEntity?: Doc;
  readonly sideEffects?: Readonly<Record<string, readonly Doc[]>>;
}

export class HouseholdServer {
  readonly carriedOut: CarriedOut[] = [];
  /** What the synchronisation would take for a bad network if it were thrown there. */
  readonly faults: unknown[] = [];
  readonly #ask: (path: string, body: object) => Promise<unknown>;
  /** By kind and id: every record that the server ever had, as it is now. */
  readonly #records = new Map<string, Doc | undefined>();

  /** @param ask gives the "data" of the server's answer */
  constructor(ask: (path: string, body: object) => Promise<unknown>) {
    this.#ask = ask;
  }

  /** The records of a kind as they stand there. */
  async present(entity: string): Promise<readonly Doc[]> {
    const { changes } = (await this.#ask('/sync/pull', { entity })) as {
      readonly changes: readonly { readonly data: Doc; readonly deletedAt?: string }[];
    };
    return changes.filter(({ deletedAt }) => !deletedAt).map(({ data }) => data);
  }

  /** Takes note of what a new household begins with. */
  async observe(kinds: readonly string[]) {
    for (const kind of kinds) this.#note(kind, await this.present(kind));
  }

  #note(kind: string, docs: readonly Doc[]) {
    for (const doc of docs) this.#records.set(`${kind}/${doc.id}`, doc);
  }

  /** @param witness hears of each operation that is carried out */
  async answer(path: string, body: Doc, witness: (done: CarriedOut) => void): Promise<unknown> {
    const data = await this.#ask(path, body);
    if (path !== '/sync/push') return data;
    const { results } = data as { readonly results: readonly Result[] };
    for (const [index, op] of (body.ops as readonly SentOp[]).entries()) {
      const { status, serverEntity: after, sideEffects = {} } = results[index]!;
      if (status !== 'applied') continue;
      const key = `${op.entity}/${op.entityId}`;
      const done = { op, before: this.#records.get(key), after };
      const isKnown = this.#records.has(key);
      this.carriedOut.push(done);
      this.#records.set(key, after);
      for (const [kind, docs] of Object.entries(sideEffects)) this.#note(kind, docs);
      try {
        if (isKnown && op.kind === 'create' && op.baseVersion === unseenVersion) expect(after).toEqual(done.before);
        witness(done);
      } catch (fault) {
        this.faults.push(fault);
      }
    }
    return data;
  }
}
