// The groups by which a person mutes notifications: what they are called and which kinds belong to them.
import type { TextTriple } from './language.ts';

export interface NotificationGroupFacts {
  readonly code: string;
  readonly label: TextTriple;
  readonly description: TextTriple;
  readonly events: readonly string[];
  /** There is no other way to learn of it: its rows stay in the list. */
  readonly inboxLocked?: true;
  /** For those who run the system. */
  readonly audience?: 'operator';
}

export const notificationGroups: readonly NotificationGroupFacts[] = [
  {
    code: 'budget',
    label: ['بودجه و کنترل خرج', 'Budgets and spending', 'الميزانية وضبط الإنفاق'],
    description: [
      'وقتی به سقف بودجه نزدیک می‌شوی یا پولِ ماه کم می‌آید',
      'When you near a budget’s limit or the month’s money runs short',
      'عندما تقترب من سقف الميزانية أو ينقص مال الشهر',
    ],
    events: ['budget.exceeded', 'budget.near_limit', 'budget.pace', 'cash.forecast_short', 'tx.uncategorized'],
  },
  {
    code: 'aghsat',
    label: ['اقساط', 'Installments', 'الأقساط'],
    description: [
      'سررسید قسط‌ها و قسط‌های عقب‌افتاده',
      'Installments that are due or overdue',
      'الأقساط المستحقة والمتأخرة',
    ],
    events: ['aghsat.due', 'aghsat.paid_off'],
  },
  {
    code: 'chek',
    label: ['چک‌ها', 'Cheques', 'الشيكات'],
    description: ['سررسید چک‌های پرداختی و دریافتی', 'Cheques to pay and to cash', 'شيكات للدفع وللتحصيل'],
    events: ['chek.due', 'chek.overdue'],
  },
  {
    code: 'hadaf',
    label: ['هدف‌های پس‌انداز', 'Savings goals', 'أهداف الادخار'],
    description: [
      'وقتِ پس‌انداز، پیشرفت و رسیدن به هدف‌ها',
      'When to save, how far you are and what you reached',
      'وقت الادخار والتقدم وبلوغ الأهداف',
    ],
    events: [
      'hadaf.milestone',
      'hadaf.reached',
      'hadaf.target_jump',
      'hadaf.reminder',
      'hadaf.price_dip',
      'hadaf.member_joined',
      'hadaf.member_deposit',
      'plan.payday_save',
      'plan.roundup',
      'goal.streak',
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
    events: ['hoshdar.triggered'],
  },
  {
    code: 'yadavar',
    label: ['یادآورها', 'Reminders', 'التذكيرات'],
    description: [
      'یادآورهای خودت، بدهی‌ها و پرداخت‌های تکراری',
      'Your own reminders, debts and recurring payments',
      'تذكيراتك والديون والدفعات المتكررة',
    ],
    events: ['reminder.daily', 'reminder.custom', 'reminder.due'],
  },
  {
    code: 'dong',
    label: ['خرج مشترک (دنگ)', 'Shared expenses', 'المصاريف المشتركة'],
    description: ['خرج‌ها و تسویه‌های گروه‌ها', 'Expenses and settlements of your groups', 'مصاريف مجموعاتك وتسوياتها'],
    events: ['dong.expense', 'dong.payment', 'dong.member_joined'],
  },
  {
    code: 'sakhteman',
    label: ['ساختمان', 'Building', 'المبنى'],
    description: ['شارژ و پرداخت‌های ساختمان', 'Charges and payments of your building', 'رسوم المبنى ومدفوعاته'],
    events: ['building.payment', 'building.payment_confirmed', 'building.payment_rejected'],
  },
  {
    code: 'melk',
    label: ['املاک', 'Property', 'العقارات'],
    description: ['برآوردِ قیمتِ ملک‌ها', 'Estimates of what property is worth', 'تقديرات قيمة العقارات'],
    events: ['property.estimate_ready'],
  },
  {
    code: 'pishnahad',
    label: ['پیشنهادها و خلاصه‌های وارنو', "Varnu's tips and summaries", 'اقتراحات وارنو وملخّصاته'],
    description: [
      'خلاصه‌ی هفته و قدم‌هایی که به کارت می‌آیند',
      'The week in short, and steps that may help you',
      'ملخص الأسبوع وخطوات قد تفيدك',
    ],
    events: [
      'assistant.digest',
      'advisor.nudge',
      'recurring.suggest',
      'category.suggest',
      'helpful.action',
      'checkin.weekly',
      'user.comeback',
      'campaign.message',
      'story.ready',
    ],
  },
  {
    code: 'etelaie',
    label: ['اطلاعیه‌ها', 'Announcements', 'الإعلانات'],
    description: ['خبرهای خودِ وارنو', 'News about Varnu itself', 'أخبار وارنو نفسه'],
    events: ['system.announcement'],
  },
  {
    code: 'poshtibani',
    label: ['پشتیبانی', 'Support', 'الدعم'],
    description: ['جوابِ پشتیبانی به پرسش‌هایت', 'Answers to what you asked support', 'ردود الدعم على أسئلتك'],
    events: ['support.message', 'ticket.status_changed', 'ticket.new'],
  },
  {
    code: 'eshterak',
    label: ['اشتراک و پاداش', 'Subscription and rewards', 'الاشتراك والمكافآت'],
    description: ['معرفی‌ها، پاداش‌ها و رتبه‌ات', 'Referrals, rewards and your rank', 'الإحالات والمكافآت ورتبتك'],
    events: [
      'moaref.joined',
      'moaref.taeed',
      'padash.taeed',
      'padash.rad',
      'rank.up',
      'rank.drop_warning',
      'rank.nudge',
    ],
  },
  {
    code: 'daavat',
    label: ['دعوت‌ها', 'Invitations', 'الدعوات'],
    description: [
      'دعوت به گروه، هدف مشترک یا ساختمان',
      'To a group, a shared goal or a building',
      'إلى مجموعة أو هدف مشترك أو مبنى',
    ],
    events: ['dong.member_invite', 'hadaf.member_invite', 'building.owner_invite', 'building.resident_invite'],
    inboxLocked: true,
  },
  {
    code: 'amniat',
    label: ['امنیت حساب', 'Account security', 'أمان الحساب'],
    description: ['ورود با یک دستگاهِ تازه', 'Sign-ins on a new device', 'تسجيل الدخول من جهاز جديد'],
    events: ['security.login'],
    inboxLocked: true,
  },
  {
    code: 'system',
    label: ['پایشِ سامانه', 'System monitoring', 'مراقبة النظام'],
    description: ['', '', ''],
    events: ['monitor.alert', 'monitor.digest'],
    audience: 'operator',
  },
];
