// What people want done with their records, with all that they say around it.
import type { Checked } from './checked.ts';

export const deeds: readonly Checked[] = [
  ['سوپر رو ببر رو هشت تومن، با اینا دیگه نمیشه سفره انداخت', 'create_budget', 'سوپرمارکت', 8_000_000],
  ['سفر کیش رو بنداز خرداد، اردیبهشت هستی امتحان داره', 'edit_savings_goal', 'سفر کیش', '31 خرداد'],
  ['سرویس طلا رو بیخیال شدم با این وضع، حذفش کن', 'delete_savings_goal', 'سرویس طلای نرگس'],
  ['+ نه نه وایسا پاکش نکن', 'چیزی حذف نمی‌شود'],
];
