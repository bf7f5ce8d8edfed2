// The photos of a record in a sheet of their own, for rows that only have room for their number.
import type { PhotoSubject } from '#core/model/photo-subjects.ts';
import { tr } from '#core/state/language.ts';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { receiptTextsOf } from '../logic/texts.ts';
import { ReceiptsSection } from './receipts-section.tsx';

export const openReceipts = (subject: PhotoSubject, objectId: string) =>
  showAppSheet<void>(() => (
    <AppSheetFrame title={tr(...receiptTextsOf(subject).title)}>
      <ReceiptsSection objectId={objectId} subject={subject} />
    </AppSheetFrame>
  ));
