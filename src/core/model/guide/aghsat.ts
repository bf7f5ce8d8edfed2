/*
 * Holds the guide text on loans and installment purchases as plain data, without logic. It leads
 * from adding a loan through its schedule to recording payments, then answers what to do about
 * installments paid before the loan was entered.
 */
import type { GuideTopic } from './topic.ts';

/**
 * Each text is a triple in the order Persian, English, Arabic, so a change of meaning has to be
 * made in all three places. The words string is the exception: it mixes the languages and also
 * holds terms that the visible text lacks, such as "debt" and "interest". Names in quotation marks
 * refer to labels on the screen and have to follow when a label is renamed.
 */
export const aghsat: GuideTopic = {
  title: ['اقساط و وام‌ها', 'Installments and loans', 'الأقساط والقروض'],
  summary: [
    'هر وام و خرید قسطی، با سررسید بعدی و روز آزادی‌اش.',
    'Every loan and installment purchase, with its next due date and the day it ends.',
    'كل قرض وشراء بالتقسيط، مع استحقاقه التالي ويوم انتهائه.',
  ],
  words: 'قسط وام قرض بدهی سود بانک سررسید loan installment debt interest قسط قرض دين فائدة',
  sections: [
    {
      title: ['ثبت وام یا خرید قسطی', 'Adding a loan or purchase', 'إضافة قرض أو شراء'],
      blocks: [
        {
          steps: [
            [
              'در «اقساط» دکمه‌ی + را بزن؛ نوع، عنوان و مبلغ کل را بنویس.',
              'On “Installments”, tap + and enter type, title and total amount.',
              'في «الأقساط» اضغط + واكتب النوع والعنوان والمبلغ الكلي.',
            ],
            [
              'تعداد قسط‌ها و سررسید اول را بگو. برنامه‌ی پرداخت خودش ساخته می‌شود.',
              'Say how many installments there are and when the first is due. The schedule makes itself.',
              'حدد عدد الأقساط وأول استحقاق. يُنشأ جدول السداد تلقائيًا.',
            ],
            [
              'هر بار که قسطی دادی، «ثبت پرداخت» را بزن.',
              'Each time you pay one, tap “Record payment”.',
              'كلما دفعت قسطًا اضغط «تسجيل دفعة».',
            ],
          ],
        },
        {
          tip: [
            'قبل از وام بعدی، «اگر وام تازه بگیرم؟» نشان می‌دهد قسط‌هایت چقدر سنگین می‌شوند.',
            'Before the next loan, “What if I take a new loan?” shows how heavy your months become.',
            'قبل القرض التالي يبيّن «ماذا لو أخذت قرضًا جديدًا؟» كم تثقل أقساطك.',
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: [
        'قسط‌های قبلی را هم باید وارد کنم؟',
        'Must I enter the installments already paid?',
        'هل أُدخل الأقساط المدفوعة سابقًا؟',
      ],
      answer: [
        'نه یکی‌یکی. وام را با سررسید اولش بساز و بگو چند قسط را داده‌ای.',
        'Not one by one. Add the loan with its first due date, and say how many are paid.',
        'ليس واحدًا واحدًا. أضف القرض بأول استحقاق له وحدد كم قسطًا دفعت.',
      ],
    },
  ],
};
