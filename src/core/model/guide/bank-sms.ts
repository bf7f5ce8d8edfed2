/*
 * Describes how bank messages become transactions, once by automatic reading and once by pasting
 * the text by hand. Both ways lead through the “SMS inbox”, where the first section lets new
 * messages wait for the user's approval. The single problem sends the reader to the link between
 * sender number and account, which is what the second setup step establishes in the first place.
 */
import type { GuideTopic } from './topic.ts';

/**
 * `needs` marks the topic as one for Android. `findAnswers` never looks at that field, so a caller
 * that wants to leave the topic out elsewhere has to do so on the list it passes in. In English,
 * “message” scores 3 from `words` and 1 from the summary, which just reaches the 4 for a whole
 * topic. “message transaction” has a base of 5 and two hits in the problem's question, so that
 * answer gets 5 + 3 × 2 = 11 and is returned instead of the topic.
 */
export const bankSms: GuideTopic = {
  title: ['ثبت خودکار از پیامک بانکی', 'Recording from bank SMS', 'التسجيل التلقائي من رسائل البنك'],
  summary: [
    'پیامک بانک، بدون تایپ کردن، تراکنش می‌شود.',
    'A message of your bank becomes a transaction, with nothing to type.',
    'تتحول رسالة البنك إلى معاملة دون كتابة.',
  ],
  words: 'پیامک اس‌ام‌اس رمز پویا سرشماره بانک چسباندن otp sms message paste رسالة نصية مرسل لصق',
  needs: ['android'],
  sections: [
    {
      title: ['خواندن خودکار', 'Reading by itself', 'القراءة التلقائية'],
      blocks: [
        {
          steps: [
            [
              'در «پروفایل»، «پیامک‌های بانکی» و بعد «راه‌اندازی پیامک بانکی» را باز کن.',
              'In “Profile”, open “Bank messages”, then “Set up bank SMS”.',
              'في «الملف الشخصي» افتح «رسائل البنك» ثم «إعداد رسائل البنك».',
            ],
            [
              'اجازه‌ی خواندن پیامک را بده و بگو هر بانک مال کدام حساب است.',
              'Allow reading messages, and say which bank belongs to which account.',
              'اسمح بقراءة الرسائل وحدد أي بنك لأي حساب.',
            ],
            [
              'پیامک‌های تازه در «صندوق پیامک‌ها» منتظر تأیید تو می‌مانند.',
              'New messages wait for your yes in “SMS inbox”.',
              'تنتظر الرسائل الجديدة موافقتك في «صندوق الرسائل».',
            ],
          ],
        },
        {
          tip: [
            'فقط پیامک بانک‌ها خوانده می‌شود، و متن آن‌ها از گوشی‌ات بیرون نمی‌رود.',
            'Only messages of banks are read, and their text never leaves your phone.',
            'تُقرأ رسائل البنوك فقط، ولا يغادر نصها هاتفك.',
          ],
        },
      ],
    },
    {
      title: ['بدون اجازه هم می‌شود', 'It works without permission, too', 'يعمل بلا إذن أيضًا'],
      blocks: [
        {
          text: [
            'متن پیامک را کپی کن، در «صندوق پیامک‌ها» نشان چسباندن را بزن و متن را بچسبان.',
            'Copy the message, tap the paste icon in “SMS inbox” and paste it there.',
            'انسخ الرسالة، واضغط رمز اللصق في «صندوق الرسائل» والصقها هناك.',
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: ['پیامک آمد ولی تراکنشی پیدا نشد', 'A message came, but no transaction', 'وصلت رسالة ولم تظهر معاملة'],
      answer: [
        'در «سرشماره‌های پیامک» ببین شماره‌ی فرستنده به حسابت وصل است یا نه.',
        'See in “SMS senders” whether the number that sent it belongs to your account.',
        'تحقق في «مرسلو الرسائل» من أن رقم المرسل مرتبط بحسابك.',
      ],
    },
  ],
};
