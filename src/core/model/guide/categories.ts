/*
 * Explains how to create, nest and reorder categories, and how marking them as need or want feeds
 * the spending tips. The title comes from the shared `words` table, so a change there reaches this
 * topic too. The quoted screen names inside the steps are literals and have to be changed by hand.
 */
import { words } from '../words.ts';
import type { GuideTopic } from './topic.ts';

/**
 * The imported `words` and the property `words` below are unrelated: one is a table of shared
 * texts, the other this topic's search terms. `words.categories` must have the same three-language
 * shape as a written-out title, because the search spreads it in the same way. In English,
 * “deleted category” hits both telling words of the problem's question, which meets the default
 * minimum of two, so that answer is found whatever the title adds.
 */
export const categories: GuideTopic = {
  title: words.categories,
  summary: [
    'می‌گویند پولت کجا می‌رود، و کدام خرج ضروری است.',
    'They tell where your money goes, and which spending is a need.',
    'تخبرك أين يذهب مالك وأي إنفاق ضروري.',
  ],
  words: 'دسته‌بندی گروه زیردسته نیاز خواسته ضروری دلخواه category group need want تصنيف مجموعة ضروري',
  sections: [
    {
      title: ['ساختن و تغییر دادن', 'Making and changing them', 'الإنشاء والتعديل'],
      blocks: [
        {
          steps: [
            [
              'در «دسته‌ها» دکمه‌ی + را بزن؛ نام، آیکن و رنگ را انتخاب کن.',
              'On “Categories”, tap + and choose name, icon and colour.',
              'في «الفئات» اضغط + واختر الاسم والأيقونة واللون.',
            ],
            [
              'برای دسته‌های ریزتر، «دسته‌ی والد» را انتخاب کن.',
              'For finer ones, choose a “Parent category”.',
              'للفئات الأدق اختر «الفئة الرئيسية».',
            ],
            [
              'با «ویرایش دسته‌ها» ترتیب و نام‌ها را عوض کن.',
              'Use “Edit categories” to change order and names.',
              'استخدم «تعديل الفئات» لتغيير الترتيب والأسماء.',
            ],
          ],
        },
        {
          tip: [
            'بگو هر دسته «ضروری» است یا «دلخواه»؛ پیشنهادهای وارنو برای کمتر خرج کردن از همین می‌آید.',
            'Say whether a category is a “Need” or a “Want”: tips for spending less rest on it.',
            'حدد هل الفئة «ضروري» أم «اختياري»: على ذلك تُبنى نصائح تقليل الإنفاق.',
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: [
        'اگر دسته‌ای را حذف کنم تراکنش‌هایش چه می‌شوند؟',
        'What becomes of the transactions of a deleted category?',
        'ماذا يحدث لمعاملات فئة محذوفة؟',
      ],
      answer: [
        'هنگام حذف می‌توانی آن‌ها را به دسته‌ی دیگری ببری.',
        'While deleting it you can move them to another category.',
        'عند الحذف يمكنك نقلها إلى فئة أخرى.',
      ],
    },
  ],
};
