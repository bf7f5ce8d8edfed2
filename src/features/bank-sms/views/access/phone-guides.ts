// How messages are allowed on the phones of each maker, step by step.
import type { SmsMockup } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';

/**
 * One maker's instructions as plain data. The text stays in three languages here and is chosen
 * where the guide is shown, so the module needs no hook and can be tested by itself.
 */
export interface PhoneGuide {
  readonly title: TextTriple;
  /**
   * The order is the order in which the person acts, and texts may refer to it: the note on
   * Xiaomi's third step sends the reader back to step 2, the locked “Allow”. Adding or moving a
   * step before that one means changing the number in all three languages of the note.
   */
  readonly steps: readonly GuideStep[];
  /**
   * Advice about the guide as a whole, such as Xiaomi's hint about app stores. Makers without one
   * leave it out.
   */
  readonly tip?: TextTriple;
}

/**
 * A step pairs its words with a drawing. The drawing is hidden from screen readers, so the text
 * has to say everything needed by itself.
 */
export interface GuideStep {
  readonly text: TextTriple;
  /** The screen of the phone that is meant. */
  readonly screen: SmsMockup;
  /**
   * Help for when the step does not work as described, kept apart from the instruction.
   */
  readonly note?: TextTriple;
}

/**
 * Shared by the Samsung and the plain Android guide, so a change of wording reaches both. The text
 * speaks of a button below, which the page that shows the guide has to provide.
 */
const appInfo: GuideStep = {
  text: [
    'صفحه‌ی اطلاعاتِ وارنو را باز کن (دکمه‌ی پایین، یا تنظیمات ‹ برنامه‌ها ‹ وارنو).',
    'Open Varnu’s app info (the button below, or Settings › Apps › Varnu).',
    'افتح معلومات تطبيق وارنو (الزر أدناه، أو الإعدادات ‹ التطبيقات ‹ وارنو).',
  ],
  screen: 'appInfoPerm',
};
/**
 * The same step for makers whose settings have a further “Manage apps” level, used by Xiaomi and
 * Oppo. Huawei writes out its own because its path runs through Apps twice.
 */
const managedAppInfo: GuideStep = {
  text: [
    'صفحه‌ی اطلاعاتِ وارنو را باز کن (دکمه‌ی پایین، یا تنظیمات ‹ برنامه‌ها ‹ مدیریت برنامه‌ها ‹ وارنو).',
    'Open Varnu’s app info (the button below, or Settings › Apps › Manage apps › Varnu).',
    'افتح معلومات تطبيق وارنو (الزر أدناه، أو الإعدادات ‹ التطبيقات ‹ إدارة التطبيقات ‹ وارنو).',
  ],
  screen: 'appInfoPerm',
};
/**
 * Shared by every guide except Xiaomi's, which words this step itself in order to warn against
 * “Don’t allow” and to carry a note about the locked choice.
 */
const allowSms: GuideStep = {
  text: [
    '«مجوزها» (Permissions) ‹ «پیامک» (SMS) ‹ «اجازه دادن» (Allow) را انتخاب کن.',
    'Choose Permissions › SMS › Allow.',
    'اختر الأذونات ‹ الرسائل ‹ السماح.',
  ],
  screen: 'sms',
};

