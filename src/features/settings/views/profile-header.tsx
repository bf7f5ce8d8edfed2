// Who is signed in; a tap opens the form for the name, one on the picture the ways to another.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { looksUnnamed } from '#core/auth/index.ts';
import { connectionStatusProvider } from '#core/live/connection-status.ts';
import { ownPictureProvider } from '#core/live/own-picture.ts';
import { RankedPicture } from '#core/live/ranked-picture.tsx';
import { localizedDigits } from '#core/model/format.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { ConnectionAlertBadge } from '#core/ui/messages/connection-alert-badge.tsx';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';
import { openNameForm } from './name-form.tsx';

/**
 * Draws the card with the picture, name and number of the signed-in person. The whole card is one
 * button that opens the name form, and smaller buttons for the photo and the connection badge lie
 * within its area. The photo choice is a dynamic import, so its module is loaded on the first
 * press and not together with the header. Name, number and picture come from subscribed providers,
 * so the card follows changes made in those forms.
 */
const openPhotoChoice = () => import('./profile-photo.tsx').then((module) => module.chooseProfilePhoto());

/**
 * Also renders without a signed-in user: the name then falls back and the number is empty.
 */
export function ProfileHeader() {
  const t = useTexts();
  const language = useLanguage();
  const user = useAtomValue(signedInUserProvider);
  const status = useAtomValue(connectionStatusProvider);
  const picture = useAtomValue(ownPictureProvider);
  // These defaults replace only undefined, not null. The last name gets none here, because the
  // next line handles both cases with ??.
  const { firstName = '', lastName, mobile = '' } = user ?? {};
  // The trim removes the space left over when there is no last name: 'Sara' with null gives 'Sara
  // ' and then 'Sara'. The same result goes to the heading and to the avatar, so the two agree.
  const name = looksUnnamed(firstName) ? t('کاربر', 'User', 'مستخدم') : `${firstName} ${lastName ?? ''}`.trim();
  // The edit button is a sibling stretched over the card by absolute inset-0, not a wrapper,
  // because HTML forbids a button inside a button. The content follows it in the markup and
  // therefore lies above it. Keep that order and the stretched-button-content class when changing
  // the layout: the photo and badge buttons have to stay reachable while the rest of the card
  // opens the form. The pencil at the end is only an icon without a handler of its own.
  return (
    <section className="capped-growth relative rounded-20 bg-hero text-on-hero shadow-raised">
      <Button
        aria-label={t('ویرایش پروفایل', 'Edit profile', 'تعديل الملف الشخصي')}
        className="absolute inset-0 rounded-20 data-pressed:bg-white/8"
        onPress={openNameForm}
      />
      <div className="stretched-button-content relative flex items-center gap-14 p-20 [--color-focus-ring:var(--color-on-hero)]">
        {/* With large text the name stands below the picture. */}
        <div className="flex min-w-0 grow flex-wrap items-center gap-14">
          <span className="relative">
            <RankedPicture ground={colorOf('heroEnd')} radius={26}>
              <Button
                aria-label={t('عکس پروفایل', 'Profile photo', 'صورة الملف الشخصي')}
                className="block rounded-full outline-offset-7 data-pressed:opacity-80"
                onPress={() => void openPhotoChoice()}
              >
                <PersonAvatar
                  background={tintOf(colorOf('onHero'), 20)}
                  foreground={colorOf('onHero')}
                  imageUrl={picture}
                  name={name}
                  radius={26}
                />
              </Button>
            </RankedPicture>
            <span className="absolute -end-3 -bottom-3">
              <ConnectionAlertBadge onPress={() => void pushRoute('/app/sync-center')} status={status} />
            </span>
          </span>
          <div className="min-w-0 grow basis-[7rem]">
            <h2 className="line-clamp-2 text-title font-bold wrap-anywhere">{name}</h2>
            <p className="text-body opacity-80">
              <bdi dir="ltr">{localizedDigits(mobile, language)}</bdi>
            </p>
          </div>
        </div>
        <span className="grid size-36 shrink-0 place-items-center rounded-full bg-on-hero/16">
          <Icon name="edit" size={18} />
        </span>
      </div>
    </section>
  );
}
