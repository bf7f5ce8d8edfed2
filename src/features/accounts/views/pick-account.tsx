// Asks for an account from anywhere. The list comes after the first screen.
import { fetchAhead } from '#core/navigation/fetch-ahead.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import type { AccountPickerSheetProps } from './account-picker-sheet.tsx';

const code = () => import('./account-picker-sheet.tsx');

export const fetchPickerAhead = fetchAhead(code);

/** Completes with the id of the picked account, or with nothing. */
export async function pickAccount(options: AccountPickerSheetProps): Promise<string | undefined> {
  const { AccountPickerSheet } = await code();
  return showAppSheet<string>(() => <AccountPickerSheet {...options} />);
}
