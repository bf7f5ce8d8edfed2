// What each of the first steps says, and what a tap on it does.
import type { SetupTaskId } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';
import { pushRoute } from '#core/navigation/index.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { tellTour } from '#core/ui/pages/tour-target.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { openAccountForm } from '#features/accounts/index.ts';
import { openInstallSheet } from '#features/onboarding/index.ts';
import { openTransactionForm } from '#features/transactions/index.ts';

/**
 * A text triple is ordered Persian, English, Arabic, as the entries below show. The reader's
 * language picks the one that is shown, so a swapped order would put the wrong language on screen
 * without a type error.
 */
interface TaskLook {
  readonly icon: IconName;
  /**
   * A finished color string, not a palette name: the entries below turn their names into colors
   * with `colorOf`.
   */
  readonly color: string;
  readonly title: TextTriple;
  readonly body: TextTriple;
  readonly action: TextTriple;
  /**
   * Typed `unknown` so that a function that returns at once and one that returns a promise both
   * fit. A caller must therefore not rely on what comes back.
   */
  readonly run: () => unknown;
}

/**
 * The record runs over the whole of `SetupTaskId`, so a new id in that enum does not compile until
 * it has a look here, and a misspelt key is refused as well. The colors are worked out once, while
 * this module loads.
 */
export const taskLooks: Readonly<Record<SetupTaskId, TaskLook>> = {
  account: {
    icon: 'add_card',
    color: colorOf('primary'),
    title: ['افزودن اولین حساب', 'Add your first account', 'أضف حسابك الأول'],
    body: [
      'موجودی و کارت‌هایت را یک‌جا ببین',
      'See your balances and cards in one place',
      'شاهد أرصدتك وبطاقاتك في مكان واحد',
    ],
    action: ['افزودن حساب', 'Add an account', 'إضافة حساب'],
    // The tour is told first, then the form opens. What the form returns goes back to the caller;
    // what `tellTour` returns is dropped.
    run() {
      tellTour('hesab.cta.create');
      return openAccountForm();
    },
  },
  transaction: {
    icon: 'receipt_long',
    color: colorOf('info'),
    title: ['ثبت اولین تراکنش', 'Record your first transaction', 'سجّل معاملتك الأولى'],
    body: [
      'دخل و خرجت را همان لحظه ببین',
      'Track your income and spending in real time',
      'تابع دخلك وإنفاقك لحظة بلحظة',
    ],
    action: ['ثبت تراکنش', 'Record one', 'تسجيل معاملة'],
    // Same order as for the account, with its own target name. That name is a plain string that
    // ties this step to the tour, so it has to change on both sides together.
    run() {
      tellTour('transaction.cta.create');
      return openTransactionForm();
    },
  },
  bankSms: {
    icon: 'auto_awesome',
    color: colorOf('warning'),
    title: ['پیامک بانکی را فعال کن', 'Enable bank SMS', 'فعّل رسائل البنك'],
    body: [
      'وارنو تراکنش‌ها را از پیامک‌های بانک آماده می‌کند؛ تو فقط تأیید می‌کنی.',
      'Varnu prepares transactions from your bank messages; you only confirm them.',
      'يُعدّ وارنو المعاملات من رسائل بنكك؛ وما عليك إلا تأكيدها.',
    ],
    action: ['فعالش کن', 'Turn it on', 'فعّلها'],
    // This step leads to a page, so it needs no word to the tour. The route is a plain string
    // here: if the page moves, this line has to follow.
    run: () => pushRoute('/app/sms-onboarding'),
  },
  lock: {
    icon: 'fingerprint',
    color: colorOf('success'),
    title: ['ورود بیومتریک', 'Biometric login', 'الدخول البيومتري'],
    body: ['با اثر انگشت یا چهره وارد شو', 'Sign in with fingerprint or face', 'سجّل الدخول ببصمتك أو وجهك'],
    action: ['فعالش کن', 'Turn it on', 'فعّله'],
    run: () => pushRoute('/app/security'),
  },
  layout: {
    icon: 'dashboard_customize',
    color: colorOf('gold'),
    title: ['خانه‌ات را شخصی‌سازی کن', 'Personalise your home', 'خصّص صفحتك الرئيسية'],
    body: [
      'ویجت اضافه کن، جابه‌جا کن، اندازه‌شان را عوض کن.',
      'Add widgets, move them, resize them.',
      'أضف الودجات وحرّكها وغيّر أحجامها.',
    ],
    action: ['شخصی‌سازیِ خانه', 'Personalise home', 'تخصيص الرئيسية'],
    run: () => pushRoute('/app/home/customize'),
  },
  install: {
    icon: 'install_mobile',
    color: colorOf('info'),
    title: ['نصب برنامه', 'Install app', 'تثبيت التطبيق'],
    body: ['وارنو را روی صفحه‌ی اصلی داشته باش', 'Add Varnu to your home screen', 'أضف وارنو إلى الشاشة الرئيسية'],
    action: ['راه نصب', 'See how', 'كيفية التثبيت'],
    run: openInstallSheet,
  },
};
