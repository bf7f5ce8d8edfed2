// The ways to alerts from anywhere; their code is fetched then.
import type { Hoshdar } from '#core/model/records/hoshdar.ts';
import type { WatchedItem } from '#core/navigation/index.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import type { AlertDraft } from '../logic/alert-form.ts';

export interface AlertFormOptions {
  /** The one to edit; without it the form makes a new one. */
  readonly alert?: Hoshdar;
  /** With what a new one begins. Money is in rials. */
  readonly draft?: AlertDraft;
}

/** Completes with the saved alert, or with nothing. */
export async function openAlertForm(options: AlertFormOptions = {}): Promise<Hoshdar | undefined> {
  const { AlertFormSheet } = await import('./alert-form-sheet.tsx');
  return showAppSheet<Hoshdar>(() => <AlertFormSheet {...options} />);
}

export async function openAlertsOf(item: WatchedItem): Promise<void> {
  const { ItemAlertsSheet } = await import('./item-alerts-sheet.tsx');
  return showAppSheet<void>(() => <ItemAlertsSheet item={item} />);
}
