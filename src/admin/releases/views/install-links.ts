// Links that install the app, also for people who have none yet.
import type { Release } from '#core/model/records/release.ts';
import { apiPath } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider } from '#core/state/environment.ts';
import { tr } from '#core/state/language.ts';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { copyText, shareText } from '#core/ui/messages/sharing.ts';

/**
 * Joined as plain text, so the path must bring its own leading slash. The base address is read at
 * the moment of the call, so a link made after a change of environment points to the new server.
 */
const linkTo = (path: string) => appStore().get(appEnvironmentProvider).apiBaseUrl + path;

/** Whatever is the newest by then. */
export const latestLink = () => linkTo('/android-version/latest/apk');

/**
 * The sheet gives back the key of the option that was pressed. When it is closed without a choice,
 * neither comparison below holds and nothing is copied or shared.
 */
export async function shareInstallLink(link: string, title: string) {
  const chosen = await showActionSheet({
    title,
    options: [
      {
        key: 'share',
        icon: 'share',
        tone: 'primary',
        label: tr('اشتراک لینک نصب', 'Share install link', 'مشاركة رابط التثبيت'),
      },
      { key: 'copy', icon: 'link', label: tr('کپی لینک', 'Copy link', 'نسخ الرابط') },
    ],
  });
  if (chosen === 'copy') {
    await copyText(link, tr('لینک نصب کپی شد', 'Install link copied', 'تم نسخ رابط التثبيت'));
  }
  if (chosen === 'share') {
    // The link goes on a line of its own, apart from the words, which run from right to left in
    // two of the three languages.
    const words = tr('برنامه وارنو را نصب کنید:', 'Install the Varnu app:', 'ثبّت تطبيق وارنو:');
    await shareText(`${words}\n${link}`);
  }
}

/**
 * The id is part of the path, so this link stays with one release however many come after it;
 * latestLink carries no id and moves on.
 */
export const shareReleaseLink = ({ id, version }: Release) =>
  shareInstallLink(
    linkTo(apiPath`/android-version/${id}/apk`),
    tr(`نسخه ${version}`, `Version ${version}`, `الإصدار ${version}`),
  );
