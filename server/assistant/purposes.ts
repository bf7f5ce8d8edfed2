// What each section of the app is for, in a sentence, by the subject that its questions carry.
import type { TextTriple } from '#core/model/language.ts';

/**
 * An entry holds its own wording in full, so that it can be shown in whichever language is wanted
 * without looking anything up elsewhere. All three fields are required: a section without a page
 * or without one of its texts does not fit the type.
 */
export interface Purpose {
  /**
   * Persian, English and Arabic, in this order. The place in the triple is all that tells the
   * languages apart, so two swapped strings would still compile and show the wrong one.
   */
  readonly title: TextTriple;
  /**
   * The path of the page within the app, from the root. It does not identify an entry: "settings"
   * and "profile" both lead to /app/profile. Nor can it be worked out from the key, as "category"
   * leads to /app/categories.
   */
  readonly route: string;
  /**
   * In the same order of languages as the title. It speaks to the reader directly, in one or two
   * short sentences that make sense without the title.
   */
  readonly text: TextTriple;
}

/**
 * The key is matched as it is written, so renaming one cuts its questions off from their answer,
 * even if title and route stay the same. A subject with no entry gives undefined at run time.
 * Sections may share a page and still differ in what is said: "settings" tells of language,
 * currency and theme, "profile" of name, photo and account.
 */
export const sectionPurposes: Readonly<Record<string, Purpose>> = {
  guide: {
    title: ['راهنما', 'Guide', 'الدليل'],
    route: '/app/guide',
    text: [
      'اینجا هر بخش برنامه را قدم‌به‌قدم می‌خوانی. هر سؤالی هم داری همین‌جا بپرس.',
      'Here you can read about every part of the app, step by step. Or just ask me.',
      'هنا تقرأ عن كل جزء من التطبيق خطوة بخطوة. أو اسألني مباشرة.',
    ],
  },
  settings: {
    title: ['پروفایل و تنظیمات', 'Profile and settings', 'الملف والإعدادات'],
    route: '/app/profile',
    text: [
      'زبان، واحد پول، پوسته، قفل برنامه و اعلان‌ها را اینجا تنظیم می‌کنی.',
      'Here you choose language, currency, theme, app lock and notifications.',
      'هنا تضبط اللغة والعملة والمظهر وقفل التطبيق والإشعارات.',
    ],
  },
  profile: {
    title: ['پروفایل', 'Profile', 'الملف الشخصي'],
    route: '/app/profile',
    text: [
      'نام و عکست، امنیت حساب و تنظیمات برنامه اینجاست.',
      'Your name and photo, the safety of your account and the settings are here.',
      'اسمك وصورتك وأمان حسابك وإعدادات التطبيق هنا.',
    ],
  },
  notification: {
    title: ['اعلان‌ها', 'Notifications', 'الإشعارات'],
    route: '/app/notifications',
    text: [
      'هر چه برنامه باید خبرت کند اینجا می‌ماند: سررسیدها، هشدارها و پیام‌های پشتیبانی.',
      'Whatever the app had to tell you is kept here: dues, alerts and messages from support.',
      'كل ما أخبرك به التطبيق محفوظ هنا: الاستحقاقات والتنبيهات ورسائل الدعم.',
    ],
  },
  hoshdar: {
    title: ['هشدارها', 'Alerts', 'التنبيهات'],
    route: '/app/hoshdar',
    text: [
      'می‌گویی چه چیزی مهم است، مثلاً رسیدن دلار به یک قیمت یا کم شدن موجودی، و همان وقت خبرت می‌کند.',
      'You say what matters, such as a price or a low balance, and hear of it the moment it happens.',
      'تحدد ما يهمك، كسعر معين أو رصيد منخفض، فيصلك الخبر فور حدوثه.',
    ],
  },
  category: {
    title: ['دسته‌ها', 'Categories', 'الفئات'],
    route: '/app/categories',
    text: [
      'دسته‌ها می‌گویند پولت کجا می‌رود. اینجا می‌سازی، جابه‌جا می‌کنی و نیاز را از خواسته جدا می‌کنی.',
      'Categories tell where your money goes. Here you create and arrange them, and tell needs from wants.',
      'تخبرك الفئات أين يذهب مالك. هنا تنشئها وترتبها وتفصل الحاجة عن الرغبة.',
    ],
  },
  property: {
    title: ['املاک', 'Properties', 'العقارات'],
    route: '/app/property',
    text: [
      'خانه‌ها و ملک‌هایت با قرارداد و اجاره‌شان اینجا ثبت می‌شوند.',
      'Your homes and properties are kept here, with their contracts and rents.',
      'تُسجَّل هنا منازلك وعقاراتك مع عقودها وإيجاراتها.',
    ],
  },
  payroll: {
    title: ['حقوق و دستمزد', 'Payroll', 'الرواتب'],
    route: '/app/payroll',
    text: [
      'کار و ساعت‌هایت را می‌نویسی و می‌بینی حقوقت باید چقدر باشد.',
      'You write down your job and hours, and see what your pay should be.',
      'تسجل عملك وساعاتك وترى كم يجب أن يكون راتبك.',
    ],
  },
  building: {
    title: ['ساختمان‌ها', 'Buildings', 'المباني'],
    route: '/app/buildings',
    text: [
      'شارژ و هزینه‌های ساختمان بین واحدها تقسیم می‌شود و هر کس سهمش را می‌بیند.',
      'Charges and costs of a building are split among its units, and everybody sees their share.',
      'تُقسَّم رسوم المبنى وتكاليفه بين الوحدات ويرى كل واحد حصته.',
    ],
  },
};
