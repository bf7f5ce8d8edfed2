// What can be done with one type, as far as the role allows it.
import { permissionSetProvider } from '#core/auth/index.ts';
import { assetKindLabels } from '#core/model/assets/labels.ts';
import { hasSource, type OfficeAssetType } from '#core/model/records/office-asset-type.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { deletionOf, openRecordForm } from '../../common/index.ts';
import { fetchPrice } from '../store/types.ts';
import { HistorySheet } from './history-sheet.tsx';
import { PriceSheet } from './price-sheet.tsx';
import { assetTypes } from './types.tsx';

/**
 * Ties the menu to its handlers: the key of a chosen option is looked up in run.
 */
type Action = 'fetch' | 'price' | 'history' | 'edit' | 'delete';

/**
 * The record type demands a handler for every action. fetchNow may be named before its place in
 * the file because function declarations are hoisted; as a const arrow it would throw while the
 * module loads.
 */
const run: Readonly<Record<Action, (type: OfficeAssetType) => unknown>> = {
  fetch: fetchNow,
  price: (type) => showAppSheet(() => <PriceSheet type={type} />),
  history: (type) => showAppSheet(() => <HistorySheet type={type} />),
  edit: (type) => openRecordForm(assetTypes, type),
  // ids takes a list even for one type. The deletion itself is handed over as commit, so its
  // timing lies with deleteWithUndo.
  delete: (type) =>
    deleteWithUndo({
      ids: [type.id],
      message: tr(...assetTypes.deleting.done),
      commit: deletionOf(assetTypes, type.id),
    }),
};

/**
 * Builds the options from the permissions and the type, waits for a choice, then runs its handler
 * with the same type.
 */
export async function showTypeActions(type: OfficeAssetType) {
  // Read from the store, as hooks work only while rendering. The permissions are those at the
  // moment of opening.
  const { allows } = appStore().get(permissionSetProvider);
  // A condition that fails leaves false in the list, and these entries are filtered out before the
  // sheet gets them. Fetching also needs a source; deletion also needs a type that is neither a
  // system type nor owned.
  const options: readonly (ChoiceOption<Action> | false)[] = [
    hasSource(type) &&
      allows('daraei_type_fetch_price') && {
        key: 'fetch',
        icon: 'cloud_download',
        tone: 'primary',
        label: tr('دریافت قیمت', 'Fetch price', 'جلب السعر'),
      },
    allows('daraei_type_set_price') && {
      key: 'price',
      icon: 'edit',
      label: tr('تعیین دستی قیمت', 'Set price manually', 'تحديد السعر يدويًا'),
    },
    allows('daraei_type_price_history') && {
      key: 'history',
      icon: 'trending_up',
      label: tr('تاریخچه‌ی قیمت', 'Price history', 'سجل الأسعار'),
    },
    allows('daraei_type_update') && {
      key: 'edit',
      icon: 'tune',
      tone: 'info',
      label: tr(...assetTypes.form.edit),
    },
    allows('daraei_type_delete') &&
      !type.isSystem &&
      !type.isOwned && {
        key: 'delete',
        icon: 'delete_outline',
        tone: 'danger',
        label: tr('حذف نوع دارایی', 'Delete asset type', 'حذف نوع الأصل'),
      },
  ];
  const chosen = await showActionSheet({
    title: tradedName(type.name, appStore().get(localeControllerProvider)),
    message: tr(...assetKindLabels[type.category]),
    options: options.filter((option) => option !== false),
  });
  // Closing the sheet without a choice runs nothing.
  if (chosen) await run[chosen](type);
}

/**
 * Catches its own failure and tells the reader, so none reaches whoever opened the menu.
 */
async function fetchNow(type: OfficeAssetType) {
  try {
    // Has to be awaited: a rejection then skips the tick and the success toast and lands in the
    // catch.
    await fetchPrice(type);
    tick('light');
    showToast({ kind: 'success', title: tr('قیمت به‌روزرسانی شد', 'Price updated', 'تم تحديث السعر') });
  } catch (error) {
    showErrorToast(error);
  }
}
