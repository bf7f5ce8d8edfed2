// For tests: a server in memory that keeps the synchronisation's side of the contract, and a network that loses things.
import { type Doc, isDoc } from '#core/model/record.ts';
import { type ApiClient, HttpClientException } from '#core/network/index.ts';

/**
 * Plays the server's part of the synchronisation from a single map of entries, keyed by kind and
 * id. Requests come in through answer, and whatever they change goes through write, which moves
 * one clock: it gives the sequence number that pulls go by and the version that conflicts are
 * judged by. Deleted entries stay in the map, so that a later pull can still tell of them.
 * clientOf turns this model, or anything else that answers the same way, into a client that can
 * lose requests and answers.
 */
export interface ServerEntry {
  readonly kind: string;
  readonly id: string;
  doc: Doc;
  seq: number;
  /** Moves with every change. */
  updatedAt: string;
  /** Moves only with what a person changed. */
  editedAt: string;
  deleted: boolean;
}

export interface SentOp {
  readonly opId: string;
  readonly entity: string;
  readonly entityId: string;
  readonly kind: string;
  readonly payload: Doc;
  readonly baseVersion?: string;
}

/** What a device asks, be it this model or the real server. */
interface Answering {
  /** The "data" of the answer. */
  answer(path: string, body: Doc, headers?: Readonly<Record<string, string>>): unknown;
}

export class ServerModel implements Answering {
  readonly entries = new Map<string, ServerEntry>();
  /**
   * Operations carried out but not yet acknowledged. Sent again, they count as duplicates; after
   * the ack the id is forgotten and would be carried out anew.
   */
  readonly #accepted = new Set<string>();
  readonly #answered = new Map<string, unknown>();
  #clock = 0;

  present = (kind: string) =>
    [...this.entries.values()].filter((entry) => entry.kind === kind && !entry.deleted).map(({ doc }) => doc);

