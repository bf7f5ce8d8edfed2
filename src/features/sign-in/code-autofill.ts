// Lets the phone fill in the sign-in code: what is explained to the person, then the phone's own question.
import type { Texts } from '#core/model/language.ts';
import { canReadSms, requestSmsAccess } from '#core/platform/sms.ts';
import { askDevicePermission } from '#core/ui/messages/device-permission.tsx';
import type { PermissionExplanation } from '#core/ui/messages/permission-explainer-sheet.tsx';

/** Undefined when the person keeps things as they are; otherwise the phone's answer. */
export async function enableCodeAutofill(t: Texts): Promise<boolean | undefined> {
  // The isGranted field carries the function itself, not its present answer, so the state can be
  // looked up again whenever it is called. The const assertion keeps the permission name a literal
  // type instead of any string. The explanation is built anew for each request, in the language
  // that t has now.
  const request = { permission: 'smsOtp', explanation: explanationIn(t), isGranted: canReadSms } as const;
  // Leaves with undefined, not false, and the difference matters to CodeHint in the code step:
  // undefined keeps its offer on screen for another try, while false replaces it with the advice
  // to paste the code.
  if (!(await askDevicePermission(request))) return;
  // Reached only after a yes to the explanation, so the phone's own question never comes without a
  // reason given first. Its answer goes back unchanged: true becomes granted in the caller, false
  // becomes refused.
  return requestSmsAccess(
    t(
      'وارنو پیامک‌های این گوشی را بخواند؟',
      'Allow Varnu to read the messages on this phone?',
      'هل تسمح لوارنو بقراءة رسائل هذا الهاتف؟',
    ),
  );
}

/**
 * A function, because the texts need t and so the language of the moment; a constant would have to
 * settle on one when the module loads. It stands below its caller, which works because it runs
 * only once enableCodeAutofill is called. The neverDone entries are promises made to the person,
 * so whoever changes how messages are read, kept or sent has to hold the change against them, in
 * all three languages.
 */
const explanationIn = (t: Texts): PermissionExplanation => ({
  icon: 'password',
  title: t('چرا برای ورود، دسترسیِ پیامک؟', 'Why SMS access to sign in?', 'لماذا إذن الرسائل لتسجيل الدخول؟'),
  body: t(
    'تا کدِ ورودی که همین حالا برایت فرستادیم را خودِ وارنو بخواند و در کادرها بگذارد.',
    'So Varnu can read the sign-in code we just sent you and fill it in for you.',
    'ليقرأ وارنو رمز الدخول الذي أرسلناه إليك الآن ويضعه في الخانات.',
  ),
  uses: [
    {
      icon: 'bolt',
      title: t('پرشدنِ خودکارِ کدِ ورود', 'The sign-in code fills itself', 'رمز الدخول يُملأ تلقائيًا'),
      body: t(
        'لازم نیست کد را حفظ کنی، از برنامه بیرون بروی و برگردی؛ به‌محضِ رسیدنِ پیامک، کد سرِ جایش می‌نشیند.',
        'No memorising the code, leaving the app and coming back; the moment the message arrives, the code lands in the boxes.',
        'لا حاجة إلى حفظ الرمز أو مغادرة التطبيق والعودة إليه؛ ما إن تصل الرسالة حتى يستقر الرمز في مكانه.',
      ),
    },
    {
      icon: 'signal_cellular_off',
      title: t(
        'روی گوشی‌های بدونِ گوگل‌پلی هم کار کند',
        'Works on phones without Google Play',
        'يعمل على الهواتف بدون Google Play',
      ),
      body: t(
        'راهِ بدونِ دسترسیِ اندروید به سرویس‌های گوگل وابسته است و روی خیلی از گوشی‌های ایران کار نمی‌کند؛ این مسیر همه‌جا کار می‌کند.',
        'Android’s permission-free path depends on Google services and fails on many phones here; this path works everywhere.',
        'طريقة أندرويد بلا إذن تعتمد على خدمات Google ولا تعمل على هواتف كثيرة هنا؛ أما هذه الطريقة فتعمل في كل مكان.',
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
      'فقط دنبالِ همان کدِ عددیِ ورود می‌گردیم؛ محتوای پیامک‌های دیگر خوانده یا ذخیره نمی‌شود.',
      'We look only for that numeric sign-in code; the content of other messages is never read or stored.',
      'نبحث عن رمز الدخول الرقمي فقط؛ لا تُقرأ الرسائل الأخرى ولا تُحفظ.',
    ),
  ],
  ifNo: t(
    'کد را خودت از پیامک نگاه می‌کنی و تایپ می‌کنی. ورودت هیچ فرقِ دیگری نمی‌کند.',
    'You read the code from your messages and type it in yourself. Nothing else about signing in changes.',
    'تقرأ الرمز من رسائلك وتكتبه بنفسك. لا يتغير شيء آخر في تسجيل الدخول.',
  ),
});