/** In the order in which they are offered. */
export const phoneGuides = {
  xiaomi: {
    title: ['شیائومی / ردمی', 'Xiaomi / Redmi', 'شاومي / ردمي'],
    steps: [
      managedAppInfo,
      {
        text: [
          'اگر «Allow» خاکستری و قفل بود: منوی سه‌نقطه (⋮) بالا ‹ «Allow restricted settings» را بزن و پینِ گوشی را وارد کن.',
          'If “Allow” is grey and locked: open the three-dot menu (⋮) at the top, tap “Allow restricted settings” and enter the phone’s PIN.',
          'إذا كان «Allow» رماديًا ومقفلًا: افتح قائمة النقاط الثلاث (⋮) في الأعلى واضغط «Allow restricted settings» وأدخل رمز الهاتف.',
        ],
        screen: 'restricted',
      },
      {
        text: [
          '«مجوزها» (Permissions) ‹ «پیامک» (SMS) ‹ «اجازه دادن» (Allow) را انتخاب کن — نه «اجازه ندادن».',
          'Choose Permissions › SMS › Allow, not Don’t allow.',
          'اختر الأذونات ‹ الرسائل ‹ السماح، لا عدم السماح.',
        ],
        screen: 'sms',
        note: [
          'اگر «Allow» هنوز خاکستری است، اول قدمِ ۲ را انجام بده.',
          'If “Allow” is still grey, do step 2 first.',
          'إذا ظل «Allow» رماديًا، فنفّذ الخطوة 2 أولًا.',
        ],
      },
      {
        text: [
          'برای دریافتِ زنده در پس‌زمینه: تنظیمات ‹ برنامه‌ها ‹ مجوزها ‹ «اجرای خودکار» (Autostart) ‹ وارنو را روشن کن.',
          'To receive messages in the background: Settings › Apps › Permissions › Autostart › turn Varnu on.',
          'للاستقبال المباشر في الخلفية: الإعدادات ‹ التطبيقات ‹ الأذونات ‹ التشغيل التلقائي ‹ فعّل وارنو.',
        ],
        screen: 'autostart',
      },
      {
        text: [
          'در صفحه‌ی وارنو: «صرفه‌جویی باتری» (Battery saver) ‹ «بدون محدودیت» (No restrictions).',
          'On Varnu’s page: Battery saver › No restrictions.',
          'في صفحة وارنو: توفير البطارية ‹ بلا قيود.',
        ],
        screen: 'battery',
      },
    ],
    tip: [
      'ساده‌ترین راه این است که وارنو را از یک فروشگاهِ برنامه نصب کنی؛ آن‌وقت «Allow» قفل نیست و اجازه مثلِ همیشه داده می‌شود.',
      'The easiest way is to install Varnu from an app store: “Allow” is not locked then, and the permission works as usual.',
      'أسهل طريقة أن تثبّت وارنو من متجر تطبيقات؛ عندها لا يكون «Allow» مقفلًا ويُمنح الإذن كالمعتاد.',
    ],
  },
  samsung: {
    title: ['سامسونگ', 'Samsung', 'سامسونج'],
    steps: [
      appInfo,
      allowSms,
      {
        text: [
          'برای دریافتِ زنده: «باتری» (Battery) ‹ «نامحدود» (Unrestricted) را انتخاب کن.',
          'To receive messages as they come: choose Battery › Unrestricted.',
          'للاستقبال المباشر: اختر البطارية ‹ غير مقيّد.',
        ],
        screen: 'battery',
      },
    ],
  },
  huawei: {
    title: ['هواوی / آنر', 'Huawei / Honor', 'هواوي / هونر'],
    steps: [
      {
        text: [
          'صفحه‌ی اطلاعاتِ وارنو را باز کن (دکمه‌ی پایین، یا تنظیمات ‹ برنامه‌ها ‹ برنامه‌ها ‹ وارنو).',
          'Open Varnu’s app info (the button below, or Settings › Apps › Apps › Varnu).',
          'افتح معلومات تطبيق وارنو (الزر أدناه، أو الإعدادات ‹ التطبيقات ‹ التطبيقات ‹ وارنو).',
        ],
        screen: 'appInfoPerm',
      },
      allowSms,
      {
        text: [
          'تنظیمات ‹ باتری ‹ «راه‌اندازی برنامه» (App launch): وارنو را از «مدیریتِ خودکار» خارج کن و «راه‌اندازی خودکار/ثانویه» و «اجرا در پس‌زمینه» را روشن کن.',
          'Settings › Battery › App launch: switch off automatic management for Varnu, then turn on auto-launch, secondary launch and running in the background.',
          'الإعدادات ‹ البطارية ‹ تشغيل التطبيقات: أوقف الإدارة التلقائية لوارنو، ثم فعّل التشغيل التلقائي والثانوي والعمل في الخلفية.',
        ],
        screen: 'autostart',
      },
    ],
    tip: [
      'روی هواوی «اجرای خودکار» جای جداگانه‌ای در بخشِ باتری دارد؛ بدونِ آن پیامکِ پس‌زمینه دریافت نمی‌شود.',
      'On Huawei phones auto-launch has a place of its own under Battery; without it no message arrives in the background.',
      'في هواتف هواوي للتشغيل التلقائي مكان مستقل ضمن البطارية؛ وبدونه لا تصل الرسائل في الخلفية.',
    ],
  },
  oppo: {
    title: ['اوپو / ریلمی / ویوو', 'Oppo / Realme / Vivo', 'أوبو / ريلمي / فيفو'],
    steps: [
      managedAppInfo,
      allowSms,
      {
        text: [
          'اوپو/ریلمی/وان‌پلاس: باتری ‹ مصرفِ باتری ‹ وارنو ‹ «اجازه‌ی فعالیت در پس‌زمینه» + «اجرای خودکار». ویوو: باتری ‹ «مصرفِ زیادِ پس‌زمینه» + دسترسی‌های ویژه ‹ «اجرای خودکار».',
          'Oppo, Realme, OnePlus: Battery › Battery usage › Varnu › allow background activity and auto-launch. Vivo: Battery › High background usage, and Special access › Autostart.',
          'أوبو وريلمي وون بلس: البطارية ‹ استهلاك البطارية ‹ وارنو ‹ اسمح بالنشاط في الخلفية والتشغيل التلقائي. فيفو: البطارية ‹ الاستهلاك العالي في الخلفية، والوصول الخاص ‹ التشغيل التلقائي.',
        ],
        screen: 'autostart',
      },
    ],
  },
  android: {
    title: ['اندروید', 'Android', 'أندرويد'],
    steps: [
      appInfo,
      allowSms,
      {
        text: [
          'در «باتری» (Battery) حالت را روی «بدون محدودیت» بگذار تا دریافتِ زنده در پس‌زمینه کار کند.',
          'Under Battery choose No restrictions, so that messages are received in the background.',
          'في البطارية اختر بلا قيود ليعمل الاستقبال المباشر في الخلفية.',
        ],
        screen: 'battery',
      },
    ],
  },
} as const satisfies Record<string, PhoneGuide>;

