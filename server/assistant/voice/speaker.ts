// The program that reads aloud. It is started with the first text and talks through pipes, so that the server goes on meanwhile.
import { type ChildProcessWithoutNullStreams, spawn } from 'node:child_process';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import type { TextTriple } from '#core/model/language.ts';
import type { SpokenPart } from './spoken-parts.ts';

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
const patience = 30_000;

interface Waiting {
  readonly done: (sound: Buffer) => void;
  readonly failed: (error: Error) => void;
}

export class Speaker {
  readonly #waiting = new Map<string, Waiting>();
  #program: ChildProcessWithoutNullStreams | undefined;
  #count = 0;

  /** Gives an MP3. */
  async speak(parts: readonly SpokenPart[], voice: string): Promise<Buffer> {
    const running = this.#program ?? this.#start();
    this.#program = running;
    const id = String(this.#count++);
    const { promise, resolve, reject } = Promise.withResolvers<Buffer>();
    this.#waiting.set(id, { done: resolve, failed: reject });
    const timer = setTimeout(() => {
      reject(new Error('speaking took too long'));
      // It does one thing after another: whatever keeps it would keep the next text, too.
      running.kill();
    }, patience);
    running.stdin.write(
      `${JSON.stringify({ id, parts: parts.map(({ language, text }) => ({ voice: `${language}+${voice}`, text })) })}\n`,
    );
    try {
      return await promise;
    } finally {
      clearTimeout(timer);
      this.#waiting.delete(id);
    }
  }

  stop() {
    this.#program?.kill();
  }

  #start(): ChildProcessWithoutNullStreams {
    const started = spawn(process.execPath, [program], { env: { PATH: process.env.PATH ?? '' } });
    started.stderr.resume();
    const end = (reason: Error) => {
      if (this.#program === started) this.#program = undefined;
      for (const { failed } of this.#waiting.values()) failed(reason);
    };
    started.on('error', end);
    started.stdin.on('error', end);
    started.on('exit', () => end(new Error('the speaker has ended')));
    createInterface({ input: started.stdout }).on('line', (line) => {
      const { id, audio, error } = JSON.parse(line) as { id: string; audio?: string; error?: string };
      const waiting = this.#waiting.get(id);
      if (audio) waiting?.done(Buffer.from(audio, 'base64'));
      else waiting?.failed(new Error(error ?? 'nothing to hear'));
    });
    return started;
  }
}
