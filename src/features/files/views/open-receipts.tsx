// The photos of a record in a sheet of their own, for rows that only have room for their number.
import type { ReceiptSubject } from '#core/model/enums/dues.ts';
import { tr } from '#core/state/language.ts';
import { AppSheetFrame, showAppSheet } from '#core/ui/messages/overlays.tsx';
import { receiptTexts } from '../logic/texts.ts';
import { ReceiptsSection } from './receipts-section.tsx';

export const openReceipts = (subject: ReceiptSubject, objectId: string) =>
  showAppSheet<void>(() => (
    <AppSheetFrame title={tr(...receiptTexts[subject].title)}>
      <ReceiptsSection objectId={objectId} subject={subject} />
    </AppSheetFrame>
  ));
