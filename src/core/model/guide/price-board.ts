/*
 * Introduces the page of market prices: keeping favourites, seeing a trend, choosing the unit and
 * setting an alert. The three points become dashed lines, and the tip follows as a plain
 * paragraph, since blockText adds no label to it.
 */
import type { GuideTopic } from './topic.ts';

/**
 * The summary speaks of currencies without naming one. The Persian search for the price of the
 * dollar, which a test expects to lead here, therefore relies on the dollar being listed in words.
 */
export const priceBoard: GuideTopic = {
  title: ['نمای بازار', 'Market view', 'أسعار السوق'],
  summary: [
    'قیمت روز ارز، طلا، سکه و رمزارز.',
    'Today’s prices of currencies, gold, coins and crypto.',
    'أسعار اليوم للعملات والذهب والمسكوكات والعملات المشفرة.',
  ],
  words: 'قیمت دلار یورو طلا سکه تتر بیت‌کوین بورس price dollar euro gold tether bitcoin سعر دولار يورو ذهب',
  needs: ['online'],
  sections: [
    {
      title: ['قیمت‌هایی که دنبال می‌کنی', 'The prices you follow', 'الأسعار التي تتابعها'],
      blocks: [
        {
          points: [
            [
              'روی قلب هر کدام بزن تا در «علاقه‌مندی‌ها» بماند.',
              'Tap the heart of one to keep it among your “Favourites”.',
              'اضغط على القلب ليبقى السعر في «المفضلة».',
            ],
            ['روی خودش بزن تا روند قیمت را ببینی.', 'Tap a price to see its trend.', 'اضغط على السعر لترى اتجاهه.'],
            [
              'با «واحد نمایش قیمت» تومان یا ریال را انتخاب کن.',
              'Choose toman or rial under “Price display unit”.',
              'اختر التومان أو الريال من «وحدة عرض السعر».',
            ],
          ],
        },
        {
          tip: [
            'دکمه‌ی گرد همین صفحه هشدار می‌سازد، تا وقتی قیمت به عددت رسید خبرت کنیم.',
            'The round button here sets an alert that tells you when a price reaches your number.',
            'الزر الدائري هنا يضع تنبيهًا يخبرك عندما يبلغ السعر رقمك.',
          ],
        },
      ],
    },
  ],
};
