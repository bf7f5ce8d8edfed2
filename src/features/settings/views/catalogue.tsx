// Every row of the settings page in its section: what it is called, by which words it is found, what it does.

import { useAtom, useAtomValue } from 'jotai';
import type { ComponentType } from 'react';
import { type PermissionSet, permissionSetProvider } from '#core/auth/index.ts';
import { hasAdminAccess } from '#core/live/staff.ts';
import type { Texts } from '#core/model/language.ts';
import type { OfferedRelease } from '#core/model/releases.ts';
import { findInFeatures, pushRoute } from '#core/navigation/index.ts';
import { themeControllerProvider, useTexts } from '#core/state/language.ts';
import { CountBadge } from '#core/ui/cards/count-badge.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import type { TourMark } from '#core/ui/pages/tour-target.tsx';
import { waitingCountProvider } from '#features/bank-sms/index.ts';
import { confirmAndLogOut } from '#features/sign-in/index.ts';
import type { Findable } from '../logic/search.ts';
import { updateProvider } from '../store/update.ts';
import { CurrencyName, chooseCurrency } from './currency-choice.tsx';
import { chooseLanguage, LanguageName } from './language-choice.tsx';

/**
 * One row as data. Being `Findable`, it can go straight into `findRows`, which searches the title
 * and the further words alike. The optional fields are hints that change how the row looks or
 * whether it is there at all.
 */
export interface SettingsRow extends Findable {
  /**
   * Tells the rows apart independently of the language, since the titles change with it.
   */
  readonly id: string;
  readonly icon: IconName;
  /**
   * For a switch this is what flips it: the row carries no setter of its own, only `isOn` for the
   * present state.
   */
  readonly onPress: () => void;
  /** The present choice, or what is new there. */
  readonly Value?: ComponentType;
  /** Makes the row a switch. */
  readonly isOn?: boolean;
  /**
   * Set only for logging out.
   */
  readonly isDangerous?: boolean;
  /**
   * A row without it is for everyone. It is asked again on each render of `useSettingsSections`,
   * so it should be quick and change nothing.
   */
  readonly isFor?: (permissions: PermissionSet) => boolean;
  /** Its page, by the name of the route; the row waits until some feature has it. */
  readonly page?: string;
  /** Where the tour finds the row. */
  readonly tourKey?: TourMark;
}

/**
 * Rows that belong together, in the order in which they are listed.
 */
export interface SettingsSection {
  readonly id: string;
  /**
   * The section for logging out has none, so whoever draws the sections must cope without a title.
   */
  readonly title?: string;
  /**
   * May be empty: filtering removes rows but keeps their section. Somebody without admin access
   * still gets the `admin` section, titled and with no rows.
   */
  readonly rows: readonly SettingsRow[];
}

/** On what the rows depend, besides the language. */
interface Present {
  readonly isDark: boolean;
  readonly switchTheme: () => void;
  /**
   * Undefined until an answer is there, null when there is no newer version. Both leave the update
   * row out.
   */
  readonly release: OfferedRelease | null | undefined;
  /**
   * Only whether there are any; the number itself is read by the badge.
   */
  readonly hasMessages: boolean;
}

/** The sections with the rows that the person may see. */
export function useSettingsSections(): readonly SettingsSection[] {
  // Everything the rows depend on is read here through hooks, so a change of language,
  // permissions, theme, release or waiting messages builds the sections anew.
  const t = useTexts();
  const permissions = useAtomValue(permissionSetProvider);
  const [theme, setTheme] = useAtom(themeControllerProvider);
  // Any theme other than `dark` counts as light, both for the switch and for what it changes to.
  const isDark = theme === 'dark';
  // The hooks inside this object run on every render, as React demands; do not move them behind a
  // condition.
  const present = {
    isDark,
    // Goes by the theme of this render: shown dark, it sets `light`, and the next render supplies
    // the opposite switch.
    switchTheme: () => setTheme(isDark ? 'light' : 'dark'),
    release: useAtomValue(updateProvider).value,
    hasMessages: useAtomValue(waitingCountProvider) > 0,
  };
  // A row has to pass both tests: its own `isFor`, if it has one, and, if it names a `page`, that
  // some feature offers it. The widget row, for example, stays away until a feature has a page
  // called `home-widget`. Inside the filter `page` is that name and hides the helper `page` below.
  // The copies leave the catalogue's own sections untouched.
  return catalogue(t, present).map((section) => ({
    ...section,
    rows: section.rows.filter(
      ({ isFor, page }) =>
        (!isFor || isFor(permissions)) && (!page || findInFeatures(({ pages }) => pages, page) !== undefined),
    ),
  }));
}

