// Sentences that several pages of the wallet say.
import type { Texts } from '#core/model/language.ts';

/**
 * Words the sentences with the t that the caller passes. They are functions and not constants, so
 * a component that calls them while rendering gets them in the language its t speaks at that
 * moment.
 */
export const unavailableTexts = (t: Texts) => ({
  title: t('کیف پول در دسترس نیست', 'Wallet unavailable', 'المحفظة غير متاحة'),
  message: t(
    'موجودی و دعوت‌ها فقط آنلاین خوانده می‌شوند. اتصال که برگردد، همین‌جا نشان داده می‌شود.',
    'Your balance and invites need a connection. They’ll show up here as soon as you’re back online.',
    'يُقرأ الرصيد والدعوات عبر الإنترنت فقط. ستظهر هنا فور عودة الاتصال.',
  ),
});

/** "2 of 3" */
export const partText = (t: Texts, done: number, all: number) =>
  t(`${done} از ${all}`, `${done} of ${all}`, `${done} من ${all}`);
