// A full disk, or another program that holds the database, ends nothing: the server goes on reading, and whoever wants to write
// something is told so. What the server notes by itself waits until it can be written.
import { type Hindrance, hindranceIn } from './database.ts';

const pause = 60_000;
const toldAt = new Map<Hindrance, number>();

const complaints: Readonly<Record<Hindrance, string>> = {
  full: 'The disk is full. The server goes on reading and writes again once there is room.',
  locked: 'Another program holds the database. The server goes on reading and writes again once it is free.',
};

/** Throws whatever has another cause. */
export function passOver(error: unknown) {
  const hindrance = hindranceIn(error);
  if (!hindrance) throw error;
  if (performance.now() - (toldAt.get(hindrance) ?? Number.NEGATIVE_INFINITY) < pause) return;
  toldAt.set(hindrance, performance.now());
  console.error(complaints[hindrance]);
}

export function whereWritable(work: () => unknown) {
  try {
    work();
  } catch (error) {
    passOver(error);
  }
}

/** What a timer or an event began has nobody who catches it. */
export const surviveUnwritable = () =>
  process.on('uncaughtException', (error) => {
    try {
      passOver(error);
    } catch {
      console.error(error);
      process.exit(1);
    }
  });

const second = 1000;
const again = 5 * second;

/** Notes that are written together a second after the first of them, or as soon as they can be. */
export class Notes<T> {
  /** So many wait at most; those that came last are left out. */
  static readonly most = 10_000;
  #waiting: T[] = [];
  #timer: ReturnType<typeof setTimeout> | undefined;
  readonly #write: (notes: readonly T[]) => void;
  readonly #what: string;
  dropped = 0;

  /** @param write keeps all of them or none */
  constructor(what: string, write: (notes: readonly T[]) => void) {
    this.#what = what;
    this.#write = write;
  }

  add(note: T) {
    if (this.#waiting.length < Notes.most) this.#waiting.push(note);
    else this.dropped++;
    this.#timer ??= setTimeout(() => this.flush(), second);
  }

  flush() {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    const notes = this.#waiting;
    this.#waiting = [];
    if (notes.length === 0) return;
    try {
      this.#write(notes);
    } catch (error) {
      if (!hindranceIn(error)) {
        console.error(`${this.#what} could not be kept:`, error);
        return;
      }
      passOver(error);
      this.#waiting = notes;
      this.#timer = setTimeout(() => this.flush(), again);
    }
  }

  /** The database closes after this. */
  end() {
    this.flush();
    clearTimeout(this.#timer);
  }
}
