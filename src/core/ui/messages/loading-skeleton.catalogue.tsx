/*
 * Shows samples of the loading placeholders and of the busy dialog, with fixed sizes and no data
 * to load. The placeholders hold no state; the dialog sample keeps a flag that puts it on the
 * screen and takes it off again.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { BusyDialog } from './busy-dialog.tsx';
import { LoadingSkeleton, SkeletonBar } from './loading-skeleton.tsx';

export const List = () => <LoadingSkeleton padding="none" />;

/** Inside a card or a tab. */
export const OneBlock = () => <LoadingSkeleton blocks={1} padding="none" rowHeight={82} rowsPerBlock={2} />;

/** For a shape of one's own: a line of text, a pill, an avatar. */
export const Bars = () => (
  <div className="flex items-center gap-12">
    <SkeletonBar height={48} radius={24} width={48} />
    <SkeletonBar height={10} width={120} />
    <SkeletonBar height={18} radius={9} width={56} />
  </div>
);

export const Busy = () => {
  const t = useTexts();
  const [busy, setBusy] = useState(false);
  const start = () => {
    setBusy(true);
    // The timer is the way out: `BusyDialog` has no button, ignores Escape and swallows the way
    // back, so it stays until the flag falls after three seconds.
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
