// What can be done with a type of asset that the person added.
import { permissionSetProvider } from '#core/auth/index.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { askEditOrDelete } from '#core/ui/messages/edit-or-delete.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { openTypeForm, showTypePriceChart } from '../open.tsx';
import { deleteText, editText, priceChartText } from '../texts.ts';
import { newPriceText, showPriceSheet } from './price-sheet.tsx';
import { showTypeDeletion } from './type-deletion-sheet.tsx';

/**
 * Read from the store at each call, as there is no component here to use a hook; a change of
 * rights therefore counts the next time a menu opens.
 */
const rights = () => {
  const permissions = appStore().get(permissionSetProvider);
  return { mayEdit: permissions.allows('daraei_update'), mayDelete: permissions.allows('daraei_delete') };
};

/** In the picker: only what changes the list there. */
export async function changeType(type: AssetType) {
  // Any answer other than these two, such as none, ends here without doing anything.
  const action = await askEditOrDelete({ title: type.name, ...rights() });
  if (action === 'edit') await openTypeForm(type);
  if (action === 'delete') await showTypeDeletion(type);
}

/**
 * The full menu, with price and history besides what changeType offers.
 */
export async function showTypeActions(type: AssetType) {
  tick();
  const { mayEdit, mayDelete } = rights();
  // An option without allowed is open to everybody, which here is only the history. Each run is a
  // function, so nothing opens before the choice is made.
  const options: readonly (ChoiceOption & { readonly run: () => unknown; readonly allowed?: boolean })[] = [
    {
      key: 'price',
      label: newPriceText(),
      icon: 'payments',
      tone: 'primary',
      allowed: mayEdit,
      run: () => showPriceSheet(type),
    },
    { key: 'history', label: priceChartText(tr), icon: 'trending_up', run: () => showTypePriceChart(type) },
    {
      key: 'edit',
      label: editText(tr),
      icon: 'tune',
      tone: 'info',
      allowed: mayEdit,
      run: () => openTypeForm(type),
    },
    {
      key: 'delete',
      label: deleteText(tr),
      icon: 'delete_outline',
      tone: 'danger',
      allowed: mayDelete,
      run: () => showTypeDeletion(type),
    },
  ];
  // The default makes a missing allowed count as true.
  const offered = options.filter(({ allowed = true }) => allowed);
  const chosen = await showActionSheet({ title: type.name, options: offered });
  // Searches what was offered and not all options. If nothing was chosen, find gives undefined and
  // nothing runs. Waiting here means that a caller who awaits this function also waits for what
  // the chosen action returns.
  await offered.find(({ key }) => key === chosen)?.run();
}