/**
 * Makes the press handler for a row that merely opens a route. It returns a function, so calling
 * it while the catalogue is built does not navigate yet; `void` drops the result of the
 * navigation.
 */
const page = (path: string) => () => void pushRoute(path);

/**
 * The sheet is loaded at the first press. It gets no status here, unlike when the app asks by
 * itself and passes on the one it has just fetched.
 */
const openRating = async () => (await import('./rating/rating-sheet.tsx')).showRatingSheet();

/**
 * Called only when there is a release, so the version can stand in the title in all three
 * languages. A required release adds the chip as the row's `Value`; for others the spread of
 * `false` adds nothing, and the field is absent rather than undefined.
 */
const updateRow = (t: Texts, release: OfferedRelease): SettingsRow => ({
  id: 'checkUpdate',
  icon: 'system_update',
  title: t(
    `به‌روزرسانی به نسخه‌ی ${release.version}`,
    `Update to version ${release.version}`,
    `التحديث إلى الإصدار ${release.version}`,
  ),
  words: [t('نسخه‌ی جدیدی در دسترس است', 'A new version is available', 'يتوفر إصدار جديد'), 'آپدیت', 'update'],
  ...(release.forceUpdate && { Value: RequiredChip }),
  // Passes on the release of this row, so that the sheet shows the same version as the title that
  // was pressed.
  onPress: async () => (await import('./update-sheet.tsx')).showUpdateSheet(release),
});

/**
 * Reads the count itself, so the badge follows new messages wherever the row is drawn. The
 * catalogue attaches it only while the count is above zero.
 */
const WaitingMessages = () => <CountBadge count={useAtomValue(waitingCountProvider)} />;

/**
 * A component and not a finished element, because it calls the hook `useTexts`, which may run only
 * while something is being rendered.
 */
const RequiredChip = () => <StatusChip label={useTexts()('الزامی', 'Required', 'إلزامي')} variant="danger" />;

/**
 * Builds all sections from its arguments alone, without hooks, and leaves permissions and missing
 * pages to the filter in `useSettingsSections`. The order here is the order handed to the page.
 * `words` mixes phrases in the present language with fixed words in several, so that `password`
 * finds the security row while the app is in Persian. Texts passed through `t` come as Persian,
 * English, Arabic.
 */
