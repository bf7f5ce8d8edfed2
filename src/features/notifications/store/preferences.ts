// Changes of what a person wants to be told, for all their devices.
import { type NotificationPreferences, notificationPreferences } from '#core/live/notification-preferences.ts';
import { tr } from '#core/state/language.ts';
import { showToast } from '#core/ui/messages/toast.tsx';

/** Gives false, and says so, when it could not be kept. */
export async function changePreferences(
  edit: (held: NotificationPreferences) => NotificationPreferences,
): Promise<boolean> {
  const { ok } = await notificationPreferences.change(edit);
  if (!ok) {
    showToast({
      kind: 'danger',
      icon: 'cloud_off',
      title: tr(
        'ذخیره نشد؛ وقتی اینترنت وصل شد دوباره امتحان کن.',
        'Could not save; try again once you are back online.',
        'تعذّر الحفظ؛ أعد المحاولة عند عودة الاتصال.',
      ),
    });
  }
  return ok;
}
