/*
 * Leads a worker from entering a job to reading the month’s payslip, then warns that the
 * employer’s figures may differ. The steps follow the order of use, since the payslip is worked
 * out from the pay and the days recorded before it.
 */
import type { GuideTopic } from './topic.ts';

/**
 * Steps carry no numbers of their own: blockText counts from the array index, so “Add job” becomes
 * 1 and the payslip 3, and a step put in between renumbers the rest. The English “shift” is found
 * only through words.
 */
export const payroll: GuideTopic = {
  title: ['حقوق و دستمزد', 'Payroll', 'الرواتب'],
  summary: [
    'ساعت‌های کارت را ثبت کن و فیش ماه را پیش از روز حقوق ببین.',
    'Record your hours and see the month’s payslip before payday.',
    'سجّل ساعاتك واطلع على قسيمة الشهر قبل يوم الراتب.',
  ],
  words: 'حقوق فیش شیفت اضافه‌کاری بیمه مالیات کار salary payslip shift overtime tax wage راتب قسيمة مناوبة ضريبة أجر',
  sections: [
    {
      title: ['از شغل تا فیش', 'From job to payslip', 'من الوظيفة إلى القسيمة'],
      blocks: [
        {
          steps: [
            [
              'در «حقوق و دستمزد»، «افزودن شغل» را بزن و دستمزدت را بنویس.',
              'On “Payroll”, tap “Add job” and enter what you are paid.',
              'في «الرواتب» اضغط «إضافة وظيفة» واكتب أجرك.',
            ],
            [
              'هر روز کاری را با + ثبت کن. خروج پس از نیمه‌شب، روز بعد حساب می‌شود.',
              'Record each working day with +. Leaving after midnight counts as the next day.',
              'سجّل كل يوم عمل بزر +. الخروج بعد منتصف الليل يُحسب لليوم التالي.',
            ],
            [
              '«فیش حقوقی» اضافه‌کاری، مزایا، بیمه و مالیات را حساب می‌کند.',
              'The “Payslip” works out overtime, allowances, insurance and tax.',
              'تحسب «قسيمة الراتب» العمل الإضافي والبدلات والتأمين والضريبة.',
            ],
          ],
        },
        {
          warning: [
            'این حساب از قانون کار همان سال می‌آید؛ فیش کارفرما ممکن است کمی فرق کند.',
            'It follows the wage rules of the year; your employer’s payslip may differ a little.',
            'يتبع الحساب قواعد أجور السنة، وقد تختلف قسيمة صاحب العمل قليلًا.',
          ],
        },
      ],
    },
  ],
};
