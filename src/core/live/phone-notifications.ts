// The phone's notifications as features use them: what each plans follows its data, what the person muted stays quiet,
// and the permission is explained before the phone asks for it.
import type { Atom } from 'jotai';
import { equal } from '#core/model/equal.ts';
import { type Texts, textsIn } from '#core/model/language.ts';
import type { AppEffect } from '#core/navigation/index.ts';
import {
  areNotificationsAllowed,
  type NotificationVerdict,
  type PlannedNotification,
  planNotifications,
  requestNotificationAccess,
  startNotificationClock,
} from '#core/platform/notifications.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { askDevicePermission } from '#core/ui/messages/device-permission.tsx';
import type { PermissionExplanation } from '#core/ui/messages/permission-explainer-sheet.tsx';
import {
  decideNotification,
  notificationPreferences,
  usualNotificationPreferences,
} from './notification-preferences.ts';

/**
 * Keeps what the phone is to show in step with the atom, which is undefined while its data are being read.
 * @param family names what is planned together; other families stay as they are
 */
export const planFrom =
  (family: string, wanted: Atom<readonly PlannedNotification[] | undefined>): AppEffect =>
  (store) => {
    let before: readonly PlannedNotification[] | undefined;
    const plan = () => {
      const planned = store.get(wanted);
      if (!planned || store !== appStore() || equal(planned, before)) return;
      planNotifications(family, planned);
      before = planned;
    };
    const stop = store.sub(wanted, plan);
    plan();
    return stop;
  };

/** What was planned rings when its time has come, and after the quiet hours when it came in the night. */
export const ringOnTime: AppEffect = (store) => {
  const judge = (kind: string): NotificationVerdict => {
    const { value, error } = store.get(notificationPreferences.provider);
    if (!value && !error) return 'wait';
    const { alert, reason } = decideNotification(value ?? usualNotificationPreferences, kind);
    if (alert) return 'show';
    return reason === 'quiet_hours' ? 'wait' : 'drop';
  };
  const keepPreferences = store.sub(notificationPreferences.provider, () => {});
  const stop = startNotificationClock(judge);
  return () => {
    stop();
    keepPreferences();
  };
};

/** Explains first and then lets the phone ask; who was asked before and said no is left alone unless they want it now. */
export async function askForNotifications({ again = true } = {}): Promise<boolean> {
  const t = textsIn[appStore().get(localeControllerProvider)];
  const request = {
    permission: 'notifications',
    explanation: notificationsExplanation(t),
    isGranted: areNotificationsAllowed,
  } as const;
  if (!(await askDevicePermission({ ...request, again }))) return false;
  return requestNotificationAccess(
    t('وارنو اعلان بفرستد؟', 'Allow Varnu to send notifications?', 'هل تسمح لوارنو بإرسال الإشعارات؟'),
  );
}

export const notificationsExplanation = (t: Texts): PermissionExplanation => ({
  icon: 'notifications_active',
  title: t(
    'چرا وارنو اجازه‌ی اعلان می‌خواهد؟',
    'Why does Varnu want to send notifications?',
    'لماذا يريد وارنو إرسال الإشعارات؟',
  ),
  body: t(
    'تا وقتی باز است، چیزهایی را که به پولت ربط دارند به‌موقع بگوید، نه وقتی که دیر شده.',
    'So that, while it is open, it can tell you things that affect your money in time, not once it is too late.',
    'ليخبرك، ما دام مفتوحًا، بما يؤثر في مالك في وقته، لا بعد فوات الأوان.',
  ),
  uses: [
    {
      icon: 'event',
      title: t('سررسیدِ قسط و چک', 'Installment and cheque due dates', 'مواعيد استحقاق الأقساط والشيكات'),
      body: t(
        'چند روز پیش از تاریخِ سررسید یادآوری می‌شود تا دیرکرد و جریمه نخوری.',
        'A reminder a few days before the due date, so you are not late and not fined.',
        'تذكير قبل موعد الاستحقاق بأيام، كي لا تتأخر ولا تُغرَّم.',
      ),
    },
    {
      icon: 'notifications_active',
      title: t('هشدارهایی که خودت ساخته‌ای', 'The alerts you set up yourself', 'التنبيهات التي أنشأتها بنفسك'),
      body: t(
        'مثلاً «اگر خرجِ این ماه از فلان مبلغ گذشت» یا «اگر قیمتِ طلا به فلان رسید».',
        'Things like “if this month’s spending passes a certain amount” or “if gold reaches a certain price”.',
        'مثل «إذا تجاوز إنفاق هذا الشهر مبلغًا معينًا» أو «إذا بلغ سعر الذهب حدًا معينًا».',
      ),
    },
    {
      icon: 'mark_email_unread',
      title: t('تراکنشِ تازه و پاسخِ پشتیبانی', 'New transactions and support replies', 'المعاملات الجديدة وردود الدعم'),
      body: t(
        'وقتی از پیامکِ بانک تراکنشی ثبت می‌شود یا پشتیبانی جوابت را می‌دهد، بی‌خبر نمانی.',
        'So you know when a transaction is recorded from a bank message, or support answers you.',
        'لتعلم عندما تُسجَّل معاملة من رسالة بنكية أو يجيبك الدعم.',
      ),
    },
  ],
  neverDone: [
    t('برای دیگران تبلیغ نمی‌کنیم.', 'We never advertise for others.', 'لا نعلن لغيرنا أبدًا.'),
    t(
      'هر دسته‌ی اعلان را جداگانه می‌توانی در تنظیمات خاموش کنی.',
      'You can switch each kind of notification off separately in Settings.',
      'يمكنك إيقاف كل نوع من الإشعارات على حدة في الإعدادات.',
    ),
  ],
  ifNo: t(
    'اعلان‌ها همچنان داخلِ برنامه در بخشِ «اعلان‌ها» جمع می‌شوند؛ فقط روی نوارِ گوشی ظاهر نمی‌شوند.',
    'Notifications still collect inside the app under “Notifications”; they just will not appear on your phone’s notification bar.',
    'تبقى الإشعارات مجموعة داخل التطبيق في «الإشعارات»، لكنها لن تظهر في شريط إشعارات هاتفك.',
  ),
});
