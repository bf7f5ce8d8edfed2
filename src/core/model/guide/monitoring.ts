/*
 * Tells staff where the admin console is and why they may see only some of its parts.
 */
import type { GuideTopic } from './topic.ts';

/**
 * isForStaff makes visibleGuideTopics(false) leave the topic out. searchGuide does not look at the
 * flag itself, so its caller must pass ids that are already filtered; needs hides nothing there.
 */
export const monitoring: GuideTopic = {
  title: ['کنسول مدیریت', 'Admin console', 'لوحة الإدارة'],
  summary: [
    'برای همکاران وارنو: پشتیبانی، محتوا و وضعیت سامانه.',
    'For Varnu’s staff: support, content and the state of the service.',
    'لفريق وارنو: الدعم والمحتوى وحالة الخدمة.',
  ],
  words: 'ادمین پایش نقش کاربران admin monitor roles users إدارة مراقبة أدوار مستخدمون',
  needs: ['online', 'permission'],
  isForStaff: true,
  sections: [
    {
      title: ['چه چیزی را می‌بینی', 'What you see', 'ما الذي تراه'],
      blocks: [
        {
          text: [
            'کنسول در «پروفایل» زیر «مدیریت» است و فقط بخش‌هایی را نشان می‌دهد که نقشت اجازه می‌دهد.',
            'The console is in “Profile” under “Management” and shows only what your role allows.',
            'اللوحة في «الملف الشخصي» تحت «الإدارة» ولا تعرض إلا ما يسمح به دورك.',
          ],
        },
      ],
    },
  ],
};
