// The program that reads aloud. It is started with the first text and talks through pipes, so that the server goes on meanwhile.
import { type ChildProcessWithoutNullStreams, spawn } from 'node:child_process';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { docOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Piece } from './spoken-parts.ts';

interface VoiceOption {
  readonly id: string;
  readonly label: TextTriple;
}

/** By the names that the program gives its voices. */
export const voices: readonly VoiceOption[] = [
  { id: 'f2', label: ['صدای زن', 'Woman’s voice', 'صوت امرأة'] },
  { id: 'm3', label: ['صدای مرد', 'Man’s voice', 'صوت رجل'] },
];

const program = join(import.meta.dirname, '../../speaker/speak.mjs');
/** For one piece, from its turn on. */
const patience = 30_000;

interface Wish {
  readonly pieces: readonly Piece[];
  readonly voice: string;
  /** Ends it when nobody waits for the sound any more. */
  readonly signal: AbortSignal;
}

interface Waiting {
  readonly done: (sound: Buffer) => void;
  readonly failed: (error: Error) => void;
}

export class Speaker {
  #program: ChildProcessWithoutNullStreams | undefined;
  /** The piece that is being read: the program does one after the other. */
  #waiting: Waiting | undefined;
  #lastPiece: Promise<unknown> = Promise.resolve();
  readonly #lastTexts = new Map<string, Promise<unknown>>();

  /** Gives an MP3. A person has one text read at a time, and after each piece of it others have their turn. */
  async speak(personId: string, wish: Wish): Promise<Buffer> {
    const own = afterwards(this.#lastTexts.get(personId), () => this.#speakAll(wish));
    this.#lastTexts.set(personId, own);
    try {
      return await own;
    } finally {
      if (this.#lastTexts.get(personId) === own) this.#lastTexts.delete(personId);
    }
  }

  stop() {
    this.#program?.kill();
  }

  async #speakAll({ pieces, voice, signal }: Wish): Promise<Buffer> {
    const sounds: Buffer[] = [];
    for (const piece of pieces) {
      const next = afterwards(this.#lastPiece, () => {
        signal.throwIfAborted();
        return this.#speakPiece(piece.map(({ language, text }) => ({ voice: `${language}+${voice}`, text })));
      });
      this.#lastPiece = next;
      sounds.push(await next);
    }
    return Buffer.concat(sounds);
  }

  async #speakPiece(parts: readonly { readonly voice: string; readonly text: string }[]): Promise<Buffer> {
    const running = this.#program ?? this.#start();
    this.#program = running;
    const { promise, resolve, reject } = Promise.withResolvers<Buffer>();
    this.#waiting = { done: resolve, failed: reject };
    const timer = setTimeout(() => {
      // Whatever keeps it would keep the next piece, too.
      this.#program = undefined;
      running.kill();
      reject(new Error('speaking took too long'));
    }, patience);
    running.stdin.write(`${JSON.stringify(parts)}\n`);
    try {
      return await promise;
    } finally {
      clearTimeout(timer);
      this.#waiting = undefined;
    }
  }

  #start(): ChildProcessWithoutNullStreams {
    const started = spawn(process.execPath, [program], { env: { PATH: process.env.PATH ?? '' } });
    started.stderr.resume();
    const end = (reason: Error) => {
      if (this.#program !== started) return;
      this.#program = undefined;
      this.#waiting?.failed(reason);
    };
    started.on('error', end);
    started.stdin.on('error', end);
    started.on('exit', () => end(new Error('the speaker has ended')));
    createInterface({ input: started.stdout }).on('line', (line) => {
      if (this.#program !== started) return;
      const sound = soundIn(line);
      if (sound) this.#waiting?.done(sound);
      else this.#waiting?.failed(new Error(`the speaker gave no sound: ${line.slice(0, 200)}`));
    });
    return started;
  }
}

/** When it ends in the middle of an answer, half a line is left. */
function soundIn(line: string): Buffer | undefined {
  try {
    const { audio } = docOf(JSON.parse(line));
    return typeof audio === 'string' && audio ? Buffer.from(audio, 'base64') : undefined;
  } catch {
    return;
  }
}

/** Whatever became of what was before. */
const afterwards = <T>(before: Promise<unknown> | undefined, run: () => Promise<T>): Promise<T> =>
  (before ?? Promise.resolve()).then(run, run);
