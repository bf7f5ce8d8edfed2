/*
 * Explains in-app credit: how it is earned, then where the balance is seen. It is plain data that
 * guideTopics files under the id kifpool. sectionText turns the two blocks of its section into
 * text, the points as dashed lines and the last one as a paragraph.
 */
import type { GuideTopic } from './topic.ts';

/**
 * matches reads titles, summary, questions and words, but not the blocks. Here “referral” stands
 * in words alone, so dropping it there would end that match.
 */
export const kifpool: GuideTopic = {
  title: ['کیف پول و پاداش‌ها', 'Wallet and rewards', 'المحفظة والمكافآت'],
  summary: [
    'اعتبارت در وارنو، و راه‌های به دست آوردنش.',
    'Your credit in Varnu, and ways to earn it.',
    'رصيدك في وارنو وطرق كسبه.',
  ],
  words: 'وارنوکوین سکه اعتبار دعوت دوست کد معرف پاداش شارژ coin credit invite referral reward رصيد دعوة رمز مكافأة',
  needs: ['online'],
  sections: [
    {
      title: ['به دست آوردن اعتبار', 'Earning credit', 'كسب الرصيد'],
      blocks: [
        {
          points: [
            [
              'در «دعوت از دوستان» کدت را بفرست. وقتی دوستت برنامه را به کار گرفت، اعتبار می‌گیری.',
              'Send your code from “Invite friends”. You earn credit once your friend uses the app.',
              'أرسل رمزك من «دعوة الأصدقاء». تكسب رصيدًا عندما يستخدم صديقك التطبيق.',
            ],
            [
              'در «پاداش‌ها» ببین برای چه کارهایی پاداش هست.',
              '“Rewards” lists what else is rewarded.',
              'تعرض «المكافآت» ما يُكافأ عليه أيضًا.',
            ],
          ],
        },
        {
          text: [
            '«کیف پول من» موجودی و هر واریزش را نشان می‌دهد. این اعتبار فعلاً جایی خرج نمی‌شود.',
            '“My wallet” shows the balance and everything that came in. For now there is nothing to spend it on.',
            'تعرض «محفظتي» الرصيد وكل ما وصل إليها. ولا يمكن إنفاق هذا الرصيد على شيء حاليًا.',
          ],
        },
      ],
    },
  ],
};
