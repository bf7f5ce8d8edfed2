// Hands out the link by which others join a group.
import { apiPath } from '#core/network/index.ts';
import { tr } from '#core/state/language.ts';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { copyText, shareText } from '#core/ui/messages/sharing.ts';
import { inviteMembersText } from '../texts.ts';

/**
 * The caller has to bring a code that is not empty; the header shows its button only then. Any
 * result of the sheet other than the two keys ends the function without doing anything.
 */
export async function shareInviteLink(code: string): Promise<void> {
  // A path means nothing outside the app, so it is resolved against the origin the app runs on and
  // becomes a full address.
  const link = new URL(apiPath`/invite/${code}`, location.origin).href;
  const chosen = await showActionSheet({
    title: inviteMembersText(tr),
    message: tr(
      'لینک را برای دوستان بفرستید تا به این گروه بپیوندند.',
      'Send the link to friends so they can join this group.',
      'أرسل الرابط إلى الأصدقاء لينضموا إلى هذه المجموعة.',
    ),
    options: [
      {
        key: 'share',
        icon: 'share',
        tone: 'primary',
        label: tr('اشتراک‌گذاری لینک', 'Share link', 'مشاركة الرابط'),
      },
      { key: 'copy', icon: 'link', label: tr('کپی لینک', 'Copy link', 'نسخ الرابط') },
    ],
  });
  if (chosen === 'share') {
    // The line break puts the link on a line of its own, apart from the invitation text.
    await shareText(`${tr('به گروه دنگ من بپیوند:', 'Join my Dong group:', 'انضم إلى مجموعة الدونغ:')}\n${link}`);
  }
  if (chosen === 'copy') {
    await copyText(link, tr('لینک دعوت کپی شد', 'Invite link copied', 'تم نسخ رابط الدعوة'));
  }
}