/**
 * Taken from the keys of phoneGuides, so a new guide widens the type by itself. This works because
 * the object is checked with satisfies: an annotation as Record<string, PhoneGuide> would turn the
 * keys into plain strings.
 */
export type PhoneBrand = keyof typeof phoneGuides;

/**
 * Tested from top to bottom, and the first expression that matches decides. The names are searched
 * for anywhere in the text and without regard to case. One brand may stand for several makers
 * whose settings are alike: Honor goes to huawei, and Vivo, Realme and OnePlus go to oppo.
 * 'android' has no entry because it is the fallback. A new brand needs a line here besides its
 * guide, or no maker will lead to it.
 */
const marks: readonly (readonly [PhoneBrand, RegExp])[] = [
  ['samsung', /samsung/i],
  ['xiaomi', /xiaomi|redmi|poco|mi/i],
  ['huawei', /huawei|honor/i],
  ['oppo', /oppo|vivo|realme|oneplus/i],
];

/**
 * Gives a brand for whatever text comes in. 'HONOR' fails the samsung and xiaomi expressions,
 * matches the third and returns 'huawei'. 'motorola' matches none, so find returns undefined, the
 * optional index passes that on and ?? turns it into 'android'. The expressions carry no g flag,
 * so test keeps no position between calls and the shared list can be used again and again.
 */
export const brandOfMaker = (maker: string): PhoneBrand => marks.find(([, mark]) => mark.test(maker))?.[0] ?? 'android';

/**
 * Returns the guide under the general type. The entries of phoneGuides have narrow literal types,
 * and those without a tip lack the property altogether, so callers could not read tip from the
 * union directly. Every brand has a guide, so there is no missing case.
 */
export const guideOf = (brand: PhoneBrand): PhoneGuide => phoneGuides[brand];
