// Passwords: the slow hash by which one is recognised, and the limit on guessing.
import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { countMetPasswordRules, passwordRuleCount } from '#core/model/password-rules.ts';
import { Refusal } from '#server/http/refusal.ts';
import type { Limit } from './limit.ts';
import type { Person } from './people.ts';

const hashOf = (password: string, salt: Buffer) =>
  new Promise<Buffer>((resolve, reject) => {
    const cost = { N: 2 ** 14, r: 8, p: 5 };
    scrypt(password.normalize('NFKC'), salt, 32, cost, (error, key) => (error ? reject(error) : resolve(key)));
  });

export async function hashPassword(password: string): Promise<string> {
  if (countMetPasswordRules(password) < passwordRuleCount) throw tooWeak;
  const salt = randomBytes(16);
  return `${salt.toString('base64url')}.${(await hashOf(password, salt)).toString('base64url')}`;
}

async function isPassword(password: string, kept: string): Promise<boolean> {
  const [salt, key] = kept.split('.').map((part) => Buffer.from(part, 'base64url'));
  return timingSafeEqual(await hashOf(password, salt!), key!);
}

/**
 * A guess counts as wrong until it has proved right: many that come at once must not all get past the limit.
 * @param visitor who gives the password
 */
export async function requirePassword(wrongGuesses: Limit, visitor: string, { password }: Person, given: string) {
  wrongGuesses.check(visitor);
  wrongGuesses.count(visitor);
  if (!password || !(await isPassword(given, password))) throw wrongPassword;
  wrongGuesses.uncount(visitor);
}

export const wrongPassword = new Refusal(422, (t) =>
  t('رمز درست نیست.', 'The password is wrong.', 'كلمة المرور غير صحيحة.'),
);
const tooWeak = new Refusal(422, (t) =>
  t(
    'رمز باید دست‌کم ۸ نویسه و حرف بزرگ، حرف کوچک، عدد و نشانه داشته باشد.',
    'The password needs at least 8 characters with a capital and a small letter, a digit and a symbol.',
    'يجب أن تتكون كلمة المرور من 8 أحرف على الأقل وأن تضم حرفًا كبيرًا وحرفًا صغيرًا ورقمًا ورمزًا.',
  ),
);
