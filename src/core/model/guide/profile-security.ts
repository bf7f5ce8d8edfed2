/*
 * Covers signing in, the devices that are signed in, and what to do when a phone, password or
 * number is lost or changed. One short section explains the settings, and most of the help is in
 * the problems. Their questions also work as search text, so rewording one changes what people can
 * find. The answers are not read by matches.
 */
import type { GuideTopic } from './topic.ts';

export const profileSecurity: GuideTopic = {
  title: ['پروفایل و امنیت', 'Profile and security', 'الملف الشخصي والأمان'],
  summary: [
    'نام و عکس، رمز، اثر انگشت و دستگاه‌هایی که واردند.',
    'Name and photo, password, fingerprint and the devices signed in.',
    'الاسم والصورة وكلمة المرور والبصمة والأجهزة المسجلة.',
  ],
  words:
    'فراموشی یادم رفته حساب کاربری رمز پسورد اثر انگشت چهره قفل خروج تنظیمات گوشی گم‌شده password fingerprint lock logout settings lost كلمة مرور السر بصمة قفل خروج إعدادات',
  sections: [
    {
      title: ['حسابت را امن کن', 'Keep your account safe', 'احمِ حسابك'],
      blocks: [
        {
          points: [
            [
              'در «پروفایل»، «امنیت و ورود» را باز کن.',
              'In “Profile”, open “Security & login”.',
              'في «الملف الشخصي» افتح «الأمان وتسجيل الدخول».',
            ],
            [
              'با «ورود بیومتریک» با اثر انگشت یا چهره وارد شو.',
              '“Biometric login” lets you in with your fingerprint or face.',
              'يتيح «تسجيل الدخول البيومتري» الدخول ببصمتك أو وجهك.',
            ],
            [
              '«جلسه‌های فعال» نشان می‌دهد حسابت کجا باز است.',
              '“Active sessions” shows where your account is open.',
              'تعرض «الجلسات النشطة» أين حسابك مفتوح.',
            ],
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: ['گوشی‌ام گم شده', 'I lost my phone', 'فقدت هاتفي'],
      answer: [
        'از دستگاه دیگری وارد شو و در «جلسه‌های فعال»، «خروج از همه‌ی دستگاه‌های دیگر» را بزن.',
        'Sign in elsewhere and tap “Sign out of all other devices” under “Active sessions”.',
        'سجّل الدخول من جهاز آخر واضغط «الخروج من كل الأجهزة الأخرى» في «الجلسات النشطة».',
      ],
    },
    {
      question: ['رمزم را فراموش کرده‌ام', 'I forgot my password', 'نسيت كلمة المرور'],
      answer: [
        'با کد پیامکی وارد شو و در «امنیت و ورود»، «فراموشی رمز عبور» را بزن.',
        'Sign in with a code by SMS, then tap “Forgot password” under “Security & login”.',
        'ادخل برمز الرسالة ثم اضغط «نسيت كلمة المرور» في «الأمان وتسجيل الدخول».',
      ],
    },
    {
      question: ['گوشی‌ام را عوض کرده‌ام', 'I have a new phone', 'لدي هاتف جديد'],
      answer: [
        'آنجا با همان شماره وارد شو؛ هر چه همگام شده باشد، برمی‌گردد.',
        'Sign in there with the same number. Whatever was synced comes back.',
        'سجّل الدخول فيه بالرقم نفسه. يعود كل ما تمت مزامنته.',
      ],
    },
    {
      question: ['شماره‌ی موبایلم عوض شده', 'My mobile number has changed', 'تغير رقم جوالي'],
      answer: [
        'از بخش «پشتیبانی» بنویس تا شماره‌ی حسابت را عوض کنند. تا آن وقت با شماره‌ی قبلی وارد شو.',
        'Write to “Support”, who change the number of your account. Until then sign in with the old one.',
        'اكتب إلى «الدعم» ليغيروا رقم حسابك. وحتى ذلك الحين سجّل الدخول بالرقم القديم.',
      ],
    },
    {
      question: ['می‌خواهم حسابم را در وارنو حذف کنم', 'I want to delete my account', 'أريد حذف حسابي في وارنو'],
      answer: [
        'از بخش «پشتیبانی» بنویس تا حسابت را ببندند. آنچه ثبت کرده‌ای نزد وارنو می‌ماند. هر چه لازم داری، پیش از آن با «خروجی» بردار.',
        'Write to “Support”, who close it. What you recorded stays with Varnu. Take along what you need with “Export” first.',
        'اكتب إلى «الدعم» ليغلقوه. ويبقى ما سجّلته لدى وارنو. وخذ ما تحتاج إليه قبل ذلك بـ«تصدير».',
      ],
    },
  ],
};
