/*
 * Offers what the reader may do with one exchange rate and carries out the choice. The rights are
 * read first and decide which options go on the sheet; the answer of the sheet then leads to a
 * fetch, the edit form or a deletion with undo. All of it runs outside React, so state is read
 * straight from the app store and texts come from tr instead of hooks. The description in rates
 * supplies the table, the form and the deletion text, which keeps these actions in step with the
 * list.
 */
import { permissionSetProvider } from '#core/auth/index.ts';
import { type CurrencyRate, isFetched } from '#core/model/records/currency-rate.ts';
import { words } from '#core/model/words.ts';
import { accepted, apiPath, post } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { afterChange, deletionOf, openRecordForm } from '../../../common/index.ts';
import { currenciesOf, rates } from './rates.tsx';

type Action = 'fetch' | 'edit' | 'delete';

export async function showRateActions(rate: CurrencyRate) {
  const { allows } = appStore().get(permissionSetProvider);
  // An option that is not allowed becomes false and is filtered out before the sheet opens.
  // Updating the price needs both a fetched rate and the right to fetch: a rate entered by hand
  // never offers it.
  const options: readonly (ChoiceOption<Action> | false)[] = [
    isFetched(rate) &&
      allows('currency_rate_fetch') && {
        key: 'fetch',
        icon: 'cloud_download',
        tone: 'primary',
        label: tr('به‌روزرسانی قیمت', 'Update the price', 'تحديث السعر'),
      },
    allows('currency_rate_update') && { key: 'edit', icon: 'edit', tone: 'info', label: tr(...words.edit) },
    allows('currency_rate_delete') && {
      key: 'delete',
      icon: 'delete_outline',
      tone: 'danger',
      label: tr(...words.delete),
    },
  ];
  const chosen = await showActionSheet({
    title: currenciesOf(rate, appStore().get(localeControllerProvider)).join('  -  '),
    options: options.filter((option) => option !== false),
  });
  // The three keys exclude one another, so one branch runs at most, and a sheet closed without one
  // of them does nothing.
  if (chosen === 'fetch') await fetchRate(rate);
  if (chosen === 'edit') void openRecordForm(rates, rate);
  if (chosen === 'delete') {
    deleteWithUndo({ ids: [rate.id], message: tr(...rates.deleting.done), commit: deletionOf(rates, rate.id) });
  }
}

async function fetchRate({ id }: CurrencyRate) {
  try {
    // Success is told only after this await. If the request or what afterChange does with it
    // fails, control jumps to the catch, and the failure toast is shown in place of the tick and
    // the success.
    await afterChange(rates.table, post(accepted, apiPath`/admin/currency-rate/fetch/${id}`));
    tick('light');
    showToast({ kind: 'success', title: tr('قیمت به‌روزرسانی شد', 'Price updated', 'تم تحديث السعر') });
  } catch {
    showToast({
      kind: 'danger',
      title: tr('به‌روزرسانی قیمت ناموفق بود', 'The price could not be updated', 'تعذّر تحديث السعر'),
    });
  }
}