  answer(path: string, body: Doc, headers: Readonly<Record<string, string>> = {}): unknown {
    if (path === '/sync/push') return { results: (body.ops as SentOp[]).map((op) => this.#carryOut(op)) };
    if (path === '/sync/pull') return this.#page(body.entity as string, (body.sinceSeq as number) ?? 0);
    if (path === '/sync/pull-all') return this.#pullAll(body.cursors as Record<string, number | null>);
    if (path === '/sync/ack') {
      for (const id of body.ackedOpIds as string[]) this.#accepted.delete(id);
      return {};
    }
    const id = headers['X-Op-Id']!;
    // The same X-Op-Id gets the first answer again and writes nothing more. A request that throws
    // leaves no answer behind, so it is tried afresh the next time.
    if (!this.#answered.has(id)) this.#answered.set(id, this.#plainRequest(path, body));
    return this.#answered.get(id);
  }

  write(kind: string, id: string, doc: Doc | null, isEdit = true): ServerEntry {
    // One millisecond per write: the first version ends in 00:00:00.001Z, the second in .002Z. All
    // have the same length, so comparing them as strings gives the order of writing.
    const updatedAt = new Date(Date.UTC(2026, 0, 1) + ++this.#clock).toISOString();
    const before = this.entries.get(`${kind}/${id}`);
    // A null doc marks the entry as deleted but keeps its last content. The id and version are
    // spread last, so whatever a payload says about them is overruled.
    const entry: ServerEntry = {
      kind,
      id,
      doc: { ...(doc ?? before?.doc), id, updatedAt },
      seq: this.#clock,
      updatedAt,
      editedAt: isEdit || !before ? updatedAt : before.editedAt,
      deleted: doc === null,
    };
    this.entries.set(`${kind}/${id}`, entry);
    return entry;
  }

  #carryOut(op: SentOp) {
    const held = this.entries.get(`${op.entity}/${op.entityId}`);
    const current = held?.deleted ? undefined : held;
    const { opId } = op;
    // This has to come before the check of versions: the operation's own write moved editedAt past
    // its base version, so the same operation sent again would look like a conflict with itself.
    if (this.#accepted.has(opId)) return { opId, status: 'duplicate', serverEntity: current?.doc };
    if (op.kind === 'update' && !current) return { opId, status: 'conflict' };
    // Compared with editedAt, not updatedAt. An account edited at .001 whose balance moved at .002
    // still takes an edit based on .001. Without a base version nothing is compared, and a create
    // simply replaces what is there.
    if (op.kind !== 'create' && current && op.baseVersion && op.baseVersion < current.editedAt) {
      return { opId, status: 'conflict', current: current.doc };
    }
    // An update must carry its amount as well, since a missing one becomes NaN. The refusal comes
    // before the id is noted, so the same operation is judged anew when it returns.
    if (op.entity === 'transaction' && op.kind !== 'delete' && Number.isNaN(Number(op.payload.mablagh))) {
      return { opId, status: 'rejected', error: 'no amount' };
    }
    this.#accepted.add(opId);
    if (op.kind === 'delete' && !current) return { opId, status: 'applied' };
    // An update is laid over the present record; a create starts from its payload alone.
    const doc = { ...(op.kind === 'update' && current?.doc), ...op.payload };
    const written = this.write(op.entity, op.entityId, op.kind === 'delete' ? null : doc);
    const sideEffects = op.entity === 'transaction' ? this.#moveBalances() : undefined;
    return { opId, status: 'applied', serverEntity: written.deleted ? undefined : written.doc, sideEffects };
  }

  /** An account's balance follows its transactions, which is no edit of the account. */
  #moveBalances() {
    const accounts = this.present('hesab-banki').map((account) => {
      const own = this.present('transaction').filter(({ hesabBankiId }) => hesabBankiId === account.id);
      // Summed anew from the transactions that are not deleted: '500' and '-200' give '300', and
      // none at all gives '0'.
      const mojodi = String(own.reduce((sum, { mablagh }) => sum + Number(mablagh), 0));
      return this.write('hesab-banki', account.id as string, { ...account, mojodi }, false).doc;
    });
    return { 'hesab-banki': accounts };
  }

  #page(kind: string, since: number) {
    // Small enough that a test soon needs several pages: seven changes come as five with hasMore,
    // then two.
    const limit = 5;
    const changes = [...this.entries.values()]
      .filter((entry) => entry.kind === kind && entry.seq > since)
      .sort((a, b) => a.seq - b.seq);
    const page = changes.slice(0, limit).map(({ id, seq, updatedAt, doc, deleted }) => ({
      id,
      seq,
      updatedAt,
      data: doc,
      ...(deleted && { deletedAt: updatedAt }),
    }));
    // The cursor is the last sequence number on the page. An empty page gives back the one that
    // was asked with, so a device never falls behind.
    return { changes: page, nextCursor: { seq: page.at(-1)?.seq ?? since }, hasMore: changes.length > limit };
  }

  #pullAll(cursors: Readonly<Record<string, number | null>>) {
    const pages = Object.entries(cursors).map(([kind, since]) => [kind, this.#page(kind, since ?? 0)] as const);
    const news = pages.filter(([, { changes }]) => changes.length > 0);
    const skipped = pages.filter(([, { changes }]) => changes.length === 0).map(([kind]) => kind);
    return { serverTime: new Date().toISOString(), entities: Object.fromEntries(news), skipped, errors: [] };
  }

  /** A resource that names its records itself. */
  #plainRequest(path: string, body: Doc): unknown {
    const [, resource, verb, id] = path.split('/') as [string, string, string?, string?];
    // Entries never leave the map and this write adds one, so the next number is a different one:
    // with three entries the id is server-3, then server-4.
    if (!id) return this.write(resource, `server-${this.entries.size}`, body).doc;
    const held = this.entries.get(`${resource}/${id}`);
    if (!held || held.deleted) throw new HttpClientException('badResponse', 'not found', answerWith(404));
    return this.write(resource, id, verb === 'delete' ? null : body).doc;
  }
}

export const answerWith = (status: number, body: unknown = null) => ({ status, headers: new Headers(), body });

/** `meanwhile` runs while a request is out; what it returns may lose the request or its answer. */
export const clientOf = (
  server: Answering,
  meanwhile: () => Promise<'request lost' | 'answer lost' | undefined> = async () => undefined,
): ApiClient => {
  const request: ApiClient['request'] = async (path, body, _query, options) => {
    // What this first call returns decides the fate of the request; the result of the second call,
    // after the server has answered, is ignored.
    const loss = await meanwhile();
    if (loss === 'request lost') throw new HttpClientException('connectionError', 'lost');
    // Through JSON as on a real network: undefined fields vanish, and the two sides share no
    // objects.
    const sent = JSON.parse(JSON.stringify(body ?? {}));
    const data = await server.answer(path, isDoc(sent) ? sent : {}, options?.headers);
    await meanwhile();
    // By now the server has carried out the request. The device cannot tell this from a request
    // that never arrived, so it has to cope with sending it twice.
    if (loss === 'answer lost') throw new HttpClientException('timeout', 'lost');
    return answerWith(200, JSON.parse(JSON.stringify({ data: data ?? {} })));
  };
  const unused = (): never => {
    throw new Error('not part of the synchronisation');
  };
  return { request, get: unused, put: unused, delete: unused, stream: unused };
};
