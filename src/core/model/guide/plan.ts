/*
 * Shows how to divide a month’s money: open the plan from the savings goals, let obligations go
 * first, share out the rest and confirm. It is data only, with one section whose three steps
 * sectionText numbers in array order.
 */
import type { GuideTopic } from './topic.ts';

/**
 * Its place in the guide comes from guideTopicIds, not from the order of keys in guideTopics. The
 * need “online” is not consulted by visibleGuideTopics or searchGuide, so the topic is listed and
 * found either way.
 */
export const plan: GuideTopic = {
  title: ['برنامه‌ی این ماه', 'This month’s plan', 'خطة هذا الشهر'],
  summary: [
    'پول این ماه را پیش از خرج کردن میان کارها تقسیم کن.',
    'Give this month’s money its tasks before you spend it.',
    'وزّع مال هذا الشهر قبل أن تنفقه.',
  ],
  words: 'برنامه‌ریزی حقوق درآمد چکاپ هفتگی تقسیم plan payday income weekly check-in تخطيط راتب دخل أسبوعي',
  needs: ['online'],
  sections: [
    {
      title: ['تقسیم پول', 'Dividing the money', 'تقسيم المال'],
      blocks: [
        {
          steps: [
            [
              'در «هدف‌های پس‌انداز»، نشان تقویم بالای صفحه را بزن.',
              'On “Savings goals”, tap the calendar icon at the top.',
              'في «أهداف التوفير» اضغط رمز التقويم في الأعلى.',
            ],
            [
              'اول تعهدها کنار می‌روند: قسط، چک و اجاره. بقیه را با لغزنده میان خرج‌ها و هدف‌ها جابه‌جا کن.',
              'Obligations come first: installments, cheques, rent. Move the rest between spending and goals with the sliders.',
              'تأتي الالتزامات أولًا: الأقساط والشيكات والإيجار. وزّع الباقي بين المصاريف والأهداف بالمنزلقات.',
            ],
            [
              '«تأییدِ برنامه» را بزن. در طول ماه می‌بینی چقدر طبق آن پیش می‌روی.',
              'Tap “Confirm plan”. During the month you see how well you keep to it.',
              'اضغط «تأكيد الخطة». وخلال الشهر ترى مدى التزامك بها.',
            ],
          ],
        },
      ],
    },
  ],
};
