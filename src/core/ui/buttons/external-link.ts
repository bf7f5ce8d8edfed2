// Opens the links inside content that people wrote: articles, announcements, answers.
import { classifyLink } from '#core/model/links.ts';
import { openLinkInText, openOutside } from '#core/navigation/index.ts';
import { tr } from '#core/state/language.ts';
import { showToast } from '../messages/toast.tsx';

/**
 * Hands a link of kind `app` to the app's own navigation and other recognised links to
 * openOutside. A link that classifyLink does not recognise leaves `isOpen` falsy, so it ends in
 * the toast as well.
 */
export function openExternalLink(link: string) {
  const target = classifyLink(link);
  const isOpen = target?.kind === 'app' ? openLinkInText(target.route) : target && openOutside(target.url.href);
  if (isOpen) return;
  // Tells a recognised link that did not open from one that was not recognised at all.
  const title = target
    ? tr('این لینک باز نشد', 'Couldn’t open this link', 'تعذّر فتح هذا الرابط')
    : tr('این لینک معتبر نیست', 'This link isn’t valid', 'هذا الرابط غير صالح');
  showToast({ kind: 'danger', icon: 'link_off', title });
}
