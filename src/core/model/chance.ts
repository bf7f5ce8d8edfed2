// Chance that falls the same way every time: the demo data of a seed never changes.

export class Chance {
  #state: number;

  constructor(seed: number) {
    this.#state = seed;
  }

  /** From 0 to just below 1. */
  next(): number {
    this.#state = (this.#state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(this.#state ^ (this.#state >>> 15), 1 | this.#state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }

  between = (from: number, to: number): number => from + this.next() * (to - from);
  happens = (share: number): boolean => this.next() < share;
  pick = <T>(choices: readonly T[]): T => choices[Math.floor(this.next() * choices.length)]!;
}