const catalogue = (t: Texts, { isDark, switchTheme, release, hasMessages }: Present): readonly SettingsSection[] => [
  {
    id: 'accountSecurity',
    title: t('حساب و امنیت', 'Account & security', 'الحساب والأمان'),
    rows: [
      {
        id: 'security',
        icon: 'shield',
        title: t('امنیت و ورود', 'Security & login', 'الأمان وتسجيل الدخول'),
        words: [
          t(
            'رمز، اثر انگشت و دستگاه‌های واردشده',
            'Password, fingerprint and signed-in devices',
            'كلمة المرور والبصمة والأجهزة المسجّلة',
          ),
          t('تغییر رمز عبور', 'Change password', 'تغيير كلمة المرور'),
          t('فراموشی رمز عبور', 'Forgot password', 'نسيت كلمة المرور'),
          t('ورود بیومتریک', 'Biometric login', 'تسجيل الدخول البيومتري'),
          t('جلسه‌های فعال', 'Active sessions', 'الجلسات النشطة'),
          ...['رمز', 'پسورد', 'اثر انگشت', 'بیومتریک', 'نشست', 'password', 'biometric'],
        ],
        tourKey: 'settings.security',
        onPress: page('/app/security'),
      },
      {
        id: 'defaultCurrency',
        icon: 'payments',
        title: t('ارز پیش‌فرض', 'Default currency', 'العملة الافتراضية'),
        words: ['ارز', 'تومان', 'ریال', 'currency'],
        Value: CurrencyName,
        onPress: chooseCurrency,
      },
      {
        id: 'financialHub',
        icon: 'insights',
        title: t('مشخصات مالی', 'Financial details', 'التفاصيل المالية'),
        words: [
          t('پروفایل مالی من', 'My financial profile', 'ملفي المالي'),
          t('اطلاعات مالی من', 'My financial info', 'معلوماتي المالية'),
          t('ضروری یا دلخواه؟', 'Need or want?', 'ضروري أم اختياري؟'),
          ...['تیپ مالی', 'حقوق', 'درآمد', 'شغل', 'خانوار', 'رهن', 'ماشین', 'نیاز', 'salary', 'income', 'need', 'want'],
        ],
        onPress: page('/app/financial-hub'),
      },
    ],
  },
  {
    id: 'appearance',
    title: t('ظاهر و زبان', 'Appearance & language', 'المظهر واللغة'),
    rows: [
      {
        id: 'darkTheme',
        icon: isDark ? 'dark_mode' : 'light_mode',
        title: t('تم تیره', 'Dark theme', 'المظهر الداكن'),
        words: ['تم', 'تیره', 'روشن', 'شب', 'dark', 'theme'],
        isOn: isDark,
        onPress: switchTheme,
      },
      {
        id: 'homeLayout',
        icon: 'dashboard_customize',
        title: t('چیدمان خانه', 'Home layout', 'تخطيط الرئيسية'),
        words: [
          t(
            'کدام کارت‌ها در خانه باشند',
            'Which cards appear on the home screen',
            'البطاقات التي تظهر في الشاشة الرئيسية',
          ),
          ...['خانه', 'چیدمان', 'کارت', 'layout', 'home'],
        ],
        onPress: page('/app/home/customize'),
      },
      {
        id: 'language',
        icon: 'language',
        title: t('زبان', 'Language', 'اللغة'),
        words: ['زبان', 'فارسی', 'انگلیسی', 'عربی', 'language'],
        Value: LanguageName,
        onPress: chooseLanguage,
      },
      {
        id: 'homeWidget',
        icon: 'widgets',
        title: t('ویجت صفحه‌ی اصلی', 'Home screen widget', 'أداة الشاشة الرئيسية'),
        words: [
          t(
            'دیدن قیمت‌ها روی صفحه‌ی اصلی گوشی',
            'See prices on your phone’s home screen',
            'شاهد الأسعار على الشاشة الرئيسية لهاتفك',
          ),
          ...['ویجت', 'widget'],
        ],
        onPress: page('/app/home-widget'),
        page: 'home-widget',
      },
    ],
  },
  {
    id: 'notifications',
    title: t('اعلان‌ها و یادآورها', 'Notifications & reminders', 'الإشعارات والتذكيرات'),
    rows: [
      {
        id: 'notificationPrefs',
        icon: 'notifications_active',
        title: t('مدیریت اعلان‌ها', 'Notification settings', 'إدارة الإشعارات'),
        words: [
          t(
            'چه اعلان‌هایی بیاید و چه وقت ساکت باشد',
            'Which alerts arrive and when to stay quiet',
            'التنبيهات التي تصلك وأوقات الهدوء',
          ),
          ...['اعلان', 'نوتیفیکیشن', 'سکوت', 'notification'],
        ],
        onPress: page('/app/notification-settings'),
      },
      {
        id: 'reminders',
        icon: 'alarm',
        title: t('یادآورها', 'Reminders', 'التذكيرات'),
        words: [
          t('یادآور روزانه و سررسیدها', 'Daily reminder and due dates', 'التذكير اليومي وتواريخ الاستحقاق'),
          ...['یادآور', 'سررسید', 'reminder'],
        ],
        onPress: page('/app/reminders'),
      },
    ],
  },
  {
    id: 'dataSync',
    title: t('داده و همگام‌سازی', 'Data & sync', 'البيانات والمزامنة'),
    rows: [
      {
        id: 'bankSms',
        icon: 'mark_email_unread',
        title: t('پیامک‌های بانکی', 'Bank messages', 'رسائل البنك'),
        words: [
          t(
            'ثبت خودکار تراکنش از پیامک بانک',
            'Record transactions from bank SMS automatically',
            'تسجيل المعاملات تلقائيًا من رسائل البنك',
          ),
          t('راه‌اندازی پیامک بانکی', 'Set up bank SMS', 'إعداد رسائل البنك'),
          t('صندوق پیامک‌ها', 'SMS inbox', 'صندوق الرسائل'),
          t('سرشماره‌های پیامک', 'SMS senders', 'مرسلو الرسائل'),
          t('بازه‌ی تشخیص انتقال', 'Transfer detection window', 'فترة اكتشاف التحويل'),
          ...['پیامک', 'اس ام اس', 'بانک', 'sms'],
        ],
        ...(hasMessages && { Value: WaitingMessages }),
        // Calls `allows` without its permission set, so that function must not rely on `this`.
        // Without this permission the whole row is gone, with its badge, even when messages are
        // waiting.
        isFor: ({ allows }) => allows('sms_sender_menu'),
        onPress: page('/app/bank-sms'),
      },
      {
        id: 'syncCenter',
        icon: 'sync',
        title: t('همگام‌سازی', 'Sync', 'المزامنة'),
        words: [
          t(
            'رسیدن داده‌ها به سرور و رفع موارد گیرکرده',
            'Getting your data to the server, and fixing stuck items',
            'إيصال بياناتك إلى الخادم وإصلاح العناصر العالقة',
          ),
          ...['همگام', 'سینک', 'آفلاین', 'sync', 'offline'],
        ],
        onPress: page('/app/sync-center'),
      },
      {
        id: 'devicePermissions',
        icon: 'privacy_tip',
        title: t('دسترسی‌ها و حریمِ خصوصی', 'Permissions & privacy', 'الأذونات والخصوصية'),
        words: [
          t(
            'وارنو به چه چیزهایی در گوشی دسترسی دارد و چرا',
            'What Varnu can access on your phone, and why',
            'ما الذي يمكن لوارنو الوصول إليه في هاتفك ولماذا',
          ),
          ...['دسترسی', 'حریم خصوصی', 'مجوز', 'permission', 'privacy'],
        ],
        onPress: page('/app/device-permissions'),
      },
    ],
  },
  {
    id: 'help',
    title: t('راهنما و برنامه', 'Help & app', 'المساعدة والتطبيق'),
    rows: [
      {
        id: 'guide',
        icon: 'menu_book',
        title: t('راهنما', 'Guide', 'الدليل'),
        words: ['راهنما', 'آموزش', 'help', 'guide'],
        onPress: page('/app/guide'),
      },
      ...(release ? [updateRow(t, release)] : []),
      {
        id: 'rateApp',
        icon: 'star',
        title: t('امتیاز به وارنو', 'Rate Varnu', 'تقييم وارنو'),
        words: ['ستاره', 'نظر', 'rating', 'stars'],
        onPress: openRating,
      },
    ],
  },
  {
    id: 'admin',
    title: t('مدیریت', 'Management', 'الإدارة'),
    rows: [
      {
        id: 'adminHub',
        icon: 'admin_panel_settings',
        title: t('مدیریت', 'Admin', 'الإدارة'),
        words: ['مدیریت', 'ادمین', 'admin'],
        isFor: hasAdminAccess,
        onPress: page('/app/admin'),
      },
    ],
  },
  {
    id: 'exit',
    rows: [
      {
        id: 'logout',
        icon: 'logout',
        title: t('خروج از حساب', 'Log out', 'تسجيل الخروج'),
        words: ['خروج', 'logout', 'sign out'],
        isDangerous: true,
        // The arrow with `void` discards what the call returns, as `onPress` promises to give
        // nothing back.
        onPress: () => void confirmAndLogOut(),
      },
    ],
  },
];
