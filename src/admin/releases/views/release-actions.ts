// What can be done with one release.
import { permissionSetProvider } from '#core/auth/index.ts';
import type { UpdateAudience } from '#core/model/enums.ts';
import type { Release } from '#core/model/records/release.ts';
import { releaseFor } from '#core/model/releases.ts';
import { chooseFile } from '#core/platform/choose-file.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import { showUpdateSheet } from '#features/settings/index.ts';
import { deletionOf, openRecordForm } from '../../common/index.ts';
import { beginUpload } from '../store/active-upload.ts';
import { switchActive, switchForced } from '../store/changes.ts';
import { pagesOf, storeLinksProvider } from '../store/store-links.ts';
import { shareReleaseLink } from './install-links.ts';
import { formOf, releases } from './releases.tsx';

/**
 * These are the keys of the options in the sheet and of the table below, so a choice can be looked
 * up without a translation step.
 */
type Action = 'upload' | 'share' | 'edit' | 'preview' | 'active' | 'forced' | 'delete';

/**
 * Typed as a full record: an action added to the union does not compile until it has an entry
 * here. uploadFile and preview can be named before they are written because function declarations
 * are hoisted.
 */
const run: Readonly<Record<Action, (release: Release) => unknown>> = {
  upload: uploadFile,
  share: shareReleaseLink,
  // The form is built for this one release, so its present version name is accepted unchanged even
  // where the check for new names would refuse it.
  edit: (release) => openRecordForm(formOf(release), release),
  preview,
  // A failed switch ends as a toast here. Without the catch it would pass through
  // showReleaseActions, whose promise the screen drops with void, and the user would see nothing.
  active: (release) => switchActive(release).catch(showErrorToast),
  forced: (release) => switchForced(release).catch(showErrorToast),
  // The id and version are taken out when delete is chosen, so the message and the deletion speak
  // of the same release even if the list changes while undo is on offer.
  delete: ({ id, version }) =>
    deleteWithUndo({
      ids: [id],
      message: tr(`نسخه ${version} حذف شد`, `Version ${version} deleted`, `تم حذف الإصدار ${version}`),
      commit: deletionOf(releases, id),
    }),
};

/**
 * Builds the sheet from the release as it was when pressed, waits for a choice and hands that same
 * object to the matching entry of run. For an inactive release without a file and a user with both
 * rights, the options are upload, edit, preview, activate, set as forced and delete; share is left
 * out as there is nothing to download.
 */
export async function showReleaseActions(release: Release) {
  // Read once, as the sheet opens: a change of rights while it stands open does not alter the
  // options.
  const { allows } = appStore().get(permissionSetProvider);
  const { version, apkAttachmentId, isActive, forceUpdate } = release;
  // An option that does not apply becomes false in its place, which keeps the order of the others
  // readable here. The falses must be taken out before the sheet gets the list.
  const options: readonly (ChoiceOption<Action> | false)[] = [
    {
      key: 'upload',
      icon: 'cloud_upload',
      tone: 'primary',
      label: apkAttachmentId
        ? tr('جایگزینی APK', 'Replace APK', 'استبدال ملف APK')
        : tr('آپلود APK', 'Upload APK', 'رفع ملف APK'),
    },
    apkAttachmentId !== null && {
      key: 'share',
      icon: 'share',
      tone: 'primary',
      label: tr('اشتراک لینک نصب', 'Share install link', 'مشاركة رابط التثبيت'),
    },
    allows('android_version_update') && {
      key: 'edit',
      icon: 'edit',
      label: tr('ویرایش اطلاعات', 'Edit info', 'تعديل المعلومات'),
    },
    { key: 'preview', icon: 'visibility', label: tr('پیش‌نمایش اعلان', 'Preview notification', 'معاينة الإشعار') },
    isActive
      ? { key: 'active', icon: 'toggle_off', tone: 'warning', label: tr('غیرفعال کردن', 'Deactivate', 'إلغاء التفعيل') }
      : { key: 'active', icon: 'toggle_on', tone: 'success', label: tr('فعال کردن', 'Activate', 'تفعيل') },
    {
      key: 'forced',
      icon: 'warning_amber',
      tone: 'warning',
      label: forceUpdate
        ? tr('برداشتن اجبار', 'Remove forced', 'إزالة الإلزام')
        : tr('اجباری کردن', 'Set as forced', 'تعيين كإلزامي'),
    },
    allows('android_version_delete') && {
      key: 'delete',
      icon: 'delete_outline',
      tone: 'danger',
      label: tr('حذف نسخه', 'Delete version', 'حذف الإصدار'),
    },
  ];
  // Comparing with false also narrows the type, so what remains is a list of real options.
  const chosen = await showActionSheet({
    title: tr(`نسخه ${version}`, `Version ${version}`, `الإصدار ${version}`),
    options: options.filter((option) => option !== false),
  });
  // No choice means no action. Awaiting the entry lets a sheet or form that it opens, and an error
  // it throws, reach whoever called this method.
  if (chosen) await run[chosen](release);
}

