/*
 * Shows two ways of waiting: a skeleton without padding, and a dialog drawn over a button for as
 * long as `busy` holds.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from './app-button.tsx';
import { BusyDialog } from './busy-dialog.tsx';
import { LoadingSkeleton } from './loading-skeleton.tsx';

export const List = () => <LoadingSkeleton padding="none" />;

export const Busy = () => {
  const t = useTexts();
  const [busy, setBusy] = useState(false);
  // BusyDialog gets no callback here, so the timer alone takes it away, 3000 ms after the press.
  const start = () => {
    setBusy(true);
    setTimeout(() => setBusy(false), 3000);
  };
  return (
    <>
      <AppButton label="three seconds" onPress={start} variant="light" />
      {busy && (
        <BusyDialog
          message={t('در حال ساخت گزارش', 'Making the report', 'جارٍ إنشاء التقرير')}
          note={t('شاید کمی طول بکشد.', 'This may take a while.', 'قد يستغرق هذا بعض الوقت.')}
        />
      )}
    </>
  );
};
