// How a person gets a photo, takes one of the app's own faces, or goes back to the first letter of the name.
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { profileProvider } from '#core/auth/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { avatarPicture } from '#core/ui/avatars/avatar-picture.ts';
import { type AvatarPreset, avatarPresets } from '#core/ui/avatars/avatar-presets.ts';
import { PaintedAvatar } from '#core/ui/avatars/painted-avatar.tsx';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { pickPhoto } from '#core/ui/pictures/pick-photo.ts';
import { removeProfilePhoto, saveProfilePhoto } from '../store/profile-photo.ts';

/**
 * Offers the ways to change the profile picture: a preset avatar, the camera, the gallery or
 * removal. The action sheet returns a key, and chooseProfilePhoto either opens the avatar grid or
 * does the work itself. Picked photos and painted avatars both end in saveProfilePhoto. Failures
 * are shown as toasts and not passed on to the caller.
 */
const largest = { width: 1024, height: 1024 };

/**
 * Runs outside any component, so it reads the store directly and takes its texts from tr.
 */
export async function chooseProfilePhoto() {
  // Read once, before the sheet opens. The same id decides whether removal is offered and is the
  // one removed, so it cannot change between the two.
  const photoId = appStore().get(profileProvider)?.profileId;
  const removal: ChoiceOption<'remove'> = {
    key: 'remove',
    icon: 'delete_outline',
    tone: 'danger',
    label: tr('حذف عکس', 'Remove photo', 'حذف الصورة'),
  };
  const choice = await showActionSheet({
    title: tr('عکس پروفایل', 'Profile photo', 'صورة الملف الشخصي'),
    options: [
      {
        key: 'preset',
        label: tr('آواتارهای آماده', 'Preset avatars', 'صور رمزية جاهزة'),
        icon: 'auto_awesome',
        tone: 'primary',
      },
      { key: 'camera', label: tr('دوربین', 'Camera', 'الكاميرا'), icon: 'photo_camera' },
      { key: 'gallery', label: tr('گالری', 'Gallery', 'المعرض'), icon: 'photo_library' },
      ...(photoId ? [removal] : []),
    ],
  });
  // Returns before the try block, since the picker reports its own failures and stays open after
  // them.
  if (choice === 'preset') return showAppSheet<void>((close) => <AvatarPicker onDone={() => close()} />);
  try {
    // The assertion holds because 'remove' is among the options only when photoId is truthy.
    if (choice === 'remove') await removeProfilePhoto(photoId!);
    // Ends the function after a removal and also when nothing was chosen. Below this line the type
    // is narrowed to the two sources that pickPhoto is called with.
    if (choice !== 'camera' && choice !== 'gallery') return;
    const photo = await pickPhoto(choice, largest);
    // No photo from the picker counts as a change of mind: nothing is saved and no toast appears.
    if (photo) await saveProfilePhoto(photo);
  } catch {
    showToast({
      kind: 'danger',
      title: tr('بارگذاری عکس ناموفق بود', 'Photo upload failed', 'فشل رفع الصورة'),
    });
  }
}

/**
 * Saves at the first tap, without a separate confirm button, and calls onDone only after the save
 * has succeeded.
 */
function AvatarPicker({ onDone }: { onDone: () => void }) {
  const t = useTexts();
  // Holds the id of the avatar being saved, or undefined when idle. One value thus drives the
  // whole grid: all buttons are disabled while it is set, the matching one shrinks and shows the
  // spinner, and the others fade.
  const [saving, setSaving] = useState<string>();
  const save = async (avatar: AvatarPreset) => {
    setSaving(avatar.id);
    try {
      // The preset is first turned into a picture and then takes the same way as a photo. An error
      // in either step lands in the catch below.
      await saveProfilePhoto({ name: `avatar-${avatar.id}.png`, picture: await avatarPicture(avatar) });
      // The saving state is left set on success, so the grid stays disabled while the sheet
      // closes.
      onDone();
    } catch {
      // Frees the grid again, so the person can retry or take another avatar in the sheet that is
      // still open.
      setSaving(undefined);
      showToast({
        kind: 'danger',
        title: t('ثبت آواتار ناموفق بود', 'Saving avatar failed', 'فشل حفظ الصورة الرمزية'),
      });
    }
  };
  return (
    <AppSheetFrame title={t('انتخاب آواتار', 'Choose avatar', 'اختيار صورة رمزية')}>
      <div className="grid grid-cols-3 justify-items-center gap-18 pb-8">
        {avatarPresets.map((avatar, place) => (
          <Button
            aria-label={t(`آواتار ${place + 1}`, `Avatar ${place + 1}`, `صورة رمزية ${place + 1}`)}
            className={`relative rounded-full transition-[scale,opacity] duration-150 ${saving === avatar.id ? 'scale-94' : saving ? 'opacity-40' : ''}`}
            isDisabled={saving !== undefined}
            key={avatar.id}
            onPress={() => void save(avatar)}
          >
            <PaintedAvatar avatar={avatar} size={88} />
            {saving === avatar.id && (
              <span className="absolute inset-0 grid place-items-center rounded-full bg-black/35">
                <BusySpinner color="white" size={22} />
              </span>
            )}
          </Button>
        ))}
      </div>
    </AppSheetFrame>
  );
}
