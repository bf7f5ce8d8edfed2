// Follows a link of an answer.
import { openLinkInText, openOutside } from '#core/navigation/index.ts';
import { tr } from '#core/state/language.ts';
import { showToast } from '#core/ui/messages/toast.tsx';

/**
 * Tries the app's own navigation first and the outside second; when neither takes the link, a
 * toast says so and the result is false.
 */
export function openLink(link: string): boolean {
  if (openLinkInText(link) || openOutside(link)) return true;
  const title = tr(
    'این صفحه از اینجا باز نمی‌شود',
    'This page can’t be opened from here',
    'لا يمكن فتح هذه الصفحة من هنا',
  );
  showToast({ kind: 'danger', icon: 'link_off', title });
  return false;
}
