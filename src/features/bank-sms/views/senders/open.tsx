// Opens the sheets about senders from anywhere.
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import type { CheckedSender } from './connection-sheet.tsx';
import type { SenderSheetProps } from './sender-sheet.tsx';

export async function openSenderSheet(options: SenderSheetProps = {}): Promise<void> {
  const { SenderSheet } = await import('./sender-sheet.tsx');
  await showAppSheet<void>(() => <SenderSheet {...options} />);
}

/** Completes with the address of the chosen sender, or with nothing. */
export async function pickSenderFromMessages(): Promise<string | undefined> {
  const { RecentSendersSheet } = await import('./recent-senders-sheet.tsx');
  return showAppSheet<string>(() => <RecentSendersSheet />);
}

export async function openConnectionCheck(senders: readonly CheckedSender[]) {
  const { ConnectionSheet } = await import('./connection-sheet.tsx');
  await showAppSheet<void>(() => <ConnectionSheet senders={senders} />);
}
