// Errors that nobody caught, for the developers: kept until the server has them. Never throws, never makes anyone wait.
import type { KeyValueStore } from '#core/platform/key-value-store.ts';
import { now } from '#core/platform/phone.ts';
import { appInUse, type Post, post } from './post.ts';
import { StoredQueue } from './stored-queue.ts';
import { withoutPersonalData } from './without-personal-data.ts';

interface CrashRecord {
  readonly kind: string;
  readonly message: string;
  readonly stack: string;
  readonly route: string;
  readonly fatal: boolean;
  readonly at: string;
}

export interface CrashDetails {
  /** Where it happened, beyond the stack. */
  readonly context?: string;
  readonly fatal?: boolean;
}

const reportsPerRun = 20;
const repeatMs = 120_000;
const settleMs = 5000;
const timeoutMs = 10_000;

export class CrashReporter {
  /** The path that the app shows now. */
  currentRoute = '';
  readonly #queue = new StoredQueue<CrashRecord>('crash_reporter.queue.v1', 30);
  readonly #lastReported = new Map<string, number>();
  readonly #post: Post;
  #reportsThisRun = 0;
  #canSend = false;
  #isSending = false;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(send: Post = post) {
    this.#post = send;
  }

  load(preferences: KeyValueStore) {
    this.#queue.load(preferences);
  }

  /** From now on there is a way to the server. */
  attach() {
    this.#canSend = true;
    if (this.#queue.items.length > 0) this.#scheduleSend();
  }

  /** @param kind names what caught the error; the server groups by it */
  record(kind: string, error: unknown, { context = '', fatal = false }: CrashDetails = {}) {
    try {
      const message = withoutPersonalData(context ? `${error} @ ${context}` : `${error}`);
      const route = withoutPersonalData(this.currentRoute);
      if (this.#reportsThisRun >= reportsPerRun || this.#isRepeat(`${kind}|${message.slice(0, 120)}|${route}`)) return;
      this.#reportsThisRun++;
      const stack = withoutPersonalData((error instanceof Error && error.stack) || '');
      this.#queue.add({ kind, message, stack, route, fatal, at: new Date(now()).toISOString() });
      this.#scheduleSend();
    } catch {}
  }

  #isRepeat(key: string) {
    const last = this.#lastReported.get(key);
    if (last !== undefined && now() - last < repeatMs) return true;
    this.#lastReported.set(key, now());
    return false;
  }

  /** Errors come in swarms: they go out together, once it is quiet. */
  #scheduleSend() {
    if (!this.#canSend) return;
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => this.#send(), settleMs);
  }

  async #send() {
    const errors = this.#queue.items;
    if (this.#isSending || errors.length === 0) return;
    this.#isSending = true;
    try {
      await this.#post('/telemetry/client-error', { errors, ...appInUse() }, timeoutMs);
      this.#queue.remove(errors);
    } catch {
      // They wait for the next report or the next start.
    } finally {
      this.#isSending = false;
    }
  }
}
