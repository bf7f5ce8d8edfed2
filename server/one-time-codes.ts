// One-time codes that prove who holds a phone number.
import { randomInt } from 'node:crypto';
import type { Guesses } from './guesses.ts';
import { Refusal } from './refusal.ts';

const codeSeconds = 120;

export type CodePurpose = 'login' | 'register' | 'password';

export class OneTimeCodes {
  readonly #codes = new Map<string, { readonly code: string; readonly until: number }>();
  readonly #guesses: Guesses;

  constructor(guesses: Guesses) {
    this.#guesses = guesses;
  }

  /** A code for the number; the one that is still valid, so that an earlier message that comes late works too. */
  issue(mobile: string, purpose: CodePurpose): { code: string; expiresIn: number } {
    const code = this.#valid(mobile, purpose) ?? String(randomInt(100_000, 1_000_000));
    this.#codes.set(`${purpose} ${mobile}`, { code, until: Date.now() + codeSeconds * 1000 });
    return { code, expiresIn: codeSeconds };
  }

  check(mobile: string, purpose: CodePurpose, code: string) {
    this.#guesses.check(mobile);
    const valid = this.#valid(mobile, purpose);
    if (valid === code) return;
    if (!valid) {
      throw new Refusal(422, (t) =>
        t(
          'این کد دیگر معتبر نیست. یک کد تازه بگیر.',
          'This code is no longer valid. Please ask for a new one.',
          'لم يعد هذا الرمز صالحًا. اطلب رمزًا جديدًا.',
        ),
      );
    }
    this.#guesses.wrong(mobile);
    throw new Refusal(422, (t) =>
      t(
        'کد درست نیست. پیامک را دوباره ببین.',
        'That code is wrong. Check the message again.',
        'الرمز غير صحيح. راجع الرسالة مرة أخرى.',
      ),
    );
  }

  /** Does what the code allows and uses it up; when that fails, the code can be tried again. */
  redeem<T>(mobile: string, purpose: CodePurpose, code: string, work: () => T): T {
    this.check(mobile, purpose, code);
    const result = work();
    this.#codes.delete(`${purpose} ${mobile}`);
    return result;
  }

  #valid(mobile: string, purpose: CodePurpose) {
    const issued = this.#codes.get(`${purpose} ${mobile}`);
    return issued && issued.until > Date.now() ? issued.code : undefined;
  }
}
