// The tour of a new account. Every household begins with a cash account, so the form is shown to all who ask.

import { begin, chapterFor, field, guessed, required, save } from '#core/live/tour-steps.ts';
import type { TourBuilder } from '#core/navigation/index.ts';
import { collections, whenRead } from '#core/storage/index.ts';

/**
 * True for one account of another type than cash, and for two or more of whatever type. A single
 * cash account gives 1 > 1 as false and no other type, so the result is false; two cash accounts
 * give true.
 */
const hasOwnAccount = async () => {
  const accounts = await whenRead(collections['hesab-banki'].listProvider);
  return accounts.length > 1 || accounts.some(({ noe }) => noe !== 'cash');
};

/**
 * The accounts are read only when the form is already open, because && stops at the first false.
 * The second argument is therefore false in one case: an open form in a household for which
 * hasOwnAccount is true.
 */
export const accountsTour: TourBuilder = async (start) =>
  chapterFor(
    {
      route: '/app/home',
      isSection: true,
      permission: 'hesab_banki_create',
      invitation: () => begin('hesab.fab', 'hesab.cta.create'),
      form,
    },
    !(start.isFormOpen && (await hasOwnAccount())),
    start,
  );

/**
 * The keys have to match the stepKey of the TourTarget elements in AccountFormSheet, and the steps
 * follow the order of those fields from top to bottom. Rename or move a field in both places.
 */
const form = () => [
  required(
    'hesab.form.name',
    'title',
    ['نام حساب', 'Account name', 'اسم الحساب'],
    ['نامی که خودت بشناسی.', 'A name that you recognise.', 'اسم تعرفه أنت.'],
  ),
  field(
    'hesab.form.card',
    'credit_card',
    ['شماره کارت', 'Card number', 'رقم البطاقة'],
    ['اختیاری است؛ بانک را خودش پیدا می‌کند.', 'Optional; it tells the bank by itself.', 'اختياري؛ يحدد البنك تلقائيًا.'],
  ),
  guessed(
    'hesab.form.balance',
    'payments',
    ['موجودیِ امروز', 'Today’s balance', 'الرصيد اليوم'],
    ['آنچه الان در این حساب داری.', 'What is in this account right now.', 'ما يوجد في هذا الحساب الآن.'],
  ),
  field(
    'hesab.form.otp',
    'sms',
    ['ثبت از پیامک رمز دوم', 'Record from OTP SMS', 'التسجيل من رسالة كلمة المرور الثانية'],
    [
      'اگر بانکت فقط پیامک رمز دوم می‌فرستد، روشنش کن.',
      'Turn it on if your bank sends no other messages.',
      'فعّله إن كان بنكك لا يرسل رسائل أخرى.',
    ],
  ),
  field(
    'hesab.form.color',
    'palette',
    ['رنگ کارت', 'Card colour', 'لون البطاقة'],
    ['تا زودتر پیدایش کنی.', 'So that you spot it sooner.', 'لتميّزها أسرع.'],
  ),
  ...save('hesab.form'),
];
