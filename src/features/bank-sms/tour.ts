// The tour of the bank messages that wait to be recorded.

import { shown, told } from '#core/live/tour-steps.ts';
import type { TourBuilder } from '#core/navigation/index.ts';

/**
 * Builds a tour of three steps on the inbox route. The first is made with shown and carries the
 * key 'sms.tabs'; the two that follow are made with told and have only an icon and texts. Each
 * title and each body is a triple in the order Persian, English, Arabic, which has to be kept when
 * a text changes.
 */
export const bankSmsTour: TourBuilder = async () => ({
  route: '/app/sms-inbox',
  steps: [
    shown(
      'sms.tabs',
      'sms',
      ['حساب به حساب', 'Account by account', 'حسابًا بحساب'],
      [
        'عدد کنار هر کدام می‌گوید چند پیامک منتظر است.',
        'The number shows how many messages are waiting.',
        'يبيّن الرقم كم رسالة تنتظر.',
      ],
    ),
    told(
      'task_alt',
      ['تأیید با یک لمس', 'Confirm with a tap', 'أكّد بلمسة'],
      [
        'هر پیامکی که آمد، رویش بزن؛ مبلغ و حساب از قبل پر شده‌اند.',
        'When a message has come, tap it; amount and account are filled in already.',
        'حين تصل رسالة اضغط عليها؛ المبلغ والحساب معبّآن مسبقًا.',
      ],
    ),
    told(
      'delete_sweep',
      ['نادیده گرفتن', 'Ignore', 'تجاهل'],
      [
        'پیامکی که لازم نداری را کنار بکش. تا چند ثانیه می‌توانی برش گردانی.',
        'Swipe away what you don’t need. You can undo for a few seconds.',
        'اسحب ما لا تحتاجه جانبًا. ويمكنك التراجع خلال ثوانٍ.',
      ],
    ),
  ],
});
