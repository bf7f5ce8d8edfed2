// Whoever enters an opening balance of an account that was corrected since hears what that still changes.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { AppLanguage, Texts } from '#core/model/language.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';

/**
 * Gives null for an account without a correction date, so the caller can leave the note out.
 * Otherwise the sentence is built from that date alone; no balance is read or compared here.
 */
export function correctionNote(t: Texts, language: AppLanguage, { mojodiEslahTarikh }: HesabBanki): string | null {
  if (!mojodiEslahTarikh) return null;
  // Written out once in the person's language, then put into all three texts, of which t gives
  // back one.
  const day = formatJalaliDateLong(mojodiEslahTarikh, language);
  return t(
    `موجودیِ این حساب در ${day} اصلاح شده و از همان زمان حساب می‌شود. موجودیِ اولیه، موجودیِ امروز را عوض نمی‌کند؛ برای آن «اصلاح موجودی حساب» را بزن.`,
    `This account’s balance was corrected on ${day} and counts from there. The initial balance doesn’t change what it holds today; use “Correct account balance” for that.`,
    `صُحّح رصيد هذا الحساب في ${day} ويُحسب منذ ذلك الحين. الرصيد الأولي لا يغيّر رصيد اليوم؛ استخدم «تصحيح رصيد الحساب» لذلك.`,
  );
}
