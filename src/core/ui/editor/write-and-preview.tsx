// A text beside how it will look; on narrow screens one of the two at a time.
import { type ReactNode, useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '../fields/segmented-filter.tsx';

export interface WriteAndPreviewProps {
  editor: ReactNode;
  preview: ReactNode;
}

export function WriteAndPreview({ editor, preview }: WriteAndPreviewProps) {
  const t = useTexts();
  const [mode, setMode] = useState<'write' | 'preview'>('write');
  const shownIn = (own: typeof mode) => (mode === own ? '' : 'max-[980px]:hidden');
  return (
    <div className="flex grow flex-col">
      <div className="px-16 pb-8 min-[980px]:hidden">
        <SegmentedFilter
          onChanged={setMode}
          segments={[
            { key: 'write', label: t('نوشتن', 'Write', 'كتابة'), icon: 'edit' },
            { key: 'preview', label: t('پیش‌نمایش', 'Preview', 'معاينة'), icon: 'visibility' },
          ]}
          selectedKey={mode}
        />
      </div>
      <div className="grid grow min-[980px]:grid-cols-2 min-[980px]:divide-x min-[980px]:divide-border">
        {/* Only hidden, so that its steps can still be undone. */}
        <div className={`min-w-0 ${shownIn('write')}`}>{editor}</div>
        <div className={`min-w-0 ${shownIn('preview')}`}>{preview}</div>
      </div>
    </div>
  );
}
