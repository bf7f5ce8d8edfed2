// Why the app wants to read messages, and what it never does with them.
import type { Texts } from '#core/model/language.ts';
import type { PermissionExplanation } from '#core/ui/messages/permission-explainer-sheet.tsx';

/**
 * Puts together, in the language of t, what a person reads about the permission: the reasons, what
 * is never done, and what happens after a no. It takes t as an argument and uses no hook, so
 * allowReading can call it outside a component with texts from the store, while the enable screen
 * passes those of its own hook. Both show the same words. The sentences make promises about how
 * messages are handled, so a change in that handling needs a change here, in all three languages.
 */
export const readingExplanation = (t: Texts): PermissionExplanation => ({
  icon: 'sms',
  title: t(
    'چرا وارنو می‌خواهد پیامک‌ها را بخواند؟',
    'Why does Varnu want to read your SMS?',
    'لماذا يريد وارنو قراءة رسائلك؟',
  ),
  body: t(
    'تا تراکنش‌های بانکی‌ات آماده‌ی تأییدت باشند و مجبور نباشی هر خرید را دستی وارد کنی.',
    'So your bank transactions are ready for you to confirm and you never have to type in every purchase.',
    'لتكون معاملاتك البنكية جاهزة لتأكيدك دون أن تكتب كل عملية شراء بيدك.',
  ),
  uses: [
    {
      icon: 'filter_list',
      title: t('فقط پیامکِ سرشماره‌های بانکی', 'Only messages from bank numbers', 'الرسائل الواردة من أرقام البنوك فقط'),
      body: t(
        'تراکنش‌ها فقط از پیامکِ سرشماره‌هایی ساخته می‌شوند که خودت برای حساب‌هایت ثبت کرده‌ای. در پیامک‌های دیگر وارنو فقط دنبالِ بانکی می‌گردد که شاید یادت رفته باشد؛ آن هم روی همین گوشی.',
        'Transactions are only built from the sender numbers you registered for your own accounts. In other messages Varnu only looks for a bank that you may have forgotten, and does so on this phone.',
        'لا تُنشأ المعاملات إلا من رسائل الأرقام التي سجّلتها أنت لحساباتك. أما في الرسائل الأخرى فلا يبحث وارنو إلا عن بنك ربما نسيته، وذلك على هذا الهاتف.',
      ),
    },
    {
      icon: 'receipt_long',
      title: t('ساختِ خودکارِ تراکنش', 'Creating transactions automatically', 'إنشاء المعاملات تلقائيًا'),
      body: t(
        'از متنِ پیامکِ بانک فقط مبلغ، واریز یا برداشت بودن، تاریخ، و نامِ فروشگاه یا کارتِ طرفِ مقابل برداشته می‌شود تا تراکنش ساخته شود.',
        'Only the amount, whether it was money in or out, the date, and the shop or the other card are taken from the bank message to build a transaction.',
        'لا يؤخذ من رسالة البنك إلا المبلغ وكونه إيداعًا أو سحبًا والتاريخ واسم المتجر أو البطاقة الأخرى لإنشاء المعاملة.',
      ),
    },
    {
      icon: 'account_balance_wallet',
      title: t('مانده‌ی درستِ حساب', 'A balance that matches reality', 'رصيد يطابق الواقع'),
      body: t(
        'مانده‌ای که بانک در پیامک می‌نویسد کمک می‌کند موجودیِ حساب در وارنو با واقعیت یکی بماند.',
        'The balance your bank writes in the message keeps the account balance in Varnu in sync with your real one.',
        'الرصيد الذي يكتبه البنك في الرسالة يساعد على بقاء رصيد حسابك في وارنو مطابقًا للحقيقي.',
      ),
    },
  ],
  neverDone: [
    t(
      'خواندن و تحلیلِ پیامک تماماً روی خودِ گوشیِ تو انجام می‌شود؛ متنِ هیچ پیامکی به سرورِ وارنو فرستاده نمی‌شود.',
      'Reading and parsing happen entirely on your own phone; no message text is ever sent to Varnu’s servers.',
      'تتم قراءة الرسائل وتحليلها على هاتفك فقط؛ لا يُرسل نص أي رسالة إلى خوادم وارنو.',
    ),
    t(
      'وارنو اجازه‌ی فرستادنِ پیامک ندارد؛ این دسترسی را اصلاً نگرفته‌ایم، پس هیچ پیامکی به حسابِ تو ارسال نمی‌شود.',
      'Varnu cannot send SMS. We never requested that permission, so no message is ever sent from your number.',
      'لا يستطيع وارنو إرسال الرسائل؛ لم نطلب هذا الإذن أصلًا، فلا تُرسل أي رسالة من رقمك.',
    ),
    t(
      'پیامک‌های غیربانکی ذخیره یا کپی نمی‌شوند.',
      'Non-bank messages are never stored or copied.',
      'الرسائل غير البنكية لا تُحفظ ولا تُنسخ أبدًا.',
    ),
    t(
      'تا وقتی خودت «ثبت خودکار از پیامک» را روشن نکنی، هیچ تراکنشی بدون تأییدِ تو ثبت نمی‌شود.',
      'Until you turn “Auto-capture from SMS” on yourself, no transaction is saved without your confirmation.',
      'ما لم تُفعّل «الالتقاط التلقائي من الرسائل» بنفسك، لا تُحفظ أي معاملة دون تأكيدك.',
    ),
  ],
  ifNo: t(
    'هیچ‌چیز خراب نمی‌شود: تراکنش‌ها را دستی وارد می‌کنی، یا متنِ پیامکِ بانک را کپی می‌کنی و در وارنو می‌چسبانی تا همان تحلیل انجام شود. هر وقت نظرت عوض شد، از تنظیمات روشنش کن.',
    'Nothing breaks: you enter transactions by hand, or copy the bank message text and paste it into Varnu for the same result. You can turn this on later from Settings.',
    'لا يتعطل شيء: تُدخل المعاملات بيدك، أو تنسخ نص رسالة البنك وتلصقه في وارنو للنتيجة نفسها. يمكنك تفعيله لاحقًا من الإعدادات.',
  ),
});
