// Every release, the newest first, below the links that hold for all of them.
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { openRecordForm, RecordsPage } from '../../common/index.ts';
import { AddressText } from './address-text.tsx';
import { latestLink, shareInstallLink } from './install-links.ts';
import { showReleaseActions } from './release-actions.ts';
import { ReleasePulse } from './release-pulse.tsx';
import { formOfNext, releases } from './releases.tsx';
import { StoreLinksCard } from './store-links-card.tsx';

/**
 * The plus button passes on the releases known to the list, from which formOfNext takes the next
 * version code; the form is therefore built at the press, not ahead of time. Sorting goes by
 * version code and not by version name, as names compared as text would put 1.10 before 1.9. The
 * pulse may draw nothing, and the two cards then stand alone in the header.
 */
export const ReleasesScreen = () => (
  <RecordsPage
    add={{ label: releases.form.new, run: (known) => void openRecordForm(formOfNext(known)) }}
    header={() => (
      <div className="pb-14">
        <ReleasePulse />
        <div className="flex flex-col gap-14">
          <StableLinkCard />
          <StoreLinksCard />
        </div>
      </div>
    )}
    onPress={(release) => void showReleaseActions(release)}
    query={{ sort: '-versionCode' }}
    records={releases}
  />
);

/**
 * The link and the title are each made once and used twice: the address on the card is the very
 * one that is shared, and the card's title also heads the share sheet.
 */
function StableLinkCard() {
  const t = useTexts();
  const title = t('لینک ثابت آخرین نسخه', 'Stable link to the latest version', 'رابط ثابت لأحدث إصدار');
  // Made anew at each drawing, as it depends on the environment and not on any release, so the
  // card also stands when the list is empty.
  const link = latestLink();
  return (
    <TitledCard
      accentIcon
      icon="link"
      subtitle={t(
        'همیشه APK آخرین نسخه‌ی فعال را می‌دهد و ورود نمی‌خواهد. همین را در سایت، کد QR یا پیام‌ها بگذار.',
        'Always downloads the APK of the latest active version, no sign-in needed. Use this one for the website, QR codes or messages.',
        'ينزّل دائمًا ملف APK لأحدث إصدار نشط دون تسجيل الدخول. استخدمه في الموقع أو رموز QR أو الرسائل.',
      )}
      title={title}
    >
      <div className="flex flex-wrap items-center gap-12">
        <div className="min-w-0 flex-1 basis-[10rem]">
          <AddressText>{link}</AddressText>
        </div>
        <AppButton
          icon="share"
          label={t('اشتراک لینک نصب', 'Share install link', 'مشاركة رابط التثبيت')}
          onPress={() => void shareInstallLink(link, title)}
          size="sm"
          variant="outline"
        />
      </div>
    </TitledCard>
  );
}
