// The limit on guessing the codes and the password of a number.
import { Refusal } from './refusal.ts';

const guessWindowMs = 10 * 60_000;
const maxWrongGuesses = 10;

export class Guesses {
  readonly #wrong = new Map<string, number[]>();

  /** Refuses when too many guesses went wrong lately. */
  check(mobile: string) {
    const recent = this.#recent(mobile);
    if (recent.length < maxWrongGuesses) return;
    const retryAfter = (recent[0]! + guessWindowMs - Date.now()) / 1000;
    throw new Refusal(
      429,
      (t) =>
        t(
          'چند بار اشتباه وارد شد. چند دقیقه‌ی دیگر دوباره تلاش کن.',
          'Too many wrong attempts. Please try again in a few minutes.',
          'محاولات خاطئة كثيرة. حاول مرة أخرى بعد بضع دقائق.',
        ),
      { retryAfter },
    );
  }

  wrong(mobile: string) {
    this.#wrong.set(mobile, [...this.#recent(mobile), Date.now()]);
  }

  /** Takes back a guess that was counted as wrong before it could be checked. */
  right(mobile: string) {
    this.#wrong.get(mobile)?.pop();
  }

  #recent(mobile: string) {
    return (this.#wrong.get(mobile) ?? []).filter((time) => time > Date.now() - guessWindowMs);
  }
}
