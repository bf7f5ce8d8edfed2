// Passwords: what is strong enough, and the slow hash by which one is recognised.
import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { Refusal } from './refusal.ts';

/** Eight characters, large and small letters, a digit, and something else. */
const rules = [/^.{8,200}$/su, /[A-Z]/, /[a-z]/, /[0-9]/, /[^A-Za-z0-9]/];

const hashOf = (password: string, salt: Buffer) =>
  new Promise<Buffer>((resolve, reject) => {
    // A kept hash holds only salt and key, not these numbers, so changing any of them makes every
    // password hashed before fail to match.
    const cost = { N: 2 ** 14, r: 8, p: 5 };
    // NFKC gives one password the same bytes however a keyboard composes its characters.
    scrypt(password.normalize('NFKC'), salt, 32, cost, (error, key) => (error ? reject(error) : resolve(key)));
  });

export async function hashPassword(password: string): Promise<string> {
  // The rules see the password as typed, before hashOf normalises it.
  if (!rules.every((rule) => rule.test(password))) throw tooWeak;
  const salt = randomBytes(16);
  return `${salt.toString('base64url')}.${(await hashOf(password, salt)).toString('base64url')}`;
}

export async function isPassword(password: string, kept: string): Promise<boolean> {
  // The base64url alphabet has no dot, so the split gives back exactly the salt and key that
  // hashPassword joined.
  const [salt, key] = kept.split('.').map((part) => Buffer.from(part, 'base64url'));
  // timingSafeEqual throws on unequal lengths; both sides are 32 bytes for anything hashPassword
  // made.
  return timingSafeEqual(await hashOf(password, salt!), key!);
}

const tooWeak = new Refusal(422, (t) =>
  t(
    'رمز باید دست‌کم ۸ نویسه و حرف بزرگ، حرف کوچک، عدد و نشانه داشته باشد.',
    'The password needs at least 8 characters with a capital and a small letter, a digit and a symbol.',
    'يجب أن تتكون كلمة المرور من 8 أحرف على الأقل وأن تضم حرفًا كبيرًا وحرفًا صغيرًا ورقمًا ورمزًا.',
  ),
);
