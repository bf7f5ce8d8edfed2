// Asks for an account from anywhere.
import { showAppSheet } from '#core/ui/overlays.tsx';
import { AccountPickerSheet, type AccountPickerSheetProps } from './account-picker-sheet.tsx';

/** Completes with the id of the picked account, or with nothing. */
export const pickAccount = (options: AccountPickerSheetProps): Promise<string | undefined> =>
  showAppSheet<string>(() => <AccountPickerSheet {...options} />);