/**
 * Checks the name and the first bytes before any upload begins, so a wrong file is refused at
 * once. An empty file has no bytes to look at and counts as an archive for the moment; that way
 * app.apk with 0 bytes gets the message about a failed choice, not the one about a wrong type.
 * Otherwise two bytes are read through slice, which spares loading a large file into memory.
 */
async function uploadFile(release: Release) {
  const file = await chooseFile();
  // Closing the file dialog is no error, so it ends without a message.
  if (!file) return;
  const refuse = (title: string) => showToast({ kind: 'danger', title });
  // An APK is an archive, whatever a file is called.
  const isArchive = file.size === 0 || (await file.slice(0, 2).text()) === 'PK';
  // The pattern ignores case and asks for at least one character before the dot: App.APK passes, a
  // file named just .apk does not. The name is tested for empty files too, so notes.txt with 0
  // bytes is refused here.
  if (!/.\.apk$/i.test(file.name) || !isArchive) {
    refuse(tr('فایلِ انتخاب‌شده APK نیست', 'The selected file is not an APK', 'الملف المحدد ليس ملف APK'));
  } else if (file.size === 0) {
    refuse(
      tr(
        'انتخابِ فایل ناموفق بود؛ دوباره تلاش کنید',
        'Could not pick the file; please try again',
        'تعذّر اختيار الملف؛ حاول مرة أخرى',
      ),
    );
  } else beginUpload(file, release);
}

/**
 * Asks whose eyes to look through, then lets releaseFor work out what that audience would be
 * offered from this release.
 */
async function preview(release: Release) {
  const audience = await showActionSheet<UpdateAudience>({
    title: tr('پیش‌نمایش اعلان', 'Preview notification', 'معاينة الإشعار'),
    options: [
      { key: 'store', icon: 'storefront', label: tr('به‌عنوان کاربر بازار', 'As a Bazaar user', 'كمستخدم بازار') },
      { key: 'direct', icon: 'download', label: tr('به‌عنوان نصب مستقیم', 'As a direct install', 'كتثبيت مباشر') },
    ],
  });
  if (!audience) return;
  // The store pages are read after the choice, so the preview uses the links as they stand at that
  // moment. A result that is empty means this audience gets no notification, which the toast below
  // says.
  const offered = releaseFor(release, audience, pagesOf(appStore().get(storeLinksProvider).value));
  // Returned, not just called, so the caller's await covers the sheet as well.
  if (offered) return showUpdateSheet(offered, true);
  showToast({
    kind: 'success',
    icon: 'visibility_off',
    title: tr(
      'این کاربران اعلانی برای این نسخه نمی‌بینند',
      'These users see no notification for this version',
      'لا يرى هؤلاء المستخدمون إشعارًا لهذا الإصدار',
    ),
  });
}
