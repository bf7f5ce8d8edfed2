/*
 * Shows how to record money lent or borrowed and how to settle it, in full or in part. The first
 * step picks the direction, which the later ones build on.
 */
import type { GuideTopic } from './topic.ts';

/**
 * The title uses nouns, while people often search with verbs. “borrow” and “lend” stand only in
 * words, so matches finds the topic by them through that list alone.
 */
export const talab: GuideTopic = {
  title: ['طلب و بدهی', 'Debts & credits', 'الديون والمستحقات'],
  summary: ['از چه کسی طلب داری و به چه کسی بدهکاری.', 'Who owes you, and whom you owe.', 'من يدين لك ومن تدين له.'],
  words: 'قرض دستی بدهکار طلبکار پس دادن owe lend borrow debt قرض سلف مدين دائن',
  sections: [
    {
      title: ['ثبت و تسویه', 'Recording and settling', 'التسجيل والتسوية'],
      blocks: [
        {
          steps: [
            [
              'در «طلب و بدهی» دکمه‌ی + را بزن و «طلبِ من» یا «بدهیِ من» را انتخاب کن.',
              'On “Debts & credits”, tap + and choose “They owe me” or “I owe them”.',
              'في «الديون والمستحقات» اضغط + واختر «لي عنده» أو «عليّ له».',
            ],
            [
              'مخاطب، مبلغ و اگر خواستی سررسید را بنویس.',
              'Enter the person, the amount and, if you like, a due date.',
              'اكتب الشخص والمبلغ، والاستحقاق إن شئت.',
            ],
            [
              'وقتی پولی رد و بدل شد، «پرداخت» یا «دریافت» را بزن. می‌توانی بخشی از آن را هم بدهی.',
              'When money changes hands, tap “Pay” or “Receive”. A part of it counts, too.',
              'عند الدفع اضغط «دفع» أو «استلام». ويمكن دفع جزء فقط.',
            ],
          ],
        },
      ],
    },
  ],
};
