// What an empty chat shows: examples of what can be said, and a first walk through them.
import { chatQuestions as all, type OfferedQuestion } from '#core/model/assistant-questions.ts';
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

/**
 * One group of sample questions under a heading. It holds only data: the wording of each question
 * lives with its OfferedQuestion, so a group picks and orders questions but does not phrase them.
 */
export interface Examples {
  readonly icon: IconName;
  /**
   * Persian, English, Arabic, in that order, like each triple in this file. The position alone
   * tells the language, so two swapped entries show the wrong one.
   */
  readonly title: TextTriple;
  readonly questions: readonly OfferedQuestion[];
}

/**
 * Both the groups and the questions inside them are ordered lists. Several questions return in the
 * walk below, such as balances and recordLunch, so changing one of those in the shared model
 * alters both places.
 */
export const examples: readonly Examples[] = [
  {
    icon: 'chat_bubble_outline',
    title: ['بپرس', 'Ask', 'اسأل'],
    questions: [all.spentThisMonth, all.spentThisWeek, all.balances],
  },
  { icon: 'search', title: ['پیدا کن', 'Find', 'ابحث'], questions: [all.findTrip, all.paidToPerson, all.ofYesterday] },
  { icon: 'add_circle_outline', title: ['ثبت کن', 'Record', 'سجّل'], questions: [all.recordLunch, all.newCategory] },
  {
    icon: 'edit_note',
    title: ['ویرایش/حذف کن', 'Edit/delete', 'عدّل/احذف'],
    questions: [all.deletePurchase, all.editPurchase],
  },
  {
    icon: 'flag',
    title: ['برنامه‌ریزی', 'Plan', 'خطّط'],
    questions: [all.planOfMonth, all.weeklyCheckIn, all.newBudget, all.nextInstallment, all.carGoal],
  },
];

/**
 * A step pairs a line of guidance with the question that carries it out. A step without a question
 * is valid, so a reader has to check for it before offering anything.
 */
export interface WalkStep {
  readonly says: TextTriple;
  /** The last step proposes nothing any more. */
  readonly proposes?: OfferedQuestion;
}

/**
 * The order matters in the middle: findTrip brings up a transaction, and deleteThat right after it
 * speaks of "that same transaction". Moved ahead of findTrip, or parted from it, deleteThat would
 * have nothing to point at. That is why it is absent from the examples above, where a question has
 * to make sense by itself.
 */
export const walk: readonly WalkStep[] = [
  {
    says: [
      'بگو ببینم؛ این ماه چقدر خرج کردی؟',
      'Let’s start; how much did you spend this month?',
      'لنبدأ؛ كم أنفقت هذا الشهر؟',
    ],
    proposes: all.spentThisMonth,
  },
  {
    says: ['حالا ببین موجودیِ حساب‌هات چقدره.', 'Now check your account balances.', 'الآن تحقّق من أرصدة حساباتك.'],
    proposes: all.balances,
  },
  {
    says: ['یه تراکنش رو با اسمش پیدا کن.', 'Find a transaction by its name.', 'ابحث عن معاملة باسمها.'],
    proposes: all.findTrip,
  },
  {
    says: [
      'حالا با همون تراکنش، ویرایش یا حذفش کن؛ می‌فهمم منظورت کدومه.',
      'Now edit or delete that same transaction; I’ll know which one you mean.',
      'الآن عدّل أو احذف نفس المعاملة؛ سأعرف أيّها تقصد.',
    ],
    proposes: all.deleteThat,
  },
  {
    says: ['یه خرج رو با یه جمله برام ثبت کن.', 'Record an expense with one sentence.', 'سجّل مصروفًا بجملة واحدة.'],
    proposes: all.recordLunch,
  },
  {
    says: [
      'همین بود؛ هر وقت گیر کردی، دنبالِ «شاید منظورت این بود؟» بگرد، همیشه کمکت می‌کنم درست بپرسی.',
      'That’s it; whenever you’re stuck, look for “Did you mean this?”. I’m always here to help you ask it right.',
      'هذا كل شيء؛ كلّما احترت، ابحث عن «هل تقصد هذا؟»، أنا دائمًا هنا لأساعدك على السؤال الصحيح.',
    ],
  },
];

/**
 * Labels by topic key. The keys are plain strings, so the compiler does not notice a misspelt or
 * unknown one: the lookup gives undefined at run time, and the caller needs an answer for that.
 */
export const topicNames: Readonly<Record<string, TextTriple>> = {
  transaction: words.transactions,
  budget: ['بودجه‌ها', 'Budgets', 'الميزانيات'],
  daraei: ['دارایی', 'Assets', 'الأصول'],
  aghsat: ['اقساط', 'Installments', 'الأقساط'],
  chek: ['مدیریت چک', 'Cheque management', 'إدارة الشيكات'],
  hadaf: ['هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'],
  recurring: ['تراکنش‌های تکرارشونده', 'Recurring transactions', 'المعاملات المتكررة'],
  dong: ['دنگ', 'Dong', 'دونغ'],
  property: ['املاک', 'Properties', 'العقارات'],
  payroll: ['حقوق و دستمزد', 'Payroll', 'الرواتب'],
  building: ['ساختمان‌ها', 'Buildings', 'المباني'],
  report: ['گزارش‌ها', 'Reports', 'التقارير'],
  calendar: ['تقویم', 'Due Calendar', 'تقويم الاستحقاقات'],
  price_board: ['نمای بازار', 'Market view', 'أسعار السوق'],
  hoshdar: ['هشدارها', 'Alerts', 'التنبيهات'],
  notification: ['اعلان‌ها', 'Notifications', 'الإشعارات'],
  guide: ['راهنمای وارنو', 'Varnu Guide', 'دليل وارنو'],
};
