// Brings a file to the server in parts: a pause, a lost answer or a restart of the server costs no more than a few of them.
// The parts are cut from the file as they go out, so that it is never in memory as a whole.
import { UploadSession } from '#core/model/records/upload-session.ts';
import {
  type ApiError,
  ApiException,
  accepted,
  apiErrorOf,
  apiPath,
  ask,
  dataOrThrow,
  post,
} from '#core/network/index.ts';
import { Signal } from '#core/platform/phone.ts';

export interface UploadProgress {
  readonly state: 'preparing' | 'uploading' | 'paused' | 'completing' | 'completed' | 'error';
  /** In bytes, as far as the server has confirmed them. */
  readonly sent: number;
  /** In bytes a second; 0 until it is known. */
  readonly speed: number;
  readonly error?: ApiError;
}

/** The record that the file belongs to. */
export interface UploadTarget {
  readonly objectId: string;
  readonly objectType: string;
  readonly objectColumn: string;
}

const atOnce = 4;
/** Before a part that failed goes out again, in milliseconds. */
const waits = [1000, 2000, 4000];
const passing: readonly ApiError['kind'][] = ['network', 'server', 'rateLimited'];

export class Upload {
  readonly file: File;
  progress: UploadProgress = { state: 'preparing', sent: 0, speed: 0 };
  readonly #target: UploadTarget;
  readonly #changed = new Signal();
  readonly #over = new AbortController();
  #run = new AbortController();
  #id: string | undefined;

  constructor(file: File, target: UploadTarget) {
    this.file = file;
    this.#target = target;
    void this.#send();
  }

  readonly listen = (changed: () => void) => this.#changed.listen(changed);

  pause() {
    if (this.progress.state !== 'uploading') return;
    this.#run.abort();
    this.#set({ state: 'paused' });
  }

  /** Goes on after a pause or a failure. */
  resume() {
    if (this.progress.state === 'paused' || this.progress.state === 'error') void this.#send();
  }

  /** Nothing of it goes out any more; the server is not told. */
  end = () => this.#over.abort();

  /** The server forgets what it has of the file. */
  async cancel() {
    this.end();
    if (this.#id) await post(accepted, apiPath`/attachment/upload-session/${this.#id}/cancel`);
  }

  async #send() {
    this.#run = new AbortController();
    const signal = AbortSignal.any([this.#over.signal, this.#run.signal]);
    this.#set({ state: this.#id ? 'uploading' : 'preparing' });
    try {
      await this.#bring(signal);
    } catch (error) {
      // Whoever ended it knows.
      if (signal.aborted) return;
      this.#run.abort();
      this.#set({ state: 'error', error: apiErrorOf(error) });
    }
  }

  async #bring(signal: AbortSignal) {
    let session = this.#id ? await this.#status(signal) : await this.#begin(signal);
    this.#id = session.id;
    while (session.missingChunks.length > 0) {
      this.#set({ state: 'uploading', sent: session.uploadedBytes });
      await this.#sendParts(session, signal);
      session = await this.#status(signal);
    }
    this.#set({ state: 'completing', sent: this.file.size });
    if (!session.completedAttachmentId) {
      dataOrThrow(await post(accepted, apiPath`/attachment/upload-session/${session.id}/complete`, {}, { signal }));
    }
    this.#set({ state: 'completed' });
  }

  async #begin(signal: AbortSignal) {
    const { name: fileName, size: fileSize } = this.file;
    const about = { fileName, fileType: 'application/vnd.android.package-archive', fileSize, main: true };
    const request = { ...this.#target, ...about };
    return dataOrThrow(await post(UploadSession.read, '/attachment/upload-session/start', request, { signal }));
  }

  async #status(signal: AbortSignal) {
    return dataOrThrow(await ask(UploadSession.read, apiPath`/attachment/upload-session/${this.#id!}`, {}, { signal }));
  }

  async #sendParts({ id, chunkSize, missingChunks }: UploadSession, signal: AbortSignal) {
    const waiting = missingChunks.values();
    const [began, before] = [performance.now(), this.progress.sent];
    const sendOneByOne = async () => {
      for (const number of waiting) {
        const part = this.file.slice((number - 1) * chunkSize, number * chunkSize);
        await sendPart(apiPath`/attachment/upload-session/${id}/chunk/${String(number)}`, part, signal);
        const sent = this.progress.sent + part.size;
        const seconds = (performance.now() - began) / 1000;
        this.#set({ state: 'uploading', sent, ...(seconds > 0.3 && { speed: (sent - before) / seconds }) });
      }
    };
    await Promise.all(Array.from({ length: atOnce }, sendOneByOne));
  }

  #set(change: Partial<UploadProgress>) {
    const { error: _, ...held } = this.progress;
    this.progress = { ...held, ...change };
    this.#changed.send();
  }
}

async function sendPart(path: string, part: Blob, signal: AbortSignal) {
  for (const wait of [...waits, undefined]) {
    const answer = await post(accepted, path, part, { signal, skipRetry: true });
    signal.throwIfAborted();
    if (answer.ok) return;
    if (wait === undefined || !passing.includes(answer.error.kind)) throw new ApiException(answer.error);
    await new Promise((resolve) => setTimeout(resolve, wait));
    signal.throwIfAborted();
  }
}
