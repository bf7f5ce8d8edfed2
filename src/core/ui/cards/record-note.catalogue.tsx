/*
 * Shows the note under a record with a sample sentence about a cheque.
 */
import { useTexts } from '#core/state/language.ts';
import { RecordNote } from './record-note.tsx';

export const BelongsToCheque = () => {
  const t = useTexts();
  return (
    <RecordNote icon="receipt_long">
      {t('وصولِ چکِ «آقای فتحی».', 'Clearing of the cheque “Mr Fathi”.', 'تحصيل الشيك «السيد فتحي».')}
    </RecordNote>
  );
};
