// Opens the form from anywhere. Its code is fetched then, so that whoever offers the way to it stays light.
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import type { AccountFormOptions } from './account-form-sheet.tsx';

/** Completes with the account as it was saved, or with nothing. */
export async function openAccountForm(options: AccountFormOptions = {}): Promise<HesabBanki | undefined> {
  const { AccountFormSheet } = await import('./account-form-sheet.tsx');
  return showAppSheet<HesabBanki>(() => <AccountFormSheet {...options} />);
}
