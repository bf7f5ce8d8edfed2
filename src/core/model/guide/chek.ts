/*
 * Follows a cheque from its entry to clearing or bouncing. Clearing is described as a change that
 * can be undone: the second step says that the account balance follows, and the problem says that
 * the recorded transaction is taken back when the status changes. The two passages rely on the
 * same behaviour and have to be kept in agreement.
 */
import type { GuideTopic } from './topic.ts';

/**
 * `words` lists both “cheque” and “check” because neither contains the other, so the search would
 * not see them as alike. “check bounce” scores 6 from `words` alone. Inflected forms of longer
 * words need no entry: “cleared” contains “clear” and counts as a hit.
 */
export const chek: GuideTopic = {
  title: ['مدیریت چک', 'Cheques', 'الشيكات'],
  summary: [
    'چک‌هایی که داده‌ای و گرفته‌ای، تا روز وصول.',
    'The cheques you wrote and received, until they clear.',
    'الشيكات التي أصدرتها واستلمتها حتى تحصيلها.',
  ],
  words: 'چک صیاد سررسید وصول برگشتی پاس cheque check sayad bounce clear شيك صياد استحقاق مرتد تحصيل',
  sections: [
    {
      title: ['ثبت و پیگیری', 'Recording and following up', 'التسجيل والمتابعة'],
      blocks: [
        {
          steps: [
            [
              'در «مدیریت چک» دکمه‌ی + را بزن؛ مبلغ، سررسید و طرف حساب را بنویس.',
              'On “Cheque management”, tap + and enter amount, due date and the other person.',
              'في «إدارة الشيكات» اضغط + واكتب المبلغ والاستحقاق والطرف الآخر.',
            ],
            [
              'روز سررسید، چک را باز کن و «وصول شد» را بزن تا موجودی حسابت هم به‌روز شود.',
              'On the due date, open it and tap “Cleared”, and the balance of your account follows.',
              'يوم الاستحقاق افتحه واضغط «تم التحصيل» ليتحدث رصيد حسابك.',
            ],
            [
              'برگشت خورد؟ از «تغییر وضعیت چک» همین را ثبت کن.',
              'Did it bounce? Record that under “Change cheque status”.',
              'ارتدّ الشيك؟ سجّل ذلك من «تغيير حالة الشيك».',
            ],
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: ['چک را اشتباهی وصول‌شده زدم', 'I marked a cheque as cleared by mistake', 'سجّلت الشيك محصّلًا بالخطأ'],
      answer: [
        'چک را باز کن و وضعیتش را عوض کن. تراکنشی که با وصول ثبت شده بود هم پس گرفته می‌شود.',
        'Open it and change its status. The transaction recorded with it is taken back, too.',
        'افتحه وغيّر حالته. وتُلغى أيضًا المعاملة المسجلة معه.',
      ],
    },
  ],
};
