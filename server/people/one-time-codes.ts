// One-time codes that prove who holds a phone number.
import { randomInt } from 'node:crypto';
import { Refusal } from '#server/http/refusal.ts';
import type { Limit } from './limit.ts';
import type { SentCodes } from './sent-codes.ts';

const codeSeconds = 120;
/** Whoever has shown the code may take so long to think of a new password. */
const shownSeconds = 900;
/** However many take part in guessing, so many wrong ones end a code. */
const mostWrong = 100;

export type CodePurpose = 'login' | 'register' | 'password';

interface Issued {
  readonly code: string;
  readonly until: number;
  readonly wrong: number;
}

export class OneTimeCodes {
  readonly #issued = new Map<string, Issued>();
  readonly #wrongGuesses: Limit;
  readonly #sent: SentCodes;

  constructor(wrongGuesses: Limit, sent: SentCodes) {
    this.#wrongGuesses = wrongGuesses;
    this.#sent = sent;
  }

  /** A code for the number; the one that is still valid, so that an earlier message that comes late works too. */
  issue(mobile: string, purpose: CodePurpose): { code: string; expiresIn: number } {
    const { code, wrong } = this.#valid(mobile, purpose) ?? { code: String(randomInt(100_000, 1_000_000)), wrong: 0 };
    this.#issued.set(`${purpose} ${mobile}`, { code, until: Date.now() + codeSeconds * 1000, wrong });
    this.#sent.note({ code, receiver: mobile, scope: purpose });
    return { code, expiresIn: codeSeconds };
  }

  /** @param visitor who gives the code */
  check(visitor: string, mobile: string, purpose: CodePurpose, code: string) {
    this.#wrongGuesses.check(visitor);
    const valid = this.#valid(mobile, purpose);
    if (valid?.code === code) {
      this.#issued.set(`${purpose} ${mobile}`, { ...valid, until: Date.now() + shownSeconds * 1000 });
      return this.#sent.mark('verified', mobile, purpose, code);
    }
    if (!valid) {
      throw new Refusal(422, (t) =>
        t(
          'این کد دیگر معتبر نیست. یک کد تازه بگیر.',
          'This code is no longer valid. Please ask for a new one.',
          'لم يعد هذا الرمز صالحًا. اطلب رمزًا جديدًا.',
        ),
      );
    }
    this.#wrongGuesses.count(visitor);
    this.#issued.set(`${purpose} ${mobile}`, { ...valid, wrong: valid.wrong + 1 });
    throw new Refusal(422, (t) =>
      t(
        'کد درست نیست. پیامک را دوباره ببین.',
        'That code is wrong. Check the message again.',
        'الرمز غير صحيح. راجع الرسالة مرة أخرى.',
      ),
    );
  }

  /** Does what the code allows and uses it up; when that fails, the code can be tried again. */
  redeem<T>(visitor: string, mobile: string, purpose: CodePurpose, code: string, work: () => T): T {
    this.check(visitor, mobile, purpose, code);
    const result = work();
    this.#issued.delete(`${purpose} ${mobile}`);
    this.#sent.mark('used', mobile, purpose, code);
    return result;
  }

  #valid(mobile: string, purpose: CodePurpose) {
    const issued = this.#issued.get(`${purpose} ${mobile}`);
    return issued && issued.until > Date.now() && issued.wrong < mostWrong ? issued : undefined;
  }
}
