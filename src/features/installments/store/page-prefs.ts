// How the person arranged the pages of installments, kept by the server for all their devices.
import { atom } from 'jotai';
import { serverDocument } from '#core/live/server-document.ts';
import { isDoc } from '#core/model/record.ts';
import { appStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { showFailureToast } from '#core/ui/messages/toast.tsx';
import {
  type InstallmentPagePrefs,
  normalizedPagePrefs,
  readPagePrefs,
  unitNamed,
  usualPagePrefs,
} from '../logic/page-prefs.ts';

/** Of somebody who never changed them. An earlier version of the app kept one choice by itself. */
function firstPrefs(): InstallmentPagePrefs {
  const unit = appStore().get(kvStoreProvider).getString('aghsat.valueUnit');
  return unit === undefined ? usualPagePrefs : { ...usualPagePrefs, defaultUnit: unitNamed(unit) };
}

const pagePrefs = serverDocument<InstallmentPagePrefs>({
  key: 'aghsat.prefs',
  path: '/aghsat-prefs',
  table: 'aghsat_pref',
  read: readPagePrefs,
  readAnswer: (value) => (isDoc(value) && value.hasPrefs === true ? readPagePrefs(value.prefs) : firstPrefs()),
  toBody: (prefs) => ({ prefs }),
});

/** What is in effect, also while nothing is known. */
export const installmentPagePrefsProvider = atom((get) => get(pagePrefs.provider).value ?? firstPrefs());

export async function changePagePrefs(edit: (held: InstallmentPagePrefs) => InstallmentPagePrefs) {
  if (!(await pagePrefs.change((held) => normalizedPagePrefs(edit(held)))).ok) showFailureToast();
}
