// What people tell at length, or several things at once, and what they put right a moment later.
import type { Checked } from './checked.ts';

export const told: readonly Checked[] = [
  ['قبض برق اومده ۳۸۰ تا ۲۰ دی وقت داره یادم بنداز', 'create_reminder', '20 دی'],
  ['از ملی ۴ تومن فرستادم صادرات که قسط وام ماشین برگشت نخوره', 'create_transfer', 'خرج خانه ← حقوق امیر', 4_000_000],
  ['از حقوقم ۸ تومن زدم به خرج خونه', 'create_transfer', 'حقوق نرگس ← خرج خانه', 8_000_000],
  ['آجیل و انار گرفته بودیم سه تومن و خورده ای، بزن ۳۱۵۰', 'hazine', 3_150_000],
  ['دیشب بیرون بودیم، پیتزا، ۱/۴۵۰ شد، امیر با کارت خودش داد', 'hazine', 1_450_000, '10 دی', 'حقوق امیر'],
];
