// What stands below a release in the list: its switches, its file, whom it reaches, and an upload that is on its way.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import type { DownloadLink, Release } from '#core/model/records/release.ts';
import { linkKindOf } from '#core/model/releases.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { activeUploadProvider } from '../store/active-upload.ts';
import { switchActive, switchForced, switchLink } from '../store/changes.ts';
import { AudienceLine } from './audience-line.tsx';
import { shareReleaseLink } from './install-links.ts';
import { activeName, noFileYet, wayOf } from './texts.ts';
import { UploadPanel } from './upload-panel.tsx';

/**
 * True when the release promises a file it does not have: no attachment, yet an enabled link of
 * the kind apk. With just a store link enabled, or with the apk link turned off, there is nothing
 * to warn about.
 */
const isWithoutFile = ({ apkAttachmentId, downloadLinks }: Release) =>
  !apkAttachmentId && downloadLinks.some((link) => link.enabled && linkKindOf(link.kind) === 'apk');

/**
 * Draws the switches from the release in the list and keeps no copy of their values. A press sends
 * the change, and the chips show the new state when the list hands down a new release object.
 */
export function ReleaseLine({ release }: { release: Release }) {
  const t = useTexts();
  // One active upload is held for all rows; the comparison of ids at the end puts its panel below
  // the release it belongs to.
  const active = useAtomValue(activeUploadProvider);
  // The others wait until the list has the answer: what they send begins with what stands here.
  const [sent, setSent] = useState<Release>();
  // Locks the switches while a change is on its way. The lock is the release object itself,
  // compared by identity: after a success it is not lifted here but falls away when the list
  // passes a new object for this row. Lifting it right after the await would open a gap in which a
  // second press starts from the old values and could undo the first.
  const change = async (answer: Promise<unknown>) => {
    setSent(release);
    try {
      await answer;
    } catch (error) {
      // After a failure the list may keep the same object, and the comparison would then hold for
      // good, so the lock has to be lifted by hand for another try.
      setSent(undefined);
      showErrorToast(error);
    }
  };
  const { isActive, forceUpdate, apkAttachmentId, downloadLinks } = release;
  // A title made of spaces trims to an empty text, which is falsy, so the link then shows the
  // short name of its kind: '  ' on an apk link reads as Direct download.
  const labelOf = (link: DownloadLink) => link.label.trim() || t(...wayOf(link).short);
  // The lock covers the two groups of chips alone: inert takes them out of reach of pointer and
  // keyboard, while sharing and the upload panel below stay usable. A link is switched by its
  // place in downloadLinks, as two links may be of the same kind, so this list must be drawn
  // unfiltered and in its own order for the place to fit.
  return (
    <div className="flex flex-col gap-10 border-t border-divider pt-10">
      <div className={`flex flex-col gap-8 ${sent === release ? 'opacity-60' : ''}`} inert={sent === release}>
        <div className="flex flex-wrap gap-8">
          <ChoiceChip label={t(...activeName)} onPress={() => void change(switchActive(release))} selected={isActive} />
          <ChoiceChip
            color={colorOf('warning')}
            label={t('به‌روزرسانی اجباری', 'Force update', 'تحديث إلزامي')}
            onPress={() => void change(switchForced(release))}
            selected={forceUpdate}
          />
        </div>
        <div className="flex flex-wrap gap-8 empty:hidden">
          {downloadLinks.map((link, place) => (
            <ChoiceChip
              icon={wayOf(link).icon}
              key={`${link.kind} ${link.label} ${link.url}`}
              label={labelOf(link)}
              onPress={() => void change(switchLink(release, place))}
              selected={link.enabled}
            />
          ))}
        </div>
      </div>
      <div className="flex flex-wrap items-center gap-8">
        {apkAttachmentId ? (
          <StatusChip icon="inventory_2" label={t('APK آماده است', 'APK ready', 'ملف APK جاهز')} variant="success" />
        ) : (
          <StatusChip icon="inventory_2" label={t('بدون فایل نصب', 'No install file', 'بلا ملف تثبيت')} />
        )}
        {apkAttachmentId && (
          <AppButton
            icon="share"
            label={t('اشتراک لینک نصب', 'Share install link', 'مشاركة رابط التثبيت')}
            onPress={() => void shareReleaseLink(release)}
            size="xs"
            variant="ghost"
          />
        )}
        {isWithoutFile(release) && <StatusChip icon="warning_amber" label={t(...noFileYet)} variant="warning" />}
      </div>
      <AudienceLine isActive={isActive} release={release} />
      {active?.releaseId === release.id && <UploadPanel upload={active.upload} />}
    </div>
  );
}
