// The groups by which a person mutes notifications: what they are called and which kinds belong to them.
import type { TextTriple } from './language.ts';
import { notificationKinds } from './notification-kinds.ts';

/**
 * Joins the texts of each notification group with the events that belong to it. The groups are
 * written out by hand, while their events are gathered from the notification kinds by comparing
 * each kind's group with the group's code. This happens once, when the module loads, and the
 * result keeps the order in which the groups are written. The union of codes is taken from the
 * same list, so a new group needs only one new entry here, and kinds that name its code.
 */
interface GroupTexts {
  /**
   * The key that a kind names as its group. Changing it here alone would leave the group without
   * events.
   */
  readonly code: string;
  /**
   * Persian, English and Arabic, in that order.
   */
  readonly label: TextTriple;
  readonly description: TextTriple;
  /** There is no other way to learn of it: its rows stay in the list. */
  readonly inboxLocked?: true;
  /** For those who run the system. */
  readonly audience?: 'operator';
}

/**
 * 'as const' keeps every code as a literal, and 'satisfies' checks the entries without widening
 * them. With a type annotation instead, the codes would be plain strings and the union below would
 * accept any text.
 */
const groups = [
  {
    code: 'budget',
    label: ['بودجه و کنترل خرج', 'Budgets and spending', 'الميزانية وضبط الإنفاق'],
    description: [
      'وقتی به سقف بودجه نزدیک می‌شوی یا پولِ ماه کم می‌آید',
      'When you near a budget’s limit or the month’s money runs short',
      'عندما تقترب من سقف الميزانية أو ينقص مال الشهر',
    ],
  },
  {
    code: 'aghsat',
    label: ['اقساط', 'Installments', 'الأقساط'],
    description: [
      'سررسید قسط‌ها و قسط‌های عقب‌افتاده',
      'Installments that are due or overdue',
      'الأقساط المستحقة والمتأخرة',
    ],
  },
  {
    code: 'chek',
    label: ['چک‌ها', 'Cheques', 'الشيكات'],
    description: ['سررسید چک‌های پرداختی و دریافتی', 'Cheques to pay and to cash', 'شيكات للدفع وللتحصيل'],
  },
  {
    code: 'hadaf',
    label: ['هدف‌های پس‌انداز', 'Savings goals', 'أهداف الادخار'],
    description: [
      'وقتِ پس‌انداز، پیشرفت و رسیدن به هدف‌ها',
      'When to save, how far you are and what you reached',
      'وقت الادخار والتقدم وبلوغ الأهداف',
    ],
  },
  {
    code: 'hoshdar',
    label: ['هشدارهای من', 'My alerts', 'تنبيهاتي'],
    description: [
      'قیمت‌ها و موجودی‌هایی که زیر نظر گرفته‌ای',
      'Prices and balances that you watch',
      'الأسعار والأرصدة التي تراقبها',
    ],
  },
  {
    code: 'yadavar',
    label: ['یادآورها', 'Reminders', 'التذكيرات'],
    description: [
      'یادآورهای خودت، بدهی‌ها و پرداخت‌های تکراری',
      'Your own reminders, debts and recurring payments',
      'تذكيراتك والديون والدفعات المتكررة',
    ],
  },
  {
    code: 'dong',
    label: ['خرج مشترک (دنگ)', 'Shared expenses', 'المصاريف المشتركة'],
    description: ['خرج‌ها و تسویه‌های گروه‌ها', 'Expenses and settlements of your groups', 'مصاريف مجموعاتك وتسوياتها'],
  },
  {
    code: 'sakhteman',
    label: ['ساختمان', 'Building', 'المبنى'],
    description: ['شارژ و پرداخت‌های ساختمان', 'Charges and payments of your building', 'رسوم المبنى ومدفوعاته'],
  },
  {
    code: 'melk',
    label: ['املاک', 'Property', 'العقارات'],
    description: ['برآوردِ قیمتِ ملک‌ها', 'Estimates of what property is worth', 'تقديرات قيمة العقارات'],
  },
  {
    code: 'pishnahad',
    label: ['پیشنهادها و خلاصه‌های وارنو', 'Varnu’s tips and summaries', 'اقتراحات وارنو وملخّصاته'],
    description: [
      'خلاصه‌ی هفته و قدم‌هایی که به کارت می‌آیند',
      'The week in short, and steps that may help you',
      'ملخص الأسبوع وخطوات قد تفيدك',
    ],
  },
  {
    code: 'etelaie',
    label: ['اطلاعیه‌ها', 'Announcements', 'الإعلانات'],
    description: ['خبرهای خودِ وارنو', 'News about Varnu itself', 'أخبار وارنو نفسه'],
  },
  {
    code: 'poshtibani',
    label: ['پشتیبانی', 'Support', 'الدعم'],
    description: ['جوابِ پشتیبانی به پرسش‌هایت', 'Answers to what you asked support', 'ردود الدعم على أسئلتك'],
  },
  {
    code: 'eshterak',
    label: ['اشتراک و پاداش', 'Subscription and rewards', 'الاشتراك والمكافآت'],
    description: ['معرفی‌ها، پاداش‌ها و رتبه‌ات', 'Referrals, rewards and your rank', 'الإحالات والمكافآت ورتبتك'],
  },
  {
    code: 'daavat',
    label: ['دعوت‌ها', 'Invitations', 'الدعوات'],
    description: [
      'دعوت به گروه، هدف مشترک یا ساختمان',
      'To a group, a shared goal or a building',
      'إلى مجموعة أو هدف مشترك أو مبنى',
    ],
    inboxLocked: true,
  },
  {
    code: 'amniat',
    label: ['امنیت حساب', 'Account security', 'أمان الحساب'],
    description: ['ورود با یک دستگاهِ تازه', 'Sign-ins on a new device', 'تسجيل الدخول من جهاز جديد'],
    inboxLocked: true,
  },
  {
    code: 'system',
    label: ['پایشِ سامانه', 'System monitoring', 'مراقبة النظام'],
    description: ['', '', ''],
    audience: 'operator',
  },
] as const satisfies readonly GroupTexts[];

/**
 * Grows and shrinks with the list above: 'budget' | 'aghsat' | 'chek' and so on. Removing a group
 * makes code that still names its code under this type fail to compile.
 */
export type NotificationGroupCode = (typeof groups)[number]['code'];

/**
 * Written with the wide texts, so the optional marks can be read on any group and are undefined
 * where an entry leaves them out.
 */
export interface NotificationGroupFacts extends GroupTexts {
  /**
   * Names of the kinds, as they are keyed in notificationKinds.
   */
  readonly events: readonly string[];
}

/**
 * A kind whose group matches no code appears nowhere in this list, and a group that no kind names
 * gets an empty list of events. Within a group the events follow the order of their keys in
 * notificationKinds. The spread copies only the outer object, so the text triples are shared with
 * the list above.
 */
export const notificationGroups: readonly NotificationGroupFacts[] = groups.map((group) => ({
  ...group,
  events: Object.entries(notificationKinds)
    .filter(([, kind]) => kind.group === group.code)
    .map(([event]) => event),
}));
