// What people use, as named events without personal data, sent in batches.
import type { KeyValueStore } from '#core/platform/key-value-store.ts';
import { now, resumed } from '#core/platform/phone.ts';
import { type Post, post } from './post.ts';
import { StoredQueue } from './stored-queue.ts';

export type EventProps = Readonly<Record<string, unknown>>;

interface ProductEvent {
  readonly name: string;
  readonly at: string;
  readonly props: EventProps;
}

const batchSize = 100;
const enoughToSend = 20;
const flushMs = 60_000;

export class EventQueue {
  readonly #queue = new StoredQueue<ProductEvent>('product_events.queue.v1', 200);
  readonly #post: Post;
  #canSend = false;
  #isFlushing = false;

  constructor(send: Post = post) {
    this.#post = send;
  }

  load(preferences: KeyValueStore) {
    this.#queue.load(preferences);
  }

  /** From now on there is a way to the server. */
  attach() {
    this.#canSend = true;
    setInterval(() => this.#flush(), flushMs);
    resumed.listen(() => this.#flush());
    void this.#flush();
  }

  add(name: string, props: EventProps = {}) {
    try {
      this.#queue.add({ name, at: new Date(now()).toISOString(), props });
      if (this.#queue.items.length >= enoughToSend) void this.#flush();
    } catch {}
  }

  async #flush() {
    if (!this.#canSend || this.#isFlushing) return;
    this.#isFlushing = true;
    try {
      while (this.#queue.items.length > 0) {
        const events = this.#queue.items.slice(0, batchSize);
        await this.#post('/telemetry/event', { events });
        this.#queue.remove(events);
      }
    } catch {
      // The batch that failed and those behind it wait for the next occasion.
    } finally {
      this.#isFlushing = false;
    }
  }
}
