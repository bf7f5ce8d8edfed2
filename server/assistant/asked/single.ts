// Single payments and incomes: then and now, by whom, whether they came, and what a household never wrote down by that name.
import type { Books } from './books.ts';
import { asks, type Checked } from './checked.ts';

export const singles = ({ lastDay, lastPrice, earnedFor, thisYear }: Books): readonly Checked[] => [
  ['مینا قسط این ماهشو زده یا باید باز زنگ بزنم خجالت بکشم', 'هنوز ثبت نشده', 3_000_000],
  ['گاز اخطار زده. مگه قبض گاز رو ندادیم؟', 'چرا', lastPrice('قبض گاز'), lastDay('قبض گاز')],
  ['اجاره پارسال چند بود الان چنده', 12_100_000, 16_300_000, lastPrice('اجاره‌ی خانه')],
  ['کاپشن پارسا چند بود؟ خواهرم خوشش اومده میپرسه', 'با این نام ثبت نشده', 'پوشاک', lastPrice('پوشاک')],
  ['مستاجر فردیس اجاره شو ریخته؟', 'از مستاجر «آپارتمان فردیس» پولی ثبت نشده'],
  ['پول تعمیر لباسشویی رو من دادم یا امیر؟', 'خرج خانه', lastPrice('تعمیر ماشین لباسشویی')],
  ['بنزین ۲۰۸ تومنی ثبت شده؟', 'بله، ثبت شده', 208_000, lastDay('بنزین')],
  ['۵ تومنی که رضا پس داد رفت تو کدوم حساب', 5_000_000, 'خرج خانه'],
  ['امسال از ترجمه و ویرایش چقد دراوردم', earnedFor(thisYear, 'ویرایش')],
  ['پول تولد دوست هستی رو چند دادیم', asks],
];
